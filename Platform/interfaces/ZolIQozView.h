#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIQozView);

/** Marks views and details: the element type of view agents, and where a path to a view ends. */
class ZolIQozView : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQozView);
};

template <class T>
struct TieZolIQozView : ZolTie<ZolIQozView, T> {
  using ZolTie<ZolIQozView, T>::ZolTie;
};
