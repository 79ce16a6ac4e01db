#include "ZolAnnLegendTable.h"

#include <algorithm>
#include <unordered_map>

#include "ZolIAnnPresentationContainerVisitor.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolLabelObject.h"
#include "ZolTableObject.h"

ZOL_REGISTER(ZolAnnLegendTableColumnMappingStrategy, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolAnnLegendTableFiller, Implementation, ZolBaseUnknown, "ZolNull");

namespace {

class ZolLegendVisitor : public ZolIAnnPresentationContainerVisitor {
  ZOL_CLASS(ZolLegendVisitor);

public:
  void Reset() override { _found.clear(), _views.clear(); }

  HRESULT VisitView(ZolBaseUnknown* view) override
  {
    const ZolIAnnAnnotationSet_var set = view;
    ZOL_CHECK_HANDLER(set, return E_INVALIDARG);
    if (std::find(_views.begin(), _views.end(), view) != _views.end()) return S_FALSE;
    _views.push_back(view);
    ZolListValZolBaseUnknown_var annotations;
    set->GetAnnotations(annotations);
    for (const ZolBaseUnknown_var& annotation : annotations)
      if (ZolSysDynamicCast<ZolLabelObject>(annotation)) _found.push_back({annotation.GetObject(), view});
    return S_OK;
  }

  int GetNumberOfItems() override { return static_cast<int>(GetItems().size()); }

  ZolAnnLegendTableFiller* CreateFiller(ZolAnnLegendTableColumnMappingStrategy* strategy) override
  {
    ZOL_CHECK_PTR(strategy, return nullptr);
    return new ZolAnnLegendTableFiller(GetItems(), strategy);
  }

private:
  std::vector<ZolAnnLegendTableFiller::Item> GetItems() const
  {
    std::vector<ZolAnnLegendTableFiller::Item> items;
    std::unordered_map<ZolUnicodeString, std::vector<std::size_t>> ofLegend;  // their places
    for (const auto& [object, view] : _found) {
      const ZolVar<ZolLabelObject> label = ZolSysDynamicCast<ZolLabelObject>(object.Get());
      if (!label || label->IsDeleted()) continue;
      ZolUnicodeString legend;
      label->GetLegend(legend);
      std::vector<std::size_t>& alike = ofLegend[legend];
      auto known = std::ranges::find_if(
          alike, [&](std::size_t item) { return label->HasContentOf(*items[item].front().label); });
      if (known == alike.end()) {
        known = alike.insert(known, items.size());
        items.emplace_back();
      }
      items[*known].push_back({label, view.Get()});
    }
    return items;
  }

  struct Found {
    ZolBaseUnknown_WR label, view;
  };
  std::vector<Found> _found;
  std::vector<ZolBaseUnknown_WR> _views;
};
ZOL_REGISTER(ZolLegendVisitor, Implementation, ZolIAnnPresentationContainerVisitor, "ZolNull");

void Write(ZolIDrwTable& table, int row, int column, const ZolUnicodeString& text)
{
  void* cell = nullptr;
  if (SUCCEEDED(table.GetCellObject(row, column, ZolIDrwText::ClassId(), &cell)))
    ZolTake(static_cast<ZolIDrwText*>(cell))->SetString(text);
}

}  // namespace

ZolIAnnPresentationContainerVisitor_var ZolIAnnPresentationContainerVisitor::CreateVisitorInstance()
{
  return ZolTake<ZolIAnnPresentationContainerVisitor>(new ZolLegendVisitor);
}

ZolAnnLegendTableFiller::ZolAnnLegendTableFiller(std::vector<Item> items,
                                                 ZolAnnLegendTableColumnMappingStrategy* strategy)
    : _items(std::move(items)), _strategy(strategy)
{
  std::vector<ZolBaseUnknown_var> views;
  for (const Item& item : _items)
    for (const Found& found : item)
      if (std::find(views.begin(), views.end(), found.view) == views.end()) views.push_back(found.view);
  if (const auto compare = strategy->GetSortFunction())
    std::stable_sort(views.begin(), views.end(), [compare](const auto& a, const auto& b) {
      return compare(a.GetObject(), b.GetObject()) < 0;
    });
  for (const ZolBaseUnknown_var& view : views) _views.Append(view);
}

unsigned char ZolAnnLegendTableFiller::NextItem()
{
  if (_next > _items.size()) return 0;
  return _next++ < _items.size();
}

HRESULT ZolAnnLegendTableFiller::WriteItem(ZolIDrwTable* table, int row)
{
  auto* const cells = ZolSysDynamicCast<ZolTableObject>(table);
  ZOL_CHECK_PTR(cells, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(_next >= 1 && _next <= _items.size(), return E_UNEXPECTED);
  const Item& item = _items[_next - 1];
  int columns = 0;
  table->GetNumberOfColumns(columns);
  typedef ZolAnnLegendTableColumnMappingStrategy Columns;
  const auto find = [&](int type) {
    const int column = _strategy->GetColumnIndex(type);
    return column ? column : columns;
  };
  const auto writeCount = [&](int column, long count) {
    Write(*table, row, column,
          count ? ZolUnicodeString(std::to_string(count).c_str()) : _strategy->GetNoCountValue());
  };

  if (const int column = find(Columns::Legend); column > 0) {
    ZolUnicodeString legend;
    item.front().label->GetLegend(legend);
    Write(*table, row, column, legend);
  }
  if (const int column = find(Columns::CountPerView); column > 0)
    for (int i = 1; i <= _views.Size(); ++i)
      writeCount(column + i - 1, std::count_if(item.begin(), item.end(),
                                               [&](const Found& found) { return found.view == _views[i]; }));
  if (const int column = find(Columns::TotalCount); column > 0)
    writeCount(column, static_cast<long>(item.size()));
  if (const int column = find(Columns::Image); column > 0)
    cells->ShowPicture(row, column, ZolTake(item.front().label->CreatePicture()));
  return S_OK;
}
