#pragma once
#include "ZolList.h"
#include "ZolPartFeatures.h"
#include "ZolString.h"

ZOL_FORWARD(ZolIMf3DAxisSystemManager, ZolInit);

/** A document's container, which leads to its root container of a type. */
class ZolInit : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolInit);

public:
  /** With a reference for the caller; null without one of this type. */
  virtual ZolBaseUnknown* GetRootContainer(const ZolString& type) = 0;
};

template <class T>
struct TieZolInit : ZolTie<ZolInit, T> {
  using ZolTie<ZolInit, T>::ZolTie;
  ZolBaseUnknown* GetRootContainer(const ZolString& type) override
  {
    return this->Target()->GetRootContainer(type);
  }
};

/** Marks the root container of a part. */
ZOL_MARKER_INTERFACE(ZolIPrtContainer);

/** The axis systems of a part, asked of its root container. */
class ZolIMf3DAxisSystemManager : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMf3DAxisSystemManager);

public:
  /** Appends them in the order of the part's tree. */
  virtual HRESULT ListAxisSystems(ZolListValZolIMf3DAxisSystem_var& axisSystems) = 0;
};

template <class T>
struct TieZolIMf3DAxisSystemManager : ZolTie<ZolIMf3DAxisSystemManager, T> {
  using ZolTie<ZolIMf3DAxisSystemManager, T>::ZolTie;
  HRESULT ListAxisSystems(ZolListValZolIMf3DAxisSystem_var& axisSystems) override
  {
    return this->Target()->ListAxisSystems(axisSystems);
  }
};
