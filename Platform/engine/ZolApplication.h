#pragma once
#include "ZolCommand.h"

/** Who can be told when the application has nothing to do. */
class ZolApplication : public ZolCommand {
  ZOL_CLASS(ZolApplication);

public:
  typedef void (*Callback)(ZolCommand* application, int event, void* data);
  static constexpr int Idle = 2;

  static ZolApplication* MainApplication();
  void Subscribe(int event, Callback callback, void* data);
  /** A callback may remove itself. */
  void RemoveSubscribe(int event, Callback callback, void* data);
  void Tell(int event);
  /** How often it has had nothing to do. */
  int GetIdleCount() const { return _idleCount; }
  void RemoveAll() { _subscriptions.clear(); }

private:
  ZolApplication() : ZolCommand(nullptr, "ZolApplication") {}

  struct Subscription {
    int event;
    Callback callback;
    void* data;
    bool operator==(const Subscription&) const = default;
  };
  std::vector<Subscription> _subscriptions;
  int _idleCount = 0;
};
