/*
 * Leads from geometry to the cell, given through a reference to the caller's raw pointer. The tie
 * passes that same pointer on, so the wrapped object sets it directly.
 */
#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIBRepAccess, ZolIMmiGeometryAccess);

/** Geometry that leads to a cell of a solid. */
class ZolIMmiGeometryAccess : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIMmiGeometryAccess);

public:
  virtual HRESULT GetBRepAccess(ZolIBRepAccess*& cell) = 0;
};

template <class T>
struct TieZolIMmiGeometryAccess : ZolTie<ZolIMmiGeometryAccess, T> {
  using ZolTie<ZolIMmiGeometryAccess, T>::ZolTie;
  HRESULT GetBRepAccess(ZolIBRepAccess*& cell) override { return this->Target()->GetBRepAccess(cell); }
};
