#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIBRepAccess, ZolISpecObject);

/** A face, edge or vertex of a solid. */
class ZolIBRepAccess : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIBRepAccess);

public:
  /** The feature that made it, with a reference for the caller. */
  virtual ZolISpecObject* GetFeature() = 0;
};

template <class T>
struct TieZolIBRepAccess : ZolTie<ZolIBRepAccess, T> {
  using ZolTie<ZolIBRepAccess, T>::ZolTie;
  ZolISpecObject* GetFeature() override { return this->Target()->GetFeature(); }
};
