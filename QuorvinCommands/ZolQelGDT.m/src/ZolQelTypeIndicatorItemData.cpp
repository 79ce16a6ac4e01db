/*
 * Derives the icon name and the message key of an indicator type from the name of its kind.
 */
#include "ZolQelTypeIndicatorItemData.h"

#include "ZolIndicatorKind.h"
#include "ZolMsgCatalog.h"

ZOL_REGISTER(ZolQelTypeIndicatorItemData, Implementation, ZolBaseUnknown, "ZolNull");

ZolUnicodeString ZolQelTypeIndicatorItemData::GetIcon() const
{
  const ZolIndicatorKind* const kind = ZolIndicatorKind::Find(_type);
  // A type without a kind, such as 0, gives "I_QelEmptyIndicator".
  return ZolString("I_Qel") + (kind ? kind->name : "Empty") + "Indicator";
}

ZolUnicodeString ZolQelTypeIndicatorItemData::GetLabel() const
{
  const ZolIndicatorKind* const kind = ZolIndicatorKind::Find(_type);
  // The fallback differs from the icon's: here a type without a kind looks up "NoIndicator".
  return ZolMsgCatalog::BuildMessage("ZolQelTypeIndicatorItemData",
                                     ZolString(kind ? kind->name : "No") + "Indicator");
}
