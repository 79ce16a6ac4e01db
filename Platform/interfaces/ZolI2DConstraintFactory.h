#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI2DConstraintFactory);

/** Ties sketch elements of a view together. */
class ZolI2DConstraintFactory : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DConstraintFactory);

public:
  enum Type : int { Coincidence = 7 };
  /** The first element, a point, stays on the second one, or without one where it is. With one reference for the caller; null
   * for elements that cannot be tied. */
  virtual ZolBaseUnknown* CreateConstraint(int type, ZolBaseUnknown* first, const double point[2],
                                           ZolBaseUnknown* second) = 0;
};

template <class T>
struct TieZolI2DConstraintFactory : ZolTie<ZolI2DConstraintFactory, T> {
  using ZolTie<ZolI2DConstraintFactory, T>::ZolTie;
  ZolBaseUnknown* CreateConstraint(int type, ZolBaseUnknown* first, const double point[2],
                                   ZolBaseUnknown* second) override
  {
    return this->Target()->CreateConstraint(type, first, point, second);
  }
};
