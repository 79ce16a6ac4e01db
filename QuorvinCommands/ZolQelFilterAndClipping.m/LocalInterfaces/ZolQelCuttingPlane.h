#pragma once
#include "ZolList.h"
#include "ZolMath3D.h"
#include "ZolPolygon.h"

class Zol3DBoundingSphere;

/** A plane that cuts, and the part of it that counts, along its two directions. */
struct ZolQelCuttingPlane {
  ZolMathPlane plane;
  double vmax, uend, vmin, ustart;
};

/** The planes of a cutting definition: the support itself, or planes upright on it through the sides of a profile. They reach past the
 * sphere, and end where they meet. None for a profile of one point. */
std::vector<ZolQelCuttingPlane> ZolQelComputeCuttingPlanes(const ZolMathPlane& support,
                                                           const ZolListValZolMathPoint2D& profile,
                                                           const Zol3DBoundingSphere& sphere);

/** Bounds a section by the part of the plane that counts. */
class ZolQelCappingRectangle : public ZolPolyVisuPlanarSectionOper::ClippingPolygon {
public:
  /** The plane must outlive it. */
  explicit ZolQelCappingRectangle(const ZolQelCuttingPlane& plane) : _plane(plane) {}
  std::unique_ptr<Iterator> CreateIterator() const override;

private:
  const ZolQelCuttingPlane& _plane;
};
