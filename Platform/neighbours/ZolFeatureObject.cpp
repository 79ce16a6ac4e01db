/*
 * Keeps feature objects in a tree with links across it, and makes their changes known to the
 * journal for undo. A father holds a reference to each child that stands in it; a deleted child
 * holds one to its father instead, so that undo finds the father alive. A link is listed at both
 * its ends, and an object may stand for one of its targets and follow its changes. MoveTo,
 * AddLinkTo and RemoveLinkTo do the bare work through StandAt, AddLink and RemoveLink and then
 * report a change, whose undo and redo call the same bare methods.
 */
#include "ZolFeatureObject.h"

#include <algorithm>
#include <deque>
#include <map>
#include <optional>
#include <string_view>
#include <unordered_map>

#include "ZolIAlias.h"
#include "ZolIBuildPath.h"
#include "ZolIDftLinkableObject.h"
#include "ZolIIcon.h"
#include "ZolILinkableObject.h"
#include "ZolIView.h"
#include "ZolIVisProperties.h"
#include "ZolJournal.h"
#include "ZolNeighboursDriver.h"
#include "ZolVisManager.h"

ZOL_REGISTER(ZolFeatureObject, Implementation, ZolISpecObject, "ZolNull");
ZOL_TIE(ZolIBuildPath, ZolFeatureObject);
ZOL_TIE(ZolIIcon, ZolFeatureObject);
ZOL_TIE(ZolILinkableObject, ZolFeatureObject);
ZOL_TIE(ZolIDftLinkableObject, ZolFeatureObject);

ZOL_TIE_WHEN(ZolIAlias, ZolFeatureObject, ZolFeatureObject::HasAlias);

/** What all objects of one class and component name share. */
struct ZolFeatureObject::Type {
  ZolString name;
  ZolMetaClass* ownClass;  // null until the first object is asked
  // Null as long as ownClass is.
  ZolMetaClass* metaObject;
  int family;  // of default names: the balloons of two types are numbered together

  static const Type* Find(const ZolString& name, ZolMetaClass* ownClass);
  static const ZolString& GetFamilyName(int family) { return Families()[family]; }

private:
  static std::deque<ZolString>& Families()
  {
    // Never destroyed, so the names can still be read while other statics end. A deque leaves
    // references to its names valid when it grows at its end.
    static auto* families = new std::deque<ZolString>;
    return *families;
  }
  static int FindFamily(const ZolString& name);
};

const ZolFeatureObject::Type* ZolFeatureObject::Type::Find(const ZolString& name, ZolMetaClass* ownClass)
{
  // Objects keep bare pointers to these entries. Both kinds of map leave an entry where it is when
  // others are added, and nothing is removed.
  static auto* types = new std::unordered_map<ZolString, std::map<ZolMetaClass*, Type>>;
  auto& ofName = (*types)[name];
  const auto known = ofName.find(ownClass);
  if (known != ofName.end()) return &known->second;
  ZolMetaClass* const metaObject = ownClass ? ZolMetaClass::Name(name, ownClass) : nullptr;
  return &ofName.emplace(ownClass, Type{name, ownClass, metaObject, FindFamily(name)}).first->second;
}

int ZolFeatureObject::Type::FindFamily(const ZolString& name)
{
  // "DrwAnnSymbol" is a "Symbol" to the user.
  std::string_view shown = name.Text();
  const auto isUpper = [&shown](std::size_t i) {
    return i < shown.size() && shown[i] >= 'A' && shown[i] <= 'Z';
  };
  // Each prefix is tried once, in this order, and goes only before a capital: "DrwAnnSymbol" loses
  // both, while "Annotation" stays whole.
  for (const char* prefix : {"Zol", "Drw", "Dft", "Ann"})
    if (shown.starts_with(prefix) && isUpper(3)) shown.remove_prefix(3);
  // Comes after the prefixes, so "DrwItemCurve" becomes "Edge" too.
  if (shown == "ItemCurve") shown = "Edge";
  if (shown == "EarlyGenPoint") shown = "Vertex";
  if (shown.ends_with("Wkv")) shown.remove_suffix(3);  // views and sheets of a layout
  const ZolString family(std::string(shown).c_str());
  auto& families = Families();
  // The index serves as the number of the family. It stays valid because the list only grows.
  const auto known = std::find(families.begin(), families.end(), family);
  if (known != families.end()) return static_cast<int>(known - families.begin());
  families.push_back(family);
  return static_cast<int>(families.size()) - 1;
}

struct ZolFeatureObject::Links {
  // Bare pointers that hold nothing alive; the destructor takes the object out of the lists at the
  // other ends. Two links to one target are two entries.
  std::vector<ZolFeatureObject*> targets, sources;
  ZolFeatureObject* original = nullptr;  // the target for which it stands
  int ownParts = 0;                      // in which it is not like that

  /** The target is gone, and with it what only stands for it. */
  static void TellGone(ZolFeatureObject& source, ZolFeatureObject* target)
  {
    // Losing its links may take the last reference from the source, so it is held until the end.
    const ZolVar<ZolFeatureObject> held(&source);
    // Asked before OnTargetDeleted, in which the source may change its links.
    const bool goes = source.GetOriginal() == target;
    source.OnTargetDeleted(target);
    if (!goes) return;
    // Cleared before Delete, so the source no longer refers to the target that is gone.
    source.Assign(source._links->original, nullptr);
    source.Delete();
  }
};

struct ZolFeatureObject::Details {
  std::optional<ZolUnicodeString> alias;
  ZolUnicodeString iconName;
  std::vector<std::pair<ZolString, ZolISpecObject_var>> components;
  // Of a root.
  ZolBaseUnknown_WR document;
  std::vector<int> lastNumbers;  // by family
};

/** Where an object stands, or stood when it was deleted. */
struct ZolFeatureObject::Place {
  // Held, so that a change in the journal keeps the father to which it may have to lead back.
  ZolVar<ZolFeatureObject> father;
  // Counted from 1; 0 for an object that does not stand among children.
  int position;
  bool isDeleted;
  bool operator==(const Place&) const = default;
};

class ZolFeatureObject::Move : public ZolChange {
public:
  Move(ZolFeatureObject& object, const Place& before, const Place& after)
      : _object(object), _before(before), _after(after)
  {}
  void Undo() override { _object.StandAt(_before); }
  void Redo() override { _object.StandAt(_after); }
  const void* GetSubject() const override { return _object.GetImpl(); }
  bool IsBack() const override { return _object.GetPlace() == _before; }

private:
  ZolFeatureObject& _object;
  Place _before, _after;
};

/** A link has come or gone. */
class ZolFeatureObject::Link : public ZolChange {
public:
  // The link is already in the list when this is made, so the count before was one less. With two
  // links to the target and a third just added, Count gives 3 and 2 is kept. For a removal it is
  // the other way round.
  Link(ZolFeatureObject& source, ZolFeatureObject* target)
      : _source(source), _target(target), _isNew(true), _countBefore(Count() - 1)
  {}
  Link(ZolFeatureObject& source, ZolFeatureObject* target, std::pair<int, int> stood)
      : _source(source), _target(target), _isNew(false), _countBefore(Count() + 1), _stood(stood)
  {}
  // A removed link returns to its former position in both lists; a new one that is redone goes to
  // their ends.
  void Undo() override { _isNew ? Remove() : _source.AddLink(_target, _stood.first, _stood.second); }
  void Redo() override { _isNew ? _source.AddLink(_target) : Remove(); }
  const void* GetSubject() const override { return _target; }
  bool IsBack() const override { return Count() == _countBefore; }

private:
  void Remove() { _source.RemoveLink(_target); }
  // Counts instead of seeking, as the same target may be linked several times.
  std::ptrdiff_t Count() const { return std::ranges::count(_source.GetLinks().targets, _target.GetObject()); }

  ZolFeatureObject& _source;
  // Held, so that undo and redo still find the target.
  const ZolVar<ZolFeatureObject> _target;
  const bool _isNew;
  const std::ptrdiff_t _countBefore;
  const std::pair<int, int> _stood{-1, -1};
};

ZolFeatureObject::ZolFeatureObject(const ZolString& typeName) : _type(Type::Find(typeName, nullptr)) {}

// Takes over what belongs to the object alone. Father, children, links, document and last numbers
// are left out; Clone rebuilds the tree and the links.
ZolFeatureObject::ZolFeatureObject(const ZolFeatureObject& other) : ZolISpecObject(other), _type(other._type)
{
  _hasNoAlias = other._hasNoAlias;
  if (!other._details) return;
  if (other._details->alias) GetDetails().alias = other._details->alias;
  if (!other._details->iconName.IsEmpty()) GetDetails().iconName = other._details->iconName;
  if (!other._details->components.empty()) GetDetails().components = other._details->components;
}

ZolFeatureObject::~ZolFeatureObject()
{
  // Nothing that the end of an object changes is the user's work.
  if (_links || !_children.empty()) ZolJournal::ChangeUnrecorded([this] { LeaveOthers(); });
  // Gives back the reference that StandAt took for a deleted object.
  if (_father && _isDeleted) _father->Release();
}

void ZolFeatureObject::LeaveOthers()
{
  if (_links) {
    // The list is emptied first. A target that was linked twice loses both entries at the first
    // pass, and the second finds nothing.
    for (ZolFeatureObject* target : std::exchange(_links->targets, {}))
      std::erase(target->_links->sources, this);
    // Takes the last source afresh each time, because telling one may change the list. The erasing
    // below makes sure that it shrinks.
    while (!_links->sources.empty()) {
      const ZolVar<ZolFeatureObject> source = _links->sources.back();
      Links::TellGone(*source, this);
      // An override that forgot its base must not leave the link behind.
      std::erase(_links->sources, source.GetObject());
      std::erase(source->_links->targets, this);
    }
  }
  // Who still holds a child, or is linked to one, sees it deleted.
  for (ZolFeatureObject* child : _children) {
    // Without a father, the end of the child does not release the object that is ending here. All
    // children are marked before the first is released, so none is met half detached.
    child->_father = nullptr;
    child->_isDeleted = true;
  }
  for (ZolFeatureObject* child : _children) child->Release();
}

ZolFeatureObject::Details& ZolFeatureObject::GetDetails()
{
  if (!_details) _details = std::make_unique<Details>();
  return *_details;
}

// Makes the lists at the first need. Methods that just read look at _links and treat null as no
// links.
ZolFeatureObject::Links& ZolFeatureObject::GetLinks()
{
  if (!_links) _links = std::make_unique<Links>();
  return *_links;
}

ZolMetaClass* ZolFeatureObject::GetMetaObjectOf(ZolMetaClass* ownClass) const
{
  // Moves on to the entry of the same name that knows the class. The family depends on the name
  // alone, so default names do not change.
  if (_type->ownClass != ownClass) _type = Type::Find(_type->name, ownClass);
  return _type->metaObject;
}

// ---- the tree

void ZolFeatureObject::AddChild(ZolFeatureObject* child, int position)
{
  ZOL_ENSURE_PTR(child);
  // An object under itself would close a circle in which GetRoot never ends.
  ZOL_ENSURE_TRUE(!IsUnder(child));
  // Beside 3 children a new one can stand at 4 at most, but one that already stands here leaves
  // its place first, so 3 is the last. A position of 0 or less means the end, and a larger one is
  // cut down to it.
  const int last = GetChildCount() + (child->_father == this && !child->_isDeleted ? 0 : 1);
  child->MoveTo({this, position > 0 ? std::min(position, last) : last, false});
}

void ZolFeatureObject::RemoveChild(ZolFeatureObject* child)
{
  ZOL_ENSURE_PTR(child);
  ZOL_ENSURE_TRUE(child->_father == this && !child->_isDeleted);
  // A place without a father that is not deleted: the object is free and can be added elsewhere.
  child->MoveTo({nullptr, 0, false});
}

ZolFeatureObject* ZolFeatureObject::GetChild(int position) const
{
  return position >= 1 && position <= GetChildCount() ? _children[position - 1] : nullptr;
}

// Works for deleted objects too, as they keep their father.
ZolFeatureObject* ZolFeatureObject::GetRoot() const
{
  const ZolFeatureObject* root = this;
  while (root->_father) root = root->_father;
  return const_cast<ZolFeatureObject*>(root);
}

void ZolFeatureObject::Transform(const ZolMathTransformation2D& similarity)
{
  for (ZolFeatureObject* child : _children) child->Transform(similarity);
}

void ZolFeatureObject::AdaptToSheet(double ratio, double turn)
{
  for (ZolFeatureObject* child : _children) child->AdaptToSheet(ratio, turn);
}

int ZolFeatureObject::GetPosition() const
{
  if (!_father || _isDeleted) return 0;
  // Sought from where it was last seen, and from both ends, where most things happen.
  const auto& brothers = _father->_children;
  const int count = static_cast<int>(brothers.size());
  // With 10 brothers and 4 as the last index, this tries 4, 4, 0 and 9, then 3, 5, 1 and 8. In the
  // end it reaches every index. The hit is remembered, and the result counts from 1.
  for (int away = 0; away < count; ++away)
    for (const int position : {_lastPosition - away, _lastPosition + away, away, count - 1 - away})
      if (position >= 0 && position < count && brothers[position] == this)
        return (_lastPosition = position) + 1;
  return 0;
}

// An object counts as under itself.
int ZolFeatureObject::IsUnder(const ZolFeatureObject* ancestor) const
{
  for (const ZolFeatureObject* level = this; level; level = level->_father)
    if (level == ancestor) return 1;
  return 0;
}

HRESULT ZolFeatureObject::GetView(ZolIView_var& view) const
{
  view = nullptr;
  // Starts at the father, so a view does not find itself. The nearest ancestor that is a view
  // wins.
  for (ZolFeatureObject* level = _father; level && !view; level = level->_father) view = level;
  return view ? S_OK : E_FAIL;
}

ZolFeatureObject::Place ZolFeatureObject::GetPlace() const { return {_father, GetPosition(), _isDeleted}; }

// Takes the object from its former place and puts it into the new one, without the journal. The
// references turn with it: a standing child is held by its father, a deleted one holds the father.
void ZolFeatureObject::StandAt(const Place& place)
{
  // Release may give up the last reference while the object is between two places.
  const ZolVar<ZolFeatureObject> self(this);
  if (_father && _isDeleted) {
    _father->Release();
  } else if (_father) {
    // GetPosition needs the former father and state, so both are changed only after this.
    _father->_children.erase(GetPosition() - 1);
    Release();
  }
  _father = place.father;
  _isDeleted = place.isDeleted;
  if (_father && _isDeleted) {
    _father->AddRef();
  } else if (_father) {
    auto& brothers = _father->_children;
    // A position beyond the end, as when brothers have gone since, becomes the end.
    const std::size_t before = std::min<std::size_t>(place.position - 1, brothers.size());
    brothers.insert(before, this);
    _lastPosition = static_cast<int>(before);
    AddRef();
    const bool isLast = before + 1 == brothers.size();
    // Tells the display which neighbour to go by: placed second of three, the object goes under
    // the third; placed last, over the one before it; alone, it has none.
    ZolVisManager::GetVisManager()->OnNewObject(this,
                                                !isLast  ? brothers[before + 1]
                                                : before ? brothers[before - 1]
                                                         : nullptr,
                                                isLast ? ZolRep::Over : ZolRep::Under);
  }
}

void ZolFeatureObject::MoveTo(const Place& place)
{
  // Must be read before StandAt changes it, as it is what undo returns to.
  Place former = GetPlace();
  if (!_number && place.father) {
    // The first place: to undo it is to undo the creation.
    former = {place.father, 0, true};
    // Numbers are counted at the root, for each family by itself. Undo does not give a number
    // back, so a later object gets the next one.
    auto& numbers = place.father->GetRoot()->GetDetails().lastNumbers;
    if (numbers.size() <= static_cast<std::size_t>(_type->family)) numbers.resize(_type->family + 1);
    _number = ++numbers[_type->family];
  }
  ZolJournal::NoteLock(this);
  StandAt(place);
  // Undo and redo call StandAt directly, so they neither record again nor reach OnPlaced.
  Change(std::make_shared<Move>(*this, former, place));
  if (place.father && !place.isDeleted) OnPlaced();
}

// Deleting marks just the top object. Those beneath it keep a clear flag and are found deleted
// through their ancestors.
int ZolFeatureObject::IsDeleted() const
{
  for (const ZolFeatureObject* level = this; level; level = level->_father)
    if (level->_isDeleted) return 1;
  return 0;
}

void ZolFeatureObject::EndCompany()
{
  _father = nullptr;
  _isDeleted = true;
}

void ZolFeatureObject::Delete()
{
  if (IsDeleted()) return;
  const ZolVar<ZolFeatureObject> self(this);
  // Keeps the father and all children, so undo needs to restore nothing but this one place.
  MoveTo({_father, 0, true});

  std::vector<ZolFeatureObject*> gone{this};
  // The list grows while it is run through, by children and companions, so by the end it holds all
  // that goes. The sources come as a copy, which lets them drop their links meanwhile.
  for (std::size_t i = 0; i < gone.size(); ++i) {
    gone.insert(gone.end(), gone[i]->_children.begin(), gone[i]->_children.end());
    if (ZolFeatureObject* const companion = gone[i]->GetCompanion()) gone.push_back(companion);
    // Links between deleted objects stay for the undo that brings them back together.
    for (ZolFeatureObject* source : gone[i]->GetLinkSources())
      if (source->IsDeleted())
        continue;
      else if (source->GoesWith(gone[i]))
        source->Delete();
      else
        ZolJournal::ChangeEvenLocked([&] { Links::TellGone(*source, gone[i]); });
  }
  // Sent when the links are settled, so a listener sees the finished state.
  SendEvent();
}

std::vector<ZolFeatureObject*> ZolFeatureObject::Clone(const std::vector<ZolFeatureObject*>& originals,
                                                       const std::vector<ZolFeatureObject*>* children)
{
  struct Copied {
    ZolFeatureObject *original, *copy;
    bool isFree;  // what stands for another object no longer does so without what holds it
  };
  std::vector<Copied> copies;
  // Leads from an original to its copy. The links are made after all copies exist, so that a link
  // between two copied objects can join their copies.
  std::unordered_map<ZolFeatureObject*, ZolFeatureObject*> copyOf;
  const auto add = [&](ZolFeatureObject* original, bool isFree) {
    ZolFeatureObject* const copy = original->CreateCopy();
    ZOL_CHECK_TRUE(typeid(*copy) == typeid(*original));  // else a class lacks its CreateCopy
    ZolExtIVisProperties::Copy(*original, *copy);
    copies.push_back({original, copy, isFree});
    copyOf[original] = copy;
    // Other copies hang on it, not on what it stood for.
    if (isFree) copyOf.emplace(original->GetOriginal(), copy);
    return copy;
  };
  std::vector<ZolFeatureObject*> clones;
  for (ZolFeatureObject* original : originals)
    clones.push_back(add(original, original->GetOriginal() != nullptr));
  for (std::size_t i = 0; i < copies.size(); ++i) {
    // The father is taken by value, because add lengthens the array and may move its elements.
    const auto addChild = [&add, father = copies[i]](ZolFeatureObject* child) {
      ZolFeatureObject* const copy = add(child, father.isFree);
      // Joined directly, without MoveTo: the copies get no new numbers and the journal gets no
      // moves.
      father.copy->_children.push_back(copy);
      copy->_father = father.copy;
      copy->_number = child->_number;
    };
    // The given children take the place of those of the first original; the others are copied with
    // all of theirs.
    if (!i && children)
      std::ranges::for_each(*children, addChild);
    else
      for (ZolFeatureObject* child : copies[i].original->_children) addChild(child);
  }
  for (const auto& [original, copy, isFree] : copies) {
    ZolFeatureObject* const stoodFor = original->GetOriginal();
    for (ZolFeatureObject* target : original->GetLinkTargets()) {
      if (isFree && target == stoodFor) continue;
      const auto copied = copyOf.find(target);
      if (copied == copyOf.end()) {
        // A target that was not copied is shared with the original. It gains a source, so this
        // link goes through the journal.
        copy->AddLinkTo(target);
      } else {
        // Linked to the old target first, so that OnTargetReplaced has a link to exchange for the
        // copy.
        copy->AddLink(target);
        copy->OnTargetReplaced(target, copied->second);
      }
      if (target != stoodFor) continue;
      // The link just made was put at the end, so the last target is the counterpart of the
      // original.
      copy->_links->original = copy->_links->targets.back();
      copy->_links->ownParts = original->_links->ownParts;
    }
  }
  return clones;
}

// ---- links

void ZolFeatureObject::AddLinkTo(ZolFeatureObject* target)
{
  ZOL_ENSURE_PTR(target);
  AddLink(target);
  Change(std::make_shared<Link>(*this, target));
}

void ZolFeatureObject::RemoveLinkTo(ZolFeatureObject* target)
{
  ZOL_ENSURE_PTR(target);
  const auto targets = GetLinkTargets();
  if (std::find(targets.begin(), targets.end(), target) == targets.end()) return;
  // Holds the target until the change below holds it.
  const ZolVar<ZolFeatureObject> held(target);
  const std::pair<int, int> stood = RemoveLink(target);
  Change(std::make_shared<Link>(*this, target, stood));
}

// A negative position means the end, and one that is too large is cut down to it: 5 in a list of 3
// becomes 3.
void ZolFeatureObject::AddLink(ZolFeatureObject* target, int ofSource, int ofTarget)
{
  const auto insert = [](std::vector<ZolFeatureObject*>& list, int position, ZolFeatureObject* item) {
    const int count = static_cast<int>(list.size());
    list.insert(list.begin() + (position < 0 ? count : std::min(position, count)), item);
  };
  insert(GetLinks().targets, ofSource, target);
  insert(target->GetLinks().sources, ofTarget, this);
}

std::pair<int, int> ZolFeatureObject::RemoveLink(ZolFeatureObject* target)
{
  // Takes the last of several equal entries, the one that AddLink put at the end. It returns -1
  // when there is none, which AddLink would read as the end.
  const auto eraseLast = [](std::vector<ZolFeatureObject*>& list, ZolFeatureObject* item) {
    int position = static_cast<int>(list.size()) - 1;
    while (position >= 0 && list[position] != item) --position;
    if (position >= 0) list.erase(list.begin() + position);
    return position;
  };
  return {eraseLast(GetLinks().targets, target), eraseLast(target->GetLinks().sources, this)};
}

void ZolFeatureObject::OnTargetDeleted(ZolFeatureObject* target)
{
  const auto targets = GetLinkTargets();
  // Counted once at the start, in a copy of the targets; each call then takes away one link.
  for (auto count = std::count(targets.begin(), targets.end(), target); count; --count) RemoveLinkTo(target);
}

// Reports no change to the journal, and the new target goes to the end of the list.
void ZolFeatureObject::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  RemoveLink(former);
  AddLink(target);
}

std::vector<ZolFeatureObject*> ZolFeatureObject::GetLinkSources() const
{
  return _links ? _links->sources : std::vector<ZolFeatureObject*>();
}

std::vector<ZolFeatureObject*> ZolFeatureObject::GetLinkTargets() const
{
  return _links ? _links->targets : std::vector<ZolFeatureObject*>();
}

// ---- standing for another object

void ZolFeatureObject::StandFor(ZolFeatureObject& original)
{
  // Comes first, as it makes the _links that the next line uses.
  AddLinkTo(&original);
  Assign(_links->original, &original);
}

void ZolFeatureObject::StandAlone()
{
  ZolFeatureObject* const original = GetOriginal();
  if (!original) return;
  // The original is forgotten before its link goes, so at no time does the object stand for
  // something to which it is not linked.
  Assign(_links->original, nullptr);
  RemoveLinkTo(original);
}

ZolFeatureObject* ZolFeatureObject::GetOriginal() const { return _links ? _links->original : nullptr; }

std::vector<ZolFeatureObject*> ZolFeatureObject::GetStandIns() const
{
  std::vector<ZolFeatureObject*> standIns;
  if (_links)
    std::ranges::copy_if(_links->sources, std::back_inserter(standIns),
                         [this](const ZolFeatureObject* source) { return source->GetOriginal() == this; });
  return standIns;
}

bool ZolFeatureObject::HasOwnParts() const { return _links && _links->ownParts; }

void ZolFeatureObject::KeepPart(int part)
{
  // Adds bits and takes none away: own parts 1 with part 4 give 5. An object that stands for
  // nothing has nothing to keep.
  if (GetOriginal()) Assign(_links->ownParts, _links->ownParts | part);
}

void ZolFeatureObject::NoteChange(int part)
{
  if (!part) return;
  // A change that merely follows the original must not count as the object's own, or it would stop
  // following that part.
  if (!ZolJournal::IsOnlyFollowing()) KeepPart(part);
  for (ZolFeatureObject* standIn : GetStandIns()) standIn->FollowOriginal(part);
}

/** Beside those of the classes. */
static constexpr int GraphicsPart = 1 << 16;

void ZolFeatureObject::OnGraphicsChanged()
{
  if (_links) NoteChange(GraphicsPart);
}

void ZolFeatureObject::FollowOriginal(int parts)
{
  // Parts of its own are left out: told of 6 with own part 2, it follows 4. The object must have
  // an original when this is called.
  const int followed = parts & ~_links->ownParts;
  if (!followed) return;
  if (followed & GraphicsPart) ZolExtIVisProperties::Copy(*_links->original, *this);
  ZolJournal::ChangeEvenLocked([&] { TakeParts(*_links->original, followed); });
}

void ZolFeatureObject::FollowRestored()
{
  constexpr int All = -1;
  const std::vector<ZolFeatureObject*> standIns = GetStandIns();
  if (!GetOriginal() && standIns.empty()) return;
  // Following here just brings the copies up to date after a restoration, so it adds no step to
  // the journal.
  ZolJournal::ChangeUnrecorded([&] {
    if (GetOriginal()) FollowOriginal(All);
    for (ZolFeatureObject* standIn : standIns) standIn->FollowOriginal(All);
  });
}

// ---- what the interfaces ask

ZolISpecObject* ZolFeatureObject::GetFather()
{
  // The caller gets a reference of its own and must release it, as with GetComponent.
  if (_father) _father->AddRef();
  return _father;
}

HRESULT ZolFeatureObject::Update(const ZolBaseUnknown_var&)
{
  ++_updateCount;
  ZolNeighboursDriver::OnUpdate(this);
  // Remains the result if the work below is not run.
  HRESULT result = E_FAIL;
  ZolJournal::ChangeEvenLocked([&] { result = DoUpdate(); });
  return result;
}

HRESULT ZolFeatureObject::GetTypeName(ZolString& type)
{
  type = _type->name;
  return S_OK;
}

ZolBaseUnknown* ZolFeatureObject::GetContainer() { return GetRoot()->GetImpl(1); }

ZolISpecObject* ZolFeatureObject::GetComponent(const ZolString& name)
{
  if (!_details) return nullptr;
  for (const auto& [known, component] : _details->components)
    if (known == name) {
      component->AddRef();
      return component;
    }
  return nullptr;
}

HRESULT ZolFeatureObject::SetComponent(const ZolString& name, ZolISpecObject* component)
{
  ZOL_CHECK_TRUE(!name.IsEmpty(), return E_INVALIDARG);
  // Works on a copy, so that Assign still finds the former list in place. A component of the same
  // name is replaced, and null just removes it.
  auto components = GetDetails().components;
  std::erase_if(components, [&name](const auto& known) { return known.first == name; });
  if (component) components.emplace_back(name, component);
  Assign(GetDetails().components, components);
  return S_OK;
}

HRESULT ZolFeatureObject::GetAlias(ZolUnicodeString& alias)
{
  if (_details && _details->alias)
    alias = *_details->alias;
  else
    alias = Type::GetFamilyName(_type->family) + "." + std::max(_number, 1);
  return S_OK;
}

HRESULT ZolFeatureObject::SetAlias(const ZolUnicodeString& alias)
{
  class Naming : public ZolWrite<std::optional<ZolUnicodeString>> {
  public:
    using ZolWrite::ZolWrite;
    bool IsWhole() const override { return true; }
  };
  auto& own = GetDetails().alias;
  // An unchanged alias makes no change. Otherwise std::exchange sets the new one and hands over
  // the former, which is empty if the default name was in use.
  if (own != alias) Change(std::make_shared<Naming>(own, std::exchange(own, alias)));
  return S_OK;
}

// Sets the alias without reporting a change, so there is nothing to undo.
void ZolFeatureObject::InitAlias(const ZolUnicodeString& alias) { GetDetails().alias = alias; }

HRESULT ZolFeatureObject::GetIconName(ZolUnicodeString& iconName)
{
  iconName = _details ? _details->iconName : ZolUnicodeString();
  return S_OK;
}

void ZolFeatureObject::SetIconName(const ZolUnicodeString& iconName)
{
  Assign(GetDetails().iconName, iconName);
}

ZolBaseUnknown* ZolFeatureObject::GetDocument()
{
  ZolFeatureObject* const root = GetRoot();
  const ZolBaseUnknown_var document = root->_details ? root->_details->document.Get() : nullptr;
  // Without a document, or when it is gone, the root itself takes its place.
  return document ? document->GetImpl(1) : root->GetImpl(1);
}

// Has an effect on a root, since GetDocument reads the document there and nowhere else.
void ZolFeatureObject::SetDocument(ZolBaseUnknown* document) { GetDetails().document = document; }
