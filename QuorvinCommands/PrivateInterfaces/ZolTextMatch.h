#pragma once
#include <optional>

#include "ZolUnicodeString.h"

/** Cuts a text into words. */
class ZolDrwReplSubToken {
public:
  explicit ZolDrwReplSubToken(const ZolUnicodeString& text) : _text(text) {}
  /** Empty at the end. */
  ZolUnicodeString NextToken(const ZolUnicodeString& separators);
  /** Where the last one starts. */
  int GetStart() const { return _start; }

private:
  ZolUnicodeString _text;
  int _start = 0, _position = 0;
};

/** What is looked for. Blanks around it do not count. */
struct ZolTextSearch {
  ZolUnicodeString text;
  bool ignoresCase = true;
  bool onlyWholeWords = false;
};

struct ZolTextMatch {
  int start, length;
  int GetEnd() const { return start + length; }
};

/** The first match that starts at `from` or behind. An empty search finds nothing. */
std::optional<ZolTextMatch> ZolMatchString(const ZolTextSearch& search, const ZolUnicodeString& string,
                                           int from);
