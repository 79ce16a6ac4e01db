#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQeuLockEdition);

/** Annotations whose text may be locked. */
class ZolIQeuLockEdition : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQeuLockEdition);

public:
  virtual HRESULT GetLock(unsigned char& locked) = 0;
};

template <class T>
struct TieZolIQeuLockEdition : ZolTie<ZolIQeuLockEdition, T> {
  using ZolTie<ZolIQeuLockEdition, T>::ZolTie;
  HRESULT GetLock(unsigned char& locked) override { return this->Target()->GetLock(locked); }
};
