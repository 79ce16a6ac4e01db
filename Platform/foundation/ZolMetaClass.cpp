#include "ZolMetaClass.h"

#include <algorithm>
#include <deque>
#include <map>
#include <set>
#include <unordered_map>

#include "ZolBaseUnknown.h"

namespace {

struct Registry {
  std::unordered_map<std::string, ZolMetaClass*> classes;
  std::unordered_map<std::string, std::vector<ZolMetaClass*>>
      extensions;  // by component, in order of registration
  std::unordered_map<std::string, std::deque<ZolFaceBinding>> bindings;  // by class name; addresses stay
  std::unordered_map<std::string, std::pair<ZolClassId, ZolMetaClass* (*)()>> interfaces;
  std::map<std::pair<std::string, ZolMetaClass*>, ZolMetaClass*> named;
  std::vector<std::string> contradictions;
  int generation = 0;  // grows with every registration; what was resolved before is then stale
};

Registry& TheRegistry()
{
  static Registry* registry = new Registry;
  return *registry;
}

bool NamesNothing(const char* component)
{
  if (!component || !*component) return true;
  for (const char* none : {"ZolNull", "Zolnull", "0", "NULL"})
    if (!std::strcmp(component, none)) return true;
  return false;
}

}  // namespace

struct ZolMetaClass::Answers {
  int generation = -1;
  std::unordered_map<ZolClassId, std::vector<const ZolFaceBinding*>> byInterface;
};

ZolMetaClass::ZolMetaClass(const ZolClassId& id, const char* name, ZolMetaClass* base, const char* component,
                           int kind)
    : _name(name), _id(id), _kind(static_cast<ZolClassKind>(kind)), _base(base)
{
  TheRegistry().classes.emplace(_name, this);
  ++TheRegistry().generation;
  SetExtensionOf(component);
}

ZolMetaClass* ZolMetaClass::Register(const Description& what)
{
  Registry& registry = TheRegistry();
  if (ZolMetaClass* known = Find(what.name)) {
    const bool same = known->_kind == what.kind && known->_size == what.size &&
                      known->_baseOf == what.baseOf &&
                      known->_baseName == (what.baseName ? what.baseName : "");
    if (!same)
      registry.contradictions.push_back(std::string(what.name) + " is registered twice, differently");
    return known;
  }
  ZolMetaClass* made = new ZolMetaClass(what.id, what.name, nullptr, nullptr, static_cast<int>(what.kind));
  made->_baseOf = what.baseOf;
  made->_baseName = what.baseName ? what.baseName : "";
  made->_size = what.size;
  made->_create = what.create;
  made->SetLibrary(what.library);
  for (const char* component : what.components) made->SetExtensionOf(component);
  return made;
}

ZolMetaClass* ZolMetaClass::FindOrDerive(const char* name, ZolMetaClass* base)
{
  if (ZolMetaClass* known = Find(name)) return known;
  return new ZolMetaClass(ZolClassId::FromName(name), name, base, nullptr, 0);
}

ZolMetaClass* ZolMetaClass::Name(const char* component, ZolMetaClass* ownClass)
{
  if (NamesNothing(component) || ownClass->IsAKindOf(component)) return ownClass;
  const auto key = std::make_pair(std::string(component), ownClass);
  const auto made = TheRegistry().named.find(key);
  if (made != TheRegistry().named.end()) return made->second;

  ZolMetaClass* const known = Find(component);
  const ZolMetaClass* const above = known ? known->GetBase() : nullptr;
  const bool isMereName =
      above && above->_kind == ZolClassKind::Implementation && !above->_size && above->GetBase();
  ZolMetaClass* const base = isMereName ? Name(above->IsA(), ownClass) : ownClass;
  ZolMetaClass* const named =
      known && above == base ? known
                             : new ZolMetaClass(ZolClassId::FromName(component), component, base, nullptr, 0);
  return TheRegistry().named[key] = named;
}

ZolMetaClass* ZolMetaClass::Find(const char* className)
{
  if (!className) return nullptr;
  const auto found = TheRegistry().classes.find(className);
  return found == TheRegistry().classes.end() ? nullptr : found->second;
}

ZolMetaClass* ZolMetaClass::GetBase() const
{
  if (!_base && _baseOf) _base = _baseOf();
  if (!_base && !_baseName.empty()) _base = Find(_baseName.c_str());
  return _base;
}

int ZolMetaClass::IsAKindOf(const char* className) const
{
  if (!className) return 0;
  for (const ZolMetaClass* level = this; level; level = level->GetBase())
    if (level->_name == className) return 1;
  return 0;
}

int ZolMetaClass::IsAKindOf(const ZolClassId& id) const
{
  for (const ZolMetaClass* level = this; level; level = level->GetBase())
    if (level->_id == id) return 1;
  return 0;
}

HRESULT ZolMetaClass::SetExtensionOf(const char* otherComponent)
{
  if (NamesNothing(otherComponent)) return E_INVALIDARG;
  if (std::find(_components.begin(), _components.end(), otherComponent) != _components.end()) return S_FALSE;
  _components.push_back(otherComponent);
  TheRegistry().extensions[otherComponent].push_back(this);
  ++TheRegistry().generation;
  return S_OK;
}

const std::vector<const ZolFaceBinding*>& ZolMetaClass::GetBindings(const ZolClassId& iid)
{
  Registry& registry = TheRegistry();
  if (!_answers) _answers = std::make_shared<Answers>();
  if (_answers->generation != registry.generation) {
    _answers->byInterface.clear();
    _answers->generation = registry.generation;
  }
  const auto known = _answers->byInterface.find(iid);
  if (known != _answers->byInterface.end()) return known->second;

  std::vector<const ZolFaceBinding*> found;
  const auto addAnswersOf = [&](const std::string& className) {
    const auto bindings = registry.bindings.find(className);
    if (bindings == registry.bindings.end()) return;
    for (const ZolFaceBinding& binding : bindings->second)
      if (binding.interfaceId == iid || (binding.interfaceOf && binding.interfaceOf()->IsAKindOf(iid)))
        found.push_back(&binding);
  };
  for (const ZolMetaClass* level = this; level; level = level->GetBase()) {
    if (level->_id == iid) found.push_back(nullptr);
    addAnswersOf(level->_name);
    const auto extensions = registry.extensions.find(level->_name);
    if (extensions == registry.extensions.end()) continue;
    for (const ZolMetaClass* extension : extensions->second) addAnswersOf(extension->_name);
  }
  // Asking an interface for its metaclass may have registered it.
  _answers->generation = registry.generation;
  return _answers->byInterface[iid] = std::move(found);
}

bool ZolMetaClass::IsExtended(const char* component)
{
  return component && TheRegistry().extensions.count(component);
}

std::vector<std::string> ZolMetaClass::GetProblems()
{
  const Registry& registry = TheRegistry();
  std::set<std::string> problems(registry.contradictions.begin(), registry.contradictions.end());
  for (const auto& [name, meta] : registry.classes)
    if (!meta->_baseName.empty() && !Find(meta->_baseName.c_str()))
      problems.insert(name + " derives from " + meta->_baseName + ", which nobody registered");
  for (const auto& [className, bindings] : registry.bindings)
    if (!Find(className.c_str()))
      problems.insert(className + " answers interfaces, but nobody registered it");
  return {problems.begin(), problems.end()};
}

void ZolInterfaceDictionary::AddInterface(const ZolClassId& id, const char* name,
                                          ZolMetaClass* (*metaObject)(), const char*)
{
  TheRegistry().interfaces[name] = {id, metaObject};
}

HRESULT ZolInterfaceDictionary::GetIdFromName(const char* name, ZolClassId& id)
{
  ZOL_CHECK_PTR(name, return E_UNEXPECTED);
  const auto& interfaces = TheRegistry().interfaces;
  const auto found = interfaces.find(name);
  const ZolMetaClass* known = found == interfaces.end() ? ZolMetaClass::Find(name) : nullptr;
  id = found != interfaces.end() ? found->second.first : known ? known->GetId() : ZolClassId::FromName(name);
  return found != interfaces.end() || known ? S_OK : E_FAIL;
}

void ZolInterfaceDictionary::Bind(const char* interface, const char* className, ZolFaceMaker create,
                                  int (*precondition)())
{
  ZolClassId id;
  GetIdFromName(interface, id);
  const auto known = TheRegistry().interfaces.find(interface);
  Bind(known == TheRegistry().interfaces.end() ? nullptr : known->second.second, id, className, create,
       precondition);
}

void ZolInterfaceDictionary::Bind(ZolMetaClass* (*interface)(), const ZolClassId& id, const char* className,
                                  ZolFaceMaker create, int (*precondition)())
{
  TheRegistry().bindings[className].push_back({id, interface, create, precondition});
  ++TheRegistry().generation;
}
