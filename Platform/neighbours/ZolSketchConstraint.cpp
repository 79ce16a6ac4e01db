/*
 * Holds a sketch point on its carrier by moving the point, not the carrier. ZolSketchObject
 * creates the constraints as its children, and Solve updates them in turn; DoUpdate then computes
 * the place where the point belongs.
 */
#include "ZolSketchConstraint.h"

#include "ZolI2DConstraintFactory.h"
#include "ZolSketchGeometry.h"
#include "ZolSketchObject.h"

ZOL_REGISTER(ZolSketchConstraint, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolI2DConstraintFactory, ZolSketchObject);

ZolSketchConstraint::ZolSketchConstraint(ZolPointObject* point, ZolFeatureObject* carrier)
    : ZolFeatureObject("Constraint"), _point(point), _carrier(carrier)
{
  AddLinkTo(point);
  if (carrier) AddLinkTo(carrier);
}

HRESULT ZolSketchConstraint::DoUpdate()
{
  if (!_point || !_carrier) return S_OK;
  // Starts from the point's own place. If the carrier is neither point nor curve, or the
  // projection fails, the distance below is 0 and nothing moves.
  ZolMathPoint2D place = _point->GetPlace();
  if (const auto* const other = dynamic_cast<ZolPointObject*>(_carrier)) place = other->GetPlace();
  const auto* const curve = dynamic_cast<ZolCurveObject*>(_carrier);
  double t = 0;
  if (curve && !curve->GetCurve().Project(place, t)) place = curve->GetCurve().PointAt(t);
  // A point that is already close enough is not touched, which avoids a needless change and
  // update.
  if (place.DistanceTo(_point->GetPlace()) <= ZolGetDefaultTolerance()) return S_OK;
  _point->SetPlace(place);
  return _point->UpdateState();
}

void ZolSketchConstraint::OnTargetDeleted(ZolFeatureObject* target)
{
  ZolFeatureObject::OnTargetDeleted(target);
  Delete();
}

// Both pointers must follow the links. A replacement that is not a point leaves _point null, and
// DoUpdate then does nothing.
void ZolSketchConstraint::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  if (_point == former) _point = dynamic_cast<ZolPointObject*>(target);
  if (_carrier == former) _carrier = target;
  ZolFeatureObject::OnTargetReplaced(former, target);
}

ZolBaseUnknown* ZolSketchObject::CreateConstraint(int type, ZolBaseUnknown* first, const double[2],
                                                  ZolBaseUnknown* second)
{
  auto* const point = ZolSysDynamicCast<ZolPointObject>(first);
  auto* const carrier = ZolSysDynamicCast<ZolFeatureObject>(second);
  // A null second object is allowed, but one that is not a feature is refused.
  ZOL_CHECK_TRUE(type == ZolI2DConstraintFactory::Coincidence && point && (carrier || !second),
                 return nullptr);
  auto* const made = new ZolSketchConstraint(point, carrier);
  AddChild(made);
  return made;
}

void ZolSketchObject::Solve()
{
  for (int i = 1; i <= GetChildCount(); ++i)
    if (auto* const constraint = dynamic_cast<ZolSketchConstraint*>(GetChild(i))) constraint->Update();
}
