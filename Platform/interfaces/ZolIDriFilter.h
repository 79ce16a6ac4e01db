#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDriFilter, ZolIDriFilterFactory);
class ZolPathElement;

/** What a view shows, and how: the visualization filter of the view. */
class ZolIDriFilter : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDriFilter);
};

/** Offered by who owns filters. */
class ZolIDriFilterFactory : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDriFilterFactory);

public:
  /** A new edition of the filter of the view to which the path leads; those that say the same should be equal. The number is
   * without effect. */
  virtual HRESULT CreateFilter(const ZolPathElement* path, int, ZolIDriFilter_var& filter) = 0;
};

template <class T>
struct TieZolIDriFilterFactory : ZolTie<ZolIDriFilterFactory, T> {
  using ZolTie<ZolIDriFilterFactory, T>::ZolTie;
  HRESULT CreateFilter(const ZolPathElement* path, int flag, ZolIDriFilter_var& filter) override
  {
    return this->Target()->CreateFilter(path, flag, filter);
  }
};
