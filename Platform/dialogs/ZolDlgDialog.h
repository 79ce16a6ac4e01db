#pragma once
#include <array>

#include "ZolDlgWindow.h"

/** Dialog box with the standard buttons. They only notify: who listens hides or destroys the dialog, or refuses. */
class ZolDlgDialog : public ZolDlgWindow {
  ZOL_CLASS(ZolDlgDialog);

public:
  using ZolDlgWindow::ZolDlgWindow;
  enum Button { OKButton, ApplyButton, CancelButton, CloseButton, HelpButton, ButtonCount };

  ZolNotification* GetDiaOKNotification() const;
  ZolNotification* GetDiaAPPLYNotification() const;
  ZolNotification* GetDiaCANCELNotification() const;
  ZolNotification* GetDiaCLOSENotification() const;
  ZolNotification* GetDiaHELPNotification() const;

  /** Also for buttons that the style leaves out. */
  void SetButtonSensitivity(int button, unsigned code);
  /** 0 for no button. */
  unsigned GetButtonSensitivity(int button) const;
  void SetDefaultButton(int button) { _defaultButton = button; }
  int GetDefaultButton() const { return _defaultButton; }

private:
  std::array<unsigned, ButtonCount> _buttons{ZolDlgEnable, ZolDlgEnable, ZolDlgEnable, ZolDlgEnable,
                                             ZolDlgEnable};
  int _defaultButton = 0;
};
