/*
 * Keeps axis lines, center lines and threads where the elements they were made for lie. The common
 * base holds up to two elements weakly; its DoUpdate fetches their geometry and hands it to
 * Measure of the derived class, which stores a place or a pair of ends. What others ask for, such
 * as lines, arcs, points and placement, is derived from these stored values, so a line whose
 * elements are gone stays where it was last. Extensions are stored apart from what is measured, so
 * either can change without the other. The constructor just notes the elements: FollowElements has
 * to be called to link to them, and Isolate undoes both.
 */
#include "ZolDressUpObject.h"

#include <algorithm>

#include "ZolDrwDimServices.h"
#include "ZolIDrawItem.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwThread.h"
#include "ZolIOwner.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolPathFromView.h"
#include "ZolQozTolerances.h"

ZOL_COMPONENT("DrwCenterLine", "ZolCenterLineObject");
ZOL_COMPONENT("DrwThread", "DrwCenterLine");
ZOL_REGISTER(ZolCenterLineObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIDrwCenterLine, ZolCenterLineObject);
ZOL_TIE(ZolIDrwEltInView, ZolCenterLineObject);
ZOL_TIE(ZolIOwner, ZolCenterLineObject);
ZOL_TIE(ZolIQozBuildPathFromView, ZolCenterLineObject);
// Threads and plain center lines share one class, so this interface is offered just by objects for
// which IsThread holds.
ZOL_TIE_WHEN(ZolIDrwThread, ZolCenterLineObject, ZolCenterLineObject::IsThread);

/** What hangs on a center line stays on it, also when the element grows; on a thread it stays on the circle. */
class ZolCenterLineMarkup : public ZolIDrwMarkupable {
  ZOL_CLASS(ZolCenterLineMarkup);

public:
  HRESULT GetMarkupPoints(ZolListValZolMathPoint2D& points) override
  {
    // The center comes first. With the ends of the straight lines that makes five points, or three
    // when the cross line is curved around a reference.
    points.Append(CenterLine().GetCenter());
    if (CenterLine().IsThread()) return S_OK;
    for (const auto& line : CenterLine().GetLines())
      for (const ZolMathPoint2D& end : line) points.Append(end);
    return S_OK;
  }
  ZolMathTransformation2D GetMarkupPlacement() override { return CenterLine().GetPlacement(); }

private:
  const ZolCenterLineObject& CenterLine() const { return *ZolSysDynamicCast<ZolCenterLineObject>(GetImpl()); }
};
ZOL_REGISTER(ZolCenterLineMarkup, CodeExtension, ZolIDrwMarkupable, "ZolCenterLineObject");
ZOL_BOA(ZolIDrwMarkupable, ZolCenterLineMarkup);

ZOL_REGISTER(ZolAxisLineObject, Implementation, ZolCurveObject, "ZolNull");
ZOL_TIE(ZolIDrwAxisLine, ZolAxisLineObject);
ZOL_TIE(ZolIQozBuildPathFromView, ZolAxisLineObject);

// ---- what both have

template <class Feature>
template <class... Arguments>
ZolDressUp<Feature>::ZolDressUp(ZolFeatureObject* first, ZolFeatureObject* second, Arguments&&... arguments)
    : Feature(std::forward<Arguments>(arguments)...)
{
  // A null element is left out instead of keeping an empty slot, so a line made for one element
  // has a list of one.
  for (ZolFeatureObject* element : {first, second})
    if (element) _elements.push_back({ZolBaseUnknown_WR(element), {}});
}

template <class Feature>
void ZolDressUp<Feature>::FollowElements()
{
  // Needed once after construction; without these links the line knows its elements but is not
  // linked to them as a feature.
  for (const ZolMeasuredElement& element : _elements) this->AddLinkTo(element.GetFeature());
}

template <class Feature>
void ZolDressUp<Feature>::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  // The noted element has to change along with the link that the base handles, or the next update
  // would still measure the former one.
  for (ZolMeasuredElement& element : _elements)
    if (element.element == ZolBaseUnknown_WR(former)) element.element = target;
  Feature::OnTargetReplaced(former, target);
}

template <class Feature>
void ZolDressUp<Feature>::Isolate()
{
  // The links go first, as the list tells which ones there are. An element that no longer exists
  // gives null and is passed over.
  for (const ZolMeasuredElement& element : _elements)
    if (ZolFeatureObject* const feature = element.GetFeature()) this->RemoveLinkTo(feature);
  this->Assign(_elements, {});
}

template <class Feature>
void ZolDressUp<Feature>::LetGo(ZolFeatureObject* target)
{
  // Losing either element isolates the line from both. The measured place is not touched, so the
  // line stays visible where it is.
  if (std::ranges::find(_elements, target, &ZolMeasuredElement::GetFeature) != _elements.end()) Isolate();
}

template <class Feature>
HRESULT ZolDressUp<Feature>::GetLinkedElements(ZolListValZolBaseUnknown_var& elements)
{
  // Elements that are gone are left out, so the list can be shorter than the number the line was
  // made with.
  for (const ZolMeasuredElement& element : _elements)
    if (ZolFeatureObject* const feature = element.GetFeature()) elements.Append(feature);
  return S_OK;
}

template <class Feature>
HRESULT ZolDressUp<Feature>::BuildPathFromView(ZolPathElement* path)
{
  return ZolExtendPath(path, this);
}

template <class Feature>
HRESULT ZolDressUp<Feature>::DoUpdate()
{
  // Without elements, or without geometry of the first, the update succeeds and changes nothing. A
  // second element that gives no geometry is passed as null, and Measure decides what that means.
  // Just a refusal by Measure makes the update fail.
  ZolMeasuredGeometry geometry[2];
  if (_elements.empty() || !_elements[0].GetGeometry(geometry[0])) return S_OK;
  const bool hasSecond = HasTwoElements() && _elements[1].GetGeometry(geometry[1]);
  return Measure(geometry[0], hasSecond ? &geometry[1] : nullptr) ? S_OK : E_FAIL;
}

// The member bodies stand in this file, so other files can link to these two instances and to no
// further ones. The constructor is a template of its own and is instantiated by the constructors
// of the two classes below.
template class ZolDressUp<ZolFeatureObject>;
template class ZolDressUp<ZolCurveObject>;

static ZolMathPoint2D CenterOf(const ZolMeasuredGeometry& element)
{
  // Circles and ellipses count by their center, also when just an arc of them is there; anything
  // else counts by the point that was measured for it.
  const ZolPlaneEllipse* const ellipse = element.GetEllipse();
  return ellipse ? ellipse->GetCenter() : element.point;
}

static bool IsApart(const ZolMathPoint2D& a, const ZolMathPoint2D& b)
{
  // Points within the length tolerance count as one, since no usable direction can be taken from
  // them.
  return a.DistanceTo(b) > ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
}

// ---- center lines

ZolCenterLineObject::ZolCenterLineObject(ZolFeatureObject* element, ZolFeatureObject* reference,
                                         double overrun, ThreadKind thread)
    : ZolDressUp(element, reference, thread == NoThread ? "DrwCenterLine" : "DrwThread"), _thread(thread)
{
  // All four branches start with the same extension; SetExtensions can make them differ later.
  _extensions.fill(overrun);
}

static constexpr double CoreOfThread = 0.85;  // against its outer diameter

/** The radius of the thread that is cut into a bore. */
static double FindThreadRadius(double bore)
{
  // Metric threads of the usual pitches: the bore is as wide as their core or a little wider, as it is drilled.
  constexpr struct {
    // Diameters and pitches are in millimetres.
    double diameter, pitch;
  } Threads[] = {{1.6, 0.35}, {2, 0.4},  {2.5, 0.45}, {3, 0.5},  {4, 0.7},  {5, 0.8},  {6, 1},
                 {8, 1.25},   {10, 1.5}, {12, 1.75},  {14, 2},   {16, 2},   {18, 2.5}, {20, 2.5},
                 {22, 2.5},   {24, 3},   {27, 3},     {30, 3.5}, {33, 3.5}, {36, 4},   {39, 4},
                 {42, 4.5},   {45, 4.5}, {48, 5},     {52, 5},   {56, 5.5}, {60, 5.5}, {64, 6}};
  constexpr double Rounded = 0.06;
  // The argument is a radius, the table holds diameters. A bore of radius 4.25 is 8.5 wide, which
  // lies between 8.32 and 8.56 for diameter 10 and pitch 1.5, so the thread radius is 5. A bore of
  // radius 4.5 fits no row and gives 4.5 / 0.85, about 5.29.
  for (const auto& [diameter, pitch] : Threads)
    if (2 * bore > diameter - 1.0825 * pitch - Rounded && 2 * bore < diameter - pitch + Rounded)
      return diameter / 2;
  return bore / CoreOfThread;
}

bool ZolCenterLineObject::Measure(const ZolMeasuredGeometry& element, const ZolMeasuredGeometry* reference)
{
  const ZolPlaneEllipse* const ellipse = element.GetEllipse();
  // A point has no curve and passes: its half lengths are 0, so its cross consists of the
  // extensions alone. A thread needs a real circle, as its radius is derived from it.
  if (element.curve && !ellipse) return false;
  if (IsThread() && !(ellipse && ellipse->IsCircle())) return false;
  Place place;
  place.direction = _place.direction;  // also when the reference is gone
  place.center = CenterOf(element);
  // Half lengths of the cross before extensions: a major axis of 10 with ratio 0.5 gives 10 along
  // and 5 across.
  place.along = ellipse ? ellipse->GetMajorAxis().Norm() : 0;
  place.across = ellipse ? place.along * ellipse->GetRatio() : 0;
  if (IsThread()) {
    // For a tap the measured circle is the bore and the thread lies outside it: 4.25 gives 5.
    // Otherwise it is the outer circle and the core lies inside: 5 gives 4.25. The lines start
    // from the larger of both, 5 in either case.
    place.threadRadius = _thread == Tap ? FindThreadRadius(place.along) : place.along * CoreOfThread;
    place.along = place.across = std::max(place.along, place.threadRadius);
  }
  // Later sources of the direction win: the former one, then the major axis of an ellipse, then
  // the reference. A circle has no axis to prefer, so without a reference it keeps the former
  // direction.
  if (ellipse && !ellipse->IsCircle()) place.direction = ellipse->GetMajorAxis();
  if (reference && reference->GetLine()) {
    place.direction = reference->GetLine()->GetDirection();
  } else if (reference || _place.hasReference) {
    // The place of one that is gone goes along.
    place.reference = reference ? CenterOf(*reference) : _place.reference + (place.center - _place.center);
    // A reference on the center itself gives neither direction nor radius. It is dropped and the
    // cross is straight, which also keeps GetEnd and GetCurvedLine from dividing by zero.
    place.hasReference = IsApart(place.center, place.reference);
    if (place.hasReference) place.direction = place.center - place.reference;
  }
  Assign(_place, place);
  return true;
}

// Works on the stored place and so also moves a line without elements. The direction has length 1,
// so the length of its image is the scale factor for all lengths and extensions.
void ZolCenterLineObject::Transform(const ZolMathTransformation2D& similarity)
{
  const ZolMathVector2D first = similarity * ZolMathVector2D(_place.direction);
  const ZolMathVector2D second = similarity * ZolMathVector2D(_place.direction).Turned90();
  const double ratio = first.Norm();
  Place place = _place;
  place.center = similarity * place.center;
  place.direction = first;
  for (auto* const length : {&place.along, &place.across, &place.threadRadius}) *length *= ratio;
  place.reference = similarity * place.reference;
  Assign(_place, place);
  auto extensions = _extensions;
  for (double& extension : extensions) extension *= ratio;
  // In a mirror image the branches follow each other the other way round.
  if ((first ^ second) < 0) std::swap(extensions[1], extensions[3]);
  Assign(_extensions, extensions);
  ZolDressUp::Transform(similarity);
}

ZolMathTransformation2D ZolCenterLineObject::GetPlacement() const
{
  // The unit of a thread's placement is its radius, so a point fixed in this frame stays on the
  // circle when that grows. A plain center line has unit 1 and just moves and turns.
  const ZolMathVector2D along = ZolMathVector2D(_place.direction) * (IsThread() ? double(_place.along) : 1),
                        across = along.Turned90();
  return {along.GetX(),  along.GetY(),         across.GetX(),
          across.GetY(), _place.center.GetX(), _place.center.GetY()};
}

double ZolCenterLineObject::GetLength(int branch) const
{
  // Branches 0 and 2 lie along the direction, 1 and 3 across it, each with its own extension.
  return (branch % 2 ? _place.across : _place.along) + _extensions[branch];
}

ZolMathVector2D ZolCenterLineObject::GetDirection(int branch) const
{
  // Branch 0 points along the direction, and each further branch is a quarter turn on, so branch 2
  // is opposite to 0 and 3 opposite to 1.
  ZolMathVector2D along = _place.direction;
  for (int i = 0; i < branch; ++i) along = along.Turned90();
  return along;
}

ZolMathPoint2D ZolCenterLineObject::GetEnd(int branch) const
{
  const double length = GetLength(branch);
  if (!_place.hasReference || branch % 2 == 0) return _place.center + GetDirection(branch) * length;
  // With a reference the odd branches bend around it, and their length is measured on the arc:
  // length 2 at a distance of 10 turns the center by 0.2 radians, one way for branch 1 and the
  // other way for branch 3.
  const double turn = length / _place.center.DistanceTo(_place.reference);
  return ZolMathTransformation2D(branch == 1 ? turn : -turn, _place.reference,
                                 ZolMathTransformation2D::Rotation) *
         _place.center;
}

HRESULT ZolCenterLineObject::GetPoints(ZolMathPoint2D*& points, int& count)
{
  // The order is fixed: the center, the ends of branches 0 to 3, then the reference if there is
  // one. The array is new on each call and is left to the caller.
  count = _place.hasReference ? 6 : 5;
  points = new ZolMathPoint2D[count];
  points[0] = _place.center;
  for (int i = 0; i < 4; ++i) points[i + 1] = GetEnd(i);
  if (_place.hasReference) points[5] = _place.reference;
  return S_OK;
}

HRESULT ZolCenterLineObject::GetExtensions(ZolListOfDouble& extensions)
{
  for (const double extension : _extensions) extensions.Append(extension);
  return S_OK;
}

HRESULT ZolCenterLineObject::SetExtensions(const ZolListOfDouble& extensions)
{
  // One extension for each branch, in the order 0 to 3. The copy below writes into an array of
  // four, so another count must not get that far.
  ZOL_CHECK_TRUE(extensions.Size() == 4, return E_INVALIDARG);
  std::array<ZolNumber, 4> wanted;
  std::copy(extensions.begin(), extensions.end(), wanted.begin());
  Assign(_extensions, wanted);
  return S_OK;
}

HRESULT ZolCenterLineObject::GetGeometry(ZolListOfDouble& endX, ZolListOfDouble& endY,
                                         ZolListOfDouble& directionX, ZolListOfDouble& directionY,
                                         ZolListOfDouble& starts, ZolListOfDouble& ends)
{
  // Each list gets one entry per branch, in the same order. Directions are those at the center,
  // also for branches that bend, whereas the end points lie on the arc. The range of a branch goes
  // from 0 to its length with extension.
  for (int i = 0; i < 4; ++i) {
    const ZolMathPoint2D end = GetEnd(i);
    const ZolMathVector2D direction = GetDirection(i);
    endX.Append(end.GetX());
    endY.Append(end.GetY());
    directionX.Append(direction.GetX());
    directionY.Append(direction.GetY());
    starts.Append(0);
    ends.Append(GetLength(i));
  }
  return S_OK;
}

HRESULT ZolCenterLineObject::Get3DFeature(ZolISpecObject_var& feature)
{
  feature = nullptr;
  ZolListValZolBaseUnknown_var elements;
  GetLinkedElements(elements);
  // These lists count from 1, so this is the first linked element. Without one, or when it shows
  // nothing, the result is S_OK with a null feature.
  const ZolIDrawItem_var edge = elements.Size() ? elements[1] : ZolBaseUnknown_var();
  ZolBaseUnknown_var shown;
  if (!edge || FAILED(edge->GetLinkedObject(shown)) || !shown) return S_OK;
  ZolUnicodeString key, description;
  int isDescription = 0;
  ZolDrwDimServices::GetThreadKeyOrDescriptionFrom3DSpec(shown, key, description, isDescription);
  // What the edge shows is handed out just when the dimension services know a thread description
  // or key for it.
  if (isDescription || !key.IsEmpty()) feature = shown;
  return S_OK;
}

std::vector<std::array<ZolMathPoint2D, 2>> ZolCenterLineObject::GetLines() const
{
  std::vector<std::array<ZolMathPoint2D, 2>> lines{{GetEnd(0), GetEnd(2)}};
  // With a reference the cross line is curved and comes from GetCurvedLine instead, so it is not
  // drawn twice.
  if (!_place.hasReference) lines.push_back({GetEnd(1), GetEnd(3)});
  return lines;
}

std::optional<ZolCenterLineObject::Arc> ZolCenterLineObject::GetCurvedLine() const
{
  if (!_place.hasReference) return {};
  const ZolMathVector2D away = _place.center - _place.reference;
  const double middle = ZolMathVector2D(1, 0).GetAngleTo(away), radius = away.Norm();
  // Angles count from the x axis, and arc lengths become angles by the radius, as in GetEnd. A
  // center at (10, 0) around the origin with both lengths 2 gives an arc from -0.2 to 0.2.
  return Arc{_place.reference, radius, middle - GetLength(3) / radius, middle + GetLength(1) / radius};
}

std::shared_ptr<const ZolPlaneCurve> ZolCenterLineObject::GetThread() const
{
  if (!IsThread()) return nullptr;
  // The half length along is the larger of the bore or bolt radius and the thread radius, so this
  // is the outer circle, whereas GetThreadCircle gives the one that was derived.
  return std::make_shared<ZolPlaneEllipse>(_place.center, ZolMathVector2D(_place.along, 0), 1, 0, 2 * ZolPI);
}

std::optional<ZolCenterLineObject::Arc> ZolCenterLineObject::GetThreadCircle() const
{
  if (!IsThread()) return {};
  const double first = ZolMathVector2D(1, 0).GetAngleTo(_place.direction);
  // Three quarters of a circle, the usual sign for a thread. For direction (1, 0) it runs from a
  // quarter turn to a full turn and leaves the first quadrant open.
  return Arc{_place.center, _place.threadRadius, first + ZolPI / 2, first + 2 * ZolPI};
}

// ---- axis lines

ZolAxisLineObject::ZolAxisLineObject(ZolFeatureObject* first, ZolFeatureObject* second, double overrun)
    : ZolDressUp(first, second, std::make_unique<ZolPlaneLine>(ZolMathPoint2D(0, 0), ZolMathPoint2D(1, 0)),
                 "DrwAxisLine")
{
  _extensions.fill(overrun);
}

/** In the middle of parallel lines; between others it halves the angle. It reaches as far as they do. */
static std::array<ZolMathPoint2D, 2> GetEndsBetween(const ZolPlaneLine& one, const ZolPlaneLine& other)
{
  const ZolMathLine2D first(one.GetOrigin(), one.GetDirection());
  double onFirst, onSecond;
  // Parallel lines do not give exactly one intersection; the corner is then the origin of the
  // first line and serves just for the test below.
  const bool haveCorner = Intersect(first, {other.GetOrigin(), other.GetDirection()}, onFirst, onSecond) == 1;
  const ZolMathPoint2D corner = first.PointAt(haveCorner ? onFirst : 0);

  // Both lead away from the corner; without one, or when they cross there in their middles, the same way.
  std::array<ZolMathPoint2D, 2> ends{one.GetStart(), one.GetEnd()}, others{other.GetStart(), other.GetEnd()};
  const auto isTurned = [&corner](const std::array<ZolMathPoint2D, 2>& line) {
    return corner.DistanceTo(line[0]) > corner.DistanceTo(line[1]);
  };
  // When the corner is the middle of a line, both of its ends are equally far away and none can be
  // called the outer one. The lines are then paired by the sign of their scalar product.
  const bool cross =
      !IsApart(corner, (ends[0] + ends[1]) / 2) || !IsApart(corner, (others[0] + others[1]) / 2);
  if (haveCorner && !cross) {
    if (isTurned(ends)) std::swap(ends[0], ends[1]);
    if (isTurned(others)) std::swap(others[0], others[1]);
  } else if ((ends[1] - ends[0]) * (others[1] - others[0]) < 0) {
    std::swap(others[0], others[1]);
  }
  // Unit vectors, so that the longer line does not pull the bisector towards itself.
  const ZolMathVector2D along = ZolMathDirection2D(ends[1] - ends[0]),
                        beside = ZolMathDirection2D(others[1] - others[0]);
  for (int i = 0; i < 2; ++i) ends[i] = (ends[i] + others[i]) / 2;
  if (!haveCorner) return ends;
  // Lines from the origin to (10, 0) and to (0, 4) have their outer ends averaged to (5, 2). The
  // bisector runs along (1, 1), and projecting puts the end at (3.5, 3.5). For parallel lines the
  // averages already lie in the middle.
  const ZolMathLine2D middle(corner, along + beside);
  for (ZolMathPoint2D& end : ends) {
    double t;
    middle.Project(end, t);
    end = middle.PointAt(t);
  }
  return ends;
}

bool ZolAxisLineObject::Measure(const ZolMeasuredGeometry& first, const ZolMeasuredGeometry* second)
{
  // When one of two elements is gone, the line stays as it was and the update succeeds. A line
  // made for a single element needs one that has an axis.
  if (!second && HasTwoElements()) return true;
  if (!second && !first.axis) return false;
  Ends ends;
  const ZolPlaneLine* const one = first.GetLine();
  const ZolPlaneLine* const other = second ? second->GetLine() : nullptr;
  if (!second) {
    ends = *first.axis;
  } else if (one && other) {
    ends = GetEndsBetween(*one, *other);
  } else if (one || other) {
    // Along the line, half way to the other element.
    const ZolPlaneLine& line = one ? *one : *other;
    const ZolMathPoint2D place = CenterOf(one ? *second : first);
    double t;
    line.Project(place, t);
    // For a line from (0, 0) to (10, 0) and a point at (3, 4) the foot is (3, 0) and the shift (0,
    // 2), so the axis runs from (0, 2) to (10, 2).
    const ZolMathVector2D half = (place - line.PointAt(t)) / 2;
    ends = {line.GetStart() + half, line.GetEnd() + half};
  } else {
    ends = {CenterOf(first), CenterOf(*second)};
  }
  // Ends that coincide give no direction along which Extend could lengthen the line.
  if (!IsApart(ends[0], ends[1])) return false;
  Extend(ends, _extensions);
  return true;
}

void ZolAxisLineObject::Extend(const Ends& ends, const std::array<ZolNumber, 2>& extensions)
{
  // Sole place where ends, extensions and curve are set, which keeps the three in step; the curve
  // includes the extensions, the stored ends do not. Unchanged input leaves the curve as it is.
  if (ends == _ends && extensions == _extensions) return;
  Assign(_ends, ends);
  Assign(_extensions, extensions);
  const ZolMathDirection2D along = ends[1] - ends[0];
  const ZolMathPoint2D start = ends[0] - along * extensions[0];
  ZolMathPoint2D end = ends[1] + along * extensions[1];
  // Something is left of a line that is drawn in altogether.
  if (!IsApart(start, end))
    end = start + along * (2 * ZolQozTolerances().GetTolerance(ZolQozTolerances::Length));
  SetCurve(std::make_unique<ZolPlaneLine>(start, end));
}

void ZolAxisLineObject::Transform(const ZolMathTransformation2D& similarity)
{
  // The image of a unit vector gives the scale factor for the extensions. The curve is built anew
  // from the moved ends by Extend instead of being transformed itself.
  const double ratio = (similarity * ZolMathVector2D(1, 0)).Norm();
  Extend({similarity * _ends[0], similarity * _ends[1]}, {_extensions[0] * ratio, _extensions[1] * ratio});
}

HRESULT ZolAxisLineObject::GetGeometry(ZolListPtrZolMathLine2D& lines, ZolListOfDouble& starts,
                                       ZolListOfDouble& ends)
{
  // The line and its range from 0 to 1 describe the measured ends; the extensions are asked for
  // separately.
  lines.Append(new ZolMathLine2D(_ends[0], _ends[1]));
  starts.Append(0);
  ends.Append(1);
  return S_OK;
}

HRESULT ZolAxisLineObject::GetExtensions(ZolListOfDouble& start, ZolListOfDouble& far)
{
  start.Append(_extensions[0]);
  far.Append(_extensions[1]);
  return S_OK;
}

HRESULT ZolAxisLineObject::SetExtensions(const ZolListOfDouble& start, const ZolListOfDouble& far)
{
  ZOL_CHECK_TRUE(start.Size() == 1 && far.Size() == 1, return E_INVALIDARG);
  // The ends are passed on unchanged, so just the curve is drawn out or in. The lists count from
  // 1.
  Extend(_ends, {start[1], far[1]});
  return S_OK;
}
