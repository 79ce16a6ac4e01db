/*
 * Supplies the tooltip data for a list row: SetIntrospectable stores the row, and
 * GetIntrospectable then builds a new data block whose ShortHelp is the row's ItemName.
 */
#include "ZolQelEditFilterListTooltipProvider.h"

#include "ZolINUVIntrospectableProvider.h"
#include "ZolNUVBox.h"
#include "ZolUnicodeString.h"

typedef ZolQelEditFilterListTooltipProvider Provider;

ZOL_REGISTER(ZolQelEditFilterListTooltipProvider, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolINUVIntrospectableSetter, ZolQelEditFilterListTooltipProvider);
ZOL_TIE(ZolINUVIntrospectableProvider, ZolQelEditFilterListTooltipProvider);

Provider::ZolQelEditFilterListTooltipProvider()
{
  _factory.DeclareProperty("ShortHelp", "ZolUnicodeString", 0, "",
                           ZolNUVBox<ZolUnicodeString>::Box("Default"), 1, 0, "");
}

HRESULT Provider::SetIntrospectable(const ZolINUVIntrospectable_var& row)
{
  _row = row;
  return S_OK;
}

ZolINUVIntrospectable_var Provider::GetIntrospectable()
{
  const ZolINUVIntrospectable_var tooltip = ZolTake(_factory.CreateDataBlock());
  ZOL_CHECK_PTR(tooltip, return nullptr);
  // The name is read at each call, so a later change shows in the next tooltip. Without a row the
  // block keeps the declared "Default".
  if (_row) tooltip->SetProperty("ShortHelp", _row->GetProperty("ItemName"));
  return tooltip;
}
