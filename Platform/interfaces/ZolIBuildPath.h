#pragma once
#include "ZolBaseUnknown.h"

class ZolPathElement;
ZOL_FORWARD(ZolIBuildPath);

/** Objects that find their place below a given path. */
class ZolIBuildPath : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIBuildPath);

public:
  /** A new path from the root of `contextPath` down to the object, without what `contextPath` holds below their common
   * ancestor. E_FAIL and null when the object lies under no element of it. */
  virtual HRESULT ExtractPathElement(ZolPathElement* contextPath, ZolPathElement** path) = 0;
};

template <class T>
struct TieZolIBuildPath : ZolTie<ZolIBuildPath, T> {
  using ZolTie<ZolIBuildPath, T>::ZolTie;
  HRESULT ExtractPathElement(ZolPathElement* contextPath, ZolPathElement** path) override
  {
    return this->Target()->ExtractPathElement(contextPath, path);
  }
};
