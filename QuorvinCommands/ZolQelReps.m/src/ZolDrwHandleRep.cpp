#include "ZolDrwHandleRep.h"

#include "Zol2DPrimitives.h"
#include "ZolHandleDrawing.h"

ZOL_REGISTER(ZolDrwHandleRep, Implementation, ZolQelHandleBagRep, "ZolNull");

ZolDrwHandleRep::ZolDrwHandleRep(ZolDrwHandleType type, int mode, double size, const ZolMathPoint2D& position,
                                 const ZolMathVector2D* direction, ZolDrwHandleAnchor anchor,
                                 const ZolMathVector2D* anchorVector, const ZolUnicodeString& text,
                                 double length, double width, const ZolQelHdlVisibilityLimits& limits)
    : _type(type)
{
  const ZolMathVector2D xAxis(1, 0);
  const ZolMathVector2D& u = direction ? *direction : xAxis;
  const ZolMathVector2D& a = anchorVector ? *anchorVector : xAxis;
  const double place[] = {position.GetX(), position.GetY()}, along[] = {u.GetX(), u.GetY()},
               anchorAlong[] = {a.GetX(), a.GetY()};
  Build(mode, size, place, along, anchor, anchorAlong, text, length, width, limits);
}

ZolDrwHandleRep::ZolDrwHandleRep(ZolDrwHandleType type, int mode, double size, const double* position,
                                 const double* direction, ZolDrwHandleAnchor anchor,
                                 const double* anchorVector, const ZolUnicodeString& text, double length,
                                 double width, const ZolQelHdlVisibilityLimits& limits)
    : _type(type)
{
  Build(mode, size, position, direction, anchor, anchorVector, text, length, width, limits);
}

ZolDrwHandleRep::ZolDrwHandleRep(ZolDrwHandleType type, const double* position, const double* direction,
                                 ZolDrwHandleAnchor anchor, const double* anchorVector,
                                 const ZolUnicodeString& text, double length, double width,
                                 const ZolQelHdlVisibilityLimits& limits)
    : _type(type)
{
  Build(0, 0, position, direction, anchor, anchorVector, text, length, width, limits);
}

void ZolDrwHandleRep::Build(int mode, double size, const double* position, const double*, ZolDrwHandleAnchor,
                            const double*, const ZolUnicodeString&, double, double,
                            const ZolQelHdlVisibilityLimits&)
{
  ZOL_CHECK_PTR(position || _type == ZolDrwHandleNone, return );
  if (_type == ZolDrwHandleNone) return AddChild(new Zol2DRep);
  const ZolMathPoint2Df at(static_cast<float>(position[0]), static_cast<float>(position[1]));
  auto* const symbol = new Zol2DSymbolRep(at, static_cast<float>(size), 23, mode);
  symbol->SetGraphicAttributeSet(ZolHandleAttributes(0, 255, 0));
  AddChild(symbol);
}

int ZolDrwHandleRep::ModifyRep(const ZolNotification&) { return 0; }
