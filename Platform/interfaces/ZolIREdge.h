#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIREdge, ZolIRSur);

/** An edge between two faces of a solid. */
class ZolIREdge : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIREdge);

public:
  /** On side 1 or 2. */
  virtual ZolIRSur_var GetAdjacentFace(int side) = 0;
};

template <class T>
struct TieZolIREdge : ZolTie<ZolIREdge, T> {
  using ZolTie<ZolIREdge, T>::ZolTie;
  ZolIRSur_var GetAdjacentFace(int side) override { return this->Target()->GetAdjacentFace(side); }
};
