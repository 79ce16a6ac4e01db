/*
 * Loads a vector image by name, insists on getting one, and passes it to the base class together
 * with its initial size, from which the base works out the scale to the wanted width and height.
 */
#include "ZolQel2DImageVectorRep.h"

#include "Zol2DPictureReps.h"
#include "ZolFiles.h"

ZolQel2DImageVectorRep::ZolQel2DImageVectorRep(float x, float y, const ZolString& imageName, float width,
                                               float height, int anchor, unsigned char zoomable)
    : ZolPictureRep(x, y, anchor, zoomable)
{
  const auto image = ZolTake(ZolVectorImage::CreateFromFile(ZolGetImagePathName(imageName), 0));
  ZOL_ENSURE_PTR(image);
  float ownWidth = 0, ownHeight = 0;
  image->GetInitialWidthAndHeight(ownWidth, ownHeight);
  auto* const picture = new Zol2DImageVectorRep({0, 0}, image);
  picture->GetPrintProperties().SetZoomableLines(zoomable);
  SetPicture(picture, ownWidth, ownHeight, width, height);
}
