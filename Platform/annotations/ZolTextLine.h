#pragma once
#include "ZolBaseUnknown.h"

class ZolTextObject;
class ZolUnicodeString;

/** A line of a text, or one that is to be inserted in a text. */
class ZolTextLine : public ZolBaseUnknown {
  ZOL_CLASS(ZolTextLine);

public:
  ZolTextLine() = default;  // empty, in no text yet
  ZolTextLine(ZolTextObject* text, int line);
  void Join(ZolTextObject* text, int line);

  HRESULT GetString(ZolUnicodeString& string, int);
  HRESULT SetString(const ZolUnicodeString& string);

private:
  ZolBaseUnknown_WR _text;
  int _line = 0;
};
