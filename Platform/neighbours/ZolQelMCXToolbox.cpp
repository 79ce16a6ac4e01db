#include "ZolQelMCXToolbox.h"

#include "ZolIMCXAssemblyBase.h"
#include "ZolIMCXAssemblyManager.h"
#include "ZolIMCXBase.h"

ZOL_REGISTER(ZolAnnotationSet3D, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIMCXBase, ZolAnnotationSet3D);
ZOL_TIE(ZolIMCXAssemblyBase, ZolAnnotationSet3D);
ZOL_TIE(ZolIMCXAssemblyManager, ZolAnnotationSet3D);

/** Null and a failed check for what is no feature. */
static ZolFeatureObject* Find(const ZolBaseUnknown_var& object)
{
  auto* const feature = dynamic_cast<ZolFeatureObject*>(object ? object->GetImpl() : nullptr);
  ZOL_CHECK_PTR(feature);
  return feature;
}

HRESULT ZolAnnotationSet3D::GetManager(ZolIMCXAssemblyManager_var& manager)
{
  manager = this;
  return S_OK;
}

HRESULT ZolAnnotationSet3D::Remove(const ZolIMCXAssemblyBase_var& base)
{
  ZolFeatureObject* const set = Find(base);
  if (!set) return E_INVALIDARG;
  set->Delete();
  return S_OK;
}

HRESULT ZolQelMCXToolbox::RemoveAnnotationDefinitionFromSet(const ZolBaseUnknown_var& annotation)
{
  ZolFeatureObject* const feature = Find(annotation);
  if (!feature) return E_INVALIDARG;
  feature->Delete();
  return S_OK;
}
