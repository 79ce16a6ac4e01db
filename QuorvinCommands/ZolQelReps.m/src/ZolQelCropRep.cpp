/*
 * Draws a crop handle: a bar at the middle of a side, or an L at a corner. The representation adds
 * one primitive and a bounding box. On drawing, the primitive scales its size by the current unit,
 * checks the visibility limits and builds the outline with MakeOutline. The same function, called
 * again with a margin, gives the pick zone, so both shapes stay alike.
 */
#include "ZolQelCropRep.h"

#include "ZolHandleDrawing.h"
#include "ZolRender.h"
#include "ZolViewpoint.h"

ZOL_REGISTER(ZolQelCropGP, Implementation, ZolQelHandleGP, "ZolNull");
ZOL_REGISTER(ZolQelCropRep, Implementation, ZolQelHandleCustomRep, "ZolNull");

/** The outline about a place, `margin` larger on every outer side. */
static std::vector<float> MakeOutline(int anchor, const ZolMathPoint2Df& at, float size, float margin)
{
  const float thickness = size / 4, x = at.GetX(), y = at.GetY(), half = size / 2;
  const auto bar = [margin](float left, float right, float bottom, float top) -> std::vector<float> {
    left -= margin, right += margin, bottom -= margin, top += margin;
    return {left, bottom, right, bottom, right, top, left, top};
  };
  switch (anchor) {
    case ZolDrwHandleBottomMiddle: return bar(x - half, x + half, y, y + thickness);
    case ZolDrwHandleTopMiddle: return bar(x - half, x + half, y - thickness, y);
    case ZolDrwHandleMiddleLeft: return bar(x, x + thickness, y - half, y + half);
    case ZolDrwHandleMiddleRight: return bar(x - thickness, x, y - half, y + half);
    default: break;
  }
  // From the corner into the box.
  const float a = anchor == ZolDrwHandleTopLeft || anchor == ZolDrwHandleBottomLeft ? 1 : -1;
  // With a and b as signs towards the box, one list of points serves the four corners. Top left at
  // (0, 0) with size 8 has a = 1, b = -1 and arms 8 long and 2 thick: (0, 0), (8, 0), (8, -2), (2,
  // -2), (2, -8), (0, -8).
  const float b = anchor == ZolDrwHandleBottomLeft || anchor == ZolDrwHandleBottomRight ? 1 : -1;
  const float outer = -margin, arm = size + margin, inner = thickness + margin;
  return {x + a * outer, y + b * outer, x + a * arm,   y + b * outer, x + a * arm,   y + b * inner,
          x + a * inner, y + b * inner, x + a * inner, y + b * arm,   x + a * outer, y + b * arm};
}

void ZolQelCropGP::ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint,
                                 const ZolViewport* viewport)
{
  ZOL_ENSURE_PTR(viewport);
  // MakeOutline has no shape for the centre; its corner branch would draw one as a top right
  // corner.
  ZOL_ENSURE_TRUE(_anchor >= 1 && _anchor <= 9 && _anchor != ZolDrwHandleCenter);
  const ZolMathPoint2Df at(_point);
  const ZolHandleDrawing drawing(render, viewpoint, viewport, at, _modelUnits);
  const float size = drawing.GetUnit() * _size;
  // Handles in model units pass whatever their size, since the flag is handed over as force.
  if (!_limits.IsInsideVisibilityLimits(size, _modelUnits)) return;

  const std::vector<float> outline = MakeOutline(_anchor, at, size, 0);
  const int count = static_cast<int>(outline.size() / 2);
  render.SetCurrentColorRGBA(drawing.GetAlpha());
  render.Draw2DPolygon(outline.data(), count, ZolFillAlpha);
  if (drawing.GetAlpha() == 255) {
    render.SetCurrentColorRGBA(0xFFFFFFFFu);
    render.Draw2DLine(outline.data(), count, 1);
    return;
  }
  ZOL_ENSURE_PTR(viewpoint && viewpoint->GetViewer());
  // The margin moves points but adds none, so count fits the second outline too.
  if (const float margin = drawing.GetPickDistance(); margin > 0)
    drawing.DrawPickZone(MakeOutline(_anchor, at, size, margin).data(), count);
}

ZolQelCropRep::ZolQelCropRep(const ZolMathPoint2D& point, float size, unsigned char modelUnits,
                             ZolDrwHandleAnchor anchor, const ZolGraphicAttributeSet& attributes,
                             const ZolQelHdlVisibilityLimits& limits)
{
  AddGP(new ZolQelCropGP(point, size, modelUnits, anchor, limits), attributes);
  SetBoundingElement(ZolHandleBox(ZolMathPoint2Df(point), size, modelUnits));
}
