#pragma once
#include "ZolIQelPolygon2D.h"
#include "ZolOwned.h"
#include "ZolQozCoordConverter.h"

class ZolPathElement;
class ZolQel2DBoxManipAgent;

/** Lets the user reshape a rectangle of a view by handles, which go with the agent. */
class ZolQelAreaManipAgent : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelAreaManipAgent);

public:
  /** To be called once, with any two opposite corners on the sheet. */
  HRESULT Init(const ZolPathElement* view, const ZolMathPoint2D& p1, const ZolMathPoint2D& p2);
  /** On the sheet: the corners where x and y of the view are least, and greatest. */
  HRESULT GetArea(ZolMathPoint2D& lowerLeft, ZolMathPoint2D& upperRight) const;

private:
  /** In the coordinates of the view, along whose axes it stays when the view is turned. */
  ZolIQelPolygon2D_var _polygon;
  ZolQozCoordConverter _converter;  // of the view
  ZolOwned<ZolQel2DBoxManipAgent> _boxAgent;
};
