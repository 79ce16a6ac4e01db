#include "ShapesTest.h"

#include "IDMPoint2D.h"
#include "ZolGraphicAttributeSet.h"
#include "ZolI2DCurve.h"
#include "ZolI2DLine.h"
#include "ZolI2DLineManipulatable.h"
#include "ZolI2DPoint.h"
#include "ZolI2DWFFactory.h"
#include "ZolIQelCircle2DChecker.h"
#include "ZolIQelGraphicObject2D.h"
#include "ZolIQozView.h"
#include "ZolISheet.h"
#include "ZolISketchEditor.h"
#include "ZolIView.h"
#include "ZolQelPolygon2DCheckers.h"
#include "ZolViewerDriver.h"

namespace {

/** Refuses a circle that does not hold the origin. */
class HoldsOrigin : public ZolIQelCircle2DChecker {
public:
  HRESULT Check(const ZolMathPoint2D& centre, const ZolMathPoint2D& onCircle) override
  {
    return centre.DistanceTo({}) < centre.DistanceTo(onCircle) ? S_OK : S_FALSE;
  }
};

TEST_F(ShapesTest, ACircleIsLargerThanTheToleranceAndAsItsCheckerWants)
{
  const auto circle = Create(&ZolQelGeometryToolbox::CreateQelCircle2D);
  EXPECT_EQ(circle->SetCircle({5, 0}, {6, 0}), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  circle->SetChecker(ZolTake(new HoldsOrigin));
  EXPECT_EQ(circle->SetCircle({5, 0}, {7, 0}), S_FALSE);
  EXPECT_EQ(circle->SetCircle({5, 0}, {15, 0}), S_OK);
  ZolMathPoint2D centre, onCircle;
  EXPECT_EQ(circle->GetCircle(centre, onCircle), S_OK);
  EXPECT_EQ(centre, ZolMathPoint2D(5, 0));
  EXPECT_EQ(onCircle, ZolMathPoint2D(15, 0));
}

TEST_F(ShapesTest, ALineNeverBecomesTooShort)
{
  const auto line = Create(&ZolQelGeometryToolbox::CreateQelLine2D);
  EXPECT_EQ(line->SetPoints({0, 0}, {1, 0}), S_OK);
  const ZolI2DLineManipulatable_var moved = line;
  EXPECT_EQ(moved->MovePoint(ZolMathTransformation2D({0.5, 0}), 1), S_FALSE);
  EXPECT_EQ(moved->MovePoint(ZolMathTransformation2D({4, 0}), 2), S_OK);
  EXPECT_EQ(moved->MoveLine(ZolMathTransformation2D(0.1, {0, 0}, ZolMathTransformation2D::Scaling)), S_FALSE);
  EXPECT_EQ(moved->MoveLine(ZolMathTransformation2D({0, 2})), S_OK);
  EXPECT_EQ(moved->MovePoint(ZolMathTransformation2D(), 3), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  ZolMathPoint2D first, second;
  line->GetPoints(first, second);
  EXPECT_EQ(first, ZolMathPoint2D(0, 2));
  EXPECT_EQ(second, ZolMathPoint2D(5, 2));
}

TEST_F(ShapesTest, SimplePolygonsAreToldFromOthers)
{
  const struct {
    const char* name;
    Points vertices;
    HRESULT valid;
  } cases[] = {
      {"triangle", {{0, 0}, {10, 0}, {0, 10}}, S_OK},
      {"flat triangle", {{0, 0}, {10, 0}, {20, 0.5}}, S_FALSE},
      {"bow tie", {{0, 0}, {10, 10}, {10, 0}, {0, 10}}, S_FALSE},
      {"third vertex on the first edge", {{0, 0}, {10, 0}, {5, 0}, {5, 10}}, S_FALSE},
      {"edges that nearly touch", {{0, 0}, {20, 0}, {20, 10}, {10, 0.5}, {0, 10}}, S_FALSE},
      {"edges well apart", {{0, 0}, {20, 0}, {20, 10}, {10, 1.5}, {0, 10}}, S_OK},
      {"parallel edges on one line", {{0, 0}, {10, 0}, {10, 5}, {4, 5}, {4, 0}, {0, -5}}, S_FALSE},
      {"spike", {{0, 0}, {10, 0}, {10, 10}, {10, 5}, {0, 5}}, S_FALSE},
  };
  ZolQelPolygon2DCheckerSimple checker(0, 1);
  for (const auto& c : cases) EXPECT_EQ(checker.Check(c.vertices), c.valid) << c.name;
}

TEST_F(ShapesTest, APolygonShowsThatItIsInvalidOrRefusesToBe)
{
  const Points square{{0, 0}, {10, 0}, {10, 10}, {0, 10}}, bowTie{{0, 0}, {10, 10}, {10, 0}, {0, 10}};
  const auto polygon = Create(&ZolQelGeometryToolbox::CreateQelPolygon2D);
  const ZolIQelGraphicObject2D_var look = polygon;
  ZolGraphicAttributeSet usual, invalid, shown;
  usual.SetThickness(2);
  invalid.SetThickness(5);
  look->SetGraphicAttributeSet(usual);
  look->SetInvalidGraphicAttributeSet(invalid);

  EXPECT_EQ(polygon->SetPoints({{0, 0}, {10, 0}, {10, 10}, {0, 0}}), S_FALSE);  // the first vertex again
  EXPECT_EQ(polygon->SetPoints(bowTie), S_OK);
  EXPECT_EQ(look->GetGraphicAttributeSet(shown), S_FALSE);
  EXPECT_EQ(shown, invalid);
  EXPECT_EQ(polygon->SetPoints(square), S_OK);
  EXPECT_EQ(look->GetGraphicAttributeSet(shown), S_OK);
  EXPECT_EQ(shown, usual);

  polygon->SetChecker(ZolTake(new ZolQelPolygon2DCheckerSimple(1, 1)));
  EXPECT_EQ(polygon->SetPoints(bowTie), S_FALSE);
  Points vertices;
  polygon->GetPoints(vertices);
  EXPECT_THAT(vertices, Are(square));
  EXPECT_EQ(polygon->SetPoints({{0, 0}, {10, 0}}), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(ShapesTest, ShapesAreDrawn)
{
  const auto polyline = Create(&ZolQelGeometryToolbox::CreateQelPolyline2D);
  EXPECT_EQ(polyline->SetPoints({{0, 0}, {10, 0}, {10, 0.5}}), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ(polyline->SetPoints({{0, 0}, {10, 0}, {10, 10}}), S_OK);
  const auto circle = Create(&ZolQelGeometryToolbox::CreateQelCircle2D);
  const auto line = Create(&ZolQelGeometryToolbox::CreateQelLine2D);
  const auto polygon = Create(&ZolQelGeometryToolbox::CreateQelPolygon2D);

  for (ZolBaseUnknown* shape : std::initializer_list<ZolBaseUnknown*>{polyline, circle, line, polygon})
    Show(shape);
  const auto segments = ZolViewerDriver::RecordsOf(polyline);
  ASSERT_EQ(segments.size(), 2u);  // and none that closes it
  EXPECT_EQ(segments[1].GetPoints(), (std::vector<ZolMathPoint2D>{{10, 0}, {10, 10}}));
  EXPECT_EQ(ZolViewerDriver::RecordsOf(line).size(), 1u);
  ASSERT_EQ(ZolViewerDriver::RecordsOf(polygon).size(), 1u);
  EXPECT_EQ(ZolViewerDriver::RecordsOf(polygon)[0].GetPoints().size(), 3u);
  ASSERT_EQ(ZolViewerDriver::RecordsOf(circle).size(), 1u);
  EXPECT_EQ(ZolViewerDriver::RecordsOf(circle)[0].position, ZolMathPoint2D(0, 0));
}

// ---- sketches

class SketchServicesTest : public ShapesTest {
protected:
  ZolIQozView_var view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, ZolMathPoint2D());
  ZolI2DWFFactory_var factory = view;

  ZolBaseUnknown_var Add(std::vector<double> coordinates)
  {
    return ZolTake(factory->CreateLine(&coordinates[0], &coordinates[2]));
  }
  static ZolI2DPoint_var GetStart(const ZolI2DCurve_var& curve) { return ZolTake(curve->GetStartPoint()); }
  HRESULT GetProfile(ZolI2DLine_var line)
  {
    return ZolQelGeometryToolbox::GetProfile(line, coordinates, &points, &lines);
  }

  ZolRawColldouble coordinates;
  ZolListValZolBaseUnknown_var points, lines;
};

TEST_F(SketchServicesTest, APointIsCreatedInAnOpenSketchOnly)
{
  IDMPoint2D_var point;
  EXPECT_EQ(ZolQelGeometryToolbox::CreatePoint2D(view, {3, 4}, point), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_FALSE(point);
  const ZolISketchEditor_var editor = view;
  editor->OpenEdition(0);
  EXPECT_EQ(ZolQelGeometryToolbox::CreatePoint2D(view, {3, 4}, point), S_OK);
  editor->CloseEdition(0, 0);
  double place[2] = {0, 0};
  point->GetCoordinates(place);
  EXPECT_EQ(ZolMathPoint2D(place), ZolMathPoint2D(3, 4));
}

TEST_F(SketchServicesTest, AProfileStartsAtAFreeEnd)
{
  // Three lines in a chain; the second runs against the others.
  const auto first = Add({0, 0, 10, 0}), second = Add({10, 10, 10, 0}), third = Add({10, 10, 20, 10});
  EXPECT_EQ(GetProfile(first), S_OK);
  EXPECT_EQ(coordinates.Size(), 4);
  ZolI2DCurve_var(second)->SetEndPoint(ZolI2DPoint_var(ZolTake(ZolI2DCurve_var(first)->GetEndPoint())));
  ZolI2DCurve_var(third)->SetStartPoint(GetStart(second));

  EXPECT_EQ(GetProfile(third), S_OK);
  EXPECT_EQ(std::vector<double>(coordinates.begin(), coordinates.end()),
            (std::vector<double>{20, 10, 10, 10, 10, 0, 0, 0}));
  EXPECT_EQ(points.Size(), 4);
  ASSERT_EQ(lines.Size(), 3);
  EXPECT_EQ(lines[3], first);
  EXPECT_EQ(GetProfile(second), E_FAIL);  // in the middle
  EXPECT_EQ(coordinates.Size(), 0);

  const auto branch = Add({10, 10, 0, 20});
  ZolI2DCurve_var(branch)->SetStartPoint(GetStart(second));
  EXPECT_EQ(GetProfile(first), E_FAIL);
  EXPECT_EQ(coordinates.Size(), 4);
}

TEST_F(SketchServicesTest, PointsAreProjectedFromPlaneToPlane)
{
  const ZolMathPlane xy, tilted({0, 0, 5}, {0, 1, 0}, {1, 0, 1});
  Points projected;
  EXPECT_EQ(ZolQelGeometryToolbox::Project({{1, 2}, {3, 4}}, xy, xy, projected), S_OK);
  EXPECT_THAT(projected, Are(Points{{1, 2}, {3, 4}}));
  EXPECT_EQ(ZolQelGeometryToolbox::Project({{2, 3}}, tilted, xy, projected), S_OK);
  EXPECT_THAT(projected, Are(Points{{3, 2}}));
}

}  // namespace
