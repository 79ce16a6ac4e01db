// How the user picks a support, an element for the orientation, or a viewpoint. At most one of these is under way; only then a
// click in free space does not end the command.

#include "ZolAcquisitionAgent.h"
#include "ZolFrmEditor.h"
#include "ZolHjqViewpointAgent.h"
#include "ZolIWkvChangeViewSupport.h"
#include "ZolPathElementAgent.h"
#include "ZolQelLoadToolbox.h"
#include "ZolQelViewCreationDlg.h"
#include "ZolQozTolerances.h"
#include "ZolWkvViewChangeViewSupportCmd.h"

typedef ZolQelViewCreationDlg Dlg;

// ---- begin

HRESULT ZolWkvViewChangeViewSupportCmd::AddOrRemoveAgentOnViewEditionState(ZolDialogAgent* agent,
                                                                           unsigned char add)
{
  // Without the state or the agent nothing is changed and E_UNEXPECTED comes back.
  ZOL_CHECK_PTR(_editionState && agent, return E_UNEXPECTED);
  add ? _editionState->AddDialogAgent(agent) : _editionState->RemoveDialogAgent(agent);
  // Runs after a removal as well as after an addition, so an agent is initialised again whichever
  // way it goes.
  agent->InitializeAcquisition();
  return S_OK;
}

// S_FALSE, for an agent that is not there, is also a success code. Callers must compare with S_OK;
// SUCCEEDED would hold in both cases.
HRESULT ZolWkvViewChangeViewSupportCmd::IsAgentOnViewEditionState(ZolCommand* agent) const
{
  ZOL_CHECK_PTR(_editionState, return E_UNEXPECTED);
  for (int i = 0; i < _editionState->GetAgentCount(); ++i)
    if (_editionState->GetAgent(i)->IsEqual(agent)) return S_OK;
  return S_FALSE;
}

// Swaps the agent for free-space clicks against the one that picks, so such a click cannot end the
// command while something is wanted. AwaitNothing does the reverse.
void ZolWkvViewChangeViewSupportCmd::StartAcquisition(ZolDialogAgent* agent, Wanted wanted,
                                                      const char* prompt)
{
  AddOrRemoveAgentOnViewEditionState(agent, 1);
  AddOrRemoveAgentOnViewEditionState(_indicationAgent, 0);
  SetStatusBarMessage(prompt);
  _wanted = wanted;
}

// Gives up a pending orientation first, then reads the mode from the dialog to decide what is
// awaited.
unsigned char ZolWkvViewChangeViewSupportCmd::Action_ActivateSelectSupportAgent()
{
  // PendingOrientation spares the support half. With PendingAny, an associative mode that still
  // has no name could be set back to isolated here, just before it is read below.
  ZOL_CHECK_TRUE(SUCCEEDED(ForceTypeIfAgentOnViewEditionState(PendingOrientation)), return 0);
  ZolQelAssociativityMode mode = ZolQelIsolated;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetAssociativityMode(mode)), return 0);
  const bool isFollowing = mode == ZolQelAssociative;
  // Associative with an empty name awaits SupportToFollow. Associative with a name already shown,
  // or isolated, awaits Support, since the mode then lacks nothing.
  const bool isPending = isFollowing && _dialog->IsSupportNameEmpty() == S_OK;
  StartAcquisition(_supportReferenceAgent, isPending ? SupportToFollow : Support,
                   isFollowing ? "AssociativeSupport" : "IsolatedSupport");
  // Has to follow ForceTypeIfAgentOnViewEditionState, which removes the highlights of both
  // references.
  if (_supportReference) HighlightSupportReference(_supportReference, 1);
  return 1;
}

// The counterpart of the support action: a support that is still missing is given up, and the
// orientation type in the dialog stays as the user set it.
unsigned char ZolWkvViewChangeViewSupportCmd::Action_ActivateSelectOrientationAgent()
{
  ZOL_CHECK_TRUE(SUCCEEDED(ForceTypeIfAgentOnViewEditionState(PendingSupport)), return 0);
  ZolQelOrientationType type = ZolQelImplicitOrientation;
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetOrientationType(type)), return 0);
  // Any type but ZolQelParallelToLine is taken to need a surface.
  const bool isLine = type == ZolQelParallelToLine;
  StartAcquisition(_orientationReferenceAgent, isLine ? Line : Surface,
                   isLine ? "LineicElement" : "SurfacicElement");
  // The kept path belongs to _orientationType. When the dialog already shows another type, that
  // path is no longer the current reference and stays unlit. A null path does no harm.
  if (type == _orientationType) HighlightOrientationReference(_orientationPath, 1);
  return 1;
}

void ZolWkvViewChangeViewSupportCmd::Action_ActivateViewpointRefAgent()
{
  // One agent serves both viewpoint fields, so the other field gives up its focus before this one
  // takes the agent over.
  _dialog->SetFocusOnViewpointPointName(false);
  StartAcquisition(_viewpointAgent, ViewpointReference, "ViewpointSelection");
  // Mode 1 picks the reference and mode 0 the point. It is set after StartAcquisition, which
  // initialises the agent.
  _viewpointAgent->SetAgentMode(1);
}

void ZolWkvViewChangeViewSupportCmd::Action_ActivateViewpointPointAgent()
{
  _dialog->SetFocusOnViewpointRefName(false);
  StartAcquisition(_viewpointAgent, ViewpointPoint, "PointSelection");
  _viewpointAgent->SetAgentMode(0);
}

// ---- end

/** What the user has given up leaves the support and the orientation as they are. */
HRESULT ZolWkvViewChangeViewSupportCmd::ForceTypeIfAgentOnViewEditionState(int pending)
{
  // The range test relies on PendingSupport being the lowest value and PendingAny the highest.
  ZOL_CHECK_TRUE(_dialog && _views.Size() && pending >= PendingSupport && pending <= PendingAny,
                 return E_UNEXPECTED);
  // Each half is skipped for the opposite value alone: PendingSupport runs this block,
  // PendingOrientation runs the next one, and PendingAny runs both.
  if (pending != PendingOrientation) {
    ZolQelAssociativityMode mode = ZolQelIsolated;
    _dialog->GetAssociativityMode(mode);
    // The mode falls back only if the pick is under way and no name is shown. With a name there is
    // still something to follow, so the associative mode stays.
    if (mode == ZolQelAssociative && IsAgentOnViewEditionState(_supportReferenceAgent) == S_OK &&
        _dialog->IsSupportNameEmpty() == S_OK) {
      _dialog->SetAssociativityMode(ZolQelIsolated);  // no reference is missing any more
      ShowSupport();
    }
    _dialog->SetFocusOnSupportName(false);
  }
  // As with the support, a type without its element cannot stay, so it becomes implicit and the
  // views keep the angle they have.
  if (pending != PendingSupport) {
    if (IsAgentOnViewEditionState(_orientationReferenceAgent) == S_OK &&
        _dialog->IsOrientationNameEmptyOrDisabled() == S_OK)
      SetOrientationTypeToImplicit();
    _dialog->SetFocusOnOrientationName(false);
  }
  // Must come last: the tests above ask whether the agents are still on the state. Both agents go,
  // whichever was pending.
  return RemoveSelectAgentsAndRemoveHighlightReferences();
}

// Takes both picking agents off and puts the free-space agent back; the result is that of this
// last step.
HRESULT ZolWkvViewChangeViewSupportCmd::RemoveSelectAgentsAndRemoveHighlightReferences()
{
  AddOrRemoveAgentOnViewEditionState(_supportReferenceAgent, 0);
  AddOrRemoveAgentOnViewEditionState(_orientationReferenceAgent, 0);
  RemoveHighlights();
  return AwaitNothing();
}

void ZolWkvViewChangeViewSupportCmd::RemoveHighlights()
{
  // Only the support needs a test here, because HighlightOrientationReference accepts a null path.
  if (_supportReference) HighlightSupportReference(_supportReference, 0);
  HighlightOrientationReference(_orientationPath, 0);
}

/** Gives up a reference that is being picked, before another change. */
HRESULT ZolWkvViewChangeViewSupportCmd::EndAcquisition()
{
  // Support and orientation picks may have to correct the mode or type in the dialog. The
  // viewpoint branch has no such choice to undo, so it just drops the agent and both focuses.
  if (!Has(Dlg::ByViewpoint)) return ForceTypeIfAgentOnViewEditionState(PendingAny);
  AddOrRemoveAgentOnViewEditionState(_viewpointAgent, 0);
  _dialog->SetFocusOnViewpointRefName(false);
  _dialog->SetFocusOnViewpointPointName(false);
  return AwaitNothing();
}

// The resting state: nothing is wanted, and a click in free space can end the command again.
HRESULT ZolWkvViewChangeViewSupportCmd::AwaitNothing()
{
  _wanted = Nothing;
  SetStatusBarMessage("Neutral");
  return AddOrRemoveAgentOnViewEditionState(_indicationAgent, 1);
}

// ---- the support

const ZolListValZolString& ZolWkvViewChangeViewSupportCmd::GetSupportTypes(bool isAssociative) const
{
  return isAssociative ? _associationTypes : _isolationTypes;
}

/** The wanted types of an agent, in their order. */
static void SetOrderedTypeList(ZolPathElementAgent& agent, const ZolListValZolString& types)
{
  agent.SetOrderedElementType("");  // nothing has no name
  for (const ZolString& type : types) agent.AddOrderedElementType(type.Text());
}

/** The user cannot change to a mode that takes nothing, nor turn views that are not turned in this mode. */
void ZolWkvViewChangeViewSupportCmd::ShowAssociativity(ZolQelAssociativityMode mode)
{
  _dialog->SetAssociativityModeSensitivity(ZolDlgEnable);
  _dialog->SetAssociativityMode(mode);
  // Set before the next two steps, which both choose their list of types by it.
  _isAssociative = mode == ZolQelAssociative;
  // Looks at the list of the other mode. If associative is shown and _isolationTypes is empty, the
  // user could switch to a mode that accepts nothing, so the choice is disabled.
  if (!GetSupportTypes(!_isAssociative).Size()) _dialog->SetAssociativityModeSensitivity(ZolDlgDisable);
  SetReferenceAgentListOfIID();

  // Isolated asks the view with 0 and associative asks with 1; a mode that is neither asks both.
  // S_FALSE alone refuses, so an error code does not lock the frame.
  const auto isRefused = [mode](const View& view) {
    return (mode != ZolQelAssociative && view->IsOrientationAllowed(0) == S_FALSE) ||
           (mode != ZolQelIsolated && view->IsOrientationAllowed(1) == S_FALSE);
  };
  // One view that refuses is enough to disable the frame for all of them.
  _dialog->SetOrientationFrmSensitivity(std::ranges::any_of(GetViews(), isRefused) ? ZolDlgDisable
                                                                                   : ZolDlgEnable);
}

// Has to run again whenever _isAssociative changes, or the agent would go on offering the types of
// the former mode.
HRESULT ZolWkvViewChangeViewSupportCmd::SetReferenceAgentListOfIID()
{
  ZOL_CHECK_PTR(_supportReferenceAgent, return E_UNEXPECTED);
  SetOrderedTypeList(*_supportReferenceAgent, GetSupportTypes(_isAssociative));
  return S_OK;
}

ZolVar<ZolPathElement> ZolWkvViewChangeViewSupportCmd::GetSupportReferenceFromAgent(
    ZolMathTransformation& placement)
{
  ZOL_CHECK_PTR(_supportReferenceAgent, return nullptr);
  const ZolVar<ZolPathElement> path = _supportReferenceAgent->GetValue();
  ZOL_CHECK_PTR(path, return nullptr);
  // A path whose placement cannot be computed counts as no pick, so a caller that gets a path can
  // also use the placement.
  ZOL_CHECK_TRUE(SUCCEEDED(GetPathTransformation(path, placement)), return nullptr);
  return path;
}

/** Asked wherever the cursor goes. Every view must take the element. */
unsigned char ZolWkvViewChangeViewSupportCmd::Filter_SupportRefAgent(ZolDialogAgent*, void*)
{
  ZolMathTransformation placement;  // nothing is picked yet
  const ZolVar<ZolPathElement> path = GetSupportReferenceFromAgent(placement);
  ZolBaseUnknown_var element = path ? path->GetLeafElement() : nullptr;
  ZOL_CHECK_HANDLER(element, return 0);
  if (_isAssociative) {
    // Geometry that is not loaded to this mode cannot be tested for its types yet, so the element
    // is let through.
    constexpr int WholeGeometry = 3;
    if (ZolQelLoadToolbox::IsLoadModeAvailable(path, WholeGeometry) != S_OK)
      return 1;  // it is loaded when it is picked
    // ZolIMeasurablePlane alone is not enough to be followed. An element that answers to it must
    // also answer to another type of the list.
    const bool canBeFollowed = std::ranges::any_of(_associationTypes, [&](const ZolString& type) {
      return !(type == "ZolIMeasurablePlane") && ZolPathElement::Answers(element, type.Text());
    });
    if (!canBeFollowed) return 0;
  }
  const Views views = GetViews();
  // all_of is true for an empty range, so without this test any element would pass when there are
  // no views.
  ZOL_CHECK_TRUE(!views.empty(), return 0);
  return std::ranges::all_of(views, [&](const View& view) {
    // Following needs the whole path, while an isolated support is judged by its leaf element.
    // S_FALSE and errors both refuse.
    const HRESULT isValid = _isAssociative ? view->IsValidAsReference(path, &_contextPath)
                                           : view->IsObjectValidForSupport(element, &_contextPath);
    return isValid == S_OK;
  });
}

// ---- the element for the orientation

/** No type needs a reference but these two. */
void ZolWkvViewChangeViewSupportCmd::AwaitOrientationReference()
{
  _dialog->SetOrientationName("");
  _dialog->SetFocusOnOrientationName(true);
  // The angle stays closed while the element it would refer to is missing.
  _dialog->SetOrientationAngleSensitivity(ZolDlgDisable);
  SetOrderedTypeList(*_orientationReferenceAgent, _orientationTypes);
}

// Serves both the filter and the final pick; only a call with keep set replaces the stored path.
HRESULT ZolWkvViewChangeViewSupportCmd::GetOrientationReferenceFromAgent(unsigned char keep,
                                                                         ZolBaseUnknown_var& element,
                                                                         ZolMathTransformation& placement)
{
  ZOL_CHECK_PTR(_orientationReferenceAgent, return E_UNEXPECTED);
  const ZolVar<ZolPathElement> path = _orientationReferenceAgent->GetValue();
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  element = path->GetLeafElement();
  ZOL_CHECK_TRUE(SUCCEEDED(GetPathTransformation(path, placement)), return E_UNEXPECTED);
  // The filter passes 0, so moving over elements does not replace the path that the highlights are
  // added and removed with. The clone is separate from the path held by the agent.
  if (keep) _orientationPath = ZolTake(path->Clone());
  return S_OK;
}

/** The first view decides for all. */
unsigned char ZolWkvViewChangeViewSupportCmd::Filter_OrientationRefAgent(ZolDialogAgent*, void*)
{
  ZolBaseUnknown_var element;
  ZolMathTransformation placement;
  ZolQelOrientationType type = ZolQelImplicitOrientation;
  const Views views = GetViews();
  ZOL_CHECK_TRUE(_dialog && !views.empty(), return 0);
  ZOL_CHECK_TRUE(SUCCEEDED(GetOrientationReferenceFromAgent(0, element, placement)) && element, return 0);
  // The type comes from the dialog, not from _orientationType, which may still be the former one
  // while a new reference is being picked.
  ZOL_CHECK_TRUE(SUCCEEDED(_dialog->GetOrientationType(type)), return 0);
  const HRESULT isValid = views.front()->IsObjectTypeValidForOrientationReference(type, element);
  ZOL_CHECK_TRUE(SUCCEEDED(isValid), return 0);
  return isValid == S_OK;
}

HRESULT ZolWkvViewChangeViewSupportCmd::HighlightOrientationReference(ZolPathElement* path, unsigned char on)
{
  // S_FALSE is a success code, so callers may pass _orientationPath before anything was picked.
  if (!path) return S_FALSE;
  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor, return E_UNEXPECTED);
  on ? editor->GetHSO()->AddElement(path) : editor->GetHSO()->RemoveElement(path);
  return S_OK;
}

// ---- the orientation as it is

HRESULT ZolWkvViewChangeViewSupportCmd::GetAngle(const View& view, double& angle)
{
  const HRESULT result = view->GetRotationAngleAroundViewSupportNormal(angle);
  // With the sign reversed, 30 from the view becomes -30. Angles that are compared or shown must
  // all come through here to have the same sign rule.
  if (SUCCEEDED(result) && IsAngleSignReversed()) angle = -angle;
  return result;
}

/** S_FALSE: the views are turned differently. The angle is that of the first. */
HRESULT ZolWkvViewChangeViewSupportCmd::IsAngleHomogeneous(double& angle)
{
  angle = 0;
  const Views views = GetViews();
  ZOL_CHECK_TRUE(!views.empty(), return E_UNEXPECTED);
  ZOL_CHECK_TRUE(SUCCEEDED(GetAngle(views.front(), angle)), return E_UNEXPECTED);
  const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Angle);
  for (const View& view : views) {
    double other = angle;
    // A later view whose angle cannot be read is left out of the comparison; a failure of the
    // first view ends the method, as there is nothing to compare with.
    ZOL_CHECK_TRUE(SUCCEEDED(GetAngle(view, other)), continue);
    // Each view is compared with the first. Angles of 30, 30 and 45 give S_FALSE, and the caller
    // gets 30.
    if (std::abs(other - angle) > tolerance) return S_FALSE;
  }
  return S_OK;
}

HRESULT ZolWkvViewChangeViewSupportCmd::SetOrientationTypeToImplicit()
{
  ZOL_CHECK_PTR(_dialog, return E_UNEXPECTED);
  const HRESULT isSame = IsAngleHomogeneous(_angle);
  // Views turned differently give S_FALSE and pass this test. A real failure leaves before the
  // type is changed.
  ZOL_CHECK_TRUE(SUCCEEDED(isSame), return E_UNEXPECTED);
  _orientationType = ZolQelImplicitOrientation;
  _dialog->SetOrientationType(_orientationType);
  ShowAngle(_angle);
  // The third state tells the user that the angle shown is that of the first view and not common
  // to all.
  _dialog->SetOrientationAngleSensitivity(isSame == S_OK ? ZolDlgEnable : ZolDlgThirdState);
  return S_OK;
}
