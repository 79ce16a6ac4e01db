#include "ZolNUVEvent.h"

#include <algorithm>

ZOL_REGISTER(ZolNUVEvent, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolNUVEventArgs, Implementation, ZolBaseUnknown, "ZolNull");
ZOL_REGISTER(ZolNUVEventHandler, Implementation, ZolBaseUnknown, "ZolNull");

ZolNUVEvent* ZolNUVEventFactory::NewEvent(const ZolString& name, ZolNUVEvent::Propagation mode,
                                          ZolMetaClass* argsClass, ZolMetaClass* ownerClass)
{
  return new ZolNUVEvent(name, mode, argsClass, ownerClass);
}

int ZolNUVEventHandlersSupport::AddHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler, int)
{
  if (!event || !handler) return 0;
  _subscriptions.push_back(std::make_shared<Subscription>(Subscription{event, handler}));
  return 1;
}

int ZolNUVEventHandlersSupport::RemoveHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler)
{
  const auto found = std::find_if(_subscriptions.begin(), _subscriptions.end(), [&](const auto& known) {
    return known->event == event && known->handler == handler;
  });
  if (!event || !handler || found == _subscriptions.end()) return 0;
  (*found)->removed = true;
  _subscriptions.erase(found);
  return 1;
}

int ZolNUVEventHandlersSupport::Dispatch(ZolNUVEventArgs* args, ZolBaseUnknown* sender)
{
  if (!args || !args->GetEvent()) return 0;
  const ZolBaseUnknown_var held = sender;
  if (!args->GetOrigin()) args->SetOrigin(sender);
  const auto subscriptions = _subscriptions;
  for (const auto& subscription : subscriptions) {
    if (args->IsConsumed()) break;
    if (subscription->event == args->GetEvent() && !subscription->removed)
      subscription->handler->Call(sender, args);
  }
  return 1;
}
