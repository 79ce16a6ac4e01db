#pragma once
#include "ZolMath2D.h"
#include "ZolQelHandleReps.h"

/** The disc of a rotate handle, at an offset from the rotation centre, or the arm that leads to it. */
class ZolQel2DRotateHandleGP : public ZolQelHandleGP {
public:
  ZolQel2DRotateHandleGP(const ZolMathPoint2Df& centre, const ZolMathVector2Df& offset, float radius,
                         unsigned char modelUnits, const ZolQelHdlVisibilityLimits& limits, unsigned char arm)
      : ZolQelHandleGP(limits),
        _centre(centre),
        _offset(offset),
        _radius(std::fabs(radius)),
        _modelUnits(modelUnits),
        _arm(arm)
  {}
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) override;

private:
  void DrawArm(ZolRender& render, const ZolMathVector2D& offset, double radius) const;

  ZolMathPoint2Df _centre;
  ZolMathVector2Df _offset;
  float _radius;
  unsigned char _modelUnits, _arm;
};

/** A disc on an arm. */
class ZolQel2DRotateHandleRep : public ZolQelHandleCustomRep {
  ZOL_CLASS(ZolQel2DRotateHandleRep);

public:
  ZolQel2DRotateHandleRep(const ZolMathPoint2Df& centre, const ZolMathVector2Df& offset, float radius,
                          unsigned char modelUnits, const ZolQelHdlVisibilityLimits& limits);
};

/** A picture on a translucent stem. It stands on the origin and points up. */
class ZolQel2DRotateHandleVectorRep : public Zol2DBagRep {
  ZOL_CLASS(ZolQel2DRotateHandleVectorRep);

public:
  ZolQel2DRotateHandleVectorRep(float size, unsigned char zoomable);
};
