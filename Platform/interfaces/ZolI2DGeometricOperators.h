#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(IDMCurve2D, IDMLine2D, ZolI2DGeometricOperators);

/** Meetings and distances of the geometry of a view. */
class ZolI2DGeometricOperators : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DGeometricOperators);

public:
  /** Where the infinite line meets the curve, nearest to its origin, with the curve's parameter. A line as
   * curve counts as infinite too. E_FAIL when they do not meet. */
  virtual HRESULT IntersectLine(const double origin[2], const double direction[2], IDMCurve2D* curve,
                                double point[2], double& parameter) = 0;
  /** The distance of parallel lines, exactly 0 for others; then how far the ends of the second line lie
   * along the first. */
  virtual HRESULT GetDistance(IDMLine2D* first, IDMLine2D* second, double& distance, double& start,
                              double& end) = 0;
  /** Appends the parameters of all meetings on both curves, and their kinds: 1 a meeting, 2 at an end of a
   * curve. Ends that come within the tolerance count. */
  virtual HRESULT Intersect(IDMCurve2D* first, IDMCurve2D* second, ZolRawColldouble& firstParameters,
                            ZolRawColldouble& secondParameters, ZolRawCollint& kinds, int mode,
                            double tolerance, int option) = 0;
};

template <class T>
struct TieZolI2DGeometricOperators : ZolTie<ZolI2DGeometricOperators, T> {
  using ZolTie<ZolI2DGeometricOperators, T>::ZolTie;
  HRESULT IntersectLine(const double origin[2], const double direction[2], IDMCurve2D* curve, double point[2],
                        double& parameter) override
  {
    return this->Target()->IntersectLine(origin, direction, curve, point, parameter);
  }
  HRESULT GetDistance(IDMLine2D* first, IDMLine2D* second, double& distance, double& start,
                      double& end) override
  {
    return this->Target()->GetDistance(first, second, distance, start, end);
  }
  HRESULT Intersect(IDMCurve2D* first, IDMCurve2D* second, ZolRawColldouble& firstParameters,
                    ZolRawColldouble& secondParameters, ZolRawCollint& kinds, int mode, double tolerance,
                    int option) override
  {
    return this->Target()->Intersect(first, second, firstParameters, secondParameters, kinds, mode, tolerance,
                                     option);
  }
};
