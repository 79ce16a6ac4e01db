/*
 * Lets the user pick one view and inserts it into the table. The single state waits for the
 * agent's output, and the transition then runs Action_InsertObject and ends the command.
 */
#include "ZolQelTableInsertObjectCmd.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolIDftSubTable.h"
#include "ZolIQozView.h"
#include "ZolITrelvin.h"
#include "ZolPathElementAgent.h"

ZolQelTableInsertObjectCmd::ZolQelTableInsertObjectCmd(const ZolIDrwTable_var& table)
    : ZolStateCommand("ZolQelTableInsertObjectCmd", 0, ZolSharedCommand), _table(table)
{
  Need(_table);
  void* layout = nullptr;
  ZolDftModelToolbox::FindDrawing(_table, ZolITrelvin::ClassId(), &layout);
  // The check expects that no such layout is found. ZolTake takes over the raw pointer in case
  // there is one.
  ZOL_CHECK_TRUE(!ZolTake(static_cast<ZolITrelvin*>(layout)));
}

void ZolQelTableInsertObjectCmd::BuildGraph()
{
  _viewAgent = new ZolPathElementAgent("PathEltAgentObjectSelect", ZolIQozView::ClassName(), PicksOne);
  ZolDialogState* const state = GetInitialState("WaitSelectObjectState");
  state->AddDialogAgent(_viewAgent);
  AddTransition(state, nullptr, IsOutputSetCondition(_viewAgent),
                Action(&ZolQelTableInsertObjectCmd::Action_InsertObject));
}

unsigned char ZolQelTableInsertObjectCmd::Action_InsertObject(void*)
{
  const ZolVar<ZolPathElement> picked = _viewAgent->GetValue();
  ZOL_CHECK_PTR(picked, return 0);
  const ZolIDftSubTable_var table = _table;
  ZOL_CHECK_HANDLER(table, return 0);
  // The table is announced as modified only after a successful insertion.
  if (FAILED(table->InsertObject(picked->GetLeafElement()))) return 0;
  ZolDfsVisuEventsToolbox::DispatchModify(_table);
  return 1;
}

ZolStatusChangeRC ZolQelTableInsertObjectCmd::Desactivate(ZolCommand* from, ZolNotification* notification)
{
  // Another state command taking over ends this one for good. Any other sender, or none, just
  // deactivates it.
  if (dynamic_cast<ZolStateCommand*>(from)) RequestDelayedDestruction();
  return ZolStateCommand::Desactivate(from, notification);
}
