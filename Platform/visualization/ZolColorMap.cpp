/*
 * Keeps 256 colours by index and remembers whether one was set, until TakeChange() reads and
 * clears that mark.
 */
#include "ZolColorMap.h"

ZolColorMap::ZolColorMap()
{
  for (int i = 0; i <= 244; ++i) {
    // Adding half the divisor rounds to the nearest: 122 gives (31110 + 122) / 244 = 128.
    const auto grey = static_cast<unsigned char>((i * 255 + 122) / 244);
    _colors[i] = {grey, grey, grey};
  }
  _colors[245] = {0, 0, 0};
  _colors[246] = {255, 165, 0};
  _colors[247] = {255, 128, 128};
  _colors[248] = {255, 255, 255};
  _colors[249] = {64, 64, 64};
  _colors[250] = {255, 0, 0};
  _colors[251] = {0, 0, 255};
  _colors[252] = {255, 165, 0};
  _colors[253] = {0, 0, 0};
  _colors[254] = {255, 255, 255};
  _colors[255] = {255, 255, 255};
}

// For an index outside the table the three results keep the caller's values.
void ZolColorMap::GetColor(int index, unsigned int& r, unsigned int& g, unsigned int& b) const
{
  if (index < 0 || index > 255) return;
  r = _colors[index].r;
  g = _colors[index].g;
  b = _colors[index].b;
}

void ZolColorMap::SetColor(int index, unsigned int r, unsigned int g, unsigned int b)
{
  if (index < 0 || index > 255) return;
  // Too large a value is capped, not wrapped: 300 becomes 255, not 44.
  const auto byte = [](unsigned int value) { return static_cast<unsigned char>(value > 255 ? 255 : value); };
  _colors[index] = {byte(r), byte(g), byte(b)};
  _isChanged = true;
}
