/*
 * Reports one flag of a dimension system, through a tie that forwards to the target.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwDimSystemPro);

/** Tells whether a system makes its funnels itself. */
class ZolIDrwDimSystemPro : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimSystemPro);

public:
  /* The answer is in `on`; the HRESULT only reports the call. */
  virtual HRESULT HasAutoFunnel(int& on) = 0;
};

template <class T>
struct TieZolIDrwDimSystemPro : ZolTie<ZolIDrwDimSystemPro, T> {
  using ZolTie<ZolIDrwDimSystemPro, T>::ZolTie;
  HRESULT HasAutoFunnel(int& on) override { return this->Target()->HasAutoFunnel(on); }
};
