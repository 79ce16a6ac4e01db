/*
 * Draws a manipulatable proxy on the sheet. Build2DRep collects up to two drawings in a bag: a
 * frame round the object where the model has it, and a ghost area where the phantom is.
 * RetrievePolygon turns either box into sheet coordinates, and the proxy's flags decide which of
 * the two appear.
 */
#include "ZolQel2DBoxManipulatableProxyVisuExt.h"

#include "Zol2DReps.h"
#include "ZolGhostArea.h"
#include "ZolIGraphicProperties.h"
#include "ZolQel2DBoxManipulatableProxy.h"
#include "ZolQozCoordConverter.h"

ZOL_REGISTER(ZolQel2DBoxManipulatableProxyVisuExt, DataExtension, ZolI2DGeoVisu, "ZolNull");

// Connects BuildRep with the shared Build2DRep for the two proxy types registered below.
class ZolEQel2DBoxManipulatableProxy2DGeoVisu : public ZolQel2DBoxManipulatableProxyVisuExt {
  ZOL_CLASS(ZolEQel2DBoxManipulatableProxy2DGeoVisu);

public:
  ZolRep* BuildRep() override { return Build2DRep(); }
};
ZOL_REGISTER(ZolEQel2DBoxManipulatableProxy2DGeoVisu, DataExtension, ZolI2DGeoVisu,
             "ZolDrwAnnot2DBoxManipulatableProxy", "ZolDrwDitto2DBoxManipulatableProxy");
ZOL_TIE(ZolI2DGeoVisu, ZolEQel2DBoxManipulatableProxy2DGeoVisu);

std::array<float, 8> ZolQel2DBoxManipulatableProxyVisuExt::RetrievePolygon(
    const ZolQozCoordConverter& toSheet, ZolMathPoint2D corner, ZolMathVector2D width, ZolMathVector2D height)
{
  // The corners go round the box as x and y pairs. If the converter changes nothing, corner (1,
  // 1), width (4, 0) and height (0, 2) give 1, 1, 5, 1, 5, 3, 1, 3.
  toSheet.LeafToTop(corner);
  toSheet.LeafToTop(width);
  toSheet.LeafToTop(height);
  std::array<float, 8> polygon;
  auto next = polygon.begin();
  for (const ZolMathPoint2D& point : {corner, corner + width, corner + width + height, corner + height}) {
    *next++ = static_cast<float>(point.GetX());
    *next++ = static_cast<float>(point.GetY());
  }
  return polygon;
}

Zol2DBagRep* ZolQel2DBoxManipulatableProxyVisuExt::Build2DRep() const
{
  // The bag is created first and is returned on failure too, with what it holds by then, so the
  // result is never null.
  auto* const bag = new Zol2DBagRep;
  const auto* const proxy = dynamic_cast<ZolQel2DBoxManipulatableProxy*>(GetImpl());
  ZOL_CHECK_PTR(proxy, return bag);
  const ZolQozCoordConverter toSheet = proxy->GetCoordConverter();
  ZolMathPoint2D corner;
  ZolMathVector2D width, height;
  if (proxy->IsWithFrame()) {
    // The object stays where it is while its phantom moves.
    ZOL_CHECK_TRUE(SUCCEEDED(proxy->GetModelBottomLeftCorner(corner)), return bag);
    ZOL_CHECK_TRUE(SUCCEEDED(proxy->GetModelOverallDimensions(width, height)), return bag);
    // The array is a temporary that lives only to the end of this statement, so its data pointer
    // must not be kept.
    auto* const frame = new Zol2DLineRep(RetrievePolygon(toSheet, corner, width, height).data(), 4, 1, 2);
    frame->SetGraphicAttributeSet(ZolGetFrameAttributes());
    bag->AddChild(frame);
  }
  if (proxy->IsPhantomUsed()) {
    // Unlike the getters used for the frame, these include the pending move.
    ZOL_CHECK_TRUE(SUCCEEDED(proxy->GetBottomLeftCorner(corner)), return bag);
    ZOL_CHECK_TRUE(SUCCEEDED(proxy->GetOverallDimensions(width, height)), return bag);
    ZolAddGhostArea(*bag, RetrievePolygon(toSheet, corner, width, height).data(), 4);
  }

  // Frame and ghost follow the show mode of the object behind the proxy.
  const ZolIGraphicProperties_var properties = proxy->GetProfixiedObject();
  ZOL_CHECK_HANDLER(properties, return bag);
  bag->SetShowMode(properties->GetShowMode() != 1, 0);
  return bag;
}
