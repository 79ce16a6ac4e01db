#pragma once
#include "ZolBaseUnknown.h"

class ZolPathElement;
ZOL_FORWARD(ZolIPrtPart);

/** How much of the 3D representation on a path is loaded. A path without one counts as loaded. */
class ZolQelLoadToolbox {
public:
  /** S_OK when it is loaded in the mode or above, S_FALSE when it could be. */
  static HRESULT IsLoadModeAvailable(ZolPathElement* path, int mode);
  /** S_OK when something was loaded, S_FALSE when there was no need. */
  static HRESULT LoadIfNecessary(ZolPathElement* path, int mode);
  static HRESULT LoadIfNecessary(const ZolIPrtPart_var& part, int mode);
};
