#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI2DCurve, ZolI2DPoint);

/** A curve, and the sketch points that bound it. Connected curves share a point; closed and projected ones have none. */
class ZolI2DCurve : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DCurve);

public:
  /** With one reference for the caller; null without one. */
  virtual ZolBaseUnknown* GetStartPoint() = 0;
  virtual ZolBaseUnknown* GetEndPoint() = 0;
  virtual HRESULT SetStartPoint(ZolI2DPoint* point) = 0;
  virtual HRESULT SetEndPoint(ZolI2DPoint* point) = 0;
};

template <class T>
struct TieZolI2DCurve : ZolTie<ZolI2DCurve, T> {
  using ZolTie<ZolI2DCurve, T>::ZolTie;
  ZolBaseUnknown* GetStartPoint() override { return this->Target()->GetStartPoint(); }
  ZolBaseUnknown* GetEndPoint() override { return this->Target()->GetEndPoint(); }
  HRESULT SetStartPoint(ZolI2DPoint* point) override { return this->Target()->SetStartPoint(point); }
  HRESULT SetEndPoint(ZolI2DPoint* point) override { return this->Target()->SetEndPoint(point); }
};
