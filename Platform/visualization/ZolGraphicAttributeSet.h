#pragma once
#include <cstdint>

/**
 * How a representation is drawn: colour, line, priority, pickability, packed into two words.
 * Callers write whole words as well as single fields, so the words are the only storage.
 */
class ZolGraphicAttributeSet {
public:
  constexpr ZolGraphicAttributeSet() = default;
  constexpr ZolGraphicAttributeSet(unsigned int word1, unsigned int word2) : _words{word1, word2} {}

  /** Word 0 holds the style, word 1 red, green, blue and alpha, from the most significant byte down. */
  constexpr unsigned int GetWord(int i) const { return _words[i != 0]; }
  constexpr void SetWord(int i, unsigned int value) { _words[i != 0] = value; }

  /** 255: no index, the colour of SetRGBA counts. */
  constexpr int GetColorIndex() const { return Get(24, 0xFF); }
  constexpr void SetColorIndex(int index) { Set(24, 0xFF, index); }
  constexpr void GetRGBA(unsigned char& r, unsigned char& g, unsigned char& b, unsigned char& a) const
  {
    r = static_cast<unsigned char>(_words[1] >> 24);
    g = static_cast<unsigned char>(_words[1] >> 16);
    b = static_cast<unsigned char>(_words[1] >> 8);
    a = static_cast<unsigned char>(_words[1]);
  }
  constexpr void SetRGBA(unsigned char r, unsigned char g, unsigned char b, unsigned char a)
  {
    _words[1] = static_cast<unsigned int>(r) << 24 | static_cast<unsigned int>(g) << 16 |
                static_cast<unsigned int>(b) << 8 | a;
  }
  constexpr int GetLineType() const { return Get(18, 0x3F); }
  constexpr void SetLineType(int type) { Set(18, 0x3F, type); }
  /** In pixels; 0 counts as 1. */
  constexpr int GetThickness() const { return Get(12, 0x3F); }
  constexpr void SetThickness(int pixels) { Set(12, 0x3F, pixels); }
  /** Higher is drawn later, on top, and picked first. */
  constexpr int GetPriority() const { return Get(8, 0xF); }
  constexpr void SetPriority(int priority) { Set(8, 0xF, priority); }
  constexpr int GetPickable() const { return !Get(0, 1); }
  constexpr void SetPickable(int pickable) { Set(0, 1, !pickable); }

  constexpr bool operator==(const ZolGraphicAttributeSet&) const = default;

private:
  constexpr int Get(int shift, unsigned int mask) const
  {
    return static_cast<int>(_words[0] >> shift & mask);
  }
  constexpr void Set(int shift, unsigned int mask, int value)
  {
    _words[0] = (_words[0] & ~(mask << shift)) | (static_cast<unsigned int>(value) & mask) << shift;
  }

  std::uint32_t _words[2] = {0xFD040400u, 0x000000FFu};
};
