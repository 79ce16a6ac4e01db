#include "ZolFrmEditor.h"
#include "ZolIAnnIsolate.h"
#include "ZolMsgCatalog.h"
#include "ZolStateCommand.h"

static constexpr char CommandName[] = "ZolDrwTextIsolAttrLinkCmd";

/** Turns the links of the selected annotations into plain text, and ends. */
class ZolDrwTextIsolAttrLinkCmd : public ZolStateCommand {
public:
  explicit ZolDrwTextIsolAttrLinkCmd(void* = nullptr) : ZolStateCommand(CommandName, ZolSharedCommand)
  {
    SetUndoTitle(ZolMsgCatalog::BuildMessage(CommandName, "UndoTitle"));
  }
  void BuildGraph() override { AddTransition(GetInitialState("IsolAttrLinkState"), nullptr); }
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;

  ZolString GetResourceFilename(int level) const override
  {
    return level > 0 ? ZolStateCommand::GetResourceFilename(level - 1) : CommandName;
  }
  ZolString GetResourceClass(int level) const override
  {
    return level > 0 ? ZolStateCommand::GetResourceClass(level - 1) : CommandName;
  }
  int IsOtherResourceFile(int level) const override
  {
    return level > 0 ? ZolStateCommand::IsOtherResourceFile(level - 1) : 0;
  }
};
ZOL_FACTORY(ZolDrwTextIsolAttrLinkCmd, void*);

ZolStatusChangeRC ZolDrwTextIsolAttrLinkCmd::Activate(ZolCommand*, ZolNotification*)
{
  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor, return ZolStatusChangeFailed);
  ZolCSO* const selection = editor->GetCSO();
  ZOL_CHECK_PTR(selection, return ZolStatusChangeFailed);
  constexpr int ParameterLinks = 2;
  for (int i = selection->GetSize() - 1; i >= 0; --i) {
    const auto* const path = ZolSysDynamicCast<ZolPathElement>((*selection)[i]);
    ZolBaseUnknown* const leaf = path ? path->GetLeafElement() : nullptr;
    ZOL_CHECK_PTR(leaf, continue);
    if (const ZolIAnnIsolate_var annotation = leaf) annotation->Isolate(ParameterLinks);
  }
  return ZolStatusChangeDone;
}
