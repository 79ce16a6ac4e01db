/*
 * Draws a triangle set off from a point by two vectors. The vectors are scaled by the unit of the
 * viewport, so the place is worked out again at each draw and the triangle primitive is made for
 * that one draw. The representation adds the handle primitive and a box about the place at unit 1.
 */
#include "ZolQelFlipHandleRep.h"

#include "ZolHandleDrawing.h"
#include "ZolQel2DSymbolRep.h"

ZOL_REGISTER(ZolQelFlipHandleGP, Implementation, ZolDynamicGP, "ZolNull");
ZOL_REGISTER(ZolQelFlipHandleRep, Implementation, Zol2DCustomRep, "ZolNull");

static ZolMathPoint2Df GetPlace(const ZolMathPoint2Df& point, const ZolMathVector2Df& first,
                                const ZolMathVector2Df& second, float unit)
{
  // Point (10, 20) with first (3, 0), second (0, 4) and unit 2 gives (16, 28).
  return {point.GetX() + unit * first.GetX() + unit * second.GetX(),
          point.GetY() + unit * first.GetY() + unit * second.GetY()};
}

void ZolQelFlipHandleGP::ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint,
                                       const ZolViewport* viewport)
{
  ZOL_ENSURE_PTR(viewport);
  const ZolHandleDrawing drawing(render, viewpoint, viewport, _point, _modelUnits);
  const ZolMathPoint2Df centre = GetPlace(_point, _first, _second, drawing.GetUnit());
  const auto triangle =
      ZolTake(new ZolQel2DSymbolGP(centre, _second, _size, ZolQel2DSymbolRep::Triangle, _modelUnits, {}));
  triangle->ImmediateDraw(render, viewpoint, viewport);
}

ZolQelFlipHandleRep::ZolQelFlipHandleRep(const ZolMathPoint2Df& point, const ZolMathVector2Df& first,
                                         const ZolMathVector2Df& second, float size,
                                         const ZolGraphicAttributeSet& attributes, unsigned char modelUnits)
{
  AddGP(new ZolQelFlipHandleGP(point, first, second, size, modelUnits), attributes);
  SetBoundingElement(ZolHandleBox(GetPlace(point, first, second, 1), size / 2, modelUnits));
}
