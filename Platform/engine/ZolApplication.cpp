/*
 * Keeps callbacks with their event and data, and calls those that match an event in the order of
 * subscription.
 */
#include "ZolApplication.h"

#include <algorithm>

ZOL_REGISTER(ZolApplication, Implementation, ZolCommand, "ZolNull");

ZolApplication* ZolApplication::MainApplication()
{
  static auto* const application = new ZolApplication;
  return application;
}

void ZolApplication::Subscribe(int event, Callback callback, void* data)
{
  ZOL_ENSURE_PTR(callback);
  _subscriptions.push_back({event, callback, data});
}

void ZolApplication::RemoveSubscribe(int event, Callback callback, void* data)
{
  // Removes all equal entries, so a callback subscribed twice goes in one call.
  std::erase(_subscriptions, Subscription{event, callback, data});
}

void ZolApplication::Tell(int event)
{
  if (event == Idle) ++_idleCount;
  // The copy lets callbacks change the list. One removed meanwhile is skipped by the lookup, one
  // added waits for the next Tell.
  for (const Subscription& subscription : std::vector<Subscription>(_subscriptions)) {
    const bool present =
        std::find(_subscriptions.begin(), _subscriptions.end(), subscription) != _subscriptions.end();
    if (present && subscription.event == event) subscription.callback(this, event, subscription.data);
  }
}
