/*
 * Turns the clipping profile of a view into a 2D circle or polygon that can be edited, and writes
 * the edited shape back into the view. On the way out points are converted with LeafToTop, on the
 * way back with TopToLeaf, so both calls need converters that describe the same placement of the
 * view. Failures yield a null outline or an error code.
 */
#include "ZolClippingOutline.h"

#include "ZolGraphicAttributeSet.h"
#include "ZolIQelCircle2D.h"
#include "ZolIQelGraphicObject2D.h"
#include "ZolIQelPolygon2D.h"
#include "ZolList.h"
#include "ZolQelGeometryToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozTolerances.h"
#include "ZolWkvClippingToolbox.h"

static const ZolGraphicAttributeSet Look(0xfb180400, 0x000000ff), InvalidLook(0xf7042400, 0x000000ff);

static ZolBaseUnknown_var CreateCircle(const ZolIWkvClipping_var& view, const ZolQozCoordConverter& converter,
                                       double tolerance)
{
  ZolMathPoint2D center;
  double radius = 0;
  ZOL_CHECK_TRUE(SUCCEEDED(view->GetCircularProfile(center, radius)), return nullptr);
  // A radius can't be converted by itself, so a point on the rim goes through the converter with
  // the center. Center (10, 20) and radius 5 give the rim point (15, 20), and any scale ends up in
  // the distance between the two.
  ZolMathPoint2D onCircle = center + ZolMathVector2D(radius, 0);
  converter.LeafToTop(center);
  converter.LeafToTop(onCircle);

  ZolIQelCircle2D* made = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelGeometryToolbox::CreateQelCircle2D(&made, tolerance)), return nullptr);
  const ZolIQelCircle2D_var circle = ZolTake(made);
  ZOL_CHECK_TRUE(SUCCEEDED(circle->SetCircle(center, onCircle)), return nullptr);
  return circle;
}

static ZolBaseUnknown_var CreatePolygon(const ZolIWkvClipping_var& view,
                                        const ZolQozCoordConverter& converter, double tolerance)
{
  ZolListValZolMathPoint2D apexes;
  ZOL_CHECK_TRUE(SUCCEEDED(view->GetPolygonalProfile(apexes)), return nullptr);
  for (ZolMathPoint2D& apex : apexes) converter.LeafToTop(apex);

  ZolIQelPolygon2D* made = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelGeometryToolbox::CreateQelPolygon2D(&made, tolerance)), return nullptr);
  const ZolIQelPolygon2D_var polygon = ZolTake(made);
  ZOL_CHECK_TRUE(SUCCEEDED(polygon->SetPoints(apexes)), return nullptr);
  return polygon;
}

ZolBaseUnknown_var ZolCreateClippingOutline(const ZolIWkvClipping_var& view,
                                            const ZolQozCoordConverter& converter)
{
  int type = ZolIWkvClipping::None;
  ZOL_CHECK_TRUE(SUCCEEDED(view->GetClippingType(&type)), return nullptr);
  const double tolerance = ZolQozTolerances(view).GetTolerance(ZolQozTolerances::Length);
  // Every type but Circular is read as a polygon, so the view should have one of these two
  // profiles.
  const auto create = type == ZolIWkvClipping::Circular ? &CreateCircle : &CreatePolygon;
  const ZolIQelGraphicObject2D_var outline = create(view, converter, tolerance);
  if (!outline) return nullptr;
  outline->SetGraphicAttributeSet(Look);
  outline->SetInvalidGraphicAttributeSet(InvalidLook);
  return outline;
}

// The outline's own interface decides the branch, not the current type of the view. S_FALSE means
// that the polygon was refused and the view left as it was; SUCCEEDED doesn't tell this from S_OK.
HRESULT ZolWriteClippingOutline(const ZolBaseUnknown_var& outline, const ZolIWkvClipping_var& view,
                                const ZolQozCoordConverter& converter)
{
  if (const ZolIQelCircle2D_var circle = outline) {
    ZolMathPoint2D center, onCircle;
    circle->GetCircle(center, onCircle);
    converter.TopToLeaf(center);
    converter.TopToLeaf(onCircle);
    // The radius is measured after both points are converted, which undoes the scale that was
    // applied when the circle was created.
    return view->SetCircularProfile(center, center.DistanceTo(onCircle));
  }
  const ZolIQelPolygon2D_var polygon = outline;
  ZOL_CHECK_HANDLER(polygon, return E_UNEXPECTED);
  ZolListValZolMathPoint2D apexes;
  polygon->GetPoints(apexes);
  // The test comes before the conversion, so its 1.0 applies to the coordinates of the outline,
  // not to those of the view.
  if (ZolWkvClippingToolbox::TestSimplePolygon(apexes, 1.0) != 1) return S_FALSE;
  for (ZolMathPoint2D& apex : apexes) converter.TopToLeaf(apex);
  return view->SetPolygonalProfile(apexes);
}
