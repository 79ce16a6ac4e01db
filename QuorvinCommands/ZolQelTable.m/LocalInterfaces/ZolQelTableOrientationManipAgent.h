#pragma once
#include "ZolManipulatorAgent.h"
#include "ZolQelSettingsToolbox.h"

class ZolDrwHandle;
class ZolPathElement;
ZOL_FORWARD(ZolIQelHandleObservable);

/**
 * Two red arrows at the anchor of a table: a click on one turns the table over to the other side. The father hears it by a
 * ZolQelTableOrientationManipChangeNotification.
 */
class ZolQelTableOrientationManipAgent : public ZolManipulatorAgent {
  ZOL_CLASS(ZolQelTableOrientationManipAgent);

public:
  enum Arrows : int { VerticalArrow = 0, HorizontalArrow = 1, BothArrows = 2, NoArrows = 3 };

  /** The path leads to the table or to what holds it. */
  ZolQelTableOrientationManipAgent(const ZolBaseUnknown_var& table, ZolPathElement* path);
  ~ZolQelTableOrientationManipAgent() override;

  /** One of Arrows; at first there are none. They are placed anew in any case. */
  HRESULT SetManipulatorType(int type);

private:
  HRESULT CreateHandles();
  void RemoveHandles();
  HRESULT UpdateHandles();
  void OnHandleActivate(ZolCommand* handle, ZolNotification*, void*);

  int _type = NoArrows;
  ZolWeakPointer<ZolDrwHandle> _vertical, _horizontal;
  const ZolQelSettingsLocation _location;
  ZolIQelHandleObservable_var _observable;
  ZolVar<ZolPathElement> _path;
};
