#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIMfGeom);

/** A cell of a solid with geometry behind it. */
class ZolIMfGeom : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMfGeom);

public:
  /** Of a face its surface, as a new reference; null when it is gone. */
  virtual ZolBaseUnknown* GetGeometry() = 0;
};

template <class T>
struct TieZolIMfGeom : ZolTie<ZolIMfGeom, T> {
  using ZolTie<ZolIMfGeom, T>::ZolTie;
  ZolBaseUnknown* GetGeometry() override { return this->Target()->GetGeometry(); }
};
