/*
 * Keeps the block of selected cells of a table and runs the edits, questions and picture inserts
 * that work on that block. Changes of the selection shown here pass through one function, which
 * remembers the table as the edited one and tells the observers. An edit that rearranges cells
 * changes a copy of the grid and then hands it back whole. Edits end by announcing their result,
 * so that representations hear of successes only. Rows and columns count from 1, and a first row
 * of 0 means that nothing is selected.
 */
#include <numeric>

#include "ZolPictureObject.h"
#include "ZolTableObject.h"

// ---- the selected cells

static ZolBaseUnknown_WR s_edited;  // the table in which cells were selected last

// Succeeds without a selection too: all four numbers are 0 then.
HRESULT ZolTableObject::GetSelection(int& firstRow, int& firstColumn, int& lastRow, int& lastColumn)
{
  firstRow = _selection.firstRow, firstColumn = _selection.firstColumn;
  lastRow = _selection.lastRow, lastColumn = _selection.lastColumn;
  return S_OK;
}

HRESULT ZolTableObject::GetFocusCell(int& row, int& column)
{
  row = _selection.focusRow, column = _selection.focusColumn;
  return S_OK;
}

void ZolTableObject::Select(const Selection& selection)
{
  // Observers hear only of real changes, so selecting the same block again is silent.
  if (selection == _selection) return;
  _selection = selection;
  // Clearing the selection leaves the reference as it is, which is why FindEdited asks again
  // whether cells are selected.
  if (IsCellSelected()) s_edited = this;
  const ZolVar<ZolTableObject> self(this);  // an observer may delete the table
  _observers.Tell(&ZolIDrwSelectionObserver::OnSelectionChange);
}

// Looks only at the table in which cells were selected last. A table that still has a selection is
// not found once cells have been selected in another one.
ZolTableObject* ZolTableObject::FindEdited(ZolBaseUnknown* drawing)
{
  auto* const table = ZolSysDynamicCast<ZolTableObject>(s_edited.Get());
  const bool isEdited =
      table && !table->IsDeleted() && table->IsCellSelected() && table->GetRoot()->IsEqual(drawing);
  return isEdited ? table : nullptr;
}

ZolCellTextObject* ZolTableObject::GetFocusText()
{
  // The focus may be on a cell hidden by a merged block; the text is that of the cell shown there.
  const auto [row, column] = GetShownCell(_selection.focusRow, _selection.focusColumn);
  return FindText(row, column);
}

std::vector<ZolCellTextObject*> ZolTableObject::GetSelectedTexts()
{
  std::vector texts{GetFocusText()};
  VisitSelectedCells([&](int row, int column) {
    // The focus text already stands first, so it is skipped here. Cells hidden by merged blocks
    // add their own texts as well.
    if (FindText(row, column) != texts.front()) texts.push_back(FindText(row, column));
  });
  return texts;
}

// With rows 3 to 6 selected and the focus in row 6, a table cut to 4 rows keeps rows 3 to 4 and
// the focus in row 4. Cut to 2 rows, the last row would come before the first, so the selection is
// cleared.
void ZolTableObject::CutSelection()
{
  if (!IsCellSelected()) return;
  Selection cut = _selection;
  cut.lastRow = std::min(cut.lastRow, _grid.GetRows());
  cut.lastColumn = std::min(cut.lastColumn, _grid.GetColumns());
  cut.focusRow = std::min(cut.focusRow, cut.lastRow);
  cut.focusColumn = std::min(cut.focusColumn, cut.lastColumn);
  Select(cut.firstRow > cut.lastRow || cut.firstColumn > cut.lastColumn ? Selection() : cut);
}

// The selected block stays as it is, even if the focus goes outside it. Without a block, a focus
// alone does not count as a selection.
HRESULT ZolTableObject::SetFocusCell(int row, int column)
{
  ZOL_CHECK_TRUE(_grid.Has(row, column), return E_INVALIDARG);
  Selection selection = _selection;
  selection.focusRow = row, selection.focusColumn = column;
  Select(selection);
  return S_OK;
}

HRESULT ZolTableObject::SelectBlock(int row, int column, int row2, int column2, bool isWidened)
{
  ZOL_CHECK_TRUE(_grid.Has(row, column) && _grid.Has(row2, column2), return E_INVALIDARG);
  // The corners may come in any order, and the focus goes to the one named first: from (5, 3) to
  // (2, 1) selects rows 2 to 5 and columns 1 to 3, with the focus at (5, 3).
  Selection selection{std::min(row, row2),
                      std::min(column, column2),
                      std::max(row, row2),
                      std::max(column, column2),
                      row,
                      column};
  if (isWidened)
    _grid.Widen(selection.firstRow, selection.firstColumn, selection.lastRow, selection.lastColumn);
  Select(selection);
  return S_OK;
}

HRESULT ZolTableObject::ClearSelection()
{
  Select({});
  return S_OK;
}

// ---- edits of the selected block

HRESULT ZolTableObject::Announce(HRESULT result)
{
  if (SUCCEEDED(result)) SendModify();
  return result;
}

// Goes row by row and needs a selection: with all bounds at 0 the loops still run once, for row 0
// and column 0.
void ZolTableObject::VisitSelectedCells(const std::function<void(int, int)>& visit) const
{
  for (int row = _selection.firstRow; row <= _selection.lastRow; ++row)
    for (int column = _selection.firstColumn; column <= _selection.lastColumn; ++column) visit(row, column);
}

HRESULT ZolTableObject::ClearContent()
{
  if (!IsCellSelected()) return E_FAIL;
  ZolTableGrid grid = _grid;
  // Texts are emptied in place, those of hidden cells too, while inserts are taken out of the grid
  // copy. An insert number of 0 lets the cell show its text again.
  VisitSelectedCells([&](int row, int column) {
    if (!FindText(row, column)->GetText().IsEmpty()) FindText(row, column)->SetString("");
    if (grid.At(row, column).insert) grid.Change(row, column, [](ZolTableCell& cell) { cell.insert = 0; });
  });
  Write(grid);
  return Announce(S_OK);
}

HRESULT ZolTableObject::DeleteRows()
{
  if (!IsCellSelected()) return E_FAIL;
  return Announce(RemoveLines(_selection.firstRow, _selection.lastRow - _selection.firstRow + 1, false));
}

HRESULT ZolTableObject::DeleteColumns()
{
  if (!IsCellSelected()) return E_FAIL;
  return Announce(
      RemoveLines(_selection.firstColumn, _selection.lastColumn - _selection.firstColumn + 1, true));
}

// Adds as many rows as are selected: with rows 3 to 5 selected, 3 rows at position 3.
HRESULT ZolTableObject::InsertRows()
{
  if (!IsCellSelected()) return E_FAIL;
  return Announce(AddLines(_selection.firstRow, _selection.lastRow - _selection.firstRow + 1, false));
}

HRESULT ZolTableObject::InsertColumns()
{
  if (!IsCellSelected()) return E_FAIL;
  return Announce(AddLines(_selection.firstColumn, _selection.lastColumn - _selection.firstColumn + 1, true));
}

HRESULT ZolTableObject::Merge()
{
  if (!CanMerge()) return E_FAIL;
  Selection merged = _selection;
  // Widened first, so that no merged block is only partly covered. The selection stays widened
  // even if merging fails.
  _grid.Widen(merged.firstRow, merged.firstColumn, merged.lastRow, merged.lastColumn);
  Select(merged);
  return Announce(MergeCells(merged.firstRow, merged.firstColumn, merged.lastRow - merged.firstRow + 1,
                             merged.lastColumn - merged.firstColumn + 1));
}

HRESULT ZolTableObject::Unmerge()
{
  if (!CanUnmerge()) return E_FAIL;
  ZolTableGrid grid = _grid;
  VisitSelectedCells([&grid](int row, int column) { grid.Unmerge(row, column); });
  Write(grid);
  return Announce(S_OK);
}

HRESULT ZolTableObject::SetRowsHeight(double height)
{
  if (!IsCellSelected()) return E_FAIL;
  if (height == 0) return AdjustRows();  // as low as they can be
  return Announce(SetRowHeight(height, _selection.firstRow, _selection.lastRow - _selection.firstRow + 1));
}

HRESULT ZolTableObject::SetColumnsWidth(double width)
{
  if (!IsCellSelected()) return E_FAIL;
  // Adjusting announces its own result, so it is not announced again here.
  if (width == 0) return AdjustColumns();
  return Announce(
      SetColumnWidth(width, _selection.firstColumn, _selection.lastColumn - _selection.firstColumn + 1));
}

// Lines can shrink as well as grow. With a font size of 3.5, a line that needs 12 gets 12, and one
// without content gets 3.5 in place of 0.
void ZolTableObject::FitLines(int first, int last, bool columns)
{
  const double least = GetLook().characters.FontSize;  // empty lines stay visible
  ZolTableGrid grid = _grid;
  auto& sizes = columns ? grid.widths : grid.heights;
  for (int line = first; line <= last; ++line)
    sizes[line - 1] = std::max(GetNeededSize(line, columns, true), least);
  if (Assign(_grid, grid)) MoveFollowers();
}

HRESULT ZolTableObject::Adjust(bool columns)
{
  if (!IsCellSelected()) return E_FAIL;
  if (columns)
    FitLines(_selection.firstColumn, _selection.lastColumn, true);
  else
    FitLines(_selection.firstRow, _selection.lastRow, false);
  return Announce(S_OK);
}

// The target is where the first moved line ends up. If all rows are selected, columns move and the
// row is ignored; if all columns are, it is the other way round. In a table of 5 columns, columns
// 2 to 3 can go to 4, since 4 + 2 - 1 = 5, but not to 5.
HRESULT ZolTableObject::MoveTo(int row, int column)
{
  ZOL_CHECK_TRUE(_grid.Has(row, column), return E_INVALIDARG);
  if (!IsCellSelected()) return E_FAIL;
  Selection moved = _selection;
  const int rows = moved.lastRow - moved.firstRow + 1, columns = moved.lastColumn - moved.firstColumn + 1;
  ZolTableGrid grid = _grid;
  if (rows == _grid.GetRows() && column + columns - 1 <= _grid.GetColumns()) {
    grid.ForColumns(&ZolTableGrid::MoveRows, moved.firstColumn, columns, column);
    // The focus keeps its place within the block: from column 3 it goes to 5 when the block moves
    // from 2 to 4.
    moved.focusColumn += column - moved.firstColumn;
    moved.firstColumn = column, moved.lastColumn = column + columns - 1;
  } else if (columns == _grid.GetColumns() && row + rows - 1 <= _grid.GetRows()) {
    grid.MoveRows(moved.firstRow, rows, row);
    moved.focusRow += row - moved.firstRow;
    moved.firstRow = row, moved.lastRow = row + rows - 1;
  } else {
    return E_FAIL;  // only whole lines move
  }
  Write(grid);
  // Only after the grid is written, so that observers find the moved cells under the new
  // selection.
  Select(moved);
  return Announce(S_OK);
}

// Mode 1 reverses the columns, 2 reverses the rows and 3 transposes. The whole table is reordered,
// so no selection is needed.
HRESULT ZolTableObject::Reorder(int mode)
{
  ZOL_CHECK_TRUE(mode >= 1 && mode <= 3, return E_INVALIDARG);
  if (mode == 3) return Announce(Transpose(mode));
  std::vector<int> inverted(mode == 1 ? _grid.GetColumns() : _grid.GetRows());
  // Filled from the back: 4 lines give 4, 3, 2, 1.
  std::iota(inverted.rbegin(), inverted.rend(), 1);
  ZolTableGrid grid = _grid;
  if (mode == 1)
    grid.ForColumns(&ZolTableGrid::OrderRows, inverted);
  else
    grid.OrderRows(inverted);
  Write(grid);
  return Announce(S_OK);
}

// ---- what menus ask

HRESULT ZolTableObject::CanInsertColumn()
{
  // Inserting adds as many columns as are selected, so the limit is checked with that number.
  // S_FALSE is a success code too: compare the answer with S_OK, not with SUCCEEDED.
  const int count = _selection.lastColumn - _selection.firstColumn + 1;
  return IsCellSelected() && IsPossible(_grid.GetRows(), _grid.GetColumns() + count) ? S_OK : S_FALSE;
}

HRESULT ZolTableObject::CanInsertRow()
{
  const int count = _selection.lastRow - _selection.firstRow + 1;
  return IsCellSelected() && IsPossible(_grid.GetRows() + count, _grid.GetColumns()) ? S_OK : S_FALSE;
}

unsigned char ZolTableObject::CanDelete()
{
  // Only a block that covers the entire table is refused; one full column among several may go.
  const bool isWhole = _selection.firstRow == 1 && _selection.lastRow == _grid.GetRows() &&
                       _selection.firstColumn == 1 && _selection.lastColumn == _grid.GetColumns();
  return IsCellSelected() && !isWhole;
}

/** More than one cell, as they are seen. */
unsigned char ZolTableObject::CanMerge()
{
  // Opposite corners are compared by the cell shown there. A single merged block shows the same
  // cell at both, so it cannot be merged again.
  return IsCellSelected() && GetShownCell(_selection.firstRow, _selection.firstColumn) !=
                                 GetShownCell(_selection.lastRow, _selection.lastColumn);
}

unsigned char ZolTableObject::CanUnmerge()
{
  bool isMerged = false;
  VisitSelectedCells([&](int row, int column) { isMerged |= _grid.FindBlock(row, column) != nullptr; });
  return IsCellSelected() && isMerged;
}

// ---- pictures and views

void ZolTableObject::Show(int atRow, int atColumn, ZolCellInsertObject* insert)
{
  const auto [row, column] = GetShownCell(atRow, atColumn);
  // The former insert leaves first, so that the cell does not hold two.
  if (ZolCellInsertObject* const former = FindInsert(row, column)) former->Leave();
  // The grid keeps only the number of the insert; the object itself is a child of the table.
  AddChild(insert);
  ZolTableGrid grid = _grid;
  grid.Change(row, column, [insert](ZolTableCell& cell) { cell.insert = insert->GetNumber(); });
  Take(grid);
  MoveFollowers();
}

void ZolTableObject::ShowPicture(int row, int column, ZolBaseUnknown* image)
{
  Show(row, column, ZolTake(new ZolPictureObject(image, ++_lastNumber)));
  // InsertPicture, in contrast, leaves the row height as it is set.
  FitLines(row, row, false);
}

// Goes to the first cell of the selection, not to the one with the focus.
HRESULT ZolTableObject::Insert(ZolCellInsertObject* insert)
{
  Show(_selection.firstRow, _selection.firstColumn, insert);
  return Announce(S_OK);
}

HRESULT ZolTableObject::InsertPicture(ZolBaseUnknown* image)
{
  ZOL_CHECK_PTR(image, return E_UNEXPECTED);
  return IsCellSelected() ? Insert(ZolTake(new ZolPictureObject(image, ++_lastNumber))) : E_FAIL;
}

HRESULT ZolTableObject::InsertView(ZolFeatureObject* view)
{
  ZOL_CHECK_PTR(view, return E_UNEXPECTED);
  return IsCellSelected() ? Insert(ZolTake(new ZolCellViewObject(view, ++_lastNumber))) : E_FAIL;
}

// Fails without a selection, but answers S_FALSE for a cell that has no picture.
HRESULT ZolTableObject::GetSelectedPicture(ZolBaseUnknown_var& picture)
{
  picture = nullptr;
  if (!IsCellSelected()) return E_FAIL;
  const auto [row, column] = GetShownCell(_selection.firstRow, _selection.firstColumn);
  picture = FindPicture(row, column);
  return picture ? S_OK : S_FALSE;
}

HRESULT ZolTableObject::GetPictureBox(ZolMathPoint2D& p1, ZolMathPoint2D& p2, ZolMathPoint2D& p3,
                                      ZolMathPoint2D& p4)
{
  if (!IsCellSelected()) return E_FAIL;
  const auto [row, column] = GetShownCell(_selection.firstRow, _selection.firstColumn);
  if (!FindPicture(row, column)) return E_FAIL;
  const ZolAnnotationBox box = GetPictureBox(GetLayout(), row, column);
  // The corners do not run around the box: an outline goes p1, p2, p4, p3.
  p1 = box.At(0, 0), p2 = box.At(1, 0), p3 = box.At(0, 1), p4 = box.At(1, 1);
  return S_OK;
}

void ZolTableObject::OnRestored()
{
  // The restored grid may have fewer lines than the selection reaches.
  CutSelection();
  ZolAnnotationObject::OnRestored();
}
