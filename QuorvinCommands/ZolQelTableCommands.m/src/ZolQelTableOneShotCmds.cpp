/*
 * Table commands that do their work as soon as they are activated and then destroy themselves.
 * Activate finds the table, calls the Change of the derived class and makes an undo step if that
 * succeeded. Most commands work on the editor they hold, while merging and unmerging look up the
 * table being edited.
 */
#include "ZolQelTableOneShotCmds.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolIDftElementWithStyle.h"
#include "ZolIDftStyleManager.h"
#include "ZolQelCreateLocalUndo.h"
#include "ZolQelTableEditionService.h"
#include "ZolQelTableManipAgent.h"

#define REGISTER(Class) ZOL_REGISTER(Class, Implementation, ZolCommand, "ZolNull")
REGISTER(ZolQelTableClearContentCmd);
REGISTER(ZolQelTableClearFormatCmd);
REGISTER(ZolQelTableDeleteColumnCmd);
REGISTER(ZolQelTableDeleteRowCmd);
REGISTER(ZolQelTableInsertColumnBeforeCmd);
REGISTER(ZolQelTableInsertRowAboveCmd);
REGISTER(ZolQelTableInvertColumnCmd);
REGISTER(ZolQelTableInvertRowCmd);
REGISTER(ZolQelTableTransposeCmd);
REGISTER(ZolQelTableMergeCmd);
REGISTER(ZolQelTableUnMergeCmd);
ZOL_FACTORY(ZolQelTableMergeCmd);
ZOL_FACTORY(ZolQelTableUnMergeCmd);

ZolStatusChangeRC ZolQelTableOneShotCmd::Activate(ZolCommand*, ZolNotification*)
{
  const ZolIDftTableEditor_var editor = FindTable();
  // The undo step comes after the change and only if it succeeded, so a Change that fails must not
  // leave a half-done edit behind unnoticed.
  if (editor && SUCCEEDED(Change(*editor)))
    ZolQelCreateLocalUndo::Create("ZolQelTableUndoRedoMessage", _undoKey);
  // Reached on failure too, so the command object must not be used again after Activate.
  RequestDelayedDestruction();
  return ZolStatusChangeDone;
}

ZolIDftTableEditor_var ZolQelTableOneShotCmd::FindTable() const
{
  ZOL_CHECK_HANDLER(_editor);
  return _editor;
}

// ---- contents and format

HRESULT ZolQelTableClearContentCmd::Change(ZolIDftTableEditor& editor)
{
  editor.ClearContent();
  return S_OK;
}

HRESULT ZolQelTableClearFormatCmd::Change(ZolIDftTableEditor& editor)
{
  const ZolIDftElementWithStyle_var table = &editor;
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZolIDftStyle* found = nullptr;
  ZolDrwAnnotationServices::GetCurrentStyle("Table", &found);
  // The style comes back as a raw pointer, and ZolTake makes sure that it is released on each way
  // out.
  const auto style = ZolTake(found);
  if (!style) return E_FAIL;
  table->ApplyStyle(style, 0, 1);
  ZolDfsVisuEventsToolbox::DispatchModify(table);
  return S_OK;
}

// ---- rows and columns

HRESULT ZolQelTableDeleteColumnCmd::Change(ZolIDftTableEditor& editor)
{
  editor.DeleteColumns();
  // The selection still names the columns that have just been deleted, so it is dropped.
  editor.ClearSelection();
  return S_OK;
}

HRESULT ZolQelTableDeleteRowCmd::Change(ZolIDftTableEditor& editor)
{
  editor.DeleteRows();
  editor.ClearSelection();
  return S_OK;
}

// Inserts before the selection and then moves the selection along, so that it covers the same
// cells as before. With rows 2 to 3 selected, byRows is 2 and rows 4 to 5 are selected afterwards;
// the columns stay the same.
static HRESULT Insert(ZolIDftTableEditor& editor, bool columns)
{
  int row1 = 0, column1 = 0, row2 = 0, column2 = 0;
  // Read before the insertion, because the shift is worked out from the old position.
  ZOL_CHECK_TRUE(SUCCEEDED(editor.GetSelection(row1, column1, row2, column2)), return E_FAIL);
  ZOL_CHECK_TRUE(SUCCEEDED(columns ? editor.InsertColumns() : editor.InsertRows()), return E_FAIL);
  const int byRows = columns ? 0 : row2 - row1 + 1, byColumns = columns ? column2 - column1 + 1 : 0;
  const HRESULT isSelected = ZolQelTableEditionService::SelectBlock(
      &editor, row1 + byRows, column1 + byColumns, row2 + byRows, column2 + byColumns);
  ZOL_CHECK_TRUE(SUCCEEDED(isSelected), return E_FAIL);
  return S_OK;
}

HRESULT ZolQelTableInsertColumnBeforeCmd::Change(ZolIDftTableEditor& editor) { return Insert(editor, true); }
HRESULT ZolQelTableInsertRowAboveCmd::Change(ZolIDftTableEditor& editor) { return Insert(editor, false); }
HRESULT ZolQelTableInvertColumnCmd::Change(ZolIDftTableEditor& editor) { return editor.Reorder(1); }
HRESULT ZolQelTableInvertRowCmd::Change(ZolIDftTableEditor& editor) { return editor.Reorder(2); }

// Works only under a ZolQelTableManipAgent and changes nothing without one. Each step runs only if
// the one before succeeded, and the first failure is what the caller gets.
HRESULT ZolQelTableTransposeCmd::Change(ZolIDftTableEditor& editor)
{
  auto* const agent = dynamic_cast<ZolQelTableManipAgent*>(GetFather());
  ZOL_CHECK_PTR(agent, return E_UNEXPECTED);
  // Holds back the refresh while the table is between two steps. There must be no return before it
  // is switched on again below.
  agent->SetRefreshSuspended(1);
  HRESULT result = editor.Reorder(3);
  if (SUCCEEDED(result)) result = editor.SelectAll();
  // The sizes of the lines have changed places too, but the texts lie as before.
  if (SUCCEEDED(result)) result = editor.AdjustRows();
  if (SUCCEEDED(result)) result = editor.AdjustColumns();
  agent->SetRefreshSuspended(0);
  agent->RefreshIfNeeded(1);
  return result;
}

// ---- merged cells

static ZolIDftTableEditor_var FindEditedTable()
{
  ZolIDftTableEditor_var editor;
  ZolQelTableEditionService::GetEditedTableFromCurrentEditor(editor);
  return editor;
}

ZolIDftTableEditor_var ZolQelTableMergeCmd::FindTable() const { return FindEditedTable(); }
ZolIDftTableEditor_var ZolQelTableUnMergeCmd::FindTable() const { return FindEditedTable(); }

HRESULT ZolQelTableMergeCmd::Change(ZolIDftTableEditor& editor)
{
  // The outcome of the merge is not passed on, so an undo step follows in any case.
  editor.Merge();
  return S_OK;
}

HRESULT ZolQelTableUnMergeCmd::Change(ZolIDftTableEditor& editor)
{
  editor.Unmerge();
  return S_OK;
}
