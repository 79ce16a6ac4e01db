/*
 * Drags the handles at the ends of selected center and axis lines and reads the resulting lengths
 * as text. A plain drag changes all ends by the same step, while one with Control changes only the
 * end that is gripped. Handles exist only for selected lines, so a test first clicks or selects
 * them. The text lists the branches of an upright cross as right, up, left, down, but the handles
 * come as right, left, up, down.
 */
#include "DressUpTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDressUpObject.h"
#include "ZolEngine.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

/** Lines whose ends are dragged when they are selected. */
class DragTest : public DressUpTest {
protected:
  ZolBaseUnknown_var AddCenterLine(const ZolBaseUnknown_var& circle, ZolBaseUnknown* reference = nullptr)
  {
    return ZolTake(ZolIDrwDressUpFactory_var(view)->CreateCenterLine(circle, reference));
  }
  static void DragAlone(const Point& from, const ZolMathVector2D& by)
  {
    // The modifier is reset afterwards, or the next click or drag would run with Control as well.
    ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
    Drag(from, by);
    ZolViewerDriver::SetModifiers(0);
  }
  /** In their order, on the sheet. */
  static std::vector<Point> GetEnds()
  {
    std::vector<Point> ends;
    for (const ZolHandleState& handle : ZolViewerDriver::Handles()) ends.push_back(handle.axis.GetOrigin());
    return ends;
  }
};

TEST_F(DragTest, BranchesGrowTogetherOrWithControlAlone)
{
  AddCenterLine(AddCircle({0, 0}, 10));
  Click({0, 5});
  EXPECT_EQ((std::vector<Point>{{12, 0}, {-12, 0}, {0, 12}, {0, -12}}), GetEnds());
  // Only the part along the branch counts: 5 of (5,3), so 12 becomes 17.
  Drag({12, 0}, {5, 3});
  EXPECT_EQ("0,0: 17", GetLines());
  EXPECT_EQ("[Extend]", GetUndoTitles());
  DragAlone({-17, 0}, {-3, 0});
  EXPECT_EQ("0,0: 17 17 20 17", GetLines());
  EXPECT_EQ((std::vector<Point>{{17, 0}, {-20, 0}, {0, 17}, {0, -17}}), GetEnds());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("0,0: 17", GetLines());
  EXPECT_EQ(Point(-17, 0), GetEnds()[1]) << "the handles follow";
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("0,0: 12", GetLines());
  // AddCenterLine leaves no undo step, so after the two drags nothing remains to take back.
  EXPECT_FALSE(ZolEngine::Undo()) << "a drag is one step";
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("0,0: 17", GetLines());
}

TEST_F(DragTest, TheShortestBranchEndsTheDrag)
{
  AddCenterLine(AddCircle({0, 0}, 10));
  Click({0, 5});
  DragAlone({0, 12}, {0, -7});
  EXPECT_EQ("0,0: 12 5 12 12", GetLines());
  ZolViewerDriver::MoveTo(Point(12, 0));
  ZolViewerDriver::Press();
  // The branches start at 12, 5, 12, 12. A cursor at 4 asks for 8 less, but the second branch
  // allows only 5. At 9 it is 3 less, giving 9, 2, 9, 9: steps count from where the drag began, so
  // going too far loses nothing.
  for (const auto& [x, lines] : {std::pair(4.0, "0,0: 7 0 7 7"), std::pair(-5.0, "0,0: 7 0 7 7"),
                                 std::pair(6.0, "0,0: 7 0 7 7"), std::pair(9.0, "0,0: 9 2 9 9")}) {
    ZolViewerDriver::MoveTo(Point(x, 0));
    EXPECT_EQ(lines, GetLines()) << "the cursor is at " << x;
  }
  ZolViewerDriver::Release();
}

TEST_F(DragTest, SelectedLinesTakeTheSameSteps)
{
  const ZolBaseUnknown_var first = AddCenterLine(AddCircle({0, 0}, 10));
  // From here on the helpers work in this view of scale 0.5. The overhang of 2 on the sheet is 4
  // in the view, and 10 + 4 is 14.
  view = ZolDrawingDriver::AddView(sheet, 1, {0, 100}, 0, 0.5);
  const ZolBaseUnknown_var second = AddCenterLine(AddCircle({0, 0}, 10));
  EXPECT_EQ("0,0: 14", GetLines()) << "2 on the sheet";
  Select({MakePath({drawing, sheet, view, second}),
          MakePath({drawing, sheet, ZolIView_var(ZolSysDynamicCast<ZolFeatureObject>(first)->GetParent()),
                    first})});
  // 3 on the sheet adds 3 to the first line, but 6 at scale 0.5, so 14 becomes 20.
  Drag({12, 0}, {3, 0});
  EXPECT_EQ("0,0: 20", GetLines());
  EXPECT_EQ("0,0: 15", GetLines(ZolIView_var(ZolSysDynamicCast<ZolFeatureObject>(first)->GetParent())));
}

TEST_F(DragTest, WhatIsDrawnInAltogetherCanBeDrawnOutToAnySide)
{
  AddCenterLine(AddCircle({0, 0}, 10));
  Click({0, 5});
  for (const ZolMathVector2D& side : {ZolMathVector2D(1, 0), {0, 1}, {-1, 0}, {0, -1}}) {
    Drag(Point() + side * 12, side * -30);
    EXPECT_EQ("0,0: 0", GetLines());
    // With length 0 the handles still stand 2 from the center, so each side can be gripped. The
    // end then goes to the cursor at 2 + 10 = 12.
    Drag(Point() + side * 2, side * 10);
    EXPECT_EQ("0,0: 12", GetLines());
  }
}

TEST_F(DragTest, InAViewThatIsLockedMeanwhileTheyStay)
{
  AddCenterLine(AddCircle({0, 0}, 10));
  Click({0, 5});
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Drag({12, 0}, {5, 0});
  EXPECT_EQ("0,0: 12", GetLines());
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(DragTest, AroundAReferenceBranchesAreCurved)
{
  const ZolBaseUnknown_var center = AddCircle({0, 0}, 3);
  AddCenterLine(AddCircle({40, 0}, 6), center);
  EXPECT_EQ("40,0: 8", GetLines());
  Click({47, 0});
  // The branch is an arc around the reference at radius 40, so its length of 8 spans 8 / 40 = 0.2
  // radians. An angle of 0.3 makes it 12.
  const double turn = 8 / 40.0;
  const Point end(40 * std::cos(turn), 40 * std::sin(turn)), further(40 * std::cos(0.3), 40 * std::sin(0.3));
  EXPECT_LT(end.DistanceTo(GetEnds()[2]), 1e-6);
  Drag(end, further - end);
  EXPECT_EQ("40,0: 12", GetLines());
  EXPECT_LT(further.DistanceTo(GetEnds()[2]), 1e-6);
  // The cursor ends at about (38.21,-51.82), off the arc. Only its angle counts, about 0.9354
  // radians, and times 40 that is 37.416.
  DragAlone(Point(40 * std::cos(0.3), -40 * std::sin(0.3)), ZolMathVector2D(0, -40));
  EXPECT_EQ("40,0: 12 12 12 37.416", GetLines());
}

TEST_F(DragTest, EndsOfAnAxisLineMeetInTheMiddle)
{
  ZolTake(ZolIDrwDressUpFactory_var(view)->CreateAxisLine(AddCircle({0, 0}, 2), AddCircle({40, 0}, 2)));
  Click({20, 0});
  EXPECT_EQ((std::vector<Point>{{-2, 0}, {42, 0}}), GetEnds());
  Drag({42, 0}, {8, 0});
  EXPECT_EQ("-10,0 - 50,0", GetLines());
  DragAlone({-10, 0}, {5, 0});
  EXPECT_EQ("-5,0 - 50,0", GetLines());
  DragAlone({50, 0}, {-10, 0});
  ZolViewerDriver::MoveTo(Point(40, 0));
  ZolViewerDriver::Press();
  // The line spans -5 to 40 when the drag begins. Moving 20 inward takes 20 from both ends and
  // leaves 15 to 20.
  ZolViewerDriver::MoveTo(Point(20, 0));
  EXPECT_EQ("15,0 - 20,0", GetLines());
  ZolViewerDriver::MoveTo(Point(10, 0));
  ZolViewerDriver::MoveTo(Point(0, 0));
  // The ends would pass each other, so they stop at the middle, (-5 + 40) / 2 = 17.5, with 0.002
  // between them to keep a direction.
  EXPECT_EQ("17.5,0 - 17.502,0", GetLines());
  ZolViewerDriver::MoveTo(Point(10, 0));
  EXPECT_EQ("17.5,0 - 17.502,0", GetLines());
  ZolViewerDriver::MoveTo(Point(30, 0));
  EXPECT_EQ("5,0 - 30,0", GetLines());
  ZolViewerDriver::Release();
}

TEST_F(DragTest, HandlesFollowTheirLine)
{
  const ZolBaseUnknown_var circle = AddCircle({0, 0}, 10);
  AddCenterLine(circle);
  Click({0, 5});
  Move(circle, {30, 0});
  EXPECT_EQ(Point(42, 0), GetEnds()[0]);
  {
    // The inner block closes the turn before the handles are read.
    const ZolEngine::Turn turn;
    ZolSysDynamicCast<ZolViewObject>(view)->SetPosition({0, 50});
  }
  EXPECT_EQ(Point(42, 50), GetEnds()[0]);
  Delete(ZolSysDynamicCast<ZolFeatureObject>(view)->FindChild<ZolCenterLineObject>());
  EXPECT_TRUE(GetEnds().empty());
}
