#include "ZolQelPolygon2DCheckers.h"

#include "ZolMath2D.h"

ZOL_REGISTER(ZolQelPolygon2DCheckerSimple, Implementation, ZolIQelPolygon2DChecker);
ZOL_BOA(ZolIQelPolygon2DChecker, ZolQelPolygon2DCheckerSimple);

namespace {

/** Whether a place on the line of an edge belongs to the edge, or lies beyond an end by less than the tolerance. */
bool IsWithin(const ZolMathLine2D& edge, double parameter, double tolerance)
{
  const double beyond = std::max(-parameter, parameter - 1);
  return beyond <= 0 || beyond * edge.GetScale() < tolerance;
}

bool LiesOn(const ZolMathLine2D& edge, const ZolMathPoint2D& point, double tolerance)
{
  double parameter = 0;
  edge.Project(point, parameter);
  return IsWithin(edge, parameter, tolerance) && Distance(point, edge) < tolerance;
}

bool Meet(const ZolMathLine2D& a, const ZolMathLine2D& b, double tolerance)
{
  double onA = 0, onB = 0;
  if (Intersect(a, b, onA, onB) == 1) return IsWithin(a, onA, tolerance) && IsWithin(b, onB, tolerance);
  return LiesOn(a, b.PointAt(0), tolerance) || LiesOn(a, b.PointAt(1), tolerance) ||
         LiesOn(b, a.PointAt(0), tolerance) || LiesOn(b, a.PointAt(1), tolerance);
}

/** Whether two successive edges lie on each other, however long they are. */
bool FoldsBack(const ZolMathLine2D& in, const ZolMathLine2D& out, double tolerance)
{
  return -in.GetDirection() * out.GetDirection() > 0 &&
         (Distance(in.PointAt(0), out) < tolerance || Distance(out.PointAt(1), in) < tolerance);
}

}  // namespace

bool ZolQelPolygon2DCheckerAdapt::IsSimplePolygon(const ZolListValZolMathPoint2D& vertices) const
{
  const int count = vertices.Size();
  ZOL_CHECK_TRUE(count >= 3, return false);
  std::vector<ZolMathLine2D> edges(count);
  for (int i = 0; i < count; ++i)
    ZOL_CHECK_TRUE(edges[i].Set(vertices[i + 1], vertices[(i + 1) % count + 1]) == 0, return false);

  for (int i = 0; i < count; ++i) {
    if (FoldsBack(edges[(i + count - 1) % count], edges[i], _tolerance)) return false;
    // The last edge is a neighbour of the first.
    for (int j = i + 2; j < (i ? count : count - 1); ++j)
      if (Meet(edges[i], edges[j], _tolerance)) return false;
  }
  return true;
}
