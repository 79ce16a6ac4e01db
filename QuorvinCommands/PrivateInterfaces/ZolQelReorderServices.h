#pragma once
#include "ZolIDftReorderContainer.h"
#include "ZolISpecObject.h"
#include "ZolList.h"

/** The order of objects in the specification tree. */
class ZolQelReorderServices {
public:
  /** By the names that the user sees: 1, -1, or 0 when they are equal. */
  static int CompareByAlias(const ZolISpecObject_var* a, const ZolISpecObject_var* b);
  /** By which the object's container reorders objects of its kind. */
  static HRESULT GetReorderInterface(const ZolISpecObject_var& object,
                                     ZolIDftReorderContainer_var& container);
};
