#pragma once
#include "ZolDrwHandleAnchor.h"
#include "ZolMath2D.h"
#include "ZolQelHandleReps.h"

/** A black bracket at a corner of a box, or a bar at the middle of a side, that reaches into the box. */
class ZolQelCropGP : public ZolQelHandleGP {
  ZOL_CLASS(ZolQelCropGP);

public:
  ZolQelCropGP(const ZolMathPoint2D& point, float size, unsigned char modelUnits, int anchor,
               const ZolQelHdlVisibilityLimits& limits)
      : ZolQelHandleGP(limits), _point(point), _size(size), _modelUnits(modelUnits), _anchor(anchor)
  {}
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) override;

private:
  ZolMathPoint2D _point;
  float _size;
  unsigned char _modelUnits;
  int _anchor;
};

class ZolQelCropRep : public ZolQelHandleCustomRep {
  ZOL_CLASS(ZolQelCropRep);

public:
  ZolQelCropRep(const ZolMathPoint2D& point, float size, unsigned char modelUnits, ZolDrwHandleAnchor anchor,
                const ZolGraphicAttributeSet& attributes, const ZolQelHdlVisibilityLimits& limits);
};
