/*
 * Moves, presses and releases a simulated mouse over handles and checks what is told, drawn and
 * shown as cursor. The log mixes two listeners: lines that begin with "- " come from the group,
 * the others from the events of a handle that Follow listens to. TakeLog empties the log, so each
 * comparison covers only the steps since the last one. Several tests take handles, commands or
 * views through changes in the middle of a drag, where order matters most.
 */
#include "HandlesTest.h"
#include "TestCommand.h"
#include "ZolFrmEditor.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolViewerDriver.h"

namespace {

TEST_F(HandlesTest, AHandleTellsItsOwnerThenItsGroup)
{
  const auto handle = MakeHandle(ZolQelHandleInfos::Scale, {10, 5});
  Follow(handle);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 5));
  EXPECT_EQ(GetCursor(), "CursorDiagonalResize2");
  EXPECT_EQ(TakeLog(), (Lines{"- Preactivate", "- Update"}));

  // They stay down for the whole drag, and each event of the handle reports them as "with 3".
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift | ZolMouseEvent::Control);
  ZolViewerDriver::Press();
  EXPECT_EQ(GetCursor(), "CursorCross");
  // The first move after the press begins the drag, and BeginDrag still gives the place of the
  // press, (10, 5). The second move only continues it.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(15, 5));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(20, 5));
  ZolMathPoint2D place;
  EXPECT_EQ(handle->GetPosition(place), S_OK);
  // The handle was pressed at its centre, so it ends exactly where the mouse is.
  EXPECT_EQ(place, ZolMathPoint2D(20, 5));
  ZolViewerDriver::Release();
  EXPECT_EQ(TakeLog(), (Lines{"Press (10, 5) with 3", "- Activate",                             //
                              "BeginDrag (10, 5) with 3", "- BeginManipulate", "- Update",      //
                              "Drag (15, 5) with 3", "- Manipulate", "- Update",                //
                              "Drag (20, 5) with 3", "- Manipulate", "- Update",                //
                              "EndDrag (20, 5) with 3", "- EndManipulate (20, 5)", "- Update",  //
                              "ReleaseEvt (20, 5) with 3"}));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 60));
  EXPECT_EQ(TakeLog(), (Lines{"- EndPreactivate", "- Update"}));
  EXPECT_EQ(GetCursor(), "");
}

TEST_F(HandlesTest, AClickIsNoDragAndAMenuEndsThePreactivation)
{
  const auto handle = MakeHandle(ZolQelHandleInfos::Stretch, {10, 5});
  Follow(handle);
  // Without a move between press and release there is neither BeginDrag nor EndDrag.
  ZolViewerDriver::Click(ZolMathPoint2D(10, 5));
  EXPECT_EQ(TakeLog(),
            (Lines{"- Preactivate", "- Update", "Press (10, 5)", "- Activate", "ReleaseEvt (10, 5)"}));
  ZolViewerDriver::RightClick(ZolMathPoint2D(10, 5));
  ZolViewerDriver::CloseMenu();
  EXPECT_EQ(TakeLog(),
            (Lines{"RightClick (10, 5)", "EndRightClick (10, 5)", "- EndPreactivate", "- Update"}));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 60));
  EXPECT_EQ(GetCursor(), "");
  // The menu has ended the preactivation already, so moving away must not report it again.
  EXPECT_EQ(TakeLog(), Lines());

  // A handle without mode is pressed, but never dragged.
  const auto fixed = MakeHandle(ZolQelHandleInfos::Anchor, {30, 5}, "F", ZolIQelHandle::NoManipulation);
  // 2.5 beside the centre at (30, 5). Nobody follows this handle, so only the lines of the group
  // are logged.
  ZolViewerDriver::Drag({32.5, 5}, {50, 5});  // by its ring
  EXPECT_EQ(TakeLog(), (Lines{"- Preactivate", "- Update", "- Activate"}));
}

TEST_F(HandlesTest, PlacesAreThoseOfTheViewWhereverItLies)
{
  view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {50, 20}, ZolPI / 2, 2);
  ZolFrmEditor::GetCurrentEditor()->GetWorkingPath(*path);
  // From the view to the sheet: (10, 5) times 2 is (20, 10), turned by 90 degrees (-10, 20), and
  // moved by (50, 20) it is (40, 40).
  const auto handle = MakeHandle(ZolQelHandleInfos::Stretch, {10, 5});  // (40, 40) on the sheet
  Follow(handle);
  // 20 up on the sheet is 10 along the first axis of the view, because of the turn and the scale
  // of 2. So (10, 5) becomes (20, 5).
  ZolViewerDriver::Drag({40, 40}, {40, 60}, 3);
  const Lines heard = TakeLog();
  EXPECT_EQ(heard[2], "Press (10, 5)");
  // Third from the end: an update and the release of the button follow it.
  EXPECT_EQ(heard[heard.size() - 3], "- EndManipulate (20, 5)");

  ZolMathAxis2D axis;
  handle->GetPosition(axis);
  EXPECT_NEAR(axis.GetOrigin().DistanceTo({20, 5}), 0, 1e-9);
  // Directions are those of the view as well: on the sheet this one points upwards.
  EXPECT_NEAR(axis.GetFirstDirection().GetX(), 1, 1e-9);
  EXPECT_EQ(handle->SetPosition(ZolMathPoint2D(0, 0)), S_OK);
  // The origin of the view, where the handle has just been put.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 20));
  EXPECT_EQ(GetCursor(), "CursorVerticalResize");  // the view is turned

  // The end of a drag is given in the view of the handle, also while another one is active.
  ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {200, 0});
  TakeLog();
  ZolViewerDriver::Drag({50, 20}, {50, 40});
  // Again 20 on the sheet and 10 in the view, counted from (0, 0).
  EXPECT_EQ(log[log.size() - 3], "- EndManipulate (10, 0)");
}

TEST_F(HandlesTest, WhileOneIsDraggedTheGroupStandsBack)
{
  const char* const names[] = {"Hides", "Stays", "HidesForOthers"};
  // With 0 a handle disappears during any drag, even its own; with 1 it stays; with 2 it
  // disappears only while another one is dragged.
  const unsigned reactions[] = {0, 1, 2};
  std::vector<ZolVar<ZolQelHandle>> handles;
  for (int i = 0; i < 3; ++i) {
    handles.push_back(MakeHandle(ZolQelHandleInfos::Scale, {20.0 * i, 0}, names[i]));
    handles[i]->SetHandleActionOnCB(reactions[i]);
  }
  // Goes through the names in their order, so that the result can be compared with all of them
  // directly.
  const auto drawn = [&] {
    Lines seen;
    for (const char* name : names)
      if (!ZolViewerDriver::RecordsOfHandle(name).empty()) seen.push_back(name);
    return seen;
  };
  const Lines all(std::begin(names), std::end(names));
  for (int dragged = 0; dragged < 3; ++dragged) {
    ZolViewerDriver::MoveTo(ZolMathPoint2D(20.0 * dragged, 0));
    ZolViewerDriver::Press();
    // A press alone hides nothing; that takes the first move.
    EXPECT_EQ(drawn(), all);
    // Leaves the handle at a height of 5. The next round uses another one, which is still at 0.
    ZolViewerDriver::MoveTo(ZolMathPoint2D(20.0 * dragged, 5));
    EXPECT_EQ(drawn(), dragged == 2 ? Lines({"Stays", "HidesForOthers"}) : Lines({"Stays"}))
        << names[dragged];
    ZolViewerDriver::Release();
    EXPECT_EQ(drawn(), all);
  }
}

TEST_F(HandlesTest, ACommandThatEndsTakesItsHandlesAlong)
{
  struct Command : TestCommand {
    explicit Command(std::function<ZolVar<ZolQelHandle>()> make) : TestCommand("Command"), handle(make()) {}
    void RequestDelayedDestruction() override
    {
      // The command lets go of the handle as soon as it is asked to go, and does not wait for its
      // own destructor.
      handle = nullptr;
      TestCommand::RequestDelayedDestruction();
    }
    ZolVar<ZolQelHandle> handle;
  };
  ASSERT_TRUE(TestCommand::Start<Command>([this] { return MakeHandle(ZolQelHandleInfos::Scale, {0, 0}); }));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 0));
  EXPECT_EQ(GetCursor(), "CursorCross");
  // In the middle of the drag, with the button still down.
  ZolEngine::Escape();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(GetCursor(), "");
  // The rest of the mouse events find no handle any more and must do no harm.
  ZolViewerDriver::Release();
  ZolViewerDriver::Click(ZolMathPoint2D(0, 0));
  EXPECT_EQ(ZolViewerDriver::Handles().size(), 0u);
  EXPECT_EQ(log.back(), "- Update");  // of the drag: nobody is left to tell of its end
}

TEST_F(HandlesTest, AHandleMayGoWhileItIsUsed)
{
  struct Owner : ZolNUVEventHandler {
    // Drops the owner's reference while the handle is still calling its handlers.
    void Call(ZolBaseUnknown*, ZolNUVEventArgs*) override { handle = nullptr; }
    ZolVar<ZolQelHandle> handle;
  };
  for (ZolNUVEvent* event : {ZolQelHandle::Press(), ZolQelHandle::Drag(), ZolQelHandle::EndDrag()}) {
    // Lives for one round, and is the one handle that must be left after the drag.
    const auto other = MakeHandle(ZolQelHandleInfos::Scale, {40, 0}, "Other");
    const auto owner = ZolTake(new Owner);
    owner->handle = MakeHandle(ZolQelHandleInfos::Scale, {0, 0});
    owner->handle->AddHandler(event, owner);
    ZolViewerDriver::Drag({0, 0}, {10, 0});
    EXPECT_EQ(GetCursor(), "");
    EXPECT_EQ(ZolViewerDriver::Handles().size(), 1u);
    // Once the used handle is gone the other one must be drawn again. When it goes during Drag,
    // the test leaves this open.
    EXPECT_TRUE(event == ZolQelHandle::Drag() || !ZolViewerDriver::RecordsOfHandle("Other").empty());
  }
}

TEST_F(HandlesTest, AGroupFadesWhileNoneOfItsHandlesIsUsed)
{
  // 20 percent transparent leaves an alpha of 204, which is 255 * 0.8.
  Set("ManipTransparency", 20);
  MakeGroup();
  std::vector<ZolVar<ZolQelHandle>> handles;
  for (int i = 0; i < 3; ++i)
    handles.push_back(MakeHandle(ZolQelHandleInfos::Scale, {20.0 * i, 0}, i ? "Other" : "First"));
  handles[2]->SetHandleActionOnCB(4);  // keeps out of it
  // The lowest byte of the colour of the first record. The handle must be drawn, as there is no
  // first record otherwise. Two handles are called "Other": front finds the one at 20, back the
  // one at 40.
  const auto alpha = [](const char* name) {
    return ZolViewerDriver::RecordsOfHandle(name).front().rgba & 0xFF;
  };
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));
  EXPECT_EQ(alpha("First"), 204u);
  EXPECT_EQ(alpha("Other"), 204u);
  // Half of the way to full colour, which therefore takes 0.2.
  ZolViewerDriver::Advance(0.1);
  EXPECT_EQ(alpha("Other"), 229u);  // 204 + 51 / 2

  // Halfway the way back is half as long: 0.5, all of it a delay.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 60));
  ZolViewerDriver::Advance(0.4);
  EXPECT_EQ(alpha("Other"), 229u);
  ZolViewerDriver::Advance(0.1);
  EXPECT_EQ(alpha("First"), 204u);

  // The drag cuts the fading short, its end starts it anew.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 0));
  ZolViewerDriver::Advance(1);
  ZolViewerDriver::Release();
  EXPECT_EQ(alpha("First"), 255u);
  // From full colour the way back takes 1 in all. After 0.9 half of the change is done, 255 - 51 /
  // 2, and the last 0.1 brings the rest.
  ZolViewerDriver::Advance(0.9);
  EXPECT_EQ(alpha("First"), 229u);
  ZolViewerDriver::Advance(0.1);
  EXPECT_EQ(alpha("First"), 204u);
  // The handle that keeps out of the fading has its full colour even now.
  EXPECT_EQ(ZolViewerDriver::RecordsOfHandle("Other").back().rgba & 0xFF, 255u);
}

}  // namespace
