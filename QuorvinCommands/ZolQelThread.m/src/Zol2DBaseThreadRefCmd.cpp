/*
 * Creates threads on picked circles in two dialog states: first the circles are picked, then the
 * reference for their center lines. The base class provides both agents and the picked elements;
 * ActionCreate hands these to the factory of the view. The bar takes part in both states, and the
 * kind is kept in s_lastKind alone, which the bar changes and ActionCreate reads.
 */
#include "Zol2DBaseThreadRefCmd.h"

#include "ZolFoundation.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwThread.h"
#include "ZolPathElementAgent.h"

ZOL_REGISTER(Zol2DBaseThreadRefCmd, Implementation, Zol2DBaseCenterLineRefCmd, "ZolNull");
ZOL_FACTORY(Zol2DBaseThreadRefCmd);

// Static to this file, so it is separate from the kind that the command without a reference
// remembers.
static int s_lastKind = ZolThreadKindBar::Default;
[[maybe_unused]] static const int s_reset =
    ZolFoundation::AddReset(ZolFoundation::Last, [] { s_lastKind = ZolThreadKindBar::Default; });

Zol2DBaseThreadRefCmd::~Zol2DBaseThreadRefCmd() = default;

void Zol2DBaseThreadRefCmd::BuildGraph()
{
  typedef Zol2DBaseThreadRefCmd Self;
  if (!CreateAgents(true)) return;
  if (!_kindBar.Show(GetEditor(), s_lastKind)) return RequestDelayedDestruction();

  ZolDialogState* const select = GetInitialState("State1");
  ZolDialogState* const reference = AddDialogState("State2");
  select->AddDialogAgent(GetObjectAgent());
  reference->AddDialogAgent(GetReferenceAgent());
  for (ZolDialogState* const state : {select, reference}) {
    state->AddDialogAgent(_kindBar);
    AddTransition(state, state, IsLastModifiedAgentCondition(_kindBar),
                  Action(&Self::Action_SwitchThreadType)->SetNoUndo());
  }
  AddTransition(select, reference, IsOutputSetCondition(GetObjectAgent()),
                Action(&Self::ActionElementsSelected));
  // Both must hold: a change of the bar makes it the last modified agent and takes the state's own
  // loop, so it cannot end the command.
  AddTransition(reference, nullptr,
                AndCondition(IsLastModifiedAgentCondition(GetReferenceAgent()),
                             Condition(&Self::Condition_ReferenceSelected)),
                Action(&Self::ActionCreate));
}

/** Remembered at once, for a command that starts while this one runs. */
unsigned char Zol2DBaseThreadRefCmd::Action_SwitchThreadType(void*)
{
  _kindBar.ReadThreadType(s_lastKind);
  return 1;
}

unsigned char Zol2DBaseThreadRefCmd::ActionCreate(void*)
{
  const ZolIDrwDressUpFactory_var factory = GetView();
  for (const ZolBaseUnknown_var& circle : GetElements())
    Finish(factory ? ZolTake(factory->CreateThread(circle, GetReference(), 0, s_lastKind))
                   : ZolIDrwThread_var());
  TellProblems("ZolQavThreadCreationFailed", "ZolQavThreadNonAssoc");
  return 1;
}
