#include "ShapesTest.h"
#include "ZolGraphicAttributeSet.h"
#include "ZolI2DBoxManipulatable.h"
#include "ZolIQelGraphicObject2D.h"
#include "ZolViewerDriver.h"

namespace {

constexpr int Alt = 4;

TEST_F(ShapesTest, ACircleIsMovedAsABoxAndByItsPoints)
{
  const auto circle = Create(&ZolQelGeometryToolbox::CreateQelCircle2D);
  circle->SetCircle({10, 20}, {13, 24});
  const ZolI2DBoxManipulatable_var box = circle;
  ZolMathPoint2D corner, centre, onCircle;
  ZolMathVector2D width, height;
  EXPECT_EQ(box->GetBottomLeftCorner(corner), S_OK);
  EXPECT_EQ(corner, ZolMathPoint2D(5, 15));
  EXPECT_EQ(box->GetOverallDimensions(width, height), S_OK);
  EXPECT_EQ(width, ZolMathVector2D(10, 0));
  EXPECT_EQ(height, ZolMathVector2D(0, 10));

  const ZolMathTransformation2D turn(1, {0, 0}, ZolMathTransformation2D::Rotation);
  EXPECT_EQ(box->MoveControlPoint(turn, 1), S_OK);  // it has no translation
  EXPECT_EQ(box->MoveControlPoint(ZolMathTransformation2D({5, 0}), 1), S_OK);
  ZolMathTransformation2D twice(2, {0, 0}, ZolMathTransformation2D::Scaling);
  EXPECT_EQ(box->Transform(twice), S_OK);
  circle->GetCircle(centre, onCircle);
  EXPECT_EQ(centre, ZolMathPoint2D(30, 40));
  EXPECT_EQ(onCircle, ZolMathPoint2D(26, 48));
  EXPECT_EQ(box->MoveControlPoint(turn, 3), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(ShapesTest, AltAddsAndRemovesVertices)
{
  const Points square{{0, 0}, {10, 0}, {10, 10}, {0, 10}};
  const auto polygon = Create(&ZolQelGeometryToolbox::CreateQelPolygon2D);
  polygon->SetPoints(square);
  const ZolI2DBoxManipulatable_var box = polygon;
  Points vertices;
  const auto getVertices = [&] { return polygon->GetPoints(vertices), vertices; };

  ZolMathPoint2D below(5, -1), left(-1, 5);
  EXPECT_EQ(box->ActivateObjectRep(0, below), S_FALSE);
  EXPECT_EQ(box->ActivateObjectRep(Alt, below), S_OK);
  EXPECT_EQ(box->ActivateObjectRep(Alt, left), S_OK);
  EXPECT_THAT(getVertices(), Are(Points{{0, 0}, {5, 0}, {10, 0}, {10, 10}, {0, 10}, {0, 5}}));

  EXPECT_EQ(box->ActivateControlPoint(0, 6), S_FALSE);
  for (const int number : {6, 2, 4}) EXPECT_EQ(box->ActivateControlPoint(Alt, number), S_OK);
  EXPECT_EQ(box->ActivateControlPoint(Alt, 1), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_THAT(getVertices(), Are(Points{{0, 0}, {10, 0}, {10, 10}}));
}

TEST_F(ShapesTest, APolygonIsRedrawnWhenAVertexMoves)
{
  const auto polygon = Create(&ZolQelGeometryToolbox::CreateQelPolygon2D);
  polygon->SetPoints({{0, 0}, {10, 0}, {10, 10}, {0, 10}});
  const ZolIQelGraphicObject2D_var look = polygon;
  ZolGraphicAttributeSet invalid;
  invalid.SetColorIndex(255);
  invalid.SetRGBA(255, 0, 0, 255);
  look->SetInvalidGraphicAttributeSet(invalid);
  Show(polygon);
  const ZolI2DBoxManipulatable_var box = polygon;

  const auto isRed = [&] { return ZolViewerDriver::RecordsOf(polygon).at(0).rgba == 0xFF0000FF; };
  EXPECT_FALSE(isRed());
  EXPECT_EQ(box->MoveControlPoint(ZolMathTransformation2D({-5, -15}), 3), S_OK);
  EXPECT_TRUE(isRed());
  EXPECT_EQ(box->MoveControlPoint(ZolMathTransformation2D({5, 15}), 3), S_OK);
  EXPECT_FALSE(isRed());
  // Onto another vertex: it stays where it was.
  EXPECT_EQ(box->MoveControlPoint(ZolMathTransformation2D({0, -10}), 3), S_OK);
  ZolMathVector2D width, height;
  box->GetOverallDimensions(width, height);
  EXPECT_EQ(height, ZolMathVector2D(0, 10));
}

}  // namespace
