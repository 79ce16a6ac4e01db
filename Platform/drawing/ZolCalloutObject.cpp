/*
 * Keeps a callout as a list of points and an arrow length, and derives its curve, arrows and text
 * places from them. The curve hangs in a profile child, which in turn asks its parent callout for
 * the kind and the points. Changes of points or length follow one order: note the text places,
 * assign, then let MoveTexts carry the texts along. A link to the specified view lets FindProducer
 * get from the view back to its callout.
 */
#include "ZolCalloutObject.h"

#include "IDMCurve2D.h"
#include "ZolAnnotationBox.h"
#include "ZolAssociativeLink.h"
#include "ZolIAnnCallout.h"
#include "ZolIAnnCalloutProperties.h"
#include "ZolIAnnCalloutTextEditor.h"
#include "ZolIDetail.h"
#include "ZolIDrwBreakViewCallout.h"
#include "ZolIDrwCallout.h"
#include "ZolIDrwDetailCallout.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIProjection.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolISection.h"
#include "ZolIView.h"
#include "ZolPathFromView.h"
#include "ZolQozTolerances.h"
#include "ZolSketchGeometry.h"
#include "ZolTextObject.h"
#include "ZolViewObject.h"

ZOL_COMPONENT("AnnCallout", "ZolCalloutObject");
ZOL_COMPONENT("AnnSectionCallout", "AnnCallout");
ZOL_COMPONENT("AnnProjectionCallout", "AnnCallout");
ZOL_REGISTER(ZolCalloutObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIAnnCallout, ZolCalloutObject);
ZOL_TIE(ZolIAnnCalloutProperties, ZolCalloutObject);
ZOL_TIE(ZolIDrwEltInView, ZolCalloutObject);
ZOL_TIE(ZolIQozBuildPathFromView, ZolCalloutObject);
ZOL_TIE_WHEN(ZolIDrwCallout, ZolCalloutObject, ZolCalloutObject::IsInGeneratedView);
ZOL_TIE_WHEN(ZolIDrwDetailCallout, ZolCalloutObject, ZolCalloutObject::IsDetail);
ZOL_TIE_WHEN(ZolIDrwBreakViewCallout, ZolCalloutObject, ZolCalloutObject::IsBreak);
ZOL_REGISTER(ZolCalloutProfile, Implementation, ZolSketchObject, "ZolNull");
ZOL_TIE_WHEN(ZolISection, ZolCalloutProfile, ZolCalloutProfile::IsSection);
ZOL_TIE_WHEN(ZolIProjection, ZolCalloutProfile, ZolCalloutProfile::IsProjection);
ZOL_TIE_WHEN(ZolIDetail, ZolCalloutProfile, ZolCalloutProfile::IsDetail);

/** Annotations hang on the line or circle. */
class ZolCalloutMarkup : public ZolIDrwMarkupable {
  ZOL_CLASS(ZolCalloutMarkup);

public:
  // Fails with E_FAIL while the callout has no curve.
  HRESULT GetMarkupPoints(ZolListValZolMathPoint2D& points) override
  {
    const ZolIDrwMarkupable_var curve = Curve();
    return curve ? curve->GetMarkupPoints(points) : E_FAIL;
  }
  IDMCurve2D_var GetMarkupCurve() override { return Curve(); }

private:
  ZolSketchCurve* Curve() const { return ZolSysDynamicCast<ZolCalloutObject>(GetImpl())->GetCurve(); }
};
ZOL_REGISTER(ZolCalloutMarkup, CodeExtension, ZolIDrwMarkupable, "ZolCalloutObject");
ZOL_BOA(ZolIDrwMarkupable, ZolCalloutMarkup);

// Details and plain lines share the general name, so the name alone does not tell the kind.
static const char* NameOfKind(ZolCalloutObject::Kind kind)
{
  return kind == ZolCalloutObject::Section      ? "AnnSectionCallout"
         : kind == ZolCalloutObject::Projection ? "AnnProjectionCallout"
                                                : "AnnCallout";
}

// MakeCurve reads _kind and _points, which the initializers have set by then. The curve has to go
// into the profile, since GetCurve looks for it only there. A specification that is not a view is
// kept but gets no link.
ZolCalloutObject::ZolCalloutObject(Kind kind, const ZolMathPoint2D& first, const ZolMathPoint2D& second,
                                   const ZolBaseUnknown_var& specification)
    : ZolFeatureObject(NameOfKind(kind)), _kind(kind), _points{first, second}, _specification(specification)
{
  const auto profile = ZolTake(new ZolCalloutProfile);
  AddChild(profile);
  profile->AddChild(ZolTake(new ZolSketchCurve(MakeCurve())));
  if (auto* const view = ZolSysDynamicCast<ZolViewObject>(specification)) AddLinkTo(view);
}

// The first living callout among the link sources counts. Deleted ones are passed over, so another
// one linked to the view can take their place.
ZolCalloutObject* ZolCalloutObject::FindProducer(const ZolFeatureObject& view)
{
  for (ZolFeatureObject* const source : view.GetLinkSources()) {
    auto* const callout = dynamic_cast<ZolCalloutObject*>(source);
    if (callout && !callout->IsDeleted()) return callout;
  }
  return nullptr;
}

void ZolCalloutObject::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  // Without this the specification would still name the former object while the link already leads
  // to the new one.
  if (_specification.Get() == former) _specification = target;
  ZolFeatureObject::OnTargetReplaced(former, target);
}

std::unique_ptr<ZolPlaneCurve> ZolCalloutObject::MakeCurve() const
{
  const ZolMathPoint2D &first = _points.front(), &last = _points.back();
  // The first point of a detail is the centre and the last one lies on the circle: (0,0) and (3,4)
  // give a radius of 5.
  if (_kind == Detail) return std::make_unique<ZolPlaneEllipse>(first, last - first, 1, 0, 2 * ZolPI);
  if (_points.size() > 2) return std::make_unique<ZolPlaneSpline>(ZolPlaneSpline::Polyline, _points);
  return std::make_unique<ZolPlaneLine>(first, last);
}

ZolSketchCurve* ZolCalloutObject::GetCurve() const
{
  const auto* const profile = FindChild<ZolCalloutProfile>();
  return profile ? profile->FindChild<ZolSketchCurve>() : nullptr;
}

bool ZolCalloutObject::IsInGeneratedView() const
{
  const ZolViewObject* const view = ZolViewObject::Find(this);
  return view && view->IsGenerated();
}

HRESULT ZolCalloutObject::GetSpecification(ZolBaseUnknown_var& specification)
{
  specification = _specification.Get();
  if (specification && specification->IsNull()) specification = nullptr;
  // A copy of a callout does not produce the view once more.
  const auto* const view = ZolSysDynamicCast<ZolViewObject>(specification);
  // Several callouts may be linked to one view, but only the one FindProducer picks may name it.
  // The others answer S_FALSE, like a callout without a specification.
  if (view && FindProducer(*view) != this) specification = nullptr;
  return specification ? S_OK : S_FALSE;
}

// ---- geometry

HRESULT ZolCalloutObject::SetPoints(const Points& points)
{
  const double shortest = ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
  const auto coincide = [shortest](const ZolMathPoint2D& a, const ZolMathPoint2D& b) {
    // Written as a negation so that a distance that is not a number counts as coinciding too, and
    // such points are refused.
    return !(a.DistanceTo(b) > shortest);
  };
  if (points.size() < 2 || std::adjacent_find(points.begin(), points.end(), coincide) != points.end())
    return E_FAIL;
  // Must be taken before _points changes, because MoveTexts shifts free texts by the difference
  // between the former and the new places.
  const auto formerPlaces = GetTextPlaces();
  if (Assign(_points, points)) {
    if (ZolSketchCurve* const curve = GetCurve()) curve->SetCurve(MakeCurve());
    MoveTexts(formerPlaces);
    ZolMoveFollowers(*this);
  }
  return S_OK;
}

HRESULT ZolCalloutObject::GetEndPoint(int rank, ZolMathPoint2D& point)
{
  ZOL_CHECK_TRUE(rank == 0 || rank == 1, return E_INVALIDARG);
  point = GetEndPoint(rank);
  return S_OK;
}

// Only the first or last point moves and the corners between them stay. SetPoints still refuses an
// end that is put onto its neighbour.
HRESULT ZolCalloutObject::SetEndPoint(int rank, const ZolMathPoint2D& point)
{
  ZOL_CHECK_TRUE(rank == 0 || rank == 1, return E_INVALIDARG);
  Points points = _points;
  (rank ? points.back() : points.front()) = point;
  return SetPoints(points);
}

double ZolCalloutObject::GetMillimetre() const { return _size * ZolViewMeasure::Of(*this).millimetre; }

// Each arrow stands at a right angle to the segment at its own end, with the tip on the end point.
// Both segments are taken in the direction from first to last, so on a straight line both arrows
// point the same way. Neighbouring points have to lie apart, or a segment would have no direction.
std::array<ZolCalloutObject::Arrow, 2> ZolCalloutObject::GetArrows() const
{
  constexpr double Shortest = 5;
  // The stored length may be shorter, zero or negative; only the drawn one is held to the minimum.
  // With a millimetre of 1, a _length of 3 gives arrows of 5.
  const double length = std::max<double>(_length, Shortest * GetMillimetre());
  const std::size_t last = _points.size() - 1;
  const auto pointAt = [&](const ZolMathPoint2D& end, const ZolMathVector2D& along) {
    return Arrow{end - ZolMathVector2D(ZolMathDirection2D(along)).Turned90() * length, end};
  };
  return {pointAt(_points[0], _points[1] - _points[0]),
          pointAt(_points[last], _points[last] - _points[last - 1])};
}

HRESULT ZolCalloutObject::GetLength(double& length)
{
  length = _length;
  return S_OK;
}

HRESULT ZolCalloutObject::SetLength(double length)
{
  // A length that is not a number would pass through the std::max in GetArrows, as comparisons
  // with it are false, and spoil the arrows and text places.
  ZOL_CHECK_TRUE(std::isfinite(length), return E_INVALIDARG);
  const auto formerPlaces = GetTextPlaces();
  if (Assign(_length, length)) MoveTexts(formerPlaces);
  return S_OK;
}

// ---- texts

std::array<ZolMathPoint2D, 2> ZolCalloutObject::GetTextPlaces() const
{
  constexpr double Distance = 4;  // of its middle
  const double distance = Distance * GetMillimetre();
  const ZolMathPoint2D &first = _points.front(), &last = _points.back();
  // A circle has one place, given for both ends: outside it, at 45 degrees to the view's angle.
  // With a radius of 20 and a millimetre of 1 it lies 24 from the centre.
  if (_kind == Detail) {
    const double reach = first.DistanceTo(last) + distance;
    const double towards = ZolViewMeasure::Of(*this).angle + ZolPI / 4;
    const ZolMathPoint2D upperRight = first + ZolMathVector2D(std::cos(towards), std::sin(towards)) * reach;
    return {upperRight, upperRight};
  }
  const auto arrows = GetArrows();
  // Goes on from the tail, away from the tip: tip (0,0), tail (0,8) and distance 4 give (0,12).
  const auto behind = [distance](const Arrow& arrow) {
    return arrow.tail + ZolMathVector2D(ZolMathDirection2D(arrow.tail - arrow.tip)) * distance;
  };
  return {behind(arrows[0]), behind(arrows[1])};
}

void ZolCalloutObject::MoveTexts(const std::array<ZolMathPoint2D, 2>& formerPlaces)
{
  const auto places = GetTextPlaces();
  // Texts are counted from 1. The first belongs to the first end, any later one to the last end.
  for (int i = 1; auto* const text = FindChild<ZolTextObject>(i); ++i) {
    const std::size_t end = i > 1;
    ZolMathPoint2D place = places[end];
    // Free texts, and those without a text editor, keep their offset from the place. If the place
    // goes from (0,12) to (5,12), a text at (2,13) goes to (7,13). The other texts are put exactly
    // on the place.
    if (_isTextFree || !ZolIAnnCalloutTextEditor_var(text)) {
      double x = 0, y = 0;
      text->GetPosition(x, y);
      place = ZolMathPoint2D(x, y) + (places[end] - formerPlaces[end]);
    }
    text->SetPosition(place.GetX(), place.GetY());
  }
}

HRESULT ZolCalloutObject::GetTextFree(unsigned char& free)
{
  free = _isTextFree;
  return S_OK;
}

HRESULT ZolCalloutObject::SetTextFree(unsigned char free)
{
  // Acts only when texts stop being free, and puts them back on their places. Passing the present
  // places as the former ones makes the shift zero, so texts without a text editor stay where they
  // are.
  if (Assign(_isTextFree, free != 0) && !_isTextFree) MoveTexts(GetTextPlaces());
  return S_OK;
}

/** The letters of callouts that are not generated. */
class ZolCalloutTextEditor : public ZolIAnnCalloutTextEditor {
  ZOL_CLASS(ZolCalloutTextEditor);

public:
  HRESULT GetPosition(ZolMathPoint2D& position) override
  {
    double x = 0, y = 0;
    const HRESULT result = Text().GetPosition(x, y);
    position = {x, y};
    return result;
  }
  HRESULT SetPosition(const ZolMathPoint2D& position) override
  {
    return Text().SetPosition(position.GetX(), position.GetY());
  }
  HRESULT GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& bottomRight, ZolMathPoint2D& topLeft,
                     ZolMathPoint2D& topRight) override
  {
    return Text().GetCorners(bottomLeft, bottomRight, topLeft, topRight);
  }
  // The text must be a direct child of a callout whose texts are free, and its view must not be
  // locked on the sheet.
  unsigned char IsMovable() override
  {
    auto* const callout = dynamic_cast<ZolCalloutObject*>(Text().GetParent());
    unsigned char free = 0;
    return callout && SUCCEEDED(callout->GetTextFree(free)) && free && !IsLocked();
  }

private:
  ZolTextObject& Text() const { return *ZolSysDynamicCast<ZolTextObject>(GetImpl()); }
  bool IsLocked() const
  {
    const ZolViewObject* const view = ZolViewObject::Find(GetImpl());
    return view && view->IsLockedOnSheet();
  }
};
ZOL_REGISTER(ZolCalloutTextEditor, CodeExtension, ZolIAnnCalloutTextEditor, "AnnCalloutText",
             "ZolAnnCalloutTextProxy");
ZOL_BOA(ZolIAnnCalloutTextEditor, ZolCalloutTextEditor);

// ---- what else is asked

HRESULT ZolCalloutObject::GetKind(int& kind)
{
  kind = _kind;
  return S_OK;
}

HRESULT ZolCalloutObject::GetProfile(ZolBaseUnknown_var& profile)
{
  profile = FindChild<ZolCalloutProfile>();
  return S_OK;
}

HRESULT ZolCalloutObject::GetView(ZolIView_var& view)
{
  view = ZolViewObject::Find(this);
  return view ? S_OK : E_FAIL;
}

HRESULT ZolCalloutObject::BuildPathFromView(ZolPathElement* path) { return ZolExtendPath(path, this); }

void ZolCalloutObject::Transform(const ZolMathTransformation2D& similarity)
{
  // Changed in a copy, as the ratio below still needs the former points.
  Points points = _points;
  for (ZolMathPoint2D& point : points) point = similarity * point;
  // A similarity scales all distances alike, so the first segment is enough: from 10 to 20 gives
  // 2, and a _length of 8 becomes 16. It has to be measured before the points are reversed,
  // because the first segment of a polyline may then be a different one.
  const double ratio = points[0].DistanceTo(points[1]) / _points[0].DistanceTo(_points[1]);
  // The arrows take their side from the order of the points, and a mirror swaps the sides.
  // Reversing the order turns them back to the mirrored side. A detail keeps its order, since its
  // first point is the centre.
  if (!IsDetail() && ZolIsMirror(similarity)) std::ranges::reverse(points);  // one looks the mirrored way
  Assign(_points, points);
  Assign(_length, _length * ratio);
  ScaleSizes(ratio);
  ZolFeatureObject::Transform(similarity);
}

// Unlike Transform, this leaves the callout's own points and arrow length alone.
void ZolCalloutObject::AdaptToSheet(double ratio, double turn)
{
  ScaleSizes(ratio);
  ZolFeatureObject::AdaptToSheet(ratio, turn);
}

// ---- profile

static const ZolCalloutObject* CalloutOf(const ZolCalloutProfile& profile)
{
  return dynamic_cast<ZolCalloutObject*>(profile.GetParent());
}

// A profile whose parent is not a callout is of no kind.
static bool IsOfKind(const ZolCalloutProfile& profile, ZolCalloutObject::Kind kind)
{
  const ZolCalloutObject* const callout = CalloutOf(profile);
  return callout && callout->GetKind() == kind;
}

// Plain lines count as sections too.
bool ZolCalloutProfile::IsSection() const
{
  return IsOfKind(*this, ZolCalloutObject::Section) || IsOfKind(*this, ZolCalloutObject::PlainLine);
}
bool ZolCalloutProfile::IsProjection() const { return IsOfKind(*this, ZolCalloutObject::Projection); }
bool ZolCalloutProfile::IsDetail() const { return IsOfKind(*this, ZolCalloutObject::Detail); }

// Gives the points in space, on the plane of the view. The caller owns the array and must release
// it with delete[]. On failure nothing has been allocated and the arguments are untouched.
HRESULT ZolCalloutProfile::GetPoints(int& count, ZolMathPoint*& points, int& mode, ZolMathVector& direction,
                                     bool)
{
  const ZolCalloutObject* const callout = CalloutOf(*this);
  ZolViewObject* const view = ZolViewObject::Find(this);
  if (!callout || !view) return E_FAIL;
  const ZolMathPlane plane = view->GetViewPlane();
  const auto toSpace = [&plane](const ZolMathPoint2D& p) { return plane.PointAt(p.GetX(), p.GetY()); };
  const ZolCalloutObject::Points& corners = callout->GetPoints();
  count = static_cast<int>(corners.size());
  points = new ZolMathPoint[corners.size()];
  std::transform(corners.begin(), corners.end(), points, toSpace);
  mode = 0;
  // The way the arrow at the first point looks, as a unit vector. Subtracting two points that are
  // both mapped to space leaves the plane's origin out of it.
  direction = toSpace(corners[0] + (corners[1] - corners[0]).Turned90()) - points[0];
  direction.Normalize();
  return S_OK;
}

HRESULT ZolCalloutProfile::GetEndPoints(ZolMathPoint ends[2], ZolMathVector& direction)
{
  int count = 0, mode = 0;
  ZolMathPoint* corners = nullptr;
  if (FAILED(GetPoints(count, corners, mode, direction, false))) return E_FAIL;
  // Takes over the array from GetPoints, which is freed on return, after both ends have been
  // copied.
  const std::unique_ptr<ZolMathPoint[]> owned(corners);
  ends[0] = corners[0];
  ends[1] = corners[count - 1];
  return S_OK;
}

HRESULT ZolCalloutProfile::GetGeometry(ZolBaseUnknown_var& geometry)
{
  geometry = this;
  return S_OK;
}
