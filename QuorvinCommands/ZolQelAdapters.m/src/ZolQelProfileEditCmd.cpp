#include "ZolQelProfileEditCmd.h"

#include "ZolAcquisitionAgent.h"
#include "ZolBarView.h"
#include "ZolDlcBarViewToolbox.h"
#include "ZolIQelBarViewExecuteComponent.h"
#include "ZolIQelHandleListener.h"
#include "ZolManipulatorAgent.h"
#include "ZolPickPath.h"
#include "ZolQelBarViewModel.h"

ZOL_REGISTER(ZolQelProfileEditCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_TIE(ZolIQelBarViewExecuteComponent, ZolQelProfileEditCmd);
ZOL_TIE(ZolIQelHandleListener, ZolQelProfileEditCmd);

ZolQelProfileEditCmd::ZolQelProfileEditCmd(const ZolString& name)
    : ZolStateCommand(name, 0x100000, ZolExclusiveCommand)
{
  Need(_element);
}

ZolStatusChangeRC ZolQelProfileEditCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  return ZolCommand::Activate(from, notification);
}

// ---- the graph

void ZolQelProfileEditCmd::FinishBuildGraph(ZolDialogState* mainState)
{
  typedef ZolQelProfileEditCmd Self;
  ZOL_ENSURE_PTR(mainState);

  _exitAgent = new ZolIndicationAgent("IndicExitAgent");
  mainState->AddDialogAgent(_exitAgent);
  AddTransition(mainState, nullptr, IsOutputSetCondition(_exitAgent), Action(&Self::Action_Exit));

  ZolIQelBarViewExecuteComponent_var component = this;
  ZolListValZolBaseUnknown_var items;
  if (GetBarViewItems(component, items) == S_OK && !AddBarView(mainState, items)) return;

  mainState->SetEnterAction(AndAction(Action(&Self::Action_CreateManip), Action(&Self::Action_ShowBarView)));
  mainState->SetLeaveAction(AndAction(Action(&Self::Action_DeleteManip), Action(&Self::Action_HideBarView)));
}

bool ZolQelProfileEditCmd::AddBarView(ZolDialogState* mainState, const ZolListValZolBaseUnknown_var& items)
{
  typedef ZolQelProfileEditCmd Self;
  ZOL_CHECK_TRUE(items.Size() > 0, return false);
  _subCmdAgent = new ZolDialogAgent("SubCmdAgent", ZolDialogAgent::NoUndoStep);
  _subCmdEndAgent = new ZolDialogAgent("SubCmdEndAgent", ZolDialogAgent::NoUndoStep);
  mainState->AddDialogAgent(_subCmdAgent);
  mainState->AddDialogAgent(_subCmdEndAgent);

  ZolDiaAction* const start = AndAction(Action(&Self::Action_DeleteManip), Action(&Self::Action_HideBarView),
                                        Action(&Self::Action_StartSubCmd));
  ZolDiaAction* const end = AndAction(Action(&Self::Action_EndSubCmd), Action(&Self::Action_CreateManip),
                                      Action(&Self::Action_ShowBarView));
  AddTransition(mainState, mainState, IsOutputSetCondition(_subCmdAgent), start);
  _endOfSubCmd = AddTransition(mainState, mainState, nullptr, end);  // inert until a command is started

  _barView = ZolTake(ZolDlcBarViewToolbox::CreateBarView("BarView", items, 0, 0, 0));
  ZOL_CHECK_PTR(_barView, return false);
  _barView->SetVisibility(0);
  return true;
}

// ---- handles and bar

unsigned char ZolQelProfileEditCmd::Action_CreateManip(void*)
{
  ZOL_CHECK_TRUE(!_manipAgent, return false);
  if (IsDestructionRequested()) return false;
  BeforeCreateManip();
  _manipAgent = CreateManipAgent();
  return true;
}

unsigned char ZolQelProfileEditCmd::Action_DeleteManip(void*)
{
  if (_manipAgent) _manipAgent->RequestDelayedDestruction();
  _manipAgent = nullptr;
  AfterDeleteManip();
  return true;
}

unsigned char ZolQelProfileEditCmd::Action_ShowBarView(void*)
{
  if (!_barView || IsDestructionRequested()) return true;
  _barView->SetVisibility(1);
  const ZolMathPoint position = GetBarPosition();
  auto* const model = ZolSysDynamicCast<ZolQelBarViewModel>(_barView->GetModel());
  ZOL_CHECK_PTR(model, return false);
  model->SetBarAnchorPoint(position.GetX(), position.GetY(), position.GetZ());
  model->Update();
  return true;
}

/** At first where the user has picked the element. */
ZolMathPoint ZolQelProfileEditCmd::GetBarPosition()
{
  const ZolMathPoint2D anchor = GetBalloonAnchorPoint();
  const bool isFirst = std::exchange(_isFirstShow, false);
  const ZolVar<ZolGraphicElementIntersection> picked =
      isFirst && _path ? _path->FindElement(ZolGraphicElementIntersection::ClassId()) : nullptr;
  return picked ? picked->GetPoint() : ZolMathPoint(anchor.GetX(), anchor.GetY(), 0);
}

unsigned char ZolQelProfileEditCmd::Action_HideBarView(void*)
{
  if (_barView) _barView->SetVisibility(0);
  return true;
}

void ZolQelProfileEditCmd::HideWork()
{
  Action_DeleteManip(nullptr);
  Action_HideBarView(nullptr);
}

/** While a command of the bar runs, it shows its own. */
void ZolQelProfileEditCmd::ShowWork()
{
  if (_manipAgent || _subCmd || !_exitAgent->IsInCurrentState()) return;
  Action_CreateManip(nullptr);
  Action_ShowBarView(nullptr);
}

/** The element may have another shape now. */
void ZolQelProfileEditCmd::OnModelRestored()
{
  if (_manipAgent) RefreshWork();
}

HRESULT ZolQelProfileEditCmd::BeginManipulate(ZolBaseUnknown*, ZolBaseUnknown*)
{
  Action_HideBarView(nullptr);
  return S_OK;
}

HRESULT ZolQelProfileEditCmd::EndManipulate(ZolBaseUnknown*, ZolBaseUnknown*, ZolMathPoint2D*)
{
  Action_ShowBarView(nullptr);
  return S_OK;
}

// ---- the commands of the bar

static void SetBehaviorOfAgents(const ZolDialogState& state, std::uint64_t behavior)
{
  for (int i = state.GetAgentCount(); i--;) state.GetAgent(i)->SetBehavior(behavior);
}

void ZolQelProfileEditCmd::ExecuteSubCmd(const ZolString& itemName)
{
  ZOL_ENSURE_PTR(_subCmdAgent);
  ZolStateCommand* const next = GetSubCmd(itemName);
  ZOL_ENSURE_PTR(next);
  if (next->IsDestructionRequested()) return;  // it has refused to start
  if (_subCmd) LeaveSubCmd();
  _subCmd = next;
  _subCmdAgent->Accept();
}

unsigned char ZolQelProfileEditCmd::Action_StartSubCmd(void*)
{
  ZOL_CHECK_PTR(_subCmdAgent && _subCmd && _endOfSubCmd, return false);
  BeforeStartSubCmd();
  _subCmd->SetFather(this);
  ZolDialogState* const state = _endOfSubCmd->GetInitialState();
  SetBehaviorOfAgents(*state, ZolDialogAgent::OutOfForce);
  state->AddDialogAgent(_subCmd);
  // A command that was cancelled is not valued.
  _subCmdEndAgent->AcceptOnNotify(_subCmd, ZolStateCancelNotification::ClassName());
  _endOfSubCmd->SetCondition(
      OrCondition(IsOutputSetCondition(_subCmd), IsOutputSetCondition(_subCmdEndAgent)));
  return true;
}

void ZolQelProfileEditCmd::LeaveSubCmd()
{
  _subCmdEndAgent->IgnoreOnNotify(_subCmd, ZolStateCancelNotification::ClassName());
  _endOfSubCmd->GetFinalState()->RemoveDialogAgent(_subCmd);
  _subCmd->RequestDelayedDestruction();
  _subCmd = nullptr;
}

unsigned char ZolQelProfileEditCmd::Action_EndSubCmd(void*)
{
  ZOL_CHECK_PTR(_endOfSubCmd && _subCmd, return false);
  LeaveSubCmd();
  SetBehaviorOfAgents(*_endOfSubCmd->GetFinalState(), ZolDialogAgent::InForce);
  AfterEndSubCmd();
  return true;
}

// ---- the end

unsigned char ZolQelProfileEditCmd::Action_Exit(void*)
{
  Exit();
  return true;
}

void ZolQelProfileEditCmd::BeforeDeletion()
{
  // The items of the bar hold the command.
  Action_HideBarView(nullptr);
  _barView = nullptr;
  ZolStateCommand::BeforeDeletion();
}

ZolQelProfileEditCmd::~ZolQelProfileEditCmd()
{
  for (ZolCommand* command : std::initializer_list<ZolCommand*>{_subCmd, _manipAgent})
    ZolCommandDeletion(command);
}
