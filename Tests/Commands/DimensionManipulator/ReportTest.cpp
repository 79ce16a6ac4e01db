/*
 * Checks what the manipulator reports while its handles are touched, and what the command can ask
 * it in return. Each test builds the manipulator, moves or drags through the viewer driver, and
 * compares the notifications heard with the places of the dimension. TakeHeard empties what it
 * returns, so a check sees just what has come since the one before.
 */
#include "DimensionInCommandTest.h"

typedef DimensionInCommandTest DimensionReport;

TEST_F(DimensionReport, TellsTheCommandWhatHappensToTheHandles)
{
  Build(Style);
  const ZolMathPoint2D place = *ZolViewerDriver::ReachHandle("DimMoveValueHandle");
  ZolViewerDriver::MoveTo(place);
  EXPECT_EQ(" ZolDimAgentActivationNotif", TakeHeard());
  EXPECT_TRUE(ZolViewerDriver::DragHandle("DimMoveValueHandle", {5, 3}));
  // The value slides along its dimension line: the drag by {5, 3} brings it from 20 to 25, and the
  // 3 across the line is dropped.
  EXPECT_EQ("(40, 20) (25, 20)", GetPlaces(dimension));
  EXPECT_EQ(" ZolDimAgentEndManipulationNotif", TakeHeard());
  ZolViewerDriver::MoveTo(ToSheet({-90, -70}));
  EXPECT_EQ(" ZolDimAgentDesactivationNotif", TakeHeard());
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::MoveTo(*ZolViewerDriver::ReachHandle("DimMoveValueHandle"));
  EXPECT_EQ(" ZolDimAgentActivationNotif(Control)", TakeHeard());
  EXPECT_EQ("[Modification]", GetUndoTitles());  // no step of the manipulator

  const auto dragged =
      std::unique_ptr<ZolMathPoint2D>(static_cast<ZolMathPoint2D*>(Ask(ZolDimAgentDimLineDragInViewNotif())));
  // The answer is the dragged point itself, before it is put on the line: 20 + 5 and 20 + 3.
  EXPECT_POINT(25, 23, *dragged);
  EXPECT_EQ(ZolDrwDimDistance, *static_cast<int*>(Ask(ZolDimAgentModifyTypeNotif())));
  EXPECT_EQ(Find("Move")->GetManipulator(), Ask(ZolDimAgentRepManipulatorNotif()));
  EXPECT_EQ(nullptr, Ask(ZolDimAgentHalfDimNotif()));
}

TEST_F(DimensionReport, HiddenHandlesComeBackButForTheDimensionItself)
{
  Build(Style);
  const std::string shown = GetHandles();
  const ZolVisuHandle *const value = Find("DimMoveValueHandle"), *const whole = Find("Move");
  agent->HideHandles();
  EXPECT_EQ("", GetHandles());
  agent->ShowHandles();
  EXPECT_EQ(shown, GetHandles());
  EXPECT_EQ(value, Find("DimMoveValueHandle"));
  // Showing the handles makes this one anew, so a pointer kept from before no longer names it.
  EXPECT_NE(whole, Find("Move"));
}

TEST_F(DimensionReport, WhileSketchingTheNewDimensionIsNotPicked)
{
  SetOption("DimSketch", 1);
  Build(Style);
  EXPECT_FALSE(Find("Move"));
  EXPECT_TRUE(ZolViewerDriver::PickedPaths(ToSheet({10, 20})).empty());
}

TEST_F(DimensionReport, APressThatSwapsTheSectorDragsNothing)
{
  dimension = Add(ZolDrwDimAngle, {{-90, 0}, {-50, 0}, {-90, 40}}, {-42, 14});
  const std::string before = GetPlaces(dimension);
  Build(Style | ZolDimAgentExt::SwapSector | ZolDimAgentExt::MoveDimLine);
  ZolViewerDriver::MoveTo(*ZolViewerDriver::ReachHandle("DimMoveDimLineHandle"));
  // Takes the activation out, so that just the notification of the press is left to compare.
  TakeHeard();
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  EXPECT_TRUE(ZolViewerDriver::DragHandle("DimMoveDimLineHandle", {10, 10}));
  ZolViewerDriver::SetModifiers(0);
  EXPECT_EQ(" ZolDimAgentAngleSectorNotif", TakeHeard());
  EXPECT_EQ(before, GetPlaces(dimension));
}
