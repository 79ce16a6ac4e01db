/*
 * Cuts extruded solids of a small product with planes and bent profiles and checks the faces and
 * lines that close the cuts. Tests fill the part, set the cutting definition in the shared
 * parameters and call Cap, or MeasureArea, which sums what Cap returns. Cap opens the product
 * through Show when no root is open, runs the operator, detaches the model and reads the draw
 * records of the capping alone. It leaves the root closed, so a test that needs a path from the
 * root calls Show first and Cap afterwards.
 */
#include <cmath>

#include "Zol2DViewer.h"
#include "Zol3DReps.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDriCappingParameters.h"
#include "ZolI3DGeoVisu.h"
#include "ZolIDriCappingOperator.h"
#include "ZolIVisProperties.h"
#include "ZolMaterial.h"
#include "ZolPartElement.h"
#include "ZolPatternObject.h"
#include "ZolPlmComponent.h"
#include "ZolTest.h"
#include "ZolViewerDriver.h"
#include "ZolVisManager.h"

namespace {

// An outline followed by its holes; a loop inside a hole is solid again.
typedef std::vector<std::vector<ZolMathPoint2D>> Loops;

// One square loop, with x and y both running from left to right. Tests take its [0] to combine
// squares into an outline with holes.
Loops MakeBox(double left, double right)
{
  return {{{left, left}, {right, left}, {right, right}, {left, right}}};
}

/** An assembly with one part, seen from above. */
class CappingTest : public ZolTest {
protected:
  CappingTest()
  {
    const auto shape = ZolPlmComponent::NewRepresentation("Shape", _part);
    _product->AddInstance(shape, "Shape.1");
  }
  // This body runs before the members are destroyed, so the viewer still exists when the root is
  // detached from it.
  ~CappingTest() override { Forget(); }

  ZolVar<ZolPartElement> AddBody(const Loops& loops, double height = 10)
  {
    const auto body = ZolTake(new ZolPartElement("Body", {"ZolIBasicTool"}));
    body->SetBody(ZolPolyhedron::Extrude({}, loops, {0, 0, height}));
    _part->AddChild(body);
    return body;
  }
  void Forget()
  {
    if (!_root) return;
    ZolVisManager::GetVisManager()->DetachFrom(_viewer->GetMainViewpoint());
    _root = nullptr;
  }
  // Opens the product anew, so a path built on an earlier _root does not belong to what is shown
  // now. The root path must be in the parameters before SetParameters accepts them.
  void Show()
  {
    Forget();
    ZolDfsVisuEventsToolbox::DispatchModify(_part);
    _root = _product->Open();
    ZolPathElement path(_root);
    EXPECT_EQ(ZolVisManager::GetVisManager()->AttachTo(&path, _viewer->GetMainViewpoint(),
                                                       {ZolI3DGeoVisu::ClassId()}),
              S_OK);
    _parameters.SetRootPath(path);
    _parameters.Set3DViewpoint(_viewer->GetMain3DViewpoint());
  }
  /** What the capping shows, in drawing order. */
  std::vector<ZolDrawRecord> Cap()
  {
    // A root that the test opened itself is kept, because its context or filter path starts there.
    if (!_root) Show();
    ZolRep* capping = nullptr;
    EXPECT_EQ(_operator->SetParameters(&_parameters), S_OK);
    EXPECT_EQ(_operator->ComputeCapping(&capping), S_OK);
    // The model has to leave the viewpoint before the capping is drawn, or its own faces and edges
    // would be among the records.
    Forget();
    if (!capping) return {};
    _viewer->GetMainViewpoint()->AddRep(capping);
    ZolViewer::SetCurrentViewer(_viewer);
    const std::vector<ZolDrawRecord> records = ZolViewerDriver::Records();
    capping->Destroy();
    return records;
  }
  /** Of the colored faces as they are seen, without their holes. */
  double MeasureArea()
  {
    double area = 0;
    for (const ZolDrawRecord& record : Cap()) {
      if (record.fillMode != ZolFillOpaque) continue;
      for (const std::vector<ZolMathPoint2D>& loop : record.contours) {
        double size = 0;
        // Triangles fanned out from the first corner; a cross product is twice a signed area. The
        // square from 0 to 10 gives 100 + 100 = 200, which is halved below, and the absolute value
        // makes the direction of the loop irrelevant.
        for (std::size_t i = 2; i < loop.size(); ++i) size += (loop[i - 1] - loop[0]) ^ (loop[i] - loop[0]);
        // The first contour is the outline and adds, later ones are holes and subtract. They are
        // told apart by address, so loop must remain a reference.
        area += (&loop == &record.contours.front() ? 1 : -1) * std::abs(size) / 2;
      }
    }
    return area;
  }
  static ZolMathPlane AtHeight(double z) { return {{0, 0, z}, {1, 0, 0}, {0, 1, 0}}; }

  const ZolVar<ZolPartElement> _part = ZolTake(new ZolPartElement("Part", {"ZolIPrtPart"}));
  const ZolVar<ZolPlmComponent> _product = ZolPlmComponent::NewProduct("Product");
  ZolVar<ZolPlmComponent> _root;
  const ZolVar<Zol3DViewer> _viewer = ZolTake(new Zol3DViewer(nullptr, "Space", 0, 400, 400));
  ZolDriCappingParameters _parameters;
  const ZolIDriCappingOperator_var _operator = ZolTake(ZolCreateComponent("ZolQelCappingOperator"));
};

TEST_F(CappingTest, SolidsAreClosedWhereAPlaneCutsThem)
{
  // The hole leaves 100 - 16 = 84. The nested solid gives 100 - 64 + 36 = 72, which needs the
  // inner square in a record of its own: as a third contour it would be subtracted.
  const Loops plain = MakeBox(0, 10), hollow = {plain[0], MakeBox(3, 7)[0]},
              twice = {plain[0], MakeBox(1, 9)[0], MakeBox(2, 8)[0]};
  const double slope = std::sqrt(0.5);
  struct {
    const char* name;
    const Loops& loops;
    ZolMathPlane plane;
    // Measured in the view from above, so the slanted cut through the box counts 100 and not the
    // 141.4 it has on its plane. In the hollow body the plane z = x + 5 reaches the top at x = 5:
    // 5 * 10 less 2 * 4 of the hole is 42. A plane that merely touches a face or an edge closes
    // nothing.
    double area;
  } const cases[] = {{"through a box", plain, AtHeight(4), 100},
                     {"through a hole", hollow, AtHeight(4), 84},
                     {"a solid in a hole", twice, AtHeight(4), 72},
                     {"on the top", plain, AtHeight(10), 0},
                     {"on the bottom", hollow, AtHeight(0), 0},
                     {"above", plain, AtHeight(11), 0},
                     {"slanted", plain, {{0, 0, 0}, {slope, 0, slope}, {0, 1, 0}}, 100},
                     {"slanted through a hole", hollow, {{0, 0, 5}, {slope, 0, slope}, {0, 1, 0}}, 42},
                     {"along an edge", plain, {{0, 0, 10}, {slope, 0, slope}, {0, 1, 0}}, 0}};
  for (const auto& [name, loops, plane, area] : cases) {
    SCOPED_TRACE(name);
    const auto body = AddBody(loops);
    _parameters.SetCuttingDefinition(plane);
    EXPECT_NEAR(MeasureArea(), area, 0.001);
    _part->RemoveChild(body);
  }
}

TEST_F(CappingTest, APartIsCutWhereItStandsInItsAssembly)
{
  AddBody(MakeBox(0, 10));
  // Points the body's x axis down from height 50, so the body stands between 40 and 50. The plane
  // at 45 meets it there; the one at 5 would meet it just if the placement were ignored.
  const auto turned = ZolMathTransformation({{0, 0, -1}, {0, 1, 0}, {1, 0, 0}}, {0, 0, 50});
  dynamic_cast<ZolPlmComponent*>(_product->GetChild(1))->SetPlacement(turned);
  _parameters.SetCuttingDefinition(AtHeight(45));
  const auto records = Cap();
  ASSERT_EQ(records.size(), 2u);  // the face and its border
  EXPECT_EQ(records[1].contours.size(), 1u);
  EXPECT_TRUE(records[1].closed);
  _parameters.SetCuttingDefinition(AtHeight(5));
  EXPECT_TRUE(Cap().empty());
}

TEST_F(CappingTest, AProfileCutsAlongEachOfItsSides)
{
  AddBody(MakeBox(0, 10));
  // Looks horizontally at the part, with z up and the given direction to the right. A side of the
  // profile that runs along the line of sight shows no area, so one call measures one side.
  const auto measure = [&](const ZolMathVectorf& right) {
    *_viewer->GetMain3DViewpoint() *=
        Zol4x4Matrix(right, {0, 0, 1}, {right.GetY(), -right.GetX(), 0}, {0, 0, 0});
    const double area = MeasureArea();
    // The rotation is multiplied into the viewpoint; without a fresh camera the next measurement
    // would start from the turned view.
    const auto usual = ZolTake(new Zol3DViewpoint);
    _viewer->GetMain3DViewpoint()->SetCamera(*usual);
    return area;
  };
  // The cut follows x = 2 up to y = 4, then y = 4 towards x = 30. Inside the box these sides are 4
  // and 8 wide and both 10 high, hence 40 and 80.
  _parameters.SetCuttingDefinition(AtHeight(0), {{2, -5}, {2, 4}, {30, 4}});
  EXPECT_NEAR(measure({0, 1, 0}), 40, 0.001);  // up to the bend
  EXPECT_NEAR(measure({1, 0, 0}), 80, 0.001);  // from it on
  _parameters.SetCuttingDefinition(AtHeight(0), {{2, 4}, {3, 4}});
  EXPECT_NEAR(measure({1, 0, 0}), 100, 0.001);  // a single side has no end

  _parameters.SetCuttingDefinition(AtHeight(0), {{2, 4}});
  EXPECT_TRUE(Cap().empty());
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE", "1!=nbPts"));
  // The repeated point makes a side without length; it is logged and the other side still gives
  // its 40.
  _parameters.SetCuttingDefinition(AtHeight(0), {{2, -5}, {2, 4}, {2, 4}});
  EXPECT_NEAR(measure({0, 1, 0}), 40, 0.001);
  EXPECT_TRUE(ZolCheckLog::Expect("", "Capping"));  // no plane through one point
}

TEST_F(CappingTest, CutFacesHaveTheColorOfTheirSolid)
{
  const auto body = AddBody(MakeBox(0, 10));
  ZolVisPropertiesValues red;
  red.SetColor(200, 0, 0);
  ZolIVisProperties_var(body)->SetPropertiesAtt(red, ZolVisColor, ZolVisLines);
  _parameters.SetCuttingDefinition(AtHeight(5));
  EXPECT_EQ(Cap().at(0).rgba, 0xC80000FFu);
  EXPECT_EQ(Cap().at(1).rgba, 0x000000FFu);
  // With 0 as the last argument blue replaces the solid's color unchanged; with 1 below, its 255
  // is lowered to the solid's 200, C8.
  _parameters.SetBackgroundColor(0, 0, 255, 0);
  EXPECT_EQ(Cap().at(0).rgba, 0x0000FFFFu);
  _parameters.SetBackgroundColor(0, 0, 255, 1);
  EXPECT_EQ(Cap().at(0).rgba, 0x0000C8FFu);  // blue, as dark as the solid
}

TEST_F(CappingTest, CutFacesHaveThePatternOfTheirMaterial)
{
  const auto body = AddBody({MakeBox(0, 10)[0], MakeBox(3, 7)[0]});
  const auto pattern = ZolTake(new ZolPatternObject(DrwPatternDescription::Hatching));
  DrwPatternDescription description;
  description.families = {{.angle = 0, .pitch = 2, .offset = 1, .thickness = 3, .color = 0x00FF00FF}};
  pattern->SetDescription(description);
  // The body takes the material of its part until it gets one of its own below, which then wins.
  _part->SetMaterial(ZolTake(new ZolMaterialObject(pattern)));
  _parameters.SetCuttingDefinition(AtHeight(5));
  EXPECT_EQ(Cap().size(), 3u);  // the face and two borders: patterns are not asked for

  // The pattern now comes as record 1, between the face and its borders. A pitch of 2 across a
  // width of 10 gives the five lines.
  _parameters.SetPatternType(ZolDriCappingParameters::PatternBelowRoot);
  const auto hatched = Cap();
  ASSERT_EQ(hatched.size(), 4u);
  EXPECT_EQ(hatched[1].rgba, 0x00FF00FFu);
  EXPECT_EQ(hatched[1].attributes.GetThickness(), 3);
  EXPECT_EQ(hatched[1].contours.size(), 7u);  // five lines, two of them interrupted by the hole
  const auto dots = ZolTake(new ZolPatternObject(DrwPatternDescription::Dotting));
  body->SetMaterial(ZolTake(new ZolMaterialObject(dots)));
  EXPECT_GT(Cap().at(1).contours.size(), 5u);
  // A coloring or a motif is seen in the face itself, so record 0 is read from here on.
  const auto color = ZolTake(new ZolPatternObject(DrwPatternDescription::Coloring));
  color->SetColor(0x11223344);
  body->SetMaterial(ZolTake(new ZolMaterialObject(color)));
  EXPECT_EQ(Cap().at(0).rgba, 0x11223344u);
  const auto motif = ZolTake(new ZolPatternObject(DrwPatternDescription::Motif));
  body->SetMaterial(ZolTake(new ZolMaterialObject(motif)));
  EXPECT_NE(Cap().at(0).image, nullptr);
}

TEST_F(CappingTest, PatternsCanBeKeptToOnePlace)
{
  const auto body = AddBody(MakeBox(0, 10));
  const auto color = ZolTake(new ZolPatternObject(DrwPatternDescription::Coloring));
  color->SetColor(0x11223344);
  body->SetMaterial(ZolTake(new ZolMaterialObject(color)));
  // Both instances share one reference, hence one body and one material; just a path can tell the
  // two places apart.
  ZolPlmComponent* const shape = dynamic_cast<ZolPlmComponent*>(_product->GetChild(1))->GetReference();
  _product->AddInstance(shape, "Shape.2");
  _parameters.SetCuttingDefinition(AtHeight(5));
  _parameters.SetBackgroundColor(0, 0, 255, 0);
  _parameters.SetPatternType(ZolDriCappingParameters::PatternBelowContext);
  Show();
  EXPECT_EQ(Cap().at(2).rgba, 0x0000FFFFu);
  // Cap has closed the root, so it is opened again before a path is built on it.
  Show();
  ZolPathElement second(_root);
  second.AddChildElement(_root->GetChild(2));
  _parameters.SetContextPath(second);
  const auto records = Cap();
  ASSERT_EQ(records.size(), 4u);  // two faces with their borders
  EXPECT_EQ(records[0].rgba, 0x0000FFFFu);
  EXPECT_EQ(records[2].rgba, 0x11223344u);
}

TEST_F(CappingTest, OfAnOpenShellOnlyTheLineIsSeen)
{
  ZolPolyhedron shell = ZolPolyhedron::Extrude({}, MakeBox(0, 10), {0, 0, 10});
  // The walls come first among the faces, so this drops one wall and both ends. The cut through
  // three walls is one line with 4 points.
  shell.faces.resize(3);  // of its four walls
  const auto body = ZolTake(new ZolPartElement("Body", {"ZolIBasicTool"}));
  body->SetBody(shell);
  _part->AddChild(body);
  _parameters.SetCuttingDefinition(AtHeight(5));
  const auto records = Cap();
  ASSERT_EQ(records.size(), 1u);
  EXPECT_FALSE(records[0].closed);
  EXPECT_EQ(records[0].GetPoints().size(), 4u);
}

TEST_F(CappingTest, WhatIsHiddenOrFilteredStaysOpen)
{
  const auto first = AddBody(MakeBox(0, 10)), second = AddBody(MakeBox(20, 25));
  _parameters.SetCuttingDefinition(AtHeight(5));
  EXPECT_NEAR(MeasureArea(), 125, 0.001);
  ZolVisPropertiesValues hidden;
  hidden.SetShowAttr(ZolHidden);
  ZolIVisProperties_var(second)->SetPropertiesAtt(hidden, ZolVisShow, ZolVisObject);
  ZolVisManager::FindVisu(second, ZolI3DGeoVisu::ClassId())->UnreferenceRep();
  EXPECT_NEAR(MeasureArea(), 100, 0.001);
  _parameters.AddElementToFilter(ZolPathElement(first));
  EXPECT_NEAR(MeasureArea(), 0, 0.001);
}

TEST_F(CappingTest, APartThatIsUsedTwiceCanStayOpenInOnePlace)
{
  const auto body = AddBody(MakeBox(0, 10));
  ZolPlmComponent* const shape = dynamic_cast<ZolPlmComponent*>(_product->GetChild(1))->GetReference();
  _product->AddInstance(shape, "Shape.2")->SetPlacement(ZolMathTransformation(ZolMathVector(20, 0, 0)));
  _parameters.SetCuttingDefinition(AtHeight(5));
  EXPECT_NEAR(MeasureArea(), 200, 0.001);
  Show();
  ZolPathElement second(_root);
  second.AddChildElement(_root->GetChild(2));
  // The path leads through the second instance, so the same body in the first one is still capped.
  second.AddChildElement(body);
  _parameters.AddElementToFilter(second);
  const auto records = Cap();
  ASSERT_EQ(records.size(), 2u);
  for (const ZolMathPoint2D& corner : records[0].GetPoints()) EXPECT_LE(corner.GetX(), 10.001);
}

TEST_F(CappingTest, WithoutParametersNothingIsComputed)
{
  ZolRep* capping = nullptr;
  EXPECT_EQ(_operator->ComputeCapping(&capping), E_FAIL);
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "_pSupportPlane"));
  // Show has not run, so the parameters lack the root path and are refused.
  EXPECT_EQ(_operator->SetParameters(&_parameters), E_FAIL);
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "srRootPath"));
}

}  // namespace
