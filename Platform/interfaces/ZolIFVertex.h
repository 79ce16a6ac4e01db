#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"

ZOL_FORWARD(ZolIFVertex);

/** A vertex of a solid. */
class ZolIFVertex : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIFVertex);

public:
  /** Appends the faces around it, each with a reference for the caller. */
  virtual HRESULT GetFaces(ZolListPtrZolIBRepAccess& faces) = 0;
};

template <class T>
struct TieZolIFVertex : ZolTie<ZolIFVertex, T> {
  using ZolTie<ZolIFVertex, T>::ZolTie;
  HRESULT GetFaces(ZolListPtrZolIBRepAccess& faces) override { return this->Target()->GetFaces(faces); }
};
