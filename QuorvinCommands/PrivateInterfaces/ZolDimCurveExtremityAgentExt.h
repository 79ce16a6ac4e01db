#pragma once
#include "ZolManipulatorAgent.h"
#include "ZolMath2D.h"

/** Lets the user choose from which end of a curve its part is measured, by a handle on each. The command that made it is told
 * by a ZolDimCurveExtremityAgentNotif. */
class ZolDimCurveExtremityAgentExt : public ZolManipulatorAgent {
  ZOL_CLASS(ZolDimCurveExtremityAgentExt);

public:
  ZolDimCurveExtremityAgentExt(ZolBaseUnknown* curve, ZolCommand* father);
  /** In the view of the curve; the origin until one was chosen. */
  const ZolMathPoint2D& GetSelectedExtremity() const { return _selected; }

private:
  void OnExtremityHandleActivate(ZolCommand* handle, ZolNotification*, void*);

  ZolMathPoint2D _extremities[2], _selected;
  ZolCommand* _handles[2] = {};  // the base agent's
};
