#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftInheritedViewLock);

/** Whether a view, or the sheet that holds it, is locked. */
class ZolIDftInheritedViewLock : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftInheritedViewLock);

public:
  virtual HRESULT IsLocked(unsigned char& locked) = 0;
};

template <class T>
struct TieZolIDftInheritedViewLock : ZolTie<ZolIDftInheritedViewLock, T> {
  using ZolTie<ZolIDftInheritedViewLock, T>::ZolTie;
  HRESULT IsLocked(unsigned char& locked) override { return this->Target()->IsLocked(locked); }
};
