/*
 * Gives a picked view the part that the current window shows as its display area. The command runs
 * through two states: the first picks the view, the second waits until _viewpointAgent is
 * satisfied, and then Action_Cmd measures the window and stores the area. A derived command
 * supplies AnimateViewpoint, which has to see to it that the second state can end, and
 * ConvertToViewPoints, which turns window corners into points of the view.
 */
#include "ZolQelCaptureDisplayAreaCmdAdapt.h"

#include "ZolDrwCoordConverter.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIDftContextualMenuInfos.h"
#include "ZolIDftReframeAreaDefinition.h"
#include "ZolQozTolerances.h"
#include "ZolRectangle.h"
#include "ZolUIActiveObject.h"

ZOL_REGISTER(ZolQelCaptureDisplayAreaCmdAdapt, Implementation, ZolStateCommand, "ZolNull");

void ZolQelCaptureDisplayAreaCmdAdapt::BuildGraph()
{
  typedef ZolQelCaptureDisplayAreaCmdAdapt Self;
  _viewAgent = new ZolPathElementAgent("ViewSelAgt", ZolIDftReframeAreaDefinition::ClassName(),
                                       ZolDialogAgent::PicksOne);
  _viewAgent->SetFilter(Filter(&Self::Filter_Selection));
  AddCSOClient(_viewAgent);
  _viewpointAgent = new ZolDialogAgent("ViewpointAgent", ZolDialogAgent::NoUndoStep);

  ZolDialogState* const selection = GetInitialState("InitState");
  selection->AddDialogAgent(_viewAgent);
  ZolDialogState* const viewpoint = AddDialogState("ViewpointState");
  viewpoint->AddDialogAgent(_viewpointAgent);
  // The action runs between the two states, so an override of AnimateViewpoint can accept
  // _viewpointAgent at once and let the second transition follow.
  AddTransition(selection, viewpoint, IsOutputSetCondition(_viewAgent), Action(&Self::Action_AnimateViewPoint));
  AddTransition(viewpoint, nullptr, IsOutputSetCondition(_viewpointAgent), Action(&Self::Action_Cmd));
}

// Accepts a view only when it lies in the UI active object and does not refuse the capture. A leaf
// without the menu interface is turned down as well.
unsigned char ZolQelCaptureDisplayAreaCmdAdapt::Filter_Selection(ZolDialogAgent*, void*)
{
  const ZolPathElement* const path = _viewAgent->GetValue();
  ZOL_CHECK_PTR(path, return 0);
  if (!ZolIsInUIActiveObject(*path)) return 0;
  const ZolIDftContextualMenuInfos_var infos = path->GetLeafElement();
  ZOL_CHECK_HANDLER(infos, return 0);
  return !infos->IsDisplayAreaCaptureRefused();
}

unsigned char ZolQelCaptureDisplayAreaCmdAdapt::Action_AnimateViewPoint(void*)
{
  const ZolPathElement* const path = _viewAgent->GetValue();
  ZOL_CHECK_PTR(path, return 0);
  const ZolIQesContextSpecific_var view = path->GetLeafElement();
  ZOL_CHECK_HANDLER(view, return 0);
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_CHECK_PTR(layout && layout->GetCurrentWindow(), return 0);
  AnimateViewpoint(GetEditor(), layout->GetCurrentWindow(), view);
  return 1;
}

// Reads the window afresh instead of keeping anything from the first action, so the area is what
// is visible when the second state ends.
void ZolQelCaptureDisplayAreaCmdAdapt::Action_Cmd()
{
  const ZolPathElement* const path = _viewAgent->GetValue();
  ZOL_ENSURE_PTR(path);
  const ZolIDftReframeAreaDefinition_var view = path->GetLeafElement();
  const ZolIQesContextSpecific_var context = view;
  ZOL_ENSURE_HANDLER(view && context);
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  ZOL_ENSURE_PTR(layout);
  auto* const window = dynamic_cast<ZolFrmNavigGraphicWindow*>(layout->GetCurrentWindow());
  ZOL_ENSURE_PTR(window && window->GetViewer());
  const ZolViewer& viewer = *window->GetViewer();
  ZolDrwCoordConverter converter;
  ZOL_ENSURE_TRUE(context->GetCoordConverter(converter) == S_OK);

  float width = 0, height = 0;
  viewer.GetGraphicSize(width, height);
  ZolMathPoint p1, p2, behind;
  // Two opposite corners are enough: for a window of 800 by 600 they are the pixels (0,0) and
  // (800,600).
  ZOL_ENSURE_TRUE(
      viewer.GetViewpointCoordinatesFromPixel({0, 0}, viewer.GetMainViewpoint(), p1, behind) &&
      viewer.GetViewpointCoordinatesFromPixel({width, height}, viewer.GetMainViewpoint(), p2, behind));
  ZolMathPoint2D q1, q2;
  ConvertToViewPoints(p1, p2, GetEditor(), converter, q1, q2);
  // Measured along the diagonal. When the corners practically coincide, the view keeps the area
  // that it had.
  if (q1.DistanceTo(q2) < ZolQozTolerances(context).GetTolerance(ZolQozTolerances::Length)) return;
  const ZolRectangle area(q1, q2);
  // The area is passed as a corner and a size: (5,5) and (45,35) give (5,5), 40 and 30.
  ZOL_CHECK_TRUE(view->SetArea(area.low, area.GetWidth(), area.GetHeight()) == S_OK);
}
