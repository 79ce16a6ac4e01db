/*
 * Turns a weakly held pick into plane geometry that can be measured. GetFeature resolves the
 * element anew on each call, so a deleted one yields no geometry. Places on a curve are stored as
 * fractions of its parameter range: FindPlace computes such a fraction, and GetGeometry turns the
 * stored ones back into points of the curve as it is now.
 */
#include "ZolMeasuredElement.h"

#include "ZolDressUpObject.h"
#include "ZolGeneratedItem.h"
#include "ZolViewObject.h"

ZolFeatureObject* ZolMeasuredElement::GetFeature() const
{
  auto* const feature = dynamic_cast<ZolFeatureObject*>(element.Get().GetObject());
  return feature && !feature->IsDeleted() ? feature : nullptr;
}

std::optional<double> ZolMeasuredElement::FindPlace(const ZolMathPoint2D& at) const
{
  const auto* const curve = dynamic_cast<const ZolCurveObject*>(GetFeature());
  double first, last, nearest;
  // Project answers nonzero when it finds no nearest place.
  if (!curve || curve->GetCurve().Project(at, nearest)) return std::nullopt;
  curve->GetCurve().GetLimits(first, last);
  // With limits 2 and 6 and the nearest parameter 3 this gives 0.25. The clamp keeps a projection
  // beyond an end at that end.
  return std::clamp((nearest - first) / (last - first), 0.0, 1.0);
}

bool ZolMeasuredElement::GetGeometry(ZolMeasuredGeometry& geometry) const
{
  const ZolFeatureObject* const feature = GetFeature();
  if (const auto* const place = dynamic_cast<const ZolPointObject*>(feature)) {
    geometry = {nullptr, place->GetPlace(), {}};
    return true;
  }
  if (const auto* const cross = dynamic_cast<const ZolCenterLineObject*>(feature)) {
    geometry = {cross->GetThread(), cross->GetCenter(), {}};
    return true;
  }
  const auto* const curve = dynamic_cast<const ZolCurveObject*>(feature);
  if (!curve) return false;
  const auto* const generated = dynamic_cast<const ZolGeneratedCurve*>(curve);
  // Assigning the whole struct also clears the optional fields left by an earlier use.
  geometry = {curve->ShareCurve(), point, {}};
  if (generated) geometry.axis = generated->GetAxis();
  geometry.isAxis = dynamic_cast<const ZolAxisLineObject*>(curve);
  const ZolViewObject* const view = geometry.GetLine() ? ZolViewObject::Find(feature) : nullptr;
  if (view && view->ShowsBackground())
    geometry.seen = view->GetClipping().Cut(geometry.curve->GetStart(), geometry.curve->GetEnd());
  double first, last;
  geometry.curve->GetLimits(first, last);
  // With limits 0 and 80 an anchor of 0.25 is the point at parameter 20.
  if (anchor) geometry.anchor = geometry.curve->PointAt(first + (last - first) * *anchor);
  if (side) geometry.side = geometry.curve->PointAt(first + (last - first) * *side);
  if (pick) geometry.point = geometry.curve->PointAt(first + (last - first) * *pick);
  return true;
}

bool ZolAreAllLost(const std::vector<ZolMeasuredElement>& elements)
{
  // The empty list is excluded first, because none_of is true for it.
  return !elements.empty() && std::ranges::none_of(elements, &ZolMeasuredElement::GetFeature);
}
