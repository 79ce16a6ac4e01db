#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(MorvaneDrawingText);

/** A text in the automation interfaces. */
class MorvaneDrawingText : public ZolBaseUnknown {
  ZOL_INTERFACE(MorvaneDrawingText);

public:
  virtual HRESULT MakeModifiable() = 0;
};

template <class T>
struct TieMorvaneDrawingText : ZolTie<MorvaneDrawingText, T> {
  using ZolTie<MorvaneDrawingText, T>::ZolTie;
  HRESULT MakeModifiable() override { return this->Target()->MakeModifiable(); }
};
