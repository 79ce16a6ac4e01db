#include "ZolVisManager.h"

#include "ZolExtIVisu.h"
#include "ZolISpecObject.h"
#include "ZolModelEvents.h"

ZolVisManager* ZolVisManager::GetVisManager()
{
  static ZolVisManager manager;
  return &manager;
}

ZolIVisu_var ZolVisManager::FindVisu(ZolBaseUnknown* object, const IID& iid)
{
  void* found = nullptr;
  if (!object || FAILED(object->QueryInterface(iid, &found))) return nullptr;
  const ZolBaseUnknown_var face = ZolTake(static_cast<ZolBaseUnknown*>(found));
  return dynamic_cast<ZolIVisu*>(face.GetObject());
}

void ZolVisManager::OnModelEvent(const ZolNotification& notification)
{
  const auto* const event = dynamic_cast<const ZolModelEntityNotification*>(&notification);
  const ZolBaseUnknown_var object = event ? event->GetObject() : nullptr;
  if (!object) return;
  for (const IID& iid : std::vector(_interfaces)) {
    const ZolIVisu_var visu = FindVisu(object, iid);
    if (!visu) continue;
    if (event->IsAKindOf(ZolDelete::ClassName()))
      visu->UnreferenceRep();
    else if (event->IsAKindOf(ZolModifyRemoveRep::ClassName())) {
      if (ZolRep* const rep = visu->GiveRep()) rep->LeaveFathers();
    } else if (event->IsAKindOf(ZolModify::ClassName()) || event->IsAKindOf(ZolCreate::ClassName())) {
      Refresh(*visu, notification);
      Join(object, visu->GiveRep(), iid);
    }
  }
}

void ZolVisManager::Refresh(ZolIVisu& visu, const ZolNotification& notification)
{
  const unsigned int builds = ZolExtIVisu::GetBuildCount();
  const ZolVar<ZolRep> old = visu.GiveRep();
  if (!old || builds != ZolExtIVisu::GetBuildCount()) return;
  if (visu.ModifyRep(notification)) {
    old->Changed();
    return;
  }

  // Children that have extensions of their own, and no other place, move over to the new rep.
  std::vector<ZolVar<ZolRep>> members;
  if (auto* const bag = dynamic_cast<Zol2DBagRep*>(old.GetObject()))
    for (ZolRep* child : *bag->GetChildList())
      if (child->IsKept() && child->GetFatherCount() == 1) members.push_back(child);

  Zol2DRep* const place = new Zol2DRep;  // keeps the places of the old rep while the new one is built
  old->ReplaceBy(place);
  visu.UnreferenceRep();
  ZolRep* const rep = visu.GiveRep();
  if (rep) place->ReplaceBy(rep);
  place->Destroy();
  if (auto* const bag = dynamic_cast<Zol2DBagRep*>(rep))
    for (const ZolVar<ZolRep>& member : members)
      if (!member->GetFatherCount() && !member->IsDestroyed()) bag->AddChild(member);
}

void ZolVisManager::Join(ZolBaseUnknown* object, ZolRep* rep, const IID& iid)
{
  if (!rep || rep->IsShown()) return;
  const ZolISpecObject_var feature = object;
  const ZolIVisu_var father = feature ? FindVisu(ZolTake(feature->GetFather()), iid) : nullptr;
  auto* const bag = father ? dynamic_cast<Zol2DBagRep*>(father->GiveRep()) : nullptr;
  // Giving the father's rep may have built it, with this one in it.
  if (bag && !rep->IsShown()) bag->AddChild(rep);
}

void ZolVisManager::OnNewObject(ZolBaseUnknown* object) { _newObjects.push_back(object); }

void ZolVisManager::ShowNewObjects()
{
  for (const ZolBaseUnknown_WR& created : std::exchange(_newObjects, {})) {
    const ZolBaseUnknown_var object = created.Get();
    if (!object || object->IsNull()) continue;
    for (const IID& iid : std::vector(_interfaces))
      if (const ZolIVisu_var visu = FindVisu(object, iid)) Join(object, visu->GiveRep(), iid);
  }
}
