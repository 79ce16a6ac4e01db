/*
 * Holds a path of objects from the root at the front to the leaf at the back, where an element may
 * carry brothers beside it. Lookups by object start at the root, lookups by interface id at the
 * leaf, and the sub-path calls return new paths cut at the found element. The father and child
 * walks share one position that moves even on a const path, so two walks over the same path
 * disturb each other.
 */
#include "ZolPathElement.h"

#include <algorithm>

ZOL_REGISTER(ZolPathElement, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolGraphicPathElement, Implementation, ZolPathElement, "ZolNull");

ZolPathElement::ZolPathElement(ZolBaseUnknown* object)
{
  if (object) _elements.push_back({object, {}});
}

// Just the objects count: brothers and context are not compared. Paths of different length are
// unequal.
bool ZolPathElement::operator==(const ZolPathElement& other) const
{
  // The leaves first: paths of one drawing differ there.
  return std::equal(_elements.rbegin(), _elements.rend(), other._elements.rbegin(), other._elements.rend(),
                    [](const Element& a, const Element& b) { return a.object == b.object; });
}

int ZolPathElement::IsEqual(const ZolBaseUnknown* other) const
{
  const auto* const path = dynamic_cast<const ZolPathElement*>(other);
  return path && *this == *path;
}

// One null element makes the whole path null, while an empty path is not null.
int ZolPathElement::IsNull() const
{
  return std::any_of(_elements.begin(), _elements.end(),
                     [](const Element& element) { return element.object->IsNull() != 0; });
}

// Gives the place counted from the root, or -1. If an object occurs twice, the place nearer the
// root is found, and the methods that build on this act on that one.
int ZolPathElement::Locate(const ZolBaseUnknown* object) const
{
  if (!object) return -1;
  for (int i = 0; i < GetSize(); ++i)
    if (_elements[i].object->IsEqual(object)) return i;
  return -1;
}

void ZolPathElement::AddChildElement(ZolBaseUnknown* object)
{
  ZOL_ENSURE_PTR(object);
  _elements.push_back({object, {}});
}

void ZolPathElement::AddFatherElement(ZolBaseUnknown* object)
{
  ZOL_ENSURE_PTR(object);
  _elements.insert(_elements.begin(), {object, {}});
}

void ZolPathElement::AddBrotherElement(ZolBaseUnknown* brother, ZolBaseUnknown* of)
{
  const int place = Locate(of);
  ZOL_ENSURE_PTR(brother && place >= 0);
  _elements[place].brothers.push_back(brother);
}

void ZolPathElement::RemoveLeafElement()
{
  if (!_elements.empty()) _elements.pop_back();
}

void ZolPathElement::RemoveElement(ZolBaseUnknown* object)
{
  if (const int place = Locate(object); place >= 0) _elements.erase(_elements.begin() + place);
}

void ZolPathElement::Empty() { _elements.clear(); }

void ZolPathElement::Reverse() { std::reverse(_elements.begin(), _elements.end()); }

ZolBaseUnknown* ZolPathElement::NextFatherElement() const
{
  // The clamp first brings back a position that lies beyond a path shortened since. With three
  // elements, position 3 gives 2, the leaf; at 0 it gives -1, and the walk answers null from then
  // on.
  _position = std::max(std::min(_position, GetSize()) - 1, -1);
  return _position >= 0 ? _elements[_position].object.GetObject() : nullptr;
}

ZolBaseUnknown* ZolPathElement::NextChildElement() const
{
  // Stops one past the leaf, so that a following `NextFatherElement` begins with the leaf again.
  _position = std::min(_position + 1, GetSize());
  return _position < GetSize() ? _elements[_position].object.GetObject() : nullptr;
}

ZolBaseUnknown* ZolPathElement::GetLeafElement() const
{
  return _elements.empty() ? nullptr : _elements.back().object.GetObject();
}

HRESULT ZolPathElement::Search(const IID& iid, void** object) const
{
  ZOL_CHECK_PTR(object, return E_UNEXPECTED);
  *object = nullptr;
  ZolBaseUnknown* const found = FindElement(iid);
  // The found element comes without a reference; the query adds the one that the caller has to
  // release.
  return found ? found->QueryInterface(iid, object) : E_FAIL;
}

bool ZolPathElement::Answers(ZolBaseUnknown* object, const IID& iid)
{
  void* face = nullptr;
  if (FAILED(object->QueryInterface(iid, &face))) return false;
  // The query is just a test, so the reference it added is given back at once.
  static_cast<ZolBaseUnknown*>(face)->Release();
  return true;
}

// Answers the object itself and not its interface. The leaf comes first, then the leaf's brothers,
// then the elements above; brothers of those are passed over.
ZolBaseUnknown* ZolPathElement::FindElement(const IID& iid) const
{
  for (auto element = _elements.rbegin(); element != _elements.rend(); ++element) {
    if (Answers(element->object, iid)) return element->object;
    if (element != _elements.rbegin()) continue;
    for (const ZolBaseUnknown_var& brother : element->brothers)
      if (Answers(brother, iid)) return brother;
  }
  return nullptr;
}

int ZolPathElement::FindElement(ZolBaseUnknown* object) const { return Locate(object) >= 0; }

// The type may name a class or an interface: the class is tried first, then the name is looked up
// in the dictionary.
bool ZolPathElement::Answers(ZolBaseUnknown* object, const char* type)
{
  if (!object || !type) return false;
  if (object->IsAKindOf(type)) return true;
  IID iid;
  return SUCCEEDED(ZolInterfaceDictionary::GetIdFromName(type, iid)) && Answers(object, iid);
}

// Searches from the root, so the shortest matching path is returned. It keeps the brothers and the
// context; null when nothing matches.
ZolPathElement* ZolPathElement::GetSubPath(const char* name) const
{
  const auto found = std::find_if(_elements.begin(), _elements.end(),
                                  [name](const Element& element) { return Answers(element.object, name); });
  if (found == _elements.end()) return nullptr;
  auto* const path = new ZolPathElement;
  path->_elements.assign(_elements.begin(), found + 1);
  path->_context = _context;
  return path;
}

ZolPathElement* ZolPathElement::GetPathTo(ZolBaseUnknown* object) const
{
  const int place = Locate(object);
  if (place < 0) return nullptr;
  auto* const path = new ZolPathElement(*this);
  path->_elements.resize(place + 1);
  // The path is cut above its leaf, so the leaf's brothers move to the new leaf. From A, B, C with
  // X beside C, the path to B is A, B with X beside B.
  if (place + 1 < GetSize()) {
    const auto& pick = _elements.back().brothers;
    auto& brothers = path->_elements.back().brothers;
    brothers.insert(brothers.end(), pick.begin(), pick.end());
  }
  return path;
}

ZolPathElement* ZolPathElement::GetPathAbove(ZolBaseUnknown* object) const
{
  auto* const path = new ZolPathElement(*this);
  // The object itself is cut off too, so the path above the root is empty. An object that is not
  // in the path gives a copy of the whole.
  if (const int place = Locate(object); place >= 0) path->_elements.resize(place);
  return path;
}

ZolListValZolBaseUnknown_var* ZolPathElement::BrotherList(ZolBaseUnknown* of) const
{
  const int place = Locate(of);
  // Null means that the object is not in the path; one without brothers gives an empty list.
  if (place < 0) return nullptr;
  auto* const list = new ZolListValZolBaseUnknown_var;
  for (const ZolBaseUnknown_var& brother : _elements[place].brothers) list->Append(brother);
  return list;
}
