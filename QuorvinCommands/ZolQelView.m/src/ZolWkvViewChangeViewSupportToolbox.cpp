/*
 * Works out directions, angles and planes for placing and turning a view, and saves and restores
 * the end points of callouts. An angle is found in two steps: the element is reduced to a
 * direction in space, which is then projected into the plane of the view and measured there.
 * S_FALSE stands for a question that has no answer, such as a set without a plane, and error codes
 * for input that cannot be used. Callout positions are read into two parallel lists before a
 * change and given back from the same lists after it.
 */
#include "ZolWkvViewChangeViewSupportToolbox.h"

#include <numbers>

#include "IDMLine2D.h"
#include "ZolDfuFrameToolbox.h"
#include "ZolDrwCoordConverter.h"
#include "ZolGenericNaming.h"
#include "ZolIAnnCalloutProperties.h"
#include "ZolICapture.h"
#include "ZolIDescendants.h"
#include "ZolIDrwEltInView.h"
#include "ZolIGeometricalElement.h"
#include "ZolIHWR2DViewSection.h"
#include "ZolIHWRPlane.h"
#include "ZolIMeasurableLine.h"
#include "ZolIMechanicalTool.h"
#include "ZolIMfLine.h"
#include "ZolIMfPlane.h"
#include "ZolIMmiGeometricalSet.h"
#include "ZolISpecAttrAccess.h"
#include "ZolLine.h"
#include "ZolPlane.h"
#include "ZolQelMath.h"
#include "ZolQozTolerances.h"

typedef ZolWkvViewChangeViewSupportToolbox Toolbox;

// ---- directions

static HRESULT GetVectorFromIDMLine2D(const IDMLine2D_var& line, ZolMathVector& direction)
{
  double origin[2], along[2];
  // The line is given in view coordinates. Its origin is not needed, since a direction is the same
  // wherever the line lies.
  ZOL_CHECK_TRUE(SUCCEEDED(line->GetLineData(origin, along)), return E_UNEXPECTED);
  const ZolIDrwEltInView_var element = line;
  ZolIView_var view;
  if (element) element->GetView(view);
  // Without its view the line has no known position in space, so no direction can be given.
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  return ZolDrwCoordConverter(view).ViewToSpace(ZolMathVector2D(along[0], along[1]), direction);
}

static HRESULT GetVectorFromMfLine(const ZolIMfLine_var& line, ZolMathVector& direction)
{
  const ZolIGeometricalElement_var element = line;
  ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
  const ZolVar<ZolBody> result = ZolTake(element->GetResult());
  ZOL_CHECK_HANDLER(result, return E_UNEXPECTED);
  ZolMathPoint origin, start, end;
  ZolMathVector along(1, 0, 0);
  // Anything but 1 means that no line was found. The caller's direction is written only after this
  // test.
  ZOL_CHECK_TRUE(ZolMfTopoServices::GetMathLine(result, origin, along, start, end) == 1, return E_UNEXPECTED);
  direction = along;
  return S_OK;
}

// The first interface that the element answers to decides. If reading it then fails, the others
// are not tried. E_FAIL means that the element is no line of a known kind.
HRESULT Toolbox::GetVectorFromLine(const ZolBaseUnknown_var& element, ZolMathVector& direction)
{
  ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
  if (const IDMLine2D_var line = element) return GetVectorFromIDMLine2D(line, direction);
  if (const ZolVar<ZolLine> line = element) {
    line->GetDirection(direction);
    return S_OK;
  }
  if (const ZolIMfLine_var line = element) return GetVectorFromMfLine(line, direction);
  if (const ZolIMeasurableLine_var line = element) return line->GetDirection(direction);
  return E_FAIL;
}

HRESULT Toolbox::GetAngleToObject(const ZolIView_var& view, const ZolMathTransformation& placement,
                                  const ZolBaseUnknown_var& element, int kind, double& angle)
{
  angle = 0;
  ZOL_CHECK_HANDLER(view, return E_UNEXPECTED);
  ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
  ZolMathVector vector;
  if (kind == OfLine) {
    ZOL_CHECK_TRUE(SUCCEEDED(GetVectorFromLine(element, vector)), return E_UNEXPECTED);
  } else if (kind == OfPlane) {
    ZolMathPlane plane;
    ZOL_CHECK_TRUE(SUCCEEDED(ZolQelMath::GetPlaneFromSupport(element, plane)), return E_UNEXPECTED);
    plane.GetNormal(vector);
  }
  // The placement brings the direction into space before it is measured. A line is measured from
  // the first direction of the view, the normal of a plane from the second: a plane whose normal
  // lies along the second direction cuts the view along the first, and gets 0.
  return GetAngleToVector(view, placement * vector, kind != OfPlane, angle);
}

HRESULT Toolbox::GetAngleToVector(const ZolIView_var& view, const ZolMathVector& vector,
                                  unsigned char fromFirst, double& angle)
{
  ZolMathPlane plane;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelMath::GetPlaneFromSupport(view, plane)), return E_UNEXPECTED);
  ZolMathVector normal, first, second;
  plane.GetNormal(normal);
  // Such a vector has no part in the view plane, so there is no angle to measure and the caller's
  // value is left alone.
  if (vector.IsParallel(normal)) return S_FALSE;
  plane.GetDirections(first, second);
  // Takes away the part along the normal, which must have length 1. With normal (0,0,1), the
  // vector (1,1,5) becomes (1,1,0), at 45 degrees to a first direction of (1,0,0).
  const ZolMathVector inPlane = vector - normal * (vector * normal);
  // The normal gives the sense of rotation, so the angle has a sign.
  const double radians = (fromFirst ? first : second).GetAngleTo(inPlane, normal);
  angle = ZolDfuFrameToolbox::ConvertMKSToUnit(ZolDfuFrameToolbox::Degree, radians);
  return S_OK;
}

// ---- supports

HRESULT Toolbox::AreSupportPlanesCoincident(const ZolBaseUnknown_var& first, const ZolBaseUnknown_var& second,
                                            const ZolMathTransformation& placement)
{
  ZOL_CHECK_HANDLER(first, return E_UNEXPECTED);
  ZOL_CHECK_HANDLER(second, return E_UNEXPECTED);
  ZolMathPlane plane1, plane2;
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelMath::GetPlaneFromSupport(first, plane1)), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(ZolQelMath::GetPlaneFromSupport(second, plane2)), return E_UNEXPECTED);
  // The placement applies to the first plane only; the second must already be in the space this
  // leads to.
  plane1 = placement * plane1;

  const ZolQozTolerances tolerances;
  const double tolerance = tolerances.GetTolerance(ZolQozTolerances::Angle);
  ZolMathVector normal1, normal2;
  plane1.GetNormal(normal1);
  plane2.GetNormal(normal2);
  const double angle = normal1.GetAngleTo(normal2);
  // Normals may point the same way or opposite ways: angles near 0 and near pi both go on, while
  // pi/2 leaves here.
  if (angle >= tolerance && std::numbers::pi - angle >= tolerance) return S_FALSE;

  ZolMathPoint origin1, origin2;
  plane1.GetOrigin(origin1);
  plane2.GetOrigin(origin2);
  const ZolMathVector offset = origin1 - origin2;
  // Origins that coincide settle it. Their offset is too short to have a direction that the next
  // test could use.
  if (offset.Norm() < tolerances.GetTolerance(ZolQozTolerances::Comparison)) return S_OK;
  // Parallel planes are one plane if the offset lies in them. With normal (0,0,1), the offset
  // (3,4,0) is at pi/2 and fits; (0,0,10) is at 0 and does not.
  return std::abs(normal1.GetAngleTo(offset) - std::numbers::pi / 2) < tolerance ? S_OK : S_FALSE;
}

HRESULT Toolbox::GetReferenceAndCapture(const ZolBaseUnknown_var& element, ZolBaseUnknown_var& reference,
                                        ZolBaseUnknown_var& capture)
{
  ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);
  reference = element;
  const ZolICapture_var captured = element;
  // For an element that is no capture, the capture argument is not written, so the caller should
  // pass it in empty.
  if (!captured) return S_OK;
  ZolBaseUnknown_var found;
  ZOL_CHECK_TRUE(SUCCEEDED(captured->GetReference(found)), return E_UNEXPECTED);
  reference = found;
  capture = element;
  return S_OK;
}

// A sketch counts as a plane here, as do the several kinds of plane.
static bool IsPlane(const ZolBaseUnknown_var& element)
{
  return ZolIPrtSketch_var(element) || ZolIHWRPlane_var(element) || ZolIMfPlane_var(element) ||
         ZolVar<ZolPlane>(element) || ZolIMeasurablePlane_var(element);
}

HRESULT Toolbox::RetrieveReferencePlaneElement(const ZolBaseUnknown_var& element, ZolBaseUnknown_var& plane)
{
  if (const ZolIHWR2DViewSection_var section = element)
    return SUCCEEDED(section->GetPlaneElement(plane)) && plane ? S_OK : S_FALSE;
  if (!ZolIMmiGeometricalSet_var(element) && !ZolIMechanicalTool_var(element)) return S_FALSE;

  const ZolIDescendants_var tree = element;
  ZOL_CHECK_HANDLER(tree, return E_UNEXPECTED);
  ZolListValZolBaseUnknown_var descendants;
  ZOL_CHECK_TRUE(SUCCEEDED(tree->GetDescendants(ZolISpecObject::ClassId(), descendants)),
                 return E_UNEXPECTED);
  // If there are several planes, the first in the order of the descendants is taken.
  const auto found = std::find_if(descendants.begin(), descendants.end(), IsPlane);
  if (found == descendants.end()) return S_FALSE;
  plane = *found;
  return S_OK;
}

// ---- callouts

HRESULT Toolbox::RetrieveCalloutExtremitiesPosition(const ZolBaseUnknown_var& element,
                                                    ZolListValZolBaseUnknown_var& callouts,
                                                    ZolListValZolMathPoint2D& points)
{
  callouts.RemoveAll();
  points.RemoveAll();
  const ZolISpecAttrAccess_var access = element;
  ZOL_CHECK_HANDLER(access, return E_UNEXPECTED);
  // The list returned belongs to the caller, so it is held by a pointer that deletes it on each
  // way out.
  const std::unique_ptr<ZolListValZolBaseUnknown_var> related(
      access->ListRelatedObjects(ZolIAnnCalloutProperties::ClassId(), 0, 0));
  if (!related || !related->Size()) return S_FALSE;

  for (const ZolBaseUnknown_var& object : *related) {
    const ZolIAnnCalloutProperties_var callout = object;
    ZOL_CHECK_HANDLER(callout, continue);
    ZolMathPoint2D first, second;
    // Both points are read before anything is appended, so the lists keep two points for each
    // callout even when one is skipped.
    ZOL_CHECK_TRUE(SUCCEEDED(callout->GetEndPoint(0, first)) && SUCCEEDED(callout->GetEndPoint(1, second)),
                   continue);
    callouts.Append(object);
    points.Append(first);
    points.Append(second);
  }
  // A skipped callout makes the result an error, but the lists still hold those that could be
  // read, and they still match.
  ZOL_CHECK_TRUE(callouts.Size() == related->Size(), return E_UNEXPECTED);
  return S_OK;
}

/** A callout that has another direction now gets the two points in reverse. */
static HRESULT PutBack(const ZolBaseUnknown_var& object, const ZolMathPoint2D& first,
                       const ZolMathPoint2D& second)
{
  const ZolIAnnCalloutProperties_var callout = object;
  ZOL_CHECK_HANDLER(callout, return E_UNEXPECTED);
  ZolMathPoint2D start, end;
  ZOL_CHECK_TRUE(SUCCEEDED(callout->GetEndPoint(0, start)) && SUCCEEDED(callout->GetEndPoint(1, end)),
                 return E_UNEXPECTED);
  // Compares the saved direction with the present one. Saved from (0,0) to (10,0) and now running
  // from (10,0) to (0,0), the turn is pi, so end 0 gets (10,0) and end 1 gets (0,0).
  const double turn = std::abs((second - first).GetAngleTo(end - start));
  const bool isSame = turn <= ZolQozTolerances().GetTolerance(ZolQozTolerances::Angle);
  // Both ends are set before either result is tested, so a failure at the first does not keep the
  // second from being moved.
  const HRESULT moved[] = {callout->SetEndPoint(0, isSame ? first : second),
                           callout->SetEndPoint(1, isSame ? second : first)};
  ZOL_CHECK_TRUE(SUCCEEDED(moved[0]) && SUCCEEDED(moved[1]), return E_UNEXPECTED);
  return S_OK;
}

HRESULT Toolbox::ApplyCalloutExtremitiesPosition(const ZolListValZolBaseUnknown_var& callouts,
                                                 const ZolListValZolMathPoint2D& points)
{
  // Lists that do not match are refused before any callout is moved.
  ZOL_CHECK_TRUE(points.Size() == 2 * callouts.Size(), return E_UNEXPECTED);
  bool isDone = true;
  // These lists count from 1: callout 1 takes points 1 and 2, callout 3 takes points 5 and 6. A
  // failure is remembered, and the remaining callouts are still put back.
  for (int i = 1; i <= callouts.Size(); ++i)
    isDone &= SUCCEEDED(PutBack(callouts[i], points[2 * i - 1], points[2 * i]));
  ZOL_CHECK_TRUE(isDone, return E_UNEXPECTED);
  return S_OK;
}
