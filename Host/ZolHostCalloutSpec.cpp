/*
 * Lets a view that was produced by a callout describe that callout and reshape it. Each call looks
 * up the producer afresh, so no state is kept between calls. Points are read from the callout,
 * changed in a copy and written back through Reshape. The interfaces are offered just by views
 * that have a producer, yet the methods check for it again.
 */
#include "ZolCalloutObject.h"
#include "ZolHostCalloutEditCmd.h"
#include "ZolIDrwCalloutSpec.h"
#include "ZolIQelCalloutResultingView.h"
#include "ZolIQelCalloutSpec.h"
#include "ZolIView.h"
#include "ZolViewObject.h"

/** A view that a callout produces says how that callout may be changed. */
class ZolHostCalloutSpec : public ZolBaseUnknown {
  ZOL_CLASS(ZolHostCalloutSpec);

public:
  bool IsProduced() const { return Callout() != nullptr; }

  HRESULT GetResultingView(ZolIQelCalloutResultingView_var& view)
  {
    // The conversion asks the view itself for the interface and gives null if it has none.
    view = GetImpl();
    return view ? S_OK : E_FAIL;
  }
  HRESULT GetCallout(ZolBaseUnknown_var& callout)
  {
    callout = Callout();
    return callout ? S_OK : S_FALSE;
  }
  ZolCommand* CreateCalloutEditCmd(ZolPathElement* path) { return new ZolHostCalloutEditCmd(path); }
  ZolCalloutDefinition* GetDefinition()
  {
    const ZolCalloutObject* const callout = Callout();
    const ZolViewObject* const view = ZolViewObject::Find(callout);
    if (!view) return nullptr;
    // A section may have several cutting planes, for which the plane of the view is needed. Other
    // kinds are described by one infinite plane.
    if (callout->GetKind() != ZolCalloutObject::Section) return new InfinitePlaneCalloutDefinition;
    return new MultiPlaneCalloutDefinition(const_cast<ZolViewObject*>(view)->GetViewPlane());
  }

  unsigned char IsManipulable() { return IsProduced(); }
  unsigned char GetEvenSegmentFlag() { return true; }
  unsigned char GetOddSegmentFlag(ZolIView_var&) { return true; }
  unsigned char IsFreeManipulationAllowed(ZolIView_var&) { return true; }
  unsigned char IsTwoPointProfileRigid() { return false; }
  unsigned char CanReplaceProfile() { return true; }
  unsigned char IsBackgroundLinked() { return false; }

  HRESULT GetProfilePoints(ZolIView_var&, ZolListValZolMathPoint2D& points)
  {
    const ZolCalloutObject* const callout = Callout();
    if (!callout) return E_FAIL;
    // Appends to the list of the caller without clearing it.
    for (const ZolMathPoint2D& point : callout->GetPoints()) points.Append(point);
    return S_OK;
  }
  HRESULT GetExtremityDirections(ZolIView_var&, ZolMathDirection2D* first, ZolMathDirection2D* second)
  {
    const ZolCalloutObject* const callout = Callout();
    if (!callout) return E_FAIL;
    // Both directions lead from an end into the profile, so at least two points are needed. For
    // (0, 0), (10, 0), (10, 5) the first runs along (10, 0) and the second along (0, -5).
    const ZolCalloutObject::Points& points = callout->GetPoints();
    *first = points[1] - points[0];
    *second = points[points.size() - 2] - points.back();
    return S_OK;
  }
  HRESULT MovePoint(ZolIView_var&, const ZolMathTransformation2D& move, int index);
  HRESULT MoveSegment(ZolIView_var&, const ZolMathTransformation2D& move, int index);

private:
  ZolCalloutObject* Callout() const
  {
    const auto* const view = dynamic_cast<const ZolViewObject*>(GetImpl());
    // A view that no callout has produced ends up with null here, as does an object of another
    // class.
    return view ? ZolCalloutObject::FindProducer(*view) : nullptr;
  }
};
ZOL_REGISTER(ZolHostCalloutSpec, CodeExtension, ZolIQelCalloutSpec, "View", "ViewWkv");
// The condition is evaluated on the view, so one drawn without a callout does not offer these
// interfaces.
ZOL_TIE_WHEN(ZolIQelCalloutSpec, ZolHostCalloutSpec, ZolHostCalloutSpec::IsProduced);
ZOL_TIE_WHEN(ZolIQelCalloutResultingView, ZolHostCalloutSpec, ZolHostCalloutSpec::IsProduced);
ZOL_TIE_WHEN(ZolIDrwCalloutSpec, ZolHostCalloutSpec, ZolHostCalloutSpec::IsProduced);

/** Where points would meet, and once the view has been locked, the callout stays as it is while the user drags on. */
static HRESULT Reshape(ZolCalloutObject& callout, const ZolCalloutObject::Points& points)
{
  callout.SetPoints(points);
  return S_OK;
}

HRESULT ZolHostCalloutSpec::MovePoint(ZolIView_var&, const ZolMathTransformation2D& move, int index)
{
  ZolCalloutObject* const callout = Callout();
  if (!callout) return E_FAIL;
  ZolCalloutObject::Points points = callout->GetPoints();
  // Indices count from 1. An index of 0 wraps round to a huge number and is refused by the next
  // line.
  const auto last = points.size() - 1, moved = static_cast<std::size_t>(index) - 1;
  // Just the two ends can be moved by this method; inner points follow by MoveSegment.
  ZOL_CHECK_TRUE(moved == 0 || moved == last, return E_INVALIDARG);
  // With four points, the neighbour of point 0 is 1 and that of point 3 is 2.
  const std::size_t neighbour = moved ? last - 1 : 1;
  const ZolMathVector2D step = move * points[moved] - points[moved];
  // Moving the first point takes the last one along. Moving the last point of a two-point detail
  // leaves the first where it is, and so changes the size.
  if (callout->IsDetail() && moved == 0) {
    points[last] = points[last] + step;  // the circle keeps its size
  } else if (last > 1) {
    // Cutting planes keep their directions.
    const ZolMathVector2D along = ZolMathDirection2D(points[neighbour] - points[moved]);
    // The neighbour takes over the part of the step that is across the segment. With (0, 0), (10,
    // 0), (10, 5) and a step of (2, 3) from the first point, it moves by (0, 3) to (10, 3), and
    // the end goes to (2, 3): the segment stays horizontal.
    points[neighbour] = points[neighbour] + (step - along * (step * along));
  }
  // Comes last, because the direction above is taken from the old position.
  points[moved] = points[moved] + step;
  return Reshape(*callout, points);
}

HRESULT ZolHostCalloutSpec::MoveSegment(ZolIView_var&, const ZolMathTransformation2D& move, int index)
{
  ZolCalloutObject* const callout = Callout();
  if (!callout) return E_FAIL;
  ZolCalloutObject::Points points = callout->GetPoints();
  // Segment 1 joins points 0 and 1, so three points allow the indices 1 and 2.
  ZOL_CHECK_TRUE(index >= 1 && static_cast<std::size_t>(index) < points.size(), return E_INVALIDARG);
  // Both ends get the same transformation, while the adjoining segments stretch or turn to stay
  // connected.
  for (const int i : {index - 1, index}) points[i] = move * points[i];
  return Reshape(*callout, points);
}
