#pragma once
#include "ZolINUVCollection.h"
#include "ZolVidWidget.h"

/** How a layout places one child. Each layout has constraints of its own. */
class ZolVidLayConstraints {
public:
  virtual ~ZolVidLayConstraints() = default;
};

/** Walks over children of a layout. It keeps them, so that they may be taken out meanwhile. */
class ZolVidLayIterator : public ZolBaseUnknown {
  ZOL_CLASS(ZolVidLayIterator);

public:
  explicit ZolVidLayIterator(const std::vector<ZolVidWidget*>& widgets)
      : _widgets(widgets.begin(), widgets.end())
  {}
  void Start() { _next = 0; }
  /** Null at the end. */
  ZolVidWidget* GetAndIterate() { return _next < _widgets.size() ? _widgets[_next++] : nullptr; }

private:
  std::vector<ZolVar<ZolVidWidget>> _widgets;
  std::size_t _next = 0;
};

/** Base of the layouts: widgets in the order in which they were added. */
class ZolVidLayCollection : public ZolVidWidget {
  ZOL_CLASS(ZolVidLayCollection);

public:
  using ZolVidWidget::ZolVidWidget;

  /** Adds the child when it is new, then places it. Its father stays. */
  template <class Constraints>
  HRESULT SetConstraints(ZolVidWidget* child, const Constraints& constraints)
  {
    return Place(child, std::make_shared<const Constraints>(constraints));
  }
  /** Null for a widget that is no child. */
  const ZolVidLayConstraints* GetConstraints(const ZolVidWidget* child) const;

  int GetWidgetCount() const { return static_cast<int>(GetContent().size()); }
  /** From 0; null outside. */
  ZolVidWidget* GetWidgetAt(int index) const;
  /** The widget dies at the end of the turn, unless another container has taken it. */
  HRESULT RemoveWidget(ZolVidWidget* widget);
  HRESULT RemoveAll();
  /** Adds a child at the next free place, or in front of the one at `index`. */
  HRESULT InsertWidget(ZolVidWidget* widget, int index = -1);
  HRESULT MoveWidget(int from, int to);

  HRESULT AddContent(ZolVidWidget* widget) override { return InsertWidget(widget); }
  /** The children, for whoever fills the layout through its published property "Items". */
  ZolINUVCollection_var GetItems();

protected:
  typedef std::shared_ptr<const ZolVidLayConstraints> Constraints_ptr;
  /** Where a child goes that comes without constraints. */
  virtual Constraints_ptr GetNextPlace() const = 0;
  /** Whether this layout understands the constraints. */
  virtual bool IsPlace(const ZolVidLayConstraints& constraints) const = 0;

private:
  HRESULT Place(ZolVidWidget* child, Constraints_ptr constraints);

  ZolINUVCollection_var _items;
};
