/*
 * Follows notifications from a sender up the chain of fathers, and object requests from a receiver
 * to whoever answers. Each Node notes what reaches it and from whom, so the log shows both the
 * path and the order. At a node, matching callbacks run before AnalyseNotification, and the climb
 * ends where a callback matched or the node keeps the notification.
 */
#include "EngineTest.h"

namespace {

/** Notes what it is told, and by whom. */
class Node : public ZolCommand {
public:
  Node(ZolCommand* father, const char* name) : ZolCommand(father, name) {}
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification*) override
  {
    Note("analyses", from);
    return keeps ? ZolNotifKept : ZolNotifToFather;
  }
  void Hear(ZolCommand* from, ZolNotification*, void* data)
  {
    // The data doubles as the text of the note, so a subscription has to pass null or a
    // null-terminated string that outlives it.
    Note(data ? static_cast<const char*>(data) : "hears", from);
    if (then) then();
  }
  void* SendCommandSpecificObject(const char* className, ZolNotification* notification) override
  {
    return answers ? this : ZolCommand::SendCommandSpecificObject(className, notification);
  }

  bool keeps = false, answers = false;
  std::function<void()> then;

private:
  void Note(const char* what, ZolCommand* from)
  {
    TestCommand::log.push_back(std::string(GetName()) + " " + what + " " + from->GetName().Text());
  }
};

class NotificationTest : public EngineTest {
protected:
  // Each father is declared before its children, so it exists when they are built and is destroyed
  // after them.
  Node top{nullptr, "top"}, middle{&top, "middle"}, low{&middle, "low"}, sender{nullptr, "sender"};
  ZolMouseEvent mouse;
};

TEST_F(NotificationTest, ClimbsUntilSomebodyTakesIt)
{
  sender.SendNotification(&low, &mouse);
  EXPECT_EQ((Lines{"low analyses sender", "middle analyses sender", "top analyses sender"}), TakeLog());
  middle.keeps = true;
  sender.SendNotification(&low, &mouse);
  EXPECT_EQ((Lines{"low analyses sender", "middle analyses sender"}), TakeLog());
  middle.keeps = false;
  middle.AddAnalyseNotificationCB(&sender, "ZolDeviceEvent", &Node::Hear);
  // Here middle returns ZolNotifToFather again, yet top is not reached: the callback took the
  // notification.
  sender.SendNotification(&low, &mouse);
  EXPECT_EQ((Lines{"low analyses sender", "middle hears sender", "middle analyses sender"}), TakeLog())
      << "subscribed to a base class";
}

TEST_F(NotificationTest, CallbacksBelongToASenderAndAKind)
{
  const ZolString first = "first", second = "second";
  void *const one = const_cast<char*>(first.Text()), *const two = const_cast<char*>(second.Text());
  const ZolKeybdEvent key;
  top.AddAnalyseNotificationCB(&sender, &mouse, &Node::Hear, one);
  top.AddAnalyseNotificationCB(nullptr, "ZolMouseEvent", &Node::Hear, two);
  top.AddAnalyseNotificationCB(&sender, &key, &Node::Hear);
  top.AddAnalyseNotificationCB(&low, "ZolMouseEvent", &Node::Hear);
  // Another object than mouse: a subscription made with an event stands for its class, not for
  // that instance.
  sender.SendNotification(&top, ZolTake(new ZolMouseEvent));
  EXPECT_EQ((Lines{"top first sender", "top second sender", "top analyses sender"}), TakeLog());
  // Removes nothing: the callback for sender and this kind was added with one, so "first" is still
  // heard.
  top.RemoveAnalyseNotificationCB(&sender, &mouse, two);
  top.RemoveAnalyseNotificationCB(nullptr, "ZolMouseEvent");
  sender.SendNotification(&top, &mouse);
  EXPECT_EQ((Lines{"top first sender", "top analyses sender"}), TakeLog());
  top.RemoveAllAnalyseNotificationCB(&sender);
  sender.SendNotification(&top, &mouse);
  EXPECT_EQ(Lines{"top analyses sender"}, TakeLog());
}

TEST_F(NotificationTest, CallbacksMayEndAnything)
{
  auto* const mortal = new Node(nullptr, "mortal");
  auto* const publisher = new Node(nullptr, "publisher");
  top.AddAnalyseNotificationCB(publisher, "ZolNotification", &Node::Hear);
  mortal->AddAnalyseNotificationCB(publisher, "ZolNotification", &Node::Hear);
  top.then = [&] {
    top.RemoveAllAnalyseNotificationCB(publisher);
    mortal->Release();
    // The sender is released in the middle of its own delivery, yet top still analyses and names
    // it, so it has to last until then.
    publisher->Release();
  };
  publisher->SendNotification(&top, &mouse);
  EXPECT_EQ((Lines{"top hears publisher", "top analyses publisher"}), TakeLog());
}

TEST_F(NotificationTest, WhoSentAnEventAnswersForIt)
{
  ZolActivate event;
  middle.answers = true;
  EXPECT_EQ(&middle, low.SendObject("ZolPathElement", &event)) << "the fathers";
  sender.answers = true;
  // From now on the event knows its sender, which is asked before middle, although middle would
  // still answer.
  sender.SendNotification(&top, &event);
  EXPECT_EQ(&sender, low.SendObject("ZolPathElement", &event));
  EXPECT_FALSE(top.SendObject("ZolPathElement", &mouse)) << "nobody";
}

}  // namespace
