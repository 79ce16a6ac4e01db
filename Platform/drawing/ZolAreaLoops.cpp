#include "ZolAreaLoops.h"

#include <algorithm>
#include <map>
#include <utility>

namespace {

constexpr double Same = 1e-6;  // nearer points are one corner

struct Edge {
  ZolMathPoint2D from, to;
};

std::vector<Edge> GetEdges(const std::vector<ZolAreaLoop>& area)
{
  std::vector<Edge> edges;
  for (const ZolAreaLoop& loop : area)
    for (std::size_t i = 0; i < loop.size(); ++i) {
      const Edge edge{loop[i], loop[(i + 1) % loop.size()]};
      if (edge.from.DistanceTo(edge.to) > Same) edges.push_back(edge);
    }
  return edges;
}

/** Cuts an edge where others meet it. */
std::vector<Edge> Split(const Edge& edge, const std::vector<Edge>& others)
{
  const ZolMathVector2D along = edge.to - edge.from;
  std::vector<double> cuts{0, 1};
  for (const Edge& other : others) {
    const ZolMathVector2D across = other.to - other.from;
    const double turn = along ^ across;
    if (std::abs(turn) > Same * along.Norm()) {
      const double t = ((other.from - edge.from) ^ across) / turn,
                   u = ((other.from - edge.from) ^ along) / turn;
      const double slack = Same / across.Norm();
      if (u >= -slack && u <= 1 + slack) cuts.push_back(t);
    } else if (std::abs((other.from - edge.from) ^ along) <= Same * along.Norm()) {
      for (const ZolMathPoint2D& end : {other.from, other.to})
        cuts.push_back((end - edge.from) * along / along.Norm2());
    }
  }
  std::erase_if(cuts, [](double t) { return t < 0 || t > 1; });
  std::sort(cuts.begin(), cuts.end());
  std::vector<Edge> pieces;
  for (std::size_t i = 1; i < cuts.size(); ++i)
    if ((cuts[i] - cuts[i - 1]) * along.Norm() > Same)
      pieces.push_back({edge.from + along * cuts[i - 1], edge.from + along * cuts[i]});
  return pieces;
}

typedef std::pair<long long, long long> Corner;
Corner CornerAt(const ZolMathPoint2D& point)
{
  constexpr double Cell = 10 * Same;
  return {std::llround(point.GetX() / Cell), std::llround(point.GetY() / Cell)};
}

double AreaOf(const ZolAreaLoop& loop)
{
  double twice = 0;
  for (std::size_t i = 0; i < loop.size(); ++i)
    twice += (loop[i] - ZolMathPoint2D()) ^ (loop[(i + 1) % loop.size()] - ZolMathPoint2D());
  return twice / 2;
}

/** Joins edges that have the area on their left. At a corner with several ways on, the sharpest left turn keeps the loops
 * apart. */
std::vector<ZolAreaLoop> Join(const std::vector<Edge>& edges)
{
  std::multimap<Corner, const Edge*> leaving;
  for (const Edge& edge : edges) leaving.emplace(CornerAt(edge.from), &edge);
  std::vector<ZolAreaLoop> loops;
  while (!leaving.empty()) {
    ZolAreaLoop loop;
    const Edge* edge = leaving.begin()->second;
    leaving.erase(leaving.begin());
    while (edge) {
      loop.push_back(edge->from);
      const auto [first, last] = leaving.equal_range(CornerAt(edge->to));
      const ZolMathVector2D arriving = edge->to - edge->from;
      const auto next = std::max_element(first, last, [&arriving](const auto& a, const auto& b) {
        return arriving.GetAngleTo(a.second->to - a.second->from) <
               arriving.GetAngleTo(b.second->to - b.second->from);
      });
      edge = next == last ? nullptr : next->second;
      if (edge) leaving.erase(next);
    }
    // Corners on a straight way are no corners.
    for (std::size_t i = 0; i < loop.size() && loop.size() > 2;) {
      const ZolMathVector2D before = loop[i] - loop[(i + loop.size() - 1) % loop.size()];
      const ZolMathVector2D after = loop[(i + 1) % loop.size()] - loop[i];
      if (std::abs(before ^ after) <= Same * std::max(before.Norm(), after.Norm()))
        loop.erase(loop.begin() + i);
      else
        ++i;
    }
    if (loop.size() > 2) loops.push_back(loop);
  }
  return loops;
}

}  // namespace

bool ZolIsInArea(const std::vector<ZolAreaLoop>& area, const ZolMathPoint2D& point)
{
  bool isInside = false;
  for (const Edge& edge : GetEdges(area)) {
    if ((edge.from.GetY() > point.GetY()) == (edge.to.GetY() > point.GetY())) continue;
    const ZolMathVector2D along = edge.to - edge.from;
    const double x = edge.from.GetX() + along.GetX() * (point.GetY() - edge.from.GetY()) / along.GetY();
    isInside ^= point.GetX() < x;
  }
  return isInside;
}

std::vector<ZolAreaLoop> ZolCombineAreas(const std::vector<ZolAreaLoop>& first,
                                         const std::vector<ZolAreaLoop>& second, ZolAreaOperation operation)
{
  const auto isInResult = [&](const ZolMathPoint2D& point) {
    const bool one = ZolIsInArea(first, point), other = ZolIsInArea(second, point);
    return operation == ZolAreaOperation::Add         ? one || other
           : operation == ZolAreaOperation::Intersect ? one && other
                                                      : one && !other;
  };
  std::vector<Edge> all = GetEdges(first), border;
  const std::vector<Edge> others = GetEdges(second);
  all.insert(all.end(), others.begin(), others.end());
  std::map<std::pair<Corner, Corner>, bool> known;  // edges that both have count once
  for (const Edge& edge : all)
    for (const Edge& piece : Split(edge, all)) {
      ZolMathVector2D left = (piece.to - piece.from).Turned90();
      left.Normalize();
      const ZolMathPoint2D middle = (piece.from + piece.to) / 2;
      const bool isLeft = isInResult(middle + left * (10 * Same)),
                 isRight = isInResult(middle - left * (10 * Same));
      if (isLeft == isRight) continue;
      const Edge directed = isLeft ? piece : Edge{piece.to, piece.from};
      if (!std::exchange(known[{CornerAt(directed.from), CornerAt(directed.to)}], true))
        border.push_back(directed);
    }
  return Join(border);
}

std::vector<std::vector<ZolAreaLoop>> ZolSeparateAreas(const std::vector<ZolAreaLoop>& area)
{
  std::vector<std::vector<ZolAreaLoop>> parts;
  for (const ZolAreaLoop& loop : area)
    if (AreaOf(loop) > 0) parts.push_back({loop});
  for (const ZolAreaLoop& hole : area) {
    if (AreaOf(hole) > 0) continue;
    // The smallest loop around a hole is the one that it belongs to.
    std::vector<ZolAreaLoop>* owner = nullptr;
    for (std::vector<ZolAreaLoop>& part : parts)
      if (ZolIsInArea({part.front()}, (hole[0] + hole[1]) / 2) &&
          (!owner || AreaOf(part.front()) < AreaOf(owner->front())))
        owner = &part;
    if (owner) owner->push_back(hole);
  }
  return parts;
}
