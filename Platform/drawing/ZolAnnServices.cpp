/*
 * Reports a dimension as driving when its constraint is in constrained mode, appending to the
 * caller's list without clearing it.
 */
#include "ZolAnnServices.h"

#include "ZolICst.h"
#include "ZolIDrwDimDimension.h"

HRESULT ZolAnnServices::GetAnalysisType(const ZolIDrwDimDimension_var& dimension, ZolRawCollint& types, int)
{
  const ZolICst_var constraint = dimension;
  ZOL_CHECK_HANDLER(constraint, return E_INVALIDARG);
  if (constraint->GetMode() == ZolCstVal_Mode_Constrained) types.Append(Driving);
  return S_OK;
}
