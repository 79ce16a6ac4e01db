/*
 * Gathers the representations of a label's members under one that places them, and turns some
 * changes of members into a modify event for the whole label. The placement is asked from the
 * label again before each shading and each box computation, so it fits the content of that moment
 * without a rebuild. The leaders are added after the members.
 */
#include "ZolAnnotationRep.h"
#include "ZolAnnotationVisu.h"
#include "ZolContentRep.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolExtIModelEvents.h"
#include "ZolLabelObject.h"
#include "ZolModelEvents.h"
#include "ZolVisManager.h"

namespace {

/** Places the content of a label in the view, also when it has grown because a detail in it shows more. */
class ZolLabelRep : public ZolContentRep {
  ZOL_CLASS(ZolLabelRep);

public:
  explicit ZolLabelRep(ZolLabelObject* label) : ZolContentRep(label->GetPlacement()), _label(label) {}
  void DrawShading(ZolRender& render, int level) override
  {
    PlaceAgain();
    ZolContentRep::DrawShading(render, level);
  }
  void ComputeBoundingElement(int recursive) override
  {
    // Placed first, so that the box fits the present content and not that of the last drawing.
    PlaceAgain();
    ZolContentRep::ComputeBoundingElement(recursive);
  }

private:
  void PlaceAgain()
  {
    const ZolVar<ZolLabelObject> label = ZolSysDynamicCast<ZolLabelObject>(_label.Get());
    // When the label can no longer be had, the last placement stays.
    if (label && !label->IsNull()) Place(label->GetPlacement());
  }

  ZolBaseUnknown_WR _label;
};

class ZolLabelVisu : public ZolAnnotationVisu {
  ZOL_CLASS(ZolLabelVisu);

public:
  ZolRep* BuildRep() override
  {
    auto* const label = ZolSysDynamicCast<ZolLabelObject>(GetImpl());
    auto* const members = new ZolLabelRep(label);
    const std::vector<ZolFeatureObject*> content = ZolLabelObject::ListContent(*label);
    // Without members there would be nothing to see or pick, so the content box is added twice:
    // once for picking, once as an outline.
    if (content.empty()) {
      auto* const frame = new ZolAnnotationRep;
      for (const int fillMode : {ZolFillPickOnly, ZolFillOutline})
        frame->AddBox(label->GetContentBox(), fillMode);
      members->AddChild(frame);
    }
    for (ZolFeatureObject* member : content) {
      // A member that has no visualization or gives no representation is left out; the others are
      // still shown.
      const ZolIVisu_var visu = ZolVisManager::FindVisu(member, ZolI2DGeoVisu::ClassId());
      if (ZolRep* const rep = visu ? visu->GiveRep() : nullptr) members->AddChild(rep);
    }
    members->AddLeaders(*label);
    return members;
  }
};

/** Its box follows from what it holds. Annotations that have changed see to that themselves. */
class ZolLabelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolLabelEvents);

public:
  void Receive(const ZolNotification& notification) override
  {
    ZolExtIModelEvents::Receive(notification);
    const auto* const event = dynamic_cast<const ZolModelEntityNotification*>(&notification);
    const auto* const member = ZolSysDynamicCast<ZolFeatureObject>(event ? event->GetObject() : nullptr);
    if (!member || member->GetParent() != GetImpl() || GetImpl()->IsNull()) return;
    // A first text in an empty label makes the size 1: the label is modified although the text is
    // an annotation, because the frame must go. A change to one of two texts leaves the label
    // alone.
    const bool isAlone = ZolLabelObject::ListContent(*member->GetParent()).size() == 1;  // not behind a frame
    if (member->IsDeleted() || isAlone || !dynamic_cast<const ZolAnnotationObject*>(member))
      ZolDfsVisuEventsToolbox::DispatchModify(GetImpl());
  }
};

}  // namespace

ZOL_REGISTER(ZolLabelRep, Implementation, ZolContentRep, "ZolNull");
ZOL_REGISTER(ZolLabelVisu, DataExtension, ZolI2DGeoVisu, "ZolLabelObject");
ZOL_REGISTER(ZolLabelEvents, DataExtension, ZolIModelEvents, "ZolLabelObject");
ZOL_TIE(ZolI2DGeoVisu, ZolLabelVisu);
ZOL_TIE(ZolIModelEvents, ZolLabelEvents);
