/*
 * Draws the frame around a label while it is edited. The proxy supplies the outline, and the
 * extension registered for it turns that outline into a closed line inside a bag.
 */
#include "ZolQelLabelInEditionProxy.h"

#include "Zol2DReps.h"
#include "ZolExtIModelEvents.h"
#include "ZolExtIVisu.h"
#include "ZolI2DGeoVisu.h"

namespace {

class ZolEQelLabelInEditionProxy2DGeoVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolEQelLabelInEditionProxy2DGeoVisu);

public:
  ZolRep* BuildRep() override
  {
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    const auto* const proxy = ZolSysDynamicCast<ZolQelLabelInEditionProxy>(GetImpl());
    // From here on each exit returns the bag, so a missing proxy or outline gives an empty drawing
    // and not a null one.
    ZOL_CHECK_PTR(proxy, return bag);
    const std::vector<float> outline = proxy->GetOutline();
    ZOL_CHECK_TRUE(!outline.empty(), return bag);
    constexpr int Allocation = 1, Closed = 2;
    // The number of points is fixed, so an outline that is not empty must hold coordinates for
    // four. It is a local vector, and the frame must not be left pointing into it.
    auto* const frame = new Zol2DLineRep(outline.data(), 4, Allocation, Closed);
    constexpr unsigned char Opaque = 255;
    ZolGraphicAttributeSet attributes = ZolGetLabelMarkAttributes(Opaque, 2);
    // One step lower in priority than the label mark attributes it starts from.
    attributes.SetPriority(attributes.GetPriority() - 1);
    frame->SetGraphicAttributeSet(attributes);
    bag->AddChild(frame);
    return bag;
  }
};

class ZolEQelLabelInEditionProxyModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolEQelLabelInEditionProxyModelEvents);
};

ZOL_REGISTER(ZolEQelLabelInEditionProxy2DGeoVisu, DataExtension, ZolI2DGeoVisu, "ZolQelLabelInEditionProxy");
ZOL_REGISTER(ZolEQelLabelInEditionProxyModelEvents, DataExtension, ZolIModelEvents,
             "ZolQelLabelInEditionProxy");

}  // namespace

ZOL_REGISTER(ZolQelLabelInEditionProxy, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolI2DGeoVisu, ZolEQelLabelInEditionProxy2DGeoVisu);
ZOL_TIE(ZolIModelEvents, ZolEQelLabelInEditionProxyModelEvents);
