#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIRSur);

/** A face of a solid. */
class ZolIRSur : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIRSur);

public:
  /** Where its history begins. The nodes stay the solid's. */
  virtual HRESULT GetNodes(ZolListPtrZolBrpObject& nodes) = 0;
};

template <class T>
struct TieZolIRSur : ZolTie<ZolIRSur, T> {
  using ZolTie<ZolIRSur, T>::ZolTie;
  HRESULT GetNodes(ZolListPtrZolBrpObject& nodes) override { return this->Target()->GetNodes(nodes); }
};
