#pragma once
#include <gtest/gtest.h>

#include "ZolBaseUnknown.h"
#include "ZolMath3D.h"
#include "ZolSettingRepository.h"
#include "ZolUnicodeString.h"

/**
 * Resets the layer before a test. Asserts after it that no check failed, that commands leave nothing above the drawing when
 * they end, and that nothing leaked.
 */
class ZolTest : public testing::Test {
protected:
  ZolTest();
  /** Runs after the members of the derived fixture are gone. */
  ~ZolTest() override;

  /** Where the active command is in its graph; empty without one. */
  static std::string GetState();
  /** In the user's settings of drawings. */
  template <class T>
  static void SetOption(const ZolString& key, T value)
  {
    ZolSettingRepository::GetRepository("DraftingOptions")->WriteAttr(key, &value);
  }
  /** What the user can undo, the newest step first: "[Scale][Move]". */
  static std::string GetUndoTitles();

private:
  std::vector<std::pair<std::string, int>> _before;
};

// How failed tests show values.
inline void PrintTo(const ZolString& text, std::ostream* out) { *out << '"' << text.Text() << '"'; }
inline void PrintTo(const ZolUnicodeString& text, std::ostream* out) { *out << '"' << text.ToUtf8() << '"'; }
inline void PrintTo(const ZolMathPoint2D& p, std::ostream* out)
{
  *out << "(" << p.GetX() << ", " << p.GetY() << ")";
}
inline void PrintTo(const ZolMathVector2D& v, std::ostream* out)
{
  *out << "<" << v.GetX() << ", " << v.GetY() << ">";
}
inline void PrintTo(const ZolMathPoint& p, std::ostream* out)
{
  *out << "(" << p.GetX() << ", " << p.GetY() << ", " << p.GetZ() << ")";
}
