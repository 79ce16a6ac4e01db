#include "ZolChangeablePaths.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnIsolate.h"
#include "ZolStateCommand.h"

/** Turns the links of the selected annotations into plain text, and ends. */
class ZolDrwTextIsolAttrLinkCmd : public ZolStateCommand {
  ZOL_CATALOG(ZolDrwTextIsolAttrLinkCmd, ZolStateCommand);

public:
  ZolDrwTextIsolAttrLinkCmd() : ZolStateCommand("ZolDrwTextIsolAttrLinkCmd", ZolSharedCommand) {}
  void BuildGraph() override { AddTransition(GetInitialState("IsolAttrLinkState"), nullptr); }
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;
};
ZOL_FACTORY(ZolDrwTextIsolAttrLinkCmd);

ZolStatusChangeRC ZolDrwTextIsolAttrLinkCmd::Activate(ZolCommand*, ZolNotification*)
{
  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor, return ZolStatusChangeFailed);
  constexpr int ParameterLinks = 2;
  const auto isAnnotation = [](const ZolPathElement& path) {
    return ZolIAnnIsolate_var(path.GetLeafElement()) != nullptr;
  };
  for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*editor->GetCSO(), isAnnotation))
    ZolIAnnIsolate_var(path->GetLeafElement())->Isolate(ParameterLinks);
  return ZolStatusChangeDone;
}
