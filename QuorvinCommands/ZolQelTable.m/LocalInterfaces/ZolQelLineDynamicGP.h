#pragma once
#include "ZolGraphicPrimitive.h"
#include "ZolMath2D.h"

/** A light blue line, one pixel wide, that fades away towards its end. */
class ZolQelLineDynamicGP : public ZolDynamicGP {
  ZOL_CLASS(ZolQelLineDynamicGP);

public:
  ZolQelLineDynamicGP(const ZolMathPoint2Df& start, const ZolMathPoint2Df& end) : _start(start), _end(end) {}
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) override;

private:
  const ZolMathPoint2Df _start, _end;
};
