#pragma once
// Points, vectors, planes, frames and affine maps of space: plain values in double precision, as in ZolMath2D.h.

#include "ZolMath2D.h"

class ZolMathVector;
class ZolMathPoint;

/** Single precision, for representations. */
class ZolMathPointf {
public:
  ZolMathPointf() = default;
  ZolMathPointf(float x, float y, float z) : _x(x), _y(y), _z(z) {}
  explicit ZolMathPointf(const ZolMathPoint& point);

  float GetX() const { return _x; }
  float GetY() const { return _y; }
  float GetZ() const { return _z; }
  bool operator==(const ZolMathPointf&) const = default;

private:
  float _x = 0, _y = 0, _z = 0;
};

class ZolMathVectorf {
public:
  ZolMathVectorf() = default;
  ZolMathVectorf(float x, float y, float z) : _x(x), _y(y), _z(z) {}
  explicit ZolMathVectorf(const ZolMathVector& vector);

  float GetX() const { return _x; }
  float GetY() const { return _y; }
  float GetZ() const { return _z; }
  bool operator==(const ZolMathVectorf&) const = default;

private:
  float _x = 0, _y = 0, _z = 0;
};

class ZolMathVector {
public:
  ZolMathVector() = default;
  ZolMathVector(double x, double y, double z) : _x(x), _y(y), _z(z) {}
  explicit ZolMathVector(const double xyz[3]) : _x(xyz[0]), _y(xyz[1]), _z(xyz[2]) {}
  explicit ZolMathVector(const ZolMathVectorf& vector)
      : _x(vector.GetX()), _y(vector.GetY()), _z(vector.GetZ())
  {}

  double GetX() const { return _x; }
  double GetY() const { return _y; }
  double GetZ() const { return _z; }
  void SetX(double x) { _x = x; }
  void SetY(double y) { _y = y; }
  void SetZ(double z) { _z = z; }
  void Set(double x, double y, double z) { _x = x, _y = y, _z = z; }
  void Get(double& x, double& y, double& z) const { x = _x, y = _y, z = _z; }
  const double* Data() const { return &_x; }

  double Norm() const { return std::hypot(_x, _y, _z); }
  /** The square of the norm. */
  double Norm2() const { return _x * _x + _y * _y + _z * _z; }
  /** 0 when done; 1 for the null vector, which stays. */
  int Normalize();
  /** Both senses count. */
  int IsParallel(const ZolMathVector& other) const;
  int IsOrthogonal(const ZolMathVector& other) const;
  /** In [0, pi]; 0 when one is null. */
  double GetAngleTo(const ZolMathVector& other) const;
  /** Signed about the axis, in (-pi, pi]; 0 when one is null. */
  double GetAngleTo(const ZolMathVector& other, const ZolMathVector& axis) const;

  ZolMathVector operator-() const { return {-_x, -_y, -_z}; }
  ZolMathVector& operator+=(const ZolMathVector& v) { return *this = {_x + v._x, _y + v._y, _z + v._z}; }
  ZolMathVector& operator-=(const ZolMathVector& v) { return *this = {_x - v._x, _y - v._y, _z - v._z}; }
  ZolMathVector& operator*=(double s) { return *this = {_x * s, _y * s, _z * s}; }
  ZolMathVector& operator/=(double s) { return *this = {_x / s, _y / s, _z / s}; }
  bool operator==(const ZolMathVector& v) const
  {
    return ZolIsSameNumber(_x, v._x) && ZolIsSameNumber(_y, v._y) && ZolIsSameNumber(_z, v._z);
  }

private:
  double _x = 0, _y = 0, _z = 0;
};

inline ZolMathVector operator+(const ZolMathVector& a, const ZolMathVector& b)
{
  return ZolMathVector(a) += b;
}
inline ZolMathVector operator-(const ZolMathVector& a, const ZolMathVector& b)
{
  return ZolMathVector(a) -= b;
}
inline ZolMathVector operator*(const ZolMathVector& v, double s) { return ZolMathVector(v) *= s; }
inline ZolMathVector operator*(double s, const ZolMathVector& v) { return ZolMathVector(v) *= s; }
inline ZolMathVector operator/(const ZolMathVector& v, double s) { return ZolMathVector(v) /= s; }
/** Scalar product. */
inline double operator*(const ZolMathVector& a, const ZolMathVector& b)
{
  return a.GetX() * b.GetX() + a.GetY() * b.GetY() + a.GetZ() * b.GetZ();
}
/** Cross product. */
inline ZolMathVector operator^(const ZolMathVector& a, const ZolMathVector& b)
{
  return {a.GetY() * b.GetZ() - a.GetZ() * b.GetY(), a.GetZ() * b.GetX() - a.GetX() * b.GetZ(),
          a.GetX() * b.GetY() - a.GetY() * b.GetX()};
}

/** A vector kept at norm 1. A null vector leaves it unchanged. */
class ZolMathDirection {
public:
  ZolMathDirection() = default;
  ZolMathDirection(double x, double y, double z) { Set(x, y, z); }
  ZolMathDirection(const ZolMathVector& vector) { Set(vector); }

  /** 0 when done, 1 for a null vector. */
  int Set(const ZolMathVector& vector);
  int Set(double x, double y, double z) { return Set(ZolMathVector(x, y, z)); }
  operator const ZolMathVector&() const { return _vector; }

  double GetX() const { return _vector.GetX(); }
  double GetY() const { return _vector.GetY(); }
  double GetZ() const { return _vector.GetZ(); }
  void Get(double& x, double& y, double& z) const { _vector.Get(x, y, z); }
  const double* Data() const { return _vector.Data(); }
  int IsParallel(const ZolMathVector& other) const { return _vector.IsParallel(other); }
  int IsOrthogonal(const ZolMathVector& other) const { return _vector.IsOrthogonal(other); }
  double GetAngleTo(const ZolMathVector& other) const { return _vector.GetAngleTo(other); }
  double GetAngleTo(const ZolMathVector& other, const ZolMathVector& axis) const
  {
    return _vector.GetAngleTo(other, axis);
  }
  ZolMathVector operator-() const { return -_vector; }

private:
  ZolMathVector _vector{1, 0, 0};
};

class ZolMathPoint {
public:
  ZolMathPoint() = default;
  ZolMathPoint(double x, double y, double z) : _x(x), _y(y), _z(z) {}
  explicit ZolMathPoint(const double xyz[3]) : _x(xyz[0]), _y(xyz[1]), _z(xyz[2]) {}
  explicit ZolMathPoint(const ZolMathPointf& point) : _x(point.GetX()), _y(point.GetY()), _z(point.GetZ()) {}

  double GetX() const { return _x; }
  double GetY() const { return _y; }
  double GetZ() const { return _z; }
  void SetX(double x) { _x = x; }
  void SetY(double y) { _y = y; }
  void SetZ(double z) { _z = z; }
  void Set(double x, double y, double z) { _x = x, _y = y, _z = z; }
  void Get(double& x, double& y, double& z) const { x = _x, y = _y, z = _z; }
  const double* Data() const { return &_x; }
  double DistanceTo(const ZolMathPoint& other) const { return (other - *this).Norm(); }

  ZolMathVector operator-(const ZolMathPoint& p) const { return {_x - p._x, _y - p._y, _z - p._z}; }
  ZolMathPoint operator-(const ZolMathVector& v) const
  {
    return {_x - v.GetX(), _y - v.GetY(), _z - v.GetZ()};
  }
  ZolMathPoint operator+(const ZolMathVector& v) const
  {
    return {_x + v.GetX(), _y + v.GetY(), _z + v.GetZ()};
  }
  /** Sum and multiple of coordinates, for middles. */
  ZolMathPoint operator+(const ZolMathPoint& p) const { return {_x + p._x, _y + p._y, _z + p._z}; }
  ZolMathPoint operator*(double s) const { return {_x * s, _y * s, _z * s}; }
  ZolMathPoint operator/(double s) const { return {_x / s, _y / s, _z / s}; }
  ZolMathPoint& operator+=(const ZolMathVector& v) { return *this = *this + v; }
  ZolMathPoint& operator-=(const ZolMathVector& v) { return *this = *this - v; }
  bool operator==(const ZolMathPoint& p) const
  {
    return ZolIsSameNumber(_x, p._x) && ZolIsSameNumber(_y, p._y) && ZolIsSameNumber(_z, p._z);
  }

private:
  double _x = 0, _y = 0, _z = 0;
};

inline ZolMathPointf::ZolMathPointf(const ZolMathPoint& point)
    : _x(static_cast<float>(point.GetX())),
      _y(static_cast<float>(point.GetY())),
      _z(static_cast<float>(point.GetZ()))
{}
inline ZolMathVectorf::ZolMathVectorf(const ZolMathVector& vector)
    : _x(static_cast<float>(vector.GetX())),
      _y(static_cast<float>(vector.GetY())),
      _z(static_cast<float>(vector.GetZ()))
{}

/** Infinite line of space; the x axis by default. */
class ZolMathLine {
public:
  ZolMathLine() = default;
  ZolMathLine(const ZolMathPoint& origin, const ZolMathDirection& direction)
      : _origin(origin), _direction(direction)
  {}

  const ZolMathPoint& GetOrigin() const { return _origin; }
  const ZolMathDirection& GetDirection() const { return _direction; }

private:
  ZolMathPoint _origin;
  ZolMathDirection _direction;
};

/** Origin and two directions, kept as given. The XY plane by default. */
class ZolMathPlane {
public:
  ZolMathPlane() = default;
  ZolMathPlane(const ZolMathPoint& origin, const ZolMathVector& u, const ZolMathVector& v)
      : _origin(origin), _u(u), _v(v)
  {}

  void GetOrigin(ZolMathPoint& origin) const { origin = _origin; }
  void GetDirections(ZolMathVector& u, ZolMathVector& v) const { u = _u, v = _v; }
  /** The unit vector u ^ v. */
  void GetNormal(ZolMathVector& normal) const;
  void SetOrigin(const ZolMathPoint& origin) { _origin = origin; }
  void SetDirections(const ZolMathVector& u, const ZolMathVector& v) { _u = u, _v = v; }

  ZolMathPoint PointAt(double x, double y) const { return _origin + (_u * x + _v * y); }
  /** Parameters of the perpendicular foot of a point. 0 when done; 1 when the directions span no plane. */
  int Project(const ZolMathPoint& point, double& x, double& y) const;
  /** Where the line through a point along a vector, in both senses, meets the plane. 1 and the place, or 0 when it
   * is parallel. */
  int Intersect(const ZolMathPoint& from, const ZolMathVector& along, ZolMathPoint& place) const;
  bool operator==(const ZolMathPlane&) const = default;

private:
  ZolMathPoint _origin;
  ZolMathVector _u{1, 0, 0}, _v{0, 1, 0};
};

/** Three column vectors; the identity by default. */
class ZolMath3x3Matrix {
public:
  ZolMath3x3Matrix() = default;
  ZolMath3x3Matrix(const ZolMathVector& first, const ZolMathVector& second, const ZolMathVector& third)
      : _columns{first, second, third}
  {}

  const ZolMathVector& GetFirstColumn() const { return _columns[0]; }
  const ZolMathVector& GetSecondColumn() const { return _columns[1]; }
  const ZolMathVector& GetThirdColumn() const { return _columns[2]; }
  double Determinant() const { return (_columns[0] ^ _columns[1]) * _columns[2]; }
  /** Makes it orthonormal: the first column keeps its direction, the others their sides. 0 when done; 1 when the
   * columns span no space, and the matrix stays. */
  int MakeIsometry();
  /** 0 when done; 1 when there is none, and the argument stays. */
  int Inverse(ZolMath3x3Matrix& inverse) const;

  ZolMathVector operator*(const ZolMathVector& v) const
  {
    return _columns[0] * v.GetX() + _columns[1] * v.GetY() + _columns[2] * v.GetZ();
  }
  ZolMath3x3Matrix operator*(const ZolMath3x3Matrix& other) const
  {
    return {*this * other._columns[0], *this * other._columns[1], *this * other._columns[2]};
  }
  bool operator==(const ZolMath3x3Matrix&) const = default;

private:
  ZolMathVector _columns[3]{{1, 0, 0}, {0, 1, 0}, {0, 0, 1}};
};

/** Frame of space: origin and three directions. */
class ZolMathAxis {
public:
  ZolMathAxis() = default;
  explicit ZolMathAxis(const ZolMathPoint& origin) : _origin(origin) {}
  ZolMathAxis(const ZolMathPoint& origin, const ZolMathDirection& first, const ZolMathDirection& second,
              const ZolMathDirection& third)
      : _origin(origin), _first(first), _second(second), _third(third)
  {}

  const ZolMathPoint& GetOrigin() const { return _origin; }
  const ZolMathDirection& GetFirstDirection() const { return _first; }
  const ZolMathDirection& GetSecondDirection() const { return _second; }
  const ZolMathDirection& GetThirdDirection() const { return _third; }
  void SetOrigin(const ZolMathPoint& origin) { _origin = origin; }
  void SetDirections(const ZolMathDirection& first, const ZolMathDirection& second,
                     const ZolMathDirection& third)
  {
    _first = first;
    _second = second;
    _third = third;
  }

private:
  ZolMathPoint _origin;
  ZolMathDirection _first, _second{0, 1, 0}, _third{0, 0, 1};
};

/** Affine map of space. */
class ZolMathTransformation {
public:
  /** The identity. */
  ZolMathTransformation() = default;
  explicit ZolMathTransformation(const ZolMathVector& translation) : _translation(translation) {}
  ZolMathTransformation(const ZolMath3x3Matrix& linear, const ZolMathVector& translation)
      : _linear(linear), _translation(translation)
  {}
  /** Lays the frame `from` on `to`. With the default frame as `to`: coordinates measured in `from`. */
  ZolMathTransformation(const ZolMathAxis& from, const ZolMathAxis& to);

  const ZolMath3x3Matrix& GetMatrix() const { return _linear; }
  const ZolMathVector& GetTranslation() const { return _translation; }
  /** 0 when done; 1 when there is none, and the argument stays. */
  int Inverse(ZolMathTransformation& inverse) const;

  /** `other` is applied first. */
  ZolMathTransformation operator*(const ZolMathTransformation& other) const
  {
    return {_linear * other._linear, _linear * other._translation + _translation};
  }
  ZolMathPoint operator*(const ZolMathPoint& point) const
  {
    return ZolMathPoint() + (_linear * (point - ZolMathPoint()) + _translation);
  }
  /** Vectors are not translated. */
  ZolMathVector operator*(const ZolMathVector& vector) const { return _linear * vector; }
  ZolMathPlane operator*(const ZolMathPlane& plane) const;
  bool operator==(const ZolMathTransformation&) const = default;

private:
  ZolMath3x3Matrix _linear;
  ZolMathVector _translation;
};

/** Single-precision placement of a representation in space: images of the axes, and a translation. */
class Zol4x4Matrix {
public:
  /** The identity. */
  Zol4x4Matrix() = default;
  Zol4x4Matrix(const ZolMathVectorf& xAxis, const ZolMathVectorf& yAxis, const ZolMathVectorf& zAxis,
               const ZolMathVectorf& translation)
      : _x(xAxis), _y(yAxis), _z(zAxis), _translation(translation)
  {}
  explicit Zol4x4Matrix(const ZolMathTransformation& placement);

  const ZolMathVectorf& GetXAxis() const { return _x; }
  const ZolMathVectorf& GetYAxis() const { return _y; }
  const ZolMathVectorf& GetZAxis() const { return _z; }
  const ZolMathVectorf& GetTranslation() const { return _translation; }

  /** This one is applied first, unlike with ZolMathTransformation. */
  Zol4x4Matrix operator*(const Zol4x4Matrix& next) const;
  ZolMathPointf operator*(const ZolMathPointf& point) const;
  bool operator==(const Zol4x4Matrix&) const = default;

private:
  ZolMathTransformation AsTransformation() const;

  ZolMathVectorf _x{1, 0, 0}, _y{0, 1, 0}, _z{0, 0, 1}, _translation;
};
