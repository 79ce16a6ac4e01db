#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(IDMPoint2D);

/** A point, in view coordinates. */
class IDMPoint2D : public ZolBaseUnknown {
  ZOL_INTERFACE(IDMPoint2D);

public:
  virtual HRESULT GetCoordinates(double point[2]) = 0;
};

template <class T>
struct TieIDMPoint2D : ZolTie<IDMPoint2D, T> {
  using ZolTie<IDMPoint2D, T>::ZolTie;
  HRESULT GetCoordinates(double point[2]) override { return this->Target()->GetCoordinates(point); }
};
