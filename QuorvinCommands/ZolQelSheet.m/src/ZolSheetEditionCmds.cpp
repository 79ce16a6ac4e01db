// A sheet's background, with its frame and title block, is edited apart from its working views.

#include "ZolCommand.h"
#include "ZolDftEditorToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIDrawing.h"
#include "ZolIDrawingServices.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCreateGlobalUndo.h"
#include "ZolQesToolbox.h"

/** Works on the current sheet, or from the contextual menu on the selected one, which becomes current. */
class ZolSheetEditionCmd : public ZolCommand {
public:
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    RequestDelayedDestruction();
    return FindSheet() && SwitchEdition() ? ZolStatusChangeDone : ZolStatusChangeFailed;
  }

protected:
  ZolSheetEditionCmd(const ZolString& name, const char* argument) : ZolCommand(name, ZolExclusiveCommand)
  {
    if (!argument) return;
    _isFromMenu = ZolString(argument) == "FromContextualMenu";
    ZOL_CHECK_TRUE(_isFromMenu);
  }

  virtual bool SwitchEdition() = 0;
  /** False when it is already. */
  bool MakeSheetCurrent() { return !_sheet->IsActiveSheet() && SUCCEEDED(_drawing->SetCurrentSheet(_sheet)); }
  /** The view that was current before the background was edited. Null when none is remembered, or when it is gone. */
  ZolIView_var GetPreviousView() const
  {
    ZolBaseUnknown_var view;
    return _services->GetObject(GetKey(), view) == S_OK && !view->IsNull() ? view : nullptr;
  }
  void SetPreviousView(const ZolIView_var& view) { _services->SetObject(GetKey(), view); }
  static void EmptySelection() { ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty(1); }
  void AddUndoStep() const
  {
    const ZolString key = GetName() + (_isFromMenu ? ".Context.UndoTitle" : ".UndoTitle");
    new ZolQelCreateGlobalUndo(ZolMsgCatalog::BuildMessage("ZolDrwUndoNlsForCmd", key), 0);
  }

  ZolISheet_var _sheet;

private:
  bool FindSheet();
  ZolString GetKey() const
  {
    const auto identity = reinterpret_cast<std::uintptr_t>(_sheet->GetImpl(0));
    return ("PreviousCurrentView" + std::to_string(identity)).c_str();
  }

  bool _isFromMenu = false;
  ZolIDrawing_var _drawing;
  ZolIDrawingServices_var _services;
};

bool ZolSheetEditionCmd::FindSheet()
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZOL_CHECK_PTR(editor, return false);
  _drawing = ZolDftEditorToolbox::GetActiveWorkingForm<ZolIDrawing>(editor);
  if (!_drawing) return false;
  _sheet = _drawing->GetCurrentSheet();
  ZOL_CHECK_HANDLER(_sheet, return false);
  if (_isFromMenu) {
    const ZolCSO& selected = *editor->GetCSO();
    ZOL_CHECK_TRUE(selected.GetSize() == 1, return false);
    const auto* const path = dynamic_cast<const ZolPathElement*>(selected[0]);
    ZOL_CHECK_PTR(path, return false);
    _sheet = path->GetLeafElement();
    ZOL_CHECK_HANDLER(_sheet, return false);
  }
  _services = _drawing;
  ZOL_CHECK_HANDLER(_services, return false);
  return true;
}

enum EditionMode : int { EditsBackground = 0, EditsWorkingViews = 1 };

/** The user edits the background. */
class ZolDrwEditFrame : public ZolSheetEditionCmd {
  ZOL_CLASS(ZolDrwEditFrame);

public:
  explicit ZolDrwEditFrame(const char* argument) : ZolSheetEditionCmd(ClassName(), argument) {}

private:
  bool SwitchEdition() override
  {
    ZolIView_var current;
    ZolBaseUnknown_var background;
    _sheet->GetCurrentView(current);
    _sheet->GetBackgroundView(background);
    ZOL_CHECK_HANDLER(current && background, return false);
    if (MakeSheetCurrent()) ZolQesToolbox::UpdateOnBackgroundChange(_sheet, false);
    // Asked for twice, the way back still leads to the working view.
    if (!current->IsEqual(background)) SetPreviousView(current);
    _sheet->SetCurrentView(background);
    _sheet->SetEditionMode(EditsBackground);
    EmptySelection();
    AddUndoStep();
    return true;
  }
};
ZOL_REGISTER(ZolDrwEditFrame, Implementation, ZolCommand, "ZolNull");
ZOL_FACTORY(ZolDrwEditFrame, const char*);

/** The user goes back to the working views, to that from which he came. */
class ZolDrwEditSheet : public ZolSheetEditionCmd {
  ZOL_CLASS(ZolDrwEditSheet);

public:
  explicit ZolDrwEditSheet(const char* argument) : ZolSheetEditionCmd(ClassName(), argument) {}

private:
  bool SwitchEdition() override
  {
    ZolIView_var view = GetPreviousView();
    if (!view) {
      ZolBaseUnknown_var main;
      _sheet->GetMainView(main);
      view = main;
    }
    ZOL_CHECK_HANDLER(view, return false);
    SetPreviousView(nullptr);
    _sheet->SetCurrentView(view);
    _sheet->SetEditionMode(EditsWorkingViews);
    MakeSheetCurrent();
    EmptySelection();
    ZolQesToolbox::UpdateOnBackgroundChange(_sheet, false);
    AddUndoStep();
    return true;
  }
};
ZOL_REGISTER(ZolDrwEditSheet, Implementation, ZolCommand, "ZolNull");
ZOL_FACTORY(ZolDrwEditSheet, const char*);
