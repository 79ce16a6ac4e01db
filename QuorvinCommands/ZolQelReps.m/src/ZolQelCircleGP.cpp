/*
 * Draws a filled circle or sector and its outline, sized by the unit of the current viewport;
 * nothing is drawn when no step can be found for the radius.
 */
#include "ZolQelCircleGP.h"

#include "Zol2DShapes.h"
#include "ZolHandleDrawing.h"
#include "ZolViewpoint.h"

ZOL_REGISTER(ZolQelCircleGP, Implementation, ZolDynamicGP, "Zolnull");

void ZolQelCircleGP::ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint,
                                   const ZolViewport* viewport)
{
  ZOL_ENSURE_PTR(viewport);
  ZOL_ENSURE_PTR(viewpoint && viewpoint->GetViewer());
  const ZolHandleDrawing drawing(render, viewpoint, viewport, _centre, _modelUnits);
  const float radius = drawing.GetUnit() * _radius;
  const std::optional<float> step = drawing.GetHalfStep(radius);
  if (!step) return;

  drawing.ApplyColor();
  const double span = std::fabs(_end - _start);
  // Rounds span / (2 * step) and adds one segment: a span of 6.283 with a step of 0.1 gives 31.4,
  // so 31 + 1 = 32. A step of 0 or less takes about 400 segments per half turn.
  const int segments = static_cast<int>(*step > 0 ? span / (2 * *step) + 0.5 : span * 400 / ZolPI) + 1;
  const ZolMathPoint2D centre(_centre);
  std::vector<ZolMathPoint2D> outline{centre};
  for (int i = 0; i <= segments; ++i) {
    const double angle = _start + i * span / segments;
    outline.push_back(centre + ZolMathVector2D(std::cos(angle), std::sin(angle)) * radius);
  }
  const std::vector<float> points = ZolToFloats(outline);
  const int count = static_cast<int>(outline.size());
  drawing.Fill(points.data(), count);
  render.Draw2DLine(points.data(), count, 0);
}
