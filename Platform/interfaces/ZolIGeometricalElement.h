#pragma once
#include "ZolBaseUnknown.h"

class ZolBody;
ZOL_FORWARD(ZolIGeometricalElement);

/** A feature of a part that has a shape. */
class ZolIGeometricalElement : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIGeometricalElement);

public:
  /** A new reference; null when it has not been computed. */
  virtual ZolBody* GetResult() = 0;
};

template <class T>
struct TieZolIGeometricalElement : ZolTie<ZolIGeometricalElement, T> {
  using ZolTie<ZolIGeometricalElement, T>::ZolTie;
  ZolBody* GetResult() override { return this->Target()->GetResult(); }
};
