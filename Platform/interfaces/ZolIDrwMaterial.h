#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwMaterial);

/** What a material looks like on drawings. */
class ZolIDrwMaterial : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwMaterial);

public:
  /** The pattern of cut faces, null without one. */
  virtual HRESULT GetPattern(ZolBaseUnknown_var& pattern) = 0;
};

template <class T>
struct TieZolIDrwMaterial : ZolTie<ZolIDrwMaterial, T> {
  using ZolTie<ZolIDrwMaterial, T>::ZolTie;
  HRESULT GetPattern(ZolBaseUnknown_var& pattern) override { return this->Target()->GetPattern(pattern); }
};
