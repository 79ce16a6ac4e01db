/*
 * Tells an observer, through separate callbacks for scale, angle and position, that a view has
 * changed. A callback passes the view alone, so an observer that needs the old or new value must
 * get it by other means.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftViewPositioningObserver);

/** Is told of each change of a view's place, after it, by whatever road the change came. */
class ZolIDftViewPositioningObserver : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftViewPositioningObserver);

public:
  virtual HRESULT OnPostScaleModified(ZolBaseUnknown* view) = 0;
  virtual HRESULT OnPostAngleModified(ZolBaseUnknown* view) = 0;
  virtual HRESULT OnPostPositionModified(ZolBaseUnknown* view) = 0;
};

/* T need not derive from the interface, but must have all three methods, since the overrides call
   them and return their HRESULT. */
template <class T>
struct TieZolIDftViewPositioningObserver : ZolTie<ZolIDftViewPositioningObserver, T> {
  using ZolTie<ZolIDftViewPositioningObserver, T>::ZolTie;
  HRESULT OnPostScaleModified(ZolBaseUnknown* view) override
  {
    return this->Target()->OnPostScaleModified(view);
  }
  HRESULT OnPostAngleModified(ZolBaseUnknown* view) override
  {
    return this->Target()->OnPostAngleModified(view);
  }
  HRESULT OnPostPositionModified(ZolBaseUnknown* view) override
  {
    return this->Target()->OnPostPositionModified(view);
  }
};
