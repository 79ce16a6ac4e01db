#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath2D.h"

ZOL_FORWARD(ZolIDrwDimDimension, ZolIView);

/** In a broken view parts are shown nearer to each other than they are in the model. */
class ZolDrwBrokenViewServices {
public:
  /** Moves a point of the dimension, in view coordinates, to where it is shown. */
  static HRESULT AdjustDimPosInBrokenView(const ZolIView_var& view, const ZolIDrwDimDimension_var& dimension,
                                          ZolMathPoint2D& point);
};

/** Leads a point of a broken view from where it is shown to where it lies in the model. E_FAIL, and the point stays, where
 * the view is not broken. */
HRESULT GetPointInUnbreakView(const ZolIView_var& view, double& x, double& y);
