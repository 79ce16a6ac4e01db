#pragma once
#include "ZolOwned.h"
#include "ZolQelTableSortProcessor.h"

class ZolNUVEventArgs;
class ZolQelTableSortVID;
class ZolVidFraDialog;
class ZolVidFraDialogButtonClickedEventArgs;

ZOL_NOTIFICATION(ZolQelSortAcceptNotification);
ZOL_NOTIFICATION(ZolQelSortCancelNotification);

/** The window of the sort panel. Its father hears of the buttons by notifications. */
class ZolQelTableSortDlg : public ZolCommand {
public:
  enum ButtonMode : int { OkAndCancel = 0, OnlyClose = 1 };

  ZolQelTableSortDlg(ZolCommand* father, int buttonMode);

  /** Shows the panel. */
  HRESULT Initialize(ZolQelTableSortStrategy* strategy, const ZolIQelSortableTable_var& table,
                     const ZolRawCollint& leftOut);
  HRESULT AddTable(const ZolIQelSortableTable_var& table);
  /** Who sorts as the user has said, with a reference, or null. The strategy is remembered. */
  ZolQelTableSortProcessor* ApplySort();
  void SetVisible(int visible);

  /** With a single button, closing accepts. */
  ZolNotification* GetAcceptNotification() { return GetOwnNotification<ZolQelSortAcceptNotification>(); }
  ZolNotification* GetCancelNotification() { return GetOwnNotification<ZolQelSortCancelNotification>(); }

private:
  ZolQelTableSortVID* GetPanel() const;
  void OnAccept(ZolBaseUnknown*, ZolNUVEventArgs*);
  void OnReject(ZolBaseUnknown*, ZolVidFraDialogButtonClickedEventArgs* args);
  void UpdateAcceptButton(ZolBaseUnknown*, ZolNUVEventArgs*);

  ZolOwned<ZolVidFraDialog> _frame;
};
