/*
 * Double-precision vector, plane, matrix and frame calculations, with a single-precision matrix
 * that widens to double for its products. Degeneracy is judged relative to the lengths involved,
 * so the unit of length does not matter. Methods returning int do not share one convention:
 * Intersect and the Is tests give 1 for yes, the others give 0 for success. Inverting a
 * transformation relies on the matrix inverse, and laying one frame on another relies on both.
 */
#include "ZolMath3D.h"

namespace {

constexpr double AngularTolerance = 1e-8;

ZolMath3x3Matrix Directions(const ZolMathAxis& axis)
{
  return {axis.GetFirstDirection(), axis.GetSecondDirection(), axis.GetThirdDirection()};
}

}  // namespace

int ZolMathVector::Normalize()
{
  const double norm = Norm();
  // Negated so that a NaN norm is refused along with zero.
  if (!(norm > 0)) return 1;
  *this /= norm;
  return 0;
}

int ZolMathVector::IsParallel(const ZolMathVector& other) const
{
  // The cross product's norm is both lengths times the sine, so a null vector counts as parallel
  // to everything.
  return (*this ^ other).Norm() <= AngularTolerance * Norm() * other.Norm();
}

int ZolMathVector::IsOrthogonal(const ZolMathVector& other) const
{
  return std::abs(*this * other) <= AngularTolerance * Norm() * other.Norm();
}

double ZolMathVector::GetAngleTo(const ZolMathVector& other) const
{
  return std::atan2((*this ^ other).Norm(), *this * other);
}

double ZolMathVector::GetAngleTo(const ZolMathVector& other, const ZolMathVector& axis) const
{
  const double angle = GetAngleTo(other);
  // Opposite vectors keep +pi. From x to y about -z, the cross product is z, its product with the
  // axis is -1, and the result is -pi/2.
  return (*this ^ other) * axis < 0 && angle < ZolPI ? -angle : angle;
}

int ZolMathDirection::Set(const ZolMathVector& vector)
{
  ZolMathVector unit = vector;
  if (unit.Normalize()) return 1;
  _vector = unit;
  return 0;
}

void ZolMathPlane::GetNormal(ZolMathVector& normal) const
{
  normal = _u ^ _v;
  normal.Normalize();
}

int ZolMathPlane::Project(const ZolMathPoint& point, double& x, double& y) const
{
  if (_u.IsParallel(_v)) return 1;
  const ZolMathVector d = point - _origin;
  // Solves the normal equations, as u and v may be skew or not unit. With u = (1,0,0), v =
  // (1,1,0), d = (3,2,5): du = 3, dv = 5, determinant 1, so x = 1, y = 2.
  const double uu = _u * _u, uv = _u * _v, vv = _v * _v, du = d * _u, dv = d * _v;
  const double determinant = uu * vv - uv * uv;
  x = (du * vv - dv * uv) / determinant;
  y = (dv * uu - du * uv) / determinant;
  return 0;
}

int ZolMathPlane::Intersect(const ZolMathPoint& from, const ZolMathVector& along, ZolMathPoint& place) const
{
  ZolMathVector normal;
  GetNormal(normal);
  if (normal.IsOrthogonal(along)) return 0;
  place = from + along * ((_origin - from) * normal / (along * normal));
  return 1;
}

int ZolMath3x3Matrix::MakeIsometry()
{
  ZolMathVector first = _columns[0];
  if (first.Normalize()) return 1;
  ZolMathVector second = _columns[1] - first * (_columns[1] * first);
  // Tested on the original column, because normalizing would blow up a remainder of mere rounding
  // error into a direction.
  if (first.IsParallel(_columns[1]) || second.Normalize()) return 1;
  const ZolMathVector third = first ^ second;
  const double side = third * _columns[2];
  if (third.IsOrthogonal(_columns[2])) return 1;
  *this = {first, second, side < 0 ? -third : third};
  return 0;
}

int ZolMath3x3Matrix::Inverse(ZolMath3x3Matrix& inverse) const
{
  const double determinant = Determinant();
  const double size = _columns[0].Norm() * _columns[1].Norm() * _columns[2].Norm();
  if (std::abs(determinant) <= AngularTolerance * size) return 1;
  const ZolMathVector a = (_columns[1] ^ _columns[2]) / determinant;  // the rows of the inverse
  const ZolMathVector b = (_columns[2] ^ _columns[0]) / determinant;
  const ZolMathVector c = (_columns[0] ^ _columns[1]) / determinant;
  // The constructor takes columns, hence the transposition.
  inverse = {{a.GetX(), b.GetX(), c.GetX()}, {a.GetY(), b.GetY(), c.GetY()}, {a.GetZ(), b.GetZ(), c.GetZ()}};
  return 0;
}

ZolMathTransformation::ZolMathTransformation(const ZolMathAxis& from, const ZolMathAxis& to)
{
  ZolMathTransformation measured;
  // When the directions of `from` span no space, the result stays the identity.
  if (ZolMathTransformation(Directions(from), from.GetOrigin() - ZolMathPoint()).Inverse(measured)) return;
  *this = ZolMathTransformation(Directions(to), to.GetOrigin() - ZolMathPoint()) * measured;
}

int ZolMathTransformation::Inverse(ZolMathTransformation& inverse) const
{
  ZolMath3x3Matrix linear;
  if (_linear.Inverse(linear)) return 1;
  inverse = {linear, -(linear * _translation)};
  return 0;
}

ZolMathPlane ZolMathTransformation::operator*(const ZolMathPlane& plane) const
{
  ZolMathPoint origin;
  ZolMathVector u, v;
  plane.GetOrigin(origin);
  plane.GetDirections(u, v);
  // Directions are not renormalized, so plane parameters still name corresponding points.
  return {*this * origin, *this * u, *this * v};
}

Zol4x4Matrix::Zol4x4Matrix(const ZolMathTransformation& placement)
    : _x(placement.GetMatrix().GetFirstColumn()),
      _y(placement.GetMatrix().GetSecondColumn()),
      _z(placement.GetMatrix().GetThirdColumn()),
      _translation(placement.GetTranslation())
{}

ZolMathTransformation Zol4x4Matrix::AsTransformation() const
{
  return {{ZolMathVector(_x), ZolMathVector(_y), ZolMathVector(_z)}, ZolMathVector(_translation)};
}

Zol4x4Matrix Zol4x4Matrix::operator*(const Zol4x4Matrix& next) const
{
  return Zol4x4Matrix(next.AsTransformation() * AsTransformation());
}

ZolMathPointf Zol4x4Matrix::operator*(const ZolMathPointf& point) const
{
  return ZolMathPointf(AsTransformation() * ZolMathPoint(point));
}
