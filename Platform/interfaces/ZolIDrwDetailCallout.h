#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwDetailCallout);

/** The callout of a detail view. */
class ZolIDrwDetailCallout : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDetailCallout);

public:
  /** What it calls out; offers ZolIDetail. */
  virtual HRESULT GetDetail(ZolBaseUnknown_var& detail) = 0;
};

template <class T>
struct TieZolIDrwDetailCallout : ZolTie<ZolIDrwDetailCallout, T> {
  using ZolTie<ZolIDrwDetailCallout, T>::ZolTie;
  HRESULT GetDetail(ZolBaseUnknown_var& detail) override { return this->Target()->GetDetail(detail); }
};
