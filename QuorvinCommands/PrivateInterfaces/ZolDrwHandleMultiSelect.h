#pragma once
#include "ZolDrwHandle.h"

/**
 * A handle on an element of a multi-selection. A click with Control goes to the command above, which extends or reduces the
 * selection; only the click that made the handle appear may still drag it.
 */
class ZolDrwHandleMultiSelect : public ZolDrwHandle {
  ZOL_CLASS(ZolDrwHandleMultiSelect);

public:
  static ZolDrwHandleMultiSelect* CreateDrwHandleMultiSelect(ZolCommand* father, const ZolString& name,
                                                             ZolIQelHandleObservable* observable, int style,
                                                             Zol2DManipulator::ManipulationStyle manipulation,
                                                             ZolQelSettingsLocation location, Zol2DRep* rep);
  ~ZolDrwHandleMultiSelect() override;

  int GetNbActivate() const { return _presses; }
  /** From now on every click with Control goes to the command. */
  void SetTrap() { _trap = true; }

protected:
  int InterpretNotification(ZolCommand* sender, ZolNotification* notification, void* data) override;

private:
  using ZolDrwHandle::ZolDrwHandle;
  static void OnIdle(ZolCommand* application, int event, void* handle);

  int _presses = 0;
  bool _trap = false;
};
