#pragma once
#include "ZolCallbackManager.h"
#include "ZolList.h"

class ZolApplicationFrame;
class ZolFrmWindow;

/** The windows of the application, one of them current. Publishes their events, with the window as publisher. */
class ZolFrmLayout : public ZolBaseUnknown {
  ZOL_CLASS(ZolFrmLayout);

public:
  /** Null without an application frame. */
  static ZolFrmLayout* GetCurrentLayout();

  ZolFrmWindow* GetCurrentWindow() const { return _current; }
  /** Its editor and viewer become the current ones too. Null: no window is current. */
  void SetCurrentWindow(ZolFrmWindow* window);
  /** From 1, in the order of their creation. */
  const ZolList<ZolFrmWindow*>& GetWindowList() const { return _windows; }
  ZolCallbackManager* GetCallbackManager() override { return &_callbacks; }

private:
  friend class ZolApplicationFrame;
  friend class ZolFrmWindow;
  void Add(ZolFrmWindow* window) { _windows.Append(window); }
  void Remove(ZolFrmWindow* window);

  ZolList<ZolFrmWindow*> _windows;
  ZolFrmWindow* _current = nullptr;
  ZolCallbackManager _callbacks;
};
