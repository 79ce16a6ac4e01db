/*
 * Declares a path agent that overrides both the decoding of notifications and the check of paths,
 * with one flag kept between calls.
 */
#pragma once
#include "ZolPathElementAgent.h"

/** Picks in the specification tree only. */
class ZolQelSpecificationTreeSelectionAgent : public ZolPathElementAgent {
  ZOL_CLASS(ZolQelSpecificationTreeSelectionAgent);

public:
  using ZolPathElementAgent::ZolPathElementAgent;
  ZolBaseUnknown* DecodeNotification(ZolCommand* from, ZolNotification* notification) override;
  ZolPathElement* PrecheckPath(ZolPathElement* path) override;

private:
  bool _isPickedInTree = false;
};
