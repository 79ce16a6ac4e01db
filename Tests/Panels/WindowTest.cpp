/*
 * Opens a warning box, works it through the driver as a user would, and checks what reaches the
 * stored settings and the agent that waits for the close notification.
 */
#include "ZolDialogAgent.h"
#include "ZolEngine.h"
#include "ZolMsgCatalog.h"
#include "ZolQeuVIDWarningDialogBox.h"
#include "ZolSettingRepository.h"
#include "ZolTest.h"
#include "ZolVidDriver.h"
#include "ZolVidGP.h"

class WindowTest : public ZolTest {};

TEST_F(WindowTest, AWarningSaysThatItWasLeftAndCanBeSwitchedOff)
{
  ZolMsgCatalog::SetText("Warnings", "Far", "This part lies far away.");
  auto* const box = new ZolQeuVIDWarningDialogBox(nullptr, "Warning");
  // The 1 is also what the setting holds again after the second click below: the first click on
  // the check button writes 0, the next one 1.
  box->SetSettingKeys("DraftingOptions", "ShowWarningFar", 1);
  box->SetMessageKeys("Warnings", "Far", "FarDetails", "DoNotShow");
  box->CreateDlgBox(ZolVidFraDialog::Close, ZolVidFraDialog::Close);
  auto* const left = new ZolDialogAgent("Left");
  left->AcceptOnNotify(box, box->GetCloseButtonNotification());
  box->SetVisibleFlag(1);

  const auto* const text = dynamic_cast<ZolVidGPLabel*>(ZolVidDriver::Find(box, "Text"));
  EXPECT_EQ(ZolUnicodeString("This part lies far away."), text->GetText());
  int isShown = -1;
  const ZolSysSettingRepository* const settings = ZolSysSettingRepository::GetRepository("DraftingOptions");
  for (const int expected : {0, 1}) {
    EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(box, "Check")));
    // The 1 is the answer of the read itself, while the value arrives in isShown, whose -1 would
    // show that nothing was written.
    EXPECT_EQ(1, settings->ReadAttr("ShowWarningFar", &isShown));
    EXPECT_EQ(expected, isShown);
  }

  EXPECT_FALSE(left->IsOutputSet());
  EXPECT_TRUE(ZolVidDriver::Key(box, ZolVidKeyEnter));
  EXPECT_TRUE(left->IsOutputSet());
  // Clears the output left by the Enter key, so that the next check can pass only through the
  // closing of the window.
  left->InitializeAcquisition();
  EXPECT_TRUE(ZolVidDriver::CloseWindow(box));
  EXPECT_TRUE(left->IsOutputSet());
  EXPECT_FALSE(box->GetVisibleFlag());

  box->RequestDelayedDestruction();
  left->RequestDelayedDestruction();
}
