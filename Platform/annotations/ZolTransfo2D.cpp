// The operator that transforms elements of a view.

#include "ZolAssociativeLink.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolITransfo2D.h"
#include "ZolSketchGeometry.h"

namespace {

// Keeps the elements and the map until Run, which changes the elements in place. The results are
// therefore the same elements that were set.
class ZolTransfo2D : public ZolITransfo2D {
  ZOL_CLASS(ZolTransfo2D);

public:
  void SetTransformation(const ZolMathTransformation2D& transformation) override { _map = transformation; }
  void SetElements(const ZolListValZolBaseUnknown_var& elements) override { _elements = elements; }
  void GetResults(ZolListValZolBaseUnknown_var& elements) override { elements = _elements; }

  HRESULT Run() override
  {
    // All elements are checked before the first one is touched, so a wrong one fails the run with
    // nothing moved.
    for (const ZolBaseUnknown_var& element : _elements)
      if (!ZolSysDynamicCast<ZolFeatureObject>(element)) return E_INVALIDARG;
    std::vector<ZolFeatureObject*> features;
    const auto add = [&features](const ZolBaseUnknown_var& element) {
      auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(element);
      // Lines that meet share their end points, and a shared point must be transformed once only.
      // Two lines with a common corner give three points, not four. Null and deleted features drop
      // out here too.
      if (feature && !feature->IsDeleted() && std::ranges::find(features, feature) == features.end())
        features.push_back(feature);
    };
    for (const ZolBaseUnknown_var& element : _elements) {
      if (auto* const curve = ZolSysDynamicCast<ZolSketchCurve>(element)) {
        // A curve brings its end points along, so that they move with it even when they weren't
        // among the elements.
        add(ZolTake(curve->GetStartPoint()));
        add(ZolTake(curve->GetEndPoint()));
      }
      add(element);
    }
    ZolTransformTogether(features, _map);
    // Told only after all have moved, so that nobody who reacts to one feature finds another still
    // in its old place.
    for (ZolFeatureObject* feature : features) ZolDfsVisuEventsToolbox::DispatchModify(feature);
    return S_OK;
  }

private:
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
