/*
 * Leads the user through three states: selecting, picking a reference, and confirming the
 * distances in a window. The first condition gives the view of the selection to the reference
 * agent, the second one reads the point, and OpenOffsetWnd adapts the window to what was selected.
 * AlignDim then moves the systems itself through PlaceSystem and sets up an engine for the
 * dimensions, which LineUp of the base class runs. The window is built once with the graph and
 * from then on is just shown and hidden.
 */
#include "ZolQelLineUpCmd.h"

#include <algorithm>

#include "Zol2DPointIndication.h"
#include "ZolDimSystemMove.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionParts.h"
#include "ZolIDrwDimLineUp.h"
#include "ZolIDrwDimSystemMdl.h"
#include "ZolQel3PtsAmbiguityAgent.h"
#include "ZolQelLineUpEngine.h"
#include "ZolQelOffsetWnd.h"

ZOL_REGISTER(ZolQelLineUpCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelLineUpCmd);

ZolQelLineUpCmd::ZolQelLineUpCmd() : ZolDimLineUpCmd("LineUp")
{
  Need(_view);
  Remember(_reference);
}

ZolStatusChangeRC ZolQelLineUpCmd::Activate(ZolCommand*, ZolNotification*)
{
  // Paired with the activation in Cancel: a way out that went round Cancel would leave the switch
  // off.
  _systemSwitch.DeactivateSystemSwitch();
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolQelLineUpCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  _systemSwitch.ActivateSystemSwitch();
  HideWork();
  return ZolDimLineUpCmd::Cancel(from, notification);
}

// ---- graph

void ZolQelLineUpCmd::BuildGraph()
{
  typedef ZolQelLineUpCmd Self;
  ZolDialogState* const dimensions = CreateSelectionState("_pPathElt");
  // Made by a virtual method, so that a derived command can have its reference picked in another
  // way.
  _referenceAgent = Create3PtsAmbiguityAgent();
  _pointAgent = new Zol2DPointIndication;
  _pointAgent->SetActivateMode();
  _window = new ZolQelOffsetWnd(Location);
  _window->Build();
  HideWork();
  _windowAgent = new ZolDialogAgent("_wndAgent");
  ZolNotification* const ok = _window->GetDiaOKNotification();
  for (ZolNotification* const end : {ok, _window->GetDiaCANCELNotification(),
                                     _window->GetDiaCLOSENotification(), _window->GetWindCloseNotification()})
    _windowAgent->AcceptOnNotify(_window, end);

  ZolDialogState* const reference = AddDialogState("waitForRefState");
  reference->AddDialogAgent(_referenceAgent);
  _offsetState = AddDialogState("waitForOffsetState");
  _offsetState->AddDialogAgent(_pointAgent);
  _offsetState->AddDialogAgent(_windowAgent);

  AddTransition(dimensions, reference, Condition(&Self::Condition_SelectDimAndView));
  AddTransition(reference, _offsetState, Condition(&Self::Condition_SelectRef), Action(&Self::OpenOffsetWnd));
  // Stands before the transition below, whose condition names no notification and so does not tell
  // OK from the other endings. A click in the viewer leads to AlignDim as well.
  AddTransition(_offsetState, nullptr,
                OrCondition(IsLastModifiedAgentCondition(_pointAgent),
                            IsLastModifiedAgentCondition(_windowAgent, ok)),
                Action(&Self::AlignDim));
  AddTransition(_offsetState, nullptr, IsLastModifiedAgentCondition(_windowAgent));  // cancelled or closed
}

// ---- the reference

ZolQel3PtsAmbiguityAgent* ZolQelLineUpCmd::Create3PtsAmbiguityAgent()
{
  return new ZolQel3PtsAmbiguityAgent(
      "_pAmbiguityAgent", ZolQel3PtsAmbiguityAgent::Dimensions | ZolQel3PtsAmbiguityAgent::Geometry);
}

ZolIView_var ZolQelLineUpCmd::GetViewOfSelection(const ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return {});
  return path->FindElement(ZolIView::ClassId());
}

unsigned char ZolQelLineUpCmd::Condition_SelectDimAndView(void* data)
{
  if (!Condition_SelectDim(data)) return 0;
  // Taken from the first picked path, even when that one is not among the changeable ones. The
  // reference agent refuses elements as long as it has no view, so a selection without a view does
  // not get past this condition.
  _view = GetViewOfSelection(_selected.front());
  return _view && SUCCEEDED(_referenceAgent->SetView(_view));
}

unsigned char ZolQelLineUpCmd::Condition_SelectRef(void*)
{
  if (!_referenceAgent->IsOutputSet()) return 0;
  ZolIView_var view;
  const HRESULT result = _referenceAgent->GetAmbiguityPointOnWorkingView(_reference, view);
  // Comes after the point has been read, and readies the agent for another pick if the user
  // returns to this state.
  _referenceAgent->InitializeAcquisition();
  // A free place gives S_FALSE, which counts as success here; the view shows whether there is a
  // point at all.
  return SUCCEEDED(result) && view;
}

// ---- the window

void ZolQelLineUpCmd::HideWork()
{
  if (_window) _window->SetVisibility(ZolDlgHide);
}

void ZolQelLineUpCmd::ShowWork()
{
  if (_view) _referenceAgent->SetView(_view);
  // The window belongs to the last state alone. Opening it anew also adapts it again to the
  // current lists.
  if (IsIn(_offsetState)) OpenOffsetWnd(nullptr);
}

unsigned char ZolQelLineUpCmd::OpenOffsetWnd(void*)
{
  ZOL_CHECK_PTR(_window, return 0);
  const auto isRadius = [](const ZolIDrwDimDimension_var& dimension) {
    return IsLengthOrAngleOrRadiusDim(dimension) == 2;
  };
  // A system is counted by its reference dimension, so that the window offers the fields for its
  // kind as well.
  std::vector<ZolIDrwDimDimension_var> all = _dimensions;
  for (const ZolIDrwDimSystem_var& system : _systems) {
    ZolIDrwDimDimension_var reference;
    const ZolIDrwDimLineUp_var lineUp = system;
    if (lineUp && SUCCEEDED(lineUp->GetReferenceDimension(reference))) all.push_back(reference);
  }
  const auto radii = std::ranges::count_if(all, isRadius);
  const auto lengths = static_cast<std::ptrdiff_t>(all.size()) - radii;
  const auto cumulated = std::ranges::count_if(
      _dimensions, [&](const auto& dimension) { return !isRadius(dimension) && ZolIsCumulated(dimension); });
  // Two lengths and a radius give three in all, one radius and two lengths, and areAllCumulated
  // holds if both lengths are cumulated. Systems add to the lengths but not to the cumulated ones,
  // so a system of lengths makes it false. With radii alone it is 0 == 0 and thus true.
  _window->Adapt({.hasLengths = lengths > 0,
                  .hasRadii = radii > 0,
                  .hasSingleOnes = !_dimensions.empty(),
                  .areAllCumulated = cumulated == lengths});
  _window->SetVisibility(ZolDlgShow);
  return 1;
}

// ---- the lines

unsigned char ZolQelLineUpCmd::AlignDim(void*)
{
  ZOL_CHECK_PTR(_window, return 0);
  HideWork();
  _window->Apply();
  // A click in the viewer stands for the reference itself.
  const bool isClick = _pointAgent->IsOutputSet();
  // A click drops just the distance from the reference. The spacing between the dimensions still
  // comes from the window.
  const double baseLength = isClick ? 0 : _window->GetBaseLength(),
               baseAngle = isClick ? 0 : _window->GetBaseAngle();
  const unsigned style = _window->GetStyle();
  // Systems count as lone ones here: a style that leaves those keeps the systems in place, and
  // LineUp merely tidies them. Otherwise they are placed first and tidied afterwards.
  if (!(style & ZolQelLineUpEngine::LeavesLoneOnes))
    for (const ZolIDrwDimSystem_var& system : _systems)
      if (!system->IsNull()) PlaceSystem(system, baseLength, baseAngle);

  ZolQelLineUpEngine engine;
  engine.SetReference(_view, _reference);
  engine.SetBaseOffsetLength(baseLength);
  engine.SetBaseOffsetAngle(baseAngle);
  engine.SetOffsetLength(_window->GetLength());
  engine.SetOffsetAngle(_window->GetAngle());
  return LineUp(engine, style, _window->AddsFunnels());
}

void ZolQelLineUpCmd::PlaceSystem(const ZolIDrwDimSystem_var& system, double baseLength,
                                  double baseAngle) const
{
  const ZolIDrwDimLineUp_var lineUp = system;
  const ZolIDrwDimSystemMdl_var model = system;
  const ZolIView_var view = ZolGetView(system);
  ZolIDrwDimDimension_var dimension;
  if (!lineUp || !model || !view || FAILED(lineUp->GetReferenceDimension(dimension))) return;
  ZolMathPoint2D reference = _reference;
  ZolDimLinePoints points;
  // The reference was picked in _view, but the system is moved in the coordinates of its own view.
  if (!ZolQelLineUpEngine::ConvertFromViewToView(_view, view, reference)) return;
  if (IsRadiusDim(dimension) && ZolQelLineUpEngine::GetDimLinePoints(dimension, points)) {
    // A radius turns about its centre instead of moving away: with the centre at (0, 0), the
    // reference at (10, 0) and a base angle of 90 degrees, the system is lined up through (0, 10).
    reference = ZolMathTransformation2D(baseAngle * ZolDegreeToRadian, points.center,
                                        ZolMathTransformation2D::Rotation) *
                reference;
    lineUp->LineUp(&reference);
    return;
  }
  // Away from the geometry; the values keep their places along the lines.
  const double away = ZolGetSystemMove(dimension, ZolGetShownValuePlace(dimension), reference).GetY() +
                      baseLength / ZolQelLineUpEngine::GetAnnotationScale(view);
  // The base length is in millimetres on the sheet and is divided by the scale of the view: a move
  // of 12 to the reference and a base length of 10 at scale 0.5 make 12 + 20 = 32. The first
  // component stays 0, so nothing shifts along the lines.
  model->Move({0, away}, 2, 1);
}
