#pragma once
#include <array>

#include "ZolQelEditFilterNotifs.h"
#include "ZolQelEditFilterVisualization.h"
#include "ZolVidColor.h"
#include "ZolVidCtl.h"

class ZolQelEditFilterListHeader;
class ZolQelEditFilterListItem;
class ZolVidCtlButton;
class ZolVidCtlListView;
class ZolVidDragEventArgs;
class ZolVidMdlStandardList;

/**
 * Main panel of the filter editor: a list of object filters and one of filtered elements. It changes no filter: it tells its
 * father what the user wants, and shows the rows that it is given.
 */
class ZolQelEditFilterDlg : public ZolVidCtl {
  ZOL_CLASS(ZolQelEditFilterDlg);
  ZOL_CATALOG(ZolQelEditFilterDlg, ZolVidCtl);

public:
  /** The suffix makes its own preferences for each kind of father. */
  ZolQelEditFilterDlg(ZolCommand* father, const ZolString& name, unsigned char areObjectFiltersAllowed,
                      unsigned char areTiledWindowsAllowed, unsigned attributeMask,
                      const ZolString& preferenceSuffix);
  /** For style sheets. */
  ZolQelEditFilterDlg() = default;
  ~ZolQelEditFilterDlg() override;
  /** To be called right after construction. */
  HRESULT ApplyStyle();

  // The lists. Rows are ZolQelEditFilterListItem.

  HRESULT AddListItem(const ZolBaseUnknown_var& row);
  /** 1 when the list is empty now. */
  HRESULT SetObjectFilters(const ZolListValZolBaseUnknown_var& rows);
  HRESULT SetFilteredElements(const ZolListValZolBaseUnknown_var& rows);
  /** Appends them. */
  HRESULT GetSelectedObjectFilters(ZolListValZolBaseUnknown_var& rows);
  HRESULT GetSelectedFilteredElements(ZolListValZolBaseUnknown_var& rows);
  // Exactly these. The father is told nothing.
  HRESULT SetSelectedObjectFilters(const ZolListValZolBaseUnknown_var& rows);
  HRESULT SetSelectedFilteredElements(const ZolListValZolBaseUnknown_var& rows);
  /** What the buttons of the row show. */
  ZolQelEditFilterVisualization GetItemVisualization(const ZolBaseUnknown_var& row) const;

  void SetRefreshButtonVisibility(int visible);
  int GetRefreshButtonVisibility() const { return _isRefreshVisible; }
  void SetTileWindowsBoxState(int checked);
  int GetTileWindowsBoxState() const { return _isTileBoxChecked; }
  void SetTileWindowsEnableFlag(int enabled);
  int GetTileWindowsEnableFlag() const { return _isTileBoxEnabled; }
  ZolVidCtlButton* GetOkButton() const { return _okButton; }

  // What the father can wait for

#define NOTIFICATION(Getter, Class) \
  ZolNotification* Getter() const { return GetOwnNotification<Class>(); }
  NOTIFICATION(GetReframeOnNotification, ZolQelReframeOnNotification)
  NOTIFICATION(GetRefreshObjectVisuNotification, ZolQelRefreshObjectVisuNotification)
  NOTIFICATION(GetChangeVisuNotification, ZolQelChangeVisuNotification)
  NOTIFICATION(GetTileWindowsNotification, ZolQelTileWindowsNotification)
  NOTIFICATION(GetAddObjectFilterNotification, ZolQelAddObjectFilterNotification)
  NOTIFICATION(GetSelectFilteredObjectNotification, ZolQelSelectFilteredObjectNotification)
  NOTIFICATION(GetSelectObjectFilterNotification, ZolQelSelectObjectFilterNotification)
  NOTIFICATION(GetRemoveObjectFilterNotification, ZolQelRemoveObjectFilterNotification)
  NOTIFICATION(GetRemoveFilteredElementNotification, ZolQelRemoveFilteredElementNotification)
  NOTIFICATION(GetChangeLowIntModeNotification, ZolQelChangeLowIntModeNotification)
  NOTIFICATION(GetChangePickNotification, ZolQelChangePickNotification)
  NOTIFICATION(GetChangeCutUncutNotification, ZolQelChangeCutUncutNotification)
  NOTIFICATION(GetChangeRGBANotification, ZolQelChangeRGBANotification)
  NOTIFICATION(GetReExecuteFiltersNotification, ZolQelReExecuteFiltersNotification)
  NOTIFICATION(GetColorPickerNotification, ZolQelColorPickerNotification)
  NOTIFICATION(GetDragAndDropNotification, ZolQelDragAndDropNotification)
  NOTIFICATION(GetSortNotification, ZolQelSortNotification)
  NOTIFICATION(GetOkNotification, ZolQelEditFilterOKNotification)
  NOTIFICATION(GetCancelNotification, ZolQelEditFilterCancelNotification)
#undef NOTIFICATION

  // ---- what the style sheet asks for, by the names of the properties
  int GetAreObjectFiltersAllowed() const { return _areObjectFiltersAllowed; }
  int GetAreTiledWindowsAllowed() const { return _areTiledWindowsAllowed; }
  int GetLowIntAttributeAllowed() const { return (_attributeMask & 2) != 0; }
  int GetPickNoPickAttributeAllowed() const { return (_attributeMask & 4) != 0; }
  int GetCutUncutAttributeAllowed() const { return (_attributeMask & 8) != 0; }
  int GetRGBAAttributeAllowed() const { return (_attributeMask & 16) != 0; }
  ZolVidColor GetRetrieveFiltersColor() const;
  ZolVidColor GetRetrieveFiltersBorderColor() const;
  ZolUnicodeString GetRetrieveFiltersIcon() const;
  /** How many rows are selected, in words. */
  ZolUnicodeString GetNbElementSelected();

  // ---- what the user does
  void OkPressed(ZolBaseUnknown*, ZolNUVEventArgs*) { Tell(GetOkNotification()); }
  void CancelPressed(ZolBaseUnknown*, ZolNUVEventArgs*) { Tell(GetCancelNotification()); }
  void OnAddObjectFilter(ZolBaseUnknown*, ZolNUVEventArgs*) { Tell(GetAddObjectFilterNotification()); }
  void OnRefreshObjectVisu(ZolBaseUnknown*, ZolNUVEventArgs*) { Tell(GetRefreshObjectVisuNotification()); }
  void TileWindows(ZolBaseUnknown*, ZolNUVEventArgs*) { Tell(GetTileWindowsNotification()); }
  void FilteredObjectSelected(ZolBaseUnknown*, ZolNUVEventArgs*) { OnSelected(_elements, _objectFilters); }
  void ObjectFiltersSelected(ZolBaseUnknown*, ZolNUVEventArgs*) { OnSelected(_objectFilters, _elements); }
  /** The row from which the event comes, if it does, and all selected ones. */
  void RemoveSelection(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void ExpandObjectFilters(ZolBaseUnknown*, ZolNUVEventArgs*) { _objectFilters.isExpanded = 1; }
  void CollapseObjectFilters(ZolBaseUnknown*, ZolNUVEventArgs*) { _objectFilters.isExpanded = 0; }
  void ExpandExplicitElements(ZolBaseUnknown*, ZolNUVEventArgs*) { _elements.isExpanded = 1; }
  void CollapseExplicitElements(ZolBaseUnknown*, ZolNUVEventArgs*) { _elements.isExpanded = 0; }
  void RetrieveFiltersMouseEnter(ZolBaseUnknown*, ZolNUVEventArgs*) { SetRetrieveFiltersHovered(true); }
  void RetrieveFiltersMouseLeave(ZolBaseUnknown*, ZolNUVEventArgs*) { SetRetrieveFiltersHovered(false); }
  /** By one of the criteria of the sort notification; each press turns the order around. */
  template <int criterion>
  void Sort(ZolBaseUnknown*, ZolNUVEventArgs*)
  {
    SendSort(criterion);
  }

protected:
  void TemplateDataUpdated() override;

private:
  typedef ZolQelEditFilterListItem Row;
  struct List {
    const unsigned char holdsObjectFilters;
    ZolVar<ZolVidMdlStandardList> model = {};
    ZolVidCtlListView* view = nullptr;  // in the style
    unsigned char isExpanded = 0;
  };
  struct ModeKind;

  void Tell(ZolNotification* notification) { SendNotification(GetFather(), notification); }
  void SendSort(int criterion);
  void SetRetrieveFiltersHovered(bool isHovered);
  ZolVidCtlListView* ShowList(List& list, const char* viewName, const char* templateName);

  List& ListOf(const Row& row);
  HRESULT ConnectItemEvents(const ZolBaseUnknown_var& row);
  HRESULT SetRows(List& list, const ZolListValZolBaseUnknown_var& rows);
  void UpdateRowStripes(const List& list);

  static bool IsSelectionExtended();
  void OnSelected(List& list, List& other);
  HRESULT GetSelected(const List& list, ZolListValZolBaseUnknown_var& rows);
  HRESULT SetSelected(List& list, const ZolListValZolBaseUnknown_var& rows);
  /** 1 when it was selected already. */
  HRESULT SelectItem(Row& row);
  void ClearSelection();
  /** Tells of the row, or of all selected ones when it is one of them or extends the selection. */
  void SendSelection(Row& row, ZolNotification* notification, const std::function<void(Row&)>& change);

  void OnItemModeModified(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void OnItemColorPicker(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void OnItemReExecute(ZolBaseUnknown*, ZolNUVEventArgs* args);
  void RemoveSelected(List& list, ZolNotification* notification);

  Row* FindDragged(const ZolVidDragEventArgs& args) const;
  void OnDragged(ZolBaseUnknown*, ZolVidDragEventArgs* args);
  void OnCanImportData(ZolBaseUnknown*, ZolVidDragEventArgs* args);
  void OnImportData(ZolBaseUnknown*, ZolVidDragEventArgs* args);
  void OnDropped(ZolBaseUnknown*, ZolVidDragEventArgs* args);

  List _objectFilters{1}, _elements{0};
  unsigned char _areObjectFiltersAllowed = 0, _areTiledWindowsAllowed = 0;
  unsigned _attributeMask = 0;
  ZolString _preferenceSuffix;
  unsigned char _isRefreshVisible = 0, _isTileBoxChecked = 1, _isTileBoxEnabled = 1;
  bool _isRetrieveFiltersHovered = false;
  std::array<unsigned char, 7> _sortDirections = {};
  // A row is connected again whenever it is shown, and must not tell twice.
  ZolVar<ZolNUVEventHandler> _modeHandler, _colorPickerHandler, _reExecuteHandler, _removeHandler;
  ZolVidCtlButton* _okButton = nullptr;  // in the style
};
