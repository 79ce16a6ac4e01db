/*
 * Pairs a primitive that holds a triangle's geometry and draws it for a given viewpoint and
 * viewport with a 2D representation built from the same values plus graphic attributes.
 */
#pragma once
#include "Zol2DReps.h"
#include "ZolGraphicPrimitive.h"

/** A triangle at a point plus two offsets, which points along the second one. */
class ZolQelFlipHandleGP : public ZolDynamicGP {
  ZOL_CLASS(ZolQelFlipHandleGP);

public:
  ZolQelFlipHandleGP(const ZolMathPoint2Df& point, const ZolMathVector2Df& first,
                     const ZolMathVector2Df& second, float size, unsigned char modelUnits)
      : _point(point), _first(first), _second(second), _size(size), _modelUnits(modelUnits)
  {}
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) override;

private:
  /* Held by value, so the caller's point and vectors need not outlive the constructor. */
  ZolMathPoint2Df _point;
  /* With point (10, 0), first (5, 0) and second (0, 2), the triangle sits at (15, 2) and points
     along +y; a zero second offset would give no direction. */
  ZolMathVector2Df _first, _second;
  float _size;
  unsigned char _modelUnits;
};

class ZolQelFlipHandleRep : public Zol2DCustomRep {
  ZOL_CLASS(ZolQelFlipHandleRep);

public:
  ZolQelFlipHandleRep(const ZolMathPoint2Df& point, const ZolMathVector2Df& first,
                      const ZolMathVector2Df& second, float size, const ZolGraphicAttributeSet& attributes,
                      unsigned char modelUnits);
};
