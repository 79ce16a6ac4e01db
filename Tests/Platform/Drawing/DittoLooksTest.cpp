/*
 * Checks that a ditto, which shows a detail inside a view, draws the same after it is exploded
 * into separate elements, and that it follows its detail. Most tests fill a detail on the
 * "Details" sheet, make the first sheet current, place a ditto there and take what the viewer
 * driver has recorded. They then explode the ditto, delete it and compare a second reading with
 * the first. The fixture supplies the drawing, sheets, view and detail, and GetLooks turns the
 * records into text that can be compared.
 */
#include <numeric>
#include <set>

#include "ZolDfsDittoServices.h"
#include "ZolDftModelToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwCoordConverter.h"
#include "ZolEngine.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrawing.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwAxisLine.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwFactory.h"
#include "ZolIDrwPattern.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISheet.h"
#include "ZolIUnknownList.h"
#include "ZolIView.h"
#include "ZolIVisProperties.h"
#include "ZolImage.h"
#include "ZolPathElement.h"
#include "ZolPictureObject.h"
#include "ZolTest.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

class DittoLooks : public ZolTest {
protected:
  // A multiset keeps duplicates, so an element that is drawn twice after an explosion, or lost
  // from a pair that look alike, makes the comparison fail.
  typedef std::multiset<std::string> Looks;

  /** The points of all that is drawn, in no order; arrows have the same size everywhere. */
  static Looks GetLooks()
  {
    constexpr unsigned Red = 0xFF0000FF;
    Looks looks;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
      if (record.kind == ZolRecordKind::Symbol) continue;
      // The set sorts the points and drops repeated ones, so it makes no difference where a
      // contour starts, which way it runs or whether its first point comes again at the end.
      std::set<std::string> points;
      for (const auto& contour : record.contours)
        for (const ZolMathPoint2D& point : contour) {
          // Rounding to hundredths hides the small differences that come from multiplying
          // matrices: 12.3456 becomes "1235". Going through an integer also keeps a tiny negative
          // number from being written as "-0".
          const auto round = [](double number) { return std::to_string(std::lround(number * 100)); };
          points.insert(round(point.GetX()) + "," + round(point.GetY()) + " ");
        }
      // A look is the kind, a mark for red and the sorted points. A red record of kind 1 with the
      // points (1, 2) and (3, 4) gives "1 red: 100,200 300,400 ". Other colours are not told
      // apart.
      looks.insert(
          std::accumulate(points.begin(), points.end(),
                          std::to_string(int(record.kind)) + (record.rgba == Red ? " red: " : ": ")));
    }
    return looks;
  }
  static ZolBaseUnknown_var Circle(const ZolIView_var& view, double x, double y)
  {
    const double center[] = {x, y};
    return ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 4));
  }

  // The members are initialised in this order and each builds on earlier ones, so they must not be
  // rearranged. The current sheet is fetched before "Details" is added, so it is the one the new
  // drawing starts with.
  const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  const ZolISheet_var sheet = drawing->GetCurrentSheet();
  // The fourth argument is an angle in radians, so this view is turned by about 28.6 degrees and a
  // ditto in it has to cope with more than its own matrix.
  const ZolIView_var view = ZolDrawingDriver::AddView(sheet, 1, {10, 5}, 0.5, 0.5);
  const ZolISheet_var details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
  const ZolIView_var detail = ZolDrawingDriver::AddDetail(details, "Bolt");
};

TEST_F(DittoLooks, AnExplodedDittoIsSeenAsBefore)
{
  const ZolIDrwDressUpFactory_var dressUp = detail;
  const ZolBaseUnknown_var circles[] = {Circle(detail, 10, 0), Circle(detail, 30, 0)};
  ZolTake(dressUp->CreateCenterLine(circles[0], circles[1]));
  ZolTake(dressUp->CreateAxisLine(circles[0], circles[1]));
  ZolTake(dressUp->CreateAreaFill({{0, 10}, {5, 10}, {5, 15}}, nullptr));
  // This fill gets a hatching of its own below, while the first keeps what it was created with, so
  // both cases go through the explosion.
  const ZolIDrwAreaFill_var hatched =
      ZolTake(dressUp->CreateAreaFill({{10, 10}, {25, 10}, {25, 15}}, nullptr));
  ZolIDrwPattern_var hatching;
  ZolIDrwFactory_var(drawing)->CreatePattern(DrwPatternDescription::Hatching, hatching);
  DrwPatternDescription description;
  description.families = {{.angle = 20, .pitch = 2, .offset = 0.5}};
  hatching->SetDescription(description);
  hatched->SetPattern(hatching);
  // The circles are only input for the centre line and the axis line, so they can go only once
  // those exist. If they stayed, they would be drawn and counted too.
  for (const ZolBaseUnknown_var& circle : circles) ZolDftModelToolbox::DeleteSpec(circle);
  // Kind 0 has a test of its own further down.
  for (const int kind : {3, 2}) ZolDrawingDriver::AddCallout(detail, kind, {40, 0}, {50, 5});
  ZolDrawingDriver::AddDimension(detail, ZolDrwDimDistance, {{0, -10}, {30, -10}});
  const auto picture = ZolTake(new ZolPictureObject(nullptr));
  picture->SetPlace({60, 0});
  picture->SetAngle(30);
  ZolSysDynamicCast<ZolViewObject>(detail)->AddChild(picture);
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(detail)->CreateTable({0, 40}, 2, 2, 5, 10, table);
  ZolVisPropertiesValues red;
  red.SetColor(255, 0, 0);
  ZolIVisProperties_var(table)->SetPropertiesAtt(red, ZolVisAll, ZolVisLines);
  const ZolIView_var content = ZolDrawingDriver::AddDetail(details, "Content");
  ZolIAnnBaseFactory_var(content)->CreateText(0, 0, "M8");
  const double start[] = {0, 10}, end[] = {20, 20};
  const ZolIDrwAnnotation_var along = ZolIAnnBaseFactory_var(content)->CreateText(0, 20, "Edge");
  along->CreateAssociativeOrientation(ZolTake(ZolI2DWFFactory_var(content)->CreateLine(start, end)),
                                      ZolAssOnElement);
  // This mirrors sideways and then shifts: x becomes 80 - x and y becomes y + 60, so the end of
  // the line at (20, 20) lands on (60, 80). It puts a mirrored ditto inside the detail that is
  // itself shown by a ditto.
  const double mirrored[] = {-1, 0, 0, 1, 80, 60};
  ZolDrawingDriver::AddDitto(detail, content, mirrored);
  const ZolIDrwText_var read = ZolIAnnBaseFactory_var(detail)->CreateText(0, 20, "Oil");
  ZolIDrwTextProperties_var(read)->SetAutoFlip(1);
  ZolBaseUnknown_var symbol, leader;
  ZolIAnnBaseFactory_var(detail)->Create2DSymbol(content, {20, 60}, symbol);
  ZolIDftElementWithLeader_var(symbol)->AddLeader(0, {0, 60}, leader, 0);

  // The tests make this sheet current before they put a ditto into one of its views, as the detail
  // was set up on another sheet.
  drawing->SetCurrentSheet(sheet);
  // A quarter turn with a factor of 1.5, then a shift by (20, 10): a length of 10 becomes 15.
  const double turned[] = {0, 1.5, -1.5, 0, 20, 10};
  const ZolBaseUnknown_var ditto = ZolDrawingDriver::AddDitto(view, detail, turned);
  const Looks before = GetLooks();
  // The exact count keeps the comparison below from succeeding merely because nothing, or too
  // little, was drawn both times.
  EXPECT_EQ(36u, before.size());
  // Without a red look among them, the comparison would say nothing about whether colours survive
  // the explosion.
  EXPECT_TRUE(
      std::ranges::any_of(before, [](const std::string& look) { return look.find("red") != look.npos; }));
  ASSERT_EQ(S_OK, ZolDfsDittoServices::Explode(ditto, 0, ZolTake(new ZolIUnknownList)));
  // Explode is followed by a separate deletion, so that the second reading holds only what the
  // explosion made. A ditto still drawn beside it would double the looks.
  ZolDftModelToolbox::DeleteSpec(ditto);
  EXPECT_EQ(before, GetLooks());
}

TEST_F(DittoLooks, AnExplodedMirrorImageIsSeenAsBefore)
{
  const ZolIView_var content = ZolDrawingDriver::AddDetail(details, "Content");
  const double start[] = {0, 0}, end[] = {10, 5};
  ZolTake(ZolI2DWFFactory_var(content)->CreateLine(start, end));
  ZolBaseUnknown_var symbol, leader;
  ZolIAnnBaseFactory_var(detail)->Create2DSymbol(content, {20, 60}, symbol);
  ZolIDftElementWithLeader_var(symbol)->AddLeader(0, {0, 60}, leader, 0);
  constexpr double UpsideDown = 180;
  // A frame pointed on one side and a leader at one corner differ from their mirror images, so an
  // explosion that merely moved the text would be noticed.
  constexpr int PointedOnTheRight = 7, BottomLeft = 4;
  for (const double angle : {0.0, UpsideDown}) {
    const ZolIDrwText_var framed = ZolIAnnBaseFactory_var(detail)->CreateText(40, 20, "Oil it\ndaily");
    ZolIDrwAnnotation_var(framed)->SetAngle(angle);
    ZolIDrwTextProperties_var(framed)->SetFrameType(PointedOnTheRight);
    ZolIDftElementWithLeader_var(framed)->AddLeader(BottomLeft, {0, -20}, leader, 0);
  }
  ZolDrawingDriver::AddDimension(detail, ZolDrwDimDistance, {{0, -10}, {30, -10}});
  drawing->SetCurrentSheet(sheet);
  // The first turns x into 20 - x, the second y into 10 - y. The dimension point (30, -10) thus
  // goes to (-10, 0) and to (50, 20).
  const double sideways[] = {-1, 0, 0, 1, 20, 10}, upsideDown[] = {1, 0, 0, -1, 20, 10};
  for (const auto& mirrored : {sideways, upsideDown}) {
    // Each round has its own view and deletes it at the end, so that the elements left by the
    // first explosion are not counted among the 17 of the second round.
    const ZolIView_var shown = ZolDrawingDriver::AddView(sheet, 1, {10, 5}, 0.5, 0.5);
    const ZolBaseUnknown_var ditto = ZolDrawingDriver::AddDitto(shown, detail, mirrored);
    const Looks before = GetLooks();
    EXPECT_EQ(17u, before.size());
    ASSERT_EQ(S_OK, ZolDfsDittoServices::Explode(ditto, 0, ZolTake(new ZolIUnknownList)));
    ZolDftModelToolbox::DeleteSpec(ditto);
    EXPECT_EQ(before, GetLooks());
    ZolDftModelToolbox::DeleteSpec(shown);
  }
}

TEST_F(DittoLooks, TheValueOfAnAngleKeepsOffItsArcInAMirrorImage)
{
  // There is no shift here, and the view below sits at the origin without a turn, so the point (0,
  // 0) of the dimension stays at the origin and distances can be measured from there.
  const double upsideDown[] = {1, 0, 0, -1, 0, 0};
  ZolDrawingDriver::AddDimension(detail, ZolDrwDimAngle, {{0, 0}, {10, 12}, {-10, 12}});
  drawing->SetCurrentSheet(sheet);
  const ZolIView_var level = ZolDrawingDriver::AddView(sheet, 1, {0, 0});
  const ZolBaseUnknown_var ditto = ZolDrawingDriver::AddDitto(level, detail, upsideDown);
  // Gives the first point of the first record that has text, which is the value of the dimension.
  const auto getValue = [] {
    const auto records = ZolViewerDriver::Records();
    const auto value =
        std::ranges::find_if(records, [](const ZolDrawRecord& record) { return !record.text.IsEmpty(); });
    return value == records.end() ? ZolMathPoint2D() : value->GetPoints()[0];
  };
  const ZolMathPoint2D corner = getValue();
  // A distance below 9.5 puts this corner of the value more than 0.5 inside the arc.
  EXPECT_LT(corner.DistanceTo({0, 0}), 9.5) << "the arc has a radius of 10";
  ASSERT_EQ(S_OK, ZolDfsDittoServices::Explode(ditto, 0, ZolTake(new ZolIUnknownList)));
  ZolDftModelToolbox::DeleteSpec(ditto);
  EXPECT_NEAR(0, corner.DistanceTo(getValue()), 1e-3);
}

TEST_F(DittoLooks, TextsAreReadInTurnedViewsAndWhenADittoThereIsExploded)
{
  const double start[] = {0, 10}, end[] = {20, 20}, mirrored[] = {-1, 0, 0, 1, 80, 60},
               place[] = {1, 0, 0, 1, 0, 0};
  const ZolIDrwAnnotation_var along = ZolIAnnBaseFactory_var(detail)->CreateText(0, 20, "Edge");
  along->CreateAssociativeOrientation(ZolTake(ZolI2DWFFactory_var(detail)->CreateLine(start, end)),
                                      ZolAssOnElement);
  const ZolIView_var content = ZolDrawingDriver::AddDetail(details, "Content");
  ZolIAnnBaseFactory_var(content)->CreateText(0, 20, "M8");
  constexpr double OnHead = 150;
  ZolIDrwAnnotation_var(ZolIAnnBaseFactory_var(content)->CreateText(0, 40, "Top"))->SetAngle(OnHead);
  ZolDrawingDriver::AddDitto(detail, content, mirrored);
  drawing->SetCurrentSheet(sheet);
  // Lists each text with its direction in whole degrees, taken from the first two points of its
  // record. Unlike GetLooks, this depends on the order of the records, so the explosion must also
  // keep the texts in sequence.
  const auto read = [] {
    std::string directions;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
      if (record.text.IsEmpty()) continue;
      const ZolMathVector2D way = record.GetPoints()[1] - record.GetPoints()[0];
      const long degrees = std::lround(std::atan2(way.GetY(), way.GetX()) * ZolRadianToDegree);
      directions += record.text.ToUtf8() + " " + std::to_string(degrees) + " ";
    }
    return directions;
  };
  // "Edge" follows a line that rises 10 over 20, which is 27 degrees. In the view at 90 that would
  // be 117, so the text is turned round to -63; at 180 it comes back to 27. "Top" is set at 150,
  // which mirrors to 30 and, read from the other end, is -150: a text put on its head stays so in
  // the unturned view.
  const std::pair<double, const char*> views[] = {{0, "Edge 27 M8 0 Top -150 "},
                                                  {90, "Edge -63 M8 90 Top 120 "},
                                                  {180, "Edge 27 M8 0 Top -150 "},
                                                  {270, "Edge -63 M8 90 Top 120 "}};
  for (const auto& [angle, directions] : views) {
    SCOPED_TRACE(angle);
    const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, angle * ZolDegreeToRadian);
    const ZolBaseUnknown_var ditto = ZolDrawingDriver::AddDitto(turned, detail, place);
    EXPECT_EQ(directions, read());
    ASSERT_EQ(S_OK, ZolDfsDittoServices::Explode(ditto, 0, ZolTake(new ZolIUnknownList)));
    ZolDftModelToolbox::DeleteSpec(ditto);
    EXPECT_EQ(directions, read());
    ZolDftModelToolbox::DeleteSpec(turned);
  }
}

TEST_F(DittoLooks, AnExplodedSectionKeepsItsThickEndsArrowsAndLetters)
{
  ZolDrawingDriver::AddCallout(detail, 0, {40, 0}, {80, 5});
  drawing->SetCurrentSheet(sheet);
  const double turned[] = {0, 1.5, -1.5, 0, 20, 10};
  const ZolBaseUnknown_var ditto = ZolDrawingDriver::AddDitto(view, detail, turned);
  const Looks before = GetLooks();
  // Records of kind Symbol are not among these 9, as GetLooks skips them.
  EXPECT_EQ(9u, before.size());
  ASSERT_EQ(S_OK, ZolDfsDittoServices::Explode(ditto, 0, ZolTake(new ZolIUnknownList)));
  ZolDftModelToolbox::DeleteSpec(ditto);
  EXPECT_EQ(before, GetLooks());
}

// Both dittos are placed while the detail is still empty, so what is added later can be seen only
// if the change passes through the outer detail to the ditto in the view.
TEST_F(DittoLooks, ADittoShowsWhatItsDetailHoldsNow)
{
  const ZolIView_var outer = ZolDrawingDriver::AddDetail(details, "Flange");
  drawing->SetCurrentSheet(sheet);
  const double right[] = {1, 0, 0, 1, 100, 0}, up[] = {1, 0, 0, 1, 0, 50};
  ZolDrawingDriver::AddDitto(outer, detail, right);
  const ZolBaseUnknown_var ditto = ZolDrawingDriver::AddDitto(view, outer, up);
  // The two shifts add up to (100, 50), so (4, 0) in the detail is (104, 50) in the view, which is
  // then converted to the sheet in place. The hit has to end at the outer ditto itself, not at an
  // element inside it.
  const auto isSeenAt = [&](ZolMathPoint2D inDetail) {
    inDetail = inDetail + ZolMathVector2D(100, 50);
    ZolDrwCoordConverter(view).ViewToSheet(inDetail);
    const auto paths = ZolViewerDriver::PickedPaths(inDetail);
    return !paths.empty() && paths.front()->GetLeafElement() == ditto;
  };
  // The point (4, 0) will lie on the circle of radius 4 around the origin, but nothing is there
  // yet.
  EXPECT_FALSE(isSeenAt({4, 0}));
  const ZolBaseUnknown_var circle = Circle(detail, 0, 0);
  EXPECT_TRUE(isSeenAt({4, 0}));
  ZolIAnnBaseFactory_var(detail)->CreateText(20, 0, "M8");
  EXPECT_TRUE(isSeenAt({21, -1}));
  ZolDftModelToolbox::DeleteSpec(circle);
  EXPECT_FALSE(isSeenAt({4, 0}));
}

TEST_F(DittoLooks, ATextOfTheDetailIsSeenOnce)
{
  ZolIAnnBaseFactory_var(detail)->CreateText(20, 0, "M8");
  drawing->SetCurrentSheet(sheet);
  const double up[] = {1, 0, 0, 1, 0, 50};
  const ZolBaseUnknown_var ditto = ZolDrawingDriver::AddDitto(view, detail, up);
  // If the text of the detail and the copy in the ditto were both drawn, deleting the copy would
  // remove one look, and the multiset would show it.
  const Looks before = GetLooks();
  {
    // The inner braces end the turn before the looks are read again and before Undo is called.
    const ZolEngine::Turn turn;
    ZolSysDynamicCast<ZolFeatureObject>(ditto)->GetChild(1)->Delete();  // the ditto's own copy
  }
  EXPECT_EQ(before, GetLooks());
  EXPECT_FALSE(ZolEngine::Undo()) << "it looks like that of the detail again, as before";
}
