/*
 * Drives the dimension commands with clicks and mouse moves and compares the result with a text
 * such as "2: 50", where the measured value follows the colon. A pick on geometry already creates
 * a dimension, a second pick replaces it, and a click on a free spot places it and ends the
 * command. Undo and redo are tried both while a command runs and after it has ended.
 */
#include "QuickDimensionTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolAnnotationObject.h"
#include "ZolEngine.h"
#include "ZolIDrwTextProperties.h"
#include "ZolQelMCXToolbox.h"
#include "ZolViewerDriver.h"

class CreationTest : public QuickDimensionTest {};

TEST_F(CreationTest, ALengthFollowsTheMouseAndStaysWhereTheUserClicks)
{
  AddLine({0, 0}, {30, 40});
  Start("ZolDrwLengthDistanceDimCmd");
  EXPECT_EQ("CreateDim", GetState());
  EXPECT_EQ("Select an element to measure", ZolEngine::GetPrompt());
  Click({15, 20});
  EXPECT_EQ("Select a second element, or click where the dimension belongs", ZolEngine::GetPrompt());
  EXPECT_EQ("2: 50", GetDimensions());

  // Above the line it is measured horizontally, beside it vertically.
  Move({15, 60});
  EXPECT_EQ("2: 30", GetDimensions());
  Move({60, 20});
  EXPECT_EQ("2: 40", GetDimensions());
  // From the middle of the line, (15, 20), the mouse is now off by (-80, 60). That is at right
  // angles to the direction (30, 40), so the true length, the root of 900 + 1600, is measured
  // again.
  Move({-65, 80});
  EXPECT_EQ("2: 50", GetDimensions());
  Click({-65, 80});
  EXPECT_EQ("", GetState());
  EXPECT_EQ("2: 50", GetDimensions());
  EXPECT_EQ("DrwDimension", GetSelected());

  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetDimensions());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("2: 50", GetDimensions());
}

TEST_F(CreationTest, ALengthIsWrittenAsTheToolbarSays)
{
  ZolAnnotationDriver::ActivateToolbar();
  // The size is set before the command starts, so the new dimension has to take it over from the
  // toolbar.
  ZolAnnotationDriver::ChooseText([](ZolIDrwTextProperties& text) { text.SetFontSize(7); });
  AddLine({0, 0}, {30, 40});
  Start("ZolDrwLengthDistanceDimCmd");
  Click({15, 20});
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(GetNewest()))
    if (record.text == "50") {
      EXPECT_EQ(7, record.size);
    }
}

TEST_F(CreationTest, TwoLinesGiveAnAngleAndUndoTheLengthOfTheFirst)
{
  AddLine({0, 0}, {40, 0});
  AddLine({0, 0}, {0, 30});
  Start();
  Click({20, 0});
  EXPECT_EQ("2: 40", GetDimensions());
  Click({0, 15});
  EXPECT_EQ("4: 90", GetDimensions());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("2: 40", GetDimensions());
  // A mouse move between undo and redo must neither change the restored length nor lose the step
  // that Redo needs.
  Move({20, 25});
  EXPECT_EQ("2: 40", GetDimensions());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("4: 90", GetDimensions());
  Click({25, 25});
  EXPECT_EQ("", GetState());
  EXPECT_EQ("4: 90", GetDimensions());
  EXPECT_EQ("DrwDimension", GetSelected());
}

TEST_F(CreationTest, AReplacedDimensionTakesItsAnnotationInSpaceAlong)
{
  ZolFeatureObject part("Part");
  const auto set = ZolTake(new ZolAnnotationSet3D);
  const auto annotation = ZolTake(new ZolFeatureObject("Annotation")),
             other = ZolTake(new ZolFeatureObject("Annotation"));
  part.AddChild(set);
  set->AddChild(annotation);
  set->AddChild(other);
  AddLine({0, 0}, {40, 0});
  AddLine({0, 0}, {0, 30});
  // The order counts: the second pass takes the other annotation out, so the set is left empty and
  // must go as well. In the first pass that other one keeps the set alive.
  for (const bool isLast : {false, true}) {
    Start();
    Click({20, 0});
    dynamic_cast<ZolAnnotationObject*>(GetNewest()->GetImpl())->Present(annotation);
    if (isLast) set->RemoveChild(other);
    Click({0, 15});
    EXPECT_TRUE(annotation->IsDeleted());
    EXPECT_EQ(isLast, set->IsDeleted());
    // This has to bring the annotation back, because the next pass presents the same object again.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_FALSE(annotation->IsDeleted());
    ZolEngine::Escape();
  }
}

TEST_F(CreationTest, EachFamilyFindsWhatItMeasures)
{
  AddLine({0, 0}, {50, 0});
  AddLine({0, 30}, {50, 30});
  AddCircle({100, 0}, 10);
  // The lines are 30 apart, which gives a distance and a diameter of 30 but a radius of 15. The
  // circle of radius 10 gives 2 * pi * 10 = 62.832 around, 20 across and 10 as radius.
  struct {
    const char* command;
    std::vector<Point> picks;
    const char* dimension;
  } const cases[] = {{"ZolDrwLengthDistanceDimCmd", {{25, 0}, {25, 30}}, "0: 30"},
                     {"ZolDrwDiameterDimCmd", {{25, 0}, {25, 30}}, "11: 30"},
                     {"ZolDrwRadiusDimCmd", {{25, 0}, {25, 30}}, "7: 15"},
                     {"ZolDrwLengthDistanceDimCmd", {{110, 0}}, "3: 62.832"},
                     {"ZolDrwDiameterDimCmd", {{110, 0}}, "9: 20"},
                     {"ZolDrwRadiusDimCmd", {{110, 0}}, "5: 10"}};
  for (const auto& [command, picks, dimension] : cases) {
    Start(command);
    for (const Point& pick : picks) Click(pick);
    EXPECT_EQ(dimension, GetDimensions()) << command;
    Click({150, 60});
    EXPECT_EQ("", GetState());
    EXPECT_EQ(dimension, GetDimensions()) << command;
    // A dimension left over from this case would turn up in the text that the next case compares.
    EXPECT_TRUE(ZolEngine::Undo());
  }
}
