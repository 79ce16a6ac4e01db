#include "ZolCalloutObject.h"

#include "IDMCurve2D.h"
#include "ZolAssociativeLink.h"
#include "ZolIAnnCallout.h"
#include "ZolIAnnCalloutProperties.h"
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

static const char* NameOfKind(ZolCalloutObject::Kind kind)
{
  return kind == ZolCalloutObject::Section      ? "AnnSectionCallout"
         : kind == ZolCalloutObject::Projection ? "AnnProjectionCallout"
                                                : "AnnCallout";
}

ZolCalloutObject::ZolCalloutObject(Kind kind, const ZolMathPoint2D& first, const ZolMathPoint2D& second,
                                   const ZolBaseUnknown_var& specification)
    : ZolFeatureObject(NameOfKind(kind)), _kind(kind), _ends{first, second}, _specification(specification)
{
  const auto profile = ZolTake(new ZolCalloutProfile);
  AddChild(profile);
  profile->AddChild(ZolTake(new ZolSketchCurve(MakeCurve())));
}

std::unique_ptr<ZolPlaneCurve> ZolCalloutObject::MakeCurve() const
{
  if (_kind != Detail) return std::make_unique<ZolPlaneLine>(_ends[0], _ends[1]);
  return std::make_unique<ZolPlaneEllipse>(_ends[0], _ends[1] - _ends[0], 1, 0, 2 * ZolPI);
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
  return specification ? S_OK : S_FALSE;
}

HRESULT ZolCalloutObject::GetEndPoint(int rank, ZolMathPoint2D& point)
{
  ZOL_CHECK_TRUE(rank == 0 || rank == 1, return E_INVALIDARG);
  point = _ends[rank];
  return S_OK;
}

HRESULT ZolCalloutObject::SetEndPoint(int rank, const ZolMathPoint2D& point)
{
  ZOL_CHECK_TRUE(rank == 0 || rank == 1, return E_INVALIDARG);
  const ZolViewObject* const view = ZolViewObject::Find(this);
  const double shortest = ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);
  if ((view && view->IsLockedOnSheet()) || !(point.DistanceTo(_ends[1 - rank]) > shortest)) return E_FAIL;
  if (Assign(_ends[rank], point)) {
    if (ZolSketchCurve* const curve = GetCurve()) curve->SetCurve(MakeCurve());
    ZolMoveFollowers(*this);
  }
  return S_OK;
}

HRESULT ZolCalloutObject::GetLength(double& length)
{
  length = _ends[0].DistanceTo(_ends[1]);
  return S_OK;
}

HRESULT ZolCalloutObject::SetLength(double length)
{
  ZolMathVector2D along = _ends[1] - _ends[0];
  along.Normalize();
  return length > 0 ? SetEndPoint(1, _ends[0] + along * length) : E_INVALIDARG;
}

HRESULT ZolCalloutObject::GetKind(int& kind)
{
  kind = _kind;
  return S_OK;
}

HRESULT ZolCalloutObject::GetTextFree(unsigned char& free)
{
  free = _isTextFree;
  return S_OK;
}

HRESULT ZolCalloutObject::SetTextFree(unsigned char free)
{
  Assign(_isTextFree, free != 0);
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
  for (ZolMathPoint2D& end : _ends) Assign(end, similarity * end);
  ZolFeatureObject::Transform(similarity);
}

// ---- profile

static const ZolCalloutObject* CalloutOf(const ZolCalloutProfile& profile)
{
  return dynamic_cast<ZolCalloutObject*>(profile.GetParent());
}

static bool IsOfKind(const ZolCalloutProfile& profile, ZolCalloutObject::Kind kind)
{
  const ZolCalloutObject* const callout = CalloutOf(profile);
  return callout && callout->GetKind() == kind;
}

bool ZolCalloutProfile::IsSection() const
{
  return IsOfKind(*this, ZolCalloutObject::Section) || IsOfKind(*this, ZolCalloutObject::PlainLine);
}
bool ZolCalloutProfile::IsProjection() const { return IsOfKind(*this, ZolCalloutObject::Projection); }
bool ZolCalloutProfile::IsDetail() const { return IsOfKind(*this, ZolCalloutObject::Detail); }

HRESULT ZolCalloutProfile::GetEndPoints(ZolMathPoint points[2], ZolMathVector& direction)
{
  const ZolCalloutObject* const callout = CalloutOf(*this);
  ZolViewObject* const view = ZolViewObject::Find(this);
  if (!callout || !view) return E_FAIL;
  const ZolMathPlane plane = view->GetViewPlane();
  const auto toSpace = [&plane](const ZolMathPoint2D& p) { return plane.PointAt(p.GetX(), p.GetY()); };
  const ZolMathPoint2D &first = callout->GetEndPoint(0), &second = callout->GetEndPoint(1);
  points[0] = toSpace(first);
  points[1] = toSpace(second);
  direction = toSpace(first + (second - first).Turned90()) - points[0];
  direction.Normalize();
  return S_OK;
}

HRESULT ZolCalloutProfile::GetPoints(int& count, ZolMathPoint*& points, int& mode, ZolMathVector& direction,
                                     bool)
{
  ZolMathPoint ends[2];
  if (FAILED(GetEndPoints(ends, direction))) return E_FAIL;
  count = 2;
  points = new ZolMathPoint[2]{ends[0], ends[1]};
  mode = 0;
  return S_OK;
}

HRESULT ZolCalloutProfile::GetGeometry(ZolBaseUnknown_var& geometry)
{
  geometry = this;
  return S_OK;
}
