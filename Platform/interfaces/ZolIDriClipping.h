/*
 * Lets a factory make a clipping object for the path it is given. The clipping interface declares
 * no operations of its own here, so it serves callers as a typed handle.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDriClipping, ZolIDriClippingFactory);
class ZolPathElement;

/** What a section of a view cuts away, for a preview of its filter. */
class ZolIDriClipping : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDriClipping);
};

class ZolIDriClippingFactory : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDriClippingFactory);

public:
  virtual HRESULT CreateClipping(const ZolPathElement* path, int, ZolIDriClipping_var& clipping) = 0;
};

template <class T>
struct TieZolIDriClippingFactory : ZolTie<ZolIDriClippingFactory, T> {
  using ZolTie<ZolIDriClippingFactory, T>::ZolTie;
  /* The interface leaves the number unnamed; it reaches T unchanged. */
  HRESULT CreateClipping(const ZolPathElement* path, int flag, ZolIDriClipping_var& clipping) override
  {
    return this->Target()->CreateClipping(path, flag, clipping);
  }
};
