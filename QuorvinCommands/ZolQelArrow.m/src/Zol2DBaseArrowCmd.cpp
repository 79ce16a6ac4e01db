/*
 * Takes two clicks through two main states, each with a warning state beside it, using one pair of
 * agents that PrepareFirstPoint and PrepareSecondPoint set up for the click at hand. The first
 * click creates the arrow with both ends on one point. In the second state
 * Condition_MoveSecondPoint moves one end, and the second click attaches that end to the element
 * under it, if there is one. Between these steps _annotation holds the arrow and _targets the
 * elements clicked.
 */
#include "Zol2DBaseArrowCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDuiAssocInfos.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftArrow.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIVisProperties.h"
#include "ZolQelLeaderPositionInfos.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelStateWithGhost.h"

ZOL_REGISTER(Zol2DBaseArrowCmd, Implementation, ZolQelAnnotCmd, "ZolNull");
ZOL_FACTORY(Zol2DBaseArrowCmd);

static bool IsOldCreation() { return ZolGetEnv("Zol_OldArrowCreation_LA"); }
/** The end that follows the cursor; the other one stays on the first click. */
static int GetMovingEnd() { return IsOldCreation() ? 1 : 2; }

Zol2DBaseArrowCmd::Zol2DBaseArrowCmd() : Zol2DBaseCmd(ClassName(), nullptr, 0x100000, ZolExclusiveCommand) {}

Zol2DBaseArrowCmd::~Zol2DBaseArrowCmd() = default;

void Zol2DBaseArrowCmd::BuildGraph()
{
  typedef Zol2DBaseArrowCmd Self;
  _pointIndication = new Zol2DPointIndication;
  InitSelectionAgent(AttachmentPointsOfType0);
  ZOL_ENSURE_PTR(_selectionAgent);
  // Kept so that PrepareFirstPoint can restore the agent's own behaviour after a second click has
  // narrowed it.
  _firstPickBehavior = _secondPickBehavior = _selectionAgent->GetQelEngBehavior();
  PrepareFirstPoint();

  ZolDialogState* const first = ZolQelStateWithGhost::SetInitialStateWithGhost(this, "State1");
  _secondState = ZolQelStateWithGhost::AddStateWithGhost(this, "State2");
  ZOL_ENSURE_PTR(first && _secondState);
  for (ZolDialogState* state : {first, _secondState}) {
    state->AddDialogAgent(_selectionAgent);
    state->AddDialogAgent(_pointIndication);
  }
  // The older way moves its end in FollowCursor without PositionAnnotationWithLeader, so it does
  // without this step.
  if (!IsOldCreation()) _secondState->SetEnterAction(Action(&Self::EnterAction_InitializePositionManager));
  ZolDialogState* const warning1 = CreateWarningStateAndAgents("WarningState1");
  // Taken before the second warning state is made, so that it refers to the agent _warning has at
  // this point.
  const auto answered1 = IsOutputSetCondition(_warning.GetAgent());
  ZolDialogState* const warning2 = CreateWarningStateAndAgents("WarningState2");
  const auto answered2 = IsOutputSetCondition(_warning.GetAgent());

  // Functions rather than values, so that each transition gets condition and action objects made
  // for it.
  const auto picked = [this] { return IsOutputSetCondition(_selectionAgent); };
  const auto clicked = [&] { return OrCondition(picked(), IsOutputSetCondition(_pointIndication)); };
  const auto warns = [this] { return Condition(&Self::Condition_WarningDlgBox); };
  const auto isFirst = [this] { return Condition(&Self::Condition_FirstPoint); };
  const auto isSecond = [this] { return Condition(&Self::Condition_SecondPoint); };
  const auto begins = [this] { return Action(&Self::Action_FirstPoint); };
  const auto ends = [this] { return Action(&Self::Action_SecondPoint); };
  // The order counts: a pick that needs a warning must be caught before the plain transition,
  // whose condition it would meet as well. Once the warning is answered, the same action runs as
  // without one.
  AddTransition(first,        warning1,     AndCondition(picked(), warns(), isFirst()));
  AddTransition(warning1,     _secondState, answered1,                              begins());
  AddTransition(first,        _secondState, AndCondition(clicked(), isFirst()),     begins());
  // Its condition does the moving and returns 0, so this transition never fires. It stands before
  // the click transitions so that the end already lies at the clicked place when
  // Action_SecondPoint reads it.
  AddTransition(_secondState, _secondState, Condition(&Self::Condition_MoveSecondPoint));
  AddTransition(_secondState, warning2,     AndCondition(picked(), warns(), isSecond()));
  AddTransition(warning2,     nullptr,      answered2,                              ends());
  AddTransition(_secondState, nullptr,      AndCondition(clicked(), isSecond()),    ends());
}

// ---- the first click

void Zol2DBaseArrowCmd::PrepareFirstPoint()
{
  // Also undoes what PrepareSecondPoint set, the filter included, since ShowWork can lead back to
  // the first click.
  _pointIndication->SetBehavior(Picks);
  _pointIndication->SetActivateMode();
  _selectionAgent->SetBehavior(PicksGeometry);
  _selectionAgent->SetQelEngBehavior(_firstPickBehavior);
  _selectionAgent->SetFilter(nullptr);
}

unsigned char Zol2DBaseArrowCmd::Condition_FirstPoint(void*)
{
  ZOL_CHECK_PTR(_selectionAgent && _pointIndication, return 0);
  if (SUCCEEDED(ProcessFirstSelection())) return 1;
  // A refused click is wiped from both agents; otherwise their outputs would stay set and count
  // again at the next transition.
  _selectionAgent->InitializeAcquisition();
  _pointIndication->InitializeAcquisition();
  return 0;
}

unsigned char Zol2DBaseArrowCmd::Action_FirstPoint(void*)
{
  ZOL_CHECK_PTR(_selectionAgent && _pointIndication, return 0);
  const bool isOnElement = _selectionAgent->IsOutputSet() && GetTarget();
  ZolMathPoint2D point;
  if (isOnElement) {
    _selectionAgent->GetIndicationInViewOfFeature(point, 0);
  } else {
    point = ToView({_pointIndication->GetX(), _pointIndication->GetY()});
    SnapAnnotOnGridIfNeeded(point, _pointIndication->GetModifier() & 1);
  }
  CreateArrow(point);

  typedef Zol2DBasePathElementAgent Agent;
  // The second pick is held to the same side as the first: inside the rep context if the first
  // element was in it, outside otherwise. After a click in free space no limit is added.
  // PrepareSecondPoint applies this value, so it has to come last.
  _secondPickBehavior = _firstPickBehavior;
  if (isOnElement) {
    const bool isInRepContext = ZolQelPathElementToolbox::IsElementInRepContext(
                                    GetEditor(), _selectionAgent->GetPathElementFromIndex(0)) == S_OK;
    _secondPickBehavior |= isInRepContext ? Agent::OnlyInRepContext : Agent::OnlyOutsideRepContext;
  }
  PrepareSecondPoint();
  return 1;
}

HRESULT Zol2DBaseArrowCmd::CreateArrow(const ZolMathPoint2D& point)
{
  const ZolIAnnBaseFactory_var factory = GetElemFromPathToFact(ZolIAnnBaseFactory::ClassId());
  ZOL_CHECK_PTR(factory, return E_UNEXPECTED);
  const ZolIDrwPropTBManager_var toolbar = GetEditor();
  ZOL_CHECK_PTR(toolbar, return E_UNEXPECTED);
  constexpr int OfStyle = -999;
  const int movingEnd = GetMovingEnd();
  const ZolBaseUnknown_var target = GetTarget(), none;
  ZolBaseUnknown_var arrow;
  // Both ends start at the click. The target goes to the end that stays: with moving end 2 it is
  // the first of the two arguments, with moving end 1 the second.
  factory->CreateArrow(point, point, OfStyle, OfStyle, movingEnd == 2 ? target : none,
                       movingEnd == 1 ? target : none, arrow);
  _annotation = arrow;
  ZOL_CHECK_PTR(_annotation, return E_UNEXPECTED);
  // The end that stays: 3 - 2 = 1, and in the older way 3 - 1 = 2.
  PlaceOnHotPoint(3 - movingEnd);
  if (toolbar->IsActive()) toolbar->ApplyGraphicProperties(_annotation, ZolVisLines, ZolVisAll, 1);
  ZolDftVisPropertiesToolbox::SetPickMode(_annotation, 0, 1);  // until the end, else it lies in its own way
  PutElemInCSO(_annotation);
  return S_OK;
}

void Zol2DBaseArrowCmd::PlaceOnHotPoint(int end)
{
  const ZolBaseUnknown_var infos =
      _selectionAgent->IsOutputSet() ? _selectionAgent->GetAssociationInfos() : nullptr;
  if (!ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(infos)) return;
  const ZolVar<ZolPathElement> path = ZolTake(GetPathElementOfCreatedAnnot(_annotation));
  ZOL_ENSURE_PTR(path);
  typedef ZolQelLeaderPositionInfos Options;
  path->AddBrotherElement(ZolTake(new Options(Options::SnapOnReference, end)), _annotation);
  ZolQelAnnotPositionMng manager;
  manager.AddReferenceElement(path);
  manager.AddAssociativeInfos(infos);
  if (manager.Run() == S_OK) ZolDfsVisuEventsToolbox::DispatchModify(_annotation);
}

// ---- the other end follows the cursor

HRESULT Zol2DBaseArrowCmd::PrepareSecondPoint()
{
  ZOL_CHECK_PTR(_selectionAgent && _pointIndication, return E_UNEXPECTED);
  _pointIndication->SetBehavior(NoUndoStep);
  // Moves are reported as well as presses, and the selection agent prevaluates, so that the end
  // can follow the cursor before the click.
  _pointIndication->SetMode(Zol2DPointIndication::Press | Zol2DPointIndication::MouseMove);
  _selectionAgent->SetBehavior(Prevaluates | NoUndoStep);
  _selectionAgent->SetQelEngBehavior(_secondPickBehavior);
  _selectionAgent->SetFilter(Filter(&Zol2DBaseArrowCmd::Filter_SameFactory));
  return S_OK;
}

void Zol2DBaseArrowCmd::ShowWork()
{
  // The base class goes first, so that the settings for the current click have the last word.
  Zol2DBaseCmd::ShowWork();
  if (IsIn(_secondState))
    PrepareSecondPoint();
  else
    PrepareFirstPoint();
}

unsigned char Zol2DBaseArrowCmd::Filter_SameFactory(ZolDialogAgent* agent, void*)
{
  ZolPathElement factory;
  ZOL_CHECK_TRUE(
      SUCCEEDED(_selectionAgent->GetAssociatedFactoryPath(ZolIAnnBaseFactory::ClassId(), factory, 0)),
      return 0);
  if (factory == _factoryPath) return 1;
  // The same press can also reach _pointIndication and look like a click in free space there;
  // Condition_SecondPoint knows it again by this notification.
  _refusedEvent = agent->GetNotification();
  return 0;
}

unsigned char Zol2DBaseArrowCmd::Condition_MoveSecondPoint(void*)
{
  ZOL_CHECK_PTR(_annotation && _selectionAgent && _pointIndication, return 0);
  if (_pointIndication->IsOutputSet() && _pointIndication->IsMove()) {
    FollowCursor(ToView({_pointIndication->GetX(), _pointIndication->GetY()}),
                 _pointIndication->GetModifier(), nullptr);
  } else if (_selectionAgent->GetValuationState() != ZolDialogAgent::Waiting) {
    ZolMathPoint2D point;
    ZolBaseUnknown_var element;
    _selectionAgent->GetIndicationInViewOfFeature(point, 0);
    _selectionAgent->GetSelection(element, 0);
    FollowCursor(point, _selectionAgent->GetModifier(), element);
  }
  return 0;
}

void Zol2DBaseArrowCmd::FollowCursor(const ZolMathPoint2D& point, int modifiers,
                                     const ZolBaseUnknown_var& element)
{
  const ZolIDftArrow_var arrow = _annotation;
  ZOL_ENSURE_PTR(arrow);
  // Asked for only with an element, as a move in free space has nothing to be associated with.
  const ZolBaseUnknown_var infos = element ? _selectionAgent->GetAssociationInfos() : nullptr;
  const auto* const hotPoint = ZolSysDynamicCast<ZolDuiAssocInfosHotPoint>(infos);
  if (IsOldCreation()) {
    ZolMathPoint2D place = point;
    if (!element) SnapAnnotOnGridIfNeeded(place, modifiers & 1);
    arrow->SetEndPoint(1, place);
  } else if (hotPoint) {
    // A hot point fixes the place exactly, so the end is set without snapping and the preview is
    // hidden.
    HideSnapLeaderPreview();
    arrow->SetEndPoint(2, hotPoint->GetHotPointInFactoryView());
  } else {
    PositionAnnotationWithLeader(point, modifiers, 2, element);
  }
  ZolDfsVisuEventsToolbox::DispatchModify(_annotation);
}

// ---- the second click

unsigned char Zol2DBaseArrowCmd::Condition_SecondPoint(void*)
{
  // Moves set this agent's output too, so Activate must agree before it counts as a click.
  const bool isIndicated = _pointIndication->IsOutputSet() && _pointIndication->Activate();
  if (!isIndicated && !_selectionAgent->IsOutputSet()) return 0;
  // Read and cleared in one go, so that a refusal holds for one event only.
  const ZolBaseUnknown_var refused = std::exchange(_refusedEvent, {}).Get();
  const bool isRefused = refused && refused == _pointIndication->GetNotification();
  while (_targets.Size() > 1) _targets.RemoveAt(2);
  // By now _targets has at most one entry, so a second one found by Action_SecondPoint comes from
  // this click and not from an earlier one that failed.
  if (!isRefused && SUCCEEDED(ProcessSelection())) return 1;
  _selectionAgent->InitializeAcquisition();
  _pointIndication->InitializeAcquisition();
  return 0;
}

unsigned char Zol2DBaseArrowCmd::Action_SecondPoint(void*)
{
  ZOL_CHECK_PTR(_annotation && _pointIndication && _selectionAgent, return 0);
  _isUndoneAtEnd = 0;
  if (const ZolBaseUnknown_var element = _targets.Size() > 1 ? _targets[2] : nullptr) {
    const ZolIDftArrow_var arrow = _annotation;
    ZOL_CHECK_PTR(arrow, return 0);
    const int movingEnd = GetMovingEnd();
    ZolMathPoint2D end;
    // FollowCursor has already placed this end, so its point is read from the arrow and not from
    // the agents.
    arrow->GetEndPoint(movingEnd, end);
    arrow->AttachEnd(element, end, movingEnd == 1);
  }
  _annotation->Update();
  return 1;
}

ZolStatusChangeRC Zol2DBaseArrowCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  // Takes back the SetPickMode of CreateArrow once Action_SecondPoint has cleared _isUndoneAtEnd;
  // without this the finished arrow could not be picked.
  if (!_isUndoneAtEnd && _annotation) ZolDftVisPropertiesToolbox::SetPickMode(_annotation, 1, 1);
  return Zol2DBaseCmd::Cancel(from, notification);
}
