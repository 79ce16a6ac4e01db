/*
 * Holds the print area as two sorted corners and draws it as a closed outline with a cross in its
 * middle. SetBox is the one way to change the corners after construction; it sends a modification,
 * and BuildRep makes a new representation from whatever corners are stored when it is called.
 */
#include "ZolQelPrintAreaObj.h"

#include "Zol2DReps.h"
#include "ZolQel2DSymbolRep.h"
#include "ZolQelHdlVisibilityLimits.h"
#include "ZolQozVisuToolbox.h"
#include "ZolRectangle.h"

ZOL_REGISTER(ZolQelPrintAreaObj, Implementation, ZolQelModelForISO, "ZolNull");

static constexpr int VisuContext = 3;

ZolQelPrintAreaObj::ZolQelPrintAreaObj(ZolQelSettingsLocation location)
    : ZolQelModelForISO(VisuContext, nullptr), _location(location)
{}

HRESULT ZolQelPrintAreaObj::SetBox(const ZolMathPoint2D& p1, const ZolMathPoint2D& p2)
{
  // Coinciding points count as success but change nothing and send no notification. Written as a
  // negation, the test also turns away a distance that is not a number.
  if (!(p1.DistanceTo(p2) > 0)) return S_OK;
  const ZolRectangle box(p1, p2);
  _bottomLeft = box.low;
  _topRight = box.high;
  // Sent after both corners are stored, so that a listener reads the whole new box.
  DispatchModify();
  return S_OK;
}

HRESULT ZolQelPrintAreaObj::GetCorners(ZolMathPoint2D& bottomLeft, ZolMathPoint2D& topRight) const
{
  bottomLeft = _bottomLeft;
  topRight = _topRight;
  return S_OK;
}

Zol2DBagRep* ZolQelPrintAreaObj::BuildRep()
{
  constexpr int HandleType = 18;
  int zoom = 1;
  double size = 2.0;
  ZolQelSettingsToolbox::ReadHandleZoom(_location, zoom);
  ZolQelSettingsToolbox::ReadHandleRefSize(_location, size);
  ZolGraphicAttributeSet look;
  look.SetColorIndex(0xF3);
  look.SetThickness(2);
  ZolQozVisuToolbox::SetVisualPriority(HandleType, look);
  look.SetPriority(look.GetPriority() - 1);  // under the handles

  Zol2DBagRep* const bag = Zol2DBagRep::CreateRep();
  const ZolMathVector2D diagonal = _topRight - _bottomLeft;
  // For corners (0,0) and (10,10) the cross stands at (5,5), and the limit is half the diagonal,
  // about 7.07.
  bag->AddChild(new ZolQel2DSymbolRep(ZolMathPoint2Df(_bottomLeft + diagonal * 0.5), float(2 * size),
                                      ZolQel2DSymbolRep::Cross, look, zoom != 0,
                                      ZolQelHdlVisibilityLimits(diagonal.Norm() / 2)));
  const auto x1 = float(_bottomLeft.GetX()), y1 = float(_bottomLeft.GetY());
  const auto x2 = float(_topRight.GetX()), y2 = float(_topRight.GetY());
  // The first corner is repeated as the fifth point to close the outline.
  const float points[] = {x1, y1, x2, y1, x2, y2, x1, y2, x1, y1};
  auto* const outline = new Zol2DLineRep(points, 5);
  look.SetLineType(6);
  outline->SetGraphicAttributeSet(look);
  bag->AddChild(outline);
  return bag;
}
