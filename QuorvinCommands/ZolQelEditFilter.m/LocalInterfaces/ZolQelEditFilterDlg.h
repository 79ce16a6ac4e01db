#pragma once
#include "ZolQelEditFilterNotifs.h"
#include "ZolQelEditFilterVisualization.h"
#include "ZolVidCtl.h"

class ZolQelEditFilterListItem;
class ZolVidCtlButton;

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

private:
  unsigned char _areObjectFiltersAllowed = 0, _areTiledWindowsAllowed = 0;
  unsigned _attributeMask = 0;
  ZolString _preferenceSuffix;
  unsigned char _isRefreshVisible = 0, _isTileBoxChecked = 1, _isTileBoxEnabled = 1;
  ZolVidCtlButton* _okButton = nullptr;  // in the style
};
