// A sheet becomes the current one of its drawing: the selected one, or that which the user double-clicks.

#include "ZolFrmEditor.h"
#include "ZolI3DCompassPilot.h"
#include "ZolIEdit.h"
#include "ZolISheet.h"
#include "ZolMsgCatalog.h"
#include "ZolQesToolbox.h"
#include "ZolSheetChoice.h"
#include "ZolUndoRequest.h"

class ZolQelActivateSheetCmd : public ZolCommand {
  ZOL_CLASS(ZolQelActivateSheetCmd);

public:
  /** Without a sheet it is the selected one. */
  explicit ZolQelActivateSheetCmd(const ZolISheet_var& sheet = nullptr)
      : ZolCommand(nullptr, ClassName()), _sheet(sheet)
  {
    RequestStatusChange(1);
  }

  // Runs once per command object. The destruction asked for first is a delayed one, so the sheet
  // member still serves the call below it.
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    RequestDelayedDestruction();
    ActivateSheet();
    return ZolStatusChangeDone;
  }

private:
  void ActivateSheet();

  ZolISheet_var _sheet;
};
ZOL_REGISTER(ZolQelActivateSheetCmd, Implementation, ZolCommand, "ZolNull");
ZOL_FACTORY(ZolQelActivateSheetCmd);

// Takes the sheet given at construction, or else the leaf of the one selected path. Nothing
// happens when that sheet is already active, so a repeated double-click leaves no undo step.
void ZolQelActivateSheetCmd::ActivateSheet()
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_ENSURE_PTR(editor);
  if (const ZolI3DCompassPilot_var compass = editor->GetCompass(0)) compass->Reset();
  if (!_sheet) {
    const ZolCSO& selected = *editor->GetCSO();
    // Two selected sheets are refused just like none, as there would be no telling which is meant.
    if (selected.GetSize() != 1) return ZolCheckFailed("", "Invalid content of the CSO");
    // A leaf that is no sheet leaves the handler null, which the test below catches.
    if (const auto* const path = dynamic_cast<const ZolPathElement*>(selected[0]))
      _sheet = path->GetLeafElement();
  }
  // A step without any change would cost the user his redo.
  if (!_sheet || _sheet->IsNull() || _sheet->IsActiveSheet()) return;

  static const ZolUnicodeString title =
      ZolMsgCatalog::BuildMessage(ClassName(), "ZolQelActivateSheetCmd.UndoTitle");
  // Opened before the change, so that the switch of sheets falls into this undo step.
  ZolUndoRequest::Create(title, OmbUndoRedoContext());
  if (SUCCEEDED(ZolSheetChoice::MakeCurrent(_sheet))) ZolQesToolbox::UpdateOnBackgroundChange(_sheet, false);
}

// ---- the double-click

class ZolESheetEdit : public ZolExtIEdit {
  ZOL_CLASS(ZolESheetEdit);

public:
  ZolCommand* Activate(ZolPathElement*) override
  {
    // The extension sits on the sheet object itself, so the sheet comes from the implementation
    // and the path is not needed.
    const ZolISheet_var sheet = GetImpl();
    ZOL_CHECK_HANDLER(sheet, return nullptr);
    return new ZolQelActivateSheetCmd(sheet);
  }
};
ZOL_REGISTER(ZolESheetEdit, DataExtension, ZolExtIEdit, "Sheet", "SheetWkv");
ZOL_BOA(ZolIEdit, ZolESheetEdit);
