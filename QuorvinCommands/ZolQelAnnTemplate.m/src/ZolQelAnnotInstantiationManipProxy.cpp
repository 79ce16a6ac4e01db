/*
 * Draws a box over a text with link templates, and lets an activation switch its selection.
 * BuildRep gets the corners through the proxy, brings them to top coordinates and hands them to
 * the overlay with isSelected and linkStatus. OnActivate changes isSelected and asks for a redraw.
 * The box methods of the proxy all rest on GetCorners and answer in the coordinates of the text.
 */
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolExtIModelEvents.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolLinkOverlay.h"
#include "ZolQelInstantiationManipProxies.h"
#include "ZolQozCoordConverter.h"

namespace {

class ZolEQelAnnotInstantiationManipProxy2DGeoVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolEQelAnnotInstantiationManipProxy2DGeoVisu);

public:
  ZolRep* BuildRep() override;
};

class ZolEQelAnnotInstantiationManipProxyModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolEQelAnnotInstantiationManipProxyModelEvents);
};

ZOL_REGISTER(ZolEQelAnnotInstantiationManipProxy2DGeoVisu, DataExtension, ZolI2DGeoVisu,
             "ZolQelAnnotInstantiationManipProxy");
ZOL_REGISTER(ZolEQelAnnotInstantiationManipProxyModelEvents, DataExtension, ZolIModelEvents,
             "ZolQelAnnotInstantiationManipProxy");

ZolRep* ZolEQelAnnotInstantiationManipProxy2DGeoVisu::BuildRep()
{
  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  const auto* const proxy = ZolSysDynamicCast<ZolQelAnnotInstantiationManipProxy>(GetImpl());
  ZolMathPoint2D corners[4];
  // Without corners the bag is returned empty, not null, so nothing is drawn.
  ZOL_CHECK_PTR(proxy && SUCCEEDED(proxy->GetCorners(corners)), return bag);
  const ZolQozCoordConverter converter(proxy->GetTemplatePath());
  for (ZolMathPoint2D& corner : corners) converter.LeafToTop(corner);
  // The corners come in rows but the overlay takes them in a round: (0,0), (4,0), (0,2), (4,2)
  // become (0,0), (4,0), (4,2), (0,2).
  std::swap(corners[2], corners[3]);
  bag->AddChild(ZolMakeLinkOverlay(corners, proxy->isSelected, proxy->linkStatus));
  return bag;
}

}  // namespace

ZOL_REGISTER(ZolQelAnnotInstantiationManipProxy, Implementation, ZolI2DBoxManipulatable, "ZolNull");
ZOL_BOA(ZolI2DBoxManipulatable, ZolQelAnnotInstantiationManipProxy);
ZOL_TIE(ZolI2DGeoVisu, ZolEQelAnnotInstantiationManipProxy2DGeoVisu);
ZOL_TIE(ZolIModelEvents, ZolEQelAnnotInstantiationManipProxyModelEvents);

HRESULT ZolQelAnnotInstantiationManipProxy::GetCorners(ZolMathPoint2D (&corners)[4]) const
{
  const ZolIDrwAnnotationComponent_var text =
      _path ? _path->FindElement(ZolIDrwTextTemplate::ClassId()) : nullptr;
  // Catches a missing path as well as a path without a text.
  ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
  return text->GetCorners(corners[0], corners[1], corners[2], corners[3]);
}

HRESULT ZolQelAnnotInstantiationManipProxy::GetBottomLeftCorner(ZolMathPoint2D& corner) const
{
  ZolMathPoint2D corners[4];
  const HRESULT result = GetCorners(corners);
  // On failure the caller's corner keeps its value.
  if (SUCCEEDED(result)) corner = corners[0];
  return result;
}

HRESULT ZolQelAnnotInstantiationManipProxy::GetOverallDimensions(ZolMathVector2D& width,
                                                                 ZolMathVector2D& height) const
{
  ZolMathPoint2D corners[4];
  const HRESULT result = GetCorners(corners);
  if (FAILED(result)) return result;
  width = corners[1] - corners[0];
  // Both vectors start at the bottom left corner, so for a turned text they turn with it.
  height = corners[2] - corners[0];
  return S_OK;
}

void ZolQelAnnotInstantiationManipProxy::OnActivate()
{
  isSelected = !isSelected;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(this)));
}
