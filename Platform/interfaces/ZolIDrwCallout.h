#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwCallout);

/** The callout of a generated view, father of its texts. */
class ZolIDrwCallout : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwCallout);

public:
  /** The profile offers ZolISection or ZolIProjection. */
  virtual HRESULT GetProfile(ZolBaseUnknown_var& profile) = 0;
};

template <class T>
struct TieZolIDrwCallout : ZolTie<ZolIDrwCallout, T> {
  using ZolTie<ZolIDrwCallout, T>::ZolTie;
  HRESULT GetProfile(ZolBaseUnknown_var& profile) override { return this->Target()->GetProfile(profile); }
};
