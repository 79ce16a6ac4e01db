/*
 * Checks how the positioning manager places finished tables on their references, and how the user
 * changes that with a bar and a handle. A test makes its tables with AddTable, passes them on with
 * HandOver, acts on the bar or handle, and compares the result of Describe. The lists in
 * References have one entry for each table, in the order of _tables, except for pieces of a split
 * table, which share one. The chosen mode is also kept as a preference, which a test can set
 * before HandOver and read after End.
 */
#include <cstdio>

#include "ZolQelPositioningManager.h"

#include "TestCommand.h"
#include "ViewTest.h"
#include "ZolAnnotationCorners.h"
#include "ZolAnnotationDriver.h"
#include "ZolBarView.h"
#include "ZolDlgDriver.h"
#include "ZolDrwHandle.h"
#include "ZolIDrwTable.h"
#include "ZolQelTablePositionNotifs.h"
#include "ZolSO.h"
#include "ZolViewerDriver.h"

/** Tables that a command has made, and which the user now places. */
class PositioningManagerTest : public ViewTest {
protected:
  PositioningManagerTest()
  {
    // Set before any table exists, so all tables of a test are made with it.
    ZolAnnotationDriver::SetStyleParameter("Table", "CellStyles.WholeTable.FontSize", 3.5);
  }

  ZolIDrwTable_var AddTable(const ZolMathPoint2D& topLeft)
  {
    ZolIDrwTable_var table;
    // Two columns of 17.5 and two rows of 10 make a table 35 wide and 20 high, the size that the
    // expected texts start from.
    ZolIAnnBaseFactory_var(view)->CreateTable(topLeft, 2, 2, 10, 17.5, table);
    _tables.push_back(table);
    return table;
  }

  struct References {
    ZolRawCollint types, modes;
    ZolRawColldouble lengths;
    ZolListValZolMathPoint2D positions, extremities;
  };
  /** The tables of the test, with the command as listener. */
  void HandOver(References references, int style = 3)
  {
    TestCommand::Start<TestCommand>("Places", [=, this](TestCommand& command) {
      // HandOver passes 1 because it needs a manager. With 0, the call can answer null, as the
      // last test shows.
      ZolQelPositioningManager* const manager = ZolQelPositioningManager::GetManager(1);
      manager->AddListener(&command);
      auto* const heard = command.Add(new ZolDialogAgent("Heard"));
      heard->AcceptOnNotify(manager, manager->GetChangeBalloonModeNotification());
      ZolDialogState* const state = command.GetInitialState("Wait");
      state->AddDialogAgent(heard);
      command.AddTransition(state, state, command.IsOutputSetCondition(heard), command.Do([this, heard] {
        // Another kind of notification would appear as -1 in the text instead of being lost.
        const auto* const change = dynamic_cast<ZolQelTableBalloonModeChangeNotification*>(heard->GetNotification());
        modes += std::to_string(change ? change->mode : -1);
        return true;
      }));
      // Style, references, tables and preference name are all given before the bar is created,
      // since the tables are already placed when HandOver is done.
      manager->SetStyle(style);
      manager->SetListOfConstraintType(references.types);
      manager->SetListOfPreOrientationMode(references.modes);
      manager->SetListOfConstraintLength(references.lengths);
      manager->SetListOfPositionPoint(references.positions);
      manager->SetListOfExtremityPoint(references.extremities);
      const auto objects = ZolTake(new ZolSO);
      for (const ZolIDrwTable_var& table : _tables) objects->AddElement(GetPath(table));
      manager->SetListOfObject(objects);
      manager->SetPreferenceName("Placing");
      manager->CreateBarViewAndRedArrowManip();
    });
  }
  static void End()
  {
    const ZolEngine::Turn turn;
    // The manager ends first, and then the command that listens to it.
    ZolQelPositioningManager::End();
    ZolEngine::GetActiveCommand()->RequestDelayedDestruction();
  }
  static int GetRememberedMode()
  {
    // Starts at -1, so a preference that was never written cannot be mistaken for mode 0.
    int mode = -1;
    ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")->ReadPreference("Placing", &mode);
    return mode;
  }
  static void SetRememberedMode(int mode)
  {
    ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")->WritePreference("Placing", &mode);
  }

  /** Left, bottom, right and top, anchor and widths of all tables. */
  std::string Describe()
  {
    std::string text;
    for (const ZolIDrwTable_var& table : _tables) {
      const ZolAnnotationCorners frame(table);
      ZolDrwAnchorPoint anchor;
      table->GetAnchorPoint(&anchor);
      char line[80];
      // The corners come from the table as it now is. The hyphen separates the corners and can
      // stand next to a minus sign: "-65,-20--30,0" ends at x = -30.
      std::snprintf(line, sizeof line, "%g,%g-%g,%g @%d", frame.bottomLeft.GetX(), frame.bottomLeft.GetY(),
                    frame.topRight.GetX(), frame.topRight.GetY(), anchor);
      text += (text.empty() ? "" : "; ") + std::string(line);
    }
    return text;
  }

  // The order of creation decides which entry of the references a table gets.
  std::vector<ZolIDrwTable_var> _tables;
  std::string modes;  // that the command has heard of
};

TEST_F(PositioningManagerTest, TablesFollowTheModeOfTheBar)
{
  AddTable({0, 0});
  AddTable({0, -60});
  // The first table has a reference of length 100, indicated at (20, 0) and ending at (0, 0). It
  // starts at that end with its own width of 35, is then stretched to 100, and finally moves to
  // the indicated point with its width of 35 back. The second one does the same with length 40.
  HandOver({{2, 2}, {4, 4}, {100, 40}, {{20, 0}, {10, -60}}, {{0, 0}, {0, -60}}});
  EXPECT_EQ(Describe(), "0,-20-35,0 @1; 0,-80-35,-60 @1");
  EXPECT_EQ(ZolBarView::GetLivingBars().size(), 1u);

  EXPECT_TRUE(ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("TableBarView"), "ConstrainedOnReference"));
  EXPECT_EQ(Describe(), "0,-20-100,0 @1; 0,-80-40,-60 @1");
  EXPECT_EQ(modes, "2");
  EXPECT_TRUE(ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("TableBarView"), "AlignedOnIndication"));
  EXPECT_EQ(Describe(), "20,-20-55,0 @1; 10,-80-45,-60 @1");
  // The modes are strung together: 2 for the first press, then 0.
  EXPECT_EQ(modes, "20");

  End();
  EXPECT_TRUE(ZolBarView::GetLivingBars().empty());
  EXPECT_TRUE(GetHandlePlaces().empty());
  EXPECT_EQ(GetRememberedMode(), 0);
}

TEST_F(PositioningManagerTest, OnlyItsLengthFollowsTheReference)
{
  AddTable({0, 0});
  HandOver({{2}, {4}, {100}, {{20, 0}}, {{0, 0}}});
  // The table changes after it was handed over. The manager must set the width to 100 and leave
  // the new height of 25 alone.
  _tables[0]->SetRowHeight(15, 1, 1);  // for a longer text
  EXPECT_TRUE(ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("TableBarView"), "ConstrainedOnReference"));
  EXPECT_EQ(Describe(), "0,-25-100,0 @1");
  End();
}

TEST_F(PositioningManagerTest, ATableTooLargeForItsReferenceKeepsItsSize)
{
  SetRememberedMode(ZolTableOnReference);
  AddTable({0, 0});
  // The reference is 30 long but the table needs 35. It keeps its width and stands at the end of
  // the reference, and that mode replaces the remembered one.
  HandOver({{2}, {3}, {30}, {{20, 0}}, {{30, 0}}});
  EXPECT_EQ(Describe(), "30,-20-65,0 @1");
  End();
  EXPECT_EQ(GetRememberedMode(), ZolTableOnExtremity);
}

TEST_F(PositioningManagerTest, PiecesOfASplitTableComeAlongAndTurnOver)
{
  const ZolIDrwTable_var first = AddTable({0, 0});
  AddTable({40, 0});
  AddTable({80, 0});
  for (const ZolIDrwTable_var& table : _tables) table->SetAnchorPoint(ZolDrwAnchorTopLeft);
  // Three pieces share one reference. The first moves by 10 to its end, and the others move with
  // it, keeping the gap of 5.
  HandOver({{2}, {4}, {100}, {{20, 0}}, {{10, 0}}}, 7);
  EXPECT_EQ(Describe(), "10,-20-45,0 @1; 50,-20-85,0 @1; 90,-20-125,0 @1");
  ZolViewerDriver::Click(ZolViewerDriver::ReachHandle("VerHandle").value());
  // The row is mirrored about x = 10. The first piece now ends there, the others follow to the
  // left with the same gap, and the anchors change from 1 to 7.
  EXPECT_EQ(Describe(), "-25,-20-10,0 @7; -65,-20--30,0 @7; -105,-20--70,0 @7");
  End();
}

TEST_F(PositioningManagerTest, EndsWhenAnAnnotationIsLeft)
{
  AddTable({0, 0});
  HandOver({{2}, {4}, {100}, {{20, 0}}, {{0, 0}}});
  ZolEngine::Escape();
  AddText(100, 100);
  ZolViewerDriver::Click(ZolMathPoint2D(101, 99));
  ZolEngine::Escape();
  // This place is clear of both the table and the text, so the click leaves the text without
  // picking anything else.
  ZolViewerDriver::Click(ZolMathPoint2D(-60, -60));
  EXPECT_EQ(ZolQelPositioningManager::GetManager(0), nullptr);
}
