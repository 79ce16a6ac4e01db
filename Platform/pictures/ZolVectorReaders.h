#pragma once
// Readers of vector files. They give what they read to a ZolVectorWriter, and leave by ZolRefusedFile when a file is
// damaged or beyond a limit; ZolPrintFileImage catches that.

#include <optional>
#include <string_view>

#include "ZolMath2D.h"

class ZolVectorWriter;

struct ZolRefusedFile {};

void ZolReadSVG(std::string_view file, ZolVectorWriter& writer);
void ZolReadCGM(std::string_view file, ZolVectorWriter& writer);
void ZolReadPostScript(std::string_view file, ZolVectorWriter& writer);
void ZolReadHPGL(std::string_view file, ZolVectorWriter& writer);

/** Takes a number from the front of a text, after blanks and one comma; nothing, and the text stays, without one. A number
 * beyond all bounds is infinite. */
std::optional<double> ZolTakeNumber(std::string_view& text);

/** Finite, and not farther away than any paper is long, in millimetres. */
inline bool ZolIsOnPaper(const ZolMathPoint2D& point)
{
  constexpr double Far = 1e6;
  return std::abs(point.GetX()) <= Far && std::abs(point.GetY()) <= Far;
}
