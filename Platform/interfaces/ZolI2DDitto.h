#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI2DDitto);

/** An instance of a detail in a view. */
class ZolI2DDitto : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DDitto);

public:
  /** (t[0], t[1]) and (t[2], t[3]) are the images of the detail's axes, (t[4], t[5]) its origin in the view. */
  virtual HRESULT GetTransformation(double t[6]) = 0;
  virtual HRESULT SetTransformation(const double t[6]) = 0;
  virtual HRESULT GetDetail(const IID& iid, void** detail) = 0;
};

template <class T>
struct TieZolI2DDitto : ZolTie<ZolI2DDitto, T> {
  using ZolTie<ZolI2DDitto, T>::ZolTie;
  HRESULT GetTransformation(double t[6]) override { return this->Target()->GetTransformation(t); }
  HRESULT SetTransformation(const double t[6]) override { return this->Target()->SetTransformation(t); }
  HRESULT GetDetail(const IID& iid, void** detail) override { return this->Target()->GetDetail(iid, detail); }
};
