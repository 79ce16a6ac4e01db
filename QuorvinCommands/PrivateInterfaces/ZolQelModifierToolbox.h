#pragma once
#include "ZolBaseUnknown.h"

/** The modifier keys of the mouse event under way. It is given as a command with the notification that it got, or as the
 * sender of a declarative event with the arguments of that. S_OK while the key is held, else S_FALSE. */
class ZolQelModifierToolbox {
public:
  static HRESULT ControlPressed(ZolBaseUnknown* command, ZolBaseUnknown* notification);
  static HRESULT ShiftPressed(ZolBaseUnknown* command, ZolBaseUnknown* notification);
};
