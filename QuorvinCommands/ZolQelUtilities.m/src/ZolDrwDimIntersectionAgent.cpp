/*
 * Finds the crossing of two lines near the mouse and offers it as a place to pick. On each
 * notification the agent forgets its last result, gathers lines from around the mouse and from a
 * shared stack of earlier ones, and has the crossing computed in view coordinates. Crossing and
 * paths are kept in the agent, from which the visualization below builds its mark. The current
 * view must be set through SetCurrentView, so that agent and stack agree on it.
 */
#include "ZolDrwDimIntersectionAgent.h"

#include "IDMLine2D.h"
#include "ZolDfuViewerToolbox.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwFarElementStack.h"
#include "ZolDrwTrapElementStack.h"
#include "ZolEventDistribution.h"
#include "ZolExtIVisu.h"
#include "ZolFrmEditor.h"
#include "ZolISheet.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"
#include "ZolSnapMark.h"

ZOL_REGISTER(ZolDrwDimIntersectionAgent, Implementation, ZolDimIntersectionAgentExt, "ZolNull");

ZolDrwDimIntersectionAgent::ZolDrwDimIntersectionAgent(const ZolString& name)
    : ZolDimIntersectionAgentExt(name)
{
  SetTopmostOnly();  // it takes a place, whatever lies there
  SetCurrentView(ZolQeuEditorToolbox::GetActiveWorkingView<ZolIView>(GetEditor()));
}

void ZolDrwDimIntersectionAgent::SetCurrentView(const ZolIView_var& view)
{
  _view = view;
  // The stack is a single instance shared by all users, so it has to be told of each change of
  // view.
  ZolDrwFarElementStack::GetUniqueInstance().SetViewAndInterface(view, IDMLine2D::ClassId());
}

void ZolDrwDimIntersectionAgent::LockView(const ZolIView_var& view)
{
  ZolDimIntersectionAgentExt::LockView(view);
  if (view && !view->IsEqual(_view)) SetCurrentView(view);
}

bool ZolDrwDimIntersectionAgent::IsIntersectionDetectionOn() const
{
  return !_isLocked && ZolReadSetting("DraftingOptions", "DrwIntersDetect", 0);
}

// Besides filtering, this can switch the current view: a path from another view is refused while
// the view is locked and otherwise makes its view the current one. Paths outside a view, or whose
// view has no sheet, are refused.
ZolPathElement* ZolDrwDimIntersectionAgent::PrecheckPath(ZolPathElement* path)
{
  ZOL_CHECK_TRUE(path && _view, return nullptr);
  if (!IsIntersectionDetectionOn()) return nullptr;
  const ZolIView_var view = path->FindElement(ZolIView::ClassId());
  ZolISheet_var sheet;
  if (!view || FAILED(view->GetSheet(sheet))) return nullptr;
  if (!view->IsEqual(_view)) {
    if (_isViewLocked) return nullptr;
    SetCurrentView(view);
  }
  return ZolDimIntersectionAgentExt::PrecheckPath(path);
}

ZolBaseUnknown* ZolDrwDimIntersectionAgent::DecodeNotification(ZolCommand* from,
                                                               ZolNotification* notification)
{
  if (_view && _view->IsNull())  // it has gone with its sheet
    SetCurrentView(ZolQeuEditorToolbox::GetActiveWorkingView<ZolIView>(GetEditor()));
  const bool hadCrossing = _crossing.has_value();
  // Cleared before any return, so that a crossing never outlasts the notification that found it.
  _crossing.reset();
  _paths[0] = _paths[1] = nullptr;
  if (!from || !notification || !_view || !IsIntersectionDetectionOn()) {
    // Only a mark that was shown needs a redraw.
    if (hadCrossing) OnModify();
    return nullptr;
  }
  // Lines stay candidates when the mouse has left them: crossings may lie apart.
  const auto* const under =
      static_cast<ZolPathElement*>(ZolDimIntersectionAgentExt::DecodeNotification(from, notification));
  // The line under the mouse is remembered first, so that Find below already gets it from the
  // stack.
  if (under) ZolDrwFarElementStack::GetUniqueInstance().AddElementInFirstPos(*under);
  if (const auto indication = ZolEventDistribution::Ask<Zol2DIndication>(from, notification))
    Find(indication->GetSheetPoint());
  if (hadCrossing || _crossing) OnModify();
  // The first line of the crossing, or null when none was found.
  return _paths[0];
}

/** The length of a pixel on the sheet. */
static double GetPixelSize(const ZolViewer& viewer)
{
  const Zol2DViewpoint* const viewpoint = viewer.GetMain2DViewpoint();
  if (!viewpoint) return 0;
  // Two neighbouring pixels are mapped to the sheet, so the result follows the zoom.
  return viewer.GetModelPoint({0, 0}, *viewpoint).DistanceTo(viewer.GetModelPoint({1, 0}, *viewpoint));
}

// Relies on DecodeNotification having cleared the result, since it returns without writing when
// nothing is found.
void ZolDrwDimIntersectionAgent::Find(const ZolMathPoint2D& onSheet)
{
  ZolViewer* const viewer = ZolDfuViewerToolbox::GetCurrentViewer(GetEditor());
  ZolDrwTrapElementStack candidates(viewer);
  candidates.SetReferenceIID(IDMLine2D::ClassId());
  candidates.SetCurrentView(_view);
  candidates.TrapElements();
  for (const auto& path : ZolDrwFarElementStack::GetUniqueInstance().GetPaths()) candidates.AddElement(path);

  // Both lists grow together, so an index into the lines also finds the path. Elements without
  // line data are left out of both.
  std::vector<ZolVar<ZolPathElement>> paths;
  std::vector<ZolDrwIntersectionToolbox::Segment> lines;
  for (const auto& path : candidates.GetPaths()) {
    const auto line = ZolDrwIntersectionToolbox::GetLineData(path->GetLeafElement());
    if (!line) continue;
    paths.push_back(path);
    lines.push_back(*line);
  }

  constexpr double Window = 20;  // half of it, in pixels
  const ZolDrwCoordConverter converter(_view);
  // With a pixel size of 0.1 the reach is 2, and a mouse at x = 50 accepts crossings from 48 to
  // 52. Without a viewer the reach is 0.
  const double reach = viewer ? Window * GetPixelSize(*viewer) : 0;
  // Taken by value, because the conversion to the sheet overwrites its argument.
  const auto isNear = [&](ZolMathPoint2D place) {
    converter.ViewToSheet(place);
    return std::abs(place.GetX() - onSheet.GetX()) <= reach &&
           std::abs(place.GetY() - onSheet.GetY()) <= reach;
  };
  ZolMathPoint2D mouse = onSheet;
  // The lines are compared with the mouse in the view, while the window is checked on the sheet,
  // hence the two conversions in opposite directions.
  converter.SheetToView(mouse);
  const auto found = ZolDrwIntersectionToolbox::ComputeIntersection(lines, mouse, isNear);
  if (!found) return;
  _crossing = found->crossing;
  _paths[0] = paths[found->first];
  _paths[1] = paths[found->second];
}

// ---- what is shown

namespace {

class ZolDrwDimIntersectionVisu : public ZolExtIVisu {
  ZOL_CLASS(ZolDrwDimIntersectionVisu);

public:
  ZolDrwDimIntersectionVisu() : ZolExtIVisu(ZolI2DGeoVisu::ClassId()) {}
  ZolRep* BuildRep() override
  {
    const auto* const agent = ZolSysDynamicCast<ZolDrwDimIntersectionAgent>(GetImpl());
    const ZolLineCrossing* const crossing = agent ? agent->GetIntersection() : nullptr;
    // Without a crossing an empty bag is shown, which takes away the earlier mark.
    if (!crossing) return Zol2DBagRep::CreateRep();
    return ZolBuildSnapMark(agent->GetCurrentView(), crossing->place,
                            {crossing->nearEnds[0], crossing->nearEnds[1]});
  }
};

// Attached to the agent's class, which is why GetImpl can be cast to the agent in BuildRep.
ZOL_REGISTER(ZolDrwDimIntersectionVisu, DataExtension, ZolI2DGeoVisu, "ZolDrwDimIntersectionAgent");

}  // namespace

ZOL_TIE(ZolI2DGeoVisu, ZolDrwDimIntersectionVisu);
