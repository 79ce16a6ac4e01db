/*
 * Tests the context menu of leaders by right-clicking points of a leader on the sheet, choosing an
 * item and checking the model that results. A typical test builds a text with a leader, selects
 * it, goes through ReadMenu or Choose, supplies the clicks that a waiting command asks for, and
 * then compares points, links, symbols and undo titles. Point 0 of a leader is its start at the
 * annotation, point 1 its far end, and bends follow from 2. Undo titles are listed newest first,
 * so each expected string reads backwards through the test. Modifier keys stay set in the viewer
 * driver until they are reset, so every test that holds one clears it again.
 */
#include "AnnotationMovesTest.h"
#include "ZolArrowObject.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFramedTextObject.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIAnnFactory.h"
#include "ZolIDftArrow.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolInterruptionAddCmd.h"
#include "ZolSketchGeometry.h"
#include "ZolUndoRequest.h"
#include "ZolViewerDriver.h"

/** The grid is off. */
class LeaderMenusTest : public AnnotationMovesTest {
protected:
  // The tests expect exact points that are off the grid, such as (11, 4.125), so snapping must be
  // off before the body runs. A test that needs the grid turns it on itself, after its leader is
  // made.
  LeaderMenusTest() { SetOption("SnapToPaperGridSetting", 0); }

  // Opens the menu with a right click and turns it into one line of text. Items are parted by
  // spaces and groups by " / ", a checked item ends in "!", and the content of AssocMenu stands in
  // parentheses after its name.
  static std::string ReadMenu(const ZolMathPoint2D& point)
  {
    return ViewTest::ReadMenu(ZolViewerDriver::RightClick(point), "AssocMenu");
  }
  // Opens a new menu at the point on each call, finds the item by its name and presses it. Items
  // can differ between the end, a bend and the start, so the point decides what can be found. True
  // tells that the press went through, not that the model changed: a refused switch still gives
  // true.
  static bool Choose(const ZolMathPoint2D& point, const char* item)
  {
    return ZolDlgDriver::Press(ZolDlgDriver::Find(ZolViewerDriver::RightClick(point), item));
  }
  // The local starts at 0, so that is what comes back if the leader writes nothing.
  static int GetSymbol(const ZolIDrwLeader_var& leader)
  {
    int symbol = 0;
    leader->GetSymbol(symbol);
    return symbol;
  }
};

// Adds a bend, removes it and changes the symbol, then takes the three steps back one at a time.
// The menu at the end has no RemovePoint, while the menu at the bend offers it together with
// MultiLeaderEnd.
TEST_F(LeaderMenusTest, PointsOfALeaderAreAddedAndRemoved)
{
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  // The far end is the origin, so half of the start is the middle of the leader. It has to be
  // worked out first, since it is both the expected place of the bend and the place to right-click
  // later.
  const ZolMathPoint2D middle = leader->GetPoint(0) * 0.5;
  const int symbol = GetSymbol(leader);
  Select({text});

  EXPECT_EQ(
      "AddPoint AddInterruption / RemoveLeader / EditLeaderSymbolShape AddExtremityLink / MoveMode"
      " / ZolQelAnchorSymbolSubMenu",
      ReadMenu({0, 0}));
  EXPECT_TRUE(Choose({0, 0}, "AddPoint"));
  // The start is not counted: a straight leader has 1 point, and with a bend it has 2. This is an
  // ASSERT because point 2 is read next.
  ASSERT_EQ(2, leader->GetNumberOfPoints());
  EXPECT_POINT(middle.GetX(), middle.GetY(), leader->GetPoint(2));
  EXPECT_EQ(
      "AddPoint MultiLeaderEnd AddInterruption / RemovePoint RemoveLeader / MoveMode"
      " / ZolQelAnchorSymbolSubMenu",
      ReadMenu(middle));
  EXPECT_TRUE(Choose(middle, "RemovePoint"));
  EXPECT_EQ(1, leader->GetNumberOfPoints());
  EXPECT_TRUE(Choose({0, 0}, "LeaderFilledCircle"));
  EXPECT_EQ(20, GetSymbol(leader));

  EXPECT_EQ("[Edit Leader Shape][Remove Breakpoint][Add Breakpoint]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(symbol, GetSymbol(leader));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(2, leader->GetNumberOfPoints());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1, leader->GetNumberOfPoints());
}

// The text at (22, 10) is 3.5 high, so its leader starts at the middle of the left side, (22,
// 8.25), and the middle of the leader is (11, 4.125). On the grid the new bend goes to (10, 5);
// with Shift it stays at (11, 4.125).
TEST_F(LeaderMenusTest, ANewPointSnapsOnTheGridUnlessShiftIsHeld)
{
  const ZolIDrwText_var text = AddText(22, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  Select({text});
  SetOption("SnapToPaperGridSetting", 1);
  EXPECT_TRUE(Choose({0, 0}, "AddPoint"));
  EXPECT_POINT(10, 5, leader->GetPoint(2));
  // The first bend has to go, or the second AddPoint would halve the shorter piece between the end
  // and that bend.
  EXPECT_TRUE(ZolEngine::Undo());
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);
  EXPECT_TRUE(Choose({0, 0}, "AddPoint"));
  ZolViewerDriver::SetModifiers(0);
  EXPECT_POINT(11, 4.125, leader->GetPoint(2));
}

// Follows one link through its life: made by a click, switched between position and orientation,
// moved to another element with Control held, and removed. The linked element must survive each
// switch.
TEST_F(LeaderMenusTest, TheEndOfALeaderIsLinkedToAnElement)
{
  const ZolBaseUnknown_var line = AddLine(view, {-20, 30}, {20, 30}),
                           lower = AddLine(view, {-20, -20}, {20, -20});
  const ZolIDrwText_var text = AddText(40, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  // Reads the element afresh on each call, because the link changes several times below.
  const auto getTarget = [&] {
    ZolBaseUnknown_var element;
    leader->GetPointedElement(element);
    return element;
  };
  Select({text});
  EXPECT_TRUE(Choose({0, 0}, "AddExtremityLink"));
  // The command waits for an element to be picked. The click at (4, 30) lies on the upper line,
  // and the end jumps there from the origin.
  ZolViewerDriver::Click(ZolMathPoint2D(4, 30));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_POINT(4, 30, leader->GetPoint(1));
  EXPECT_EQ("position", GetLink(leader));
  EXPECT_EQ(line, getTarget());
  EXPECT_EQ("[Link Leader]", GetUndoTitles());

  Select({text});
  // The closing parenthesis directly after SwitchAssocPosOrient matters: a checked item would have
  // "!" there and the text would not be found.
  const char* const unchecked = "AssocMenu(ReplaceExtremityLink RemoveExtremityLink / SwitchAssocPosOrient)";
  EXPECT_NE(std::string::npos, ReadMenu({4, 30}).find(unchecked)) << ReadMenu({4, 30});
  EXPECT_TRUE(Choose({4, 30}, "SwitchAssocPosOrient"));
  EXPECT_EQ("orientation", GetLink(leader));
  EXPECT_EQ(line, getTarget());
  EXPECT_NE(std::string::npos, ReadMenu({4, 30}).find("SwitchAssocPosOrient!")) << ReadMenu({4, 30});
  EXPECT_TRUE(Choose({4, 30}, "SwitchAssocPosOrient"));
  EXPECT_EQ("position", GetLink(leader));
  // Both switches are undone, so the link is a position again and neither switch appears in the
  // titles checked at the end.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("orientation", GetLink(leader));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("position", GetLink(leader));

  EXPECT_TRUE(Choose({4, 30}, "ReplaceExtremityLink"));
  // Control asks for the direction of the picked element only. The link becomes an orientation to
  // the lower line, but the end stays at (4, 30) instead of going to (9, -20).
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::Click(ZolMathPoint2D(9, -20));
  ZolViewerDriver::SetModifiers(0);
  EXPECT_EQ("orientation", GetLink(leader));
  EXPECT_EQ(lower, getTarget());
  EXPECT_POINT(4, 30, leader->GetPoint(1));

  Select({text});
  EXPECT_TRUE(Choose({4, 30}, "RemoveExtremityLink"));
  EXPECT_EQ("", GetLink(leader));
  EXPECT_EQ("[Remove Leader Link][Replace Linked Element][Link Leader]", GetUndoTitles());
}

// A click inside a text puts the end on its outline, and the end then follows that text when it
// moves.
TEST_F(LeaderMenusTest, TheEndOfALeaderGoesToTheSideOfATextAndStaysThere)
{
  // The local named other is a text and hides the view of that name that the fixture offers.
  const ZolIDrwText_var other = AddText(0, 40), text = AddText(40, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  Select({text});
  EXPECT_TRUE(Choose({0, 0}, "AddExtremityLink"));
  // The box of the text runs from (0, 40) to (10.5, 36.5), so the click is at (5.25, 37.25). The
  // bottom side is 0.75 away and the top 2.75, hence the end lands at (5.25, 36.5).
  ZolViewerDriver::Click(GetMiddle(other) - ZolMathVector2D(0, 1));
  EXPECT_POINT(5.25, 36.5, leader->GetPoint(1));
  other->Translate(3, 3);
  EXPECT_POINT(8.25, 39.5, leader->GetPoint(1));

  // With Control only its direction counts.
  const ZolIDrwText_var another = AddText(0, -20);
  // A click where the test has drawn nothing, before the leader's own text is selected again.
  ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
  Select({text});
  EXPECT_TRUE(Choose({8.25, 39.5}, "ReplaceExtremityLink"));
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::Click(GetMiddle(another));
  ZolViewerDriver::SetModifiers(0);
  EXPECT_EQ("orientation", GetLink(leader));
  EXPECT_POINT(8.25, 39.5, leader->GetPoint(1));
}

// Linking the leader to a datum target also moves the text that carries the leader. The drawing
// has to show that move by itself, without a further notification.
TEST_F(LeaderMenusTest, ATextIsSeenAtOnceAsTheDatumTargetPlacesItAtWhichItsLeaderPoints)
{
  ZolBaseUnknown_var target;
  ZolIAnnFactory_var(view)->CreateDatumTarget({0, 80}, {30, 80}, target);
  const ZolIDrwText_var text = AddText(40, 10);
  Select({AddLeader(text, {0, 0}, 8)});
  EXPECT_TRUE(Choose({0, 0}, "AddExtremityLink"));
  ZolViewerDriver::Click(GetMiddle(target));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  const auto getPlace = [&text] { return ZolViewerDriver::RecordsOf(text).front().GetPoints(); };
  // The drawn points must be taken before DispatchModify, which refreshes the drawing. If the
  // command had left an old picture, the second reading would differ from this one.
  const std::vector<ZolMathPoint2D> seen = getPlace();
  ZolDfsVisuEventsToolbox::DispatchModify(text);
  EXPECT_EQ(getPlace(), seen);
}

// Clicks are in sheet coordinates, while interruptions are stored in those of the view. Here the
// view has its origin at (100, 50) and a scale of 2.
TEST_F(LeaderMenusTest, ALeaderIsInterruptedInAScaledView)
{
  const ZolIView_var scaled = ZolDrawingDriver::AddView(sheet, 1, {100, 50}, 0, 2);
  // At scale 2 the text is 1.75 high in the view, half of which is 0.875. The leader therefore
  // starts at (10, 0) and runs level, so clicks at sheet y = 50 lie exactly on it.
  const ZolIDrwText_var text = ZolIAnnBaseFactory_var(scaled)->CreateText(10, 0.875, "Hello");
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  ZolViewerDriver::Click(ZolMathPoint2D(124, 50));
  EXPECT_TRUE(Choose({100, 50}, "AddInterruption"));
  // The two clicks give the ends of the gap: (110 - 100) / 2 = 5 and (114 - 100) / 2 = 7 in the
  // view.
  ZolViewerDriver::Click(ZolMathPoint2D(110, 50));
  ZolViewerDriver::Click(ZolMathPoint2D(114, 50));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  ASSERT_EQ(1, leader->GetNumberOfInterruptions());
  ZolMathPoint2D from, to;
  leader->GetInterruption(1, from, to);
  EXPECT_POINT(5, 0, from);
  EXPECT_POINT(7, 0, to);

  ZolViewerDriver::Click(ZolMathPoint2D(124, 50));
  EXPECT_TRUE(Choose({100, 50}, "RemoveInterruption"));
  EXPECT_EQ(0, leader->GetNumberOfInterruptions());
  // Only the beginning is compared, because the titles of the earlier steps follow it.
  EXPECT_TRUE(GetUndoTitles().starts_with("[Remove Interruptions]")) << GetUndoTitles();
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1, leader->GetNumberOfInterruptions());

  {
    // The turn has to end, at the closing brace, before the log and the active command are looked
    // at. Started without its first argument, the command must report that and not stay active.
    const ZolEngine::Turn turn;
    new ZolInterruptionAddCmd(nullptr, leader, ZolExclusiveCommand);
  }
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

// Switching a link works out the end anew from where the element is now, and the drawing has to
// show that new end.
TEST_F(LeaderMenusTest, ALeaderIsDrawnWhereItsNewLinkTakesIt)
{
  const ZolBaseUnknown_var line = AddLine(view, {-20, 30}, {20, 30});
  const ZolIDrwText_var text = AddText(40, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 30}, 8);
  ASSERT_EQ(S_OK, leader->CreateAssociativeOrientation(line, ZolAssOnElement));
  // The line is moved straight in its geometry from y = 30 to y = 60. The leader still ends at y =
  // 30, so the right click below goes to the old place and the switch brings the end to 60.
  const double origin[] = {-20, 60}, along[] = {40, 0};
  ZolSysDynamicCast<ZolSketchCurve>(line)->SetLineData(origin, along);  // nothing has followed it yet
  Select({text});
  EXPECT_TRUE(Choose({0, 30}, "SwitchAssocPosOrient"));
  const ZolMathPoint2D end = leader->GetPoint(1);
  EXPECT_NEAR(60, end.GetY(), 1e-6);
  bool isDrawn = false;
  // It is enough that one drawn point lies within 0.001 of the end; which record holds it does not
  // matter.
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(leader))
    for (const ZolMathPoint2D& point : record.GetPoints()) isDrawn |= point.DistanceTo(end) < 1e-3;
  EXPECT_TRUE(isDrawn);
}

// An orientation link needs a direction, which a point lacks. Choosing the switch is possible but
// changes nothing and leaves no undo step.
TEST_F(LeaderMenusTest, ALinkStaysWhenItsElementHasNoDirection)
{
  const ZolIDrwText_var text = AddText(40, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  const double place[] = {0, 0};
  const ZolBaseUnknown_var point = ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(place));
  ASSERT_EQ(S_OK, leader->CreateAssociativePosition(point, nullptr, ZolAssOnElement));
  Select({text});
  EXPECT_TRUE(Choose({0, 0}, "SwitchAssocPosOrient"));
  EXPECT_EQ("position", GetLink(leader));
  EXPECT_EQ("", GetUndoTitles());

  // Between two elements there is nothing to replace.
  ZolIDrwAssociativePosition_var link;
  leader->GetAssociativePosition(link);
  // With a second reference the end lies between two elements, and the submenu shrinks to the item
  // that removes the link.
  link->SetSecondReference(AddLine(view, {0, 0}, {0, 30}));
  EXPECT_NE(std::string::npos, ReadMenu({0, 0}).find("AssocMenu(RemoveExtremityLink)")) << ReadMenu({0, 0});
}

// The link to the upright line keeps the last piece of the leader level. The start is at (40,
// 28.25), so once the bend at (20, 10) is gone the end has to slide along x = 0 from y = 10 to y =
// 28.25.
TEST_F(LeaderMenusTest, ALeaderKeepsItsDirectionWhenAPointGoes)
{
  const ZolIDrwText_var text = AddText(40, 30);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 10}, 8);
  leader->AddPoint(1, 20, 10);
  leader->CreateAssociativeOrientation(AddLine(view, {0, 0}, {0, 50}), ZolAssOnElement);
  Select({text});
  EXPECT_TRUE(Choose({20, 10}, "RemovePoint"));
  EXPECT_POINT(0, 28.25, leader->GetPoint(1));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_POINT(0, 10, leader->GetPoint(1));
}

// A branch is a leader carried by another leader. It starts at the bend where it was made and can
// be removed without touching its carrier.
TEST_F(LeaderMenusTest, ALeaderBranchesAtAPointAndIsRemoved)
{
  const ZolIDrwText_var text = AddText(40, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  leader->AddPoint(1, 20, 20);
  Select({text});
  EXPECT_TRUE(Choose({20, 20}, "MultiLeaderEnd"));
  // The move before the click lets the command follow the mouse first. The branch must end at the
  // click, (10, 40), not at the earlier (10, 35).
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 35));
  ZolViewerDriver::Click(ZolMathPoint2D(10, 40));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  // The leader is asked for the interface that carries leaders, the same one that a text has. The
  // pointer is kept over the removal and read again after the undo.
  const ZolIDrwEltWithLeader_var carrier = leader;
  ASSERT_EQ(1, carrier->GetNumberOfLeaders());
  const ZolIDrwLeader_var branch = carrier->GetLeader(1);
  EXPECT_POINT(10, 40, branch->GetPoint(1));
  EXPECT_POINT(20, 20, branch->GetPoint(0));

  Select({text});
  EXPECT_EQ(std::string::npos, ReadMenu({10, 40}).find("ZolQelAnchorSymbolSubMenu"));
  EXPECT_TRUE(Choose({10, 40}, "RemoveLeader"));
  EXPECT_EQ(0, carrier->GetNumberOfLeaders());
  EXPECT_TRUE(Choose({0, 0}, "RemoveLeader"));
  EXPECT_EQ(0, ZolIDrwEltWithLeader_var(text)->GetNumberOfLeaders());
  // The first undo brings back the leader, the second its branch, in the reverse order of their
  // removal.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1, carrier->GetNumberOfLeaders());
}

// The MovableDatum handle exists only along with the leader of the datum target. It must go and
// return with it, whether the leader is removed from the menu or deleted in the model.
TEST_F(LeaderMenusTest, TheSwitchOfADatumTargetGoesWithItsLeader)
{
  ZolBaseUnknown_var made;
  ZolIAnnFactory_var(view)->CreateDatumTarget({0, 0}, {30, 20}, made);
  ZolEngine::Drag(GetPath(made));
  const auto hasSwitch = [] { return GetHandlePlaces().contains("MovableDatum"); };
  EXPECT_TRUE(hasSwitch());
  EXPECT_TRUE(Choose({0, 0}, "RemoveLeader"));
  EXPECT_FALSE(hasSwitch());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(hasSwitch());
  {
    // Deletes the leader past the menu. The handles are checked after the turn has ended.
    const ZolEngine::Turn turn;
    ZolDftModelToolbox::DeleteSpec(ZolIDrwEltWithLeader_var(made)->GetLeader(1));
  }
  EXPECT_FALSE(hasSwitch());
}

// The branch ends at another text that may itself be selected. It must still be added to the
// leader that was right-clicked, not to the selected text at which it points.
TEST_F(LeaderMenusTest, ABranchBelongsToTheAnnotationOfItsLeader)
{
  const ZolIDrwText_var another = AddText(40, 50), text = AddText(40, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  leader->AddPoint(1, 20, 20);
  for (const bool isSelectedByItself : {false, true}) {
    SCOPED_TRACE(isSelectedByItself);
    if (isSelectedByItself)
      ZolViewerDriver::Click(ZolMathPoint2D(10, 10));
    else
      Select({another, text});
    EXPECT_TRUE(Choose({20, 20}, "MultiLeaderEnd"));
    ZolViewerDriver::Click(GetMiddle(another));
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    ASSERT_EQ(1, ZolIDrwEltWithLeader_var(leader)->GetNumberOfLeaders());
    EXPECT_EQ("position", GetLink(ZolIDrwEltWithLeader_var(leader)->GetLeader(1)));
    // Takes the branch away, so that the second pass starts from a leader without branches.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(0, ZolIDrwEltWithLeader_var(leader)->GetNumberOfLeaders());
    ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
  }
}

// The second text follows the first and the third follows the second. A link from the first text's
// leader to either of them would make it depend on something that already depends on its
// annotation, so such picks are refused.
TEST_F(LeaderMenusTest, TheEndOfALeaderIsNotLinkedToWhatHangsOnItsAnnotation)
{
  const ZolIDrwText_var text = AddText(40, 10), follower = AddText(40, 40), next = AddText(40, 60);
  follower->CreateAssociativePosition(text, 0, 1, ZolAssOnAnnotation, ZolAssOnElement);
  next->CreateAssociativePosition(follower, 0, 1, ZolAssOnAnnotation, ZolAssOnElement);
  AddLine(other, {0, 0}, {30, 0});
  const double place[] = {20, 40};
  const ZolBaseUnknown_var point = ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(place));
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  // Runs once with the text selected and once with the leader selected by itself, through a click
  // at its middle.
  for (const ZolMathPoint2D& selected : {GetMiddle(text), leader->GetPoint(0) * 0.5}) {
    ZolViewerDriver::Click(selected);
    EXPECT_TRUE(Choose({0, 0}, "AddExtremityLink"));
    // The last point lies on the line of the other view. After each refused pick the command must
    // go on waiting; Escape then ends it without a link.
    for (const ZolMathPoint2D& refused :
         {GetMiddle(text), GetMiddle(follower), GetMiddle(next), ZolMathPoint2D(20, -60)}) {
      ZolViewerDriver::Click(refused);
      EXPECT_TRUE(ZolEngine::GetActiveCommand()) << testing::PrintToString(refused);
    }
    ZolEngine::Escape();
    EXPECT_EQ("", GetLink(leader));
  }

  // A point has no direction that the leader could keep.
  leader->CreateAssociativePosition(AddLine(view, {0, 0}, {0, -30}), nullptr, ZolAssOnElement);
  ZolViewerDriver::Click(GetMiddle(text));
  EXPECT_TRUE(Choose({0, 0}, "ReplaceExtremityLink"));
  // Control asks for a direction, but the click hits the point at (20, 40). Unlike the picks
  // refused above, this one ends the command, with the old position link kept and no undo step.
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::Click(ZolMathPoint2D(20, 40));
  ZolViewerDriver::SetModifiers(0);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("position", GetLink(leader));
  EXPECT_EQ("", GetUndoTitles());
}

// One choice at one leader changes the leaders of all selected texts, including the second leader
// of a text and a branch that hangs on a leader.
TEST_F(LeaderMenusTest, WhatIsSelectedTogetherChangesTogether)
{
  const ZolIDrwText_var first = AddText(20, 10), second = AddText(20, 40);
  const ZolIDrwLeader_var leaders[] = {AddLeader(first, {0, 0}, 8), AddLeader(second, {0, 30}, 8),
                                       AddLeader(second, {0, 50}, 8)};
  const ZolIDrwLeader_var branch = AddLeader(leaders[1], {-10, 35}, 1);
  const ZolIDrwLeader_var all[] = {leaders[0], leaders[1], leaders[2], branch};
  // Starts from 0, so the expected 1 must have been written by the leader.
  const auto getMoveType = [](const ZolIDrwLeader_var& leader) {
    unsigned char type = 0;
    leader->GetMoveType(type);
    return type;
  };
  const ZolIView_var locked = ZolDrawingDriver::AddView(sheet, 1, {100, 0});
  const ZolBaseUnknown_var plain = ZolIAnnBaseFactory_var(locked)->CreateText(0, 0, "Plain");
  // The text is made first and the state of its view set afterwards. That text has no leader, so
  // its view must not hold the change back with a message.
  ZolDrawingDriver::SetViewState(locked, 1, 1, 0);
  Select({first, second, plain});
  EXPECT_TRUE(Choose({0, 0}, "LeaderCross"));
  EXPECT_TRUE(Choose({0, 0}, "MoveMode"));
  EXPECT_TRUE(ZolDlgDriver::Messages().empty()) << "a text without a leader is not held back";
  for (const ZolIDrwLeader_var& leader : all) {
    EXPECT_EQ(1, GetSymbol(leader));
    EXPECT_EQ(1, getMoveType(leader));
  }
  // Looks at a leader other than the one that was right-clicked, since the check mark must show
  // there too.
  EXPECT_NE(std::string::npos, ReadMenu({0, 30}).find("MoveMode!"));
  EXPECT_EQ("[Change Leader Move Mode][Edit Leader Shape]", GetUndoTitles());

  // Leaders that are selected by themselves change too.
  ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
  ZolViewerDriver::Click(leaders[0]->GetPoint(0) * 0.5);
  // Control adds the third leader to the selection. Its start is at (20, 38.25) and its end at (0,
  // 50), so the click goes to the middle, (10, 44.125). The second leader is not selected and
  // keeps symbol 1.
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::Click(ZolMathPoint2D(0, 50) + (leaders[2]->GetPoint(0) - ZolMathPoint2D(0, 50)) * 0.5);
  ZolViewerDriver::SetModifiers(0);
  EXPECT_TRUE(Choose({0, 0}, "LeaderPlus"));
  EXPECT_EQ(2, GetSymbol(leaders[0]));
  EXPECT_EQ(1, GetSymbol(leaders[1]));
  EXPECT_EQ(2, GetSymbol(leaders[2]));
  // A plain click leaves just the first leader selected, so the third keeps symbol 2 when the
  // first goes back to 1.
  ZolViewerDriver::Click(leaders[0]->GetPoint(0) * 0.5);
  EXPECT_TRUE(Choose({0, 0}, "LeaderCross"));
  EXPECT_EQ(1, GetSymbol(leaders[0]));
  EXPECT_EQ(2, GetSymbol(leaders[2]));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(2, GetSymbol(leaders[0]));
}

// The triangle is the symbol a datum's leader gets when made. It is read before any change, so
// that the test needs no fixed number for it.
TEST_F(LeaderMenusTest, ADatumCanGetItsTriangleBack)
{
  const ZolVar<ZolDatumFeatureObject> datum = ZolTake(new ZolDatumFeatureObject("A"));
  datum->SetPosition(20, 10);
  ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(datum);
  const ZolIDrwLeader_var leader = AddLeader(datum, {0, 0});
  const int triangle = GetSymbol(leader);
  Select({datum});
  EXPECT_TRUE(Choose({0, 0}, "LeaderFilledCircle"));
  EXPECT_NE(triangle, GetSymbol(leader));
  EXPECT_TRUE(Choose({0, 0}, "LeaderFilledTriangle"));
  EXPECT_EQ(triangle, GetSymbol(leader));
}

// The base of the triangle lies on the linked line. When the line turns, the triangle must turn as
// well, and once the line is deleted it takes its direction from the leader.
TEST_F(LeaderMenusTest, ATriangleStandsOnItsLineAsLongAsThatIsThere)
{
  const ZolBaseUnknown_var line = AddLine(view, {-30, 0}, {30, 0});
  const ZolVar<ZolDatumFeatureObject> datum = ZolTake(new ZolDatumFeatureObject("A"));
  datum->SetPosition(40, 10);
  ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(datum);
  AddLeader(datum, {0, 0})->CreateAssociativePosition(line, nullptr, ZolAssOnElement);
  ZolDfsVisuEventsToolbox::DispatchModify(datum);
  // Empties the undo list, so that the first undo below concerns the turning of the line and not
  // the set-up.
  ZolEngine::ClearUndo();
  // Counts the points of the first drawn symbol that lie on the line through the origin in the
  // given direction, where the product is 0. For the triangle this finds the 2 corners of its
  // base; without a symbol the count is 0.
  const auto countPointsAlong = [](const ZolMathVector2D& direction) {
    const auto records = ZolViewerDriver::Records();
    const auto triangle = std::ranges::find(records, ZolRecordKind::Symbol, &ZolDrawRecord::kind);
    return triangle == records.end() ? 0
                                     : std::ranges::count_if(triangle->GetPoints(), [&](const auto& point) {
                                         return std::abs(direction ^ (point - ZolMathPoint2D())) < 1e-3;
                                       });
  };
  const ZolMathVector2D flat(1, 0), slanted(1, 1);
  EXPECT_EQ(2, countPointsAlong(flat));
  {
    const ZolEngine::Turn turn;
    auto* const turned = ZolSysDynamicCast<ZolFeatureObject>(line);
    // Turns the line by 45 degrees about the origin, where the leader ends. That end does not
    // move, so a triangle that reacted to the moving end alone would keep its old direction.
    turned->Transform(ZolMathTransformation2D(ZolPI / 4, {}, ZolMathTransformation2D::Rotation));
    turned->UpdateState();
    ZolUndoRequest::Create("Geometry");
  }
  EXPECT_EQ(2, countPointsAlong(slanted)) << "though its leader ends where it did";
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(2, countPointsAlong(flat));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(2, countPointsAlong(slanted));
  Delete(line);
  EXPECT_EQ(0, countPointsAlong(slanted)) << "it stands in the line of its leader";
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(2, countPointsAlong(slanted));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(0, countPointsAlong(slanted));
}

// An arrow carries no annotation, so its menu has neither RemoveLeader nor MoveMode, and either
// end can have its own symbol and link.
TEST_F(LeaderMenusTest, AnArrowHasAMenuAtEachEnd)
{
  const ZolBaseUnknown_var line = AddLine(view, {30, -10}, {60, -10});
  ZolBaseUnknown_var made;
  ZolIAnnBaseFactory_var(view)->CreateArrow({0, 0}, {40, 20}, 17, 0, nullptr, nullptr, made);
  const ZolIDrwLeader_var arrow = made;
  ZolViewerDriver::Click(ZolMathPoint2D(20, 10));
  const char* const ofEnd = "AddPoint AddInterruption / EditLeaderSymbolShape AddExtremityLink";
  EXPECT_EQ(ofEnd, ReadMenu({0, 0}));
  EXPECT_EQ(ofEnd, ReadMenu({40, 20}));

  EXPECT_TRUE(Choose({40, 20}, "AddPoint"));
  // An arrow counts both of its ends, so a bend makes 3 points: (0, 0) is point 1, the bend (20,
  // 10) point 2 and the other end point 3.
  ASSERT_EQ(3, arrow->GetNumberOfPoints());
  EXPECT_POINT(20, 10, arrow->GetPoint(2));
  EXPECT_EQ("AddPoint AddInterruption / RemovePoint", ReadMenu({20, 10}));
  EXPECT_TRUE(Choose({40, 20}, "LeaderFilledCircle"));
  // The symbol of the first end must stay 17, because the menu was opened at the second end.
  EXPECT_EQ(17, GetSymbol(arrow));
  EXPECT_EQ(20, ZolSysDynamicCast<ZolArrowObject>(made)->GetEndSymbol());

  EXPECT_TRUE(Choose({40, 20}, "AddExtremityLink"));
  ZolViewerDriver::Click(ZolMathPoint2D(45, -10));
  ZolBaseUnknown_var target;
  ZolIDftArrow_var(made)->GetEndElement(0, target);
  EXPECT_EQ(line, target);
  EXPECT_POINT(45, -10, arrow->GetPoint(3));
  EXPECT_POINT(0, 0, arrow->GetPoint(1));
}

// At its start a leader has items for where it is anchored. An anchor chosen as 0 means automatic,
// while the one in use is then still a real, non-zero place.
TEST_F(LeaderMenusTest, ALeaderStartsWhereItsMenuSays)
{
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 0);
  const auto getChosen = [&] {
    int used = 0, chosen = 0;
    leader->GetAnchorLocation(used, chosen);
    return chosen;
  };
  Select({text});
  int automatic = 0, chosen = 0;
  leader->GetAnchorLocation(automatic, chosen);
  ASSERT_NE(0, automatic);
  const auto place = ZolViewerDriver::ReachHandle("LdrAnchorTranslator1");
  ASSERT_TRUE(place);
  const ZolMathPoint2D start = *place;
  EXPECT_EQ("StandardBehavior! AutoMode!", ReadMenu(start));
  // Turning the automatic mode off must not move the leader, so the anchor in use until now
  // becomes the chosen one. Turning it on again below puts 0 back.
  EXPECT_TRUE(Choose(start, "AutoMode"));
  EXPECT_EQ(automatic, getChosen());
  EXPECT_TRUE(Choose(start, "StandardBehavior"));
  EXPECT_EQ("StandardBehavior AutoMode", ReadMenu(start));
  EXPECT_TRUE(Choose(start, "AutoMode"));
  EXPECT_EQ(0, getChosen());
  EXPECT_EQ("[Automatic Leader Anchor][Standard Leader Anchoring][Automatic Leader Anchor]", GetUndoTitles());

  int symbol = 0;
  EXPECT_TRUE(Choose({0, 0}, "AnchorSymbol_AllOverGlobal"));
  leader->GetAnchorSymbol(symbol);
  EXPECT_EQ(2, symbol);
  EXPECT_TRUE(ZolEngine::Undo());
  leader->GetAnchorSymbol(symbol);
  EXPECT_EQ(0, symbol);
}

// While a text is being edited, menu changes and their undo happen within the edit command, which
// has to stay the same active object throughout.
TEST_F(LeaderMenusTest, ChangesWhileATextIsEditedAreStepsOfItsCommand)
{
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  ZolViewerDriver::DoubleClick(GetMiddle(text));
  const ZolCommand* const command = ZolEngine::GetActiveCommand();
  ASSERT_TRUE(command);
  EXPECT_TRUE(Choose({0, 0}, "AddPoint"));
  EXPECT_EQ(2, leader->GetNumberOfPoints());
  EXPECT_TRUE(Choose({0, 0}, "AddInterruption"));
  // The leader has height 1.24 at x = 3 and 2.48 at x = 6, so the clicks pass it a little and
  // still count.
  ZolViewerDriver::Click(ZolMathPoint2D(3, 1));
  ZolViewerDriver::Click(ZolMathPoint2D(6, 2));
  EXPECT_EQ(1, leader->GetNumberOfInterruptions());
  EXPECT_EQ(command, ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(0, leader->GetNumberOfInterruptions());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1, leader->GetNumberOfPoints());
  EXPECT_EQ(command, ZolEngine::GetActiveCommand());
  ZolEngine::Escape();
}

// The edited text shows handles, and the end of the new branch follows the mouse. The click that
// sets this end must reach the command that waits for it.
TEST_F(LeaderMenusTest, HandlesOfAnEditedTextDoNotLieInTheWayOfItsNewLeader)
{
  const ZolIDrwText_var text = AddText(40, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  leader->AddPoint(1, 20, 20);
  ZolViewerDriver::DoubleClick(GetMiddle(text));
  const ZolCommand* const command = ZolEngine::GetActiveCommand();
  const std::size_t handles = ZolViewerDriver::Handles().size();
  EXPECT_TRUE(Choose({20, 20}, "MultiLeaderEnd"));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 39));  // the end has come to where the user presses
  ZolViewerDriver::Click(ZolMathPoint2D(10, 40));
  EXPECT_EQ(command, ZolEngine::GetActiveCommand());
  ASSERT_EQ(1, ZolIDrwEltWithLeader_var(leader)->GetNumberOfLeaders());
  EXPECT_POINT(10, 40, ZolIDrwEltWithLeader_var(leader)->GetLeader(1)->GetPoint(1));
  // The new branch brings handles of its own, so there must be more than before.
  EXPECT_LT(handles, ZolViewerDriver::Handles().size());
  ZolEngine::Escape();
}

// Each of these commands waits for a click while its leader can vanish, by undo or by deletion. It
// must then end by itself, and later clicks must do no harm.
TEST_F(LeaderMenusTest, NothingWaitsForWhatIsGone)
{
  const struct {
    const char* item;
    ZolMathPoint2D at;
  } cases[] = {{"AddExtremityLink", {0, 0}}, {"AddInterruption", {0, 0}}, {"MultiLeaderEnd", {20, 20}}};
  for (const auto& [item, at] : cases)
    for (const bool isUndone : {true, false}) {
      SCOPED_TRACE(testing::Message() << item << isUndone);
      ZolIDrwText_var text;
      {
        const ZolEngine::Turn turn;
        text = AddText(40, 10);
        AddLeader(text, {0, 0}, 8)->AddPoint(1, 20, 20);
        // Makes the text and its leader an undo step, so that undoing until nothing is left takes
        // them away.
        ZolUndoCommand::Create("Text");
      }
      Select({text});
      EXPECT_TRUE(Choose(at, item));
      EXPECT_TRUE(ZolEngine::GetActiveCommand());
      if (isUndone)
        while (ZolEngine::Undo()) continue;
      else
        Delete(text);
      EXPECT_FALSE(ZolEngine::GetActiveCommand());
      // These places lay on the text and on the leader, so the clicks go where the ended command
      // would have picked something.
      for (const ZolMathPoint2D& point : {ZolMathPoint2D(45, 9), ZolMathPoint2D(10, 10)})
        ZolViewerDriver::Click(point);
    }
}

// An undo between the two clicks of an interruption drops just the first point, and the command
// goes on waiting for it.
TEST_F(LeaderMenusTest, TheFirstPointOfAnInterruptionIsChosenAnew)
{
  ZolIDrwLeader_var leader;
  {
    const ZolEngine::Turn turn;
    leader = AddLeader(AddText(40, 0.875), {0, 0}, 8);
    // The leader is an undo step of its own. An undo that went past the waiting command would
    // therefore remove the leader.
    ZolUndoCommand::Create("Leader");
  }
  ZolViewerDriver::Click(ZolMathPoint2D(45, 0));
  EXPECT_TRUE(Choose({0, 0}, "AddInterruption"));
  // Despite its name this is the x of the start at the text, 40. The other end is the origin, so a
  // factor x gives a point on the leader.
  const double end = leader->GetPoint(0).GetX();
  for (const double x : {0.2, 0.4, 0.6}) {
    ZolViewerDriver::Click(ZolMathPoint2D(x * end, leader->GetPoint(0).GetY() * x));
    // The click at 0.2 is taken back. The clicks at 0.4 and 0.6 then form the pair, and the gap
    // runs from x = 16 to x = 24.
    if (x == 0.2) ZolEngine::Undo();
  }
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  ASSERT_EQ(1, leader->GetNumberOfInterruptions());
  ZolMathPoint2D from, to;
  leader->GetInterruption(1, from, to);
  EXPECT_NEAR(0.4 * end, from.GetX(), 1e-4);
  EXPECT_NEAR(0.6 * end, to.GetX(), 1e-4);
}
