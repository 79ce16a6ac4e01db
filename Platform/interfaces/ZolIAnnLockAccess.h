#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIAnnLockAccess);

/** The lock of an annotation: advice to commands, setters do not test it. */
class ZolIAnnLockAccess : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnLockAccess);

public:
  virtual HRESULT GetLock(unsigned char& locked) { return E_NOTIMPL; }
  virtual HRESULT SetLock(unsigned char locked) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIAnnLockAccess : ZolTie<ZolIAnnLockAccess, T> {
  using ZolTie<ZolIAnnLockAccess, T>::ZolTie;
  HRESULT GetLock(unsigned char& locked) override { return this->Target()->GetLock(locked); }
  HRESULT SetLock(unsigned char locked) override { return this->Target()->SetLock(locked); }
};
