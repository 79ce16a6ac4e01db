#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIParmAsStored);

/** The number behind a parameter, in millimetres and degrees. */
class ZolIParmAsStored : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIParmAsStored);

public:
  virtual double GetStoredValue() = 0;
  /** E_FAIL outside the bounds, or when it is frozen. */
  virtual HRESULT SetStoredValue(double value) = 0;
};

template <class T>
struct TieZolIParmAsStored : ZolTie<ZolIParmAsStored, T> {
  using ZolTie<ZolIParmAsStored, T>::ZolTie;
  double GetStoredValue() override { return this->Target()->GetStoredValue(); }
  HRESULT SetStoredValue(double value) override { return this->Target()->SetStoredValue(value); }
};
