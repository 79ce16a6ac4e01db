#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIWkvView);

/** Marks a view of a 2D layout. */
class ZolIWkvView : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIWkvView);
};

template <class T>
struct TieZolIWkvView : ZolTie<ZolIWkvView, T> {
  using ZolTie<ZolIWkvView, T>::ZolTie;
};
