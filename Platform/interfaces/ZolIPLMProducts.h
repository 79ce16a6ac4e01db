/*
 * Adds no methods of its own: the information lies in whether an object has this interface.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIPLMProducts);

/** Marks references that are products. */
class ZolIPLMProducts : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPLMProducts);
};

template <class T>
struct TieZolIPLMProducts : ZolTie<ZolIPLMProducts, T> {
  using ZolTie<ZolIPLMProducts, T>::ZolTie;
};
