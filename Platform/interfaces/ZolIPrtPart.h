/*
 * Declares no methods, so an object is recognised as a part by having this interface.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIPrtPart);

/** Marks a 3D part. */
class ZolIPrtPart : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPrtPart);
};

template <class T>
struct TieZolIPrtPart : ZolTie<ZolIPrtPart, T> {
  using ZolTie<ZolIPrtPart, T>::ZolTie;
};
