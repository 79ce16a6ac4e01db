#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftCoordDimension);

/** A text with a leader that shows the coordinates of a place. */
class ZolIDftCoordDimension : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftCoordDimension);

public:
  /** 1 when it shows the coordinates in space. */
  virtual int Is3D() = 0;
};

template <class T>
struct TieZolIDftCoordDimension : ZolTie<ZolIDftCoordDimension, T> {
  using ZolTie<ZolIDftCoordDimension, T>::ZolTie;
  int Is3D() override { return this->Target()->Is3D(); }
};
