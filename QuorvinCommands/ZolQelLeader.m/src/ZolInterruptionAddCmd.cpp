/*
 * Adds an interruption to a leader between two indicated points. One agent serves both states: the
 * first point is stored in _first, and the second one completes the interruption and ends the
 * command. Both are converted through the path given at construction just before the leader is
 * changed.
 */
#include "ZolInterruptionAddCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolIDrwLeader.h"
#include "ZolISpecObject.h"
#include "ZolQozCoordConverter.h"

ZOL_REGISTER(ZolInterruptionAddCmd, Implementation, ZolStateCommand, "ZolNull");

ZolInterruptionAddCmd::ZolInterruptionAddCmd(ZolPathElement* path, ZolIDrwLeader* leader, ZolCommandMode mode)
    : ZolStateCommand("ZolInterruptionAddCmd", mode), _path(path), _leader(leader)
{
  Need(_path, _leader);
  Remember(_first);
  // A constructor cannot return a failure, so a missing path or leader makes the command request
  // its own end.
  if (!path || !leader) RequestDelayedDestruction();
  ZOL_CHECK_PTR(path && leader);
}

void ZolInterruptionAddCmd::BuildGraph()
{
  _point = new Zol2DPointIndication;
  _point->SetActivateMode();
  ZolDialogState* const first = GetInitialState("FirstSelState");
  ZolDialogState* const second = AddDialogState("SecondSelState");
  first->AddDialogAgent(_point);
  second->AddDialogAgent(_point);
  AddTransition(first, second, IsOutputSetCondition(_point), Action(&ZolInterruptionAddCmd::SelFirstPoint));
  AddTransition(second, nullptr, IsOutputSetCondition(_point), Action(&ZolInterruptionAddCmd::SelSecondPoint));
}

// The agent is shared, so its value has to be copied before the second indication replaces it.
void ZolInterruptionAddCmd::SelFirstPoint() { _first.Set(_point->GetX(), _point->GetY()); }

unsigned char ZolInterruptionAddCmd::SelSecondPoint(void*)
{
  ZOL_CHECK_PTR(_leader && _path, return 0);
  // The conversion below changes its argument, so it works on a copy and _first keeps the
  // coordinates as indicated.
  ZolMathPoint2D first = _first, second(_point->GetX(), _point->GetY());
  const ZolQozCoordConverter toView(_path);
  toView.TopToLeaf(first);
  toView.TopToLeaf(second);
  _leader->AddInterruption(first, second);
  // The leader's state is updated before the display is told about the modification.
  if (const ZolISpecObject_var feature = _leader) feature->UpdateState();
  ZolDfsVisuEventsToolbox::DispatchModify(_leader);
  return 1;
}
