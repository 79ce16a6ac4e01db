#pragma once
#include "ZolBaseUnknown.h"

class ZolUnicodeString;
ZOL_FORWARD(ZolIDrwParmLink);

/** One link from a text to the parameter or attribute whose value it shows. */
class ZolIDrwParmLink : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwParmLink);

public:
  /** Status 0 with the target; 1 isolated, 2 and 5 not loaded, 3 and 4 broken. */
  virtual HRESULT Resolve(ZolBaseUnknown_var& target, int& status, int option1 = 0, int option2 = 0)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT GetText(ZolUnicodeString& text) { return E_NOTIMPL; }
  /** 0 when there is nothing behind the link. */
  virtual HRESULT IsPresent(unsigned char& present) { return E_NOTIMPL; }
  /** Whether the target lies in another document. */
  virtual HRESULT IsExternal(unsigned char& external) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIDrwParmLink : ZolTie<ZolIDrwParmLink, T> {
  using ZolTie<ZolIDrwParmLink, T>::ZolTie;
  HRESULT Resolve(ZolBaseUnknown_var& target, int& status, int option1, int option2) override
  {
    return this->Target()->Resolve(target, status, option1, option2);
  }
  HRESULT GetText(ZolUnicodeString& text) override { return this->Target()->GetText(text); }
  HRESULT IsPresent(unsigned char& present) override { return this->Target()->IsPresent(present); }
  HRESULT IsExternal(unsigned char& external) override { return this->Target()->IsExternal(external); }
};
