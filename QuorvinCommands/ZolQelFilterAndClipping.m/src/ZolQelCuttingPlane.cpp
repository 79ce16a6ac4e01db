/*
 * Turns a cutting definition into planes with bounds, and offers these bounds to the section
 * operation as a rectangle. On an upright plane, u runs along the side of the profile from its
 * first point, and v along the normal of the support. The bounds begin as a square around the
 * projected centre of the sphere and are then replaced where two sides meet.
 */
#include "ZolQelCuttingPlane.h"

#include "Zol3DReps.h"

/** Upright on the support, from one point of it to another. */
static ZolMathPlane MakeUprightPlane(const ZolMathPlane& support, const ZolMathPoint2D& from,
                                     const ZolMathPoint2D& to)
{
  const ZolMathPoint start = support.PointAt(from.GetX(), from.GetY());
  ZolMathVector along = support.PointAt(to.GetX(), to.GetY()) - start, normal;
  // With unit length, u is a true distance from the start, which the bounds at the corners rely
  // on.
  along.Normalize();
  support.GetNormal(normal);
  return {start, along, normal};
}

std::vector<ZolQelCuttingPlane> ZolQelComputeCuttingPlanes(const ZolMathPlane& support,
                                                           const ZolListValZolMathPoint2D& profile,
                                                           const Zol3DBoundingSphere& sphere)
{
  const int pointCount = profile.Size();
  if (pointCount == 1) {
    ZolCheckFailed("BOOL IS FALSE", "1!=nbPts");
    return {};
  }
  const double radius = sphere.GetRadius();
  const auto surround = [&](const ZolMathPlane& plane) {
    double u = 0, v = 0;
    plane.Project(ZolMathPoint(sphere.GetCenter()), u, v);
    // With radius 10 and a centre at u = 3, v = 5, v goes from -5 to 15 and u from -7 to 13.
    return ZolQelCuttingPlane{plane, v + radius, u + radius, v - radius, u - radius};
  };
  if (!pointCount) return {surround(support)};

  std::vector<ZolQelCuttingPlane> planes;
  for (int i = 1; i < pointCount; ++i) {
    ZolQelCuttingPlane cutting = surround(MakeUprightPlane(support, profile[i], profile[i + 1]));
    // Points count from 1. For (0,0), (4,0), (4,3) on a support with unit axes, the first plane
    // ends at u = 4 and the second starts at u = 0, which is the same corner. The two outer ends
    // keep the bounds from the sphere.
    if (i > 1) cutting.ustart = 0;
    if (i < pointCount - 1) {
      const ZolMathPoint2D &from = profile[i], &to = profile[i + 1];
      cutting.uend =
          support.PointAt(from.GetX(), from.GetY()).DistanceTo(support.PointAt(to.GetX(), to.GetY()));
    }
    planes.push_back(cutting);
  }
  return planes;
}

namespace {

class ZolQelCappingRectangleIterator : public ZolPolyVisuPlanarSectionOper::ClippingPolygon::Iterator {
public:
  // The corners go round the rectangle, so that its sides do not cross. They are computed here,
  // and the iterator does not need the plane afterwards.
  explicit ZolQelCappingRectangleIterator(const ZolQelCuttingPlane& cutting)
      : _corners{cutting.plane.PointAt(cutting.ustart, cutting.vmin),
                 cutting.plane.PointAt(cutting.uend, cutting.vmin),
                 cutting.plane.PointAt(cutting.uend, cutting.vmax),
                 cutting.plane.PointAt(cutting.ustart, cutting.vmax)}
  {}
  void Reset() override { _index = 0; }
  bool IsDone() const override { return _index > 3; }
  void Next() override { ++_index; }
  const ZolMathPoint* Current() const override { return IsDone() ? nullptr : &_corners[_index]; }

private:
  const ZolMathPoint _corners[4];
  int _index = 0;
};

}  // namespace

std::unique_ptr<ZolPolyVisuPlanarSectionOper::ClippingPolygon::Iterator>
ZolQelCappingRectangle::CreateIterator() const
{
  return std::make_unique<ZolQelCappingRectangleIterator>(_plane);
}
