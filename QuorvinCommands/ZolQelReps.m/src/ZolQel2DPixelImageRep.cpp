#include "ZolQel2DPixelImageRep.h"

#include <cmath>

#include "Zol2DReps.h"
#include "ZolFiles.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolImage.h"
#include "ZolQozVisuToolbox.h"
#include "ZolRender.h"

/** The viewer in which the user works. */
static const ZolViewer* FindViewer()
{
  const ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  const ZolFrmWindow* const window = layout ? layout->GetCurrentWindow() : nullptr;
  return window ? window->GetViewer() : nullptr;
}

/** An even number of pixels, so that the centre lies between two of them. */
static float RoundToPixels(float millimetres, float pixelsPerMM)
{
  return 2 * std::ceil(millimetres * pixelsPerMM * 0.5f - 0.5f) / pixelsPerMM;
}

ZolQel2DPixelImageRep::ZolQel2DPixelImageRep(float x, float y, const ZolString& imageName, float width,
                                             float height)
{
  const ZolViewer* const viewer = FindViewer();
  ZOL_CHECK_PTR(viewer, return );
  const float pixelsPerMM = viewer->GetMMInSupportUnit();
  ZolTexturePixelImage* const texture = ZolTexturePixelImage::GetImage(ZolGetImagePathName(imageName), 0);
  ZOL_CHECK_PTR(texture, return );
  int columns = 0, rows = 0;
  texture->GetSize(columns, rows);
  const float w = _imageWidth = static_cast<float>(columns), h = _imageHeight = static_cast<float>(rows);

  auto* const material = new ZolGraphicMaterial(texture, 3, 0, 0, 1, 0, 0);
  material->SetMaterialPropertiesActivation(1);
  material->SetPlanar(0, 1 / w, 0, 0, 0);
  material->SetPlanar(1, 0, 1 / h, 0, 0);

  const int count = 4;
  const float corners[] = {0, 0, w, 0, w, h, 0, h};
  auto* const picture = new Zol2DPerforatedPolygonRep(1, &count, corners, ZolFillAlpha);
  picture->SetGraphicMaterial(material);
  ZolGraphicAttributeSet attributes = picture->GetGraphicAttributeSet();
  attributes.SetPickable(0);
  ZolQozVisuToolbox::SetVisualPriority(16, attributes);
  picture->SetGraphicAttributeSet(attributes);
  AddChild(picture);

  _placement = {
      {RoundToPixels(width, pixelsPerMM) / w, 0}, {0, RoundToPixels(height, pixelsPerMM) / h}, {x, y}};
  SetMatrix(_placement);
}

void ZolQel2DPixelImageRep::DrawShading(ZolRender& render, int level)
{
  const ZolMathVector2Df& at = _placement.GetTranslation();
  const float millimetre = render.GetMMFromModelRatio({at.GetX(), at.GetY(), 0});
  const float xScale = _placement.GetXAxis().GetX() * millimetre,
              yScale = _placement.GetYAxis().GetY() * millimetre;
  SetMatrix({{xScale, 0},
             {0, yScale},
             {at.GetX() - xScale * _imageWidth / 2, at.GetY() - yScale * _imageHeight / 2}});
  Zol2DBagRep::DrawShading(render, level);
}
