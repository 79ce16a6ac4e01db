#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIAnnWeldAnnotable);

/** Marks an object that a welding symbol can be attached to. */
class ZolIAnnWeldAnnotable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnWeldAnnotable);
};

template <class T>
struct TieZolIAnnWeldAnnotable : ZolTie<ZolIAnnWeldAnnotable, T> {
  using ZolTie<ZolIAnnWeldAnnotable, T>::ZolTie;
};
