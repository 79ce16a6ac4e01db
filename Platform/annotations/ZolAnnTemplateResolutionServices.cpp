/*
 * Points the link templates of a text at one target and then has the text update them together.
 * The first link that refuses the target ends the call with its error, before the update.
 */
#include "ZolAnnTemplateResolutionServices.h"

#include "ZolIDrwTextTemplate.h"
#include "ZolTextPiece.h"

HRESULT ZolAnnTemplateResolutionServices::LinkTextTemplate(ZolBaseUnknown* text,
                                                           PLMIOmbVirtualObjectDescriptor* target)
{
  const ZolIDrwTextTemplate_var annTemplate = text;
  ZOL_CHECK_PTR(annTemplate && target, return E_UNEXPECTED);
  ZolOmxBaseVector<ZolAnnLinkTemplate*> links;
  annTemplate->GetLinkTemplates(links);
  for (ZolAnnLinkTemplate* link : links) {
    const HRESULT result = link->SetTarget(target);
    if (FAILED(result)) return result;
  }
  return annTemplate->UpdateLinkTemplates(links);
}
