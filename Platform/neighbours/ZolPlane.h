/*
 * Declares an interface that yields a point and a normal in one call, and a tie that passes the
 * call and its HRESULT through unchanged.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint;
class ZolMathVector;

/** A plane of a part, or a flat surface. */
class ZolPlane : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolPlane);

public:
  virtual HRESULT GetPointAndNormal(ZolMathPoint& point, ZolMathVector& normal) = 0;
};

template <class T>
struct TieZolPlane : ZolTie<ZolPlane, T> {
  using ZolTie<ZolPlane, T>::ZolTie;
  HRESULT GetPointAndNormal(ZolMathPoint& point, ZolMathVector& normal) override
  {
    return this->Target()->GetPointAndNormal(point, normal);
  }
};
