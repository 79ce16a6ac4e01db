#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(PLMIRepresentationLoadMode);

/** How much of a representation is loaded: 1 only what is seen, 2 and 3 more of it. */
class PLMIRepresentationLoadMode : public ZolBaseUnknown {
  ZOL_INTERFACE(PLMIRepresentationLoadMode);

public:
  virtual HRESULT GetLoadMode(int& mode) = 0;
  virtual HRESULT ChangeLoadMode(int mode) = 0;
};

template <class T>
struct TiePLMIRepresentationLoadMode : ZolTie<PLMIRepresentationLoadMode, T> {
  using ZolTie<PLMIRepresentationLoadMode, T>::ZolTie;
  HRESULT GetLoadMode(int& mode) override { return this->Target()->GetLoadMode(mode); }
  HRESULT ChangeLoadMode(int mode) override { return this->Target()->ChangeLoadMode(mode); }
};
