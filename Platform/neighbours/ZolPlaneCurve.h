#pragma once
#include <memory>
#include <vector>

#include "ZolMath2D.h"

/**
 * A curve of the plane as plain geometry. Its parameter runs from `first` to `last` between the ends; lines and arcs are
 * known beyond them, as parts of an infinite line and of a whole ellipse.
 */
class ZolPlaneCurve {
public:
  virtual ~ZolPlaneCurve() = default;
  virtual std::unique_ptr<ZolPlaneCurve> Clone() const = 0;
  /** The image under a map that keeps angles, or turns them round. */
  virtual std::unique_ptr<ZolPlaneCurve> Transform(const ZolMathTransformation2D& similarity) const = 0;

  virtual ZolMathPoint2D PointAt(double t) const = 0;
  virtual ZolMathVector2D DerivativeAt(double t) const = 0;
  virtual void GetLimits(double& first, double& last) const = 0;
  /** Parameter of the nearest point. 0 when done; 1 when all points are equally near, as from the centre of a circle. */
  virtual int Project(const ZolMathPoint2D& point, double& t) const = 0;
  /** Parameters of all points on an infinite line. None for a line that lies on it. */
  virtual std::vector<double> Intersect(const ZolMathLine2D& line) const = 0;
  /** In how many chords the curve may be cut so that each is nearly straight. */
  virtual int GetChordCount() const = 0;

  ZolMathPoint2D GetStart() const;
  ZolMathPoint2D GetEnd() const;
  /** Of the same kind, through the same points. */
  bool operator==(const ZolPlaneCurve& other) const;
};

/** The parameter is the distance from the origin. */
class ZolPlaneLine : public ZolPlaneCurve {
public:
  /** The ends differ. */
  ZolPlaneLine(const ZolMathPoint2D& start, const ZolMathPoint2D& end);

  const ZolMathPoint2D& GetOrigin() const { return _line.GetOrigin(); }
  const ZolMathDirection2D& GetDirection() const { return _line.GetDirection(); }

  std::unique_ptr<ZolPlaneCurve> Clone() const override { return std::make_unique<ZolPlaneLine>(*this); }
  std::unique_ptr<ZolPlaneCurve> Transform(const ZolMathTransformation2D& similarity) const override;
  ZolMathPoint2D PointAt(double t) const override { return _line.PointAt(t); }
  ZolMathVector2D DerivativeAt(double) const override { return _line.GetDirection(); }
  void GetLimits(double& first, double& last) const override { first = 0, last = _length; }
  int GetChordCount() const override { return 1; }
  int Project(const ZolMathPoint2D& point, double& t) const override;
  std::vector<double> Intersect(const ZolMathLine2D& line) const override;

private:
  ZolMathLine2D _line;  // of scale 1
  double _length;
};

/** Circle, ellipse or an arc of one; the parameter is the angle from the major axis, counter-clockwise. */
class ZolPlaneEllipse : public ZolPlaneCurve {
public:
  /** `major` is the half-axis as a vector, `ratio` the minor half-axis against it. The arc runs counter-clockwise. */
  ZolPlaneEllipse(const ZolMathPoint2D& center, const ZolMathVector2D& major, double ratio, double start,
                  double end);

  const ZolMathPoint2D& GetCenter() const { return _center; }
  const ZolMathVector2D& GetMajorAxis() const { return _major; }
  double GetRatio() const { return _ratio; }
  bool IsCircle() const { return _ratio == 1; }

  std::unique_ptr<ZolPlaneCurve> Clone() const override { return std::make_unique<ZolPlaneEllipse>(*this); }
  std::unique_ptr<ZolPlaneCurve> Transform(const ZolMathTransformation2D& similarity) const override;
  ZolMathPoint2D PointAt(double t) const override;
  ZolMathVector2D DerivativeAt(double t) const override;
  void GetLimits(double& first, double& last) const override { first = _start, last = _end; }
  int GetChordCount() const override;
  int Project(const ZolMathPoint2D& point, double& t) const override;
  std::vector<double> Intersect(const ZolMathLine2D& line) const override;

private:
  /** The same angle on the arc, or the one behind its end when it is not there. */
  double OnArc(double angle) const;

  ZolMathPoint2D _center;
  ZolMathVector2D _major, _minor;
  double _ratio, _start, _end;
};

/** Straight pieces or a smooth curve through points; the parameter is the number of the piece from 0, plus the way on
 * it. */
class ZolPlaneSpline : public ZolPlaneCurve {
public:
  enum Kind { Polyline, Smooth };
  /** At least two points; a closed curve repeats the first at its end. */
  ZolPlaneSpline(Kind kind, std::vector<ZolMathPoint2D> points);

  Kind GetKind() const { return _kind; }
  const std::vector<ZolMathPoint2D>& GetPoints() const { return _points; }

  std::unique_ptr<ZolPlaneCurve> Clone() const override { return std::make_unique<ZolPlaneSpline>(*this); }
  std::unique_ptr<ZolPlaneCurve> Transform(const ZolMathTransformation2D& similarity) const override;
  ZolMathPoint2D PointAt(double t) const override;
  ZolMathVector2D DerivativeAt(double t) const override;
  void GetLimits(double& first, double& last) const override { first = 0, last = GetPieceCount(); }
  int GetChordCount() const override { return GetPieceCount() * (_kind == Smooth ? 8 : 1); }
  int Project(const ZolMathPoint2D& point, double& t) const override;
  std::vector<double> Intersect(const ZolMathLine2D& line) const override;

private:
  struct Piece;  // a cubic: c0 + c1 u + c2 u² + c3 u³
  Piece GetPiece(int number) const;
  int GetPieceCount() const { return static_cast<int>(_points.size()) - 1; }
  ZolMathVector2D TangentAt(int point) const;

  Kind _kind;
  std::vector<ZolMathPoint2D> _points;
};

/** A meeting of two curves, by its parameter on each. */
struct ZolCurveMeeting {
  double first, second;
};
/** All meetings between the ends of both curves; ends that miss the other curve by less than the tolerance count. Of
 * curves that lie on each other, the ends of the common part. */
std::vector<ZolCurveMeeting> ZolIntersectCurves(const ZolPlaneCurve& first, const ZolPlaneCurve& second,
                                                double tolerance);
