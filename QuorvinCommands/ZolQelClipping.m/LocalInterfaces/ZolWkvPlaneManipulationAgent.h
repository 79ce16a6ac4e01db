#pragma once
#include "ZolDialogAgent.h"
#include "ZolList.h"
#include "ZolMath3D.h"

/** A flat shape in space that a command shows: a circle or a polygon. It reacts to nothing itself. */
class ZolWkvPlaneManipulationAgent : public ZolDialogAgent {
  ZOL_CLASS(ZolWkvPlaneManipulationAgent);

public:
  enum Shape : int { Circle = 1, Polygon = 2 };

  /** Apexes of a polygon lie further apart than the tolerance. */
  explicit ZolWkvPlaneManipulationAgent(double tolerance);

  /** The frame of its plane. */
  void SetAxes(const ZolMathPoint& origin, const ZolMathVector& first, const ZolMathVector& second);
  void GetAxes(ZolMathPoint& origin, ZolMathVector& first, ZolMathVector& second) const;
  void SetShape(int shape);
  int GetShape() const { return _shape; }
  void SetCircle(const ZolMathPoint& center, double radius);
  void GetCircle(ZolMathPoint& center, double& radius) const;
  /** In order; the last side leads back to the first apex. */
  void SetPolygon(const ZolListValZolMathPoint& apexes);
  void GetPolygon(ZolListValZolMathPoint& apexes) const { apexes = _apexes; }
  /** An index of the viewer's colours. */
  void SetColor(int color) { _color = color; }
  void GetColor(int& color) const { color = _color; }

private:
  ZolListValZolMathPoint _apexes;
  ZolMathPoint _center, _origin;
  ZolMathVector _first, _second;
  int _color = 0, _shape = 0;
  double _radius = 0;
  const double _tolerance;
};
