#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolI2DTopologicalOperators);

/** How the geometry of a view hangs together. */
class ZolI2DTopologicalOperators : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DTopologicalOperators);

public:
  /** Appends the curves that end at the sketch point. */
  virtual HRESULT ListConnectedCurves(ZolBaseUnknown* point, int option,
                                      ZolListValZolBaseUnknown_var& curves) = 0;
};

template <class T>
struct TieZolI2DTopologicalOperators : ZolTie<ZolI2DTopologicalOperators, T> {
  using ZolTie<ZolI2DTopologicalOperators, T>::ZolTie;
  HRESULT ListConnectedCurves(ZolBaseUnknown* point, int option,
                              ZolListValZolBaseUnknown_var& curves) override
  {
    return this->Target()->ListConnectedCurves(point, option, curves);
  }
};
