#pragma once
#include "ZolHandleRelayAgent.h"
#include "ZolMath2D.h"

/** Lets the user choose from which end of a curve its part is measured, by a handle on each. The command that made it is told
 * by a ZolDimCurveExtremityAgentNotif. */
class ZolDimCurveExtremityAgentExt : public ZolHandleRelayAgent {
  ZOL_CLASS(ZolDimCurveExtremityAgentExt);

public:
  ZolDimCurveExtremityAgentExt(ZolBaseUnknown* curve, ZolCommand* father);
  /** In the view of the curve; the origin until one was chosen. */
  const ZolMathPoint2D& GetSelectedExtremity() const { return _selected; }

private:
  ZolMathPoint2D _selected;
};
