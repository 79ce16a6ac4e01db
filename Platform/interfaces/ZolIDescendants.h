#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDescendants);

/** What stands below a feature. */
class ZolIDescendants : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDescendants);

public:
  /** Those that offer the interface, depth first, in the order of the tree. */
  virtual HRESULT GetDescendants(const ZolClassId& iid, ZolListValZolBaseUnknown_var& descendants) = 0;
};

template <class T>
struct TieZolIDescendants : ZolTie<ZolIDescendants, T> {
  using ZolTie<ZolIDescendants, T>::ZolTie;
  HRESULT GetDescendants(const ZolClassId& iid, ZolListValZolBaseUnknown_var& descendants) override
  {
    return this->Target()->GetDescendants(iid, descendants);
  }
};
