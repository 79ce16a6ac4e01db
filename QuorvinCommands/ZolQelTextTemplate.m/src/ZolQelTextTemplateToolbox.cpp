#include "ZolQelTextTemplateToolbox.h"

#include "ZolQelAnnLinkTemplate.h"

ZOL_REGISTER(ZolQelAnnLinkTemplate, Implementation, ZolVidCtl, "ZolNull");

ZolVidFraPanel* ZolQelTextTemplateToolbox::CreateLinkTemplatePanel(const ZolIDrwTextTemplate_var&,
                                                                   unsigned char)
{
  return nullptr;
}
