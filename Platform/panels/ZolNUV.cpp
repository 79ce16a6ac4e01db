#include "ZolNUV.h"

HRESULT ZolNUV::LoadResources(const ZolINUVIntrospectable_var& control)
{
  ZOL_NUV_CHECK_HANDLER(control, "control", return E_UNEXPECTED);
  return S_OK;
}

ZolNUVMetaClass* ZolNUV::FindMetaClass(const ZolString& className)
{
  static auto* const known = new std::unordered_map<ZolString, std::shared_ptr<ZolNUVMetaClass>>;
  if (className.IsEmpty()) return nullptr;
  const auto found = known->find(className);
  if (found != known->end()) return found->second.get();

  const ZolFactoryFunction create = ZolFindFactory("fctCreate" + className + "NUVMetaClassBuilder");
  if (!create) return nullptr;  // a library loaded later may bring it
  const ZolBaseUnknown_var made = ZolTake(create(nullptr));
  auto* const builder = dynamic_cast<ZolNUVMetaClassBuilder*>(static_cast<ZolBaseUnknown*>(made));
  return builder ? ((*known)[className] = builder->GetMetaClass()).get() : nullptr;
}

ZolNUVMetaClass* ZolNUV::FindMetaClassOf(const ZolBaseUnknown* object)
{
  if (!object) return nullptr;
  for (const ZolMetaClass* level = ZolMetaClass::Find(object->IsA()); level; level = level->GetBase())
    if (ZolNUVMetaClass* const found = FindMetaClass(level->IsA())) return found;
  return nullptr;
}
