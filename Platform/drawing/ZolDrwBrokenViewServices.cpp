#include "ZolDrwBrokenViewServices.h"

#include "ZolIDrwDimDimension.h"
#include "ZolIView.h"
#include "ZolViewObject.h"

HRESULT ZolDrwBrokenViewServices::AdjustDimPosInBrokenView(const ZolIView_var& view,
                                                           const ZolIDrwDimDimension_var& dimension,
                                                           ZolMathPoint2D& point)
{
  const ZolViewObject* const object = ZolViewObject::Find(view);
  ZOL_CHECK_TRUE(object && dimension, return E_INVALIDARG);
  const auto isIn = [&point](const ZolViewObject::Band& band) {
    return point.GetX() >= band.low.GetX() && point.GetX() <= band.high.GetX() &&
           point.GetY() >= band.low.GetY() && point.GetY() <= band.high.GetY();
  };
  const auto& bands = object->GetState().bands;
  const auto band = std::ranges::find_if(bands, isIn);
  if (band != bands.end()) point = point + band->shift;
  return S_OK;
}
