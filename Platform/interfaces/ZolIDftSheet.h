#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftSheet);

/** Whether a sheet shows its print area. */
class ZolIDftSheet : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftSheet);

public:
  virtual HRESULT SetPrintAreaState(int on) = 0;
  virtual int GetPrintAreaState() = 0;
};

template <class T>
struct TieZolIDftSheet : ZolTie<ZolIDftSheet, T> {
  using ZolTie<ZolIDftSheet, T>::ZolTie;
  HRESULT SetPrintAreaState(int on) override { return this->Target()->SetPrintAreaState(on); }
  int GetPrintAreaState() override { return this->Target()->GetPrintAreaState(); }
};
