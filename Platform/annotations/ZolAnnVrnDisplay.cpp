/*
 * Turns a value into text: as a parameter if it is one, else as an attribute value, else into an
 * empty string.
 */
#include "ZolAnnVrnDisplay.h"

#include "ZolIType.h"
#include "ZolIVrnParm.h"
#include "ZolIVrnValue.h"

ZolUnicodeString ZolAnnVrnDisplay::GetDisplay(const ZolBaseUnknown_var& value, ZolIType*,
                                              const ZolAttributeInfos*, int)
{
  if (const ZolIVrnParm_var parameter = value) return parameter->GetText();
  if (const ZolIVrnValue_var attribute = value) return attribute->GetString();
  return {};
}
