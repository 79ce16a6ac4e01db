#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIBuild);

/** An annotation whose geometry and corners can be recomputed at once. */
class ZolIBuild : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIBuild);

public:
  virtual HRESULT Build() = 0;
};

template <class T>
struct TieZolIBuild : ZolTie<ZolIBuild, T> {
  using ZolTie<ZolIBuild, T>::ZolTie;
  HRESULT Build() override { return this->Target()->Build(); }
};
