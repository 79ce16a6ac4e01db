/*
 * Lets a set be taken out of an assembly. The tie hands the call to the object that it wraps and
 * returns that object's result unchanged.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIMCXAssemblyBase, ZolIMCXAssemblyManager);

/** Holds the sets of 3D annotations of an assembly. */
class ZolIMCXAssemblyManager : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMCXAssemblyManager);

public:
  virtual HRESULT Remove(const ZolIMCXAssemblyBase_var& base) = 0;
};

template <class T>
struct TieZolIMCXAssemblyManager : ZolTie<ZolIMCXAssemblyManager, T> {
  using ZolTie<ZolIMCXAssemblyManager, T>::ZolTie;
  HRESULT Remove(const ZolIMCXAssemblyBase_var& base) override { return this->Target()->Remove(base); }
};
