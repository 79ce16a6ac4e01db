#include <numeric>

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQelTableDimensionProxy.h"
#include "ZolQelTableEditionService.h"
#include "ZolQelTableLightModel.h"
#include "ZolQozTolerances.h"

static double GetTolerance(ZolQozTolerances::Kind kind) { return ZolQozTolerances().GetTolerance(kind); }

static double GetSum(const ZolRawColldouble& sizes)
{
  return std::accumulate(sizes.begin(), sizes.end(), 0.0);
}

static HRESULT GetCounts(const ZolIDrwTable_var& table, int& rows, int& columns)
{
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(table->GetNumberOfRows(rows)) && SUCCEEDED(table->GetNumberOfColumns(columns)),
                 return E_UNEXPECTED);
  return S_OK;
}

// ---- numbers of rows and columns

HRESULT ZolQelTableCreationToolbox::AddOrRemoveRowsAndColumns(ZolFrmEditor*, const ZolIDrwTable_var& table,
                                                              int rows, int columns)
{
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  if (!rows && !columns) return S_FALSE;
  ZOL_CHECK_TRUE(
      SUCCEEDED(ZolQelTableEditionService::IsCellNumberPossible(table, columns, rows, columns, rows)),
      return E_UNEXPECTED);
  const ZolListValZolUnicodeString noTexts;
  for (int i = 0; i < rows; ++i) ZOL_CHECK_TRUE(SUCCEEDED(table->AddRow(0, &noTexts)));
  for (int i = 0; i < columns; ++i) ZOL_CHECK_TRUE(SUCCEEDED(table->AddColumn(0, &noTexts)));
  for (int i = 0; i > rows; --i) ZOL_CHECK_TRUE(SUCCEEDED(table->RemoveRow(0)));
  for (int i = 0; i > columns; --i) ZOL_CHECK_TRUE(SUCCEEDED(table->RemoveColumn(0)));
  return S_OK;
}

HRESULT ZolQelTableCreationToolbox::SetNbOfRowsAndColumns(ZolFrmEditor* editor, const ZolIDrwTable_var& table,
                                                          int rows, int columns)
{
  constexpr int Most = 10000;
  int oldRows = 0, oldColumns = 0;
  if (FAILED(GetCounts(table, oldRows, oldColumns)) ||
      FAILED(AddOrRemoveRowsAndColumns(editor, table, std::clamp(rows, 1, Most) - oldRows,
                                       std::clamp(columns, 1, Most) - oldColumns)))
    return E_UNEXPECTED;
  const ZolQelTableLightModel* const model = ZolQelTableLightModel::Find(table);
  ZOL_CHECK_PTR(model, return E_UNEXPECTED);
  const TableDimensionConstraintMode fixed = model->GetDimensionConstraintMode();
  if (fixed == ZolTableSizeFree) return ZolDfsVisuEventsToolbox::DispatchModify(table), S_OK;

  ZolRawColldouble heights, widths;
  ZOL_CHECK_TRUE(SUCCEEDED(GetCellSizes(table, heights, widths)) &&
                     SUCCEEDED(StretchSizesToLength(model->GetConstraintDimension(),
                                                    fixed == ZolTableHeightFixed ? heights : widths)) &&
                     SUCCEEDED(SetCellSizes(table, heights, widths)),
                 return E_UNEXPECTED);
  return S_OK;
}

// ---- sizes

HRESULT ZolQelTableCreationToolbox::StretchSizesToLength(double length, ZolRawColldouble& sizes)
{
  const double sum = GetSum(sizes);
  ZOL_CHECK_TRUE(sizes.Size() && sum >= GetTolerance(ZolQozTolerances::Comparison), return E_UNEXPECTED);
  for (double& size : sizes) size *= length / sum;
  return S_OK;
}

HRESULT ZolQelTableCreationToolbox::GetCellSizes(const ZolIDrwTable_var& table, ZolRawColldouble& heights,
                                                 ZolRawColldouble& widths)
{
  const ZolQelTableLightModel* const model = ZolQelTableLightModel::Find(table);
  ZOL_CHECK_PTR(model, return E_UNEXPECTED);
  constexpr bool onlyWithCells = true;
  model->GetHeights(heights, onlyWithCells);
  model->GetWidths(widths, onlyWithCells);
  return S_OK;
}

HRESULT ZolQelTableCreationToolbox::SetRowHeight(const ZolIDrwTable_var& table, int row, double height)
{
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZolQelTableLightModel* const model = ZolQelTableLightModel::Find(table);
  ZOL_CHECK_PTR(model, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(row >= 1 && row <= model->GetRows().GetNumber(), return E_UNEXPECTED);
  constexpr ZolQelTableLightModel::Band Bands[] = {ZolQelTableLightModel::Top, ZolQelTableLightModel::Other,
                                                   ZolQelTableLightModel::Bottom};
  const ZolQelTableLightModel::Band band = Bands[model->GetRows().GetBandOf(row)];
  double oldHeight = 0, width = 0;
  model->GetCellSize(band, oldHeight, width);
  return model->SetCellSize(band, height, width);
}

HRESULT ZolQelTableCreationToolbox::SetColumnWidth(const ZolIDrwTable_var& table, int column, double width)
{
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  ZolQelTableLightModel* const model = ZolQelTableLightModel::Find(table);
  ZOL_CHECK_PTR(model, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(column >= 1 && column <= model->GetColumns().GetNumber(), return E_UNEXPECTED);
  constexpr ZolQelTableLightModel::Band Bands[] = {ZolQelTableLightModel::Left, ZolQelTableLightModel::Other,
                                                   ZolQelTableLightModel::Right};
  const ZolQelTableLightModel::Band band = Bands[model->GetColumns().GetBandOf(column)];
  double height = 0, oldWidth = 0;
  model->GetCellSize(band, height, oldWidth);
  return model->SetCellSize(band, height, width);
}

HRESULT ZolQelTableCreationToolbox::SetCellSizes(const ZolIDrwTable_var& table,
                                                 const ZolRawColldouble& heights,
                                                 const ZolRawColldouble& widths)
{
  int rows = 0, columns = 0;
  if (FAILED(GetCounts(table, rows, columns))) return E_UNEXPECTED;
  ZOL_CHECK_TRUE(heights.Size() && heights.Size() == rows, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(widths.Size() && widths.Size() == columns, return E_UNEXPECTED);
  for (int row = 1; row <= rows; ++row)
    if (FAILED(SetRowHeight(table, row, heights[row]))) return E_UNEXPECTED;
  for (int column = 1; column <= columns; ++column)
    if (FAILED(SetColumnWidth(table, column, widths[column]))) return E_UNEXPECTED;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(table)), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelTableCreationToolbox::ApplyCellSizesToTable(const ZolIDrwTable_var& table,
                                                          const ZolRawColldouble& heights,
                                                          const ZolRawColldouble& widths)
{
  const ZolIDrwTableModel_var model = table;
  ZOL_CHECK_HANDLER(model, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(model->SetSizes(heights, widths)) &&
                     SUCCEEDED(ZolDfsVisuEventsToolbox::DispatchModify(table)),
                 return E_UNEXPECTED);
  return S_OK;
}

// ---- constraints

HRESULT ZolQelTableCreationToolbox::SetConstraint(const ZolIDrwTable_var& table, int type, double length)
{
  int rows = 0, columns = 0;
  if (FAILED(GetCounts(table, rows, columns))) return E_UNEXPECTED;
  ZolQelTableLightModel* const model = ZolQelTableLightModel::Find(table);
  ZOL_CHECK_PTR(model, return E_UNEXPECTED);
  model->SetDimensionConstraintMode(type == ZolTableRowsFixed      ? ZolTableHeightFixed
                                    : type == ZolTableColumnsFixed ? ZolTableWidthFixed
                                                                   : ZolTableSizeFree);
  model->SetConstraintDimension(length);
  constexpr int Unlimited = 100;
  return model->SetMaxPossibleCells(type == ZolTableRowsFixed      ? rows
                                    : type == ZolTableColumnsFixed ? columns
                                                                   : Unlimited);
}

HRESULT ZolQelTableCreationToolbox::AddUserConstraintMode(const ZolIDrwTable_var& table, int mode)
{
  ZolQelTableLightModel* const model = ZolQelTableLightModel::Find(table);
  ZOL_CHECK_PTR(model, return E_UNEXPECTED);
  const int known = model->GetUserConstraintMode();
  const bool isOther = known + mode == ZolTableBothFixed && known && mode;
  model->SetUserConstraintMode(
      known == ZolTableBothFixed || isOther ? ZolTableBothFixed : static_cast<TableConstraintType>(mode));
  return S_OK;
}

/** The heights of so many rows, or the widths of so many columns, by the style. */
static HRESULT GetStyleSizes(int count, int direction, ZolRawColldouble& sizes)
{
  const ZolQelTableDimensionProxy* const proxy = ZolQelTableDimensionProxy::GetProxy();
  const bool inRows = direction == ZolTableRowsFixed;
  ZolRawColldouble others;
  return inRows ? proxy->GetCellSizes(count, 1, sizes, others) : proxy->GetCellSizes(1, count, others, sizes);
}

HRESULT ZolQelTableCreationToolbox::GetConstraintFit(double length, int direction, int& fit)
{
  ZOL_CHECK_TRUE(direction == ZolTableRowsFixed || direction == ZolTableColumnsFixed, return E_UNEXPECTED);
  ZolRawColldouble one, hundred;
  ZOL_CHECK_TRUE(SUCCEEDED(GetStyleSizes(1, direction, one)) && one.Size() == 1 &&
                     SUCCEEDED(GetStyleSizes(100, direction, hundred)),
                 return E_UNEXPECTED);
  const double tolerance = GetTolerance(ZolQozTolerances::Comparison);
  fit = one[1] - length > tolerance ? TooShort : length - GetSum(hundred) > tolerance ? TooLong : Fits;
  return S_OK;
}

HRESULT ZolQelTableCreationToolbox::GetNbOfCellsForLength(ZolFrmEditor* editor, double length, int direction,
                                                          int& count)
{
  count = SearchNbOfCellsForLength(editor, length, direction, 0, 100);
  return S_OK;
}

int ZolQelTableCreationToolbox::SearchNbOfCellsForLength(ZolFrmEditor* editor, double length, int direction,
                                                         unsigned low, unsigned high)
{
  const double tolerance = GetTolerance(ZolQozTolerances::Length);
  ZOL_CHECK_TRUE(high > low && length > tolerance &&
                     (direction == ZolTableRowsFixed || direction == ZolTableColumnsFixed),
                 return 0);
  const bool isLast = high - low <= 1;
  const unsigned middle = isLast ? high : (high + low) / 2;
  ZolRawColldouble sizes;
  ZOL_CHECK_TRUE(
      SUCCEEDED(GetStyleSizes(middle, direction, sizes)) && sizes.Size() == static_cast<int>(middle),
      return 0);
  const double sum = GetSum(sizes);
  if (std::abs(length - sum) < tolerance) return middle;
  if (isLast) return low;
  return sum > length ? SearchNbOfCellsForLength(editor, length, direction, low, middle)
                      : SearchNbOfCellsForLength(editor, length, direction, middle, high);
}
