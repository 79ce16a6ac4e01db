#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolI2DDetail);

/** Marks a detail: a view whose content is shown by dittos in other views. */
class ZolI2DDetail : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolI2DDetail);
};

template <class T>
struct TieZolI2DDetail : ZolTie<ZolI2DDetail, T> {
  using ZolTie<ZolI2DDetail, T>::ZolTie;
};
