/*
 * Applies one transformation to an element. The transformation class is only declared here, which
 * is enough to pass it by reference; code that builds or reads one needs its full definition.
 */
#pragma once
#include "ZolBaseUnknown.h"

class ZolMathTransformation2D;
ZOL_FORWARD(ZolIMove2D);

/** Leaders and arrows, moved as a whole. */
class ZolIMove2D : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMove2D);

public:
  /** In view coordinates. */
  virtual HRESULT Move(const ZolMathTransformation2D& transformation) = 0;
};

template <class T>
struct TieZolIMove2D : ZolTie<ZolIMove2D, T> {
  using ZolTie<ZolIMove2D, T>::ZolTie;
  HRESULT Move(const ZolMathTransformation2D& transformation) override
  {
    return this->Target()->Move(transformation);
  }
};
