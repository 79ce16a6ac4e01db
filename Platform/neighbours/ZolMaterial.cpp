#include "ZolMaterial.h"

#include "ZolIDrwMaterial.h"
#include "ZolIMaterialReference.h"
#include "ZolIPLMComponent.h"
#include "ZolPartElement.h"
#include "ZolPlmComponent.h"

ZOL_REGISTER(ZolMaterialObject, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIMaterialReference, ZolMaterialObject);
ZOL_TIE(ZolIMaterialDomain, ZolMaterialObject);
ZOL_TIE(ZolIDrwMaterial, ZolMaterialObject);
ZOL_REGISTER(ZolOmbObjectInContext, Implementation, ZolBaseUnknown, "ZolNull");

HRESULT ZolMaterialObject::ListDomains(const ZolString& type, ZolListValZolBaseUnknown_var& domains)
{
  if (type == ZolMaterialTools::GetDomainDraftingType()) domains.Append(this);
  return S_OK;
}

HRESULT ZolMaterialObject::GetFeature(const ZolString& name, ZolBaseUnknown_var& feature)
{
  if (name != "DrwFeatureMaterial") return E_FAIL;
  feature = this;
  return S_OK;
}

ZolOmbObjectInContext* ZolOmbObjectInContext::CreateObjectInContext(const ZolListPtrZolIPLMComponent&,
                                                                    ZolIPLMComponent* representation,
                                                                    ZolBaseUnknown* object)
{
  const auto* const component = ZolSysDynamicCast<ZolPlmComponent>(representation);
  const ZolBaseUnknown_var target = object ? object : component ? component->GetData().GetObject() : nullptr;
  if (!target) return nullptr;
  auto* const made = new ZolOmbObjectInContext;
  made->_object = target;
  return made;
}

HRESULT ZolMatAppliedAccess::GetMaterialCore(ZolOmbObjectInContext* object, const char* interface,
                                             ZolBaseUnknown*& material)
{
  ZOL_CHECK_PTR(object, return E_INVALIDARG);
  material = nullptr;
  ZolClassId iid;
  const HRESULT known = ZolInterfaceDictionary::GetIdFromName(interface, iid);
  if (FAILED(known)) return known;
  const ZolFeatureObject* level = ZolSysDynamicCast<ZolFeatureObject>(object->GetTarget());
  for (; level; level = level->GetParent()) {
    const auto* const element = dynamic_cast<const ZolPartElement*>(level);
    if (element && element->GetMaterial())
      return element->GetMaterial()->QueryInterface(iid, reinterpret_cast<void**>(&material));
  }
  return E_FAIL;
}
