/*
 * Checks which element a command highlights and takes where several lie on top of each other or
 * close together. The fixture leaves a finished dimension whose extension line crosses the line
 * kept in covered. Most tests start a command there, read the highlight with Hover and click to
 * see whether the command takes the same element. GetDimensions shows the outcome, and Escape ends
 * a command before the next one starts.
 */
#include "IDMLine2D.h"
#include "QuickDimensionTest.h"
#include "TestCommand.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolPathElementAgent.h"
#include "ZolSO.h"
#include "ZolViewerDriver.h"

/** A line of 50, whose extension line crosses another one of 40 at (0, 10). */
class CoveredElementsTest : public QuickDimensionTest {
protected:
  CoveredElementsTest() : QuickDimensionTest({0, 0}, Point(0, 0))
  {
    // The member covered is initialised before this body runs, so its line already exists and the
    // dimension made here is the newest element.
    AddLine({0, 0}, {50, 0});
    Start("ZolDrwLengthDistanceDimCmd");
    Click({25, 0});
    // This places the dimension at y = 20, so its extension lines at x = 0 and x = 50 run past y =
    // 10, where the covered line lies.
    Click({25, 20});
    Select({});
  }
  /** What the mouse highlights there. */
  static ZolBaseUnknown_var Hover(const Point& at)
  {
    ZolViewerDriver::MoveTo(at);
    // The highlight is read from the preselection set right after the move. An empty set gives
    // null: nothing here can be taken.
    const auto paths = ZolFrmEditor::GetCurrentEditor()->GetPSO()->GetPaths();
    return paths.empty() ? nullptr : paths.front()->GetLeafElement();
  }

  const ZolBaseUnknown_var covered = AddLine({-20, 10}, {20, 10});
};

TEST_F(CoveredElementsTest, ACommandTakesTheTopmostElementThatItCanUse)
{
  const Point crossing(0, 10);
  const ZolBaseUnknown_var dimension = GetNewest();
  EXPECT_EQ(dimension, Hover(crossing));
  Click(crossing);
  EXPECT_NE("", GetSelected()) << "without a command the topmost is selected";
  EXPECT_EQ(dimension, ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths().front()->GetLeafElement());
  // The commands below must start with nothing selected.
  Select({});

  for (const char* const command : {"ZolDrwQuickDimCmd", "ZolDrwLengthDistanceDimCmd"}) {
    SCOPED_TRACE(command);
    Start(command);
    EXPECT_EQ(covered, Hover(crossing));
    Click(crossing);
    EXPECT_EQ("2: 50, 2: 40", GetDimensions());
    // Escape drops the dimension of 40, or the next command would find three dimensions.
    ZolEngine::Escape();
  }
}

TEST_F(CoveredElementsTest, ASecondClickOnAnElementDoesNotReachWhatLiesBelowIt)
{
  const Point crossing(0, 10.25);
  // It lies 0.25 above the covered line and is 50 long, so the first click must add a 50 and not
  // the 40 of the covered line.
  const ZolBaseUnknown_var upper = AddLine({-20, 10.25}, {30, 10.25});
  Start("ZolDrwLengthDistanceDimCmd");
  EXPECT_EQ(upper, Hover(crossing));
  Click(crossing);
  EXPECT_EQ("2: 50, 2: 50", GetDimensions());
  EXPECT_FALSE(Hover(crossing));
  Click(crossing);
  EXPECT_EQ("2: 50, 2: 50", GetDimensions());
  EXPECT_EQ("", GetState()) << "it has placed the dimension";
}

TEST_F(CoveredElementsTest, ASecondElementIsFoundBelowAnExtensionLineToo)
{
  Start("ZolDrwLengthDistanceDimCmd");
  Click({25, 0});
  EXPECT_EQ(covered, Hover({0, 10}));
  Click({0, 10});
  // The second element turns the length into a distance, 10 between y = 0 and y = 10.
  EXPECT_EQ("2: 50, 0: 10", GetDimensions());
  ZolEngine::Escape();
}

TEST_F(CoveredElementsTest, EachKindOfClickReachesWhatTheCommandAwaitsWithIt)
{
  const std::pair<std::uint64_t, void (*)(const Point&)> clicks[] = {
      {0, &ZolViewerDriver::Click},
      {ZolDialogAgent::OnDoubleClick, &ZolViewerDriver::DoubleClick},
      {ZolDialogAgent::OnRightClick, [](const Point& at) { ZolViewerDriver::RightClick(at); }}};
  constexpr double Zoom = 4;
  ZolViewerDriver::SetZoom(Zoom);
  for (const auto& [behavior, click] : clicks) {
    // The command writes here by reference, so the variable has to outlive it. Escape ends the
    // command within the same round.
    ZolBaseUnknown_var picked;
    TestCommand::Start("Picks", [&](TestCommand& command) {
      auto* const agent = command.Add(new ZolPathElementAgent("Line", IDMLine2D::ClassName(), behavior));
      ZolDialogState* const state = command.GetInitialState("Waits");
      state->AddDialogAgent(agent);
      const auto take = [&picked, agent] {
        picked = agent->GetValue()->GetLeafElement();
        return true;
      };
      // The transition leads back to its own state, so one command can take both clicks.
      command.AddTransition(state, state, command.IsOutputSetCondition(agent), command.Do(take));
    });
    for (const double pixelsBeside : {0, 4}) {
      picked = nullptr;
      // At zoom 4, 4 pixels are one unit. The second click at (0, 11) misses the covered line but
      // is still exactly on the extension line, which the agent cannot use.
      click({0, 10 + pixelsBeside / Zoom});
      EXPECT_EQ(covered, picked) << behavior << ", " << pixelsBeside;
    }
    ZolEngine::Escape();
  }
}

TEST_F(CoveredElementsTest, AnAnnotationIsMadeForTheEdgeBelowASectionLine)
{
  const ZolBaseUnknown_var callout = ZolDrawingDriver::AddCallout(view, 0, {10, -20}, {10, 30});
  EXPECT_EQ(callout, Hover({10, 10}));
  for (const char* const command : {"Zol2DBaseDatumFeatureCmd", "Zol2DBaseGDTCmd", "Zol2DBaseRoughCmd"}) {
    Start(command);
    EXPECT_EQ(covered, Hover({10, 10})) << command;
    ZolEngine::Escape();
  }
}

TEST_F(CoveredElementsTest, WhatIsLockedIsNotPassedOverForWhatLiesBesideIt)
{
  constexpr double Zoom = 4, PixelsBeside = 4;
  ZolViewerDriver::SetZoom(Zoom);
  // Both points are one unit from the covered line at y = 10 and inside the hatched area. The
  // first, at y = 11, is on the locked line as well, the second, at y = 9, on the hatching alone.
  const Point onLocked(-10, 10 + PixelsBeside / Zoom), onHatching(-10, 10 - PixelsBeside / Zoom);
  ViewTest::AddLine(other, onLocked, {20, onLocked.GetY()});
  ZolTake(ZolIDrwDressUpFactory_var(other)->CreateAreaFill({{-20, 0}, {0, 0}, {0, 20}, {-20, 20}}, nullptr));
  ZolDrawingDriver::SetViewState(other, 1, 1, 0);
  for (const char* const command : {"ZolDrwLengthDistanceDimCmd", "Zol2DBaseTextCmd"}) {
    SCOPED_TRACE(command);
    Start(command);
    EXPECT_FALSE(Hover(onLocked));
    EXPECT_EQ("CursorNoPadlock.png", GetCursor());
    EXPECT_EQ(covered, Hover(onHatching)) << "no command could use that";
    ZolEngine::Escape();
  }
}
