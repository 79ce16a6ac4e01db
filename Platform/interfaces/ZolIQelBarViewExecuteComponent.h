#pragma once
#include "ZolBaseUnknown.h"
#include "ZolString.h"

ZOL_FORWARD(ZolIQelBarViewExecuteComponent);

/** Who carries out the items of a bar. */
class ZolIQelBarViewExecuteComponent : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelBarViewExecuteComponent);

public:
  virtual void Execute(const ZolString& itemName) = 0;
};

template <class T>
struct TieZolIQelBarViewExecuteComponent : ZolTie<ZolIQelBarViewExecuteComponent, T> {
  using ZolTie<ZolIQelBarViewExecuteComponent, T>::ZolTie;
  void Execute(const ZolString& itemName) override { this->Target()->Execute(itemName); }
};
