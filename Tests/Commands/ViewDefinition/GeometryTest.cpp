/*
 * Checks the geometry used when a view gets another support: angles as the view sees them, whether
 * planes coincide, which plane a picked element leads to, and how callout ends are saved and put
 * back. Tests build small part elements from interface names, hand them to static toolbox
 * functions and compare result code and output. S_FALSE means sound input without a positive
 * answer, while ExpectFailure covers broken preconditions.
 */
#include "ViewTest.h"
#include "ZolCalloutObject.h"
#include "ZolDrawingDriver.h"
#include "ZolIQozPosition3D.h"
#include "ZolPartElement.h"
#include "ZolQelMath.h"
#include "ZolQelPlane.h"
#include "ZolWkvViewChangeViewSupportToolbox.h"

namespace {

typedef ZolWkvViewChangeViewSupportToolbox Toolbox;
typedef ZolVar<ZolPartElement> Element;

class SupportGeometryTest : public ViewTest {
protected:
  static Element MakePlane(const ZolMathPoint& at, const ZolMathVector& normal = {0, 0, 1})
  {
    const Element plane = ZolTake(new ZolPartElement("Plane", {"ZolPlane"}, at));
    plane->SetNormal(normal);
    return plane;
  }
  // The failing call has already run when this is entered, so its log entry can be looked up.
  // Either message will do, because a null pointer and a false condition are logged differently.
  static void ExpectFailure(HRESULT result)
  {
    EXPECT_EQ(result, E_UNEXPECTED);
    EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler") || ZolCheckLog::Expect("BOOL IS FALSE"));
  }
};

// The directions of the view are x and y.
TEST_F(SupportGeometryTest, LinesAndPlanesHaveAnAngleInTheView)
{
  // Turns x into y and y into -x, which adds 90 degrees in the view. The offset of 5 must not
  // matter to a direction.
  const ZolMathTransformation quarterTurn(ZolMath3x3Matrix({0, 1, 0}, {-1, 0, 0}, {0, 0, 1}), {5, 5, 5});
  // Angles wrap: 180 in the plain part becomes 270 in the turned one and is expected as -90. A
  // plane's angle lies 90 degrees behind its normal, so the normal (0, 1, 0) gives 0 and (1, 0, 0)
  // gives -90.
  const struct {
    std::initializer_list<const char*> interfaces;
    ZolMathVector direction;
    HRESULT result;
    double angle;
    double inTurnedPart;
  } cases[] = {
      {{"ZolLine"}, {1, 1, 0}, S_OK, 45, 135},
      {{"ZolLine"}, {0, -1, 0}, S_OK, -90, 0},
      {{"ZolLine"}, {-1, 0, 0}, S_OK, 180, -90},
      {{"ZolLine"}, {0, 2, 7}, S_OK, 90, 180},  // what the view sees of it
      {{"ZolLine"}, {0, 0, -1}, S_FALSE, 0, 0},
      {{"ZolIMfLine", "ZolIGeometricalElement"}, {1, 1, 0}, S_OK, 45, 135},
      {{"ZolIMeasurableLine"}, {1, 1, 0}, S_OK, 45, 135},
      {{"ZolPlane"}, {0, 1, 0}, S_OK, 0, 90},  // the normal, from the second direction
      {{"ZolIMfPlane"}, {1, 0, 0}, S_OK, -90, 0},
  };
  for (const auto& row : cases) {
    SCOPED_TRACE(std::string(*row.interfaces.begin()) + " " + std::to_string(row.angle));
    const Element element = ZolTake(new ZolPartElement("Element", row.interfaces));
    element->SetDirection(row.direction);
    element->SetNormal(row.direction);
    const int kind = std::string(*row.interfaces.begin()).ends_with("Plane");
    // Starts at a value that no row expects, so an angle left unwritten is noticed. Even the
    // S_FALSE row must set it to 0.
    double angle = 7;
    EXPECT_EQ(Toolbox::GetAngleToObject(view, {}, element, kind, angle), row.result);
    EXPECT_NEAR(angle, row.angle, 1e-9);
    EXPECT_EQ(Toolbox::GetAngleToObject(view, quarterTurn, element, kind, angle), row.result);
    EXPECT_NEAR(angle, row.inTurnedPart, 1e-9);
  }

  double angle = 7;
  EXPECT_EQ(Toolbox::GetAngleToObject(view, {}, AddLine(view, {0, 0}, {0, 50}), 0, angle), S_OK);
  EXPECT_NEAR(angle, 90, 1e-9);
  // Here the angle of 90 from the call before has to survive S_FALSE, unlike in GetAngleToObject.
  EXPECT_EQ(Toolbox::GetAngleToVector(view, {0, 0, 1}, 1, angle), S_FALSE);
  EXPECT_NEAR(angle, 90, 1e-9);

  ZolMathVector direction;
  const Element point = ZolTake(new ZolPartElement("Point", {"ZolPoint"}));
  EXPECT_EQ(Toolbox::GetVectorFromLine(point, direction), E_FAIL);
  ExpectFailure(Toolbox::GetAngleToObject(view, {}, point, 0, angle));
  ExpectFailure(Toolbox::GetAngleToObject({}, {}, point, 0, angle));
}

TEST_F(SupportGeometryTest, SupportsMayLieInTheSamePlane)
{
  const Element plane = MakePlane({0, 0, 10});
  // A shift within the plane or an opposite normal still counts as coincident. A height of 10.1
  // against 10 does not, nor does a tilted normal through the same point.
  const struct {
    ZolMathPoint at;
    ZolMathVector normal;
    HRESULT result;
  } cases[] = {{{0, 0, 10}, {0, 0, 1}, S_OK},        {{500, -200, 10}, {0, 0, 1}, S_OK},
               {{500, 0, 10}, {0, 0, -1}, S_OK},     {{0, 0, 11}, {0, 0, 1}, S_FALSE},
               {{500, 0, 10.1}, {0, 0, 1}, S_FALSE}, {{0, 0, 10}, {0, 1, 1}, S_FALSE}};
  for (const auto& row : cases) {
    EXPECT_EQ(Toolbox::AreSupportPlanesCoincident(MakePlane(row.at, row.normal), plane, {}), row.result);
  }
  // The transformation applies to the first plane: 5 + 5 meets the second one at 10. With the
  // planes swapped, 10 + 5 is compared with 5.
  const ZolMathTransformation lift(ZolMathVector(0, 0, 5));
  EXPECT_EQ(Toolbox::AreSupportPlanesCoincident(MakePlane({0, 0, 5}), plane, lift), S_OK);
  EXPECT_EQ(Toolbox::AreSupportPlanesCoincident(plane, MakePlane({0, 0, 5}), lift), S_FALSE);
  ExpectFailure(Toolbox::AreSupportPlanesCoincident(plane, {}, {}));
}

TEST_F(SupportGeometryTest, WhatIsPickedLeadsToAPlane)
{
  const Element first = MakePlane({}), second = MakePlane({});
  const Element set = ZolTake(new ZolPartElement("Set", {"ZolIMmiGeometricalSet"}));
  const Element inner = ZolTake(new ZolPartElement("Set", {"ZolIMmiGeometricalSet"}));
  ZolBaseUnknown_var found;
  EXPECT_EQ(Toolbox::RetrieveReferencePlaneElement(set, found), S_FALSE);
  // The search has to pass over the point and go down into the inner set before it comes to
  // second, so first is the answer.
  set->AddChild(ZolTake(new ZolPartElement("Point", {"ZolPoint"})));
  set->AddChild(inner);
  inner->AddChild(first);
  set->AddChild(second);
  EXPECT_EQ(Toolbox::RetrieveReferencePlaneElement(set, found), S_OK);
  EXPECT_EQ(found, ZolBaseUnknown_var(first));
  EXPECT_EQ(Toolbox::RetrieveReferencePlaneElement(first, found), S_FALSE);

  const Element section = ZolTake(new ZolPartElement("Section", {"ZolIHWR2DViewSection"}));
  EXPECT_EQ(Toolbox::RetrieveReferencePlaneElement(section, found), S_FALSE);
  section->SetStandsFor(second);
  EXPECT_EQ(Toolbox::RetrieveReferencePlaneElement(section, found), S_OK);
  EXPECT_EQ(found, ZolBaseUnknown_var(second));

  const Element capture = ZolTake(new ZolPartElement("Capture", {"ZolICapture"}));
  capture->SetStandsFor(first);
  ZolBaseUnknown_var reference, itself;
  // A plane is its own reference and leaves the capture null, while a capture gives both the plane
  // it stands for and itself.
  EXPECT_EQ(Toolbox::GetReferenceAndCapture(second, reference, itself), S_OK);
  EXPECT_TRUE(reference == second && !itself);
  EXPECT_EQ(Toolbox::GetReferenceAndCapture(capture, reference, itself), S_OK);
  EXPECT_TRUE(reference == first && itself == capture);
}

TEST_F(SupportGeometryTest, CalloutsGetTheirEndsBack)
{
  ZolListValZolBaseUnknown_var callouts;
  ZolListValZolMathPoint2D points;
  EXPECT_EQ(Toolbox::RetrieveCalloutExtremitiesPosition(view, callouts, points), S_FALSE);

  const ZolIView_var produced = ZolDrawingDriver::AddView(sheet, 1, {100, 100});
  const ZolBaseUnknown_var callout = ZolDrawingDriver::AddCallout(view, 0, {0, 0}, {50, 0}, produced);
  auto* const object = ZolSysDynamicCast<ZolCalloutObject>(callout);
  EXPECT_EQ(Toolbox::RetrieveCalloutExtremitiesPosition(produced, callouts, points), S_OK);
  ASSERT_EQ(callouts.Size(), 1);
  ASSERT_EQ(points.Size(), 2);
  // Moves the ends away, puts the saved ones back and answers x of the first end, which tells in
  // which order they came back.
  const auto apply = [&](const ZolMathPoint2D& from, const ZolMathPoint2D& to) {
    object->SetEndPoint(0, from);
    object->SetEndPoint(1, to);
    EXPECT_EQ(Toolbox::ApplyCalloutExtremitiesPosition(callouts, points), S_OK);
    ZolMathPoint2D start;
    object->GetEndPoint(0, start);
    return start.GetX();
  };
  EXPECT_EQ(apply({10, 10}, {30, 10}), 0);
  // The callout runs towards -x at this moment. The saved ends at 0 and 50 are exchanged to keep
  // that direction, so it starts at 50.
  EXPECT_EQ(apply({30, 10}, {10, 10}), 50);  // it looks the other way now
  // A third point breaks the rule of two points for a callout.
  points.Append(ZolMathPoint2D());
  ExpectFailure(Toolbox::ApplyCalloutExtremitiesPosition(callouts, points));
}

TEST_F(SupportGeometryTest, APlaneIsHandedOverAsAnElement)
{
  const auto plane = ZolTake(new ZolQelPlane(ZolMathPlane({0, 0, 5}, {1, 0, 0}, {0, 1, 0})));
  const ZolIQozPosition3D_var position = plane;
  ASSERT_TRUE(position);
  ZolMathPlane* copy = nullptr;
  EXPECT_EQ(position->GetAssociated3DPlane(copy), S_OK);
  // The caller owns the plane it is given, so the pointer takes it over at once.
  const std::unique_ptr<ZolMathPlane> before(copy);
  const ZolMathPlane other({1, 2, 3}, {0, 1, 0}, {0, 0, 1});
  plane->SetMathPlane(other);
  ZolMathPlane read;
  EXPECT_EQ(ZolQelMath::GetPlaneFromSupport(plane, read), S_OK);
  EXPECT_EQ(read, other);
  EXPECT_EQ(*before, ZolMathPlane({0, 0, 5}, {1, 0, 0}, {0, 1, 0}));
}

}  // namespace
