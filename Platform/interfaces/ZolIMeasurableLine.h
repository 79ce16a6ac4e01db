#pragma once
#include "ZolBaseUnknown.h"

class ZolMathVector;
ZOL_FORWARD(ZolIMeasurableLine);

/** A line that can be measured, also in a part of which only the picture is loaded. */
class ZolIMeasurableLine : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMeasurableLine);

public:
  virtual HRESULT GetDirection(ZolMathVector& direction) = 0;
  /** 10 for a straight line. */
  virtual HRESULT GetMeasuredKind(int& kind) = 0;
};

template <class T>
struct TieZolIMeasurableLine : ZolTie<ZolIMeasurableLine, T> {
  using ZolTie<ZolIMeasurableLine, T>::ZolTie;
  HRESULT GetDirection(ZolMathVector& direction) override { return this->Target()->GetDirection(direction); }
  HRESULT GetMeasuredKind(int& kind) override { return this->Target()->GetMeasuredKind(kind); }
};
