#include "ZolDimIntersectionAgentExt.h"

ZOL_REGISTER(ZolDimIntersectionAgentExt, Implementation, ZolIndicatePathElement, "ZolNull");

ZolDimIntersectionAgentExt::ZolDimIntersectionAgentExt(const ZolString& name)
    : ZolIndicatePathElement(name, nullptr, PicksOne | NoUndoStep | 0x200)
{}
