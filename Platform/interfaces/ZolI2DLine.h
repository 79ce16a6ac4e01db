#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI2DLine);

/** A line drawn by the user. */
class ZolI2DLine : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DLine);

public:
  /** The line then runs from the origin along the whole direction vector. */
  virtual HRESULT SetLineData(const double origin[2], const double direction[2]) = 0;
};

template <class T>
struct TieZolI2DLine : ZolTie<ZolI2DLine, T> {
  using ZolTie<ZolI2DLine, T>::ZolTie;
  HRESULT SetLineData(const double origin[2], const double direction[2]) override
  {
    return this->Target()->SetLineData(origin, direction);
  }
};
