#pragma once
#include <array>
#include <utility>

/** The colours behind colour indices. */
class ZolColorMap {
public:
  /** 0 to 244 a grey ramp from black to white, 245 black, 246 orange, 247 light red, 248 white, 249 dark grey, 250 red,
   * 251 blue, 252 orange, 253 black, 254 white. */
  ZolColorMap();

  /** 0 to 255 each; an index outside 0 to 255 changes nothing. */
  void GetColor(int index, unsigned int& r, unsigned int& g, unsigned int& b) const;
  void SetColor(int index, unsigned int r, unsigned int g, unsigned int b);

  /** Whether a colour has changed since the last call. */
  bool TakeChange() { return std::exchange(_isChanged, false); }

private:
  struct Color {
    unsigned char r, g, b;
  };
  std::array<Color, 256> _colors;
  bool _isChanged = false;
};
