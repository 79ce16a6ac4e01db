#include "ZolDrwDimPartialCurveAgent.h"

#include "IDMPoint2D.h"
#include "ZolExtIVisu.h"
#include "ZolGetEnv.h"
#include "ZolIDrawItem.h"
#include "ZolIView.h"
#include "ZolQozTolerances.h"
#include "ZolSnapMark.h"

ZOL_REGISTER(ZolDrwDimPartialCurveAgent, Implementation, ZolDimPartialCurveAgentExt, "ZolNull");

HRESULT ZolDrwDimPartialCurveAgent::IsSelectionValid(ZolPathElement* path, bool& isValid,
                                                     ZolMathPoint2D& point)
{
  isValid = false;
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  const IDMPoint2D_var picked = path->FindElement(IDMPoint2D::ClassId());
  if (!picked) return S_OK;
  double place[2];
  ZOL_CHECK_TRUE(SUCCEEDED(picked->GetCoordinates(place)), return E_UNEXPECTED);
  point = ZolMathPoint2D(place);
  isValid = true;
  if (!ZolGetEnv("Zol_TDE_LA") || !IsOnTrueDimMode()) return S_OK;
  // In space only a point of the part can lie on its curve.
  ZolMathPoint2D projected;
  const double tolerance = ZolQozTolerances(GetView()).GetTolerance(ZolQozTolerances::Length);
  isValid = ZolIDrawItem_var(picked) && Project(point, projected) && projected.DistanceTo(point) <= tolerance;
  return S_OK;
}

HRESULT ZolDrwDimPartialCurveAgent::RetrieveViewOfSelection(ZolPathElement* path, ZolIView_var& view)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  view = path->FindElement(ZolIView::ClassId());
  return view ? S_OK : E_FAIL;
}

namespace {

class ZolDrwDimPartialCurveVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolDrwDimPartialCurveVisu);

public:
  ZolDrwDimPartialCurveVisu() : ZolExtIVisu(ZolI2DGeoVisu::ClassId()) {}
  ZolRep* BuildRep() override
  {
    const auto* const agent = ZolSysDynamicCast<ZolDimPartialCurveAgentExt>(GetImpl());
    const bool isShown = agent && agent->HasPoint() && (agent->IsOnPoint() || !agent->IsOnTrueDimMode());
    if (!isShown) return Zol2DBagRep::CreateRep();
    ZolMathPoint2D point, projected;
    agent->GetPoint(point, projected);
    return ZolBuildSnapMark(agent->GetView(), point, {projected}, !agent->IsOnPoint());
  }
};

ZOL_REGISTER(ZolDrwDimPartialCurveVisu, DataExtension, ZolI2DGeoVisu, "ZolDimPartialCurveAgentExt");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolDrwDimPartialCurveVisu);
