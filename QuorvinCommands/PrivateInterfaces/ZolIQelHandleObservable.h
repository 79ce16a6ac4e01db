/*
 * Carries handle events from the handles of a group towards its listeners: listeners are added and
 * removed here, and handles report preactivation, activation, manipulation and removal through the
 * other calls. The tie lets a class T act as such a group by passing each call to its target, so
 * keeping the listeners and telling them is the work of T.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;
class ZolPathElement;
ZOL_FORWARD(ZolIQelHandleObservable);

/** A group of handles. Each handle reports to it, and it tells every listener. */
class ZolIQelHandleObservable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelHandleObservable);

public:
  /* Typed as the base interface, so the compiler does not check that the object is a
     ZolIQelHandleListener. */
  virtual HRESULT AddListener(ZolBaseUnknown* listener) = 0;
  virtual HRESULT RemoveListener(ZolBaseUnknown* listener) = 0;
  /* The listener's method of this name takes the observable as well, which a handle does not pass
     here. */
  virtual HRESULT Preactivate(ZolBaseUnknown* handle) = 0;
  virtual HRESULT EndPreactivate(ZolBaseUnknown* handle) = 0;
  virtual HRESULT Activate(ZolBaseUnknown* handle, ZolPathElement* picked) = 0;
  virtual HRESULT BeginManipulate(ZolBaseUnknown* handle) = 0;
  virtual HRESULT Manipulate(ZolBaseUnknown* handle) = 0;
  virtual HRESULT EndManipulate(ZolBaseUnknown* handle, ZolMathPoint2D* end) = 0;
  virtual HRESULT HandleRemove(ZolBaseUnknown* handle) = 0;
};

template <class T>
struct TieZolIQelHandleObservable : ZolTie<ZolIQelHandleObservable, T> {
  using ZolTie<ZolIQelHandleObservable, T>::ZolTie;
  HRESULT AddListener(ZolBaseUnknown* listener) override { return this->Target()->AddListener(listener); }
  HRESULT RemoveListener(ZolBaseUnknown* listener) override
  {
    return this->Target()->RemoveListener(listener);
  }
  HRESULT Preactivate(ZolBaseUnknown* handle) override { return this->Target()->Preactivate(handle); }
  HRESULT EndPreactivate(ZolBaseUnknown* handle) override { return this->Target()->EndPreactivate(handle); }
  HRESULT Activate(ZolBaseUnknown* handle, ZolPathElement* picked) override
  {
    return this->Target()->Activate(handle, picked);
  }
  HRESULT BeginManipulate(ZolBaseUnknown* handle) override { return this->Target()->BeginManipulate(handle); }
  HRESULT Manipulate(ZolBaseUnknown* handle) override { return this->Target()->Manipulate(handle); }
  /* The pointer goes on as it came, null included, so the target must test it before reading the
     point. */
  HRESULT EndManipulate(ZolBaseUnknown* handle, ZolMathPoint2D* end) override
  {
    return this->Target()->EndManipulate(handle, end);
  }
  HRESULT HandleRemove(ZolBaseUnknown* handle) override { return this->Target()->HandleRemove(handle); }
};
