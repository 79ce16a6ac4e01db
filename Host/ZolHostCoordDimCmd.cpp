// The command that creates coordinate dimensions, as the user starts it.

#include "IDMPoint2D.h"
#include "ZolI2DCurve.h"
#include "ZolIMeasurablePoint.h"
#include "ZolIPathObject.h"
#include "ZolQelCoordCmdAdapter.h"
#include "ZolQelPathElementAgent.h"

class ZolDrwCoordDimCmd : public ZolQelCoordCmdAdapter {
  ZOL_CLASS(ZolDrwCoordDimCmd);

public:
  // The argument is not used, but the factory at the end passes one, so the constructor must take
  // it.
  explicit ZolDrwCoordDimCmd(void*) {}

protected:
  // Null, as this command has no agent for a first selection; everything is picked with the second
  // one.
  Zol2DBasePathElementAgent* CreateFirstSelectionAgent() override { return nullptr; }
  Zol2DBasePathElementAgent* CreateSecondSelectionAgent() override
  {
    auto* const agent = new ZolQelPathElementAgent("CoordSelectionAgent", 0, IDMPoint2D::ClassName(),
                                                   PicksOne | PicksGeometry | TakesSeveral);
    // These add to the type given above, so an element of any of the five can be picked.
    for (const char* const type : {"ZolPoint", ZolIMeasurablePoint::ClassName(), ZolI2DCurve::ClassName(),
                                   ZolIPathObject::ClassName()})
      agent->AddElementType(type);
    return agent;
  }
  unsigned char Is3DAllowed() override { return 1; }
};
ZOL_REGISTER(ZolDrwCoordDimCmd, Implementation, ZolQelCoordCmdAdapter, "ZolNull");
ZOL_FACTORY(ZolDrwCoordDimCmd, void*);
