#include "ZolSnappedPoint.h"

#include "IDMCurve2D.h"
#include "ZolI2DGeometricOperators.h"

HRESULT ZolSnappedPoint::PutOnCurve()
{
  double parameter = 0, place[2] = {};
  HRESULT result = _curve->ProjectPoint(1, _point.Data(), parameter);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
  bool isInside = false;
  ZOL_CHECK_TRUE(IsInside(parameter, isInside), return E_UNEXPECTED);
  if (!isInside) return S_FALSE;
  result = _curve->Evaluate(1, parameter, place);
  ZOL_CHECK_TRUE(SUCCEEDED(result), return E_UNEXPECTED);
  _point = ZolMathPoint2D(place);
  return S_OK;
}

HRESULT ZolSnappedPoint::PutOnLine(const ZolMathLine2D& line)
{
  if (_curve) {
    ZOL_CHECK_HANDLER(_operators, return E_UNEXPECTED);
    if (double t; MeetCurve(line, t)) _isFixed = true;
  } else if (!_held) {
    _held = line;
    line.Project(_point, _point);
  } else if (double t, u; Intersect(*_held, line, t, u) == 1) {
    _point = _held->PointAt(t);
    _isFixed = true;
  }
  return S_OK;
}

bool ZolSnappedPoint::SnapOn(const ZolMathPoint2D& candidate, ZolMathVector2D& direction)
{
  if (!_isFixed) {
    const ZolMathLine2D line(candidate, direction);
    bool moved = true;
    double t = 0;
    if (_curve) {
      if (!MeetCurve(line, t)) return false;
    } else if (!_held) {
      line.Project(_point, t, _point);
      _held = line;
    } else {
      double u;
      const int meetings = Intersect(line, *_held, t, u);
      if (!meetings) return false;
      moved = meetings == 1;
      if (moved) {
        _point = line.PointAt(t);
        _held = line;
      }
    }
    if (moved && t < 0) direction = -direction;
    _isFixed = moved && _hasSnapped;
  }
  _hasSnapped = true;
  if (_curve) _isFixed = true;
  return true;
}

bool ZolSnappedPoint::IsInside(double parameter, bool& isInside) const
{
  double first = 0, last = 0;
  if (FAILED(_curve->GetLimits(first, last))) return false;
  const double rounding = 1e-9 * (last - first);
  isInside = parameter >= first - rounding && parameter <= last + rounding;
  return true;
}

bool ZolSnappedPoint::MeetCurve(const ZolMathLine2D& line, double& t)
{
  ZOL_CHECK_HANDLER(_operators, return false);
  ZolMathPoint2D foot;
  line.Project(_point, foot);
  double place[2] = {}, parameter = 0;
  if (FAILED(_operators->IntersectLine(foot.Data(), line.GetDirection().Data(), _curve, place, parameter)))
    return false;
  bool isInside = false;
  ZOL_CHECK_TRUE(IsInside(parameter, isInside), return false);
  if (!isInside) return false;
  _point = ZolMathPoint2D(place);
  line.Project(_point, t);
  return true;
}
