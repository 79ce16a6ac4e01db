/*
 * Draws an arrow with two heads next to a point, shifted according to one of nine anchors. Place
 * turns a size into the centre and the extent. It runs once in the constructor with the nominal
 * size and again in each draw with the size scaled to the view, so the bounding box follows the
 * last drawing.
 */
#include "ZolDrwHandleMoveRep.h"

#include "Zol2DShapes.h"
#include "ZolHandleDrawing.h"
#include "ZolViewpoint.h"

ZOL_REGISTER(ZolDrwHandleMoveGP, Implementation, ZolDynamicGP, "ZolNull");
ZOL_REGISTER(ZolDrwHandleMoveRep, Implementation, Zol2DCustomRep, "ZolNull");

static ZolMathVector2D MakeUnit(const float* vector)
{
  ZolMathVector2D unit(vector[0], vector[1]);
  unit.Normalize();
  return unit;
}

// _anchorDirection may copy _direction, which works because the class declares _direction first.
// Both are brought to unit length, so the vectors passed in give a direction and no distance.
ZolDrwHandleMoveGP::ZolDrwHandleMoveGP(const float* point, const float* direction, float size, int modelUnits,
                                       int anchor, const float* anchorVector)
    : _point(point[0], point[1]),
      _direction(MakeUnit(direction)),
      _anchorDirection(anchorVector ? MakeUnit(anchorVector) : _direction),
      _size(size),
      _modelUnits(modelUnits),
      _anchor(anchor)
{
  // Gives GetBoundingElement a centre and an extent before the first draw.
  Place(size);
}

void ZolDrwHandleMoveGP::Place(float size)
{
  // Anchors 1 to 9 become a row from 0 to 2 and a column from -1 to 1. Anchor 5 gives row 1,
  // column 0 and leaves the centre on the point; anchor 1 gives row 0, column -1 and moves it 4
  // sizes ahead and 2 sizes to the negative side.
  const int row = (_anchor - 1) / 3, column = _anchor - 3 * row - 2;
  // The length from tip to tip, as each tip lies 2 sizes from the centre.
  _extent = 4 * size;
  _centre =
      _point + _anchorDirection * (1 - row) * _extent + _anchorDirection.Turned90() * column * (2.0 * size);
}

/** One arrow, from its tip around and back to it. */
static std::vector<float> MakeArrow(const ZolMathPoint2D& c, const ZolMathVector2D& d,
                                    const ZolMathVector2D& n)
{
  // d and n are already scaled by the size, so the head is 1.25 sizes long and 1 wide, and the
  // shaft is 0.3 wide. The shaft ends at c, where the opposite arrow begins.
  const ZolMathPoint2D q = c + 0.75 * d, tip = c + 2 * d;
  return ZolToFloats({tip, q + 0.5 * n, q + 0.5 * n, q + 0.15 * n, c + 0.15 * n, c - 0.15 * n, q - 0.15 * n,
                      q - 0.5 * n, q - 0.5 * n, tip});
}

static std::vector<float> MakeOutline(const ZolMathPoint2D& c, const ZolMathVector2D& d,
                                      const ZolMathVector2D& n)
{
  // Goes around both arrows at once, so the joint at the centre gets no line. The 11 points
  // include the first tip twice to close the contour.
  const ZolMathPoint2D back = c - 0.75 * d, front = c + 0.75 * d;
  return ZolToFloats({c - 2 * d, back + 0.5 * n, back + 0.15 * n, front + 0.15 * n, front + 0.5 * n,
                      c + 2 * d, front - 0.5 * n, front - 0.15 * n, back - 0.15 * n, back - 0.5 * n,
                      c - 2 * d});
}

void ZolDrwHandleMoveGP::ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint,
                                       const ZolViewport* viewport)
{
  ZOL_ENSURE_PTR(viewport);
  const ZolHandleDrawing drawing(render, viewpoint, viewport, ZolMathPoint2Df(_centre),
                                 static_cast<unsigned char>(_modelUnits != 0));
  const float size = drawing.GetUnit() * _size;
  // Has to run before the shapes are made, because the offset from the point scales with the view
  // just as the arrow does.
  Place(size);
  const ZolMathVector2D along = _direction * size, across = along.Turned90();
  drawing.ApplyColor();
  drawing.Fill(MakeArrow(_centre, -along, across).data(), 10);
  drawing.Fill(MakeArrow(_centre, along, across).data(), 10);

  ZOL_ENSURE_PTR(viewpoint && viewpoint->GetViewer());
  const std::vector<float> outline = MakeOutline(_centre, along, across);
  if (drawing.IsOutlined())
    drawing.DrawOutline(outline.data(), 11);
  else if (drawing.GetPickDistance() > 0)
    drawing.DrawPickZone(outline.data(), 11);
}

void ZolDrwHandleMoveGP::GetBoundingElement(Zol2DBoundingBox& box)
{
  // The last Place has already applied the scale to these values, hence the fixed 1 in place of
  // _modelUnits.
  box = ZolHandleBox(ZolMathPoint2Df(_centre), _extent / 2, 1);
}

ZolDrwHandleMoveRep::ZolDrwHandleMoveRep(const float* point, const float* direction, float size,
                                         int modelUnits, int anchor, const float* anchorVector)
{
  AddGP(new ZolDrwHandleMoveGP(point, direction, size, modelUnits, anchor, anchorVector),
        ZolHandleAttributes(255, 255, 255));
  ComputeBoundingElement(0);
}
