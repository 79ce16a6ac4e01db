/*
 * Chooses the view under a point and lists the visible curves and generated items in a view.
 * SelectActiveView covers the active view, SelectNextView the others, one for each pass, so that a
 * caller can try them in turn. Both rely on IsPointInArea, so the point must be in sheet
 * coordinates like the corners.
 */
#include "ZolAreasViewPortSelection.h"

#include <algorithm>
#include <cmath>

#include "IDMCurve2D.h"
#include "IDMPoint2D.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwResult.h"
#include "ZolIHlrView.h"
#include "ZolISketch.h"
#include "ZolQozTolerances.h"

bool ZolAreasViewPortSelection::SelectActiveView(const ZolMathPoint2D& point,
                                                 const std::vector<ZolViewArea>& areas, ZolIView_var& view)
{
  const auto active = std::ranges::find_if(areas, [&point](const ZolViewArea& area) {
    return area.view->IsActiveView() && IsPointInArea(point, area);
  });
  if (active == areas.end()) return false;
  view = active->view;
  return true;
}

bool ZolAreasViewPortSelection::SelectNextView(const ZolMathPoint2D& point,
                                               const std::vector<ZolViewArea>& areas, ZolIView_var& view,
                                               int pass)
{
  std::vector<const ZolViewArea*> around;
  for (const ZolViewArea& area : areas)
    if (!area.view->IsActiveView() && IsPointInArea(point, area)) around.push_back(&area);
  if (pass >= static_cast<int>(around.size())) return false;
  // Nearest centre first; equal distances keep the order of areas, so that successive passes meet
  // each view once. With centres at distances 40, 10 and 25, passes 0, 1 and 2 give the views at
  // 10, 25 and 40, and pass 3 returns false.
  std::ranges::stable_sort(around, {},
                           [&point](const ZolViewArea* area) { return area->GetCenter().DistanceTo(point); });
  view = around[pass]->view;
  return true;
}

void ZolAreasViewPortSelection::GetCandidateElements(const ZolIView_var& view,
                                                     ZolListValZolBaseUnknown_var& elements)
{
  constexpr char LeftOut = 's';
  ZolListValZolBaseUnknown_var all, items;
  if (const ZolISketch_var sketch = view) sketch->ListGeometry(IDMCurve2D::ClassId(), all);
  ZolIHlrView_var generated;
  if (const ZolIDrwResult_var result = view) result->GetHlrView(generated);
  if (generated) generated->GetItems(items);
  for (const ZolBaseUnknown_var& item : items)
    if (ZolIDrawItem_var(item)->GetItemType() != LeftOut) all.Append(item);
  for (const ZolBaseUnknown_var& element : all) {
    // An element whose show mode cannot be read is left out like a hidden one. The rest is
    // appended, and what elements held before stays.
    ZolShowAttribut show = ZolShown;
    if (!IDMPoint2D_var(element) && SUCCEEDED(ZolDftVisPropertiesToolbox::GetShowMode(element, show)) &&
        show == ZolShown)
      elements.Append(element);
  }
}

bool ZolAreasViewPortSelection::IsPointInArea(const ZolMathPoint2D& point, const ZolViewArea& area)
{
  const double tolerance = ZolQozTolerances(area.view).GetTolerance(ZolQozTolerances::Comparison);
  double turn = 0;
  // Adds up the signed angles under which the sides appear from the point: about 2 pi in size
  // inside, 0 outside. From the middle of a square each side spans pi / 2, and four of them make 2
  // pi. The sign depends on the way round and is dropped at the end.
  for (std::size_t i = 0; i < area.corners.size(); ++i) {
    const ZolMathVector2D from = area.corners[i] - point,
                          to = area.corners[(i + 1) % area.corners.size()] - point;
    // At a corner one vector has no direction, so this case is settled before atan2.
    if (from.Norm() < tolerance) return true;
    turn += std::atan2(from ^ to, from * to);
  }
  return std::abs(std::abs(turn) - 2 * ZolPI) < tolerance;
}
