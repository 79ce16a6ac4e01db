#pragma once
#include "ZolQelHandleReps.h"

/** Three dots to drag a frame by: in an L for a corner, in a column for a side. */
class ZolDrwHandleGripGP : public ZolQelHandleGP {
  ZOL_CLASS(ZolDrwHandleGripGP);

public:
  ZolDrwHandleGripGP(float size, unsigned char modelUnits, unsigned char corner)
      : ZolQelHandleGP(ZolQelHdlVisibilityLimits()), _size(size), _modelUnits(modelUnits), _corner(corner)
  {}
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) override;
  void GetBoundingElement(Zol2DBoundingBox& box) override;

private:
  float _size;
  unsigned char _modelUnits, _corner;
};

class ZolDrwHandleGripRep : public ZolQelHandleCustomRep {
  ZOL_CLASS(ZolDrwHandleGripRep);

public:
  ZolDrwHandleGripRep(float size, unsigned char modelUnits, unsigned char corner,
                      const ZolGraphicAttributeSet& attributes);
};
