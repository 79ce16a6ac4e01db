/*
 * Offers the undo journal of ZolUndoSteps as free functions, beside one shared callback manager.
 */
#include "ZolAfrUndoServices.h"

#include "ZolUndoSteps.h"

ZOL_REGISTER(ZolBeforeUndoNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolAfterUndoNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolBeforeRedoNotif, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(ZolAfterRedoNotif, Implementation, ZolNotification, "ZolNull");

ZolCallbackManager* ZolAfrGetUIUndoRedoCallbackManager()
{
  // Made at the first call and never deleted, so it still stands while other static objects are
  // destroyed.
  static auto* const manager = new ZolCallbackManager;
  return manager;
}

int ZolAfrGetCurrentTransaction() { return ZolUndoSteps::GetOpenPlace(); }

int ZolAfrOpenTransaction(const ZolString&) { return ZolUndoSteps::GetPlace(); }

void ZolAfrExecuteUndo(int, int) { ZolUndoSteps::ExecuteUndo(); }

void ZolAfrTakeBack(int place)
{
  // The -1 that stands for nothing open can be passed straight on: it takes nothing back.
  if (place > 0) ZolUndoSteps::TakeBackRun(place);
}
