/*
 * Shows a pixel image centred on a position, at a size that does not follow the zoom. The image
 * becomes the texture of a rectangle with one unit per pixel, which the base class then scales to
 * the wanted millimetres, rounded to whole pixels. The pixel ratio comes from the viewer of the
 * current window, so there must be one when the rep is built.
 */
#include "ZolQel2DPixelImageRep.h"

#include "Zol2DReps.h"
#include "ZolDrwHandleAnchor.h"
#include "ZolFiles.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolImage.h"
#include "ZolQozVisuToolbox.h"

static ZolViewer* GetViewerOfCurrentWindow()
{
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZolFrmWindow* const window = layout ? layout->GetCurrentWindow() : nullptr;
  return window ? window->GetViewer() : nullptr;
}

/** Millimetres that make an even number of pixels. */
static float RoundToPixels(float millimetres, float pixelsPerMM)
{
  // Rounds half the pixel count and doubles it. At 4 pixels per millimetre, 2.6 millimetres are
  // 10.4 pixels; ceil(5.2 - 0.5) is 5, so 10 pixels or 2.5 millimetres come out. An odd count goes
  // down, 11 to 10.
  return 2 * std::ceil(millimetres * pixelsPerMM * 0.5f - 0.5f) / pixelsPerMM;
}

/** The texture once over a rectangle of its own size. */
static ZolGraphicMaterial* MakeMaterial(ZolTexturePixelImage* texture, float width, float height)
{
  auto* const material = new ZolGraphicMaterial(texture, 3, 0, 0, 1, 0, 0, nullptr, nullptr);
  material->SetMaterialPropertiesActivation(1);
  // The factors bring the rectangle to the range 0 to 1, so the texture is not repeated: at width
  // 32, x = 16 gives 0.5.
  material->SetPlanar(0, 1 / width, 0, 0, 0);
  material->SetPlanar(1, 0, 1 / height, 0, 0);
  return material;
}

ZolQel2DPixelImageRep::ZolQel2DPixelImageRep(float x, float y, const ZolString& imageName, float width,
                                             float height)
    : ZolPictureRep(x, y, ZolDrwHandleCenter, 0)
{
  const ZolViewer* const viewer = GetViewerOfCurrentWindow();
  ZOL_ENSURE_PTR(viewer);
  ZolTexturePixelImage* const texture = ZolTexturePixelImage::GetImage(ZolGetImagePathName(imageName), 0);
  ZOL_ENSURE_PTR(texture);
  int columns = 0, rows = 0;
  texture->GetSize(columns, rows);
  const auto ownWidth = static_cast<float>(columns), ownHeight = static_cast<float>(rows);

  const int count = 4;
  const float corners[] = {0, 0, ownWidth, 0, ownWidth, ownHeight, 0, ownHeight};
  auto* const picture = new Zol2DPerforatedPolygonRep(1, &count, corners, ZolFillAlpha);
  picture->SetGraphicMaterial(MakeMaterial(texture, ownWidth, ownHeight));
  // This is a local copy, so the changes count only once it is set on the picture again.
  ZolGraphicAttributeSet attributes = picture->GetGraphicAttributeSet();
  attributes.SetPickable(0);
  ZolQozVisuToolbox::SetVisualPriority(16, attributes);
  picture->SetGraphicAttributeSet(attributes);
  const float pixelsPerMM = viewer->GetMMInSupportUnit();
  SetPicture(picture, ownWidth, ownHeight, RoundToPixels(width, pixelsPerMM),
             RoundToPixels(height, pixelsPerMM));
}
