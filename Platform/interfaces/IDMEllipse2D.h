#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(IDMEllipse2D);

/** An ellipse or an arc of one, in view coordinates. */
class IDMEllipse2D : public ZolBaseUnknown {
  ZOL_INTERFACE(IDMEllipse2D);

public:
  /** `axis` is the major half-axis as a vector, `ratio` the minor half-axis against it. */
  virtual HRESULT GetEllipseData(double center[2], double axis[2], double& ratio) = 0;
};

template <class T>
struct TieIDMEllipse2D : ZolTie<IDMEllipse2D, T> {
  using ZolTie<IDMEllipse2D, T>::ZolTie;
  HRESULT GetEllipseData(double center[2], double axis[2], double& ratio) override
  {
    return this->Target()->GetEllipseData(center, axis, ratio);
  }
};
