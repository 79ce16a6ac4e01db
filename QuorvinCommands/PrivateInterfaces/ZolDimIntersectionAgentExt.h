#pragma once
#include "ZolIView.h"
#include "ZolPathElementAgent.h"

/** Takes the crossing of two lines, as long as its command lets it. Derived agents find it. */
class ZolDimIntersectionAgentExt : public ZolIndicatePathElement {
  ZOL_CLASS(ZolDimIntersectionAgentExt);

public:
  explicit ZolDimIntersectionAgentExt(const ZolString& name);
  /** A locked agent takes nothing. */
  void LockAgent(bool isLocked) { _isLocked = isLocked; }
  /** Only crossings in this view are taken; null for any. */
  virtual void LockView(const ZolIView_var& view) { _isViewLocked = view != nullptr; }

protected:
  bool _isLocked = false, _isViewLocked = false;
};
