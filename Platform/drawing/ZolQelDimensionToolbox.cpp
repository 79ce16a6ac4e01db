#include "ZolQelDimensionToolbox.h"

#include "ZolDfuDSVToolbox.h"
#include "ZolIView.h"

HRESULT ZolQelDimensionToolbox::CheckViewForDim(const ZolIView_var& view)
{
  ZOL_CHECK_HANDLER(view, return E_INVALIDARG);
  int isLocked = 0;
  const HRESULT result = ZolDfuDSVToolbox::GetLockStatus(view, isLocked, 1);
  return FAILED(result) ? result : isLocked ? S_FALSE : S_OK;
}
