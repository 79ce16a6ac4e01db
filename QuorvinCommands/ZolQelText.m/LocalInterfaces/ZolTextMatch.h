#pragma once
#include <optional>

#include "ZolToken.h"

/** Cuts a text into words. */
class ZolDrwReplSubToken : public ZolToken {
public:
  using ZolToken::ZolToken;
  /** Empty at the end. */
  ZolUnicodeString NextToken(const ZolUnicodeString& separators);
  /** Where the last one starts. */
  int GetStart() const { return _start; }

private:
  int _start = 0;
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
