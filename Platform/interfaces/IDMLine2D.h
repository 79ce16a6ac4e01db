#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(IDMLine2D);

/** A straight line, in view coordinates. */
class IDMLine2D : public ZolBaseUnknown {
  ZOL_INTERFACE(IDMLine2D);

public:
  /** The direction has unit length. */
  virtual HRESULT GetLineData(double origin[2], double direction[2]) = 0;
};

template <class T>
struct TieIDMLine2D : ZolTie<IDMLine2D, T> {
  using ZolTie<IDMLine2D, T>::ZolTie;
  HRESULT GetLineData(double origin[2], double direction[2]) override
  {
    return this->Target()->GetLineData(origin, direction);
  }
};
