/*
 * A dialog with one length spinner that resizes the selected columns or rows of a table; the mode
 * given at construction decides which. Build fills the spinner from ReadSize and shows the dialog,
 * or ends the command when no size can be read. Apply converts the value back and compares it with
 * the present size. Only when they differ does it write the new size, record an undo step and
 * announce the change.
 */
#include "ZolQelTableResizeCmd.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDfuFrameToolbox.h"
#include "ZolDlgSpinner.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTableModel.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQozTolerances.h"

typedef ZolDfuFrameToolbox Units;

ZolQelTableResizeCmd::ZolQelTableResizeCmd(const ZolIDrwTable_var& table, int mode)
    : ZolQelTableDialog("ZolQelTableResizeCmd", table), _mode(mode)
{
  Build();
}

HRESULT ZolQelTableResizeCmd::ReadSize(double& size) const
{
  const ZolIDftTableEditor_var editor = _table;
  const ZolIDrwTableModel_var model = _table;
  if (!editor || !model) return E_UNEXPECTED;
  int row1 = 0, column1 = 0, row2 = 0, column2 = 0;
  if (FAILED(editor->GetSelection(row1, column1, row2, column2)) || !row1) return E_UNEXPECTED;
  // With several columns or rows selected, the first one gives the size shown, while Apply goes
  // through the editor's plural setters.
  if (_mode == ColumnWidth) return model->GetColumnWidth(column1, size);
  return _mode == RowHeight ? model->GetRowHeight(row1, size) : E_UNEXPECTED;
}

void ZolQelTableResizeCmd::Build()
{
  double size = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(ReadSize(size)), return RequestDelayedDestruction());
  SetTitle(GetResourceText(_mode == ColumnWidth ? "Dialog.Column.Title" : "Dialog.Row.Title"));
  ZolDialog* const frame = AddFrame("FrmSize");
  _spinner = AddSpinner(frame, 0, "LblSize", "SpnSize");
  frame->GetChildFromName("LblSize")->SetTitle(
      GetResourceText(_mode == ColumnWidth ? "Label.Column.Title" : "Label.Row.Title"));
  Units::SetLengthUnitToDlgControl(_spinner, ZolVrnScale(1), 1, 3, 1);
  Units::SetLengthMinMaxStep(_spinner, ZolVrnScale(1), 1, 0, 10000, 1, 0);
  _spinner->SetPrecision(3);
  // The table gives millimetres and the spinner holds MKS values, so a size of 25 is set as 0.025;
  // Apply converts the other way.
  _spinner->SetValue(Units::ConvertUnitToMKS(Units::Millimetre, size), 1);
  _spinner->SetVisibleTextWidth(10);
  SetVisibility(ZolDlgShow);
}

void ZolQelTableResizeCmd::Apply()
{
  const ZolIDftTableEditor_var editor = _table;
  ZOL_ENSURE_HANDLER(editor);
  if (!editor->IsCellSelected()) return;
  const double size = Units::ConvertMKSToUnit(Units::Millimetre, _spinner->GetValue());
  double current = 0;  // an undo may have changed it since
  ZOL_ENSURE_TRUE(SUCCEEDED(ReadSize(current)));
  // Stopping here also avoids an undo step that would change nothing.
  if (std::abs(size - current) < ZolQozTolerances(_table).GetTolerance(ZolQozTolerances::Length)) return;
  const bool isWidth = _mode == ColumnWidth;
  ZOL_ENSURE_TRUE(SUCCEEDED(isWidth ? editor->SetColumnsWidth(size) : editor->SetRowsHeight(size)));
  ZolQelCreateLocalUndo::Create("ZolQelTableUndoRedoMessage", isWidth ? "ResizeColumn" : "ResizeRow");
  ZolDfsVisuEventsToolbox::DispatchModify(_table);
}
