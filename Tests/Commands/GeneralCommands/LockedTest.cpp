// Whatever the user selects, starts, clicks and confirms: what lies in a locked view stays as it is.

#include "ViewTest.h"
#include "ZolCommandHeader.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDftSheetFormat.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwTable.h"
#include "ZolISpecObject.h"
#include "ZolSketchGeometry.h"
#include "ZolTableCells.h"
#include "ZolUndoRequest.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

// Fixture with two views: view has its origin at (0, 0) and other at (200, 0). Everything the
// constructor builds lies in view, which the tests lock, while other stays free as the
// counterpart. The base class and the field initialisers run before the constructor body, so view,
// line and text exist when the body uses them.
class LockedTest : public ViewTest {
protected:
  LockedTest() : ViewTest({0, 0}, ZolMathPoint2D(200, 0))
  {
    // This gives the text a link to the line, so that commands which break links have something to
    // break.
    text->CreateAssociativePosition(line, 0, 1, ZolAssStandard, ZolAssOnElement);
    AddLeader(text, {-15, -8}, 8);
    ZolIDrwTable_var table;
    ZolIAnnBaseFactory_var(view)->CreateTable({0, -12}, 2, 2, 8, 15, table);
    // Only the first column is filled, with "B" above "A": sorting the rows would swap them and
    // show up in Look.
    for (int row = 1; row <= 2; ++row) ZolGetCellText(table, row, 1)->SetString(row == 1 ? "B" : "A");
    const ZolBaseUnknown_var length =
        ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 30}, {20, 30}});
    const ZolBaseUnknown_var callout = ZolDrawingDriver::AddCallout(view, 0, {-40, 0}, {-40, 30}, nullptr);
    const ZolBaseUnknown_var fill =
        ZolTake(ZolIDrwDressUpFactory_var(view)->CreateAreaFill({{60, 0}, {70, 0}, {65, 9}}, nullptr));
    // Five selections: nothing, three objects singly, and six objects at once, so that commands
    // wanting one object and commands wanting several both get a chance.
    selections = {{}, {text}, {table}, {length}, {text, table, line, length, callout, fill}};
  }

  // Touches view alone; other keeps its state, which the tests with mixed selections need.
  void Lock(bool isLocked) { ZolDrawingDriver::SetViewState(view, isLocked, 0, 0); }
  static void Confirm()
  {
    // Windows that are not a ZolDlgDialog fail the cast and are passed over here; EndAll closes
    // what remains.
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (auto* const dialog = dynamic_cast<ZolDlgDialog*>(window)) ZolDlgDriver::PressOK(dialog);
    // Windows of the second toolkit are answered after the dialogs. The add button comes first, so
    // that what is confirmed next is not an empty list.
    for (ZolVidFraWindow* const window : ZolVidDriver::GetVisibleWindows()) {
      ZolVidDriver::Click(ZolVidDriver::Find(window, "buttonAdd"));  // something to sort by
      ZolVidDriver::PressStandardButton(window, 2);
    }
  }
  // Brings the engine back to rest between two commands: first the active command is ended, then
  // the windows it left are closed.
  static void EndAll()
  {
    // One Escape may only take a command back a step, hence the repetition. The bound of nine
    // keeps a command that does not end from hanging the test.
    for (int i = 0; i < 9 && ZolEngine::GetActiveCommand(); ++i) ZolEngine::Escape();
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      ZolDlgDriver::CloseWindow(dynamic_cast<ZolDlgWindow*>(window));
  }
  /** What is drawn of the view. */
  std::multiset<std::string> Look()
  {
    // Zoom and pointer are put in the same place for each picture, so that a changed zoom or a
    // highlight under the pointer does not pass for a change of the view.
    ZolViewerDriver::SetZoom(4);
    ZolViewerDriver::MoveTo(ZolMathPoint2D(-90, -70));
    // A multiset ignores the order of drawing but still counts equal records, so a duplicated
    // object is noticed.
    std::multiset<std::string> look;
    // Overlays, handles and objects of other views are left out. What remains is compared by
    // class, text and contours, not by colour.
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (!record.overlay && record.handle == "" && ZolViewObject::Find(record.object) == view->GetImpl())
        look.insert(record.object->IsA() + (" " + record.text.ToUtf8()) +
                    testing::PrintToString(record.contours));
    return look;
  }
  /** Each command with each selection; the view is locked before it starts, or while it runs. */
  void TryAll(bool isLockedLater)
  {
    // These change other things.
    const std::set<std::string> harmless{"", "[New Sheet]", "[Edit Background]", "[Edit Working Views]",
                                         "[Principal Views]"};
    // Taken once and compared in each round, which works because a round ends by undoing what it
    // did.
    const auto before = Look();
    std::vector<ZolString> ids;
    // The IDs are copied first, so that no command runs while the list of headers is being walked.
    for (const ZolCommandHeader* header : ZolCommandHeader::GetAll()) ids.push_back(header->GetID());
    for (const ZolString& id : ids)
      for (const auto& selected : selections) {
        SCOPED_TRACE(id.Text() + (" with " + std::to_string(selected.size()) + " selected"));
        // The round before ended with a locked view, so this line also unlocks it again when the
        // lock is to come later.
        Lock(!isLockedLater);
        Select(selected);
        ZolCommandHeader::StartCommand(id);
        // Must be read before the next Lock: it tells whether the command had already changed
        // something while the view was still free.
        const bool isDone = GetUndoTitles() != "";
        Lock(true);
        Confirm();
        // (3, -1.5) is where ADragIsToldAtItsEnd takes hold of the text, (25, 20) lies on the line
        // from (0, 20) to (50, 20), and (90, 60) is away from the objects.
        for (const ZolMathPoint2D& place : {ZolMathPoint2D(3, -1.5), {5, -14}, {25, 20}, {90, 60}}) {
          ZolViewerDriver::Click(place);
          Confirm();
        }
        EndAll();
        Select({});
        // The set holds "" too, so a command that left no undo step passes. A step made before a
        // late lock is excused by isDone.
        EXPECT_TRUE((isLockedLater && isDone) || harmless.contains(GetUndoTitles())) << GetUndoTitles();
        // With an undo title the view may rightly look different, so pictures are compared only
        // when there is none.
        EXPECT_TRUE(GetUndoTitles() != "" || before == Look()) << "it looks different";
        while (ZolEngine::Undo()) continue;
        // With each step undone, the history is emptied as well, so the next round starts with ""
        // from GetUndoTitles.
        ZolEngine::ClearUndo();
        ZolCheckLog::Clear();  // so do some commands refuse
      }
  }

  const ZolBaseUnknown_var line = AddLine(view, {0, 20}, {50, 20});
  const ZolIDrwText_var text = AddText(0, 0);
  std::vector<std::vector<ZolBaseUnknown_var>> selections;
};

TEST_F(LockedTest, NoCommandChangesAnything) { TryAll(false); }

TEST_F(LockedTest, NorWhenTheViewIsLockedMeanwhile) { TryAll(true); }

TEST_F(LockedTest, ARefusedTurnLeavesNothingAndIsTold)
{
  // Each call is a turn of its own, closed when the lambda returns. The lock therefore has its say
  // before the expectations below are read.
  const auto move = [this](double x) {
    const ZolEngine::Turn turn;
    ZolUndoCommand::Create("Move");
    text->SetPosition(x, 0);
  };
  // x goes from 0 to 5 to 9; the undo below brings back 5 and leaves the step to 9 to be redone.
  move(5), move(9);
  EXPECT_TRUE(ZolEngine::Undo());
  Lock(true);
  move(7);
  EXPECT_EQ(5, text->GetPosition().GetX());
  {
    const ZolEngine::Turn turn;
    // Taking the text out of the locked view into a free one is a change of the locked view too.
    ZolSysDynamicCast<ZolFeatureObject>(other)->AddChild(ZolSysDynamicCast<ZolFeatureObject>(text));
  }
  EXPECT_EQ(view->GetImpl(), ZolViewObject::Find(text));
  // One message for move(7) and one for the attempt to give the text another parent.
  EXPECT_EQ(2u, ZolDlgDriver::Messages().size());
  // The one title is that of move(5): the refused turn to 7 leaves no step behind.
  EXPECT_EQ("[Move]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Redo()) << "what was undone before can still come back";
  // Undo and redo still work on the locked view, and the refused turns have not cost the step to
  // 9.
  EXPECT_EQ(9, text->GetPosition().GetX());
  EXPECT_TRUE(ZolEngine::Undo());
}

TEST_F(LockedTest, WhatFollowsAChangeElsewhereIsNotRefused)
{
  auto* const elsewhere = ZolSysDynamicCast<ZolSketchCurve>(AddLine(other, {0, 0}, {10, 0}));
  // The leader belongs to a text in view but hangs on a line in other, so moving that line must
  // move something in the locked view.
  const ZolIDrwLeader_var leader = AddLeader(text, {5, 1});
  leader->CreateAssociativePosition(elsewhere, nullptr, ZolAssOnElement);
  {
    const ZolEngine::Turn turn;
    // The lock is set within the same turn, before the line moves, so the leader follows in a view
    // that is already locked.
    ZolSysDynamicCast<ZolViewObject>(view)->SetState({.isLocked = true});
    const double from[] = {0, 5}, along[] = {10, 0};
    elsewhere->SetLineData(from, along);
    // Brings the leader up to date before the turn closes.
    ZolISpecObject_var(text)->Update();
  }
  EXPECT_EQ(0u, ZolDlgDriver::Messages().size());
  // The line was raised from y = 0 to y = 5. The views differ only in x, so the leader's end has y
  // = 5 as well.
  EXPECT_EQ(5, leader->GetPoint(1).GetY());
  // The leader still hangs on this line; that link must not prevent the deletion.
  Delete(elsewhere);
  EXPECT_TRUE(elsewhere->IsDeleted());
}

TEST_F(LockedTest, OfAMixedSelectionTheRestIsChanged)
{
  const ZolIDrwText_var free = ZolIAnnBaseFactory_var(other)->CreateText(0, 0, "Free");
  free->CreateAssociativePosition(AddLine(other, {0, 20}, {50, 20}), 0, 1, ZolAssStandard, ZolAssOnElement);
  const auto isLinked = [](const ZolIDrwText_var& text) {
    ZolIDrwAssociativePosition_var link;
    text->GetAssociativePosition(link);
    return link != nullptr;
  };
  // The selection is made in a turn that is closed before the command starts. It joins text, which
  // is locked, with free, which is not.
  const auto start = [&](const char* command) {
    {
      const ZolEngine::Turn turn;
      ZolCSO* const selection = ZolFrmEditor::GetCurrentEditor()->GetCSO();
      selection->Empty();
      selection->AddElement(GetPath(text));
      selection->AddElement(ZolTake(MakePath({drawing, sheet, other, free}).Clone()));
    }
    ZolEngine::Start(command);
    EndAll();
  };
  Lock(true);
  start("ZolDrwAssocDeleteCmd");
  EXPECT_TRUE(isLinked(text));
  EXPECT_FALSE(isLinked(free));
  // One message for the refused part, although the link of free was removed by the same command.
  EXPECT_EQ(1u, ZolDlgDriver::Messages().size());
  start("ZolDrwCCP_DeleteCom");
  EXPECT_FALSE(text->IsNull());
  EXPECT_TRUE(free->IsNull());
  // Messages are not cleared in between, so the count goes from 1 to 2.
  EXPECT_EQ(2u, ZolDlgDriver::Messages().size());
}

TEST_F(LockedTest, OnlyWhatACommandWouldChangeCounts)
{
  const auto factory = [this] { return ZolIAnnBaseFactory_var(other); };
  const ZolIDrwText_var linked = factory()->CreateText(0, 0, "Linked");
  const ZolBaseUnknown_var element = AddLine(other, {0, 20}, {50, 20});
  // Both a position link and an orientation link are needed, since the commands below remove one
  // or the other.
  linked->CreateAssociativePosition(element, 0, 1, ZolAssStandard, ZolAssOnElement);
  linked->CreateAssociativeOrientation(element, ZolAssOnElement);
  ZolIDrwTable_var table;
  factory()->CreateTable({0, -12}, 2, 2, 8, 15, table);
  // The dimension is slanted on purpose: its points are about 22.4 apart but only 20 horizontally,
  // so measuring horizontally changes it.
  const ZolBaseUnknown_var length =
                               ZolDrawingDriver::AddDimension(other, ZolDrwDimDistance, {{0, 30}, {20, 40}}),
                           plain = AddText(20, 0);
  Lock(true);
  // Each row pairs an object the command changes with one from the locked view on which it has
  // nothing to do, such as a text without links.
  const struct {
    const char* header;
    ZolBaseUnknown_var changed, locked;
  } cases[] = {{"ZolDrwAssocDeleteCmd", linked, plain},
               {"DeleteOrientationLink", linked, plain},
               {"DrwTextIsolAttrLink", linked, line},
               {"ZolDrwBecomeModifiableCmd", linked, plain},
               {"AllBorders", table, plain},
               {"DrwDimHorMeasure", length, plain},
               {"ActivatePrintArea", sheet, plain}};
  for (const auto& [header, changed, locked] : cases) {
    Select({changed, locked});
    ZolCommandHeader::StartCommand(header);
    EndAll();
    EXPECT_TRUE(ZolDlgDriver::Messages().empty()) << header;
    // Keeps a message of one row from failing the rows after it.
    ZolDlgDriver::ClearMessages();
  }
}

TEST_F(LockedTest, ASheetKeepsItsFormatAndItsViews)
{
  const auto describe = [this] {
    double width = 0, height = 0;
    ZolIDftSheetFormat_var(sheet)->GetSize(width, height);
    ZolListValZolISpecObject_var views;
    sheet->GetViews(views);
    return std::pair(width, views.Size());
  };
  const auto before = describe();
  ZolDrawingDriver::SetSheetLocked(sheet, 1);
  // The inner block closes the turn before the state is compared. Each refusal must add exactly
  // one message and leave width and number of views as they were.
  const auto expectRefused = [&](const std::function<void()>& change) {
    const std::size_t messages = ZolDlgDriver::Messages().size();
    {
      const ZolEngine::Turn turn;
      change();
    }
    EXPECT_EQ(before, describe());
    EXPECT_EQ(messages + 1, ZolDlgDriver::Messages().size());
  };
  expectRefused([this] { ZolDrawingDriver::SetSheetFormat(sheet, 200, 100); });
  expectRefused([this] { ZolDrawingDriver::AddView(sheet, 1, {0, 0}); });
  // The view other is not locked itself; the lock of its sheet is what keeps it from being
  // deleted.
  expectRefused([this] { ZolSysDynamicCast<ZolFeatureObject>(other)->Delete(); });
}

TEST_F(LockedTest, ADragIsToldAtItsEnd)
{
  Select({text});
  ZolViewerDriver::MoveTo(ZolMathPoint2D(3, -1.5));
  // Locked only after the text is selected and the pointer is over it, so the drag begins like one
  // in a free view.
  Lock(true);
  ZolViewerDriver::Press();
  // The pointer passes (13, -11.5) and (23, -21.5). No message may interrupt it; the one message
  // comes with the release, when the text is back at (0, 0).
  for (const double by : {10, 20}) ZolViewerDriver::MoveTo(ZolMathPoint2D(3 + by, -1.5 - by));
  EXPECT_EQ(0u, ZolDlgDriver::Messages().size());
  ZolViewerDriver::Release();
  EXPECT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_POINT(0, 0, text->GetPosition());

  {
    // A turn of the kind Moves on the locked text adds no message, as the count at the end shows.
    const ZolEngine::Turn hovers(ZolEngine::Moves);
    text->SetPosition(9, 0);
  }
  const ZolIDrwText_var free = ZolIAnnBaseFactory_var(other)->CreateText(0, 0, "Free");
  // The origin of other is at x = 200, so this grips the text at (3, -1.5) of its view and shifts
  // it by (10, -10).
  ZolViewerDriver::Drag(ZolMathPoint2D(203, -1.5), ZolMathPoint2D(213, -11.5));
  EXPECT_POINT(10, -10, free->GetPosition());
  EXPECT_EQ(1u, ZolDlgDriver::Messages().size()) << "this drag was not refused";
}
