#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftElementInSystem);

/** Leads from a dimension to its system. */
class ZolIDftElementInSystem : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftElementInSystem);

public:
  /** E_FAIL for a dimension that stands alone. */
  virtual HRESULT GetSystem(ZolBaseUnknown_var& system) = 0;
};

template <class T>
struct TieZolIDftElementInSystem : ZolTie<ZolIDftElementInSystem, T> {
  using ZolTie<ZolIDftElementInSystem, T>::ZolTie;
  HRESULT GetSystem(ZolBaseUnknown_var& system) override { return this->Target()->GetSystem(system); }
};
