/*
 * Checks the command that cuts gaps into the extension lines of dimensions and removes them.
 * Adding takes a dimension and two points, whose heights bound the gap, and removing takes a
 * dimension, a kind of removal and a place. Results are read as text by GetGaps, states by their
 * names. Undo within the command, several dimensions at once, views of another scale and a
 * deletion in between are covered too.
 */
#include <cstdio>
#include <tuple>

#include "DimensionEditionTest.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimExtensionLineLinear.h"
#include "ZolViewerDriver.h"

class InterruptionTest : public DimensionEditionTest {
protected:
  static void Begin(const char* mode) { Start("ZolDrwInterruptionDimCmd", mode); }
  static void Choose(const char* item)
  {
    ZolDlgContextualMenu* const menu = ZolViewerDriver::RightClick(Point(50, 50));
    EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(menu, item))) << item;
  }
  /** The heights between which each extension line is interrupted: "8-12 | ". */
  static std::string GetGaps(const ZolIDrwDimDimension_var& dimension)
  {
    ZolIDrwDimExtensionLine_var lines;
    dimension->GetExtLine(lines);
    std::string text;
    for (const int line : {1, 2}) {
      ZolListValZolMathPoint2D ends;
      lines->GetInterruptions(line, ends);
      if (line == 2) text += "|";
      for (int i = 1; i <= ends.Size(); ++i) {
        char height[20];
        std::snprintf(height, sizeof height, i % 2 ? " %g" : "-%g", ends[i].GetY());
        text += height;
      }
    }
    return text;
  }

  // Made anew for each test. Its extension lines stand at x = 0 and x = 40, its own line at y =
  // 20.
  const ZolIDrwDimDimension_var dimension = Add(0, 40, 20);
};

TEST_F(InterruptionTest, GapsComeAndGoOnOneLineOrBoth)
{
  Begin("Add");
  // Picks the dimension on its line. The next two clicks are near x = 0 and so cut the first
  // extension line alone, from 8 to 12.
  Click({10, 20});
  Click({-2, 8});
  Click({3, 12});
  EXPECT_EQ("", GetState());
  EXPECT_EQ(" 8-12|", GetGaps(dimension));
  EXPECT_EQ("[Interrupt Extension Lines]", GetUndoTitles());

  Begin("Add");
  Click({10, 20});
  Click({-2, 2});
  // May be chosen between the two points and still holds for the whole gap, which appears on both
  // lines.
  Choose("AddBothSide");
  Click({3, 4});
  EXPECT_EQ(" 8-12 2-4| 2-4", GetGaps(dimension));

  Begin("Add");
  ZolDlgContextualMenu* const menu = ZolViewerDriver::RightClick(Point(50, 50));
  // The mark is on the side that was chosen in the command before.
  EXPECT_EQ("AddOneSide AddBothSide!", ReadMenu(menu));
  ZolEngine::Escape();

  // (1, 10) lies in the gap 8-12 of the first line, so that gap alone goes. (39, 10) is next to
  // the second line, which loses all its gaps. For the last case the click is far from both lines
  // and still clears them.
  for (const auto& [item, at, gaps] : {std::tuple("RemoveOne", Point(1, 10), " 2-4| 2-4"),
                                       {"RemoveOneSide", {39, 10}, " 8-12 2-4|"},
                                       {"RemoveAll", {90, 90}, "|"}}) {
    Begin("Remove");
    Click({10, 20});
    EXPECT_TRUE(ZolEngine::PressPalette(item));
    Click(at);
    EXPECT_EQ(gaps, GetGaps(dimension)) << item;
    // Brings the gaps back, so each case starts from the same ones.
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

// Within the command, Undo takes back one point and Redo gives it again. The gap begins at 8 and
// not at the 5 that was given up.
TEST_F(InterruptionTest, TheFirstPointIsTakenBackAndGivenAgain)
{
  Begin("Add");
  Click({10, 20});
  Click({-2, 5});
  EXPECT_EQ("waitFor2ndPointState", GetState());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("waitFor1stPointStateAdd", GetState());
  Click({-2, 8});
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Redo());
  Click({3, 12});
  EXPECT_EQ(" 8-12|", GetGaps(dimension));
}

TEST_F(InterruptionTest, FunnelsAreLeftAloneAndSystemsTakeGapsOnAllLines)
{
  const auto next = Add(40, 70, 20), narrow = Add(70, 72, 20);
  ZolIDrwDimExtensionLine_var lines;
  narrow->GetExtLine(lines);
  ZolIDrwDimExtensionLineLinear_var(lines)->SetHasFunnel(1);
  Begin("Add");
  // The dimension with the funnel is not accepted, and the command keeps asking.
  Click({72, 20});
  EXPECT_EQ("waitForDimState", GetState());
  ZolDrawingDriver::SetViewState(view, 1, 0, 0);
  Click({10, 20});
  EXPECT_EQ("waitForDimState", GetState()) << "the view is locked";
  ZolDrawingDriver::SetViewState(view, 0, 0, 0);
  ZolEngine::Escape();

  Select({dimension, next, narrow});
  ZolEngine::Start("ZolQelManageDimInSystemCmd", reinterpret_cast<void*>(1));
  // The command would otherwise find the dimensions already selected. Here a click on one of them
  // is to take the whole system.
  Select({});
  Begin("Add");
  Click({10, 20});
  Click({-2, 8});
  Click({3, 12});
  for (const auto& interrupted : {dimension, next}) EXPECT_EQ(" 8-12| 8-12", GetGaps(interrupted));
  // The funnel is respected within a system too: its dimension is left out while the others get
  // their gaps.
  EXPECT_EQ("|", GetGaps(narrow));
}

// The second view has a scale of 2, so the heights 8 and 12 clicked on the sheet are 4 and 6
// there.
TEST_F(InterruptionTest, PointsAreCarriedIntoTheOtherViews)
{
  const ZolIView_var large = ZolDrawingDriver::AddView(sheet, 1, {100, 0}, 0, 2);
  const ZolIDrwDimDimension_var there =
      ZolDrawingDriver::AddDimension(large, ZolDrwDimDistance, {{0, 0}, {20, 0}});
  there->Move({0, 10}, 2, 0);
  Select({dimension, there});
  Begin("Add");
  Choose("AddBothSide");
  Click({-2, 8});
  Click({3, 12});
  EXPECT_EQ(" 8-12| 8-12", GetGaps(dimension));
  EXPECT_EQ(" 4-6| 4-6", GetGaps(there));
}

// The dimension goes when the first point is given and the second is not. After the deletion is
// undone it must be without any gap.
TEST_F(InterruptionTest, ADimensionThatIsDeletedMeanwhileIsAskedForAgain)
{
  Begin("Add");
  Click({10, 20});
  Click({-2, 8});
  Delete(dimension);
  EXPECT_EQ("waitForDimState", GetState());
  EXPECT_TRUE(ZolEngine::Undo());
  ZolEngine::Escape();
  EXPECT_EQ("|", GetGaps(dimension));
}
