#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIViewNameOwner);

/** A view that is named by what it shows. */
class ZolIViewNameOwner : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIViewNameOwner);

public:
  /** Where the names come from. */
  enum NamingMode : int { FromCatalog = 1, FromStandard = 2 };
  virtual int GetNamingMode() = 0;
};

template <class T>
struct TieZolIViewNameOwner : ZolTie<ZolIViewNameOwner, T> {
  using ZolTie<ZolIViewNameOwner, T>::ZolTie;
  int GetNamingMode() override { return this->Target()->GetNamingMode(); }
};
