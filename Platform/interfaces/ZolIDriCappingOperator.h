#pragma once
#include "ZolBaseUnknown.h"

class ZolDriCappingParameters;
class ZolRep;
ZOL_FORWARD(ZolIDriCappingOperator);

/** Closes solids where planes cut them. */
class ZolIDriCappingOperator : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDriCappingOperator);

public:
  virtual HRESULT SetParameters(const ZolDriCappingParameters* parameters) = 0;
  /** A new rep of the cut faces, which is the caller's; null when nothing is cut. */
  virtual HRESULT ComputeCapping(ZolRep** capping) = 0;
};
