/*
 * Builds graphics that cannot be picked: a translucent filled polygon with a line along the same
 * points, both put in the caller's bag. The attributes start from the common handle ones and then
 * have picking switched off.
 */
#include "ZolGhostArea.h"

#include "ZolHandleDrawing.h"
#include "ZolQel2DFilledPolygonRep.h"

ZolGraphicAttributeSet ZolGetGhostAttributes(unsigned char r, unsigned char g, unsigned char b,
                                             unsigned char a)
{
  ZolGraphicAttributeSet attributes = ZolHandleAttributes(r, g, b, a);
  attributes.SetPickable(0);
  return attributes;
}

ZolGraphicAttributeSet ZolGetFrameAttributes()
{
  ZolGraphicAttributeSet attributes = ZolGetGhostAttributes(77, 115, 153, 255);
  attributes.SetPriority(attributes.GetPriority() - 1);
  return attributes;
}

void ZolAddGhostArea(Zol2DBagRep& bag, const float* points, int pointCount)
{
  // The polygon's constructor insists on at least three points.
  bag.AddChild(new ZolQel2DFilledPolygonRep(0, pointCount, points, ZolGetGhostAttributes(131, 150, 162, 50)));
  auto* const outline = new Zol2DLineRep(points, pointCount, 1, 2);
  outline->SetGraphicAttributeSet(ZolGetGhostAttributes(77, 115, 153, 255));
  bag.AddChild(outline);
}
