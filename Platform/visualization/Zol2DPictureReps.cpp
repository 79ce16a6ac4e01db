/*
 * Draws raster and vector images, and bags clipped to a polygon, by handing model coordinates to a
 * ZolRender. The pixel image fixes its model size only while drawing, the vector image takes its
 * own from the image and can therefore give a finite extent.
 */
#include "Zol2DPictureReps.h"

#include "ZolRender.h"

ZOL_REGISTER(Zol2DImagePixelRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(Zol2DImageVectorRep, Implementation, Zol2DBagRep, "ZolNull");
ZOL_REGISTER(Zol2DScissorBagRep, Implementation, Zol2DBagRep, "ZolNull");

Zol2DImagePixelRep::Zol2DImagePixelRep(const ZolMathPoint2Df& origin, ZolPixelImage* image, int dx, int dy,
                                       int ox, int oy)
    : _origin(origin), _image(image), _dx(dx + ox), _dy(dy + oy)
{
  Zol2DBoundingBox box;
  // The model size follows the zoom, so no fixed bounds would hold.
  box.SetState(Zol2DBoundingBox::Infinite);
  SetBoundingElement(box);
}

void Zol2DImagePixelRep::DrawShading(ZolRender& render, int)
{
  if (!_image) return;
  int width = 0, height = 0;
  _image->GetSize(width, height);
  // Turns pixels into model units at the current zoom: at a ratio of 0.5, an image 200 pixels wide
  // covers 100 units.
  const float pixel = render.GetPixelFromModelRatio();
  render.DrawImage(_origin, _image, {_dx * pixel, _dy * pixel}, width * pixel, height * pixel);
}

Zol2DImageVectorRep::Zol2DImageVectorRep(const ZolMathPoint2Df& origin, ZolVectorImage* image)
    : _origin(origin), _image(image)
{
  ComputeBoundingElement(0);
}

void Zol2DImageVectorRep::DrawShading(ZolRender& render, int level)
{
  // Children are drawn first, and also when there is no image.
  Zol2DBagRep::DrawShading(render, level);
  if (!_image) return;
  float width = 0, height = 0;
  _image->GetSize(width, height);
  render.DrawImage(_origin, _image, {}, width, height);
}

void Zol2DImageVectorRep::ComputeBoundingElement(int)
{
  float width = 0, height = 0;
  if (_image) _image->GetSize(width, height);
  // Without an image this is a finite box shrunk to the origin, not an empty one.
  SetBoundingElement({_origin.GetX(), _origin.GetX() + width, _origin.GetY(), _origin.GetY() + height});
}

// Two floats per corner; null corners give an empty polygon whatever the count.
Zol2DScissorBagRep::Zol2DScissorBagRep(const float* corners, int count, int)
    : _corners(corners, corners + 2 * (corners ? count : 0))
{}

void Zol2DScissorBagRep::SetActive(int active)
{
  _active = active;
  Changed();
}

void Zol2DScissorBagRep::DrawShading(ZolRender& render, int level)
{
  // The clip must be set before the children are drawn, or it would not apply to them.
  if (_active) render.Clip(_corners.data(), static_cast<int>(_corners.size() / 2));
  Zol2DBagRep::DrawShading(render, level);
}
