#pragma once
#include "ZolQelHandleReps.h"

/** An arrow with two heads, a little below the origin, that keeps within bounds of its size. */
class ZolDrwDoubleArrowGP : public ZolQelHandleGP {
  ZOL_CLASS(ZolDrwDoubleArrowGP);

public:
  /** The length, from tip to tip, is always in model units. */
  ZolDrwDoubleArrowGP(double size, unsigned char modelUnits, double length,
                      const ZolQelHdlVisibilityLimits& limits)
      : ZolQelHandleGP(limits), _size(size), _length(length), _modelUnits(modelUnits)
  {}

  void SetLength(double length) { _length = length; }
  unsigned char IsInModelUnits() const { return _modelUnits; }
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) override;
  void GetBoundingElement(Zol2DBoundingBox& box) override;

private:
  double _size, _length;
  unsigned char _modelUnits;
};

class ZolDrwDoubleArrowRep : public ZolQelHandleCustomRep {
  ZOL_CLASS(ZolDrwDoubleArrowRep);

public:
  ZolDrwDoubleArrowRep(double size, unsigned char modelUnits, double length,
                       const ZolQelHdlVisibilityLimits& limits);
  void SetLength(double length);

private:
  void Bound(ZolDrwDoubleArrowGP& arrow);
};
