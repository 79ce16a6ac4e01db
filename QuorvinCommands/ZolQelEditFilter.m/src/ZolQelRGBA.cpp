/*
 * Compares colours, gives the hue of one and blends it over a background. Two flags decide which
 * of the channels count.
 */
#include "ZolQelRGBA.h"

#include <algorithm>

bool ZolQelRGBA::operator==(const ZolQelRGBA& other) const
{
  // Colours with different flags are unequal even when all their channels match.
  if (_isAlphaOnly != other._isAlphaOnly || _isColorOnly != other._isColorOnly) return false;
  const bool hasEqualAlpha = _color.alpha == other._color.alpha;
  if (_isAlphaOnly) return hasEqualAlpha;
  const bool hasEqualColor = _color.red == other._color.red && _color.green == other._color.green &&
                             _color.blue == other._color.blue;
  return hasEqualColor && (_isColorOnly || hasEqualAlpha);
}

double ZolQelRGBA::GetHue() const
{
  const double r = _color.red / 255.0, g = _color.green / 255.0, b = _color.blue / 255.0;
  const double max = std::max({r, g, b}), range = max - std::min({r, g, b});
  if (range == 0) return 0;
  // The hue runs from 0 to below 1. For 255, 0, 255 this branch gives (0 - 1) / 1 + 6 = 5, so 5/6;
  // without the 6 it would be negative.
  if (max == r) return ((g - b) / range + (b > g ? 6 : 0)) / 6;
  return max == g ? ((b - r) / range + 2) / 6 : ((r - g) / range + 4) / 6;
}

ZolVidRGBA ZolQelRGBA::GetShownOver(const ZolVidRGBA& background) const
{
  if (_isColorOnly) return _color;
  const double a = _color.alpha / 255.0;
  const auto blend = [a](unsigned char front, unsigned char back) {
    // With alpha 51, a is 0.2, so 255 over 0 becomes 51. The cast drops any fraction.
    return static_cast<unsigned char>(std::min(1.0, a * front / 255.0 + (1 - a) * back / 255.0) * 255);
  };
  return {blend(_color.red, background.red), blend(_color.green, background.green),
          blend(_color.blue, background.blue), 255};
}
