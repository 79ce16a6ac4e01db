#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIMCXAssemblyBase, ZolIMCXAssemblyManager);

/** The same as a part of its assembly. */
class ZolIMCXAssemblyBase : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMCXAssemblyBase);

public:
  virtual HRESULT GetManager(ZolIMCXAssemblyManager_var& manager) = 0;
};

template <class T>
struct TieZolIMCXAssemblyBase : ZolTie<ZolIMCXAssemblyBase, T> {
  using ZolTie<ZolIMCXAssemblyBase, T>::ZolTie;
  HRESULT GetManager(ZolIMCXAssemblyManager_var& manager) override
  {
    return this->Target()->GetManager(manager);
  }
};
