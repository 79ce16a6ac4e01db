/*
 * Scales a child picture from its own size to the wanted one and shifts it so that the anchor
 * falls on the position. The matrix is computed again at each shading draw, because a picture that
 * does not zoom needs a new scale whenever the view's ratio changes.
 */
#include "ZolPictureRep.h"

#include "ZolRender.h"

void ZolPictureRep::SetPicture(Zol2DRep* child, float ownWidth, float ownHeight, float width, float height)
{
  AddChild(child);
  // Place divides by the own sizes, so they must not be zero, and it reads all four fields, so
  // they are set before the matrix.
  _ownWidth = ownWidth;
  _ownHeight = ownHeight;
  _width = width;
  _height = height;
  SetMatrix(Place(1));
}

Zol3x3Matrix ZolPictureRep::Place(float unit) const
{
  // Anchors run down the left side, then the middle, then the right one.
  const bool isPlace = _anchor >= 1 && _anchor <= 9;
  // Anchor 4 is column 1, row 0: the picture moves left by half its width and down by its full
  // height. Numbers outside 1 to 9 cause no shift.
  const float fromLeft = isPlace ? static_cast<float>((_anchor - 1) / 3) / 2 : 0;
  const float fromBottom = isPlace ? 1 - static_cast<float>((_anchor - 1) % 3) / 2 : 0;
  const float width = _width * unit, height = _height * unit;
  return {{width / _ownWidth, 0},
          {0, height / _ownHeight},
          {_position.GetX() - fromLeft * width, _position.GetY() - fromBottom * height}};
}

void ZolPictureRep::DrawShading(ZolRender& render, int level)
{
  const ZolMathPointf at(_position.GetX(), _position.GetY(), 0);
  SetMatrix(Place(_zoomable ? 1 : render.GetMMFromModelRatio(at)));
  Zol2DBagRep::DrawShading(render, level);
}
