#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDftAnnDataFromStd, ZolIDftStandard);

/** A drafting standard: its name and named parameters. It does not change while commands run. */
class ZolIDftStandard : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftStandard);

public:
  /** The caller frees the first form with delete[]. */
  virtual HRESULT GetName(wchar_t** name) { return E_NOTIMPL; }
  virtual HRESULT GetName(ZolUnicodeString& name) { return E_NOTIMPL; }
  /** An absent parameter fails and leaves the value. */
  virtual HRESULT GetParameter(const char* name, ZolUnicodeString& value, int flag = 0) { return E_NOTIMPL; }
  virtual HRESULT GetParameter(const char* name, int& value, int flag = 0) { return E_NOTIMPL; }
  virtual HRESULT GetParameter(const char* name, double& value, int flag = 0) { return E_NOTIMPL; }
};

/** The symbols of a standard. Each tag has one character of its own, so that texts convert both ways. */
class ZolIDftAnnDataFromStd : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftAnnDataFromStd);

public:
  virtual HRESULT GetValueSymbols(ZolListValZolUnicodeString& tags) { return E_NOTIMPL; }
  virtual HRESULT GetDatumSymbols(ZolListValZolUnicodeString& tags) { return E_NOTIMPL; }
  virtual HRESULT GetNoteSymbols(ZolListValZolUnicodeString& tags) { return E_NOTIMPL; }
  virtual HRESULT GetEngineeringSymbols(ZolListValZolUnicodeString& tags) { return E_NOTIMPL; }
  virtual HRESULT GetSymbol(const ZolUnicodeString& tag, ZolUnicodeString& character, ZolUnicodeString& text)
  {
    return E_NOTIMPL;
  }
  virtual unsigned char HasWeldingSymbol(const ZolUnicodeString& name) { return 0; }
};

template <class T>
struct TieZolIDftStandard : ZolTie<ZolIDftStandard, T> {
  using ZolTie<ZolIDftStandard, T>::ZolTie;
  HRESULT GetName(wchar_t** name) override { return this->Target()->GetName(name); }
  HRESULT GetName(ZolUnicodeString& name) override { return this->Target()->GetName(name); }
  HRESULT GetParameter(const char* name, ZolUnicodeString& value, int flag) override
  {
    return this->Target()->GetParameter(name, value, flag);
  }
  HRESULT GetParameter(const char* name, int& value, int flag) override
  {
    return this->Target()->GetParameter(name, value, flag);
  }
  HRESULT GetParameter(const char* name, double& value, int flag) override
  {
    return this->Target()->GetParameter(name, value, flag);
  }
};

template <class T>
struct TieZolIDftAnnDataFromStd : ZolTie<ZolIDftAnnDataFromStd, T> {
  using ZolTie<ZolIDftAnnDataFromStd, T>::ZolTie;
  HRESULT GetValueSymbols(ZolListValZolUnicodeString& tags) override
  {
    return this->Target()->GetValueSymbols(tags);
  }
  HRESULT GetDatumSymbols(ZolListValZolUnicodeString& tags) override
  {
    return this->Target()->GetDatumSymbols(tags);
  }
  HRESULT GetNoteSymbols(ZolListValZolUnicodeString& tags) override
  {
    return this->Target()->GetNoteSymbols(tags);
  }
  HRESULT GetEngineeringSymbols(ZolListValZolUnicodeString& tags) override
  {
    return this->Target()->GetEngineeringSymbols(tags);
  }
  HRESULT GetSymbol(const ZolUnicodeString& tag, ZolUnicodeString& character, ZolUnicodeString& text) override
  {
    return this->Target()->GetSymbol(tag, character, text);
  }
  unsigned char HasWeldingSymbol(const ZolUnicodeString& name) override
  {
    return this->Target()->HasWeldingSymbol(name);
  }
};
