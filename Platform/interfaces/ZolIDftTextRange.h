#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDftTextRange, ZolIDftTextRangeEditor);

/** One text field of a tolerance, roughness or welding symbol, read through its editor. */
class ZolIDftTextRange : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftTextRange);
};

/** Plain characters and symbols of a text field. It is written between Open and Close, and read at any time. */
class ZolIDftTextRangeEditor : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftTextRangeEditor);

public:
  virtual HRESULT Open() { return E_NOTIMPL; }
  /** Symbols read as the characters of the standard. */
  virtual HRESULT GetText(ZolUnicodeString& text) { return E_NOTIMPL; }
  virtual HRESULT SetText(const ZolUnicodeString& text) { return E_NOTIMPL; }
  virtual HRESULT AppendSymbol(const ZolUnicodeString& tag) { return E_NOTIMPL; }
  virtual HRESULT AppendText(const ZolUnicodeString& text) { return E_NOTIMPL; }
  virtual HRESULT Close() { return E_NOTIMPL; }
  /** One entry a plain character or symbol tag. */
  virtual HRESULT GetRuns(ZolListValZolUnicodeString& runs) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDftTextRange : ZolTie<ZolIDftTextRange, T> {
  using ZolTie<ZolIDftTextRange, T>::ZolTie;
};

template <class T>
struct TieZolIDftTextRangeEditor : ZolTie<ZolIDftTextRangeEditor, T> {
  using ZolTie<ZolIDftTextRangeEditor, T>::ZolTie;
  HRESULT Open() override { return this->Target()->Open(); }
  HRESULT GetText(ZolUnicodeString& text) override { return this->Target()->GetText(text); }
  HRESULT SetText(const ZolUnicodeString& text) override { return this->Target()->SetText(text); }
  HRESULT AppendSymbol(const ZolUnicodeString& tag) override { return this->Target()->AppendSymbol(tag); }
  HRESULT AppendText(const ZolUnicodeString& text) override { return this->Target()->AppendText(text); }
  HRESULT Close() override { return this->Target()->Close(); }
  HRESULT GetRuns(ZolListValZolUnicodeString& runs) override { return this->Target()->GetRuns(runs); }
};
