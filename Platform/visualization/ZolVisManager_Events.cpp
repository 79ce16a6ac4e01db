// How the reps of model objects follow their events.

#include <algorithm>

#include "Zol3DReps.h"
#include "ZolExtIVisu.h"
#include "ZolISO.h"
#include "ZolISpecObject.h"
#include "ZolManipulator.h"
#include "ZolModelEvents.h"
#include "ZolVisManager.h"

/** What is deleted, maybe with what holds it, is not shown again, whoever speaks of it. Whatever was deleted around it
 * loses its rep, too: kept, it would come back without this one. */
static void Forget(ZolBaseUnknown_var object, const IID& iid)
{
  do {
    if (const ZolIVisu_var visu = ZolVisManager::FindVisu(object, iid)) visu->UnreferenceRep();
    const ZolISpecObject_var feature = object;
    object = feature ? ZolTake(feature->GetFather()) : nullptr;
  } while (object && object->IsNull());
}

void ZolVisManager::OnModelEvent(const ZolNotification& notification)
{
  const auto* const event = dynamic_cast<const ZolModelEntityNotification*>(&notification);
  const ZolBaseUnknown_var object = event ? event->GetObject() : nullptr;
  if (!object) return;

  if (const auto* const link = dynamic_cast<const ZolAddManipulatorOnPath*>(event)) {
    ZolRep* const rep = BuildRep(object, link->GetInterface());
    if (!rep || !link->GetManipulator()) return;
    event->IsAKindOf(ZolRemoveManipulatorOnPath::ClassName())
        ? link->GetManipulator()->RemoveRepToManipulate(rep)
        : link->GetManipulator()->AddRepToManipulate(rep);
    return;
  }

  const auto* const addition = dynamic_cast<const ZolQeiModifyAddChild*>(event);
  const auto* const pickability = dynamic_cast<const ZolModifyPickAttribut*>(event);
  for (const IID& iid : std::vector(_interfaces)) {
    if (addition) {
      Join(addition->GetChild(), BuildRep(addition->GetChild(), iid), iid);
      continue;
    }
    const ZolIVisu_var visu = FindVisu(object, iid);
    if (!visu) continue;
    if (event->IsAKindOf(ZolDelete::ClassName()) || object->IsNull()) {
      Forget(object, iid);
    } else if (event->IsAKindOf(ZolModifyRemoveRep::ClassName())) {
      if (ZolRep* const rep = visu->GiveRep()) rep->LeaveFathers();
    } else if (event->IsAKindOf(ZolModify::ClassName()) || event->IsAKindOf(ZolCreate::ClassName())) {
      Refresh(*visu, notification, iid);
      ZolRep* const rep = visu->GiveRep();
      Join(object, rep, iid);
      if (rep && pickability) rep->SetPickMode(!pickability->GetPick());
    }
  }
  for (ZolISO* set : std::vector(_interactiveSets)) {
    if (set->Holds(object)) set->OnModelEvent(notification);
    if (event->IsAKindOf(ZolModifyPositionMatrix::ClassName())) set->OnViewMoved();
  }
}

void ZolVisManager::Refresh(ZolIVisu& visu, const ZolNotification& notification, const IID& iid)
{
  const unsigned int builds = ZolExtIVisu::GetBuildCount();
  ZolVar<ZolRep> old = visu.GiveRep();
  if (!old || builds != ZolExtIVisu::GetBuildCount()) return;
  if (visu.ModifyRep(notification)) {
    old->Changed();
    return;
  }
  old = visu.GiveRep();  // what follows the element may have had it drawn anew meanwhile
  if (!old) return;

  // Children with extensions of their own survive the old rep. Those that the new one does not hold may belong to it
  // still, or to another father.
  std::vector<ZolVar<ZolRep>> members;
  if (auto* const bag = dynamic_cast<Zol2DBagRep*>(old.GetObject()))
    for (ZolRep* child : *bag->GetChildList())
      if (const ZolBaseUnknown_var shown = child->GetIdentificator().GetObject();
          child->IsKept() && child->GetFatherCount() == 1 && !(shown && shown->IsNull()))
        members.push_back(child);

  Zol2DRep* const place = new Zol2DRep;  // keeps the places of the old rep while the new one is built
  old->ReplaceBy(place);
  visu.UnreferenceRep();
  ZolRep* const rep = visu.GiveRep();
  if (rep) place->ReplaceBy(rep);
  place->Destroy();
  for (const ZolVar<ZolRep>& member : members)
    if (!member->IsDestroyed()) Join(member->GetIdentificator().GetObject(), member, iid);
}

void ZolVisManager::Join(ZolBaseUnknown* object, ZolRep* rep, const IID& iid)
{
  if (!rep || rep->IsShown()) return;
  for (ZolISO* set : _interactiveSets)
    if (set->Show(object, rep)) return;
  for (const Attachment& attachment : _attachments)
    if (attachment.iid == iid && attachment.root->GetLeafElement() == object)
      ZolAddToBag(attachment.holder, rep);
  // Some features only group others and show nothing themselves.
  const ZolVar<ZolRep> alive(rep);
  ZolISpecObject_var level = object;
  while (!rep->IsShown() && !rep->IsDestroyed() && level) {
    level = ZolTake(level->GetFather());
    ZolRep* const bag = BuildRep(level, iid);
    // Building the father's rep may have put this one into it, or a new one for the same object. What has no rep of its
    // own gives that of its father.
    if (bag && bag != rep && !rep->IsDestroyed() && !rep->IsShown()) ZolAddToBag(bag, rep);
  }
}

/** A feature that has moved is seen in the rep of its father alone, or of the next one above that has a rep. */
static void LeaveFormerFather(ZolRep& rep, const IID& iid)
{
  const ZolISpecObject_var shown = rep.GetIdentificator().GetObject();
  if (!shown) return;
  ZolISpecObject_var father = ZolTake(shown->GetFather());
  while (father && !ZolVisManager::FindVisu(father, iid)) father = ZolTake(father->GetFather());
  for (int i = rep.GetFatherCount(); i > 0; --i) {
    auto* const bag = dynamic_cast<Zol2DBagRep*>(rep.GetFather(i));
    const ZolISpecObject_var holder = bag ? bag->GetIdentificator().GetObject() : nullptr;
    if (holder && holder != father) bag->RemoveChild(&rep);
  }
}

void ZolVisManager::ShowNewObjects()
{
  for (const NewObject& created : std::exchange(_newObjects, {})) {
    const ZolBaseUnknown_var object = created.object.Get(), brother = created.brother.Get();
    if (!object) continue;
    for (const IID& iid : std::vector(_interfaces)) {
      if (object->IsNull()) {  // deleted since, maybe with its new father: it is not seen at its former place
        Forget(object, iid);
        continue;
      }
      ZolRep* const rep = BuildRep(object, iid);
      if (!rep) continue;
      LeaveFormerFather(*rep, iid);
      Join(object, rep, iid);
      if (const ZolRep* const other = brother && !brother->IsNull() ? BuildRep(brother, iid) : nullptr)
        rep->PutBeside(other, created.side);
    }
  }
}
