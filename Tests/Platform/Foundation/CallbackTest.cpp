/*
 * Checks how callback managers deliver events to subscribers and how the cleaner destroys objects
 * given to it. Listeners append a letter when called and a tilde when destroyed to one shared
 * string, so a single comparison shows who was called, in which order, and who died when. Several
 * tests change subscriptions or destroy objects in the middle of a dispatch.
 */
#include "ZolCallbackManager.h"

#include <functional>

#include "ZolTest.h"

namespace {

class TestEvent : public ZolNotification {
  ZOL_CLASS(TestEvent);
};
class TestSpecialEvent : public TestEvent {
  ZOL_CLASS(TestSpecialEvent);
};
// The registration names the base class, which lets a dispatched notification also reach
// subscribers to its base.
ZOL_REGISTER(TestEvent, Implementation, ZolNotification, "ZolNull");
ZOL_REGISTER(TestSpecialEvent, Implementation, TestEvent, "ZolNull");

/** Notes its calls, and does then what the test wants. */
class Listener : public ZolEventSubscriber {
public:
  explicit Listener(std::string& calls, char name = 'a') : _calls(calls), _name(name) {}
  ~Listener() override { _calls += '~'; }
  void OnEvent(const char*, void*, ZolNotification*, void* data, int id)
  {
    _calls += _name;
    lastId = id;
    lastData = data;
    // Comes last because then may destroy this listener; no member may be touched after it.
    if (then) then();
  }
  int Listen(ZolBaseUnknown* publisher, const char* event = "Moved")
  {
    return AddCallback(publisher, event, &Listener::OnEvent, this);
  }

  std::function<void()> then;
  int lastId = 0;
  void* lastData = nullptr;

private:
  std::string& _calls;
  char _name;
};

class CallbackTest : public ZolTest {
protected:
  std::string _calls;
};

TEST_F(CallbackTest, EventsReachTheirNameAndNotificationsTheirBases)
{
  ZolCallbackManager publisher;
  Listener a(_calls, 'a'), b(_calls, 'b'), c(_calls, 'c');
  const int first = a.Listen(&publisher, "TestEvent");
  const int second = b.Listen(&publisher, "TestSpecialEvent");
  EXPECT_TRUE(first > 0 && second > 0 && first != second);
  c.Listen(&publisher, "Moved");

  TestEvent event;
  TestSpecialEvent special;
  publisher.DispatchCallbacks(&event, nullptr);
  publisher.DispatchCallbacks(&special, nullptr);
  publisher.DispatchCallbacks("Moved", nullptr);
  // The plain event reaches a, the special one reaches a through its base and then b, and the
  // named one reaches c.
  EXPECT_EQ(_calls, "aabc");
  EXPECT_EQ(a.lastId, first);
  EXPECT_EQ(a.lastData, &a);

  // Removing an id that belongs to a must do nothing, or a would lose its subscription through b.
  b.RemoveCallback(&publisher, first);  // not its own, and unknown
  a.RemoveSubscriberCallbacks(&publisher);
  publisher.DispatchCallbacks(&special, nullptr);
  EXPECT_EQ(_calls, "aabcb");

  ZolBaseUnknown mute;
  // An object that is no callback manager, like a null publisher, yields 0, which no valid
  // subscription id uses.
  EXPECT_EQ(a.Listen(&mute), 0);
  EXPECT_EQ(a.Listen(nullptr), 0);
}

TEST_F(CallbackTest, ADispatchCallsWhoListenedWhenItBeganAndStillDoes)
{
  ZolCallbackManager publisher;
  Listener a(_calls, 'a'), b(_calls, 'b'), c(_calls, 'c'), late(_calls, 'l');
  a.Listen(&publisher);
  const int unwanted = b.Listen(&publisher);
  c.Listen(&publisher);
  // Runs while the first dispatch is under way: b is removed before its turn and must be skipped,
  // and late joins too late for this round. The second dispatch then calls c and late.
  a.then = [&] {
    a.RemoveSubscriberCallbacks(&publisher);
    b.RemoveCallback(&publisher, unwanted);
    late.Listen(&publisher);
  };
  publisher.DispatchCallbacks("Moved", nullptr);
  EXPECT_EQ(_calls, "ac");
  publisher.DispatchCallbacks("Moved", nullptr);
  EXPECT_EQ(_calls, "accl");
}

TEST_F(CallbackTest, ADispatchMayRunInsideAnother)
{
  ZolCallbackManager publisher;
  Listener a(_calls, 'a'), b(_calls, 'b');
  a.Listen(&publisher);
  b.Listen(&publisher);
  a.then = [&] {
    a.then = nullptr;
    publisher.DispatchCallbacks("Moved", nullptr);
  };
  publisher.DispatchCallbacks("Moved", nullptr);
  // The inner dispatch runs completely within the first call of a, so its a and b come before the
  // outer b.
  EXPECT_EQ(_calls, "aabb");
}

TEST_F(CallbackTest, SubscribersAndPublishersMayDieInACallback)
{
  const struct {
    bool counted;  // or held by value in an object that goes
    bool publisherToo;
    const char* calls;
  } cases[] = {{true, false, "a~~c"}, {false, false, "a~~c"}, {true, true, "a~~"}, {false, true, "a~~"}};
  for (const auto& c : cases) {
    _calls.clear();
    auto* publisher = new ZolCallbackManager;
    auto* a = new Listener(_calls, 'a');
    auto* b = new Listener(_calls, 'b');
    Listener last(_calls, 'c');
    a->Listen(publisher);
    b->Listen(publisher);
    last.Listen(publisher);
    // Counted objects give up their reference, the others are deleted directly; the dispatch must
    // survive both ways.
    const auto end = [&c](ZolBaseUnknown* object) { c.counted ? void(object->Release()) : delete object; };
    a->then = [=] {
      const auto finish = end;  // this function goes with its listener
      finish(b);
      // With the publisher gone, the running dispatch must stop before it reaches the third
      // listener, so the c is missing in those cases.
      if (c.publisherToo) finish(publisher);
      finish(a);
    };
    publisher->DispatchCallbacks("Moved", nullptr);
    EXPECT_EQ(_calls, c.calls) << c.counted;
    if (!c.publisherToo) end(publisher);
  }
}

TEST_F(CallbackTest, ADyingSubscriberIsNotCalled)
{
  /** Tells from its destructor, like a panel that closes. */
  struct Closing : Listener {
    using Listener::Listener;
    // Dispatches while its own subscription still exists. The log must show the tilde without a
    // letter, since a call would reach an object that is already being destroyed.
    ~Closing() override { publisher->DispatchCallbacks("Moved", nullptr); }
    ZolCallbackManager* publisher;
  };
  ZolCallbackManager publisher;
  auto* closing = new Closing(_calls);
  closing->publisher = &publisher;
  closing->Listen(&publisher);
  closing->Release();
  EXPECT_EQ(_calls, "~");
}

TEST_F(CallbackTest, WhatIsGivenToTheCleanerDiesOnceAtTheEnd)
{
  /** Gives its companion away when it dies. */
  struct Owner : Listener {
    using Listener::Listener;
    // Hands over the companion during the flush, when the test has already done so itself. The
    // cleaner must recognise it and destroy it once.
    ~Owner() override { ZolCleaner::DeleteOnTransactionEnd(companion); }
    ZolBaseUnknown* companion = nullptr;
  };
  auto* owner = new Owner(_calls);
  owner->companion = new Listener(_calls);
  ZolCleaner::DeleteOnTransactionEnd(owner);
  ZolCleaner::DeleteOnTransactionEnd(nullptr);
  ZolCleaner::DeleteOnTransactionEnd(owner->companion);
  // The second handover of the same object must not destroy it twice; two objects give exactly two
  // tildes.
  ZolCleaner::DeleteOnTransactionEnd(owner);
  EXPECT_EQ(_calls, "");
  ZolCleaner::Flush();
  EXPECT_EQ(_calls, "~~");
}

}  // namespace
