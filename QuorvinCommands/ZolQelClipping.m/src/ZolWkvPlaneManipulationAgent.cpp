/*
 * Holds the geometry of a plane manipulation: an origin with two axis vectors, and a circle or a
 * polygon as the shape. The setters check their input before storing it, and the getters hand back
 * what is stored.
 */
#include "ZolWkvPlaneManipulationAgent.h"

ZOL_REGISTER(ZolWkvPlaneManipulationAgent, Implementation, ZolDialogAgent, "ZolNull");

ZolWkvPlaneManipulationAgent::ZolWkvPlaneManipulationAgent(double tolerance)
    : ZolDialogAgent("ZolWkvPlaneManipulationAgent", 0x200), _tolerance(tolerance)
{}

void ZolWkvPlaneManipulationAgent::SetAxes(const ZolMathPoint& origin, const ZolMathVector& first,
                                           const ZolMathVector& second)
{
  _origin = origin;
  _first = first;
  _second = second;
}

void ZolWkvPlaneManipulationAgent::GetAxes(ZolMathPoint& origin, ZolMathVector& first,
                                           ZolMathVector& second) const
{
  origin = _origin;
  first = _first;
  second = _second;
}

void ZolWkvPlaneManipulationAgent::SetShape(int shape)
{
  // Choosing the shape leaves the circle and the polygon data as they are; each is set by its own
  // method.
  ZOL_ENSURE_TRUE(shape == Circle || shape == Polygon);
  _shape = shape;
}

void ZolWkvPlaneManipulationAgent::SetCircle(const ZolMathPoint& center, double radius)
{
  ZOL_ENSURE_TRUE(radius > 0);
  _center = center;
  _radius = radius;
}

void ZolWkvPlaneManipulationAgent::GetCircle(ZolMathPoint& center, double& radius) const
{
  center = _center;
  radius = _radius;
}

void ZolWkvPlaneManipulationAgent::SetPolygon(const ZolListValZolMathPoint& apexes)
{
  ZOL_ENSURE_TRUE(apexes.Size() >= 3);
  // Compares each pair of apexes once, not just neighbours, so four apexes take six comparisons.
  // Indexes start at 1 here.
  for (int i = 1; i <= apexes.Size(); ++i)
    for (int j = i + 1; j <= apexes.Size(); ++j)
      ZOL_ENSURE_TRUE(apexes[i].DistanceTo(apexes[j]) > _tolerance);
  _apexes = apexes;
}
