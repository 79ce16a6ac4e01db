#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftLinkableObject);

/** Marks an object that drafting links may designate. */
class ZolIDftLinkableObject : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftLinkableObject);
};

template <class T>
struct TieZolIDftLinkableObject : ZolTie<ZolIDftLinkableObject, T> {
  using ZolTie<ZolIDftLinkableObject, T>::ZolTie;
};
