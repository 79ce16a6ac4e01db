/*
 * Climbs from the element to the path's leaf, noting each level passed, then appends those levels
 * in turn.
 */
#include "ZolPathFromView.h"

#include "ZolFeatureObject.h"
#include "ZolPathElement.h"

HRESULT ZolExtendPath(ZolPathElement* path, ZolFeatureObject* element)
{
  ZOL_CHECK_PTR(path && element, return E_UNEXPECTED);
  path->InitToLeafElement();
  const ZolBaseUnknown* const leaf = path->NextFatherElement();
  std::vector<ZolFeatureObject*> below;
  ZolFeatureObject* level = element;
  for (; level && !level->IsEqual(leaf); level = level->GetParent()) below.push_back(level);
  if (!level || element->IsDeleted()) return E_FAIL;
  // The element was noted first, so taking from the back adds each parent before its child.
  while (!below.empty()) {
    path->AddChildElement(below.back());
    below.pop_back();
  }
  return S_OK;
}
