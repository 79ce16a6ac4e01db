#pragma once
// Events of widgets and handles: what is raised, what it carries, who listens.

#include <memory>
#include <vector>

#include "ZolBaseUnknown.h"
#include "ZolNUVCheck.h"
#include "ZolString.h"

/** An event that widgets raise. It is made once a process and recognised by its address: two classes may own events of
 * one name. */
class ZolNUVEvent : public ZolBaseUnknown {
  ZOL_CLASS(ZolNUVEvent);

public:
  /** Both go from the origin up through its containers. */
  enum Propagation : int { FromWidget = 1, FromPanel = 2 };

  ZolNUVEvent(const ZolString& name, Propagation mode, ZolMetaClass* argsClass, ZolMetaClass* ownerClass)
      : _name(name), _mode(mode), _argsClass(argsClass), _ownerClass(ownerClass)
  {}

  const ZolString& GetName() const { return _name; }
  Propagation GetPropagation() const { return _mode; }
  ZolMetaClass* GetArgsClass() const { return _argsClass; }
  ZolMetaClass* GetOwnerClass() const { return _ownerClass; }

private:
  ZolString _name;
  Propagation _mode;
  ZolMetaClass* _argsClass;
  ZolMetaClass* _ownerClass;
};

/** Makes the events of a family of classes. */
class ZolNUVEventFactory {
public:
  ZolNUVEvent* NewEvent(const ZolString& name, ZolNUVEvent::Propagation mode, ZolMetaClass* argsClass,
                        ZolMetaClass* ownerClass);
};

/** What one raised event carries. Whoever dispatches the arguments releases them afterwards. */
class ZolNUVEventArgs : public ZolBaseUnknown {
  ZOL_CLASS(ZolNUVEventArgs);

public:
  explicit ZolNUVEventArgs(ZolNUVEvent* event) : _event(event) {}

  ZolNUVEvent* GetEvent() const { return _event; }
  /** The object that raised the event; dispatching sets it when it is empty. */
  void SetOrigin(ZolBaseUnknown* origin) { _origin = origin; }
  ZolBaseUnknown* GetOrigin() const { return _origin; }
  /** No handler hears the event any more. */
  void Consume() { _consumed = true; }
  int IsConsumed() const { return _consumed; }

private:
  ZolNUVEvent* _event;
  ZolBaseUnknown_var _origin;
  bool _consumed = false;
};

/** Listener to events. */
class ZolNUVEventHandler : public ZolBaseUnknown {
  ZOL_CLASS(ZolNUVEventHandler);

public:
  /** The sender is the object on which the handler was added. */
  virtual void Call(ZolBaseUnknown* sender, ZolNUVEventArgs* args) = 0;
};

/** Calls a method of an object that it does not keep alive. */
template <class T, class A>
class ZolNUVMethodHandlerOf : public ZolNUVEventHandler {
public:
  typedef void (T::*Method)(ZolBaseUnknown* sender, A* args);

  ZolNUVMethodHandlerOf(T* target, Method method) : _alive(target), _target(target), _method(method) {}

  void Call(ZolBaseUnknown* sender, ZolNUVEventArgs* args) override
  {
    const ZolBaseUnknown_var held = _alive.Get();
    A* const expected = dynamic_cast<A*>(args);
    if (held && expected) (_target->*_method)(sender, expected);
  }

private:
  ZolBaseUnknown_WR _alive;
  T* _target;
  Method _method;
};

/** A handler that calls `method`, and does nothing once the target has gone or when the arguments are no `A`. */
template <class T, class A>
ZolVar<ZolNUVEventHandler> ZolNUVMethodHandler(T* target, void (T::*method)(ZolBaseUnknown*, A*))
{
  return ZolTake<ZolNUVEventHandler>(new ZolNUVMethodHandlerOf<T, A>(target, method));
}

/** The subscriptions to the events of one object. */
class ZolNUVEventHandlersSupport {
public:
  /** 1 when done. The option is without effect. */
  int AddHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler, int option = 0);
  int RemoveHandler(ZolNUVEvent* event, ZolNUVEventHandler* handler);

  /** Calls this object's handlers in the order added, until one consumes the arguments; 1 when there was an event to
   * dispatch. Handlers may add and remove others, and destroy the object. */
  int Dispatch(ZolNUVEventArgs* args, ZolBaseUnknown* sender);

private:
  struct Subscription {
    ZolNUVEvent* event;
    ZolVar<ZolNUVEventHandler> handler;
    bool removed = false;
  };
  std::vector<std::shared_ptr<Subscription>> _subscriptions;
};

/** ZOL_NUV_EVENT(Class, SendOkEvent, "SendOkEvent", FromPanel, ZolNUVEventArgs): the body of a static accessor, whose
 * event is made at the first call. */
#define ZOL_NUV_EVENT(Class, Accessor, Name, Mode, ArgsClass)                                                \
  ZolNUVEvent* Class::Accessor()                                                                             \
  {                                                                                                          \
    static ZolNUVEvent* event = nullptr;                                                                     \
    if (event) return event;                                                                                 \
    ZolNUVEventFactory* const factory = GetEventFactory();                                                   \
    ZOL_NUV_CHECK_PTR(factory, "pEventFactory", return nullptr);                                             \
    return event = factory->NewEvent(Name, ZolNUVEvent::Mode, ArgsClass::MetaObject(), Class::MetaObject()); \
  }                                                                                                          \
  static_assert(true)
