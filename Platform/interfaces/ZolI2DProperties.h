#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI2DProperties);

/** What a sketch element is for. */
class ZolI2DProperties : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DProperties);

public:
  enum Mode : int { Standard = 0, NotPrinted = 2 };
  virtual int GetMode() = 0;
  virtual HRESULT SetMode(int mode) = 0;
};

template <class T>
struct TieZolI2DProperties : ZolTie<ZolI2DProperties, T> {
  using ZolTie<ZolI2DProperties, T>::ZolTie;
  int GetMode() override { return this->Target()->GetMode(); }
  HRESULT SetMode(int mode) override { return this->Target()->SetMode(mode); }
};
