#pragma once
#include <vector>

#include "ZolAreaLoops.h"
#include "ZolDrwAreaFillServices.h"

class ZolFeatureObject;

/** Finds what elements of a view enclose around a point, and fills it. */
class ZolDrwAreaFillCompute_R9 {
public:
  typedef ZolDrwAreaFillServices::AFTolType AFTolType;

  /** Negative when they enclose nothing there. The point is in view coordinates. What is found is kept for the next fill. */
  HRESULT IsThereAClosedAreaFromElements(AFTolType tolerance, const ZolListValZolBaseUnknown_var& elements,
                                         const ZolMathPoint2D& point);
  /** Fills the area that was found last: anew for an empty handle, else the same fill moves there. An isolated fill does not
   * follow the elements. Fails when none was found, or when its view is gone. */
  HRESULT CreateOrRerouteAreaFill(ZolIDrwAreaFill_var& fill, const unsigned char& isolate);

  // ---- tests
  /** The kinds of tolerance that were asked for since the last call. */
  static std::vector<int> TakeAskedTolerances() { return std::exchange(s_asked, {}); }
  static void FailNextCreation() { s_failsNext = true; }
  static void Reset();

private:
  ZolArea _area;
  ZolMathPoint2D _inside;
  std::vector<ZolBaseUnknown_WR> _supports;
  ZolBaseUnknown_WR _view;

  static std::vector<int> s_asked;
  static bool s_failsNext;
};
