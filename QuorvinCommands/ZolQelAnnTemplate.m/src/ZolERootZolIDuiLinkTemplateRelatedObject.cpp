/*
 * Tells which object a link template shows when it is routed to a drawing: the drawing's
 * representation, as the last element of a new descriptor. The descriptor it comes from plays no
 * part.
 */
#include "PLMIOmbVirtualObjectDescriptor.h"
#include "ZolIDuiLinkTemplateRelatedObject.h"
#include "ZolILinkableObject.h"
#include "ZolIPLMComponent.h"
#include "ZolQeiAssemblyToolbox.h"
#include "ZolQelVODToolbox.h"

/** Link templates that are routed to a drawing show its representation. */
class ZolERootZolIDuiLinkTemplateRelatedObject : public ZolDuiLinkTemplateRelatedObjectAdapter {
  ZOL_CLASS(ZolERootZolIDuiLinkTemplateRelatedObject);

public:
  HRESULT GetRelatedObjectDescriptor(const PLMIOmbVirtualObjectDescriptor_var& from,
                                     PLMIOmbVirtualObjectDescriptor_var& to) override;
};

ZOL_REGISTER(ZolERootZolIDuiLinkTemplateRelatedObject, CodeExtension, ZolIDuiLinkTemplateRelatedObject,
             "DrwDrawing");
ZOL_BOA(ZolIDuiLinkTemplateRelatedObject, ZolERootZolIDuiLinkTemplateRelatedObject);

HRESULT ZolERootZolIDuiLinkTemplateRelatedObject::GetRelatedObjectDescriptor(
    const PLMIOmbVirtualObjectDescriptor_var&, PLMIOmbVirtualObjectDescriptor_var& to)
{
  ZolIPLMComponent_var representation;
  ZolQeiPLMComponentsToolbox::GetPLMRepresentation(GetImpl(), representation);
  const ZolILinkableObject_var end = representation;
  // Empty both when no representation was found and when it cannot be linked to; the caller's
  // descriptor is then left as it was.
  ZOL_CHECK_HANDLER(end, return E_UNEXPECTED);
  to = ZolTake(ZolQelVODToolbox::CreateNewVOD());
  return to->SetLastElement(end);
}
