/*
 * Picks at two places and expects the line under each.
 */
#include "SelectionTest.h"
#include "ZolIView.h"

TEST_F(SelectionTest, TakesWhatIsUnderTheCursor)
{
  ASSERT_TRUE(Start());
  EXPECT_EQ(line, Pick({120, 50}));
  EXPECT_EQ(otherLine, Pick({320, 50}));
}
