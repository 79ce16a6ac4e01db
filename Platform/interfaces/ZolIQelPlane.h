#pragma once
#include "ZolBaseUnknown.h"

class ZolMathPlane;
ZOL_FORWARD(ZolIQelPlane);

/** What has a plane in space. On a path it marks the annotation plane. */
class ZolIQelPlane : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQelPlane);

public:
  virtual HRESULT GetMathPlane(ZolMathPlane& plane) = 0;
};

template <class T>
struct TieZolIQelPlane : ZolTie<ZolIQelPlane, T> {
  using ZolTie<ZolIQelPlane, T>::ZolTie;
  HRESULT GetMathPlane(ZolMathPlane& plane) override { return this->Target()->GetMathPlane(plane); }
};
