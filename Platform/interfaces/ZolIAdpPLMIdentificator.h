#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIAdpPLMIdentificator);

/** Identifies a component; compared with IsEqual. */
class ZolIAdpPLMIdentificator : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAdpPLMIdentificator);
};

template <class T>
struct TieZolIAdpPLMIdentificator : ZolTie<ZolIAdpPLMIdentificator, T> {
  using ZolTie<ZolIAdpPLMIdentificator, T>::ZolTie;
};
