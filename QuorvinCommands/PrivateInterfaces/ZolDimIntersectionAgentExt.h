#pragma once
#include "ZolPathElementAgent.h"

/** Takes the crossing of two lines, as long as its command lets it. Derived agents find it. */
class ZolDimIntersectionAgentExt : public ZolIndicatePathElement {
  ZOL_CLASS(ZolDimIntersectionAgentExt);

public:
  explicit ZolDimIntersectionAgentExt(const ZolString& name);
  /** A locked agent takes nothing. */
  void LockAgent(bool isLocked) { _isLocked = isLocked; }
  /** Only crossings in the present view are taken. */
  void LockView(bool isLocked) { _isViewLocked = isLocked; }

protected:
  bool _isLocked = false, _isViewLocked = false;
};
