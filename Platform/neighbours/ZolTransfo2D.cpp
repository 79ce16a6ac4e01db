// The operator that transforms elements of a view.

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwDimDimension.h"
#include "ZolITransfo2D.h"
#include "ZolSketchGeometry.h"

namespace {

class ZolTransfo2D : public ZolITransfo2D {
  ZOL_CLASS(ZolTransfo2D);

public:
  void SetTransformation(const ZolMathTransformation2D& transformation) override { _map = transformation; }
  void SetElements(const ZolListValZolBaseUnknown_var& elements) override { _elements = elements; }
  void GetResults(ZolListValZolBaseUnknown_var& elements) override { elements = _elements; }

  HRESULT Run() override
  {
    for (const ZolBaseUnknown_var& element : _elements)
      if (!ZolSysDynamicCast<ZolFeatureObject>(element)) return E_INVALIDARG;
    std::vector<ZolFeatureObject*> features;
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
    for (ZolFeatureObject* feature : features) ZolDfsVisuEventsToolbox::DispatchModify(feature);
    return S_OK;
  }

private:
  /** In a mirror a text changes its place alone, with what hangs on it. */
  void Transform(ZolFeatureObject& feature) const
  {
    const ZolIDrwAnnotation_var annotation = &feature;
    const bool isMirror = (_map * ZolMathVector2D(1, 0) ^ _map * ZolMathVector2D(0, 1)) < 0;
    if (!annotation || !isMirror || ZolIDrwDimDimension_var(&feature)) return feature.Transform(_map);
    const ZolMathPoint2D place = _map * annotation->GetPosition();
    feature.ZolFeatureObject::Transform(_map);
    annotation->SetPosition(place.GetX(), place.GetY());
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
