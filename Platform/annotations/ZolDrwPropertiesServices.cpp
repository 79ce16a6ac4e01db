/*
 * Turns labels of tolerances and units into numbers and looks up values in the shared
 * ZolStandardObject.
 */
#include "ZolDrwPropertiesServices.h"

#include "ZolStandardObject.h"

HRESULT ZolDrwPropertiesServices::GetCUMLTextReference(int& reference)
{
  if (FAILED(ZolStandardObject::Get()->GetParameter("CumulatedTextReference", reference, 0))) reference = 1;
  return S_OK;
}

int ZolDrwPropertiesServices::GetToleranceTypeFromLabel(const ZolUnicodeString& label)
{
  if (label.IsEmpty()) return 0;
  return label == "AlphaNum" ? 2 : 1;
}

HRESULT ZolDrwPropertiesServices::GetToleranceNumFromAlpha(double, const ZolUnicodeString& designation,
                                                           double& first, double& second)
{
  const std::string key = "Tolerance." + designation.ToUtf8();
  ZolStandardObject& standard = *ZolStandardObject::Get();
  // Both are read before either is handed over, so the caller's values stay as they were when one
  // is missing.
  double numbers[2];
  if (FAILED(standard.GetParameter((key + ".First").c_str(), numbers[0], 0)) ||
      FAILED(standard.GetParameter((key + ".Second").c_str(), numbers[1], 0)))
    return E_FAIL;
  first = numbers[0], second = numbers[1];
  return S_OK;
}

int ZolDrwPropertiesServices::GetBaseUnitFromLabel(const ZolUnicodeString& label)
{
  // The names are sought anywhere in the label and in this order. "grad" must come before "rad",
  // which it contains; otherwise grades would be taken for radians.
  static constexpr std::pair<const char*, int> Units[] = {
      {"inch", 1}, {"deg", 10}, {"grad", 12}, {"rad", 11}};
  for (const auto& [name, unit] : Units)
    if (label.SearchSubString(name) >= 0) return unit;
  return 0;
}
