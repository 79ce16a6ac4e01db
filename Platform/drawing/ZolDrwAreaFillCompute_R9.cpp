/*
 * Searches a set of curves for the closed area around a point and turns the last area found into a
 * fill. The search keeps the area, the point, the view and the bounding elements; creation reads
 * them, so a successful search has to come first. The static members are shared by all instances
 * and serve the tests.
 */
#include "ZolDrwAreaFillCompute_R9.h"

#include "ZolAreaFillObject.h"
#include "ZolDrwAreaFillServices.h"
#include "ZolIDrwAreaFill.h"
#include "ZolLog.h"
#include "ZolSketchGeometry.h"
#include "ZolViewObject.h"

std::vector<int> ZolDrwAreaFillCompute_R9::s_asked;
bool ZolDrwAreaFillCompute_R9::s_failsNext = false;

void ZolDrwAreaFillCompute_R9::Reset()
{
  s_asked = {};
  s_failsNext = false;
}

HRESULT ZolDrwAreaFillCompute_R9::IsThereAClosedAreaFromElements(AFTolType tolerance,
                                                                 const ZolListValZolBaseUnknown_var& elements,
                                                                 const ZolMathPoint2D& point)
{
  ZolAddToLog(s_asked, tolerance);
  // Emptied before the search, so that a failed one leaves nothing to fill: the empty area makes
  // creation return E_FAIL.
  _area = {};
  std::vector<ZolSharedCurve> curves;
  std::vector<ZolCurveObject*> objects;
  // Elements that are null, deleted or no curves are left out. Both vectors grow together, so a
  // curve number from the search is an index into objects, not into elements: with a null element
  // first, the second element has number 0.
  for (const ZolBaseUnknown_var& element : elements)
    if (auto* const curve = dynamic_cast<ZolCurveObject*>(element ? element->GetImpl() : nullptr);
        curve && !curve->IsDeleted()) {
      curves.push_back(curve->ShareCurve());
      objects.push_back(curve);
    }
  const auto found = ZolFindArea(curves, point, ZolDrwAreaFillServices::GetTolerance(tolerance));
  if (!found) return E_FAIL;

  _area = found->area;
  _inside = point;
  _view = ZolViewObject::Find(objects[found->curves.front()]);
  _supports.clear();
  for (const int number : found->curves) _supports.emplace_back(objects[number]);
  return S_OK;
}

HRESULT ZolDrwAreaFillCompute_R9::CreateOrRerouteAreaFill(ZolIDrwAreaFill_var& fill,
                                                          const unsigned char& isolate)
{
  // The exchange clears the flag, so one request fails one call. This failure also empties the
  // handle.
  if (std::exchange(s_failsNext, false)) return fill = nullptr, E_FAIL;
  auto* const view = dynamic_cast<ZolViewObject*>(_view.Get().GetObject());
  if (_area.empty() || !view || view->IsDeleted()) return E_FAIL;
  std::vector<ZolFeatureObject*> supports;
  for (const ZolBaseUnknown_WR& support : _supports)
    if (auto* const feature = dynamic_cast<ZolFeatureObject*>(support.Get().GetObject());
        !isolate && feature && !feature->IsDeleted())
      supports.push_back(feature);

  ZolVar<ZolAreaFillObject> area = ZolSysDynamicCast<ZolAreaFillObject>(fill);
  // An empty handle asks for a new fill; one that holds something other than a living area fill is
  // refused.
  ZOL_CHECK_TRUE(!fill || (area && !area->IsDeleted()), return E_INVALIDARG);
  if (!area) area = ZolTake(new ZolAreaFillObject(_area));
  if (area->GetParent() != view) view->AddChild(area);
  area->SetArea(_area, _inside, supports);
  fill = area;
  return S_OK;
}
