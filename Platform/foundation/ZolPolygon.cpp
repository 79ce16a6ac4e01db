#include "ZolPolygon.h"

#include <algorithm>

namespace {

/** Appends all faces and wires of `from`. */
void Append(const ZolPolyPolygon2D& from, ZolPolyPolygon2D& to)
{
  const int first = to.GetVertexCount();
  for (int i = 0; i < from.GetVertexCount(); ++i) to.AddVertex(from.GetVertex(i));
  const auto renumber = [first](ZolPolyPolygon2D::Loop loop) {
    for (int& vertex : loop) vertex += first;
    return loop;
  };
  for (ZolPolyPolygon2D::Face face : from.GetFaces()) {
    std::transform(face.begin(), face.end(), face.begin(), renumber);
    to.AddFace(face);
  }
  for (const ZolPolyPolygon2D::Loop& wire : from.GetWires()) to.AddWire(renumber(wire));
}

std::unique_ptr<ZolPolyPolygon2D> MakeFace(const std::vector<ZolMathPoint2D>& points)
{
  auto polygon = std::make_unique<ZolPolyPolygon2D>();
  ZolPolyPolygon2D::Loop loop;
  for (const ZolMathPoint2D& point : points) loop.push_back(polygon->AddVertex(point));
  polygon->AddFace({loop});
  return polygon;
}

/** Cuts an item along one side of a clipping polygon. */
class HalfPlane {
public:
  HalfPlane(ZolPolyVisuSectionItem& item, const ZolMathPlane& plane, const ZolMathLine2D& border)
      : _item(item), _plane(plane), _border(border)
  {}

  /** What of the item lies on the left of the border. */
  void Keep()
  {
    ZolPolyPolygon2D kept;
    kept.SetType(_item.polygon.GetType());
    for (const ZolPolyPolygon2D::Face& face : _item.polygon.GetFaces()) {
      ZolPolyPolygon2D::Face keptFace;
      for (const ZolPolyPolygon2D::Loop& loop : face) {
        ZolPolyPolygon2D::Loop keptLoop;
        for (const ZolPolyPolygon2D::Loop& piece : Cut(loop, true))
          keptLoop.insert(keptLoop.end(), piece.begin(), piece.end());
        if (keptLoop.size() >= 3)
          keptFace.push_back(keptLoop);
        else if (keptFace.empty())
          break;  // the outer boundary is gone, and its holes with it
      }
      if (!keptFace.empty()) kept.AddFace(keptFace);
    }
    for (const ZolPolyPolygon2D::Loop& wire : _item.polygon.GetWires())
      for (const ZolPolyPolygon2D::Loop& piece : Cut(wire, false))
        if (piece.size() >= 2) kept.AddWire(piece);
    for (int i = 0; i < _item.polygon.GetVertexCount(); ++i) kept.AddVertex(_item.polygon.GetVertex(i));
    _item.polygon = kept;
  }

private:
  double GetSide(int vertex) const
  {
    double u = 0, v = 0;
    _plane.Project(_item.positions.at(vertex), u, v);
    return _border.GetDirection() ^ (ZolMathPoint2D(u, v) - _border.GetOrigin());
  }

  /** The pieces inside, with new vertices where the border is crossed. */
  std::vector<ZolPolyPolygon2D::Loop> Cut(const ZolPolyPolygon2D::Loop& loop, bool closed)
  {
    std::vector<ZolPolyPolygon2D::Loop> pieces(1);
    for (std::size_t i = 0; i < loop.size(); ++i) {
      const double side = GetSide(loop[i]);
      if (side >= 0) pieces.back().push_back(loop[i]);
      if (i + 1 == loop.size() && !closed) break;
      const int next = loop[(i + 1) % loop.size()];
      const double nextSide = GetSide(next);
      if ((side >= 0) == (nextSide >= 0)) continue;
      if (side < 0 && !pieces.back().empty()) pieces.emplace_back();
      pieces.back().push_back(AddBetween(loop[i], next, side / (side - nextSide)));
    }
    return pieces;
  }

  int AddBetween(int a, int b, double share)
  {
    const ZolMathPoint2D from = _item.polygon.GetVertex(a);
    const ZolMathPoint start = _item.positions[a];
    _item.positions.push_back(start + (_item.positions[b] - start) * share);
    return _item.polygon.AddVertex(from + (_item.polygon.GetVertex(b) - from) * share);
  }

  ZolPolyVisuSectionItem& _item;
  const ZolMathPlane& _plane;
  const ZolMathLine2D _border;
};

std::vector<ZolMathPoint2D> GetCorners(const ZolPolyVisuPlanarSectionOper::ClippingPolygon& clipping,
                                       const ZolMathPlane& plane)
{
  std::vector<ZolMathPoint2D> corners;
  const auto corner = clipping.CreateIterator();
  for (corner->Reset(); !corner->IsDone(); corner->Next()) {
    double u = 0, v = 0;
    plane.Project(*corner->Current(), u, v);
    corners.emplace_back(u, v);
  }
  double area = 0;
  for (std::size_t i = 1; i + 1 < corners.size(); ++i)
    area += (corners[i] - corners[0]) ^ (corners[i + 1] - corners[0]);
  if (area < 0) std::reverse(corners.begin(), corners.end());
  return corners;
}

}  // namespace

int ZolPolyPolygon2D::AddVertex(const ZolMathPoint2D& point)
{
  _vertices.push_back(point);
  return GetVertexCount() - 1;
}

std::unique_ptr<ZolPolyPolygon2D> ZolPolyBuildSimplePolygonOper2D(const ZolMathPoint2D* points, int count)
{
  if (!points || count < 3) return nullptr;
  double area = 0, extent = 0;
  for (int i = 1; i + 1 < count; ++i) {
    const ZolMathVector2D a = points[i] - points[0], b = points[i + 1] - points[0];
    area += a ^ b;
    extent = std::max({extent, a.Norm2(), b.Norm2()});
  }
  if (std::abs(area) <= 1e-12 * extent) return nullptr;
  return MakeFace({points, points + count});
}

std::unique_ptr<ZolPolyPolygon2D> ZolPolyPolygonBooleanOper2D(const ZolPolyPolygon2D& a,
                                                              const ZolPolyPolygon2D& b, int operation, int)
{
  constexpr int Union = 3;
  if (operation != Union) return nullptr;
  auto both = std::make_unique<ZolPolyPolygon2D>();
  Append(a, *both);
  Append(b, *both);
  return both;
}

std::unique_ptr<ZolPolyPolygon2D> ZolPolyOffsetOper2D(const ZolPolyPolygon2D& polygon, double distance,
                                                      double tolerance)
{
  const ZolListValZolMathPoint2D hull = ZolPolyConvexHullOper2D(polygon);
  const int count = hull.Size();
  if (count < 3 || distance < 0 || tolerance <= 0) return nullptr;
  if (distance == 0) return MakeFace({hull.begin(), hull.end()});

  const double widest =
      2 * std::acos(std::max(1 - tolerance / distance, 0.0));  // angle that one chord may span
  std::vector<ZolMathPoint2D> grown;
  for (int i = 1; i <= count; ++i) {
    const ZolMathPoint2D& corner = hull[i];
    const ZolMathDirection2D arriving = corner - hull[i == 1 ? count : i - 1];
    const ZolMathDirection2D leaving = hull[i == count ? 1 : i + 1] - corner;
    const double turn = arriving.GetAngleTo(leaving);
    const int chords = std::max(1, static_cast<int>(std::ceil(turn / widest)));
    for (int chord = 0; chord <= chords; ++chord) {
      const ZolMathTransformation2D turned(turn * chord / chords, {}, ZolMathTransformation2D::Rotation);
      grown.push_back(corner - turned * arriving.Turned90() * distance);
    }
  }
  return MakeFace(grown);
}

ZolListValZolMathPoint2D ZolPolyConvexHullOper2D(const ZolPolyPolygon2D& polygon)
{
  std::vector<ZolMathPoint2D> points;
  for (int i = 0; i < polygon.GetVertexCount(); ++i) points.push_back(polygon.GetVertex(i));
  const auto isBefore = [](const ZolMathPoint2D& a, const ZolMathPoint2D& b) {
    return a.GetX() != b.GetX() ? a.GetX() < b.GetX() : a.GetY() < b.GetY();
  };
  std::sort(points.begin(), points.end(), isBefore);
  points.erase(std::unique(points.begin(), points.end()), points.end());

  // The lower border from left to right, then the upper one back.
  std::vector<ZolMathPoint2D> hull;
  const auto addBorder = [&hull](auto begin, auto end) {
    const std::size_t start = hull.size();
    for (auto point = begin; point != end; ++point) {
      while (hull.size() >= start + 2) {
        const ZolMathVector2D last = hull.back() - hull[hull.size() - 2], next = *point - hull.back();
        if ((last ^ next) > 0 && !last.IsParallel(next)) break;
        hull.pop_back();
      }
      hull.push_back(*point);
    }
    if (hull.size() > start + 1) hull.pop_back();  // the other border begins with it
  };
  addBorder(points.begin(), points.end());
  if (points.size() > 1) addBorder(points.rbegin(), points.rend());

  ZolListValZolMathPoint2D result;
  for (const ZolMathPoint2D& point : hull) result.Append(point);
  return result;
}

std::unique_ptr<ZolPolyVisuSectionResult> ZolPolyVisuPlanarSectionOper::Run(
    const ZolMathPlane& plane, double tolerance, const ClippingPolygon* clipping) const
{
  auto result = std::make_unique<ZolPolyVisuSectionResult>();
  _tree.Cut(plane, tolerance, *result);
  if (!clipping) return result;

  const std::vector<ZolMathPoint2D> corners = GetCorners(*clipping, plane);
  for (ZolPolyVisuSectionItem& item : *result)
    for (std::size_t i = 0; i < corners.size(); ++i)
      HalfPlane(item, plane, ZolMathLine2D(corners[i], corners[(i + 1) % corners.size()])).Keep();
  std::erase_if(*result, [](const ZolPolyVisuSectionItem& item) {
    return item.polygon.GetFaces().empty() && item.polygon.GetWires().empty();
  });
  return result;
}
