#include "ZolDfsVisuEventsToolbox.h"
#include "ZolExtIModelEvents.h"
#include "ZolExtIVisu.h"
#include "ZolGraphicAttributeSet.h"
#include "ZolI2DGeoVisu.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolQel2DFilledPolygonRep.h"
#include "ZolQelInstantiationManipProxies.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozVisuToolbox.h"

ZolGraphicAttributeSet ZolGetLinkOverlayAttributes(bool isSelected, int linkStatus)
{
  ZolGraphicAttributeSet attributes;
  attributes.SetColorIndex(255);
  attributes.SetPickable(0);
  constexpr int OverTexts = 18;
  ZolQozVisuToolbox::SetVisualPriority(OverTexts, attributes);
  constexpr int Alpha = 150;
  if (isSelected)
    attributes.SetRGBA(210, 210, 255, Alpha);
  else if (linkStatus == 2)
    attributes.SetRGBA(127, 255, 127, Alpha);
  else if (linkStatus == 1)
    attributes.SetRGBA(255, 127, 39, Alpha);
  else
    attributes.SetRGBA(255, 127, 127, Alpha);
  return attributes;
}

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
  ZOL_CHECK_PTR(proxy && SUCCEEDED(proxy->GetCorners(corners)), return bag);
  const ZolQozCoordConverter converter(proxy->GetTemplatePath());
  std::vector<float> outline;
  for (const int i : {0, 1, 3, 2}) {
    converter.LeafToTop(corners[i]);
    outline.insert(outline.end(),
                   {static_cast<float>(corners[i].GetX()), static_cast<float>(corners[i].GetY())});
  }
  bag->AddChild(new ZolQel2DFilledPolygonRep(
      0, 4, outline.data(), ZolGetLinkOverlayAttributes(proxy->isSelected, proxy->linkStatus)));
  return bag;
}

}  // namespace

ZOL_REGISTER(ZolQelAnnotInstantiationManipProxy, Implementation, ZolI2DBoxManipulatable, "ZolNull");
ZOL_TIE(ZolI2DGeoVisu, ZolEQelAnnotInstantiationManipProxy2DGeoVisu);
ZOL_TIE(ZolIModelEvents, ZolEQelAnnotInstantiationManipProxyModelEvents);

HRESULT ZolQelAnnotInstantiationManipProxy::GetCorners(ZolMathPoint2D (&corners)[4]) const
{
  const ZolIDrwAnnotationComponent_var text =
      _path ? _path->FindElement(ZolIDrwTextTemplate::ClassId()) : nullptr;
  ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
  return text->GetCorners(corners[0], corners[1], corners[2], corners[3]);
}

HRESULT ZolQelAnnotInstantiationManipProxy::GetBottomLeftCorner(ZolMathPoint2D& corner) const
{
  ZolMathPoint2D corners[4];
  const HRESULT result = GetCorners(corners);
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
  height = corners[2] - corners[0];
  return S_OK;
}

void ZolQelAnnotInstantiationManipProxy::OnActivate()
{
  isSelected = !isSelected;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(this)));
}
