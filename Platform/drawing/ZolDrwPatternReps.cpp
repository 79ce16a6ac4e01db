/*
 * Turns loops of corners into contours that are ready to draw. The corner arrays are read into
 * loops, the pattern is worked out from them as a ZolPatternShape, and the base class flattens it
 * to floats. All of this happens in the constructors, so DrawShading just hands over the finished
 * arrays, and an empty shape draws nothing. Lines or dots that ZolIsDense finds too dense give way
 * to a filled area.
 */
#include "ZolDrwPatternReps.h"

#include <cmath>

#include "ZolAreaLoops.h"

ZOL_REGISTER(ZolDrwPatternRep, Implementation, Zol2DRep, "ZolNull");
ZOL_REGISTER(ZolDrwColoringRep, Implementation, ZolDrwPatternRep, "ZolNull");
ZOL_REGISTER(ZolDrwHatchingRep, Implementation, ZolDrwPatternRep, "ZolNull");
ZOL_REGISTER(ZolDrwDottingRep, Implementation, ZolDrwPatternRep, "ZolNull");

namespace {

std::vector<std::vector<ZolMathPoint2D>> ReadLoops(int loops, const int* counts, const double* points)
{
  std::vector<std::vector<ZolMathPoint2D>> corners(loops);
  // The pointer runs on across the loops: counts of 3 and 4 take 14 numbers, the second loop
  // starting at the seventh.
  for (int i = 0; i < loops; ++i)
    for (int j = 0; j < counts[i]; ++j, points += 2) corners[i].emplace_back(points[0], points[1]);
  return corners;
}

// Loops that ZolMakeLoop returns empty are left out, so an area that is not empty has an edge at
// area[0][0], which Hatch and Dot rely on.
ZolArea MakeArea(const std::vector<std::vector<ZolMathPoint2D>>& loops)
{
  ZolArea area;
  for (const std::vector<ZolMathPoint2D>& corners : loops)
    if (const ZolAreaLoop loop = ZolMakeLoop(corners); !loop.empty()) area.push_back(loop);
  return area;
}

ZolPatternShape Hatch(const std::vector<std::vector<ZolMathPoint2D>>& loops, double offset, double pitch,
                      double degrees)
{
  const ZolArea area = MakeArea(loops);
  if (area.empty()) return {};
  // Tested before any line is made, so that a tiny pitch does not cost a huge number of them.
  if (ZolIsDense(area, area[0][0].GetStart(), pitch, 5000)) return {loops, ZolFillOpaque};
  const double angle = degrees * ZolDegreeToRadian;
  const ZolMathDirection2D along(std::cos(angle), std::sin(angle));
  // The offset is measured across the lines: at 0 degrees they run along (1, 0), and an offset of
  // 2 moves the origin by 2 at right angles to that.
  const ZolMathPoint2D origin = ZolMathPoint2D() + ZolMathVector2D(along).Turned90() * offset;
  ZolPatternShape shape{{}, ZolFillOutline};
  for (const ZolHatchLine& line : ZolHatchArea(area, origin, along, pitch))
    shape.contours.push_back({line.from, line.to});
  return shape;
}

ZolPatternShape Dot(const std::vector<std::vector<ZolMathPoint2D>>& loops, double degrees, double pitch,
                    bool isStaggered)
{
  constexpr double Radius = 0.2;
  const ZolArea area = MakeArea(loops);
  if (area.empty()) return {};
  if (ZolIsDense(area, area[0][0].GetStart(), pitch, 500)) return {loops, ZolFillTranslucent};
  const double angle = degrees * ZolDegreeToRadian;
  return {ZolDotArea(area, {0, 0}, {std::cos(angle), std::sin(angle)}, pitch, isStaggered, Radius),
          ZolFillOpaque};
}

}  // namespace

ZolDrwPatternRep::ZolDrwPatternRep(const ZolPatternShape& shape, const ZolGraphicAttributeSet& attributes)
    : _fillMode(shape.fillMode)
{
  for (const std::vector<ZolMathPoint2D>& contour : shape.contours) {
    _counts.push_back(static_cast<int>(contour.size()));
    const std::vector<float> numbers = ZolToFloats(contour);
    // The numbers of all contours lie end to end here and _counts alone tells where one stops, so
    // both must grow together.
    _points.insert(_points.end(), numbers.begin(), numbers.end());
  }
  SetGraphicAttributeSet(attributes);
}

void ZolDrwPatternRep::DrawShading(ZolRender& render, int)
{
  if (!_counts.empty())
    render.DrawContours(static_cast<int>(_counts.size()), _counts.data(), _points.data(), _fillMode);
}

ZolDrwColoringRep::ZolDrwColoringRep(int loops, const int* counts, const double* points,
                                     const ZolGraphicAttributeSet& attributes, int, int)
    : ZolDrwPatternRep({ReadLoops(loops, counts, points), ZolFillOpaque}, attributes)
{}

ZolDrwHatchingRep::ZolDrwHatchingRep(int loops, const int* counts, const double* points,
                                     const ZolGraphicAttributeSet& attributes, int& lineCount, double offset,
                                     double pitch, double angle, int, int, void*)
    : ZolDrwPatternRep(
          [&] {
            // The base class needs the shape before it is built, so the lambda makes it among the
            // initialisers and sets the line count on the way.
            const ZolPatternShape shape = Hatch(ReadLoops(loops, counts, points), offset, pitch, angle);
            lineCount = static_cast<int>(shape.contours.size());
            return shape;
          }(),
          attributes)
{}

ZolDrwDottingRep::ZolDrwDottingRep(int loops, const int* counts, const double* points,
                                   const ZolGraphicAttributeSet& attributes, double angle, double pitch,
                                   int isStaggered, int, int)
    : ZolDrwPatternRep(Dot(ReadLoops(loops, counts, points), angle, pitch, isStaggered != 0), attributes)
{}
