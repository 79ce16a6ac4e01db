#include "ZolEngine.h"
#include "ZolTest.h"

class WithoutWindow : public ZolTest {};

TEST_F(WithoutWindow, CommandsEndAtOnce)
{
  for (const char* command : {"ZolDrwQuickDimCmd", "ZolDrwLengthDistanceDimCmd", "ZolDrwAngleDimCmd",
                              "ZolDrwRadiusDimCmd", "ZolDrwDiameterDimCmd", "ZolDrwChamferDimCmd",
                              "ZolDrwCoordDimCmd", "ZolDrwDimThreadCmd", "ZolDrw2DConstraintPanel"}) {
    EXPECT_FALSE(ZolEngine::Start(command)) << command;
    EXPECT_FALSE(ZolEngine::GetActiveCommand()) << command;
  }
}
