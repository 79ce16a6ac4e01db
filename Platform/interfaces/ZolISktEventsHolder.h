#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolISktEventsHolder);

/** Brackets a change of an element that consists of several: others wait until it is whole. */
class ZolISktEventsHolder : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolISktEventsHolder);

public:
  virtual HRESULT HoldEvents() = 0;
  /** E_FAIL without a hold. */
  virtual HRESULT ReleaseEvents() = 0;
};

template <class T>
struct TieZolISktEventsHolder : ZolTie<ZolISktEventsHolder, T> {
  using ZolTie<ZolISktEventsHolder, T>::ZolTie;
  HRESULT HoldEvents() override { return this->Target()->HoldEvents(); }
  HRESULT ReleaseEvents() override { return this->Target()->ReleaseEvents(); }
};
