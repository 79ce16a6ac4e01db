#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIDrwDimSystem);

/** A system of dimensions, father of its dimensions. */
class ZolIDrwDimSystem : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwDimSystem);

public:
  /** In order; E_FAIL once the system is empty and can be deleted. */
  virtual HRESULT GetDimensions(ZolListValZolBaseUnknown_var& dimensions) = 0;
  /** 1 chained, 2 stacked on one extension line, 3 cumulated, 4 stacked, nested. */
  virtual int GetSystemType() = 0;
  /** Takes the dimension from its view; `out` carries a reference. */
  virtual HRESULT AddDimension(const ZolIDrwDimDimension_var& dimension, ZolBaseUnknown** out, int reserved1,
                               int reserved2, int reserved3) = 0;
  /** Back to the view; its line stays where it is. */
  virtual HRESULT RemoveDimension(const ZolIDrwDimDimension_var& dimension) = 0;
  virtual HRESULT AlignValues() = 0;
  /** The dimension that stands for the system when its elements are edited one by one. */
  virtual HRESULT GetOneDimension(ZolBaseUnknown_var& dimension) = 0;
};

template <class T>
struct TieZolIDrwDimSystem : ZolTie<ZolIDrwDimSystem, T> {
  using ZolTie<ZolIDrwDimSystem, T>::ZolTie;
  HRESULT GetDimensions(ZolListValZolBaseUnknown_var& dimensions) override
  {
    return this->Target()->GetDimensions(dimensions);
  }
  int GetSystemType() override { return this->Target()->GetSystemType(); }
  HRESULT AddDimension(const ZolIDrwDimDimension_var& dimension, ZolBaseUnknown** out, int reserved1,
                       int reserved2, int reserved3) override
  {
    return this->Target()->AddDimension(dimension, out, reserved1, reserved2, reserved3);
  }
  HRESULT RemoveDimension(const ZolIDrwDimDimension_var& dimension) override
  {
    return this->Target()->RemoveDimension(dimension);
  }
  HRESULT AlignValues() override { return this->Target()->AlignValues(); }
  HRESULT GetOneDimension(ZolBaseUnknown_var& dimension) override
  {
    return this->Target()->GetOneDimension(dimension);
  }
};
