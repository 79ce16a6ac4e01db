#pragma once
#include "ZolLookThroughLeaders.h"
#include "ZolPathElementAgent.h"

/** For who wants no leader: a click on the tip of one picks what it points to. */
class ZolPointedElementAgent : public ZolPathElementAgent {
public:
  using ZolPathElementAgent::ZolPathElementAgent;
  ZolPathElement* PrecheckPath(ZolPathElement* path) override
  {
    return ZolPathElementAgent::PrecheckPath(ZolLookThroughLeaders(path));
  }
};
