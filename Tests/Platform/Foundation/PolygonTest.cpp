#include "ZolPolygon.h"
#include "ZolTest.h"

namespace {

class PolygonTest : public ZolTest {
protected:
  static std::unique_ptr<ZolPolyPolygon2D> Build(const std::vector<ZolMathPoint2D>& points)
  {
    return ZolPolyBuildSimplePolygonOper2D(points.data(), static_cast<int>(points.size()));
  }
  static std::vector<ZolMathPoint2D> Hull(const ZolPolyPolygon2D& polygon)
  {
    const ZolListValZolMathPoint2D hull = ZolPolyConvexHullOper2D(polygon);
    return {hull.begin(), hull.end()};
  }
};

TEST_F(PolygonTest, APolygonNeedsAnArea)
{
  EXPECT_EQ(Build({{0, 0}, {1, 0}}), nullptr);
  EXPECT_EQ(Build({{0, 0}, {1, 1}, {3, 3}, {2, 2}}), nullptr);
  EXPECT_EQ(Build({{0.1, 0.1}, {0.2, 0.2}, {0.3, 0.3}}), nullptr);
  EXPECT_EQ(ZolPolyBuildSimplePolygonOper2D(nullptr, 4), nullptr);
  EXPECT_NE(Build({{0, 0}, {1, 0}, {0, 1e-3}}), nullptr);
}

TEST_F(PolygonTest, TheHullOfAUnionHoldsBoth)
{
  // Clockwise, with a vertex on a side and a dent; the other one beside it.
  const auto a = Build({{0, 0}, {0, 4}, {2, 4}, {2, 3}, {4, 4}, {4, 0}, {2, 0}});
  const auto b = Build({{6, 1}, {7, 2}, {6, 3}});
  EXPECT_EQ(Hull(*a), (std::vector<ZolMathPoint2D>{{0, 0}, {4, 0}, {4, 4}, {0, 4}}));
  const auto both = ZolPolyPolygonBooleanOper2D(*a, *b);
  EXPECT_EQ(both->GetFaces().size(), 2u);
  EXPECT_EQ(Hull(*both),
            (std::vector<ZolMathPoint2D>{{0, 0}, {4, 0}, {6, 1}, {7, 2}, {6, 3}, {4, 4}, {0, 4}}));
  EXPECT_EQ(ZolPolyPolygonBooleanOper2D(*a, *b, 1), nullptr);
}

TEST_F(PolygonTest, AnOffsetOutlineKeepsItsDistance)
{
  const auto square = Build({{0, 0}, {10, 0}, {10, 10}, {0, 10}});
  const auto grown = ZolPolyOffsetOper2D(*square, 5, 0.01);
  double lowest = 0;
  for (const ZolMathPoint2D& point : Hull(*grown)) {
    lowest = std::min(lowest, point.GetY());
    const double dx = std::max({-point.GetX(), 0.0, point.GetX() - 10});
    const double dy = std::max({-point.GetY(), 0.0, point.GetY() - 10});
    EXPECT_NEAR(std::hypot(dx, dy), 5, 1e-9);
  }
  EXPECT_NEAR(lowest, -5, 1e-9);
  EXPECT_GT(Hull(*grown).size(), 4u * 10);
  EXPECT_EQ(ZolPolyOffsetOper2D(*square, -1, 0.01), nullptr);
}

/** A solid whose section is a square with a hole, and a sheet that is cut in a line. */
class TestTree : public ZolPolyBVHTree {
public:
  void Cut(const ZolMathPlane& plane, double, ZolPolyVisuSectionResult& result) const override
  {
    result.resize(2);
    for (const ZolMathPoint2D& point :
         std::vector<ZolMathPoint2D>{{0, 0}, {10, 0}, {10, 10}, {0, 10}, {4, 4}, {6, 4}, {6, 6}, {4, 6}}) {
      result[0].polygon.AddVertex(point);
      result[0].positions.push_back(plane.PointAt(point.GetX(), point.GetY()));
    }
    result[0].polygon.AddFace({{0, 1, 2, 3}, {4, 5, 6, 7}});
    for (const ZolMathPoint2D& point :
         std::vector<ZolMathPoint2D>{{-5, 1}, {5, 1}, {5, 20}, {3, 20}, {3, 1}}) {
      result[1].polygon.AddVertex(point);
      result[1].positions.push_back(plane.PointAt(point.GetX(), point.GetY()));
    }
    result[1].polygon.AddWire({0, 1, 2, 3, 4});
    result[1].kind = ZolPolyVisuSectionItem::Wires;
  }
};

class TestRectangle : public ZolPolyVisuPlanarSectionOper::ClippingPolygon {
public:
  TestRectangle(const ZolMathPlane& plane, double left, double right, double top)
      : _corners{plane.PointAt(left, -9), plane.PointAt(left, top), plane.PointAt(right, top),
                 plane.PointAt(right, -9)}
  {}
  std::unique_ptr<Iterator> CreateIterator() const override
  {
    struct Corners : Iterator {
      explicit Corners(const ZolMathPoint* first) : corners(first) {}
      void Reset() override { index = 0; }
      bool IsDone() const override { return index > 3; }
      void Next() override { ++index; }
      const ZolMathPoint* Current() const override { return IsDone() ? nullptr : corners + index; }
      const ZolMathPoint* corners;
      int index = 0;
    };
    return std::make_unique<Corners>(_corners);
  }

private:
  ZolMathPoint _corners[4];
};

TEST_F(PolygonTest, SectionsEndAtTheClippingPolygon)
{
  const ZolMathPlane plane({1, 2, 3}, {0, 2, 0}, {0, 0, 1});
  const TestTree tree;
  const ZolPolyVisuPlanarSectionOper section(tree);
  EXPECT_EQ(section.Run(plane, 0.0)->size(), 2u);

  const TestRectangle left(plane, -1, 5, 15);
  const auto half = section.Run(plane, 0.0, &left);
  ASSERT_EQ(half->size(), 2u);
  const ZolPolyVisuSectionItem& solid = half->front();
  ASSERT_EQ(solid.polygon.GetFaces().size(), 1u);
  EXPECT_EQ(solid.polygon.GetFaces()[0].size(), 2u);
  for (ZolPolyLoopIter2D loop(ZolPolyFaceIter2D(solid.polygon).Current()); !loop.IsDone(); loop.Next())
    for (ZolPolyVertexIter2D vertex(loop.Current()); !vertex.IsDone(); vertex.Next()) {
      const ZolMathPoint2D at = solid.polygon.GetVertex(vertex.Current());
      EXPECT_LE(at.GetX(), 5);
      EXPECT_NEAR(plane.PointAt(at.GetX(), at.GetY()).DistanceTo(solid.positions[vertex.Current()]), 0, 1e-9);
    }
  // The line leaves the rectangle at its top and comes back.
  const auto& wires = half->back().polygon.GetWires();
  ASSERT_EQ(wires.size(), 2u);
  EXPECT_EQ(half->back().polygon.GetVertex(wires[0].front()), ZolMathPoint2D(-1, 1));
  EXPECT_EQ(half->back().polygon.GetVertex(wires[0].back()), ZolMathPoint2D(5, 15));
  EXPECT_EQ(half->back().polygon.GetVertex(wires[1].front()), ZolMathPoint2D(3, 15));

  const TestRectangle beside(plane, 20, 30, 15);
  EXPECT_TRUE(section.Run(plane, 0.0, &beside)->empty());
}

}  // namespace
