#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

class ZolIQelCircle2D;
class ZolIQelLine2D;
class ZolIQelPolygon2D;
class ZolIQelPolyline2D;
class ZolMathPlane;
ZOL_FORWARD(IDMPoint2D, ZolI2DLine, ZolIQozView);

/** Transient shapes, and services on the sketch geometry of views. */
class ZolQelGeometryToolbox {
public:
  // One reference for the caller. Points nearer than the tolerance count as one.
  static HRESULT CreateQelCircle2D(ZolIQelCircle2D** circle, double tolerance);
  static HRESULT CreateQelLine2D(ZolIQelLine2D** line, double tolerance);
  static HRESULT CreateQelPolygon2D(ZolIQelPolygon2D** polygon, double tolerance);
  static HRESULT CreateQelPolyline2D(ZolIQelPolyline2D** polyline, double tolerance);

  /** In a view whose sketch is open. */
  static HRESULT CreatePoint2D(const ZolIQozView_var& view, const ZolMathPoint2D& at, IDMPoint2D_var& point);
  /** The chain of connected lines that starts with a line at a free end: two coordinates a point and, when asked for, its
   * points and lines. E_FAIL when the lines form no such chain; the lists then hold what was found before. */
  static HRESULT GetProfile(ZolI2DLine_var& line, ZolRawColldouble& coordinates,
                            ZolListValZolBaseUnknown_var* points, ZolListValZolBaseUnknown_var* lines);
  /** The parameters on the second plane of points given by their parameters on the first. */
  static HRESULT Project(const ZolListValZolMathPoint2D& points, const ZolMathPlane& from,
                         const ZolMathPlane& to, ZolListValZolMathPoint2D& projected);
};
