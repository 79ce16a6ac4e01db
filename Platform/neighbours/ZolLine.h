#pragma once
#include "ZolBaseUnknown.h"

class ZolMathVector;

/** A straight line of a part. */
class ZolLine : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolLine);

public:
  virtual void GetDirection(ZolMathVector& direction) = 0;
};

template <class T>
struct TieZolLine : ZolTie<ZolLine, T> {
  using ZolTie<ZolLine, T>::ZolTie;
  void GetDirection(ZolMathVector& direction) override { this->Target()->GetDirection(direction); }
};
