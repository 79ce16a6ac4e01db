#include "DimensionTablesTest.h"

class CoordinateTable : public DimensionTablesTest {
protected:
  ZolBaseUnknown_var north = AddPoint({30, 40}, "North"), east = AddPoint({60, 20}, "East"),
                     west = AddPoint({10, 12.5}, "West");
};

TEST_F(CoordinateTable, ListsSelectedPointsAndFollowsTheMouseToItsPlace)
{
  StartOn({north, east});
  ASSERT_TRUE(IsOpen());
  EXPECT_EQ(ReadCombo("comboAxisSystem"), "[2D reference]");
  EXPECT_EQ(ReadTexts(), "X at 10,-10  Y at -10,10");
  PressOK();
  EXPECT_FALSE(IsOpen());
  ZolViewerDriver::MoveTo(ZolMathPoint2D(150, 90));
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|30|40/B|East|60|20 at 150,90");
  ZolViewerDriver::Click(ZolMathPoint2D(200, 100));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|30|40/B|East|60|20 at 200,100");
  EXPECT_EQ(ReadTexts(), "X at 10,-10  Y at -10,10  A at 30,40  B at 60,20");
}
