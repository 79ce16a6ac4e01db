#pragma once
#include "ZolUnicodeString.h"

/** Cuts a text at blanks, tabs and line ends. */
class ZolToken {
public:
  explicit ZolToken(const ZolUnicodeString& text, int flag = 0) : _text(text) {}
  virtual ~ZolToken() = default;

  /** Empty at the end, and at once for a text without any token. */
  ZolUnicodeString GetNextToken()
  {
    while (_text[_position].IsSpace()) ++_position;
    const int start = _position;
    while (_position < _text.GetLengthInChar() && !_text[_position].IsSpace()) ++_position;
    return _text.Part(start, _position - start);
  }

protected:
  ZolUnicodeString _text;
  int _position = 0;
};
