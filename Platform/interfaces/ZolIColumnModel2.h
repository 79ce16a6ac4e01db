#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolString.h"

ZOL_FORWARD(ZolIColumnModel2);

/** Which columns of a list are hidden. */
class ZolIColumnModel2 : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIColumnModel2);

public:
  /** E_FAIL for an unknown column. */
  virtual HRESULT SetColumnHidden(const ZolString& column, int hidden) = 0;
  virtual void GetHiddenColumns(ZolListValZolString& columns) = 0;
};
