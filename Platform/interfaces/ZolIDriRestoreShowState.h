#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDriRestoreShowState);
class ZolPathElement;

/** Knows whether a view shows its elements otherwise than its filter alone would. */
class ZolIDriRestoreShowState : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDriRestoreShowState);

public:
  /** 1 when the user should be offered to restore them. */
  virtual HRESULT IsRestoreNeeded(const ZolPathElement* path, int& flag) = 0;
};

template <class T>
struct TieZolIDriRestoreShowState : ZolTie<ZolIDriRestoreShowState, T> {
  using ZolTie<ZolIDriRestoreShowState, T>::ZolTie;
  HRESULT IsRestoreNeeded(const ZolPathElement* path, int& flag) override
  {
    return this->Target()->IsRestoreNeeded(path, flag);
  }
};
