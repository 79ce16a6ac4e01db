#pragma once
#include "ZolBaseUnknown.h"

/** Undo steps for what a command changes outside its transitions. */
class ZolQelCreateLocalUndo {
public:
  /** Makes a step titled by this message. */
  static HRESULT Create(const ZolString& catalog, const ZolString& key);
};
