/*
 * Checks how model events travel between connected objects, and how scenes follow them when a rep
 * is replaced or dropped. The tests dispatch on sign; where calls matter, the Listener joins what
 * it hears into one string, so that one comparison covers both the order and the number of calls.
 */
#include "Sign.h"
#include "ZolModelEvents.h"

namespace {

class ModelEventsTest : public ZolTest {
protected:
  struct Listener : ZolEventSubscriber {
    void Hear(const char*, void* publisher, ZolNotification* notification, void* name, int)
    {
      heard += std::string(static_cast<const char*>(name)) + " " + notification->IsA() + "; ";
      // Unsubscribes while the dispatcher is still calling, which is the case that the second test
      // is about.
      if (forget) RemoveSubscriberCallbacks(forget);
    }
    std::string heard;
    ZolBaseUnknown* forget = nullptr;
  };

  void Subscribe(Sign* sign, const char* name)
  {
    // The name travels as client data and comes back as the last pointer of Hear, so it must
    // outlive the subscription; the literals used here do.
    listener.AddCallback(ZolIModelEvents_var(sign)->GetDispatcher(),
                         ZolNotificationDispatcher::GetConnexion(), &Listener::Hear, const_cast<char*>(name));
  }

  const ZolVar<Sign> sign = ZolTake(new Sign), board = ZolTake(new Sign);
  const ZolIModelEvents_var events = sign;
  const ZolI2DGeoVisu_var visu = sign;
  Listener listener;
};

TEST_F(ModelEventsTest, EventsPassOnceThroughTheObjectAndThoseConnectedToIt)
{
  const ZolIModelEvents_var boardEvents = board;
  boardEvents->ConnectTo(sign);
  events->ConnectTo(board);  // a circle
  Subscribe(sign, "sign");
  Subscribe(board, "board");

  events->Dispatch(ZolModify(sign));
  EXPECT_EQ(listener.heard, "sign ZolModify; board ZolModify; ");

  listener.heard.clear();
  // The link from board to sign is what carried the events of sign to board. The opposite link
  // remains and must not pass them on.
  boardEvents->DeconnectFrom(sign);
  events->Dispatch(ZolCreate(sign));
  EXPECT_EQ(listener.heard, "sign ZolCreate; ");
}

TEST_F(ModelEventsTest, ASubscriberMayLeaveFromItsOwnCallback)
{
  Subscribe(sign, "sign");
  listener.forget = events->GetDispatcher();
  events->Dispatch(ZolModify(sign));
  events->Dispatch(ZolModify(sign));
  EXPECT_EQ(listener.heard, "sign ZolModify; ");
}

TEST_F(ModelEventsTest, TheNewRepTakesTheOldOnesPlaceEverywhere)
{
  ZolRep* const old = visu->GiveRep();
  Zol2DBagRep* const scene = new Zol2DBagRep;
  Zol2DBagRep* const handle = new Zol2DBagRep;
  scene->AddChild(old);
  scene->AddChild(new Zol2DRep);
  handle->AddChild(old);

  sign->text = "Go";
  events->Dispatch(ZolModify(sign));
  ZolRep* const now = visu->GiveRep();
  EXPECT_EQ(now->GetIdentificator().GetObject(), sign.GetObject());
  EXPECT_EQ(scene->GetChild(1), now);
  EXPECT_EQ(scene->GetChildCount(), 2);
  EXPECT_EQ(handle->GetChild(1), now);

  // Bags do not destroy what an extension keeps.
  handle->Destroy();
  // The scene is the one father left, since the destroyed handle has let go of the rep.
  EXPECT_EQ(now->GetFatherCount(), 1);
  events->Dispatch(ZolDelete(sign));
  // A second deletion finds the rep already gone and must not take out the other child.
  events->Dispatch(ZolDelete(sign));
  EXPECT_EQ(scene->GetChildCount(), 1);
  scene->Destroy();
}

}  // namespace
