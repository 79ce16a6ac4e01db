/*
 * Tells whether a closed polygon is simple by comparing its apexes and sides pair by pair, so the
 * work grows with the square of their number. Apexes count from 1.
 */
#include "ZolWkvClippingToolbox.h"

#include "ZolMath2D.h"

namespace {

struct Side {
  ZolMathPoint2D from, to;

  /** Positive for a point on the left. */
  double GetSide(const ZolMathPoint2D& point) const { return (to - from) ^ (point - from); }
  /** For a point of the line through the side. */
  bool Spans(const ZolMathPoint2D& point) const { return (point - from) * (point - to) <= 0; }
};

bool Meet(const Side& first, const Side& second)
{
  const double a = first.GetSide(second.from), b = first.GetSide(second.to);
  const double c = second.GetSide(first.from), d = second.GetSide(first.to);
  if (a * b < 0 && c * d < 0) return true;
  // No true crossing is left here, only touches: an end on the line of the other side counts when
  // it also lies between that side's ends.
  return (a == 0 && first.Spans(second.from)) || (b == 0 && first.Spans(second.to)) ||
         (c == 0 && second.Spans(first.from)) || (d == 0 && second.Spans(first.to));
}

/** The second side leads back over the first one. */
bool FoldsBack(const Side& first, const Side& second)
{
  // From (0, 0) to (4, 0) and back to (1, 0) the products are 0 and 4 * -3 = -12, so the side
  // folds back.
  return first.GetSide(second.to) == 0 && (first.to - first.from) * (second.to - second.from) < 0;
}

}  // namespace

int ZolWkvClippingToolbox::TestSimplePolygon(const ZolListValZolMathPoint2D& apexes, double tolerance)
{
  const int count = apexes.Size();
  if (count < 3) return 0;
  // With four apexes side(4) runs from 4 to 4 % 4 + 1 = 1, which closes the polygon.
  const auto side = [&](int i) { return Side{apexes[i], apexes[i % count + 1]}; };
  for (int i = 1; i <= count; ++i) {
    if (FoldsBack(side(i), side(i % count + 1))) return 0;
    for (int j = i + 1; j <= count; ++j) {
      if (apexes[i].DistanceTo(apexes[j]) < tolerance) return 0;
      const bool areNeighbours = j == i + 1 || (i == 1 && j == count);
      if (!areNeighbours && Meet(side(i), side(j))) return 0;
    }
  }
  return 1;
}
