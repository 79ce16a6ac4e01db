#include "MorvaneDrawingText.h"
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
    const ZolSO* const selection = editor ? editor->GetCSO() : nullptr;
    for (int i = 0; selection && i < selection->GetSize(); ++i) {
      const auto* const path = ZolSysDynamicCast<ZolPathElement>((*selection)[i]);
      const ZolIDrwText_var text = path ? path->FindElement(ZolIDrwText::ClassId()) : nullptr;
      unsigned char isModifiable = 1;
      if (!text || FAILED(ZolDfsDittoServices::IsModifiable(text, isModifiable)) || isModifiable) continue;
      if (const MorvaneDrawingText_var automation = text) automation->MakeModifiable();
    }
    return ZolStatusChangeDone;
  }
};

ZOL_REGISTER(ZolDrwBecomeModifiableCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolDrwBecomeModifiableCmd);
