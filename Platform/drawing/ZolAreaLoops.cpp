/*
 * Computes with plane areas bounded by lines, ellipse arcs and other curves. An area is a set of
 * loops, and a point is inside when an odd number of them goes around it. To find or combine
 * areas, their curves go into a ZolCurveNet, whose edges can each be walked in two ways and whose
 * cycles of ways go around faces; MakeLoop turns the ways of a cycle back into curves. Tests,
 * sizes and hatching work on chords sampled from the loops instead.
 */
#include "ZolAreaLoops.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <set>

#include "ZolCurveNet.h"

namespace {

constexpr double Same = 1e-7;     // nearer ends are one corner
constexpr double Length = 1e-3;   // nearer points are equal
constexpr double Sagitta = 1e-3;  // where a curve is seen as chords

// Sums cross products from the first corner, which keeps the numbers small far from the origin.
// Counterclockwise outlines are positive: (0,0), (1,0), (1,1), (0,1) sum up to 2 and give 1. An
// empty outline gives 0.
double SignedAreaOf(const std::vector<ZolMathPoint2D>& outline)
{
  double twice = 0;
  for (std::size_t i = 0; i < outline.size(); ++i)
    twice += (outline[i] - outline[0]) ^ (outline[(i + 1) % outline.size()] - outline[0]);
  return twice / 2;
}

double LengthOf(const std::vector<ZolMathPoint2D>& outline)
{
  double length = 0;
  for (std::size_t i = 0; i < outline.size(); ++i)
    length += outline[i].DistanceTo(outline[(i + 1) % outline.size()]);
  return length;
}

/** Nothing is left of it when lines are as thick as the tolerance. */
bool IsThin(const std::vector<ZolMathPoint2D>& outline, double tolerance)
{
  // A strip of length L and width w has the area L * w and a border of about 2 * L, so the test
  // comes down to w <= tolerance.
  return std::abs(SignedAreaOf(outline)) <= tolerance * LengthOf(outline) / 2;
}

/** Two edges that are parts of one line or ellipse, as one. */
std::optional<ZolAreaEdge> Join(const ZolAreaEdge& first, const ZolAreaEdge& second)
{
  const auto* const line = dynamic_cast<const ZolPlaneLine*>(first.curve.get());
  if (line && dynamic_cast<const ZolPlaneLine*>(second.curve.get())) {
    const ZolMathPoint2D start = first.GetStart(), end = second.GetEnd();
    const ZolMathVector2D before = first.GetEnd() - start, after = end - second.GetStart();
    // Relative to both lengths, so that it limits the sine of the angle between the lines to 1e-9,
    // however long they are. A line that doubles back has a negative scalar product and is not
    // joined. That the edges meet is up to MakeLoop.
    const double slack = 1e-9 * before.Norm() * after.Norm();
    if (std::abs(before ^ after) > slack || before * after < 0) return {};
    return ZolAreaEdge{std::make_shared<ZolPlaneLine>(start, end)};
  }
  const auto* const one = dynamic_cast<const ZolPlaneEllipse*>(first.curve.get());
  const auto* const other = dynamic_cast<const ZolPlaneEllipse*>(second.curve.get());
  if (!one || !other || first.isReversed != second.isReversed || one->GetRatio() != other->GetRatio() ||
      one->GetCenter().DistanceTo(other->GetCenter()) > Same ||
      (one->GetMajorAxis() - other->GetMajorAxis()).Norm() > Same)
    return {};
  double start, end, otherStart, otherEnd;
  one->GetLimits(start, end);
  other->GetLimits(otherStart, otherEnd);
  const double span = end - start + otherEnd - otherStart;
  // Arcs of more than a full turn together overlap and cannot be written as one.
  if (span > 2 * ZolPI + Same) return {};
  // Parameters of an arc increase even where the edge runs backwards, so the later edge holds the
  // lower ones. In degrees: 90 to 180 reversed, followed by 0 to 90 reversed, starts at 0 with a
  // span of 180 and becomes 0 to 180 reversed.
  if (first.isReversed) start = otherStart;
  return ZolAreaEdge{std::make_shared<ZolPlaneEllipse>(one->GetCenter(), one->GetMajorAxis(), one->GetRatio(),
                                                       start, start + std::min(span, 2 * ZolPI)),
                     first.isReversed};
}

/** Along the ways of a net, small gaps between them closed. */
ZolAreaLoop MakeLoop(const ZolCurveNet& net, const std::vector<int>& ways)
{
  ZolAreaLoop loop;
  const auto add = [&loop](const ZolAreaEdge& edge) {
    if (const auto joined = loop.empty() ? std::nullopt : Join(loop.back(), edge))
      loop.back() = *joined;
    else
      loop.push_back(edge);
  };
  for (std::size_t i = 0; i < ways.size(); ++i) {
    // Even ways follow the curve of their edge and odd ones run against it; way ^ 1 is the same
    // edge walked the other way.
    const ZolAreaEdge edge{net.GetEdge(ways[i]).curve, ways[i] % 2 != 0};
    add(edge);
    const int after = ways[(i + 1) % ways.size()];
    const ZolAreaEdge next{net.GetEdge(after).curve, after % 2 != 0};
    // The curves are not stretched to a common corner, so a line fills what is left between their
    // ends.
    if (edge.GetEnd().DistanceTo(next.GetStart()) > Same)
      add({std::make_shared<ZolPlaneLine>(edge.GetEnd(), next.GetStart())});
  }
  // The first way may start in the middle of a line or arc that was cut, so the seam is joined as
  // well. A single edge must not be joined with itself.
  if (loop.size() > 1)
    if (const auto joined = Join(loop.back(), loop.front())) {
      loop.front() = *joined;
      loop.pop_back();
    }
  return loop;
}

/** One chord of an outline, and the part of a curve that it stands for. */
struct Chord {
  ZolMathPoint2D from, to;
  // Owned by the loop, which has to outlive its chords.
  const ZolPlaneCurve* curve;
  // The parameters at both ends, descending on a reversed edge.
  double first, last;
};

/** They close exactly. */
std::vector<Chord> CutIntoChords(const ZolAreaLoop& loop, double tolerance)
{
  std::vector<Chord> chords;
  for (const ZolAreaEdge& edge : loop) {
    std::vector<double> samples = ZolSampleCurve(*edge.curve, tolerance);
    if (edge.isReversed) std::ranges::reverse(samples);
    for (std::size_t i = 1; i < samples.size(); ++i)
      chords.push_back(
          {edge.curve->PointAt(samples[i - 1]), {}, edge.curve.get(), samples[i - 1], samples[i]});
  }
  // Each chord ends at the very point where the next begins. A gap from rounding could let a hatch
  // line go in without coming out, which would upset the pairs in ZolHatchArea.
  for (std::size_t i = 0; i < chords.size(); ++i) chords[i].to = chords[(i + 1) % chords.size()].from;
  return chords;
}

}  // namespace

ZolAreaLoop ZolMakeLoop(const std::vector<ZolMathPoint2D>& corners)
{
  ZolAreaLoop loop;
  for (std::size_t i = 0; i < corners.size(); ++i) {
    const ZolMathPoint2D &from = corners[i], &to = corners[(i + 1) % corners.size()];
    // Repeated corners make no edge, nor does a last one equal to the first: (0,0), (4,0), (4,0),
    // (0,3), (0,0) leave three lines. Fewer than three enclose nothing and give an empty loop.
    if (!(from == to)) loop.push_back({std::make_shared<ZolPlaneLine>(from, to)});
  }
  return loop.size() > 2 ? loop : ZolAreaLoop();
}

std::vector<ZolMathPoint2D> ZolGetOutline(const ZolAreaLoop& loop, double tolerance)
{
  std::vector<ZolMathPoint2D> outline;
  for (const Chord& chord : CutIntoChords(loop, tolerance)) outline.push_back(chord.from);
  return outline;
}

ZolArea ZolTransformArea(const ZolArea& area, const ZolMathTransformation2D& similarity)
{
  // The determinant of the transformation, negative for mirror images: a reflection at the X axis
  // gives (1,0) ^ (0,-1) = -1.
  const bool isMirrored = ((similarity * ZolMathVector2D(1, 0)) ^ (similarity * ZolMathVector2D(0, 1))) < 0;
  ZolArea moved = area;
  for (ZolAreaLoop& loop : moved)
    for (ZolAreaEdge& edge : loop) {
      // Arcs run counterclockwise in a mirror image too.
      if (isMirrored && dynamic_cast<const ZolPlaneEllipse*>(edge.curve.get()))
        edge.isReversed = !edge.isReversed;
      edge.curve = edge.curve->Transform(similarity);
    }
  return moved;
}

bool ZolIsInArea(const ZolArea& area, const ZolMathPoint2D& point)
{
  bool isInside = false;
  // Each loop around the point toggles the answer, so a point in a hole is toggled twice and ends
  // outside, whichever way the loops run.
  for (const ZolAreaLoop& loop : area) isInside ^= ZolIsInOutline(ZolGetOutline(loop, Sagitta), point);
  return isInside;
}

double ZolMeasureArea(const ZolArea& area)
{
  // Holes are not subtracted. ZolFindAreaAgain compares this with the areas of single cycles,
  // which leave out islands too.
  double largest = 0;
  for (const ZolAreaLoop& loop : area)
    largest = std::max(largest, std::abs(SignedAreaOf(ZolGetOutline(loop, Sagitta))));
  return largest;
}

// ---- areas between curves

namespace {

ZolCurveNet MakeNet(const std::vector<ZolSharedCurve>& curves, double tolerance)
{
  std::vector<ZolCurveNet::Curve> numbered;
  // The number of a curve is its place in the list. It comes back as the source of each edge cut
  // from it, and so in the curves of a ZolBoundedArea. The marks stay 0, as only Overlay uses
  // them.
  for (std::size_t i = 0; i < curves.size(); ++i) numbered.push_back({curves[i], static_cast<int>(i), 0});
  ZolCurveNet net(numbered, tolerance);
  net.RemoveBridges();
  return net;
}

bool IsFace(const ZolCurveNet::Cycle& cycle, double tolerance)
{
  // Cycles around a face have a positive area; the negative ones are the outer borders of
  // connected parts.
  return cycle.area > 0 && !IsThin(cycle.outline, tolerance);
}

/** The face inside a cycle, with the borders of all that lies in it. */
ZolBoundedArea GetFace(const ZolCurveNet& net, const ZolCurveNet::Cycle& border)
{
  std::vector<const ZolCurveNet::Cycle*> islands, faceBorders{&border};
  // One point decides for a whole part, since parts that crossed would be one.
  for (const ZolCurveNet::Cycle& cycle : net.GetCycles())
    if (cycle.area < 0 && cycle.part != border.part && ZolIsInOutline(border.outline, cycle.outline[0]))
      islands.push_back(&cycle);
  // An island within another one does not touch this face: it lies in a face of the island around
  // it.
  for (const ZolCurveNet::Cycle* island : islands)
    if (std::ranges::none_of(islands, [island](const ZolCurveNet::Cycle* other) {
          return other != island && ZolIsInOutline(other->outline, island->outline[0]);
        }))
      faceBorders.push_back(island);

  ZolBoundedArea face;
  // A set, as a curve that was cut borders the face with several edges but is to be listed once.
  std::set<int> curves;
  for (const ZolCurveNet::Cycle* cycle : faceBorders) {
    face.area.push_back(MakeLoop(net, cycle->ways));
    for (const int way : cycle->ways) curves.insert(net.GetEdge(way).source);
  }
  face.curves.assign(curves.begin(), curves.end());
  return face;
}

bool IsOnBorder(const ZolArea& area, const ZolMathPoint2D& point, double tolerance)
{
  for (const ZolAreaLoop& loop : area)
    for (const ZolAreaEdge& edge : loop) {
      double t, first, last;
      if (edge.curve->Project(point, t)) continue;
      edge.curve->GetLimits(first, last);
      // The nearest point of an unlimited curve may lie beyond the edge, so the parameter is
      // brought back to the nearer end before the distance is taken.
      if (edge.curve->PointAt(std::clamp(t, first, last)).DistanceTo(point) <= tolerance) return true;
    }
  return false;
}

/** Null without one. */
const ZolCurveNet::Cycle* FindSmallest(const ZolCurveNet& net, const ZolMathPoint2D& point, double tolerance)
{
  // Cycles can lie within each other: the border of a face with an island also goes around the
  // points of that island. The smallest one around the point is the innermost.
  const ZolCurveNet::Cycle* smallest = nullptr;
  for (const ZolCurveNet::Cycle& cycle : net.GetCycles())
    if (IsFace(cycle, tolerance) && (!smallest || cycle.area < smallest->area) &&
        ZolIsInOutline(cycle.outline, point))
      smallest = &cycle;
  return smallest;
}

}  // namespace

std::optional<ZolBoundedArea> ZolFindArea(const std::vector<ZolSharedCurve>& curves,
                                          const ZolMathPoint2D& point, double tolerance)
{
  const ZolCurveNet net = MakeNet(curves, tolerance);
  const ZolCurveNet::Cycle* const border = FindSmallest(net, point, tolerance);
  if (!border) return {};
  ZolBoundedArea face = GetFace(net, *border);
  // On the border it is undecided which side was meant. ZolFindAreaAgain leaves this test out, so
  // an area whose point has come to lie on an edge can still be found.
  if (IsOnBorder(face.area, point, tolerance)) return {};
  return face;
}

std::optional<ZolBoundedArea> ZolFindAreaAgain(const std::vector<ZolSharedCurve>& curves,
                                               const ZolMathPoint2D& point, const ZolArea& former,
                                               double tolerance)
{
  const ZolCurveNet net = MakeNet(curves, tolerance);
  if (const ZolCurveNet::Cycle* const border = FindSmallest(net, point, tolerance))
    return GetFace(net, *border);
  // All curves have moved away: of what they still enclose together, the area nearest in size.
  const double size = ZolMeasureArea(former);
  std::optional<ZolBoundedArea> nearest;
  double difference = 0;
  for (const ZolCurveNet::Cycle& cycle : net.GetCycles()) {
    // Faces that are no nearer in size are skipped before the costlier GetFace. With a former size
    // of 100, a face of 90 wins over one of 120, as 10 < 20; of equals the first stays.
    if (!IsFace(cycle, tolerance) || (nearest && std::abs(cycle.area - size) >= difference)) continue;
    ZolBoundedArea face = GetFace(net, cycle);
    // Each of the given curves has to border the face, counted without repetition; a face between
    // only some of them is passed over.
    if (face.curves.size() < curves.size()) continue;
    difference = std::abs(cycle.area - size);
    nearest = std::move(face);
  }
  return nearest;
}

// ---- operations on areas

namespace {

// Single bits, so that crossing an edge switches its areas on or off with one ^.
enum Mark : unsigned int { InFirst = 1, InSecond = 2 };

/** Two areas drawn over each other: which faces lie in which of them. */
class Overlay {
public:
  Overlay(const ZolArea& first, const ZolArea& second)
      : _net(GetBorders(first, second), Length), _marks(FindMarks(_net))
  {}

  ZolArea GetBorder(ZolAreaOperation operation) const
  {
    std::vector<bool> isBorder;
    const auto isInResult = [&](int way) {
      const bool one = _marks[_net.GetCycle(way)] & InFirst, other = _marks[_net.GetCycle(way)] & InSecond;
      return operation == ZolAreaOperation::Add         ? one || other
             : operation == ZolAreaOperation::Intersect ? one && other
                                                        : one && !other;
    };
    const int count = _net.GetWayCount();
    // A way is border when the face on its own side is in the result and the one across the edge
    // is not. When intersecting, a face with marks 3 next to one with marks 1 makes a border,
    // walked on the side of the 3. Removed edges have no cycle, which has to be tested before
    // isInResult uses it as an index.
    for (int way = 0; way < count; ++way)
      isBorder.push_back(_net.GetCycle(way) >= 0 && isInResult(way) && !isInResult(way ^ 1));

    // With the area to the left. At a corner with several ways on, the sharpest left turn keeps the loops apart.
    ZolArea border;
    for (int first = 0; first < count; ++first) {
      std::vector<int> ways;
      std::vector<ZolMathPoint2D> outline;
      // Each way is cleared as it is taken, so it serves in one loop only and the walk comes to an
      // end. Without a border way at the start, nothing is collected.
      for (int way = first; isBorder[way];) {
        isBorder[way] = false;
        ways.push_back(way);
        const std::vector<ZolMathPoint2D>& points = _net.GetEdge(way).points;
        // Corners between two edges are entered twice, which adds nothing to the area or length
        // that IsThin takes.
        way % 2 ? outline.insert(outline.end(), points.rbegin(), points.rend())
                : outline.insert(outline.end(), points.begin(), points.end());
        for (const int turn : _net.GetTurns(way))
          if (isBorder[turn]) {
            way = turn;
            break;
          }
      }
      // Drops the slivers that are left where two borders run almost along each other.
      if (!ways.empty() && !IsThin(outline, Length)) border.push_back(MakeLoop(_net, ways));
    }
    return border;
  }

  // Touching is enough: the borders then lie in one part of the net, whose edges carry both marks
  // between them. An area well inside the other has a part of its own and is found by the marks of
  // its faces.
  bool IsCommon() const
  {
    std::map<int, unsigned int> marksOfParts;
    for (int way = 0; way < _net.GetWayCount(); ++way) {
      if (_net.GetCycle(way) < 0) continue;
      unsigned int& marks = marksOfParts[_net.GetCycles()[_net.GetCycle(way)].part];
      marks |= _net.GetEdge(way).marks;
      if (marks == (InFirst | InSecond) || _marks[_net.GetCycle(way)] == (InFirst | InSecond)) return true;
    }
    return false;
  }

private:
  static std::vector<ZolCurveNet::Curve> GetBorders(const ZolArea& first, const ZolArea& second)
  {
    std::vector<ZolCurveNet::Curve> curves;
    for (const auto& [area, mark] : {std::pair(&first, InFirst), std::pair(&second, InSecond)})
      for (const ZolAreaLoop& loop : *area)
        for (const ZolAreaEdge& edge : loop) curves.push_back({edge.curve, 0, mark});
    return curves;
  }

  /** Of the areas in which a point lies, as far as edges of other parts tell. */
  static unsigned int FindMarksAround(const ZolCurveNet& net, const ZolMathPoint2D& point, int part)
  {
    // Follows a ray from the point to the right and toggles the marks of each edge that it
    // crosses. Crossing the first area's border once and the second's twice leaves 1: inside the
    // first only.
    unsigned int marks = 0;
    for (int way = 0; way < net.GetWayCount(); way += 2) {
      const ZolCurveNet::Edge& edge = net.GetEdge(way);
      if (point.GetX() > edge.right || point.GetY() < edge.bottom || point.GetY() > edge.top) continue;
      // The point lies on an edge of its own part, where the count would be left to rounding.
      if (net.GetCycle(way) < 0 || net.GetCycles()[net.GetCycle(way)].part == part) continue;
      const std::vector<ZolMathPoint2D>& points = edge.points;
      for (std::size_t i = 1; i < points.size(); ++i) {
        const ZolMathPoint2D &from = points[i - 1], &to = points[i];
        // An end level with the point counts as below it. So a ray through a corner is not counted
        // twice, and level chords are skipped, which keeps the division below from being one by
        // zero.
        if ((from.GetY() > point.GetY()) == (to.GetY() > point.GetY())) continue;
        const double along = (point.GetY() - from.GetY()) / (to.GetY() - from.GetY());
        if (point.GetX() < from.GetX() + (to.GetX() - from.GetX()) * along) marks ^= edge.marks;
      }
    }
    return marks;
  }

  /** Of each cycle. From the outer border of a part inwards, each edge leads into an area or out of it. */
  static std::vector<unsigned int> FindMarks(ZolCurveNet& net)
  {
    std::vector<bool> isNoBorder;
    for (int way = 0; way < net.GetWayCount(); way += 2) isNoBorder.push_back(!net.GetEdge(way).marks);
    // Edges without marks border neither area. They go before the cycles are read, as the faces on
    // both sides of such an edge become one.
    net.RemoveEdges(isNoBorder);
    const auto& cycles = net.GetCycles();
    std::vector<unsigned int> marks(cycles.size());
    std::vector<bool> isKnown(cycles.size());
    std::vector<int> known;
    for (std::size_t i = 0; i < cycles.size(); ++i) {
      // Outer borders come first: their outside is judged by the other parts, and all faces within
      // are reached from there.
      if (cycles[i].area >= 0) continue;
      marks[i] = FindMarksAround(net, cycles[i].outline[0], cycles[i].part);
      isKnown[i] = true;
      known.push_back(static_cast<int>(i));
    }
    // The list grows while it is read, hence the index. From an outer border with marks 0,
    // crossing an edge of the first area gives 1, and crossing one of the second from there gives
    // 3.
    for (std::size_t i = 0; i < known.size(); ++i)
      for (const int way : cycles[known[i]].ways) {
        const int beyond = net.GetCycle(way ^ 1);
        if (isKnown[beyond]) continue;
        isKnown[beyond] = true;
        marks[beyond] = marks[known[i]] ^ net.GetEdge(way).marks;
        known.push_back(beyond);
      }
    return marks;
  }

  // Has to stay ahead of _marks, whose initializer removes edges from it.
  ZolCurveNet _net;
  std::vector<unsigned int> _marks;
};

}  // namespace

ZolArea ZolCombineAreas(const ZolArea& first, const ZolArea& second, ZolAreaOperation operation)
{
  return Overlay(first, second).GetBorder(operation);
}

bool ZolDoAreasMeet(const ZolArea& first, const ZolArea& second) { return Overlay(first, second).IsCommon(); }

std::vector<ZolArea> ZolSeparateAreas(const ZolArea& area)
{
  struct Part {
    std::vector<ZolMathPoint2D> outline;
    double size;
    ZolArea area;
  };
  std::vector<Part> parts;
  std::vector<std::pair<const ZolAreaLoop*, ZolMathPoint2D>> holes;
  for (const ZolAreaLoop& loop : area) {
    const std::vector<ZolMathPoint2D> outline = ZolGetOutline(loop, Sagitta);
    const double size = SignedAreaOf(outline);
    // The direction tells them apart: counterclockwise loops bound a part, the others are holes.
    if (size > 0)
      parts.push_back({outline, size, {loop}});
    else
      holes.emplace_back(&loop, outline[0]);
  }
  // Only now, since a hole may come before the loop around it, and since pointers into the parts
  // need a vector that no longer grows.
  for (const auto& [hole, place] : holes) {
    // The smallest loop around a hole is the one that it belongs to.
    Part* owner = nullptr;
    for (Part& part : parts)
      if (ZolIsInOutline(part.outline, place) && (!owner || part.size < owner->size)) owner = &part;
    // A hole that no part goes around is left out.
    if (owner) owner->area.push_back(*hole);
  }
  std::vector<ZolArea> separated;
  for (const Part& part : parts) separated.push_back(part.area);
  return separated;
}

// ---- hatching

std::vector<ZolHatchLine> ZolHatchArea(const ZolArea& area, const ZolMathPoint2D& origin,
                                       const ZolMathDirection2D& along, double pitch)
{
  const ZolMathVector2D across = ZolMathVector2D(along).Turned90();
  // Counted in pitches, so that the hatch lines lie at whole numbers: with a pitch of 5, a point
  // 12 across from the origin has the height 2.4.
  const auto heightOf = [&](const ZolMathPoint2D& point) { return (point - origin) * across / pitch; };
  std::map<int, std::vector<double>> crossings;  // by line
  for (const ZolAreaLoop& loop : area)
    for (const Chord& chord : CutIntoChords(loop, Sagitta)) {
      const double from = heightOf(chord.from), to = heightOf(chord.to);
      // A corner belongs to the chord above it, so that a line through it goes in as often as out.
      const int end = static_cast<int>(std::ceil(std::max(from, to)));
      for (int line = static_cast<int>(std::ceil(std::min(from, to))); line < end; ++line) {
        ZolMathPoint2D place = chord.from + (chord.to - chord.from) * ((line - from) / (to - from));
        // A chord only comes near its curve, so the crossing is sought on the curve itself. One
        // parameter stays below the line and the other above it while the range between them is
        // halved 40 times, to less than a 1e12th.
        if (!dynamic_cast<const ZolPlaneLine*>(chord.curve)) {
          double below = from < to ? chord.first : chord.last, above = from < to ? chord.last : chord.first;
          for (int i = 0; i < 40; ++i) {
            const double middle = (below + above) / 2;
            (heightOf(chord.curve->PointAt(middle)) < line ? below : above) = middle;
          }
          place = chord.curve->PointAt(below);
        }
        crossings[line].push_back((place - origin) * along);
      }
    }

  std::vector<ZolHatchLine> lines;
  for (auto& [number, places] : crossings) {
    std::ranges::sort(places);
    const ZolMathPoint2D foot = origin + across * (number * pitch);
    // Sorted crossings lead in and out by turns: 1, 4, 6, 9 give the pieces 1 to 4 and 6 to 9,
    // with the hole between them left free.
    for (std::size_t i = 1; i < places.size(); i += 2)
      if (places[i] - places[i - 1] > Same)
        lines.push_back({number, foot + along * places[i - 1], foot + along * places[i]});
  }
  return lines;
}

std::vector<std::vector<ZolMathPoint2D>> ZolDotArea(const ZolArea& area, const ZolMathPoint2D& origin,
                                                    const ZolMathDirection2D& direction, double pitch,
                                                    bool isStaggered, double radius)
{
  const ZolMathVector2D along = direction, across = along.Turned90();
  // Staggered rows lie twice as close, with odd ones shifted by half a pitch, so each dot sits
  // midway between those of the next row.
  const double distance = isStaggered ? pitch / 2 : pitch;
  std::vector<std::vector<ZolMathPoint2D>> dots;
  for (const ZolHatchLine& row : ZolHatchArea(area, origin, direction, distance)) {
    // For odd rows below the origin the remainder is -1, which counts as true as well.
    const double shift = isStaggered && row.number % 2 ? 0.5 : 0;
    const ZolMathPoint2D start = origin + across * (row.number * distance);
    const double end = (row.to - start) * along / pitch - shift;
    // Steps are counted from the origin and not from the border, so that the rows line up. With a
    // pitch of 10 and no shift, a row from 12 to 38 runs from 1.2 to 3.8 and gets dots at 20 and
    // 30.
    for (double i = std::ceil((row.from - start) * along / pitch - shift); i <= end; ++i) {
      const ZolMathPoint2D dot = start + along * ((i + shift) * pitch);
      dots.push_back(
          {dot + along * radius, dot + across * radius, dot - along * radius, dot - across * radius});
    }
  }
  return dots;
}

// A cheap estimate from the starts of the edges alone: with a pitch of 2 and at most 5000, a start
// farther than 10000 from the point is too much. A pitch of 0 counts as dense for an area of any
// extent, which keeps callers from hatching with it.
bool ZolIsDense(const ZolArea& area, const ZolMathPoint2D& point, double pitch, int most)
{
  double size = 0;
  for (const ZolAreaLoop& loop : area)
    for (const ZolAreaEdge& edge : loop)
      size = std::max(size, edge.GetStart().DistanceTo(point));
  return size > most * pitch;
}

ZolMathPoint2D ZolFindInnerPoint(const ZolArea& area)
{
  double low = 0, high = 0;
  bool isFirst = true;
  for (const ZolAreaLoop& loop : area)
    for (const ZolMathPoint2D& point : ZolGetOutline(loop, Sagitta)) {
      low = isFirst ? point.GetY() : std::min(low, point.GetY());
      high = isFirst ? point.GetY() : std::max(high, point.GetY());
      isFirst = false;
    }
  // An empty or flat area has no inside, and the default point is returned.
  if (high <= low) return {};
  // The middle of the longest of a few lines.
  constexpr int Lines = 8;
  ZolMathPoint2D middle;
  double longest = 0;
  const double pitch = (high - low) / Lines;
  // Starting half a pitch above the bottom keeps the lines off the lowest and highest corners:
  // heights from 0 to 8 are cut at 0.5, 1.5 and so on up to 7.5. Pieces end at holes, so the
  // middle of one lies in the area.
  for (const ZolHatchLine& line : ZolHatchArea(area, {0, low + pitch / 2}, {1, 0}, pitch))
    if (const double length = line.from.DistanceTo(line.to); length > longest)
      longest = length, middle = (line.from + line.to) / 2;
  return middle;
}
