#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftSubTable);

/** A table that can show views in its cells. */
class ZolIDftSubTable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftSubTable);

public:
  /** While a cell is selected. */
  virtual unsigned char CanInsertObject() { return 0; }
  /** The selected cell shows the view. Not one in which the table itself would be seen. */
  virtual HRESULT InsertObject(ZolBaseUnknown* view) { return E_NOTIMPL; }
};
