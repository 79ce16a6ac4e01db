#pragma once
#include "ZolIModelEvents.h"

/**
 * The standard behaviour of model events. Every feature and the interactive set have it; extensions of other
 * components derive from it, mostly without a change, and are bound to ZolIModelEvents by a tie.
 */
class ZolExtIModelEvents : public ZolBaseUnknown {
  ZOL_CLASS(ZolExtIModelEvents);

public:
  ZolExtIModelEvents();
  ~ZolExtIModelEvents() override;

  virtual void Dispatch(const ZolNotification& notification);
  virtual ZolNotificationDispatcher* GetDispatcher() { return &_dispatcher; }
  virtual void ConnectTo(ZolBaseUnknown* object);
  virtual void DeconnectFrom(ZolBaseUnknown* object);
  virtual void Receive(const ZolNotification& notification) { Dispatch(notification); }
  virtual ZolNotificationDispatcher* GetOwnDispatcher() { return &_ownDispatcher; }

private:
  /** Who sends and who receives. Between the interactive set and an object it is always the set that receives,
   * whichever of them was asked to connect. */
  std::pair<ZolBaseUnknown*, ZolBaseUnknown*> GetLink(ZolBaseUnknown* object) const;

  const ZolBaseUnknown* const _object;
  ZolNotificationDispatcher _dispatcher, _ownDispatcher;
};
