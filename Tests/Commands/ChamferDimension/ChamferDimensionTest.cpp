/*
 * Drives the chamfer dimension command with simulated clicks, mouse moves, menu choices and undo,
 * and compares what it leaves in the drawing with short strings. A test draws lines, starts the
 * command, clicks on or beside them and then reads the newest dimension, the command's state and
 * the undo titles. The order of clicks matters: one in free space ends the command once there is a
 * dimension, but changes nothing before. Recognised chamfers, sides picked by hand, refused picks,
 * deletions under the command and views of a part are covered.
 */
#include "QuickDimensionTest.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolError.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIDftDimChamfer.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolPlaneCurve.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

/** The corner of a plate is cut off. */
class ChamferDimensionTest : public QuickDimensionTest {
protected:
  static void Start() { QuickDimensionTest::Start("ZolDrwChamferDimCmd"); }

  // The lines share the end points (80,60) and (100,50), by which the chamfer can be recognised.
  // It runs 20 across and 10 down, so the value tells along which side it was measured: 20 for the
  // top, 10 for the right side.
  void DrawPlate()
  {
    top = AddLine({0, 60}, {80, 60});
    chamfer = AddLine({80, 60}, {100, 50});
    side = AddLine({100, 50}, {100, 0});
  }
  /** Type and value of all dimensions, and the number of lines that the newest one measures. */
  std::string Describe() const
  {
    const ZolIDrwDimDimensionMdl_var dimension = GetNewest();
    if (!dimension) return "";
    ZolListValZolBaseUnknown_var elements;
    dimension->GetElements(elements);
    return GetDimensions() + " of " + std::to_string(elements.Size());
  }
  /** Codes of the value's format and of the line. */
  std::pair<int, int> GetLook() const
  {
    std::pair<int, int> look;
    const ZolIDftDimChamfer_var dimension = GetNewest();
    // Without a dimension both codes stay 0.
    if (dimension) dimension->GetValueFormat(look.first), dimension->GetRepresentation(look.second);
    return look;
  }
  Point GetPlace() const
  {
    Point place;
    // Call this only while a dimension exists.
    GetNewest()->GetValuePosition(0, place);
    return place;
  }
  /** With the right button, in free space. */
  static ZolDlgContextualMenu* OpenMenu() { return ZolViewerDriver::RightClick(Free); }
  static void Choose(const char* item)
  {
    EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(OpenMenu(), item))) << item;
  }

  static constexpr const char* Options = "DraftingOptions";
  static inline const Point Free{140, 90};
  ZolBaseUnknown_var top, chamfer, side;
};

TEST_F(ChamferDimensionTest, AClickBesideTheLinesDoesNotEndTheCommandBeforeThereIsADimension)
{
  AddLine({0, 65}, {80, 65});  // ends before the chamfer
  chamfer = AddLine({80, 60}, {100, 50});
  Start();
  Click({90, 55});
  EXPECT_EQ("Select a line that bounds the chamfer", ZolEngine::GetPrompt());
  // Nothing can be placed yet, so the command keeps waiting for a side. The same click further
  // down, with a dimension present, ends it.
  Click(Free);
  EXPECT_EQ("State2_2d", GetState());
  Click({40, 65});
  EXPECT_EQ("14: 20 of 2", Describe());
  Click(Free);
  EXPECT_EQ("", GetState());
  EXPECT_EQ("14: 20 of 2", Describe());
}

TEST_F(ChamferDimensionTest, OneClickOnARecognisedChamferIsEnough)
{
  DrawPlate();
  Start();
  // This point is nearer to (100,50) than to (80,60), so the right side becomes the first
  // reference, and from 60 down to 50 makes 10.
  Click({96, 52});
  EXPECT_EQ("14: 10 of 3", Describe());
  EXPECT_EQ(std::pair(2, 3), GetLook());
  EXPECT_FALSE(ZolViewerDriver::ReachHandle("DimMoveValueHandle")) << "handles would lie in its way";
  Move({120, 70});
  const Point before = GetPlace();
  Move({150, 70});
  EXPECT_GT(GetPlace().DistanceTo(before), 5) << "it follows the mouse";

  // An exclamation mark follows the chosen entry, one before the slash and one after it. The two
  // marked here belong to the codes 2 and 3 read above.
  EXPECT_EQ("LengthLength! LengthAngle AngleLength Length / OneSymbol TwoSymbols!", ReadMenu(OpenMenu()));
  Choose("LengthAngle");
  Choose("OneSymbol");
  EXPECT_EQ(std::pair(3, 2), GetLook());
  Click(Free);
  EXPECT_EQ("", GetState());
  EXPECT_EQ("DrwDimension", GetSelected());
  EXPECT_EQ("14: 10 of 3", Describe());
  EXPECT_EQ("[Chamfer Dimension Creation]", GetUndoTitles());

  Start();
  // The second run begins with the choices made in the first.
  EXPECT_EQ("LengthLength LengthAngle! AngleLength Length / OneSymbol! TwoSymbols", ReadMenu(OpenMenu()));
  EXPECT_TRUE(ZolEngine::PressPalette("_formatL"));
  Click({84, 58});
  EXPECT_EQ("14: 10, 14: 20 of 3", Describe());
  EXPECT_EQ(std::pair(1, 2), GetLook());
  // Escape drops only the dimension in progress. The first one is finished and takes an Undo.
  ZolEngine::Escape();
  EXPECT_EQ("14: 10 of 3", Describe());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", Describe());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("14: 10 of 3", Describe());
}

TEST_F(ChamferDimensionTest, WithoutRecognitionTheUserPicksTheSides)
{
  SetOption("DimDetectChamfer", 0);
  DrawPlate();
  Start();
  Click({90, 55});
  EXPECT_EQ("", Describe());
  Click({40, 60});
  EXPECT_EQ("14: 20 of 2", Describe());
  Click({90, 55});
  Click({30, 60});
  EXPECT_EQ("14: 20 of 2", Describe()) << "both are taken already";
  // The right side joins as the second reference: the count rises to 3, while the value is still
  // measured along the top.
  Click({100, 20});
  EXPECT_EQ("14: 20 of 3", Describe());

  // While the command runs, Undo takes back one pick at a time, first the second side and then the
  // dimension. The chamfer stays picked, hence State2_2d and not State1.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("14: 20 of 2", Describe());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", Describe());
  EXPECT_EQ("State2_2d", GetState());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("14: 20 of 3", Describe());
  const Point before = GetPlace();
  Move({150, 70});
  EXPECT_GT(GetPlace().DistanceTo(before), 5) << "it follows the mouse again";
  Click(Free);
  EXPECT_EQ("14: 20 of 3", Describe());
  EXPECT_EQ("DrwDimension", GetSelected());
}

TEST_F(ChamferDimensionTest, ASideThatMakesNoChamferIsRefusedAndTheDimensionStays)
{
  DrawPlate();
  AddLine({60, 40}, {80, 30});  // parallel to the chamfer
  Start();
  Click({84, 58});
  EXPECT_EQ("14: 20 of 3", Describe());
  Click({70, 35});
  EXPECT_EQ(1, ZolRaisedErrors::Count());
  EXPECT_EQ("14: 20 of 3", Describe());
  EXPECT_EQ("State2_2d", GetState());
  // A side clicked after a recognition takes the place of both references, so two lines are left
  // and the value changes from 20 to 10.
  Click({100, 20});
  EXPECT_EQ("14: 10 of 2", Describe());
  Click(Free);
}

TEST_F(ChamferDimensionTest, WhatIsDeletedUnderTheCommandTakesItBackToItsBeginning)
{
  DrawPlate();
  Start();
  Click({84, 58});
  Delete(GetNewest());
  EXPECT_EQ("State1", GetState());
  Click({84, 58});
  EXPECT_EQ("14: 20 of 3", Describe());
  Delete(side);
  EXPECT_EQ("State1", GetState());
  Move({84, 58});
  ZolEngine::Escape();
  EXPECT_EQ("", GetSelected());
}

TEST_F(ChamferDimensionTest, ControlHoldsTheDimension)
{
  for (const int sketcherMode : {1, 0}) {
    SetOption("DimSketch", sketcherMode);
    DrawPlate();
    Start();
    Click({84, 58});
    for (const bool isHeld : {true, false}) {
      // The product is the Control flag or 0, so the second pass also releases the key for the
      // next round.
      ZolViewerDriver::SetModifiers(isHeld * ZolMouseEvent::Control);
      const Point before = GetPlace();
      Move(isHeld ? Point(130, 70) : Point(130, 100));
      // Control reverses the option: with DimSketch 1 the dimension follows the mouse unless the
      // key is held, with 0 only while it is held.
      EXPECT_EQ(isHeld != (sketcherMode == 1), GetPlace().DistanceTo(before) > 5) << sketcherMode << isHeld;
    }
    ZolEngine::Escape();
  }
}

TEST_F(ChamferDimensionTest, AStyleThatDecidesCanOnlyBeOverruledOnTheDimension)
{
  SetOption("DrwStyleCreation", 1);
  // This is the code that _formatAxL sets further down, yet the menu marks LengthLength: the style
  // wins over the option.
  SetOption("DimChamferFormat", 4);
  DrawPlate();
  Start();
  // A minus follows an entry that cannot be chosen. The marks vanish once there is a dimension to
  // change.
  EXPECT_EQ("LengthLength!- LengthAngle- AngleLength- Length- / OneSymbol- TwoSymbols!-",
            ReadMenu(OpenMenu()));
  EXPECT_FALSE(ZolEngine::PressPalette("_formatL"));
  Click({84, 58});
  EXPECT_EQ("LengthLength! LengthAngle AngleLength Length / OneSymbol TwoSymbols!", ReadMenu(OpenMenu()));
  EXPECT_TRUE(ZolEngine::PressPalette("_formatAxL"));
  EXPECT_EQ(std::pair(4, 3), GetLook());
  Click(Free);
}

TEST_F(ChamferDimensionTest, AChamferOfAPartNeedsBothSides)
{
  SetOption("DimDetectChamfer", 0);
  const auto part = ZolTake(new ZolFeatureObject("Part"));
  ZolDrawingDriver::SetGeneration(view, part, 3);
  const std::pair<Point, Point> edges[] = {{{0, 60}, {80, 60}}, {{80, 60}, {100, 50}}, {{100, 50}, {100, 0}}};
  for (const auto& [from, to] : edges) {
    const ZolPlaneLine line(from, to);
    ZolDrawingDriver::AddFace(ZolDrawingDriver::AddGeneratedItem(view, &line, {}, part), 0, 1, part);
  }
  Start();
  Click({90, 55});
  Click({40, 60});
  EXPECT_EQ("", Describe());
  // On drawn lines the two picks above would already make a dimension. Here the second side is
  // still awaited, so a click in free space ends nothing.
  Click(Free);
  EXPECT_EQ("State3_3d", GetState());
  Click({100, 20});
  EXPECT_EQ("14: 20 of 3", Describe());
  Click(Free);
  EXPECT_EQ("DrwDimension", GetSelected());
}
