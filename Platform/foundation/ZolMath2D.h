#pragma once
// Points, vectors, lines, frames and affine maps of the plane: plain values in double precision.
// Lengths are millimetres, angles radians. Equality overlooks rounding errors; larger tolerances are the caller's.

#include <cmath>
#include <initializer_list>

#include "ZolForward.h"
#include "ZolNumber.h"

class ZolMathVector2D;
class ZolMathPoint2D;

constexpr double ZolPI = 3.14159265358979323846;
constexpr double ZolDegreeToRadian = ZolPI / 180;
constexpr double ZolRadianToDegree = 180 / ZolPI;

/** Single-precision pair: a place in a representation, pixels, a width and a height. */
class ZolMathPoint2Df {
public:
  ZolMathPoint2Df() = default;
  ZolMathPoint2Df(float x, float y) : _x(x), _y(y) {}
  explicit ZolMathPoint2Df(const ZolMathPoint2D& point);

  float GetX() const { return _x; }
  float GetY() const { return _y; }
  void SetX(float x) { _x = x; }
  void SetY(float y) { _y = y; }
  void Set(float x, float y) { _x = x, _y = y; }
  bool operator==(const ZolMathPoint2Df&) const = default;

private:
  float _x = 0, _y = 0;
};

class ZolMathVector2Df {
public:
  ZolMathVector2Df() = default;
  ZolMathVector2Df(float x, float y) : _x(x), _y(y) {}
  explicit ZolMathVector2Df(const ZolMathVector2D& vector);

  float GetX() const { return _x; }
  float GetY() const { return _y; }
  void SetX(float x) { _x = x; }
  void SetY(float y) { _y = y; }
  void Set(float x, float y) { _x = x, _y = y; }
  bool operator==(const ZolMathVector2Df&) const = default;

private:
  float _x = 0, _y = 0;
};

class ZolMathVector2D {
public:
  ZolMathVector2D() = default;
  ZolMathVector2D(double x, double y) : _x(x), _y(y) {}
  explicit ZolMathVector2D(const double xy[2]) : _x(xy[0]), _y(xy[1]) {}
  explicit ZolMathVector2D(const ZolMathVector2Df& vector) : _x(vector.GetX()), _y(vector.GetY()) {}

  double GetX() const { return _x; }
  double GetY() const { return _y; }
  void SetX(double x) { _x = x; }
  void SetY(double y) { _y = y; }
  void Set(double x, double y) { _x = x, _y = y; }
  void Get(double& x, double& y) const { x = _x, y = _y; }
  const double* Data() const { return &_x; }

  double Norm() const { return std::hypot(_x, _y); }
  /** The square of the norm. */
  double Norm2() const { return _x * _x + _y * _y; }
  /** 0 when done; 1 for the null vector, which stays. */
  int Normalize();
  /** Turned by a quarter, counter-clockwise. */
  ZolMathVector2D Turned90() const { return {-_y, _x}; }
  /** Both senses count. */
  int IsParallel(const ZolMathVector2D& other) const;
  int IsOrthogonal(const ZolMathVector2D& other) const { return IsParallel(other.Turned90()); }
  /** Signed angle from this vector to the other, counter-clockwise positive, in (-pi, pi]; 0 when one is null. */
  double GetAngleTo(const ZolMathVector2D& other) const;
  double AngleTo(const ZolMathVector2D& other) const { return GetAngleTo(other); }

  ZolMathVector2D operator-() const { return {-_x, -_y}; }
  ZolMathVector2D& operator+=(const ZolMathVector2D& v) { return *this = {_x + v._x, _y + v._y}; }
  ZolMathVector2D& operator-=(const ZolMathVector2D& v) { return *this = {_x - v._x, _y - v._y}; }
  ZolMathVector2D& operator*=(double s) { return *this = {_x * s, _y * s}; }
  ZolMathVector2D& operator/=(double s) { return *this = {_x / s, _y / s}; }
  bool operator==(const ZolMathVector2D& v) const
  {
    return ZolIsSameNumber(_x, v._x) && ZolIsSameNumber(_y, v._y);
  }

private:
  double _x = 0, _y = 0;
};

// Free, so that a direction may stand on either side.
inline ZolMathVector2D operator+(const ZolMathVector2D& a, const ZolMathVector2D& b)
{
  return ZolMathVector2D(a) += b;
}
inline ZolMathVector2D operator-(const ZolMathVector2D& a, const ZolMathVector2D& b)
{
  return ZolMathVector2D(a) -= b;
}
inline ZolMathVector2D operator*(const ZolMathVector2D& v, double s) { return ZolMathVector2D(v) *= s; }
inline ZolMathVector2D operator*(double s, const ZolMathVector2D& v) { return ZolMathVector2D(v) *= s; }
inline ZolMathVector2D operator/(const ZolMathVector2D& v, double s) { return ZolMathVector2D(v) /= s; }
/** Scalar product. */
inline double operator*(const ZolMathVector2D& a, const ZolMathVector2D& b)
{
  return a.GetX() * b.GetX() + a.GetY() * b.GetY();
}
/** Cross product: positive when `b` lies counter-clockwise of `a`. */
inline double operator^(const ZolMathVector2D& a, const ZolMathVector2D& b)
{
  return a.GetX() * b.GetY() - a.GetY() * b.GetX();
}

/** A vector kept at norm 1. A null vector leaves it unchanged. */
class ZolMathDirection2D {
public:
  ZolMathDirection2D() = default;
  ZolMathDirection2D(double x, double y) { Set(x, y); }
  ZolMathDirection2D(const ZolMathVector2D& vector) { Set(vector); }

  /** 0 when done, 1 for a null vector. */
  int Set(const ZolMathVector2D& vector);
  int Set(double x, double y) { return Set(ZolMathVector2D(x, y)); }
  operator const ZolMathVector2D&() const { return _vector; }

  double GetX() const { return _vector.GetX(); }
  double GetY() const { return _vector.GetY(); }
  void Get(double& x, double& y) const { _vector.Get(x, y); }
  const double* Data() const { return _vector.Data(); }
  ZolMathDirection2D Turned90() const { return _vector.Turned90(); }
  int IsParallel(const ZolMathVector2D& other) const { return _vector.IsParallel(other); }
  int IsOrthogonal(const ZolMathVector2D& other) const { return _vector.IsOrthogonal(other); }
  double GetAngleTo(const ZolMathVector2D& other) const { return _vector.GetAngleTo(other); }
  double AngleTo(const ZolMathVector2D& other) const { return _vector.GetAngleTo(other); }
  ZolMathVector2D operator-() const { return -_vector; }
  bool operator==(const ZolMathDirection2D&) const = default;

private:
  ZolMathVector2D _vector{1, 0};
};

/** Two doubles and nothing else: its address serves as an array of coordinates. */
class ZolMathPoint2D {
public:
  ZolMathPoint2D() = default;
  ZolMathPoint2D(double x, double y) : _x(x), _y(y) {}
  explicit ZolMathPoint2D(const double xy[2]) : _x(xy[0]), _y(xy[1]) {}
  explicit ZolMathPoint2D(const ZolMathPoint2Df& point) : _x(point.GetX()), _y(point.GetY()) {}

  double GetX() const { return _x; }
  double GetY() const { return _y; }
  void SetX(double x) { _x = x; }
  void SetY(double y) { _y = y; }
  void Set(double x, double y) { _x = x, _y = y; }
  void Get(double& x, double& y) const { x = _x, y = _y; }
  const double* Data() const { return &_x; }
  double DistanceTo(const ZolMathPoint2D& other) const { return std::hypot(other._x - _x, other._y - _y); }

  ZolMathVector2D operator-(const ZolMathPoint2D& p) const { return {_x - p._x, _y - p._y}; }
  ZolMathPoint2D operator-(const ZolMathVector2D& v) const { return {_x - v.GetX(), _y - v.GetY()}; }
  ZolMathPoint2D operator+(const ZolMathVector2D& v) const { return {_x + v.GetX(), _y + v.GetY()}; }
  /** Sum and multiple of coordinates, for middles. */
  ZolMathPoint2D operator+(const ZolMathPoint2D& p) const { return {_x + p._x, _y + p._y}; }
  ZolMathPoint2D operator*(double s) const { return {_x * s, _y * s}; }
  ZolMathPoint2D operator/(double s) const { return {_x / s, _y / s}; }
  ZolMathPoint2D& operator+=(const ZolMathVector2D& v) { return *this = *this + v; }
  ZolMathPoint2D& operator-=(const ZolMathVector2D& v) { return *this = *this - v; }
  bool operator==(const ZolMathPoint2D& p) const
  {
    return ZolIsSameNumber(_x, p._x) && ZolIsSameNumber(_y, p._y);
  }

private:
  double _x = 0, _y = 0;
};
static_assert(sizeof(ZolMathPoint2D) == 2 * sizeof(double));

inline ZolMathPoint2Df::ZolMathPoint2Df(const ZolMathPoint2D& point)
    : _x(static_cast<float>(point.GetX())), _y(static_cast<float>(point.GetY()))
{}
inline ZolMathVector2Df::ZolMathVector2Df(const ZolMathVector2D& vector)
    : _x(static_cast<float>(vector.GetX())), _y(static_cast<float>(vector.GetY()))
{}

/** Infinite line. Its scale is the length of parameter 1, so a line through two points runs from 0 to 1 between
 * them, and parameters are distances for a unit vector. */
class ZolMathLine2D {
public:
  /** The x axis. */
  ZolMathLine2D() = default;
  ZolMathLine2D(const ZolMathPoint2D& origin, const ZolMathVector2D& vector) { Set(origin, vector); }
  ZolMathLine2D(const ZolMathPoint2D& first, const ZolMathPoint2D& second) { Set(first, second); }

  /** 0 when done; 1 for a null length, and the line stays. */
  int Set(const ZolMathPoint2D& origin, const ZolMathVector2D& vector);
  int Set(const ZolMathPoint2D& first, const ZolMathPoint2D& second) { return Set(first, second - first); }

  const ZolMathPoint2D& GetOrigin() const { return _origin; }
  const ZolMathDirection2D& GetDirection() const { return _direction; }
  double GetScale() const { return _scale; }
  void SetOrigin(const ZolMathPoint2D& origin) { _origin = origin; }
  void SetDirection(const ZolMathDirection2D& direction) { _direction = direction; }
  /** Only a positive scale is taken. */
  void SetScale(double scale)
  {
    if (scale > 0) _scale = scale;
  }
  bool operator==(const ZolMathLine2D&) const = default;

  ZolMathPoint2D PointAt(double t) const { return _origin + _direction * (t * _scale); }
  /** Parameter and place of the perpendicular foot of a point; 0 when done. */
  int Project(const ZolMathPoint2D& point, double& t) const;
  int Project(const ZolMathPoint2D& point, ZolMathPoint2D& foot) const;
  int Project(const ZolMathPoint2D& point, double& t, ZolMathPoint2D& foot) const;

private:
  ZolMathPoint2D _origin;
  ZolMathDirection2D _direction;
  double _scale = 1;
};

int Projection(const ZolMathPoint2D& point, const ZolMathLine2D& line, double& t);
double Distance(const ZolMathPoint2D& point, const ZolMathLine2D& line);
/** 0 parallel, 1 one point, 2 the same line; parameters are given for one point only. */
int Intersect(const ZolMathLine2D& first, const ZolMathLine2D& second, double& t1, double& t2);

/** Affine map of the plane. */
class ZolMathTransformation2D {
public:
  enum Kind { Scaling = 1, Rotation = 2 };

  /** The identity. */
  ZolMathTransformation2D() = default;
  explicit ZolMathTransformation2D(const ZolMathVector2D& translation);
  /** A scaling by the ratio `value` or a rotation by the angle `value` about the centre. */
  ZolMathTransformation2D(double value, const ZolMathPoint2D& centre, int kind);
  /** The mirror image about a line. */
  explicit ZolMathTransformation2D(const ZolMathLine2D& mirror);
  /** In the order of GetCoef. */
  ZolMathTransformation2D(double c0, double c1, double c2, double c3, double c4, double c5);

  /** The map that takes p1, p2, p3 to q1, q2, q3. 0 when done; 1 when the first three are collinear, and the map
   * stays. */
  int Set(const ZolMathPoint2D& p1, const ZolMathPoint2D& p2, const ZolMathPoint2D& p3,
          const ZolMathPoint2D& q1, const ZolMathPoint2D& q2, const ZolMathPoint2D& q3);
  /** x' = c0 x + c2 y + c4, y' = c1 x + c3 y + c5. */
  void GetCoef(double c[6]) const;
  ZolMathVector2D GetTranslation() const { return _translation; }

  /** 1 and the values, or 0 and the arguments unchanged. The identity is each of them, with centre (0, 0). */
  int IsRotation(ZolMathPoint2D& centre, double& angle) const;
  int IsScaling(ZolMathPoint2D& centre, double& ratio) const;
  int IsTranslation(ZolMathVector2D& translation) const;
  /** 0 when done; 1 when there is none, and the argument stays. */
  int Inverse(ZolMathTransformation2D& inverse) const;

  /** `other` is applied first. */
  ZolMathTransformation2D operator*(const ZolMathTransformation2D& other) const;
  ZolMathPoint2D operator*(const ZolMathPoint2D& point) const;
  /** Vectors are not translated. */
  ZolMathVector2D operator*(const ZolMathVector2D& vector) const;
  ZolMathLine2D operator*(const ZolMathLine2D& line) const;
  bool operator==(const ZolMathTransformation2D&) const = default;

private:
  bool HasFixedPoint(ZolMathPoint2D& centre) const;

  ZolMathVector2D _u{1, 0}, _v{0, 1}, _translation;  // images of the axes
};

/** A place with two directions: how a handle lies. */
class ZolMathAxis2D {
public:
  ZolMathAxis2D() = default;
  explicit ZolMathAxis2D(const ZolMathPoint2D& origin) : _origin(origin) {}
  ZolMathAxis2D(const ZolMathPoint2D& origin, const ZolMathDirection2D& first,
                const ZolMathDirection2D& second)
      : _origin(origin), _first(first), _second(second)
  {}

  const ZolMathPoint2D& GetOrigin() const { return _origin; }
  const ZolMathDirection2D& GetFirstDirection() const { return _first; }
  const ZolMathDirection2D& GetSecondDirection() const { return _second; }
  void SetOrigin(const ZolMathPoint2D& origin) { _origin = origin; }
  void SetDirections(const ZolMathDirection2D& first, const ZolMathDirection2D& second)
  {
    _first = first;
    _second = second;
  }

private:
  ZolMathPoint2D _origin;
  ZolMathDirection2D _first, _second{0, 1};
};

/** Single-precision placement of a representation: images of the axes, and a translation. */
class Zol3x3Matrix {
public:
  /** The identity. */
  Zol3x3Matrix() = default;
  Zol3x3Matrix(const ZolMathVector2Df& xAxis, const ZolMathVector2Df& yAxis,
               const ZolMathVector2Df& translation)
      : _x(xAxis), _y(yAxis), _translation(translation)
  {}
  explicit Zol3x3Matrix(const ZolMathTransformation2D& placement);

  const ZolMathVector2Df& GetXAxis() const { return _x; }
  const ZolMathVector2Df& GetYAxis() const { return _y; }
  const ZolMathVector2Df& GetTranslation() const { return _translation; }

  /** This one is applied first, unlike with ZolMathTransformation2D. */
  Zol3x3Matrix operator*(const Zol3x3Matrix& next) const;
  ZolMathPoint2Df operator*(const ZolMathPoint2Df& point) const;
  bool operator==(const Zol3x3Matrix&) const = default;

private:
  ZolMathVector2Df _x{1, 0}, _y{0, 1}, _translation;
};

/** For vectors from one apex: `sense` is +1 when v lies counter-clockwise of u, else -1; the angles from u to v and
 * from u to w turn in that sense, in [0, 2 pi). */
void ZolMathVectorsToAngles(const ZolMathVector2D& u, const ZolMathVector2D& v, const ZolMathVector2D& w,
                            double& toV, double& toW, int& sense);

/** Length below which two places count as one where a service names no tolerance of its own. */
inline double ZolGetDefaultTolerance() { return 0.001; }

/** Points with any number of coordinates, given as one array a coordinate. */
class ZolMathSetOfPointsND {
public:
  /** 1 when all points lie within the tolerance of one line, or within the threshold of the first point. */
  static int IsLinear(std::initializer_list<const double*> coordinates, int count, double threshold,
                      double tolerance);
};
