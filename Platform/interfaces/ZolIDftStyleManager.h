#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolUnicodeString.h"

ZOL_FORWARD(ZolIDftStyle, ZolIDftStyleManager);

/** Named values for new annotations of one type. */
class ZolIDftStyle : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftStyle);

public:
  /** From 100 on, tables have bands ("CellStyles."). */
  virtual int GetVersion() { return 0; }
  virtual HRESULT GetName(ZolUnicodeString& name) { return E_NOTIMPL; }
  virtual HRESULT GetTypeName(ZolUnicodeString& type) { return E_NOTIMPL; }
  virtual unsigned char HasParameter(const char* name) { return 0; }
  /** An absent parameter fails and leaves the value. */
  virtual HRESULT GetParameter(const char* name, int option, ZolUnicodeString& value) { return E_NOTIMPL; }
  virtual HRESULT GetParameter(const char* name, int option, double& value) { return E_NOTIMPL; }
};

/** The styles of a standard; one of each type is current. */
class ZolIDftStyleManager : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftStyleManager);

public:
  /** The caller frees the name with delete[]. */
  virtual HRESULT GetCurrentStyleName(const wchar_t* type, wchar_t** name, int flag = 0) { return E_NOTIMPL; }
  /** With a reference for the caller. */
  virtual HRESULT GetStyle(const wchar_t* name, const wchar_t* type, ZolIDftStyle** style)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT SetCurrentStyle(const wchar_t* type, const wchar_t* name) { return E_NOTIMPL; }
  virtual HRESULT GetStyles(const wchar_t* type, ZolListValZolBaseUnknown_var& styles) { return E_NOTIMPL; }
  /** Not 0: panels start from the style's values instead of the remembered ones. */
  virtual int GetStyleFlag() { return 0; }
};

template <class T>
struct TieZolIDftStyle : ZolTie<ZolIDftStyle, T> {
  using ZolTie<ZolIDftStyle, T>::ZolTie;
  int GetVersion() override { return this->Target()->GetVersion(); }
  HRESULT GetName(ZolUnicodeString& name) override { return this->Target()->GetName(name); }
  HRESULT GetTypeName(ZolUnicodeString& type) override { return this->Target()->GetTypeName(type); }
  unsigned char HasParameter(const char* name) override { return this->Target()->HasParameter(name); }
  HRESULT GetParameter(const char* name, int option, ZolUnicodeString& value) override
  {
    return this->Target()->GetParameter(name, option, value);
  }
  HRESULT GetParameter(const char* name, int option, double& value) override
  {
    return this->Target()->GetParameter(name, option, value);
  }
};

template <class T>
struct TieZolIDftStyleManager : ZolTie<ZolIDftStyleManager, T> {
  using ZolTie<ZolIDftStyleManager, T>::ZolTie;
  HRESULT GetCurrentStyleName(const wchar_t* type, wchar_t** name, int flag) override
  {
    return this->Target()->GetCurrentStyleName(type, name, flag);
  }
  HRESULT GetStyle(const wchar_t* name, const wchar_t* type, ZolIDftStyle** style) override
  {
    return this->Target()->GetStyle(name, type, style);
  }
  HRESULT SetCurrentStyle(const wchar_t* type, const wchar_t* name) override
  {
    return this->Target()->SetCurrentStyle(type, name);
  }
  HRESULT GetStyles(const wchar_t* type, ZolListValZolBaseUnknown_var& styles) override
  {
    return this->Target()->GetStyles(type, styles);
  }
  int GetStyleFlag() override { return this->Target()->GetStyleFlag(); }
};
