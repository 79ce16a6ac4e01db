/*
 * Creates threads on picked circles in one dialog state. BuildGraph sets up the circle agent and
 * the kind bar; a full pick leads to ActionCreate, which goes through the picked paths and ends
 * the graph. The kind lives in _kind during the run and goes to s_lastKind on Cancel, from where
 * the next BuildGraph takes it.
 */
#include "Zol2DBaseThreadCmd.h"

#include "IDMCircle2D.h"
#include "ZolFoundation.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwThread.h"
#include "ZolIQelContextSpecific.h"
#include "ZolPathElementAgent.h"

ZOL_REGISTER(Zol2DBaseThreadCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(Zol2DBaseThreadCmd);

static int s_lastKind = ZolThreadKindBar::Default;
[[maybe_unused]] static const int s_reset =
    ZolFoundation::AddReset(ZolFoundation::Last, [] { s_lastKind = ZolThreadKindBar::Default; });

Zol2DBaseThreadCmd::~Zol2DBaseThreadCmd() = default;

void Zol2DBaseThreadCmd::BuildGraph()
{
  typedef Zol2DBaseThreadCmd Self;
  const ZolIQelContextSpecific_var context = GetContext();
  if (!context) return;
  _objectAgent = CreateAgent(context, "_ObjectAgent A", PicksOne | TakesSeveral, {IDMCircle2D::ClassName()});
  AddCSOClient(_objectAgent);
  _kind = s_lastKind;
  if (!_kindBar.Show(GetEditor(), _kind)) return RequestDelayedDestruction();

  ZolDialogState* const select = GetInitialState("State1");
  select->AddDialogAgent(_objectAgent);
  select->AddDialogAgent(_kindBar);
  AddTransition(select, select, IsLastModifiedAgentCondition(_kindBar),
                Action(&Self::Action_SwitchThreadType)->SetNoUndo());
  AddTransition(select, nullptr, IsOutputSetCondition(_objectAgent), Action(&Self::ActionCreate));
}

ZolStatusChangeRC Zol2DBaseThreadCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  // The bar is read before the base class cancels the command; without a choice the remembered
  // kind stays.
  _kindBar.ReadThreadType(s_lastKind);
  return ZolDressUpCmd::Cancel(from, notification);
}

unsigned char Zol2DBaseThreadCmd::Action_SwitchThreadType(void*)
{
  _kindBar.ReadThreadType(_kind);
  return 1;
}

unsigned char Zol2DBaseThreadCmd::ActionCreate(void*)
{
  ZolIDrwDressUpFactory_var factory;
  for (const auto& path : _objectAgent->GetListOfValues()->GetPaths()) {
    ZolBaseUnknown* const circle = path->FindElement(IDMCircle2D::ClassId());
    if (!circle) continue;
    // Asked until one path yields a factory, which then serves the remaining circles. A refused
    // lock check ends the action with 0, without TellProblems.
    if (!factory) {
      const ZolIView_var view = path->FindElement(ZolIView::ClassId());
      if (view && !CheckViewLock(view)) return 0;
      factory = view;
    }
    // Without a factory Finish gets a null thread.
    Finish(factory ? ZolTake(factory->CreateThread(circle, nullptr, 0, _kind)) : ZolIDrwThread_var());
  }
  TellProblems("ZolQavThreadCreationFailed", "ZolQavThreadNonAssoc");
  return 1;
}
