#pragma once
#include <array>
#include <vector>

#include "ZolIView.h"
#include "ZolMath2D.h"

/** What a view shows on its sheet, as a rectangle that may be turned. Corners 0 and 2 are opposite. */
struct ZolViewArea {
  ZolIView_var view;
  std::array<ZolMathPoint2D, 4> corners;  // on the sheet

  ZolMathPoint2D GetCenter() const { return (corners[0] + corners[2]) / 2; }
};

class ZolAreasForViewsInSheet {
public:
  /** Of all views that show something, in their order: only the background view while the user works in it, else all but that
   * one. */
  static HRESULT ComputeAreas(const ZolISheet_var& sheet, std::vector<ZolViewArea>& areas);
  /** S_FALSE for a view that shows nothing. */
  static HRESULT ComputeViewArea(const ZolIView_var& view, ZolViewArea& area);
  static bool IsBackgroundViewCurrent(const ZolISheet_var& sheet);
};
