#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPoint2D;
class ZolPathElement;
ZOL_FORWARD(ZolIQelHandleListener);

/** Hears what happens to the handles of a group. The observable and the handle are those concerned. */
class ZolIQelHandleListener : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelHandleListener);

public:
  /** The cursor entered the handle. */
  virtual HRESULT Preactivate(ZolBaseUnknown* observable, ZolBaseUnknown* handle) = 0;
  /** The cursor left it, or a right click on it ended. */
  virtual HRESULT EndPreactivate(ZolBaseUnknown* observable, ZolBaseUnknown* handle) = 0;
  /** Pressed; `picked` lies under the cursor and may be null. */
  virtual HRESULT Activate(ZolBaseUnknown* observable, ZolBaseUnknown* handle, ZolPathElement* picked) = 0;
  virtual HRESULT BeginManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle) = 0;
  virtual HRESULT Manipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle) = 0;
  /** `end`, in the view coordinates of the handle, may be null. */
  virtual HRESULT EndManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle, ZolMathPoint2D* end) = 0;
  /** The handle leaves the group. */
  virtual HRESULT HandleRemove(ZolBaseUnknown* observable, ZolBaseUnknown* handle) = 0;
  /** Refresh what depends on the handles; without a handle the transparency changed. */
  virtual HRESULT Update(ZolBaseUnknown* observable, ZolBaseUnknown* handle) = 0;
  /** From 0 to 255, which is opaque. */
  virtual HRESULT SetTransparencyValue(unsigned int alpha) = 0;
};

template <class T>
struct TieZolIQelHandleListener : ZolTie<ZolIQelHandleListener, T> {
  using ZolTie<ZolIQelHandleListener, T>::ZolTie;
  HRESULT Preactivate(ZolBaseUnknown* observable, ZolBaseUnknown* handle) override
  {
    return this->Target()->Preactivate(observable, handle);
  }
  HRESULT EndPreactivate(ZolBaseUnknown* observable, ZolBaseUnknown* handle) override
  {
    return this->Target()->EndPreactivate(observable, handle);
  }
  HRESULT Activate(ZolBaseUnknown* observable, ZolBaseUnknown* handle, ZolPathElement* picked) override
  {
    return this->Target()->Activate(observable, handle, picked);
  }
  HRESULT BeginManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle) override
  {
    return this->Target()->BeginManipulate(observable, handle);
  }
  HRESULT Manipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle) override
  {
    return this->Target()->Manipulate(observable, handle);
  }
  HRESULT EndManipulate(ZolBaseUnknown* observable, ZolBaseUnknown* handle, ZolMathPoint2D* end) override
  {
    return this->Target()->EndManipulate(observable, handle, end);
  }
  HRESULT HandleRemove(ZolBaseUnknown* observable, ZolBaseUnknown* handle) override
  {
    return this->Target()->HandleRemove(observable, handle);
  }
  HRESULT Update(ZolBaseUnknown* observable, ZolBaseUnknown* handle) override
  {
    return this->Target()->Update(observable, handle);
  }
  HRESULT SetTransparencyValue(unsigned int alpha) override
  {
    return this->Target()->SetTransparencyValue(alpha);
  }
};
