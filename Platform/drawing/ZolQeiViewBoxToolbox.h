#pragma once
#include "ZolIQeiViewBox.h"

class ZolDbiViewBoxParam;
class ZolMathAxis;
class ZolMathPlane;
class ZolMathVector;
class ZolPathElement;

class ZolQeiViewBoxToolbox {
public:
  static ZolVar<ZolDbiViewBoxParam> CreateDbiViewBoxParam();
  /** Brings a side to the front: right and left keep what is above; above the top is the former rear, above the bottom
   * the former front. */
  static HRESULT SelectPrimaryView(const ZolIQeiViewBox_var& box, ZolDrwViewEnum::ZolDrwViewSide side);
  /** Along which a view looks. */
  static ZolViewBoxDim GetDimension(ZolDrwViewType type);
};

/** Boxes around the 3D content of the drawing on a path: the corner with the smallest coordinates in a frame, and the edges
 * along its directions. S_FALSE, and nothing else, without content. */
class ZolQeuViewBoxTools {
public:
  static HRESULT Compute3DBackgroundViewBox(const ZolPathElement& path, const ZolMathPlane& plane,
                                            unsigned char flag, ZolMathPoint& origin, ZolMathVector& u,
                                            ZolMathVector& v, ZolMathVector& w);
  static HRESULT ComputeViewBoxFromAxisSystem(const ZolPathElement& path, const ZolMathAxis& axis,
                                              ZolMathPoint& origin, ZolMathVector& u, ZolMathVector& v,
                                              ZolMathVector& w);
};
