#pragma once
#include "ZolCallbackManager.h"
#include "ZolString.h"

// Sent around every undo and redo by the user.

ZOL_NOTIFICATION(ZolBeforeUndoNotif);
ZOL_NOTIFICATION(ZolAfterUndoNotif);
ZOL_NOTIFICATION(ZolBeforeRedoNotif);
ZOL_NOTIFICATION(ZolAfterRedoNotif);

ZolCallbackManager* ZolAfrGetUIUndoRedoCallbackManager();

/** The place in the journal where the open part begins; -1 when nothing is open. Places never come twice. */
int ZolAfrGetCurrentTransaction();
/** The present place; seals nothing. */
int ZolAfrOpenTransaction(const ZolString& name);
/** Takes back the newest step now, inside the turn: no undo method, no change of state, no redo. */
void ZolAfrExecuteUndo(int, int);
/** The same with all that was done since a place. What the application has changed meanwhile stays. */
void ZolAfrTakeBack(int place);
