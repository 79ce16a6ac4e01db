#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIDrwPrivateText);

/** The content of a text as the text keeps it. */
class ZolIDrwPrivateText : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwPrivateText);

public:
  /** 0 ordinary; others may stay empty: 2 in a label, 3 of a table cell, 4 the name of a view. */
  virtual HRESULT GetTextKind(int& kind) { return E_NOTIMPL; }
  /** Characters, attributes and links in one string, which SetContent restores exactly. */
  virtual HRESULT GetContent(ZolUnicodeString& content) { return E_NOTIMPL; }
  virtual HRESULT SetContent(const ZolUnicodeString& content) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwPrivateText : ZolTie<ZolIDrwPrivateText, T> {
  using ZolTie<ZolIDrwPrivateText, T>::ZolTie;
  HRESULT GetTextKind(int& kind) override { return this->Target()->GetTextKind(kind); }
  HRESULT GetContent(ZolUnicodeString& content) override { return this->Target()->GetContent(content); }
  HRESULT SetContent(const ZolUnicodeString& content) override { return this->Target()->SetContent(content); }
};
