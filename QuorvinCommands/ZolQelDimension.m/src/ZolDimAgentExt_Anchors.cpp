// The points at which the extension lines could begin.

#include "ZolDimHandleKind.h"

typedef ZolDimAgentExt A;

const A::Answers A::OfAnchors = {.movement = Zol2DManipulator::InPlane};
