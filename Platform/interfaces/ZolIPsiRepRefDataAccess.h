#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIPsiRepRefDataAccess);

/** A representation that leads to its data: the part or drawing. */
class ZolIPsiRepRefDataAccess : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIPsiRepRefDataAccess);

public:
  virtual HRESULT GetData(ZolBaseUnknown*& data) = 0;
};

template <class T>
struct TieZolIPsiRepRefDataAccess : ZolTie<ZolIPsiRepRefDataAccess, T> {
  using ZolTie<ZolIPsiRepRefDataAccess, T>::ZolTie;
  HRESULT GetData(ZolBaseUnknown*& data) override { return this->Target()->GetData(data); }
};
