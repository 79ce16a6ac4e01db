/*
 * Checks that asking whether an annotation is locked also tells the user so, in words that depend
 * on an option. A null or unlocked annotation gives false and no message. Where the application
 * frame or the settings are missing, the answer stays true and a failed check is logged instead.
 */
#include "DrawingTest.h"
#include "ZolApplicationFrame.h"
#include "ZolDlgDriver.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolIAnnLockAccess.h"
#include "ZolSettingRepository.h"

class Lock : public DrawingTest {
protected:
  const ZolIAnnLockAccess_var text = AddText(10, 10);
};

TEST_F(Lock, TheUserIsToldOfALockedAnnotation)
{
  EXPECT_FALSE(ZolDrwAnnotationServices::IsAnnotationLocked(nullptr));
  EXPECT_FALSE(ZolDrwAnnotationServices::IsAnnotationLocked(text));
  EXPECT_TRUE(ZolDlgDriver::Messages().empty());

  text->SetLock(1);
  EXPECT_TRUE(ZolDrwAnnotationServices::IsAnnotationLocked(text));
  SetOption("DisableAnnotLockEditionPropAccess", 1);
  EXPECT_TRUE(ZolDrwAnnotationServices::IsAnnotationLocked(text));

  const auto& messages = ZolDlgDriver::Messages();
  // Asserted because the lines below index both messages, which come in the order of the two
  // calls.
  ASSERT_EQ(2u, messages.size());
  EXPECT_EQ("Notification", messages[0].name);
  EXPECT_EQ("Information", messages[0].title);
  EXPECT_EQ("This annotation is locked. Unlock it in its properties to edit it.", messages[0].text);
  EXPECT_EQ("This annotation is locked and cannot be edited.", messages[1].text);
}

TEST_F(Lock, ItStaysLockedWhenNobodyCanBeTold)
{
  text->SetLock(1);
  ZolApplicationFrame::SetMissing(true);
  EXPECT_TRUE(ZolDrwAnnotationServices::IsAnnotationLocked(text));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  // The frame is still missing here, so this call runs without either.
  ZolRepositories::SetAvailable("DraftingOptions", false);
  EXPECT_TRUE(ZolDrwAnnotationServices::IsAnnotationLocked(text));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_TRUE(ZolDlgDriver::Messages().empty());
}
