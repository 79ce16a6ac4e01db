// The menu of a right click while a dimension is being made.

#include "ZolDimAgentExt.h"
#include "ZolQuickDimCmdExtNew.h"

void ZolQuickDimCmdExtNew::CreateContextualMenu(ZolCommand*, ZolNotification*, void*) {}
void ZolQuickDimCmdExtNew::SelectMeasuringMode(ZolCommand*, ZolNotification*, void*) {}
void ZolQuickDimCmdExtNew::SelectAlongDirMode(ZolCommand*, ZolNotification*, void*) {}
void ZolQuickDimCmdExtNew::SelectDetectIntersectionPoint(ZolCommand*, ZolNotification*, void*) {}
void ZolQuickDimCmdExtNew::ComplementaryAngleSector(ZolCommand*, ZolNotification*, void*) {}
