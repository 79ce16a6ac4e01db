// The command that creates coordinate dimensions, as the user starts it.

#include "ZolQelCoordCmdAdapter.h"
#include "ZolQelPathElementAgent.h"

class ZolDrwCoordDimCmd : public ZolQelCoordCmdAdapter {
  ZOL_CLASS(ZolDrwCoordDimCmd);

public:
  explicit ZolDrwCoordDimCmd(void*) {}

protected:
  Zol2DBasePathElementAgent* CreateFirstSelectionAgent() override { return nullptr; }
  Zol2DBasePathElementAgent* CreateSecondSelectionAgent() override
  {
    return new ZolQelPathElementAgent("CoordSelectionAgent", 0, nullptr,
                                      PicksOne | PicksGeometry | TakesSeveral);
  }
  unsigned char Is3DAllowed() override { return 1; }
};
ZOL_REGISTER(ZolDrwCoordDimCmd, Implementation, ZolQelCoordCmdAdapter, "ZolNull");
ZOL_FACTORY(ZolDrwCoordDimCmd, void*);
