// What a right click offers.

#include "ZolDimHandleKind.h"

typedef ZolDimAgentExt A;

const A::Answers A::OfSymbols = {.movement = Zol2DManipulator::Fixed};
