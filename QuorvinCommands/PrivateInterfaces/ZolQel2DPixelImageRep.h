#pragma once
#include "ZolPictureRep.h"

/** A pixel picture from the image resources, centred on its position and of one size on the screen. */
class ZolQel2DPixelImageRep : public ZolPictureRep {
public:
  /** In screen millimetres, which are rounded to an even number of pixels: the centre lies between two of them. */
  ZolQel2DPixelImageRep(float x, float y, const ZolString& imageName, float width, float height);
};
