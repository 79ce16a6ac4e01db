/*
 * Turns a pick, a selection or a path handed in by a caller into the value of the agent. A
 * candidate passes PrecheckPath, then DecodePath, which cuts it to a wanted type, and last
 * TryToHold, which can still refuse it. Picks and TryValue go through Take one path at a time,
 * while an agent with TakesSeveral sends a whole selection through DecodeSO and holds it as one
 * list. The cut is steered by two lists of types, of which _ordered is tried before _types.
 */
#include "ZolPathElementAgent.h"

#include <algorithm>

#include "ZolEventDistribution.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolPathElementAgent, Implementation, ZolAcquisitionAgent, "ZolNull");
ZOL_REGISTER(ZolIndicatePathElement, Implementation, ZolPathElementAgent, "ZolNull");

ZolPathElementAgent::ZolPathElementAgent(const ZolString& name, const char* elementType,
                                         std::uint64_t behavior)
    : ZolAcquisitionAgent(name, behavior)
{
  // Null or an empty name adds no type, and DecodePath then lets whole paths through.
  if (elementType && *elementType) SetElementType(elementType);
}

// ---- wanted types

bool ZolPathElementAgent::Type::IsAnsweredBy(ZolBaseUnknown* object) const
{
  // A type is given either by name or by identifier; the empty name marks the second kind.
  return name.IsEmpty() ? ZolPathElement::Answers(object, id) : ZolPathElement::Answers(object, name.Text());
}

void ZolPathElementAgent::SetElementType(const char* type)
{
  ZOL_ENSURE_PTR(type);
  _ordered.clear();
  _types = {{type, {}}};
}

void ZolPathElementAgent::SetElementType(const IID& type)
{
  _ordered.clear();
  _types = {{"", type}};
}

void ZolPathElementAgent::AddElementType(const char* type)
{
  ZOL_ENSURE_PTR(type);
  _types.push_back({type, {}});
}

void ZolPathElementAgent::AddElementType(const IID& type) { _types.push_back({"", type}); }

void ZolPathElementAgent::SetOrderedElementType(const char* type)
{
  ZOL_ENSURE_PTR(type);
  _types.clear();
  _ordered = {{type, {}}};
}

void ZolPathElementAgent::AddOrderedElementType(const char* type)
{
  ZOL_ENSURE_PTR(type);
  _ordered.push_back({type, {}});
}

// Counts through the ordered types first, then through the others. With two ordered types and
// three others, 2 gives _ordered[1] and 3 gives _types[0].
const char* ZolPathElementAgent::GetElementType(int i) const
{
  if (i < 1 || i > GetElementTypeSize()) return nullptr;
  const int ordered = static_cast<int>(_ordered.size());
  return i <= ordered ? _ordered[i - 1].name.Text() : _types[i - 1 - ordered].name.Text();
}

// ---- value

ZolPathElement* ZolPathElementAgent::GetValue() const
{
  ZolSO* const list = GetHeld().list;
  ZolBaseUnknown* const value = list ? (*list)[list->GetSize() - 1] : GetHeld().value.GetObject();
  return dynamic_cast<ZolPathElement*>(value);
}

void ZolPathElementAgent::SetValue(ZolPathElement* path)
{
  // An agent with TakesSeveral holds a list even for a single path, and an empty one for null.
  ZolVar<ZolSO> list;
  if (GetBehavior() & TakesSeveral) {
    list = ZolTake(new ZolSO);
    if (path) list->AddElement(path);
  }
  Hold({path, list});
}

ZolSO* ZolPathElementAgent::GetListOfValues()
{
  // A value held without a list gets one on first demand, so that callers of such agents can work
  // with the list alone.
  if (!GetHeld().list && (GetBehavior() & TakesSeveral)) SetValue(GetValue());
  return GetHeld().list;
}

void ZolPathElementAgent::SetListOfValues(ZolSO* list)
{
  // The agent holds a set of its own, so elements that the caller adds to his set later do not
  // reach it.
  Hold({nullptr, list ? ZolTake(new ZolSO(*list)) : nullptr});
}

unsigned char ZolPathElementAgent::TryValue(ZolPathElement* path) { return path && Take(path, nullptr); }

// ---- picks

ZolPathElement* ZolPathElementAgent::PrecheckPath(ZolPathElement* path)
{
  // Take releases what this returns, so the unchanged path needs a reference of its own.
  if (path) path->AddRef();
  return path;
}

// Each ordered type searches the whole path before the next one gets its turn, so the order counts
// more than the depth. On sheet, view, line with the ordered types view and line, the result ends
// at the view. The plain types are tried together afterwards, and there the deepest element that
// answers one of them wins.
ZolPathElement* ZolPathElementAgent::DecodePath(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return nullptr);
  if (!GetElementTypeSize()) return path->AddRef(), path;

  const auto findDeepest = [path](auto isWanted) -> ZolBaseUnknown* {
    // The walk position is kept in the path and stays where the last search stopped, so each
    // search must set it anew.
    path->InitToLeafElement();
    while (ZolBaseUnknown* const element = path->NextFatherElement())
      if (isWanted(element)) return element;
    return nullptr;
  };
  for (const Type& type : _ordered)
    if (ZolBaseUnknown* const found =
            findDeepest([&type](auto* element) { return type.IsAnsweredBy(element); }))
      return path->GetPathTo(found);
  ZolBaseUnknown* const found = findDeepest([this](auto* element) {
    return std::any_of(_types.begin(), _types.end(),
                       [element](const Type& type) { return type.IsAnsweredBy(element); });
  });
  return found ? path->GetPathTo(found) : nullptr;
}

// Entries that are no paths, or that hold no wanted type, are left out. The result may therefore
// be shorter than the set, or empty, but is null only for a null set.
ZolSO* ZolPathElementAgent::DecodeSO(ZolSO* set)
{
  ZOL_CHECK_PTR(set, return nullptr);
  auto* const decoded = new ZolSO;
  for (int i = 0; i < set->GetSize(); ++i)
    if (auto* const path = dynamic_cast<ZolPathElement*>((*set)[i]))
      if (const ZolVar<ZolPathElement> cut = ZolTake(DecodePath(path))) decoded->AddElement(cut);
  return decoded;
}

ZolBaseUnknown* ZolPathElementAgent::DecodeNotification(ZolCommand* from, ZolNotification* notification)
{
  ZOL_CHECK_PTR(from && notification, return nullptr);
  // What the cursor leaves is no candidate any more.
  if (notification->IsAKindOf(ZolEndPreactivate::ClassName())) return nullptr;
  const ZolVar<ZolPathElement> path = ZolEventDistribution::Ask<ZolPathElement>(from, notification);
  return path && Take(path, notification) ? GetValue() : nullptr;
}

bool ZolPathElementAgent::Take(ZolPathElement* path, ZolNotification* event)
{
  const ZolVar<ZolPathElement> checked = ZolTake(PrecheckPath(path));
  // ZolTake takes over the new references that both steps return, so overrides must return one
  // too, even for the path they were given.
  const ZolVar<ZolPathElement> cut = checked ? ZolTake(DecodePath(checked)) : nullptr;
  if (!cut) return false;
  ZolVar<ZolSO> list;
  if (GetBehavior() & TakesSeveral) {
    list = ZolTake(new ZolSO);
    list->AddElement(cut);
  }
  return TryToHold({cut, list}, event);
}

bool ZolPathElementAgent::TakeSelection(ZolSO* selection)
{
  const ZolVar<ZolSO> checked = ZolTake(new ZolSO);
  for (int i = 0; i < selection->GetSize(); ++i) {
    const auto* const selected = dynamic_cast<const ZolPathElement*>((*selection)[i]);
    if (!selected) continue;
    // The context is set on a copy, because the path in the selection would otherwise be marked as
    // well.
    const ZolVar<ZolPathElement> path = ZolTake(selected->Clone());
    path->SetInteractiveContext(4);
    // With TakesSeveral the paths are only gathered here and judged together below. Otherwise the
    // first path that Take accepts becomes the value and the rest is not looked at.
    if (GetBehavior() & TakesSeveral) {
      if (const ZolVar<ZolPathElement> accepted = ZolTake(PrecheckPath(path))) checked->AddElement(accepted);
    } else if (Take(path, nullptr)) {
      // Take keeps the value without valuing the agent, so this has to follow.
      SetValuationState(Valued);
      return true;
    }
  }
  // An agent for one element gets here only when no path was accepted; its set is still empty, and
  // the answer is false.
  const ZolVar<ZolSO> list = checked->GetSize() ? ZolTake(DecodeSO(checked)) : nullptr;
  if (!list || !list->GetSize() || !TryToHold({nullptr, list}, nullptr)) return false;
  SetValuationState(Valued);
  return true;
}
