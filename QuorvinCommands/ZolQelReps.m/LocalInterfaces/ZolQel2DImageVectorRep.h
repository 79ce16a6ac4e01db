#pragma once
#include "ZolDrwHandleAnchor.h"
#include "ZolPictureRep.h"

/** A vector picture from the image resources. */
class ZolQel2DImageVectorRep : public ZolPictureRep {
public:
  ZolQel2DImageVectorRep(float x, float y, const ZolString& imageName, float width, float height, int anchor,
                         unsigned char zoomable);
};
