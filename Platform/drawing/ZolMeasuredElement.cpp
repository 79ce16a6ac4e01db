#include "ZolMeasuredElement.h"

#include "ZolDressUpObject.h"
#include "ZolGeneratedItem.h"

ZolFeatureObject* ZolMeasuredElement::GetFeature() const
{
  auto* const feature = dynamic_cast<ZolFeatureObject*>(element.Get().GetObject());
  return feature && !feature->IsDeleted() ? feature : nullptr;
}

void ZolMeasuredElement::SetAnchor(const ZolMathPoint2D& chosen)
{
  const auto* const curve = dynamic_cast<const ZolCurveObject*>(GetFeature());
  double first, last, at;
  if (!curve || curve->GetCurve().Project(chosen, at)) return;
  curve->GetCurve().GetLimits(first, last);
  anchor = std::clamp((at - first) / (last - first), 0.0, 1.0);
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
  geometry = {curve->ShareCurve(), point, {}};
  if (generated) geometry.axis = generated->GetAxis();
  if (anchor) {
    double first, last;
    geometry.curve->GetLimits(first, last);
    geometry.anchor = geometry.curve->PointAt(first + (last - first) * *anchor);
  }
  return true;
}

bool ZolAreAllLost(const std::vector<ZolMeasuredElement>& elements)
{
  return !elements.empty() && std::ranges::none_of(elements, &ZolMeasuredElement::GetFeature);
}
