#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint;
ZOL_FORWARD(ZolIMeasurablePoint);

/** A point that can be measured, also in a part of which only the picture is loaded. */
class ZolIMeasurablePoint : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMeasurablePoint);

public:
  virtual HRESULT GetPosition(ZolMathPoint& point) = 0;
};

template <class T>
struct TieZolIMeasurablePoint : ZolTie<ZolIMeasurablePoint, T> {
  using ZolTie<ZolIMeasurablePoint, T>::ZolTie;
  HRESULT GetPosition(ZolMathPoint& point) override { return this->Target()->GetPosition(point); }
};
