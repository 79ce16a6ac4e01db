#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIMmiGeometricalSet);

/** Marks a set of geometry of a part. */
class ZolIMmiGeometricalSet : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMmiGeometricalSet);
};

template <class T>
struct TieZolIMmiGeometricalSet : ZolTie<ZolIMmiGeometricalSet, T> {
  using ZolTie<ZolIMmiGeometricalSet, T>::ZolTie;
};
