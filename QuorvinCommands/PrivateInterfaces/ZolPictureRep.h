#pragma once
#include "ZolRep.h"

/** Shows a picture in another size than its own, with an anchor of the picture on a position, at every zoom. */
class ZolPictureRep : public Zol2DBagRep {
public:
  void DrawShading(ZolRender& render, int level) override;

protected:
  /** The anchor is a ZolDrwHandleAnchor; others count as the bottom left. */
  ZolPictureRep(float x, float y, int anchor, unsigned char zoomable)
      : _position(x, y), _anchor(anchor), _zoomable(zoomable)
  {}
  /** The child draws the picture in its own size. It is shown in screen millimetres or, when zoomable, model units. */
  void SetPicture(Zol2DRep* child, float ownWidth, float ownHeight, float width, float height);

private:
  Zol3x3Matrix Place(float unit) const;

  ZolMathPoint2Df _position;
  int _anchor;
  unsigned char _zoomable;
  float _ownWidth = 1, _ownHeight = 1, _width = 1, _height = 1;
};
