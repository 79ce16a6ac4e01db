#pragma once
#include <compare>
#include <string>

/** 8-bit string for identifiers: names of commands, states, catalogs, keys. A null pointer is the empty string. */
class ZolString {
public:
  ZolString() = default;
  ZolString(const char* text) : _text(text ? text : "") {}
  ZolString(int number) : _text(std::to_string(number)) {}

  const char* Text() const { return _text.c_str(); }
  operator const char*() const { return _text.c_str(); }
  explicit operator bool() const = delete;  // a text is never null: IsEmpty
  int Length() const { return static_cast<int>(_text.size()); }
  bool IsEmpty() const { return _text.empty(); }

  /** Positions start at 0; bounds outside the text are clamped. */
  ZolString Part(int start, int length) const;
  /** Position of the first occurrence, -1 when absent. */
  int Find(const ZolString& part) const;
  /** 1 only when the whole text is a number; otherwise the argument stays as it was. */
  int ToNumber(int& value) const;
  int ToNumber(double& value) const;

  ZolString& operator+=(const ZolString& other)
  {
    _text += other._text;
    return *this;
  }

  // Overloads for each kind of operand: the conversion to const char* would make mixed ones ambiguous.
  friend ZolString operator+(ZolString a, const ZolString& b) { return a += b; }
  friend ZolString operator+(ZolString a, const char* b) { return a += ZolString(b); }
  friend ZolString operator+(const char* a, const ZolString& b) { return ZolString(a) += b; }
  friend ZolString operator+(ZolString a, int b) { return a += ZolString(b); }
  friend bool operator==(const ZolString& a, const ZolString& b) { return a._text == b._text; }
  friend bool operator==(const ZolString& a, const char* b) { return a._text == (b ? b : ""); }
  friend std::strong_ordering operator<=>(const ZolString& a, const ZolString& b)
  {
    return a._text <=> b._text;
  }
  friend std::strong_ordering operator<=>(const ZolString& a, const char* b)
  {
    return a._text <=> (b ? b : "");
  }

private:
  std::string _text;
};

template <>
struct std::hash<ZolString> {
  std::size_t operator()(const ZolString& text) const { return std::hash<std::string_view>()(text.Text()); }
};
