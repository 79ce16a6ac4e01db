#include "ZolCurveNet.h"

#include <algorithm>
#include <cmath>
#include <iterator>
#include <numeric>

namespace {

constexpr double Sagitta = 1e-3;  // between curves and their samples

double AreaOf(const std::vector<ZolMathPoint2D>& outline)
{
  double twice = 0;
  for (std::size_t i = 0; i < outline.size(); ++i)
    twice += (outline[i] - outline[0]) ^ (outline[(i + 1) % outline.size()] - outline[0]);
  return twice / 2;
}

}  // namespace

bool ZolIsInOutline(const std::vector<ZolMathPoint2D>& outline, const ZolMathPoint2D& point)
{
  bool isInside = false;
  for (std::size_t i = 0; i < outline.size(); ++i) {
    const ZolMathPoint2D &from = outline[i], &to = outline[(i + 1) % outline.size()];
    if ((from.GetY() > point.GetY()) == (to.GetY() > point.GetY())) continue;
    const double along = (point.GetY() - from.GetY()) / (to.GetY() - from.GetY());
    isInside ^= point.GetX() < from.GetX() + (to.GetX() - from.GetX()) * along;
  }
  return isInside;
}

// ---- cutting

/** A simple curve, and where nodes lie on it. */
struct ZolCurveNet::Piece : Curve {
  ZolMathPoint2D low, high;
  std::vector<std::pair<double, int>> cuts;
};

ZolCurveNet::ZolCurveNet(const std::vector<Curve>& curves, double tolerance) : _tolerance(tolerance)
{
  std::vector<Piece> pieces;
  for (const Curve& curve : curves)
    for (const ZolSharedCurve& part : ZolSplitCurve(curve.curve)) {
      Piece piece{{part, curve.source, curve.marks}, part->GetStart(), part->GetStart(), {}};
      for (const double t : ZolSampleCurve(*part, Sagitta)) {
        const ZolMathPoint2D point = part->PointAt(t);
        piece.low = {std::min(piece.low.GetX(), point.GetX()), std::min(piece.low.GetY(), point.GetY())};
        piece.high = {std::max(piece.high.GetX(), point.GetX()), std::max(piece.high.GetY(), point.GetY())};
      }
      double first, last;
      part->GetLimits(first, last);
      piece.cuts = {{first, FindNode(part->GetStart())}, {last, FindNode(part->GetEnd())}};
      pieces.push_back(piece);
    }

  // From left to right, each with those that begin before it ends.
  std::vector<Piece*> order;
  for (Piece& piece : pieces) order.push_back(&piece);
  std::ranges::stable_sort(order, {}, [](const Piece* piece) { return piece->low.GetX(); });
  const double slack = tolerance + 2 * Sagitta;
  for (std::size_t i = 0; i < order.size(); ++i)
    for (std::size_t j = i + 1; j < order.size() && order[j]->low.GetX() <= order[i]->high.GetX() + slack;
         ++j) {
      Piece &one = *order[i], &other = *order[j];
      if (one.low.GetY() > other.high.GetY() + slack || other.low.GetY() > one.high.GetY() + slack) continue;
      for (const ZolCurveMeeting& meeting : ZolIntersectCurves(*one.curve, *other.curve, tolerance)) {
        const int node = FindNode(one.curve->PointAt(meeting.first));
        one.cuts.emplace_back(meeting.first, node);
        other.cuts.emplace_back(meeting.second, node);
      }
    }
  for (const Piece& piece : pieces) AddEdges(piece);
  SortWays();
  FindCycles();
}

int ZolCurveNet::FindNode(const ZolMathPoint2D& place)
{
  const auto cellOf = [this](double coordinate) { return std::llround(coordinate / (2 * _tolerance)); };
  const long long x = cellOf(place.GetX()), y = cellOf(place.GetY());
  int nearest = -1;
  double distance = _tolerance;
  for (long long i = x - 1; i <= x + 1; ++i)
    for (long long j = y - 1; j <= y + 1; ++j) {
      const auto [first, last] = _cells.equal_range({i, j});
      for (auto cell = first; cell != last; ++cell)
        if (const double away = _nodes[cell->second].place.DistanceTo(place); away <= distance)
          distance = away, nearest = cell->second;
    }
  if (nearest >= 0) return nearest;
  _nodes.push_back({place, {}});
  _cells.emplace(std::pair(x, y), static_cast<int>(_nodes.size()) - 1);
  return static_cast<int>(_nodes.size()) - 1;
}

void ZolCurveNet::AddEdges(const Piece& piece)
{
  auto cuts = piece.cuts;
  std::ranges::stable_sort(cuts, {}, &std::pair<double, int>::first);
  for (std::size_t i = 1; i < cuts.size(); ++i) {
    const auto [first, start] = cuts[i - 1];
    const auto [last, end] = cuts[i];
    const ZolMathPoint2D middle = piece.curve->PointAt((first + last) / 2);
    const bool isShort = piece.curve->PointAt(first).DistanceTo(middle) <= _tolerance &&
                         piece.curve->PointAt(last).DistanceTo(middle) <= _tolerance;
    if (isShort && start == end) continue;
    Edge edge;
    static_cast<Curve&>(edge) = piece;
    edge.curve = isShort ? std::make_shared<ZolPlaneLine>(_nodes[start].place, _nodes[end].place)
                         : ZolCutCurve(piece.curve, first, last);
    edge.ends[0] = start, edge.ends[1] = end;
    AddEdge(std::move(edge));
  }
}

void ZolCurveNet::AddEdge(Edge edge)
{
  const std::pair<int, int> nodes = std::minmax(edge.ends[0], edge.ends[1]);
  double first, last;
  edge.curve->GetLimits(first, last);
  const ZolMathPoint2D middle = edge.curve->PointAt((first + last) / 2);
  const auto [known, end] = _between.equal_range(nodes);
  for (auto other = known; other != end; ++other) {
    Edge& same = _edges[other->second];
    double t, from, to;
    if (same.curve->Project(middle, t)) continue;
    same.curve->GetLimits(from, to);
    if (same.curve->PointAt(std::clamp(t, from, to)).DistanceTo(middle) > _tolerance) continue;
    same.marks ^= edge.marks;
    return;
  }
  edge.samples = ZolSampleCurve(*edge.curve, Sagitta);
  for (const double t : edge.samples) edge.points.push_back(edge.curve->PointAt(t));
  edge.points.front() = _nodes[edge.ends[0]].place;
  edge.points.back() = _nodes[edge.ends[1]].place;
  const auto [low, high] = std::ranges::minmax(edge.points, {}, &ZolMathPoint2D::GetY);
  edge.bottom = low.GetY(), edge.top = high.GetY();
  edge.right = std::ranges::max(edge.points, {}, &ZolMathPoint2D::GetX).GetX();
  _between.emplace(nodes, static_cast<int>(_edges.size()));
  for (const int way : {0, 1})
    _nodes[edge.ends[way]].leaving.push_back(2 * static_cast<int>(_edges.size()) + way);
  _edges.push_back(std::move(edge));
}

// ---- faces

void ZolCurveNet::SortWays()
{
  for (Node& node : _nodes) {
    // On a circle that all ways cross, their order is that of the faces between them, also for ways that begin in one
    // direction.
    double radius = -1;
    for (const int way : node.leaving) {
      double farthest = 0;
      for (const ZolMathPoint2D& point : GetEdge(way).points)
        farthest = std::max(farthest, point.DistanceTo(node.place));
      if (radius < 0 || farthest / 2 < radius) radius = farthest / 2;
    }
    std::vector<std::pair<double, int>> directions;
    for (const int way : node.leaving) directions.emplace_back(GetDirection(way, radius), way);
    std::ranges::sort(directions);
    std::ranges::transform(directions, node.leaving.begin(), &std::pair<double, int>::second);
  }
}

double ZolCurveNet::GetDirection(int way, double radius) const
{
  const Edge& edge = GetEdge(way);
  const ZolMathPoint2D& center = GetStart(way);
  const int count = static_cast<int>(edge.samples.size());
  const auto place = [&](int i) { return way % 2 ? count - 1 - i : i; };
  int far = 1;
  while (far + 1 < count && edge.points[place(far)].DistanceTo(center) <= radius) ++far;
  double inside = edge.samples[place(far - 1)], outside = edge.samples[place(far)];
  for (int i = 0; i < 40; ++i) {
    const double middle = (inside + outside) / 2;
    (edge.curve->PointAt(middle).DistanceTo(center) <= radius ? inside : outside) = middle;
  }
  const ZolMathVector2D away = edge.curve->PointAt(outside) - center;
  return std::atan2(away.GetY(), away.GetX());
}

std::vector<int> ZolCurveNet::GetTurns(int way) const
{
  const std::vector<int>& leaving = _nodes[GetEdge(way).ends[1 - way % 2]].leaving;
  const auto back = std::ranges::find(leaving, way ^ 1);
  std::vector<int> turns(std::make_reverse_iterator(back), leaving.rend());
  turns.insert(turns.end(), leaving.rbegin(), std::make_reverse_iterator(back));
  return turns;  // the way back is the last one
}

void ZolCurveNet::FindCycles()
{
  _cycles.clear();
  _cycleOf.assign(2 * _edges.size(), -1);
  std::vector<int> partOf(_nodes.size());
  std::iota(partOf.begin(), partOf.end(), 0);
  const auto findPart = [&partOf](int node) {
    while (partOf[node] != node) node = partOf[node] = partOf[partOf[node]];
    return node;
  };
  for (const Node& node : _nodes)
    for (const int way : node.leaving)
      partOf[findPart(GetEdge(way).ends[0])] = findPart(GetEdge(way).ends[1]);

  for (std::size_t start = 0; start < _nodes.size(); ++start)
    for (const int first : _nodes[start].leaving) {
      if (_cycleOf[first] >= 0) continue;
      Cycle cycle;
      cycle.part = findPart(static_cast<int>(start));
      for (int way = first; _cycleOf[way] < 0; way = GetTurns(way).front()) {
        _cycleOf[way] = static_cast<int>(_cycles.size());
        cycle.ways.push_back(way);
        const std::vector<ZolMathPoint2D>& points = GetEdge(way).points;
        way % 2 ? cycle.outline.insert(cycle.outline.end(), points.rbegin(), points.rend() - 1)
                : cycle.outline.insert(cycle.outline.end(), points.begin(), points.end() - 1);
      }
      cycle.area = AreaOf(cycle.outline);
      _cycles.push_back(std::move(cycle));
    }
}

void ZolCurveNet::RemoveEdges(const std::vector<bool>& isRemoved)
{
  for (Node& node : _nodes) std::erase_if(node.leaving, [&](int way) { return isRemoved[way / 2]; });
  FindCycles();
}

void ZolCurveNet::RemoveBridges()
{
  std::vector<bool> isBridge(_edges.size());
  for (std::size_t i = 0; i < _edges.size(); ++i) isBridge[i] = _cycleOf[2 * i] == _cycleOf[2 * i + 1];
  if (std::ranges::find(isBridge, true) != isBridge.end()) RemoveEdges(isBridge);
}
