/*
 * Sets the print area state of the selected sheets that belong to the active drawing and can be
 * changed, then may hand over to the command for editing an area. The graph has two steps: the
 * first transition writes the state to the sheets, the second, when switching on, looks at the
 * selection again and starts ZolQelVisualizePrintAreaCmd. Both steps resolve a path through
 * GetPrintAreaSheet, so they agree on which sheets count.
 */
#include "ZolChangeablePaths.h"
#include "ZolFrmEditor.h"
#include "ZolIDftSheet.h"
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolMsgCatalog.h"
#include "ZolQelVisualizePrintAreaCmd.h"
#include "ZolQeuEditorToolbox.h"

/** Switches the print areas of the selected sheets on or off. That of a single current sheet is edited at once. */
class ZolQelActivatePrintAreaCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelActivatePrintAreaCmd);
  ZOL_CATALOG(ZolQelActivatePrintAreaCmd, ZolStateCommand);

public:
  // Null and numbers other than 1 and -1 become Invalid, so the other methods have just one bad
  // value to test for.
  explicit ZolQelActivatePrintAreaCmd(const int* mode)
      : ZolStateCommand(ZolExclusiveCommand), _mode(mode && (*mode == On || *mode == Off) ? *mode : Invalid)
  {}
  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    // With an invalid mode the command asks for its own destruction and reports failure through
    // GetStatus.
    if (_mode == Invalid) RequestDelayedDestruction();
    return GetStatus();
  }
  ZolStatusChangeRC Desactivate(ZolCommand*, ZolNotification*) override { return GetStatus(); }
  ZolStatusChangeRC Cancel(ZolCommand*, ZolNotification*) override { return ZolStatusChangeDone; }
  void BuildGraph() override;

private:
  typedef ZolQelActivatePrintAreaCmd Self;
  enum Mode : int { Off = -1, Invalid = 0, On = 1 };

  ZolStatusChangeRC GetStatus() const
  {
    ZOL_CHECK_TRUE(_mode != Invalid, return ZolStatusChangeFailed);
    return ZolStatusChangeDone;
  }
  unsigned char Action_SetPrintAreaState(void*);
  unsigned char Action_VisualizePrintArea(void*);
  /** The sheet to which a selected path leads; null for other elements, and for sheets of other drawings. */
  ZolIDftSheet_var GetPrintAreaSheet(const ZolPathElement& path, bool& isActive) const;

  const int _mode;
};
ZOL_REGISTER(ZolQelActivatePrintAreaCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelActivatePrintAreaCmd, const int*);

void ZolQelActivatePrintAreaCmd::BuildGraph()
{
  ZOL_ENSURE_TRUE(_mode != Invalid);
  SetUndoTitle(ZolMsgCatalog::BuildMessage(
      ClassName(), _mode == On ? "UndoActivatePrintAreaMsg" : "UndoDeactivatePrintAreaMsg"));
  ZolDialogState* const selected = GetInitialState("GetObjectFromCSO");
  ZolDialogState* const activation = AddDialogState("PrintAreaActivation");
  // Neither state has a dialog agent and neither transition a condition: the input is the
  // selection alone. The state must be written first, because the second action reads it back from
  // the sheet.
  AddTransition(selected, activation, nullptr, Action(&Self::Action_SetPrintAreaState));
  AddTransition(activation, nullptr, nullptr,
                _mode == On ? Action(&Self::Action_VisualizePrintArea) : nullptr);
}

ZolIDftSheet_var ZolQelActivatePrintAreaCmd::GetPrintAreaSheet(const ZolPathElement& path,
                                                               bool& isActive) const
{
  const ZolISheet_var sheet = path.GetLeafElement();
  if (!sheet) return nullptr;
  // Written as soon as the leaf is a sheet, even if null is returned further down. For other
  // leaves it keeps the caller's value, so callers set it to false first.
  isActive = sheet->IsActiveSheet();
  const ZolIDrawing_var active = ZolQeuEditorToolbox::GetUIActiveObject<ZolIDrawing>(GetEditor());
  if (!active) {
    ZolCheckFailed("", "could not get drawing ui-active object");
    return nullptr;
  }
  ZolIDrawing_var drawing;
  sheet->GetDrawing(drawing);
  return drawing && drawing->IsEqual(active) ? ZolIDftSheet_var(sheet) : nullptr;
}

unsigned char ZolQelActivatePrintAreaCmd::Action_SetPrintAreaState(void*)
{
  ZOL_CHECK_PTR(GetEditor() && GetEditor()->GetCSO(), return false);
  bool isActive = false;
  const auto hasPrintArea = [&](const ZolPathElement& path) {
    return GetPrintAreaSheet(path, isActive) != nullptr;
  };
  // The result of GetPrintAreaSheet is used here without a null test, which relies on hasPrintArea
  // having filtered the paths with the same method. A sheet that fails is reported and the loop
  // goes on with the next.
  for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*GetEditor()->GetCSO(), hasPrintArea))
    if (FAILED(GetPrintAreaSheet(*path, isActive)->SetPrintAreaState(_mode == On)))
      ZolCheckFailed("", "could not set print area state");
  return true;
}

unsigned char ZolQelActivatePrintAreaCmd::Action_VisualizePrintArea(void*)
{
  ZOL_CHECK_PTR(GetEditor() && GetEditor()->GetCSO(), return false);
  const ZolSO& selection = *GetEditor()->GetCSO();
  // With two or more selected elements, or one that is not a path, there is no sheet to edit and
  // the action still succeeds.
  const auto* const path = selection.GetSize() == 1 ? dynamic_cast<ZolPathElement*>(selection[0]) : nullptr;
  bool isActive = false;
  const ZolIDftSheet_var sheet = path ? GetPrintAreaSheet(*path, isActive) : nullptr;
  // A locked sheet has refused it.
  if (sheet && isActive && sheet->GetPrintAreaState()) new ZolQelVisualizePrintAreaCmd;
  return true;
}
