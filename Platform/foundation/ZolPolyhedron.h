#pragma once
// Bodies and sheets with flat faces, and what planes cut out of them.

#include <vector>

#include "ZolPolygon.h"

struct ZolPolyhedron {
  /** The border and its holes, as vertex numbers from 0, in any sense. */
  typedef std::vector<std::vector<int>> Face;

  /** The prism over an area of a plane: what lies in an odd number of the loops. */
  static ZolPolyhedron Extrude(const ZolMathPlane& plane,
                               const std::vector<std::vector<ZolMathPoint2D>>& loops,
                               const ZolMathVector& height);
  ZolPolyhedron Transform(const ZolMathTransformation& placement) const;

  /** Whether it encloses a volume: two faces meet at each edge. */
  bool IsClosed() const;
  /** What the plane cuts out of it: faces of a closed body, else wires; neither when the plane only touches it. Raises a
   * ZolError* for a plane without a normal. */
  ZolPolyVisuSectionItem Cut(const ZolMathPlane& plane) const;

  std::vector<ZolMathPoint> vertices;
  std::vector<Face> faces;
};
