#include "ZolQelVODToolbox.h"

#include "ZolIDftLinkableObject.h"
#include "ZolILinkableObject.h"
#include "ZolObjectDescriptor.h"

PLMIOmbVirtualObjectDescriptor* ZolQelVODToolbox::CreateNewVOD() { return new ZolObjectDescriptor; }

PLMIOmbVirtualObjectDescriptor* ZolQelVODToolbox::Clone(PLMIOmbVirtualObjectDescriptor* descriptor)
{
  const auto* const original = ZolSysDynamicCast<ZolObjectDescriptor>(descriptor);
  ZOL_CHECK_PTR(original, return nullptr);
  return new ZolObjectDescriptor(*original);
}

ZolILinkableObject* ZolQelVODToolbox::GetTargetedObject(PLMIOmbVirtualObjectDescriptor* descriptor)
{
  const auto* const known = ZolSysDynamicCast<ZolObjectDescriptor>(descriptor);
  ZOL_CHECK_PTR(known, return nullptr);
  return ZolILinkableObject_var::__CastTo(known->GetTarget());
}

PLMIOmbVirtualObjectDescriptor* ZolQelVODToolbox::CreateVODFromDftLO(ZolIDftLinkableObject* object)
{
  const ZolILinkableObject_var end = object;
  ZOL_CHECK_HANDLER(end, return nullptr);
  PLMIOmbVirtualObjectDescriptor* const made = CreateNewVOD();
  made->SetLastElement(end);
  return made;
}
