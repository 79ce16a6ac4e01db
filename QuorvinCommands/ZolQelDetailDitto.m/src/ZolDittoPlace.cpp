/*
 * Reads and writes the place of a ditto as a 2D transformation, whose first four coefficients turn
 * and scale and whose last two set the origin. Writing holds the ditto's events during the change
 * and then dispatches a display event for the new position.
 */
#include "ZolDittoPlace.h"

#include "ZolISktEventsHolder.h"
#include "ZolQozVisuEventsToolbox.h"

HRESULT ZolGetDittoPlace(const ZolI2DDitto_var& ditto, ZolMathTransformation2D& place)
{
  ZOL_CHECK_HANDLER(ditto, return E_UNEXPECTED);
  double t[6];
  ZOL_CHECK_TRUE(SUCCEEDED(ditto->GetTransformation(t)), return E_UNEXPECTED);
  place = {t[0], t[1], t[2], t[3], t[4], t[5]};
  return S_OK;
}

HRESULT ZolSetDittoPlace(const ZolI2DDitto_var& ditto, const ZolMathTransformation2D& place)
{
  const ZolISktEventsHolder_var events = ditto;
  // S_FALSE still passes SUCCEEDED, so a caller that must know whether the ditto moved compares
  // with S_OK.
  if (!events) return S_FALSE;
  double t[6];
  place.GetCoef(t);
  events->HoldEvents();
  const HRESULT placed = ditto->SetTransformation(t);
  events->ReleaseEvents();
  return SUCCEEDED(placed) ? ZolQozVisuEventsToolbox::DispatchModifyPositionMatrix(ditto, 3) : S_FALSE;
}
