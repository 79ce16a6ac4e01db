/*
 * Hands drawing calls to virtual driver operations and breaks arcs and NURBS curves into points
 * where a derived generator does not draw them itself. These fallbacks end in DrvDrawPolyline or
 * DrvFillArea, which are called virtually, so overriding those two is enough to get such curves.
 * Chains of Bezier curves have no fallback here. The curve mathematics is static and depends on
 * its arguments alone.
 */
#include "ZolPrintGenerator.h"

#include <cmath>

ZOL_REGISTER(ZolPrintGenerator, Implementation, ZolBaseUnknown, "ZolNull");

void ZolPrintGenerator::DrawArcCircle(float x, float y, float radius, float start, float end, int closure)
{
  int circles = 0, ellipses = 0;
  GetArcSupport(0, circles, ellipses);
  // Naming the class switches virtual dispatch off: without support for circles the lines are
  // drawn even if a derived generator overrides the driver operation.
  if (circles)
    DrvDrawArcCircle(x, y, radius, start, end, closure);
  else
    ZolPrintGenerator::DrvDrawArcCircle(x, y, radius, start, end, closure);
}

void ZolPrintGenerator::DrawArcEllipse(float x, float y, float radius1, float radius2, float start, float end,
                                       float rotation, int closure)
{
  int circles = 0, ellipses = 0;
  GetArcSupport(0, circles, ellipses);
  if (ellipses)
    DrvDrawArcEllipse(x, y, radius1, radius2, start, end, rotation, closure);
  else
    ZolPrintGenerator::DrvDrawArcEllipse(x, y, radius1, radius2, start, end, rotation, closure);
}

void ZolPrintGenerator::DrawNurbs(int order, const float* points, int count, const float* knots,
                                  int knotCount, float from, float to, const float* weights)
{
  if (_drawsNurbs)
    DrvDrawNurbs(order, points, count, knots, knotCount, from, to, weights);
  else
    ZolPrintGenerator::DrvDrawNurbs(order, points, count, knots, knotCount, from, to, weights);
}

// ---- curves as lines

void ZolPrintGenerator::DrvDrawArcCircle(float x, float y, float radius, float start, float end, int closure)
{
  ZolPrintGenerator::DrvDrawArcEllipse(x, y, radius, radius, start, end, 0, closure);
}

void ZolPrintGenerator::DrvDrawArcEllipse(float x, float y, float radius1, float radius2, float start,
                                          float end, float rotation, int closure)
{
  constexpr int StepsPerTurn = 72;
  const double turn = std::min(std::abs(double(end) - start), 2 * ZolPI);
  // NaN passes through std::min, as it stands first there, and has to stop here: converting it to
  // int below would be undefined.
  if (!std::isfinite(turn)) return;
  // An arc of 1 radian gives 72 / 6.283 = 11.46, hence 12 steps and 13 points. Two steps are the
  // least, so that a tiny arc still has a point between its ends.
  const int steps = std::max(2, static_cast<int>(std::ceil(turn / (2 * ZolPI) * StepsPerTurn)));
  std::vector<float> points;
  const auto add = [&points](double x, double y) {
    points.push_back(static_cast<float>(x));
    points.push_back(static_cast<float>(y));
  };
  // The centre comes first, so closing the loop draws both straight sides of the pie. A chord
  // needs no more than the arc's own points.
  if (closure == Pie) add(x, y);
  for (int i = 0; i <= steps; ++i) {
    const double angle = start + (end < start ? -turn : turn) * i / steps;
    const double u = radius1 * std::cos(angle), v = radius2 * std::sin(angle);
    add(x + u * std::cos(rotation) - v * std::sin(rotation),
        y + u * std::sin(rotation) + v * std::cos(rotation));
  }
  const int count = static_cast<int>(points.size() / 2);
  closure == Open ? DrvDrawPolyline(count, points.data(), 0) : DrvFillArea(1, &count, points.data());
}

void ZolPrintGenerator::DrvDrawNurbs(int order, const float* points, int count, const float* knots,
                                     int knotCount, float from, float to, const float* weights)
{
  // A curve of this order reads order + count knots; fewer would let the basis functions read past
  // the array.
  if (order <= 0 || count <= 0 || order + count > knotCount) return;
  const int steps = 8 * count;
  std::vector<float> line;
  for (int step = 0; step <= steps; ++step) {
    // The small deduction keeps the last parameter below the end, where the half-open knot spans
    // would leave every basis function at 0.
    const auto t = static_cast<float>(from + (double(to) - from - 1e-7) * step / steps);
    const std::optional<ZolMathPoint2D> point = FindNurbsPoint(order, points, count, knots, t, weights);
    if (!point) continue;
    line.push_back(static_cast<float>(point->GetX()));
    line.push_back(static_cast<float>(point->GetY()));
  }
  DrvDrawPolyline(static_cast<int>(line.size() / 2), line.data(), 0);
}

std::optional<ZolMathPoint2D> ZolPrintGenerator::FindNurbsPoint(int order, const float* points, int count,
                                                                const float* knots, float t,
                                                                const float* weights)
{
  // The last basis ends before the last knot, to which a parameter may have been rounded.
  t = std::min(t, std::nextafter(knots[count], knots[0]));
  double x = 0, y = 0, weight = 0;
  for (int i = 0; i < count; ++i) {
    const double part = double(ComputeBSplineBase(i, order, t, knots)) * weights[i];
    x += part * points[2 * i];
    y += part * points[2 * i + 1];
    weight += part;
  }
  // The sum is also 0 where no basis function reaches the parameter; dividing would give no usable
  // point.
  if (weight == 0) return std::nullopt;
  return ZolMathPoint2D(x / weight, y / weight);
}

float ZolPrintGenerator::ComputeBSplineBase(int index, int order, float t, const float* knots)
{
  // Column by column: the plain recursion would take a time that doubles with each order.
  std::vector<double> base(order);
  // Order 1: 1 in the span that holds t, otherwise 0. Spans are half-open, so a t on a knot
  // belongs to one span and is not counted twice.
  for (int i = 0; i < order; ++i) base[i] = knots[index + i] <= t && t < knots[index + i + 1];
  for (int degree = 1; degree < order; ++degree)
    for (int i = 0; i + degree < order; ++i) {
      const float* const knot = knots + index + i;
      const double rise = double(knot[degree]) - knot[0], fall = double(knot[degree + 1]) - knot[1];
      // Works in place, since base[i + 1] still holds the value of the lower degree. Repeated
      // knots make a width 0, and that term is dropped instead of divided. For knots 0, 1, 2,
      // order 2 and t = 0.5, base starts as {1, 0} and base[0] becomes 0.5 / 1 * 1 + 1.5 / 1 * 0 =
      // 0.5.
      base[i] = (rise > 0 ? (t - knot[0]) / rise * base[i] : 0) +
                (fall > 0 ? (knot[degree + 1] - t) / fall * base[i + 1] : 0);
    }
  return static_cast<float>(base[0]);
}
