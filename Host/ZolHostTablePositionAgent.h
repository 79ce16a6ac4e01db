#pragma once
#include "ZolQelTablePositionAgent.h"

/** Acquires places for tables in drawings: besides lines and tables on all that annotations can point at. */
class ZolHostTablePositionAgent : public ZolQelTablePositionAgent {
  ZOL_CLASS(ZolHostTablePositionAgent);

public:
  ZolHostTablePositionAgent(const ZolString& name, unsigned int style) : ZolQelTablePositionAgent(name, style)
  {}

  HRESULT GetFactoryPathOfTarget(ZolPathElement* target, ZolPathElement& factory) override;
  HRESULT GetTargetElement(ZolPathElement* target, ZolBaseUnknown_var& element) override;

protected:
  Zol2DBasePathElementAgent* CreateOtherSelectionAgent() override;
  HRESULT ComputeSelectedPoint(Zol2DBasePathElementAgent* agent, ZolPathElement* path,
                               ZolMathPoint2D& point) override;
};
