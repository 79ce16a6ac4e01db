/*
 * Draws a line as a thin strip whose width comes from the renderer's pixel ratio, strong at its
 * start and fading towards its end.
 */
#include "ZolQelLineDynamicGP.h"

#include "ZolRender.h"

ZOL_REGISTER(ZolQelLineDynamicGP, Implementation, ZolDynamicGP, "ZolNull");

void ZolQelLineDynamicGP::ImmediateDraw(ZolRender& render, const ZolViewpoint*, const ZolViewport*)
{
  const ZolMathPoint2D start(_start), end(_end);
  ZolMathVector2D aside = (end - start).Turned90();
  if (aside.Normalize()) return;  // no line
  aside *= 0.5 * render.GetPixelFromModelRatio();
  float points[8];
  int i = 0;
  // The two corners at the start come first, then the two at the end; the colours below rely on
  // this order, two strong and two weak.
  for (const ZolMathPoint2D& corner : {start + aside, start - aside, end + aside, end - aside}) {
    points[i++] = static_cast<float>(corner.GetX());
    points[i++] = static_cast<float>(corner.GetY());
  }
  constexpr float Red = 66 / 255.f, Green = 172 / 255.f, Blue = 213 / 255.f, Strong = 200 / 255.f,
                  Weak = 50 / 255.f;
  constexpr float colors[] = {Red, Green, Blue, Strong, Red, Green, Blue, Strong,
                              Red, Green, Blue, Weak,   Red, Green, Blue, Weak};
  render.Draw2DColoredPolygon(points, 4, colors, 1);
}
