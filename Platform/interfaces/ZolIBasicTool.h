#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIBasicTool);

/** Marks a solid body of a part. */
class ZolIBasicTool : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIBasicTool);
};

template <class T>
struct TieZolIBasicTool : ZolTie<ZolIBasicTool, T> {
  using ZolTie<ZolIBasicTool, T>::ZolTie;
};
