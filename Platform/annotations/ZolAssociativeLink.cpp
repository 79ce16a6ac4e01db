/*
 * Ties annotations and leader ends to the elements they refer to. A position link records where
 * its follower lies, as a place on an annotation's line, on a curve or at a hot point, mostly with
 * an offset, and its update finds that place again and moves the follower there. An orientation
 * link records the turn against the element, and its update turns the follower or shifts its end
 * along the element. Recording has to come before updating, as an update works from what was
 * recorded last. ZolMoveFollowers runs the updates for an element that has moved, and
 * ZolTransformTogether delays them until a whole group has been transformed and its links recorded
 * anew.
 */
#include "ZolAssociativeLink.h"

#include "IDMCurve2D.h"
#include "IDMPoint2D.h"
#include "ZolAnnotationObject.h"
#include "ZolAnnotationVisu.h"
#include "ZolI2DDitto.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwOrientable.h"
#include "ZolJournal.h"
#include "ZolLeaderObject.h"
#include "ZolStandIn.h"

ZOL_REGISTER(ZolAssociativeLink, Implementation, ZolFeatureObject, "ZolNull");
ZOL_REGISTER(ZolAssociativePosition, Implementation, ZolAssociativeLink, "ZolNull");
ZOL_TIE(ZolIDrwAssociativePosition, ZolAssociativePosition);
ZOL_REGISTER(ZolAssociativeOrientation, Implementation, ZolAssociativeLink, "ZolNull");
ZOL_TIE(ZolIDrwAssociativeOrientation, ZolAssociativeOrientation);

ZolAssociativeLink::ZolAssociativeLink(const ZolString& typeName, ZolBaseUnknown* element,
                                       ZolAssProjectingMode mode)
    : ZolFeatureObject(typeName), _mode(mode)
{
  Refer(_element, element);
}

// Null if the parent is no follower, which is why most callers check it first.
ZolFollower* ZolAssociativeLink::GetFollower() const { return dynamic_cast<ZolFollower*>(GetParent()); }

/** Whether a stand-in hangs on something by itself. */
static bool IsTiedAlone(const ZolFeatureObject& standIn)
{
  for (int i = 1; const auto* const link = standIn.FindChild<ZolAssociativeLink>(i); ++i)
    if (!link->GetOriginal()) return true;
  return false;
}

void ZolAssociativeLink::OnPlaced()
{
  if (GetOriginal()) return;
  if (ZolFollower* const follower = GetFollower()) follower->KeepPlace();
  for (ZolFeatureObject* const standIn : GetParent()->GetStandIns())
    if (!IsTiedAlone(*standIn)) ZolAddStandIn(*standIn, *this);
}

void ZolAssociativeLink::Refer(ZolBaseUnknown_WR& reference, ZolBaseUnknown* element)
{
  // The former element is released before the new one is registered, so that ZolMoveFollowers,
  // which goes through the link sources of an element, finds this link at its present element. An
  // element that is no ZolFeatureObject is stored but not registered.
  const ZolBaseUnknown_var former = reference.Get();
  if (auto* feature = ZolSysDynamicCast<ZolFeatureObject>(former)) RemoveLinkTo(feature);
  Assign(reference, element);
  if (auto* feature = ZolSysDynamicCast<ZolFeatureObject>(element)) AddLinkTo(feature);
}

/** A triangle at the end of a leader stands on the element, and without it in the line of the leader. False without a
 * triangle. */
static bool DrawTriangleAgain(ZolFeatureObject* follower)
{
  auto* const leader = dynamic_cast<ZolLeaderObject*>(follower);
  if (!leader || leader->IsDeleted() || !leader->EndsInTriangle()) return false;
  ZolDrawAgain(leader);
  return true;
}

void ZolAssociativeLink::OnTargetDeleted(ZolFeatureObject* target)
{
  ZolFeatureObject::OnTargetDeleted(target);
  // The second reference of a position comes through here too when it is deleted; the link ends
  // just with its main element.
  if (_element.Get() != target) return;
  Delete();
  DrawTriangleAgain(GetParent());
}

void ZolAssociativeLink::OnTargetUpdated()
{
  // It has to hear of an undo, too.
  if (DrawTriangleAgain(GetParent())) ZolJournal::ChangeEvenLocked([this] { Touch(); });
}

void ZolAssociativeLink::OnRestored()
{
  // With the link back, a triangle at the leader's end stands on the element again and has to be
  // drawn there.
  ZolFeatureObject::OnRestored();
  DrawTriangleAgain(GetParent());
}

void ZolAssociativeLink::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  if (_element.Get() == former) _element = target;
  ZolFeatureObject::OnTargetReplaced(former, target);
}

// ---- position

ZolAssociativePosition::ZolAssociativePosition(ZolBaseUnknown* element, ZolBaseUnknown* second,
                                               ZolAssProjectingMode mode, int end)
    : ZolAssociativeLink("DrwAssociativePosition", element, mode), _end(end)
{
  Refer(_second, second);
}

HRESULT ZolAssociativePosition::GetReferences(ZolBaseUnknown_var& first, ZolBaseUnknown_var& second)
{
  first = _element.Get();
  second = _second.Get();
  return S_OK;
}

HRESULT ZolAssociativePosition::SetSecondReference(ZolBaseUnknown* element)
{
  Refer(_second, element);
  return S_OK;
}

HRESULT ZolAssociativePosition::SetElement(ZolBaseUnknown* element, const ZolMathPoint2D& point)
{
  ZOL_CHECK_TRUE(element && !element->IsNull(), return E_INVALIDARG);
  ZolFollower* const follower = GetFollower();
  if (follower && !follower->CanFollow(element)) return E_FAIL;
  // The new element is set before the position, because recording looks for the place on _element.
  // If that fails, the former element is put back and registered again.
  const ZolBaseUnknown_var former = _element.Get();
  Refer(_element, element);
  const HRESULT result = SetPosition(point);
  if (FAILED(result)) {
    Refer(_element, former);
  } else if (GetOriginal()) {
    // Placed by itself, the link no longer repeats its original. StandAlone comes first, since
    // OnPlaced returns at once while there is an original.
    StandAlone();
    OnPlaced();
  }
  return result;
}

HRESULT ZolAssociativePosition::SetLinkMode(int mode)
{
  ZOL_CHECK_TRUE(mode >= 0 && mode <= 2, return E_INVALIDARG);
  // The mode decides in FindOnCurve whether the place may slide along a curve, so the place is
  // recorded again from where the follower is now. The follower does not move.
  if (Assign(_linkMode, mode)) Record();
  return S_OK;
}

HRESULT ZolAssociativePosition::SetPosition(const ZolMathPoint2D& point, int)
{
  return Record(point) ? Update() : E_FAIL;
}

HRESULT ZolAssociativePosition::Update()
{
  ZolFollower* const follower = GetFollower();
  ZOL_CHECK_PTR(follower, return E_UNEXPECTED);
  ZolMathPoint2D place;
  ZolMathTransformation2D toFollower;
  // Locate answers in the coordinates of the view, but the follower is moved in its own, hence the
  // inverse placement. A non-zero result of Inverse counts as failure, and then the follower stays
  // where it is.
  if (!Locate(place) || GetPlacementInView().Inverse(toFollower)) return E_FAIL;
  follower->Follow(_end, toFollower * place);
  return S_OK;
}

void ZolAssociativePosition::Record()
{
  // Takes the follower's present point as the wanted one, so a follower moved by hand keeps its
  // new distance to the element.
  if (ZolFollower* const follower = GetFollower()) Record(follower->GetFollowingPoint(_end));
}

ZolMathTransformation2D ZolAssociativePosition::GetPlacementInView() const
{
  // What hangs there as in the detail has its element in that.
  return GetParent() && !GetOriginal() ? ZolGetPlacementInView(*GetParent()) : ZolMathTransformation2D();
}

bool ZolAssociativePosition::Record(const ZolMathPoint2D& point)
{
  // The kinds of place are tried from the most particular to the most general, and if none fits,
  // the former place stays. Locate tells them apart by onLine.line and then hotPoint, so a place
  // on a curve has to leave both at zero; a new kind needs a mark of its own there.
  const ZolMathPoint2D inView = GetPlacementInView() * point;
  Place place;
  if (!FindOnLine(inView, place) && !FindOnCurve(inView, place) && !FindAtHotPoint(inView, place))
    return false;
  Assign(_place, place);
  return true;
}

bool ZolAssociativePosition::FindOnLine(const ZolMathPoint2D& point, Place& place) const
{
  const ZolBaseUnknown_var element = _element.Get();
  auto* const annotation = ZolSysDynamicCast<ZolAnnotationObject>(element);
  if (annotation) place.onLine = annotation->FindPlaceOnLine(GetProjectingMode(), point);
  if (!place.onLine.line) return false;
  // This offset is kept in the directions of the view and added unturned by Locate, unlike the
  // offset from a hot point.
  if (!LiesOnElement()) place.offset = point - annotation->GetPointOnLine(place.onLine);
  return true;
}

/** The parameter nearest to a point between the ends of a curve, which is known beyond them. */
static bool ProjectBetweenEnds(const IDMCurve2D_var& curve, const ZolMathPoint2D& point, double& parameter)
{
  double first = 0, last = 0, start[2] = {}, end[2] = {};
  if (!curve || FAILED(curve->GetLimits(first, last)) ||
      FAILED(curve->ProjectPoint(1, point.Data(), parameter)))
    return false;
  // The limits may run either way, hence min and max.
  if (parameter >= std::min(first, last) && parameter <= std::max(first, last)) return true;
  if (FAILED(curve->Evaluate(1, first, start)) || FAILED(curve->Evaluate(1, last, end))) return false;
  // Beyond the ends the nearer end counts. On a line from (0, 0) to (10, 0) with limits 0 and 10,
  // the point (12, 3) projects to 12; it is about 12.4 from the start and 3.6 from the end, so the
  // parameter becomes 10.
  parameter = ZolMathPoint2D(start).DistanceTo(point) < ZolMathPoint2D(end).DistanceTo(point) ? first : last;
  return true;
}

bool ZolAssociativePosition::FindOnCurve(const ZolMathPoint2D& point, Place& place) const
{
  const ZolIDrwMarkupable_var element = _element.Get();
  const IDMCurve2D_var curve = element ? element->GetMarkupCurve() : nullptr;
  double first = 0, last = 0, parameter = 0, foot[2] = {};
  // A rigid link keeps its offset to a fixed point of the element, so it does not slide along a curve.
  const bool isRigid = _linkMode == 2 && !LiesOnElement();
  // What lies on the element is held between the ends of the curve; anything else may project
  // beyond them, which gives a share below 0 or above 1. Equal limits are refused, as the share
  // below divides by their difference.
  if (!curve || isRigid || FAILED(curve->GetLimits(first, last)) || last == first ||
      (LiesOnElement() ? !ProjectBetweenEnds(curve, point, parameter)
                       : FAILED(curve->ProjectPoint(1, point.Data(), parameter))) ||
      FAILED(curve->Evaluate(1, parameter, foot)))
    return false;
  // Kept as a share of the limits, so it survives a change of them: parameter 4 within 2 to 10
  // gives 0.25, and if the limits become 0 to 20, Locate evaluates the curve at 5.
  place.parameter = (parameter - first) / (last - first);
  if (!LiesOnElement()) place.offset = point - ZolMathPoint2D(foot);
  return true;
}

bool ZolAssociativePosition::FindAtHotPoint(const ZolMathPoint2D& point, Place& place) const
{
  const ZolIDrwMarkupable_var element = _element.Get();
  ZolListValZolMathPoint2D points;
  ZolMathTransformation2D toElement;
  if (!element || FAILED(element->GetMarkupPoints(points)) || !points.Size() ||
      element->GetMarkupPlacement().Inverse(toElement))
    return false;
  // The list counts from 1, which leaves 0 to mean "no hot point" in Locate. Of two points equally
  // near, the one with the lower number is taken.
  place.hotPoint = 1;
  for (int i = 2; i <= points.Size(); ++i)
    if (points[i].DistanceTo(point) < points[place.hotPoint].DistanceTo(point)) place.hotPoint = i;
  const bool isPoint = IDMPoint2D_var(element) != nullptr;
  // Stored in the element's own coordinates, so the offset turns with the element: (5, 0) recorded
  // on an unturned element becomes (0, 5) once that is turned by 90 degrees. What lies on a point
  // element gets no offset and so sits exactly on it.
  if (!isPoint || !LiesOnElement()) place.offset = toElement * (point - points[place.hotPoint]);
  return true;
}

bool ZolAssociativePosition::Locate(ZolMathPoint2D& place) const
{
  const ZolIDrwMarkupable_var element = _element.Get();
  if (!element) return false;
  if (_place.onLine.line) {
    place = ZolSysDynamicCast<ZolAnnotationObject>(element)->GetPointOnLine(_place.onLine) + _place.offset;
    return true;
  }
  // Neither a line nor a hot point was recorded, so the place is a share of the curve, taken
  // between the limits it has now.
  if (!_place.hotPoint) {
    const IDMCurve2D_var curve = element->GetMarkupCurve();
    double first = 0, last = 0, point[2] = {};
    if (!curve || FAILED(curve->GetLimits(first, last)) ||
        FAILED(curve->Evaluate(1, first + _place.parameter * (last - first), point)))
      return false;
    place = ZolMathPoint2D(point) + _place.offset;
    return true;
  }
  ZolListValZolMathPoint2D points;
  if (FAILED(element->GetMarkupPoints(points)) || !points.Size()) return false;
  // A frame with fewer hot points may have come since.
  place = points[std::min(_place.hotPoint, points.Size())] + element->GetMarkupPlacement() * _place.offset;
  return true;
}

void ZolAssociativePosition::OnTargetDeleted(ZolFeatureObject* target)
{
  // Losing the second reference just clears it. The link goes on unless the same target is its
  // main element as well, which the base checks.
  if (_second.Get() == target) Assign(_second, nullptr);
  ZolAssociativeLink::OnTargetDeleted(target);
}

void ZolAssociativePosition::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  if (_second.Get() == former) _second = target;
  ZolAssociativeLink::OnTargetReplaced(former, target);
}

// ---- orientation

ZolAssociativeOrientation::ZolAssociativeOrientation(ZolBaseUnknown* element, ZolAssProjectingMode mode)
    : ZolAssociativeLink("DrwAssociativeOrientation", element, mode)
{}

/** Of a line, which has no sense, in the view: what stands along it is read on the sheet. */
static double GetReadingAngle(const ZolBaseUnknown* element, const ZolMathDirection2D& along)
{
  const auto* const feature = dynamic_cast<const ZolFeatureObject*>(element ? element->GetImpl() : nullptr);
  const ZolViewMeasure sheet = feature ? ZolViewMeasure::Of(*feature) : ZolViewMeasure();
  return sheet.TurnToBeRead(std::atan2(along.GetY(), along.GetX()));
}

bool ZolAssociativeOrientation::GetElementAngle(double& angle) const
{
  ZolFollower* const follower = GetFollower();
  if (!follower) return false;
  // Both ways give an angle in radians. Without a recorded line the element itself is asked for
  // its direction; with one, the tangent of that line counts.
  const ZolMathPoint2D point = follower->GetFollowingPoint(0);
  if (!_line) return ZolGetElementAngle(_element.Get(), point, GetProjectingMode(), angle);
  const auto tangent = FindTangent(point);
  if (!tangent) return false;
  angle = GetReadingAngle(_element.Get(), tangent->GetDirection());
  return true;
}

std::optional<ZolMathLine2D> ZolAssociativeOrientation::FindTangent(const ZolMathPoint2D& point) const
{
  // The result begins at the foot of the point, so callers use its origin as a place and not just
  // its direction. On a curve the foot may lie beyond the ends; KeepOnElement brings it back.
  const ZolBaseUnknown_var element = _element.Get();
  auto* const annotation = ZolSysDynamicCast<ZolAnnotationObject>(element);
  if (annotation && _line) return annotation->GetTangent(_line, point);
  const IDMCurve2D_var curve = element;
  double parameter = 0, foot[2] = {}, tangent[2] = {}, norm = 0;
  if (!curve || FAILED(curve->ProjectPoint(1, point.Data(), parameter)) ||
      FAILED(curve->Evaluate(1, parameter, foot)) || FAILED(curve->GetTangent(1, parameter, tangent, norm)))
    return std::nullopt;
  return ZolMathLine2D(ZolMathPoint2D(foot), ZolMathVector2D(tangent));
}

void ZolAssociativeOrientation::Record()
{
  ZolFollower* const follower = GetFollower();
  if (!follower) return;
  const ZolMathPoint2D point = follower->GetFollowingPoint(0);
  const ZolBaseUnknown_var element = _element.Get();
  auto* const annotation = ZolSysDynamicCast<ZolAnnotationObject>(element);
  // The line comes first, because FindTangent, FindSide and GetElementAngle all read it below.
  Assign(_line, annotation ? annotation->FindPlaceOnLine(GetProjectingMode(), point).line : 0);
  const auto tangent = follower->LiesOnCurves() ? FindTangent(point) : std::nullopt;
  // Decides how Update works: an end within 1e-3 of the element is shifted along it, anything else
  // is turned about.
  Assign(_liesOnElement, tangent && tangent->GetOrigin().DistanceTo(point) < 1e-3);
  Assign(_side, FindSide());
  double angle = 0;
  // Without an angle the former turn stays. Otherwise a follower at 120 degrees on an element at
  // 30 degrees records a turn of 90 degrees.
  if (!GetElementAngle(angle)) return;
  // A leader that is yet to come out of its annotation will stand across the element.
  Assign(_turn, follower->HasDirection() ? follower->GetFollowingAngle() - angle : ZolPI / 2);
}

std::optional<double> ZolAssociativeOrientation::GetDeviation() const
{
  double angle = 0;
  // GetElementAngle fails without a follower, so from here on it can be used unchecked.
  if (!GetElementAngle(angle)) return std::nullopt;
  // The end of a leader keeps to a line, on the side where it is.
  const double period = GetFollower()->LiesOnCurves() ? ZolPI : 2 * ZolPI;
  // The remainder is the smallest deviation with its sign. At 190 degrees, with element and turn
  // at 0, a leader end deviates by 10 degrees, as half a turn is the same line, but a text by
  // -170.
  return std::remainder(GetFollower()->GetFollowingAngle() - angle - _turn, period);
}

int ZolAssociativeOrientation::FindSide() const
{
  // The sign tells on which side of the tangent the way out points: for the tangent (1, 0), a way
  // out of (0, 1) gives 1 and (0, -1) gives -1. It is 0 if there is no way out or no tangent.
  const ZolMathVector2D wayOut = GetFollower()->GetWayOut();
  const auto tangent = wayOut.Norm() > 0 ? FindTangent(GetFollower()->GetFollowingPoint(0)) : std::nullopt;
  return !tangent ? 0 : (tangent->GetDirection() ^ wayOut) > 0 ? 1 : -1;
}

HRESULT ZolAssociativeOrientation::Update()
{
  const std::optional<double> deviation = GetDeviation();
  if (!deviation) return E_FAIL;
  // An end on the element must not be turned away from it, so it is moved along the element until
  // the leader has its recorded turn again. If FindEnd finds nothing, the end stays and the call
  // still succeeds.
  if (!_liesOnElement)
    GetFollower()->FollowAngle(GetFollower()->GetFollowingAngle() - *deviation);
  else if (const auto end = FindEnd())
    GetFollower()->Follow(0, *end);
  // Found after the move, since moving can change the side. A side not known so far is taken over
  // from here, and one that is 0 never turns the follower over.
  const int side = FindSide();
  if (!_side) Assign(_side, side);
  if (side * _side < 0) GetFollower()->TurnOver();  // to be read it has turned round
  return S_OK;
}

std::optional<ZolMathPoint2D> ZolAssociativeOrientation::FindMeeting(const ZolMathPoint2D& pivot) const
{
  // Tells how far a place misses the goal: it is zero when the way from the pivot to the place
  // runs along the tangent turned by _turn. The sign shows to which side it misses.
  const auto getError = [&](const ZolMathLine2D& tangent) {
    const ZolMathVector2D along = tangent.GetDirection();
    return (along * std::cos(_turn) + along.Turned90() * std::sin(_turn)) ^ (tangent.GetOrigin() - pivot);
  };
  const auto walk = [this](const ZolMathLine2D& from, double way) {
    return FindTangent(from.GetOrigin() + from.GetDirection() * way);
  };
  constexpr int MostSteps = 20;
  constexpr double Probe = 1e-4, Near = 1e-9;
  // Newton's method, with the slope measured by a small probe along the tangent. For an element
  // along the x axis, a turn of 45 degrees and the pivot (3, 5), it starts at the foot (3, 0) with
  // error -3.54 and slope -0.71, steps by -5 and ends at (-2, 0), from where the line to the pivot
  // rises at 45 degrees.
  auto place = FindTangent(pivot);
  // On a line that is one step.
  for (int i = 0; i < MostSteps && place && std::abs(getError(*place)) > Near; ++i) {
    const auto probe = walk(*place, Probe);
    const double slope = probe ? (getError(*probe) - getError(*place)) / Probe : 0;
    // Moving along the element hardly changes the error, as with a turn near 0 on a line, so
    // dividing by the slope would throw the place far away.
    if (std::abs(slope) < 1e-6) return std::nullopt;
    place = walk(*place, -getError(*place) / slope);
  }
  // The steps may have run out before the error was small enough, so the last place is checked
  // once more.
  if (!place || std::abs(getError(*place)) > Near) return std::nullopt;
  return place->GetOrigin();
}

ZolMathPoint2D ZolAssociativeOrientation::KeepOnElement(const ZolMathPoint2D& point) const
{
  // FindMeeting may run past the ends of the element; this brings the point back to a place on it.
  // If no place is found, the point is returned unchanged.
  const ZolBaseUnknown_var element = _element.Get();
  if (auto* const annotation = ZolSysDynamicCast<ZolAnnotationObject>(element); annotation && _line) {
    const ZolPlaceOnLine place = annotation->FindPlaceOnLine(GetProjectingMode(), point);
    return place.line ? annotation->GetPointOnLine(place) : point;
  }
  const IDMCurve2D_var curve = element;
  double parameter = 0, foot[2] = {};
  const bool isFound =
      ProjectBetweenEnds(curve, point, parameter) && SUCCEEDED(curve->Evaluate(1, parameter, foot));
  return isFound ? ZolMathPoint2D(foot) : point;
}

std::optional<ZolMathPoint2D> ZolAssociativeOrientation::FindEnd() const
{
  // Where a leader starts depends on its end. By way of the middle each update finds the same place.
  ZolFollower& follower = *GetFollower();
  // The meeting from the middle gives a provisional end, which is needed to learn the pivot; the
  // second meeting, from that pivot, gives the real one. If either fails, the point of the element
  // nearest to the present end is taken.
  std::optional<ZolMathPoint2D> end = FindMeeting(follower.GetMiddle());
  if (end) end = FindMeeting(follower.GetPivot(KeepOnElement(*end)));
  if (!end)
    if (const auto nearest = FindTangent(follower.GetFollowingPoint(0))) end = nearest->GetOrigin();
  // Has to come last, because both the meeting and the nearest point may lie beyond the ends.
  if (end) end = KeepOnElement(*end);
  return end;
}

int ZolAssociativeOrientation::GetState()
{
  // Gives 0 if the follower is where an update would put it, and 1 if not or if the element has no
  // angle. An end on the element is judged by its distance from the place FindEnd gives, anything
  // else by its angle in radians.
  const std::optional<double> deviation = GetDeviation();
  if (!deviation) return 1;
  const auto end = _liesOnElement ? FindEnd() : std::nullopt;
  return end ? end->DistanceTo(GetFollower()->GetFollowingPoint(0)) > 1e-6 : std::abs(*deviation) > 1e-8;
}

HRESULT ZolAssociativeOrientation::GetDirections(ZolListPtrZolMathPoint2D& points,
                                                 ZolListPtrZolMathDirection2D& directions)
{
  double angle = 0;
  if (!GetElementAngle(angle)) return E_FAIL;
  const ZolMathDirection2D tangent(std::cos(angle), std::sin(angle));
  // For an element at 30 degrees these are 30 and 120 degrees, both from the follower's point. The
  // objects are created with new and left to the caller to delete, as ZolGetElementAngle does with
  // those it receives.
  for (const ZolMathDirection2D& direction : {tangent, tangent.Turned90()}) {
    points.Append(new ZolMathPoint2D(GetFollower()->GetFollowingPoint(0)));
    directions.Append(new ZolMathDirection2D(direction));
  }
  return S_OK;
}

bool ZolGetElementAngle(ZolBaseUnknown* element, const ZolMathPoint2D& at, ZolAssProjectingMode mode,
                        double& angle)
{
  const ZolIDrwOrientable_var orientable = element;
  if (!orientable) return false;
  ZolListPtrZolMathPoint2D points;
  ZolListPtrZolMathDirection2D directions;
  int count = 0;
  // The result is not looked at: an empty list of directions means failure.
  orientable->GetDirections(at, 0, points, directions, mode, count);
  if (directions.Size()) {
    const ZolMathDirection2D& direction = *directions[1];
    // The first direction counts. That of an annotation is taken as it is, while a plain line
    // could as well run the other way, so its angle is turned to be read.
    const bool hasSense = ZolIDrwAnnotation_var(element) != nullptr;
    angle = hasSense ? std::atan2(direction.GetY(), direction.GetX()) : GetReadingAngle(element, direction);
  }
  // The lists hold bare pointers, so the objects are deleted here, after the angle has been taken
  // from them. The entries themselves remain, so Size() below still tells whether there was a
  // direction.
  for (ZolMathPoint2D* point : points) delete point;
  for (ZolMathDirection2D* direction : directions) delete direction;
  return directions.Size() > 0;
}

ZolMathTransformation2D ZolGetPlacementInView(const ZolFeatureObject& element)
{
  // A leader lies beside what carries it.
  const ZolFeatureObject* beside = &element;
  while (dynamic_cast<const ZolLeaderObject*>(beside)) beside = beside->GetParent();
  // Just the ditto directly above counts. Without one, the default transformation is returned.
  const ZolI2DDitto_var ditto = beside ? beside->GetParent() : nullptr;
  double t[6];
  if (!ditto || FAILED(ditto->GetTransformation(t))) return {};
  return {t[0], t[1], t[2], t[3], t[4], t[5]};
}

/** What has moved while several elements are transformed together. */
static std::optional<std::vector<const ZolFeatureObject*>> s_moved;

void ZolMoveFollowers(const ZolFeatureObject& element)
{
  // During ZolTransformTogether the element is just noted, because its followers may be about to
  // be transformed themselves.
  if (s_moved) return s_moved->push_back(&element);
  // Directions last: a leader comes from its annotation, which may hang on the same element.
  for (const bool isDirection : {false, true})
    for (ZolFeatureObject* source : element.GetLinkSources()) {
      auto* const link = dynamic_cast<ZolAssociativeLink*>(source);
      // Deleted links can still be among the sources and must not move anything. The comparison
      // picks the positions in the first round and the orientations in the second.
      if (link && !link->IsDeleted() && !!dynamic_cast<ZolAssociativeOrientation*>(link) == isDirection)
        ZolJournal::ChangeEvenLocked([link] { link->DoUpdate(); });
    }
}

static void RecordLinks(ZolFeatureObject& element)
{
  // Goes down through all children, as the links of leaders lie deeper than those of the
  // annotation itself.
  if (auto* const link = dynamic_cast<ZolAssociativeLink*>(&element)) link->Record();
  for (int i = 1; i <= element.GetChildCount(); ++i) RecordLinks(*element.GetChild(i));
}

void ZolTransformTogether(const std::vector<ZolFeatureObject*>& elements,
                          const ZolMathTransformation2D& similarity)
{
  s_moved.emplace();
  for (ZolFeatureObject* const element : elements) element->Transform(similarity);
  // Ends the collecting before the followers are moved; otherwise ZolMoveFollowers below would
  // again just note the elements.
  const auto moved = std::exchange(s_moved, std::nullopt);
  // Must come before the followers are moved. If a text 10 beside its element is moved alone by 5,
  // its link now records 15 and does not pull it back; if both are moved, it records 10 again, and
  // the update changes nothing.
  for (ZolFeatureObject* const element : elements) RecordLinks(*element);
  for (const ZolFeatureObject* const element : *moved) ZolMoveFollowers(*element);
}

int IsLinkedWithAssocElt(ZolBaseUnknown* reference, ZolBaseUnknown* annotation, int)
{
  ZOL_CHECK_PTR(reference && annotation, return 0);
  // Each once: a drawing may hold links that run in a circle.
  std::vector<ZolBaseUnknown_var> followers;
  for (ZolIDrwAnnotation_var follower = annotation;
       follower && std::find(followers.begin(), followers.end(), follower) == followers.end();) {
    followers.push_back(follower);
    ZolIDrwAssociativePosition_var link;
    ZolBaseUnknown_var element;
    if (FAILED(follower->GetAssociativePosition(link)) || !link || FAILED(link->GetElement(element)))
      return 0;
    // Compared before going on, so the reference itself need not be an annotation. If a text hangs
    // on a second text and that on a line, asking for the line from the first text gives 1 in the
    // second round.
    if (element == reference) return 1;
    // Becomes null when the element is no annotation, which ends the search with 0. Second
    // references and orientations are not followed.
    follower = element;
  }
  return 0;
}
