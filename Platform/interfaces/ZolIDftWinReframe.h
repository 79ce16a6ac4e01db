#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftWinReframe);

/** A window that can be turned to a part of what it shows. */
class ZolIDftWinReframe : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftWinReframe);

public:
  /** On the sheet. */
  virtual HRESULT Reframe(double xMin, double xMax, double yMin, double yMax, int flag) = 0;
};

template <class T>
struct TieZolIDftWinReframe : ZolTie<ZolIDftWinReframe, T> {
  using ZolTie<ZolIDftWinReframe, T>::ZolTie;
  HRESULT Reframe(double xMin, double xMax, double yMin, double yMax, int flag) override
  {
    return this->Target()->Reframe(xMin, xMax, yMin, yMax, flag);
  }
};
