/*
 * Builds a dialog with two framed radio buttons, one for a new sheet and one for a sheet from a
 * list, and reports the choice as an index. Build creates the controls, which the other methods
 * rely on, and sets the first choice. Later notifications from the buttons or the list go through
 * Choose, which checks one button and unchecks the other.
 */
#include "ZolDrwDittoExposeDlg.h"

#include "ZolDlgFrame.h"
#include "ZolDlgLabel.h"
#include "ZolDlgRadioButton.h"
#include "ZolDlgSelectorList.h"

ZOL_REGISTER(ZolDrwDittoExposeDlg, Implementation, ZolDlgDialog, "ZolNull");

static constexpr unsigned Fill = 30;

static bool IsOn(const ZolDlgRadioButton* button) { return button->GetState() == ZolDlgCheck; }

void ZolDrwDittoExposeDlg::Build(const ZolListValZolUnicodeString& names, int index)
{
  StretchRow(1);
  StretchColumn(0);
  const auto addFrame = [this](const char* name, int row) {
    auto* const frame = new ZolDlgFrame(this, name, 0x80001);
    frame->PlaceInGrid(row, 0, 1, 1, Fill);
    return frame;
  };
  const auto addButton = [this](ZolDialog* frame, const char* name, int columns) {
    auto* const button = new ZolDlgRadioButton(frame, name);
    button->PlaceInGrid(0, 0, columns, 1, Fill);
    AddAnalyseNotificationCB(button, button->GetRadioModifyNotification(),
                             &ZolDrwDittoExposeDlg::OnControlNotification);
    return button;
  };
  ZolDialog* const newFrame = addFrame("FrameNewSheet", 0);
  newFrame->StretchColumn(2);
  _newSheet = addButton(newFrame, "RadNewSheet", 3);

  ZolDialog* const selectFrame = addFrame("FrameSelectSheet", 1);
  selectFrame->StretchRow(1);
  selectFrame->StretchColumn(1);
  _selectedSheet = addButton(selectFrame, "RadSelSheet", 2);
  // An empty icon fills column 0, so the list stands indented below its button.
  auto* const indent = new ZolDlgLabel(selectFrame, "pLbl1");
  indent->PlaceInGrid(1, 0, 1, 1, Fill);
  indent->SetIconName("I_Empty");
  _sheets = new ZolDlgSelectorList(selectFrame, "SelectionSheet");
  _sheets->PlaceInGrid(1, 1, 1, 1, Fill);
  AddAnalyseNotificationCB(_sheets, _sheets->GetListSelectNotification(),
                           &ZolDrwDittoExposeDlg::OnControlNotification);

  for (const ZolUnicodeString& name : names) _sheets->SetLine(name);
  _sheets->SetSelect(std::min(index, names.Size()) - 1);
  const bool isNew = !names.Size();
  // With no sheet to list, a new one is the only choice left.
  if (isNew) selectFrame->SetSensitivity(ZolDlgDisable);
  Choose(isNew);
  (isNew ? _newSheet : _selectedSheet)->SetFocus();
}

/** The buttons stand in frames of their own, so neither unchecks the other by itself. */
void ZolDrwDittoExposeDlg::Choose(bool isNew)
{
  _newSheet->SetState(isNew ? ZolDlgCheck : ZolDlgUncheck);
  _selectedSheet->SetState(isNew ? ZolDlgUncheck : ZolDlgCheck);
}

void ZolDrwDittoExposeDlg::OnControlNotification(ZolCommand* sender, ZolNotification*, void*)
{
  ZOL_ENSURE_PTR(_newSheet && _selectedSheet && _sheets);
  if (!sender) return;
  // Touching the list also means an existing sheet, so of these controls only the new-sheet button
  // chooses a new one.
  if (sender == _newSheet || sender == _selectedSheet || sender == _sheets)
    Choose(sender == _newSheet);
  else
    ZolCheckFailed("", "Notif from unknown ZolCommand");
  if (sender == _sheets) _selectedSheet->SetFocus();
}

HRESULT ZolDrwDittoExposeDlg::GetSheetChoice(int& index, ZolUnicodeString& name) const
{
  ZOL_CHECK_PTR(_newSheet && _selectedSheet && _sheets, return E_UNEXPECTED);
  if (IsOn(_newSheet) == IsOn(_selectedSheet)) {
    ZolCheckFailed("", "Radio button activation problem");
    return E_FAIL;
  }
  if (IsOn(_newSheet)) return index = 0, S_OK;
  name = "";
  // Covers an empty selection as well as several lines.
  if (_sheets->GetSelectCount() != 1) {
    ZolCheckFailed("", "Too much lines selected in list");
    return E_FAIL;
  }
  index = _sheets->GetSelect() + 1;
  return S_OK;
}
