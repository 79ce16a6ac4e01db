/*
 * Finds the current drafting standard for an element and reads its name, or returns the failure
 * code of the search.
 */
#include "ZolAnnViewContAccessTool.h"

#include "ZolDftStandardToolbox.h"
#include "ZolIDftStandard.h"

HRESULT ZolAnnViewContAccessTool::GetDrwStandardName(ZolBaseUnknown* element, ZolUnicodeString& name)
{
  ZolIDftStandard* found = nullptr;
  int kind = 0;
  const HRESULT result = ZolDftStandardToolbox::GetCurrentStandard(element, &found, kind);
  return SUCCEEDED(result) ? ZolTake(found)->GetName(name) : result;
}
