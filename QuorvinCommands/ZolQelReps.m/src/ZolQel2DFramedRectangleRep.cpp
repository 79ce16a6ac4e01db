/*
 * Draws a frame around a rectangle given by three corners and, on request, a line along the
 * rectangle itself. The fourth corner is derived first; if the sides are not at right angles there
 * is no rectangle, and neither the primitive nor the rep draws anything. The outer corners are
 * computed at each draw, since a width that is not in model units depends on the current scale.
 */
#include "ZolQel2DFramedRectangleRep.h"

#include <cfloat>

#include "Zol2DPrimitives.h"
#include "ZolHandleDrawing.h"

ZOL_REGISTER(ZolQel2DFramedRectangleRep, Implementation, Zol2DCustomRep, "ZolNull");

typedef ZolQel2DFramedRectangleGP::Corners Corners;

/** As far as corners in single precision can tell: each may be off by the last digit of the largest coordinate. */
static bool IsRightAngle(const ZolMathPoint2D& p0, const ZolMathPoint2D& p1, const ZolMathPoint2D& p2)
{
  double largest = 0;
  for (const ZolMathPoint2D& p : {p0, p1, p2})
    largest = std::max({largest, std::fabs(p.GetX()), std::fabs(p.GetY())});
  const ZolMathVector2D first = p1 - p0, second = p2 - p1;
  // The dot product of perpendicular sides is zero, give or take rounding. For (0, 0), (1000, 0),
  // (1000, 500) the largest coordinate is 1000 and the sides are 1000 and 500 long, so a product
  // up to about 0.36 passes.
  return std::fabs(first * second) <= 2 * FLT_EPSILON * largest * (first.Norm() + second.Norm());
}

/** Nothing for sides that are not at right angles. */
static std::optional<Corners> Complete(const float* xy)
{
  const ZolMathPoint2D p0(xy[0], xy[1]), p1(xy[2], xy[3]), p2(xy[4], xy[5]);
  ZOL_CHECK_TRUE(IsRightAngle(p0, p1, p2), return std::nullopt);
  // The step from the second corner to the third, taken from the first: (0, 0), (4, 0), (4, 3)
  // give (0, 3).
  return Corners{p0, p1, p2, p0 + (p2 - p1)};
}

ZolQel2DFramedRectangleGP::ZolQel2DFramedRectangleGP(const float* corners, float width,
                                                     unsigned char modelUnits, int fillMode)
    : _corners(Complete(corners)), _width(std::fabs(width)), _modelUnits(modelUnits), _fillMode(fillMode)
{}

// Needs a complete rectangle; both callers check for one before they come here.
Corners ZolQel2DFramedRectangleGP::GetOuterCorners(double width) const
{
  const Corners& p = *_corners;
  const ZolMathDirection2D toNext(p[1] - p[0]), toLast(p[3] - p[0]);
  // Points from the first corner away from the rectangle, along the diagonal between its two
  // sides. The factor makes each side move out by the full width: for width 2 the step is about
  // 2.83 long, which is 2 in both directions.
  ZolMathVector2D offset = ZolMathDirection2D(-(toNext + toLast)) * (width * std::sqrt(2.0));
  Corners outer;
  for (int i = 0; i < 4; ++i) {
    outer[i] = p[i] + offset;
    // A quarter turn leads from one corner's outward diagonal to the next one's, so the corners
    // must run in the sense in which Turned90 turns.
    offset = offset.Turned90();
  }
  return outer;
}

void ZolQel2DFramedRectangleGP::ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint,
                                              const ZolViewport* viewport)
{
  ZOL_ENSURE_PTR(viewport);
  if (!_corners) return;
  const Corners& inner = *_corners;
  const ZolHandleDrawing drawing(render, viewpoint, viewport, ZolMathPoint2Df(inner[0]), _modelUnits);
  const Corners outer = GetOuterCorners(drawing.GetUnit() * _width);
  for (int i = 0; i < 4; ++i) {
    const int next = (i + 1) % 4;
    // Each quadrilateral covers one side, from the outer edge to the inner; the modulo closes the
    // frame after the last corner.
    render.Draw2DPolygon(ZolToFloats({outer[i], outer[next], inner[next], inner[i]}).data(), 4, _fillMode);
  }
}

void ZolQel2DFramedRectangleGP::GetBoundingElement(Zol2DBoundingBox& box)
{
  box = {};
  if (!_corners) return;
  // The width is used without a scale here. That is right for model units, and in the other case
  // the box is replaced by an infinite one below.
  for (const Corners& corners : {*_corners, GetOuterCorners(_width)})
    for (const ZolMathPoint2D& corner : corners)
      box.AddPoint(static_cast<float>(corner.GetX()), static_cast<float>(corner.GetY()));
  box = ZolHandleBox(box, _modelUnits);
}

ZolQel2DFramedRectangleRep::ZolQel2DFramedRectangleRep(const float* corners, float width,
                                                       unsigned char modelUnits,
                                                       const ZolGraphicAttributeSet& frameAttributes,
                                                       unsigned char outline, unsigned char reserved,
                                                       const ZolGraphicAttributeSet& outlineAttributes)
{
  const std::optional<Corners> rectangle = Complete(corners);
  if (!rectangle) return;
  // The fill mode is fixed at construction from these attributes, so a later change of alpha would
  // not reach it.
  auto* const frame =
      new ZolQel2DFramedRectangleGP(corners, width, modelUnits, ZolGetFillMode(frameAttributes));
  AddGP(frame, frameAttributes);
  if (outline) {
    const std::vector<float> points = ZolToFloats({rectangle->begin(), rectangle->end()});
    AddGP(new Zol2DLineGP(points.data(), 4, 1, 2), outlineAttributes);
  }
  if (reserved) ZolCheckFailed("BOOL IS FALSE", "Not yet implemented");
  Zol2DBoundingBox box;
  frame->GetBoundingElement(box);
  SetBoundingElement(box);
}
