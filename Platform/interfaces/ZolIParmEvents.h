#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIParmEvents);

/** Names of the events that a parameter dispatches on its callback manager. */
class ZolIParmEvents : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIParmEvents);

public:
  virtual const char* GetValueChanged() = 0;
  virtual const char* GetOtherChanged() = 0;
};

template <class T>
struct TieZolIParmEvents : ZolTie<ZolIParmEvents, T> {
  using ZolTie<ZolIParmEvents, T>::ZolTie;
  const char* GetValueChanged() override { return this->Target()->GetValueChanged(); }
  const char* GetOtherChanged() override { return this->Target()->GetOtherChanged(); }
};
