/*
 * Holds what the providers of related objects share, and the provider for views. The base class
 * turns a picked path into a descriptor and passes it to the overload that derived classes
 * override. For a view, the related objects are the view itself and then its make-up, each
 * described by a clone of the picked descriptor with another last element.
 */
#include "ZolQelAttrLinkRelatedObjectAdapter.h"

#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolDftModelToolbox.h"
#include "ZolILinkableObject.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelTextAttrLinkToolbox.h"

ZOL_REGISTER(ZolQelAttrLinkRelatedObjectAdapter, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolViewZolIQelAttrLinkRelatedObjectAdapter, Implementation, ZolQelAttrLinkRelatedObjectAdapter,
             "ZolNull");

HRESULT ZolQelAttrLinkRelatedObjectAdapter::GetRelatedObjectList(const ZolPathElement* picked,
                                                                 ZolListValZolBaseUnknown_var& related)
{
  PLMIOmbVirtualObjectDescriptor_var descriptor;
  // A path that can't be turned into a descriptor ends the call before related is touched.
  const HRESULT isKnown = ZolQelPathElementToolbox::ComputeVODFromPathElement(picked, descriptor);
  ZOL_CHECK_TRUE(SUCCEEDED(isKnown), return E_UNEXPECTED);
  return GetRelatedObjectList(descriptor, related);
}

HRESULT ZolViewZolIQelAttrLinkRelatedObjectAdapter::GetRelatedObjectList(
    PLMIOmbVirtualObjectDescriptor_var& picked, ZolListValZolBaseUnknown_var& related)
{
  related.RemoveAll();
  ZOL_CHECK_HANDLER(picked, return E_UNEXPECTED);
  ZolBaseUnknown* const view = GetImpl();
  void* found = nullptr;
  ZolDftModelToolbox::FindMakeup(view, ZolILinkableObject::ClassId(), &found);
  const auto makeUp = ZolTake(static_cast<ZolILinkableObject*>(found));
  // The view comes first, so its rows are listed before those of the make-up.
  for (const ZolBaseUnknown_var& last : {ZolBaseUnknown_var(view), ZolBaseUnknown_var(makeUp)}) {
    if (!last) continue;  // the sheet's own view has no make-up
    const auto descriptor = ZolQelTextAttrLinkToolbox::CloneWithLastElement(picked, last);
    ZOL_CHECK_HANDLER(descriptor, return E_UNEXPECTED);
    related.Append(descriptor);
  }
  return S_OK;
}
