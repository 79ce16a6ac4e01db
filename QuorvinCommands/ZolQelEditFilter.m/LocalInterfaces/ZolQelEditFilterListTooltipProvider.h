#pragma once
#include "ZolINUVIntrospectable.h"
#include "ZolNUVDataBlockFactory.h"

/** Gives the rows of the filter editor their tooltips: the whole name, for which a row may be too narrow. */
class ZolQelEditFilterListTooltipProvider : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelEditFilterListTooltipProvider);

public:
  ZolQelEditFilterListTooltipProvider();

  HRESULT SetIntrospectable(const ZolINUVIntrospectable_var& row);
  ZolINUVIntrospectable_var GetIntrospectable();

private:
  ZolINUVIntrospectable_var _row;
  ZolNUVDataBlockFactory _factory;
};
