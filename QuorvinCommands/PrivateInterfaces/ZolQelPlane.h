#pragma once
#include "ZolIQelPlane.h"
#include "ZolMath3D.h"

/** Hands a plane over where an element is expected. */
class ZolQelPlane : public ZolIQelPlane {
  ZOL_CLASS(ZolQelPlane);

public:
  ZolQelPlane() = default;
  explicit ZolQelPlane(const ZolMathPlane& plane) : _plane(plane) {}

  HRESULT GetMathPlane(ZolMathPlane& plane) override;
  HRESULT SetMathPlane(const ZolMathPlane& plane);
  /** A new plane, which the caller frees. */
  HRESULT GetAssociated3DPlane(ZolMathPlane*& plane);

private:
  ZolMathPlane _plane;
};
