// Contextual menus, message boxes and bars.

#include <gmock/gmock.h>

#include "Listener.h"
#include "ZolBarView.h"
#include "ZolDlcBarViewToolbox.h"
#include "ZolDlgCheckItem.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDlgNotify.h"
#include "ZolDlgPushItem.h"
#include "ZolDlgSeparatorItem.h"
#include "ZolDlgSubMenu.h"
#include "ZolQelBarViewGroup.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelBarViewModel.h"
#include "ZolTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

// The fixture outlives the body of its test, so the menus and boxes declared there are gone before
// the root they were given, and before the listener that owns the data of their subscriptions.
class MenuAndBoxTest : public ZolTest {
protected:
  ZolDialog _root{nullptr, "Root"};
  Listener _listener;
};

TEST_F(MenuAndBoxTest, AChosenItemMayEmptyItsMenu)
{
  ZolDlgContextualMenu menu(&_root, "Menu");
  // Child 0 is asked for again and again, so the loop ends only because a request takes the item
  // out of the menu at once, while the object itself lives on for a while.
  const auto empty = [&menu] {
    while (menu.GetChildCount()) menu.GetChildFromChildNumber(0)->RequestDelayedDestruction();
  };
  ZolDlgCheckItem* const mode = new ZolDlgCheckItem(&menu, "MoveMode");
  new ZolDlgSeparatorItem(&menu, "Separator");
  ZolDlgSubMenu* const shapes = new ZolDlgSubMenu(&menu, "Shapes");
  ZolDlgPushItem* const cross = new ZolDlgPushItem(shapes, "Cross");
  // Another father does not take the item out of its submenu: it is still found as "Shapes/Cross"
  // below.
  cross->SetFather(&_listener);
  cross->SetIconName("I_QeuSymbol_Cross");
  _listener.Follow(mode, mode->GetCheckItemModifyNotification(), "mode",
                   [&] { EXPECT_EQ(ZolDlgCheck, mode->GetState()); });
  // The item loses its menu while it is telling of its own activation, and must still answer its
  // title afterwards, which a destruction on the spot would not allow.
  _listener.Follow(cross, cross->GetMenuIActivateNotification(), "cross", [&] {
    empty();
    new ZolDlgPushItem(&menu, "Properties");
    EXPECT_EQ("Cross", cross->GetTitle());
  });

  EXPECT_TRUE(ZolDlgDriver::Press(mode));
  EXPECT_EQ(cross, ZolDlgDriver::Find(&menu, "Shapes/Cross"));
  EXPECT_FALSE(ZolDlgDriver::Press(shapes));
  EXPECT_TRUE(ZolDlgDriver::Press(cross));
  EXPECT_THAT(_listener.Heard(), ElementsAre("mode", "cross"));
  ASSERT_EQ(1, menu.GetChildCount());
  EXPECT_EQ("Properties", menu.GetChildFromChildNumber(0)->GetName());
  EXPECT_EQ(nullptr, ZolDialog::GetFocus());
}

TEST_F(MenuAndBoxTest, BoxesTakeTheQueuedAnswerThatFits)
{
  ZolDlgNotify notice(&_root, "Notice", 0x4004000);
  ZolDlgNotify question(&_root, "Question", 0x800000 | 0x8000000);
  // The answer is meant for the box named "Question", so the notice, which is shown first, passes
  // it by and says OK.
  ZolDlgDriver::QueueAnswer(ZolDlgNotify::AnswerYes, "Question");

  EXPECT_EQ(ZolDlgNotify::AnswerOK, notice.DisplayBlocked("Done", "Information"));
  EXPECT_EQ(ZolDlgNotify::AnswerYes, question.DisplayBlocked("Delete?", "Warning"));
  // The queued answer was used up by the call before. Without one the box says No, and its message
  // counts as unanswered.
  EXPECT_EQ(ZolDlgNotify::AnswerNo, question.DisplayBlocked("Delete?", "Warning"));
  ASSERT_EQ(3u, ZolDlgDriver::Messages().size());
  EXPECT_EQ("Information", ZolDlgDriver::Messages()[0].title);
  EXPECT_FALSE(ZolDlgDriver::Messages()[1].unanswered);
  EXPECT_TRUE(ZolDlgDriver::Messages()[2].unanswered);

  // Meant for no box in particular. The question has no such button, so it logs a check and says
  // No, but leaves the answer queued for the confirmation, which takes it.
  ZolDlgDriver::QueueAnswer(ZolDlgNotify::AnswerCancel);
  EXPECT_EQ(ZolDlgNotify::AnswerNo, question.DisplayBlocked("Delete?", "Warning"));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE", "No button for the queued answer"));
  ZolDlgNotify confirmation(&_root, "Confirmation", 0x200000);
  EXPECT_EQ(ZolDlgNotify::AnswerCancel, confirmation.DisplayBlocked("Go on?", "Warning"));
  EXPECT_FALSE(ZolDlgDriver::Messages().back().unanswered);
}

/** Carries out the items of a bar, and replaces the bar meanwhile. */
class BarOwner : public ZolBaseUnknown {
  ZOL_CLASS(BarOwner);

public:
  void Show()
  {
    ZolListValZolBaseUnknown_var items, groups;
    for (const char* const name : {"Translate", "FreeManip"}) {
      items.Append(ZolTake(new ZolQelBarViewItem(name, this, "Catalog", "", "", "", 1)));
    }
    groups.Append(ZolTake(new ZolQelBarViewGroup(items, 1)));
    bar = ZolTake(ZolDlcBarViewToolbox::CreateBarView("Bar", groups, 1, 2, 0));
  }
  void Execute(const ZolString& item)
  {
    executed = item;
    // The model has to be read before Show(), which puts another bar with a model of its own into
    // the member. Components count from 1, so [1] is the one group that was appended.
    const ZolQelBarViewModel* const model = ZolSysDynamicCast<ZolQelBarViewModel>(bar->GetModel());
    currentThen = ZolSysDynamicCast<ZolQelBarViewGroup>(model->GetBarViewComponents()[1])->GetCurrent();
    Show();
  }
  ZolVar<ZolBarView> bar;
  ZolString executed;
  int currentThen = 0;
};
ZOL_REGISTER(BarOwner, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_TIE(ZolIQelBarViewExecuteComponent, BarOwner);

TEST_F(MenuAndBoxTest, APressedBarItemIsCurrentAndMayReplaceItsBar)
{
  const ZolVar<BarOwner> owner = ZolTake(new BarOwner);
  owner->Show();
  ZolBarView* const first = ZolDlgDriver::FindBar("Bar");
  EXPECT_FALSE(ZolDlgDriver::PressBar(first, "Unknown"));
  first->SetVisibility(0);
  EXPECT_FALSE(ZolDlgDriver::PressBar(first, "FreeManip"));
  first->SetVisibility(1);
  EXPECT_TRUE(ZolDlgDriver::PressBar(first, "FreeManip"));
  EXPECT_EQ("FreeManip", owner->executed);
  // FreeManip is the second item, counted from 1, and is current already while it is carried out.
  EXPECT_EQ(2, owner->currentThen);
  EXPECT_EQ(owner->bar, ZolDlgDriver::FindBar("Bar"));
  // With the owner's reference gone the bar is no longer found: the driver does not keep it alive.
  owner->bar = nullptr;
  EXPECT_EQ(nullptr, ZolDlgDriver::FindBar("Bar"));
}
