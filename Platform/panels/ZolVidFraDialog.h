#pragma once
#include "ZolVidFraWindow.h"

/** A window with standard buttons. It stays open after a press unless it closes automatically. */
class ZolVidFraDialog : public ZolVidFraWindow {
  ZOL_CLASS(ZolVidFraDialog);

public:
  enum Button : int { None = 0, OK = 2, Yes = 4, No = 8, Cancel = 16, Close = 32 };

  using ZolVidFraWindow::ZolVidFraWindow;

  /** The sum of the buttons that it shows. */
  void SetStandardButtons(int buttons) { _buttons = buttons; }
  int GetStandardButtons() const { return _buttons; }
  /** Pressed by the Enter key. */
  void SetDefaultButton(int button) { _defaultButton = button; }
  int GetDefaultButton() const { return _defaultButton; }
  /** Pressed by the Escape key. */
  void SetEscapeButton(int button) { _escapeButton = button; }
  int GetEscapeButton() const { return _escapeButton; }
  void SetStandardButtonEnableFlag(int button, int enabled);
  int GetStandardButtonEnableFlag(int button) const { return !(_disabledButtons & button); }

  /** OK and Yes accept, the others reject; the arguments tell the button. */
  static ZolNUVEvent* AcceptButtonClicked();
  static ZolNUVEvent* RejectButtonClicked();

protected:
  bool OnUserDefault() override;
  bool OnUserEscape() override;
  virtual void OnUserStandardButton(int button);

private:
  friend class ZolVidDriver;

  int _buttons = None;
  int _disabledButtons = None;
  int _defaultButton = None;
  int _escapeButton = None;
};

class ZolVidFraDialogButtonClickedEventArgs : public ZolNUVEventArgs {
  ZOL_CLASS(ZolVidFraDialogButtonClickedEventArgs);

public:
  ZolVidFraDialogButtonClickedEventArgs(ZolNUVEvent* event, int button)
      : ZolNUVEventArgs(event), _button(button)
  {}
  int GetButton() const { return _button; }

private:
  int _button;
};
