#pragma once
#include "ZolBaseUnknown.h"

class ZolPathElement;
ZOL_FORWARD(ZolIQozBuildPathFromView);

/** Elements that complete a path to their view down to themselves. */
class ZolIQozBuildPathFromView : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIQozBuildPathFromView);

public:
  /** Inserts what holds the element, such as a system or label. E_FAIL leaves the path as it is. */
  virtual HRESULT BuildPathFromView(ZolPathElement* path) = 0;
};

template <class T>
struct TieZolIQozBuildPathFromView : ZolTie<ZolIQozBuildPathFromView, T> {
  using ZolTie<ZolIQozBuildPathFromView, T>::ZolTie;
  HRESULT BuildPathFromView(ZolPathElement* path) override { return this->Target()->BuildPathFromView(path); }
};
