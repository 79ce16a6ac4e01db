/*
 * Moves handles with the mouse and checks the order of what they report, their cursor, their place
 * and the look of the other handles in the group. In the log, lines that start with "- " come from
 * the group, the others from the events of a handle passed to Follow. Handles belong either to a
 * Command, which drops them on Escape, or to a variable of the test. Tests mostly read the log
 * with TakeLog, which also empties it, so an expected list begins where the previous one ended.
 * The time for fading is moved on by hand with Advance.
 */
#include "HandlesTest.h"
#include "TestCommand.h"
#include "ZolFrmEditor.h"
#include "ZolQelMouseEventArgs.h"
#include "ZolViewerDriver.h"

namespace {

typedef std::vector<ZolVar<ZolQelHandle>> Handles;

/** Has handles, until the user presses Escape. */
struct Command : TestCommand {
  explicit Command(Handles handles) : TestCommand("Command"), handles(std::move(handles)) {}
  // Releases the handles before the base class goes on, so they end together with the command and
  // not at some later time.
  void RequestDelayedDestruction() override
  {
    handles.clear();
    TestCommand::RequestDelayedDestruction();
  }
  Handles handles;
};

// Fits only tests in which the command owns the last handles, since none may be left afterwards.
void EndCommand()
{
  ZolEngine::Escape();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
}

TEST_F(HandlesTest, AHandleTellsItsOwnerThenItsGroup)
{
  auto* const command = TestCommand::Start<Command>(Handles{MakeHandle(ZolQelHandleInfos::Scale, {10, 5})});
  ASSERT_TRUE(command);
  ZolQelHandle* const handle = command->handles[0];
  Follow(handle);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 5));
  EXPECT_EQ(GetCursor(), "CursorDiagonalResize2");
  EXPECT_EQ(TakeLog(), (Lines{"- Preactivate", "- Update"}));

  // Shift and Control are combined as flags, and their sum is the 3 in the log.
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift | ZolMouseEvent::Control);
  ZolViewerDriver::Press();
  EXPECT_EQ(GetCursor(), "CursorCross");
  // The first move after the press starts the drag: BeginDrag reports the place of the press, (10,
  // 5), and Drag follows at (15, 5).
  ZolViewerDriver::MoveTo(ZolMathPoint2D(15, 5));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(20, 5));
  ZolViewerDriver::Release();
  ZolMathPoint2D place;
  EXPECT_EQ(handle->GetPosition(place), S_OK);
  EXPECT_EQ(place, ZolMathPoint2D(20, 5));
  // The handle's own event comes before the matching line of the group at every stage. ReleaseEvt
  // is last, after EndDrag, and has no counterpart in the group.
  EXPECT_EQ(TakeLog(), (Lines{"Press (10, 5) with 3", "- Activate",                             //
                              "BeginDrag (10, 5) with 3", "- BeginManipulate", "- Update",      //
                              "Drag (15, 5) with 3", "- Manipulate", "- Update",                //
                              "Drag (20, 5) with 3", "- Manipulate", "- Update",                //
                              "EndDrag (20, 5) with 3", "- EndManipulate (20, 5)", "- Update",  //
                              "ReleaseEvt (20, 5) with 3"}));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 60));
  EXPECT_EQ(TakeLog(), (Lines{"- EndPreactivate", "- Update"}));
  EXPECT_EQ(GetCursor(), "");
  EndCommand();
}

TEST_F(HandlesTest, AClickIsNoDragAndAMenuEndsThePreactivation)
{
  const auto handle = MakeHandle(ZolQelHandleInfos::Stretch, {10, 5});
  Follow(handle);
  // Without a move between press and release there is no BeginDrag and no manipulation. The
  // preactivation goes on, as the pointer is still over the handle.
  ZolViewerDriver::Click(ZolMathPoint2D(10, 5));
  EXPECT_EQ(TakeLog(),
            (Lines{"- Preactivate", "- Update", "Press (10, 5)", "- Activate", "ReleaseEvt (10, 5)"}));
  ZolViewerDriver::RightClick(ZolMathPoint2D(10, 5));
  ZolViewerDriver::CloseMenu();
  EXPECT_EQ(TakeLog(),
            (Lines{"RightClick (10, 5)", "EndRightClick (10, 5)", "- EndPreactivate", "- Update"}));
  // The menu has already ended the preactivation, so leaving the handle must not report it a
  // second time.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(60, 60));
  EXPECT_EQ(GetCursor(), "");
  EXPECT_EQ(TakeLog(), Lines());

  // A handle without mode is pressed, but never dragged.
  const auto fixed = MakeHandle(ZolQelHandleInfos::Anchor, {30, 5}, "F", ZolIQelHandle::NoManipulation);
  ZolViewerDriver::Drag({32.5, 5}, {50, 5});  // by its ring
  EXPECT_EQ(TakeLog(), (Lines{"- Preactivate", "- Update", "- Activate"}));

  AddLine(view, {0, 5}, {50, 5});
  ZolViewerDriver::Click(ZolMathPoint2D(10, 5));
  // The line now lies under the handle and is reported with the activation. That is the last entry
  // but one, because ReleaseEvt follows it.
  EXPECT_EQ(log[log.size() - 2], "- Activate on something");
}

TEST_F(HandlesTest, PlacesAreThoseOfTheViewWhereverItLies)
{
  // The view has scale 2, is turned by 90 degrees and lies at (50, 20). So (10, 5) becomes (20,
  // 10), turned (-10, 20), and finally (40, 40) on the sheet.
  view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {50, 20}, ZolPI / 2, 2);
  // Renews the path, so that handles made from here on belong to the new view.
  ZolFrmEditor::GetCurrentEditor()->GetWorkingPath(*path);
  const auto handle = MakeHandle(ZolQelHandleInfos::Stretch, {10, 5});  // (40, 40) on the sheet
  Follow(handle);
  // Moving up by 20 on the sheet is a move by 10 along x in the view, because of the turn and the
  // scale. The drag therefore ends at (20, 5).
  ZolViewerDriver::Drag({40, 40}, {40, 60}, 3);
  const Lines heard = TakeLog();
  EXPECT_EQ(heard[2], "Press (10, 5)");
  // Third from the end, before an Update and the ReleaseEvt.
  EXPECT_EQ(heard[heard.size() - 3], "- EndManipulate (20, 5)");

  ZolMathAxis2D axis;
  handle->GetPosition(axis);
  EXPECT_NEAR(axis.GetOrigin().DistanceTo({20, 5}), 0, 1e-9);
  // The direction is given in the view too, so it remains (1, 0) although the view is turned on
  // the sheet.
  EXPECT_NEAR(axis.GetFirstDirection().GetX(), 1, 1e-9);
  EXPECT_EQ(handle->SetPosition(ZolMathPoint2D(0, 0)), S_OK);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 20));
  EXPECT_EQ(GetCursor(), "CursorVerticalResize");  // the view is turned

  // The end of a drag is given in the view of the handle, also while another one is active.
  ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {200, 0});
  TakeLog();
  ZolViewerDriver::Drag({50, 20}, {50, 40});
  EXPECT_EQ(log[log.size() - 3], "- EndManipulate (10, 0)");
}

/** One for each reaction to a drag, 20 apart. */
class ReactionTest : public HandlesTest {
protected:
  // The loop counter serves as place, name and reaction at once, so the order of the names in all
  // has to match the reaction codes.
  Command* StartCommand()
  {
    Handles handles;
    for (unsigned reaction = 0; reaction < 3; ++reaction) {
      handles.push_back(MakeHandle(ZolQelHandleInfos::Scale, {20.0 * reaction, 0}, all[reaction].c_str()));
      handles.back()->SetHandleActionOnCB(reaction);
    }
    return TestCommand::Start<Command>(std::move(handles));
  }
  // Indexed by reaction: 0 hides during any drag in the group, 1 stays visible, 2 hides only while
  // another handle is dragged.
  const Lines all{"Hides", "Stays", "HidesForOthers"};
};

TEST_F(ReactionTest, WhileOneIsDraggedTheGroupStandsBack)
{
  ASSERT_TRUE(StartCommand());
  // Collects the names that have records, in the order of all, so the result can be compared with
  // it directly.
  const auto drawn = [&] {
    Lines seen;
    for (const std::string& name : all)
      if (!ZolViewerDriver::RecordsOfHandle(name.c_str()).empty()) seen.push_back(name);
    return seen;
  };
  for (int dragged = 0; dragged < 3; ++dragged) {
    ZolViewerDriver::MoveTo(ZolMathPoint2D(20.0 * dragged, 0));
    ZolViewerDriver::Press();
    // Pressing alone hides nothing; it takes the first move.
    EXPECT_EQ(drawn(), all);
    ZolViewerDriver::MoveTo(ZolMathPoint2D(20.0 * dragged, 5));
    // A dragged handle follows its own reaction too: the first one vanishes under the pointer,
    // while the third stays because it hides only for others.
    EXPECT_EQ(drawn(), dragged == 2 ? Lines({"Stays", "HidesForOthers"}) : Lines({"Stays"})) << all[dragged];
    ZolViewerDriver::Release();
    EXPECT_EQ(drawn(), all);
  }
  EndCommand();
}

TEST_F(HandlesTest, ACommandThatEndsTakesItsHandlesAlong)
{
  // Held by the test and not by the command, so it has to survive the Escape and become visible
  // again.
  const auto other = MakeHandle(ZolQelHandleInfos::Scale, {40, 0}, "Other");
  ASSERT_TRUE(TestCommand::Start<Command>(Handles{MakeHandle(ZolQelHandleInfos::Scale, {0, 0})}));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 0));
  EXPECT_EQ(GetCursor(), "CursorCross");
  EXPECT_TRUE(ZolViewerDriver::RecordsOfHandle("Other").empty());
  TakeLog();
  ZolEngine::Escape();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(GetCursor(), "");
  // A drag that is broken off ends without a place, unlike one that ends by a release.
  EXPECT_EQ(TakeLog(), (Lines{"- EndManipulate", "- Update"}));
  EXPECT_FALSE(ZolViewerDriver::RecordsOfHandle("Other").empty());
  // The button is still down when the command ends. Neither its release nor a new click may reach
  // the handle that is gone.
  ZolViewerDriver::Release();
  ZolViewerDriver::Click(ZolMathPoint2D(0, 0));
  EXPECT_EQ(ZolViewerDriver::Handles().size(), 1u);
  EXPECT_EQ(TakeLog(), Lines());
}

TEST_F(HandlesTest, AHandleMayGoWhileItIsUsed)
{
  struct Owner : ZolNUVEventHandler {
    // Drops the last reference of the test to the handle from within the handle's own event.
    void Call(ZolBaseUnknown*, ZolNUVEventArgs*) override { handle = nullptr; }
    ZolVar<ZolQelHandle> handle;
  };
  const auto other = MakeHandle(ZolQelHandleInfos::Scale, {40, 0}, "Other");
  // After Press no drag has begun, so there is nothing to end. During a drag the group hears an
  // end without a place, and at EndDrag, where the place is already known, one with (10, 0).
  const std::pair<ZolNUVEvent*, Lines> cases[] = {{ZolQelHandle::Press(), {}},
                                                  {ZolQelHandle::BeginDrag(), {"- EndManipulate"}},
                                                  {ZolQelHandle::Drag(), {"- EndManipulate"}},
                                                  {ZolQelHandle::EndDrag(), {"- EndManipulate (10, 0)"}}};
  for (const auto& [event, ends] : cases) {
    const auto owner = ZolTake(new Owner);
    owner->handle = MakeHandle(ZolQelHandleInfos::Scale, {0, 0});
    owner->handle->AddHandler(event, owner);
    ZolViewerDriver::Drag({0, 0}, {10, 0});
    std::erase_if(log, [](const std::string& line) { return !line.starts_with("- EndManipulate"); });
    EXPECT_EQ(TakeLog(), ends);
    EXPECT_EQ(GetCursor(), "");
    EXPECT_EQ(ZolViewerDriver::Handles().size(), 1u);
    // The other handle was hidden by the drag and has to come back although the dragged one no
    // longer exists.
    EXPECT_FALSE(ZolViewerDriver::RecordsOfHandle("Other").empty());
  }
}

TEST_F(ReactionTest, AGroupFadesWhileNoneOfItsHandlesIsUsed)
{
  // A transparency of 20 percent leaves 255 * 0.8 = 204 as alpha.
  SetOption("ManipTransparency", 20);
  MakeGroup();
  ASSERT_TRUE(StartCommand());
  const auto quiet = MakeHandle(ZolQelHandleInfos::Scale, {60, 0}, "Quiet");
  quiet->SetHandleActionOnCB(4);  // keeps out of it
  // Alpha is the lowest byte of the colour. The handle has to be drawn, since front needs at least
  // one record.
  const auto getAlpha = [](const std::string& name) {
    return ZolViewerDriver::RecordsOfHandle(name.c_str()).front().rgba & 0xFF;
  };
  const auto expect = [&](unsigned alpha) {
    for (const std::string& name : all) EXPECT_EQ(getAlpha(name), alpha) << name;
    EXPECT_EQ(getAlpha("Quiet"), 255u);
  };
  // The fading in starts at 204 and takes 0.2 seconds, so 0.1 seconds later in the test it is
  // halfway.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));
  expect(204);
  ZolViewerDriver::Advance(0.2);
  expect(255);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 60));
  ZolViewerDriver::Advance(1);
  expect(204);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));
  ZolViewerDriver::Advance(0.1);
  expect(229);  // 204 + 51 / 2

  // Halfway the way back is half as long: 0.5, all of it a delay.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 60));
  ZolViewerDriver::Advance(0.4);
  expect(229);
  ZolViewerDriver::Advance(0.1);
  expect(204);

  // The drag cuts the fading short, its end starts it anew.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 0));
  ZolViewerDriver::Advance(1);
  ZolViewerDriver::Release();
  expect(255);
  // The full way back takes one second, but the alpha changes only towards its end: 229 is halfway
  // at 0.9, and 204 is reached at 1.
  ZolViewerDriver::Advance(0.9);
  expect(229);
  ZolViewerDriver::Advance(0.1);
  expect(204);

  // A handle outside the command makes the whole group solid as well. If it goes while the pointer
  // is on it, its use has to count as ended, or the group would never fade again.
  auto used = MakeHandle(ZolQelHandleInfos::Scale, {0, 40}, "Used");
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 40));
  ZolViewerDriver::Advance(0.2);
  expect(255);
  used = nullptr;
  ZolViewerDriver::Advance(1);
  expect(204);
}

}  // namespace
