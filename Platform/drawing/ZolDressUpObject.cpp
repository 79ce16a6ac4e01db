#include "ZolDressUpObject.h"

#include <algorithm>

#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwThread.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolIView.h"
#include "ZolPathFromView.h"
#include "ZolQozTolerances.h"
#include "ZolViewObject.h"

ZOL_REGISTER(ZolDressUpObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIDrwEltInView, ZolDressUpObject);
ZOL_TIE(ZolIQozBuildPathFromView, ZolDressUpObject);
ZOL_COMPONENT("DrwCenterLine", "ZolCenterLineObject");
ZOL_COMPONENT("DrwThread", "DrwCenterLine");
ZOL_REGISTER(ZolCenterLineObject, Implementation, ZolDressUpObject, "ZolNull");
ZOL_TIE(ZolIDrwCenterLine, ZolCenterLineObject);
ZOL_TIE_WHEN(ZolIDrwThread, ZolCenterLineObject, ZolCenterLineObject::IsThread);
ZOL_REGISTER(ZolAxisLineObject, Implementation, ZolDressUpObject, "ZolNull");
ZOL_TIE(ZolIDrwAxisLine, ZolAxisLineObject);

// ---- what both have

ZolDressUpObject::ZolDressUpObject(const ZolString& typeName, ZolFeatureObject* first,
                                   ZolFeatureObject* second)
    : ZolFeatureObject(typeName)
{
  for (ZolFeatureObject* element : {first, second}) {
    if (!element) continue;
    _elements.push_back({ZolBaseUnknown_WR(element), {}});
    AddLinkTo(element);
  }
}

void ZolDressUpObject::OnTargetReplaced(ZolFeatureObject* former, ZolFeatureObject* target)
{
  for (ZolMeasuredElement& element : _elements)
    if (element.element == ZolBaseUnknown_WR(former)) element.element = target;
  ZolFeatureObject::OnTargetReplaced(former, target);
}

HRESULT ZolDressUpObject::GetLinkedElements(ZolListValZolBaseUnknown_var& elements)
{
  for (const ZolMeasuredElement& element : _elements)
    if (ZolFeatureObject* const feature = element.GetFeature()) elements.Append(feature);
  return S_OK;
}

HRESULT ZolDressUpObject::GetView(ZolIView_var& view)
{
  view = ZolViewObject::Find(this);
  return view ? S_OK : E_FAIL;
}

HRESULT ZolDressUpObject::BuildPathFromView(ZolPathElement* path) { return ZolExtendPath(path, this); }

HRESULT ZolDressUpObject::DoUpdate()
{
  ZolMeasuredGeometry geometry[2];
  if (_elements.empty() || !_elements[0].GetGeometry(geometry[0])) return S_OK;
  const bool hasSecond = _elements.size() > 1 && _elements[1].GetGeometry(geometry[1]);
  return Measure(geometry[0], hasSecond ? &geometry[1] : nullptr) ? S_OK : E_FAIL;
}

void ZolDressUpObject::Transform(const ZolMathTransformation2D& similarity)
{
  auto elements = _elements;
  for (ZolMeasuredElement& element : elements) element.point = similarity * element.point;
  Assign(_elements, elements);
  TransformLines(similarity);
  ZolFeatureObject::Transform(similarity);
}

static ZolMathPoint2D CenterOf(const ZolMeasuredGeometry& element)
{
  const ZolPlaneEllipse* const ellipse = element.GetEllipse();
  return ellipse ? ellipse->GetCenter() : element.point;
}

// ---- center lines

ZolCenterLineObject::ZolCenterLineObject(ZolFeatureObject* element, ZolFeatureObject* reference,
                                         ThreadKind thread)
    : ZolDressUpObject(thread == NoThread ? "DrwCenterLine" : "DrwThread", element, reference),
      _thread(thread)
{}

bool ZolCenterLineObject::Measure(const ZolMeasuredGeometry& element, const ZolMeasuredGeometry* reference)
{
  constexpr double OfPoint = 5;
  const ZolPlaneEllipse* const ellipse = element.GetEllipse();
  if (element.curve && !ellipse) return false;
  Place place;
  place.center = CenterOf(element);
  place.along = ellipse ? ellipse->GetMajorAxis().Norm() : OfPoint;
  place.across = ellipse ? place.along * ellipse->GetRatio() : OfPoint;
  if (ellipse && !ellipse->IsCircle()) place.direction = ellipse->GetMajorAxis();
  if (reference && reference->GetLine()) {
    place.direction = reference->GetLine()->GetDirection();
  } else if (reference) {
    const ZolMathVector2D away = place.center - CenterOf(*reference);
    place.hasReference = away.Norm() > ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
    if (place.hasReference) place.direction = away, place.reference = CenterOf(*reference);
  }
  Assign(_place, place);
  return true;
}

void ZolCenterLineObject::TransformLines(const ZolMathTransformation2D& similarity)
{
  const ZolMathVector2D first = similarity * ZolMathVector2D(_place.direction);
  const ZolMathVector2D second = similarity * ZolMathVector2D(_place.direction).Turned90();
  const double ratio = first.Norm();
  Place place = _place;
  place.center = similarity * place.center;
  place.direction = first;
  place.along *= ratio, place.across *= ratio;
  place.reference = similarity * place.reference;
  Assign(_place, place);
  auto extensions = _extensions;
  for (double& extension : extensions) extension *= ratio;
  // In a mirror image the branches follow each other the other way round.
  if ((first ^ second) < 0) std::swap(extensions[1], extensions[3]);
  Assign(_extensions, extensions);
}

ZolMathVector2D ZolCenterLineObject::GetBranch(int branch) const
{
  ZolMathVector2D along = _place.direction;
  for (int i = 0; i < branch; ++i) along = along.Turned90();
  return along * ((branch % 2 ? _place.across : _place.along) + _extensions[branch]);
}

HRESULT ZolCenterLineObject::GetPoints(ZolMathPoint2D*& points, int& count)
{
  count = _place.hasReference ? 6 : 5;
  points = new ZolMathPoint2D[count];
  points[0] = _place.center;
  for (int i = 0; i < 4; ++i) points[i + 1] = _place.center + GetBranch(i);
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
  ZOL_CHECK_TRUE(extensions.Size() == 4, return E_INVALIDARG);
  std::array<double, 4> wanted;
  std::copy(extensions.begin(), extensions.end(), wanted.begin());
  Assign(_extensions, wanted);
  return S_OK;
}

HRESULT ZolCenterLineObject::GetGeometry(ZolListOfDouble& endX, ZolListOfDouble& endY,
                                         ZolListOfDouble& directionX, ZolListOfDouble& directionY,
                                         ZolListOfDouble& starts, ZolListOfDouble& ends)
{
  for (int i = 0; i < 4; ++i) {
    ZolMathVector2D branch = GetBranch(i);
    const ZolMathPoint2D end = _place.center + branch;
    endX.Append(end.GetX());
    endY.Append(end.GetY());
    starts.Append(0);
    ends.Append(branch.Norm());
    branch.Normalize();
    directionX.Append(branch.GetX());
    directionY.Append(branch.GetY());
  }
  return S_OK;
}

HRESULT ZolCenterLineObject::Get3DFeature(ZolISpecObject_var& feature)
{
  feature = nullptr;
  return S_OK;
}

std::vector<std::array<ZolMathPoint2D, 2>> ZolCenterLineObject::GetSegments() const
{
  return {{_place.center + GetBranch(0), _place.center + GetBranch(2)},
          {_place.center + GetBranch(1), _place.center + GetBranch(3)}};
}

// ---- axis lines

ZolAxisLineObject::ZolAxisLineObject(ZolFeatureObject* first, ZolFeatureObject* second)
    : ZolDressUpObject("DrwAxisLine", first, second)
{}

bool ZolAxisLineObject::Measure(const ZolMeasuredGeometry& first, const ZolMeasuredGeometry* second)
{
  if (!second && !first.axis) return false;
  if (!second) return Assign(_ends, *first.axis), true;
  const ZolPlaneLine* one = first.GetLine();
  const ZolPlaneLine* other = second->GetLine();
  std::array<ZolMathPoint2D, 2> ends;
  if (one && other) {
    // Between the ends that belong together.
    ZolMathPoint2D start = other->GetStart(), end = other->GetEnd();
    if (one->GetDirection() * other->GetDirection() < 0) std::swap(start, end);
    ends = {(one->GetStart() + start) / 2, (one->GetEnd() + end) / 2};
  } else if (one || other) {
    // Along the line, half way to the other element.
    const ZolPlaneLine& line = one ? *one : *other;
    const ZolMathPoint2D place = CenterOf(one ? *second : first);
    double t;
    line.Project(place, t);
    const ZolMathVector2D half = (place - line.PointAt(t)) / 2;
    ends = {line.GetStart() + half, line.GetEnd() + half};
  } else {
    ends = {CenterOf(first), CenterOf(*second)};
  }
  if (ends[0].DistanceTo(ends[1]) <= ZolQozTolerances().GetTolerance(ZolQozTolerances::Length)) return false;
  Assign(_ends, ends);
  return true;
}

void ZolAxisLineObject::TransformLines(const ZolMathTransformation2D& similarity)
{
  const double ratio = (similarity * ZolMathVector2D(1, 0)).Norm();
  Assign(_ends, {similarity * _ends[0], similarity * _ends[1]});
  Assign(_extensions, {_extensions[0] * ratio, _extensions[1] * ratio});
}

HRESULT ZolAxisLineObject::GetGeometry(ZolListPtrZolMathLine2D& lines, ZolListOfDouble& starts,
                                       ZolListOfDouble& ends)
{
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
  Assign(_extensions, {start[1], far[1]});
  return S_OK;
}

std::vector<std::array<ZolMathPoint2D, 2>> ZolAxisLineObject::GetSegments() const
{
  ZolMathVector2D along = _ends[1] - _ends[0];
  along.Normalize();
  return {{_ends[0] - along * _extensions[0], _ends[1] + along * _extensions[1]}};
}
