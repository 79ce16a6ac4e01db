#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolI2DWFFactory);

/** Creates sketch geometry in a view, in its coordinates. Each operation gives the new element with one
 * reference, or null for degenerate data. */
class ZolI2DWFFactory : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DWFFactory);

public:
  virtual ZolBaseUnknown* CreatePoint(const double point[2]) = 0;
  virtual ZolBaseUnknown* CreateLine(const double start[2], const double end[2]) = 0;
  /** Arcs run counter-clockwise from the start to the end angle. */
  virtual ZolBaseUnknown* CreateCircle(const double center[2], double radius, double start = 0,
                                       double end = 2 * ZolPI) = 0;
  /** Angles count from the direction, along which the first radius lies. */
  virtual ZolBaseUnknown* CreateEllipse(const double center[2], const double direction[2], double radius1,
                                        double radius2, double start, double end) = 0;
  /** Two coordinates a point. */
  virtual ZolBaseUnknown* CreatePolyline(int count, const double* coordinates, unsigned char closed) = 0;
  /** A smooth curve through points that offer IDMPoint2D. */
  virtual ZolBaseUnknown* CreateSpline(const ZolListValZolBaseUnknown_var& points, int option) = 0;
};

template <class T>
struct TieZolI2DWFFactory : ZolTie<ZolI2DWFFactory, T> {
  using ZolTie<ZolI2DWFFactory, T>::ZolTie;
  ZolBaseUnknown* CreatePoint(const double point[2]) override { return this->Target()->CreatePoint(point); }
  ZolBaseUnknown* CreateLine(const double start[2], const double end[2]) override
  {
    return this->Target()->CreateLine(start, end);
  }
  ZolBaseUnknown* CreateCircle(const double center[2], double radius, double start, double end) override
  {
    return this->Target()->CreateCircle(center, radius, start, end);
  }
  ZolBaseUnknown* CreateEllipse(const double center[2], const double direction[2], double radius1,
                                double radius2, double start, double end) override
  {
    return this->Target()->CreateEllipse(center, direction, radius1, radius2, start, end);
  }
  ZolBaseUnknown* CreatePolyline(int count, const double* coordinates, unsigned char closed) override
  {
    return this->Target()->CreatePolyline(count, coordinates, closed);
  }
  ZolBaseUnknown* CreateSpline(const ZolListValZolBaseUnknown_var& points, int option) override
  {
    return this->Target()->CreateSpline(points, option);
  }
};
