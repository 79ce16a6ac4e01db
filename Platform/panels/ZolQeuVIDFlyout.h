#pragma once
#include "ZolQeuFlyoutData.h"
#include "ZolVidCtlCombo.h"

/** A button with a list of entries. Whoever edits a text keeps focus, caret and selection when it is used: the symbol picked
 * here goes there. */
class ZolQeuVIDFlyout : public ZolVidCtlChoice {
  ZOL_CLASS(ZolQeuVIDFlyout);

public:
  using ZolVidCtlChoice::ZolVidCtlChoice;

  /** Null for none. */
  ZolQeuFlyoutDataItem* GetSelectedItem() const;
  void SetSelectedItem(ZolQeuFlyoutDataItem* item) { SetSelectedIndex(GetItems()->IndexOf(item)); }

  static ZolNUVEvent* ItemSelected();

protected:
  bool LeavesFocus() const override { return true; }
  ZolNUVEvent* GetPickEvent() const override { return ItemSelected(); }
};
