// The operator that transforms elements of a view.

#include <cmath>

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwTextProperties.h"
#include "ZolITransfo2D.h"
#include "ZolSketchGeometry.h"

namespace {

// Transforms the given elements in place, sketch curves together with their end points.
// SetTransformation and SetElements come before Run; the results are the same elements, not
// copies.
class ZolTransfo2D : public ZolITransfo2D {
  ZOL_CLASS(ZolTransfo2D);

public:
  void SetTransformation(const ZolMathTransformation2D& transformation) override { _map = transformation; }
  void SetElements(const ZolListValZolBaseUnknown_var& elements) override { _elements = elements; }
  void GetResults(ZolListValZolBaseUnknown_var& elements) override { elements = _elements; }

  HRESULT Run() override
  {
    // All are tested before the first is changed, so a wrong element leaves the others as they
    // were.
    for (const ZolBaseUnknown_var& element : _elements)
      if (!ZolSysDynamicCast<ZolFeatureObject>(element)) return E_INVALIDARG;
    std::vector<ZolFeatureObject*> features;
    // Each feature is taken once. Two lines that share an end at (5, 5), both shifted by (10, 0),
    // must bring it to (15, 5) and not to (25, 5). A curve without end points gives null here,
    // which is skipped.
    const auto add = [&features](const ZolBaseUnknown_var& element) {
      auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(element);
      if (feature && !feature->IsDeleted() && std::ranges::find(features, feature) == features.end())
        features.push_back(feature);
    };
    for (const ZolBaseUnknown_var& element : _elements) {
      if (auto* const curve = ZolSysDynamicCast<ZolSketchCurve>(element)) {
        add(ZolTake(curve->GetStartPoint()));
        add(ZolTake(curve->GetEndPoint()));
      }
      add(element);
    }
    for (ZolFeatureObject* feature : features) Transform(*feature);
    // Sent in a second round, so that whoever reacts finds all features in their new places.
    for (ZolFeatureObject* feature : features) ZolDfsVisuEventsToolbox::DispatchModify(feature);
    return S_OK;
  }

private:
  /** In a mirror a text changes its place alone, with what hangs on it. */
  void Transform(ZolFeatureObject& feature) const
  {
    const ZolIDrwAnnotation_var annotation = &feature;
    // The images of the two axes turn the other way round in a mirror. At the vertical axis they
    // are (-1, 0) and (0, 1), with cross product -1; a rotation gives 1.
    const bool isMirror = (_map * ZolMathVector2D(1, 0) ^ _map * ZolMathVector2D(0, 1)) < 0;
    if (!annotation || !isMirror || ZolIDrwDimDimension_var(&feature)) return feature.Transform(_map);
    const ZolMathPoint2D place = _map * annotation->GetPosition();
    // The qualified call passes over the override of the annotation.
    feature.ZolFeatureObject::Transform(_map);
    MirrorAnchor(*annotation);
    annotation->SetPosition(place.GetX(), place.GetY());
  }

  /** What lay to the right of the place of a text lies to its left now, or above it what lay below. */
  void MirrorAnchor(ZolIDrwAnnotation& annotation) const
  {
    const ZolIDrwTextProperties_var properties = &annotation;
    ZolDrwAnchorPoint anchor{};
    if (!properties || FAILED(properties->GetAnchorPoint(anchor)) || !anchor) return;
    const double angle = annotation.GetAngle() * ZolDegreeToRadian;
    const ZolMathVector2D along(std::cos(angle), std::sin(angle)), up = along.Turned90();
    // Anchors count in threes, column by column from 1, and steps of ten are kept. For a text at
    // angle 0 mirrored at the vertical axis, anchor 1 has column 0 and row 0; the column becomes
    // 2, and the anchor 7. Likewise 11 becomes 17, while a middle column stays.
    const int place = (anchor - 1) % 10, column = place / 3, row = place % 3;
    const int mirrored =
        3 * ((_map * along) * along < 0 ? 2 - column : column) + ((_map * up) * up < 0 ? 2 - row : row);
    properties->SetAnchorPoint(static_cast<ZolDrwAnchorPoint>(anchor - place + mirrored));
  }

  ZolMathTransformation2D _map;
  ZolListValZolBaseUnknown_var _elements;
};

ZOL_REGISTER(ZolTransfo2D, Implementation, ZolITransfo2D, "ZolNull");

}  // namespace

HRESULT ZolSkuCreateTransfo2D(ZolITransfo2D*& transfo)
{
  transfo = new ZolTransfo2D;
  return S_OK;
}
