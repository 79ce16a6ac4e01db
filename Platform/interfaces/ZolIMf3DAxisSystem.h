#pragma once
#include "ZolPartFeatures.h"

class ZolMathAxis;
ZOL_FORWARD(ZolIMf3DAxisSystem);

/** An axis system of a part, in the part's coordinates. */
class ZolIMf3DAxisSystem : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMf3DAxisSystem);

public:
  virtual HRESULT GetAxis(ZolMathAxis& axis) = 0;
};

template <class T>
struct TieZolIMf3DAxisSystem : ZolTie<ZolIMf3DAxisSystem, T> {
  using ZolTie<ZolIMf3DAxisSystem, T>::ZolTie;
  HRESULT GetAxis(ZolMathAxis& axis) override { return this->Target()->GetAxis(axis); }
};

/** Marks an axis system that can be measured, also in a part of which only the picture is loaded. */
ZOL_MARKER_INTERFACE(ZolIMeasurableAxisSystem);
