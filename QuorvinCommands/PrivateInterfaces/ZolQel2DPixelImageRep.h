#pragma once
#include "ZolRep.h"

/** A picture of constant size on the screen, centred on a point of the sheet. It cannot be picked. */
class ZolQel2DPixelImageRep : public Zol2DBagRep {
public:
  /** The name is that of an image resource; the size is in screen millimetres. */
  ZolQel2DPixelImageRep(float x, float y, const ZolString& imageName, float width, float height);
  void DrawShading(ZolRender& render, int level) override;

private:
  Zol3x3Matrix _placement;  // of the picture with its corner on the point, for one model unit a millimetre
  float _imageWidth = 0, _imageHeight = 0;
};
