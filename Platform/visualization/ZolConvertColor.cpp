/*
 * Converts colours between bytes of red, green and blue and fractions of hue, saturation and
 * lightness, with hue as a part of the full circle.
 */
#include "ZolConvertColor.h"

#include <algorithm>
#include <cmath>

void ZolConvertIntRGBToFloatHSL(int r, int g, int b, float& h, float& s, float& l)
{
  const float red = r / 255.0f, green = g / 255.0f, blue = b / 255.0f;
  const float high = std::max({red, green, blue}), low = std::min({red, green, blue}), range = high - low;
  l = (high + low) / 2;
  h = s = 0;
  // Greys keep hue and saturation 0. Leaving here also avoids dividing by 0, for black and white
  // in the saturation too.
  if (range <= 0) return;
  s = range / (1 - std::abs(2 * l - 1));
  // The strongest component picks the third of the circle. Pure blue gives 0 + 4, then 4 / 6 =
  // 0.667. The 6 for red keeps the hue from going negative.
  if (high == red)
    h = (green - blue) / range + (green < blue ? 6 : 0);
  else if (high == green)
    h = (blue - red) / range + 2;
  else
    h = (red - green) / range + 4;
  h /= 6;
}

void ZolConvertFloatHSLToIntRGB(float h, float s, float l, int& r, int& g, int& b)
{
  // Each component runs from low to high and back, a third of the circle after the other.
  const auto component = [&](float shift) {
    // Pure red, 0, 1, 0.5: place 0 clamps to -1 and gives 0.5 + 0.5, so 255; places 8 and 4 clamp
    // to 1 and give 0.
    const float place = std::fmod(h * 12 + shift, 12.0f);
    const float value = l - s * std::min(l, 1 - l) * std::clamp(std::min(place - 3, 9 - place), -1.0f, 1.0f);
    return static_cast<int>(std::lround(255 * value));
  };
  r = component(0);
  g = component(8);
  b = component(4);
}
