#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIParmSelector, ZolIVrnParm);

/** An object that stands for one parameter. */
class ZolIParmSelector : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIParmSelector);

public:
  /** May be null. */
  virtual ZolIVrnParm_var GetParameter() = 0;
};

template <class T>
struct TieZolIParmSelector : ZolTie<ZolIParmSelector, T> {
  using ZolTie<ZolIParmSelector, T>::ZolTie;
  ZolIVrnParm_var GetParameter() override { return this->Target()->GetParameter(); }
};
