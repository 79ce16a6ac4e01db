#include "ZolDittoObject.h"

#include <algorithm>
#include <unordered_set>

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
#include "ZolIDrwText.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolISktEventsHolder.h"
#include "ZolIView.h"
#include "ZolJournal.h"
#include "ZolModelEvents.h"
#include "ZolPathFromView.h"
#include "ZolShownView.h"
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
    points.Append(Ditto().GetPlacement() * ZolMathPoint2D());
    return S_OK;
  }
  ZolMathTransformation2D GetMarkupPlacement() override { return Ditto().GetPlacement(); }

private:
  const ZolDittoObject& Ditto() const { return *ZolDittoObject::Find(GetImpl()); }
};
ZOL_REGISTER(ZolDittoMarkup, CodeExtension, ZolIDrwMarkupable, "ZolDittoObject");
ZOL_BOA(ZolIDrwMarkupable, ZolDittoMarkup);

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

bool ZolDittoObject::Holds(const ZolViewObject* detail, const ZolViewObject* inner)
{
  return detail && inner && (detail == inner || ZolIsViewShownIn(*detail, inner));
}

bool ZolDittoObject::SetDetail(ZolViewObject* detail)
{
  ZOL_CHECK_PTR(detail, return false);
  if (Holds(detail, ZolViewObject::Find(this))) return false;
  if (ZolViewObject* const former = GetDetailObject()) RemoveLinkTo(former);
  AddLinkTo(detail);
  Assign(_detail, ZolBaseUnknown_WR(detail));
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

void ZolDittoObject::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  if (_detail == ZolBaseUnknown_WR(former)) _detail = target;
  ZolFeatureObject::OnTargetReplaced(former, target);
}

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

std::unordered_map<ZolFeatureObject*, ZolFeatureObject*> ZolDittoObject::GetOwnTexts() const
{
  // Each own text is linked to the one for which it stands.
  std::unordered_map<ZolFeatureObject*, ZolFeatureObject*> texts;
  const ZolViewObject* const detail = GetDetailObject();
  for (int i = 1; detail && i <= GetChildCount(); ++i)
    for (ZolFeatureObject* target : GetChild(i)->GetLinkTargets())
      if (target->GetParent() == detail && !target->IsDeleted()) texts.emplace(target, GetChild(i));
  return texts;
}

HRESULT ZolDittoObject::DoUpdate()
{
  const auto present = GetOwnTexts();
  std::unordered_set<ZolFeatureObject*> kept;
  for (const auto& [source, own] : present) kept.insert(own);
  for (int i = GetChildCount(); i; --i)
    if (auto* const leader = dynamic_cast<ZolLeaderObject*>(GetChild(i)))
      leader->DoUpdate();
    else if (!kept.contains(GetChild(i)))
      GetChild(i)->Delete();
  const ZolViewObject* const detail = GetDetailObject();
  std::unordered_map<const ZolFeatureObject*, Followed> followed;
  for (int i = 1; detail && i <= detail->GetChildCount(); ++i) {
    auto* const source = dynamic_cast<ZolTextObject*>(detail->GetChild(i));
    if (!source) continue;
    followed.emplace(source, *source);
    if (const auto own = present.find(source); own != present.end()) {
      Follow(*source, *static_cast<ZolTextObject*>(own->second));
      continue;
    }
    const auto own = ZolTake(source->Clone());
    AddChild(own);
    own->AddLinkTo(source);
  }
  Assign(_followed, followed);
  return S_OK;
}

ZolDittoObject::Followed::Followed(ZolTextObject& text) : look(text.GetLook()), place(text.GetPlace())
{
  text.GetContent(content);
  for (int i = 1; const ZolLeaderObject* const leader = text.FindLeader(i); ++i)
    leaders.push_back(leader->GetShape());
}

/** Leaders that a text has only here stay. */
static void FollowLeaders(ZolTextObject& source, ZolTextObject& own,
                          const std::vector<ZolLeaderObject::Shape>& before)
{
  std::vector<ZolLeaderObject*> followers;
  for (const ZolLeaderObject::Shape& shape : before) {
    int i = 1;
    while (own.FindLeader(i) && own.FindLeader(i)->GetShape().points != shape.points) ++i;
    followers.push_back(own.FindLeader(i));
  }
  const int count = source.GetNumberOfLeaders(), former = static_cast<int>(before.size());
  for (int i = 0; i < former; ++i)
    if (followers[i] && i < count)
      followers[i]->FollowShape(before[i], source.FindLeader(i + 1)->GetShape());
    else if (followers[i])
      followers[i]->Delete();
  for (int i = former; i < count; ++i) own.AddChild(ZolTake(source.FindLeader(i + 1)->Clone()));
}

void ZolDittoObject::Follow(ZolTextObject& source, ZolTextObject& own)
{
  const unsigned changes = ZolJournal::GetChangeCount();
  const Followed now(source), shown(own);
  const auto known = _followed.find(&source);
  const Followed& before = known == _followed.end() ? now : known->second;
  if (shown.content == before.content) own.SetContent(now.content);
  if (shown.look == before.look) own.TakeLook(source);
  if (shown.place == before.place) own.SetPlace(now.place);
  FollowLeaders(source, own, before.leaders);
  if (ZolJournal::GetChangeCount() != changes) ZolDfsVisuEventsToolbox::DispatchModify(&own);
}

void ZolDittoObject::Follow(ZolTextObject& source)
{
  const std::vector<ZolFeatureObject*> linked = source.GetLinkSources();
  const auto own = std::ranges::find_if(linked, [this](const ZolFeatureObject* text) {
    return text->GetParent() == this && !text->IsDeleted();
  });
  if (own == linked.end()) return (void)Update();  // it has come or gone
  ZolJournal::ChangeEvenLocked([&] { Follow(source, *static_cast<ZolTextObject*>(*own)); });
  const Followed now(source);
  const auto known = _followed.find(&source);
  if (known != _followed.end() && known->second == now) return;
  auto followed = _followed;
  followed.insert_or_assign(&source, now);
  ZolJournal::ChangeEvenLocked([&] { Assign(_followed, followed); });
}

namespace {

/** Dittos follow the texts of their detail. */
class ZolDetailEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolDetailEvents);

public:
  void Receive(const ZolNotification& notification) override
  {
    ZolExtIModelEvents::Receive(notification);
    if (!ZolJournal::IsRecording()) return;  // an undo brings back both
    const auto* const event = dynamic_cast<const ZolModelEntityNotification*>(&notification);
    auto* changed = ZolSysDynamicCast<ZolFeatureObject>(event ? event->GetObject() : nullptr);
    while (changed && changed->GetParent() != GetImpl()) changed = changed->GetParent();
    auto* const text = dynamic_cast<ZolTextObject*>(changed);
    if (!text) return;
    for (ZolFeatureObject* source : ZolSysDynamicCast<ZolFeatureObject>(GetImpl())->GetLinkSources())
      if (ZolDittoObject* const ditto = ZolDittoObject::Find(source); ditto && !ditto->IsDeleted())
        ditto->Follow(*text);
  }
};

/** A text that is deleted in a ditto alone is that of the detail again. */
class ZolDittoEvents : public ZolExtIModelEvents {
  ZOL_CLASS(ZolDittoEvents);

public:
  void Receive(const ZolNotification& notification) override
  {
    ZolExtIModelEvents::Receive(notification);
    const auto* const event = dynamic_cast<const ZolDelete*>(&notification);
    const auto* const own = ZolSysDynamicCast<ZolTextObject>(event ? event->GetObject() : nullptr);
    if (!own || !ZolJournal::IsRecording()) return;
    ZolDittoObject& ditto = *ZolDittoObject::Find(GetImpl());
    for (const ZolFeatureObject* source : own->GetLinkTargets())
      if (source->GetParent() == ditto.GetDetailObject() && !source->IsDeleted()) return (void)ditto.Update();
  }
};

}  // namespace

ZOL_REGISTER(ZolDetailEvents, DataExtension, ZolIModelEvents, "ZolViewObject");
ZOL_TIE(ZolIModelEvents, ZolDetailEvents);
ZOL_REGISTER(ZolDittoEvents, DataExtension, ZolIModelEvents, "ZolDittoObject");
ZOL_TIE(ZolIModelEvents, ZolDittoEvents);

// ---- the place

ZolMathTransformation2D ZolDittoObject::GetPlacement() const
{
  const auto& t = _transformation;
  return {t[0], t[1], t[2], t[3], t[4], t[5]};
}

void ZolDittoObject::Transform(const ZolMathTransformation2D& similarity)
{
  double t[6];
  (similarity * GetPlacement()).GetCoef(t);
  SetTransformation(t);
  for (int i = 1; ZolLeaderObject* const leader = FindLeader(i); ++i) leader->Transform(similarity);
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
  if (wanted.Inverse(inverse)) return E_FAIL;
  std::array<ZolNumber, 6> transformation;
  std::copy_n(t, 6, transformation.begin());
  if (Assign(_transformation, transformation)) ZolMoveFollowers(*this);
  return S_OK;
}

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
