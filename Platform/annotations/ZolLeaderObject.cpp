/*
 * Keeps a leader's own points, from the free end to the last break, and asks the carrier for point
 * 0 whenever it is needed. Edits change a copy of a field and hand it to Assign as a whole. A
 * leader is a carrier too, with its points as locations, so inserting or removing a point
 * renumbers the leaders on it. Links to elements are children that move the free end through
 * Follow and FollowAngle; a move from outside is recorded in them after the points are written.
 */
#include "ZolLeaderObject.h"

#include <cmath>
#include <tuple>

#include "ZolAnnotationBox.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwLeader.h"
#include "ZolIMove2D.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolPathFromView.h"
#include "ZolStandIn.h"

ZOL_COMPONENT("DrwLeader", "ZolLeaderObject");
ZOL_REGISTER(ZolLeaderObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIDrwLeader, ZolLeaderObject);
ZOL_TIE(ZolIDrwEltWithLeader, ZolLeaderObject);
ZOL_TIE(ZolIDftElementWithLeader, ZolLeaderObject);
ZOL_TIE(ZolIMove2D, ZolLeaderObject);
ZOL_TIE(ZolIQozBuildPathFromView, ZolLeaderObject);

// The list starts with one point and RemovePoint refuses to take the last one: front() and back()
// are used throughout without a test for an empty list.
ZolLeaderObject::ZolLeaderObject(const ZolMathPoint2D& end, int location, int symbol,
                                 const ZolString& typeName)
    : ZolFeatureObject(typeName), _points{end}, _location(location), _symbol(symbol)
{}

// ---- points

HRESULT ZolLeaderObject::GetPoint(int i, ZolMathPoint2D& point)
{
  ZOL_CHECK_TRUE(i >= 0 && i <= GetNumberOfPoints(), return E_INVALIDARG);
  ZolLeaderCarrier* const carrier = GetCarrier();
  if (i) {
    point = _points[i - 1];
  } else if (carrier) {
    // The last own point is the next one seen from the start, so it decides the location when none
    // is chosen.
    point = carrier->GetStart(GetUsedLocation(), _points.back());
  } else {
    // Without a carrier the start falls together with the last own point.
    point = _points.back();
  }
  return S_OK;
}

// Does not check i, which must lie between 1 and the number of points.
void ZolLeaderObject::WritePoint(int i, const ZolMathPoint2D& point)
{
  auto points = _points;
  points[i - 1] = point;
  Assign(_points, points);
}

HRESULT ZolLeaderObject::SetPoint(int i, double x, double y)
{
  ZOL_CHECK_TRUE(i >= 0 && i <= GetNumberOfPoints() && std::isfinite(x) && std::isfinite(y),
                 return E_INVALIDARG);
  const ZolMathPoint2D point(x, y);
  // Point 0 is the carrier's: it decides whether its start can slide, and by default refuses.
  if (!i) return GetCarrier() ? GetCarrier()->SetStart(GetUsedLocation(), point) : E_FAIL;
  WritePoint(i, point);
  if (i > 1) return S_OK;
  // The next update of a link must not undo the move.
  if (ZolAssociativePosition* const position = FindPosition(0)) position->Record(point);
  if (ZolAssociativeOrientation* const orientation = FindOrientation()) orientation->Record();
  return S_OK;
}

HRESULT ZolLeaderObject::GetPoints(ZolListPtrZolMathPoint2D& points)
{
  for (const ZolMathPoint2D& point : _points) points.Append(new ZolMathPoint2D(point));
  return S_OK;
}

HRESULT ZolLeaderObject::AddPoint(const int& i, const double& x, const double& y)
{
  ZOL_CHECK_TRUE(i >= 1 && i <= GetNumberOfPoints() && std::isfinite(x) && std::isfinite(y),
                 return E_INVALIDARG);
  auto points = _points;
  points.insert(points.begin() + i, {x, y});
  Assign(_points, points);
  // The new point comes after point i. With three points, AddPoint(1) makes the new one number 2,
  // and leaders at 2 and 3 go on to 3 and 4, where their points are now.
  MoveBranches(i + 1, 1);
  return S_OK;
}

HRESULT ZolLeaderObject::RemovePoint(int i)
{
  ZOL_CHECK_TRUE(i >= 1 && i <= GetNumberOfPoints(), return E_INVALIDARG);
  if (_points.size() == 1) return E_FAIL;
  auto points = _points;
  points.erase(points.begin() + i - 1);
  Assign(_points, points);
  // After RemovePoint(2) on three points, leaders at 3 go to 2. Those at 2 keep their number and
  // so start at the former point 3.
  MoveBranches(i + 1, -1);
  return S_OK;
}

void ZolLeaderObject::MoveBranches(int first, int step)
{
  // Leaders with location 0 are not touched, since `first` is at least 2; they find their nearest
  // point by themselves.
  for (int i = 1; ZolLeaderObject* const branch = FindLeader(i); ++i)
    if (branch->_location >= first) branch->SetAnchorLocation(branch->_location + step);
}

// Only the own points and the interruptions are moved. The start follows from the carrier.
HRESULT ZolLeaderObject::Move(const ZolMathTransformation2D& transformation)
{
  auto points = _points;
  for (ZolMathPoint2D& point : points) point = transformation * point;
  Assign(_points, points);
  auto interruptions = _interruptions;
  for (auto& [a, b] : interruptions) a = transformation * a, b = transformation * b;
  Assign(_interruptions, interruptions);
  // Recorded after the points are assigned, since the links take the new place of their end.
  for (int end : {0, 1})
    if (ZolAssociativePosition* const position = FindPosition(end)) position->Record(GetFollowingPoint(end));
  return S_OK;
}

void ZolLeaderObject::Transform(const ZolMathTransformation2D& similarity)
{
  Move(similarity);
  ZolFeatureObject::Transform(similarity);
}

// ---- in dittos

int ZolLeaderObject::GetFollowedPart(const void* field) const
{
  // The order gives each field its bit: points 1, interruptions 2, location 4, symbol 8, anchor
  // symbol 16. Fields are told apart by address, so the pointer must be to a member of this very
  // object; another field gives 0.
  const void* const parts[] = {&_points, &_interruptions, &_location, &_symbol, &_anchorSymbol};
  const auto found = std::ranges::find(parts, field);
  return found == std::end(parts) ? 0 : 1 << (found - parts);
}

void ZolLeaderObject::TakeParts(const ZolFeatureObject& original, int parts)
{
  const auto& other = static_cast<const ZolLeaderObject&>(original);
  // With parts 5, that is 1 + 4, the points and the location are taken over. The call is qualified
  // so that an override in a derived class cannot change the bits meant here.
  const auto take = [&](auto& field, const auto& present) {
    if (parts & ZolLeaderObject::GetFollowedPart(&field)) field = present;
  };
  take(_points, other._points);
  take(_interruptions, other._interruptions);
  take(_location, other._location);
  take(_symbol, other._symbol);
  take(_anchorSymbol, other._anchorSymbol);
}

void ZolLeaderObject::OnPlaced()
{
  if (!GetStandIns().empty()) return;  // it has only moved
  // The father is read without a test, so it must be set by now.
  for (ZolFeatureObject* standIn : ZolFeatureObject::GetParent()->GetStandIns())
    ZolAddStandIn(*standIn, *this);
}

// ---- its start

ZolBaseUnknown_var ZolLeaderObject::GetParent() { return ZolFeatureObject::GetParent(); }

int ZolLeaderObject::GetNumber()
{
  ZolLeaderCarrier* const carrier = GetCarrier();
  // Stays 0 without a carrier, and for a leader that the carrier does not count, such as an arrow.
  for (int i = 1; carrier && carrier->FindLeader(i); ++i)
    if (carrier->FindLeader(i) == this) return i;
  return 0;
}

int ZolLeaderObject::GetUsedLocation(const ZolMathPoint2D& next)
{
  ZolLeaderCarrier* const carrier = GetCarrier();
  if (!carrier) return 0;
  // A chosen location beyond the count, such as 5 on a carrier with 3, is passed over for the
  // nearest but kept in the field, so it holds again once the carrier has enough locations.
  return _location && _location <= carrier->GetLocationCount() ? _location
                                                               : carrier->GetNearestLocation(next);
}

HRESULT ZolLeaderObject::GetAnchorLocation(int& used, int& chosen)
{
  used = GetUsedLocation();
  chosen = _location;
  return S_OK;
}

HRESULT ZolLeaderObject::SetAnchorLocation(const int& location)
{
  ZOL_CHECK_TRUE(location >= 0, return E_INVALIDARG);
  Assign(_location, location);
  return S_OK;
}

// ---- interruptions

HRESULT ZolLeaderObject::AddInterruption(const ZolMathPoint2D& a, const ZolMathPoint2D& b)
{
  auto interruptions = _interruptions;
  interruptions.emplace_back(a, b);
  Assign(_interruptions, interruptions);
  return S_OK;
}

HRESULT ZolLeaderObject::GetInterruption(int i, ZolMathPoint2D& a, ZolMathPoint2D& b)
{
  ZOL_CHECK_TRUE(i >= 1 && i <= GetNumberOfInterruptions(), return E_INVALIDARG);
  std::tie(a, b) = _interruptions[i - 1];
  return S_OK;
}

HRESULT ZolLeaderObject::RemoveInterruptions(int i)
{
  // 0 removes all of them, and is valid for an empty list too; other numbers count from 1.
  ZOL_CHECK_TRUE(i >= 0 && i <= GetNumberOfInterruptions(), return E_INVALIDARG);
  auto interruptions = _interruptions;
  if (i)
    interruptions.erase(interruptions.begin() + i - 1);
  else
    interruptions.clear();
  Assign(_interruptions, interruptions);
  return S_OK;
}

// ---- links

ZolAssociativePosition* ZolLeaderObject::FindPosition(int end) const
{
  // Ends at the latest when the children of this type run out, with null as the result.
  for (int i = 1;; ++i) {
    auto* const position = FindChild<ZolAssociativePosition>(i);
    if (!position || position->GetEnd() == end) return position;
  }
}

ZolAssociativeOrientation* ZolLeaderObject::FindOrientation() const
{
  return FindChild<ZolAssociativeOrientation>();
}

HRESULT ZolLeaderObject::GetAssociativePosition(ZolIDrwAssociativePosition_var& link)
{
  link = FindPosition(0);
  return S_OK;
}

HRESULT ZolLeaderObject::GetAssociativeOrientation(ZolIDrwAssociativeOrientation_var& link)
{
  link = FindOrientation();
  return S_OK;
}

/** Only removes: a link belongs to the leader for which it was made. */
template <class Interface>
static HRESULT KeepOrRemove(const ZolVar<Interface>& wanted, ZolFeatureObject* present)
{
  // Handing back the present link changes nothing, and a different one is refused. Null deletes
  // the present link, and succeeds when there is none.
  if (wanted) {
    ZOL_CHECK_TRUE(wanted == present, return E_INVALIDARG);
  } else if (present) {
    present->Delete();
  }
  return S_OK;
}

HRESULT ZolLeaderObject::SetAssociativePosition(const ZolIDrwAssociativePosition_var& link)
{
  return KeepOrRemove(link, FindPosition(0));
}

HRESULT ZolLeaderObject::SetAssociativeOrientation(const ZolIDrwAssociativeOrientation_var& link)
{
  return KeepOrRemove(link, FindOrientation());
}

HRESULT ZolLeaderObject::Attach(ZolBaseUnknown* element, ZolBaseUnknown* second, ZolAssProjectingMode mode,
                                int end)
{
  ZOL_CHECK_TRUE(element && !element->IsNull() && !IsDeleted(), return E_INVALIDARG);
  auto* const link = new ZolAssociativePosition(element, second, mode, end);
  const ZolVar<ZolAssociativePosition> held = ZolTake(link);
  // Looked up before the new link becomes a child: both have the same end, and a later search
  // could find the new one.
  ZolAssociativePosition* const former = FindPosition(end);
  AddChild(link);
  // The former link is deleted only after this has succeeded, so a failure leaves the leader tied
  // as it was.
  if (FAILED(link->SetPosition(GetFollowingPoint(end)))) {
    link->Delete();
    return E_FAIL;
  }
  if (former) former->Delete();
  return S_OK;
}

HRESULT ZolLeaderObject::CreateAssociativePosition(ZolBaseUnknown* element, ZolBaseUnknown* second,
                                                   ZolAssProjectingMode mode)
{
  const HRESULT result = Attach(element, second, mode, 0);
  // Position and orientation exclude each other at the free end. After a failure the orientation
  // stays.
  if (SUCCEEDED(result)) SetAssociativeOrientation(nullptr);
  return result;
}

HRESULT ZolLeaderObject::CreateAssociativeOrientation(ZolBaseUnknown* element, ZolAssProjectingMode mode)
{
  ZOL_CHECK_TRUE(element && !element->IsNull() && !IsDeleted(), return E_INVALIDARG);
  double angle = 0;
  // Asked only to learn whether the element gives an angle here; the value is not used. It comes
  // before the deletions, so a refusal leaves the former links in place.
  if (!ZolGetElementAngle(element, _points.front(), mode, angle)) return E_FAIL;
  if (ZolAssociativeOrientation* const former = FindOrientation()) former->Delete();
  SetAssociativePosition(nullptr);
  auto* const link = new ZolAssociativeOrientation(element, mode);
  AddChild(link);
  link->Record();
  // Gives up the reference from `new`, last because the link is still used above.
  link->Release();
  return S_OK;
}

HRESULT ZolLeaderObject::GetPointedElement(ZolBaseUnknown_var& element)
{
  element = nullptr;
  // The position goes first. With neither link the element is null and the result still S_OK.
  if (ZolAssociativePosition* const position = FindPosition(0)) return position->GetElement(element);
  if (ZolAssociativeOrientation* const orientation = FindOrientation())
    return orientation->GetElement(element);
  return S_OK;
}

HRESULT ZolLeaderObject::DoUpdate()
{
  for (int i = 1; i <= GetChildCount(); ++i) GetChild(i)->DoUpdate();
  return S_OK;
}

void ZolLeaderObject::OnRestored()
{
  ZolFeatureObject::OnRestored();
  ZolFeatureObject* const father = ZolFeatureObject::GetParent();
  // Only a father whose own lines depend on its leaders is restored along with this one, and not
  // when it is deleted itself.
  if (GetCarrier() && GetCarrier()->IsShapedByLeaders() && !father->IsDeleted()) father->OnRestored();
}

HRESULT ZolLeaderObject::BuildPathFromView(ZolPathElement* path) { return ZolExtendPath(path, this); }

// ---- leaders on this one start at its points

ZolMathPoint2D ZolLeaderObject::GetLocation(int location)
{
  ZolMathPoint2D point;
  // Clamped, so that GetPoint cannot refuse: a location too high gives the last point, 0 or less
  // the start.
  GetPoint(std::clamp(location, 0, GetNumberOfPoints()), point);
  return point;
}

int ZolLeaderObject::GetNearestLocation(const ZolMathPoint2D& next)
{
  const auto isNearer = [&next](const auto& a, const auto& b) {
    return a.DistanceTo(next) < b.DistanceTo(next);
  };
  // Only own points compete, not the start. With points (0, 0) and (10, 0) and next at (9, 5), the
  // distances are about 10.3 and 5.1, so the location is 2. Of equally near points the first wins.
  return static_cast<int>(std::min_element(_points.begin(), _points.end(), isNearer) - _points.begin()) + 1;
}

// ---- its free end follows elements

ZolMathPoint2D ZolLeaderObject::GetFollowingPoint(int end) { return end ? _points.back() : _points.front(); }

void ZolLeaderObject::Follow(int end, const ZolMathPoint2D& point)
{
  WritePoint(end ? GetNumberOfPoints() : 1, point);
}

ZolMathPoint2D ZolLeaderObject::GetPivot(const ZolMathPoint2D& end)
{
  if (GetNumberOfPoints() > 1) return _points[1];
  // A leader with one point turns about the place its carrier lets it come from. The location is
  // sought for the given end, which need not be the present one.
  return GetCarrier() ? GetCarrier()->GetAim(GetUsedLocation(end)) : end;
}

ZolMathPoint2D ZolLeaderObject::GetMiddle()
{
  if (GetNumberOfPoints() > 1) return _points[1];
  return GetCarrier() ? GetCarrier()->GetLocation(ZolAnnotationBox::LeaderLocations) : _points.back();
}

double ZolLeaderObject::GetFollowingAngle()
{
  // In radians, from the pivot to the free end: pivot (0, 0) and end (0, 5) give π/2. Without a
  // carrier a single point is its own pivot, and the angle is 0.
  const ZolMathVector2D segment = _points.front() - GetPivot(_points.front());
  return std::atan2(segment.GetY(), segment.GetX());
}

bool ZolLeaderObject::HasDirection()
{
  // A single segment that ends under its carrier shows no direction; a break or a missing carrier
  // rules this case out.
  return GetNumberOfPoints() > 1 || !GetCarrier() || !GetCarrier()->Covers(_points.front());
}

void ZolLeaderObject::FollowAngle(double angle)
{
  const ZolMathPoint2D pivot = GetPivot(_points.front());
  // The distance to the pivot is kept: with pivot (0, 0) and end (3, 4), angle 0 leads to (5, 0).
  const ZolMathPoint2D turned =
      pivot + ZolMathVector2D(std::cos(angle), std::sin(angle)) * pivot.DistanceTo(_points.front());
  // Rounding alone must not count as a change of the points.
  if (turned.DistanceTo(_points.front()) > 1e-9) WritePoint(1, turned);
}
