#pragma once
#include "ZolNotification.h"

/**
 * Keeps a notification alive that its sender gives up at the end of the turn. Some senders hold theirs by value or on
 * the stack: such a one is null here once it is gone.
 */
class ZolKeptNotification {
public:
  ZolKeptNotification(ZolNotification* notification = nullptr)
      : _notification(notification), _alive(notification)
  {
    if (notification) notification->AddRef();
  }
  ZolKeptNotification(const ZolKeptNotification& other) : ZolKeptNotification(other.Get()) {}
  ZolKeptNotification& operator=(ZolKeptNotification other)
  {
    std::swap(_notification, other._notification);
    std::swap(_alive, other._alive);
    return *this;
  }
  ~ZolKeptNotification()
  {
    if (ZolNotification* const notification = Get()) notification->Release();
  }
  ZolNotification* Get() const { return _alive.Get() ? _notification : nullptr; }

private:
  ZolNotification* _notification;
  ZolBaseUnknown_WR _alive;
};
