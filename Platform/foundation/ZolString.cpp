/*
 * Cuts, searches and parses 8-bit strings; both ToNumber overloads share one template that writes
 * to its argument only after it has accepted the whole text.
 */
#include "ZolString.h"

#include <algorithm>
#include <charconv>
#include <cmath>

namespace {

template <class Number>
int ReadWhole(const std::string& text, Number& value)
{
  const char* begin = text.data();
  const char* end = begin + text.size();
  // from_chars refuses a plus sign, so it is skipped here: "+5" gives 5, while "+-5" keeps its
  // plus and fails.
  if (end - begin > 1 && begin[0] == '+' && begin[1] != '-') ++begin;
  Number read{};
  auto [stop, error] = std::from_chars(begin, end, read);
  // "12a" fails because reading stops before the end; "inf" and "nan" are read by from_chars and
  // fail as not finite.
  if (error != std::errc() || stop != end || !std::isfinite(static_cast<double>(read))) return 0;
  value = read;
  return 1;
}

}  // namespace

ZolString ZolString::Part(int start, int length) const
{
  start = std::clamp(start, 0, Length());
  length = std::clamp(length, 0, Length() - start);
  return ZolString(_text.substr(start, length).c_str());
}

int ZolString::Find(const ZolString& part) const
{
  auto found = _text.find(part._text);
  return found == std::string::npos ? -1 : static_cast<int>(found);
}

int ZolString::ToNumber(int& value) const { return ReadWhole(_text, value); }
int ZolString::ToNumber(double& value) const { return ReadWhole(_text, value); }
