// Placing annotations and breaks of leaders against something else in the view.
#include "IDMCurve2D.h"
#include "ZolAnnotationCorners.h"
#include "ZolCommand.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolIBuild.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIQozViewComponent.h"
#include "ZolIView.h"
#include "ZolLeaderGeometry.h"
#include "ZolPathElement.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQozTolerances.h"

namespace {

/** An annotation and its view; a missing one is a failed check. */
bool FindInView(ZolBaseUnknown* object, ZolIDrwAnnotationComponent_var& annotation, ZolIView_var& view)
{
  ZOL_CHECK_PTR(object, return false);
  annotation = object;
  ZOL_CHECK_HANDLER(annotation, return false);
  const ZolIQozViewComponent_var component = object;
  ZOL_CHECK_HANDLER(component, return false);
  component->GetView(view);
  ZOL_CHECK_HANDLER(view, return false);
  return true;
}

// The result is used as a divisor, so a scale of almost zero is replaced by 1. The sign is kept:
// -0.5 stays -0.5.
double GetScale(const ZolPathElement& path, ZolBaseUnknown* annotation)
{
  double scale = 1;
  ZolQelPathElementToolbox::ComputeScaleFromPathElement(&path, scale);
  return std::abs(scale) > ZolQozTolerances(annotation).GetTolerance(ZolQozTolerances::SmallestScale) ? scale
                                                                                                      : 1;
}

/** The direction of a position's element, when that is a curve, next to a point. */
bool GetTangent(const ZolIDrwAssociativePosition_var& position, const ZolMathPoint2D& point,
                ZolMathDirection2D& direction)
{
  ZolBaseUnknown_var element;
  position->GetElement(element);
  const IDMCurve2D_var curve = element;
  double parameter = 0, tangent[2] = {}, norm = 0;
  // The point is projected onto the curve first, because the tangent is asked for at the parameter
  // found there. Set answers 0 when it could make a direction, hence the negation.
  return curve && SUCCEEDED(curve->ProjectPoint(1, point.Data(), parameter)) &&
         SUCCEEDED(curve->GetTangent(1, parameter, tangent, norm)) &&
         !direction.Set(ZolMathVector2D(tangent));
}

}  // namespace

// Puts the annotation below the target, seen along the target's own orientation. It takes over the
// angle, moves its top left corner onto the target's bottom left one, and is then pushed away by
// the distance. Both must be in the same view, since their corners are subtracted from each other.
HRESULT ZolDrwAnnotationServices::PositionAnnotToAnnot(ZolBaseUnknown* object, ZolBaseUnknown* targetObject,
                                                       ZolPathElement& path, double distance)
{
  ZolIDrwAnnotationComponent_var annotation, target;
  ZolIView_var view, targetView;
  if (!FindInView(object, annotation, view) || !FindInView(targetObject, target, targetView))
    return E_UNEXPECTED;
  if (!(view == targetView)) {
    ZolCheckFailed("", "Annotations are not in the same view");
    return E_UNEXPECTED;
  }

  const ZolAnnotationCorners on(target);
  int reference = target->GetOrientationReference();
  double angle = target->GetAngle();
  // For a dimension the angle comes from its width edge instead of its own angle: a width of (0,
  // 5) gives 90 degrees.
  if (ZolIDrwDimDimension_var(target)) {
    const ZolMathVector2D line = on.GetWidth();
    reference = 1;
    angle = std::atan2(line.GetY(), line.GetX()) * ZolRadianToDegree;
  }

  if (ZolIDrwText_var(annotation)) {
    const ZolIDrwTextProperties_var text = annotation;
    ZOL_CHECK_HANDLER(text, return E_UNEXPECTED);
    text->SetJustification(1);
    text->SetAnchorPoint(1);
  }
  annotation->SetAngle(angle);
  annotation->SetOrientationReference(reference);
  // Angle, justification and anchor have changed, so the annotation is rebuilt before its corners
  // are measured.
  if (const ZolIBuild_var build = annotation) build->Build();

  // With the target's corner at (10, 20) and the annotation's at (12, 35), the translation is (-2,
  // -15).
  const ZolMathVector2D onto = on.bottomLeft - ZolAnnotationCorners(annotation).topLeft;
  annotation->Translate(onto.GetX(), onto.GetY());
  // Height points from bottom to top, so its negative leads away from the target.
  ZolMathVector2D away = -ZolAnnotationCorners(annotation).GetHeight();
  if (away.Normalize()) return S_OK;  // without height there is no way to push
  // The distance is converted by the scale: 10 at scale 2 becomes a push of 5.
  away *= distance / GetScale(path, annotation);
  annotation->Translate(away.GetX(), away.GetY());
  return S_OK;
}

// While Shift is pressed, a break of the leader snaps to the nearest place that makes a corner
// with its neighbours. S_FALSE means that snapping does not apply and leaves the position alone.
// E_FAIL also answers a search without candidates.
HRESULT ZolDrwAnnotationServices::ManageLeaderPointPosition(ZolCommand* command,
                                                            ZolNotification* notification,
                                                            ZolIDrwAnnotationComponent_var annotation,
                                                            ZolIDrwLeader_var leader, int pointNumber,
                                                            ZolMathPoint2D& position)
{
  if (!command || !notification) return E_FAIL;
  // Points 0 and 1 are the two ends of the leader, so only breaks from 2 on are handled.
  if (ZolQelModifierToolbox::ShiftPressed(command, notification) != S_OK || !leader || pointNumber == 0 ||
      pointNumber == 1)
    return S_FALSE;
  if (!annotation) return E_FAIL;

  const ZolMathPoint2D previous = leader->GetPoint(pointNumber - 1);
  // The leader runs from point 1 through the breaks in rising order to point 0. With a count of 3,
  // point 2 lies between 1 and 3, and point 3 between 2 and 0.
  const ZolMathPoint2D next =
      leader->GetPoint(pointNumber == leader->GetNumberOfPoints() ? 0 : pointNumber + 1);
  const ZolMathDirection2D axis = -ZolAnnotationCorners(annotation).GetWidth();

  ZolListValZolMathPoint2D corners;
  ZolIDrwAssociativeOrientation_var orientation;
  if (pointNumber == 2) {
    // The first segment runs along the element that the leader points at.
    leader->GetAssociativeOrientation(orientation);
    ZolIDrwAssociativePosition_var link;
    leader->GetAssociativePosition(link);
    ZolMathDirection2D along;
    if (orientation) {
      ZolOwningList<ZolMathPoint2D> points;
      ZolOwningList<ZolMathDirection2D> directions;
      orientation->GetDirections(points, directions);
      // The list counts from 1, and its first entry can be null.
      if (directions.Size() && directions[1])
        corners = ZolLeaderGeometry::GetCornersAlong(previous, *directions[1], next, axis);
    } else if (link && GetTangent(link, previous, along)) {
      corners = ZolLeaderGeometry::GetCornersAlong(previous, along, next, axis);
    }
  }
  // An orientation link fixes the direction of the first segment, so the general corners are left
  // out then. With a position link they compete with those along the tangent.
  if (!orientation) corners.Append(ZolLeaderGeometry::GetCorners(previous, next, axis));

  ZolListPtrZolMathPoint2D candidates;
  // The candidates point into corners, which must not grow or go away before the search is over.
  // The loop variable has to be a reference, as a copy would leave dangling pointers.
  for (ZolMathPoint2D& corner : corners) candidates.Append(&corner);
  return GetClosestPoint(position, candidates);
}

// Null entries are skipped, and of equally distant candidates the first one wins. The point is
// overwritten only after the loop, so that all distances are measured from the original.
HRESULT ZolDrwAnnotationServices::GetClosestPoint(ZolMathPoint2D& point,
                                                  const ZolListPtrZolMathPoint2D& candidates)
{
  const ZolMathPoint2D* closest = nullptr;
  for (const ZolMathPoint2D* candidate : candidates)
    if (candidate && (!closest || candidate->DistanceTo(point) < closest->DistanceTo(point)))
      closest = candidate;
  if (!closest) return E_FAIL;
  point = *closest;
  return S_OK;
}
