#pragma once
#include "ZolAreasForViewsInSheet.h"
#include "ZolList.h"

/** In which views a click on the sheet may mean an area, and what can bound it there. */
class ZolAreasViewPortSelection {
public:
  /** False when the point does not lie in what the active view shows; the view then stays. */
  static bool SelectActiveView(const ZolMathPoint2D& point, const std::vector<ZolViewArea>& areas,
                               ZolIView_var& view);
  /** The other views around the point, one a pass, from 0; that with the nearest centre comes first. False when there are no
   * more. */
  static bool SelectNextView(const ZolMathPoint2D& point, const std::vector<ZolViewArea>& areas,
                             ZolIView_var& view, int pass);
  /** Appends the curves that are seen in a view, drawn ones first. */
  static void GetCandidateElements(const ZolIView_var& view, ZolListValZolBaseUnknown_var& elements);
  /** The border belongs to the area. */
  static bool IsPointInArea(const ZolMathPoint2D& point, const ZolViewArea& area);
};
