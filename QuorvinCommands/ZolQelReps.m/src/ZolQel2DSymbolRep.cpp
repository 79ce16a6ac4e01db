/*
 * Draws a symbol about a centre: a ring, a cross, or a polygon. Each draw scales the size, checks
 * the visibility limits and applies the colour before it branches on the type. Polygons go to the
 * shared handle drawing, which wants the corners twice, plain and enlarged by the pick margin. An
 * opaque ring is a simple circle line; a translucent one is a band of quadrilaterals, with a wider
 * transparent band where picking needs it.
 */
#include "ZolQel2DSymbolRep.h"

#include "Zol2DShapes.h"
#include "ZolHandleDrawing.h"
#include "ZolViewer.h"
#include "ZolViewpoint.h"

ZOL_REGISTER(ZolQel2DSymbolGP, Implementation, ZolQelHandleGP, "Zolnull");
ZOL_REGISTER(ZolQel2DSymbolRep, Implementation, ZolQelHandleCustomRep, "ZolNull");

void ZolQel2DSymbolGP::ImmediateDraw(ZolRender& render, const ZolViewpoint* viewpoint,
                                     const ZolViewport* viewport)
{
  ZOL_ENSURE_PTR(viewport);
  ZOL_ENSURE_PTR(viewpoint && viewpoint->GetViewer());
  const ZolHandleDrawing drawing(render, viewpoint, viewport, _centre, _modelUnits);
  // The size is the full extent: size 8 at unit 0.5 gives radius 2.
  const float radius = drawing.GetUnit() * _size * 0.5f;
  if (!_limits.IsInsideVisibilityLimits(2 * radius, _modelUnits)) return;

  drawing.ApplyColor();
  if (_type == ZolQel2DSymbolRep::Ring) return DrawRing(render, *viewpoint->GetViewer(), drawing, radius);
  if (_type == ZolQel2DSymbolRep::Cross) return DrawCross(render, radius);
  const std::vector<float> corners = GetCorners(radius), grown = GetCorners(radius + drawing.GetPickMargin());
  // A type without corners gives an empty list, and nothing is drawn.
  if (!corners.empty()) drawing.Draw(corners.data(), grown.data(), static_cast<int>(corners.size() / 2));
}

// The radius is half the side of a square but the distance from centre to corner of a diamond, so
// at the same size a diamond has half the square's area.
std::vector<float> ZolQel2DSymbolGP::GetCorners(float radius) const
{
  const double r = radius;
  const ZolMathPoint2D c(_centre);
  const auto at = [&c](double x, double y) { return c + ZolMathVector2D(x, y); };
  switch (_type) {
    case ZolQel2DSymbolRep::Square: return ZolToFloats({at(-r, -r), at(-r, r), at(r, r), at(r, -r)});
    case ZolQel2DSymbolRep::Diamond: return ZolToFloats({at(0, r), at(r, 0), at(0, -r), at(-r, 0)});
    case ZolQel2DSymbolRep::Triangle: {
      ZolMathVector2D along(_direction);
      // Just the direction counts, not its length. With direction (0, -1) and radius 2 the tip
      // lies 2 below the centre, and the base, 4 wide, lies 2 above it.
      along.Normalize();
      along *= r;
      const ZolMathVector2D across = -along.Turned90();
      return ZolToFloats({c + along, c - along + across, c - along - across});
    }
    default: return {};
  }
}

void ZolQel2DSymbolGP::DrawCross(ZolRender& render, float radius) const
{
  // The factor is one over the square root of two, which puts the ends of the cross on the circle
  // of that radius: radius 10 gives steps of about 7.07.
  const float x = _centre.GetX(), y = _centre.GetY(), k = radius * 0.70710678118654f;
  const float falling[] = {x + k, y - k, x - k, y + k}, rising[] = {x + k, y + k, x - k, y - k};
  render.Draw2DLine(falling, 2, 0);
  render.Draw2DLine(rising, 2, 0);
}

namespace {

/** A band about a centre, made of as many quadrilaterals as there are directions. */
class Band {
public:
  Band(ZolRender& render, const ZolMathPoint2Df& centre, int count)
      : _render(render), _centre(centre), _count(count)
  {}

  void Draw(float inner, float outer, int fillMode) const
  {
    for (int i = 0; i < _count; ++i) {
      std::vector<ZolMathPoint2D> corners{At(i, outer), At(i + 1, outer), At(i + 1, inner), At(i, inner)};
      _render.Draw2DPolygon(ZolToFloats(corners).data(), 4, fillMode);
    }
  }

private:
  /** The last direction is the first one again. */
  ZolMathPoint2D At(int i, double radius) const
  {
    // Both ends of the turn are counted, hence the division by one less, and the count must be
    // above 1. With 5 directions the angles are 0, 90, 180, 270 and 360 degrees. Index 5 wraps to
    // 0, so the last quadrilateral has no area.
    const double angle = i % _count * 2 * ZolPI / (_count - 1);
    return ZolMathPoint2D(_centre) + ZolMathVector2D(std::cos(angle), std::sin(angle)) * radius;
  }

  ZolRender& _render;
  ZolMathPoint2Df _centre;
  int _count;
};

}  // namespace

void ZolQel2DSymbolGP::DrawRing(ZolRender& render, ZolViewer& viewer, const ZolHandleDrawing& drawing,
                                float radius) const
{
  if (radius <= 0) return;
  constexpr int RingColor = 253;
  unsigned int r = 0, g = 0, b = 0;
  viewer.GetZolColormap()->GetColor(RingColor, r, g, b);
  // Red goes in the highest byte and alpha in the lowest. The ring takes its colour from the
  // colour map and keeps just the alpha of its attributes.
  render.SetCurrentColorRGBA(r << 24 | g << 16 | b << 8 | drawing.GetAlpha());
  if (drawing.GetAlpha() == 255) return drawing.DrawCircle(_centre, radius, ZolFillOutline);

  const std::optional<float> step = drawing.GetHalfStep(radius);
  // There is no step when the allowed sag exceeds the circumference; so small a ring is left out.
  if (!step) return;
  // A segment spans two half steps, so a full turn takes pi / step of them: 0.1415 gives 22.2,
  // rounded to 22. A zero step would divide by zero and gets 400 segments instead.
  const int segments = *step > 0 ? static_cast<int>(ZolPI / *step + 0.5) : 400;
  const Band band(render, _centre, segments + 2);
  const int thickness = std::max(render.GetCurrentAttributeSet().GetThickness(), 1);
  const float half = static_cast<float>(thickness) * drawing.GetPixel() * 0.5f;
  // The line's thickness is spread evenly about the radius: 3 pixels at ratio 0.5 give a half of
  // 0.75, so radius 10 runs from 9.25 to 10.75. A thick line on a small ring stops at the centre.
  const float inner = std::max(radius - half, 0.0f), outer = radius + half;
  band.Draw(inner, outer, drawing.GetFillMode());
  if (const float margin = drawing.GetPickDistance(); margin > 0) {
    render.SetCurrentColorRGBA(0);
    band.Draw(inner - margin > 0 ? radius - margin : 0, outer + margin, ZolFillAlpha);
  }
}

ZolQel2DSymbolRep::ZolQel2DSymbolRep(const ZolMathPoint2Df& position, float size, Type type,
                                     const ZolGraphicAttributeSet& attributes, unsigned char modelUnits,
                                     const ZolQelHdlVisibilityLimits& limits)
{
  // The direction affects just the triangle, which points down here.
  AddGP(new ZolQel2DSymbolGP(position, {0, -1}, size, type, modelUnits, limits), attributes);
  SetBoundingElement(ZolHandleBox(position, size, modelUnits));
}
