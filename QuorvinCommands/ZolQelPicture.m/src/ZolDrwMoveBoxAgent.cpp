/*
 * Draws a ghost rectangle that follows the cursor, with the size and the grid position that a
 * click would give to what is placed. Each indication updates the cursor point and the Shift state
 * and then calls OnModify; BuildRep asks the agent for its corner and scaled size. Both answers
 * depend on the target path, which supplies the scale and the grid. The cursor is kept in sheet
 * coordinates.
 */
#include "ZolDrwMoveBoxAgent.h"

#include "ZolEventDistribution.h"
#include "ZolExtIVisu.h"
#include "ZolGhostArea.h"
#include "ZolI2DGeoVisu.h"
#include "ZolQelModifierToolbox.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozCoordConverter.h"
#include "ZolQozTolerances.h"

ZOL_REGISTER(ZolDrwMoveBoxAgent, Implementation, ZolDialogAgent, "ZolNull");

ZolDrwMoveBoxAgent::ZolDrwMoveBoxAgent(const ZolString& name, std::uint64_t behavior)
    : ZolDialogAgent(name, behavior | Prevaluates, ZolOwnedCommand)
{
  FollowActiveView();
}

// Compares with the last active view rather than with the target, so a target given through
// SetTargetPath stays until another view becomes active.
void ZolDrwMoveBoxAgent::FollowActiveView()
{
  ZolPathElement view;
  const bool isKnown = SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingViewPath(GetEditor(), view));
  if (!isKnown || _activeView == view.GetLeafElement()) return;
  _activeView = view.GetLeafElement();
  SetTargetPath(&view);
}

ZolNotifPropagationMode ZolDrwMoveBoxAgent::AnalyseNotification(ZolCommand* from,
                                                                ZolNotification* notification)
{
  ZOL_CHECK_PTR(from && _targetPath, return ZolNotifToFather);
  const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(from, notification);
  if (!indication) return ZolNotifToFather;
  FollowActiveView();
  _cursor = indication->GetSheetPoint();
  _isShiftHeld = ZolQelModifierToolbox::ShiftPressed(from, notification) == S_OK;
  OnModify();
  return ZolNotifKept;
}

ZolMathPoint2D ZolDrwMoveBoxAgent::GetIndicatedPoint() const
{
  // Snapping is done in the coordinates of the target, so the point goes from the sheet to the
  // leaf and back again.
  const ZolQozCoordConverter converter(_targetPath);
  ZolMathPoint2D point = _cursor;
  converter.TopToLeaf(point);
  ZolQelSnapToolbox::SnapOnGridIfNeeded(point, _snapSetting, _isShiftHeld, _targetPath);
  converter.LeafToTop(point);
  return point;
}

HRESULT ZolDrwMoveBoxAgent::GetScaledBox(double& height, double& width) const
{
  double scale = 1;
  const HRESULT found = ZolQelPathElementToolbox::ComputeScaleFromPathElement(_targetPath, scale);
  ZOL_CHECK_TRUE(SUCCEEDED(found), return E_UNEXPECTED);
  height = scale * _height;
  width = scale * _width;
  return S_OK;
}

HRESULT ZolDrwMoveBoxAgent::SetTargetPath(ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  // The agent keeps its own clone, because callers such as FollowActiveView pass a path that lives
  // on their stack.
  _targetPath = ZolTake(path->Clone());
  ZolQelSnapToolbox::GetAnnotSnapSettingContext(_targetPath, _snapSetting);
  OnModify();
  return S_OK;
}

// Refuses a side that is not larger than the tolerance and then keeps the former size. It does not
// call OnModify, so a caller sets the size before the target.
HRESULT ZolDrwMoveBoxAgent::SetBoxSize(double height, double width)
{
  const double least = ZolQozTolerances().GetTolerance(ZolQozTolerances::Comparison);
  ZOL_CHECK_TRUE(height > least && width > least, return E_UNEXPECTED);
  _height = height;
  _width = width;
  return S_OK;
}

class ZolDrwMoveBoxVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolDrwMoveBoxVisu);

public:
  ZolRep* BuildRep() override
  {
    Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
    const auto* const agent = ZolSysDynamicCast<ZolDrwMoveBoxAgent>(GetImpl());
    double height = 0, width = 0;
    ZOL_CHECK_PTR(agent && SUCCEEDED(agent->GetScaledBox(height, width)), return bag);
    const ZolMathPoint2D corner = agent->GetIndicatedPoint();
    const auto left = static_cast<float>(corner.GetX()), right = left + float(width);
    const auto bottom = static_cast<float>(corner.GetY()), top = bottom + float(height);
    // The corners run counter-clockwise from the lower left, as x and y pairs: eight floats for
    // four points.
    const float corners[] = {left, bottom, right, bottom, right, top, left, top};
    ZolAddGhostArea(*bag, corners, 4);
    return bag;
  }
};
ZOL_REGISTER(ZolDrwMoveBoxVisu, DataExtension, ZolI2DGeoVisu, "ZolDrwMoveBoxAgent");
ZOL_TIE(ZolI2DGeoVisu, ZolDrwMoveBoxVisu);
