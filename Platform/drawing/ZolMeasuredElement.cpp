#include "ZolMeasuredElement.h"

#include "ZolGeneratedItem.h"

ZolFeatureObject* ZolMeasuredElement::GetFeature() const
{
  auto* const feature = dynamic_cast<ZolFeatureObject*>(element.Get().GetObject());
  return feature && !feature->IsDeleted() ? feature : nullptr;
}

bool ZolMeasuredElement::GetGeometry(ZolMeasuredGeometry& geometry) const
{
  const ZolFeatureObject* const feature = GetFeature();
  if (const auto* const place = dynamic_cast<const ZolPointObject*>(feature)) {
    geometry = {nullptr, place->GetPlace(), {}};
    return true;
  }
  const auto* const curve = dynamic_cast<const ZolCurveObject*>(feature);
  if (!curve) return false;
  const auto* const generated = dynamic_cast<const ZolGeneratedCurve*>(curve);
  geometry = {curve->ShareCurve(), point, {}};
  if (generated) geometry.axis = generated->GetAxis();
  return true;
}
