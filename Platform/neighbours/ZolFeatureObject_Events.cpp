#include "ZolFeatureObject.h"
#include "ZolIModelEvents.h"
#include "ZolIVisProperties.h"
#include "ZolJournal.h"
#include "ZolModelEvents.h"
#include "ZolPathElement.h"

void ZolFeatureObject::Change(std::shared_ptr<ZolChange> change)
{
  // Read before the move, which leaves `change` empty.
  const void* const field = change->GetSubject();
  ZolJournal::Record(this, std::move(change));
  if (_links) NoteChange(GetFollowedPart(field));
}

void ZolFeatureObject::Touch()
{
  // Restores nothing; its entry in the journal is enough for the object to hear of an undo.
  class Nothing : public ZolChange {
    void Undo() override {}
    void Redo() override {}
    const void* GetSubject() const override { return this; }
    bool IsBack() const override { return true; }
  };
  Change(std::make_shared<Nothing>());
}

void ZolFeatureObject::OnRestored() { SendEvent(); }

HRESULT ZolFeatureObject::UpdateState()
{
  const HRESULT result = ZolFeatureObject::Update();
  SendEvent();
  // The list is a copy, so a source may change its links meanwhile; one with two links is told
  // twice.
  for (ZolFeatureObject* source : GetLinkSources())
    if (!source->IsDeleted()) source->OnTargetUpdated();
  return result;
}

void ZolFeatureObject::SendEvent()
{
  ZolIModelEvents_var events = this;
  if (!events) return;
  if (IsDeleted())
    events->Dispatch(ZolDelete(this, ZolBaseUnknown::ClassId()));
  else
    events->Dispatch(ZolModify(this, ZolBaseUnknown::ClassId()));
}

static void TellRestored(ZolBaseUnknown* object)
{
  auto* const feature = dynamic_cast<ZolFeatureObject*>(object->GetImpl());
  if (!feature) return;
  feature->FollowRestored();
  feature->OnRestored();
}

static void TellGraphicsChanged(ZolBaseUnknown* object)
{
  if (auto* const feature = dynamic_cast<ZolFeatureObject*>(object)) feature->OnGraphicsChanged();
}

[[maybe_unused]] static const bool s_hooked =
    (ZolJournal::SetRestoredHook(&TellRestored), ZolExtIVisProperties::SetChangedHook(&TellGraphicsChanged),
     true);

HRESULT ZolFeatureObject::ExtractPathElement(ZolPathElement* contextPath, ZolPathElement** path)
{
  ZOL_CHECK_PTR(contextPath && path, return E_UNEXPECTED);
  *path = nullptr;
  if (IsDeleted()) return E_FAIL;

  contextPath->InitToLeafElement();
  const ZolFeatureObject* ancestor = nullptr;
  while (ZolBaseUnknown* element = contextPath->NextFatherElement()) {
    ancestor = dynamic_cast<ZolFeatureObject*>(element->GetImpl());
    if (ancestor && IsUnder(ancestor)) break;
    // Without this, an element that does not hold the object would pass for the ancestor when the
    // path runs out.
    ancestor = nullptr;
  }
  if (!ancestor) return E_FAIL;

  ZolPathElement* const found = new ZolPathElement;
  contextPath->InitToTopElement();
  while (ZolBaseUnknown* element = contextPath->NextChildElement()) {
    found->AddChildElement(element);
    if (element->GetImpl() == ancestor) break;
  }
  std::vector<ZolFeatureObject*> below;
  // Collected upwards, added downwards: with a father B under the ancestor, `below` is {this, B}
  // and the path gets B, then this.
  for (ZolFeatureObject* level = this; level != ancestor; level = level->_father) below.push_back(level);
  for (auto level = below.rbegin(); level != below.rend(); ++level) found->AddChildElement(*level);
  *path = found;
  return S_OK;
}
