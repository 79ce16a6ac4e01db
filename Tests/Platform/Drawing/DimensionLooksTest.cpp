/*
 * Makes dimensions in a view and compares the lines, texts, symbols and boxes that come of them
 * with places worked out by hand. There are two ways to look: ZolDimensionDrawing works out the
 * lines of one dimension, and the records of ZolViewerDriver tell what is really displayed.
 * Measure() makes a dimension of bare points; tests that need real geometry fill a
 * ZolDimensionRecord, create the dimension from it and, where the view matters, add it there as a
 * child. Places are in units of the view, while gaps, arrows and texts keep their size on the
 * sheet.
 */
#include <gmock/gmock.h>

#include "DrawingTest.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDimSystemDefinition.h"
#include "ZolDimensionDrawing.h"
#include "ZolDimensionFactory.h"
#include "ZolDimensionKinds.h"
#include "ZolDimensionSystemObject.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimensionNotification.h"
#include "ZolFont.h"
#include "ZolIAnnFactory.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimDimensionLine.h"
#include "ZolIDrwDimSystem.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIWkvClipping.h"
#include "ZolSketchGeometry.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

/** What a dimension looks like on the sheet. */
class DimensionLooks : public DrawingTest {
protected:
  typedef std::vector<ZolMathPoint2D> Points;
  typedef std::function<void(ZolDimensionRecord&)> Change;

  // Adds a dimension to the current view and then applies the change to its record. An empty
  // change is allowed and has to be tested for, since calling an empty std::function throws.
  ZolVar<ZolDimensionObject> Measure(int type, const Points& points, const Change& change) const
  {
    const ZolIDrwDimDimension_var dimension = ZolDrawingDriver::AddDimension(view, type, points);
    ZolDimensionObject* const object = ZolDimensionObject::Find(dimension);
    if (change) object->Modify(change);
    return object;
  }
};

// Lists of different length are unequal, and points count as equal within 1e-6.
MATCHER_P(AreNear, expected, "")
{
  return std::ranges::equal(
      arg, expected, [](const ZolMathPoint2D& a, const ZolMathPoint2D& b) { return a.DistanceTo(b) < 1e-6; });
}

TEST_F(DimensionLooks, LinesAreDrawnAsADraftsmanExpects)
{
  const Points wide{{0, 0}, {40, 0}}, narrow{{0, 0}, {4, 0}};
  const struct {
    const char* what;
    int type;
    Points points;
    Change change;
    int part;
    // The expected lines of the one part that is looked at; an empty list says that the part must
    // not be drawn. A dimension line lies at 10 unless moved, and an extension line begins 2 away
    // from the measured point and ends 2 beyond the dimension line, so it goes from 2 to 12.
    std::vector<Points> lines;
  } cases[] = {
      {"plain", 0, wide, {}, ZolDimensionMainLine, {{{0, 10}, {40, 10}}}},
      {"the symbols stand outside", 0, narrow, {}, ZolDimensionMainLine, {{{-6, 10}, {10, 10}}}},
      {"the value stands outside",
       0,
       wide,
       [](auto& r) { r.valueShift = 30; },
       ZolDimensionMainLine,
       {{{0, 10}, {52.1, 10}}}},
      {"a level value stands in the line",
       0,
       {{0, 0}, {0, 40}},
       [](auto& r) { r.orientation = 1; },
       ZolDimensionMainLine,
       {{{-10, 0}, {-10, 17.75}}, {{-10, 22.25}, {-10, 40}}}},
      {"the value just fits",
       0,
       {{0, 0}, {4.5, 0}},
       [](auto& r) { r.layout.offset = -10, r.faces[0].description = "45"; },
       ZolDimensionFirstExtension,
       {{{0, -2}, {0, -12}}}},
      {"half",
       0,
       wide,
       [](auto& r) { r.layout.isHalf = true; },
       ZolDimensionMainLine,
       {{{14, 10}, {40, 10}}}},
      {"half", 0, wide, [](auto& r) { r.layout.isHalf = true; }, ZolDimensionFirstExtension, {}},
      {"from the centre",
       9,
       wide,
       [](auto& r) { r.symbolCount = 1, r.layout.lineAngle = 0.8; },
       ZolDimensionFirstExtension,
       {}},
      {"interrupted",
       0,
       wide,
       [](auto& r) {
         // The gap from 6 to 9 is counted from the measured point and splits the line from 2 to 12
         // in two.
         r.gaps = {{1, 6, 9}};
       },
       ZolDimensionFirstExtension,
       {{{0, 2}, {0, 6}}, {{0, 9}, {0, 12}}}},
      {"with a funnel",
       0,
       wide,
       [](auto& r) {
         // The bend is counted back from the dimension line: 5 below 10 is 5. From there the line
         // goes 3 aside at 45 degrees, to (43, 8), and then straight on to 12.
         r.funnel = {{0, 1, 45, 5, 3}};
       },
       ZolDimensionSecondExtension,
       {{{40, 2}, {40, 5}, {43, 8}, {43, 12}}}},
      {"with a funnel",
       0,
       wide,
       [](auto& r) {
         // The dimension line has to reach the extension line where that has moved to, so it ends
         // at 43 instead of 40.
         r.funnel = {{0, 1, 45, 5, 3}};
       },
       ZolDimensionMainLine,
       {{{0, 10}, {43, 10}}}},
      {"a leader ends under the value",
       0,
       wide,
       [](auto& r) {
         // The leader goes (10, 10) from the middle of the dimension line, (20, 10), to (30, 20).
         // The line under the value is centred there.
         r.lineRepresentation = 2, r.leader = {10, 10};
       },
       ZolDimensionLeaderAtValue,
       {{{27.9, 20}, {32.1, 20}}}},
      {"a leader begins at the arc",
       9,
       {{0, 0}, {20, 0}},
       [](auto& r) {
         // Here the leader starts from the point on the arc, (20, 0), and not from the middle of a
         // dimension line.
         r.lineRepresentation = 2, r.leader = {10, 10};
       },
       ZolDimensionLeaderStart,
       {{{20, 0}, {26.85, 10}}}},
      {"foreshortened",
       5,
       {{0, 0}, {80, 0}},
       [](auto& r) {
         // The line begins at the given point and keeps its height of -4 as far as the middle, x =
         // 60. There it steps up between 59 and 61 to the height of the true centre.
         r.beginPoint = {{40, -4}};
       },
       ZolDimensionMainLine,
       {{{40, -4}, {59, -4}, {61, 0}, {80, 0}}}},
      {"beside the circle",
       10,
       {{0, 0}, {8, 0}},
       [](auto& r) { r.layout.offset = 20; },
       ZolDimensionFirstExtension,
       {{{-8, 2}, {-8, 22}}}},
  };
  for (const auto& c : cases) {
    // Some cases share a name and differ in the part, so the trace needs both.
    SCOPED_TRACE(testing::Message() << c.what << ", part " << c.part);
    const auto dimension = Measure(c.type, c.points, c.change);
    std::vector<Points> lines;
    for (const auto& line : ZolDimensionDrawing(*dimension).lines)
      if (line.part == c.part) lines.push_back(line.points);
    // Has to stop the test, because the loop below indexes both lists together.
    ASSERT_EQ(c.lines.size(), lines.size());
    for (std::size_t i = 0; i < lines.size(); ++i) EXPECT_THAT(lines[i], AreNear(c.lines[i]));
  }
}

TEST_F(DimensionLooks, SizesAreThoseOfTheSheet)
{
  // Must come before Measure(), which adds to whatever view is current.
  view = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, 0, 2);
  const auto dimension = Measure(0, {{0, 0}, {40, 0}}, [](ZolDimensionRecord& record) {
    record.funnel = {{0, 1, 90, 6, 4}};
  });
  for (const auto& line : ZolDimensionDrawing(*dimension).lines) {
    if (line.part != ZolDimensionSecondExtension) continue;
    // At scale 2 each size of the sheet is halved in the view: the gap is 1, the bend lies 6 / 2
    // below the line at 10, hence at 7, it goes 4 / 2 aside, and the end stands 1 beyond. The
    // offset of 10 is a place in the view and is not halved.
    EXPECT_THAT(line.points, AreNear(Points{{40, 1}, {40, 7}, {42, 7}, {42, 11}}));
  }
}

TEST_F(DimensionLooks, TheCircleGoesOnToARadiusBesideItsArc)
{
  const auto arc = ZolTake(new ZolCurveObject(
      std::make_unique<ZolPlaneEllipse>(ZolMathPoint2D(0, 0), ZolMathVector2D(20, 0), 1, 0, ZolPI / 4)));
  ZolSysDynamicCast<ZolViewObject>(view)->AddChild(arc);
  ZolDimensionRecord record;
  record.type = ZolDrwDimRadiusCenter;
  record.elements = {{ZolBaseUnknown_WR(arc.GetObject()), {20, 0}}};
  // The arc ends at 45 degrees and the radius is to stand at 90, so something has to lead from one
  // to the other.
  record.layout.lineAngle = ZolPI / 2;
  const auto dimension = ZolCreateDimension(record);
  ZolSysDynamicCast<ZolViewObject>(view)->AddChild(dimension);
  for (const auto& line : ZolDimensionDrawing(*dimension).lines) {
    if (line.part == ZolDimensionMainLine) continue;
    // The same gap and overrun of 2 as with straight extension lines, but measured along the
    // circle: 2 / 20 of a radian after the end of the arc and after the dimension line.
    const double start = ZolPI / 4 + 2 / 20.0, end = ZolPI / 2 + 2 / 20.0;
    EXPECT_LT(line.points.front().DistanceTo({20 * std::cos(start), 20 * std::sin(start)}), 1e-6);
    EXPECT_LT(line.points.back().DistanceTo({20 * std::cos(end), 20 * std::sin(end)}), 1e-6);
  }
  // At 22.5 degrees the radius meets the arc itself, so nothing but the dimension line remains.
  record.layout.lineAngle = ZolPI / 8;
  EXPECT_EQ(1u, ZolDimensionDrawing(*ZolCreateDimension(record)).lines.size());
}

TEST_F(DimensionLooks, TheLineBesideABentCurveDoesNotRunBack)
{
  const auto curve = ZolTake(new ZolCurveObject(std::make_unique<ZolPlaneSpline>(
      ZolPlaneSpline::Smooth, Points{{5, 5}, {15, 20}, {30, 15}, {45, 25}})));
  ZolDimensionRecord record;
  record.type = ZolDrwDimLengthCurvilinear;
  record.elements = {{ZolBaseUnknown_WR(curve.GetObject()), {15, 20}}};
  // Far enough from the curve that a line drawn beside it at a constant distance could fold back
  // where the curve bends.
  record.layout.offset = 15;
  const ZolDimensionDrawing drawing(*ZolCreateDimension(record));
  const Points& points = drawing.lines.front().points;
  // Makes sure that there are enough pieces for the next check to mean something.
  ASSERT_LT(9u, points.size());
  // The product of two pieces in a row is positive as long as the line turns by less than a right
  // angle; a fold would make it negative.
  for (std::size_t i = 2; i < points.size(); ++i)
    EXPECT_LT(0, (points[i] - points[i - 1]) * (points[i - 1] - points[i - 2])) << i;
}

TEST_F(DimensionLooks, TheValueHasItsTolerance)
{
  const auto dimension = Measure(ZolDrwDimDistance, {{0, 0}, {40, 0}}, [](auto& r) {
    r.faces[0].before = "2x ";
    r.faces[0].after = " mm";
  });
  // Each displayed text in the order of drawing, with a bar after it, so that it is also seen
  // where one text ends and the next begins.
  const auto getTexts = [] {
    std::string all;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.kind == ZolRecordKind::Text) all += record.text.ToUtf8() + "|";
    return all;
  };
  EXPECT_EQ("2x 40| mm|", getTexts());
  dimension->SetComponent("DimFakeComponent", ZolTake(new ZolFeatureObject("DimFakeComponent")));
  const struct {
    // Equal tolerances with opposite signs are drawn together as one ± text, an empty one is left
    // out, and a plain "0" is a text of its own. The text after the value follows the tolerances.
    const char *upper, *lower, *shown;
  } cases[] = {
      {"H7", "", "2x 40|H7| mm|"}, {"+0.1", "-0.1", "2x 40|±0.1| mm|"}, {"+0.1", "0", "2x 40|+0.1|0| mm|"}};
  for (const auto& c : cases) {
    dimension->Modify([&c](ZolDimensionRecord& record) {
      record.faces[0].upperTolerance = c.upper;
      record.faces[0].lowerTolerance = c.lower;
    });
    EXPECT_EQ(c.shown, getTexts());
  }
  dynamic_cast<ZolViewObject*>(view->GetImpl())->AddChild(ZolTake(dimension->Clone()));
  // The tolerances of the last case are still set, so the original and its copy must show the same
  // texts one after the other.
  EXPECT_EQ(std::string(cases[2].shown) + cases[2].shown, getTexts()) << "a copy as well";
  // The last one: the zero stands below the digits, not below the sign.
  const auto texts = dimension->LayOutValue().texts;
  // Text 1 is "+0.1" and text 2 is "0". The zero is set to the right by the width of the plus
  // sign.
  EXPECT_NEAR(ZolFont::GetTextWidth("+", texts[1].size), texts[2].at.GetX() - texts[1].at.GetX(), 1e-9);
}

TEST_F(DimensionLooks, AValueWhoseCharactersHaveNoSizeShrinksToAPoint)
{
  const auto dimension = Measure(ZolDrwDimDistance, {{0, 0}, {50, 0}}, nullptr);
  // With a size of 0, any proportion taken of the text can turn into infinity or into no number at
  // all, and isfinite() refuses both.
  ZolIDrwTextProperties_var(dimension)->SetFontSize(0);
  ZolDfsVisuEventsToolbox::DispatchModify(dimension);
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(dimension))
    for (const ZolMathPoint2D& point : record.GetPoints())
      EXPECT_TRUE(std::isfinite(point.GetX()) && std::isfinite(point.GetY()));
}

TEST_F(DimensionLooks, ValuesOfASystemMakeWayForOneThatGrows)
{
  // The steps are small, so that the values have little room from the start and the larger
  // characters force them apart.
  for (const auto& [type, step] : {std::pair(ZolDimensionSystemObject::Chained, 2.0),
                                   {ZolDimensionSystemObject::Cumulated, 3.0},
                                   {ZolDimensionSystemObject::Stacked, 3.0}}) {
    const auto system = ZolTake(new ZolDimensionSystemObject(type));
    dynamic_cast<ZolViewObject*>(view->GetImpl())->AddChild(system);
    for (const double at : {step, 2 * step, 3 * step}) {
      // In a chain each dimension begins where the last one ended, 0 to 2, 2 to 4, 4 to 6; in the
      // other systems all begin at 0.
      const double from = system->IsChained() ? at - step : 0;
      const auto dimension = Measure(ZolDrwDimDistance, {{from, 0}, {at, 0}}, {});
      dimension->SetCumulated(!system->IsChained());
      system->AddDimension(dimension, nullptr, 0, 0, 1);
    }
    // The places of the values in the order of the dimensions in the system, which makes the lists
    // before and after comparable one by one.
    const auto getPlaces = [&system] {
      Points places;
      for (ZolDimensionObject* const dimension : system->GetDimensionObjects())
        for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(ZolBaseUnknown_var(dimension)))
          if (record.kind == ZolRecordKind::Text) places.push_back(record.position);
      return places;
    };
    const Points before = getPlaces();
    const ZolIDrwTextProperties_var properties = system->GetReference();
    properties->SetFontSize(8);
    properties->Refresh(0);
    const Points shown = getPlaces();
    // The second value must have made way by more than rounding could explain.
    EXPECT_GT(shown[1].DistanceTo(before[1]), 1);
    // Drawing each dimension once more must not move anything: the refresh has to have redrawn the
    // neighbours as well, not only the one that grew.
    for (ZolDimensionObject* const dimension : system->GetDimensionObjects()) ZolDrawDimension(dimension);
    EXPECT_THAT(shown, AreNear(getPlaces()));
    // Takes the dimensions away too, so that the next kind of system starts without them.
    system->Delete();
  }
}

TEST_F(DimensionLooks, ASystemShowsItsDimensionsOnce)
{
  const auto countLines = [] {
    return std::ranges::count(ZolViewerDriver::Records(), ZolRecordKind::Line, &ZolDrawRecord::kind);
  };
  const auto first = Measure(ZolDrwDimDistance, {{0, 0}, {40, 0}}, {});
  const auto second = Measure(ZolDrwDimDistance, {{0, 0}, {70, 0}}, {});
  const auto lines = countLines();
  ZolIDrwDimSystem_var system;
  ZolIAnnFactory_var(view)->CreateDimensionSystem(ZolIDrwDimDimension_var(first), ZolDimSystemDefinition(2),
                                                  system);
  // The dimension was displayed before it joined the system. Were it shown by the view and by the
  // system at once, there would be more lines now.
  EXPECT_EQ(lines, countLines());
  system->AddDimension(second, nullptr, 0, 0, 1);
  EXPECT_EQ(lines, countLines());
  // A dimension that leaves its system stays on the sheet by itself.
  system->RemoveDimension(first);
  EXPECT_EQ(lines, countLines());
}

TEST_F(DimensionLooks, LinesAreMeasuredWhereTheDimensionLineMeetsThem)
{
  const ZolBaseUnknown_var top = AddLine(view, {10, 20}, {60, 20});
  ZolDimensionRecord record;
  // The two places that were picked lie near opposite ends. They must not decide where the
  // extension lines begin.
  record.elements = {{ZolBaseUnknown_WR(line->GetImpl()), {1, 0}},
                     {ZolBaseUnknown_WR(top->GetImpl()), {59, 20}}};
  const struct {
    // A dimension line at x = 30 crosses both lines and needs no extension. At 55 the lower line,
    // which ends at 50, is continued from 52 to 57. At -5 both fall short, so one extension begins
    // at -2, the other at 8, and both end at -7.
    double offset;  // to the left
    std::vector<Points> extensions;
  } cases[] = {{-30, {}}, {-55, {{{52, 0}, {57, 0}}}}, {5, {{{-2, 0}, {-7, 0}}, {{8, 20}, {-7, 20}}}}};
  for (const auto& c : cases) {
    record.layout.offset = c.offset;
    std::vector<Points> extensions;
    for (const auto& drawn : ZolDimensionDrawing(*ZolCreateDimension(record)).lines)
      if (drawn.part != ZolDimensionMainLine) extensions.push_back(drawn.points);
    ASSERT_EQ(c.extensions.size(), extensions.size()) << c.offset;
    for (std::size_t i = 0; i < extensions.size(); ++i) EXPECT_THAT(extensions[i], AreNear(c.extensions[i]));
  }
}

TEST_F(DimensionLooks, AnExtensionLineBeginsWhereTheViewCutsOffWhatIsMeasured)
{
  ZolDimensionRecord record;
  for (const double x : {-3, 4})
    record.elements.push_back({ZolBaseUnknown_WR(AddLine(view, {x, -50}, {x, 50})->GetImpl()), {x, 0}});
  const auto dimension = ZolCreateDimension(record);
  dynamic_cast<ZolViewObject*>(view->GetImpl())->AddChild(dimension);
  const ZolIWkvClipping_var clipping = view;
  const struct {
    int type;
    // A circle of radius 5 cuts the line at -3 at a height of 4 and the line at 4 at a height of
    // 3, so below it the extension lines begin at -4 and -3. At height 1 the dimension lies within
    // what is seen and needs none. A circle of radius 2 shows neither line, and then their real
    // ends at -50 count.
    double radius, height, starts[2];  // of the extension lines; 0 for none
  } cases[] = {{ZolIWkvClipping::None, 5, -20, {0, 0}},      {ZolIWkvClipping::Circular, 5, -20, {-4, -3}},
               {ZolIWkvClipping::Circular, 5, 20, {4, 3}},   {ZolIWkvClipping::Circular, 5, 1, {0, 0}},
               {ZolIWkvClipping::Circular, 60, -20, {0, 0}}, {ZolIWkvClipping::Circular, 2, -60, {-50, -50}}};
  for (const auto& c : cases) {
    clipping->SetCircularProfile({0, 0}, c.radius);
    clipping->SetClippingType(c.type);
    dimension->Move({0, c.height}, 2, 0);
    const ZolDimensionFigure figure = dimension->GetFigure();
    // Where there is no extension line, its beginning falls together with the height of the
    // dimension line.
    EXPECT_NEAR(c.starts[0] ? c.starts[0] : c.height, figure.e1.GetY(), 0.01) << c.radius << " " << c.height;
    EXPECT_NEAR(c.starts[1] ? c.starts[1] : c.height, figure.e2.GetY(), 0.01) << c.radius << " " << c.height;
    // Clipping changes what is drawn, not what is measured.
    EXPECT_EQ(7, figure.value);
  }
  EXPECT_NEAR(-50, dimension->GetFigure().e1.GetY(), 0.01);
  // The dimension still stands at -60 from the last case, so an extension line is needed with and
  // without clipping.
  clipping->SetCircularProfile({0, 0}, 5);
  // Without background the line counts down to its end at -50; with it the circle cuts at -4
  // again.
  for (const int shown : {0, 1}) {
    ZolDrawingDriver::ShowBackground(view, shown);
    EXPECT_NEAR(shown ? -4 : -50, dimension->GetFigure().e1.GetY(), 0.01)
        << "nothing is cut off without background";
  }
}

TEST_F(DimensionLooks, TheExtensionLinesOfAnAngleBeginWhereItsSidesAreSeen)
{
  ZolDimensionRecord record;
  record.type = ZolDrwDimAngle;
  record.layout.offset = 30;
  for (const Points& ends : {Points{{-50, 0}, {50, 0}}, {{0, 10}, {0, 50}}})
    record.elements.push_back({ZolBaseUnknown_WR(AddLine(view, ends[0], ends[1])->GetImpl()), ends[1]});
  const auto dimension = ZolCreateDimension(record);
  dynamic_cast<ZolViewObject*>(view->GetImpl())->AddChild(dimension);
  const ZolIWkvClipping_var clipping = view;
  const struct {
    // The arc of the dimension has radius 30. If everything is shown, both sides reach it and the
    // lines begin at 30. A frame up to 20 and 25 cuts both sides short. In the last one the
    // upright side at x = 0 is not seen at all, so it counts as if it were whole.
    double xmin, xmax, ymax, x, y;  // what is shown, and where the extension lines begin
  } cases[] = {{-60, 60, 60, 30, 30}, {-60, 20, 25, 20, 25}, {-60, -10, 25, -10, 30}};
  clipping->SetClippingType(ZolIWkvClipping::Frame);
  for (const auto& c : cases) {
    clipping->SetFrame(c.xmin, c.xmax, -60, c.ymax);
    const ZolDimensionFigure figure = dimension->GetFigure();
    EXPECT_POINT(c.x, 0, figure.e1);
    EXPECT_POINT(0, c.y, figure.e2);
    // The arc and the value stay where they are, whatever the frame hides.
    EXPECT_POINT(30, 0, figure.d1);
    EXPECT_DOUBLE_EQ(ZolPI / 2, figure.value);
  }
}

TEST_F(DimensionLooks, AnArcIsMeasuredOnItselfFromItsHollowSide)
{
  // A quarter of a circle of radius 3, lower left of its centre, so its middle lies in the
  // direction (-1, -1).
  const auto arc = ZolTake(new ZolCurveObject(
      std::make_unique<ZolPlaneEllipse>(ZolMathPoint2D(0, 0), ZolMathVector2D(3, 0), 1, ZolPI, 1.5 * ZolPI)));
  ZolSysDynamicCast<ZolViewObject>(view)->AddChild(arc);
  ZolDimensionRecord record;
  record.type = ZolDrwDimRadiusCenter;
  record.elements = {{ZolBaseUnknown_WR(arc.GetObject()), {-3, 0}}};
  const auto dimension = ZolCreateDimension(record);
  ZolSysDynamicCast<ZolViewObject>(view)->AddChild(dimension);
  const double slope = std::sqrt(0.5);
  // First on the side of the centre, where the arc is hollow, then beyond the arc.
  for (const double away : {12.0, -12.0}) {
    dimension->Move({away * slope, away * slope}, 0, 0);
    const ZolDimensionDrawing drawing(*dimension);
    // The tip is on the arc itself for both places, not on the opposite side of the circle, where
    // nothing is drawn.
    EXPECT_POINT(-3 * slope, -3 * slope, drawing.ends[1].tip);
    EXPECT_EQ(1u, drawing.lines.size()) << "no arc goes on";
    // Towards the arc from the value's side.
    EXPECT_LT(away * (drawing.ends[1].direction * ZolMathVector2D(1, 1)), 0);
    double x = 0, y = 0;
    dimension->GetPosition(x, y);
    // The value stays exactly where it was moved to.
    EXPECT_POINT(away * slope, away * slope, ZolMathPoint2D(x, y));
  }
}

TEST_F(DimensionLooks, TheSymbolsOfADiameterGoTogether)
{
  // In a circle of radius 3 there is little room for the symbols, and a shift of 40 takes the
  // value outside on one side or the other.
  for (const double radius : {20.0, 3.0})
    for (const double shift : {0.0, 40.0, -40.0}) {
      const auto dimension = Measure(ZolDrwDimDiameterCenter, {{0, 0}, {radius, 0}},
                                     [shift](ZolDimensionRecord& record) { record.valueShift = shift; });
      const ZolDimensionDrawing drawing(*dimension);
      // Opposite directions mean that both symbols point outwards from within or both inwards from
      // outside. A positive product would be one of each.
      EXPECT_LT(drawing.ends[0].direction * drawing.ends[1].direction, 0) << radius << ", " << shift;
    }
}

TEST_F(DimensionLooks, ALeaderLeavesItsCircle)
{
  for (int angle = 0; angle < 360; angle += 30) {
    const auto dimension = Measure(ZolDrwDimDiameterCenter, {{0, 0}, {20, 0}}, [angle](auto& record) {
      record.layout.lineAngle = angle * ZolDegreeToRadian;
    });
    ZolIDrwDimDimensionLine_var(dimension)->SetRepresentation(2);
    for (const auto& [part, points] : ZolDimensionDrawing(*dimension).lines) {
      if (part != ZolDimensionLeaderStart && part != ZolDimensionLeaderAtValue) continue;
      // Both parts of the leader have to stay outside, or it would run through the circle it
      // belongs to. The small allowance is for its first point, which is on the circle.
      for (const ZolMathPoint2D& point : points) EXPECT_GT(point.DistanceTo({0, 0}), 20 - 1e-6) << angle;
    }
  }
}

TEST_F(DimensionLooks, CumulatedLengthsBeginAtACircle)
{
  const auto dimension = Measure(ZolDrwDimDistance, {{0, 0}, {40, 0}}, {});
  // The numbers of the symbols as displayed, first end first.
  const auto getSymbols = [&] {
    std::string all;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(dimension))
      if (record.kind == ZolRecordKind::Symbol) all += std::to_string(record.symbol) + " ";
    return all;
  };
  EXPECT_EQ("17 17 ", getSymbols());
  dimension->SetCumulated(true);
  // The update has to come before the records are read again. After it the first end alone has
  // another symbol.
  dimension->Update(0);
  EXPECT_EQ("19 17 ", getSymbols());
}

TEST_F(DimensionLooks, NothingCrossesAValueThatStandsByItself)
{
  typedef ZolDimensionSystemObject System;
  const struct {
    // With 0 the dimension stands alone, without a system.
    int system;
    std::vector<std::array<double, 2>> lengths;  // those of 5 are narrower than their value
  } cases[] = {{0, {{15, 20}}},
               {System::Chained, {{0, 15}, {15, 20}, {20, 45}}},
               {System::Chained, {{0, 5}, {5, 10}, {10, 15}, {15, 45}}},
               {System::Chained, {{0, 45}, {45, 20}, {20, 30}}},  // two elements have changed places
               {System::Stacked, {{0, 5}, {0, 15}, {0, 45}}},
               {System::Cumulated, {{0, 5}, {0, 9}, {0, 45}}}};
  const struct {
    int type;
    double offset;
  } lines[] = {{ZolDrwDimDistance, 15}, {ZolDrwDimDistance, -15}, {ZolDrwDimAngle, 60}};
  constexpr double Radius = 40;  // on which an angle is as wide as a length
  // Puts a length onto the circle as an arc of the same length: 20 becomes an angle of 20 / 40
  // radians.
  const auto on = [](double way) {
    return ZolMathPoint2D(Radius * std::cos(way / Radius), Radius * std::sin(way / Radius));
  };
  for (const auto& [type, lengths] : cases)
    for (const auto& line : lines) {
      SCOPED_TRACE(testing::Message()
                   << "system " << type << ", type " << line.type << " at " << line.offset);
      const auto system = type ? ZolTake(new System(System::Type(type))) : ZolVar<System>();
      if (system) ZolSysDynamicCast<ZolViewObject>(view)->AddChild(system);
      std::vector<ZolVar<ZolDimensionObject>> dimensions;
      for (const auto& [from, to] : lengths) {
        const Points points =
            line.type == ZolDrwDimAngle ? Points{{0, 0}, on(from), on(to)} : Points{{from, 0}, {to, 0}};
        dimensions.push_back(Measure(line.type, points, [&](ZolDimensionRecord& record) {
          record.layout.offset = line.offset;
          // These values get a longer text, so that they no longer fit between their extension
          // lines and have to stand elsewhere.
          if (to - from == 5) record.faces[0].after = " JS9";
        }));
        if (system) system->AddDimension(dimensions.back(), nullptr, 0, 0, 1);
      }
      // Must wait until all dimensions are in, as each place depends on the neighbours.
      if (system) system->LineUp(nullptr);
      for (const auto& dimension : dimensions)
        for (const auto& other : dimensions) {
          const ZolAnnotationBox value = dimension->GetBox();
          // A value must not lie on the middle of another value. Its own box is left out here, but
          // its own lines are looked at below.
          EXPECT_TRUE(dimension == other || !value.Covers(other->GetBox().At(0.5, 0.5)));
          for (const auto& [part, points] : ZolDimensionDrawing(*other).lines)
            for (std::size_t i = 1; i < points.size(); ++i)
              for (double way = 0; way <= 1; way += 0.01)
                ASSERT_FALSE(value.Covers(points[i - 1] + (points[i] - points[i - 1]) * way))
                    << dimension->GetShownText().ToUtf8() << ", part " << part;
        }
      // The next combination must not meet the values of this one.
      for (const auto& dimension : dimensions) dimension->Delete();
    }
}

TEST_F(DimensionLooks, NoValueCoversTheOutlineOfItsCircle)
{
  const struct {
    int type;
    double distance;  // of the dimension line from the centre
  } lines[] = {{ZolDrwDimRadiusCenter, 0},  {ZolDrwDimDiameterCenter, 0},  {ZolDrwDimRadiusTangent, 0},
               {ZolDrwDimRadiusTangent, 2}, {ZolDrwDimDiameterTangent, 0}, {ZolDrwDimDiameterTangent, 2}};
  for (const auto& line : lines)
    for (const double radius : {3, 5, 9, 16})
      for (int angle = 0; angle < 360; angle += 45)
        for (const int orientation : {0, 1}) {
          const auto dimension = Measure(line.type, {{0, 0}, {radius, 0}}, [&](ZolDimensionRecord& record) {
            record.layout.lineAngle = angle * ZolDegreeToRadian;
            record.layout.offset = line.distance;
            record.orientation = orientation;
          });
          const ZolAnnotationBox value = dimension->GetBox();
          const auto isCovered = [&](double at) {
            return value.Covers({radius * std::cos(at), radius * std::sin(at)});
          };
          // Steps of 0.05 radians are at most 0.8 apart on the largest circle.
          for (double at = 0; at < 2 * ZolPI; at += 0.05)
            ASSERT_FALSE(isCovered(at))
                << line.type << ", " << line.distance << ", " << radius << ", " << angle;
          dimension->Delete();
        }
}

TEST_F(DimensionLooks, ValuesAreReadOnTheSheetHoweverTheViewIsTurned)
{
  for (int turn = 0; turn < 360; turn += 30) {
    // The view has to be turned first, because the direction of reading is chosen when the
    // dimension is laid out.
    ZolIDftViewPositioning_var(view)->SetAngle(turn * ZolDegreeToRadian);
    for (const int orientation : {0, 1, 2})
      for (const Points& points :
           {Points{{0, 0}, {40, 0}}, Points{{0, 0}, {0, 40}}, Points{{0, 0}, {-0.01, 40}}}) {
        const auto dimension = Measure(0, points, [=](auto& record) { record.orientation = orientation; });
        // The dimension answers its angle within the view; with the turn added it is the one on
        // the sheet.
        const double angle = dimension->GetReadingAngle() + turn * ZolDegreeToRadian;
        // The cosine is positive if the text reads to the right. The small share of the sine
        // settles upright texts: reading upwards gives 0.001 and passes, reading downwards gives
        // -0.001 and fails. The line that leans by 0.01 in 40 has a cosine of -0.00025 and may
        // still read upwards.
        EXPECT_GT(std::cos(angle) + 1e-3 * std::sin(angle), 0) << turn << ", " << orientation;
      }
  }
}
