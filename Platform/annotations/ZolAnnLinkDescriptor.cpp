/*
 * Describes the link that a text is to get, either to a parameter or to an attribute of an object.
 * Both setters resolve a path to the object it targets and check it, and only then store target
 * and associativity, so a refused call leaves the earlier description as it was.
 */
#include "ZolAnnLinkDescriptor.h"

#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolIAnnLinkDescriptor.h"
#include "ZolILinkableObject.h"
#include "ZolIType.h"
#include "ZolIVrnParm.h"
#include "ZolQelVODToolbox.h"

ZOL_REGISTER(ZolAnnLinkDescriptor, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIAnnLinkDescriptor, ZolAnnLinkDescriptor);

ZolIAnnLinkDescriptor* ZolIAnnLinkDescriptor::CreateInstance()
{
  return ZolIAnnLinkDescriptor_var::__CastTo(ZolTake(new ZolAnnLinkDescriptor));
}

HRESULT ZolAnnLinkDescriptor::SetParameterLink(ZolBaseUnknown* target, unsigned char associative)
{
  ZOL_CHECK_PTR(target, return E_UNEXPECTED);
  ZolBaseUnknown_var parameter = target;
  // A target that is no path is taken as the parameter itself; a path that leads nowhere fails the
  // next check.
  if (const PLMIOmbVirtualObjectDescriptor_var path = target)
    parameter = ZolTake(ZolQelVODToolbox::GetTargetedObject(path));
  if (!ZolIVrnParm_var(parameter)) return E_INVALIDARG;
  // The null type and empty attribute also clear what an earlier SetAttributeLink stored.
  _target = {parameter.GetObject(), nullptr, ZolAttributeInfos()};
  _isAssociative = associative;
  return S_OK;
}

HRESULT ZolAnnLinkDescriptor::SetAttributeLink(PLMIOmbVirtualObjectDescriptor* object, ZolIType* type,
                                               const ZolAttributeInfos& attribute, unsigned char associative)
{
  ZOL_CHECK_PTR(object && type, return E_UNEXPECTED);
  const auto target = ZolTake(ZolQelVODToolbox::GetTargetedObject(object));
  if (!target) return E_INVALIDARG;
  _target = {target.GetObject(), type, attribute};
  _isAssociative = associative;
  return S_OK;
}
