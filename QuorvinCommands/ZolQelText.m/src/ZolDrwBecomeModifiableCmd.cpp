/*
 * Activation looks through the changeable paths of the editor's current selection, keeps those
 * whose text reports itself as not modifiable, and calls MakeModifiable on each. All the work is
 * done by the time Activate returns, so the graph needs only one state with a way straight out.
 */
#include "MorvaneDrawingText.h"
#include "ZolChangeablePaths.h"
#include "ZolDfsDittoServices.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwText.h"
#include "ZolStateCommand.h"

/** Makes the selected texts modifiable, at once. */
class ZolDrwBecomeModifiableCmd : public ZolStateCommand {
  ZOL_CLASS(ZolDrwBecomeModifiableCmd);
  ZOL_CATALOG(ZolDrwBecomeModifiableCmd, ZolStateCommand);

public:
  ZolDrwBecomeModifiableCmd() : ZolStateCommand("ZolDrwBecomeModifiableCmd", ZolSharedCommand) {}

  void BuildGraph() override { AddTransition(GetInitialState("InitialState"), nullptr); }

  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
    ZOL_CHECK_PTR(editor, return ZolStatusChangeFailed);
    // A path is kept only if it holds a text, the service succeeds and its answer is 0. A text
    // whose state cannot be read is therefore left alone.
    const auto isFixed = [](const ZolPathElement& path) {
      const ZolIDrwText_var text = path.FindElement(ZolIDrwText::ClassId());
      unsigned char isModifiable = 1;
      return text && SUCCEEDED(ZolDfsDittoServices::IsModifiable(text, isModifiable)) && !isModifiable;
    };
    for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*editor->GetCSO(), isFixed))
      if (const MorvaneDrawingText_var text = path->FindElement(ZolIDrwText::ClassId()))
        text->MakeModifiable();
    return ZolStatusChangeDone;
  }
};

ZOL_REGISTER(ZolDrwBecomeModifiableCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolDrwBecomeModifiableCmd);
