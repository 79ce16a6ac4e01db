#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDimCst);

/** The constraint that a driving dimension is. */
class ZolIDimCst : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDimCst);

public:
  /** Exactly one parameter for a dimension that can drive. */
  virtual HRESULT GetParameters(ZolListValZolBaseUnknown_var& parameters) = 0;
};

template <class T>
struct TieZolIDimCst : ZolTie<ZolIDimCst, T> {
  using ZolTie<ZolIDimCst, T>::ZolTie;
  HRESULT GetParameters(ZolListValZolBaseUnknown_var& parameters) override
  {
    return this->Target()->GetParameters(parameters);
  }
};
