#pragma once
// Lists whose rows are data objects, each shown by a template of a style sheet.

#include <functional>
#include <map>

#include "ZolList.h"
#include "ZolVidColor.h"
#include "ZolVidCtl.h"

class ZolPixelImage;
class ZolVidCtlListView;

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
  void Append(const ZolListValZolBaseUnknown_var& items) { _items.Append(items); }
  /** What is selected besides stays so. */
  void Remove(const std::vector<ZolVidMdlIndex>& indexes);
  void Reset();

private:
  friend class ZolVidCtlListView;
  ZolListValZolBaseUnknown_var _items;
  std::vector<ZolVidCtlListView*> _views;
};

class ZolVidMdlSelection {
public:
  /** From the first row down. */
  const std::vector<ZolVidMdlIndex>& GetSelectedIndexes() const { return _indexes; }
  void Select(const std::vector<ZolVidMdlIndex>& indexes);
  void Clear() { _indexes.clear(); }
  bool IsSelected(const ZolVidMdlIndex& index) const;

private:
  std::vector<ZolVidMdlIndex> _indexes;
};

/** What a right click offers. */
class ZolVidContextualMenu {
public:
  struct Entry {
    ZolUnicodeString text;
    ZolString recordName;
    std::function<void()> action;
  };
  void Append(const Entry& entry) { _entries.push_back(entry); }
  const std::vector<Entry>& GetEntries() const { return _entries; }

private:
  std::vector<Entry> _entries;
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

/** The user selects rows by clicks: with Control besides those selected, with Shift up to the last one that he clicked. */
class ZolVidCtlListView : public ZolVidCtl {
  ZOL_CLASS(ZolVidCtlListView);

public:
  using ZolVidCtl::ZolVidCtl;
  ~ZolVidCtlListView() override;

  void SetDataTemplate(const ZolString& sheet, const ZolString& name);
  /** Nothing is selected afterwards. */
  void SetSourceModel(ZolVidMdlStandardList* model);
  ZolVidMdlStandardList* GetSourceModel() const { return _model; }
  ZolVidMdlSelection* GetSelectionModel() { return &_selection; }
  /** What the user sees of a row; null without one. */
  ZolVidWidget* GetItemWidget(const ZolVidMdlIndex& index);

  // Rows stand below each other, in pixels of the view.
  ZolVidMdlIndex GetIndexAt(const ZolMathPoint2Df& point) const;
  ZolMathPoint2Df GetItemPoint(const ZolVidMdlIndex& index) const;
  /** A blank row, to be shown under the cursor; one reference for the caller. */
  ZolPixelImage* CreateItemImage() const;

  /** 1: the tooltip of a row comes from the provider, which is told the row before it is asked. */
  void SetTooltipType(int type) { _tooltipType = type; }
  void SetTooltipProvider(ZolBaseUnknown* provider) { _tooltipProvider = provider; }
  ZolUnicodeString GetTooltipText(const ZolVidMdlIndex& index) const;
  ZolVidContextualMenu* GetContextualMenu() { return &_menu; }

  void SetBackgroundColor(const ZolVidColor& color) { _background = color; }
  const ZolVidColor& GetBackgroundColor() const { return _background; }

  static ZolNUVEvent* SelectionChanged();
  static ZolNUVEvent* DoubleClick();
  /** Arguments: ZolVidItemsDraggedEventArgs. */
  static ZolNUVEvent* ItemsDragged();

protected:
  void OnUserDoubleClick() override { Raise(DoubleClick()); }
  void Forget(ZolVidWidget* widget) override;
  bool IsTabStop() const override { return true; }

private:
  friend class ZolVidDriver;
  friend class ZolVidMdlStandardList;
  bool OnUserPick(int row);
  void DropWidgets();
  void SetModel(ZolVidMdlStandardList* model);

  ZolString _sheet, _template;
  ZolVidColor _background;
  ZolVar<ZolVidMdlStandardList> _model;
  ZolVidMdlSelection _selection;
  ZolBaseUnknown_WR _lastPicked;  // other rows may come and go
  int _tooltipType = 0;
  ZolBaseUnknown_var _tooltipProvider;
  ZolVidContextualMenu _menu;
  std::map<ZolVidMdlIndex, ZolVidWidget*> _widgets;  // of the rows that were asked for
};
