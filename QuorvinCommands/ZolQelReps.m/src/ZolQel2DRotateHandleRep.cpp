/*
 * Builds a rotation handle in two forms. The first uses one primitive class twice: as an arm in a
 * fixed colour that cannot be picked, and as a disc at the end of the offset that can. Both scale
 * their sizes at each draw and stay away when the disc's diameter is outside the visibility
 * limits. The second form is a bag holding a faint line and a vector image, both placed at the
 * origin.
 */
#include "ZolQel2DRotateHandleRep.h"

#include "Zol2DShapes.h"
#include "ZolHandleDrawing.h"
#include "ZolQel2DImageVectorRep.h"
#include "ZolQel2DLineHandleGP.h"
#include "ZolViewpoint.h"

ZOL_REGISTER(ZolQel2DRotateHandleRep, Implementation, ZolQelHandleCustomRep, "ZolNull");
ZOL_REGISTER(ZolQel2DRotateHandleVectorRep, Implementation, Zol2DBagRep, "ZolNull");

/** A thin line that cannot be picked. */
static ZolGraphicAttributeSet MakeAttributes(unsigned char r, unsigned char g, unsigned char b,
                                             unsigned char a)
{
  ZolGraphicAttributeSet attributes(0xFF040401u, 0);
  attributes.SetRGBA(r, g, b, a);
  return attributes;
}

void ZolQel2DRotateHandleGP::ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint,
                                           const ZolViewport* viewport)
{
  ZOL_ENSURE_PTR(viewport);
  const ZolHandleDrawing drawing(render, viewpoint, viewport, _centre, _modelUnits);
  const float radius = drawing.GetUnit() * _radius;
  if (!_limits.IsInsideVisibilityLimits(2 * radius, _modelUnits)) return;

  drawing.ApplyColor();
  const ZolMathVector2D offset = ZolMathVector2D(_offset) * drawing.GetUnit();
  // DrawArm divides by the length of the offset, so it must not be called with a zero one.
  if (_arm && offset.Norm() > 0) return DrawArm(render, offset, radius);
  ZOL_ENSURE_PTR(viewpoint && viewpoint->GetViewer());
  drawing.DrawDisc(ZolMathPoint2Df(ZolMathPoint2D(_centre) + offset), radius);
}

void ZolQel2DRotateHandleGP::DrawArm(ZolRender& render, const ZolMathVector2D& offset, double radius) const
{
  ZolGraphicAttributeSet attributes = render.GetCurrentAttributeSet();
  attributes.SetColorIndex(255);
  attributes.SetRGBA(77, 115, 153, 255);
  attributes.SetLineType(1);
  attributes.SetPickable(0);
  // Replaces the colour applied just before, so the arm looks the same whatever attributes the rep
  // gave it.
  render.SetCurrentAttributeSet(attributes);
  // To the edge of the disc.
  const ZolMathPoint2D centre(_centre);
  // Goes to the disc's centre and back by one radius: offset (10, 0) with radius 3 ends 7 from the
  // centre. The arm thus does not show through a translucent disc.
  const ZolMathPoint2D end = centre + offset - offset * (radius / offset.Norm());
  render.Draw2DLine(ZolToFloats({centre, end}).data(), 2, 0);
}

ZolQel2DRotateHandleRep::ZolQel2DRotateHandleRep(const ZolMathPoint2Df& centre,
                                                 const ZolMathVector2Df& offset, float radius,
                                                 unsigned char modelUnits,
                                                 const ZolQelHdlVisibilityLimits& limits)
{
  ZolMathVector2D toDisc(offset);
  const double length = toDisc.Norm();
  ZOL_CHECK_TRUE(radius > 0);
  ZOL_CHECK_TRUE(length > radius);
  radius = std::fabs(radius);
  // Moves a disc that would cover the centre outwards until its rim touches it. Offset (3, 4) is 5
  // long, so radius 10 doubles it to (6, 8). A zero offset has no direction to stretch; the disc
  // then sits on the centre and no arm is added.
  if (length > 0 && length < radius) toDisc *= radius / length;

  ZolGraphicAttributeSet attributes = MakeAttributes(0, 255, 0, 255);
  const ZolMathVector2Df placed(toDisc);
  if (length > 0)
    AddGP(new ZolQel2DRotateHandleGP(centre, placed, radius, modelUnits, limits, 1), attributes);
  // Switched on after the arm has been added, so that picking is meant for the disc alone.
  attributes.SetPickable(1);
  AddGP(new ZolQel2DRotateHandleGP(centre, placed, radius, modelUnits, limits, 0), attributes);
  SetBoundingElement(ZolHandleBox(ZolMathPoint2Df(ZolMathPoint2D(centre) + toDisc), radius, modelUnits));
}

ZolQel2DRotateHandleVectorRep::ZolQel2DRotateHandleVectorRep(float size, unsigned char zoomable)
{
  ZOL_CHECK_TRUE(size > 0);
  // The line is twice the size long and the image 2.5 times the size high, so for size 10 the line
  // ends at 20, within the image's height of 25.
  AddChild(new Zol2DCustomRep(new ZolQel2DLineHandleGP({0, 0}, {0, 2 * size}, zoomable),
                              MakeAttributes(77, 115, 153, 50)));
  AddChild(new ZolQel2DImageVectorRep(0, 0, "LightBlueRotate.svg", size, 2.5f * size,
                                      ZolDrwHandleBottomMiddle, zoomable));
}
