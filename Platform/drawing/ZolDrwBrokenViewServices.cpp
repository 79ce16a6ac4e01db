/*
 * Converts points between their place in the model and their shown place in a broken view. Each
 * band is a rectangle in unshifted coordinates with the shift that leads to where it is shown; one
 * function adds the shift, the other takes it off.
 */
#include "ZolDrwBrokenViewServices.h"

#include "ZolIDrwDimDimension.h"
#include "ZolIView.h"
#include "ZolViewObject.h"

// Edges count as inside. Where two bands touch, both callers take the first in the list.
static bool IsIn(const ZolViewObject::Band& band, const ZolMathPoint2D& point)
{
  return point.GetX() >= band.low.GetX() && point.GetX() <= band.high.GetX() &&
         point.GetY() >= band.low.GetY() && point.GetY() <= band.high.GetY();
}

HRESULT ZolDrwBrokenViewServices::AdjustDimPosInBrokenView(const ZolIView_var& view,
                                                           const ZolIDrwDimDimension_var& dimension,
                                                           ZolMathPoint2D& point)
{
  const ZolViewObject* const object = ZolViewObject::Find(view);
  ZOL_CHECK_TRUE(object && dimension, return E_INVALIDARG);
  const auto& bands = object->GetState().bands;
  const auto band = std::ranges::find_if(bands, [&](const auto& each) { return IsIn(each, point); });
  // Outside all bands the point stays as it is, which is still a success.
  if (band != bands.end()) point = point + band->shift;
  return S_OK;
}

HRESULT GetPointInUnbreakView(const ZolIView_var& view, double& x, double& y)
{
  const ZolViewObject* const object = ZolViewObject::Find(view);
  if (!object) return E_FAIL;
  for (const ZolViewObject::Band& band : object->GetState().bands) {
    // The shift comes off before the test because the bands are unshifted. With a band from x =
    // 100 to 150 and a shift of -40 in x, a point shown at 70 gives 110, which lies inside.
    const ZolMathPoint2D place = ZolMathPoint2D(x, y) - band.shift;
    if (!IsIn(band, place)) continue;
    place.Get(x, y);
    return S_OK;
  }
  return E_FAIL;
}
