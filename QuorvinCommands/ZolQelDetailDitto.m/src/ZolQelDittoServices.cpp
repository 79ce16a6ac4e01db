/*
 * Computes the four corners of the box round a ditto's content, made symmetric about the ditto's
 * own origin and, on request, carried to where the ditto is placed.
 */
#include "ZolQelDittoServices.h"

#include "ZolDfsBoundsToolbox.h"
#include "ZolDittoPlace.h"
#include "ZolI2DGeoVisu.h"
#include "ZolRep.h"

HRESULT ZolQelDittoServices::GetBoxCorners(const ZolI2DDitto_var& ditto, bool placed, ZolMathPoint2D& p1,
                                           ZolMathPoint2D& p2, ZolMathPoint2D& p3, ZolMathPoint2D& p4)
{
  const ZolI2DGeoVisu_var visu = ditto;
  ZOL_CHECK_HANDLER(visu, return E_UNEXPECTED);
  auto* const bag = dynamic_cast<Zol2DBagRep*>(visu->GiveRep());
  ZOL_CHECK_PTR(bag, return E_UNEXPECTED);
  const Zol2DBoundingBox box = ZolDfsBoundsToolbox::GetContentBox(*bag);
  // The larger reach on either side counts, so the box stays centred: XMin -2 and XMax 5 give x =
  // 5, with corners at -5 and 5.
  const double x = std::max(box.GetXMax(), -box.GetXMin()), y = std::max(box.GetYMax(), -box.GetYMin());
  // Not the matrix of the rep: who hears that the ditto has moved hears it before the rep.
  ZolMathTransformation2D place;
  if (placed && FAILED(ZolGetDittoPlace(ditto, place))) return E_UNEXPECTED;
  p1 = place * ZolMathPoint2D(-x, -y), p2 = place * ZolMathPoint2D(x, -y);
  p3 = place * ZolMathPoint2D(x, y), p4 = place * ZolMathPoint2D(-x, y);
  return S_OK;
}
