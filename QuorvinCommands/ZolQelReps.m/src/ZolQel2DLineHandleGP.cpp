/*
 * Draws a line from a point along a vector. The unit is worked out at each draw, so a vector that
 * is not in model units follows the current scale of the view.
 */
#include "ZolQel2DLineHandleGP.h"

#include "ZolHandleDrawing.h"
#include "ZolRender.h"

ZOL_REGISTER(ZolQel2DLineHandleGP, Implementation, ZolQelHandleGP, "Zolnull");

void ZolQel2DLineHandleGP::ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint,
                                         const ZolViewport* viewport)
{
  ZOL_ENSURE_PTR(viewport);
  const float unit = ZolHandleDrawing(render, viewpoint, viewport, _point, _modelUnits).GetUnit();
  const float ends[] = {_point.GetX(), _point.GetY(), _point.GetX() + unit * _vector.GetX(),
                        _point.GetY() + unit * _vector.GetY()};
  render.Draw2DLine(ends, 2, 0);
}
