/*
 * Opens whole windows and checks how they close, answer keys and share a viewer. Dialog agents
 * stand in for the waiting command: an agent is tied to a notification, and its output being set
 * shows that the notification came. Boxes, docked content and synchronised widgets need a viewer,
 * which a small guard makes current for the length of a test. Commands are ended by delayed
 * requests, which the engine carries out when its pending work runs.
 */
#include "Zol2DViewer.h"
#include "ZolDialogAgent.h"
#include "ZolEngine.h"
#include "ZolMsgCatalog.h"
#include "ZolQeuVIDWarningDialogBox.h"
#include "ZolSettingRepository.h"
#include "ZolTest.h"
#include "ZolVidCtlButton.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialogBox.h"
#include "ZolVidGP.h"
#include "ZolVidLay2DSyncToViewpointConstraints.h"
#include "ZolVidLayGrid.h"

class WindowTest : public ZolTest {};

TEST_F(WindowTest, AWarningSaysThatItWasLeftAndCanBeSwitchedOff)
{
  ZolMsgCatalog::SetText("Warnings", "Far", "This part lies far away.");
  auto* const box = new ZolQeuVIDWarningDialogBox(nullptr, "Warning");
  box->SetSettingKeys("DraftingOptions", "ShowWarningFar", 1);
  box->SetMessageKeys("Warnings", "Far", "FarDetails", "DoNotShow");
  box->CreateDlgBox(ZolVidFraDialog::Close, ZolVidFraDialog::Close);
  auto* const left = new ZolDialogAgent("Left");
  // Enter and the closing of the window must both end in this one notification, which is all that
  // a waiting command would listen to.
  left->AcceptOnNotify(box, box->GetCloseButtonNotification());
  box->SetVisibleFlag(1);

  const auto* const text = dynamic_cast<ZolVidGPLabel*>(ZolVidDriver::Find(box, "Text"));
  EXPECT_EQ(ZolUnicodeString("This part lies far away."), text->GetText());
  // Starts at a value that is neither 0 nor 1, so a setting that was not written cannot pass for
  // one that was.
  int isShown = -1;
  const ZolSysSettingRepository* const settings = ZolSysSettingRepository::GetRepository("DraftingOptions");
  // The warning starts as shown, with 1. The first click on the check box writes 0 at once, and
  // the second brings back 1, without the box being closed.
  for (const int expected : {0, 1}) {
    EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(box, "Check")));
    EXPECT_EQ(1, settings->ReadAttr("ShowWarningFar", &isShown));
    EXPECT_EQ(expected, isShown);
  }

  EXPECT_FALSE(left->IsOutputSet());
  EXPECT_TRUE(ZolVidDriver::Key(box, ZolVidKeyEnter));
  EXPECT_TRUE(left->IsOutputSet());
  // Takes back the output set by Enter; otherwise the next check would pass whatever closing the
  // window does.
  left->InitializeAcquisition();
  EXPECT_TRUE(ZolVidDriver::CloseWindow(box));
  EXPECT_TRUE(left->IsOutputSet());
  // Closing only hides the box. It still exists, and the test has to ask for its end.
  EXPECT_FALSE(box->GetVisibleFlag());

  box->RequestDelayedDestruction();
  left->RequestDelayedDestruction();
}

namespace {

/** The current viewer, as long as it lives. */
struct CurrentViewer {
  // The viewer exists by now although it is declared further down, since members are initialised
  // before the body of the constructor runs.
  CurrentViewer() { ZolViewer::SetCurrentViewer(viewer); }
  ~CurrentViewer()
  {
    // The viewer stops being the current one before it is destroyed, so nobody can reach it
    // through the global while it goes.
    ZolViewer::SetCurrentViewer(nullptr);
    viewer->RequestDelayedDestruction();
    ZolEngine::RunPending();
  }
  Zol2DViewer* const viewer = new Zol2DViewer(nullptr, "Viewer", 0, 400, 300);
};

}  // namespace

TEST_F(WindowTest, ABoxStandsInTheCurrentViewerAndObeysTheKeys)
{
  auto* const content = new ZolVidLayGrid(nullptr, "Content");
  const ZolVidFraBoxProperties properties("Rename", 0x40, 1, 2);
  // The refused call leaves the content as it was: the same grid is used again for the box that
  // succeeds.
  EXPECT_FALSE(ZolVidCreateDialog(content, properties, ZolVidFraLayoutData(), nullptr, 0));  // no viewer

  const CurrentViewer current;
  EXPECT_FALSE(ZolVidCreateDialog(nullptr, properties, ZolVidFraLayoutData(), nullptr, 0));
  ZolVidFraDialogBox* const box = ZolVidCreateDialog(content, properties, ZolVidFraLayoutData(), nullptr, 0);
  ASSERT_TRUE(box);
  EXPECT_EQ(box, ZolVidDriver::FindWindow("Rename"));
  EXPECT_FALSE(box->GetVisibleFlag());
  EXPECT_EQ(current.viewer, content->GetViewer());  // although hidden

  auto* const ok = new ZolVidCtlButton(content, "Ok");
  auto* const cancel = new ZolVidCtlButton(content, "Cancel");
  content->AddContent(ok);
  content->AddContent(cancel);
  box->SetDefaultButton(ok);
  box->SetEscapeButton(cancel);
  ZolDialogAgent* const released = new ZolDialogAgent("Released");
  // The two agents wait for different moments: Enter is seen through the release of the default
  // button, Escape through the press of the escape button.
  released->AcceptOnNotify(ok, ok->GetMouseReleaseNotification());
  ZolDialogAgent* const pressed = new ZolDialogAgent("Pressed");
  pressed->AcceptOnNotify(cancel, cancel->GetPressNotification());
  // The box is still hidden and takes no keys, even with its default button set.
  EXPECT_FALSE(ZolVidDriver::Key(box, ZolVidKeyEnter));
  box->SetVisibleFlag(1);
  EXPECT_TRUE(ZolVidDriver::Key(box, ZolVidKeyEnter));
  EXPECT_TRUE(released->IsOutputSet() && !pressed->IsOutputSet());
  // A disabled button cannot be triggered by its key either, so Escape goes unanswered until it is
  // enabled again.
  cancel->SetEnableFlag(0);
  EXPECT_FALSE(ZolVidDriver::Key(box, ZolVidKeyEscape));
  cancel->SetEnableFlag(1);
  EXPECT_TRUE(ZolVidDriver::Key(box, ZolVidKeyEscape));
  EXPECT_TRUE(pressed->IsOutputSet());
  EXPECT_FALSE(ZolVidDriver::CloseWindow(box));  // it would be gone, and its owner still wait

  // Only the box and the two agents are asked to go. The content must go along with the box, which
  // the weak reference shows.
  const ZolBaseUnknown_WR alive = content;
  for (ZolCommand* const owned :
       {static_cast<ZolCommand*>(box), static_cast<ZolCommand*>(released), static_cast<ZolCommand*>(pressed)})
    owned->RequestDelayedDestruction();
  ZolEngine::RunPending();
  EXPECT_FALSE(alive.Get());
}

TEST_F(WindowTest, EachSideOfEachViewerHidesItsDockedContentByItself)
{
  // Two viewers at once: hiding side 2 of the first must leave its side 4 and the side 2 of the
  // second visible. The viewer is passed to each call, so it does not matter which one is current.
  const CurrentViewer one, other;
  ZolVizViewer* const viewer = one.viewer->GetVizViewer();
  EXPECT_EQ(1, ZolVidGetDockContentVisibleFlag(2, viewer));
  EXPECT_EQ(S_OK, ZolVidSetDockContentVisibleFlag(2, 0, viewer, 1));
  EXPECT_EQ(0, ZolVidGetDockContentVisibleFlag(2, viewer));
  EXPECT_EQ(1, ZolVidGetDockContentVisibleFlag(4, viewer));
  EXPECT_EQ(1, ZolVidGetDockContentVisibleFlag(2, other.viewer->GetVizViewer()));
  ZolVidSetDockContentVisibleFlag(2, 1, viewer, 1);
  EXPECT_EQ(1, ZolVidGetDockContentVisibleFlag(2, viewer));
  EXPECT_EQ(E_INVALIDARG, ZolVidSetDockContentVisibleFlag(2, 1, nullptr, 1));
}

TEST_F(WindowTest, AWidgetFollowsAPointOfTheViewer)
{
  const CurrentViewer current;
  const ZolVar<ZolVidWidget> label = ZolTake<ZolVidWidget>(new ZolVidGPLabel);
  ZolVidLay2DSyncToViewpointConstraints constraints;
  constraints.SetViewpoint(current.viewer->GetMainViewpoint());
  // The same label is added twice. The second call replaces the anchor and adds no second entry,
  // so one widget is listed and x reads 20.
  for (const float x : {10.f, 20.f}) {
    constraints.SetAnchorPoint(x, 5, 0);
    EXPECT_EQ(S_OK, ZolVidAddWidgetSyncWithViewpoint(label, current.viewer, constraints));
  }
  EXPECT_EQ((std::vector<ZolVidWidget*>{label}), ZolVidGetWidgetsSyncWithViewpoint(current.viewer));
  float x = 0, y = 0, z = 0;
  ZolVidGetSyncWithViewpoint(label, current.viewer)->GetAnchorPoint(x, y, z);
  EXPECT_EQ(20, x);
  EXPECT_EQ(S_OK, ZolVidRemoveWidgetSyncWithViewpoint(label, current.viewer));
  // A widget that no longer follows the viewer cannot be removed again.
  EXPECT_EQ(E_FAIL, ZolVidRemoveWidgetSyncWithViewpoint(label, current.viewer));
  EXPECT_FALSE(ZolVidGetSyncWithViewpoint(label, current.viewer));
}
