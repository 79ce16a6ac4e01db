#pragma once
#include "DrawingTest.h"
#include "ZolIDrwEltWithLeader.h"

/** The view has a grid with a step of 5. Points snap over 20 pixels, which are 5 millimetres. */
class PlacementTest : public DrawingTest {
protected:
  PlacementTest()
  {
    SetOption("PaperGridSpacingSetting", 5.0);
    SetOption("SnapToPaperGridSetting", 1);
    SetOption("SnapOnDirectionSetting", 1);
  }
};
