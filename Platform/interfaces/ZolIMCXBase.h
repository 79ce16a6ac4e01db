#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIMCXBase);

/** The component that holds a set of 3D annotations. */
class ZolIMCXBase : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMCXBase);

public:
  virtual HRESULT GetAnnotationCount(int& count) = 0;
};

template <class T>
struct TieZolIMCXBase : ZolTie<ZolIMCXBase, T> {
  using ZolTie<ZolIMCXBase, T>::ZolTie;
  HRESULT GetAnnotationCount(int& count) override { return this->Target()->GetAnnotationCount(count); }
};
