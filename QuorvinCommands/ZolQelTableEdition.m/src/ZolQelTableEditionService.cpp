/*
 * Turns points of the sheet into cells and borders of a table, gives the corners of its selection,
 * and works out how many lines may still be added. The geometry rests on GiveTableViewerCoord,
 * which gives four corners in viewer coordinates; TablePlace adds the line sizes, and the other
 * methods measure along the sides of the table. Lines are counted from 1, and a selection that
 * starts at row 0 means that nothing is selected. The methods on cell counts compare products with
 * the maximum of ZolDftTableToolBox and use S_FALSE, which is a success code, for a request that
 * was cut or refused.
 */
#include "ZolQelTableEditionService.h"

#include "ZolDataTableVisuPoints.h"
#include "ZolDftTableToolBox.h"
#include "ZolIDftAnnotation.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolPathElement.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozTolerances.h"
#include "ZolTableLines.h"

// ---- places

HRESULT ZolQelTableEditionService::GiveTableViewerCoord(ZolPathElement* path, ZolMathPoint2D& a,
                                                        ZolMathPoint2D& b, ZolMathPoint2D& o,
                                                        ZolMathPoint2D& c)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const ZolIDftAnnotation_var table = path->FindElement(ZolIDrwTable::ClassId());
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetCorners(a, b, o, c)), return E_UNEXPECTED);
  const ZolQozCoordConverter converter(path);
  // The corners are converted in place. Seen from the origin o, a is the end of the first column,
  // c the end of the first row and b the opposite corner; callers rely on this order.
  for (ZolMathPoint2D* corner : {&a, &b, &o, &c}) converter.LeafToTop(*corner);
  return S_OK;
}

/** A table on the sheet and the sizes of its lines. */
struct TablePlace {
  ZolMathPoint2D columnEnd, far, origin, rowEnd;
  ZolRawColldouble heights, widths;

  // Must succeed before the other members are used.
  HRESULT Read(ZolPathElement* path)
  {
    ZOL_CHECK_PTR(path, return E_UNEXPECTED);
    const ZolIDrwTableModel_var table = path->FindElement(ZolIDrwTableModel::ClassId());
    ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
    const HRESULT isPlaced =
        ZolQelTableEditionService::GiveTableViewerCoord(path, columnEnd, far, origin, rowEnd);
    ZOL_CHECK_TRUE(SUCCEEDED(isPlaced), return E_UNEXPECTED);
    const double tolerance = ZolQozTolerances(table).GetTolerance(ZolQozTolerances::Length);
    // Both sides need a length, because directions are built from them and a null vector has none.
    ZOL_CHECK_TRUE(origin.DistanceTo(rowEnd) >= tolerance, return E_UNEXPECTED);
    ZOL_CHECK_TRUE(origin.DistanceTo(columnEnd) >= tolerance, return E_UNEXPECTED);
    ZOL_CHECK_TRUE(SUCCEEDED(table->GetRowHeights(heights)), return E_UNEXPECTED);
    ZOL_CHECK_TRUE(SUCCEEDED(table->GetColumnWidths(widths)), return E_UNEXPECTED);
    return S_OK;
  }
  // The scalar product with a unit direction gives the signed distance from the origin down the
  // column, also for a rotated table. With the origin at (10, 10), the column running to (10, -30)
  // and a point at (15, 4), it is (5, -6) * (0, -1) = 6. A point before the first row gives a
  // negative value.
  double GetPlaceAmongRows(const ZolMathPoint2D& point) const
  {
    return (point - origin) * ZolMathDirection2D(columnEnd - origin);
  }
  double GetPlaceAmongColumns(const ZolMathPoint2D& point) const
  {
    return (point - origin) * ZolMathDirection2D(rowEnd - origin);
  }
};

HRESULT ZolQelTableEditionService::GetCellInTableFrom2DPosition(ZolPathElement* path,
                                                                const ZolMathPoint2D& point, int cell[2])
{
  // Set first, so that the caller reads 0, 0 after a failure.
  cell[0] = cell[1] = 0;
  TablePlace table;
  if (FAILED(table.Read(path))) return E_UNEXPECTED;
  ZOL_CHECK_TRUE(table.heights.Size() && table.widths.Size(), return E_UNEXPECTED);
  cell[0] = ZolFindLine(table.heights, table.GetPlaceAmongRows(point));
  cell[1] = ZolFindLine(table.widths, table.GetPlaceAmongColumns(point));
  return S_OK;
}

HRESULT ZolQelTableEditionService::GetBorderInTableFrom2DPosition(ZolPathElement* path,
                                                                  const ZolMathPoint2D& point, int border[2])
{
  border[0] = border[1] = 0;
  TablePlace table;
  if (FAILED(table.Read(path))) return E_UNEXPECTED;
  border[0] = ZolFindBorder(table.heights, table.GetPlaceAmongRows(point));
  border[1] = ZolFindBorder(table.widths, table.GetPlaceAmongColumns(point));
  return S_OK;
}

HRESULT ZolQelTableEditionService::GetSelectionData(ZolPathElement* path, int firstRow, int firstColumn,
                                                    int lastRow, int lastColumn, ZolMathPoint2D& a,
                                                    ZolMathPoint2D& b, ZolMathPoint2D& o, ZolMathPoint2D& c)
{
  TablePlace table;
  if (FAILED(table.Read(path))) return E_UNEXPECTED;
  // A missing selection, given as row 0, fails here; GiveTableVisuPointsInViewerCoord therefore
  // leaves before calling this method.
  ZOL_CHECK_TRUE(firstRow >= 1 && firstColumn >= 1, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(firstRow <= table.heights.Size() && firstColumn <= table.widths.Size(), return E_UNEXPECTED);

  double above, height, left, width;
  // With heights 10, 20 and 30 and rows 2 to 3, above is 10 and height is 50: the block starts 10
  // down the column and reaches 50 further.
  ZolMeasureLines(table.heights, firstRow, lastRow, above, height);
  ZolMeasureLines(table.widths, firstColumn, lastColumn, left, width);
  // The side opposite the origin serves for the row direction, being parallel to the first row.
  // Both directions have length 1, so a line size times a direction is an offset.
  const ZolMathDirection2D alongRow = table.far - table.columnEnd,
                           alongColumn = table.columnEnd - table.origin;
  o = table.origin + alongRow * left + alongColumn * above;
  a = o + alongColumn * height;
  b = a + alongRow * width;
  c = o + alongRow * width;
  return S_OK;
}

HRESULT ZolQelTableEditionService::GiveTableVisuPointsInViewerCoord(ZolPathElement* path,
                                                                    ZolDataTableVisuPoints& visu)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  // This binding compiles only while ZolDataTableVisuPoints has exactly one data member. The
  // points come in groups of four, each in the order a, b, o, c: the table from 0, the selection
  // from 4, the focus cell from 8.
  auto& [points] = visu;
  ZOL_CHECK_TRUE(SUCCEEDED(GiveTableViewerCoord(path, points[0], points[1], points[2], points[3])),
                 return E_UNEXPECTED);
  // Without a selection the method succeeds early, and these points must not keep values from an
  // earlier call.
  std::fill(points.begin() + 4, points.end(), ZolMathPoint2D());
  const ZolIDftTableEditor_var editor = path->FindElement(ZolIDftTableEditor::ClassId());
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  int row1 = 0, column1 = 0, row2 = 0, column2 = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(editor->GetSelection(row1, column1, row2, column2)), return E_UNEXPECTED);
  if (!row1) return S_OK;
  ZOL_CHECK_TRUE(SUCCEEDED(GetSelectionData(path, row1, column1, row2, column2, points[4], points[5],
                                            points[6], points[7])),
                 return E_UNEXPECTED);
  // Overwrites the four selection bounds with those of the focus cell, so the corners of the
  // selection have to be computed before.
  ZOL_CHECK_TRUE(SUCCEEDED(GetExtendedFocus(editor, row1, column1, row2, column2)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(GetSelectionData(path, row1, column1, row2, column2, points[8], points[9],
                                            points[10], points[11])),
                 return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelTableEditionService::ProjectPointOnLine(ZolMathPoint2D& point, const ZolMathPoint2D& start,
                                                      const ZolMathPoint2D& end, double& parameter)
{
  const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
  ZOL_CHECK_TRUE(start.DistanceTo(end) > tolerance, return E_UNEXPECTED);
  // The point is both input and output; the copy keeps the input intact while the result is
  // written.
  ZolMathLine2D(start, end).Project(ZolMathPoint2D(point), parameter, point);
  return S_OK;
}

// ---- how many cells a table may have

HRESULT ZolQelTableEditionService::IsCellNumberPossible(unsigned char priority, unsigned int count1,
                                                        unsigned int count2, unsigned int& request1,
                                                        unsigned int& request2, unsigned int& maximum1,
                                                        unsigned int& maximum2)
{
  // In 32 bits 70000 * 70000 would overflow.
  typedef std::uint64_t Number;  // products of two counts
  const Number most = ZolDftTableToolBox::GetCellsMaxNumber();
  // Either both counts are zero, for a table yet to be made, which then needs both requests, or
  // neither is.
  ZOL_CHECK_TRUE(!count1 == !count2 && (count1 || (request1 && request2)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(Number(count1) * count2 <= most, return E_UNEXPECTED);
  const auto getRoom = [most](Number count, Number otherCount, Number otherRequest) {
    // With a maximum of 1000, a count of 10 and 20 + 5 lines the other way, 1000 / 25 = 40 are
    // possible and the room is 30. The lower bound of 1 avoids a division by zero.
    const Number possible = most / std::max<Number>(otherCount + otherRequest, 1);
    return static_cast<unsigned int>(possible > count ? possible - count : 0);
  };
  const auto isPossible = [&] { return (Number(count1) + request1) * (Number(count2) + request2) <= most; };
  maximum1 = getRoom(count1, count2, request2);
  maximum2 = getRoom(count2, count1, request1);
  if (isPossible()) return S_OK;
  // The maximum of the kept side depends on the request just cut, so it is computed again. For 5
  // by 5 cells, requests 5 and 10 and a maximum of 100, request2 becomes 100 / 10 - 5 = 5 and
  // maximum1 is 100 / 10 - 5 = 5.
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
      // A negative change removes lines but leaves at least one: with 3 lines, -5 becomes -2 and
      // the result is S_FALSE.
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
  // Rows are judged against the columns already granted. With a maximum of 100, 10 columns and 5
  // rows, a wish for 5 more of each gives 5 columns, then 100 / 15 - 5 = 1 row.
  const HRESULT inRows = cut(rowCount, columnCount + columns, rows);
  ZOL_CHECK_TRUE(SUCCEEDED(inRows), return E_UNEXPECTED);
  // Written only now, so the caller's values stay untouched on failure.
  possibleColumns = columns;
  possibleRows = rows;
  return inColumns == S_OK && inRows == S_OK ? S_OK : S_FALSE;
}

HRESULT ZolQelTableEditionService::IsExtendTableAllowed(const ZolIDrwTable_var& table)
{
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  int rows = 0, columns = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetNumberOfRows(rows)) && SUCCEEDED(table->GetNumberOfColumns(columns)),
                 return E_UNEXPECTED);
  const std::int64_t cells = std::int64_t(rows) * columns;
  // A new row costs as many cells as there are columns, and a new column as many as there are
  // rows. The smaller number decides: 3 rows by 10 columns need room for 3 more cells, so S_OK
  // does not promise that a row fits too.
  return cells + std::min(rows, columns) <= ZolDftTableToolBox::GetCellsMaxNumber() ? S_OK : S_FALSE;
}
