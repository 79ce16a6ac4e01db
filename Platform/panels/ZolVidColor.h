#pragma once
/** The colours of the current appearance that controls mix. */
class ZolVidPalette {
public:
  enum Role : int { First = 1, Second = 2 };
};

/** A fixed colour, or a mixture of two roles of the palette. */
class ZolVidColor {
public:
  ZolVidColor() = default;
  /** `factor` of the way between the colours of two roles. */
  ZolVidColor(double factor, int alpha, int role1, int role2)
      : _factor(factor), _alpha(alpha), _role1(role1), _role2(role2)
  {}
  ZolVidColor(int red, int green, int blue, int alpha) : _red(red), _green(green), _blue(blue), _alpha(alpha)
  {}

  double GetFactor() const { return _factor; }
  int GetRole1() const { return _role1; }
  int GetRole2() const { return _role2; }
  unsigned char GetRed() const { return _red; }
  unsigned char GetGreen() const { return _green; }
  unsigned char GetBlue() const { return _blue; }
  unsigned char GetAlpha() const { return _alpha; }
  bool operator==(const ZolVidColor&) const = default;

private:
  double _factor = 0;
  unsigned char _red = 0, _green = 0, _blue = 0;
  unsigned char _alpha = 255;
  int _role1 = 0, _role2 = 0;
};

struct ZolVidRGBA {
  unsigned char red = 0, green = 0, blue = 0, alpha = 255;
  bool operator==(const ZolVidRGBA&) const = default;
};
