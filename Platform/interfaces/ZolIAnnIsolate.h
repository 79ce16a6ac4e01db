#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIAnnIsolate);

/** Cuts an annotation from what its texts show. */
class ZolIAnnIsolate : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIAnnIsolate);

public:
  /** Mode 2 turns the parameter links of its texts into plain text. */
  virtual HRESULT Isolate(int mode) { return E_NOTIMPL; }
};

template <class T>
struct TieZolIAnnIsolate : ZolTie<ZolIAnnIsolate, T> {
  using ZolTie<ZolIAnnIsolate, T>::ZolTie;
  HRESULT Isolate(int mode) override { return this->Target()->Isolate(mode); }
};
