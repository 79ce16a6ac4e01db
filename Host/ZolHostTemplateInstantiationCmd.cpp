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
  const auto dimension = ZolTake(onDimension->GetAssociativeObject());
  ZolPathElement view;
  ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), view);
  auto path = ZolTake(ZolQeuEditorToolbox::BuildPath(&view, dimension));
  if (!path) path = ZolTake(new ZolPathElement(dimension));  // it lies in another view
  ZolListValZolUnicodeString notLoaded;
  return ZolQelTextTemplateToolbox::ResolveTextLinkTemplates(text, path, notLoaded);
}
