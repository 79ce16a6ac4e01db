#pragma once
#include <compare>
#include <string>

#include "ZolList.h"
#include "ZolString.h"

/** One character of a text, engineering symbols included. */
class ZolUnicodeChar {
public:
  constexpr ZolUnicodeChar(char32_t code = 0) : _code(code) {}
  constexpr operator char32_t() const { return _code; }
  /** Blank, tab or line end. */
  constexpr bool IsSpace() const
  {
    return _code == U' ' || (_code >= U'\t' && _code <= U'\r') || _code == 0xA0;
  }
  ZolUnicodeChar ToLower() const;
  ZolUnicodeChar ToUpper() const;

private:
  char32_t _code;
};

/** Text shown to or typed by the user. Lengths and positions count characters; positions start at 0, and bounds
 * outside the text are clamped. */
class ZolUnicodeString {
public:
  ZolUnicodeString() = default;
  /** From UTF-8; a byte that is no part of it is taken as the Latin-1 character. */
  ZolUnicodeString(const char* utf8);
  ZolUnicodeString(const ZolString& text) : ZolUnicodeString(text.Text()) {}
  ZolUnicodeString(ZolUnicodeChar character) : _text(1, character) {}
  ZolUnicodeString(int) = delete;  // the text of a number: BuildFromNum

  int GetLengthInChar() const { return static_cast<int>(_text.size()); }
  bool IsEmpty() const { return _text.empty(); }
  /** The null character outside the text. */
  ZolUnicodeChar operator[](int position) const;

  /** For identifiers: characters outside ASCII become "?". */
  ZolString ToString8() const;
  std::string ToUtf8() const;
  std::wstring ToWide() const { return {_text.begin(), _text.end()}; }
  /** 1 only when the whole text is a number; otherwise the argument stays as it was. */
  int ToNumber(int& value) const;
  int ToNumber(double& value) const;
  /** The text of a number, "." as decimal sign. A format without exactly one fitting conversion is refused: the
   * answer is 0 and the text empty. */
  int BuildFromNum(double value, const char* format = "%g");
  int BuildFromNum(int value);

  ZolUnicodeString Part(int start, int length) const;
  void Insert(int position, const ZolUnicodeString& text);
  void Remove(int start, int length);
  ZolUnicodeString Trimmed() const;
  /** Character by character, so that length and positions stay. */
  ZolUnicodeString ToLower() const;
  ZolUnicodeString ToUpper() const;

  /** Position of the first occurrence at or after `from`, -1 when absent. */
  int SearchSubString(const ZolUnicodeString& part, int from = 0) const;
  /** The number of replaced occurrences. Inserted text is not searched again. */
  int ReplaceAll(const ZolUnicodeString& from, const ZolUnicodeString& to);

  /** Negative, 0 or positive. Without regard to case first, then by code point, the same on every machine. */
  int SortCompare(const ZolUnicodeString& other) const;

  ZolUnicodeString& operator+=(const ZolUnicodeString& other)
  {
    _text += other._text;
    return *this;
  }
  friend ZolUnicodeString operator+(ZolUnicodeString a, const ZolUnicodeString& b) { return a += b; }
  friend bool operator==(const ZolUnicodeString& a, const ZolUnicodeString& b) { return a._text == b._text; }
  friend std::strong_ordering operator<=>(const ZolUnicodeString& a, const ZolUnicodeString& b)
  {
    return a._text <=> b._text;
  }

private:
  std::u32string _text;
};

template <>
struct std::hash<ZolUnicodeString> {
  std::size_t operator()(const ZolUnicodeString& text) const
  {
    return std::hash<std::string>()(text.ToUtf8());
  }
};

/** A list as one string and back, exact for any content, separators and empty items included. */
void Encode(const ZolListValZolUnicodeString& items, ZolUnicodeString& text);
void Decode(const ZolUnicodeString& text, ZolListValZolUnicodeString& items);
