#include "ZolQelGeometricalToleranceItemData.h"

#include "ZolDrwAnnotationServices.h"
#include "ZolIDftStyleManager.h"
#include "ZolToleranceTokens.h"

ZOL_REGISTER(ZolQelGeometricalToleranceItemData, Implementation, ZolBaseUnknown, "ZolNull");

ZolQelGeometricalToleranceItemData::ZolQelGeometricalToleranceItemData(
    const ZolUnicodeString& token, const ZolUnicodeString& value, const ZolUnicodeString& reference1,
    const ZolUnicodeString& reference2, const ZolUnicodeString& reference3,
    ZolQelIndicatorItemGroupData* indicators)
    : token(token), value(value), references{reference1, reference2, reference3}, indicators(indicators)
{
  ZOL_CHECK_PTR(indicators);
}

bool ZolQelGeometricalToleranceItemData::IsReferenceValueEnabled(int reference) const
{
  if (ZolToleranceTokens::IsFormWithoutDatum(token) || value.IsEmpty()) return false;
  // References fill from left to right. Reference 3 needs references[0] and references[1] to be
  // non-empty; for reference 1 the range is empty, so the value alone decides.
  return std::none_of(references, references + reference - 1,
                      [](const ZolUnicodeString& before) { return before.IsEmpty(); });
}

bool ZolQelGeometricalToleranceItemData::IsReferenceGridVisible() const
{
  if (token.IsEmpty()) return false;
  constexpr DftGDTSymbol Angularity = DftGDTSymbol(7);  // the first of those that always refer to datums
  return ZolToleranceTokens::GetCode(token) >= Angularity || IsReferenceValueEnabled(1);
}

void ZolQelGeometricalToleranceItemData::ResetValues(int line)
{
  for (ZolUnicodeString* const text : {&token, &value, &references[0], &references[1], &references[2]})
    *text = "";
  if (line != 1) return;
  token = ZolToleranceTokens::GetToken(DftGDTCircularity);
  ZolIDftStyle* current = nullptr;
  ZolDrwAnnotationServices::GetCurrentStyle("Tolerance", &current);
  const ZolIDftStyle_var style = ZolTake(current);
  if (!style) return;
  ZolUnicodeString type;
  if (SUCCEEDED(style->GetParameter("Type", 1, type)))
    token = ZolToleranceTokens::GetToken(DftGDTFromStyle(type));
  style->GetParameter("Value", 1, value);
  ZOL_ENSURE_PTR(indicators);
  indicators->RemoveAllIndicators();
}
