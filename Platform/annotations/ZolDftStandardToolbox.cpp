/*
 * Asks an element for its standard and takes the kind from the shared ZolStandardObject; an
 * element that cannot have a standard gives E_FAIL and leaves kind untouched.
 */
#include "ZolDftStandardToolbox.h"

#include "ZolIDftElementWithStandard.h"
#include "ZolIDftStandard.h"
#include "ZolStandardObject.h"

HRESULT ZolDftStandardToolbox::GetCurrentStandard(ZolBaseUnknown* element, ZolIDftStandard** standard,
                                                  int& kind)
{
  ZOL_CHECK_PTR(element && standard, return E_UNEXPECTED);
  const ZolIDftElementWithStandard_var standardized = element;
  if (!standardized) return E_FAIL;
  kind = ZolStandardObject::Get()->GetKind();
  return standardized->GetStandard(standard);
}
