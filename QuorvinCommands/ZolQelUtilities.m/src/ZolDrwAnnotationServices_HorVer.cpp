// Leaders that stay horizontal or vertical. All points are in the view.
#include "ZolDftModelToolbox.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolIDftBalloon.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDftGDT.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIQozViewComponent.h"
#include "ZolIView.h"
#include "ZolLeaderGeometry.h"
#include "ZolQozTolerances.h"
#include "ZolViewerEvents.h"

namespace {

/** How far and in which direction leaders have slid from each anchor location. */
struct Deltas {
  // Indexed by anchor location, which counts from 1.
  ZolListOfDouble lengths;
  // Can be shorter than the lengths and can hold null entries, so both are checked before use.
  ZolOwningList<ZolMathDirection2D> directions;

  explicit Deltas(const ZolIDrwEltWithLeader_var& element) { element->GetDeltas(lengths, directions); }
};

// A position link takes precedence over an orientation link, and a leader without either projects
// on the element. Ask before the links are replaced, because the mode is read from them.
ZolAssProjectingMode GetProjectingMode(const ZolIDrwLeader_var& leader)
{
  ZolIDrwAssociativePosition_var position;
  leader->GetAssociativePosition(position);
  if (position) return position->GetProjectingMode();
  ZolIDrwAssociativeOrientation_var orientation;
  leader->GetAssociativeOrientation(orientation);
  return orientation ? orientation->GetProjectingMode() : ZolAssOnElement;
}

void Shift(const ZolIDrwAnnotation_var& annotation, const ZolMathVector2D& by)
{
  const ZolMathPoint2D place = annotation->GetPosition() + by;
  annotation->SetPosition(place.GetX(), place.GetY());
}

bool IsSamePoint(ZolIDrwLeader* leader, const ZolMathPoint2D& a, const ZolMathPoint2D& b)
{
  return a.DistanceTo(b) <= ZolQozTolerances(leader).GetTolerance(ZolQozTolerances::Length);
}

/** False when the free end was there already. */
bool MoveFreeEnd(ZolIDrwLeader* leader, const double point[2])
{
  // Point 1 is the free end. A move within the length tolerance is not made, and the answer lets
  // callers skip the update of the link.
  if (IsSamePoint(leader, leader->GetPoint(1), ZolMathPoint2D(point))) return false;
  leader->SetPoint(1, point[0], point[1]);
  return true;
}

/** The frame of an annotation to which a leader is attached. */
struct Frame {
  ZolIDrwAnnotation_var annotation;
  ZolIDrwEltWithLeader_var element;
  ZolIDrwLeader_var leader;
  // Counts for a GDT only, since GetNearestLdrAnchorLoc ignores it for other elements.
  int requestedLocation;

  // Asked afresh each time, because AttachNear can change the location and Shift moves the
  // annotation.
  ZolMathPoint2D GetAnchor() const
  {
    ZolMathPoint2D anchor;
    element->GetAnchorLocationPoint(anchor, leader->GetUsedAnchorLocation());
    return anchor;
  }
  void AttachNear(ZolMathPoint2D point) const
  {
    const int location =
        ZolDrwAnnotationServices::GetNearestLdrAnchorLoc(element, leader, point, requestedLocation);
    // Location 0 means that none was found, and the leader then keeps the one it has.
    if (!location) return;
    leader->SetAnchorLocation(location);
    ZolDrwAnnotationServices::AlignGDTTextOnLeaderAnchor(annotation, location);
  }
};

/** The leader would have to slide far off: the annotation comes to it instead. Answers where the leader starts then. */
ZolMathPoint2D ComeNearer(const Frame& frame, const ZolMathLine2D& normal, ZolMathLine2D slide,
                          const ZolMathPoint2D& meeting)
{
  const ZolMathPoint2D picked = normal.GetOrigin();
  // Attaching comes first, so that the anchor read next belongs to the new location. This change
  // stays even if no nearer place is found below.
  frame.AttachNear(picked);
  const ZolMathPoint2D anchor = frame.GetAnchor();
  ZolMathPoint2D moved;
  if (!ZolLeaderGeometry::GetNearerAcross(normal, slide, anchor, frame.leader->GetPoint(1), moved))
    return meeting;
  // The slide is a copy. It is made to pass through the new anchor, and its crossing with the
  // normal gives the new start of the leader.
  slide.SetOrigin(moved);
  double onNormal, onSlide;
  Intersect(normal, slide, onNormal, onSlide);
  const ZolMathPoint2D start = normal.PointAt(onNormal);
  // The annotation moves by the way its anchor has to go: from anchor (10, 0) to moved (4, 0) it
  // shifts by (-6, 0).
  Shift(frame.annotation, moved - anchor);
  return IsSamePoint(frame.leader, start, picked) ? moved : start;  // else the leader would have no length
}

/** Lets the leader run from the picked point along the normal, as far as its start can slide. */
void RunAlong(const ZolMathLine2D& normal, const ZolMathLine2D& slide, const Frame& frame, int placementMode)
{
  const ZolMathPoint2D picked = normal.GetOrigin(), start = frame.leader->GetPoint(0);
  ZolMathPoint2D target = start;
  // Without a single crossing the angle stays 0, which leads into the branch for a leader along
  // its slide.
  double angle = 0, onNormal, onSlide;
  if (Intersect(normal, slide, onNormal, onSlide) == 1) {
    target = normal.PointAt(onNormal);
    // The anchor is chosen before the angle is measured, since the angle depends on it. Other
    // placement modes keep the present anchor.
    if (placementMode == 0) frame.AttachNear(target);
    // The angle decides what gives way. At 1.5 the whole annotation may move, at 20 it comes
    // nearer unless the placement mode is 2, and at 45 the crossing is used as it is.
    angle = ZolLeaderGeometry::GetAngleAt(target, picked, frame.GetAnchor());
  }
  if (angle <= 2.0) {
    // The leader would lie along its slide: the whole annotation moves instead, unless it is level with the pick.
    if (!IsSamePoint(frame.leader, target, picked) &&
        ZolLeaderGeometry::MeetAcross(normal, slide, slide.GetOrigin(), target)) {
      // Start and target differ by the way to go: from (0, 0) to (0, 5) the annotation moves up by
      // 5. Only then is the location nearest to the pick looked for.
      Shift(frame.annotation, target - start);
      frame.AttachNear(picked);
    }
    return;
  }
  if (angle <= 30.0 && placementMode != 2) target = ComeNearer(frame, normal, slide, target);
  // Without any deltas the crossing becomes an additional point of the leader. Otherwise placement
  // mode 2 carries the whole annotation along, and the other modes move just the start.
  if (!Deltas(frame.element).lengths.Size())
    frame.leader->AddPoint(1, target.GetX(), target.GetY());
  else if (placementMode == 2)
    Shift(frame.annotation, target - start);
  else
    frame.leader->SetPoint(0, target.GetX(), target.GetY());
}

}  // namespace

// Either keeps the leader perpendicular to the reference or lets it go freely to the picked point.
// The free branch answers E_FAIL too, although it has set the anchor and handled the link by then,
// so E_FAIL does not mean that nothing changed. Without a leader, the annotation itself can be
// oriented on the reference.
HRESULT ZolDrwAnnotationServices::ManageAssociativityHorVer(ZolIDrwAnnotation_var annotation,
                                                            ZolIDrwLeader_var leader, int modifiers,
                                                            ZolBaseUnknown_var reference, int horVer,
                                                            double x, double y, int placementMode,
                                                            double leaderValue, int anchorLocation)
{
  if (!annotation) return E_FAIL;
  // Control inverts the setting: horVer 1 with Control gives false, and horVer 0 with Control
  // gives true.
  const bool keepsDirection = modifiers & ZolMouseEvent::Control ? !horVer : horVer;
  if (!leader) return keepsDirection && reference ? OrientAnnotationOnRef(annotation, reference) : E_FAIL;
  const ZolIDrwEltWithLeader_var element = annotation;
  if (!element) return E_FAIL;

  // Point 0 is the start, 1 the free end, and breaks begin at 2. The points after a removed one
  // move up, so 2 is removed each time: with a count of 4, three removals leave points 0 and 1.
  for (int breaks = leader->GetNumberOfPoints(); breaks > 1; --breaks) leader->RemovePoint(2);
  // Has to be read before the calls below drop one kind of link and create the other.
  const ZolAssProjectingMode mode = GetProjectingMode(leader);
  ZolMathPoint2D picked(x, y);
  double pickedCoordinates[] = {x, y};
  if (!keepsDirection) {
    leader->SetAnchorLocation(anchorLocation);
    ManageAssocPosWithoutAssocOrient(leader, reference, pickedCoordinates, mode);
    const ZolIDftElementWithLeader_var holder = element;
    if (placementMode != 2 && holder) holder->SetLeaderValue(leader->GetNumber(), leaderValue);
    return E_FAIL;
  }

  const ZolMathLine2D slide = GetLineFromCurrentDelta(leader, element, annotation, placementMode);
  // Vertical remains in use when the reference yields no perpendicular.
  ZolMathDirection2D across(0, 1);
  // With nothing to point at, the leader leaves its slide at a right angle.
  if (!reference)
    across = slide.GetDirection().Turned90();
  else if (const std::unique_ptr<ZolMathVector2D> normal{
               GetPerpendicularFromFeatureAssoc(reference, picked, mode)})
    across.Set(*normal);
  // The start is settled first. The free end goes to the picked point in the next call, which also
  // makes the link from the final geometry.
  RunAlong(ZolMathLine2D(picked, across), slide, {annotation, element, leader, anchorLocation},
           placementMode);
  ManageAssocOrientWithoutAssocPos(leader, reference, pickedCoordinates, mode);
  return S_OK;
}

// Answers the line on which the start of the leader can slide. Its origin is the anchor moved by
// the current delta, and its direction is that of the delta, turned with the annotation.
ZolMathLine2D ZolDrwAnnotationServices::GetLineFromCurrentDelta(ZolIDrwLeader_var leader,
                                                                ZolIDrwEltWithLeader_var element,
                                                                ZolIDrwAnnotation_var annotation, int)
{
  ZolMathPoint2D origin = annotation ? annotation->GetPosition() : ZolMathPoint2D();
  if (!leader || !element) return ZolMathLine2D(origin, ZolMathVector2D(1, 0));

  // A balloon uses location 1, whatever the leader says.
  const int location = ZolIDftBalloon_var(annotation) ? 1 : leader->GetUsedAnchorLocation();
  ZolMathPoint2D anchor = origin;
  element->GetAnchorLocationPoint(anchor, location);
  double length = 0;
  ZolMathVector2D direction(1, 0);
  const Deltas deltas(element);
  // Locations count from 1. Outside the list the length stays 0 and the direction (1, 0), so the
  // line starts at the anchor itself.
  if (location >= 1 && location <= deltas.lengths.Size()) {
    length = deltas.lengths[location];
    const bool known = location <= deltas.directions.Size() && deltas.directions[location];
    // The default vector marks an unknown direction and is looked for again before the line is
    // returned.
    direction = known ? ZolMathVector2D(*deltas.directions[location]) : ZolMathVector2D();
  }

  const ZolIQozViewComponent_var component = annotation;
  ZOL_CHECK_HANDLER(component, return ZolMathLine2D());
  ZolIView_var view;
  component->GetView(view);
  ZOL_CHECK_HANDLER(view, return ZolMathLine2D());
  ZolIDftViewMakeUp_var makeUp;
  ZolDftModelToolbox::FindMakeup(view, makeUp);
  // These values hold for a view without a make-up.
  double scale = 1, viewAngle = 0;
  if (makeUp) {
    makeUp->GetScale(scale);
    makeUp->GetAngle(viewAngle);
  }

  if (const ZolIDrwAnnotationComponent_var box = annotation) {
    const double angle =
        ZolLeaderGeometry::GetAngleInView(box->GetAngle(), box->GetOrientationReference(), viewAngle);
    direction = ZolMathTransformation2D(angle, {0, 0}, ZolMathTransformation2D::Rotation) * direction;
  }
  // Deltas are divided by the scale of the view: a length of 10 at scale 2 moves the origin by 5.
  // With scale 0 the origin stays at the position of the annotation.
  if (scale != 0) origin = anchor + direction * (length / scale);
  if (direction == ZolMathVector2D()) {
    // An unknown direction follows the annotation's own angle, given in degrees: 90 becomes (0,
    // 1).
    const double angle = annotation->GetAngle() * ZolDegreeToRadian;
    direction.Set(std::cos(angle), std::sin(angle));
  }
  return ZolMathLine2D(origin, direction);
}

// Answers 0 without an element. Only locations that the element allows are compared with the
// point, and for a GDT the result is then adjusted using the requested location.
int ZolDrwAnnotationServices::GetNearestLdrAnchorLoc(ZolIDrwEltWithLeader_var element, ZolIDrwLeader_var,
                                                     ZolMathPoint2D& point, int requestedLocation)
{
  if (!element) return 0;
  ZolOwningList<ZolMathPoint2D> points;
  ZolRawCollint allowed;
  element->GetAnchorLocations(points, allowed);
  const int nearest = ZolLeaderGeometry::GetNearestLocation(points, allowed, point);
  if (!ZolIDftGDT_var(element)) return nearest;
  return ZolLeaderGeometry::GetLocationOnTolerance(nearest, points.Size(), requestedLocation);
}

void ZolDrwAnnotationServices::AlignGDTTextOnLeaderAnchor(const ZolIDrwAnnotation_var& annotation,
                                                          int anchorLocation)
{
  if (!ZolIDrwGDT_var(annotation)) return;
  const ZolIDrwTextProperties_var text = annotation;
  ZOL_ENSURE_HANDLER(text);
  // The text hangs on point 7 when the leader is at location 2 or 7, and on point 1 otherwise.
  text->SetAnchorPoint(anchorLocation == 2 || anchorLocation == 7 ? 7 : 1);
}

// Leaves the leader linked by position only. Without a reference nothing is touched and S_OK is
// returned; otherwise the orientation link is dropped before the free end moves.
HRESULT ZolDrwAnnotationServices::ManageAssocPosWithoutAssocOrient(ZolIDrwLeader* leader,
                                                                   ZolBaseUnknown* reference,
                                                                   double* const point,
                                                                   ZolAssProjectingMode mode)
{
  ZOL_CHECK_PTR(leader, return E_UNEXPECTED);
  if (!reference || reference->IsNull()) return S_OK;
  leader->SetAssociativeOrientation(nullptr);
  ZOL_CHECK_PTR(point, return E_UNEXPECTED);

  const bool moved = MoveFreeEnd(leader, point);
  ZolIDrwAssociativePosition_var link;
  leader->GetAssociativePosition(link);
  // A new link is created after the free end has its place. An existing one is updated only if
  // that end has really moved, and it then keeps its own reference and mode.
  if (!link) return leader->CreateAssociativePosition(reference, nullptr, mode);
  return moved ? link->Update() : S_OK;
}

// The counterpart for links by orientation: the position link is dropped, the free end moved, and
// the orientation created or updated. A missing reference again leaves both links alone.
HRESULT ZolDrwAnnotationServices::ManageAssocOrientWithoutAssocPos(ZolIDrwLeader* leader,
                                                                   ZolBaseUnknown* reference,
                                                                   double* const point,
                                                                   ZolAssProjectingMode mode)
{
  ZOL_CHECK_PTR(leader, return E_UNEXPECTED);
  if (!reference || reference->IsNull()) return S_OK;
  leader->SetAssociativePosition(nullptr);
  ZOL_CHECK_PTR(point, return E_UNEXPECTED);

  const bool moved = MoveFreeEnd(leader, point);
  ZolIDrwAssociativeOrientation_var link;
  leader->GetAssociativeOrientation(link);
  if (!link) return leader->CreateAssociativeOrientation(reference, mode);
  return moved ? link->Update() : S_OK;
}
