#pragma once
#include "ZolBaseUnknown.h"
#include "ZolUnicodeString.h"

class ZolMathVector2D;

/** Of a direction and its opposite, in radians, the one along which a text is read from the left or from below. */
double ZolGetReadingAngle(double angle);
/** Whether a text that runs in this direction is read so. */
bool ZolIsRead(const ZolMathVector2D& direction);

/** A font with fixed metrics, the same wherever texts are measured. Its size is the height of a text. */
class ZolFont : public ZolBaseUnknown {
  ZOL_CLASS(ZolFont);

public:
  // In parts of the size.
  static constexpr double Ascent = 0.8, Descent = -0.2, Advance = 0.6;

  /** Shared, no reference; null for a file that is not known. */
  static ZolFont* sGetFont(const ZolString& file, int = 0);
  static int sGetVisuFontCurrentVersion() { return 1; }

  static double GetTextWidth(const ZolUnicodeString& text, double height)
  {
    return Advance * height * text.GetLengthInChar();
  }

  short GetEmSize() const { return 1000; }
  short GetAscent() const { return 800; }
  short GetDescent() const { return -200; }
  int IsOutline() const { return 1; }
  /** From 0, in the order of the known fonts. */
  int GetIndex() const { return _index; }
  ZolString GetFileName() const;

protected:
  explicit ZolFont(int index) : _index(index) {}

private:
  int _index;
};

/** A font by its place in the list of known fonts. */
class ZolOutlineFont : public ZolFont {
  ZOL_CLASS(ZolOutlineFont);

public:
  explicit ZolOutlineFont(int index) : ZolFont(index) {}
  /** Leaves the arguments alone and answers E_FAIL for an index that is not known. */
  static HRESULT sGetFontOtherGeneralInformation(int index, ZolString& family, int& bold, int& italic);
};
