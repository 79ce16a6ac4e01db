// Undo and redo of the steps.

#include "ZolQuickDimCmdExtNew.h"

unsigned char ZolQuickDimCmdExtNew::KeepStep() { return 1; }
unsigned char ZolQuickDimCmdExtNew::UR_BeforeUndoDecrementNbSel(void*) { return 1; }
unsigned char ZolQuickDimCmdExtNew::UR_AfterUndoDecrementNbSel(void*) { return 1; }
unsigned char ZolQuickDimCmdExtNew::UR_BeforeRedoIncrementNbSel(void*) { return 1; }
unsigned char ZolQuickDimCmdExtNew::UR_AfterRedoIncrementNbSel(void*) { return 1; }
unsigned char ZolQuickDimCmdExtNew::UR_AfterUndoSystemSel(void*) { return 1; }
unsigned char ZolQuickDimCmdExtNew::UR_AfterRedoSystemSel(void*) { return 1; }
