#include "ZolNumberText.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <limits>

template <class Number>
ZolUnicodeString ZolWriteNumber(Number value)
{
  char text[32];
  *std::to_chars(text, std::end(text) - 1, value).ptr = '\0';
  return text;
}

template <class Number>
Number ZolReadNumber(const ZolUnicodeString& text)
{
  const std::string digits = text.Trimmed().ToUtf8();
  const char* const end = digits.data() + digits.size();
  const char* const start = digits.data() + digits.starts_with('+');
  Number value = 0;
  const std::from_chars_result read = std::from_chars(start, end, value);
  return read.ec == std::errc() && read.ptr == end && std::isfinite(value) ? value : 0;
}

template <>
int ZolReadNumber(const ZolUnicodeString& text)
{
  typedef std::numeric_limits<int> Limits;
  return static_cast<int>(std::clamp<double>(ZolReadNumber<double>(text), Limits::min(), Limits::max()));
}

template ZolUnicodeString ZolWriteNumber(int);
template ZolUnicodeString ZolWriteNumber(float);
template ZolUnicodeString ZolWriteNumber(double);
template float ZolReadNumber(const ZolUnicodeString&);
template double ZolReadNumber(const ZolUnicodeString&);
