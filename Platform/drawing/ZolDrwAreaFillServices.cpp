/*
 * Answers questions about existing area fills: which elements bound one, and whether two can be
 * combined. Nothing is changed in the fills themselves.
 */
#include "ZolDrwAreaFillServices.h"

#include "ZolAreaFillObject.h"
#include "ZolIDrwAreaFill.h"
#include "ZolViewObject.h"

HRESULT ZolDrwAreaFillServices::GetListSupportGeometry(const ZolIDrwAreaFill_var& fill,
                                                       ZolListValZolBaseUnknown_var& geometry)
{
  const ZolAreaFillObject* const area = ZolSysDynamicCast<ZolAreaFillObject>(fill);
  ZOL_CHECK_PTR(area, return E_INVALIDARG);
  // Appends without clearing, so what the caller already had in the list stays.
  for (ZolFeatureObject* support : area->GetLinkTargets()) geometry.Append(support);
  return S_OK;
}

bool ZolDrwAreaFillServices::IsBooleanAreaFillPossible(const ZolIDrwAreaFill_var& first,
                                                       const ZolIDrwAreaFill_var& second,
                                                       const ZolBaseUnknown_var&, int type)
{
  const ZolAreaFillObject *const one = ZolSysDynamicCast<ZolAreaFillObject>(first),
                                 *const other = ZolSysDynamicCast<ZolAreaFillObject>(second);
  // A fill cannot be combined with itself, nor with a deleted one.
  if (!one || !other || one == other || one->IsDeleted() || other->IsDeleted()) return false;
  if (ZolViewObject::Find(one) != ZolViewObject::Find(other)) return false;
  // Adding is possible even for areas that lie apart; every other type needs areas that meet.
  return type == static_cast<int>(ZolAreaOperation::Add) || ZolDoAreasMeet(one->GetArea(), other->GetArea());
}
