#pragma once
#include "ZolDialog.h"

class ZolDlgPushButton;

/** One choice among icons: the push buttons created with the box as parent, in their order. */
class ZolDlgIconBox : public ZolDialog {
  ZOL_CLASS(ZolDlgIconBox);

public:
  using ZolDialog::ZolDialog;

  /** From 0; -1 for none. */
  int GetSelect() const { return _select; }
  /** A negative index clears the selection, one beyond the last icon leaves it. */
  void SetSelect(int index, int notify = 0);
  ZolNotification* GetIBoxSelectNotification() const;
  void SetIconsPerRow(int count) { _iconsPerRow = count; }
  int GetIconsPerRow() const { return _iconsPerRow; }

protected:
  UserAct GetChoiceAct(int index) override;
  std::vector<ZolDlgPushButton*> GetIcons() const;

private:
  friend class ZolDlgPushButton;

  int _select = -1;
  int _iconsPerRow = 0;
};
