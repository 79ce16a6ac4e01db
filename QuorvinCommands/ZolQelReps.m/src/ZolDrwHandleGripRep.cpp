/*
 * Draws a grip of three small squares, in a column along a side or in an L at a corner. A larger
 * square that reacts to picking but is not drawn covers them, so the gaps between the dots can be
 * grabbed too.
 */
#include "ZolDrwHandleGripRep.h"

#include "ZolHandleDrawing.h"
#include "ZolRender.h"

ZOL_REGISTER(ZolDrwHandleGripGP, Implementation, ZolQelHandleGP, "ZolNull");
ZOL_REGISTER(ZolDrwHandleGripRep, Implementation, ZolQelHandleCustomRep, "ZolNull");

void ZolDrwHandleGripGP::ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint,
                                       const ZolViewport* viewport)
{
  ZOL_ENSURE_PTR(viewport);
  const ZolHandleDrawing drawing(render, viewpoint, viewport, {0, 0}, _modelUnits);
  const float h = std::fabs(drawing.GetUnit() * _size) / 2, dot = 0.3f * h;
  const auto square = [&render](float x, float y, float half, int fillMode) {
    const float corners[] = {x - half, y - half, x - half, y + half, x + half, y + half, x + half, y - half};
    render.Draw2DPolygon(corners, 4, fillMode);
  };
  // At a corner the dots lie at (-h, -h), (-h, 0) and (0, -h); on a side they lie at (-h, 0), (-h,
  // h) and (-h, -h). The first one is the middle of the pick square in both cases.
  const float first = _corner ? -h : 0, second = _corner ? 0 : h, third = _corner ? 0 : -h;
  // Half a side of 1.3 h is the distance h between dots plus half a dot, 0.3 h, so the square ends
  // flush with the outer dots.
  square(-h, first, 1.3f * h, ZolFillPickOnly);
  square(-h, first, dot, ZolFillOpaque);
  square(-h, second, dot, ZolFillOpaque);
  square(third, -h, dot, ZolFillOpaque);
}

void ZolDrwHandleGripGP::GetBoundingElement(Zol2DBoundingBox& box)
{
  // Uses the same middle as the pick square, with h written as half the size.
  box = ZolHandleBox({-_size / 2, _corner ? -_size / 2 : 0}, 1.5f * _size, _modelUnits);
}

ZolDrwHandleGripRep::ZolDrwHandleGripRep(float size, unsigned char modelUnits, unsigned char corner,
                                         const ZolGraphicAttributeSet& attributes)
{
  auto* const grip = new ZolDrwHandleGripGP(size, modelUnits, corner);
  AddGP(grip, attributes);
  Zol2DBoundingBox box;
  grip->GetBoundingElement(box);
  SetBoundingElement(box);
}
