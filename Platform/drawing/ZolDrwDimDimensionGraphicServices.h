#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;
class ZolMathVector2D;
ZOL_FORWARD(ZolIDrwDimDimension);

/** What a dimension looks like, in view coordinates. */
class ZolDrwDimDimensionGraphicServices {
public:
  /** The lower edge along the text, then the upper one. */
  static HRESULT GetTextBox(const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& c1, ZolMathPoint2D& c2,
                            ZolMathPoint2D& c3, ZolMathPoint2D& c4);
  static HRESULT GetDimLineMiddlePoint(const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& point,
                                       ZolMathVector2D& direction);
  /** Shape: 1 straight, 2 arc, 3 other curve. */
  static HRESULT GetDimLinePoints(const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& d1,
                                  ZolMathPoint2D& d2, ZolMathPoint2D& d3, int& shape);

  // Parts beside the line; each fails for a line without them.
  static HRESULT GetMainLeaderPartExtremities(const ZolIDrwDimDimension_var& dimension, ZolMathPoint2D& first,
                                              ZolMathPoint2D& second);
  /** Where the line bends, or its second part begins. */
  static HRESULT GetStartPointOfSecondaryPart(const ZolIDrwDimDimension_var& dimension,
                                              ZolMathPoint2D& point);
  /** Where the leader meets the value. */
  static HRESULT GetValuePositionOnCarrierSubPart(const ZolIDrwDimDimension_var& dimension,
                                                  ZolMathPoint2D& point);

  static HRESULT GetExtLineVisualOverruns(const ZolIDrwDimDimension_var& dimension, double& first,
                                          double& second);
  static HRESULT SetExtLineVisualOverruns(const ZolIDrwDimDimension_var& dimension, double first,
                                          double second);
  static HRESULT GetExtLineVisualBlankings(const ZolIDrwDimDimension_var& dimension, double& first,
                                           double& second);
  static HRESULT SetExtLineVisualBlankings(const ZolIDrwDimDimension_var& dimension, double first,
                                           double second);
};
