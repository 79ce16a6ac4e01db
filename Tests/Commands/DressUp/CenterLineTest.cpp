/*
 * Checks center lines made by a click or for a whole selection: their lengths, look, undo steps
 * and link to the circle. A command started with suitable elements selected does its work at once;
 * otherwise it waits in State1 for a click and ends when the lines are made. The expected text
 * gives the center, then one length if the four branches are equal or else all four, and the angle
 * of the first branch if it is not 0.
 */
#include "DressUpTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDressUpObject.h"
#include "ZolEngine.h"
#include "ZolIVisProperties.h"
#include "ZolPropertiesToolbar.h"
#include "ZolSketcherSettings.h"
#include "ZolSktSketcherSettingsToolbox.h"
#include "ZolViewerDriver.h"

class CenterLineTest : public DressUpTest {
protected:
  static void Start() { ZolEngine::Start("Zol2DBaseCenterLineCmd"); }
};

TEST_F(CenterLineTest, OnePickMakesTheLinesOfAnElement)
{
  // Branches reach 2 beyond the outline: 12 for the circle of radius 10, and 12 along the
  // ellipse's major axis with 7 across it. A point has no outline and gets 7.
  AddCircle({0, 0}, 10);
  AddEllipse({50, 0}, {0, 10}, 5);
  AddPoint({0, 50});
  std::string lines;
  for (const auto& [at, line] :
       {std::pair(Point(10, 0), "0,0: 12"), std::pair(Point(50, 10), "50,0: 12 7 12 7 at 90"),
        std::pair(Point(0, 50), "0,50: 7")}) {
    Start();
    EXPECT_EQ("State1", GetState());
    Click(at);
    EXPECT_EQ("", GetState());
    // Earlier lines stay in the view, so the expected text grows with each round.
    lines += (lines.empty() ? "" : "; ") + std::string(line);
    EXPECT_EQ(lines, GetLines());
  }
  EXPECT_EQ("[Center Line Creation][Center Line Creation][Center Line Creation]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("0,0: 12; 50,0: 12 7 12 7 at 90", GetLines());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(lines, GetLines());
  EXPECT_EQ("", GetWarnings());
}

TEST_F(CenterLineTest, ShowThePlaceOfAPointInsteadOfItsCross)
{
  AddPoint({0, 50});
  // Returns a copy, as the records live only inside the lambda. A hidden cross must still have its
  // record, because the search has to find it and only its visible flag tells the difference.
  const auto getCross = [] {
    const std::vector<ZolDrawRecord> records = ZolViewerDriver::Records();
    return *std::ranges::find(records, ZolRecordKind::Symbol, &ZolDrawRecord::kind);
  };
  const ZolDrawRecord cross = getCross();
  ASSERT_EQ(2u, cross.contours.size()) << "two strokes";
  // The middle of each stroke is the point itself, so the strokes cross there.
  for (const auto& stroke : cross.contours) EXPECT_POINT(0, 50, (stroke.front() + stroke.back()) / 2);
  EXPECT_FALSE(cross.closed);
  EXPECT_TRUE(cross.visible);

  Start();
  Click({0.4, 50.4});  // between its arms
  EXPECT_EQ("0,50: 7", GetLines());
  EXPECT_FALSE(getCross().visible);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(getCross().visible);
}

TEST_F(CenterLineTest, WhereThereIsNothingAPointIsMade)
{
  ZolSketcherSettings* const settings = ZolSktSketcherSettingsToolbox::GetSettingsFromCont(view);
  // A spacing of 30 in 10 steps gives a grid of 3, and (33,21) is the grid point nearest to the
  // click at (32,20).
  settings->SetPrimaryGrid(1, 30, 10);
  settings->SetSnapOnGrid(1);
  Start();
  Click({32, 20});
  EXPECT_EQ("33,21: 7", GetLines());
  EXPECT_EQ(1, ZolDrawingDriver::CountChildren(view, "Point"));
  EXPECT_EQ(
      "PureKavrel",
      dynamic_cast<ZolFeatureObject*>(view->GetImpl())->FindChild<ZolCenterLineObject>()->GetOwnerTag());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(0, ZolDrawingDriver::CountChildren(view, "Point"));
  EXPECT_EQ("", GetLines());

  // A failure must remove the point that was just made, but unlike the axis line command this one
  // goes on waiting.
  ZolDrawingDriver::SetDressUpResult(ZolDrawingDriver::DressUpFails);
  Start();
  Click({33, 21});
  EXPECT_EQ("ZolQavCenterLineCreationFailed", GetWarnings());
  EXPECT_EQ(0, ZolDrawingDriver::CountChildren(view, "Point"));
  EXPECT_EQ("State1", GetState()) << "another place may do";
  ZolEngine::Escape();
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(CenterLineTest, AllSelectedCirclesGetThemAtOnce)
{
  const ZolBaseUnknown_var line = AddLine({0, 0}, {10, 0}), first = AddCircle({0, 30}, 5),
                           second = AddCircle({30, 30}, 3);
  AddPoint({60, 0});
  // The point is found by picking at its place, to get an element for the selection.
  const ZolBaseUnknown_var point = ZolViewerDriver::PickedPaths({60, 0}).front()->GetLeafElement();
  Select({*GetPath(line), *GetPath(first), *GetPath(point), *GetPath(second)});
  Start();
  EXPECT_EQ("", GetState());
  EXPECT_EQ("0,30: 7; 30,30: 5", GetLines()) << "a point only when it is alone";

  Select({*GetPath(line)});
  Start();
  EXPECT_EQ("State1", GetState()) << "a line has none";
  ZolEngine::Escape();
  EXPECT_EQ("[Center Line Creation]", GetUndoTitles());
}

TEST_F(CenterLineTest, EachLineStandsInTheViewOfItsCircle)
{
  const ZolBaseUnknown_var first = AddCircle({0, 30}, 5);
  // AddCircle draws in the current view, so the two are swapped for the second circle. They must
  // be swapped back before the paths and the checks below use them.
  std::swap(view, other);
  const ZolBaseUnknown_var second = AddCircle({0, 10}, 3);
  std::swap(view, other);
  const ZolPathElement paths[] = {MakePath({drawing, sheet, view, first}),
                                  MakePath({drawing, sheet, other, second})};
  for (const auto& [command, kind] :
       {std::pair("Zol2DBaseCenterLineCmd", ""), std::pair("Zol2DBaseThreadCmd", "tap ")}) {
    Select({paths[0], paths[1]});
    ZolEngine::Start(command);
    // Only the text before the center is compared: empty for center lines, "tap " for threads.
    EXPECT_EQ(kind, GetLines().substr(0, GetLines().find("0,30")));
    EXPECT_EQ(kind, GetLines(other).substr(0, GetLines(other).find("0,10")));
    EXPECT_EQ("", GetWarnings());
    // One step has to clear both views, or the exact text after the loop would show what is left.
    EXPECT_TRUE(ZolEngine::Undo());
  }

  ZolDrawingDriver::SetViewState(other, 1, 1, 0);
  Select({paths[0], paths[1]});
  Start();
  EXPECT_EQ("0,30: 7", GetLines());
  EXPECT_EQ("", GetLines(other)) << "that view is locked";
}

TEST_F(CenterLineTest, TheUserIsToldOnceWhatWentWrong)
{
  const ZolBaseUnknown_var first = AddCircle({0, 30}, 5), second = AddCircle({30, 30}, 3);
  for (const auto& [result, warning] :
       {std::pair(ZolDrawingDriver::DressUpFails, "ZolQavCenterLineCreationFailed"),
        std::pair(ZolDrawingDriver::DressUpIsLoose, "ZolQavCtrlNonAssoc")}) {
    ZolDrawingDriver::SetDressUpResult(result);
    Select({*GetPath(first), *GetPath(second)});
    Start();
    // Both circles meet the same trouble. A second message would turn the text into the key twice,
    // with a comma between.
    EXPECT_EQ(warning, GetWarnings());
    EXPECT_EQ("", GetState());
  }
}

TEST_F(CenterLineTest, LockedViewsStayAsTheyAre)
{
  AddCircle({0, 0}, 10);
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Start();
  Click({10, 0});
  // An empty place, where a view that is not locked would get a point with its lines.
  Click({50, 50});
  EXPECT_EQ("State1", GetState());
  ZolEngine::Escape();
  EXPECT_EQ("", GetLines());
  EXPECT_EQ("", GetUndoTitles());
  EXPECT_EQ("", GetWarnings());
}

TEST_F(CenterLineTest, TheyLookAsTheToolbarSays)
{
  ZolPropertiesToolbar* const toolbar = ZolPropertiesToolbar::Find();
  // Line type and thickness of new ones.
  const auto getLook = [this, toolbar](double x) {
    // The calls use x values 50 apart, so circles of radius 10 stay clear of each other and the
    // pick at x + 10 hits the new one.
    AddCircle({x, 0}, 10);
    Start();
    // The toolbar offers this style while the command runs and none once it has ended.
    EXPECT_EQ(ZolListValZolUnicodeString{"CenterLine"}, toolbar->GetStyleTypes());
    Click({x + 10, 0});
    EXPECT_EQ(0, toolbar->GetStyleTypes().Size());
    const auto* const holder = ZolSysDynamicCast<ZolFeatureObject>(view);
    // Children count from 1, so the count is also the index of the last one, the lines just made.
    ZolFeatureObject* const newest = holder->GetChild(holder->GetChildCount());
    const ZolGraphicAttributeSet look = ZolViewerDriver::RecordsOf(newest).front().attributes;
    return std::pair(look.GetLineType(), look.GetThickness());
  };
  EXPECT_EQ(std::pair(4, 1), getLook(0));
  ZolVisPropertiesValues look;
  look.SetWidth(3);
  look.SetLineType(5);
  toolbar->Activate(true);
  toolbar->Choose(look);
  EXPECT_EQ(std::pair(5, 3), getLook(50));
  // The choice of type 5 and thickness 3 no longer counts under this standard, and the lines get 4
  // and 1 again.
  ZolAnnotationDriver::SetStandardKind(2);
  EXPECT_EQ(std::pair(4, 1), getLook(100)) << "older standards know no other";
}

TEST_F(CenterLineTest, TheyFollowTheirCircle)
{
  const ZolBaseUnknown_var circle = AddCircle({0, 0}, 10);
  Start();
  Click({10, 0});
  auto* const lines = ZolSysDynamicCast<ZolFeatureObject>(view)->FindChild<ZolCenterLineObject>();
  Move(circle, {20, 5});
  EXPECT_EQ("20,5: 12", GetLines());
  // The first drawn point is the end of the first branch, 20 + 12 = 32, so the picture has
  // followed and not just the data.
  EXPECT_POINT(32, 5, ZolViewerDriver::RecordsOf(lines).front().GetPoints().front());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("0,0: 12", GetLines());

  Delete(circle);
  EXPECT_EQ("0,0: 12", GetLines()) << "they mark the place until somebody deletes them too";
  EXPECT_TRUE(ZolEngine::Undo());
  // Bringing the circle back must also restore its link to the lines, which this move shows.
  Move(circle, {5, 0});
  EXPECT_EQ("5,0: 12", GetLines());
}
