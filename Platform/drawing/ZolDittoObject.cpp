#include "ZolDittoObject.h"

#include <algorithm>

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolExtIModelEvents.h"
#include "ZolI2DDitto.h"
#include "ZolIAnnPresentation.h"
#include "ZolIDftElementInView.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwAnnotationEditor.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolISktEventsHolder.h"
#include "ZolIView.h"
#include "ZolLeaderObject.h"
#include "ZolModelEvents.h"
#include "ZolPathFromView.h"
#include "ZolShownView.h"
#include "ZolStandIn.h"
#include "ZolTextObject.h"
#include "ZolViewObject.h"

ZOL_REGISTER(ZolDittoObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolI2DDitto, ZolDittoObject);
ZOL_TIE(ZolIAnnPresentation, ZolDittoObject);
ZOL_TIE(ZolIDftElementWithLeader, ZolDittoObject);
ZOL_TIE(ZolIDftElementInView, ZolDittoObject);
ZOL_TIE(ZolIDrwAnnotationEditor, ZolDittoObject);
ZOL_TIE(ZolIDrwEltInView, ZolDittoObject);
ZOL_TIE(ZolIDrwEltWithLeader, ZolDittoObject);
ZOL_TIE(ZolIQozBuildPathFromView, ZolDittoObject);
ZOL_TIE(ZolISktEventsHolder, ZolDittoObject);

/** What hangs on a ditto keeps to the place that it has in the detail. */
class ZolDittoMarkup : public ZolIDrwMarkupable {
  ZOL_CLASS(ZolDittoMarkup);

public:
  HRESULT GetMarkupPoints(ZolListValZolMathPoint2D& points) override
  {
    // The origin of the detail, carried into the view: for the numbers 1, 0, 0, 1, 30, 40 it is
    // (30, 40).
    points.Append(Ditto().GetPlacement() * ZolMathPoint2D());
    return S_OK;
  }
  ZolMathTransformation2D GetMarkupPlacement() override { return Ditto().GetPlacement(); }

private:
  const ZolDittoObject& Ditto() const { return *ZolDittoObject::Find(GetImpl()); }
};
ZOL_REGISTER(ZolDittoMarkup, CodeExtension, ZolIDrwMarkupable, "ZolDittoObject");
ZOL_BOA(ZolIDrwMarkupable, ZolDittoMarkup);

// Goes through GetImpl, so an extension or an interface of a ditto will do as well as the ditto
// itself; null gives null.
ZolDittoObject* ZolDittoObject::Find(const ZolBaseUnknown* object)
{
  return dynamic_cast<ZolDittoObject*>(object ? object->GetImpl() : nullptr);
}

// ---- the detail

ZolViewObject* ZolDittoObject::GetLinkedDetail() const
{
  return dynamic_cast<ZolViewObject*>(_detail.Get().GetObject());
}

ZolViewObject* ZolDittoObject::GetDetailObject() const
{
  ZolViewObject* const detail = GetLinkedDetail();
  return detail && !detail->IsDeleted() ? detail : nullptr;
}

// False when either is null, so a ditto that stands in no view can take any detail in SetDetail.
bool ZolDittoObject::Holds(const ZolViewObject* detail, const ZolViewObject* inner)
{
  return detail && inner && (detail == inner || ZolIsViewShownIn(*detail, inner));
}

bool ZolDittoObject::SetDetail(ZolViewObject* detail)
{
  ZOL_CHECK_PTR(detail, return false);
  // Tested before anything changes. If this ditto stands in detail A and B already shows A, taking
  // B would make A show itself through B, and whatever descends through dittos would not come to
  // an end.
  if (Holds(detail, ZolViewObject::Find(this))) return false;
  if (ZolViewObject* const former = GetDetailObject()) RemoveLinkTo(former);
  AddLinkTo(detail);
  Assign(_detail, ZolBaseUnknown_WR(detail));
  // Comes last, since GetOwnTexts and DoUpdate read the detail from _detail.
  Update();
  return true;
}

HRESULT ZolDittoObject::GetDetail(const IID& iid, void** detail)
{
  ZOL_CHECK_PTR(detail, return E_INVALIDARG);
  *detail = nullptr;
  ZolViewObject* const shown = GetDetailObject();
  return shown ? shown->QueryInterface(iid, detail) : E_FAIL;
}

// Sets _detail directly, without the test and the changes of links that SetDetail makes; the base
// class is then told of the same replacement.
void ZolDittoObject::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  if (_detail == ZolBaseUnknown_WR(former)) _detail = target;
  ZolFeatureObject::OnTargetReplaced(former, target);
}

// Compares with the linked detail even if that is already deleted; GetDetailObject would give null
// by then and the detail would not be recognised.
bool ZolDittoObject::GoesWith(const ZolFeatureObject* target) const
{
  // With the detail it has nothing more to show.
  return target == GetLinkedDetail();
}

void ZolDittoObject::OnTargetDeleted(ZolFeatureObject* target)
{
  ZolFeatureObject::OnTargetDeleted(target);
  DoUpdate();
}

std::vector<ZolTextObject*> ZolDittoObject::GetTexts() const
{
  std::vector<ZolTextObject*> texts;
  for (int i = 1; i <= GetChildCount(); ++i)
    if (auto* const text = dynamic_cast<ZolTextObject*>(GetChild(i))) texts.push_back(text);
  return texts;
}

std::unordered_map<ZolFeatureObject*, ZolFeatureObject*> ZolDittoObject::GetOwnTexts() const
{
  std::unordered_map<ZolFeatureObject*, ZolFeatureObject*> texts;
  const ZolViewObject* const detail = GetDetailObject();
  for (int i = 1; detail && i <= GetChildCount(); ++i)
    if (ZolFeatureObject* const original = GetChild(i)->GetOriginal();
        original && original->GetParent() == detail && !original->IsDeleted())
      texts.emplace(original, GetChild(i));
  return texts;
}

HRESULT ZolDittoObject::DoUpdate()
{
  const auto own = GetOwnTexts();
  for (int i = GetChildCount(); i; --i)
    if (auto* const leader = dynamic_cast<ZolLeaderObject*>(GetChild(i)))
      leader->DoUpdate();
    else if (!own.contains(GetChild(i)->GetOriginal()))
      GetChild(i)->ZolFeatureObject::Delete();  // also what is like its original
  const ZolViewObject* const detail = GetDetailObject();
  for (int i = 1; detail && i <= detail->GetChildCount(); ++i)
    if (auto* const text = dynamic_cast<ZolTextObject*>(detail->GetChild(i)); text && !own.contains(text))
      ZolAddStandIn(*this, *text);
  return S_OK;
}

namespace {

/** The texts of dittos are drawn anew with those of the detail. */
class ZolDetailEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolDetailEvents);

public:
  void Receive(const ZolNotification& notification) override
  {
    ZolExtIModelEvents::Receive(notification);
    const auto* const event = dynamic_cast<const ZolModelEntityNotification*>(&notification);
    auto* changed = ZolSysDynamicCast<ZolFeatureObject>(event ? event->GetObject() : nullptr);
    while (changed && changed->GetParent() != GetImpl()) changed = changed->GetParent();
    if (!changed) return;
    for (ZolFeatureObject* standIn : changed->GetStandIns())
      if (!standIn->IsDeleted()) ZolDfsVisuEventsToolbox::DispatchModify(standIn);
  }
};

}  // namespace

ZOL_REGISTER(ZolDetailEvents, DataExtension, ZolIModelEvents, "ZolViewObject");
ZOL_TIE(ZolIModelEvents, ZolDetailEvents);

// ---- the place

ZolMathTransformation2D ZolDittoObject::GetPlacement() const
{
  const auto& t = _transformation;
  return {t[0], t[1], t[2], t[3], t[4], t[5]};
}

// The similarity is in coordinates of the view, so it is applied after the placement: doubling a
// ditto that is shifted by 10 gives a shift of 20. Texts follow through the placement, while
// leaders lie in the view and must be transformed one by one.
void ZolDittoObject::Transform(const ZolMathTransformation2D& similarity)
{
  double t[6];
  (similarity * GetPlacement()).GetCoef(t);
  SetTransformation(t);
  for (int i = 1; ZolLeaderObject* const leader = FindLeader(i); ++i) leader->Transform(similarity);
}

void ZolDittoObject::AdaptToSheet(double ratio, double turn)
{
  // In a mirror its texts turn the other way.
  ZolFeatureObject::AdaptToSheet(ratio, ZolIsMirror(GetPlacement()) ? -turn : turn);
}

HRESULT ZolDittoObject::GetTransformation(double t[6])
{
  ZOL_CHECK_PTR(t, return E_INVALIDARG);
  std::copy(_transformation.begin(), _transformation.end(), t);
  return S_OK;
}

HRESULT ZolDittoObject::SetTransformation(const double t[6])
{
  ZOL_CHECK_PTR(t, return E_INVALIDARG);
  const ZolMathTransformation2D wanted(t[0], t[1], t[2], t[3], t[4], t[5]);
  ZolMathTransformation2D inverse;
  // A placement that cannot be inverted is refused before anything is stored, for instance one
  // whose first four numbers are 0.
  if (wanted.Inverse(inverse)) return E_FAIL;
  std::array<ZolNumber, 6> transformation;
  std::copy_n(t, 6, transformation.begin());
  // The same numbers again count as success, but no follower is moved.
  if (!Assign(_transformation, transformation)) return S_OK;
  ZolMoveFollowers(*this);
  // The texts keep their coordinates in the detail and yet move in the view, so what follows them
  // has to be told separately.
  for (const ZolTextObject* const text : GetTexts()) ZolMoveFollowers(*text);
  return S_OK;
}

// Each call undoes one HoldEvents; without one outstanding it fails, which keeps the count from
// going below zero.
HRESULT ZolDittoObject::ReleaseEvents()
{
  if (!_holds) return E_FAIL;
  --_holds;
  return S_OK;
}

HRESULT ZolDittoObject::GetView(ZolIView_var& view)
{
  view = ZolViewObject::Find(this);
  return view ? S_OK : E_FAIL;
}

HRESULT ZolDittoObject::BuildPathFromView(ZolPathElement* path) { return ZolExtendPath(path, this); }
