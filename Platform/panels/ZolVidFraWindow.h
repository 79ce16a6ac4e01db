#pragma once
#include "ZolVidWidget.h"

/** A window with one content. It is hidden at first and never stops the program: commands wait for it through agents. */
class ZolVidFraWindow : public ZolVidWidget {
  ZOL_CLASS(ZolVidFraWindow);

public:
  ZolVidFraWindow(ZolCommand* father, const ZolString& name);
  ~ZolVidFraWindow() override;

  /** The window holds it and ends it with itself; its father stays. */
  void SetApplicativeWidget(ZolVidWidget* widget);
  ZolVidWidget* GetApplicativeWidget() const { return _applicativeWidget; }

  void SetTitle(const ZolUnicodeString& title) { _title = title; }
  /** The name until a title is set. */
  ZolUnicodeString GetTitle() const { return _title.IsEmpty() ? ZolUnicodeString(GetName()) : _title; }
  void SetIconName(const ZolUnicodeString& name);
  const ZolUnicodeString& GetIconName() const { return _iconName; }

  /** Raises VisibleStateChanged when the state changes. */
  void SetVisibleFlag(int visible) override;
  /** While a modal window is visible, the user cannot act on windows shown before it. */
  void SetModalFlag(int modal) { _modal = modal; }
  int GetModalFlag() const { return _modal; }
  /** Whether the user can close it by its close button. */
  void SetCloseButtonFlag(int on) { _closeButton = on; }
  int GetCloseButtonFlag() const { return _closeButton; }
  /** Closed by the user, or left by a standard button, it hides and ends itself. */
  void SetAutoCloseFlag(int on) { _autoClose = on; }

  void SetActiveFlag(int active) { _active = active; }
  int GetActiveFlag() const { return _active; }
  void SetCompactFlag(int compact) { _compact = compact; }
  int GetCompactFlag() const { return _compact; }
  void SetResizableFlag(int resizable) { _resizable = resizable; }
  int GetResizableFlag() const { return _resizable; }
  void SetMinimizeButtonFlag(int on) { _minimizeButton = on; }
  int GetMinimizeButtonFlag() const { return _minimizeButton; }
  void SetHorizontallyStretchableFlag(int on) { _horizontallyStretchable = on; }
  int GetHorizontallyStretchableFlag() const { return _horizontallyStretchable; }
  void SetKeepVisibleOnDeactivateFlag(int on) { _keepVisibleOnDeactivate = on; }
  int GetKeepVisibleOnDeactivateFlag() const { return _keepVisibleOnDeactivate; }

  /** The user has closed the window by its close button. The notification follows the event. */
  static ZolNUVEvent* Closed();
  ZolNotification* GetCloseNotification();
  static ZolNUVEvent* VisibleStateChanged();

  /** The viewer that was current when it was made. */
  ZolViewer* GetViewer() const override;

  /** All living windows, in the order in which they were made. */
  static const std::vector<ZolVidFraWindow*>& GetWindows();
  /** Whether a modal window that was shown later keeps the user away from this one. */
  bool IsBlocked() const;

protected:
  void Forget(ZolVidWidget* widget) override;
  /** Also moves the focus at the Tab key. */
  bool OnUserKey(ZolVidKey key, int modifiers) override;
  /** What the Enter and the Escape key do; false for nothing. */
  virtual bool OnUserDefault() { return false; }
  virtual bool OnUserEscape() { return false; }
  /** Hides the window, then tells. */
  virtual void OnUserClose();
  void CloseAutomatically();
  void SetViewer(ZolViewer* viewer);

private:
  friend class ZolVidDriver;

  ZolVidWidget* _applicativeWidget = nullptr;
  ZolUnicodeString _title, _iconName;
  ZolBaseUnknown_WR _viewer;
  int _shownAs = 0;  // grows with each window that is shown
  int _modal = 0;
  int _closeButton = 1;
  int _autoClose = 0;
  int _active = 0;
  int _compact = 0;
  int _resizable = 0;
  int _minimizeButton = 0;
  int _horizontallyStretchable = 0;
  int _keepVisibleOnDeactivate = 0;
};
