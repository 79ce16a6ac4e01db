/*
 * Checks what a group answers to wrong listeners and how it passes calls on to several. Both
 * listeners write to the same log, so a call that reaches both leaves the same line twice.
 */
#include "HandlesTest.h"

namespace {

TEST_F(HandlesTest, AGroupTellsListenersOnly)
{
  const auto other = ZolTake(new GroupListener(&log));
  const auto plain = ZolTake(new ZolPathElement);
  // Removing a listener it never had is fine, but a call with nobody to hear it is an error.
  const auto empty = ZolTake(new ZolQelHandleObservable(ZolQelSettingsDrafting));
  EXPECT_EQ(empty->RemoveListener(other), S_OK);
  EXPECT_EQ(empty->Manipulate(other), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  for (const auto operation :
       {&ZolQelHandleObservable::AddListener, &ZolQelHandleObservable::RemoveListener}) {
    EXPECT_EQ((group->*operation)(nullptr), E_UNEXPECTED);
    EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  }
  // A path element is a valid object but no listener, so the complaint differs from the one for
  // null.
  EXPECT_EQ(group->AddListener(plain), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler"));

  // One that fails does not keep the others from hearing.
  group->AddListener(other);
  listener->answer = E_FAIL;
  EXPECT_EQ(group->Activate(plain, path), S_OK);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ(TakeLog(), (Lines{"- Activate on something", "- Activate on something"}));
  // Unlike Activate, this passes the listener's failure on to the caller.
  EXPECT_EQ(group->BeginManipulate(plain), E_FAIL);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE") && ZolCheckLog::Expect("BOOL IS FALSE"));
  listener->answer = S_OK;

  // Drops the notes of BeginManipulate, as a failing listener writes its line too.
  TakeLog();
  EXPECT_EQ(group->HandleRemove(other), S_OK);
  EXPECT_EQ(group->HandleRemove(nullptr), S_OK);
  // Three lines from two calls: one call reached both listeners and the other just one.
  EXPECT_EQ(TakeLog(), (Lines{"- HandleRemove", "- HandleRemove", "- HandleRemove"}));
}

}  // namespace
