#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint;
class ZolMathPoint2D;
class ZolPathElement;

/** Services on the display areas of views, each a ZolIDftReframeAreaDefinition. */
class ZolQelDisplayAreaToolbox {
public:
  /** Opposite corners on the sheet: those where x and y of the view are least, and greatest. S_FALSE, and no change, without an
   * area. */
  static HRESULT GetDisplayAreaPoints(const ZolPathElement* uiActive, const ZolBaseUnknown_var& view,
                                      int kind, ZolMathPoint2D& p1, ZolMathPoint2D& p2);
  /** Between two points in space, as the view sees them. */
  static HRESULT SetReframeAreaFromTwoPoints(const ZolBaseUnknown_var& view, const ZolMathPoint& p1,
                                             const ZolMathPoint& p2);
  /** The whole view is shown until an area is set, be it the same. */
  static HRESULT RestoreViewShowState(const ZolBaseUnknown_var& view);
};
