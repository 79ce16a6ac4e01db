/*
 * Answers what is asked of conditions and actions by searching their agents and methods.
 */
#include "ZolDiaAction.h"

#include <algorithm>

#include "ZolDialogAgent.h"

ZOL_REGISTER(ZolDiaCondition, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolDiaAction, Implementation, ZolBaseUnknown, "ZolNull");

bool ZolDiaCondition::Mentions(ZolDialogAgent* agent) const
{
  return std::any_of(_agents.begin(), _agents.end(),
                     [agent](const auto& known) { return known.Get() == agent; });
}

bool ZolDiaAction::HasUndoMethods() const
{
  // Starts behind Run, so Run must stay first in Moment and the four undo and redo moments after
  // it.
  return std::any_of(_methods + AfterUndo, _methods + MomentCount,
                     [](const Method& method) { return !!method; });
}
