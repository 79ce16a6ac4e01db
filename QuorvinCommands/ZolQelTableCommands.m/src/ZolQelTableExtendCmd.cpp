#include "ZolQelTableExtendCmd.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgFrame.h"
#include "ZolDlgLabel.h"
#include "ZolDlgSpinner.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelTableEditionService.h"

static constexpr unsigned Fill = 30;

ZolQelTableExtendCmd::ZolQelTableExtendCmd(const ZolIDrwTable_var& table)
    : ZolFrmDialog(GetMainWindow(), "ZolQelTableExtendCmd", 0x8040201), _table(table)
{
  ZOL_ENSURE_HANDLER(_table);
  auto* const frame = new ZolDlgFrame(this, "FrmTableSize", 0xC0001);
  frame->PlaceInGrid(0, 0, 1, 1, Fill);
  _columns = AddCount(frame, "LblNbOfColumns", "SpnNbOfColumns", 0);
  _rows = AddCount(frame, "LblNbOfRows", "SpnNbOfRows", 1);
  AddAnalyseNotificationCB(this, GetDiaOKNotification(), &ZolQelTableExtendCmd::OnOK);
  AddAnalyseNotificationCB(this, GetDiaAPPLYNotification(), &ZolQelTableExtendCmd::OnApply);
  AddAnalyseNotificationCB(this, GetDiaCLOSENotification(), &ZolQelTableExtendCmd::OnClose);
  AddAnalyseNotificationCB(this, GetWindCloseNotification(), &ZolQelTableExtendCmd::OnClose);
  SetVisibility(ZolDlgShow);
}

ZolDlgSpinner* ZolQelTableExtendCmd::AddCount(ZolDialog* frame, const char* label, const char* name, int row)
{
  (new ZolDlgLabel(frame, label, 0x100000))->PlaceInGrid(row, 0, 1, 1, Fill);
  auto* const spinner = new ZolDlgSpinner(frame, name, 0x60000);
  spinner->PlaceInGrid(row, 1, 1, 1, Fill);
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
  return static_cast<unsigned int>(std::clamp(spinner->GetValue(), 0.0, 1e6));
}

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
    spinner->SetSensitivity(most ? ZolDlgEnable : ZolDlgDisable);
  };
  set(_columns, extension.columns, extension.mostColumns);
  set(_rows, extension.rows, extension.mostRows);
}

/** The number that the user is changing gives way, and the other one stays. */
void ZolQelTableExtendCmd::OnSpinnerModified(ZolCommand*, ZolNotification*, void* spinner)
{
  Extension extension;
  ZOL_ENSURE_TRUE(SUCCEEDED(ComputeExtension(spinner != _columns, extension)));
  SetSpinners(extension);
}

// ---- the extension

void ZolQelTableExtendCmd::Extend(bool stays)
{
  Extension extension;
  // What was never touched has not been cut to the limits yet.
  if (FAILED(ComputeExtension(0, extension)) && FAILED(ComputeExtension(1, extension))) return;
  if (extension.columns || extension.rows) {
    const ZolListValZolUnicodeString noTexts;
    for (unsigned int i = 0; i < extension.columns; ++i)
      ZOL_CHECK_TRUE(SUCCEEDED(_table->AddColumn(0, &noTexts)));
    for (unsigned int i = 0; i < extension.rows; ++i) ZOL_CHECK_TRUE(SUCCEEDED(_table->AddRow(0, &noTexts)));
    ZolQelCreateLocalUndo::Create("ZolQelTableUndoRedoMessage", "ExtendTable");
    ZolDfsVisuEventsToolbox::DispatchModify(_table);
  }
  if (!stays) return;
  if (FAILED(ComputeExtension(0, extension)) && FAILED(ComputeExtension(1, extension)))
    extension.columns = extension.rows = 0;
  SetSpinners(extension);
}

void ZolQelTableExtendCmd::OnOK(ZolCommand*, ZolNotification*, void*)
{
  Extend(false);
  RequestDelayedDestruction();
}
