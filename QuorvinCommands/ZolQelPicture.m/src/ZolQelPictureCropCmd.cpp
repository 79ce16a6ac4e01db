/*
 * Lets the user pick a picture and then starts ZolQelPictureManipCmd on it in crop mode. The
 * selection agent asks for elements with ZolIAnnImageStreamEditor, CollectObjects gathers the
 * paths that have it at their leaf, and ProcessObjects goes on only with exactly one. The handles
 * themselves belong to the command started last.
 */
#include "ZolIAnnImageStreamEditor.h"
#include "ZolIQelContextSpecific.h"
#include "ZolQelOneShotCmdAdapt.h"
#include "ZolQelPictureManipCmd.h"
#include "ZolQeuEditorToolbox.h"

/** Gives the selected picture the handles that crop it. */
class ZolQelPictureCropCmd : public ZolQelOneShotCmdAdapt {
  ZOL_CLASS(ZolQelPictureCropCmd);
  ZOL_CATALOG(ZolQelPictureCropCmd, ZolQelOneShotCmdAdapt);

public:
  ZolQelPictureCropCmd() : ZolQelOneShotCmdAdapt(ClassName(), 0, ZolExclusiveCommand) {}

  ZolPathElementAgent* CreateSelectionAgent() override;
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override;
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override;
};
ZOL_REGISTER(ZolQelPictureCropCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelPictureCropCmd);

ZolPathElementAgent* ZolQelPictureCropCmd::CreateSelectionAgent()
{
  const auto context = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIQelContextSpecific>(GetEditor());
  ZOL_CHECK_HANDLER(context, return nullptr);
  return context->CreatePathElementAgent("CreateSelectionAgent", 0, ZolIAnnImageStreamEditor::ClassName(),
                                         Highlights | TakesSeveral);
}

HRESULT ZolQelPictureCropCmd::CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_PTR(path && path->GetLeafElement(), return E_UNEXPECTED);
  if (ZolIAnnImageStreamEditor_var(path->GetLeafElement())) list.Append(path);
  // The whole list decides, so a path that does not fit still gives S_OK once an earlier one has
  // been collected.
  return list.Size() ? S_OK : S_FALSE;
}

HRESULT ZolQelPictureCropCmd::ProcessObjects(ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_TRUE(list.Size() == 1, return E_UNEXPECTED);  // of several, nobody knows which one is meant
  // The list counts from 1. The command started below clones this path, so it does not depend on
  // the list.
  auto* const path = ZolSysDynamicCast<ZolPathElement>(list[1]);
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  new ZolQelPictureManipCmd(path, ZolQelPictureProxy::Crop);
  return S_OK;
}
