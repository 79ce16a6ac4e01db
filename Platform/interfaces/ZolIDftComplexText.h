#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftComplexText);

/** Marks a plain text, in contrast to balloons and datums. */
class ZolIDftComplexText : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftComplexText);
};

template <class T>
struct TieZolIDftComplexText : ZolTie<ZolIDftComplexText, T> {
  using ZolTie<ZolIDftComplexText, T>::ZolTie;
};
