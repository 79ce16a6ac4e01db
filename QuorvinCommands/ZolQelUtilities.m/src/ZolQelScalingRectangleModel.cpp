#include "ZolQelScalingRectangleModel.h"

#include "Zol2DReps.h"
#include "ZolQel2DFilledPolygonRep.h"

/** A side without length takes the direction that belongs to the other one. */
static ZolMathVector2D FindDirection(ZolMathVector2D side, const ZolMathVector2D& fallback)
{
  if (side.Normalize()) side = fallback;
  return side;
}

ZolQelScalingRectangleModel::ZolQelScalingRectangleModel(int visuContext, ZolPathElement* path,
                                                         const ZolMathTransformation2D& placement,
                                                         const ZolMathPoint2D& bottomLeft,
                                                         const ZolMathPoint2D& bottomRight,
                                                         const ZolMathPoint2D& topRight,
                                                         const ZolMathPoint2D& topLeft)
    : ZolQelModelForISO(visuContext, path),
      _corners{bottomLeft, bottomRight, topRight, topLeft},
      _placement(placement)
{
  const ZolMathVector2D height = FindDirection(topLeft - bottomLeft, {0, 1});
  _width = FindDirection(bottomRight - bottomLeft, -height.Turned90());
  _height = FindDirection(topLeft - bottomLeft, _width.Turned90());
}

HRESULT ZolQelScalingRectangleModel::GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight,
                                                ZolMathPoint2D& topRight, ZolMathPoint2D& topLeft) const
{
  bottomLeft = _corners[0];
  bottomRight = _corners[1];
  topRight = _corners[2];
  topLeft = _corners[3];
  return S_OK;
}

void ZolQelScalingRectangleModel::MoveCorner(int corner, const ZolMathPoint2D& to)
{
  const ZolMathPoint2D fixed = _corners[(corner + 2) % 4];
  const ZolMathVector2D diagonal = to - fixed;
  // Next to an even corner comes the one above or below the fixed one, next to an odd corner the one beside it.
  const bool isEven = corner % 2 == 0;
  const ZolMathVector2D& toNext = isEven ? _height : _width;
  const ZolMathVector2D& toPrevious = isEven ? _width : _height;
  _corners[corner] = to;
  _corners[(corner + 1) % 4] = fixed + toNext * (diagonal * toNext);
  _corners[(corner + 3) % 4] = fixed + toPrevious * (diagonal * toPrevious);
  DispatchModify();
}

void ZolQelScalingRectangleModel::MoveSide(int bottom, int top, int fixedBottom,
                                           const ZolMathPoint2D& through)
{
  const ZolMathPoint2D fixed = _corners[fixedBottom];
  const ZolMathVector2D moved = _width * ((through - fixed) * _width);
  const ZolMathVector2D height = _corners[top] - _corners[bottom];
  _corners[bottom] = fixed + moved;
  _corners[top] = _corners[bottom] + height;
  DispatchModify();
}

Zol2DBagRep* ZolQelScalingRectangleModel::BuildRep()
{
  float points[8];
  for (int i = 0; i < 4; ++i) {
    points[2 * i] = static_cast<float>(_corners[i].GetX());
    points[2 * i + 1] = static_cast<float>(_corners[i].GetY());
  }
  const auto colored = [](unsigned char r, unsigned char g, unsigned char b, unsigned char a) {
    ZolGraphicAttributeSet attributes;
    attributes.SetColorIndex(255);
    attributes.SetThickness(1);
    attributes.SetRGBA(r, g, b, a);
    return attributes;
  };
  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  bag->AddChild(new ZolQel2DFilledPolygonRep(0, 4, points, colored(131, 150, 162, 50)));
  auto* const outline = new Zol2DLineRep(points, 4, 1, 2);
  outline->SetGraphicAttributeSet(colored(77, 115, 153, 255));
  bag->AddChild(outline);
  bag->SetMatrix(Zol3x3Matrix(_placement));
  return bag;
}
