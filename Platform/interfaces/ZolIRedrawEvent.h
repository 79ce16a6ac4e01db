#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIRedrawEvent);

/** An object that can be asked to be drawn anew. */
class ZolIRedrawEvent : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIRedrawEvent);

public:
  virtual HRESULT Redraw() = 0;
};

template <class T>
struct TieZolIRedrawEvent : ZolTie<ZolIRedrawEvent, T> {
  using ZolTie<ZolIRedrawEvent, T>::ZolTie;
  HRESULT Redraw() override { return this->Target()->Redraw(); }
};
