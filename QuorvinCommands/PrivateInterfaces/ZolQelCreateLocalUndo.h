#pragma once
#include "ZolBaseUnknown.h"

class ZolString;

/** Undo steps for what a command changes outside its transitions. */
class ZolQelCreateLocalUndo {
public:
  /** Makes a step titled by this message. */
  static HRESULT Create(const ZolString& catalog, const ZolString& key);
};

/** The same as a step of the running command, or else as one of its own. */
HRESULT ZolCreateUndo(bool isLocal, const ZolString& catalog, const ZolString& key);
