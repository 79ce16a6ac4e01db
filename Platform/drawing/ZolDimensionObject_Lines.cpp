// Annotations hang on the dimension line and on the extension lines.

#include "ZolDimensionKinds.h"
#include "ZolDimensionObject.h"

ZolMathPoint2D ZolDimensionObject::GetPointOnLine(const ZolPlaceOnLine& place)
{
  const ZolDimensionFigure figure = GetFigure();
  if (place.line == ZolDimensionFirstExtension) return figure.e1 + (figure.d1 - figure.e1) * place.parameter;
  if (place.line == ZolDimensionSecondExtension) return figure.e2 + (figure.d2 - figure.e2) * place.parameter;
  const double start = figure.GetShiftOf(figure.d1), end = figure.GetShiftOf(figure.d2);
  return figure.GetPointAt(start + (end - start) * place.parameter);
}

ZolPlaceOnLine ZolDimensionObject::FindPlaceOnLine(ZolAssProjectingMode mode, const ZolMathPoint2D& point)
{
  const ZolDimensionFigure figure = GetFigure();
  const bool isOnLine = mode >= ZolAssOnExtensionLine && mode != ZolAssOnDimensionValue;
  if (!isOnLine || !figure.isValid) return {};

  std::vector<ZolPlaceOnLine> places;
  const double start = figure.GetShiftOf(figure.d1), end = figure.GetShiftOf(figure.d2);
  if (figure.shape != ZolDimensionFigure::Other && start != end) {
    const double parameter = (figure.GetShiftOf(point) - start) / (end - start);
    places.push_back({ZolDimensionMainLine, std::clamp(parameter, 0.0, 1.0)});
  }
  const auto addExtension = [&](int line, const ZolMathPoint2D& anchor, const ZolMathPoint2D& foot,
                                double overrun) {
    const ZolMathVector2D along = foot - anchor;
    if (along.Norm() == 0) return;
    const double parameter = (point - anchor) * along / along.Norm2();
    places.push_back({line, std::clamp(parameter, 0.0, 1 + overrun / along.Norm())});
  };
  if (mode == ZolAssOnExtensionLine) {
    const double millimetre = GetViewMeasure().millimetre;
    addExtension(ZolDimensionFirstExtension, figure.e1, figure.d1, _record.overruns[0] * millimetre);
    addExtension(ZolDimensionSecondExtension, figure.e2, figure.d2, _record.overruns[1] * millimetre);
  }
  const auto isNearer = [&](const ZolPlaceOnLine& a, const ZolPlaceOnLine& b) {
    return GetPointOnLine(a).DistanceTo(point) < GetPointOnLine(b).DistanceTo(point);
  };
  return places.empty() ? ZolPlaceOnLine() : *std::min_element(places.begin(), places.end(), isNearer);
}

HRESULT ZolDimensionObject::GetDirections(const ZolMathPoint2D& p, double angle,
                                          ZolListPtrZolMathPoint2D& points,
                                          ZolListPtrZolMathDirection2D& directions, int mode, int& count)
{
  const ZolPlaceOnLine place = FindPlaceOnLine(static_cast<ZolAssProjectingMode>(mode), p);
  if (!place.line) return ZolAnnotationObject::GetDirections(p, angle, points, directions, mode, count);
  const ZolDimensionFigure figure = GetFigure();
  const ZolMathVector2D along = place.line == ZolDimensionFirstExtension ? figure.d1 - figure.e1
                                : place.line == ZolDimensionSecondExtension
                                    ? figure.d2 - figure.e2
                                    : figure.GetDirectionAt(figure.GetShiftOf(GetPointOnLine(place)));
  const double turned =
      ZolGetReadingAngle(std::atan2(along.GetY(), along.GetX())) + angle * ZolDegreeToRadian;
  points.Append(new ZolMathPoint2D(p));
  directions.Append(new ZolMathDirection2D(std::cos(turned), std::sin(turned)));
  count = 1;
  return S_OK;
}
