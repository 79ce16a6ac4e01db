/*
 * Lets a caller read and edit a text line by line. ZolIDrwSimpleText counts, fetches, inserts and
 * removes lines, and a fetched line is a ZolIDrwSubText whose string is read and set on its own.
 * The ties pass each call on to a target object.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIDrwSimpleText, ZolIDrwSubText);

/** One line of a simple text. */
class ZolIDrwSubText : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwSubText);

public:
  virtual HRESULT GetString(ZolUnicodeString& text, int flag = 1) { return E_NOTIMPL; }
  virtual HRESULT SetString(const ZolUnicodeString& text) { return E_NOTIMPL; }
};

/** A text seen as lines, numbered from 1. */
class ZolIDrwSimpleText : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwSimpleText);

public:
  /* The default is a count of 0, not an error code, so a loop from 1 to the count simply does
     nothing. */
  virtual int GetNumberOfLines() { return 0; }
  /* By default the line is left unwritten, so test the result before using it. */
  virtual HRESULT GetLine(int n, ZolIDrwSubText_var& line) { return E_NOTIMPL; }
  /** It becomes line p and the following ones move up; beyond the last line it is appended. */
  virtual HRESULT InsertLine(ZolIDrwSubText* line, int p, int q) { return E_NOTIMPL; }
  virtual HRESULT RemoveLine(int n) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwSubText : ZolTie<ZolIDrwSubText, T> {
  using ZolTie<ZolIDrwSubText, T>::ZolTie;
  HRESULT GetString(ZolUnicodeString& text, int flag) override
  {
    return this->Target()->GetString(text, flag);
  }
  HRESULT SetString(const ZolUnicodeString& text) override { return this->Target()->SetString(text); }
};

template <class T>
struct TieZolIDrwSimpleText : ZolTie<ZolIDrwSimpleText, T> {
  using ZolTie<ZolIDrwSimpleText, T>::ZolTie;
  int GetNumberOfLines() override { return this->Target()->GetNumberOfLines(); }
  HRESULT GetLine(int n, ZolIDrwSubText_var& line) override { return this->Target()->GetLine(n, line); }
  HRESULT InsertLine(ZolIDrwSubText* line, int p, int q) override
  {
    return this->Target()->InsertLine(line, p, q);
  }
  HRESULT RemoveLine(int n) override { return this->Target()->RemoveLine(n); }
};
