#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

/** Whether a command may work on a selection: S_OK, or S_FALSE when not. */
class ZolQeuCmdAvailabilityToolbox {
public:
  /** Yes when all can be reordered, among each other. */
  static HRESULT ZolQelReorderObjectCommandAvailable(const ZolListValZolISpecObject_var& objects);
  /** Yes when all can be reordered in one container, or for a single parent with at least two such children. */
  static HRESULT ZolQelSortObjectCommandAvailable(const ZolListValZolBaseUnknown_var& objects);
};
