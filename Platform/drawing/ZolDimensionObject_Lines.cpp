// Annotations hang on the dimension line and on the extension lines.

#include "ZolDimensionKinds.h"
#include "ZolDimensionObject.h"

// The second line, number 1, is there for each type that has extension lines at all. The first
// one, number 0, is the one that can be missing: in a half dimension, at a centre, or where the
// type has just one.
bool ZolDimensionObject::HasExtensionLine(int line) const
{
  if (ZolGetExtensionForm(_record.type) == ZolNoExtension) return false;
  if (line == 1) return true;
  // A line with one symbol begins at a centre. A chamfer shows the first one for its first symbol.
  const bool hasOneSymbol = _record.symbolCount == 1;
  if (_record.layout.isHalf || (hasOneSymbol && ZolIsCenterType(_record.type))) return false;
  return _record.type == ZolDrwDimChamfer ? !hasOneSymbol : !ZolHasOneExtensionLine(_record.type);
}

// Gives the visible part as distances along the path from its beginning: it starts after the
// blanking and ends an overrun past the full length. Both are kept in paper millimetres and scaled
// to the view here.
std::pair<double, double> ZolDimensionObject::GetExtensionLimits(int line) const
{
  // A type with one extension line draws it as number 1 but keeps its blanking and overrun at
  // index 0.
  const int side = ZolHasOneExtensionLine(_record.type) ? 0 : line;
  const double millimetre = GetViewMeasure().millimetre;
  return {_record.blankings[side] * millimetre,
          ZolExtensionPath(GetFigure(), line).GetLength() + _record.overruns[side] * millimetre};
}

/** 0 or 1 for an extension line, -1 for another part. */
static int GetExtensionNumber(int part)
{
  return part == ZolDimensionFirstExtension ? 0 : part == ZolDimensionSecondExtension ? 1 : -1;
}

// The parameter is a fraction of the line's length, so a place keeps its relative position when
// the dimension grows. With an extent from -20 to 30, parameter 0.5 gives shift 5.
ZolMathPoint2D ZolDimensionObject::GetPointOnLine(const ZolPlaceOnLine& place)
{
  const ZolDimensionFigure figure = GetFigure();
  if (const int line = GetExtensionNumber(place.line); line >= 0) {
    const ZolExtensionPath extension(figure, line);
    return extension.PointAt(extension.GetLength() * place.parameter);
  }
  const auto [start, end] = figure.GetExtent();
  return figure.GetPointAt(start + (end - start) * place.parameter);
}

// The point is first projected on the line, so it need not lie on it exactly.
ZolMathLine2D ZolDimensionObject::GetTangent(int line, const ZolMathPoint2D& point)
{
  const ZolDimensionFigure figure = GetFigure();
  if (const int side = GetExtensionNumber(line); side >= 0) {
    const ZolExtensionPath extension(figure, side);
    return {extension.PointAt(extension.GetDistanceOf(point)), extension.GetDirectionAt(point)};
  }
  const double shift = figure.GetShiftOf(point);
  return {figure.GetPointAt(shift), figure.GetDirectionAt(shift)};
}

// Returns a default place when the mode asks for no line or the figure is invalid; GetDirections
// takes a zero line as that answer.
ZolPlaceOnLine ZolDimensionObject::FindPlaceOnLine(ZolAssProjectingMode mode, const ZolMathPoint2D& point)
{
  const ZolDimensionFigure figure = GetFigure();
  const bool isOnLine = mode >= ZolAssOnExtensionLine && mode != ZolAssOnDimensionValue;
  if (!isOnLine || !figure.isValid) return {};

  std::vector<ZolPlaceOnLine> places;
  // An extent of no length is left out, as the parameter is divided by it.
  if (const auto [start, end] = figure.GetExtent(); start != end) {
    const double parameter = (figure.GetShiftOf(point) - start) / (end - start);
    places.push_back({ZolDimensionMainLine, std::clamp(parameter, 0.0, 1.0)});
  }
  for (const int line : {0, 1}) {
    const ZolExtensionPath extension(figure, line);
    const double length = extension.GetLength();
    if (mode != ZolAssOnExtensionLine || !HasExtensionLine(line) || length == 0) continue;
    // The overrun counts as part of the line, so the parameter may exceed 1: with length 40 and
    // overrun 2 it reaches 1.05.
    const double distance = std::clamp(extension.GetDistanceOf(point), 0.0, GetExtensionLimits(line).second);
    places.push_back({line ? ZolDimensionSecondExtension : ZolDimensionFirstExtension, distance / length});
  }
  const auto isNearer = [&](const ZolPlaceOnLine& a, const ZolPlaceOnLine& b) {
    return GetPointOnLine(a).DistanceTo(point) < GetPointOnLine(b).DistanceTo(point);
  };
  // The dimension line is entered first and min_element keeps the first of equals, so it wins over
  // an extension line at the same distance.
  return places.empty() ? ZolPlaceOnLine() : *std::min_element(places.begin(), places.end(), isNearer);
}

HRESULT ZolDimensionObject::GetDirections(const ZolMathPoint2D& p, double angle,
                                          ZolListPtrZolMathPoint2D& points,
                                          ZolListPtrZolMathDirection2D& directions, int mode, int& count)
{
  const ZolPlaceOnLine place = FindPlaceOnLine(static_cast<ZolAssProjectingMode>(mode), p);
  if (!place.line) return ZolAnnotationObject::GetDirections(p, angle, points, directions, mode, count);
  const ZolMathPoint2D on = GetPointOnLine(place);
  const ZolMathDirection2D along = GetTangent(place.line, on).GetDirection();
  // The readable direction is settled before the angle is added, so the given degrees count from
  // the text direction and are not flipped themselves.
  const double turned =
      GetViewMeasure().TurnToBeRead(std::atan2(along.GetY(), along.GetX())) + angle * ZolDegreeToRadian;
  points.Append(new ZolMathPoint2D(on));
  directions.Append(new ZolMathDirection2D(std::cos(turned), std::sin(turned)));
  count = 1;
  return S_OK;
}
