// Placing an annotation so that the last segments of its leaders lie well.
#include "ZolDrwAnnotationServices.h"
#include "ZolIDftComplexText.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolLeaderGeometry.h"
#include "ZolPathElement.h"
#include "ZolQelAnnotPositionMng.h"
#include "ZolQelAnnotPositionResult.h"
#include "ZolQelAssocInfosLeader.h"
#include "ZolQelLeaderPositionInfos.h"
#include "ZolQozTolerances.h"
#include "ZolViewerEvents.h"

/** An annotation on its way. */
struct ZolQelAnnotPositionMng::AnnotationMove {
  ZolIDrwAnnotationComponent_var annotation;
  ZolIDrwEltWithLeader_var carrier;
  ZolIDrwLeader_var first;
  int leaderCount;
  bool canSlide;  // its leaders slide along the frame

  // ReadMove accepts such an object for an annotation with a single leader, since with several it
  // would be unclear which one it belongs to.
  ZolBaseUnknown_var object;  // what its leader points at, while it has no link
  ZolAssProjectingMode mode;
  ZolQelSnapToolbox::SnapSetting setting;
  bool isShiftHeld, isControlHeld;

  // What the command allows.
  bool snapsOnReference, mayForce, turnsBody, maySlide;
  bool isForcing;  // the leader is to stand across its element

  // The annotation stands at start when the run begins, and cursor keeps the raw input. Snaps and
  // grid work on point alone; the annotation itself is then translated once, by point - start.
  ZolMathPoint2D start, cursor, point;
  std::optional<ZolMathVector2D> forced;  // the direction across the element
  bool slides = false;                    // the leader's start slides, and its free end stays
  bool isFixed = false;                   // two leaders have snapped in different directions

  // Clearing mayForce, as ReadMove does for a complex text on a datum target, rules out sliding as
  // well.
  bool MaySlide() const { return leaderCount == 1 && maySlide && canSlide && mayForce; }
  ZolMathLine2D GetDeltaLine() const
  {
    return ZolDrwAnnotationServices::GetLineFromCurrentDelta(first, carrier, annotation, 0);
  }

  // The first leader and the frame
  ZolMathPoint2D GetAnchor() const
  {
    ZolMathPoint2D anchor;
    carrier->GetAnchorLocationPoint(anchor, first->GetUsedAnchorLocation());
    return anchor;
  }
  // Changing the location also realigns the text, so an anchor point read before this call may be
  // out of date afterwards. Nothing changes if no location is found or the nearest one is already
  // in use.
  void AttachNear(ZolMathPoint2D point, int requestedLocation) const
  {
    const int location =
        ZolDrwAnnotationServices::GetNearestLdrAnchorLoc(carrier, first, point, requestedLocation);
    if (!location || location == first->GetUsedAnchorLocation()) return;
    first->SetAnchorLocation(location);
    ZolDrwAnnotationServices::AlignGDTTextOnLeaderAnchor(annotation, location);
  }
  void StartAt(const ZolMathPoint2D& point) const { first->SetPoint(0, point.GetX(), point.GetY()); }
  void Shift(const ZolMathVector2D& by) const { annotation->Translate(by.GetX(), by.GetY()); }
};

// The references of the leader's link take the place of the object; the object counts for a leader
// that has no link yet.
static bool PointsAtDatumTarget(const ZolIDrwLeader_var& leader, const ZolBaseUnknown_var& object)
{
  ZolIDrwAssociativePosition_var link;
  leader->GetAssociativePosition(link);
  ZolBaseUnknown_var element = object, second;
  if (link) link->GetReferences(element, second);
  return !!ZolIDftDatumTarget_var(element);
}

// Fills the move from the path, the options beside the leaf and the infos, and changes nothing in
// the drawing. Without options the behavior is 0, so there is neither snapping nor forcing,
// turning nor sliding.
HRESULT ZolQelAnnotPositionMng::ReadMove(const ZolQelAssocInfosAnnotWithLeaders& infos,
                                         AnnotationMove& move) const
{
  const ZolBaseUnknown_var leaf = _path->GetLeafElement();
  move.annotation = leaf;
  ZOL_CHECK_HANDLER(move.annotation, return E_UNEXPECTED);
  move.carrier = leaf;
  ZOL_CHECK_HANDLER(move.carrier, return E_UNEXPECTED);
  move.leaderCount = move.carrier->GetNumberOfLeaders();
  ZOL_CHECK_TRUE(move.leaderCount > 0, return E_UNEXPECTED);
  move.first = move.carrier->GetLeader(1);
  ZOL_CHECK_HANDLER(move.first, return E_UNEXPECTED);
  move.object = ZolTake(infos.GetAssociativeObject());
  ZOL_CHECK_TRUE(!move.object || move.leaderCount == 1, return E_UNEXPECTED);

  const auto options = _path->FindBrother<ZolQelAnnotWithLeadersPositionInfos>(leaf);
  const unsigned int behavior = options ? options->GetBehavior() : 0;
  move.snapsOnReference = behavior & ZolQelLeaderPositionInfos::SnapOnReference;
  move.mayForce = behavior & ZolQelLeaderPositionInfos::ForceSnapOnReference;
  move.turnsBody = behavior & ZolQelLeaderPositionInfos::TurnBody;
  move.maySlide = behavior & ZolQelLeaderPositionInfos::SlideStart;
  move.isForcing = options && options->IsForceSnapOnReferenceActivated();
  // SlideLeader works on the first leader alone, so a command that asks for sliding on an
  // annotation with several is refused.
  ZOL_CHECK_TRUE(!move.maySlide || move.leaderCount == 1, return E_UNEXPECTED);

  move.start = move.annotation->GetPosition();
  move.canSlide = move.carrier->DoLeadersSlide();
  move.cursor = move.point = infos.GetPoint();
  move.mode = infos.GetAssProjectingMode();
  move.isShiftHeld = infos.GetModifier() & ZolMouseEvent::Shift;
  move.isControlHeld = infos.GetModifier() & ZolMouseEvent::Control;
  move.setting = GetSnapSetting();

  if (move.mayForce && ZolIDftComplexText_var(leaf) && PointsAtDatumTarget(move.first, move.object))
    move.mayForce = false;
  return S_OK;
}

// The order matters: the defaults must exist before the body turns, because their angle is used
// for it; the snaps must be known before the grid, which may move the point just along a direction
// they leave free; and sliding comes last, because it reads the leader and its anchor after the
// annotation has moved.
HRESULT ZolQelAnnotPositionMng::PositionAnnotWithLeaders(const ZolQelAssocInfosAnnotWithLeaders& infos)
{
  ZOL_CHECK_PTR(_path, return E_UNEXPECTED);
  AnnotationMove move;
  if (const HRESULT result = ReadMove(infos, move); FAILED(result)) return result;
  _shift.Update(move.isShiftHeld);
  _control.Update(move.isControlHeld);
  // Control inverts what the command has set: it switches forcing on where it was off, and off
  // where it was on.
  if (move.mayForce && move.isControlHeld) move.isForcing = !move.isForcing;
  if (const HRESULT result = UpdateLeaderDefaults(move); FAILED(result)) return result;
  if (move.turnsBody)
    ZolDrwAnnotationServices::OrientAnnotationHV(move.annotation, infos.GetModifier(),
                                                 _leaderDefaults->angle);

  Snaps snaps;
  if (move.snapsOnReference) SnapLeaders(move, infos, snaps);
  DecideForcedSnap(move.isShiftHeld, snaps);
  // Set this late because UpdateLeaderDefaults reads the flag earlier in the same run to learn
  // whether the leader has to go back to its defaults.
  _control.isSettled = true;
  PutAnnotationOnGrid(move, snaps);
  move.Shift(move.point - move.start);
  KeepLeaderDirections(move);
  if (move.slides) SlideLeader(move, snaps);
  // Here the forcing comes from the option of the command and not from the key, so the result does
  // not report it as a forced snap.
  if (move.isForcing && !move.isControlHeld) snaps.isForced = false;
  _result = ZolTake(new ZolQelAnnotPositionLeaderResult(snaps.infos, snaps.isForced));
  return S_OK;
}

// The first run notes anchor location, leader value and angle. Later runs write location and value
// back if the start may slide and one of the keys is not settled, so that a change of mode begins
// from the original leader and not from what the last slide left. The angle is not written back
// here.
HRESULT ZolQelAnnotPositionMng::UpdateLeaderDefaults(const AnnotationMove& move)
{
  const bool isFirstRun = !_leaderDefaults;
  if (!isFirstRun && !(move.maySlide && (!_shift.isSettled || !_control.isSettled))) return S_OK;
  const ZolIDftElementWithLeader_var element = move.annotation;
  ZOL_CHECK_HANDLER(element, return E_UNEXPECTED);

  if (isFirstRun) {
    LeaderDefaults& defaults = _leaderDefaults.emplace();
    move.first->GetAnchorLocation(defaults.usedLocation, defaults.chosenLocation);
    element->GetLeaderValue(defaults.usedLocation, defaults.value);
    defaults.angle = move.annotation->GetAngle();
  } else {
    move.first->SetAnchorLocation(_leaderDefaults->chosenLocation);
    element->SetLeaderValue(_leaderDefaults->usedLocation, _leaderDefaults->value);
  }
  return S_OK;
}

// Describes the segment that reaches the annotation by its far point, the last break, or the free
// end if there is no break. With breaks the entry has no vector, since the segment does not touch
// the element. A leader that moves as a whole, or whose single segment has an associative
// orientation, gives nothing: moving the annotation leaves no choice for its direction.
std::optional<ZolQelAnnotPositionMng::Candidates::Entry> ZolQelAnnotPositionMng::GetLastSegment(
    const AnnotationMove& move, int number)
{
  const ZolIDrwLeader_var leader = move.carrier->GetLeader(number);
  ZOL_CHECK_HANDLER(leader, return {});
  unsigned char movesWhole = 0;
  leader->GetMoveType(movesWhole);
  if (movesWhole) return {};
  const int last = leader->GetNumberOfPoints();
  const ZolMathPoint2D base = leader->GetPoint(last);
  if (last > 1) return Candidates::Entry{base, {}, number, last};
  ZolIDrwAssociativeOrientation_var orientation;
  leader->GetAssociativeOrientation(orientation);
  if (orientation) return {};
  return Candidates::Entry{base, GetRefVector(leader, move.object, move.mode, base), number, last};
}

// The caller must have put the segment into the candidates first. A forced direction takes the
// place of the lines held from an earlier snap; those are taken over just for the leader whose
// number they carry, and one such line is enough to mark the snaps as forced.
void ZolQelAnnotPositionMng::HoldLines(AnnotationMove& move, const ZolQelAssocInfosAnnotWithLeaders& infos,
                                       Candidates& candidates, Snaps& snaps)
{
  const Candidates::Entry& segment = candidates.entries.front();
  std::vector<ZolMathLine2D>& lines = candidates.heldLines;
  if (move.canSlide && move.mayForce && move.isForcing && segment.vector) {
    move.forced = segment.vector;
    lines.emplace_back(segment.base, *segment.vector);
  } else {
    if (segment.leader == infos.GetSnapLeaderNum1()) candidates.Hold(infos.GetSnapLine1());
    if (segment.leader == infos.GetSnapLeaderNum2()) candidates.Hold(infos.GetSnapLine2());
    if (!lines.empty()) snaps.isForced = true;
  }
  // The second line is the one on which the start slides, so the leader is held both across its
  // element and to its anchor.
  if (move.MaySlide() && move.isForcing && move.forced) lines.push_back(move.GetDeltaLine());
}

// Handles the leaders in order, and each snap shifts the common point. A later leader therefore
// starts from a place that already satisfies the earlier ones, and may use just the freedom they
// leave.
void ZolQelAnnotPositionMng::SnapLeaders(AnnotationMove& move, const ZolQelAssocInfosAnnotWithLeaders& infos,
                                         Snaps& snaps) const
{
  const ZolMathVector2D horizontal = RetrieveHDirection(move.annotation);
  std::optional<ZolMathLine2D> snapped;  // of an earlier leader, and where that one started
  ZolMathPoint2D snappedStart;

  for (int i = 1; i <= move.leaderCount; ++i) {
    const std::optional<Candidates::Entry> segment = GetLastSegment(move, i);
    if (!segment) continue;
    Candidates candidates;
    candidates.entries.push_back(*segment);
    const std::vector<ZolMathLine2D>& lines = candidates.heldLines;
    HoldLines(move, infos, candidates, snaps);
    const ZolMathPoint2D start = move.carrier->GetLeader(i)->GetPoint(0);
    // The annotation moves as a whole, so the start of this leader runs on a parallel to the line
    // of the earlier one. If that line passes through (3, 4) and this leader starts 10 further to
    // the right, it has to stay on the line through (13, 4). Two held lines already fix a point,
    // so no third is added.
    if (lines.size() < 2 && snapped)
      candidates.heldLines.emplace_back(snapped->GetOrigin() + (start - snappedStart),
                                        snapped->GetDirection());

    // Where the leader would start if the annotation followed the cursor.
    const ZolMathPoint2D wanted = move.point - (move.start - start);
    // With the annotation at (10, 10), the leader's start at (12, 10) and the point at (20, 15),
    // the start is wanted at (22, 15). Whatever the snap adds to that is added to the annotation's
    // point too.
    ZolMathPoint2D reached = wanted;
    ZolQelSnapToolbox::SnapOnOrientationInfo found;
    const bool hasSnapped = SnapOnPrivilegedDirections(move.setting, candidates, &horizontal, nullptr,
                                                       nullptr, move.isFixed, reached, found) == S_OK;
    if (hasSnapped)
      snaps.Add(move.annotation, i, found.modes[1], segment->point, found.directions[1]);
    else if (move.isForcing && !lines.empty())
      snaps.Add(move.annotation, i, ZolQelAnnotPositionLeaderInfos::AlongReference, segment->point,
                lines.front().GetDirection());
    else
      snaps.Add(move.annotation, i, ZolQelAnnotPositionLeaderInfos::NoSnap, segment->point, {});

    // Decided before the continue below, because a forced direction makes the leader slide even if
    // nothing has snapped.
    if (move.MaySlide()) move.slides = (move.isForcing && move.forced) || (move.isShiftHeld && hasSnapped);
    if (!hasSnapped) continue;
    move.point += reached - wanted;
    snapped.emplace(found.points[1], found.directions[1]);
    snappedStart = start;
    int index;
    // From here on the point has no freedom left: the following leaders are tried with it fixed,
    // and the grid step is skipped.
    if (!CanMove(snaps, index)) move.isFixed = true;
  }
}

// Without a free direction to respect, the grid starts again from the raw cursor. The same holds
// for a sliding leader, whose start is adapted afterwards. Otherwise the point may move just along
// the snapped direction. Shift inverts the grid setting, unless it is a forced snap that is being
// kept.
void ZolQelAnnotPositionMng::PutAnnotationOnGrid(AnnotationMove& move, const Snaps& snaps) const
{
  int index;
  if (move.isFixed || !CanMove(snaps, index)) return;
  const unsigned char invert = move.isShiftHeld && !snaps.isForced;
  if (index < 1 || move.slides) {
    move.point = move.cursor;
    ZolQelSnapToolbox::SnapOnGridIfNeeded(move.point, move.setting, invert, _path);
  } else {
    const ZolMathLine2D line(move.point, snaps.vectors[index]);
    ZolQelSnapToolbox::SnapOnGridAlongLineIfNeeded(move.point, line, move.setting, invert, _path);
  }
}

// Must follow the translation, since the associative orientations have to be worked out from the
// new position.
void ZolQelAnnotPositionMng::KeepLeaderDirections(const AnnotationMove& move)
{
  for (int i = 1; i <= move.leaderCount; ++i) {
    const ZolIDrwLeader_var leader = move.carrier->GetLeader(i);
    ZolIDrwAssociativeOrientation_var orientation;
    if (leader) leader->GetAssociativeOrientation(orientation);
    if (orientation) orientation->Update();
  }
}

// Leaves the free end where it is and looks for a start on the slide from which the leader has the
// wanted direction. The angle at the meeting point decides whether the start goes there, the
// annotation comes nearer, or the annotation moves as a whole. A snapped direction goes before the
// forced one.
void ZolQelAnnotPositionMng::SlideLeader(const AnnotationMove& move, const Snaps& snaps) const
{
  const ZolMathVector2D* const snapped = FindFreeDirection(snaps);
  if (!snapped && !move.forced) return;
  const ZolMathPoint2D end = move.first->GetPoint(1);
  const ZolMathLine2D line(end, snapped ? *snapped : *move.forced), delta = move.GetDeltaLine();
  const double tolerance = ZolQozTolerances(move.annotation).GetTolerance(ZolQozTolerances::Length);
  // The location from the defaults, not the current one, which an earlier run may have changed.
  const int wanted = _leaderDefaults->usedLocation;

  double t, u;
  if (Intersect(line, delta, t, u) == 1) {
    const ZolMathPoint2D meeting = line.PointAt(t);
    move.AttachNear(meeting, wanted);
    const ZolMathPoint2D anchor = move.GetAnchor();
    // It need not slide; or its end lies on the slide, and no way leads across.
    if (meeting.DistanceTo(anchor) <= tolerance || meeting.DistanceTo(end) <= tolerance)
      return move.StartAt(anchor);
    // Both sides of the angle have a length here, because a meeting point on the anchor or on the
    // end has returned above. At 90 the start simply goes to the meeting point; at 10 the
    // annotation moves nearer; at 1 or 179 the lines are taken as parallel and the last case below
    // applies.
    const double angle = ZolLeaderGeometry::GetAngleAt(meeting, end, anchor);
    if (angle > 30 && angle < 178) return move.StartAt(meeting);
    if (angle > 2 && angle <= 30) {
      // The slide would lead far off or past the leader's end: the annotation comes to the leader instead.
      move.AttachNear(end, wanted);
      const ZolMathPoint2D nearAnchor = move.GetAnchor();
      ZolMathPoint2D start = meeting;
      // Annotation and start move together: the shift brings the near anchor onto the new start,
      // and the leader then begins there.
      if (ZolLeaderGeometry::GetNearerAcross(line, delta, nearAnchor, end, start))
        move.Shift(start - nearAnchor);
      return move.StartAt(start);
    }
  }
  // The leader would lie along its slide: the whole annotation moves instead.
  ZolMathPoint2D place;
  if (ZolLeaderGeometry::MeetAcross(line, delta, delta.GetOrigin(), place))
    move.Shift(place - move.first->GetPoint(0));
  move.AttachNear(end, wanted);
}
