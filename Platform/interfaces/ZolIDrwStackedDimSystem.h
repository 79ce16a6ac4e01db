#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwStackedDimSystem);

/** A system whose dimensions lie one above the other. */
class ZolIDrwStackedDimSystem : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwStackedDimSystem);

public:
  /** 1: it lines itself up and moves as a whole; 0: its dimensions move alone. */
  virtual HRESULT GetStackMode(int& mode) = 0;
  virtual HRESULT SetStackMode(int mode) = 0;
};

template <class T>
struct TieZolIDrwStackedDimSystem : ZolTie<ZolIDrwStackedDimSystem, T> {
  using ZolTie<ZolIDrwStackedDimSystem, T>::ZolTie;
  HRESULT GetStackMode(int& mode) override { return this->Target()->GetStackMode(mode); }
  HRESULT SetStackMode(int mode) override { return this->Target()->SetStackMode(mode); }
};
