#pragma once
#include "ZolDialog.h"

/** What buttons and menu items with a check state have in common. */
class ZolDlgToggle : public ZolDialog {
public:
  using ZolDialog::ZolDialog;

  unsigned GetState() const { return _state; }
  /** Codes other than checked and unchecked do nothing. */
  void SetState(unsigned code, int notify = 0);

protected:
  UserAct GetPressAct() override;
  virtual ZolNotification* GetModifyNotification() const = 0;
  /** Exclusive ones of a group uncheck each other, and a press never unchecks one. */
  virtual bool IsExclusive() const { return false; }

private:
  /** Those of the same parent, in a menu between two lines. */
  std::vector<ZolDlgToggle*> GetGroup() const;

  unsigned _state = ZolDlgUncheck;
};
