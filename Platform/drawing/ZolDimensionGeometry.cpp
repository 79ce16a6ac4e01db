/*
 * Works out the geometry of dimensions in two stages. ZolFindDimensionSource reduces the measured
 * elements to a source, which is a length, an angle, a circle or a curve, and ZolLayOutDimension
 * applies a layout to it to get the figure: the dimension line, the anchors of its extension lines
 * and the value. ZolMoveDimensionLine goes the other way, from a point to the layout that brings
 * the line there, and so has to use the same anchors and directions. Places on a finished figure
 * are shifts along its line, counted from the middle.
 */
#include "ZolDimensionGeometry.h"

#include <algorithm>
#include <limits>
#include <tuple>

#include "ZolAnnotationBox.h"
#include "ZolQozTolerances.h"

namespace {

// Points closer than this count as one, and a length must exceed it to be valid.
const double Near = ZolQozTolerances().GetTolerance(ZolQozTolerances::Length);

ZolMathVector2D DirectionOf(double angle) { return {std::cos(angle), std::sin(angle)}; }

/** Never null: what has no extent any more lies along the x axis. */
ZolMathVector2D Unit(const ZolMathVector2D& v) { return ZolMathDirection2D(v); }

const ZolPlaneLine* LineOf(const ZolMeasuredGeometry& element) { return element.GetLine(); }

const ZolPlaneEllipse* CircleOf(const ZolMeasuredGeometry& element)
{
  // A true ellipse gives null here, so that it never passes for something with a single radius.
  const ZolPlaneEllipse* const ellipse = element.GetEllipse();
  return ellipse && ellipse->IsCircle() ? ellipse : nullptr;
}

/** From the middle always the start, wherever the curve has moved. */
ZolMathPoint2D NearerEnd(const ZolPlaneCurve& curve, const ZolMathPoint2D& point)
{
  const ZolMathPoint2D start = curve.GetStart(), end = curve.GetEnd();
  return start.DistanceTo(point) <= end.DistanceTo(point) + Near ? start : end;
}

// The side is bounded: on one from 0 to 10, a point beside 14 falls to t = 1.4 and is brought back
// to its end at 10. A side without extent gives its one point.
ZolMathPoint2D NearestOnSide(const std::array<ZolMathPoint2D, 2>& side, const ZolMathPoint2D& point)
{
  double t = 0;
  const ZolMathLine2D line(side[0], side[1]);
  line.Project(point, t);
  return side[0] == side[1] ? side[0] : line.PointAt(std::clamp(t, 0.0, 1.0));
}

/** Where a distance to an element is taken: at a point itself, at the centre of a circle. */
ZolMathPoint2D AnchorOf(const ZolMeasuredGeometry& element)
{
  // The order matters: a chosen anchor comes before the centre, and only curves without either use
  // the end nearer to the picked point.
  if (!element.curve) return element.point;
  if (element.anchor) return *element.anchor;
  if (const ZolPlaneEllipse* const ellipse = element.GetEllipse()) return ellipse->GetCenter();
  return NearerEnd(*element.curve, element.point);
}

// One line is measured from end to end. Of two elements each gives an anchor, and a line without a
// chosen anchor may give the foot of the perpendicular instead: for a line along the x axis and
// the point (3, 5), the foot is (3, 0) and the distance 5.
bool FindDistance(const std::vector<ZolMeasuredGeometry>& elements, ZolDimensionSource& source)
{
  if (elements.size() == 1) {
    const ZolPlaneLine* const line = LineOf(elements[0]);
    if (line) source = ZolDimensionSource::FromPoints(line->GetStart(), line->GetEnd());
    return line != nullptr;
  }
  if (elements.size() != 2) return false;
  const ZolPlaneLine *const first = LineOf(elements[0]), *const second = LineOf(elements[1]);
  const ZolMathPoint2D a = AnchorOf(elements[0]), b = AnchorOf(elements[1]);
  const auto footOn = [](const ZolPlaneLine& line, const ZolMathPoint2D& point) {
    double t;
    line.Project(point, t);
    return line.PointAt(t);
  };
  // Of two parallel lines only the second gets a foot, dropped from the anchor of the first. Lines
  // that are not parallel are measured between their anchors.
  const bool isAcross = first && second && first->GetDirection().IsParallel(second->GetDirection());
  // What lies opposite to a line is measured at right angles to it.
  const bool isFirstFoot = first && !second && !elements[0].anchor;
  const bool isSecondFoot = second && (isAcross || !first) && !elements[1].anchor;
  source = ZolDimensionSource::FromPoints(isFirstFoot ? footOn(*first, b) : a,
                                          isSecondFoot ? footOn(*second, a) : b);
  // Only a circle with a picked side has such a radius; MoveAnchors uses it to go from the centre
  // to the rim.
  const auto getRadius = [](const ZolMeasuredGeometry& element) {
    const ZolPlaneEllipse* const circle = element.side ? CircleOf(element) : nullptr;
    return circle ? *element.side - circle->GetCenter() : ZolMathVector2D();
  };
  source.firstRadius = getRadius(elements[0]);
  source.secondRadius = getRadius(elements[1]);
  if (first || second) source.element = (first ? first : second)->GetDirection();
  // From a chosen point of it a line is not measured as a whole.
  const bool isFromLine = isFirstFoot || isSecondFoot || isAcross;
  if (!isFromLine) return true;
  source.across = source.element.Turned90();
  // The anchors before a foot was dropped, kept for a layout that measures in a slanting
  // direction.
  source.ends = {a, b};
  // Prefers the extent in which the line is seen to that of the line itself. Extension lines begin
  // somewhere on it.
  const auto takeSide = [&](auto& side, const ZolPlaneLine* line, const ZolMeasuredGeometry& of) {
    if (line && !of.anchor) side = of.seen.value_or(std::array{line->GetStart(), line->GetEnd()});
  };
  takeSide(source.firstSide, first, elements[0]);
  takeSide(source.secondSide, second, elements[1]);
  return true;
}

/** A cylinder of which one side was picked: the other one lies opposite to its axis. */
bool FindWidth(const ZolMeasuredGeometry& side, const ZolMathLine2D& axis, ZolDimensionSource& source)
{
  // Goes twice the way to the foot on the axis: with the axis on y = 0, an edge at y = 5 gets its
  // counterpart at -5, which makes a width of 10.
  const auto reflect = [&axis](const ZolMathPoint2D& point) {
    double t;
    axis.Project(point, t);
    return point + (axis.PointAt(t) - point) * 2;
  };
  // The copy keeps the remaining data of the side, but everything that has a place must be
  // reflected, or the distance would mix both sides.
  ZolMeasuredGeometry other = side;
  other.point = reflect(side.point);
  if (side.anchor) other.anchor = reflect(*side.anchor);
  if (side.seen) other.seen = {reflect((*side.seen)[0]), reflect((*side.seen)[1])};
  other.curve =
      std::make_shared<ZolPlaneLine>(reflect(side.curve->GetStart()), reflect(side.curve->GetEnd()));
  return FindDistance({other, side}, source);
}

/** A cylinder that is seen from aside, by its edges or by its axis and one of them. */
bool FindCylinder(const std::vector<ZolMeasuredGeometry>& elements, ZolDimensionSource& source)
{
  const ZolPlaneLine* const first = elements.empty() ? nullptr : LineOf(elements[0]);
  // A single edge is enough when it knows the axis of its cylinder.
  if (elements.size() == 1) {
    const auto& axis = elements[0].axis;
    return first && axis && FindWidth(elements[0], {(*axis)[0], (*axis)[1]}, source);
  }
  const ZolPlaneLine* const second = elements.size() == 2 ? LineOf(elements[1]) : nullptr;
  if (!first || !second || !first->GetDirection().IsParallel(second->GetDirection())) return false;
  // Two edges, or two axes, are simply a distance apart. With one axis among them, the edge is
  // reflected at it to give the full width.
  if (elements[0].isAxis == elements[1].isAxis) return FindDistance(elements, source);
  const int axis = elements[0].isAxis ? 0 : 1;
  const ZolPlaneLine& line = *LineOf(elements[axis]);
  return FindWidth(elements[1 - axis], {line.GetStart(), line.GetEnd()}, source);
}

// Needs two lines with exactly one intersection, which becomes the apex; parallel ones are
// refused.
bool FindAngle(const std::vector<ZolMeasuredGeometry>& elements, ZolDimensionSource& source)
{
  const ZolPlaneLine* lines[2] = {};
  if (elements.size() != 2 || !(lines[0] = LineOf(elements[0])) || !(lines[1] = LineOf(elements[1])))
    return false;
  double t[2];
  if (Intersect({lines[0]->GetOrigin(), lines[0]->GetDirection()},
                {lines[1]->GetOrigin(), lines[1]->GetDirection()}, t[0], t[1]) != 1)
    return false;
  source.kind = ZolDimensionSource::Angle;
  source.center = lines[0]->PointAt(t[0]);
  for (int i = 0; i < 2; ++i) {
    // The side on which the line was picked; it may have gone from there.
    const std::array ends{lines[i]->GetStart(), lines[i]->GetEnd()};
    const double length = ends[0].DistanceTo(ends[1]);
    double picked;
    lines[i]->Project(elements[i].point, picked);
    // The pick may lie beyond a line that has become shorter since.
    picked = std::clamp(picked, 0.0, length);
    // With the apex at 4 on a line from 0 to 10, a pick at 7 takes the end at 10 and one at 2 the
    // end at 0. A pick on the apex itself says nothing, so the longer part is taken, here towards
    // 10.
    const bool isBefore = std::abs(picked - t[i]) < Near ? t[i] > length / 2 : picked < t[i];
    (i ? source.second : source.first) = ends[isBefore ? 0 : 1];
    auto& side = i ? source.secondSide : source.firstSide;
    side = elements[i].seen.value_or(ends);
    // Afterwards each side runs towards the picked end, which FindArcRadius relies on.
    if (isBefore) std::swap(side[0], side[1]);
  }
  return true;
}

/** A curve, or its part between two further points. */
bool FindCurve(const std::vector<ZolMeasuredGeometry>& elements, ZolDimensionSource& source)
{
  // The first element is the curve, the second and third give its limits. Without them the whole
  // curve is measured.
  if (elements.empty() || !elements[0].curve || elements.size() > 3) return false;
  source.kind = ZolDimensionSource::Curve;
  source.curve = elements[0].curve;
  source.curve->GetLimits(source.from, source.to);
  // Start as the curve's own limits, so that a limit which is not given keeps its value.
  double limits[2] = {source.from, source.to};
  for (std::size_t i = 1; i < elements.size(); ++i)
    if (source.curve->Project(AnchorOf(elements[i]), limits[i - 1])) return false;
  // One given end: the other one is that of the curve which the user has chosen.
  if (elements.size() == 2 && elements[0].anchor) source.curve->Project(*elements[0].anchor, limits[1]);
  // The limits may come in either order: 7 and 3 give the part from 3 to 7, and the anchors are
  // taken from the sorted values.
  std::tie(source.from, source.to) = std::minmax(limits[0], limits[1]);
  source.first = source.curve->PointAt(source.from);
  source.second = source.curve->PointAt(source.to);
  // Two limits at the same place leave nothing to measure.
  return source.to > source.from;
}

// The first line is the chamfer, followed by one or two reference lines, none of them parallel to
// it. The length runs between the chamfer's ends, but its direction is that of the first
// reference.
bool FindChamfer(const std::vector<ZolMeasuredGeometry>& elements, ZolDimensionSource& source)
{
  if (elements.size() < 2 || elements.size() > 3) return false;
  const ZolPlaneLine* const chamfer = LineOf(elements[0]);
  for (std::size_t i = 1; i < elements.size(); ++i) {
    const ZolPlaneLine* const reference = LineOf(elements[i]);
    if (!chamfer || !reference || reference->GetDirection().IsParallel(chamfer->GetDirection())) return false;
  }
  source = ZolDimensionSource::FromPoints(chamfer->GetStart(), chamfer->GetEnd());
  source.element = LineOf(elements[1])->GetDirection();
  return true;
}

/** The direction that the user has laid down, if any. */
std::optional<ZolMathVector2D> GetForcedDirection(const ZolDimensionLayout& layout)
{
  // The measure mode goes before the representation, so a horizontal measure wins over a vertical
  // representation.
  if (layout.measure == ZolDrwDimMeasureHorizontal) return ZolMathVector2D(1, 0);
  if (layout.measure == ZolDrwDimMeasureVertical) return ZolMathVector2D(0, 1);
  if (layout.measure == ZolDrwDimMeasureUserDirection) return DirectionOf(layout.reference);
  if (layout.representation == ZolDrwDimRepLinearHorizontal) return ZolMathVector2D(1, 0);
  if (layout.representation == ZolDrwDimRepLinearVertical) return ZolMathVector2D(0, 1);
  return std::nullopt;
}

/** The unit direction in which a length is measured, from the first to the second anchor. */
ZolMathVector2D GetMeasuredDirection(ZolDrwDimType type, const ZolDimensionSource& source,
                                     const ZolDimensionLayout& layout)
{
  const ZolMathVector2D apart = source.second - source.first;
  const bool isFromLine = source.across.Norm() > 0, isChamfer = type == ZolDrwDimChamfer;
  // Two anchors at the same place have no direction between them, so that of the element stands
  // in.
  const bool isAlongElement = (isChamfer || apart.Norm() < Near) && source.element.Norm() > 0;
  ZolMathVector2D u = isFromLine ? source.across : isAlongElement ? source.element : apart;
  // A cylinder that is seen from aside is as wide as its sides are apart, however it is measured.
  const bool isWidth = isFromLine && (ZolIsRadiusType(type) || ZolIsDiameterType(type));
  const auto forced = GetForcedDirection(layout);
  // A direction of the user replaces the one found, except where the element itself is asked for,
  // for a chamfer and for the width of a cylinder.
  if (forced && layout.measure != ZolDrwDimMeasureOnElement && !isChamfer && !isWidth) u = *forced;
  u = Unit(u);
  // Points from the first anchor to the second, so that the measured value does not become
  // negative.
  return u * apart < 0 ? -u : u;
}

/** With its anchors where they are measured in the direction of the layout. */
ZolDimensionSource MoveAnchors(ZolDrwDimType type, const ZolDimensionSource& source,
                               const ZolDimensionLayout& layout)
{
  ZolDimensionSource moved = source;
  ZolMathVector2D u = GetMeasuredDirection(type, source, layout);
  // A foot on a line suits only a measurement across that line or along it. For another direction
  // the anchors from before are taken back, and the direction is found anew because they may
  // change its sense.
  if (!u.IsParallel(source.across) && !u.IsParallel(source.element)) {
    moved.first = source.ends[0], moved.second = source.ends[1];
    u = GetMeasuredDirection(type, moved, layout);
  }
  if ((moved.second - moved.first) * u < Near) return moved;  // the other element lies aside
  // Right between both sides the one that faces the other element.
  moved.first += u * (source.firstRadius.Norm() * (source.firstRadius * u < -Near ? -1 : 1));
  // The whole radius is applied along the measured direction, whatever angle the side was picked
  // at. With centres at 0 and 20 and radii of 3 and 4, both picked on the right, the anchors are 3
  // and 24. Picked on the left, the second one is at 16; picked at the top it is at 16 too, as
  // that side faces the first circle.
  moved.second += u * (source.secondRadius.Norm() * (source.secondRadius * u > Near ? 1 : -1));
  return moved;
}

/** The diameter of a circle that is measured beside it, by a straight dimension line. */
ZolDimensionSource GetDiameter(const ZolDimensionSource& source, const ZolDimensionLayout& layout)
{
  // Without a laid down direction the line angle decides. A radius of 5 around the origin at angle
  // 0 gives the points (-5, 0) and (5, 0).
  const ZolMathVector2D radius =
      GetForcedDirection(layout).value_or(DirectionOf(layout.lineAngle)) * source.radius;
  return ZolDimensionSource::FromPoints(source.center - radius, source.center + radius);
}

ZolDimensionFigure LayOutLength(ZolDrwDimType type, const ZolDimensionSource& measured,
                                const ZolDimensionLayout& layout)
{
  ZolDimensionFigure figure;
  const ZolDimensionSource source = MoveAnchors(type, measured, layout);
  const ZolMathVector2D across = source.second - source.first;
  // Taken from the moved anchors, which may lie in the opposite order to the centres.
  const ZolMathVector2D u = GetMeasuredDirection(type, source, layout), n = u.Turned90();
  // The offset counts from the first anchor, and the second end follows along the measured
  // direction. From (0, 0) to (10, 4), measured horizontally, the line is 10 long and the second
  // extension line takes up the difference of 4.
  figure.d1 = source.first + n * layout.offset;
  figure.d2 = figure.d1 + u * (across * u);
  // A line that is measured across carries the dimension line itself, as far as it goes.
  const auto findAnchor = [&](const auto& side, const ZolMathPoint2D& point, const ZolMathPoint2D& end) {
    // Such a line is used from its nearest place, so the extension line starts where the drawn
    // side ends or has no length at all.
    return side[0] == side[1] || !source.across.IsParallel(u) ? point : NearestOnSide(side, end);
  };
  figure.e1 = findAnchor(source.firstSide, source.first, figure.d1);
  figure.e2 = findAnchor(source.secondSide, source.second, figure.d2);
  figure.d3 = figure.middle = (figure.d1 + figure.d2) / 2;
  figure.e3 = (figure.e1 + figure.e2) / 2;
  figure.direction = u;
  figure.value = across * u;
  // Sources of this kind span the full width, so a radius takes the half from the middle to the
  // second end: with ends at 0 and 10 the line runs from 5 to 10, its middle is 7.5 and the value
  // 5. The first end has to move before the middle is taken again.
  if (ZolIsRadiusType(type)) {
    figure.value /= 2;
    figure.e1 = figure.e3;
    figure.d1 = figure.middle;
    figure.d3 = figure.middle = (figure.d1 + figure.d2) / 2;
  }
  figure.isValid = figure.value > Near;
  return figure;
}

ZolDimensionFigure LayOutAngle(const ZolDimensionSource& source, const ZolDimensionLayout& layout)
{
  ZolDimensionFigure figure;
  const ZolMathPoint2D apex = source.center;
  ZolMathVector2D sides[2] = {Unit(source.first - apex), Unit(source.second - apex)};
  // Tells which way round the first side reaches the second. It still holds after the sector is
  // changed, since each step below keeps the sense.
  const double sense = (sides[0] ^ sides[1]) < 0 ? -1 : 1;
  // Each step goes on to the next of the four sectors: sides at 0 and 60 degrees become 60 and
  // 180, then 180 and 240, then 240 and 360.
  for (int i = layout.sector & 3; i; --i) {
    const ZolMathVector2D next = -sides[0];
    sides[0] = sides[1], sides[1] = next;
  }
  // The next bit takes the rest of the full turn, run through in the opposite sense: 300 degrees
  // instead of 60.
  const bool isComplement = layout.sector & 4;
  double opening = std::abs(sides[0].GetAngleTo(sides[1]));
  if (isComplement) opening = 2 * ZolPI - opening;
  const double turn = isComplement ? -sense : sense;

  const double start = std::atan2(sides[0].GetY(), sides[0].GetX());
  const ZolMathVector2D bisector = DirectionOf(start + turn * opening / 2);
  figure.e3 = figure.d3 = apex;
  figure.d1 = apex + sides[0] * layout.offset;
  figure.d2 = apex + sides[1] * layout.offset;
  // After an odd number of steps the first ray lies along the second line, so the sides that carry
  // the extension lines change places as well.
  figure.e1 = NearestOnSide(layout.sector & 1 ? source.secondSide : source.firstSide, figure.d1);
  figure.e2 = NearestOnSide(layout.sector & 1 ? source.firstSide : source.secondSide, figure.d2);
  figure.shape = ZolDimensionFigure::Arc;
  figure.middle = apex + bisector * layout.offset;
  // The tangent at the middle, pointing from the first side to the second. GetPointAt finds from
  // it which way a positive shift turns.
  figure.direction = bisector.Turned90() * turn;
  figure.value = opening;
  figure.isValid = opening > ZolQozTolerances().GetTolerance(ZolQozTolerances::Angle);
  return figure;
}

ZolDimensionFigure LayOutCircle(ZolDrwDimType type, const ZolDimensionSource& source,
                                const ZolDimensionLayout& layout)
{
  ZolDimensionFigure figure;
  const bool isRadius = ZolIsRadiusType(type);
  // Without a curve, or when the point cannot be projected, the circle counts as complete. Only
  // the upper limit is tested, which relies on Project giving a parameter that is not below the
  // first one.
  const auto isOnCurve = [&](const ZolMathPoint2D& end) {
    double t, first, last;
    if (!source.curve || source.curve->Project(end, t)) return true;
    source.curve->GetLimits(first, last);
    return t <= last;
  };
  const auto isEnd = [&](const ZolMathPoint2D& end) {
    return source.curve && NearerEnd(*source.curve, end).DistanceTo(end) < Near;
  };
  // An end beside the arc gets its extension line from the nearer end of the arc, bent around the
  // centre.
  const auto findAnchor = [&](const ZolMathPoint2D& end) {
    return isOnCurve(end) ? end : NearerEnd(*source.curve, end);
  };
  // With its value on the hollow side of an arc a radius runs through the centre to the arc itself.
  const ZolMathVector2D toValue = DirectionOf(layout.lineAngle) * source.radius;
  // For an arc from 0 to 90 degrees and a value at 225, the place opposite, at 45, lies on the
  // arc: the line runs from the centre to there. An opposite place that is just an end of the arc
  // does not count.
  const ZolMathPoint2D opposite = source.center - toValue;
  const bool isThroughCenter =
      isRadius && !isOnCurve(source.center + toValue) && isOnCurve(opposite) && !isEnd(opposite);
  const ZolMathVector2D radius = isThroughCenter ? -toValue : toValue;
  figure.e3 = source.center;
  figure.d1 = isRadius ? source.center : source.center - radius;
  figure.d2 = source.center + radius;
  // A radius begins at its centre, which leaves the first extension line without length.
  figure.e1 = isRadius ? source.center : findAnchor(figure.d1);
  figure.e2 = findAnchor(figure.d2);
  figure.hasRoundExtensions = true;
  figure.d3 = (figure.d1 + figure.d2) / 2;
  // The middle, from which shifts count, stays on the side of the value even when the line is
  // drawn towards the other side.
  figure.middle = isThroughCenter ? source.center + toValue / 2 : figure.d3;
  figure.direction = Unit(radius);
  figure.value = source.radius * (isRadius ? 1 : 2);
  figure.isValid = source.radius > Near;
  return figure;
}

/** Where a curve bends more sharply than its offset line is away, that line runs back: the loop is cut off. */
void CutLoops(std::vector<ZolMathPoint2D>& outline)
{
  // Neighbouring chords and the two ends of a closed line meet at their end points, which must not
  // pass for a crossing.
  const auto isInside = [](double t) { return t > 1e-6 && t < 1 - 1e-6; };
  // The inner loop starts from the far end, so the widest loop at a chord goes first, along with
  // smaller ones inside it.
  for (std::size_t i = 0; i + 3 < outline.size(); ++i)
    for (std::size_t j = outline.size() - 2; j > i + 1; --j) {
      const ZolMathLine2D first(outline[i], outline[i + 1]), second(outline[j], outline[j + 1]);
      double t1, t2;
      if (Intersect(first, second, t1, t2) != 1 || !isInside(t1) || !isInside(t2)) continue;
      // The crossing replaces the point after the first chord. With a crossing of the chords from
      // 2 and from 6, point 3 moves there, points 4 to 6 go, and the line continues with 7.
      outline[i + 1] = first.PointAt(t1);
      outline.erase(outline.begin() + i + 2, outline.begin() + j + 1);
      break;
    }
}

// Carries the measured part aside by the offset for the dimension line, while the value is the
// length of the curve itself and does not depend on the offset.
ZolDimensionFigure LayOutCurve(const ZolDimensionSource& source, const ZolDimensionLayout& layout)
{
  ZolDimensionFigure figure;
  const ZolPlaneCurve& curve = *source.curve;
  const double half = (source.from + source.to) / 2;
  const bool isClosed = curve.PointAt(source.from).DistanceTo(curve.PointAt(source.to)) < Near;
  const auto carry = [&](double t) {
    // A parallel line has the shape of the curve, an offset line its distance everywhere, as any line around a closed curve.
    const double where = layout.representation == ZolDrwDimRepParallel && !isClosed ? half : t;
    return curve.PointAt(t) + Unit(curve.DerivativeAt(where)).Turned90() * layout.offset;
  };
  figure.e1 = curve.PointAt(source.from);
  figure.e2 = curve.PointAt(source.to);
  figure.d1 = carry(source.from);
  figure.d2 = carry(source.to);
  figure.d3 = figure.middle = carry(half);
  if (const auto* const ellipse = dynamic_cast<const ZolPlaneEllipse*>(&curve))
    figure.e3 = ellipse->GetCenter();
  figure.shape =
      dynamic_cast<const ZolPlaneLine*>(&curve) ? ZolDimensionFigure::Straight : ZolDimensionFigure::Other;
  figure.direction = Unit(curve.DerivativeAt(half));
  // A curve other than a line has no simple formula for its offset line, so it is kept as 65
  // points joined by 64 chords.
  if (figure.shape == ZolDimensionFigure::Other) {
    constexpr int Chords = 64;
    bool runsBack = false;
    for (int i = 0; i <= Chords; ++i) {
      const double t = source.from + (source.to - source.from) * i / Chords;
      figure.outline.push_back(carry(t));
      // A chord that runs against the curve's own direction shows that the offset is greater than
      // the bend allows.
      runsBack = runsBack || (i && (figure.outline[i] - figure.outline[i - 1]) * curve.DerivativeAt(t) < 0);
    }
    // Only then are loops cut, so that a curve which crosses itself keeps its shape.
    if (runsBack) CutLoops(figure.outline);
    // The middle is now that of the outline's length, which can differ from the middle of the
    // parameter. Both calls need the shape and the finished outline.
    figure.d3 = figure.middle = figure.GetPointAt(0);
    figure.direction = figure.GetDirectionAt(0);
  }

  // Simpson's rule on the speed: exact for lines and circles.
  constexpr int Steps = 256;
  // The weights run 1, 4, 2, 4 and so on to 1, which needs an even number of steps. For a quarter
  // of a circle with radius 10 the speed is 10 throughout, and the sum gives about 15.708.
  const double step = (source.to - source.from) / Steps;
  for (int i = 0; i <= Steps; ++i) {
    const int weight = i == 0 || i == Steps ? 1 : i % 2 ? 4 : 2;
    figure.value += weight * curve.DerivativeAt(source.from + i * step).Norm() * step / 3;
  }
  figure.isValid = figure.value > Near;
  return figure;
}

}  // namespace

// ---- sources

ZolDimensionSource ZolDimensionSource::FromPoints(const ZolMathPoint2D& first, const ZolMathPoint2D& second)
{
  ZolDimensionSource source;
  source.first = first;
  source.second = second;
  return source;
}

// The apex is the inner end of both sides, so that they run outwards like those found from lines.
ZolDimensionSource ZolDimensionSource::FromAngle(const ZolMathPoint2D& apex, const ZolMathPoint2D& first,
                                                 const ZolMathPoint2D& second)
{
  ZolDimensionSource source;
  source.kind = Angle;
  source.first = first;
  source.second = second;
  source.center = apex;
  source.firstSide = {apex, first};
  source.secondSide = {apex, second};
  return source;
}

ZolDimensionSource ZolDimensionSource::FromCircle(const ZolMathPoint2D& center, double radius)
{
  ZolDimensionSource source;
  source.kind = Circle;
  source.center = center;
  source.radius = radius;
  return source;
}

ZolDimensionSource ZolDimensionSource::Transform(const ZolMathTransformation2D& similarity) const
{
  ZolDimensionSource image = *this;
  // Places are moved with the whole transformation. The directions and radii further down are
  // vectors, for which a displacement must not count.
  for (ZolMathPoint2D* point :
       {&image.first, &image.second, &image.center, &image.firstSide[0], &image.firstSide[1],
        &image.secondSide[0], &image.secondSide[1], &image.ends[0], &image.ends[1]})
    *point = similarity * *point;
  image.element = similarity * element;
  image.across = similarity * across;
  image.firstRadius = similarity * firstRadius;
  image.secondRadius = similarity * secondRadius;
  // The scale is read from the image of one unit vector, which is enough because a similarity
  // stretches equally in all directions.
  image.radius = radius * (similarity * ZolMathVector2D(1, 0)).Norm();
  if (!curve) return image;
  image.curve = curve->Transform(similarity);
  // The mirrored curve counts its parameter the other way: a part from 0.2 to 1 becomes -1 to
  // -0.2, and its two anchors change places with the limits.
  if (ZolIsMirror(similarity) && dynamic_cast<const ZolPlaneEllipse*>(curve.get())) {
    // An arc always runs counter-clockwise.
    image.from = -to, image.to = -from;
    if (kind == Curve) std::swap(image.first, image.second);
  }
  return image;
}

// True when exactly one end of the measured part lies where a closed ellipse has its start. With
// both or neither there, the answer is no.
bool ZolDimensionSource::EndsWhereCircleBegins() const
{
  const auto* const ellipse = dynamic_cast<const ZolPlaneEllipse*>(curve.get());
  if (kind != Curve || !ellipse || ellipse->GetStart().DistanceTo(ellipse->GetEnd()) > Near) return false;
  const ZolMathPoint2D begin = ellipse->GetStart();
  return (first.DistanceTo(begin) < Near) != (second.DistanceTo(begin) < Near);
}

bool ZolFindDimensionSource(ZolDrwDimType type, const std::vector<ZolMeasuredGeometry>& elements,
                            ZolDimensionSource& source)
{
  // Filled apart from the result, so that the caller's source stays as it was when the elements do
  // not fit.
  ZolDimensionSource found;
  bool fits = false;
  const ZolPlaneEllipse* const circle = elements.size() == 1 ? CircleOf(elements[0]) : nullptr;
  const bool isLine = elements.size() == 1 && LineOf(elements[0]);
  switch (type) {
    case ZolDrwDimDistance:
    case ZolDrwDimDistanceOffset:
    case ZolDrwDimMinimumDistance: fits = FindDistance(elements, found); break;
    case ZolDrwDimLength:
      // A single element must be a line here; with more, the first is the curve and the others
      // limit it. A part of a line then becomes a plain length between two points, which can be
      // laid out in other directions too.
      fits = isLine ? FindDistance(elements, found) : elements.size() > 1 && FindCurve(elements, found);
      if (fits && found.kind == ZolDimensionSource::Curve && LineOf(elements[0]))
        found = ZolDimensionSource::FromPoints(found.first, found.second);
      break;
    case ZolDrwDimLengthCurvilinear: fits = FindCurve(elements, found); break;
    case ZolDrwDimLengthCircular:
      fits = !elements.empty() && CircleOf(elements[0]) && FindCurve(elements, found);
      break;
    case ZolDrwDimAngle:
    case ZolDrwDimAngle2: fits = FindAngle(elements, found); break;
    case ZolDrwDimChamfer: fits = FindChamfer(elements, found); break;
    default:
      // A type that is handled nowhere in this switch fits no elements.
      if (!ZolIsRadiusType(type) && !ZolIsDiameterType(type)) break;
      if (circle) {
        // The major axis of a circle is as long as its radius. The curve is kept as well, because
        // on an arc the layout has to know where it ends.
        found = ZolDimensionSource::FromCircle(circle->GetCenter(), circle->GetMajorAxis().Norm());
        found.curve = elements[0].curve;
        fits = true;
      } else {
        const bool isEdge = type == ZolDrwDimRadiusEdge || type == ZolDrwDimDiameterEdge;
        const bool isSeenFromAside = isEdge || type == ZolDrwDimRadiusCylinder ||
                                     type == ZolDrwDimDiameterCylinder || type == ZolDrwDimDiameterCone;
        // For the edge types a single line is itself the width that is seen. The other types seen
        // from aside need a cylinder's edges or its axis.
        fits = isEdge && isLine ? FindDistance(elements, found)
                                : isSeenFromAside && FindCylinder(elements, found);
      }
  }
  if (fits) source = found;
  return fits;
}

// Only a real part of a closed ellipse has another part; for anything else the source stays
// unchanged and the answer is false.
bool ZolTakeOtherPart(ZolDimensionSource& source)
{
  const auto* const ellipse = dynamic_cast<const ZolPlaneEllipse*>(source.curve.get());
  if (!ellipse || source.kind != ZolDimensionSource::Curve) return false;
  constexpr double Whole = 2 * ZolPI;
  double first, last;
  ellipse->GetLimits(first, last);
  const double tolerance = ZolQozTolerances().GetTolerance(ZolQozTolerances::Angle);
  const bool isPart = source.to - source.from < Whole - tolerance;
  if (!isPart || last - first < Whole - tolerance) return false;
  // The other part begins where this one ends and goes on past the full turn: 1 to 2 becomes 2 to
  // about 7.28. Limits beyond those of the curve are therefore to be expected. The pair copies
  // both values before they are overwritten.
  std::tie(source.from, source.to) = std::pair(source.to, source.from + Whole);
  std::swap(source.first, source.second);
  return true;
}

// ---- layout

ZolDimensionLayout ZolDimensionLayout::Transform(const ZolMathTransformation2D& similarity) const
{
  ZolDimensionLayout image = *this;
  // The line angle is taken through its direction, which also holds for a mirror, where adding an
  // angle would not do.
  const ZolMathVector2D radius = similarity * DirectionOf(lineAngle);
  image.lineAngle = std::atan2(radius.GetY(), radius.GetX());
  const auto forced = GetForcedDirection(*this);
  if (!forced || measure == ZolDrwDimMeasureOnElement) return image;
  const ZolMathVector2D turned = similarity * *forced;
  // A direction that stays parallel, as after half a turn, keeps its mode.
  if (turned.IsParallel(*forced)) return image;
  image.measure = ZolDrwDimMeasureUserDirection;  // what was horizontal is not any more
  image.reference = std::atan2(turned.GetY(), turned.GetX());
  return image;
}

ZolDimensionFigure ZolLayOutDimension(ZolDrwDimType type, const ZolDimensionSource& source,
                                      const ZolDimensionLayout& layout)
{
  ZolDimensionFigure figure;
  switch (source.kind) {
    case ZolDimensionSource::Length: figure = LayOutLength(type, source, layout); break;
    case ZolDimensionSource::Angle: figure = LayOutAngle(source, layout); break;
    case ZolDimensionSource::Circle:
      // A diameter or radius that does not go by the centre is laid out as a length beside the
      // circle, with the offset counted from there.
      figure = ZolIsCenterType(type) ? LayOutCircle(type, source, layout)
                                     : LayOutLength(type, GetDiameter(source, layout), layout);
      break;
    case ZolDimensionSource::Curve: figure = LayOutCurve(source, layout); break;
  }
  if (layout.isHalf && figure.shape != ZolDimensionFigure::Other) {
    // Half of the way from the middle to the second end. A line from -10 to 10 is shown from 0 to
    // 10, with its new middle at 5. Place and direction must be read before the figure is changed,
    // and the value stays that of the whole.
    const double quarter = figure.GetShiftOf(figure.d2) / 2;
    const ZolMathPoint2D middle = figure.GetPointAt(quarter);
    const ZolMathVector2D direction = figure.GetDirectionAt(quarter);
    figure.d1 = figure.middle;
    figure.middle = middle;
    figure.direction = direction;
    // In a straight figure this is the middle of the line; in an arc it is the centre and must
    // stay.
    if (figure.shape == ZolDimensionFigure::Straight) figure.d3 = middle;
  }
  return figure;
}

// The way from the anchor to the end of the dimension line, either straight or around the centre.
// Distances along it start with 0 at the anchor.
ZolExtensionPath::ZolExtensionPath(const ZolDimensionFigure& figure, int line)
    : _anchor(line == 0 ? figure.e1 : figure.e2)
{
  const ZolMathPoint2D& end = line == 0 ? figure.d1 : figure.d2;
  _along = end - _anchor;
  _length = _along.Norm();
  // Anchor and end may coincide. The line then still needs a direction, and gets the one across
  // the dimension line.
  if (_along.Normalize()) _along = figure.direction.Turned90();
  if (!figure.hasRoundExtensions || _length == 0) return;
  const ZolMathVector2D radius = _anchor - figure.e3;
  const double angle = radius.GetAngleTo(end - figure.e3);
  // A length along the arc: an angle of 0.5 at a radius of 10 gives 5. The sign of the angle goes
  // into the turn.
  _length = std::abs(angle) * radius.Norm();
  _center = figure.e3;
  _turn = angle < 0 ? -1 : 1;
}

ZolMathPoint2D ZolExtensionPath::PointAt(double distance) const
{
  // Distances below zero and beyond the length are allowed; the line simply continues.
  if (!_center) return _anchor + _along * distance;
  const double angle = _turn * distance / _anchor.DistanceTo(*_center);
  return ZolMathTransformation2D(angle, *_center, ZolMathTransformation2D::Rotation) * _anchor;
}

ZolMathVector2D ZolExtensionPath::GetDirectionAt(const ZolMathPoint2D& point) const
{
  // On a round path the tangent at the point, facing from the anchor to the dimension line.
  return _center ? Unit((point - *_center).Turned90()) * _turn : _along;
}

// The reverse of PointAt. A point on the other side of the anchor gives a negative distance.
double ZolExtensionPath::GetDistanceOf(const ZolMathPoint2D& point) const
{
  if (!_center) return (point - _anchor) * _along;
  const ZolMathVector2D radius = _anchor - *_center;
  return _turn * radius.GetAngleTo(point - *_center) * radius.Norm();
}

static double GetLength(const std::vector<ZolMathPoint2D>& points)
{
  double length = 0;
  for (std::size_t i = 1; i < points.size(); ++i) length += points[i - 1].DistanceTo(points[i]);
  return length;
}

std::pair<double, double> ZolDimensionFigure::GetExtent() const
{
  // The ends of a half shown line do not lie evenly around its middle, so they are measured; an
  // outline always reaches equally far both ways.
  if (shape != Other) return {GetShiftOf(d1), GetShiftOf(d2)};
  const double half = GetLength(outline) / 2;
  return {-half, half};
}

/** The place on an outline, which goes on beyond its ends. */
static ZolMathPoint2D Walk(const std::vector<ZolMathPoint2D>& outline, double way)
{
  // Expects at least two points. With chords of 4 and 6, a way of 7 ends 3 into the second one,
  // and 12 runs 2 beyond the end. A negative way goes back from the start, and the last chord
  // takes whatever remains, which ends the loop.
  for (std::size_t i = 1;; ++i) {
    const double length = outline[i - 1].DistanceTo(outline[i]);
    if (way <= length || i + 1 == outline.size())
      return outline[i - 1] + Unit(outline[i] - outline[i - 1]) * way;
    way -= length;
  }
}

// The shift counts from the middle in the figure's direction and may lie beyond the ends, as it
// does for tails and for values beside the line.
ZolMathPoint2D ZolDimensionFigure::GetPointAt(double shift) const
{
  if (shape == Straight) return middle + direction * shift;
  if (shape == Other) return Walk(outline, GetLength(outline) / 2 + shift);
  const ZolMathVector2D radius = middle - d3;
  const double turn = (radius ^ direction) < 0 ? -1 : 1;
  // An arc of no radius has no angle to go by, and each shift stays at its centre.
  const double angle = radius.Norm() > 0 ? turn * shift / radius.Norm() : 0;
  return d3 + (radius * std::cos(angle) + radius.Turned90() * std::sin(angle));
}

ZolMathVector2D ZolDimensionFigure::GetDirectionAt(double shift) const
{
  if (shape == Straight) return direction;
  if (shape == Other) {
    // From chord to chord it turns evenly, as the curve does.
    const double half = GetLength(outline) / static_cast<double>(outline.size() - 1) / 2;
    // Taken between the places half an average chord before and after.
    return Unit(GetPointAt(shift + half) - GetPointAt(shift - half));
  }
  const ZolMathVector2D radius = middle - d3;
  const double turn = (radius ^ direction) < 0 ? -1 : 1;
  return Unit((GetPointAt(shift) - d3).Turned90() * turn);
}

// The reverse of GetPointAt for a point on the line; a point beside it gives the shift of the
// place it belongs to.
double ZolDimensionFigure::GetShiftOf(const ZolMathPoint2D& point) const
{
  if (shape == Straight) return (point - middle) * direction;
  if (shape == Arc) {
    const ZolMathVector2D radius = middle - d3;
    const double turn = (radius ^ direction) < 0 ? -1 : 1;
    return turn * radius.GetAngleTo(point - d3) * radius.Norm();
  }
  // On an outline the nearest place of all chords is sought. Since it is clamped to them, the
  // result never lies beyond the ends, unlike on a straight line.
  double nearest = 0, distance = point.DistanceTo(outline[0]), way = 0;
  for (std::size_t i = 1; i < outline.size(); ++i) {
    const double length = outline[i - 1].DistanceTo(outline[i]);
    const ZolMathVector2D along = Unit(outline[i] - outline[i - 1]);
    const double at = std::clamp((point - outline[i - 1]) * along, 0.0, length);
    const double away = point.DistanceTo(outline[i - 1] + along * at);
    if (away < distance) nearest = way + at, distance = away;
    way += length;
  }
  // By now way is the whole length, and half of it moves the zero from the start to the middle.
  return nearest - way / 2;
}

ZolDimensionLayout ZolMoveDimensionLine(ZolDrwDimType type, const ZolDimensionSource& source,
                                        ZolDimensionLayout layout, const ZolMathPoint2D& point)
{
  switch (source.kind) {
    case ZolDimensionSource::Length: {
      // The anchors are moved just as in LayOutLength, from whose first one the offset counts, so
      // that the line passes through the point.
      const ZolDimensionSource moved = MoveAnchors(type, source, layout);
      layout.offset = (point - moved.first) * GetMeasuredDirection(type, moved, layout).Turned90();
      break;
    }
    case ZolDimensionSource::Angle: layout.offset = point.DistanceTo(source.center); break;
    case ZolDimensionSource::Circle: {
      if (!ZolIsCenterType(type))
        return ZolMoveDimensionLine(type, GetDiameter(source, layout), layout, point);
      const ZolMathVector2D away = point - source.center;
      // A point at the centre has no direction, so the line keeps its angle.
      if (away.Norm() > Near) layout.lineAngle = std::atan2(away.GetY(), away.GetX());
      break;
    }
    case ZolDimensionSource::Curve: {
      double t = 0;
      // When the point cannot be projected the layout comes back unchanged.
      if (source.curve->Project(point, t)) break;
      // The measured part of a circle may go on beyond where that begins.
      if (dynamic_cast<const ZolPlaneEllipse*>(source.curve.get()))
        t += 2 * ZolPI * std::ceil((source.from - t) / (2 * ZolPI));
      // For an ellipse t is now in the first turn from the beginning of the part: between 5 and 7,
      // a t of 0.5 has become about 6.78. A place outside the part counts from its nearer end.
      if (t < source.from || t > source.to)
        t = source.first.DistanceTo(point) < source.second.DistanceTo(point) ? source.from : source.to;
      // The signed distance on the same normal along which LayOutCurve carries the line.
      layout.offset = (point - source.curve->PointAt(t)) * Unit(source.curve->DerivativeAt(t)).Turned90();
      break;
    }
  }
  return layout;
}

/** In the middle of both sides, but of long ones not far from where they begin. */
static double FindArcRadius(const ZolDimensionSource& angle, double distance)
{
  // Looks for the stretch that both sides cover, from the later beginning to the earlier end,
  // measured from the apex.
  double begin = 0, end = std::numeric_limits<double>::max();
  for (const auto& side : {angle.firstSide, angle.secondSide}) {
    const ZolMathVector2D outwards = Unit(side[1] - angle.center);
    begin = std::max(begin, (side[0] - angle.center) * outwards);
    end = std::min(end, (side[1] - angle.center) * outwards);
  }
  // With sides from 0 to 60 and 0 to 100 and a distance of 10, the radius is 30. Sides of 200
  // would give 100 and are held at 40, while sides of 10, or sides that share no stretch, get 10
  // beyond the beginning.
  return begin + std::clamp((end - begin) / 2, distance, 4 * distance);
}

ZolDimensionLayout ZolPlaceBesideMeasured(const ZolDimensionSource& source, ZolDimensionLayout layout,
                                          double distance)
{
  // What the offset counts from depends on the kind: the apex of an angle, the centre of a circle,
  // whose radius is therefore added, or else the measured element itself.
  layout.offset = source.kind == ZolDimensionSource::Angle    ? FindArcRadius(source, distance)
                  : source.kind == ZolDimensionSource::Circle ? source.radius + distance
                                                              : distance;
  return layout;
}
