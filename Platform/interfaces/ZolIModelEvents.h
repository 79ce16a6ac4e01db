#pragma once
#include "ZolCallbackManager.h"

ZOL_FORWARD(ZolIModelEvents);

/**
 * The events of one model object. They reach, in this order, the callbacks of its dispatcher, its father in the feature
 * tree, the objects connected to it, and at last the reps of the object that the notification is about: they are
 * current when Dispatch returns.
 */
class ZolIModelEvents : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIModelEvents);

public:
  /** What passes through this object already is not passed on again. */
  virtual void Dispatch(const ZolNotification& notification) = 0;
  /** To subscribe: AddCallback(dispatcher, ZolNotificationDispatcher::GetConnexion(), method, data). */
  virtual ZolNotificationDispatcher* GetDispatcher() = 0;
  /** This object receives the events of the other from now on. A father needs no connection to its children. */
  virtual void ConnectTo(ZolBaseUnknown* object) = 0;
  virtual void DeconnectFrom(ZolBaseUnknown* object) = 0;
  /** An event of a connected object arrives. */
  virtual void Receive(const ZolNotification& notification) = 0;
  /** For who shows this object and not what it holds: only the events dispatched here. */
  virtual ZolNotificationDispatcher* GetOwnDispatcher() = 0;
};

template <class T>
struct TieZolIModelEvents : ZolTie<ZolIModelEvents, T> {
  using ZolTie<ZolIModelEvents, T>::ZolTie;
  void Dispatch(const ZolNotification& notification) override { this->Target()->Dispatch(notification); }
  ZolNotificationDispatcher* GetDispatcher() override { return this->Target()->GetDispatcher(); }
  void ConnectTo(ZolBaseUnknown* object) override { this->Target()->ConnectTo(object); }
  void DeconnectFrom(ZolBaseUnknown* object) override { this->Target()->DeconnectFrom(object); }
  void Receive(const ZolNotification& notification) override { this->Target()->Receive(notification); }
  ZolNotificationDispatcher* GetOwnDispatcher() override { return this->Target()->GetOwnDispatcher(); }
};
