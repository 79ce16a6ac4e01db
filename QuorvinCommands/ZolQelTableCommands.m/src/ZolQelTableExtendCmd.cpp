/*
 * Dialog that adds columns and rows to a table. Both spinners are held to what
 * ZolQelTableEditionService finds possible: each change of one recomputes the numbers and limits,
 * and Apply does so before and after it extends the table. An Extension carries the wanted numbers
 * and their upper limits from ComputeExtension to SetSpinners.
 */
#include "ZolQelTableExtendCmd.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgSpinner.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelTableEditionService.h"

ZolQelTableExtendCmd::ZolQelTableExtendCmd(const ZolIDrwTable_var& table)
    : ZolQelTableDialog("ZolQelTableExtendCmd", table)
{
  Build();
}

void ZolQelTableExtendCmd::Build()
{
  ZOL_CHECK_HANDLER(_table, return RequestDelayedDestruction());
  ZolDialog* const frame = AddFrame("FrmTableSize");
  _columns = AddCount(frame, 0, "LblNbOfColumns", "SpnNbOfColumns");
  _rows = AddCount(frame, 1, "LblNbOfRows", "SpnNbOfRows");
  SetVisibility(ZolDlgShow);
}

ZolDlgSpinner* ZolQelTableExtendCmd::AddCount(ZolDialog* frame, int row, const char* label, const char* name)
{
  ZolDlgSpinner* const spinner = AddSpinner(frame, row, label, name);
  spinner->SetPrecision(0);
  spinner->SetFormat("%g");
  spinner->SetValue(1);
  AddAnalyseNotificationCB(spinner, spinner->GetSpinnerModifyNotification(),
                           &ZolQelTableExtendCmd::OnSpinnerModified, spinner);
  return spinner;
}

// ---- what fits

static unsigned int GetCount(const ZolDlgSpinner* spinner)
{
  // Clamped before the cast, since converting a negative or far too large double to unsigned is
  // undefined. A fraction is cut off: 2.7 counts as 2.
  return static_cast<unsigned int>(std::clamp(spinner->GetValue(), 0.0, 1e6));
}

// The wanted numbers are read afresh from the spinners, and the service gets them along with the
// present size of the table. rowsGiveWay says which of the two is to be cut when both do not fit.
HRESULT ZolQelTableExtendCmd::ComputeExtension(unsigned char rowsGiveWay, Extension& extension) const
{
  int columns = 0, rows = 0;
  _table->GetNumberOfColumns(columns);
  _table->GetNumberOfRows(rows);
  extension.columns = GetCount(_columns);
  extension.rows = GetCount(_rows);
  return ZolQelTableEditionService::IsCellNumberPossible(
      rowsGiveWay, static_cast<unsigned int>(columns), static_cast<unsigned int>(rows), extension.columns,
      extension.rows, extension.mostColumns, extension.mostRows);
}

void ZolQelTableExtendCmd::SetSpinners(const Extension& extension)
{
  const auto set = [](ZolDlgSpinner* spinner, unsigned int count, unsigned int most) {
    spinner->SetValue(count);
    spinner->SetMinMaxStep(0, most, 1);
    // With a limit of 0 nothing can be added that way, so the spinner is disabled.
    spinner->SetSensitivity(most ? ZolDlgEnable : ZolDlgDisable);
  };
  set(_columns, extension.columns, extension.mostColumns);
  set(_rows, extension.rows, extension.mostRows);
}

/** The number that the user is changing gives way, and the other one stays. */
void ZolQelTableExtendCmd::OnSpinnerModified(ZolCommand*, ZolNotification*, void* spinner)
{
  Extension extension;
  // The comparison gives 1 for the row spinner and 0 for the column spinner.
  ZOL_ENSURE_TRUE(SUCCEEDED(ComputeExtension(spinner != _columns, extension)));
  SetSpinners(extension);
}

// ---- the extension

void ZolQelTableExtendCmd::Apply()
{
  Extension extension;
  // What was never touched has not been cut to the limits yet.
  if (FAILED(ComputeExtension(0, extension)) && FAILED(ComputeExtension(1, extension))) return;
  if (extension.columns || extension.rows) {
    const ZolListValZolUnicodeString noTexts;
    for (unsigned int i = 0; i < extension.columns; ++i)
      ZOL_CHECK_TRUE(SUCCEEDED(_table->AddColumn(0, &noTexts)));
    for (unsigned int i = 0; i < extension.rows; ++i) ZOL_CHECK_TRUE(SUCCEEDED(_table->AddRow(0, &noTexts)));
    // Made once after both loops, so that one undo covers the whole extension. With 0 columns and
    // 0 rows there is no undo step at all.
    ZolQelCreateLocalUndo::Create("ZolQelTableUndoRedoMessage", "ExtendTable");
    ZolDfsVisuEventsToolbox::DispatchModify(_table);
  }
  // The table has grown, so the limits from before no longer hold. If no extension fits any more,
  // both numbers go to 0.
  if (FAILED(ComputeExtension(0, extension)) && FAILED(ComputeExtension(1, extension)))
    extension.columns = extension.rows = 0;
  SetSpinners(extension);
}
