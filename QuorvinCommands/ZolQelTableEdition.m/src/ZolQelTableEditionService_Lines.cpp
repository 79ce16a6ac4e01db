// Lines of a table that can be sorted, and the names of its columns.

#include "ZolDftTableToolBox.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolQelTableEditionService.h"

typedef ZolIQelSortableTable::SortOrient SortOrient;

/** Empty when it cannot be read. */
static ZolUnicodeString ReadCell(const ZolIDrwTable_var& table, int row, int column)
{
  void* object = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetCellObject(row, column, ZolIDrwText::ClassId(), &object)), return {});
  return ZolTake(static_cast<ZolIDrwText*>(object))->GetString();
}

static void AppendName(SortOrient orientation, int line, ZolUnicodeString& name)
{
  // Built apart from name, because the column letters are inserted at the front and would land
  // before any text the caller already has there.
  ZolUnicodeString usual;
  if (orientation == ZolIQelSortableTable::Rows)
    ZolQelTableEditionService::TableColumnHeaderNameFromIndex(line, usual);
  else
    usual.BuildFromNum(line);
  name += usual;
}

// Finds which way a sort would go and the line it goes by. Rows are sorted by a column and columns
// by a row, so a click on a column header gives Rows and the index of that column.
HRESULT ZolQelTableEditionService::IsQuickSortAllowed(const ZolIDrwTable_var& table, unsigned int part,
                                                      const int cell[2], SortOrient& orientation, int& line,
                                                      ZolUnicodeString& name)
{
  ZOL_CHECK_PTR(cell, return E_UNEXPECTED);
  if (part == ZolTableCorner) return E_FAIL;
  if (part == ZolTableColumnHeader || part == ZolTableRowHeader) {
    const bool isColumn = part == ZolTableColumnHeader;
    orientation = isColumn ? ZolIQelSortableTable::Rows : ZolIQelSortableTable::Columns;
    line = isColumn ? cell[1] : cell[0];
    AppendName(orientation, line, name);
    return S_OK;
  }
  // For other parts the orientation, line and name stay as the caller set them.
  if (part != ZolTableCells) return S_OK;

  const ZolIDftTableEditor_var editor = table;
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  int rows = 0, columns = 0, row1 = 0, column1 = 0, row2 = 0, column2 = 0;
  table->GetNumberOfRows(rows);
  table->GetNumberOfColumns(columns);
  editor->GetSelection(row1, column1, row2, column2);
  const bool areWholeRows = column1 == 1 && column2 == columns;
  const bool areWholeColumns = row1 == 1 && row2 == rows;
  // The two are equal for the whole table, for an inner block and for no selection, and none of
  // these tells a direction. In a table of 5 rows by 4 columns, rows 2 to 3 over columns 1 to 4
  // are whole rows only.
  if (areWholeRows == areWholeColumns) return E_FAIL;
  orientation = areWholeRows ? ZolIQelSortableTable::Rows : ZolIQelSortableTable::Columns;
  line = areWholeRows ? cell[1] : cell[0];
  // A first line outside the selection serves as header.
  ZolUnicodeString title;
  if (areWholeRows && row1 > 1) title = ReadCell(table, 1, line);
  if (areWholeColumns && column1 > 1) title = ReadCell(table, line, 1);
  if (title.IsEmpty())
    AppendName(orientation, line, name);
  else
    name += title;
  return S_OK;
}

// Appends the lines outside the selection: with 6 rows and rows 2 to 4 selected, it adds 1, 5 and
// 6. A selection of a single line gives S_FALSE and adds nothing. The list is not emptied first.
HRESULT ZolQelTableEditionService::ComputeSortableLineOrColIndexes(const ZolIDftTableEditor_var& editor,
                                                                   SortOrient orientation,
                                                                   ZolRawCollint& lines)
{
  const ZolIDrwTable_var table = editor;
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  int row1 = 0, column1 = 0, row2 = 0, column2 = 0, count = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(editor->GetSelection(row1, column1, row2, column2)), return E_UNEXPECTED);
  const bool isOfRows = orientation == ZolIQelSortableTable::Rows;
  const int first = isOfRows ? row1 : column1, last = isOfRows ? row2 : column2;
  if (first == last) return S_FALSE;
  isOfRows ? table->GetNumberOfRows(count) : table->GetNumberOfColumns(count);
  for (int line = 1; line <= count; ++line)
    if (line < first || line > last) lines.Append(line);
  return S_OK;
}

HRESULT ZolQelTableEditionService::TableColumnHeaderNameFromIndex(int index, ZolUnicodeString& name)
{
  ZOL_CHECK_TRUE(index > 0, return E_UNEXPECTED);
  // Letters count from 1 with no zero digit, hence the index - 1, and the last letter is found
  // first. For 28, 27 % 26 = 1 gives B, then 27 / 26 = 1 gives A in front: AB.
  for (; index; index = (index - 1) / 26)
    name.Insert(0, ZolUnicodeChar(U'A' + static_cast<char32_t>((index - 1) % 26)));
  return S_OK;
}

// The reverse of TableColumnHeaderNameFromIndex: AB gives 1, then 1 * 26 + 1 + 1 = 28. An empty
// name gives 0 with S_OK. Other characters, small letters included, give S_FALSE and leave in
// index what was read so far.
HRESULT ZolQelTableEditionService::TableColumnIndexFromHeaderName(const ZolUnicodeString& name, int& index)
{
  index = 0;
  for (int i = 0; i < name.GetLengthInChar(); ++i) {
    const char32_t letter = name[i];
    // The size is tested before each multiplication, so a long name stops early instead of letting
    // the index grow with every letter.
    if (letter < U'A' || letter > U'Z' || index > ZolDftTableToolBox::GetCellsMaxNumber()) return S_FALSE;
    index = index * 26 + static_cast<int>(letter - U'A') + 1;
  }
  return S_OK;
}
