#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint;

/** A point of a part, in millimetres. */
class ZolPoint : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolPoint);

public:
  virtual HRESULT GetCoordinates(ZolMathPoint& point) = 0;
};

template <class T>
struct TieZolPoint : ZolTie<ZolPoint, T> {
  using ZolTie<ZolPoint, T>::ZolTie;
  HRESULT GetCoordinates(ZolMathPoint& point) override { return this->Target()->GetCoordinates(point); }
};
