/*
 * Holds a text as one char32_t a character, so lengths and positions count characters and not
 * bytes. UTF-8 is decoded on construction and produced again by ToUtf8. Numbers are parsed by way
 * of the 8-bit string and written by snprintf under the "C" locale. One table of ranges serves
 * both directions of case conversion, on which SortCompare builds. Encode and Decode turn a list
 * into a single text and back.
 */
#include "ZolUnicodeString.h"

#include <locale.h>

#include <algorithm>
#include <cstdio>
#include <cstring>
#include <utility>

namespace {

/** Capital letters with a small form at a fixed distance. `step` 2: capitals and small letters take turns. */
struct CaseRange {
  char32_t first, last;
  // The distance is added to a capital and subtracted from a small letter. It may be negative:
  // 0x178 - 121 is 0xFF. With step 2, 0x100 is a capital and 0x101 its small form.
  int distance, step;
};
// A character that no range covers stays as it is in both directions. 0xD7, the multiplication
// sign, therefore lies between two ranges.
constexpr CaseRange CaseRanges[] = {
    {U'A', U'Z', 32, 1},   {0xC0, 0xD6, 32, 1},   {0xD8, 0xDE, 32, 1},    {0x100, 0x12E, 1, 2},
    {0x132, 0x136, 1, 2},  {0x139, 0x147, 1, 2},  {0x14A, 0x176, 1, 2},   {0x178, 0x178, -121, 1},
    {0x179, 0x17D, 1, 2},  {0x386, 0x386, 38, 1}, {0x388, 0x38A, 37, 1},  {0x38C, 0x38C, 64, 1},
    {0x38E, 0x38F, 63, 1}, {0x391, 0x3A1, 32, 1}, {0x3A3, 0x3AB, 32, 1},  {0x400, 0x40F, 80, 1},
    {0x410, 0x42F, 32, 1}, {0x460, 0x480, 1, 2},  {0x48A, 0x4BE, 1, 2},   {0x4C1, 0x4CD, 1, 2},
    {0x4D0, 0x52E, 1, 2},  {0x531, 0x556, 48, 1}, {0x1E00, 0x1E94, 1, 2}, {0x1EA0, 0x1EFE, 1, 2},
};

/** Length of the UTF-8 sequence at `text` and its character; a byte that begins none stands for itself. */
int ReadUtf8(const unsigned char* text, char32_t& code)
{
  const unsigned char first = text[0];
  code = first;
  // 0xC0 and 0xC1 could only begin overlong forms, and bytes from 0xF5 on would exceed 0x10FFFF;
  // like stray continuation bytes they get length 1.
  const int length = first >= 0xF0 && first < 0xF5   ? 4
                     : first >= 0xE0 && first < 0xF0 ? 3
                     : first >= 0xC2 && first < 0xE0 ? 2
                                                     : 1;
  if (length == 1) return 1;
  // Keeps the payload bits of the first byte. For C3 A9 the mask is 0x1F and leaves 3; then 3 << 6
  // | 0x29 gives 0xE9.
  char32_t read = first & (0xFF >> (length + 1));
  for (int i = 1; i < length; ++i) {
    // The terminating zero is no continuation byte either, so a sequence cut short at the end is
    // not read beyond it.
    if ((text[i] & 0xC0) != 0x80) return 1;
    read = read << 6 | (text[i] & 0x3F);
  }
  constexpr char32_t Smallest[] = {0, 0, 0x80, 0x800, 0x10000};
  // Refuses overlong forms, surrogates and values beyond Unicode. E0 80 80 would read as 0, below
  // 0x800, so only E0 is consumed and the next byte is looked at anew.
  if (read < Smallest[length] || read > 0x10FFFF || (read >= 0xD800 && read < 0xE000)) return 1;
  code = read;
  return length;
}

void AppendUtf8(std::string& out, char32_t code)
{
  if (code < 0x80) {
    out += static_cast<char>(code);
    return;
  }
  const int length = code < 0x800 ? 2 : code < 0x10000 ? 3 : 4;
  constexpr int Lead[] = {0, 0, 0xC0, 0xE0, 0xF0};
  // For 0xE9 the length is 2: the lead is 0xC0 | 3 = 0xC3, and the loop adds 0x80 | 0x29 = 0xA9.
  out += static_cast<char>(Lead[length] | code >> 6 * (length - 1));
  for (int i = length - 2; i >= 0; --i) out += static_cast<char>(0x80 | (code >> 6 * i & 0x3F));
}

/** Whether a format holds exactly one conversion, for a double, and reads nothing else. */
bool TakesOneDouble(const char* format)
{
  int conversions = 0;
  for (const char* at = format; *at; ++at) {
    if (*at != '%') continue;
    if (*++at == '%') continue;
    // Flags, width and precision must come in this order. A "*" is refused further down, because
    // it would read an int argument that BuildFromNum does not pass.
    at += std::strspn(at, "-+ #0");
    at += std::strspn(at, "0123456789");
    if (*at == '.') at += 1 + std::strspn(at + 1, "0123456789");
    if (*at == 'l') ++at;
    // The end of the text is tested first: strchr also finds the terminating zero, and the loop
    // would then step past it.
    if (!*at || !std::strchr("eEfFgG", *at)) return false;
    ++conversions;
  }
  return conversions == 1;
}

/** While it lives, numbers are written with "." whatever the process's locale. */
class PlainNumbers {
public:
  // uselocale switches the calling thread only and returns its former locale, which the destructor
  // puts back.
  PlainNumbers() : _before(uselocale(Plain())) {}
  ~PlainNumbers() { uselocale(_before); }

private:
  static locale_t Plain()
  {
    static locale_t plain = newlocale(LC_ALL_MASK, "C", nullptr);
    return plain;
  }
  locale_t _before;
};

}  // namespace

ZolUnicodeChar ZolUnicodeChar::ToLower() const
{
  for (const CaseRange& range : CaseRanges)
    if (_code >= range.first && _code <= range.last && (_code - range.first) % range.step == 0)
      return _code + range.distance;
  return _code;
}

ZolUnicodeChar ZolUnicodeChar::ToUpper() const
{
  for (const CaseRange& range : CaseRanges) {
    // The subtraction is unsigned: a code smaller than the distance wraps to a huge value and
    // falls outside the range.
    const char32_t capital = _code - range.distance;
    if (capital >= range.first && capital <= range.last && (capital - range.first) % range.step == 0)
      return capital;
  }
  return _code;
}

ZolUnicodeString::ZolUnicodeString(const char* utf8)
{
  if (!utf8) return;
  for (auto at = reinterpret_cast<const unsigned char*>(utf8); *at;) {
    char32_t code;
    at += ReadUtf8(at, code);
    _text += code;
  }
}

ZolUnicodeChar ZolUnicodeString::operator[](int position) const
{
  // Positions outside the text give the zero character, so a loop such as the one in ZolToken may
  // look one past the end.
  return position >= 0 && position < GetLengthInChar() ? _text[position] : U'\0';
}

ZolString ZolUnicodeString::ToString8() const
{
  std::string narrow;
  for (char32_t code : _text) narrow += code < 0x80 ? static_cast<char>(code) : '?';
  return narrow.c_str();
}

std::string ZolUnicodeString::ToUtf8() const
{
  std::string utf8;
  for (char32_t code : _text) AppendUtf8(utf8, code);
  return utf8;
}

// A character beyond ASCII arrives as "?", which no number contains, so such a text is refused and
// the argument stays.
int ZolUnicodeString::ToNumber(int& value) const { return ToString8().ToNumber(value); }
int ZolUnicodeString::ToNumber(double& value) const { return ToString8().ToNumber(value); }

int ZolUnicodeString::BuildFromNum(double value, const char* format)
{
  // Cleared before the format is tested: a refused format gives 0 and an empty text, not the old
  // one.
  _text.clear();
  if (!format || !TakesOneDouble(format)) return 0;
  PlainNumbers plain;
  // This call only measures. The length leaves out the terminating zero, hence the + 1 below.
  const int length = std::snprintf(nullptr, 0, format, value);
  if (length < 0) return 0;
  std::string text(length + 1, '\0');
  std::snprintf(text.data(), text.size(), format, value);
  *this = ZolUnicodeString(text.c_str());
  return 1;
}

int ZolUnicodeString::BuildFromNum(int value)
{
  *this = ZolString(value);
  return 1;
}

ZolUnicodeString ZolUnicodeString::Part(int start, int length) const
{
  start = std::clamp(start, 0, GetLengthInChar());
  ZolUnicodeString part;
  // substr itself shortens a length that runs past the end, but a negative one would turn into a
  // huge unsigned number and take the whole rest.
  part._text = _text.substr(start, std::max(length, 0));
  return part;
}

void ZolUnicodeString::Insert(int position, const ZolUnicodeString& text)
{
  _text.insert(std::clamp(position, 0, GetLengthInChar()), text._text);
}

void ZolUnicodeString::Remove(int start, int length)
{
  _text.erase(std::clamp(start, 0, GetLengthInChar()), std::max(length, 0));
}

ZolUnicodeString ZolUnicodeString::Trimmed() const
{
  int start = 0;
  int end = GetLengthInChar();
  while (start < end && (*this)[start].IsSpace()) ++start;
  while (end > start && (*this)[end - 1].IsSpace()) --end;
  return Part(start, end - start);
}

ZolUnicodeString ZolUnicodeString::ToLower() const
{
  ZolUnicodeString lower = *this;
  for (char32_t& code : lower._text) code = ZolUnicodeChar(code).ToLower();
  return lower;
}

ZolUnicodeString ZolUnicodeString::ToUpper() const
{
  ZolUnicodeString upper = *this;
  for (char32_t& code : upper._text) code = ZolUnicodeChar(code).ToUpper();
  return upper;
}

int ZolUnicodeString::SearchSubString(const ZolUnicodeString& part, int from) const
{
  auto found = _text.find(part._text, std::max(from, 0));
  return found == std::u32string::npos ? -1 : static_cast<int>(found);
}

int ZolUnicodeString::ReplaceAll(const ZolUnicodeString& from, const ZolUnicodeString& to)
{
  // An empty text is found at every position without moving on, so the loop would never end.
  if (from.IsEmpty()) return 0;
  std::u32string result;
  std::size_t copied = 0;
  int count = 0;
  // The search goes on behind the piece just replaced and never looks at inserted text: "a" to
  // "aa" turns "aba" into "aabaa" and returns 2.
  for (auto at = _text.find(from._text); at != std::u32string::npos; at = _text.find(from._text, copied)) {
    result.append(_text, copied, at - copied).append(to._text);
    copied = at + from._text.size();
    ++count;
  }
  result.append(_text, copied);
  _text = std::move(result);
  return count;
}

int ZolUnicodeString::SortCompare(const ZolUnicodeString& other) const
{
  // Case only decides between texts that are otherwise equal: "b" comes before "C", and "A" before
  // "a". The result is 0 for identical texts only.
  const int regardless = ToLower()._text.compare(other.ToLower()._text);
  return regardless ? regardless : _text.compare(other._text);
}

// Each item ends with ";"; "\" stands before a ";" or "\" of the item itself.
void Encode(const ZolListValZolUnicodeString& items, ZolUnicodeString& text)
{
  text = ZolUnicodeString();
  for (ZolUnicodeString item : items) {
    item.ReplaceAll("\\", "\\\\");
    item.ReplaceAll(";", "\\;");
    text += item + ";";
  }
}

// Items are added to what the list already holds, whereas Encode replaces its text.
void Decode(const ZolUnicodeString& text, ZolListValZolUnicodeString& items)
{
  const int length = text.GetLengthInChar();
  ZolUnicodeString item;
  for (int i = 0; i < length; ++i) {
    if (text[i] == U';') {
      // Empty items count too: ";;" gives two of them.
      items.Append(item);
      item = ZolUnicodeString();
    } else {
      // The character after a backslash is taken literally; a backslash at the very end stands for
      // itself.
      if (text[i] == U'\\' && i + 1 < length) ++i;
      item += text[i];
    }
  }
  // A last item without its semicolon is still accepted. After a closing semicolon the item is
  // empty, and adding it would lengthen the list by one.
  if (!item.IsEmpty()) items.Append(item);
}
