#pragma once
#include "ZolIView.h"
#include "ZolList.h"

class ZolMathPoint2D;
class ZolMathTransformation;
class ZolMathVector;

/** Turns picked elements into the support and orientation of a layout view. */
class ZolWkvViewChangeViewSupportToolbox {
public:
  /** What GetAngleToObject measures: a line from the first direction of the view, or a plane's normal from the second. */
  enum AngleKind : int { OfLine = 0, OfPlane = 1 };

  /** Degrees, above -180 up to 180. S_FALSE when the element is normal to the view: the angle is 0 then. */
  static HRESULT GetAngleToObject(const ZolIView_var& view, const ZolMathTransformation& placement,
                                  const ZolBaseUnknown_var& element, int kind, double& angle);
  /** Measured from the first direction of the view, or from the second. S_FALSE, and no angle, when the vector is normal to
   * the view. */
  static HRESULT GetAngleToVector(const ZolIView_var& view, const ZolMathVector& vector,
                                  unsigned char fromFirst, double& angle);
  /** E_FAIL for what is no line. */
  static HRESULT GetVectorFromLine(const ZolBaseUnknown_var& element, ZolMathVector& direction);
  /** S_FALSE: they do not lie in the same plane. The placement is that of the first. */
  static HRESULT AreSupportPlanesCoincident(const ZolBaseUnknown_var& first, const ZolBaseUnknown_var& second,
                                            const ZolMathTransformation& placement);

  /** The element is its own reference, unless it is a capture of one. */
  static HRESULT GetReferenceAndCapture(const ZolBaseUnknown_var& element, ZolBaseUnknown_var& reference,
                                        ZolBaseUnknown_var& capture);
  /** The plane behind a section, or the first one in a geometrical set or body; S_FALSE without one. */
  static HRESULT RetrieveReferencePlaneElement(const ZolBaseUnknown_var& element, ZolBaseUnknown_var& plane);

  /** The callouts of an element, and two points for each of them; S_FALSE without any. */
  static HRESULT RetrieveCalloutExtremitiesPosition(const ZolBaseUnknown_var& element,
                                                    ZolListValZolBaseUnknown_var& callouts,
                                                    ZolListValZolMathPoint2D& points);
  static HRESULT ApplyCalloutExtremitiesPosition(const ZolListValZolBaseUnknown_var& callouts,
                                                 const ZolListValZolMathPoint2D& points);
};
