#pragma once
#include "ZolDrwHandleAnchor.h"
#include "ZolDrwHandleType.h"
#include "ZolQelHandleReps.h"
#include "ZolUnicodeString.h"

class ZolNotification;

/**
 * The drawing of a handle of a type. With a mode other than 0 sizes are model units and the handle zooms with the drawing,
 * else they are millimetres on the screen.
 */
class ZolDrwHandleRep : public ZolQelHandleBagRep {
  ZOL_CLASS(ZolDrwHandleRep);

public:
  /** Length and width are the extent of a rectangle along the direction, the x axis without one, and across it. */
  ZolDrwHandleRep(ZolDrwHandleType type, int mode, double size, const ZolMathPoint2D& position,
                  const ZolMathVector2D* direction, ZolDrwHandleAnchor anchor,
                  const ZolMathVector2D* anchorVector, const ZolUnicodeString& text, double length,
                  double width, const ZolQelHdlVisibilityLimits& limits);
  /** Position, direction and anchor vector as two numbers each. */
  ZolDrwHandleRep(ZolDrwHandleType type, int mode, double size, const double* position,
                  const double* direction, ZolDrwHandleAnchor anchor, const double* anchorVector,
                  const ZolUnicodeString& text, double length, double width,
                  const ZolQelHdlVisibilityLimits& limits);
  /** For the types that need neither mode nor size. */
  ZolDrwHandleRep(ZolDrwHandleType type, const double* position, const double* direction,
                  ZolDrwHandleAnchor anchor, const double* anchorVector, const ZolUnicodeString& text,
                  double length, double width, const ZolQelHdlVisibilityLimits& limits);

  /** Recolours the header of a table when one of its notifications says so; 1 when it has changed. */
  int ModifyRep(const ZolNotification& notification);

private:
  struct Shape;

  void Build(int mode, double size, const double* position, const double* direction,
             ZolDrwHandleAnchor anchor, const double* anchorVector, const ZolUnicodeString& text,
             double length, double width, const ZolQelHdlVisibilityLimits& limits);
  void BuildSymbol(const Shape& shape);
  static Zol2DRep* BuildRotationHandle(const Shape& shape);
  static Zol2DRep* BuildMoveHandle(const Shape& shape);
  void BuildRectangle(const Shape& shape);
  HRESULT SetColorBox(const Shape& shape);
  /** In the colours of its present type. */
  HRESULT ModifyColorBox();

  ZolDrwHandleType _type;
};
