#include "ZolDimServices.h"

#include "ZolIDrwDimDimension.h"

HRESULT ZolDimServices::IsAngleSectorReversed(const ZolBaseUnknown_var& dimension, bool& isReversed)
{
  isReversed = false;
  const ZolIDrwDimDimension_var angle = dimension;
  ZOL_CHECK_PTR(angle, return E_UNEXPECTED);
  if (angle->GetDimType() != ZolDrwDimAngle) return S_FALSE;
  int sector = -1;
  angle->GetAngleSector(sector);
  isReversed = sector == 1 || sector == 3 || sector == 4 || sector == 6;
  return S_OK;
}
