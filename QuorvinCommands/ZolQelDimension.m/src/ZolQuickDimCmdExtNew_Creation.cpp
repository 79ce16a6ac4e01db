// Making the dimension of a step, making it again, and the end of the command.

#include "ZolQuickDimCmdExtNew.h"

bool ZolQuickDimCmdExtNew::DimensionCreation(const ZolMathPoint2D*, bool) { return false; }
unsigned char ZolQuickDimCmdExtNew::Action_DimRebuild(void*) { return 0; }
unsigned char ZolQuickDimCmdExtNew::Action_CreateDim(void*) { return 1; }
