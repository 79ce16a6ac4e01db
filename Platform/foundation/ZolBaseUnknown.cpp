/*
 * Implements counted objects that answer for interfaces through faces and extensions, which are
 * made when first asked for. An object's _owner tells its role: a face points to the object it
 * serves and forwards counting and queries there, and one that points to itself has lost its owner
 * and answers nothing more. What belongs to an object sits in its Company and dies with it. Living
 * objects also form one linked list, which ZolLiveObjects counts. The rest creates objects by
 * class name, from registered factories or metaclasses.
 */
#include "ZolBaseUnknown.h"

#include "ZolFoundation.h"

#include <algorithm>
#include <map>
#include <unordered_map>

namespace {

// An object being destroyed: handles made by its own destructors never bring the count back to 0.
constexpr std::uint32_t DyingCount = 1u << 30;

ZolBaseUnknown* s_firstLiving = nullptr;

}  // namespace

// Made by GetCompany on first need, so an object without faces, extensions, delegates or weak
// references goes without until its release.
struct ZolBaseUnknown::Company {
  struct Face {
    ZolClassId iid;
    const ZolFaceBinding* binding;
    ZolBaseUnknown* object;
  };
  struct Extension {
    ZolBaseUnknown* (*create)();
    ZolBaseUnknown* object;
  };
  std::vector<Face> faces;
  std::vector<Extension> extensions;
  std::vector<ZolBaseUnknown*> owned;  // faces and extensions, each once, destroyed with the object
  std::vector<ZolBaseUnknown*> delegates;
  // One cell shared by all weak references to the object; setting it to null empties them all at
  // once.
  std::shared_ptr<ZolBaseUnknown*> weak;
  ZolMetaClass* remembered = nullptr;  // the class of an object under destruction

  void Own(ZolBaseUnknown* object)
  {
    // A face that serves several interfaces comes here repeatedly, and a second entry would delete
    // it twice.
    if (std::find(owned.begin(), owned.end(), object) == owned.end()) owned.push_back(object);
  }
};

ZolBaseUnknown* ZolFaces::s_nextOwner = nullptr;

// Taking the value also clears it, so objects made later, while this one is still under
// construction, do not become faces of the same owner.
ZolBaseUnknown::ZolBaseUnknown() : _owner(std::exchange(ZolFaces::s_nextOwner, nullptr))
{
  _next = s_firstLiving;
  if (_next) _next->_previous = this;
  s_firstLiving = this;
}

ZolBaseUnknown::~ZolBaseUnknown()
{
  if (_company) {
    // Still set only if the object dies without Release, which clears it earlier.
    if (_company->weak) *_company->weak = nullptr;
    // All are cut off before the first is deleted, so none reaches the dying owner through
    // another.
    for (ZolBaseUnknown* face : _company->owned) face->_owner = face;
    // A face's destructor may still ask for others; those it adds are destroyed too.
    while (!_company->owned.empty()) {
      ZolBaseUnknown* const face = _company->owned.back();
      _company->owned.pop_back();
      face->_owner = face;
      std::erase_if(_company->faces, [face](const Company::Face& known) { return known.object == face; });
      delete face;
    }
    for (ZolBaseUnknown* delegate : std::exchange(_company->delegates, {})) delegate->Release();
  }
  (_previous ? _previous->_next : s_firstLiving) = _next;
  if (_next) _next->_previous = _previous;
}

unsigned long ZolBaseUnknown::AddRef()
{
  // Faces keep no count of their own: holding one holds the whole object. A face cut off from its
  // owner answers 1 and counts nothing.
  if (IsFace()) return _owner == this ? 1 : _owner->AddRef();
  return ++_count;
}

unsigned long ZolBaseUnknown::Release()
{
  if (IsFace()) return _owner == this ? 1 : _owner->Release();
  if (--_count) return _count;
  // A handle made during destruction goes from 1073741824 to one more and back, which is not 0, so
  // there is no second delete.
  _count = DyingCount;
  Company& company = GetCompany();
  // Kept because the virtual GetMetaObject answers for ever lower base classes as the destructors
  // proceed.
  company.remembered = GetMetaObject();
  if (company.weak) *std::exchange(company.weak, nullptr) = nullptr;
  delete this;
  return 0;
}

ZolBaseUnknown::Company& ZolBaseUnknown::GetCompany()
{
  if (!_company) _company = std::make_unique<Company>();
  return *_company;
}

ZolMetaClass* ZolBaseUnknown::GetLivingMetaObject() const
{
  return _company && _company->remembered ? _company->remembered : GetMetaObject();
}

// Tries the object itself, then faces already made, then the bindings of its class in order, and
// last the delegates. A successful answer carries a reference that the caller has to release;
// otherwise `out` is null.
HRESULT ZolBaseUnknown::QueryInterface(const ZolClassId& iid, void** out)
{
  ZOL_CHECK_PTR(out, return E_UNEXPECTED);
  *out = nullptr;
  if (IsFace()) return _owner == this ? E_FAIL : _owner->QueryInterface(iid, out);

  const auto answer = [out](ZolBaseUnknown* face) {
    face->AddRef();
    *out = face;
    return S_OK;
  };
  if (iid == ClassId()) return answer(this);
  if (_company)
    for (const Company::Face& known : _company->faces)
      if (known.iid == iid) return answer(known.object);

  const std::vector<const ZolFaceBinding*>& bindings = GetLivingMetaObject()->GetBindings(iid);
  if (!bindings.empty() && !bindings.front()) return answer(this);  // a cast, which is asked for most
  // A copy: whoever makes a face may need a class that nobody has needed before, and all is resolved anew then.
  for (const ZolFaceBinding* binding : std::vector(bindings)) {
    if (!binding) return answer(this);
    if (binding->precondition && !binding->precondition()) continue;
    ZolBaseUnknown* face = nullptr;
    // A binding can serve several interfaces. Asked for a second one, it finds the face made for
    // the first and only adds another entry under the new id.
    if (_company)
      for (const Company::Face& known : _company->faces)
        if (known.binding == binding) face = known.object;
    if (!face) face = binding->create(this);
    if (!face) continue;
    if (face != this) {
      Company& company = GetCompany();
      // Has to precede the answer, whose AddRef then counts at the owner.
      face->_owner = this;
      company.Own(face);
      company.faces.push_back({iid, binding, face});
    }
    return answer(face);
  }

  if (_company)
    for (ZolBaseUnknown* delegate : _company->delegates)
      if (SUCCEEDED(delegate->QueryInterface(iid, out))) return S_OK;
  return E_FAIL;
}

const ZolClassId& ZolBaseUnknown::ClassId()
{
  static constexpr ZolClassId id = ZolClassId::FromName("ZolBaseUnknown");
  return id;
}

ZolMetaClass* ZolBaseUnknown::MetaObject()
{
  // Never deleted, so objects that die at program exit can still ask for it.
  static ZolMetaClass* const meta = new ZolMetaClass(ClassId(), ClassName(), nullptr, nullptr, 0);
  return meta;
}

const char* ZolBaseUnknown::IsA() const { return GetLivingMetaObject()->IsA(); }

int ZolBaseUnknown::IsAKindOf(const char* className) const
{
  return GetLivingMetaObject()->IsAKindOf(className);
}

ZolBaseUnknown* ZolBaseUnknown::GetImpl(int addRef) const
{
  ZolBaseUnknown* const impl = !IsFace()        ? const_cast<ZolBaseUnknown*>(this)
                               : _owner == this ? nullptr
                                                : _owner;
  if (impl && addRef) impl->AddRef();
  return impl;
}

// Two faces of one object are equal. A face leaves the decision to its owner, and one without an
// owner equals nothing, not even itself.
int ZolBaseUnknown::IsEqual(const ZolBaseUnknown* other) const
{
  const ZolBaseUnknown* const impl = GetImpl();
  if (!impl || !other) return 0;
  return impl == this ? other->GetImpl() == impl : impl->IsEqual(other);
}

int ZolBaseUnknown::IsNull() const
{
  const ZolBaseUnknown* const impl = GetImpl();
  return impl == this ? 0 : !impl || impl->IsNull();
}

// Holds a reference until removal or destruction. The same object added twice is held twice, and
// each removal drops one.
HRESULT ZolBaseUnknown::AddDelegatedInterface(ZolBaseUnknown* other)
{
  ZOL_CHECK_PTR(other, return E_UNEXPECTED);
  if (IsFace()) return _owner == this ? E_UNEXPECTED : _owner->AddDelegatedInterface(other);
  other->AddRef();
  GetCompany().delegates.push_back(other);
  return S_OK;
}

HRESULT ZolBaseUnknown::RemoveDelegatedInterface(ZolBaseUnknown* other)
{
  ZOL_CHECK_PTR(other, return E_UNEXPECTED);
  if (IsFace()) return _owner == this ? E_UNEXPECTED : _owner->RemoveDelegatedInterface(other);
  auto& delegates = GetCompany().delegates;
  const auto found = std::find_if(delegates.begin(), delegates.end(),
                                  [other](const ZolBaseUnknown* known) { return known->IsEqual(other); });
  if (found == delegates.end()) return E_FAIL;
  ZolBaseUnknown* const removed = *found;
  // Out of the list before the release, which may destroy it and run code that looks here.
  delegates.erase(found);
  removed->Release();
  return S_OK;
}

ZolBaseUnknown* ZolFaces::FindExtension(const ZolBaseUnknown* impl, ZolBaseUnknown* (*create)())
{
  if (impl->_company)
    for (const auto& known : impl->_company->extensions)
      if (known.create == create) return known.object;
  return nullptr;
}

// The create function is the key, so an object has one extension for each. A failed attempt is not
// stored, and the next call tries again. The result carries no reference of its own.
ZolBaseUnknown* ZolFaces::GetExtension(ZolBaseUnknown* impl, ZolBaseUnknown* (*create)())
{
  if (ZolBaseUnknown* const known = FindExtension(impl, create)) return known;
  ZolBaseUnknown* const extension = MakeFor(impl, create);
  if (!extension) return nullptr;
  extension->_owner = impl;
  auto& company = impl->GetCompany();
  company.Own(extension);
  company.extensions.push_back({create, extension});
  return extension;
}

ZolBaseUnknown* ToCreateBOA(const ZolClassId&, ZolBaseUnknown* impl, ZolBaseUnknown* (*create)())
{
  ZOL_CHECK_PTR(impl && create, return nullptr);
  ZolBaseUnknown* const owner = impl->GetImpl();
  return owner ? ZolFaces::GetExtension(owner, create) : nullptr;
}

std::vector<std::pair<std::string, int>> ZolLiveObjects::GetCounts()
{
  std::map<std::string, int> counts;
  for (const ZolBaseUnknown* object = s_firstLiving; object; object = object->_next)
    if (!object->IsFace()) ++counts[object->IsA()];
  return {counts.begin(), counts.end()};
}

// Derived classes count too, and null counts everything. With one A and one B derived from A, the
// answer for "A" is 2, while GetCounts lists 1 for each.
int ZolLiveObjects::Count(const char* className)
{
  int count = 0;
  for (const ZolBaseUnknown* object = s_firstLiving; object; object = object->_next)
    if (!object->IsFace() && (!className || object->IsAKindOf(className))) ++count;
  return count;
}

ZolBaseUnknown_WR::ZolBaseUnknown_WR(ZolBaseUnknown* object)
{
  ZolBaseUnknown* const impl = object ? object->GetImpl() : nullptr;
  // An object under destruction gives an empty reference, as its cell has already been cleared.
  if (!impl || impl->_count >= DyingCount) return;
  auto& weak = impl->GetCompany().weak;
  if (!weak) weak = std::make_shared<ZolBaseUnknown*>(impl);
  _target = weak;
}

ZolBaseUnknown_var ZolBaseUnknown_WR::Get() const { return _target ? *_target : nullptr; }

void* ZolSysDynamicCast(ZolMetaClass* target, ZolBaseUnknown* object)
{
  // The result points to the owner, even when a face was passed, and carries no reference.
  ZolBaseUnknown* const impl = object ? object->GetImpl() : nullptr;
  return target && impl && impl->IsAKindOf(target->IsA()) ? impl : nullptr;
}

namespace {

/** Stands for a component that has a name and extensions, but no class. */
class LateComponent : public ZolBaseUnknown {
public:
  explicit LateComponent(const char* name)
      : _meta(ZolMetaClass::FindOrDerive(name, ZolBaseUnknown::MetaObject()))
  {}
  ZolMetaClass* GetMetaObject() const override { return _meta; }

private:
  ZolMetaClass* _meta;
};

std::unordered_map<std::string, ZolFactoryFunction>& Factories()
{
  // Built on first use, so static initializers in other files can register in whatever order they
  // run.
  static auto* factories = new std::unordered_map<std::string, ZolFactoryFunction>;
  return *factories;
}

}  // namespace

ZolBaseUnknown* ZolCreateComponent(const char* typeName)
{
  return ZolMetaClass::IsExtended(typeName) ? new LateComponent(typeName) : nullptr;
}

int ZolRegisterFactory(const char* functionName, ZolFactoryFunction function)
{
  // A later registration under the same name replaces the earlier one.
  Factories()[functionName] = function;
  return 1;
}

ZolFactoryFunction ZolFindFactory(const char* functionName)
{
  const auto found = functionName ? Factories().find(functionName) : Factories().end();
  return found == Factories().end() ? nullptr : found->second;
}

std::vector<std::string> ZolFoundation::GetClassesWithFactory()
{
  std::vector<std::string> classes;
  // Relies on names that begin with the prefix: "fctCreateLine" gives "Line".
  for (const auto& [functionName, function] : Factories())
    classes.push_back(functionName.substr(std::strlen("fctCreate")));
  std::sort(classes.begin(), classes.end());
  return classes;
}

// A registered factory goes before the metaclass, and only the factory receives `argument`. Null
// when the name is null or known to neither.
ZolBaseUnknown* ZolCreateExternalObject(const char*, const char* className, void* argument)
{
  if (!className) return nullptr;
  if (const ZolFactoryFunction create = ZolFindFactory((std::string("fctCreate") + className).c_str()))
    return create(argument);
  ZolMetaClass* const meta = ZolMetaClass::Find(className);
  return meta ? meta->CreateInstance() : nullptr;
}

ZolMetaClass* ZolMetaObjectOfInterface(const ZolClassId& id, const char* name, ZolMetaClass* base)
{
  // A known name wins, and `id` and `base` are then ignored.
  if (ZolMetaClass* known = ZolMetaClass::Find(name)) return known;
  return new ZolMetaClass(id, name, base, nullptr, static_cast<int>(ZolClassKind::Interface));
}
