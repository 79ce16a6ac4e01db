/*
 * Finds the outlines of views in sheet coordinates, for a whole sheet or for one view.
 * ComputeAreas takes background views while one of them is current, and the other views otherwise.
 * Views for which ComputeViewArea gives S_FALSE are passed over without an error, so the list may
 * end up empty although the result is S_OK.
 */
#include "ZolAreasForViewsInSheet.h"

#include "ZolDfsBoundsToolbox.h"
#include "ZolDrwCoordConverter.h"
#include "ZolISheet.h"

static constexpr int BackgroundView = 0;

HRESULT ZolAreasForViewsInSheet::ComputeAreas(const ZolISheet_var& sheet, std::vector<ZolViewArea>& areas)
{
  ZOL_CHECK_HANDLER(sheet, return E_UNEXPECTED);
  areas.clear();
  ZolListValZolISpecObject_var views;
  sheet->GetViews(views);
  const bool isInBackground = IsBackgroundViewCurrent(sheet);
  for (const ZolIView_var view : views) {
    ZOL_CHECK_HANDLER(view, return E_FAIL);
    ZolViewArea area;
    if ((view->GetViewType() == BackgroundView) == isInBackground && ComputeViewArea(view, area) == S_OK)
      areas.push_back(area);
  }
  return S_OK;
}

HRESULT ZolAreasForViewsInSheet::ComputeViewArea(const ZolIView_var& view, ZolViewArea& area)
{
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  int status = 0;
  float left = 0, right = 0, bottom = 0, top = 0;
  if (FAILED(ZolDfsBoundsToolbox::ComputeViewVisuBounds(view, status, left, right, bottom, top)))
    return S_FALSE;
  if (status == ZolDfsBoundsToolbox::Nothing) return S_FALSE;
  // The corners run round the rectangle in order, since IsPointInArea adds up the angles from one
  // to the next. Each is converted by itself, so a turned view gives a turned rectangle and not a
  // larger upright one.
  area = {view, {{{right, top}, {left, top}, {left, bottom}, {right, bottom}}}};
  const ZolDrwCoordConverter converter(view);
  for (ZolMathPoint2D& corner : area.corners) converter.ViewToSheet(corner);
  return S_OK;
}

bool ZolAreasForViewsInSheet::IsBackgroundViewCurrent(const ZolISheet_var& sheet)
{
  ZOL_CHECK_HANDLER(sheet, return false);
  ZolIView_var current;
  sheet->GetCurrentView(current);
  ZOL_CHECK_HANDLER(current, return false);
  return current->GetViewType() == BackgroundView;
}
