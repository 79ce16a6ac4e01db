/*
 * Exercises drafting dimensions end to end: geometry is made in a view, dimensions are measured
 * from picked elements or bare points, and their values, line ends, texts and pick results are
 * compared with numbers worked out by hand. The fixture supplies the view, the helpers that build
 * and read dimensions, and a listener for their messages. Where geometry changes, the order is to
 * replace the curve, call Update on the dimension and only then read it. Many tests run as a
 * sequence in which a step starts from the state the one before it left, so steps cannot be
 * reordered freely.
 */
#include "DimFace.h"
#include "ZolAnnSelection.h"
#include "ZolAnnSelectionHelper.h"
#include "ZolDimSystemDefinition.h"
#include "ZolDimensionFactory.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionSystemObject.h"
#include "ZolDrawingDriver.h"
#include "ZolDrawingObject.h"
#include "ZolDrwAnndDecodeLeaf.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolDrwDimServices.h"
#include "ZolDrwDimensionNotification.h"
#include "ZolError.h"
#include "ZolFrmLayout.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIAnnFactory.h"
#include "ZolIDftCoordDimension.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDftDimCumulate.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDimCst.h"
#include "ZolIDrawing.h"
#include "ZolIDrwChainedDimSystem.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimDimensionMdl.h"
#include "ZolIDrwDimExtensionLine.h"
#include "ZolIDrwDimExtensionLineLinear.h"
#include "ZolIDrwDimLineUp.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwDimSystemMdl.h"
#include "ZolIDrwDimToleranceAlphaNum.h"
#include "ZolIDrwDimValue.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwOrientable.h"
#include "ZolIDrwText.h"
#include "ZolISheet.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"
#include "ZolIVrnParm.h"
#include "ZolPathElement.h"
#include "ZolSettingRepository.h"
#include "ZolSketchGeometry.h"
#include "ZolTest.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

namespace {

typedef ZolMathPoint2D Point;

// Keeps the senders in order of arrival and with repeats, so a test can tell one message from two.
// The pointers are only compared, never followed.
class Listener : public ZolEventSubscriber {
public:
  void OnDimension(const char*, void*, ZolNotification* notification, void*, int)
  {
    // The static cast is unchecked. It holds because the fixture registers this callback under the
    // class name of ZolDrwDimensionNotification; registering it for another class would make it
    // undefined.
    heard.push_back(static_cast<ZolDrwDimensionNotification*>(notification)->GetObject());
  }
  std::vector<ZolBaseUnknown*> heard;
};

// The helpers read the view at each call, so whatever is built after a test has replaced it goes
// into the new one.
class Dimensions : public ZolTest {
protected:
  Dimensions()
  {
    // The view sits away from the sheet's origin and at scale 2, so view and sheet coordinates
    // differ. Lengths expected in the tests are in view units.
    view = ZolDrawingDriver::AddView(ZolDrawingDriver::NewDrawing()->GetCurrentSheet(), 1, {50, 20}, 0, 2);
    listener = ZolTake(new Listener);
    // Subscribing at the layout instead of at one dimension lets the same listener hear dimension
    // systems as well.
    listener->AddCallback(ZolFrmLayout::GetCurrentLayout(), ZolDrwDimensionNotification::ClassName(),
                          &Listener::OnDimension);
  }

  ZolBaseUnknown_var Line(Point from, Point to) const
  {
    const double start[] = {from.GetX(), from.GetY()}, end[] = {to.GetX(), to.GetY()};
    return ZolTake(ZolI2DWFFactory_var(view)->CreateLine(start, end));
  }
  ZolBaseUnknown_var Circle(Point center, double radius) const
  {
    const double at[] = {center.GetX(), center.GetY()};
    return ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(at, radius));
  }
  // Gives the element a translated copy of its curve. Shifts add up over repeated calls, and the
  // callers update the dimension before they read it.
  static void Shift(const ZolBaseUnknown_var& element, const ZolMathVector2D& way)
  {
    auto* const curve = ZolSysDynamicCast<ZolCurveObject>(element);
    curve->SetCurve(curve->ShareCurve()->Transform(ZolMathTransformation2D(way)));
  }
  /** Each element with the point at which it was picked. */
  ZolIDrwDimDimension_var Measure(ZolDrwDimType type,
                                  const std::vector<std::pair<ZolBaseUnknown_var, Point>>& picks) const
  {
    ZolDimensionRecord record;
    record.type = type;
    // The order of the picks counts: for a distance, the first end of the dimension line belongs
    // to the first pick.
    for (const auto& [element, point] : picks)
      record.elements.push_back({ZolBaseUnknown_WR(element->GetImpl()), point});
    const ZolVar<ZolDimensionObject> dimension = ZolCreateDimension(record);
    // A record that cannot be measured yields null. It is then not added to the view but still
    // returned, so callers that expect a refusal can test for it.
    if (dimension) ZolSysDynamicCast<ZolViewObject>(view)->AddChild(dimension);
    return dimension;
  }
  // Takes bare points instead of picked elements, for tests that are about placement, text or
  // layout and not about following geometry.
  ZolIDrwDimDimension_var Length(Point from, Point to) const
  {
    return ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {from, to});
  }
  static double Value(const ZolIDrwDimDimension_var& dimension)
  {
    // Starts at -1 so that a call which leaves the argument untouched cannot pass for a measured
    // 0, which some tests expect.
    double value = -1;
    dimension->GetMeasuredValue(value);
    return value;
  }
  /** The ends of the dimension line. */
  static std::pair<Point, Point> Ends(const ZolIDrwDimDimension_var& dimension)
  {
    ZolIDrwDimDimensionLine_var line;
    dimension->GetDimLine(line);
    // GetPoints needs somewhere to put a third point, which is of no interest here and is dropped.
    Point first, second, third;
    line->GetPoints(first, second, third);
    return {first, second};
  }
  // Dimensions join in the order of the vector, and that order decides how a stack is laid out:
  // the first lies nearest to the geometry.
  ZolVar<ZolDimensionSystemObject> System(ZolDimensionSystemObject::Type type,
                                          const std::vector<ZolIDrwDimDimension_var>& dimensions) const
  {
    const auto system = ZolTake(new ZolDimensionSystemObject(type));
    // The system becomes a child of the view before it receives its dimensions. These then no
    // longer count as direct children of the view.
    ZolSysDynamicCast<ZolViewObject>(view)->AddChild(system);
    for (const ZolIDrwDimDimension_var& dimension : dimensions)
      system->AddDimension(dimension, nullptr, 0, 0, 1);
    return system;
  }

  // Two tests about turned text replace this with a rotated view of their own.
  ZolIView_var view;
  ZolVar<Listener> listener;
};

}  // namespace

// Measures each row from scratch and compares the value and both line ends. Rows with value 0 are
// combinations that must be refused, such as an angle between parallel lines or a radius of a
// straight one.
TEST_F(Dimensions, MeasureTheirElements)
{
  // The sizes make the results easy to check: steep runs 30 across and 40 up, hence length 50 and
  // angle atan(4/3); top lies 12 above bottom; bevel runs 8 across and 6 up.
  const auto bottom = Line({0, 0}, {30, 0}), top = Line({0, 12}, {30, 12}), steep = Line({0, 0}, {30, 40});
  const auto bevel = Line({30, 0}, {38, 6}), circle = Circle({10, 0}, 5);
  const struct {
    ZolDrwDimType type;
    std::vector<std::pair<ZolBaseUnknown_var, Point>> picks;
    double value;  // 0: it does not fit
    // Where the ends lie with no placement given. Linear ones stand 10 off the geometry: for
    // steep, the offset square to (30, 40) is (-8, 6), so the ends are (-8, 6) and (22, 46). The
    // angle's arc has radius 10, from (10, 0) to (6, 8).
    Point first, second;
  } cases[] = {
      {ZolDrwDimLength, {{steep, {3, 4}}}, 50, {-8, 6}, {22, 46}},
      {ZolDrwDimDistance, {{bottom, {1, 0}}, {top, {29, 12}}}, 12, {-10, 0}, {-10, 12}},
      {ZolDrwDimAngle, {{bottom, {9, 0}}, {steep, {3, 4}}}, std::atan2(4, 3), {10, 0}, {6, 8}},
      {ZolDrwDimRadiusCenter, {{circle, {15, 0}}}, 5, {10, 0}, {15, 0}},
      {ZolDrwDimDiameterCenter, {{circle, {15, 0}}}, 10, {5, 0}, {15, 0}},
      {ZolDrwDimLengthCurvilinear, {{circle, {15, 0}}}, 10 * ZolPI, {5, 0}, {5, 0}},
      {ZolDrwDimChamfer, {{bevel, {34, 3}}, {bottom, {9, 0}}}, 8, {30, 10}, {38, 10}},
      {ZolDrwDimAngle, {{bottom, {9, 0}}, {top, {9, 12}}}, 0, {}, {}},
      {ZolDrwDimRadiusCenter, {{bottom, {9, 0}}}, 0, {}, {}},
      {ZolDrwDimChamfer, {{bottom, {9, 0}}, {top, {9, 12}}}, 0, {}, {}},
      {ZolDrwDimLength, {}, 0, {}, {}},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::Message() << "type " << c.type << ", value " << c.value);
    const ZolIDrwDimDimension_var dimension = Measure(c.type, c.picks);
    // Checks both ways: a fitting row must give a dimension and a refused one must give null. It
    // has to be fatal, since the lines below dereference the result.
    ASSERT_EQ(c.value > 0, dimension != nullptr);
    if (!dimension) continue;
    EXPECT_NEAR(c.value, Value(dimension), 1e-6);
    EXPECT_NEAR(0, Ends(dimension).first.DistanceTo(c.first), 1e-9);
    EXPECT_NEAR(0, Ends(dimension).second.DistanceTo(c.second), 1e-9);
  }
}

// Takes one dimension through a geometry change, a drag, a reroute and the loss of its element,
// counting messages on the way.
TEST_F(Dimensions, FollowTheirElementsAndTellOnce)
{
  const ZolBaseUnknown_var line = Line({0, 0}, {30, 0}), other = Line({0, 5}, {0, 25});
  const ZolIDrwDimDimension_var dimension = Measure(ZolDrwDimLength, {{line, {1, 0}}});
  const ZolIDrwDimDimensionMdl_var model = dimension;
  auto* const curve = ZolSysDynamicCast<ZolCurveObject>(line);

  // The line grows from 30 to 44. Update must bring the new value and send exactly one message,
  // with the dimension as its sender.
  curve->SetCurve(std::make_unique<ZolPlaneLine>(Point(0, 0), Point(44, 0)));
  ZolISpecObject_var(dimension)->Update();
  EXPECT_DOUBLE_EQ(44, Value(dimension));
  EXPECT_EQ(std::vector{dimension->GetImpl()}, listener->heard);
  // Nothing has changed since the last update, so no further message may come.
  ZolISpecObject_var(dimension)->Update();
  EXPECT_EQ(1u, listener->heard.size());

  // Moves between BeginMove and EndMove take effect at once but are reported together: the line is
  // already at height 40 while the count is still 1, and EndMove raises it to 2.
  model->BeginMove();
  dimension->Move({10, 30}, 2, 0);
  dimension->Move({10, 40}, 2, 0);
  EXPECT_EQ(Point(0, 40), Ends(dimension).first);
  EXPECT_EQ(1u, listener->heard.size());
  model->EndMove();
  EXPECT_EQ(2u, listener->heard.size());

  ZolListPtrZolAnnSelection parents;
  // The first selection names the view itself as the element, which cannot be measured. That
  // reroute must fail and leave the old value of 44 in place. The second names the line from (0,
  // 5) to (0, 25), hence 20.
  const ZolAnnSelection wrong(view, view, nullptr, ZolAnnInfo(), ZolAnnConfiguration::AnnBSFConfig),
      right(view, other, nullptr, ZolAnnInfo(), ZolAnnConfiguration::AnnBSFConfig);
  // The list takes non-const pointers, hence the cast. It refers to the local selections and is
  // emptied before the next attempt.
  parents.Append(const_cast<ZolAnnSelection*>(&wrong));
  EXPECT_EQ(E_FAIL, model->Reroute(parents, 0));
  EXPECT_DOUBLE_EQ(44, Value(dimension));
  parents.RemoveAll();
  parents.Append(const_cast<ZolAnnSelection*>(&right));
  EXPECT_EQ(S_OK, model->Reroute(parents, 0));
  EXPECT_DOUBLE_EQ(20, Value(dimension));

  // This one measures only the horizontal extent. When its line is turned upright, from (0, 0) to
  // (0, 9), that extent is 0 and the dimension reports an error.
  const ZolIDrwDimDimension_var flat = Measure(ZolDrwDimLength, {{line, {1, 0}}});
  ZolIDrwDimDimensionMdl_var(flat)->SetMeasuringMode(ZolDrwDimMeasureHorizontal, ZolDrwDimRepLinear, 0);
  curve->SetCurve(std::make_unique<ZolPlaneLine>(Point(0, 0), Point(0, 9)));
  ZolISpecObject_var(flat)->Update();
  EXPECT_TRUE(ZolIDrwDimDimensionMdl_var(flat)->IsInError(0));

  // The dimension was rerouted from this line to the other one, so deleting the line must not harm
  // it. Deleting the element it now measures puts it in error.
  curve->Delete();
  EXPECT_FALSE(model->IsInError(0));
  ZolSysDynamicCast<ZolCurveObject>(other)->Delete();
  EXPECT_TRUE(model->IsInError(0));
}

// Attaches leaders of a text to the extension lines and the dimension line, stretches the measured
// line from 30 to 60, and checks where the leaders end up.
TEST_F(Dimensions, CarryWhatHangsOnTheirLines)
{
  const ZolBaseUnknown_var line = Line({0, 0}, {30, 0});
  const ZolIDrwDimDimension_var dimension = Measure(ZolDrwDimLength, {{line, {1, 0}}});
  const ZolIDrwText_var text = ZolIAnnBaseFactory_var(view)->CreateText(100, 0, "Note");
  struct {
    ZolAssProjectingMode mode;
    // Where the leader is attached and where it must be after the stretch. On the dimension line
    // it keeps its share of the way: 10 of 30 becomes 20 of 60. On the second extension line it
    // moves along from x = 30 to x = 60, and on the first it stays.
    Point end, moved;
    ZolMathDirection2D across;
    ZolIDrwLeader_var leader;
  } cases[] = {{ZolAssOnExtensionLine, {30, 6}, {60, 6}, {-1, 0}, nullptr},
               {ZolAssOnExtensionLine, {0, 11}, {0, 11}, {-1, 0}, nullptr},
               {ZolAssOnDimensionLine, {10, 10}, {20, 10}, {0, 1}, nullptr}};
  // By reference, because the leader made here is kept in the row and read again after the
  // geometry has changed.
  for (auto& c : cases) {
    ZolBaseUnknown_var leader;
    ZolIDftElementWithLeader_var(text)->AddLeader(0, c.end, leader, 0);
    c.leader = leader;
    EXPECT_EQ(S_OK, c.leader->CreateAssociativePosition(dimension, nullptr, c.mode));
    ZolOwningList<ZolMathPoint2D> points;
    ZolOwningList<ZolMathDirection2D> directions;
    int count = 0;
    ZolIDrwOrientable_var(dimension)->GetDirections(c.end, 90, points, directions, c.mode, count);
    ASSERT_EQ(1, directions.Size());
    // The product of two unit directions is 1 only if they agree in sense as well, so a direction
    // pointing the opposite way fails. These lists count from 1.
    EXPECT_NEAR(1, *directions[1] * c.across, 1e-9);
  }
  ZolSysDynamicCast<ZolCurveObject>(line)->SetCurve(
      std::make_unique<ZolPlaneLine>(Point(0, 0), Point(60, 0)));
  // Only the dimension is updated, neither the text nor its leaders. That alone has to carry them
  // along.
  ZolISpecObject_var(dimension)->Update();
  for (const auto& c : cases) EXPECT_LT(c.moved.DistanceTo(c.leader->GetPoint(1)), 1e-9);
}

// Covers the ways to change what is measured: measuring modes, angle sectors and the switch
// between radius and diameter. Requests that do not fit must fail without altering anything.
TEST_F(Dimensions, AreMeasuredAsTheUserWants)
{
  const ZolIDrwDimDimension_var dimension = Length({0, 0}, {30, 40}), flat = Length({0, 0}, {30, 0});
  const ZolIDrwDimDimensionMdl_var model = dimension;
  // All rows measure the way from (0, 0) to (30, 40): 30 across, 40 up, 50 in all. Along a
  // direction at 45 degrees it is the projection (30 + 40) / sqrt(2), about 49.5.
  const struct {
    int measure;
    double angle, value;
  } cases[] = {{ZolDrwDimMeasureHorizontal, 0, 30},
               {ZolDrwDimMeasureVertical, 0, 40},
               {ZolDrwDimMeasureUserDirection, ZolPI / 4, 70 / std::sqrt(2.0)},
               {ZolDrwDimMeasureTrue, 0, 50}};
  for (const auto& c : cases) {
    EXPECT_EQ(S_OK, model->SetMeasuringMode(c.measure, ZolDrwDimRepLinear, nullptr, c.angle));
    EXPECT_NEAR(c.value, Value(dimension), 1e-9);
  }
  // The flat dimension has no vertical extent, so the vertical mode is refused just like the
  // numbers -1 and 17. Its value must still be 30 afterwards.
  for (const int refused : {-1, int(ZolDrwDimMeasureVertical), 17})
    EXPECT_EQ(E_FAIL, ZolIDrwDimDimensionMdl_var(flat)->SetMeasuringMode(refused, 3, 0)) << refused;
  EXPECT_DOUBLE_EQ(30, Value(flat));
  ZolRawCollint measures, representations;
  ZolDrwDimServices::GetListOfPossibleMeasureModesAndRepModes(flat, measures, representations);
  // Locate gives 0 for what is not in the list, as positions count from 1. What SetMeasuringMode
  // refuses must not be offered either.
  EXPECT_EQ(0, measures.Locate(ZolDrwDimMeasureVertical));
  EXPECT_EQ(0, representations.Locate(ZolDrwDimRepLinearVertical));
  EXPECT_EQ(5, measures.Size());

  const ZolIDrwDimDimension_var angle =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimAngle, {{0, 0}, {9, 0}, {0, 5}});
  const double quarter = ZolPI / 2;
  // The lines meet at a right angle, so the angle and its supplement are both 90 degrees and
  // sectors 0 to 3 read alike. Sectors 4 to 7 give the rest of the full turn, 270 degrees.
  for (const int sector : {0, 1, 2, 3, 4, 5, 6, 7}) {
    angle->SetAngleSector(sector);
    EXPECT_NEAR(sector < 4 ? quarter : 3 * quarter, Value(angle), 1e-9) << sector;
  }
  // The centre is (0, 0) and the point (3, 4), so the radius is 5 and the diameter after the
  // switch 10.
  const ZolIDrwDimDimension_var radius =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimRadiusTangent, {{0, 0}, {3, 4}});
  EXPECT_TRUE(IsRadiusDim(radius));
  EXPECT_EQ(S_OK, ZolIDrwDimDimensionMdl_var(radius)->SwitchRadiusDiameter());
  EXPECT_EQ(ZolDrwDimDiameterTangent, radius->GetDimType());
  EXPECT_DOUBLE_EQ(10, Value(radius));
  EXPECT_EQ(E_FAIL, model->SwitchRadiusDiameter());
  // Set while the dimension is still a diameter. Switching back to a radius has to clear it.
  radius->SetHalfDimension(1);
  ZolIDrwDimDimensionMdl_var(radius)->SwitchRadiusDiameter();
  EXPECT_FALSE(radius->GetHalfDimension()) << "a radius has no halves";

  ZolIDimCst_var constraint;
  ZolListValZolBaseUnknown_var parameters;
  angle->GetConstraint(constraint);
  constraint->GetParameters(parameters);
  ASSERT_EQ(1, parameters.Size());
  EXPECT_TRUE(ZolIVrnParm_var(parameters[1]));
}

// Moves the value around a circle and checks that its text runs along the tangent, with close
// steps just past 180 degrees.
TEST_F(Dimensions, AValueStandsAlongACurveAllTheWay)
{
  const ZolIDrwDimDimension_var around = Measure(ZolDrwDimLengthCurvilinear, {{Circle({0, 0}, 20), {20, 0}}});
  for (const double degrees : {180, 181, 182, 183, 184, 200}) {
    const double angle = degrees * ZolDegreeToRadian;
    // The target lies at radius 10, inside the measured circle of radius 20, so only its angle
    // matters for the check below.
    around->Move({10 * std::cos(angle), 10 * std::sin(angle)}, 1, 0);
    Point left, right, other;
    ZolDrwDimDimensionGraphicServices::GetTextBox(around, left, right, other, other);
    // A text along the tangent is square to the way from the centre to the middle of its lower
    // edge, so the product of the two directions is 0.
    const ZolMathDirection2D along(right - left), outwards((left + right) / 2 - Point());
    EXPECT_NEAR(0, along * outwards, 1e-3) << degrees;
  }
}

TEST_F(Dimensions, ALineBesideAnArcGoesWhereItIsMoved)
{
  const ZolBaseUnknown_var circle = Circle({0, 0}, 20);
  // Both points lie on the circle, since 12² + 16² = 20². The lines picked there bound the arc
  // that is measured.
  const Point left(-12, -16), right(12, -16);
  const ZolIDrwDimDimension_var over =
      Measure(ZolDrwDimLengthCurvilinear,
              {{circle, {0, 20}}, {Line(left, {-50, -50}), left}, {Line(right, {50, -50}), right}});
  ZolDimensionObject::Find(over)->InvertPart();
  // Each target is 30 from the centre but on a different side. The line's ends must lie at that
  // radius whichever side it was dragged to.
  for (const Point& to : {Point(30, 0), {0, 30}, {-30, 0}}) {
    over->Move(to, 2, 0);
    EXPECT_NEAR(30, Ends(over).first.DistanceTo({0, 0}), 1e-9) << to.GetX();
  }
  const double center[] = {0, 0};
  const ZolIDrwDimDimension_var half =
      Measure(ZolDrwDimLengthCurvilinear,
              {{ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 20, 0, ZolPI)), {0, 20}}});
  for (const double side : {-30, 30}) {
    // The arc is the upper half circle, so its line runs straight down below y = 0. There the
    // sideways distance of 30 counts; the distance from the centre would be about 30.4 and put the
    // ends in the wrong place.
    half->Move({side, -5}, 2, 0);  // beyond its end, where it goes on straight
    EXPECT_EQ(std::pair(Point(30, 0), Point(-30, 0)), Ends(half)) << side;
  }
}

// The number given to Move selects the part: 0 moves the line and the value together, 1 the value
// along the line, 2 the line alone.
TEST_F(Dimensions, EachPartMovesByItself)
{
  const ZolIDrwDimDimension_var dimension = Length({0, 0}, {40, 0});
  const auto valueAt = [&dimension](int which) {
    Point position;
    dimension->GetValuePosition(which, position);
    return position;
  };
  dimension->Move({5, 30}, 0, 0);
  EXPECT_EQ(Point(5, 30), valueAt(0));
  EXPECT_EQ(Point(20, 30), valueAt(1));
  // Only the height of the target is used: the line goes to -15 and the value keeps its x of 5,
  // not 70.
  dimension->Move({70, -15}, 2, 0);
  EXPECT_EQ(Point(5, -15), valueAt(0));
  // The reverse case: the value slides to x = 30 and stays on the line, so the height of 99 is
  // ignored.
  dimension->Move({30, 99}, 1, 0);
  EXPECT_EQ(Point(30, -15), valueAt(0));
  dimension->RestoreValuePosition();
  EXPECT_EQ(Point(20, -15), valueAt(0));

  ZolIDrwDimDimensionLine_var line;
  dimension->GetDimLine(line);
  // In this representation the value's place on its carrier can be asked for, but there is no
  // secondary part, so asking for the start of one fails.
  line->SetRepresentation(2);
  dimension->Move({26, 0}, 7, 0);
  Point at;
  EXPECT_EQ(S_OK, ZolDrwDimDimensionGraphicServices::GetValuePositionOnCarrierSubPart(dimension, at));
  EXPECT_EQ(Point(26, 0), at);
  EXPECT_EQ(E_FAIL, ZolDrwDimDimensionGraphicServices::GetStartPointOfSecondaryPart(dimension, at));
}

// The extension lines stand at x = 0 and x = 40 and reach up to a dimension line at height 30.
TEST_F(Dimensions, ExtensionLinesHaveGapsAndFunnels)
{
  const ZolIDrwDimDimension_var dimension = Length({0, 0}, {40, 0});
  dimension->Move({20, 30}, 0, 0);
  ZolIDrwDimExtensionLine_var lines;
  dimension->GetExtLine(lines);
  // GetInterruptions lists the two ends of each gap one after the other, so half the size is the
  // number of gaps.
  const auto countGaps = [&lines](int line) {
    ZolListValZolMathPoint2D ends;
    lines->GetInterruptions(line, ends);
    return ends.Size() / 2;
  };
  EXPECT_EQ(S_OK, lines->AddInterruption({-2, 10}, {3, 14}, 3));
  EXPECT_EQ(S_OK, lines->AddInterruption({30, 20}, {30, 25}, 0));
  EXPECT_EQ(2, countGaps(1));
  EXPECT_EQ(1, countGaps(2));
  ZolListValZolMathPoint2D ends;
  lines->GetInterruptions(1, ends);
  // The gap was given by points beside the line, (-2, 10) and (3, 14). They are brought onto it at
  // x = 0 with their heights kept.
  EXPECT_EQ(Point(0, 10), ends[1]);
  EXPECT_EQ(Point(0, 14), ends[2]);
  // Lies beside the line but between heights 10 and 14, so it picks out that gap. The one from 20
  // to 25 remains.
  const Point inGap(1, 12);
  lines->RemoveInterruption(4, &inGap);
  EXPECT_EQ(1, countGaps(1));
  // With 0 and no point, the gaps of both lines go.
  lines->RemoveInterruption(0, nullptr);
  EXPECT_EQ(0, countGaps(1) + countGaps(2));

  const ZolIDrwDimExtensionLineLinear_var funnel = lines;
  funnel->SetHasFunnel(1);
  int mode, side;
  double angle, height, width;
  funnel->GetFunnel(mode, side, angle, height, width);
  // What a funnel has when nothing but SetHasFunnel was called. Converting all five to double
  // allows one comparison.
  EXPECT_EQ((std::vector<double>{0, 0, 90, 5, 5}),
            (std::vector<double>{double(mode), double(side), angle, height, width}));
  // An angle has no linear extension lines, so asking for that interface gives null.
  const auto angular = ZolDrawingDriver::AddDimension(view, ZolDrwDimAngle, {{0, 0}, {9, 0}, {0, 5}});
  EXPECT_FALSE(ZolIDrwDimExtensionLineLinear_var(angular));
}

// Follows a stacked system from layout through moves to removal and explosion. The three
// dimensions measure 10, 25 and 60 and are stacked in that order.
TEST_F(Dimensions, SystemsHoldAndLayOutTheirDimensions)
{
  const std::vector dimensions{Length({0, 0}, {10, 0}), Length({0, 0}, {25, 0}), Length({0, 0}, {60, 0})};
  const auto system = System(ZolDimensionSystemObject::Stacked, dimensions);
  const auto heights = [&dimensions] {
    std::vector<double> all;
    for (const auto& dimension : dimensions) all.push_back(Ends(dimension).first.GetY());
    return all;
  };
  // The system holds the dimensions now, so none is left directly under the view. The count at the
  // end checks that they come back.
  EXPECT_EQ(0, ZolDrawingDriver::CountChildren(view, "DrwDimension"));
  const Point above(3, 20), below(3, -20);  // the view is twice as large on the sheet
  EXPECT_EQ(S_OK, system->LineUp(&above));
  // The first line goes to the given height and the others follow outwards at steps of 5 in the
  // view, which is 10 on the sheet.
  EXPECT_EQ((std::vector<double>{20, 25, 30}), heights());
  EXPECT_EQ(S_OK, system->LineUp(&below));
  EXPECT_EQ((std::vector<double>{-20, -25, -30}), heights());
  // The same when one is moved alone.
  EXPECT_EQ(S_OK, dimensions[1]->Move(above, 0, 1));
  // The moved line is the middle one. It takes height 20 and its neighbours keep their steps of 5,
  // giving 15 and 25.
  EXPECT_EQ((std::vector<double>{15, 20, 25}), heights());
  EXPECT_EQ(S_OK, dimensions[0]->Move(below, 0, 1));
  EXPECT_EQ((std::vector<double>{-20, -25, -30}), heights());

  // Away from the geometry, which lies above now; one message for all.
  listener->heard.clear();
  EXPECT_EQ(S_OK, system->Move({0, 5}, 1, 2));
  EXPECT_EQ((std::vector<double>{-25, -30, -35}), heights());
  // Counts only messages sent by the system itself.
  EXPECT_EQ(1, std::ranges::count(listener->heard, system.GetObject()));

  ZolIDrwDimSystem_var of;
  EXPECT_EQ(S_OK, ZolDrwDimServices::DimensionInASystem(dimensions[0], of));
  EXPECT_EQ(system.GetObject(), of->GetImpl());
  EXPECT_EQ(S_OK, system->RemoveDimension(dimensions[0]));
  // S_FALSE is a success code too, so a test for mere success could not tell a free dimension from
  // one in a system.
  EXPECT_EQ(S_FALSE, ZolDrwDimServices::DimensionInASystem(dimensions[0], of));
  // A dimension taken out of the system stays at the height it had there.
  EXPECT_EQ(-25, heights()[0]);
  // Exploding hands the two remaining dimensions back to the view. With the one removed before,
  // that makes three.
  EXPECT_EQ(S_OK, system->Explode(0));
  ZolListValZolBaseUnknown_var left;
  EXPECT_EQ(E_FAIL, system->GetDimensions(left));
  EXPECT_EQ(3, ZolDrawingDriver::CountChildren(view, "DrwDimension"));
}

// SetLineVector gives a line an offset of its own on top of the layout, and that offset has to
// survive whatever happens to the system.
TEST_F(Dimensions, ALineThatIsShiftedAgainstItsSystemGoesAlongWithIt)
{
  const std::vector dimensions{Length({0, 0}, {10, 0}), Length({0, 0}, {25, 0}), Length({0, 0}, {60, 0})};
  const auto system = System(ZolDimensionSystemObject::Stacked, dimensions);
  const Point above(3, 20);
  system->LineUp(&above);
  // Each step continues from the heights of the one before, starting at 20, 25, 30. The shift by 3
  // lifts the second line to 28; dragging any line or the system by 1 then lifts all three by 1.
  // Shifting the first line later moves it alone, from 23 to 24. A new layout changes nothing, and
  // mirroring at the x axis flips the signs.
  const struct {
    const char* what;
    std::function<void()> act;
    std::vector<double> heights;
  } steps[] = {
      {"shifted",
       [&] {
         dimensions[1]->SetLineVector({0, 3});
       },
       {20, 28, 30}},
      {"another one dragged",
       [&] {
         dimensions[0]->Move({3, 21}, 2, 1);
       },
       {21, 29, 31}},
      {"dragged itself",
       [&] {
         dimensions[1]->Move({3, 30}, 2, 1);
       },
       {22, 30, 32}},
      {"all moved",
       [&] {
         system->Move({0, 1}, 0, 0);
       },
       {23, 31, 33}},
      {"the first one shifted",
       [&] {
         dimensions[0]->SetLineVector({0, 1});
       },
       {24, 31, 33}},
      {"laid out anew", [&] { system->LineUp(nullptr); }, {24, 31, 33}},
      {"transformed",
       [&] { system->Transform(ZolMathTransformation2D(ZolMathLine2D(Point(0, 0), Point(1, 0)))); },
       {-24, -31, -33}},
  };
  for (const auto& step : steps) {
    step.act();
    for (int i : {0, 1, 2}) EXPECT_NEAR(step.heights[i], Ends(dimensions[i]).first.GetY(), 1e-6) << step.what;
  }
}

// The walls stand at x = 0, 10 and 35. The first dimension spans 0 to 10, and the chain is then
// extended by naming just one more element.
TEST_F(Dimensions, ChainsGrowFromTheirLastElement)
{
  const ZolBaseUnknown_var walls[] = {Line({0, 0}, {0, 9}), Line({10, 0}, {10, 9}), Line({35, 0}, {35, 9})};
  const auto first = Measure(ZolDrwDimDistance, {{walls[0], {0, 1}}, {walls[1], {10, 1}}});
  const auto system = System(ZolDimensionSystemObject::Chained, {first});
  EXPECT_TRUE(ZolIDrwChainedDimSystem_var(system));
  const Point at(35, 1);
  const ZolAnnSelection to(view, walls[2], &at, ZolAnnInfo(), ZolAnnConfiguration::AnnBSFConfig);
  ZolIDrwDimDimension_var next;
  ASSERT_EQ(S_OK, system->AddDimension(&to, 0, 1, next));
  // The new dimension starts where the chain ended, so it measures 35 - 10 = 25, with its line at
  // the same height.
  EXPECT_DOUBLE_EQ(25, Value(next));
  EXPECT_DOUBLE_EQ(Ends(first).second.GetY(), Ends(next).first.GetY());
  // Names the wall the chain now ends at. There is nothing between it and itself, so the chain
  // must refuse it.
  const ZolAnnSelection self(view, walls[2], &at, ZolAnnInfo(), ZolAnnConfiguration::AnnBSFConfig);
  EXPECT_EQ(E_FAIL, system->AddDimension(&self, 0, 1, next));
}

/** Also where nothing is left to measure, or numbers are too coarse for a step aside. */
TEST_F(Dimensions, SystemsFindPlacesForTheirValuesWhereverTheElementsLie)
{
  // Runs each kind of system at two positions. At 1e17 neighbouring doubles are 16 apart, so
  // adding a small step to a coordinate does not change it.
  for (const auto type : {ZolDimensionSystemObject::Chained, ZolDimensionSystemObject::Stacked,
                          ZolDimensionSystemObject::Cumulated})
    for (const double far : {0.0, 1e17}) {
      const ZolBaseUnknown_var holes[] = {Circle({0, 0}, 5), Circle({30, 0}, 5), Circle({70, 20}, 5)};
      std::vector<ZolIDrwDimDimension_var> dimensions;
      for (int i : {1, 2})
        dimensions.push_back(
            Measure(ZolDrwDimDistance, {{holes[type == 1 ? i - 1 : 0], {0, 0}}, {holes[i], {0, 0}}}));
      const auto system = System(type, dimensions);
      // All three holes are put on the same spot, so no distance and no direction between them
      // remains.
      for (const auto& hole : holes)
        ZolSysDynamicCast<ZolCurveObject>(hole)->SetCurve(
            std::make_unique<ZolPlaneEllipse>(Point(far, far), ZolMathVector2D(5, 0), 1, 0, 2 * ZolPI));
      system->Update();
      // Distances are not negative, so a sum of 0 means that both are 0.
      EXPECT_EQ(0, Value(dimensions[0]) + Value(dimensions[1]));
      const auto getPlace = [&](int i) {
        return ZolDimensionObject::Find(dimensions[i])->GetBox().At(0.5, 0.5);
      };
      // At 1e17 only the zero values are checked, as no small step apart can be expressed there.
      // Near the origin the centres of the two values must be more than 1.2 apart.
      EXPECT_TRUE(far || getPlace(0).DistanceTo(getPlace(1)) > 1.2) << type << ": one covers the other";
      system->Delete();
    }
}

TEST_F(Dimensions, ALineStaysWhereItIsWhileThereIsNothingToMeasure)
{
  for (const int positionMode : {0, 1}) {
    const ZolBaseUnknown_var low = Circle({0, 0}, 5), high = Circle({0, 30}, 5);
    // The picks are the centres, so the value is the distance of 30 between them, whatever the
    // radii.
    const ZolIDrwDimDimension_var dimension = Measure(ZolDrwDimDistance, {{low, {0, 0}}, {high, {0, 30}}});
    ZolIDrwDimDimensionLine_var(dimension)->SetPositionMode(positionMode);
    dimension->Move({20, 15}, 2, 0);
    // First the upper circle is put onto the lower one, which leaves no direction to measure
    // along, then back to where it was. The line must stay at x = 20 both times instead of jumping
    // to another side.
    for (const double height : {0, 30}) {
      ZolSysDynamicCast<ZolCurveObject>(high)->SetCurve(
          std::make_unique<ZolPlaneEllipse>(Point(0, height), ZolMathVector2D(5, 0), 1, 0, 2 * ZolPI));
      ZolISpecObject_var(dimension)->Update();
      EXPECT_EQ(height, Value(dimension));
      EXPECT_EQ(std::pair(Point(20, 0), Point(20, height)), Ends(dimension)) << positionMode;
    }
  }
}

// A wavy curve has several places about equally near to its line. The line must not jump from one
// to another when the curve hardly moves.
TEST_F(Dimensions, ALineBesideACurveMovesNoFurtherThanTheCurveDoes)
{
  const auto wave = ZolTake(new ZolCurveObject(std::make_unique<ZolPlaneSpline>(
      ZolPlaneSpline::Smooth, std::vector<Point>{{0, 0}, {20, 30}, {40, 0}, {60, 30}, {80, 0}, {100, 30}})));
  const ZolMathTransformation2D mirror(ZolMathLine2D(Point(0, 0), Point(1, 2)));
  for (const int representation : {ZolDrwDimRepParallel, ZolDrwDimRepOffset}) {
    SCOPED_TRACE(representation);
    // Each round measures the same wave with a new dimension. In the second round the wave already
    // carries the shift of the first.
    const ZolIDrwDimDimension_var length = Measure(ZolDrwDimLengthCurvilinear, {{wave, {0, 0}}});
    ZolIDrwDimDimensionMdl_var(length)->SetMeasuringMode(0, representation, 0);
    ZolIDrwDimDimensionLine_var(length)->SetPositionMode(0);
    length->Move({20, 75}, 2, 0);  // another crest is nearer to its middle
    const std::pair former = Ends(length);
    ZolISpecObject_var(length)->Update();
    // An update without any change must reproduce the ends exactly, not just nearly.
    EXPECT_EQ(former, Ends(length));
    Shift(wave, {0.1, 0});
    ZolISpecObject_var(length)->Update();
    const std::pair now = Ends(length);
    // The wave moved by 0.1, so the end may move by a similar amount. A jump to another crest
    // would be far larger.
    EXPECT_LT(former.first.DistanceTo(now.first), 0.2);
    // Only the dimension is mirrored, not the wave, and it is read without an update in between.
    ZolDimensionObject::Find(length)->Transform(mirror);
    EXPECT_EQ(std::pair(mirror * now.first, mirror * now.second), Ends(length));
  }
}

// Turns one line about the apex in steps of 45 degrees, once with the line starting at the apex
// and once ending there. The angle must not depend on which way the line was drawn.
TEST_F(Dimensions, AnAngleIsThatOfItsLinesWhereverTheyTurn)
{
  const ZolBaseUnknown_var level = Line({0, 0}, {50, 0});
  for (const bool isFromApex : {true, false}) {
    const Point apex(0, 0), end(0, 50);
    const ZolBaseUnknown_var steep = isFromApex ? Line(apex, end) : Line(end, apex);
    const ZolIDrwDimDimension_var angle = Measure(ZolDrwDimAngle, {{level, {40, 0}}, {steep, {0, 40}}});
    auto* const curve = ZolSysDynamicCast<ZolCurveObject>(steep);
    const ZolMathTransformation2D eighth(ZolPI / 4, apex, ZolMathTransformation2D::Rotation);
    // The turns add up from 90 degrees: 135, 180, 225, 270 and 315. Measured the short way these
    // are 135, 180, 135, 90 and 45. The 0 marks the turn to 180, where the lines are parallel and
    // the value is not checked, though the update still runs.
    for (const double degrees : {135, 0, 135, 90, 45}) {
      curve->SetCurve(curve->ShareCurve()->Transform(eighth));
      ZolISpecObject_var(angle)->Update();
      if (degrees) {
        EXPECT_NEAR(degrees * ZolDegreeToRadian, Value(angle), 1e-9) << isFromApex;
      }
    }
  }
}

TEST_F(Dimensions, ADistanceGoesOnFromTheSameEndsWhereverTheyMove)
{
  // In the first row each pick is clearly nearer to one end of its line. In the second both ends
  // are equally near, so a choice made anew after a shift could flip by rounding.
  for (const auto& [first, second] :
       {std::pair(Point(40, 6), Point(63, 44)), {{25.15, 3.55}, {75, 60}}}) {  // the middle of both
    const ZolBaseUnknown_var lines[] = {Line({0, 0}, {50.3, 7.1}), Line({60, 40}, {90, 80})};
    const ZolIDrwDimDimension_var distance =
        Measure(ZolDrwDimDistance, {{lines[0], first}, {lines[1], second}});
    const double former = Value(distance);
    for (const ZolMathVector2D& way : {ZolMathVector2D(0.37, 1.13), {0.37, 1.13}, {200, 0}}) {
      // Both lines move by the same way, so their distance cannot change. Any difference means
      // that other ends were taken.
      for (const ZolBaseUnknown_var& line : lines) Shift(line, way);
      ZolISpecObject_var(distance)->Update();
      EXPECT_NEAR(former, Value(distance), 1e-9) << first.GetX();
    }
  }
}

TEST_F(Dimensions, AnAngleStaysTheSameWhereverItsLinesCross)
{
  // The steep line rises 4 for every 3 across, hence atan(4/3). The line beside it is the same one
  // moved 100 to the left, so it makes the same angle.
  const ZolBaseUnknown_var level = Line({-50, 0}, {80, 0}), steep = Line({-30, -40}, {60, 80}),
                           beside = Line({-130, -40}, {-40, 80});
  const ZolIDrwDimDimension_var angle = Measure(ZolDrwDimAngle, {{level, {40, 0}}, {steep, {9, 12}}}),
                                next = Measure(ZolDrwDimAngle, {{level, {-40, 0}}, {beside, {-91, 12}}});
  // The shifts add up to heights 20, 70 and -20. The steep line was picked at (9, 12), but the
  // crossing goes to (15, 20), then (52.5, 70), then (-15, -20), so it passes the pick and
  // returns. The angle must not turn into its supplement.
  for (const double up : {20, 50, -90}) {  // beyond the point of the pick, and back
    Shift(level, {0, up});
    ZolISpecObject_var(angle)->Update();
    EXPECT_DOUBLE_EQ(std::atan2(4, 3), Value(angle)) << up;
  }
  // At height -20 the line beside crosses at x = -115. The level line reached from -50 to 80 and
  // now covers -150 to -20, so the crossing comes to lie on the line itself.
  Shift(level, {-100, 0});  // so far only its extension has crossed the line beside it
  ZolISpecObject_var(next)->Update();
  EXPECT_DOUBLE_EQ(std::atan2(4, 3), Value(next));
}

// Picks a dimension at several spots and checks which part is named, then how picking changes once
// it belongs to a system.
TEST_F(Dimensions, PicksNameTheirPart)
{
  const ZolIDrwDimDimension_var dimension = Length({0, 0}, {40, 0});
  dimension->Move({20, 30}, 0, 0);
  const auto pick = [this](Point inView) {
    // Converts the parameter in place. Picking works in sheet coordinates, while the tests give
    // points in the view.
    ZolDrwCoordConverter(view).ViewToSheet(inView);
    const auto paths = ZolViewerDriver::PickedPaths(inView);
    return paths.empty() ? nullptr : paths.front();
  };
  // One spot on each part: the dimension line (2), the first and second extension lines (3, with
  // their number), and the value (1), picked just above the line at its middle.
  const struct {
    Point at;
    int main, number;
  } parts[] = {{{5, 30}, 2, 1}, {{0, 15}, 3, 1}, {{40, 15}, 3, 2}, {{20, 31}, 1, 0}};
  for (const auto& part : parts) {
    const auto path = pick(part.at);
    ASSERT_TRUE(path) << part.main;
    EXPECT_EQ(dimension->GetImpl(), path->GetLeafElement()->GetImpl());
    const auto leaf = path->FindBrother<ZolDrwAnndDecodeLeaf>(path->GetLeafElement());
    ASSERT_TRUE(leaf) << part.main;
    EXPECT_EQ(part.main, leaf->gpMain);
    EXPECT_EQ(part.number, leaf->gpNumer);
  }

  // The same spot now yields the system as the leaf, with a helper beside it in the path.
  const auto system = System(ZolDimensionSystemObject::Chained, {dimension});
  const auto whole = pick({5, 30});
  ASSERT_TRUE(whole);
  EXPECT_EQ(system.GetObject(), whole->GetLeafElement()->GetImpl());
  EXPECT_TRUE(whole->FindBrother<ZolAnnSelectionHelper>(whole->GetLeafElement()));
  // With this setting at 0, a pick goes through to the single dimension again even though it is in
  // a system. The setting is passed by address, hence the variable.
  const int oneByOne = 0;
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")
      ->WritePreference("DrwPrefDimSystemSel", &oneByOne);
  EXPECT_EQ(dimension->GetImpl(), pick({5, 30})->GetLeafElement()->GetImpl());
}

// Builds up the shown text step by step, each setting adding to the ones before, then adds a
// tolerance.
TEST_F(Dimensions, ValuesHaveTextsFormatsAndTolerance)
{
  const ZolIDrwDimDimension_var dimension = Length({0, 0}, {30.126, 0});
  const auto shown = [&dimension] { return ZolDimensionObject::Find(dimension)->GetShownText(); };
  ZolIDrwDimValue_var value;
  DimFace_var face, second;
  DimFormat_var format, tolerance;
  dimension->GetValue(value);
  EXPECT_EQ(S_OK, value->GetFace(1, face));
  // The call succeeds even where there is no second face, so the result itself must be tested for
  // null. GetTolerance below behaves the same way.
  EXPECT_EQ(S_OK, value->GetFace(2, second));
  EXPECT_FALSE(second);
  EXPECT_EQ(ZolUnicodeString("30.13"), shown());
  face->SetAssociatedTexts("about ", " mm", "", "");
  face->GetFormat(1, format);
  // The value is doubled and rounded to steps of 0.5: 30.126 * 2 = 60.252, shown as 60.5.
  format->SetNumbers(0.5, 2);
  EXPECT_EQ(ZolUnicodeString("about 60.5 mm"), shown());
  face->SetSign("<THREADPREFIX>");
  EXPECT_EQ(ZolUnicodeString("about M60.5 mm"), shown());
  face->SetSign("");
  // The description takes the place of the number, while the texts before and after it stay.
  face->SetDescription("2 feet");
  EXPECT_EQ(ZolUnicodeString("about 2 feet mm"), shown());

  EXPECT_EQ(S_OK, face->GetTolerance(tolerance));
  EXPECT_FALSE(tolerance);
  // A dimension has no tolerance until it is given a component of this name; then GetTolerance
  // finds one that takes texts.
  const auto component = ZolTake(new ZolFeatureObject("DimFakeComponent"));
  ZolISpecObject_var(dimension)->SetComponent("DimFakeComponent", component);
  ASSERT_EQ(S_OK, face->GetTolerance(tolerance));
  ASSERT_TRUE(tolerance);
  ZolIDrwDimToleranceAlphaNum_var(tolerance)->SetTexts("H7", "g6");
  ZolUnicodeString upper, lower;
  tolerance->GetTexts(upper, lower);
  EXPECT_EQ(ZolUnicodeString("H7"), upper);
  EXPECT_EQ(ZolUnicodeString("g6"), lower);
}

TEST_F(Dimensions, ValuesStandLevelOnTheSheetOrInTheView)
{
  // The view is turned by a quarter, so level in the view and level on the sheet are square to
  // each other.
  view = ZolDrawingDriver::AddView(ZolIDrawing_var(ZolDrawingObject::Find(view))->GetCurrentSheet(), 1,
                                   {0, 0}, ZolPI / 2);
  const ZolIDrwDimDimension_var dimension = Length({0, 0}, {40, 0});
  ZolIDrwDimValue_var value;
  dimension->GetValue(value);
  enum { AlongLine, Horizontal, OnSheet = 0, InView = 1 };
  // The directions are in view coordinates. Only a horizontal text on the sheet differs: the
  // view's (0, -1), turned by 90 degrees, becomes the sheet's (1, 0).
  const struct {
    int orientation, reference;
    ZolMathDirection2D along;
  } cases[] = {{AlongLine, InView, {1, 0}},
               {AlongLine, OnSheet, {1, 0}},
               {Horizontal, InView, {1, 0}},
               {Horizontal, OnSheet, {0, -1}}};
  for (const auto& c : cases) {
    value->SetPresentation(c.orientation, c.reference, 0);
    Point left, right, other;
    ZolDrwDimDimensionGraphicServices::GetTextBox(dimension, left, right, other, other);
    // The product checks that the text runs in the right sense and is not upside down; the cross
    // product below checks that it is parallel.
    EXPECT_GT((right - left) * c.along, 1) << c.orientation << c.reference;
    EXPECT_NEAR(0, (right - left) ^ c.along, 1e-6) << c.orientation << c.reference;
  }
}

// On a horizontal line, a text along the line and one level in the view have the same direction.
// Both settings must put the corner at exactly the same place, for lengths from 0.5 to 9.5.
TEST_F(Dimensions, AValueStandsWhereItDoesHoweverItsDirectionIsGiven)
{
  for (int tenths = 5; tenths < 100; tenths += 5) {
    const ZolIDrwDimDimension_var dimension = Length({0, 0}, {tenths / 10.0, 0});
    const auto getCorner = [&dimension] {
      Point corner, other;
      ZolDrwDimDimensionGraphicServices::GetTextBox(dimension, corner, other, other, other);
      return corner;
    };
    const Point alongLine = getCorner();
    ZolIDrwDimValue_var value;
    dimension->GetValue(value);
    enum { Horizontal = 1, InView = 1 };
    value->SetPresentation(Horizontal, InView, 0);
    EXPECT_EQ(alongLine, getCorner()) << tenths;
  }
}

// The text has an angle of its own in a view turned by 30 degrees. Mirroring the dimension must
// mirror the direction of the text too, whichever reference its angle is counted from.
TEST_F(Dimensions, AValueAtAnAngleOfItsOwnIsMirroredWithItsDimension)
{
  view = ZolDrawingDriver::AddView(ZolIDrawing_var(ZolDrawingObject::Find(view))->GetCurrentSheet(), 1,
                                   {0, 0}, ZolPI / 6);
  const ZolMathTransformation2D mirror(ZolMathLine2D(Point(0, 0), Point(1, 0)));
  enum { AtAngle = 3, OnSheet = 0, InView = 1 };
  for (const int reference : {OnSheet, InView}) {
    const ZolIDrwDimDimension_var dimension = Length({0, 0}, {40, 0});
    const auto getDirection = [&dimension] {
      Point left, right, other;
      ZolDrwDimDimensionGraphicServices::GetTextBox(dimension, left, right, other, other);
      return ZolMathDirection2D(right - left);
    };
    ZolIDrwDimValue_var value;
    dimension->GetValue(value);
    value->SetPresentation(AtAngle, reference, 20);
    // Taken before the dimension is transformed, since the direction is read afresh from the text
    // box at each call.
    const ZolMathVector2D image = mirror * ZolMathVector2D(getDirection());
    ZolDimensionObject::Find(dimension)->Transform(mirror);
    // The absolute value also accepts a text turned by half a circle, which lies along the same
    // line.
    EXPECT_NEAR(1, std::abs(image * getDirection()), 1e-6) << reference;
  }
}

TEST_F(Dimensions, AreMadeByTheFactoryOfTheirView)
{
  const ZolIAnnFactory_var factory = view;
  const ZolBaseUnknown_var line = Line({0, 0}, {30, 40}), circle = Circle({10, 0}, 5);
  const auto select = [this](const ZolBaseUnknown_var& element) {
    return ZolAnnSelection(view, element, nullptr, ZolAnnInfo(2), ZolAnnConfiguration::AnnBSFConfig);
  };
  ZolAnnSelection onLine = select(line), onCircle = select(circle);
  // The factory takes an array and a count: with 1 only the line is used, with 2 the circle as
  // well.
  ZolAnnSelection* selections[] = {&onLine, &onCircle};
  const double at[] = {5, -25};
  const ZolIDrwDimDimension_var horizontal =
      ZolTake(factory->CreateDimension(ZolDrwDimLength, selections, 1, at, 1, 3, nullptr, 1, 0));
  // The line runs 30 across and 40 up, and this dimension measures it across. Its line passes
  // through the height of the given point, -25.
  EXPECT_DOUBLE_EQ(30, Value(horizontal));
  EXPECT_EQ(Point(0, -25), Ends(horizontal).first);

  // One that does not follow stays as it was measured.
  ZolAnnDirection direction(nullptr, 90, 0);
  const ZolIDrwDimDimension_var fixed =
      ZolTake(factory->CreateDimension(ZolDrwDimLength, selections, 1, nullptr, 4, 3, &direction, 0, 0));
  ZolSysDynamicCast<ZolCurveObject>(line)->SetCurve(std::make_unique<ZolPlaneLine>(Point(0, 0), Point(7, 9)));
  ZolISpecObject_var(fixed)->Update();
  EXPECT_NEAR(40, Value(fixed), 1e-9);

  // Counted so that the failed creation below can be shown to leave nothing behind in the view.
  const int before = ZolSysDynamicCast<ZolViewObject>(view)->GetChildCount();
  try {
    factory->CreateDimension(ZolDrwDimAngle, selections, 2, nullptr, 0, 0, nullptr, 1, 0);
    FAIL() << "a circle has no angle";
  } catch (ZolError* error) {
    // The error is thrown as a pointer, so whoever catches it has to release it. Its key names the
    // operation that failed.
    EXPECT_EQ(ZolString("CreateProposalDimension_CreateDimension"), error->GetKey());
    error->Release();
  }
  EXPECT_EQ(before, ZolSysDynamicCast<ZolViewObject>(view)->GetChildCount());

  ZolIDrwDimSystem_var system;
  ASSERT_EQ(S_OK, factory->CreateDimensionSystem(horizontal, ZolDimSystemDefinition(3), system));
  EXPECT_EQ(S_OK, ZolIDftDimCumulate_var(horizontal)->IsCumulated());

  const double place[] = {3, 4};
  const ZolBaseUnknown_var point = ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(place));
  ZolBaseUnknown_var coordinates, datum;
  ASSERT_EQ(S_OK, factory->CreateCoordDimension({3, 4}, point, {10, 10}, 0, coordinates));
  // The text shows the point's coordinates and has to follow when the point moves, without padding
  // numbers with zeros: 3 and not 3.0.
  EXPECT_EQ(ZolUnicodeString("3, 4"), ZolIDrwText_var(coordinates)->GetString());
  EXPECT_EQ(0, ZolIDftCoordDimension_var(coordinates)->Is3D());
  ZolSysDynamicCast<ZolPointObject>(point)->SetPlace({-8, 0.5});
  ZolISpecObject_var(coordinates)->Update();
  EXPECT_EQ(ZolUnicodeString("-8, 0.5"), ZolIDrwText_var(coordinates)->GetString());
  ASSERT_EQ(S_OK, factory->CreateDatumFeature({0, 0}, {5, 5}, datum));
  EXPECT_TRUE(ZolIDftDatumFeature_var(datum));
}
