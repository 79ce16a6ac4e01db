/*
 * Checks the commands that link the position of one view to another, and those that switch,
 * replace, align or delete such links. A command takes its views from the selection when some of
 * them qualify and otherwise waits for picks; GetState names the pick it waits for and is empty at
 * the end. Links are mostly judged by their effect: a test moves the reference and compares where
 * the linked views stand. Several tests run many commands in a row, so later expectations rest on
 * earlier moves and on the undo steps between them.
 */
#include "TestCommand.h"
#include "ViewPositionTest.h"
#include "ZolCommandHeader.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolIQeiViewPositioningLink.h"
#include "ZolQelPositioningViewLinkCmd.h"

/** Three views, the second one beside and the third one above the first, each with a line to click on. */
class PositioningLink : public ViewPositionTest {
protected:
  // above is made by its initializer before this body runs, so the loop can already draw in it.
  PositioningLink()
  {
    for (const ZolIView_var& v : {view, other, above}) AddLine(v, {0, 0}, {50, 0});
  }

  /** By the name of its header. */
  static void Start(const char* function) { ZolCommandHeader::StartCommand(function); }
  /** The user picks the line of a view. */
  static void Pick(const ZolIView_var& picked)
  {
    // The position is read at the time of the pick, so this works after a move as well; 20 to the
    // right of it the line is hit.
    const Point place = ZolIDftViewPositioning_var(picked)->GetPosition();
    Click(place.GetX() + 20, place.GetY());
  }
  static void Link(const ZolIView_var& linked, const ZolIView_var& reference)
  {
    Start("CreateViewLink");
    Pick(linked);
    EXPECT_EQ("ReferenceViewState", GetState());
    Pick(reference);
    EXPECT_EQ("", GetState());
  }
  std::string GetPlaces() const { return GetPlace(view) + " " + GetPlace(other) + " " + GetPlace(above); }

  ZolIView_var above = ZolDrawingDriver::AddView(sheet, 1, {110, 200});
};

TEST_F(PositioningLink, ALinkedViewFollowsItsReference)
{
  Link(above, view);
  // The reference moves by (20, 10), and the linked view keeps its distance: it goes from 110,200
  // to 130,210.
  MoveTo(view, {120, 60});
  EXPECT_EQ("120,60 300,50 130,210", GetPlaces());

  // The second one stands on the axis of the first, and is only kept there.
  MoveTo(view, {100, 50});
  Link(other, view);
  MoveTo(view, {120, 60});
  EXPECT_EQ("120,60 300,60 130,210", GetPlaces());
  // The first undo takes back the move together with what followed it, the second one the link.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("100,50 300,50 110,200", GetPlaces());
  EXPECT_TRUE(ZolEngine::Undo());
  MoveTo(view, {120, 60});
  EXPECT_EQ("120,60 300,50 130,210", GetPlaces()) << "the link is undone";
}

TEST_F(PositioningLink, LinksAreReplacedDeletedBrokenAndSwitched)
{
  // Moves the first view by (10, 30), notes where the other two go and takes the move back, so it
  // can be called between the commands.
  const auto getMoved = [this] {  // with the first view
    MoveTo(view, {110, 80});
    const std::string places = GetPlace(other) + " " + GetPlace(above);
    EXPECT_TRUE(ZolEngine::Undo());
    return places;
  };
  Link(above, view);
  Link(other, view);
  EXPECT_EQ("300,80 120,230", getMoved());
  // The rows are cumulative. Aligning on the y axis brings the upper view from x = 110 to 100; it
  // then follows in x alone, to 110,200. Breaking the alignment leaves it at 100,200 when the
  // first view moves.
  const struct {
    const char* function;
    const char* moved;
  } cases[] = {
      {"DeactivateViewLink", "300,80 110,200"},
      {"ActivateViewLink", "300,80 120,230"},
      {"AlignViewOnYAxis", "300,80 110,200"},  // from 100,200
      {"BreakViewAlignment", "300,80 100,200"},
  };
  // Remembers the list so that the loop below can undo as many steps as the commands have made.
  // ASSERT_TRUE there ends the test when nothing is left to undo, where the loop would otherwise
  // run forever.
  const std::string before = GetUndoTitles();
  for (const auto& c : cases) {
    SCOPED_TRACE(c.function);
    Start(c.function);
    EXPECT_EQ("ViewToPositionState", GetState());
    Pick(above);
    EXPECT_EQ("", GetState());
    // The newest title stands first in the list.
    EXPECT_EQ(0u, GetUndoTitles().find("[Modify Positioning Link]"));
    EXPECT_EQ(c.moved, getMoved());
  }
  while (GetUndoTitles() != before) ASSERT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("300,80 120,230", getMoved());

  // Of what is selected only the linked views count.
  Select({view, other});
  Start("DeleteViewLink");
  EXPECT_EQ("", GetState());
  EXPECT_EQ("300,50 120,230", getMoved());
  Select({});
  Start("DeleteViewLink");
  Pick(other);
  EXPECT_EQ("ViewToPositionState", GetState()) << "it is free";
  ZolEngine::Escape();

  Start("ReplaceViewLink");
  Pick(above);
  Pick(other);
  EXPECT_EQ("", GetState());
  // The upper view no longer follows the first one; the next move shows that it follows the
  // second.
  EXPECT_EQ("300,50 110,200", getMoved());
  MoveTo(other, {310, 60});
  EXPECT_EQ("100,50 310,60 120,210", GetPlaces());
}

TEST_F(PositioningLink, AViewThatChangesItsAxisDoesNotCoverItsReference)
{
  // The linked view stands 200 beside its reference. On the y axis at its old height of 50 it
  // would lie on top of it, so the distance is kept along the new axis: 50 + 200 = 250.
  Link(other, view);
  for (const auto& [function, place] :
       {std::pair("AlignViewOnYAxis", "100,250"), std::pair("AlignViewOnXAxis", "300,50")}) {
    Start(function);
    Pick(other);
    EXPECT_EQ(place, GetPlace(other));
  }
}

TEST_F(PositioningLink, OnlyWhatCanFollowIsLinked)
{
  Link(other, view);
  Start("CreateViewLink");
  // Two views that follow each other would form a circle, so the command refuses the next pick and
  // goes on waiting.
  Pick(view);
  Pick(other);  // follows it
  Pick(view);   // itself
  EXPECT_EQ("ReferenceViewState", GetState());
  ZolEngine::Escape();

  // Of several views those are linked that can be.
  const ZolIView_var locked = ZolDrawingDriver::AddView(sheet, 1, {0, 200});
  ZolDrawingDriver::SetViewState(locked, 1, 1, 0);
  // view drops out because the reference follows it, and locked because it cannot move, so above
  // alone is linked.
  Select({view, locked, above});
  Start("CreateViewLink");
  EXPECT_EQ("ReferenceViewState", GetState());
  Pick(other);
  EXPECT_EQ("", GetState());
  MoveTo(other, {310, 60});
  EXPECT_EQ("100,50 310,60 120,210", GetPlaces());
  EXPECT_EQ("0,200", GetPlace(locked));

  // Each sheet has its own places, and a locked view keeps its link.
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  const ZolIView_var elsewhere = ZolDrawingDriver::AddView(second, 1, {0, 0});
  // The picks below are made in the first sheet, so it is made the current one again.
  drawing->SetCurrentSheet(sheet);
  Select({});
  Start("CreateViewLink");
  Pick(other);
  EXPECT_EQ("ReferenceViewState", GetState());
  ZolEngine::PickInTree(MakePath({drawing, second, elsewhere}), 1);
  EXPECT_EQ("ReferenceViewState", GetState());
  ZolEngine::Escape();
  ZolDrawingDriver::SetViewState(above, 1, 1, 0);
  Start("DeleteViewLink");
  Pick(above);
  Select({above, other});  // the other one loses it all the same
  Start("DeleteViewLink");
  EXPECT_EQ("", GetState());
  MoveTo(view, {100, 80});
  EXPECT_EQ("100,80 310,60 120,210", GetPlaces());
  // Takes back the last move, so that the first view stands at 100,50 again.
  EXPECT_TRUE(ZolEngine::Undo());
  Select({above, view});
  Start("DeleteViewLink");
  EXPECT_EQ("ViewToPositionState", GetState()) << "the only one that has a link keeps it";
  ZolEngine::Escape();
  ZolDrawingDriver::SetViewState(above, 0, 1, 0);
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  ZolDlgDriver::ClearMessages();
  Select({above, view});
  Start("DeleteViewLink");
  EXPECT_TRUE(ZolDlgDriver::Messages().empty()) << "the locked one has none to lose";
  // Brings back the link of above, which the next move then shows: 210 + 10 = 220.
  EXPECT_TRUE(ZolEngine::Undo());
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  MoveTo(other, {310, 70});
  EXPECT_EQ("120,220", GetPlace(above));
  EXPECT_TRUE(ZolEngine::Undo());

  // A reference that is deleted leads nobody, until it is there again.
  Delete(other);
  EXPECT_TRUE(ZolEngine::Undo());
  // The move from 310,60 is (-10, -10), and above follows it from 120,210 to 110,200.
  MoveTo(other, {300, 50});
  EXPECT_EQ("100,50 300,50 110,200", GetPlaces());
}

/** Of a host that leaves it to the views what they can follow. */
class TestLinkCmd : public ZolQelPositioningViewLinkCmd {
public:
  using ZolQelPositioningViewLinkCmd::ZolQelPositioningViewLinkCmd;
  // Accepts any reference, so that a refusal has to come from somewhere else than this check.
  bool Virtual_IsValidReference(const Views&, const ZolIQeiViewPositioningLink_var&) override { return true; }
  // Reports success without writing to its outputs, so the caller's values stay as they were.
  HRESULT Virtual_GetLinkAlignment(ZolIQeiViewPositioningLink_var&, ZolIQeiViewPositioningLink_var&, int&,
                                   int&) override
  {
    return S_OK;
  }
};

TEST_F(PositioningLink, ARefusedReferenceLeavesTheFormerLinkAsItWas)
{
  Link(other, view);
  constexpr std::uintptr_t Replace = 2;
  TestCommand::Start<TestLinkCmd>(reinterpret_cast<void*>(Replace));
  Pick(other);
  // The view is picked as its own reference. The command's check lets this pass, but no such link
  // comes about, and the former one must survive: the view still follows the first one to 300,80.
  Pick(other);
  EXPECT_EQ("", GetState());
  MoveTo(view, {110, 80});
  EXPECT_EQ("300,80", GetPlace(other));
}

TEST_F(PositioningLink, ViewsThatAreDeletedMeanwhileAreForgotten)
{
  Select({other, above});
  Start("CreateViewLink");
  EXPECT_EQ("ReferenceViewState", GetState());
  // One of two chosen views is gone, and the command goes on with the other. When the single
  // chosen view is deleted further down, the command returns to its first state.
  Delete(other);
  EXPECT_EQ("ReferenceViewState", GetState());
  Pick(view);
  EXPECT_EQ("", GetState());
  MoveTo(view, {110, 60});
  EXPECT_EQ("120,210", GetPlace(above));

  Start("CreateViewLink");
  Pick(above);
  Delete(above);
  EXPECT_EQ("ViewToPositionState", GetState());
  EXPECT_TRUE(ZolEngine::Undo());
  ZolEngine::Escape();
}

TEST_F(PositioningLink, ALinkCanBeSwitchedFromTheSelection)
{
  Link(above, view);
  const auto run = [](const char* function) {
    Start(function);
    // Takes the newest title with its brackets. Without titles find gives npos, which wraps to 0
    // when 1 is added, and the result is empty.
    return GetUndoTitles().substr(0, GetUndoTitles().find(']') + 1);
  };
  const std::string before = GetUndoTitles();
  // Both attempts are refused with an invalid return code in the log, and the undo list must not
  // grow.
  Select({view});
  run("UnlinkView");
  EXPECT_TRUE(ZolCheckLog::Expect("", "Invalid return code"));
  Select({view, above});
  run("UnlinkView");
  EXPECT_TRUE(ZolCheckLog::Expect("", "Invalid return code"));
  EXPECT_EQ(before, GetUndoTitles()) << "it has no reference; there are two";

  Select({above});
  run("LinkView");
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_TRUE(ZolCheckLog::Expect("", "Invalid return code"));
  EXPECT_EQ(before, GetUndoTitles()) << "it is linked";
  EXPECT_EQ("[Unlink View Position]", run("UnlinkView"));
  MoveTo(view, {120, 60});
  EXPECT_EQ("110,200", GetPlace(above));
  EXPECT_EQ("[Link View Position]", run("LinkView"));
  // The link starts again from the present distance. The reference moves by (-20, -10), so above
  // goes from 110,200 to 90,190 and does not jump back to its former offset.
  MoveTo(view, {100, 50});
  EXPECT_EQ("90,190", GetPlace(above));
}
