// Overruns and blankings of the extension lines.

#include "ZolDimHandleKind.h"

typedef ZolDimAgentExt A;

const A::Answers A::OfLengths = {.movement = Zol2DManipulator::AlongDirection};
