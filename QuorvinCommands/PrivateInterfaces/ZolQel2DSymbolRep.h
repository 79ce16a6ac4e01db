#pragma once
#include "ZolMath2D.h"
#include "ZolQelHandleReps.h"

class ZolHandleDrawing;
class ZolViewer;

/** A small symbol about a point. Its size is its whole extent, in screen millimetres or in model units. */
class ZolQel2DSymbolGP : public ZolQelHandleGP {
  ZOL_CLASS(ZolQel2DSymbolGP);

public:
  /** The type is a ZolQel2DSymbolRep::Type; a triangle points along the direction. */
  ZolQel2DSymbolGP(const ZolMathPoint2Df& centre, const ZolMathVector2Df& direction, float size, int type,
                   unsigned char modelUnits, const ZolQelHdlVisibilityLimits& limits)
      : ZolQelHandleGP(limits),
        _centre(centre),
        _direction(direction),
        _size(size),
        _type(type),
        _modelUnits(modelUnits)
  {}
  void ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint, const ZolViewport* viewport) override;

private:
  /** Of the square, triangle or diamond with this half extent; none for other types. */
  std::vector<float> GetCorners(float radius) const;
  void DrawRing(ZolRender& render, ZolViewer& viewer, const ZolHandleDrawing& drawing, float radius) const;
  void DrawCross(ZolRender& render, float radius) const;

  ZolMathPoint2Df _centre;
  ZolMathVector2Df _direction;
  float _size;
  int _type;
  unsigned char _modelUnits;
};

class ZolQel2DSymbolRep : public ZolQelHandleCustomRep {
  ZOL_CLASS(ZolQel2DSymbolRep);

public:
  /** Numbers that callers pass. */
  enum Type : int { Square = 0, Triangle = 1, Diamond = 2, Ring = 3, Cross = 4 };

  /** A triangle points down. */
  ZolQel2DSymbolRep(const ZolMathPoint2Df& position, float size, Type type,
                    const ZolGraphicAttributeSet& attributes, unsigned char modelUnits,
                    const ZolQelHdlVisibilityLimits& limits);
};
