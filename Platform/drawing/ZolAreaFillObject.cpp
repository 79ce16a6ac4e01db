#include "ZolAreaFillObject.h"

#include "ZolIDrwAreaFill.h"
#include "ZolIDrwEltInView.h"
#include "ZolIQozBuildPathFromView.h"
#include "ZolIView.h"
#include "ZolPathFromView.h"
#include "ZolPatternObject.h"
#include "ZolViewObject.h"

ZOL_REGISTER(ZolAreaFillObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIDrwAreaFill, ZolAreaFillObject);
ZOL_TIE(ZolIDrwEltInView, ZolAreaFillObject);
ZOL_TIE(ZolIQozBuildPathFromView, ZolAreaFillObject);

ZolAreaFillObject::ZolAreaFillObject(const std::vector<ZolAreaLoop>& loops, ZolFeatureObject* support)
    : ZolFeatureObject("DrwAreaFill"), _loops(loops)
{
  if (support) AddLinkTo(support);
}

ZolPatternObject* ZolAreaFillObject::GetPattern() const { return FindChild<ZolPatternObject>(); }

HRESULT ZolAreaFillObject::SetPattern(const ZolIDrwPattern_var& pattern)
{
  ZolVar<ZolPatternObject> given = dynamic_cast<ZolPatternObject*>(pattern ? pattern->GetImpl() : nullptr);
  ZOL_CHECK_TRUE(!pattern || (given && !given->IsDeleted()), return E_INVALIDARG);
  ZolPatternObject* const former = GetPattern();
  if (given == former) return S_OK;
  if (former) former->Delete();
  if (given && given->GetParent()) given = ZolTake(static_cast<ZolPatternObject*>(given->Clone()));
  if (given) AddChild(given);
  return S_OK;
}

HRESULT ZolAreaFillObject::AddProfile(const ZolListValZolMathPoint2D& loop)
{
  ZOL_CHECK_TRUE(loop.Size() > 2, return E_INVALIDARG);
  auto loops = _loops;
  loops.emplace_back(loop.begin(), loop.end());
  Assign(_loops, loops);
  return S_OK;
}

void ZolAreaFillObject::Transform(const ZolMathTransformation2D& similarity)
{
  auto loops = _loops;
  for (ZolAreaLoop& loop : loops)
    for (ZolMathPoint2D& point : loop) point = similarity * point;
  Assign(_loops, loops);
}

int ZolAreaFillObject::GetMode() { return GetLinkTargets().empty(); }

HRESULT ZolAreaFillObject::GetView(ZolIView_var& view)
{
  view = ZolViewObject::Find(this);
  return view ? S_OK : E_FAIL;
}

HRESULT ZolAreaFillObject::BuildPathFromView(ZolPathElement* path) { return ZolExtendPath(path, this); }
