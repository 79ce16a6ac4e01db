#pragma once
#include "Zol2DReps.h"
#include "ZolGraphicPrimitive.h"

/** An arrow with two heads beside a point. It reads the anchor as rows ahead of the point, at it and behind it. */
class ZolDrwHandleMoveGP : public ZolDynamicGP {
  ZOL_CLASS(ZolDrwHandleMoveGP);

public:
  /** Two numbers each. The anchor's rows lie along the anchor vector, the direction when there is none. */
  ZolDrwHandleMoveGP(const float* point, const float* direction, float size, int modelUnits, int anchor,
                     const float* anchorVector);
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) override;
  /** As it was last drawn. */
  void GetBoundingElement(Zol2DBoundingBox& box) override;

private:
  void Place(float size);

  ZolMathPoint2D _point, _centre;
  ZolMathVector2D _direction, _anchorDirection;
  float _size, _extent;
  int _modelUnits, _anchor;
};

class ZolDrwHandleMoveRep : public Zol2DCustomRep {
  ZOL_CLASS(ZolDrwHandleMoveRep);

public:
  ZolDrwHandleMoveRep(const float* point, const float* direction, float size, int modelUnits, int anchor,
                      const float* anchorVector = nullptr);
};
