// The texts before and after the value.

#include "ZolDimHandleKind.h"

typedef ZolDimAgentExt A;

const A::Answers A::OfTexts = {.movement = Zol2DManipulator::Fixed};
