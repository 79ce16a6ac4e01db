#pragma once
// Publishers, subscribers, and the end of a transaction.

#include "ZolNotification.h"

class ZolEventSubscriber;
struct ZolSubscription;

/** The subscriptions on one publisher. Callbacks may unsubscribe, destroy either side or dispatch again. */
class ZolCallbackManager : public ZolBaseUnknown {
  ZOL_CLASS(ZolCallbackManager);

public:
  typedef void (ZolEventSubscriber::*Method)(const char* event, void* publisher,
                                             ZolNotification* notification, void* clientData, int callbackId);

  ZolCallbackManager() = default;
  ~ZolCallbackManager() override;

  /** `event` is an event name or a notification class. The identifier is unique in the process and never 0. */
  int AddCallback(ZolEventSubscriber* who, const char* event, Method method, void* clientData = nullptr);
  void RemoveCallback(ZolEventSubscriber* who, int id);
  void RemoveSubscriberCallbacks(ZolEventSubscriber* who);

  /** Calls the subscriptions to the notification's class and to its bases, in order of subscription. The calls end
   * when the publisher dies. */
  void DispatchCallbacks(ZolNotification* notification, void* publisher);
  void DispatchCallbacks(const char* event, void* publisher, ZolNotification* notification = nullptr);

  int GetCallbackCount() const;
  ZolCallbackManager* GetCallbackManager() override { return this; }

private:
  template <class Matches>
  void Dispatch(Matches matches, void* publisher, ZolNotification* notification);

  std::vector<std::shared_ptr<ZolSubscription>> _subscriptions;
};

/** Who may subscribe to the events of others. Its destructor ends all its subscriptions. */
class ZolEventSubscriber : public ZolBaseUnknown {
  ZOL_CLASS(ZolEventSubscriber);

public:
  ZolEventSubscriber() = default;
  ~ZolEventSubscriber() override;

  /** The publisher is a manager or any component that has one; 0 for one without. */
  template <class Subscriber>
  int AddCallback(ZolBaseUnknown* publisher, const char* event,
                  void (Subscriber::*method)(const char*, void*, ZolNotification*, void*, int),
                  void* clientData = nullptr)
  {
    ZolCallbackManager* const manager = publisher ? publisher->GetCallbackManager() : nullptr;
    return manager ? manager->AddCallback(this, event, static_cast<ZolCallbackManager::Method>(method),
                                          clientData)
                   : 0;
  }
  void RemoveCallback(ZolBaseUnknown* publisher, int id);
  void RemoveSubscriberCallbacks(ZolBaseUnknown* publisher);

private:
  friend class ZolCallbackManager;
  std::vector<std::weak_ptr<ZolSubscription>> _subscriptions;
};

// The same, said from outside of the subscriber.
template <class Subscriber>
int AddCallback(Subscriber* who, ZolBaseUnknown* publisher, const char* event,
                void (Subscriber::*method)(const char*, void*, ZolNotification*, void*, int),
                void* clientData = nullptr)
{
  return who ? who->ZolEventSubscriber::AddCallback(publisher, event, method, clientData) : 0;
}
inline void RemoveCallback(ZolEventSubscriber* who, ZolBaseUnknown* publisher, int id)
{
  if (who) who->RemoveCallback(publisher, id);
}
inline void RemoveSubscriberCallbacks(ZolEventSubscriber* who, ZolBaseUnknown* publisher)
{
  if (who) who->RemoveSubscriberCallbacks(publisher);
}

/** Publisher of one model object's events; its callbacks get the notification itself. */
class ZolNotificationDispatcher : public ZolBaseUnknown {
  ZOL_CLASS(ZolNotificationDispatcher);

public:
  /** The one event name to subscribe to. */
  static const char* GetConnexion() { return "ZolNotificationDispatcher"; }
  ZolCallbackManager* GetCallbackManager() override { return &_callbacks; }
  void Dispatch(ZolNotification* notification, void* publisher)
  {
    _callbacks.DispatchCallbacks(GetConnexion(), publisher, notification);
  }

private:
  ZolCallbackManager _callbacks;
};

/** What dies when the present transaction ends. */
class ZolCleaner {
public:
  /** Takes over the caller's reference. The same object given twice is released once. */
  static void DeleteOnTransactionEnd(ZolBaseUnknown* object);
  static void Flush();
};
