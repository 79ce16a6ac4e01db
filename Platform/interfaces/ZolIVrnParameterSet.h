/*
 * Adds no methods of its own, so an object answers only by having the interface.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIVrnParameterSet);

/** Marks a set of parameters. */
class ZolIVrnParameterSet : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIVrnParameterSet);
};

template <class T>
struct TieZolIVrnParameterSet : ZolTie<ZolIVrnParameterSet, T> {
  using ZolTie<ZolIVrnParameterSet, T>::ZolTie;
};
