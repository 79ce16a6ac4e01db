#include "ZolQelTableDimensionProxy.h"

#include "ZolFrmEditor.h"
#include "ZolIDftStyleManager.h"
#include "ZolQelTableCreationToolbox.h"

ZOL_REGISTER(ZolQelTableAreaData, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQelTableConfigurations, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolQelTableDimensionProxy, Implementation, ZolBaseUnknown, "ZolNull");

ZolVar<ZolQelTableDimensionProxy> ZolQelTableDimensionProxy::s_proxy;

ZolQelTableDimensionProxy::ZolQelTableDimensionProxy() : _editor(ZolFrmEditor::GetCurrentEditor()) {}

ZolQelTableDimensionProxy* ZolQelTableDimensionProxy::GetProxy()
{
  if (!s_proxy) s_proxy = ZolTake(new ZolQelTableDimensionProxy);
  return s_proxy;
}

void ZolQelTableDimensionProxy::ReleaseProxy() { s_proxy = nullptr; }

HRESULT ZolQelTableDimensionProxy::ReadStyle()
{
  const ZolIDftStyle_var style = ZolQelTableCreationToolbox::GetTableStyle();
  if (!style) return E_UNEXPECTED;
  const auto read = [&](const char* name) {
    double size = 0;
    style->GetParameter(name, 1, size);
    return static_cast<int>(size);
  };
  _rows.maxFirst = read("CellStyles.TopRows.BandSize");
  _rows.maxLast = read("CellStyles.BottomRows.BandSize");
  _columns.maxFirst = read("CellStyles.LeftColumns.BandSize");
  _columns.maxLast = read("CellStyles.RightColumns.BandSize");
  return S_OK;
}

// Rows, or columns, come as one line, as the first and the last band alone, or with the body between them. A
// configuration is one such way for the rows and one for the columns.
constexpr int Ways = 3;

static int GetWay(const ZolQelTableLines& lines) { return lines.other > 0 ? 2 : lines.last > 0 ? 1 : 0; }

/** A line of each band, in a table with as few lines as there can be. */
static std::vector<int> GetSamples(int way, const ZolQelTableLines& bands, int& number)
{
  const int edges = bands.maxFirst + bands.maxLast;
  number = way == 0 ? 1 : way == 1 ? edges : edges + 1;
  if (way == 0) return {1};
  if (way == 1) return {1, number};
  return {1, bands.maxFirst + 1, number};
}

HRESULT ZolQelTableDimensionProxy::ComputeConfiguration(int index)
{
  if (index < 0 || index >= Ways * Ways) {
    ZolCheckFailed("", "Invalid Configuration");
    return E_FAIL;
  }
  int rows, columns;
  const std::vector<int> sampleRows = GetSamples(index / Ways, _rows, rows);
  const std::vector<int> sampleColumns = GetSamples(index % Ways, _columns, columns);
  auto& areas = _configurations[index].areas;
  areas.clear();
  for (const int row : sampleRows)
    for (const int column : sampleColumns) {
      const auto area = ZolTake(new ZolQelTableAreaData);
      ZOL_CHECK_TRUE(SUCCEEDED(ZolQelTableCreationToolbox::GetStyleCellSize(
                         _editor, rows, columns, row, column, area->height, area->width)),
                     continue);
      areas.push_back(area);
    }
  return S_OK;
}

HRESULT ZolQelTableDimensionProxy::ComputeConfigurations()
{
  for (int index = 0; index < Ways * Ways; ++index)
    ZOL_CHECK_TRUE(SUCCEEDED(ComputeConfiguration(index)), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelTableDimensionProxy::GetCellSizes(int rows, int columns, ZolRawColldouble& heights,
                                                ZolRawColldouble& widths) const
{
  ZolQelTableLines inRows = _rows, inColumns = _columns;
  inRows.SetNumber(rows);
  inColumns.SetNumber(columns);
  const std::size_t rowWay = GetWay(inRows), columnWay = GetWay(inColumns);
  const auto& areas = _configurations[Ways * rowWay + columnWay].areas;
  ZOL_CHECK_TRUE(areas.size() == (rowWay + 1) * (columnWay + 1), return E_UNEXPECTED);

  // The samples stand in the order of the bands; what a table does not have is not asked for.
  const auto append = [](ZolRawColldouble& sizes, const ZolQelTableLines& lines, const auto& getSample) {
    for (int i = 0; i < lines.first; ++i) sizes.Append(getSample(0));
    for (int i = 0; i < lines.other; ++i) sizes.Append(getSample(1));
    for (int i = 0; i < lines.last; ++i) sizes.Append(getSample(GetWay(lines)));
  };
  append(heights, inRows, [&](int sample) { return areas[sample * (columnWay + 1)]->height; });
  append(widths, inColumns, [&](int sample) { return areas[sample]->width; });
  return S_OK;
}
