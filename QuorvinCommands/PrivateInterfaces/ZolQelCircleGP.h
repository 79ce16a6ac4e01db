#pragma once
#include "ZolGraphicPrimitive.h"
#include "ZolMath2D.h"

/** A filled sector, or a whole disc, with its outline. It runs counter-clockwise from the start angle. */
class ZolQelCircleGP : public ZolDynamicGP {
  ZOL_CLASS(ZolQelCircleGP);

public:
  /** Angles in radians; the radius is in screen millimetres or in model units. */
  ZolQelCircleGP(const ZolMathPoint2Df& centre, float radius, float start, float end,
                 unsigned char modelUnits)
      : _centre(centre), _radius(radius), _start(start), _end(end), _modelUnits(modelUnits)
  {}
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) override;

private:
  ZolMathPoint2Df _centre;
  float _radius, _start, _end;
  unsigned char _modelUnits;
};
