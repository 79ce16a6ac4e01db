#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIWkvSheet);

/** Marks the sheets of 2D layouts. */
class ZolIWkvSheet : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIWkvSheet);
};

template <class T>
struct TieZolIWkvSheet : ZolTie<ZolIWkvSheet, T> {
  using ZolTie<ZolIWkvSheet, T>::ZolTie;
};
