#include "ZolQelTableResizeCmd.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDfuFrameToolbox.h"
#include "ZolDlgFrame.h"
#include "ZolDlgLabel.h"
#include "ZolDlgSpinner.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTableModel.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQozTolerances.h"

typedef ZolDfuFrameToolbox Units;

ZolQelTableResizeCmd::ZolQelTableResizeCmd(const ZolIDrwTable_var& table, int mode)
    : ZolFrmDialog(GetMainWindow(), "ZolQelTableResizeCmd", 0x8040201), _table(table), _mode(mode)
{
  ZOL_ENSURE_TRUE(SUCCEEDED(ReadSize()));
  Build();
}

HRESULT ZolQelTableResizeCmd::ReadSize()
{
  const ZolIDftTableEditor_var editor = _table;
  const ZolIDrwTableModel_var model = _table;
  if (!editor || !model) return E_UNEXPECTED;
  int row1 = 0, column1 = 0, row2 = 0, column2 = 0;
  if (FAILED(editor->GetSelection(row1, column1, row2, column2)) || !row1) return E_UNEXPECTED;
  if (_mode == ColumnWidth) return model->GetColumnWidth(column1, _size);
  return _mode == RowHeight ? model->GetRowHeight(row1, _size) : E_UNEXPECTED;
}

void ZolQelTableResizeCmd::Build()
{
  constexpr unsigned Fill = 30;
  SetTitle(GetResourceText(_mode == ColumnWidth ? "Dialog.Column.Title" : "Dialog.Row.Title"));
  auto* const frame = new ZolDlgFrame(this, "FrmSize", 0xc0001);
  frame->PlaceInGrid(0, 0, 1, 1, Fill);
  auto* const label = new ZolDlgLabel(frame, "LblSize", 0x100000);
  label->PlaceInGrid(0, 0, 1, 1, Fill);
  label->SetTitle(GetResourceText(_mode == ColumnWidth ? "Label.Column.Title" : "Label.Row.Title"));

  _spinner = new ZolDlgSpinner(frame, "SpnSize", 0x60000);
  _spinner->PlaceInGrid(0, 1, 1, 1, Fill);
  Units::SetLengthUnitToDlgControl(_spinner, ZolVrnScale(1), 1, 3, 1);
  Units::SetLengthMinMaxStep(_spinner, ZolVrnScale(1), 1, 0, 10000, 1, 0);
  _spinner->SetPrecision(3);
  _spinner->SetValue(Units::ConvertUnitToMKS(Units::Millimetre, _size), 1);
  _spinner->SetVisibleTextWidth(10);
  AddAnalyseNotificationCB(this, GetDiaOKNotification(), &ZolQelTableResizeCmd::ApplyAndClose);
  AddAnalyseNotificationCB(this, GetDiaAPPLYNotification(), &ZolQelTableResizeCmd::Apply);
  AddAnalyseNotificationCB(this, GetDiaCLOSENotification(), &ZolQelTableResizeCmd::OnClose);
  AddAnalyseNotificationCB(this, GetWindCloseNotification(), &ZolQelTableResizeCmd::OnClose);
  SetVisibility(ZolDlgShow);
}

void ZolQelTableResizeCmd::Apply(ZolCommand*, ZolNotification*, void*)
{
  const ZolIDftTableEditor_var editor = _table;
  ZOL_ENSURE_HANDLER(editor);
  const double size = Units::ConvertMKSToUnit(Units::Millimetre, _spinner->GetValue());
  if (std::abs(size - _size) < ZolQozTolerances(_table).GetTolerance(ZolQozTolerances::Length)) return;
  const bool isWidth = _mode == ColumnWidth;
  ZOL_ENSURE_TRUE(SUCCEEDED(isWidth ? editor->SetColumnsWidth(size) : editor->SetRowsHeight(size)));
  ZolQelCreateLocalUndo::Create("ZolQelTableUndoRedoMessage", isWidth ? "ResizeColumn" : "ResizeRow");
  _size = size;
  ZolDfsVisuEventsToolbox::DispatchModify(_table);
}

void ZolQelTableResizeCmd::ApplyAndClose(ZolCommand* sender, ZolNotification* notification, void* data)
{
  Apply(sender, notification, data);
  RequestDelayedDestruction();
}
