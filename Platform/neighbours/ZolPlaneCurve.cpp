/*
 * Computes points, derivatives, nearest parameters and line crossings for lines, elliptic arcs and
 * curves through points, and finds where two curves meet. Nearest points come from sampling the
 * slope of the distance and bisecting where it turns from falling to rising. The search for
 * meetings uses the curves only through their base class: ends are projected onto the other curve,
 * then chords that come close supply starting guesses which a damped least-squares iteration
 * refines. Ends are added before crossings so that they keep their exact parameters, and taking
 * the result comes last because it empties the list.
 */
#include "ZolPlaneCurve.h"

#include <algorithm>
#include <typeinfo>
#include <utility>

namespace {

/** The zero of a function that changes its sign between the two places. */
template <class Function>
double FindZero(const Function& f, double from, double to)
{
  // The direction is noted once, so that rising and falling functions share one loop. With values
  // -1 at from and 3 at to it rises; a middle value of 1 is not negative, so to moves to the
  // middle.
  const bool rises = f(from) < f(to);
  for (int i = 0; i < 100 && from != to; ++i) {
    const double middle = (from + to) / 2;
    ((f(middle) < 0) == rises ? from : to) = middle;
  }
  return (from + to) / 2;
}

/** The nearest of the steps between first and last, and of the minima between them. */
double FindNearest(const ZolPlaneCurve& curve, const ZolMathPoint2D& point, double first, double last,
                   int steps)
{
  // Half the derivative of the squared distance: negative while the curve comes nearer to the
  // point, positive while it goes away.
  const auto slope = [&](double t) { return (curve.PointAt(t) - point) * curve.DerivativeAt(t); };
  double best = first, bestDistance = curve.PointAt(first).DistanceTo(point);
  const auto consider = [&](double t) {
    const double distance = curve.PointAt(t).DistanceTo(point);
    // Only a strictly smaller distance replaces the best, so of equally near places the first one
    // stays.
    if (distance < bestDistance) best = t, bestDistance = distance;
  };
  for (int i = 0; i < steps; ++i) {
    const double from = first + (last - first) * i / steps, to = first + (last - first) * (i + 1) / steps;
    // A step may begin or end just where the curve is farthest.
    if (slope(from) <= 0 && slope(to) >= 0) consider(FindZero(slope, from, to));
    consider(to);
  }
  return best;
}

/** Zeros of a cubic between 0 and 1. */
std::vector<double> FindZeros(const double c[4])
{
  const auto value = [c](double u) { return c[0] + u * (c[1] + u * (c[2] + u * c[3])); };
  // Between its turning points the function is monotonous.
  std::vector<double> turns{0};
  // The derivative is a u² + b u + c[1]. When a is 0 the function is at most quadratic and has one
  // turning point, or none when b is 0 too.
  const double a = 3 * c[3], b = 2 * c[2];
  if (a != 0) {
    const double discriminant = b * b - 4 * a * c[1];
    if (discriminant > 0)
      for (const double sign : {-1.0, 1.0}) turns.push_back((-b + sign * std::sqrt(discriminant)) / (2 * a));
  } else if (b != 0) {
    turns.push_back(-c[1] / b);
  }
  // Written as a negation so that a NaN goes as well. 1 is left out here because it is added next;
  // a turning point at exactly 0 stays beside the first 0, and a zero there is then listed twice,
  // which Intersect filters out.
  std::erase_if(turns, [](double u) { return !(u >= 0 && u < 1); });
  turns.push_back(1);
  std::sort(turns.begin(), turns.end());

  std::vector<double> zeros;
  for (std::size_t i = 0; i < turns.size(); ++i) {
    // A zero exactly on a turning point is listed by itself, and the stretch after it is not
    // searched again. For u² - u the turns are 0, 0.5 and 1 with the values 0, -0.25 and 0, which
    // gives the zeros 0 and 1.
    if (value(turns[i]) == 0)
      zeros.push_back(turns[i]);
    else if (i && value(turns[i - 1]) != 0 && (value(turns[i - 1]) < 0) != (value(turns[i]) < 0))
      zeros.push_back(FindZero(value, turns[i - 1], turns[i]));
  }
  return zeros;
}

}  // namespace

ZolMathPoint2D ZolPlaneCurve::GetStart() const
{
  double first, last;
  GetLimits(first, last);
  return PointAt(first);
}

ZolMathPoint2D ZolPlaneCurve::GetEnd() const
{
  double first, last;
  GetLimits(first, last);
  return PointAt(last);
}

bool ZolPlaneCurve::operator==(const ZolPlaneCurve& other) const
{
  double first, last, otherFirst, otherLast;
  GetLimits(first, last);
  other.GetLimits(otherFirst, otherLast);
  bool isSame = typeid(*this) == typeid(other) && ZolIsSameNumber(first, otherFirst) &&
                ZolIsSameNumber(last, otherLast);
  const int count = GetChordCount();
  for (int i = 0; isSame && i <= count; ++i) {
    // Comparing derivatives as well as points makes the way a curve is run through count: the same
    // shape traced backwards is a different curve.
    const double t = first + (last - first) * i / count;
    isSame = PointAt(t) == other.PointAt(t) && DerivativeAt(t) == other.DerivativeAt(t);
  }
  return isSame;
}

// ---- lines

ZolPlaneLine::ZolPlaneLine(const ZolMathPoint2D& start, const ZolMathPoint2D& end)
    : _line(start, end), _length(start.DistanceTo(end))
{
  // With scale 1 the parameter is a length, which GetLimits relies on when it gives _length as the
  // last parameter.
  _line.SetScale(1);
}

std::unique_ptr<ZolPlaneCurve> ZolPlaneLine::Transform(const ZolMathTransformation2D& similarity) const
{
  return std::make_unique<ZolPlaneLine>(similarity * GetStart(), similarity * GetEnd());
}

int ZolPlaneLine::Project(const ZolMathPoint2D& point, double& t) const { return _line.Project(point, t); }

std::vector<double> ZolPlaneLine::Intersect(const ZolMathLine2D& line) const
{
  double t, other;
  // The leading :: is needed, as the member of the same name hides the free function. The crossing
  // is not cut to the limits, so t may lie before the start or past the end.
  return ::Intersect(_line, line, t, other) == 1 ? std::vector{t} : std::vector<double>();
}

// ---- circles and ellipses

ZolPlaneEllipse::ZolPlaneEllipse(const ZolMathPoint2D& center, const ZolMathVector2D& major, double ratio,
                                 double start, double end)
    : _center(center),
      _major(major),
      _minor(major.Turned90() * ratio),
      _ratio(ratio),
      _start(start),
      _end(end)
{
  // Brings the end into the turn after the start. From 3 to 1 the difference is 2, so the end
  // becomes 3 + 2π - 2, about 7.28, which is the angle 1 one turn later. Equal angles give a full
  // turn.
  if (_end <= _start) _end = _start + 2 * ZolPI - std::fmod(_start - _end, 2 * ZolPI);
  _end = std::min(_end, _start + 2 * ZolPI);
}

std::unique_ptr<ZolPlaneCurve> ZolPlaneEllipse::Transform(const ZolMathTransformation2D& similarity) const
{
  const ZolMathVector2D major = similarity * _major;
  // A mirroring map makes the angle run the other way, while the constructor again turns the minor
  // axis counter-clockwise from the major one. The point at t is therefore found at -t, and an arc
  // from 0 to 1 becomes one from -1 to 0.
  const bool isMirrored = (major ^ (similarity * _minor)) < 0;
  return std::make_unique<ZolPlaneEllipse>(similarity * _center, major, _ratio, isMirrored ? -_end : _start,
                                           isMirrored ? -_start : _end);
}

ZolMathPoint2D ZolPlaneEllipse::PointAt(double t) const
{
  // Unless it is a circle, t is the angle before the minor axis is squeezed, not the direction
  // seen from the centre: with a major axis of (2, 0) and ratio 0.5, t = π/4 gives about (1.41,
  // 0.71), which is seen at some 27 degrees.
  return _center + (_major * std::cos(t) + _minor * std::sin(t));
}

ZolMathVector2D ZolPlaneEllipse::DerivativeAt(double t) const
{
  return _minor * std::cos(t) - _major * std::sin(t);
}

int ZolPlaneEllipse::GetChordCount() const
{
  // A full turn gives 32 chords. At least 1 is returned because callers divide by the count.
  return std::max(1, static_cast<int>((_end - _start) / (ZolPI / 16)));
}

double ZolPlaneEllipse::OnArc(double angle) const
{
  constexpr double AngularTolerance = 1e-9;
  // fmod keeps the sign of its first argument, so the sum may still lie up to a turn before the
  // start. With a start of 1, the angle 0 stays 0 here and then moves to 2π. Without the tolerance
  // below, a start computed slightly too small would land a whole turn later, behind the end of
  // the arc.
  angle = _start + std::fmod(angle - _start, 2 * ZolPI);
  if (angle < _start) angle += 2 * ZolPI;
  // Just before the start is the start.
  return angle > _start + 2 * ZolPI - AngularTolerance ? _start : angle;
}

int ZolPlaneEllipse::Project(const ZolMathPoint2D& point, double& t) const
{
  const ZolMathVector2D away = point - _center;
  // At the centre of a circle t is left unset, so callers may read it only after a result of 0.
  if (IsCircle() && away.Norm() == 0) return 1;
  t = OnArc(IsCircle() ? _major.GetAngleTo(away) : FindNearest(*this, point, 0, 2 * ZolPI, 16));
  return 0;
}

std::vector<double> ZolPlaneEllipse::Intersect(const ZolMathLine2D& line) const
{
  // Seen so that the ellipse is the unit circle.
  const auto toUnit = [this](const ZolMathVector2D& v) {
    // Dividing by the squared length makes the tip of each half-axis 1: for a major axis of (2,
    // 0), the vector (2, 0) gives 4 / 4. Angles on this unit circle are the parameters of the
    // ellipse.
    return ZolMathVector2D(v * _major / _major.Norm2(), v * _minor / _minor.Norm2());
  };
  const ZolMathVector2D origin = toUnit(line.GetOrigin() - _center), along = toUnit(line.GetDirection());
  const double length2 = along.Norm2();
  const ZolMathVector2D foot = origin - along * (origin * along / length2);
  // The foot is the point of the line nearest to the centre, and Pythagoras gives the squared half
  // of the chord: a foot at 0.6 leaves 0.64, so the crossings lie 0.8 to either side.
  const double half2 = 1 - foot.Norm2();
  constexpr double Touching = 1e-9;
  if (half2 < -Touching) return {};
  const auto angleOf = [this](const ZolMathVector2D& v) { return OnArc(std::atan2(v.GetY(), v.GetX())); };
  // A line that misses or cuts by no more than rounding counts as touching at one point; this also
  // keeps a negative number out of the root below.
  if (half2 < Touching) return {angleOf(foot)};
  const ZolMathVector2D half = along * std::sqrt(half2 / length2);
  // The two follow the direction of the line and are not sorted by parameter. Either may lie
  // behind the end of the arc.
  return {angleOf(foot - half), angleOf(foot + half)};
}

// ---- polylines and splines

struct ZolPlaneSpline::Piece {
  ZolMathPoint2D c0;
  ZolMathVector2D c1, c2, c3;
};

ZolPlaneSpline::ZolPlaneSpline(Kind kind, std::vector<ZolMathPoint2D> points)
    : _kind(kind), _points(std::move(points))
{}

std::unique_ptr<ZolPlaneCurve> ZolPlaneSpline::Transform(const ZolMathTransformation2D& similarity) const
{
  std::vector<ZolMathPoint2D> points;
  // Mapping the points is enough, since tangents are made of differences of points and so are
  // mapped along with them.
  for (const ZolMathPoint2D& point : _points) points.push_back(similarity * point);
  return std::make_unique<ZolPlaneSpline>(_kind, points);
}

ZolMathVector2D ZolPlaneSpline::TangentAt(int point) const
{
  const int last = GetPieceCount();
  const bool isClosed = last > 1 && _points.front() == _points.back();
  // Inner points take half the chord between their neighbours: for (0, 0), (2, 2), (4, 0) the
  // middle tangent is (2, 0). A closed curve does the same across its seam, so it is smooth there
  // too; an open one uses its first or last chord.
  if (point > 0 && point < last) return (_points[point + 1] - _points[point - 1]) / 2;
  if (isClosed) return (_points[1] - _points[last - 1]) / 2;
  return point ? _points[last] - _points[last - 1] : _points[1] - _points[0];
}

ZolPlaneSpline::Piece ZolPlaneSpline::GetPiece(int number) const
{
  const ZolMathPoint2D& start = _points[number];
  const ZolMathVector2D chord = _points[number + 1] - start;
  if (_kind == Polyline) return {start, chord, {}, {}};
  const ZolMathVector2D before = TangentAt(number), after = TangentAt(number + 1);
  // Chosen so that at u = 1 the terms add up to the chord and the derivative to the tangent after
  // it. Neighbouring pieces share that tangent, so they join without a corner.
  return {start, before, chord * 3 - before * 2 - after, before + after - chord * 2};
}

ZolMathPoint2D ZolPlaneSpline::PointAt(double t) const
{
  // A whole number belongs to the piece that begins there, except the last: with three pieces, t =
  // 3 is piece 2 at u = 1. Parameters outside the limits continue the first or last piece.
  const int number = std::clamp(static_cast<int>(std::floor(t)), 0, GetPieceCount() - 1);
  const Piece piece = GetPiece(number);
  const double u = t - number;
  return piece.c0 + (piece.c1 + (piece.c2 + piece.c3 * u) * u) * u;
}

ZolMathVector2D ZolPlaneSpline::DerivativeAt(double t) const
{
  const int number = std::clamp(static_cast<int>(std::floor(t)), 0, GetPieceCount() - 1);
  const Piece piece = GetPiece(number);
  const double u = t - number;
  return piece.c1 + (piece.c2 * 2 + piece.c3 * (3 * u)) * u;
}

int ZolPlaneSpline::Project(const ZolMathPoint2D& point, double& t) const
{
  double best = -1;
  for (int i = 0; i < GetPieceCount(); ++i) {
    // At a corner the slope of the next piece would count: each piece is looked at by itself.
    const ZolPlaneSpline piece =
        _kind == Polyline ? ZolPlaneSpline(Polyline, {_points[i], _points[i + 1]}) : *this;
    const double first = _kind == Polyline ? 0 : i;
    const double nearest = FindNearest(piece, point, first, first + 1, 8);
    const double distance = piece.PointAt(nearest).DistanceTo(point);
    if (best >= 0 && distance >= best) continue;
    best = distance;
    // A straight piece was searched from 0 to 1 and needs i added; a smooth one was searched from
    // i on, where first cancels i.
    t = i + nearest - first;
  }
  return 0;
}

std::vector<double> ZolPlaneSpline::Intersect(const ZolMathLine2D& line) const
{
  std::vector<double> found;
  for (int i = 0; i < GetPieceCount(); ++i) {
    const Piece piece = GetPiece(i);
    const ZolMathVector2D& along = line.GetDirection();
    // The cross product with the direction is 0 on the line and is linear, so applied to the
    // coefficients it gives a cubic in u whose zeros are the crossings.
    const double distance[] = {along ^ (piece.c0 - line.GetOrigin()), along ^ piece.c1, along ^ piece.c2,
                               along ^ piece.c3};
    // Such a piece lies on the line and adds nothing itself; a neighbour that leaves the line
    // still reports the joint.
    if (!distance[0] && !distance[1] && !distance[2] && !distance[3]) continue;
    for (const double u : FindZeros(distance))
      if (found.empty() || i + u > found.back() + 1e-9) found.push_back(i + u);
  }
  return found;
}

// ---- two curves

namespace {

struct Chord {
  double from, to;  // parameters
  ZolMathPoint2D start, end;
  double bulge;  // how far the curve may leave it
};

std::vector<Chord> CutIntoChords(const ZolPlaneCurve& curve)
{
  double first, last;
  curve.GetLimits(first, last);
  const int count = curve.GetChordCount();
  std::vector<Chord> chords;
  for (int i = 0; i < count; ++i) {
    const double from = first + (last - first) * i / count, to = first + (last - first) * (i + 1) / count;
    const ZolMathPoint2D start = curve.PointAt(from), end = curve.PointAt(to);
    // Measured half way and doubled below, as the curve may stray farther elsewhere. For a unit
    // circle cut into 32 chords it is about 0.0048, doubled 0.0096.
    const double bulge = curve.PointAt((from + to) / 2).DistanceTo((start + end) / 2);
    chords.push_back({from, to, start, end, 2 * bulge});
  }
  return chords;
}

/** Where two chords are nearest to each other, 0 to 1 along each. */
double FindNearest(const Chord& a, const Chord& b, double& u, double& v)
{
  const ZolMathVector2D alongA = a.end - a.start, alongB = b.end - b.start;
  const double cross = alongA ^ alongB;
  if (cross != 0) {
    u = ((b.start - a.start) ^ alongB) / cross;
    v = ((b.start - a.start) ^ alongA) / cross;
    if (u >= 0 && u <= 1 && v >= 0 && v <= 1) return 0;
  }
  // When the chords do not cross, the nearest pair includes an end of one of them, so four
  // candidates suffice. The first one replaces any u and v left from a crossing outside the
  // chords.
  double best = -1;
  const auto consider = [&](double atA, double atB) {
    const double distance = (a.start + alongA * atA).DistanceTo(b.start + alongB * atB);
    if (best < 0 || distance < best) best = distance, u = atA, v = atB;
  };
  const auto footOn = [](const ZolMathPoint2D& start, const ZolMathVector2D& along,
                         const ZolMathPoint2D& point) {
    // A chord without length, as between repeated points, has its foot at 0 instead of dividing by
    // zero.
    return along.Norm2() > 0 ? std::clamp((point - start) * along / along.Norm2(), 0.0, 1.0) : 0;
  };
  for (const double end : {0.0, 1.0}) {
    consider(end, footOn(b.start, alongB, a.start + alongA * end));
    consider(footOn(a.start, alongA, b.start + alongB * end), end);
  }
  return best;
}

/** Moves both parameters, within their limits, to where the curves are nearest. */
void Approach(const ZolPlaneCurve& a, const ZolPlaneCurve& b, double& t, double& s)
{
  double firstA, lastA, firstB, lastB;
  a.GetLimits(firstA, lastA);
  b.GetLimits(firstB, lastB);
  double distance = a.PointAt(t).DistanceTo(b.PointAt(s));
  double damping = 1e-12;
  for (int i = 0; i < 60 && distance > 0 && damping < 1e6; ++i) {
    const ZolMathVector2D gap = b.PointAt(s) - a.PointAt(t), alongA = a.DerivativeAt(t),
                          alongB = b.DerivativeAt(s);
    // Least squares of gap - dt alongA + ds alongB.
    const double aa = alongA.Norm2() * (1 + damping), bb = alongB.Norm2() * (1 + damping),
                 ab = -(alongA * alongB);
    const double ga = gap * alongA, gb = -(gap * alongB), determinant = aa * bb - ab * ab;
    if (determinant == 0) break;
    const double nextT = std::clamp(t + (ga * bb - gb * ab) / determinant, firstA, lastA);
    const double nextS = std::clamp(s + (gb * aa - ga * ab) / determinant, firstB, lastB);
    const double next = a.PointAt(nextT).DistanceTo(b.PointAt(nextS));
    // Only steps that bring the curves nearer are taken. A failed one raises the damping and so
    // shortens the next step; about eight failures in a row end the search. The result may still
    // be a mere near miss, which Consider sorts out.
    if (next < distance) {
      t = nextT, s = nextS, distance = next;
      damping /= 10;
    } else {
      damping = std::max(damping * 100, 1e-8);
    }
  }
}

/** Gathers where two curves meet, each place once. */
class Meetings {
public:
  Meetings(const ZolPlaneCurve& first, const ZolPlaneCurve& second, double tolerance)
      : _first(first), _second(second), _tolerance(tolerance)
  {}
  /** Where an end of one lies on the other. */
  void AddEnds()
  {
    // Project may answer with a place outside the limits. It is moved to the closer limit, and
    // Consider drops it if the distance is then too large.
    double firstEnds[2], secondEnds[2], foot;
    _first.GetLimits(firstEnds[0], firstEnds[1]);
    _second.GetLimits(secondEnds[0], secondEnds[1]);
    for (const double end : firstEnds)
      if (!_second.Project(_first.PointAt(end), foot))
        Consider(end, std::clamp(foot, secondEnds[0], secondEnds[1]));
    for (const double end : secondEnds)
      if (!_first.Project(_second.PointAt(end), foot))
        Consider(std::clamp(foot, firstEnds[0], firstEnds[1]), end);
  }
  void AddCrossings()
  {
    const std::vector<Chord> chords = CutIntoChords(_second);
    for (const Chord& a : CutIntoChords(_first))
      for (const Chord& b : chords) {
        double u, v;
        // Curves that stay within their bulges cannot meet when the chords are farther apart than
        // this sum.
        if (FindNearest(a, b, u, v) > a.bulge + b.bulge + _tolerance) continue;
        const auto approachFrom = [&](double atA, double atB) {
          double t = a.from + atA * (a.to - a.from), s = b.from + atB * (b.to - b.from);
          Approach(_first, _second, t, s);
          Consider(t, s);
        };
        approachFrom(u, v);
        if (a.bulge + b.bulge <= _tolerance) continue;
        // Bent parts may cross twice: from either end the way leads to another place.
        for (const double end : {0, 1}) approachFrom(end, v), approachFrom(u, end);
      }
  }
  /** In the order of the first curve. Where the curves run together, only the ends of the common part stay. */
  std::vector<ZolCurveMeeting> Take()
  {
    std::ranges::sort(_found, {}, &ZolCurveMeeting::first);
    // i stays in place after a removal, so the next meeting is tested against the same
    // predecessor. Of A, B, C, D along a common part, B and then C go, while A and D stay.
    for (std::size_t i = 1; i + 1 < _found.size();)
      if (RunTogether(_found[i - 1], _found[i]) && RunTogether(_found[i], _found[i + 1]))
        _found.erase(_found.begin() + i);
      else
        ++i;
    return std::move(_found);
  }

private:
  void Consider(double t, double s)
  {
    // Places are compared by position, not by parameter, so the seam of a closed first curve
    // counts once. The meeting recorded first wins.
    const ZolMathPoint2D place = _first.PointAt(t);
    const auto isHere = [&](const ZolCurveMeeting& known) {
      return _first.PointAt(known.first).DistanceTo(place) <= _tolerance;
    };
    if (place.DistanceTo(_second.PointAt(s)) <= _tolerance && std::ranges::none_of(_found, isHere))
      _found.push_back({t, s});
  }
  bool RunTogether(const ZolCurveMeeting& a, const ZolCurveMeeting& b) const
  {
    // Only the point half way along the first curve is tested.
    const ZolMathPoint2D between = _first.PointAt((a.first + b.first) / 2);
    double t, start, end;
    _second.GetLimits(start, end);
    return !_second.Project(between, t) &&
           _second.PointAt(std::clamp(t, start, end)).DistanceTo(between) <= _tolerance;
  }

  const ZolPlaneCurve &_first, &_second;
  const double _tolerance;
  std::vector<ZolCurveMeeting> _found;
};

}  // namespace

std::vector<ZolCurveMeeting> ZolIntersectCurves(const ZolPlaneCurve& first, const ZolPlaneCurve& second,
                                                double tolerance)
{
  // The floor lets a tolerance of zero still accept places that agree up to rounding.
  Meetings meetings(first, second, std::max(tolerance, 1e-9));
  meetings.AddEnds();
  meetings.AddCrossings();
  return meetings.Take();
}
