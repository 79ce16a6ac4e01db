/*
 * Mixes undo, redo, deletions and drags into running dimension commands and checks which
 * dimensions remain. The fixture supplies the lines, Pick clicks on them by their x, and the tests
 * compare the listed values, with brackets around the members of a system. Steps of the command
 * and steps of the application end up in one history, so the order of the calls in a test is what
 * it tests.
 */
#include "QuickDimensionTest.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolError.h"
#include "ZolFrmEditor.h"
#include "ZolNeighboursDriver.h"
#include "ZolQelVIDWarningDialogBox.h"
#include "ZolVidDriver.h"
#include "ZolViewerDriver.h"

/** What is undone or deleted while dimensions are made. Vertical lines stand at 0, 30, 70 and 100. */
class HistoryTest : public QuickDimensionTest {
protected:
  // Each line is 40 long, hence the "2: 40" after a single pick. The index follows x, so lines[3]
  // is the one at 100.
  HistoryTest()
  {
    for (const double x : {0, 30, 70, 100}) lines.push_back(AddLine({x, -50}, {x, -10}));
  }
  // Runs after each test, which therefore also fails if an error was raised while the dimensions
  // came out right.
  ~HistoryTest() override { EXPECT_EQ(0, ZolRaisedErrors::Count()); }
  static void Pick(std::initializer_list<double> at)
  {
    for (const double x : at) Click({x, -30});
  }

  std::vector<ZolBaseUnknown_var> lines;
};

TEST_F(HistoryTest, AnUndoneChoiceLeavesTheDimensionThatWasThereBefore)
{
  Start();
  Pick({0, 30});
  Choose("DiameterCylinder");
  Delete(lines[3]);  // a step of the application
  Choose("RadiusCylinder");
  EXPECT_EQ("7: 15", GetDimensions());
  // Takes back the radius alone. The result must be the diameter chosen before the deletion, not
  // the distance that came first.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("11: 30", GetDimensions());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("7: 15", GetDimensions());
  EXPECT_TRUE(ZolEngine::Undo());
  Choose("Distance");
  EXPECT_EQ("0: 30", GetDimensions());
  EXPECT_TRUE(ZolEngine::Undo());
  // The next dimension goes from 30 to 70 and keeps the chosen form, hence 11: 40.
  Pick({70});
  EXPECT_EQ("11: 30, 11: 40", GetDimensions());
  ZolEngine::Escape();
  EXPECT_EQ("", GetDimensions());
}

TEST_F(HistoryTest, AnUndoLeavesTheSelectionOfAnotherDrawing)
{
  Start();
  Pick({0, 30});
  Select({ZolDrawingDriver::NewDrawing()->GetCurrentSheet()});
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1, ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize());
  ZolEngine::Escape();
}

TEST_F(HistoryTest, AnUndoWithTheMouseOnAHandleLetsTheUserGoOn)
{
  SetOption("DimSketch", 0);
  Start();
  Pick({0, 30});
  // The handle belongs to the dimension between 0 and 30, which the undo takes away from under the
  // mouse. The line at 0 stays picked, so the next pick measures 70 from there.
  Move(ZolViewerDriver::ReachHandle("DimMoveDimLineHandle").value());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("2: 40", GetDimensions());
  Pick({70});
  EXPECT_EQ("0: 70", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(HistoryTest, TheWarningAboutAnElementGoesWithTheWorkThatItBelongsTo)
{
  SetOption("ShowWarningSelectionOutAssembly", 1);
  ZolNeighboursDriver::SetInAssemblyContext(false);
  // Looks the window up anew on each call, since the box comes and goes during the test.
  const auto findBox = [] { return ZolVidDriver::FindWindow("WarningAssembly"); };
  const auto close = [&findBox] {
    return ZolVidDriver::PressStandardButton(findBox(), ZolQelVIDWarningDialogBox::Close);
  };
  Start();
  Pick({0});
  EXPECT_TRUE(close());
  Pick({30});
  // Without an open box here, its absence after the deletion would prove nothing.
  ASSERT_TRUE(findBox());
  Delete(lines[0]);
  EXPECT_FALSE(findBox());
  Pick({70});
  EXPECT_TRUE(close());
  Pick({100});
  EXPECT_TRUE(close());
  EXPECT_EQ("2: 40, 0: 30", GetDimensions()) << "that of the deleted line has stayed";
  ZolEngine::Escape();
}

TEST_F(HistoryTest, ASystemCanBeUndoneWhileItIsDragged)
{
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeStacked);
  Pick({0, 30, 70});
  Click({35, 40});
  EXPECT_EQ("[0: 30, 0: 70]", GetDimensions());
  const Point line = ZolViewerDriver::ReachHandle("GroupHandle").value();
  Move(line);
  ZolViewerDriver::Press();
  for (const double by : {2, 4, 6}) Move(line + ZolMathVector2D(0, by));
  // The button is still down. This undo takes back the drag and leaves the system; it takes
  // another one to remove the system itself.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[0: 30, 0: 70]", GetDimensions());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[0: 30, 0: 70]", GetDimensions());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetDimensions());
  // The drag goes on after its system is gone, and neither the move nor the release may bring
  // anything back.
  Move(line + ZolMathVector2D(0, 8));
  ZolViewerDriver::Release();
  EXPECT_EQ("", GetDimensions());
}

TEST_F(HistoryTest, AfterTheCommandEachDimensionCanBePicked)
{
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Pick({0, 30, 70});
  Click({35, 40});
  Start("ZolDrwQuickDimCmd", ZolDrwDimModeChained);
  Click({15, 40});  // to add to it
  EXPECT_TRUE(ZolEngine::Undo());
  ZolEngine::Escape();
  Click({15, 40});
  EXPECT_EQ("DrwDimSystem", GetSelected());

  Start();
  Pick({100});
  Move({120, 0});
  Delete(lines[0]);  // a step of the application
  Pick({70});
  Start();  // the former one ends with what it has made
  ZolEngine::Escape();
  // Takes back the pick at 70, so the distance 100 - 70 = 30 gives way to the length of the line
  // at 100. It stands where the mouse was moved before, at x = 120, and can be clicked there.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[0: 30, 0: 40], 2: 40", GetDimensions());
  Click({120, -20});
  EXPECT_EQ("DrwDimension", GetSelected());
}
