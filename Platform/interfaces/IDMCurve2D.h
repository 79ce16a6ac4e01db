#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(IDMCurve2D);

/** Any curve of the plane, in view coordinates. The leading integer is a curve number, always 1. Lines and
 * arcs are known beyond their ends. */
class IDMCurve2D : public ZolBaseUnknown {
  ZOL_INTERFACE(IDMCurve2D);

public:
  /** A closed curve gives the same point twice. */
  virtual HRESULT GetEndPoints(double start[2], double end[2]) = 0;
  /** Parameter of the nearest point. */
  virtual HRESULT ProjectPoint(int curve, const double point[2], double& parameter) = 0;
  virtual HRESULT Evaluate(int curve, double parameter, double point[2]) = 0;
  virtual HRESULT GetFirstDerivative(int curve, double parameter, double vector[2]) = 0;
  /** The unit tangent, and the length of the first derivative. */
  virtual HRESULT GetTangent(int curve, double parameter, double tangent[2], double& norm) = 0;
  /** Parameters of the ends. */
  virtual HRESULT GetLimits(double& first, double& last) = 0;
};

template <class T>
struct TieIDMCurve2D : ZolTie<IDMCurve2D, T> {
  using ZolTie<IDMCurve2D, T>::ZolTie;
  HRESULT GetEndPoints(double start[2], double end[2]) override
  {
    return this->Target()->GetEndPoints(start, end);
  }
  HRESULT ProjectPoint(int curve, const double point[2], double& parameter) override
  {
    return this->Target()->ProjectPoint(curve, point, parameter);
  }
  HRESULT Evaluate(int curve, double parameter, double point[2]) override
  {
    return this->Target()->Evaluate(curve, parameter, point);
  }
  HRESULT GetFirstDerivative(int curve, double parameter, double vector[2]) override
  {
    return this->Target()->GetFirstDerivative(curve, parameter, vector);
  }
  HRESULT GetTangent(int curve, double parameter, double tangent[2], double& norm) override
  {
    return this->Target()->GetTangent(curve, parameter, tangent, norm);
  }
  HRESULT GetLimits(double& first, double& last) override { return this->Target()->GetLimits(first, last); }
};
