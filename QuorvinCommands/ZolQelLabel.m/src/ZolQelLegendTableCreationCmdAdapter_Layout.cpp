// What stands in the table, and how large its rows and columns are.

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDfuFrameToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolIAlias.h"
#include "ZolIAnnImageStreamEditor.h"
#include "ZolIDftElementWithStyle.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolPathElement.h"
#include "ZolQelLegendTableColumnMappingStrategy.h"
#include "ZolQelLegendTableCreationCmdAdapter.h"
#include "ZolQelLegendTableCreationPanel.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolSettingRepository.h"

static constexpr double RowHeight = 3.5, ColumnWidth = 17.5;

/** Texts stand as clear of the lines as the pictures beside them. */
static void WidenMargins(ZolIDrwTable& table)
{
  constexpr float OfPictures = 2;
  float horizontal = 0, vertical = 0;
  table.GetMargins(&horizontal, &vertical);
  horizontal = std::max(horizontal, OfPictures);
  table.SetMargins(&horizontal, &vertical);
}

/** The columns become as wide as their texts. */
static HRESULT ApplyCurrentStyle(const ZolIDrwTable_var& table, int columns)
{
  const ZolIDftTableEditor_var editor = table;
  const ZolIDftElementWithStyle_var styled = table;
  ZOL_CHECK_TRUE(editor && styled, return E_UNEXPECTED);
  editor->ClearSelection();
  ZolIDftStyle* style = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolDrwAnnotationServices::GetCurrentStyle("Table", &style)), return E_UNEXPECTED);
  styled->ApplyStyle(ZolTake(style), 0, 1);
  WidenMargins(*table);
  editor->SelectColumns(1, columns);
  editor->AdjustColumns();
  editor->ClearSelection();
  return S_OK;
}

HRESULT ZolQelLegendTableCreationCmdAdapter::BuildLegendTable(const ZolMathPoint2D& point,
                                                              const ZolPathElement& container,
                                                              ZolPathElement& tablePath)
{
  const ZolQelLegendTableCreationPanel* const panel = GetPanel();
  ZOL_CHECK_TRUE(panel && _visitor, return E_UNEXPECTED);
  const bool hasTotalCount = panel->GetTotalCountCheckState(),
             hasCountPerView = panel->GetCountPerViewCheckState();
  const auto strategy = ZolTake(new ZolQelLegendTableColumnMappingStrategy(hasTotalCount, hasCountPerView));
  const auto filler = ZolTake(_visitor->CreateFiller(strategy));
  ZOL_CHECK_PTR(filler, return E_UNEXPECTED);
  const int views = filler->GetNumberOfViews();
  const int columns = 2 + (hasCountPerView ? views : 0) + hasTotalCount;

  ZolIDrwTable_var table;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelTableCreationToolbox::CreateTable(GetEditor(), container, point, 1, columns,
                                                                   RowHeight, ColumnWidth, table)),
                 return E_UNEXPECTED);
  int row = 0;
  while (filler->NextItem()) {
    if (row++) table->AddRow(0);
    filler->WriteItem(table, row);
  }
  ZOL_CHECK_TRUE(row > 0, return E_UNEXPECTED);
  bool hasTitle = false, hasHeader = false;
  ZolListValZolBaseUnknown_var visited;
  if (hasCountPerView) filler->GetViews(visited);
  ZOL_CHECK_TRUE(SUCCEEDED(AddHeaderRows(table, visited, hasTitle, hasHeader)), return E_UNEXPECTED);

  if (FAILED(ApplyCurrentStyle(table, columns))) return E_UNEXPECTED;
  ZOL_CHECK_TRUE(
      SUCCEEDED(OverloadTableLayoutValues(table, hasTitle, hasHeader, views, hasCountPerView, hasTotalCount)),
      return E_UNEXPECTED);
  ZolDfsVisuEventsToolbox::DispatchModify(table);
  tablePath = container;
  const ZolIQozBuildPathFromView_var builder = table;
  ZOL_CHECK_TRUE(builder && SUCCEEDED(builder->BuildPathFromView(&tablePath)), return E_UNEXPECTED);
  return S_OK;
}

HRESULT ZolQelLegendTableCreationCmdAdapter::AddHeaderRows(const ZolIDrwTable_var& table,
                                                           const ZolListValZolBaseUnknown_var& views,
                                                           bool& hasTitle, bool& hasHeader)
{
  const ZolQelLegendTableCreationPanel& panel = *GetPanel();
  const bool hasTotalCount = panel.GetTotalCountCheckState();
  int columns = 0;
  table->GetNumberOfColumns(columns);
  // The neighbours are as high as their pictures.
  const auto add = [&](int row, const ZolListValZolUnicodeString& texts) {
    table->AddRow(row, &texts);
    table->SetRowHeight(RowHeight, row);
  };
  hasHeader = !panel.GetImageColTitle().IsEmpty() || !panel.GetLegendColTitle().IsEmpty() ||
              (!panel.GetCountColTitle().IsEmpty() && hasTotalCount) || panel.GetCountPerViewCheckState();
  if (hasHeader) {
    ZolListValZolUnicodeString texts{panel.GetImageColTitle(), panel.GetLegendColTitle()};
    texts.Append(GetOrderedListOfVisitedViewNames(views));
    if (hasTotalCount) texts.Append(panel.GetCountColTitle());
    ZOL_CHECK_TRUE(texts.Size() == columns, return E_UNEXPECTED);
    add(1, texts);
  }
  hasTitle = !panel.GetTableTitle().IsEmpty();
  if (hasTitle) {
    add(1, {panel.GetTableTitle()});
    table->MergeCells(1, 1, 1, columns);
  }
  return S_OK;
}

ZolListValZolUnicodeString ZolQelLegendTableCreationCmdAdapter::GetOrderedListOfVisitedViewNames(
    const ZolListValZolBaseUnknown_var& views)
{
  ZolListValZolUnicodeString names;
  for (const ZolIAlias_var view : views) {
    ZOL_CHECK_HANDLER(view, continue);
    ZolUnicodeString name;
    view->GetAlias(name);
    names.Append(name);
  }
  return names;
}

// ---- layout by the settings

namespace {

/** The layout settings of the administrator. Each has a companion that says whether it leaves the table as it is. */
class LayoutSettings {
public:
  explicit LayoutSettings(ZolFrmEditor* editor)
      : _repository(ZolSysSettingRepository::GetRepository(ZolQelSettingsToolbox::GetRepositoryName(
            ZolQelSettingsToolbox::GetSettingLocationFromEditor(editor))))
  {}
  explicit operator bool() const { return _repository != nullptr; }

  /** False, and a failed check, when the setting or its companion is missing. */
  template <class T>
  bool Apply(const char* name, T value, const std::function<void(T)>& apply) const
  {
    const ZolString key = ZolString("DrwLegendTable") + name;
    int isLeftOut = 1;
    ZOL_CHECK_TRUE(_repository->ReadAttr(key + "NoOverload", &isLeftOut) == 1, return false);
    if (isLeftOut) return true;
    ZOL_CHECK_TRUE(_repository->ReadAttr(key, &value) == 1, return false);
    apply(value);
    return true;
  }
  bool ApplyLength(const char* name, const std::function<void(double)>& apply) const
  {
    return Apply<double>(name, 0, [&apply](double metres) {
      apply(ZolDfuFrameToolbox::ConvertMKSToUnit(ZolDfuFrameToolbox::Millimetre, metres));
    });
  }

private:
  const ZolSysSettingRepository* const _repository;
};

void SetStretch(const ZolIDrwTable_var& table, int row, bool isStretched)
{
  ZolBaseUnknown_var cell;
  ZOL_ENSURE_TRUE(SUCCEEDED(table->GetCellObject(row, 1, cell)));
  const ZolIAnnImageStreamEditor_var picture = cell;
  if (!picture) return;
  unsigned char present = 0;
  ZOL_ENSURE_TRUE(SUCCEEDED(picture->GetStretch(present)));
  if ((present != 0) != isStretched) ZOL_CHECK_TRUE(SUCCEEDED(picture->SetStretch(isStretched)));
}

}  // namespace

HRESULT ZolQelLegendTableCreationCmdAdapter::OverloadTableLayoutValues(const ZolIDrwTable_var& table,
                                                                       bool hasTitle, bool hasHeader,
                                                                       int views, bool hasCountPerView,
                                                                       bool hasTotalCount)
{
  ZOL_CHECK_HANDLER(table, return E_UNEXPECTED);
  const LayoutSettings settings(GetEditor());
  ZOL_CHECK_TRUE(bool(settings), return E_UNEXPECTED);
  int rows = 0, columns = 0;
  table->GetNumberOfRows(rows);
  table->GetNumberOfColumns(columns);
  ZOL_CHECK_TRUE(columns == 2 + (hasCountPerView ? views : 0) + hasTotalCount, return E_UNEXPECTED);
  const int header = 1 + hasTitle, firstItem = header + hasHeader;

  const auto setWidth = [&](const char* name, int first, int count) {
    return settings.ApplyLength(name, [&](double width) { table->SetColumnWidth(width, first, count); });
  };
  const auto setHeight = [&](const char* name, int first, int count) {
    return settings.ApplyLength(name, [&](double height) { table->SetRowHeight(height, first, count); });
  };
  const auto align = [&](const char* name, int column, int firstRow, int lastRow) {
    return settings.Apply<unsigned>(name, 1, [&](unsigned code) {
      for (int row = firstRow; row <= lastRow; ++row) table->SetCellAlignment(row, column, code);
    });
  };
  const auto stretch = [&](int isStretched) {
    for (int row = firstItem; row <= rows; ++row) SetStretch(table, row, isStretched != 0);
  };
  const bool isDone = setWidth("ImageWidth", 1, 1) && setWidth("LegendWidth", 2, 1) &&
                      (!hasCountPerView || setWidth("CountPerViewWidth", 3, views)) &&
                      (!hasTotalCount || setWidth("TotalCountWidth", columns, 1)) &&
                      (!hasTitle || (setHeight("TitleHeight", 1, 1) && align("TitleAlignment", 1, 1, 1))) &&
                      (!hasHeader || setHeight("HeadersHeight", header, 1)) &&
                      setHeight("ReportedItemsHeight", firstItem, rows - firstItem + 1) &&
                      settings.Apply<int>("ImageHeight", 1, stretch);
  if (!isDone) return E_UNEXPECTED;

  for (int column = 1; column <= columns; ++column) {
    const char* const name = column == 1                          ? "ImageAlignment"
                             : column == 2                        ? "LegendAlignment"
                             : hasTotalCount && column == columns ? "TotalCountAlignment"
                                                                  : "CountPerViewAlignment";
    align(name, column, header, rows);
  }
  return S_OK;
}
