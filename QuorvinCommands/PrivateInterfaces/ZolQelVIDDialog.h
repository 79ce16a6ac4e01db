#pragma once
#include "ZolCommand.h"
#include "ZolMath2D.h"
#include "ZolUnicodeString.h"
#include "ZolViewerEvents.h"

class ZolDialogAgent;
class ZolVidCtlButtonIcon;
class ZolVidFraDialogBox;
class ZolVidGPSquare;
class ZolVidLayGrid;
class ZolVidLayLayer;
class ZolVidWidget;

/**
 * Base of the small panels that float at the top of the viewer: up to three icon buttons, and beside them the widgets of the
 * derived panel. Its owner builds it once, then shows and hides it, and waits for its buttons by agents or notifications.
 */
class ZolQelVIDDialog : public ZolCommand {
public:
  enum Buttons : int { OkButton = 1, CancelButton = 2, ResetButton = 4 };

  /** Any of the buttons. The name is the title until one is set. */
  ZolQelVIDDialog(const ZolString& name, int buttons);
  ~ZolQelVIDDialog() override;

  /** The window is there and hidden afterwards. While the panel lives, the browser of the sheets is away. */
  void Build();
  /** What is docked at the same side of the viewer is shown and hidden with the panel, unless it was there before. */
  void Show();
  void Hide();

  void SetTitle(const ZolUnicodeString& title);
  void SetIconName(const ZolUnicodeString& iconName);
  void SetResetHelpMessage(const ZolUnicodeString& message);
  /** Whether the Enter key presses OK. */
  void ActivateDefaultButtonToOKButton(unsigned char on);

  // The agent is accepted when the button is used. E_UNEXPECTED for a button that the panel does not have.
  HRESULT AcceptOnOkButton(ZolDialogAgent* agent) { return AcceptOn(_ok, agent); }
  HRESULT AcceptOnCancelButton(ZolDialogAgent* agent) { return AcceptOn(_cancel, agent); }
  HRESULT AcceptOnResetButton(ZolDialogAgent* agent) { return AcceptOn(_reset, agent); }

  // Sent to the panel's father, then to the panel itself, once somebody has asked for it.
  ZolNotification* GetOkNotification();
  ZolNotification* GetCancelNotification();
  ZolNotification* GetResetNotification();

  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override;

protected:
  void Action_Ok(ZolCommand*, ZolNotification*, void*) { Tell(_ok); }
  void Action_Cancel(ZolCommand*, ZolNotification*, void*) { Tell(_cancel); }
  void Action_Reset(ZolCommand*, ZolNotification*, void*) { Tell(_reset); }

  /** The widget that holds those of the derived panel; it belongs to the window. */
  ZolVidWidget* _widgetContainer = nullptr;

private:
  /** Makes the panel's widgets, and the container that holds them. */
  virtual void BuildWidgetContainer() = 0;

  ZolVidGPSquare* CreateGPSquare(ZolVidLayGrid* grid, const ZolString& name, const ZolUnicodeString& image,
                                 const ZolMathPoint2Df& minimum, int column, int row, int columnSpan,
                                 int rowSpan);
  ZolVidCtlButtonIcon* CreateStandardButton(ZolVidLayGrid* grid, const ZolString& name,
                                            const ZolUnicodeString& off, const ZolUnicodeString& over,
                                            const ZolUnicodeString& on, const ZolString& tooltipKey,
                                            int column, int row);
  void BuildFrame(ZolVidLayLayer* layer);
  void BuildButtons(ZolVidLayGrid* widgets);
  void BuildWindow(ZolVidWidget* content);

  /** A button's listeners. */
  struct Answer {
    Buttons button;
    ZolWeakPointer<ZolDialogAgent> agent = nullptr;
    ZolNotification* notification = nullptr;  // once somebody has asked for it
  };
  HRESULT AcceptOn(Answer& answer, ZolDialogAgent* agent);
  void Tell(const Answer& answer);
  void ShowDockContent(int visible);

  int _buttons;
  Answer _ok{OkButton};
  Answer _cancel{CancelButton};
  Answer _reset{ResetButton};

  ZolUnicodeString _iconName;
  ZolUnicodeString _title;
  ZolWeakPointer<ZolVidWidget> _content;  // of the window, and the panel's own until there is one
  ZolWeakPointer<ZolVidFraDialogBox> _window;
  ZolWeakPointer<ZolVidCtlButtonIcon> _okButton, _cancelButton, _resetButton;

  // How the application was when the window was made.
  enum DockState : int { DockUnknown = -1, DockHidden = 0, DockVisible = 1 };
  DockState _dockState = DockUnknown;
  ZolBaseUnknown_WR _applicationWindow;
};
