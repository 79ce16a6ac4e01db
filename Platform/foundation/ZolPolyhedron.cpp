/*
 * Builds prisms from plane outlines and cuts bodies with flat faces by a plane. A cut measures how
 * high each vertex lies above the plane, finds the edges that change sides, and links these in
 * pairs across each face. Since neighbouring faces share an edge, the links form chains, which are
 * walked into lines. For a closed body the lines become loops and are sorted into faces with
 * holes; for a sheet they stay wires. Crossings has to be used in the order IsCut, Join, Walk.
 */
#include "ZolPolyhedron.h"

#include <algorithm>
#include <cmath>
#include <map>

#include "ZolError.h"

namespace {

typedef std::pair<int, int> Edge;  // the lower vertex number first
// Both faces at an edge get the same key whichever way they run through it: 7 to 3 and 3 to 7 both
// give (3, 7). The references from std::minmax are copied into the Edge before a and b end.
Edge MakeEdge(int a, int b) { return std::minmax(a, b); }

template <class Use>
void ForEachEdge(const ZolPolyhedron::Face& face, const Use& use)
{
  for (const std::vector<int>& loop : face)
    for (std::size_t i = 0; i < loop.size(); ++i) use(MakeEdge(loop[i], loop[(i + 1) % loop.size()]));
}

// Adds up the cross products of a fan of triangles from the first border vertex, so corners in
// line or bending inwards do not spoil the direction. The sign follows the sense of the border,
// which Join does not mind.
ZolMathVector GetNormal(const ZolPolyhedron& body, const ZolPolyhedron::Face& face)
{
  ZolMathVector normal;
  const std::vector<int>& border = face.front();
  for (std::size_t i = 2; i < border.size(); ++i)
    normal += (body.vertices[border[i - 1]] - body.vertices[border[0]]) ^
              (body.vertices[border[i]] - body.vertices[border[0]]);
  return normal;
}

/** Where a plane crosses the edges. A vertex on the plane counts as above it, so that borders stay closed. */
class Crossings {
public:
  Crossings(const ZolPolyhedron& body, const ZolMathPoint& origin, const ZolMathVector& normal)
      : _body(body), _normal(normal)
  {
    // The tolerance grows with the body, not with its distance from the origin: for a size of
    // 1000, heights up to 1e-6 become exactly 0.
    double size = 0;
    for (const ZolMathPoint& vertex : body.vertices) {
      _heights.push_back((vertex - origin) * normal);
      size = std::max(size, vertex.DistanceTo(body.vertices[0]));
    }
    for (double& height : _heights)
      if (std::abs(height) <= 1e-9 * size) height = 0;
  }

  /** With vertices on both sides. */
  bool IsCut() const
  {
    const auto isAbove = [](double height) { return height > 0; };
    const auto isBelow = [](double height) { return height < 0; };
    return std::ranges::any_of(_heights, isAbove) && std::ranges::any_of(_heights, isBelow);
  }

  /** Joins the crossings of each face in pairs: between them the plane runs inside it. */
  void Join()
  {
    for (const ZolPolyhedron::Face& face : _body.faces) {
      // The face and the plane meet in a line that runs this way. Sorted along it, the crossings
      // alternate between entering and leaving the face, holes included.
      const ZolMathVector along = GetNormal(_body, face) ^ _normal;
      std::vector<std::pair<double, Edge>> crossed;
      ForEachEdge(face, [&](const Edge& edge) {
        // A loop ends on the side where it began, so it adds an even number of crossings and none
        // stays without a partner. Heights -1, 0, 1, 0 give two, at the edges on either side of
        // the -1.
        if ((_heights[edge.first] < 0) != (_heights[edge.second] < 0))
          crossed.emplace_back((Locate(edge) - ZolMathPoint()) * along, edge);
      });
      std::ranges::sort(crossed);
      for (std::size_t i = 1; i < crossed.size(); i += 2) {
        _neighbours[crossed[i - 1].second].push_back(crossed[i].second);
        _neighbours[crossed[i].second].push_back(crossed[i - 1].second);
      }
    }
  }

  /** Lines from end to end first, then those that close. */
  std::vector<std::vector<ZolMathPoint>> Walk()
  {
    std::vector<std::vector<ZolMathPoint>> lines;
    // An open line has to start at an edge with one neighbour, since a start in its middle would
    // split it. The second pass takes up the links that are left, such as rings.
    for (const bool closed : {false, true})
      for (const auto& [edge, neighbours] : _neighbours)
        if (!neighbours.empty() && (closed || neighbours.size() == 1)) lines.push_back(WalkFrom(edge));
    return lines;
  }

private:
  ZolMathPoint Locate(const Edge& edge) const
  {
    // One height is below 0 and the other is not, so the divisor cannot be 0. Heights -1 and 3
    // give -1 / -4 = 0.25, a quarter of the way.
    const double from = _heights[edge.first], to = _heights[edge.second];
    const ZolMathPoint& start = _body.vertices[edge.first];
    return start + (_body.vertices[edge.second] - start) * (from / (from - to));
  }

  std::vector<ZolMathPoint> WalkFrom(Edge edge)
  {
    std::vector<ZolMathPoint> line{Locate(edge)};
    // Each link is removed at both ends once used, so the walk must end. Join entered both edges
    // of each link, so these lookups add no keys while Walk iterates over the map.
    while (!_neighbours[edge].empty()) {
      const Edge next = _neighbours[edge].back();
      _neighbours[edge].pop_back();
      std::vector<Edge>& back = _neighbours[next];
      back.erase(std::ranges::find(back, edge));
      edge = next;
      if (Locate(edge).DistanceTo(line.back()) > Same) line.push_back(Locate(edge));
    }
    return line;
  }

  static constexpr double Same = 1e-9;

  const ZolPolyhedron& _body;
  const ZolMathVector _normal;
  std::vector<double> _heights;
  std::map<Edge, std::vector<Edge>> _neighbours;
};

bool IsInside(const ZolMathPoint2D& point, const std::vector<ZolMathPoint2D>& loop)
{
  bool inside = false;
  for (std::size_t i = 0; i < loop.size(); ++i) {
    const ZolMathPoint2D &a = loop[i], &b = loop[(i + 1) % loop.size()];
    // An end level with the point counts as not above it, so a border passing through that height
    // at a vertex is counted once. Level edges are skipped, which keeps the divisor below from
    // being 0.
    if ((a.GetY() > point.GetY()) == (b.GetY() > point.GetY())) continue;
    const double x = a.GetX() + (b.GetX() - a.GetX()) * (point.GetY() - a.GetY()) / (b.GetY() - a.GetY());
    if (x > point.GetX()) inside = !inside;
  }
  return inside;
}

/** What lies in an even number of other loops bounds a face; those directly inside it are its holes. */
void AddFaces(const std::vector<ZolPolyPolygon2D::Loop>& loops,
              const std::vector<std::vector<ZolMathPoint2D>>& outlines, ZolPolyPolygon2D& polygon)
{
  // The first point stands for its whole loop, which holds as long as loops do not cross. Three
  // nested squares get depths 0, 1 and 2: the second is a hole of the first, and the third is a
  // face of its own.
  std::vector<std::ptrdiff_t> depths;
  for (const std::vector<ZolMathPoint2D>& outline : outlines)
    depths.push_back(std::ranges::count_if(outlines, [&](const std::vector<ZolMathPoint2D>& other) {
      return &other != &outline && IsInside(outline[0], other);
    }));
  for (std::size_t i = 0; i < loops.size(); ++i) {
    if (depths[i] % 2) continue;
    ZolPolyPolygon2D::Face face{loops[i]};
    for (std::size_t j = 0; j < loops.size(); ++j)
      if (depths[j] == depths[i] + 1 && IsInside(outlines[j][0], outlines[i])) face.push_back(loops[j]);
    polygon.AddFace(face);
  }
}

}  // namespace

ZolPolyhedron ZolPolyhedron::Extrude(const ZolMathPlane& plane,
                                     const std::vector<std::vector<ZolMathPoint2D>>& loops,
                                     const ZolMathVector& height)
{
  ZolPolyhedron body;
  Face bottom, top;
  for (const std::vector<ZolMathPoint2D>& loop : loops) {
    const int first = static_cast<int>(body.vertices.size()), count = static_cast<int>(loop.size());
    bottom.emplace_back();
    top.emplace_back();
    for (int i = 0; i < count; ++i) {
      const ZolMathPoint foot = plane.PointAt(loop[i].GetX(), loop[i].GetY());
      body.vertices.push_back(foot);
      body.vertices.push_back(foot + height);
      // Feet have even offsets and tops odd ones. In a first loop of four points, i = 3 gives here
      // = 6 and next = 0, so the last side 6, 0, 1, 7 closes the ring.
      const int here = first + 2 * i, next = first + 2 * ((i + 1) % count);
      bottom.back().push_back(here);
      top.back().push_back(here + 1);
      body.faces.push_back({{here, next, next + 1, here + 1}});
    }
  }
  body.faces.push_back(bottom);
  body.faces.push_back(top);
  return body;
}

ZolPolyhedron ZolPolyhedron::Transform(const ZolMathTransformation& placement) const
{
  ZolPolyhedron body = *this;
  for (ZolMathPoint& vertex : body.vertices) vertex = placement * vertex;
  return body;
}

bool ZolPolyhedron::IsClosed() const
{
  std::map<Edge, int> faceCounts;
  for (const Face& face : faces) ForEachEdge(face, [&](const Edge& edge) { ++faceCounts[edge]; });
  return std::ranges::all_of(faceCounts, [](const auto& count) { return count.second == 2; });
}

ZolPolyVisuSectionItem ZolPolyhedron::Cut(const ZolMathPlane& plane) const
{
  ZolMathPoint origin;
  ZolMathVector first, second, normal;
  plane.GetOrigin(origin);
  plane.GetDirections(first, second);
  if (first.IsParallel(second)) throw new ZolError("NoPlane", "ZolPolyhedron", 0);
  plane.GetNormal(normal);

  ZolPolyVisuSectionItem item;
  // In a closed body each crossed edge has two links, so a walk comes back to its start. The
  // trimming of lines below relies on this.
  const bool isClosed = IsClosed();
  item.kind = isClosed ? ZolPolyVisuSectionItem::Faces : ZolPolyVisuSectionItem::Wires;
  Crossings crossings(*this, origin, normal);
  if (!crossings.IsCut()) return item;
  crossings.Join();

  std::vector<ZolPolyPolygon2D::Loop> loops;
  std::vector<std::vector<ZolMathPoint2D>> outlines;
  for (std::vector<ZolMathPoint>& line : crossings.Walk()) {
    if (isClosed && line.size() > 1) line.pop_back();  // it ends where it began
    if (line.size() < (isClosed ? 3 : 2)) continue;
    loops.emplace_back();
    outlines.emplace_back();
    for (const ZolMathPoint& point : line) {
      double u = 0, v = 0;
      plane.Project(point, u, v);
      outlines.back().emplace_back(u, v);
      // Vertices and positions are added in step, so that a vertex number also finds its point in
      // space.
      loops.back().push_back(item.polygon.AddVertex({u, v}));
      item.positions.push_back(point);
    }
  }
  if (isClosed)
    AddFaces(loops, outlines, item.polygon);
  else
    for (const ZolPolyPolygon2D::Loop& wire : loops) item.polygon.AddWire(wire);
  return item;
}
