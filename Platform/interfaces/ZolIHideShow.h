#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIHideShow);

/** Which objects an editor displays: those that are shown, or in their place the hidden ones. */
class ZolIHideShow : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIHideShow);

public:
  /** 1 for the shown ones, 0 for the hidden ones. */
  virtual int GetHideShowState() = 0;
  virtual void SetHideShowState(int state) = 0;
};

template <class T>
struct TieZolIHideShow : ZolTie<ZolIHideShow, T> {
  using ZolTie<ZolIHideShow, T>::ZolTie;
  int GetHideShowState() override { return this->Target()->GetHideShowState(); }
  void SetHideShowState(int state) override { this->Target()->SetHideShowState(state); }
};
