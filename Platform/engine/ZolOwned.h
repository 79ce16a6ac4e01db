#pragma once
#include "ZolCommand.h"

/**
 * A member that ends with the object that holds it: an agent, a dialog, a handle, a command that works beside this one.
 *
 *   ZolOwned<ZolDialogAgent> _okAgent;
 *   _okAgent = new ZolDialogAgent("OK");
 *
 * It is used like a pointer. Another object, or null, ends the former one at the end of the turn. One that has gone by
 * itself, because the user has closed the dialog, reads as null.
 */
template <class T>
class ZolOwned {
public:
  ZolOwned(std::nullptr_t = nullptr) {}
  ZolOwned(T* object) : _object(object), _life(object) {}
  ZolOwned(ZolOwned&& other) noexcept
      : _object(std::exchange(other._object, nullptr)), _life(std::exchange(other._life, {}))
  {}
  ZolOwned& operator=(ZolOwned other) noexcept
  {
    std::swap(_object, other._object);
    std::swap(_life, other._life);
    return *this;
  }
  ~ZolOwned()
  {
    if (_life.Get()) _object->RequestDelayedDestruction();
  }

  T* Get() const { return _life.Get() ? static_cast<T*>(_object) : nullptr; }
  operator T*() const { return Get(); }
  T* operator->() const
  {
    T* const object = Get();
    return object ? object : throw ZolNullHandleError();
  }

private:
  ZolCommand* _object = nullptr;  // `T` may be merely declared where the owner is
  ZolBaseUnknown_WR _life;
};
