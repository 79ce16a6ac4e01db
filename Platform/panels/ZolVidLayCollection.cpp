/*
 * Implements what all layouts share: children are kept in order, and each carries the constraints
 * that say where it stands. Insertion, placement and removal go through Hold and LetGo of the
 * widget base, which keep references and containers in step. The private collection class offers
 * these operations to generic callers and passes them on to the layout while that still exists.
 */
#include "ZolVidLayCollection.h"

#include <algorithm>

#include "ZolNUVMetaClassBuilder.h"

ZOL_REGISTER(ZolVidLayIterator, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolVidLayCollection, Implementation, ZolVidWidget, "ZolNull");

ZOL_NUV_BUILDER(ZolVidLayCollection, "ZolVidWidget")
{
  builder->AddProperty("Items", "ZolINUVCollection", ZolNUVGet<&ZolVidLayCollection::GetItems>);
}

namespace {

/** The children of a layout as a collection. Its user may keep it longer than the layout lives. */
class Items : public ZolINUVCollection {
public:
  explicit Items(ZolVidLayCollection* layout) : _layout(layout) {}

  int GetCount() override
  {
    const auto layout = GetLayout();
    return layout ? layout->GetWidgetCount() : 0;
  }
  ZolBaseUnknown_var GetItem(int index) override
  {
    const auto layout = GetLayout();
    return layout ? layout->GetWidgetAt(index) : nullptr;
  }
  HRESULT Append(const ZolBaseUnknown_var& item) override { return InsertAt(GetCount(), item); }
  // An item that is not found gives index -1, for which RemoveAt finds no widget and returns
  // E_FAIL.
  HRESULT Remove(const ZolBaseUnknown_var& item) override { return RemoveAt(IndexOf(item)); }
  HRESULT RemoveAll() override
  {
    const auto layout = GetLayout();
    return layout ? layout->RemoveAll() : E_FAIL;
  }
  // An index equal to the count appends. A widget without a father gets the layout as its father;
  // one that has a father keeps it.
  HRESULT InsertAt(int index, const ZolBaseUnknown_var& item) override
  {
    const auto layout = GetLayout();
    ZolVidWidget* const widget = ZolSysDynamicCast<ZolVidWidget>(item);
    if (!layout || !widget || index < 0 || index > GetCount()) return E_FAIL;
    if (!widget->GetFather()) widget->SetFather(layout);
    return layout->InsertWidget(widget, index);
  }
  HRESULT RemoveAt(int index) override
  {
    const auto layout = GetLayout();
    ZolVidWidget* const widget = layout ? layout->GetWidgetAt(index) : nullptr;
    return widget ? layout->RemoveWidget(widget) : E_FAIL;
  }
  HRESULT Move(int from, int to) override
  {
    const auto layout = GetLayout();
    return layout ? layout->MoveWidget(from, to) : E_FAIL;
  }
  int IndexOf(const ZolBaseUnknown_var& item) override
  {
    for (int i = 0; i < GetCount(); ++i)
      if (GetItem(i) == item) return i;
    return -1;
  }

private:
  ZolVar<ZolVidLayCollection> GetLayout() const { return _layout.Get(); }

  // Weak, because the layout keeps this object in _items: a strong reference back would keep both
  // alive for good.
  ZolBaseUnknown_WR _layout;
};

}  // namespace

const ZolVidLayConstraints* ZolVidLayCollection::GetConstraints(const ZolVidWidget* child) const
{
  return child && child->GetContainer() == this ? child->_constraints.get() : nullptr;
}

ZolVidWidget* ZolVidLayCollection::GetWidgetAt(int index) const
{
  return index >= 0 && index < GetWidgetCount() ? GetContent()[index] : nullptr;
}

// A new child goes to the end; one already here keeps its rank and only gets other constraints.
// They are set after Hold, since leaving a former container clears them.
HRESULT ZolVidLayCollection::Place(ZolVidWidget* child, Constraints_ptr constraints)
{
  ZOL_NUV_CHECK_PTR(child, "child", return E_INVALIDARG);
  ZOL_NUV_CHECK_TRUE(IsPlace(*constraints), "IsPlace(constraints)", return E_INVALIDARG);
  if (child->GetContainer() != this) Hold(child);
  child->_constraints = constraints;
  return S_OK;
}

HRESULT ZolVidLayCollection::InsertWidget(ZolVidWidget* widget, int index)
{
  ZOL_NUV_CHECK_PTR(widget, "widget", return E_INVALIDARG);
  // The place is asked for before Hold: a grid reads the cells of all its children to find it, and
  // the newcomer may have none yet.
  const Constraints_ptr place = GetNextPlace();
  Hold(widget, index);
  widget->_constraints = place;
  return S_OK;
}

HRESULT ZolVidLayCollection::MoveWidget(int from, int to)
{
  if (!GetWidgetAt(from) || !GetWidgetAt(to)) return E_INVALIDARG;
  MoveContent(from, to);
  return S_OK;
}

HRESULT ZolVidLayCollection::RemoveWidget(ZolVidWidget* widget)
{
  if (!widget || widget->GetContainer() != this) return E_FAIL;
  LetGo(widget, true);
  return S_OK;
}

// Taking from the back moves no other child, and the loop ends because LetGo shortens the content
// each time.
HRESULT ZolVidLayCollection::RemoveAll()
{
  while (!GetContent().empty()) LetGo(GetContent().back(), true);
  return S_OK;
}

ZolINUVCollection_var ZolVidLayCollection::GetItems()
{
  if (!_items) _items = ZolTake<ZolINUVCollection>(new Items(this));
  return _items;
}
