#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftReorderableObject);

/** Something whose place among its siblings the user may change. */
class ZolIDftReorderableObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftReorderableObject);

public:
  /** S_FALSE for main and background views, and for every view of a locked sheet. */
  virtual HRESULT IsReorderable() = 0;
  /** The container, asked for `iid`, offers ZolIDftReorderContainer. */
  virtual HRESULT GetContainer(ZolBaseUnknown_var& container, IID& iid) = 0;
};

template <class T>
struct TieZolIDftReorderableObject : ZolTie<ZolIDftReorderableObject, T> {
  using ZolTie<ZolIDftReorderableObject, T>::ZolTie;
  HRESULT IsReorderable() override { return this->Target()->IsReorderable(); }
  HRESULT GetContainer(ZolBaseUnknown_var& container, IID& iid) override
  {
    return this->Target()->GetContainer(container, iid);
  }
};
