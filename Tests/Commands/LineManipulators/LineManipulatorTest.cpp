/*
 * Gives the line and group tests a view, a running command and a known grid and zoom, and checks
 * at the end that no handle or cursor is left behind.
 */
#include "LineManipulatorTest.h"

#include "ZolDrawingDriver.h"

LineManipulatorTest::LineManipulatorTest() : command(TestCommand::Start("ManipulatingCommand"))
{
  view = ZolDrawingDriver::AddView(sheet, 1, {0, 0});
  // Snapping is off here; a test that needs it calls SetGrid again.
  SetGrid(0, 1);
  ZolViewerDriver::SetZoom(4);
}

LineManipulatorTest::~LineManipulatorTest()
{
  ZolViewerDriver::SetModifiers(0);
  EndCommand();
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  EXPECT_EQ(ZolViewerDriver::Cursor(), 0u);
  const ZolEngine::Turn turn;
  // After the command, since its agents have these as fathers.
  for (Owner* const owner : owners) owner->RequestDelayedDestruction();
}

void LineManipulatorTest::EndCommand()
{
  const ZolEngine::Turn turn;
  // The pointer is cleared first, so a second call, from the destructor, finds nothing to do.
  if (command) std::exchange(command, nullptr)->RequestDelayedDestruction();
}

void LineManipulatorTest::UseScaledView() { view = ZolDrawingDriver::AddView(sheet, 1, {200, 100}, 0, 2); }

Owner* LineManipulatorTest::MakeOwner()
{
  owners.push_back(new Owner);
  return owners.back();
}

void LineManipulatorTest::ExpectNoCursorAfterRightClick(const ZolMathPoint2D& onHandle)
{
  ZolViewerDriver::MoveTo(onHandle);
  EXPECT_NE(ZolViewerDriver::Cursor(), 0u);
  ZolViewerDriver::RightClick(onHandle);
  ZolViewerDriver::CloseMenu();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(80, 80));
  EXPECT_EQ(ZolViewerDriver::Cursor(), 0u);
}

void LineManipulatorTest::SetGrid(int on, double spacing)
{
  SetOption("SnapToPaperGridSetting", on);
  SetOption("PaperGridSpacingSetting", spacing);
}
