#pragma once
#include "ZolMath2D.h"
#include "ZolQelHandleReps.h"

/** A segment from a point along a vector, whose length may follow the zoom. */
class ZolQel2DLineHandleGP : public ZolQelHandleGP {
  ZOL_CLASS(ZolQel2DLineHandleGP);

public:
  ZolQel2DLineHandleGP(const ZolMathPoint2Df& point, const ZolMathVector2Df& vector, unsigned char modelUnits)
      : ZolQelHandleGP(ZolQelHdlVisibilityLimits()), _point(point), _vector(vector), _modelUnits(modelUnits)
  {}
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) override;

private:
  ZolMathPoint2Df _point;
  ZolMathVector2Df _vector;
  unsigned char _modelUnits;
};
