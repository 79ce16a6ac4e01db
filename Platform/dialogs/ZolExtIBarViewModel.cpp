/*
 * Stores the anchor and connection points of a bar and counts its updates. Setting a point does
 * not raise the count, so a caller that moves the bar calls Update afterwards.
 */
#include "ZolExtIBarViewModel.h"

ZOL_REGISTER(ZolExtIBarViewModel, Implementation, ZolBaseUnknown, "ZolNull");

void ZolExtIBarViewModel::SetBarAnchorPoint(float x, float y, float z)
{
  _anchor[0] = x;
  _anchor[1] = y;
  _anchor[2] = z;
}

void ZolExtIBarViewModel::GetBarAnchorPoint(float& x, float& y, float& z) const
{
  x = _anchor[0];
  y = _anchor[1];
  z = _anchor[2];
}

void ZolExtIBarViewModel::SetBarConnectionPoint(float x, float y)
{
  _connection[0] = x;
  _connection[1] = y;
}

void ZolExtIBarViewModel::GetBarConnectionPoint(float& x, float& y) const
{
  x = _connection[0];
  y = _connection[1];
}

HRESULT ZolExtIBarViewModel::Update()
{
  ++_updates;
  return S_OK;
}
