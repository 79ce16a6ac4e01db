#include "ZolCallbackManager.h"

#include <algorithm>
#include <deque>

#include "ZolFoundation.h"

ZOL_REGISTER(ZolNotification, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolCallbackManager, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolEventSubscriber, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolNotificationDispatcher, Implementation, ZolBaseUnknown, "ZolNull");

/** Shared by both sides and by every dispatch under way; without subscriber it is over. */
struct ZolSubscription {
  int id;
  const ZolCallbackManager* manager;
  ZolEventSubscriber* who;
  std::string event;
  ZolCallbackManager::Method method;
  void* clientData;
};

namespace {

constexpr int AllCallbacks = -1;

/** Keeps a counted subscriber until its callback has returned. One that lives by value may go earlier. */
class StaysDuringCall {
public:
  explicit StaysDuringCall(ZolBaseUnknown* subscriber) : _subscriber(subscriber)
  {
    if (IsPossible()) subscriber->AddRef();
  }
  StaysDuringCall(const StaysDuringCall&) = delete;
  ~StaysDuringCall()
  {
    if (const ZolBaseUnknown_var alive = _subscriber.Get()) alive->Release();
  }
  /** Not while the subscriber is being destroyed. */
  bool IsPossible() const { return !!_subscriber.Get(); }

private:
  ZolBaseUnknown_WR _subscriber;
};

}  // namespace

ZolCallbackManager::~ZolCallbackManager()
{
  for (const auto& subscription : _subscriptions) subscription->who = nullptr;
}

int ZolCallbackManager::AddCallback(ZolEventSubscriber* who, const char* event, Method method,
                                    void* clientData)
{
  ZOL_CHECK_PTR(who && event && method, return 0);
  static int s_lastId = 0;
  if (_subscriptions.size() == _subscriptions.capacity()) {
    std::erase_if(_subscriptions, [](const auto& subscription) { return !subscription->who; });
    _subscriptions.reserve(2 * _subscriptions.size() + 1);
  }
  std::erase_if(who->_subscriptions, [](const auto& subscription) { return subscription.expired(); });
  _subscriptions.push_back(
      std::make_shared<ZolSubscription>(ZolSubscription{++s_lastId, this, who, event, method, clientData}));
  who->_subscriptions.push_back(_subscriptions.back());
  return s_lastId;
}

void ZolCallbackManager::RemoveCallback(ZolEventSubscriber* who, int id)
{
  if (!who) return;
  // The subscriber has few, the manager may have thousands: it drops them when it needs the room.
  for (const auto& weak : who->_subscriptions) {
    const auto subscription = weak.lock();
    const bool ends =
        subscription && subscription->manager == this && (id == AllCallbacks || subscription->id == id);
    if (ends) subscription->who = nullptr;
  }
}

void ZolCallbackManager::RemoveSubscriberCallbacks(ZolEventSubscriber* who)
{
  RemoveCallback(who, AllCallbacks);
}

int ZolCallbackManager::GetCallbackCount() const
{
  return static_cast<int>(std::count_if(_subscriptions.begin(), _subscriptions.end(),
                                        [](const auto& subscription) { return subscription->who; }));
}

template <class Matches>
void ZolCallbackManager::Dispatch(Matches matches, void* publisher, ZolNotification* notification)
{
  if (_subscriptions.empty()) return;
  // From here on nothing of this object is used: a callback may destroy it.
  const auto subscriptions = _subscriptions;
  for (const auto& subscription : subscriptions) {
    if (!subscription->who || !matches(*subscription)) continue;
    const StaysDuringCall call(subscription->who);
    if (!call.IsPossible()) continue;
    (subscription->who->*subscription->method)(subscription->event.c_str(), publisher, notification,
                                               subscription->clientData, subscription->id);
  }
}

void ZolCallbackManager::DispatchCallbacks(ZolNotification* notification, void* publisher)
{
  ZOL_ENSURE_PTR(notification);
  Dispatch([notification](const ZolSubscription& s) { return notification->IsAKindOf(s.event.c_str()); },
           publisher, notification);
}

void ZolCallbackManager::DispatchCallbacks(const char* event, void* publisher, ZolNotification* notification)
{
  ZOL_ENSURE_PTR(event);
  const std::string name = event;  // the caller's text may die with the publisher
  Dispatch([&name](const ZolSubscription& s) { return s.event == name; }, publisher, notification);
}

ZolEventSubscriber::~ZolEventSubscriber()
{
  for (const auto& weak : _subscriptions)
    if (const auto subscription = weak.lock(); subscription && subscription->who == this)
      subscription->who = nullptr;
}

void ZolEventSubscriber::RemoveCallback(ZolBaseUnknown* publisher, int id)
{
  if (ZolCallbackManager* manager = publisher ? publisher->GetCallbackManager() : nullptr)
    manager->RemoveCallback(this, id);
}

void ZolEventSubscriber::RemoveSubscriberCallbacks(ZolBaseUnknown* publisher)
{
  if (ZolCallbackManager* manager = publisher ? publisher->GetCallbackManager() : nullptr)
    manager->RemoveSubscriberCallbacks(this);
}

static std::deque<ZolBaseUnknown*>& Waiting()
{
  static auto* waiting = new std::deque<ZolBaseUnknown*>;
  return *waiting;
}

void ZolCleaner::DeleteOnTransactionEnd(ZolBaseUnknown* object)
{
  auto& waiting = Waiting();
  if (object) object = object->GetImpl();
  if (object && std::find(waiting.begin(), waiting.end(), object) == waiting.end()) waiting.push_back(object);
}

void ZolCleaner::Flush()
{
  // One by one: what dies may give others away, also some that wait already.
  while (!Waiting().empty()) {
    ZolBaseUnknown* const object = Waiting().front();
    Waiting().pop_front();
    object->Release();
  }
}

static const int s_reset = ZolFoundation::AddReset(ZolFoundation::Last - 1, [] { ZolCleaner::Flush(); });
