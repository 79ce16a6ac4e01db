#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDftAnnotationFactory, ZolIDrwLeader);

/** Creates tolerances, roughness and welding symbols in a view. */
class ZolIDftAnnotationFactory : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDftAnnotationFactory);

public:
  /** Kind -1: with a leader from (x1, y1) to (x2, y2); -2: without. */
  virtual HRESULT CreateGDT(int kind, double x1, double y1, double x2, double y2, ZolIDrwLeader_var& leader,
                            ZolBaseUnknown_var& gdt)
  {
    return E_NOTIMPL;
  }
  virtual HRESULT CreateRoughness(double x, double y, ZolBaseUnknown_var& rough) { return E_NOTIMPL; }
  /** Its leader's free end is (x, y); with elements it follows the first. */
  virtual HRESULT CreateWelding(double x, double y, ZolBaseUnknown_var& welding, int mode,
                                ZolBaseUnknown* first, ZolBaseUnknown* second)
  {
    return E_NOTIMPL;
  }
};

template <class T>
struct TieZolIDftAnnotationFactory : ZolTie<ZolIDftAnnotationFactory, T> {
  using ZolTie<ZolIDftAnnotationFactory, T>::ZolTie;
  HRESULT CreateGDT(int kind, double x1, double y1, double x2, double y2, ZolIDrwLeader_var& leader,
                    ZolBaseUnknown_var& gdt) override
  {
    return this->Target()->CreateGDT(kind, x1, y1, x2, y2, leader, gdt);
  }
  HRESULT CreateRoughness(double x, double y, ZolBaseUnknown_var& rough) override
  {
    return this->Target()->CreateRoughness(x, y, rough);
  }
  HRESULT CreateWelding(double x, double y, ZolBaseUnknown_var& welding, int mode, ZolBaseUnknown* first,
                        ZolBaseUnknown* second) override
  {
    return this->Target()->CreateWelding(x, y, welding, mode, first, second);
  }
};
