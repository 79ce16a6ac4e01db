#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwFactory, ZolIDrwPattern);

/** Offered by the container of a view: its drawing. */
class ZolIDrwFactory : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwFactory);

public:
  /** Kinds: DrwPatternDescription. The pattern belongs to nothing until an area takes it. */
  virtual HRESULT CreatePattern(int kind, ZolIDrwPattern_var& pattern) = 0;
};
