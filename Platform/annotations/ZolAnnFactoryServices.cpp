#include "ZolAnnFactoryServices.h"

#include "ZolList.h"
#include "ZolMath2D.h"

static ZolListValZolBaseUnknown_var s_ofWelds;

HRESULT ZolAnnFactoryServices::IsRelatedTo3DWeld(ZolBaseUnknown* element, const ZolMathPoint2D&)
{
  ZOL_CHECK_PTR(element, return E_INVALIDARG);
  return s_ofWelds.Locate(element) ? S_OK : S_FALSE;
}

void ZolAnnFactoryServices::SetRelatedTo3DWeld(ZolBaseUnknown* element) { s_ofWelds.Append(element); }

void ZolAnnFactoryServices::Reset() { s_ofWelds.RemoveAll(); }
