#include "ZolTextMatch.h"

ZolUnicodeString ZolDrwReplSubToken::NextToken(const ZolUnicodeString& separators)
{
  const auto separates = [&] { return separators.SearchSubString(_text[_position]) >= 0; };
  const int end = _text.GetLengthInChar();
  while (_position < end && separates()) ++_position;
  _start = _position;
  while (_position < end && !separates()) ++_position;
  return _text.Part(_start, _position - _start);
}

static const ZolUnicodeString& GetWordSeparators()
{
  static const ZolUnicodeString separators = " \t\n\\\b\r\"\f'\v.!@#$%^&*()-_+={}[]|;:,<>?/";
  return separators;
}

/** Of blanks alone: the user may look for other white space. */
static ZolUnicodeString Strip(const ZolUnicodeString& text)
{
  int start = 0, end = text.GetLengthInChar();
  while (start < end && text[start] == U' ') ++start;
  while (end > start && text[end - 1] == U' ') --end;
  return text.Part(start, end - start);
}

std::optional<ZolTextMatch> ZolMatchString(const ZolTextSearch& search, const ZolUnicodeString& string,
                                           int from)
{
  const auto fold = [&](const ZolUnicodeString& text) { return search.ignoresCase ? text.ToLower() : text; };
  const ZolUnicodeString wanted = fold(Strip(search.text)), whole = fold(string);
  const int length = wanted.GetLengthInChar();
  if (!length) return {};
  if (!search.onlyWholeWords) {
    const int start = whole.SearchSubString(wanted, from);
    return start < 0 ? std::nullopt : std::optional(ZolTextMatch{start, length});
  }
  ZolDrwReplSubToken words(whole);  // from its start, as `from` may lie within a word
  for (;;) {
    const ZolUnicodeString word = words.NextToken(GetWordSeparators());
    if (word.IsEmpty()) return {};
    if (word == wanted && words.GetStart() >= from) return ZolTextMatch{words.GetStart(), length};
  }
}
