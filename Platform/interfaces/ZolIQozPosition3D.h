#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPlane;
ZOL_FORWARD(ZolIQozPosition3D);

/** The plane in space on which a view or plane object lies. */
class ZolIQozPosition3D : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQozPosition3D);

public:
  /** A new plane, which the caller frees. */
  virtual HRESULT GetAssociated3DPlane(ZolMathPlane*& plane) = 0;
};

template <class T>
struct TieZolIQozPosition3D : ZolTie<ZolIQozPosition3D, T> {
  using ZolTie<ZolIQozPosition3D, T>::ZolTie;
  HRESULT GetAssociated3DPlane(ZolMathPlane*& plane) override
  {
    return this->Target()->GetAssociated3DPlane(plane);
  }
};
