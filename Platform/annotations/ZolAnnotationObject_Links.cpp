/*
 * Lets an annotation follow the position or angle of another element through links kept among its
 * children, and passes its own changes on. Links that would close a circle are refused. After a
 * change, MoveFollowers tells the holder, moves what follows this annotation and goes on to its
 * members. Follow and FollowAngle call it only if a value has really changed, so a chain of
 * followers comes to rest.
 */
#include "ZolAnnotationObject.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltInView.h"
#include "ZolIView.h"
#include "ZolLeaderObject.h"

bool ZolAnnotationObject::IsFollowedBy(ZolBaseUnknown* element) const
{
  // Each once: an annotation often follows another with its position and its angle.
  std::vector<const ZolAnnotationObject*> followed;
  const auto add = [&followed](ZolBaseUnknown* object) {
    const auto* const annotation = ZolSysDynamicCast<ZolAnnotationObject>(object);
    if (annotation && std::find(followed.begin(), followed.end(), annotation) == followed.end())
      followed.push_back(annotation);
  };
  add(element);
  // The list grows while it is walked, hence the index: an iterator would not survive push_back.
  // If A follows B and B follows C, asking C about A adds A, then B, then C, and the answer is
  // true, so C may not follow A.
  for (std::size_t i = 0; i < followed.size(); ++i) {
    if (IsUnder(followed[i])) return true;
    // The holders' links count as well, since a table that follows something carries its members
    // along. A holder that is no annotation is stepped over, but the walk goes on above it.
    for (const ZolFeatureObject* holder = followed[i]; holder; holder = holder->GetParent()) {
      if (holder == this) return true;
      if (!dynamic_cast<const ZolAnnotationObject*>(holder)) continue;
      for (int n = 1; const auto* link = holder->FindChild<ZolAssociativeLink>(n); ++n)
        add(link->GetElement());
    }
  }
  return false;
}

bool ZolAnnotationObject::CanFollow(ZolBaseUnknown* element)
{
  ZolIView_var own, other;
  const ZolIDrwEltInView_var inView = element;
  GetView(own);
  if (inView) inView->GetView(other);
  // Both must be in the same view. An element without ZolIDrwEltInView leaves the other view null
  // and so does not match an annotation that has one.
  return own == other && !IsFollowedBy(element);
}

HRESULT ZolAnnotationObject::CreateAssociativePosition(ZolBaseUnknown* reference, double, unsigned char,
                                                       ZolAssPositioningBehavior behavior,
                                                       ZolAssProjectingMode mode)
{
  ZOL_CHECK_TRUE(reference && !reference->IsNull() && !IsDeleted(), return E_INVALIDARG);
  if (!CanFollow(reference)) return E_FAIL;
  const auto link = ZolTake(new ZolAssociativePosition(reference, nullptr, mode));
  // The former link is looked up before the new one is added, and deleted only once the new one
  // has recorded its point. If that fails, the former is still there.
  auto* const former = FindChild<ZolAssociativePosition>();
  AddChild(link);
  link->SetPositioningBehavior(behavior);
  if (!link->Record(GetFollowingPoint(0))) {
    link->Delete();
    return E_FAIL;
  }
  if (former) former->Delete();
  return S_OK;
}

HRESULT ZolAnnotationObject::CreateAssociativeOrientation(ZolBaseUnknown* reference,
                                                          ZolAssProjectingMode mode)
{
  ZOL_CHECK_TRUE(reference && !reference->IsNull() && !IsDeleted(), return E_INVALIDARG);
  double angle = 0;
  // The angle itself is not used further. Asking for it shows that the reference has a direction
  // here, before the former link is given up.
  if (!CanFollow(reference) || !ZolGetElementAngle(reference, GetFollowingPoint(0), mode, angle))
    return E_FAIL;
  RemoveAssociativeOrientation();
  const auto link = ZolTake(new ZolAssociativeOrientation(reference, mode));
  AddChild(link);
  return link->Update();  // the annotation turns into the direction of the element
}

HRESULT ZolAnnotationObject::GetAssociativePosition(ZolIDrwAssociativePosition_var& link)
{
  link = FindChild<ZolAssociativePosition>();
  return S_OK;
}

HRESULT ZolAnnotationObject::GetAssociativeOrientation(ZolIDrwAssociativeOrientation_var& link)
{
  link = FindChild<ZolAssociativeOrientation>();
  return S_OK;
}

HRESULT ZolAnnotationObject::GetOrientationLink(ZolBaseUnknown_var& link)
{
  link = FindChild<ZolAssociativeOrientation>();
  return S_OK;
}

HRESULT ZolAnnotationObject::RemoveAssociativePosition()
{
  if (auto* const link = FindChild<ZolAssociativePosition>()) link->Delete();
  return S_OK;
}

HRESULT ZolAnnotationObject::RemoveAssociativeOrientation()
{
  if (auto* const link = FindChild<ZolAssociativeOrientation>()) link->Delete();
  return S_OK;
}

HRESULT ZolAnnotationObject::IsAssociated(ZolBaseUnknown_var& element)
{
  element = nullptr;
  // The annotation's first link decides, whether of position or orientation. Without an element
  // there, the leaders are asked in turn until one points to something; otherwise the element
  // stays null.
  if (const auto* const link = FindChild<ZolAssociativeLink>()) element = link->GetElement();
  for (int i = 1; !element && FindLeader(i); ++i) FindLeader(i)->GetPointedElement(element);
  return S_OK;
}

HRESULT ZolAnnotationObject::DoUpdate()
{
  // Links come first, as they may move the annotation, and the leaders are then brought up to date
  // from its new place.
  for (int i = 1; auto* const link = FindChild<ZolAssociativeLink>(i); ++i) link->DoUpdate();
  for (int i = 1; ZolLeaderObject* const leader = FindLeader(i); ++i) leader->DoUpdate();
  // The table or label that holds it may have another box now.
  for (auto* changed = this; changed; changed = dynamic_cast<ZolAnnotationObject*>(changed->GetParent()))
    changed->MoveFollowers();
  return S_OK;
}

HRESULT ZolAnnotationObject::Isolate(int mode)
{
  // Only passes the call down to members, and through them to their own members.
  for (int i = 1; i <= GetChildCount(); ++i)
    if (auto* const member = dynamic_cast<ZolAnnotationObject*>(GetChild(i))) member->Isolate(mode);
  return S_OK;
}

void ZolAnnotationObject::TellHolder(void (ZolAnnotationObject::*call)())
{
  if (auto* const holder = dynamic_cast<ZolAnnotationObject*>(GetParent())) (holder->*call)();
}

void ZolAnnotationObject::Delete()
{
  // Held until the end, because the deletion may let go of the last other reference while
  // TellHolder still needs this object.
  const ZolVar<ZolAnnotationObject> self(this);
  ZolFeatureObject::Delete();
  TellHolder(&ZolAnnotationObject::OnMemberChanged);
}

void ZolAnnotationObject::OnRestored()
{
  TellHolder(&ZolAnnotationObject::OnMemberRestored);
  ZolFeatureObject::OnRestored();
}

void ZolAnnotationObject::MoveFollowers()
{
  // Each member reached below calls OnMemberChanged on this annotation in turn, so that method
  // must bear being called several times for one change.
  TellHolder(&ZolAnnotationObject::OnMemberChanged);
  ZolMoveFollowers(*this);
  for (ZolFeatureObject* const standIn : GetStandIns()) ZolMoveFollowers(*standIn);
  // A table or label carries what it holds.
  for (int i = 1; i <= GetChildCount(); ++i)
    if (auto* const member = dynamic_cast<ZolAnnotationObject*>(GetChild(i))) member->MoveFollowers();
}

// ---- it follows with its position and angle

ZolMathPoint2D ZolAnnotationObject::GetFollowingPoint(int)
{
  double x = 0, y = 0;
  GetPosition(x, y);
  return {x, y};
}

void ZolAnnotationObject::Follow(int, const ZolMathPoint2D& point)
{
  // A single | makes sure that both coordinates are assigned; with || a changed x would leave y as
  // it was.
  const bool isMoved = Assign(_x, point.GetX()) | Assign(_y, point.GetY());
  if (isMoved) MoveFollowers();
}

double ZolAnnotationObject::GetFollowingAngle() { return GetAngleInView(); }

void ZolAnnotationObject::FollowAngle(double angle)
{
  // The stored angle is in degrees, the one in the view in radians. Adding the difference keeps
  // what the holder contributes: stored 30 and shown at 90, a wanted 120 gives 30 + 30 = 60.
  if (Assign(_angle, _angle + (angle - GetAngleInView()) * ZolRadianToDegree)) MoveFollowers();
}

// ---- others attach to it

HRESULT ZolAnnotationObject::GetMarkupPoints(ZolListValZolMathPoint2D& points)
{
  GetBox().GetHotPoints(_look->FrameType, points);
  return S_OK;
}

HRESULT ZolAnnotationObject::GetDirections(const ZolMathPoint2D& p, double angle,
                                           ZolListPtrZolMathPoint2D& points,
                                           ZolListPtrZolMathDirection2D& directions, int, int& count)
{
  // The angle is in degrees and counts from that of the annotation: shown at 30, an angle of 60
  // gives the direction (0, 1).
  const double turned = GetAngleInView() + angle * ZolDegreeToRadian;
  points.Append(new ZolMathPoint2D(p));
  directions.Append(new ZolMathDirection2D(std::cos(turned), std::sin(turned)));
  count = 1;
  return S_OK;
}
