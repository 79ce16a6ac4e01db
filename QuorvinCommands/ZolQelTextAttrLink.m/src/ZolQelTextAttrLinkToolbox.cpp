/*
 * Helpers shared by the link command, its agents and the rows: which elements can be picked, how
 * an object is named, and how a descriptor leads to its target. They keep no state.
 */
#include "ZolQelTextAttrLinkToolbox.h"

#include "ZolIAlias.h"
#include "ZolILinkableObject.h"
#include "ZolIParmPublisher.h"
#include "ZolIParmSelector.h"
#include "ZolIVrnObject.h"
#include "ZolIVrnValue.h"
#include "ZolPathElementAgent.h"
#include "ZolQelVODToolbox.h"
#include "ZolVrnServices.h"

void ZolQelTextAttrLinkToolbox::AcceptLinkableObjects(ZolPathElementAgent& agent)
{
  // Sets the first type, and the others are added to it; callers add their own types afterwards.
  agent.SetElementType(ZolIParmPublisher::ClassName());
  agent.AddElementType(ZolIParmSelector::ClassName());
  agent.AddElementType(ZolIVrnObject::ClassName());
}

ZolUnicodeString ZolQelTextAttrLinkToolbox::GetName(const ZolBaseUnknown_var& object)
{
  ZolUnicodeString name;
  if (const ZolIVrnObject_var known = object)
    if (const ZolIVrnValue_var value = ZolVrnSharedServices::GetValue(known, "Name"))
      name = value->GetString();
  // The "Name" attribute wins; the alias serves only when it is missing or empty.
  if (!name.IsEmpty()) return name;
  ZOL_CHECK_HANDLER(ZolIAlias_var(object));
  return GetAlias(object);
}

ZolUnicodeString ZolQelTextAttrLinkToolbox::GetAlias(const ZolBaseUnknown_var& object)
{
  ZolUnicodeString alias;
  if (const ZolIAlias_var named = object) named->GetAlias(alias);
  return alias;
}

ZolBaseUnknown_var ZolQelTextAttrLinkToolbox::GetTargetedObject(PLMIOmbVirtualObjectDescriptor* descriptor)
{
  ZOL_CHECK_HANDLER(descriptor, return nullptr);
  // ZolTake takes over the reference from the toolbox, so the caller has nothing to release.
  return ZolTake(ZolQelVODToolbox::GetTargetedObject(descriptor));
}

PLMIOmbVirtualObjectDescriptor_var ZolQelTextAttrLinkToolbox::CloneWithLastElement(
    PLMIOmbVirtualObjectDescriptor* descriptor, const ZolBaseUnknown_var& last)
{
  const ZolILinkableObject_var linkable = last;
  ZOL_CHECK_HANDLER(descriptor && linkable, return nullptr);
  // The last element is replaced in the copy only, and the caller's descriptor stays unchanged.
  // Any failed step gives null, never a half-changed clone.
  const auto clone = ZolTake(ZolQelVODToolbox::Clone(descriptor));
  ZOL_CHECK_HANDLER(clone, return nullptr);
  ZOL_CHECK_TRUE(SUCCEEDED(clone->SetLastElement(linkable)), return nullptr);
  return clone;
}
