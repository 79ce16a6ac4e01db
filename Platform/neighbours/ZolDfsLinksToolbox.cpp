/*
 * Casts the leaf element of a path to its linkable interface and fails when there is none.
 */
#include "ZolDfsLinksToolbox.h"

#include "ZolIDftLinkableObject.h"
#include "ZolPathElement.h"

HRESULT ZolDfsLinksToolbox::PathElementToDftLinkable(ZolIDftLinkableObject*& linkable, ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return E_INVALIDARG);
  linkable = ZolIDftLinkableObject_var::__CastTo(path->GetLeafElement());
  return linkable ? S_OK : E_FAIL;
}
