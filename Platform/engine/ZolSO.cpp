/*
 * Implements ordered sets without equal elements and, on top of them, selection sets that tell
 * listeners what entered and what left. Each element is stored with the object it leads to, which
 * makes most lookups cheap. A selection set collects its changes in _change, repeats them in its
 * follower and sends them in DispatchChange. Adding or removing gives a set a new number from a
 * counter shared by all sets, and RemoveDeleted uses it to skip needless scans.
 */
#include "ZolSO.h"

#include <algorithm>

#include "ZolJournal.h"
#include "ZolPathElement.h"

ZOL_REGISTER(ZolSO, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolCSOChangeNotification, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolHSO, Implementation, ZolSO, "ZolNull");
ZOL_REGISTER(ZolPSO, Implementation, ZolSO, "ZolNull");
ZOL_REGISTER(ZolCSO, Implementation, ZolSO, "ZolNull");
ZOL_REGISTER(ZolSDO, Implementation, ZolSO, "ZolNull");

unsigned ZolSO::s_lastVersion = 0;

static const ZolBaseUnknown* GetObjectOf(const ZolBaseUnknown* element)
{
  const auto* const path = dynamic_cast<const ZolPathElement*>(element);
  const ZolBaseUnknown* const object = path ? path->GetLeafElement() : element;
  return object ? object->GetImpl() : nullptr;
}

ZolBaseUnknown* ZolSO::operator[](int index) const
{
  return index >= 0 && index < GetSize() ? _elements[index].element.GetObject() : nullptr;
}

std::vector<ZolVar<ZolPathElement>> ZolSO::GetPaths() const
{
  std::vector<ZolVar<ZolPathElement>> paths;
  for (const Element& known : _elements)
    if (auto* const path = dynamic_cast<ZolPathElement*>(known.element.GetObject())) paths.emplace_back(path);
  return paths;
}

int ZolSO::Locate(ZolBaseUnknown* element) const
{
  if (!element) return -1;
  const ZolBaseUnknown* const object = GetObjectOf(element);
  // Equal elements lead to the same object, so an unknown object settles the matter without a
  // single IsEqual.
  if (!_objects.contains(object)) return -1;
  const auto isIt = [&](const Element& known) {
    return known.object == object && known.element->IsEqual(element);
  };
  // From both ends, where a set that is emptied loses its elements.
  for (int first = 0, last = GetSize() - 1; first <= last; ++first, --last) {
    // With five elements the places are tried in the order 4, 0, 3, 1, 2.
    if (isIt(_elements[last])) return last;
    if (isIt(_elements[first])) return first;
  }
  return -1;
}

int ZolSO::AddElement(ZolBaseUnknown* element, int)
{
  ZOL_CHECK_PTR(element, return 0);
  if (Locate(element) >= 0) return 0;
  Append(element);
  return 1;
}

void ZolSO::Append(ZolBaseUnknown* element)
{
  _elements.push_back({element, GetObjectOf(element)});
  _objects.insert(_elements.back().object);
  _version = ++s_lastVersion;
}

int ZolSO::RemoveElement(ZolBaseUnknown* element, int)
{
  const int place = Locate(element);
  if (place < 0) return 0;
  // Released last: the element's destructor may look at this set.
  const Element removed = _elements[place];
  _elements.erase(_elements.begin() + place);
  // By iterator: erasing by value would also drop the entries of other paths that lead to the same
  // object.
  _objects.erase(_objects.find(removed.object));
  _version = ++s_lastVersion;
  // Keeps the iteration in step. With _next at 3, removing place 1 moves the element that is due
  // from 3 to 2.
  if (place < _next) --_next;
  return 1;
}

void ZolSO::Empty(int)
{
  // Held until the end of the method, so that the elements are released when the members are
  // already reset.
  const auto removed = std::exchange(_elements, {});
  _objects.clear();
  _next = 0;
  _version = 0;
}

void ZolSO::AddSO(ZolSO* other, int notify)
{
  ZOL_ENSURE_PTR(other);
  for (int i = 0; i < other->GetSize(); ++i) AddElement((*other)[i], notify);
}

int ZolSelectionSet::AddElement(ZolBaseUnknown* element, int notify)
{
  if (!ZolSO::AddElement(element)) return 0;
  // An element that left and comes back before the dispatch cancels out, and listeners hear of
  // neither.
  if (!_change.GetRemovedElements()->RemoveElement(element)) _change.GetAddedElements()->AddElement(element);
  if (_follower) _follower->AddElement(element, 0);
  if (notify) DispatchChange();
  return 1;
}

int ZolSelectionSet::RemoveElement(ZolBaseUnknown* element, int notify)
{
  // The set's own element, not the equal one given, goes on to the notification and the follower.
  // The reference keeps it alive once the set has let go of it. An absent one gives place -1 and
  // so null.
  const ZolBaseUnknown_var removed = (*this)[Locate(element)];
  if (!removed) return 0;
  ZolSO::RemoveElement(removed);
  if (!_change.GetAddedElements()->RemoveElement(removed)) _change.GetRemovedElements()->AddElement(removed);
  if (_follower) _follower->RemoveElement(removed, 0);
  if (notify) DispatchChange();
  return 1;
}

void ZolSelectionSet::Empty(int notify)
{
  while (GetSize()) RemoveElement((*this)[GetSize() - 1], 0);
  if (notify) DispatchChange();
}

void ZolSelectionSet::AddSO(ZolSO* other, int notify)
{
  ZOL_ENSURE_PTR(other);
  const ZolSO given = *other;  // `other` may be this set or its follower
  Empty(0);
  // Elements that were in the set before cancel out in _change, so that listeners get only the
  // difference.
  for (int i = 0; i < given.GetSize(); ++i) AddElement(given[i], 0);
  if (notify) DispatchChange();
}

void ZolSelectionSet::DispatchChange()
{
  if (_follower) _follower->DispatchChange();
  // Taken out before the callbacks run, so that changes they make are collected for a later
  // dispatch.
  ZolCSOChangeNotification change = std::exchange(_change, {});
  if (change.GetAddedElements()->GetSize() || change.GetRemovedElements()->GetSize())
    _callbacks.DispatchCallbacks(&change, this);
}

bool ZolSelectionSet::RemoveDeleted()
{
  const std::pair now(GetVersion(), ZolJournal::GetChangeCount());
  // Unchanged versions of set and model mean that nothing can have been deleted since the last
  // look.
  if (std::exchange(_lookedAt, now) == now) return false;
  const int before = GetSize();
  for (int i = before - 1; i >= 0; --i)
    if ((*this)[i]->IsNull()) RemoveElement((*this)[i], 0);
  if (GetSize() == before) return false;
  DispatchChange();
  return true;
}
