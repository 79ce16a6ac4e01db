/*
 * Keeps a filled area of a view: its loops, a point inside, the origin of its pattern and links to
 * the geometry around it. The pattern is a child object, the bounding geometry a set of link
 * targets. An update searches the curves of those targets for the face around the inner point and
 * replaces the area only if one is found. The point has to stay inside the area, since the next
 * search starts from it.
 */
#include "ZolAreaFillObject.h"

#include "ZolDrwAreaFillServices.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwEltInView.h"
#include "ZolIDrwPattern.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolIView.h"
#include "ZolPathFromView.h"
#include "ZolPatternObject.h"
#include "ZolSketchGeometry.h"
#include "ZolViewObject.h"

ZOL_REGISTER(ZolAreaFillObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIDrwAreaFill, ZolAreaFillObject);
ZOL_TIE(ZolIDrwEltInView, ZolAreaFillObject);
ZOL_TIE(ZolIQozBuildPathFromView, ZolAreaFillObject);

ZolAreaFillObject::ZolAreaFillObject(const ZolArea& area)
    : ZolFeatureObject("DrwAreaFill"), _area(area), _inside(ZolFindInnerPoint(area))
{}

void ZolAreaFillObject::SetArea(const ZolArea& area, const ZolMathPoint2D& inside,
                                const std::vector<ZolFeatureObject*>& supports)
{
  Assign(_area, area);
  Assign(_inside, inside);
  for (ZolFeatureObject* former : GetLinkTargets()) RemoveLinkTo(former);
  for (ZolFeatureObject* support : supports) AddLinkTo(support);
}

ZolPatternObject* ZolAreaFillObject::GetPattern() const { return FindChild<ZolPatternObject>(); }

HRESULT ZolAreaFillObject::SetPattern(const ZolIDrwPattern_var& pattern)
{
  ZolVar<ZolPatternObject> given = dynamic_cast<ZolPatternObject*>(pattern ? pattern->GetImpl() : nullptr);
  ZOL_CHECK_TRUE(!pattern || (given && !given->IsDeleted()), return E_INVALIDARG);
  ZolPatternObject* const former = GetPattern();
  if (given == former) return S_OK;
  // The former pattern is deleted, not just detached, so setting the same one again must have been
  // ruled out before.
  if (former) former->Delete();
  if (given && given->GetParent()) given = ZolTake(static_cast<ZolPatternObject*>(given->Clone()));
  if (given) AddChild(given);
  return S_OK;
}

HRESULT ZolAreaFillObject::AddProfile(const ZolListValZolMathPoint2D& loop)
{
  // Empty when fewer than three sides are left after equal neighbouring corners are dropped.
  const ZolAreaLoop added = ZolMakeLoop({loop.begin(), loop.end()});
  ZOL_CHECK_TRUE(!added.empty(), return E_INVALIDARG);
  ZolArea area = _area;
  area.push_back(added);
  // Sought in the new area as a whole: a loop added within the old one is a hole and may lie
  // around the old point.
  Assign(_inside, ZolFindInnerPoint(area));
  Assign(_area, area);
  return S_OK;
}

// 1 for an area without bounding geometry, 0 for one that follows it.
int ZolAreaFillObject::GetMode() { return GetLinkTargets().empty(); }

HRESULT ZolAreaFillObject::GetView(ZolIView_var& view)
{
  view = ZolViewObject::Find(this);
  return view ? S_OK : E_FAIL;
}

HRESULT ZolAreaFillObject::BuildPathFromView(ZolPathElement* path) { return ZolExtendPath(path, this); }

void ZolAreaFillObject::Transform(const ZolMathTransformation2D& similarity)
{
  Assign(_area, ZolTransformArea(_area, similarity));
  Assign(_inside, similarity * _inside);
  Assign(_origin, similarity * _origin);
  ZolFeatureObject::Transform(similarity);
}

HRESULT ZolAreaFillObject::DoUpdate()
{
  std::vector<ZolSharedCurve> curves;
  for (const ZolFeatureObject* support : GetLinkTargets())
    if (const auto* const curve = dynamic_cast<const ZolCurveObject*>(support))
      curves.push_back(curve->ShareCurve());
  // Without curves there is nothing to follow, and the loops stay as they were set.
  if (curves.empty()) return S_OK;
  // Coarse gets its turn only when Fine finds no area.
  for (const auto kind : {ZolDrwAreaFillServices::Fine, ZolDrwAreaFillServices::Coarse}) {
    const double tolerance = ZolDrwAreaFillServices::GetTolerance(kind);
    const auto found = ZolFindAreaAgain(curves, _inside, _area, tolerance);
    if (!found) continue;
    Assign(_area, found->area);
    // The area found may be one that the old point is not in, when the curves have moved away from
    // it.
    if (!ZolIsInArea(_area, _inside)) Assign(_inside, ZolFindInnerPoint(_area));
    return S_OK;
  }
  return S_OK;
}
