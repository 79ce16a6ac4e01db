/*
 * Checks the context menus on the leader of a selected text: breakpoints, symbols, links of the
 * end and interruptions. Menus are opened by simulated right clicks and turned into a single text
 * for comparison, and items are pressed by name. Some items act at once, others start a command
 * that takes further clicks. The effect is then read from the leader, and undo steps and their
 * titles show how the changes were recorded.
 */
#include "AnnotationMovesTest.h"
#include "ZolDlgCheckItem.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftArrow.h"
#include "ZolIDrwAssociativeOrientation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolViewerDriver.h"

/** The grid is off. */
class LeaderMenusTest : public AnnotationMovesTest {
protected:
  // Without the grid new points land at exact computed places; the test about snapping switches it
  // on itself.
  LeaderMenusTest() { Set("SnapToPaperGridSetting", 0); }

  /** The names of the items; a line is "/", and a menu below has its items in brackets. */
  static std::string Read(const ZolDialog* menu)
  {
    // Descends into AssocMenu alone; other submenus appear by name. A ticked item gets an
    // exclamation mark, so a ticked switch in that menu reads "SwitchAssocPosOrient!".
    std::string text;
    for (int i = 0; i < menu->GetChildCount(); ++i) {
      const ZolDialog* const item = menu->GetChildFromChildNumber(i);
      if (i) text += " ";
      text += dynamic_cast<const ZolDlgSeparatorItem*>(item) ? "/" : item->GetName().Text();
      const auto* const check = dynamic_cast<const ZolDlgCheckItem*>(item);
      if (check && check->GetState() == ZolDlgCheck) text += "!";
      // The symbols are many.
      if (item->GetName() == "AssocMenu") text += "(" + Read(item) + ")";
    }
    return text;
  }
  static std::string ReadMenu(const ZolMathPoint2D& point)
  {
    return Read(ZolViewerDriver::RightClick(point));
  }
  // Opens a fresh menu for each choice, so the items match the state that the leader has at that
  // moment.
  static bool Choose(const ZolMathPoint2D& point, const char* item)
  {
    return ZolDlgDriver::Press(ZolDlgDriver::Find(ZolViewerDriver::RightClick(point), item));
  }
  static int GetSymbol(const ZolIDrwLeader_var& leader)
  {
    int symbol = 0;
    leader->GetSymbol(symbol);
    return symbol;
  }
  /** "position" or "orientation", or nothing. */
  static std::string GetLink(const ZolIDrwLeader_var& leader)
  {
    ZolIDrwAssociativePosition_var position;
    ZolIDrwAssociativeOrientation_var orientation;
    leader->GetAssociativePosition(position);
    leader->GetAssociativeOrientation(orientation);
    // If both links existed the result would be "positionorientation", so comparing with one word
    // also proves that the other link is absent.
    return std::string(position ? "position" : "") + (orientation ? "orientation" : "");
  }
};

TEST_F(LeaderMenusTest, PointsOfALeaderAreAddedAndRemoved)
{
  const ZolIDrwText_var text = AddText(20, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  // The leader ends at the origin, so half of its start point is its middle.
  const ZolMathPoint2D middle = leader->GetPoint(0) * 0.5;
  const int symbol = GetSymbol(leader);
  Select({text});

  EXPECT_EQ(
      "AddPoint AddInterruption / RemoveLeader / EditLeaderSymbolShape AddExtremityLink / MoveMode"
      " / ZolQelAnchorSymbolSubMenu",
      ReadMenu({0, 0}));
  EXPECT_TRUE(Choose({0, 0}, "AddPoint"));
  ASSERT_EQ(2, leader->GetNumberOfPoints());
  // The new point is number 2; number 1 remains the end of the leader.
  EXPECT_POINT(middle.GetX(), middle.GetY(), leader->GetPoint(2));
  // On a breakpoint the menu offers to remove that point and has no entries for the end symbol or
  // the end link.
  EXPECT_EQ(
      "AddPoint MultiLeaderEnd AddInterruption / RemovePoint RemoveLeader / MoveMode"
      " / ZolQelAnchorSymbolSubMenu",
      ReadMenu(middle));
  EXPECT_TRUE(Choose(middle, "RemovePoint"));
  EXPECT_EQ(1, leader->GetNumberOfPoints());
  EXPECT_TRUE(Choose({0, 0}, "LeaderFilledCircle"));
  EXPECT_EQ(20, GetSymbol(leader));

  // The newest step comes first, and the undos below go through the list in that order.
  EXPECT_EQ("[Edit Leader Shape][Remove Breakpoint][Add Breakpoint]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(symbol, GetSymbol(leader));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(2, leader->GetNumberOfPoints());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1, leader->GetNumberOfPoints());
}

TEST_F(LeaderMenusTest, ANewPointSnapsOnTheGridUnlessShiftIsHeld)
{
  const ZolIDrwText_var text = AddText(22, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  Select({text});
  Set("SnapToPaperGridSetting", 1);
  EXPECT_TRUE(Choose({0, 0}, "AddPoint"));
  // The exact middle is (11, 4.125), as the last check shows with Shift held; the grid moves it to
  // (10, 5).
  EXPECT_POINT(10, 5, leader->GetPoint(2));
  EXPECT_TRUE(ZolEngine::Undo());
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);
  EXPECT_TRUE(Choose({0, 0}, "AddPoint"));
  // Modifiers stay set until they are cleared, and would otherwise affect later clicks.
  ZolViewerDriver::SetModifiers(0);
  EXPECT_POINT(11, 4.125, leader->GetPoint(2));
}

TEST_F(LeaderMenusTest, TheEndOfALeaderIsLinkedToAnElement)
{
  const ZolBaseUnknown_var line = DrawingTest::AddLine(view, {-20, 30}, {20, 30}),
                           lower = DrawingTest::AddLine(view, {-20, -20}, {20, -20});
  const ZolIDrwText_var text = AddText(40, 10);
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  // Reads the element anew on each call, because the link changes several times below.
  const auto getTarget = [&] {
    ZolBaseUnknown_var element;
    leader->GetPointedElement(element);
    return element;
  };
  Select({text});
  EXPECT_TRUE(Choose({0, 0}, "AddExtremityLink"));
  ZolViewerDriver::Click(ZolMathPoint2D(4, 30));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  // Linking pulls the end of the leader from the origin to the clicked place on the line.
  EXPECT_POINT(4, 30, leader->GetPoint(1));
  EXPECT_EQ("position", GetLink(leader));
  EXPECT_EQ(line, getTarget());
  EXPECT_EQ("[Link Leader]", GetUndoTitles());

  Select({text});
  // The switch has no exclamation mark here, which stands for a position link.
  const char* const unchecked = "AssocMenu(ReplaceExtremityLink RemoveExtremityLink / SwitchAssocPosOrient)";
  EXPECT_NE(std::string::npos, ReadMenu({4, 30}).find(unchecked)) << ReadMenu({4, 30});
  // Swaps the kind of link and keeps the element. Each use is an undo step of its own, so the two
  // undos below go back through orientation to position.
  EXPECT_TRUE(Choose({4, 30}, "SwitchAssocPosOrient"));
  EXPECT_EQ("orientation", GetLink(leader));
  EXPECT_EQ(line, getTarget());
  EXPECT_NE(std::string::npos, ReadMenu({4, 30}).find("SwitchAssocPosOrient!")) << ReadMenu({4, 30});
  EXPECT_TRUE(Choose({4, 30}, "SwitchAssocPosOrient"));
  EXPECT_EQ("position", GetLink(leader));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("orientation", GetLink(leader));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("position", GetLink(leader));

  EXPECT_TRUE(Choose({4, 30}, "ReplaceExtremityLink"));
  // With Control held the new link is an orientation, although the one it replaces was a position.
  // The end therefore stays at (4, 30) while the target becomes the line at y = -20.
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolViewerDriver::Click(ZolMathPoint2D(9, -20));
  ZolViewerDriver::SetModifiers(0);
  EXPECT_EQ("orientation", GetLink(leader));
  EXPECT_EQ(lower, getTarget());
  EXPECT_POINT(4, 30, leader->GetPoint(1));

  Select({text});
  EXPECT_TRUE(Choose({4, 30}, "RemoveExtremityLink"));
  EXPECT_EQ("", GetLink(leader));
  // The two switches were undone before the next change, so they have left no title.
  EXPECT_EQ("[Remove Leader Link][Replace Linked Element][Link Leader]", GetUndoTitles());
}

TEST_F(LeaderMenusTest, ALeaderIsInterruptedInAScaledView)
{
  // Placed at (100, 50) with scale 2, so a click at sheet x corresponds to (x - 100) / 2 in the
  // view.
  const ZolIView_var scaled = ZolDrawingDriver::AddView(sheet, 1, {100, 50}, 0, 2);
  // The height of 0.875 makes the leader run level along y = 0, where both clicks for the
  // interruption fall.
  const ZolIDrwText_var text = ZolIAnnBaseFactory_var(scaled)->CreateText(10, 0.875, "Hello");
  const ZolIDrwLeader_var leader = AddLeader(text, {0, 0}, 8);
  ZolViewerDriver::Click(ZolMathPoint2D(124, 50));
  EXPECT_TRUE(Choose({100, 50}, "AddInterruption"));
  ZolViewerDriver::Click(ZolMathPoint2D(110, 50));
  ZolViewerDriver::Click(ZolMathPoint2D(114, 50));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  ASSERT_EQ(1, leader->GetNumberOfInterruptions());
  ZolMathPoint2D from, to;
  leader->GetInterruption(1, from, to);
  // Stored in view coordinates: (110 - 100) / 2 is 5 and (114 - 100) / 2 is 7.
  EXPECT_POINT(5, 0, from);
  EXPECT_POINT(7, 0, to);

  // Selects the text again at view position (12, 0) before the menu of its leader is opened.
  ZolViewerDriver::Click(ZolMathPoint2D(124, 50));
  EXPECT_TRUE(Choose({100, 50}, "RemoveInterruption"));
  EXPECT_EQ(0, leader->GetNumberOfInterruptions());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(1, leader->GetNumberOfInterruptions());
}
