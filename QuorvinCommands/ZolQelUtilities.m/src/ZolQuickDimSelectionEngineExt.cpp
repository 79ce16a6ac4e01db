#include "ZolQuickDimSelectionEngineExt.h"

#include <algorithm>
#include <cstring>
#include <iterator>

#include "IDMCircle2D.h"
#include "IDMLine2D.h"
#include "ZolAgentSet.h"
#include "ZolDftModelToolbox.h"
#include "ZolDimAgentNotifs.h"
#include "ZolDimIntersectionAgentExt.h"
#include "ZolDrwCoordConverter.h"
#include "ZolEventDistribution.h"
#include "ZolFrmEditor.h"
#include "ZolMsgCatalog.h"
#include "ZolQelDimPathElementAgent.h"
#include "ZolQelDimensionToolbox.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(ZolQuickDimSelectionEngineExt, Implementation, ZolStateCommand, "ZolNull");

ZolQuickDimSelectionEngineExt::ZolQuickDimSelectionEngineExt(ZolCommand* father, const ZolString& name,
                                                             unsigned style)
    : ZolStateCommand(name, 0, ZolOwnedCommand), _style(style)
{
  SetFather(father);
}

ZolQuickDimSelectionEngineExt::~ZolQuickDimSelectionEngineExt() = default;

ZolString ZolQuickDimSelectionEngineExt::GetResourceFilename(int level) const
{
  return level > 0 ? ZolStateCommand::GetResourceFilename(level - 1) : "ZolQuickDimSelectionEngine";
}

// ---- the graph

void ZolQuickDimSelectionEngineExt::BuildGraph()
{
  typedef ZolQuickDimSelectionEngineExt Self;
  const bool tracks = _style & TracksMouse;
  _indicationAgent = new ZolIndicationAgent("IndicationPt", tracks ? 0x24 | Picks : 0x24);
  if (tracks) _indicationAgent->SetFilter(Filter(&Self::MouseTrackingAction));
  _intersectionAgent = CreateIntersectionAgent("IntersectionAgent");
  if (_intersectionAgent) _intersectionAgent->LockAgent(_mode != Selection);
  _pathAgent = CreatePathElementAgent("QuickDim_PathElt");
  _pathAgent->SetFilter(Filter(&Self::FilterSelection));
  _agentSet = new ZolAgentSet("AcquisitionAgentSet", EveryMember);
  for (ZolDialogAgent* agent :
       std::initializer_list<ZolDialogAgent*>{_intersectionAgent, _indicationAgent, _pathAgent})
    if (agent) _agentSet->AddAgent(agent);

  ZolDialogState* const first = GetInitialState("FirstState");
  AddSupplementaryAgentsAndTransitions(_agentSet, first);
  first->AddDialogAgent(_agentSet);
  ZolDialogState* const warning =
      _warning.AddState(Action(&Self::EnterAction_ShowDlgBox), Action(&Self::LeaveAction_HideDlgBox));

  // Its father owns the undo steps.
  const auto action = [this](const ZolCommandMethod& method) {
    ZolDiaAction* const made = Action(method);
    made->SetNoUndo();
    return made;
  };
  const auto takes = [this](ZolDialogAgent* agent) {
    return AndCondition(Condition(&Self::IsIndicationAllowed), IsOutputSetCondition(agent));
  };
  // clang-format off
  //              from     to       when                                                           then
  if (_intersectionAgent)
    AddTransition(first,   first,   takes(_intersectionAgent),                                     action(&Self::Action_Intersection));
  AddTransition(  first,   warning, AndCondition(takes(_pathAgent),
                                                 Condition(&Self::Condition_WarningDlgBox)));
  AddTransition(  first,   first,   takes(_pathAgent),                                             action(&Self::Action_Selection));
  AddTransition(  warning, first,   IsOutputSetCondition(_warning.GetAgent()),                     action(&Self::Action_Selection));
  AddTransition(  first,   nullptr, Condition(&Self::IndicationCond),                              action(&Self::Action_CreateObjects));
  // clang-format on
}

ZolStatusChangeRC ZolQuickDimSelectionEngineExt::Activate(ZolCommand*, ZolNotification*)
{
  ShowPrompt();
  _modifier = 0;
  return ZolStatusChangeDone;
}

ZolStatusChangeRC ZolQuickDimSelectionEngineExt::Cancel(ZolCommand*, ZolNotification* notification)
{
  // What the user gives up is taken back with all that his command did.
  const auto* const cancel = dynamic_cast<ZolStateCancelNotification*>(notification);
  ZOL_CHECK_PTR(cancel, return ZolStatusChangeFailed);
  if (cancel->GetType() == ZolStateCancelNotification::EndedForAnotherCommand) Action_CreateObjects(nullptr);
  return ZolStatusChangeDone;
}

void* ZolQuickDimSelectionEngineExt::SendCommandSpecificObject(const char* name, ZolNotification*)
{
  const auto is = [name](const char* asked) { return name && !std::strcmp(name, asked); };
  if (is("ZolAnn3D2DSelection")) return _selection.get();
  if (is("ZolIView")) return _view ? _view->GetImpl() : nullptr;
  if (is("ZolMathPoint2DInSheet")) return &_pointInSheet;
  if (is("ZolMathPoint2DInView")) return &_pointInView;
  if (is("GeneralModifier")) return &_modifier;
  return nullptr;
}

// ---- the warning before an element outside the context is measured

unsigned char ZolQuickDimSelectionEngineExt::Condition_WarningDlgBox(void*)
{
  return _warning.IsNeeded(_pathAgent.Get());
}

unsigned char ZolQuickDimSelectionEngineExt::EnterAction_ShowDlgBox(void*)
{
  const bool isShown = _warning.Show(_pathAgent.Get());
  ShowPrompt();
  return isShown;
}

unsigned char ZolQuickDimSelectionEngineExt::LeaveAction_HideDlgBox(void*)
{
  const bool isHidden = _warning.Hide();
  ShowPrompt();
  return isHidden;
}

// ---- selections

unsigned char ZolQuickDimSelectionEngineExt::Action_Selection(void*)
{
  const ZolVar<ZolPathElement> path = _pathAgent->GetValue();
  const ZolIView_var view = _pathAgent->GetPickedView();
  ZOL_CHECK_TRUE(path && view, return 0);
  if (ZolQelDimensionToolbox::CheckViewForDim(view) != S_OK) return 0;
  ZolAnn3D2DSelection* made = nullptr;
  _pathAgent->GetAnn3D2DSelection(&made, 0);
  ZOL_CHECK_PTR(made, return 0);
  SetView(view);
  StorePoint();
  Select({path, view, {}}, std::unique_ptr<ZolAnn3D2DSelection>(made));
  return 1;
}

static void DeleteCrossing(const std::vector<ZolBaseUnknown_var>& made)
{
  for (const ZolBaseUnknown_var& object : made)
    if (object) ZolDftModelToolbox::DeleteSpec(object);
}

unsigned char ZolQuickDimSelectionEngineExt::Action_Intersection(void*)
{
  const std::vector<ZolBaseUnknown_var> made = CreateIntersection();
  if (made.empty()) return 0;
  const ZolBaseUnknown_var& point = made.front();
  const ZolVar<ZolPathElement> path = ZolTake(ZolSktEditorToolbox::BuildPathInEditor(GetEditor(), point));
  ZOL_CHECK_PTR(path, DeleteCrossing(made); return 0);
  SetView(path->FindElement(ZolIView::ClassId()));
  StorePoint();
  Select({path, _view, made},
         std::make_unique<ZolAnn3D2DSelection>(_view, point, &_pointInView, ZolAnnInfo(1),
                                               ZolAnnConfiguration::AnnBSFConfig));
  return 1;
}

void ZolQuickDimSelectionEngineExt::Select(const Picked& picked,
                                           std::unique_ptr<ZolAnn3D2DSelection> selection)
{
  _selections.push_back(picked);
  _selection = std::move(selection);
  TellFather(new ZolDimCmdSelectionNotif);
  FollowSelections();
}

void ZolQuickDimSelectionEngineExt::SetView(const ZolIView_var& view)
{
  _view = view;
  if (_intersectionAgent) _intersectionAgent->LockView(view);
}

bool ZolQuickDimSelectionEngineExt::IsDiameterFromIntersPoint() const
{
  return _selections.size() > 1 && !_selections[0].crossing.empty() && !_selections[1].crossing.empty();
}

std::vector<ZolBaseUnknown_var> ZolQuickDimSelectionEngineExt::GetCreatedObjects() const
{
  std::vector<ZolBaseUnknown_var> made;
  for (const Picked& picked : _selections)
    std::ranges::copy_if(picked.crossing, std::back_inserter(made),
                         [](const auto& object) { return object && !object->IsNull(); });
  return made;
}

void ZolQuickDimSelectionEngineExt::FollowSelections()
{
  if (_selections.empty()) SetView(nullptr);
  RestoreHighlightForSelectedElement();
  ShowPrompt();
}

void ZolQuickDimSelectionEngineExt::TellFather(ZolNotification* notification)
{
  ZolCleaner::DeleteOnTransactionEnd(notification);
  SendNotification(GetFather(), notification);
}

void ZolQuickDimSelectionEngineExt::RestoreHighlightForSelectedElement()
{
  ZolSktEditorToolbox::EmptyEditorSO(GetEditor());
  ZolHSO* const highlighted = GetEditor()->GetHSO();
  for (const Picked& picked : _selections) highlighted->AddElement(picked.path, 0);
  highlighted->DispatchChange();
}

void ZolQuickDimSelectionEngineExt::DropLastSelection()
{
  ZOL_ENSURE_TRUE(!_selections.empty());
  DeleteCrossing(_selections.back().crossing);
  _selections.pop_back();
  FollowSelections();
}

void ZolQuickDimSelectionEngineExt::Restore(const Selections& selections)
{
  _selections = selections;
  if (!_selections.empty()) SetView(_selections.back().view);
  FollowSelections();
}

// ---- the mouse

void ZolQuickDimSelectionEngineExt::StorePoint()
{
  _pointInSheet = _indicationAgent->GetValue();
  const ZolIView_var active = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIView>(GetEditor());
  ZolDrwCoordConverter(active).ViewToSheet(_pointInSheet);
  _pointInView = _pointInSheet;
  ZolDrwCoordConverter(_view).SheetToView(_pointInView);
}

unsigned char ZolQuickDimSelectionEngineExt::MouseTrackingAction(ZolDialogAgent*, void*)
{
  StorePoint();
  _modifier = _indicationAgent->GetModifier();
  // A press can be the end: then nothing moves any more.
  if (ZolEventDistribution::IsMove(_indicationAgent->GetNotification()))
    TellFather(new ZolDimCmdMouseMovedNotif);
  return 1;
}

unsigned char ZolQuickDimSelectionEngineExt::IndicationCond(void*)
{
  const bool isFree = _indicationAgent->IsOutputSet() && !_pathAgent->IsOutputSet();
  if (!isFree || !_isIndicationAllowed || _mode != Selection || _selections.empty()) return 0;
  StorePoint();
  TellFather(new ZolDimCmdEndNotif);
  return 1;
}

// ---- what the user is asked for

void ZolQuickDimSelectionEngineExt::ChangeMode(Mode mode)
{
  _mode = mode;
  _style = mode == Selection ? _style & ~TakesNoElement : _style | TakesNoElement;
  if (_intersectionAgent) _intersectionAgent->LockAgent(mode == Direction);
  ShowPrompt();
}

void ZolQuickDimSelectionEngineExt::SelectionEngineStyleForSelection() { ChangeMode(Selection); }
void ZolQuickDimSelectionEngineExt::SelectionEngineStyleForDirection() { ChangeMode(Direction); }
void ZolQuickDimSelectionEngineExt::SelectionEngineStyleForPartialCurve() { ChangeMode(PartialCurve); }

ZolString ZolQuickDimSelectionEngineExt::GetPromptKey()
{
  if (_mode == PartialCurve) return "MessageBeforePointSelection";
  if (_mode == Direction) return "MessageBeforeDirectionSelection";
  const int count = GetNbSelection();
  if (count == 0) return _style & OnlyOne ? "MessageBeforeOnlySelection" : "MessageBeforeFirstSelection";
  if (count == 1) {
    if (_style & OnlyOne) return "MessageAfterLastSelection";
    if (_style & AtMostTwo) return "MessageBeforeLastSelection";
    // An angle, for which only lines are taken, has two.
    if ((_style & (Points | Lines | Circles | Ellipses | Curves)) == Lines) return "MessageBeforeSecondLine";
    const ZolBaseUnknown_var first = _selections.front().path->GetLeafElement();
    if ((_style & RadiusOrDiameter) && IDMCircle2D_var(first)) return "MessageAfterLastSelection";
    // One edge of a cylinder gives nothing yet.
    if ((_style & RadiusOrDiameter) && IDMLine2D_var(first)) return "MessageBeforeSecondEdge";
    return "MessageAfterFirstSelection";
  }
  const bool isLast = count == 2 && (_style & (AtMostTwo | RadiusOrDiameter));
  return isLast ? "MessageAfterLastSelection" : "MessageAfterOtherSelection";
}

void ZolQuickDimSelectionEngineExt::ShowPrompt()
{
  if (!GetCurrentState()) return;
  const ZolString key = _warning.IsShown() ? ZolString("WarningState") : GetName() + "." + GetPromptKey();
  const ZolUnicodeString prompt = ZolMsgCatalog::BuildMessage(GetResourceFilename(0), key);
  GetCurrentState()->SetMessage(prompt);
  const auto* const father = dynamic_cast<ZolStateCommand*>(GetFather());
  if (father && father->GetCurrentState()) father->GetCurrentState()->SetMessage(prompt);
}
