#include "ZolCntrUtilities.h"

#include "ZolFeatureObject.h"
#include "ZolIDrawItem.h"

ZolListValZolBaseUnknown_var ZolCntrUtilities::GetGenItems(const ZolBaseUnknown_var& connector, int, int)
{
  ZolListValZolBaseUnknown_var items;
  const auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(connector);
  ZOL_CHECK_HANDLER(feature, return items);
  for (ZolFeatureObject* target : feature->GetLinkTargets())
    if (const ZolIDrawItem_var item = target) items.Append(item);
  return items;
}
