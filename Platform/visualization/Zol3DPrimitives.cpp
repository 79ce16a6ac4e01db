/*
 * Turns arcs and fan-filled faces into plain lists of points in their constructors, so that
 * drawing just hands stored points to the render and the caller's arrays are not needed
 * afterwards.
 */
#include "Zol3DPrimitives.h"

#include <cmath>

#include "ZolRender.h"

ZOL_REGISTER(Zol3DArcCircleGP, Implementation, ZolGraphicPrimitive, "ZolNull");
ZOL_REGISTER(Zol3DPlanarFaceGP, Implementation, ZolGraphicPrimitive, "ZolNull");

Zol3DArcCircleGP::Zol3DArcCircleGP(const ZolMathPointf& centre, const ZolMathVectorf& normal, float radius,
                                   const ZolMathVectorf& startDirection, float start, float end, int)
{
  constexpr int Steps = 64;
  const ZolMathDirection axis{ZolMathVector(normal)}, u{ZolMathVector(startDirection)};
  // At right angles to both, so growing angles turn from `u` towards `v`. The start direction has
  // to be perpendicular to the normal, or `v` is shorter than 1 and the curve is no circle.
  const ZolMathVector v = axis ^ u;
  for (int i = 0; i <= Steps; ++i) {
    const double angle = start + (double(end) - start) * i / Steps;
    _points.push_back(ZolMathPoint(centre) + (u * std::cos(angle) + v * std::sin(angle)) * double(radius));
  }
}

void Zol3DArcCircleGP::ImmediateDraw(ZolRender& render, const ZolViewpoint*, const ZolViewport*)
{
  render.Draw3DLine(_points);
}

Zol3DPlanarFaceGP::Zol3DPlanarFaceGP(const float* vertices, int size, const float*, int, const int*, int,
                                     const int*, const int*, int fans, const int* fanCounts,
                                     const int* fanIndices, const float*, int, int)
{
  ZOL_ENSURE_PTR(vertices && (!fans || (fanCounts && fanIndices)));
  for (int fan = 0; fan < fans; ++fan) {
    auto& points = _fans.emplace_back();
    for (int i = 0; i < fanCounts[fan]; ++i) {
      // Stepped on before the check, so a skipped index is still used up and the next fan starts
      // at its own. An index is the place of an x: with `size` 9, the last one to pass is 6, for
      // coordinates 6, 7 and 8.
      const int place = *fanIndices++;
      ZOL_CHECK_TRUE(place >= 0 && place + 3 <= size, continue);
      points.emplace_back(vertices[place], vertices[place + 1], vertices[place + 2]);
    }
  }
}

// For an empty fan the offset is 0, so the range stays valid.
void Zol3DPlanarFaceGP::ImmediateDraw(ZolRender& render, const ZolViewpoint*, const ZolViewport*)
{
  // The centre of a fan is inside its outline.
  for (const auto& fan : _fans) render.Draw3DFace({fan.begin() + !fan.empty(), fan.end()});
}
