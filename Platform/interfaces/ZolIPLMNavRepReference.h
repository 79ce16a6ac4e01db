#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIPLMNavRepReference);

/** Marks a representation by itself: a part, a drawing. */
class ZolIPLMNavRepReference : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPLMNavRepReference);
};

template <class T>
struct TieZolIPLMNavRepReference : ZolTie<ZolIPLMNavRepReference, T> {
  using ZolTie<ZolIPLMNavRepReference, T>::ZolTie;
};
