#include "ZolMath2D.h"

#include <algorithm>

namespace {

constexpr double AngularTolerance = 1e-8;
constexpr double CoefficientTolerance = 1e-10;

bool IsNear(double a, double b)
{
  return std::abs(a - b) <= CoefficientTolerance * std::max(1.0, std::abs(b));
}

}  // namespace

int ZolMathVector2D::Normalize()
{
  const double norm = Norm();
  if (!(norm > 0)) return 1;
  *this /= norm;
  return 0;
}

int ZolMathVector2D::IsParallel(const ZolMathVector2D& other) const
{
  return std::abs(*this ^ other) <= AngularTolerance * Norm() * other.Norm();
}

double ZolMathVector2D::GetAngleTo(const ZolMathVector2D& other) const
{
  const double angle = std::atan2(*this ^ other, *this * other);
  return angle <= -ZolPI ? ZolPI : angle;
}

int ZolMathDirection2D::Set(const ZolMathVector2D& vector)
{
  ZolMathVector2D unit = vector;
  if (unit.Normalize()) return 1;
  _vector = unit;
  return 0;
}

int ZolMathLine2D::Set(const ZolMathPoint2D& origin, const ZolMathVector2D& vector)
{
  if (_direction.Set(vector)) return 1;
  _origin = origin;
  _scale = vector.Norm();
  return 0;
}

int ZolMathLine2D::Project(const ZolMathPoint2D& point, double& t) const
{
  t = (point - _origin) * _direction / _scale;
  return 0;
}

int ZolMathLine2D::Project(const ZolMathPoint2D& point, ZolMathPoint2D& foot) const
{
  double t;
  return Project(point, t, foot);
}

int ZolMathLine2D::Project(const ZolMathPoint2D& point, double& t, ZolMathPoint2D& foot) const
{
  Project(point, t);
  foot = PointAt(t);
  return 0;
}

int Projection(const ZolMathPoint2D& point, const ZolMathLine2D& line, double& t)
{
  return line.Project(point, t);
}

double Distance(const ZolMathPoint2D& point, const ZolMathLine2D& line)
{
  return std::abs(line.GetDirection() ^ (point - line.GetOrigin()));
}

int Intersect(const ZolMathLine2D& first, const ZolMathLine2D& second, double& t1, double& t2)
{
  const ZolMathVector2D between = second.GetOrigin() - first.GetOrigin();
  if (first.GetDirection().IsParallel(second.GetDirection())) {
    const double size = std::max({1.0, first.GetScale(), second.GetScale(), between.Norm()});
    return Distance(second.GetOrigin(), first) <= AngularTolerance * size ? 2 : 0;
  }
  const double cross = first.GetDirection() ^ second.GetDirection();
  t1 = (between ^ second.GetDirection()) / (cross * first.GetScale());
  t2 = (between ^ first.GetDirection()) / (cross * second.GetScale());
  return 1;
}

ZolMathTransformation2D::ZolMathTransformation2D(const ZolMathVector2D& translation)
    : _translation(translation)
{}

ZolMathTransformation2D::ZolMathTransformation2D(double value, const ZolMathPoint2D& centre, int kind)
{
  if (kind == Rotation)
    _u = {std::cos(value), std::sin(value)};
  else
    _u = {value, 0};
  _v = _u.Turned90();
  _translation = centre - *this * centre;
}

ZolMathTransformation2D::ZolMathTransformation2D(const ZolMathLine2D& mirror)
{
  const double x = mirror.GetDirection().GetX();
  const double y = mirror.GetDirection().GetY();
  _u = {x * x - y * y, 2 * x * y};
  _v = {2 * x * y, y * y - x * x};
  _translation = mirror.GetOrigin() - *this * mirror.GetOrigin();
}

ZolMathTransformation2D::ZolMathTransformation2D(double c0, double c1, double c2, double c3, double c4,
                                                 double c5)
    : _u(c0, c1), _v(c2, c3), _translation(c4, c5)
{}

int ZolMathTransformation2D::Set(const ZolMathPoint2D& p1, const ZolMathPoint2D& p2, const ZolMathPoint2D& p3,
                                 const ZolMathPoint2D& q1, const ZolMathPoint2D& q2, const ZolMathPoint2D& q3)
{
  const ZolMathVector2D a = p2 - p1, b = p3 - p1;
  if (a.IsParallel(b)) return 1;
  const double area = a ^ b;
  const ZolMathVector2D imageA = q2 - q1, imageB = q3 - q1;
  _u = (imageA * b.GetY() - imageB * a.GetY()) / area;
  _v = (imageB * a.GetX() - imageA * b.GetX()) / area;
  _translation = {};
  _translation = q1 - *this * p1;
  return 0;
}

void ZolMathTransformation2D::GetCoef(double c[6]) const
{
  _u.Get(c[0], c[1]);
  _v.Get(c[2], c[3]);
  _translation.Get(c[4], c[5]);
}

/** The centre of a rotation or scaling; the origin when the map is the identity, none for a translation. */
bool ZolMathTransformation2D::HasFixedPoint(ZolMathPoint2D& centre) const
{
  // (1 - u, -v) * centre = translation
  const ZolMathVector2D a = ZolMathVector2D(1, 0) - _u, b = ZolMathVector2D(0, 1) - _v;
  const double determinant = a ^ b;
  if (std::abs(determinant) <= CoefficientTolerance * CoefficientTolerance) {
    if (_translation.Norm() > CoefficientTolerance) return false;
    centre = ZolMathPoint2D();
    return true;
  }
  centre = ZolMathPoint2D((_translation ^ b) / determinant, (a ^ _translation) / determinant);
  return true;
}

int ZolMathTransformation2D::IsRotation(ZolMathPoint2D& centre, double& angle) const
{
  const ZolMathVector2D v = _u.Turned90();
  if (!IsNear(_u.Norm(), 1) || !IsNear(_v.GetX(), v.GetX()) || !IsNear(_v.GetY(), v.GetY())) return 0;
  if (!HasFixedPoint(centre)) return 0;
  angle = ZolMathVector2D(1, 0).GetAngleTo(_u);
  return 1;
}

int ZolMathTransformation2D::IsScaling(ZolMathPoint2D& centre, double& ratio) const
{
  const double r = _u.GetX();
  if (!IsNear(_v.GetY(), r) || !IsNear(_u.GetY(), 0) || !IsNear(_v.GetX(), 0)) return 0;
  if (!HasFixedPoint(centre)) return 0;
  ratio = r;
  return 1;
}

int ZolMathTransformation2D::IsTranslation(ZolMathVector2D& translation) const
{
  if (!IsNear(_u.GetX(), 1) || !IsNear(_u.GetY(), 0) || !IsNear(_v.GetX(), 0) || !IsNear(_v.GetY(), 1))
    return 0;
  translation = _translation;
  return 1;
}

int ZolMathTransformation2D::Inverse(ZolMathTransformation2D& inverse) const
{
  if (_u.IsParallel(_v)) return 1;
  const double determinant = _u ^ _v;
  ZolMathTransformation2D result(_v.GetY() / determinant, -_u.GetY() / determinant, -_v.GetX() / determinant,
                                 _u.GetX() / determinant, 0, 0);
  result._translation = -(result * _translation);
  inverse = result;
  return 0;
}

ZolMathTransformation2D ZolMathTransformation2D::operator*(const ZolMathTransformation2D& other) const
{
  ZolMathTransformation2D product;
  product._u = *this * other._u;
  product._v = *this * other._v;
  product._translation = *this * other._translation + _translation;
  return product;
}

ZolMathPoint2D ZolMathTransformation2D::operator*(const ZolMathPoint2D& point) const
{
  return ZolMathPoint2D() + (_u * point.GetX() + _v * point.GetY() + _translation);
}

ZolMathVector2D ZolMathTransformation2D::operator*(const ZolMathVector2D& vector) const
{
  return _u * vector.GetX() + _v * vector.GetY();
}

ZolMathLine2D ZolMathTransformation2D::operator*(const ZolMathLine2D& line) const
{
  return ZolMathLine2D(*this * line.PointAt(0), *this * line.PointAt(1));
}

Zol3x3Matrix::Zol3x3Matrix(const ZolMathTransformation2D& placement)
    : _x(placement * ZolMathVector2D(1, 0)),
      _y(placement * ZolMathVector2D(0, 1)),
      _translation(placement.GetTranslation())
{}

Zol3x3Matrix Zol3x3Matrix::operator*(const Zol3x3Matrix& next) const
{
  auto turned = [&next](const ZolMathVector2Df& v) {
    return ZolMathVector2Df(next._x.GetX() * v.GetX() + next._y.GetX() * v.GetY(),
                            next._x.GetY() * v.GetX() + next._y.GetY() * v.GetY());
  };
  const ZolMathVector2Df moved = turned(_translation);
  return {turned(_x),
          turned(_y),
          {moved.GetX() + next._translation.GetX(), moved.GetY() + next._translation.GetY()}};
}

ZolMathPoint2Df Zol3x3Matrix::operator*(const ZolMathPoint2Df& point) const
{
  return {_x.GetX() * point.GetX() + _y.GetX() * point.GetY() + _translation.GetX(),
          _x.GetY() * point.GetX() + _y.GetY() * point.GetY() + _translation.GetY()};
}

void ZolMathVectorsToAngles(const ZolMathVector2D& u, const ZolMathVector2D& v, const ZolMathVector2D& w,
                            double& toV, double& toW, int& sense)
{
  sense = (u ^ v) > 0 ? 1 : -1;
  auto turned = [&u, sense](const ZolMathVector2D& other) {
    const double angle = u.GetAngleTo(other) * sense;
    return angle < 0 ? angle + 2 * ZolPI : angle;
  };
  toV = turned(v);
  toW = turned(w);
}

int ZolMathSetOfPointsND::IsLinear(std::initializer_list<const double*> coordinates, int count,
                                   double threshold, double tolerance)
{
  // Scalar product of the vectors from the first point to the points i and j.
  const auto product = [&coordinates](int i, int j) {
    double sum = 0;
    for (const double* values : coordinates) sum += (values[i] - values[0]) * (values[j] - values[0]);
    return sum;
  };
  int farthest = 0;
  for (int i = 1; i < count; ++i)
    if (product(i, i) > product(farthest, farthest)) farthest = i;
  const double length = count > 0 ? std::sqrt(product(farthest, farthest)) : 0;
  if (length <= threshold) return 1;
  for (int i = 1; i < count; ++i) {
    const double along = product(i, farthest) / length;
    if (product(i, i) - along * along > tolerance * tolerance) return 0;
  }
  return 1;
}
