#include "ZolQelModifiableInLabelAnnotProxy.h"

#include "ZolExtIModelEvents.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"
#include "ZolQel2DFilledPolygonRep.h"

namespace {

class ZolEQelModifiableInLabelAnnotProxy2DGeoVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolEQelModifiableInLabelAnnotProxy2DGeoVisu);

public:
  ZolRep* BuildRep() override
  {
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    const auto* const proxy = ZolSysDynamicCast<ZolQelModifiableInLabelAnnotProxy>(GetImpl());
    ZOL_CHECK_PTR(proxy, return bag);
    const std::vector<float> outline = proxy->GetOutline();
    ZOL_CHECK_TRUE(!outline.empty(), return bag);
    constexpr unsigned char Translucent = 70;
    ZolGraphicAttributeSet attributes = ZolGetLabelMarkAttributes(Translucent);
    attributes.SetPriority(attributes.GetPriority() - 1);
    bag->AddChild(new ZolQel2DFilledPolygonRep(0, 4, outline.data(), attributes));
    return bag;
  }
};

class ZolEQelModifiableInLabelAnnotProxyModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolEQelModifiableInLabelAnnotProxyModelEvents);
};

ZOL_REGISTER(ZolEQelModifiableInLabelAnnotProxy2DGeoVisu, DataExtension, ZolI2DGeoVisu,
             "ZolQelModifiableInLabelAnnotProxy");
ZOL_REGISTER(ZolEQelModifiableInLabelAnnotProxyModelEvents, DataExtension, ZolIModelEvents,
             "ZolQelModifiableInLabelAnnotProxy");

}  // namespace

ZOL_REGISTER(ZolQelModifiableInLabelAnnotProxy, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolI2DGeoVisu, ZolEQelModifiableInLabelAnnotProxy2DGeoVisu);
ZOL_TIE(ZolIModelEvents, ZolEQelModifiableInLabelAnnotProxyModelEvents);
