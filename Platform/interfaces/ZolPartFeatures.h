#pragma once
#include "ZolBaseUnknown.h"

/** Declares an interface that only says what an object is. */
#define ZOL_MARKER_INTERFACE(Name)     \
  ZOL_FORWARD(Name);                   \
  class Name : public ZolBaseUnknown { \
    ZOL_INTERFACE(Name);               \
  };                                   \
  template <class T>                   \
  struct Tie##Name : ZolTie<Name, T> { \
    using ZolTie<Name, T>::ZolTie;     \
  }

// Features that change the shape of a solid as a whole: what they were applied to says nothing about a cell of it.
ZOL_MARKER_INTERFACE(ZolIDraft);
ZOL_MARKER_INTERFACE(ZolIThick);
ZOL_MARKER_INTERFACE(ZolIShell);
ZOL_MARKER_INTERFACE(ZolIHWRScaling);
ZOL_MARKER_INTERFACE(ZolIHWRAffinity);
ZOL_MARKER_INTERFACE(ZolIFillet);
ZOL_MARKER_INTERFACE(ZolIChamfer);

// Cells at the rim of a surface, and of wires.
ZOL_MARKER_INTERFACE(ZolIBorderREdge);
ZOL_MARKER_INTERFACE(ZolIWireREdge);
ZOL_MARKER_INTERFACE(ZolIBorderFVertex);
ZOL_MARKER_INTERFACE(ZolIWireFVertex);
