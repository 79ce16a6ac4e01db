#pragma once
#include "ZolCallbackManager.h"
#include "ZolString.h"

// Sent around every undo and redo by the user.

class ZolBeforeUndoNotif : public ZolNotification {
  ZOL_CLASS(ZolBeforeUndoNotif);
};
class ZolAfterUndoNotif : public ZolNotification {
  ZOL_CLASS(ZolAfterUndoNotif);
};
class ZolBeforeRedoNotif : public ZolNotification {
  ZOL_CLASS(ZolBeforeRedoNotif);
};
class ZolAfterRedoNotif : public ZolNotification {
  ZOL_CLASS(ZolAfterRedoNotif);
};

ZolCallbackManager* ZolAfrGetUIUndoRedoCallbackManager();

/** The place in the journal where the open part begins; -1 when nothing is open. Places never come twice. */
int ZolAfrGetCurrentTransaction();
/** The present place; seals nothing. */
int ZolAfrOpenTransaction(const ZolString& name);
/** Takes back the newest step now, inside the turn: no undo method, no change of state, no redo. */
void ZolAfrExecuteUndo(int, int);
