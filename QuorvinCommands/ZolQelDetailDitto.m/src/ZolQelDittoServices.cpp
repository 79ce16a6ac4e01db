#include "ZolQelDittoServices.h"

#include "ZolDfsBoundsToolbox.h"
#include "ZolI2DGeoVisu.h"
#include "ZolRep.h"
#include "ZolVisManager.h"

HRESULT ZolQelDittoServices::GetBoxCorners(const ZolI2DDitto_var& ditto, bool placed, ZolMathPoint2D& p1,
                                           ZolMathPoint2D& p2, ZolMathPoint2D& p3, ZolMathPoint2D& p4)
{
  const ZolI2DGeoVisu_var visu = ditto;
  ZOL_CHECK_HANDLER(visu, return E_UNEXPECTED);
  auto* const bag = dynamic_cast<Zol2DBagRep*>(visu->GiveRep());
  ZOL_CHECK_PTR(bag, return E_UNEXPECTED);
  const Zol2DBoundingBox box = ZolDfsBoundsToolbox::GetContentBox(*bag);
  const float x = std::max(box.GetXMax(), -box.GetXMin()), y = std::max(box.GetYMax(), -box.GetYMin());
  const Zol3x3Matrix matrix = placed ? bag->GetMatrix() : Zol3x3Matrix();
  const auto place = [&](float alongX, float alongY) {
    const ZolMathPoint2Df corner = matrix * ZolMathPoint2Df(alongX, alongY);
    return ZolMathPoint2D(corner.GetX(), corner.GetY());
  };
  p1 = place(-x, -y), p2 = place(x, -y), p3 = place(x, y), p4 = place(-x, y);
  return S_OK;
}
