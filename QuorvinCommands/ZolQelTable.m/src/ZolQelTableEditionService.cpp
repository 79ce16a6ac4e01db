#include "ZolQelTableEditionService.h"

#include <limits>

#include "ZolDftTableToolBox.h"
#include "ZolIDftAnnotation.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolPathElement.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozTolerances.h"

/** From the start of line 1 to that of line `first`, and from there to the end of line `last`. */
static void Measure(const ZolRawColldouble& sizes, int first, int last, double& before, double& extent)
{
  before = extent = 0;
  for (int i = 1; i <= sizes.Size() && i <= last; ++i) (i < first ? before : extent) += sizes[i];
}

HRESULT ZolQelTableEditionService::GiveTableViewerCoord(ZolPathElement* path, ZolMathPoint2D& a,
                                                        ZolMathPoint2D& b, ZolMathPoint2D& o,
                                                        ZolMathPoint2D& c)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIDftAnnotation_var table = path->FindElement(ZolIDrwTable::ClassId());
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetCorners(a, b, o, c)), return E_UNEXPECTED);
  const ZolQozCoordConverter converter(path);
  for (ZolMathPoint2D* corner : {&a, &b, &o, &c}) converter.LeafToTop(*corner);
  return S_OK;
}

HRESULT ZolQelTableEditionService::GetSelectionData(ZolPathElement* path, int firstRow, int firstColumn,
                                                    int lastRow, int lastColumn, ZolMathPoint2D& a,
                                                    ZolMathPoint2D& b, ZolMathPoint2D& o, ZolMathPoint2D& c)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIDftTableEditor_var editor = path->FindElement(ZolIDftTableEditor::ClassId());
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  const ZolIDrwTableModel_var table = editor;
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);

  ZolMathPoint2D columnEnd, far, origin, rowEnd;
  ZOL_CHECK_TRUE(SUCCEEDED(GiveTableViewerCoord(path, columnEnd, far, origin, rowEnd)), return E_UNEXPECTED);
  const double tolerance = ZolQozTolerances(table).GetTolerance(ZolQozTolerances::Length);
  ZOL_CHECK_TRUE(origin.DistanceTo(rowEnd) >= tolerance, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(origin.DistanceTo(columnEnd) >= tolerance, return E_UNEXPECTED);

  ZolRawColldouble heights, widths;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetRowHeights(heights)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetColumnWidths(widths)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(firstRow >= 1 && firstColumn >= 1, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(firstRow <= heights.Size() && firstColumn <= widths.Size(), return E_UNEXPECTED);

  double above, height, left, width;
  Measure(heights, firstRow, lastRow, above, height);
  Measure(widths, firstColumn, lastColumn, left, width);
  const ZolMathDirection2D alongRow = far - columnEnd, alongColumn = columnEnd - origin;
  o = origin + alongRow * left + alongColumn * above;
  a = o + alongColumn * height;
  b = a + alongRow * width;
  c = o + alongRow * width;
  return S_OK;
}

// ---- how many cells a table may have

HRESULT ZolQelTableEditionService::IsCellNumberPossible(unsigned char priority, unsigned int count1,
                                                        unsigned int count2, unsigned int& request1,
                                                        unsigned int& request2, unsigned int& maximum1,
                                                        unsigned int& maximum2)
{
  typedef std::uint64_t Number;  // products of two counts
  const Number most = ZolDftTableToolBox::GetCellsMaxNumber();
  ZOL_CHECK_TRUE(!count1 == !count2 && (count1 || (request1 && request2)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(Number(count1) * count2 <= most, return E_UNEXPECTED);
  const auto getRoom = [most](Number count, Number otherCount, Number otherRequest) {
    const Number possible = most / (otherCount + otherRequest);
    return static_cast<unsigned int>(possible > count ? possible - count : 0);
  };
  const auto isPossible = [&] { return (Number(count1) + request1) * (Number(count2) + request2) <= most; };
  maximum1 = getRoom(count1, count2, request2);
  maximum2 = getRoom(count2, count1, request1);
  if (isPossible()) return S_OK;
  if (priority) {
    request2 = maximum2;
    maximum1 = getRoom(count1, count2, request2);
  } else {
    request1 = maximum1;
    maximum2 = getRoom(count2, count1, request1);
  }
  return isPossible() ? S_FALSE : E_FAIL;
}

HRESULT ZolQelTableEditionService::IsCellNumberPossible(const ZolIDrwTable_var& table, int columns, int rows,
                                                        int& possibleColumns, int& possibleRows)
{
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  int rowCount = 0, columnCount = 0;
  ZOL_CHECK_TRUE(
      SUCCEEDED(table->GetNumberOfRows(rowCount)) && SUCCEEDED(table->GetNumberOfColumns(columnCount)),
      return E_UNEXPECTED);
  // Columns first: the rows have what is left.
  const auto cut = [](int count, int otherCount, int& change) -> HRESULT {
    if (change <= 0) {
      const int wished = std::exchange(change, std::max(change, 1 - count));
      return change == wished ? S_OK : S_FALSE;
    }
    unsigned int request = change, none = 0, maximum, otherMaximum;
    const HRESULT result = IsCellNumberPossible(0, count, otherCount, request, none, maximum, otherMaximum);
    change = static_cast<int>(request);
    return result;
  };
  const HRESULT inColumns = cut(columnCount, rowCount, columns);
  ZOL_CHECK_TRUE(SUCCEEDED(inColumns), return E_UNEXPECTED);
  const HRESULT inRows = cut(rowCount, columnCount + columns, rows);
  ZOL_CHECK_TRUE(SUCCEEDED(inRows), return E_UNEXPECTED);
  possibleColumns = columns;
  possibleRows = rows;
  return inColumns == S_OK && inRows == S_OK ? S_OK : S_FALSE;
}

// ---- names of columns

HRESULT ZolQelTableEditionService::TableColumnHeaderNameFromIndex(int index, ZolUnicodeString& name)
{
  ZOL_CHECK_TRUE(index > 0, return E_UNEXPECTED);
  for (; index > 0; index = (index - 1) / 26) name.Insert(0, ZolUnicodeChar(U'A' + (index - 1) % 26));
  return S_OK;
}

HRESULT ZolQelTableEditionService::TableColumnIndexFromHeaderName(const ZolUnicodeString& name, int& index)
{
  index = 0;
  for (int i = 0; i < name.GetLengthInChar(); ++i) {
    const char32_t letter = name[i];
    // A longer name leads to no column, but past the greatest number.
    if (letter < U'A' || letter > U'Z' || index > std::numeric_limits<int>::max() / 26 - 1) return S_FALSE;
    index = index * 26 + static_cast<int>(letter - U'A') + 1;
  }
  return S_OK;
}

HRESULT ZolQelTableEditionService::ComputeSortableLineOrColIndexes(
    const ZolIDftTableEditor_var& editor, ZolIQelSortableTable::SortOrient orientation, ZolRawCollint& lines)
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
