#pragma once
#include <array>

#include "Zol2DReps.h"
#include "ZolGraphicPrimitive.h"

/** A band around a rectangle, as wide in screen millimetres or in model units as it is told. */
class ZolQel2DFramedRectangleGP : public ZolDynamicGP {
public:
  /** Three corners in counter-clockwise order, as x and y by turns; the fourth follows from them. */
  ZolQel2DFramedRectangleGP(const float* corners, float width, unsigned char modelUnits, int fillMode);
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) override;
  void GetBoundingElement(Zol2DBoundingBox& box) override;

  typedef std::array<ZolMathPoint2D, 4> Corners;

private:
  Corners GetOuterCorners(double width) const;

  std::optional<Corners> _corners;  // none when they make no rectangle
  float _width;
  unsigned char _modelUnits;
  int _fillMode;
};

/** A frame, and with `outline` also the rectangle itself. */
class ZolQel2DFramedRectangleRep : public Zol2DCustomRep {
  ZOL_CLASS(ZolQel2DFramedRectangleRep);

public:
  /** Corners as above. */
  ZolQel2DFramedRectangleRep(const float* corners, float width, unsigned char modelUnits,
                             const ZolGraphicAttributeSet& frameAttributes, unsigned char outline,
                             unsigned char reserved, const ZolGraphicAttributeSet& outlineAttributes);
};
