// The free end of a foreshortened dimension line.

#include "ZolDimHandleKind.h"

typedef ZolDimAgentExt A;

const A::Answers A::OfForeshortened = {.movement = Zol2DManipulator::InPlane};
