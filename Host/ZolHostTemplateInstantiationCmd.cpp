#include "ZolHostTemplateInstantiationCmd.h"

#include "ZolHostRouteLinkCmd.h"
#include "ZolPathElementAgent.h"
#include "ZolQelAssocInfosDim.h"
#include "ZolQelTextTemplateToolbox.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(ZolHostTemplateInstantiationCmd, Implementation, ZolQelAnnTemplateInstantiationCmd, "ZolNull");
ZOL_FACTORY(ZolHostTemplateInstantiationCmd, const int*);

ZolPathElementAgent* ZolHostTemplateInstantiationCmd::CreateSheetSelectionAgent()
{
  return new ZolPathElementAgent("SheetSelectionAgent");
}

ZolQelRouteLinkCmd* ZolHostTemplateInstantiationCmd::CreateRouteLinkCommand()
{
  return new ZolHostRouteLinkCmd(ZolOwnedCommand);
}

HRESULT ZolHostTemplateInstantiationCmd::ResolveTextLinksOnDimension(const ZolBaseUnknown_var& text,
                                                                     const ZolBaseUnknown_var& infos)
{
  const auto* const onDimension = ZolSysDynamicCast<ZolQelAssocInfosDim>(infos);
  ZOL_CHECK_PTR(onDimension, return E_UNEXPECTED);
  ZolPathElement view;
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), view);
  const auto dimension =
      ZolTake(ZolQeuEditorToolbox::BuildPath(&view, ZolTake(onDimension->GetAssociativeObject())));
  ZolListValZolUnicodeString notLoaded;
  return ZolQelTextTemplateToolbox::ResolveTextLinkTemplates(text, dimension, notLoaded);
}
