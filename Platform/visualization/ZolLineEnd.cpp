/*
 * Looks up the shape that a line ends in by its code, in a table that is built on the first call
 * and shared by all callers after that. Each shape is one run of points, so figures of several
 * strokes go back over points they have already passed.
 */
#include "ZolLineEnd.h"

#include <algorithm>
#include <cmath>

typedef std::vector<ZolMathPoint2D> Points;

static Points MakeCircle(double radius, bool isCrossed = false)
{
  Points points;
  for (int i = 0; i < 16; ++i)
    points.emplace_back(radius * std::cos(i * ZolPI / 8), radius * std::sin(i * ZolPI / 8));
  // Returning to points[0] closes the circle by hand, as this shape is listed as not closed. The
  // pen then crosses to points[8], goes back to the centre, up to points[4] and down to
  // points[12]. The braces copy the points before the vector grows.
  if (isCrossed) points.insert(points.end(), {points[0], points[8], {0, 0}, points[4], points[12]});
  return points;
}

const ZolLineEnd& ZolLineEnd::Find(int code)
{
  constexpr double S = 0.25;  // half the size of what is no arrow
  static const Points Arrow{{0, 0}, {-1, 1}, {-1, -1}}, OpenArrow{{0, 0}, {-1, 1}, {0, 0}, {-1, -1}},
      Triangle{{0, 2 * S}, {-3 * S, 0}, {0, -2 * S}}, Square{{-S, -S}, {S, -S}, {S, S}, {-S, S}};
  // clang-format off
  static const ZolLineEnd Ends[] = {
      // code, arrow, closed, filled,         points
      {17,     true,  true,   ZolFillOpaque,  Arrow},
      {16,     true,  true,   ZolFillOutline, Arrow},
      {15,     true,  true,   ZolFillOutline, Arrow},
      {14,     true,  false,  ZolFillOutline, OpenArrow},
      {30,     true,  false,  ZolFillOutline, {{0, 0}, {-1, 1}, {0, 0}, {-1, -1}, {0, 0}, {-1, 0}, {-2, 1}, {-1, 0}, {-2, -1}}},
      {32,     true,  true,   ZolFillOpaque,  {{0, 0}, {-1, 1}, {-1, 0}, {-2, 1}, {-2, -1}, {-1, 0}, {-1, -1}}},
      {18,     false, true,   ZolFillOutline, MakeCircle(S)},
      {19,     false, true,   ZolFillOutline, MakeCircle(S)},
      {20,     false, true,   ZolFillOpaque,  MakeCircle(S)},
      {21,     false, false,  ZolFillOutline, MakeCircle(S, true)},
      {22,     false, true,   ZolFillOutline, Square},
      {23,     false, true,   ZolFillOpaque,  Square},
      {24,     false, true,   ZolFillOutline, Triangle},
      {25,     false, true,   ZolFillOpaque,  Triangle},
      {1,      false, false,  ZolFillOutline, {{-S, -S}, {S, S}, {0, 0}, {-S, S}, {S, -S}}},
      {2,      false, false,  ZolFillOutline, {{-S, 0}, {S, 0}, {0, 0}, {0, S}, {0, -S}}},
      {3,      false, false,  ZolFillOutline, {{-S, -S}, {S, S}}},
      {31,     false, false,  ZolFillOutline, {{0, 2 * S}, {S / 2, S}, {0, 0}, {-S / 2, -S}, {0, -2 * S}}}};
  // clang-format on
  const auto found = std::ranges::find(Ends, code, &ZolLineEnd::code);
  // An unknown code such as 99 gets the first row, so that row must stay the filled arrow; its
  // code then reads 17, not 99.
  return found == std::end(Ends) ? Ends[0] : *found;
}
