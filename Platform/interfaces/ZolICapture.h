#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolICapture);

/** Stands for the element on which something is laid out. */
class ZolICapture : public ZolBaseUnknown {
  ZOL_INTERFACE_ID(ZolICapture, 0xC0074552099B11D6, 0xBE990003479EC69D);

public:
  /** Null when it has none. */
  virtual HRESULT GetReference(ZolBaseUnknown_var& reference) = 0;
};

template <class T>
struct TieZolICapture : ZolTie<ZolICapture, T> {
  using ZolTie<ZolICapture, T>::ZolTie;
  HRESULT GetReference(ZolBaseUnknown_var& reference) override
  {
    return this->Target()->GetReference(reference);
  }
};
