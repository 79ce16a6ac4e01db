#pragma once
#include "ZolBaseUnknown.h"

ZOL_FORWARD(ZolIDrwConnector);

/** What ties an annotation to 3D geometry: the 3D object, and the generated items that show it in the view. */
class ZolIDrwConnector : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwConnector);

public:
  /** Fails when the 3D object is gone. */
  virtual HRESULT GetGeometry(ZolBaseUnknown_var& geometry) = 0;
};

template <class T>
struct TieZolIDrwConnector : ZolTie<ZolIDrwConnector, T> {
  using ZolTie<ZolIDrwConnector, T>::ZolTie;
  HRESULT GetGeometry(ZolBaseUnknown_var& geometry) override { return this->Target()->GetGeometry(geometry); }
};
