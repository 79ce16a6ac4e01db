#pragma once
// Lists whose rows are data objects, each shown by a template of a style sheet.

#include <map>

#include "ZolList.h"
#include "ZolVidColor.h"
#include "ZolVidCtl.h"

/** A row from 0. */
class ZolVidMdlIndex {
public:
  explicit ZolVidMdlIndex(int row = -1) : _row(row) {}
  int GetRow() const { return _row; }
  bool IsValid() const { return _row >= 0; }
  auto operator<=>(const ZolVidMdlIndex&) const = default;

private:
  int _row;
};

/** The rows of a list. */
class ZolVidMdlStandardList : public ZolBaseUnknown {
  ZOL_CLASS(ZolVidMdlStandardList);

public:
  int GetCount() const { return _items.Size(); }
  /** Null outside. */
  ZolBaseUnknown_var GetItem(const ZolVidMdlIndex& index) const;
  void Append(const ZolBaseUnknown_var& item) { _items.Append(item); }
  /** Views show the new rows once the list is given to them again. */
  void Reset() { _items.RemoveAll(); }

private:
  ZolListValZolBaseUnknown_var _items;
};

class ZolVidMdlSelection {
public:
  const std::vector<ZolVidMdlIndex>& GetSelectedIndexes() const { return _indexes; }
  void Select(const std::vector<ZolVidMdlIndex>& indexes) { _indexes = indexes; }
  void Clear() { _indexes.clear(); }

private:
  std::vector<ZolVidMdlIndex> _indexes;
};

class ZolVidMdlSelectionChangedEventArgs : public ZolNUVEventArgs {
  ZOL_CLASS(ZolVidMdlSelectionChangedEventArgs);

public:
  ZolVidMdlSelectionChangedEventArgs(ZolNUVEvent* event, const std::vector<ZolVidMdlIndex>& indexes)
      : ZolNUVEventArgs(event), _indexes(indexes)
  {}
  const std::vector<ZolVidMdlIndex>& GetSelectedIndexes() const { return _indexes; }

private:
  std::vector<ZolVidMdlIndex> _indexes;
};

class ZolVidCtlListView : public ZolVidCtl {
  ZOL_CLASS(ZolVidCtlListView);

public:
  using ZolVidCtl::ZolVidCtl;

  void SetDataTemplate(const ZolString& sheet, const ZolString& name);
  /** Nothing is selected afterwards. */
  void SetSourceModel(ZolVidMdlStandardList* model);
  ZolVidMdlStandardList* GetSourceModel() const { return _model; }
  ZolVidMdlSelection* GetSelectionModel() { return &_selection; }
  /** What the user sees of a row; null without one. */
  ZolVidWidget* GetItemWidget(const ZolVidMdlIndex& index);

  void SetBackgroundColor(const ZolVidColor& color) { _background = color; }
  const ZolVidColor& GetBackgroundColor() const { return _background; }

  static ZolNUVEvent* SelectionChanged();
  static ZolNUVEvent* DoubleClick();

protected:
  void OnUserDoubleClick() override { Raise(DoubleClick()); }
  void Forget(ZolVidWidget* widget) override;
  bool IsTabStop() const override { return true; }

private:
  friend class ZolVidDriver;
  bool OnUserPick(int row);
  void DropWidgets();

  ZolString _sheet, _template;
  ZolVidColor _background;
  ZolVar<ZolVidMdlStandardList> _model;
  ZolVidMdlSelection _selection;
  std::map<ZolVidMdlIndex, ZolVidWidget*> _widgets;  // of the rows that were asked for
};
