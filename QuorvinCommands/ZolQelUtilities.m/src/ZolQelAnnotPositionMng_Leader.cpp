// Placing one point of a leader. Its points are numbered from the free end, 1, to the last break; 0 is the start on the
// annotation.
#include "IDMCurve2D.h"
#include "IDMPoint2D.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolI2DGeometricOperators.h"
#include "ZolIDftArrow.h"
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
#include "ZolViewerEvents.h"

/** A point on its way. */
struct ZolQelAnnotPositionMng::LeaderMove {
  ZolIDrwLeader_var leader;
  ZolIDftArrow_var arrow;  // the leader again, when it is one
  ZolBaseUnknown_var parent;
  ZolIDrwAssociativePosition_var position;
  ZolIDrwAssociativeOrientation_var orientation;
  // The number of the moving point runs from 0 to last; PositionLeader rejects others before they
  // are used.
  int number, last;

  ZolBaseUnknown_var object;  // under the cursor
  ZolAssProjectingMode mode;
  // The constructor leaves this and isForcing unset. PositionLeader fills both, because they
  // depend on the manager and on the options beside the leader.
  ZolQelSnapToolbox::SnapSetting setting;
  bool isShiftHeld, isForcing;

  ZolMathPoint2D cursor, point;
  // Set by SnapLeaderPoint when point 0 moves, and needed again when that point goes to the grid.
  std::optional<ZolMathLine2D> delta;  // along which the start slides
  bool isCorner = false;               // the leader turns at a right angle there

  // The members are initialized in the order of their declaration, so point can be copied from
  // cursor. Links that the leader does not have stay null, and later steps test for that.
  LeaderMove(const ZolIDrwLeader_var& leader, const ZolQelAssocInfosLeader& infos)
      : leader(leader),
        arrow(leader),
        parent(leader->GetParent()),
        number(infos.GetNumMovablePoint()),
        last(leader->GetNumberOfPoints()),
        object(ZolTake(infos.GetAssociativeObject())),
        mode(infos.GetAssProjectingMode()),
        isShiftHeld(infos.GetModifier() & ZolMouseEvent::Shift),
        cursor(infos.GetPoint()),
        point(cursor)
  {
    leader->GetAssociativePosition(position);
    leader->GetAssociativeOrientation(orientation);
  }

  bool IsFreeEnd() const { return number == 1; }
  bool IsArrowEnd() const { return arrow && (number == 1 || number == last); }
  /** Towards the annotation. */
  int GetNext() const { return number == last ? 0 : number + 1; }

  ZolMathLine2D GetDeltaLine() const
  {
    return ZolDrwAnnotationServices::GetLineFromCurrentDelta(leader, parent, parent, 0);
  }
  /** What the end of an arrow is tied to. */
  ZolBaseUnknown_var GetArrowElement(bool atStart) const
  {
    ZolBaseUnknown_var element;
    arrow->GetEndElement(atStart, element);
    return element;
  }
  // The tie of the leader goes before the object under the cursor, which counts just when no tied
  // element is found.
  ZolBaseUnknown_var GetRelatedElement() const
  {
    ZolBaseUnknown_var element, second;
    if (arrow)
      element = GetArrowElement(IsFreeEnd());
    else if (position && FAILED(position->GetReferences(element, second)))
      position->GetElement(element);
    return element ? element : object;
  }
};

// Without a link there is no element and the answer is no.
static bool LiesOnPoint(const ZolIDrwAssociativePosition_var& position)
{
  ZolBaseUnknown_var element, second;
  if (position) position->GetReferences(element, second);
  return !!IDMPoint2D_var(element);
}

// Works on a LeaderMove first and writes the point at the end, so a failed check normally leaves
// it in place. The result is published after the point has been written.
HRESULT ZolQelAnnotPositionMng::PositionLeader(const ZolQelAssocInfosLeader& infos)
{
  ZOL_CHECK_PTR(_path, return E_UNEXPECTED);
  const ZolIDrwLeader_var leader = _path->GetLeafElement();
  ZOL_CHECK_HANDLER(leader, return E_UNEXPECTED);
  LeaderMove move(leader, infos);
  ZOL_CHECK_TRUE(move.number >= 0 && move.number <= move.last, return E_UNEXPECTED);

  const ZolVar<ZolQelLeaderPositionInfos> options = _path->FindBrother<ZolQelLeaderPositionInfos>(leader);
  const unsigned int behavior = options ? options->GetBehavior() : 0;
  _shift.Update(move.isShiftHeld);
  move.isForcing = behavior & ZolQelLeaderPositionInfos::ForceSnapOnReference &&
                   infos.GetModifier() & ZolMouseEvent::Control;
  move.setting = GetSnapSetting();

  Snaps snaps;
  // S_FALSE from SnapLeaderPoint means that the point is not to move. The run then ends
  // successfully, writes nothing and leaves no result.
  if (behavior & ZolQelLeaderPositionInfos::SnapOnReference)
    if (const HRESULT result = SnapLeaderPoint(move, infos, snaps); result != S_OK)
      return FAILED(result) ? result : S_OK;
  DecideForcedSnap(move.isShiftHeld, snaps);
  // A corner was chosen from a few exact places, and the grid would pull it off the right angle.
  if (!move.isCorner) PutLeaderPointOnGrid(move, snaps);
  if (const HRESULT result = WriteLeaderPoint(move); FAILED(result)) return result;
  _result = ZolTake(new ZolQelAnnotPositionLeaderResult(snaps.infos, snaps.isForced));
  return S_OK;
}

// Moves the start instead of the free end, so that the leader stands across its element. With the
// end at (5, 10), the direction (0, 1) and a slide along y = 0, the start goes to (5, 0). The
// point is put back from the cursor to the end. Nothing is changed if the leaders do not slide, no
// direction is known or the lines do not meet in one point.
std::optional<ZolMathLine2D> ZolQelAnnotPositionMng::SlideStartAcross(LeaderMove& move)
{
  const ZolIDrwEltWithLeader_var carrier = move.parent;
  if (!carrier || !carrier->DoLeadersSlide()) return {};
  const ZolMathPoint2D end = move.leader->GetPoint(1);
  const auto across = GetRefVector(move.leader, move.object, move.mode, end);
  if (!across) return {};
  const ZolMathLine2D line(end, *across);
  double t, u;
  if (Intersect(line, move.GetDeltaLine(), t, u) != 1) return {};
  const ZolMathPoint2D start = line.PointAt(t);
  move.leader->SetPoint(0, start.GetX(), start.GetY());
  move.point = end;
  return line;
}

// Hands on the line of the candidate gathered last, if it has a vector, so CollectCandidates has
// to run first and its order of entries counts.
HRESULT ZolQelAnnotPositionMng::TurnAtRightAngle(LeaderMove& move, const Candidates& candidates,
                                                 const ZolMathVector2D& horizontal)
{
  std::optional<ZolMathLine2D> line;
  if (!candidates.entries.empty() && candidates.entries.back().vector)
    line.emplace(candidates.entries.back().base, *candidates.entries.back().vector);
  const HRESULT result = ForceLeaderPointOnPrivilegedDirections(
      move.leader, move.number, line ? &*line : nullptr, horizontal, move.point);
  move.isCorner = SUCCEEDED(result);
  return result;
}

// Gathers what the point may align with and lets the snap choose. Held lines come first: the one
// the leader has just been slid onto, or else those of an earlier snap that the infos bring along.
HRESULT ZolQelAnnotPositionMng::SnapLeaderPoint(LeaderMove& move, const ZolQelAssocInfosLeader& infos,
                                                Snaps& snaps) const
{
  // An end with an associative orientation, or one that lies on a point, has no freedom, so it is
  // not moved.
  if (move.IsFreeEnd() && (move.orientation || LiesOnPoint(move.position))) return S_FALSE;

  Candidates candidates;
  std::vector<ZolMathLine2D>& lines = candidates.heldLines;
  if (move.IsFreeEnd() && move.isForcing)
    if (const auto line = SlideStartAcross(move)) lines.push_back(*line);
  if (lines.empty()) {
    candidates.Hold(infos.GetSnapLine1());
    candidates.Hold(infos.GetSnapLine2());
    snaps.isForced = !lines.empty();
  }
  CollectCandidates(move, candidates);

  IDMCurve2D_var curve;
  ZolI2DGeometricOperators_var operators;
  bool offersHorizontal = true;
  if (move.IsFreeEnd() || move.IsArrowEnd())
    if (ZolBaseUnknown_var element = move.GetRelatedElement()) {
      ZolDrwAnnotationServices::GetCurveFromFeatureAssoc(element, curve);
      operators = _path->FindElement(ZolI2DGeometricOperators::ClassId());
      // If the end belongs to an element that has no curve, the horizontal is not offered. Without
      // such an element it stays available.
      offersHorizontal = !!curve;
    }
  // What lies on a curve, or slides along a line of its own, meets one more line and no second one.
  if ((curve || move.number == 0) && lines.size() > 1) lines.erase(lines.begin() + 1, lines.end());

  if (move.number == 0) {
    ZOL_CHECK_HANDLER(ZolIDrwAnnotationComponent_var(move.parent), return E_UNEXPECTED);
    move.delta = move.GetDeltaLine();
    lines.push_back(*move.delta);
  }
  const ZolMathVector2D horizontal = RetrieveHDirection(move.leader);
  // Points 0 and 1 have no segment on both sides, so a corner is possible from 2 on. It has to be
  // found before the snap, which is then told that the point is fixed.
  if (move.isForcing && move.number >= 2)
    if (const HRESULT result = TurnAtRightAngle(move, candidates, horizontal); FAILED(result)) return result;

  ZolQelSnapToolbox::SnapOnOrientationInfo found;
  if (SnapOnPrivilegedDirections(move.setting, candidates, offersHorizontal ? &horizontal : nullptr, curve,
                                 operators, move.isCorner, move.point, found) == S_OK)
    AddSnaps(move, candidates, found, snaps);
  else if (move.isForcing && move.IsFreeEnd() && !lines.empty())
    snaps.Add(move.parent, 1, ZolQelAnnotPositionLeaderInfos::AlongReference, 1,
              lines.front().GetDirection());
  return S_OK;
}

void ZolQelAnnotPositionMng::AddSnaps(const LeaderMove& move, const Candidates& candidates,
                                      const ZolQelSnapToolbox::SnapOnOrientationInfo& found, Snaps& snaps)
{
  // The lists found by the snap count from 1 and run parallel to the entries, which count from 0.
  // Leader 0 in an entry stands for the moving leader itself; other numbers refer to the parent
  // when the start moves, and to the leader that carries the branches when another point does.
  for (int i = 1; i <= found.modes.Size(); ++i) {
    const Candidates::Entry& entry = candidates.entries[i - 1];
    const bool isSibling = move.number == 0 && entry.leader != 0;
    snaps.Add(isSibling ? move.parent : ZolBaseUnknown_var(move.leader), entry.leader, found.modes[i],
              entry.point, found.directions[i]);
  }
}

// Gathers the neighbours of the point in a fixed order: next, previous, then the leaders that
// start at the same place. A vector is given where the neighbour is an end on an element, so that
// the segment can stand across it. With three points, moving 2 gives 3 and then 1, and moving 0
// gives 3 alone before the siblings.
void ZolQelAnnotPositionMng::CollectCandidates(const LeaderMove& move, Candidates& candidates)
{
  const auto getAcross = [&](const ZolIDrwLeader_var& leader, const ZolMathPoint2D& point) {
    return GetRefVector(leader, move.object, move.mode, point);
  };

  // The start has no next point, and neither has the last point of an arrow, which is an end of
  // its own.
  if (move.number != 0 && !(move.arrow && move.number == move.last)) {
    const ZolMathPoint2D next = move.leader->GetPoint(move.GetNext());
    std::optional<ZolMathVector2D> across;
    if (!move.arrow || move.GetNext() != move.last)
      across = getAcross(move.leader, next);
    else if (const ZolBaseUnknown_var element = move.GetArrowElement(false))
      across = GetPerpendicular(element, next, ZolAssOnElement);
    candidates.entries.push_back({next, across, 0, move.number});
  }

  const int previous = move.number ? move.number - 1 : move.last;
  // If the first segment has an associative orientation, its direction is settled and point 1 is
  // no candidate.
  if (!move.IsFreeEnd() && !(previous == 1 && move.orientation)) {
    const ZolMathPoint2D point = move.leader->GetPoint(previous);
    candidates.entries.push_back(
        {point, previous == 1 ? getAcross(move.leader, point) : std::nullopt, 0, previous});
  }

  // Other leaders that start at the same place.
  const ZolIDrwEltWithLeader_var carrier = move.number ? ZolBaseUnknown_var(move.leader) : move.parent;
  ZOL_ENSURE_HANDLER(carrier);
  const int place = move.number ? move.number : move.leader->GetUsedAnchorLocation();
  for (int i = 1; i <= carrier->GetNumberOfLeaders(); ++i) {
    const ZolIDrwLeader_var sibling = carrier->GetLeader(i);
    ZOL_CHECK_HANDLER(sibling, continue);
    if (sibling == move.leader || sibling->GetUsedAnchorLocation() != place) continue;
    const int last = sibling->GetNumberOfPoints();
    const ZolMathPoint2D point = sibling->GetPoint(last);
    std::optional<ZolMathVector2D> across;
    // A sibling with breaks ends its last segment at a break and needs no direction across. One
    // with a single segment needs it, unless an orientation already fixes that segment.
    if (last == 1) {
      ZolIDrwAssociativeOrientation_var orientation;
      sibling->GetAssociativeOrientation(orientation);
      if (orientation) continue;
      across = getAcross(sibling, point);
    }
    candidates.entries.push_back({point, across, i, last});
  }
}

// Collects the places where the two segments at the point can form a corner and moves the point to
// the closest. An associative orientation of the first segment affects point 2 alone; there its
// direction replaces the free choice of corners. S_FALSE means that no closest corner was found.
HRESULT ZolQelAnnotPositionMng::ForceLeaderPointOnPrivilegedDirections(const ZolIDrwLeader_var& leader,
                                                                       int number, const ZolMathLine2D* line,
                                                                       const ZolMathVector2D& horizontal,
                                                                       ZolMathPoint2D& point)
{
  ZOL_CHECK_HANDLER(leader, return E_UNEXPECTED);
  const int last = leader->GetNumberOfPoints();
  ZOL_CHECK_TRUE(number >= 2 && number <= last, return E_UNEXPECTED);
  const ZolMathPoint2D previous = leader->GetPoint(number - 1),
                       next = leader->GetPoint(number == last ? 0 : number + 1);

  ZolListValZolMathPoint2D corners;
  if (line)
    corners = ZolLeaderGeometry::GetCornersAlong(line->GetOrigin(), line->GetDirection(), next, horizontal);
  ZolIDrwAssociativeOrientation_var orientation;
  if (number == 2) leader->GetAssociativeOrientation(orientation);
  if (orientation) {
    ZolOwningList<ZolMathPoint2D> points;
    ZolOwningList<ZolMathDirection2D> directions;
    orientation->GetDirections(points, directions);
    if (directions.Size() && directions[1])
      corners.Append(ZolLeaderGeometry::GetCornersAlong(previous, *directions[1], next, horizontal));
  } else {
    corners.Append(ZolLeaderGeometry::GetCorners(previous, next, horizontal));
  }

  ZolListPtrZolMathPoint2D candidates;
  // The pointers refer to the elements of corners, so that list must not change any more from here
  // on.
  for (ZolMathPoint2D& corner : corners) candidates.Append(&corner);
  return SUCCEEDED(ZolDrwAnnotationServices::GetClosestPoint(point, candidates)) ? S_OK : S_FALSE;
}

void ZolQelAnnotPositionMng::PutLeaderPointOnGrid(LeaderMove& move, const Snaps& snaps) const
{
  // A point on an element stays there.
  if (move.object ||
      (move.arrow ? !!move.GetArrowElement(move.IsFreeEnd()) : move.IsFreeEnd() && move.position))
    return;

  int index;
  if (!CanMove(snaps, index)) return;
  const unsigned char invert = move.isShiftHeld && !snaps.isForced;
  // No direction has to be kept, so the grid starts from the raw cursor.
  if (index < 1) {
    move.point = move.cursor;
    ZolQelSnapToolbox::SnapOnGridIfNeeded(move.point, move.setting, invert, _path);
    return;
  }
  const ZolMathLine2D line(move.point, snaps.vectors[index]);
  if (move.number) {
    ZolQelSnapToolbox::SnapOnGridAlongLineIfNeeded(move.point, line, move.setting, invert, _path);
    return;
  }
  double t, u;
  // An index from 1 on comes from SnapLeaderPoint, which has set delta for point 0. The start has
  // to stay on its slide, so it goes where this meets the snapped line and not to the grid: a
  // vertical line at x = 5 and a slide along y = 0 give (5, 0).
  ZOL_ENSURE_TRUE(move.delta && Intersect(line, *move.delta, t, u) == 1);
  move.point = line.PointAt(t);
}

// Tries the ties before the plain point. The end of an arrow goes through its extremity if that
// has a position, other arrow points through the arrow, and a tied free end through its link.
HRESULT ZolQelAnnotPositionMng::WriteLeaderPoint(const LeaderMove& move)
{
  if (move.IsArrowEnd()) {
    const ZolIDftArrowModel_var model = move.arrow;
    ZOL_CHECK_HANDLER(model, return E_UNEXPECTED);
    ZolBaseUnknown_var extremity;
    model->GetExtremity(move.IsFreeEnd(), extremity);
    if (const ZolIDrwAssociativePosition_var tie = extremity) {
      tie->SetPosition(move.point);
      return S_OK;
    }
  }
  if (move.arrow) {
    move.arrow->SetPoint(move.number, move.point.GetX(), move.point.GetY());
    return S_OK;
  }
  // A tied end comes to lie on its element.
  if (move.IsFreeEnd() && move.position && SUCCEEDED(move.position->SetPosition(move.point))) return S_OK;
  move.leader->SetPoint(move.number, move.point.GetX(), move.point.GetY());
  // Updated after the point, because the orientation has to act on the new shape of the leader.
  if (move.orientation) move.orientation->Update();
  return S_OK;
}
