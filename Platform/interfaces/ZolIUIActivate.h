#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIUIActivate);

/** Marks the object that can be UI-active: the drawing, a sheet, or the 3D part on a path. */
class ZolIUIActivate : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIUIActivate);
};

template <class T>
struct TieZolIUIActivate : ZolTie<ZolIUIActivate, T> {
  using ZolTie<ZolIUIActivate, T>::ZolTie;
};
