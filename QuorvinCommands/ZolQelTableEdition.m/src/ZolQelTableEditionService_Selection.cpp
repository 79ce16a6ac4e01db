// The selected cells of a table, and how keys move them.

#include "ZolFrmEditor.h"
#include "ZolIAnnFrameContentManager.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolPathElement.h"
#include "ZolQelTableEditionService.h"
#include "ZolSO.h"
#include "ZolViewerEvents.h"

// Gives S_OK only when a single object is in the CSO and the table found from it has a selected
// cell. S_FALSE is a success code, so callers have to compare with S_OK; editor may be set or null
// in that case.
HRESULT ZolQelTableEditionService::GetEditedTableFromCurrentEditor(ZolIDftTableEditor_var& editor)
{
  ZolFrmEditor* const current = ZolFrmEditor::GetCurrentEditor();
  ZOL_CHECK_PTR(current, return E_UNEXPECTED);
  ZolCSO* const selected = current->GetCSO();
  ZOL_CHECK_PTR(selected, return E_UNEXPECTED);
  if (selected->GetSize() != 1) return S_FALSE;
  const auto* const path = dynamic_cast<ZolPathElement*>(selected->GetElement(1));
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  // The path keeps the position of its walk, so it has to be set back to the leaf before the first
  // NextFatherElement.
  path->InitToLeafElement();
  editor = path->NextFatherElement();
  return editor && editor->IsCellSelected() ? S_OK : S_FALSE;
}

HRESULT ZolQelTableEditionService::SelectBlock(const ZolIDftTableEditor_var& editor, int firstRow,
                                               int firstColumn, int lastRow, int lastColumn)
{
  const ZolIDrwTable_var table = editor;
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  int rows = 0, columns = 0;
  table->GetNumberOfRows(rows), table->GetNumberOfColumns(columns);
  // Whole columns are tested first, so a block over the entire table is selected as columns. In a
  // table of 5 rows, rows 1 to 5 of column 2 become SelectColumns(2, 2).
  if (firstRow == 1 && lastRow == rows) return editor->SelectColumns(firstColumn, lastColumn);
  if (firstColumn == 1 && lastColumn == columns) return editor->SelectRows(firstRow, lastRow);
  return editor->SelectCells(firstRow, firstColumn, lastRow, lastColumn);
}

HRESULT ZolQelTableEditionService::GetExtendedFocus(const ZolIDrwTable_var& table, int& firstRow,
                                                    int& firstColumn, int& lastRow, int& lastColumn)
{
  const ZolIDftTableEditor_var editor = table;
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  int row = 0, column = 0, rows = 0, columns = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(editor->GetFocusCell(row, column)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetMergeInfo(row, column, firstRow, firstColumn, rows, columns)),
                 return E_UNEXPECTED);
  // A cell that is not merged may report a size of 0, and the lower bound then keeps last equal to
  // first. A merge of 3 rows from row 2 ends at 2 + 2 = 4.
  lastRow = firstRow + std::max(rows - 1, 0);
  lastColumn = firstColumn + std::max(columns - 1, 0);
  return S_OK;
}

HRESULT ZolQelTableEditionService::GetFocusCellText(const ZolIDrwTable_var& table, ZolIDrwText_var& text)
{
  const ZolIDftTableEditor_var editor = table;
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  int row = 0, column = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(editor->GetFocusCell(row, column)), return E_UNEXPECTED);
  void* object = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetCellObject(row, column, ZolIDrwText::ClassId(), &object)),
                 return E_UNEXPECTED);
  const auto found = ZolTake(static_cast<ZolIDrwText*>(object));
  const ZolIAnnFrameContentManager_var frame = found;
  ZOL_CHECK_HANDLER(frame, return E_UNEXPECTED);
  // S_FALSE leaves text untouched, so a caller must not use it after checking SUCCEEDED alone.
  if (frame->HasFramedContent()) return S_FALSE;
  text = found;
  return S_OK;
}

unsigned char ZolQelTableEditionService::IsOneCellSelected(const ZolIDrwTable_var& table)
{
  const ZolIDftTableEditor_var editor = table;
  ZOL_CHECK_HANDLER(editor, return 0);
  int row1 = 0, column1 = 0, row2 = 0, column2 = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(editor->GetSelection(row1, column1, row2, column2)), return 0);
  if (!row1) return 0;
  int firstRow = 0, firstColumn = 0, rows = 0, columns = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetMergeInfo(row1, column1, firstRow, firstColumn, rows, columns)),
                 return 0);
  // A merged cell counts as one, but only if the selection covers it exactly. For a merge over
  // rows 2 to 3 and columns 1 to 2, the selection 2, 1, 3, 2 is one cell.
  return row1 == firstRow && column1 == firstColumn && row2 == firstRow + std::max(rows - 1, 0) &&
         column2 == firstColumn + std::max(columns - 1, 0);
}

// ---- keys

HRESULT ZolQelTableEditionService::GetQueueCell(const ZolIDrwTable_var& table, unsigned int key, int& row,
                                                int& column)
{
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  int firstRow = 0, firstColumn = 0, rows = 0, columns = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetMergeInfo(row, column, firstRow, firstColumn, rows, columns)),
                 return E_UNEXPECTED);
  if (!rows || !columns) return S_OK;
  switch (key) {
    case ZolKeybdEvent::Up: row = firstRow; break;
    case ZolKeybdEvent::Down: row = firstRow + rows - 1; break;
    case ZolKeybdEvent::Left: column = firstColumn; break;
    case ZolKeybdEvent::Right: column = firstColumn + columns - 1; break;
  }
  return S_OK;
}

HRESULT ZolQelTableEditionService::ChangeQueueCell(unsigned int key, int rows, int columns, int& row,
                                                   int& column)
{
  switch (key) {
    case ZolKeybdEvent::Up: row = std::max(row - 1, 1); return S_OK;
    case ZolKeybdEvent::Down: row = std::min(row + 1, rows); return S_OK;
    case ZolKeybdEvent::Left: column = std::max(column - 1, 1); return S_OK;
    case ZolKeybdEvent::Right: column = std::min(column + 1, columns); return S_OK;
    case ZolKeybdEvent::FirstRow: row = 1; return S_OK;
    case ZolKeybdEvent::LastRow: row = rows; return S_OK;
    case ZolKeybdEvent::FirstColumn: column = 1; return S_OK;
    case ZolKeybdEvent::LastColumn: column = columns; return S_OK;
  }
  ZolCheckFailed("", "Invalid case");
  return E_FAIL;
}

// Moves the selection to one place, or stretches it from its fixed corner. Place and fixed corner
// are the same for Move, so any larger block shrinks to the new place. S_FALSE means that the key
// changes nothing.
HRESULT ZolQelTableEditionService::ChangeTableSelection(const ZolIDrwTable_var& table, unsigned int modifier,
                                                        unsigned int key)
{
  constexpr unsigned int Move = 0, Extend = 2;
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(modifier == Move || modifier == Extend, return E_UNEXPECTED);
  const ZolIDftTableEditor_var editor = table;
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  int rows = 0, columns = 0, row1 = 0, column1 = 0, row2 = 0, column2 = 0, focusRow = 0, focusColumn = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetNumberOfRows(rows)) && SUCCEEDED(table->GetNumberOfColumns(columns)),
                 return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(editor->GetSelection(row1, column1, row2, column2)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(editor->GetFocusCell(focusRow, focusColumn)), return E_UNEXPECTED);

  // The corner of the block that moves lies opposite the focus cell, which may be a merged one.
  int firstRow = 0, firstColumn = 0, lastRow = 0, lastColumn = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(GetExtendedFocus(table, firstRow, firstColumn, lastRow, lastColumn)),
                 return E_UNEXPECTED);
  // The last row is fixed when the focus cell ends there and begins below the first row. With rows
  // 2 to 5 selected and the focus on 5, row 2 is the one that moves, and Up makes it 1. If the
  // focus cell fills the height of the block, the last row moves instead.
  const bool isLastRowFixed = lastRow == row2 && firstRow > row1;
  const bool isLastColumnFixed = lastColumn == column2 && firstColumn > column1;
  int row = modifier == Move ? focusRow : isLastRowFixed ? row1 : row2;
  int column = modifier == Move ? focusColumn : isLastColumnFixed ? column1 : column2;
  // Has to come before ChangeQueueCell, which counts single lines and knows nothing of merged
  // cells.
  ZOL_CHECK_TRUE(SUCCEEDED(GetQueueCell(table, key, row, column)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(ChangeQueueCell(key, rows, columns, row, column)), return E_UNEXPECTED);
  const int fixedRow = modifier == Move ? row : isLastRowFixed ? row2 : row1;
  const int fixedColumn = modifier == Move ? column : isLastColumnFixed ? column2 : column1;

  // The moving corner may lie before the fixed one, so the pairs are compared without regard to
  // order: 5 and 2 match a selection from 2 to 5.
  if (std::minmax(fixedRow, row) == std::minmax(row1, row2) &&
      std::minmax(fixedColumn, column) == std::minmax(column1, column2))
    return S_FALSE;
  // The fixed corner goes first even when it is the lower or right one, as in row 5 to row 1.
  ZOL_CHECK_TRUE(SUCCEEDED(editor->SelectCells(fixedRow, fixedColumn, row, column)), return E_UNEXPECTED);
  return S_OK;
}
