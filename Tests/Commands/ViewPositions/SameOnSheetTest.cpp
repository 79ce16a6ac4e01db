// What the user does on a sheet looks the same there, however the view below his mouse lies on it.
#include <fstream>
#include <ranges>

#include "ViewTest.h"
#include "ZolDimensionObject.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAlias.h"
#include "ZolIAnnLegendTableItem.h"
#include "ZolIDftReframeAreaDefinition.h"
#include "ZolIDrwDimSystem.h"
#include "ZolISpecObject.h"
#include "ZolSketchGeometry.h"
#include "ZolTextCmdContexts.h"
#include "ZolVidCtlCheckBox.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"
#include "ZolWrittenElements.h"

namespace {

/** How far the points of one are from the lines of the other. */
double GetDistance(const ZolDrawRecord& from, const ZolDrawRecord& to)
{
  // Measures one way only: for each point of `from` the nearest spot on the outlines of `to`, and
  // of these distances the largest. Without points in `from` the result is 0, without contours in
  // `to` it stays at 1e9, so LookAlike has to ask in both directions.
  double farthest = 0;
  for (const auto& outline : from.contours)
    for (const ZolMathPoint2D& point : outline) {
      double nearest = 1e9;
      for (const auto& other : to.contours)
        for (std::size_t i = 0; i < other.size(); ++i) {
          const ZolMathPoint2D& start = other[i];
          // Leads to the next point, from the last point of a closed outline back to the first,
          // and at the end of an open one nowhere, so that even an outline of a single point
          // counts.
          const ZolMathVector2D way = (i + 1 < other.size() ? other[i + 1]
                                       : to.closed          ? other[0]
                                                            : start) -
                                      start;
          // The share of the way at which the point comes closest, held between 0 and 1 so that
          // nothing beyond the ends counts. Point (5, 3) and the way from (0, 0) to (10, 0) give
          // 50 / 100 = 0.5 and a distance of 3. A way without length would divide by zero.
          const double along = way.Norm2() ? std::clamp((point - start) * way / way.Norm2(), 0., 1.) : 0;
          nearest = std::min(nearest, point.DistanceTo(start + way * along));
        }
      farthest = std::max(farthest, nearest);
    }
  return farthest;
}

/** Curves may begin elsewhere and have other chords, texts are also read alike. */
bool LookAlike(const ZolDrawRecord& a, const ZolDrawRecord& b)
{
  constexpr double Exact = 1e-3, OfChords = 0.2;
  // A record with more than 8 points is taken for a curve, whose points may lie between those of
  // the other and so a little off its chords. Anything simpler has to match to a thousandth.
  const double tolerance = a.GetPoints().size() > 8 ? OfChords : Exact;
  if (a.text.GetLengthInChar() != b.text.GetLengthInChar()) return false;
  // A text turned upside down in its place fills the same outline, so its first point must agree
  // as well. Play drops records without contours, so there is a point to look at. Of the
  // characters just the number is compared.
  if (!a.text.IsEmpty() && a.GetPoints()[0].DistanceTo(b.GetPoints()[0]) > Exact) return false;
  // One direction would not do: a line from 0 to 10 lies wholly on one from 0 to 30, which gives
  // 0, while the other way round gives 20.
  return a.rgba == b.rgba && GetDistance(a, b) < tolerance && GetDistance(b, a) < tolerance;
}

std::string Describe(const ZolDrawRecord& record)
{
  std::string text = " " + record.text.ToUtf8();
  for (const ZolMathPoint2D& point : record.GetPoints() | std::views::take(5))
    text += " " + testing::PrintToString(point);
  return text + " ";
}

// Play gives a session a new view, runs it, keeps what is drawn and deletes the view; ExpectSame
// plays it upright first and then at other angles and scales. Sessions speak in points of the
// sheet: clicks use them as they are, geometry goes through InView, so both meet at the same place
// in any view.
class SameOnSheetTest : public ViewTest {
protected:
  typedef ZolMathPoint2D Point;

  SameOnSheetTest()
      : bolt(ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Parts", 1), "Bolt"))
  {
    // Snapping would move clicks and drags away from the points that the sessions name.
    SetOption("SnapToPaperGridSetting", 0);
    ViewTest::AddLine(bolt, {0, 0}, {20, 0});
    ZolIAnnBaseFactory_var(bolt)->CreateText(5, 12, "M8");
    // The detail lies on a sheet of its own, but the sessions click on `sheet`, so that one has to
    // be current when they run.
    drawing->SetCurrentSheet(sheet);
  }

  Point InView(Point onSheet) const
  {
    // The point is changed in place, here the copy that came by value. In a view at (10, 20) with
    // scale 2 and no angle, (30, 20) becomes (10, 0). As `view` is read here, a session may call
    // this only after Play has set it.
    ZolDrwCoordConverter(view).SheetToView(onSheet);
    return onSheet;
  }
  ZolBaseUnknown_var AddLine(const Point& from, const Point& to) const
  {
    // The line has the same length on the sheet at any scale, so at scale 2 it is half as long in
    // the view. That is why measured values differ from view to view.
    return ViewTest::AddLine(view, InView(from), InView(to));
  }

  // ---- sessions about a part in the shape of an L, from (0, 0) to (30, 0) and (0, 20)

  void GiveName()
  {
    ZolIAlias_var(view)->SetAlias("Front");
    // The command takes the view from the selection, no click follows.
    Select({view});
    ZolEngine::Start("ZolQel2DAddViewNameTextCmd");
  }
  void MirrorText()
  {
    const ZolIDrwText_var text = AddText(InView({40, 30}));
    AddLeader(text, InView({30, 0}));
    // The axis of the symmetry, picked at its middle by the click below. A point at x = 40 comes
    // to 2 * 70 - 40 = 100.
    AddLine({70, 0}, {70, 40});
    Select({text});
    int moves = 1;
    ZolEngine::Start("ZolQelSymmetryCmd", &moves);
    ZolViewerDriver::Click(Point(70, 20));
  }
  /** The line then turns by a few degrees to either side of the direction in which the reading direction changes. */
  void TurnLineOfText(double degrees)
  {
    const ZolBaseUnknown_var line = AddLine({60, 0}, {100, 0});
    const ZolIDrwText_var text = AddText(InView({60, 10}));
    text->CreateAssociativeOrientation(line, ZolAssOnElement);
    const ZolEngine::Turn turn;
    const double angle = degrees * ZolDegreeToRadian;
    // The line keeps its start and its length of 40 and turns on the sheet, whatever the angle of
    // the view. With 88 degrees it ends near (61.4, 40), with 92 near (58.6, 40), so on either
    // side of upright.
    const Point start = InView({60, 0}), end = InView({60 + 40 * std::cos(angle), 40 * std::sin(angle)});
    // The second argument is the way from the start to the end, not the end itself.
    ZolSysDynamicCast<ZolSketchCurve>(line)->SetLineData(start.Data(), (end - start).Data());
    ZolISpecObject_var(text)->Update();
  }

  void AddCircle(const Point& center, double radius) const
  {
    const Point at = InView(center);
    // The radius is converted too, as the distance between two converted points: 20 on the sheet
    // is 10 in a view of scale 2.
    ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(
        at.Data(), at.DistanceTo(InView(center + ZolMathVector2D(radius, 0)))));
  }
  /** The command with these clicks. */
  static void Run(const char* command, std::initializer_list<Point> clicks, void* argument = nullptr)
  {
    // A command that does not start is reported by its name, but the clicks still follow, since
    // EXPECT does not leave the function.
    EXPECT_TRUE(ZolEngine::Start(command, argument)) << command;
    for (const Point& click : clicks) ZolViewerDriver::Click(click);
  }
  /** The values are as long as in a view of any scale. */
  void Measure(const char* command, std::initializer_list<Point> clicks,
               ZolDrwDimMode mode = ZolDrwDimModeSingle) const
  {
    // The edge of 30 on the sheet is 15 long in a view of scale 2 and 300 long at 0.1, and a
    // longer value would change the drawing. So each dimension of the view gets the same text
    // afterwards, also one from an earlier call in the session.
    Run(command, clicks, &mode);
    const ZolEngine::Turn turn;
    for (ZolFeatureObject* const element : GetElements())
      if (ZolDimensionObject* const dimension = ZolDimensionObject::Find(element))
        dimension->Modify([](ZolDimensionRecord& record) { record.faces[0].description = "30"; });
  }
  /** Those of a system one by one. */
  std::vector<ZolFeatureObject*> GetElements() const
  {
    std::vector<ZolFeatureObject*> elements;
    // A std::function, so that it can call itself by name. A dimension system is replaced by its
    // members, at any depth, and is not listed itself. Children are counted from 1 and keep their
    // order, on which DragNewest relies when it takes the last one.
    const std::function<void(ZolFeatureObject*)> add = [&](ZolFeatureObject* holder) {
      for (int i = 1; i <= holder->GetChildCount(); ++i)
        if (ZolIDrwDimSystem_var(holder->GetChild(i)))
          add(holder->GetChild(i));
        else
          elements.push_back(holder->GetChild(i));
    };
    add(ZolSysDynamicCast<ZolFeatureObject>(view));
    return elements;
  }
  static void PressOK()
  {
    // Panels come first, with either spelling of the button, then dialogs; the first that fits is
    // pressed and the rest are left alone. Some of these widgets hold the real button inside,
    // which then gets the click. If nothing fits, nothing happens.
    for (ZolVidFraWindow* const window : ZolVidDriver::GetVisibleWindows())
      for (const char* const name : {"OKButton", "OkButton"})
        if (ZolVidWidget* const button = ZolVidDriver::Find(window, name)) {
          ZolVidWidget* const inner = ZolVidDriver::Find(button, "Button");
          ZolVidDriver::Click(inner ? inner : button);
          return;
        }
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (auto* const dialog = dynamic_cast<ZolDlgDialog*>(window); dialog && ZolDlgDriver::PressOK(dialog))
        return;
  }
  /** All that is written, about a line on its right. */
  void Mirror() const
  {
    // A symbol may still have its panel open, which has to be finished before the axis is drawn
    // and the selection is made.
    PressOK();
    AddLine({70, 0}, {70, 40});
    std::vector<ZolBaseUnknown_var> written;
    for (ZolFeatureObject* const element : GetElements())
      if (ZolIsWritten(element)) written.push_back(element);
    Select(written);
    Run("ZolQelSymmetryCmd", {{70, 20}});
  }
  /** On a line, in two pieces that lie as this button of the panel says; then this arrow turns them over. */
  void MakeLegend(const char* distribution, const char* arrow)
  {
    for (const char* const legend : {"Bolt", "Screw"}) {
      ZolBaseUnknown_var label;
      ZolIAnnBaseFactory_var(view)->Create2DSymbol(bolt, InView({40, 60}), label);
      ZolIAnnLegendTableItem_var(label)->SetLegend(legend);
    }
    Select({});
    ZolEngine::Start("ZolQelLegendTableCreationCmd");
    // The window is looked up at each call, because the one with the options is reached only after
    // the click on SplitOptions.
    const auto find = [](const char* window, const char* name) {
      return ZolVidDriver::Find(ZolVidDriver::FindWindow(window), name);
    };
    // A click toggles the box, so it is made only if the box is not yet checked, whatever state
    // the panel opens with.
    if (!static_cast<ZolVidCtlCheckBox*>(find("LegendTablePanel", "Split"))->GetCheckState())
      ZolVidDriver::Click(find("LegendTablePanel", "Split"));
    ZolVidDriver::Click(find("LegendTablePanel", "SplitOptions"));
    constexpr const char* Options = "ZolQelTableSplitForLegendTable";
    // This limit is what breaks the table in two.
    ZolVidDriver::EnterValue(find(Options, "spinMaxRows"), 2);
    ZolVidDriver::Click(find(Options, distribution));
    ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow(Options), 2);
    ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("LegendTablePanel"), 2);
    ZolViewerDriver::Click(Point(20, 0));
    // The handle is sought after the click that places the table on the lower edge of the L. If it
    // cannot be reached, value() throws instead of clicking somewhere else.
    ZolViewerDriver::Click(ZolViewerDriver::ReachHandle(arrow).value());
  }
  static void InsertPicture()
  {
    // The process number keeps test programs that run side by side from writing or removing each
    // other's file.
    const std::string plan = testing::TempDir() + "plan" + std::to_string(getpid()) + ".svg";
    // The stream is a temporary, so the file is written and closed at the end of this line, before
    // the command reads it.
    std::ofstream(plan) << "<svg width='50mm' height='20mm'/>";
    ZolEngine::Start("ZolQelInsertPictureCmd");
    EXPECT_TRUE(ZolDlgDriver::ChooseFile(ZolDlgDriver::Windows().back(), plan.c_str()));
    ZolViewerDriver::Click(Point(40, 30));
    std::remove(plan.c_str());
  }

  /** The newest element, by a point of it. */
  void DragNewest(const Point& from, const ZolMathVector2D& by)
  {
    // If the session has made nothing, this is the last line of the geometry, as Play always draws
    // two lines first.
    Select({GetElements().back()});
    Drag(from, by);
  }

  /** What it leaves on the sheet. */
  std::vector<ZolDrawRecord> Play(const std::function<void()>& session, double degrees, double scale)
  {
    // Each run starts with a view of its own at the same place, so nothing of an earlier angle or
    // scale is left in it.
    view = ZolDrawingDriver::AddView(sheet, 1, {10, 20}, degrees * ZolDegreeToRadian, scale);
    AddLine({0, 0}, {30, 0});
    AddLine({0, 0}, {0, 20});
    session();
    // Some commands still have a panel open.
    std::vector<ZolDrawRecord> records = ZolViewerDriver::Records();
    // Keeps what is visible and has an outline, if it belongs to an element of the drawing or is a
    // handle. Other graphics, which have neither, are not compared.
    std::erase_if(records, [](const ZolDrawRecord& record) {
      return !record.visible || record.contours.empty() ||
             (record.handle.IsEmpty() && !dynamic_cast<ZolFeatureObject*>(record.object));
    });
    // Without this check a session that fails in every view would pass, because the bare L looks
    // the same each time.
    EXPECT_TRUE(std::ranges::any_of(records, [](const ZolDrawRecord& record) {
      return !dynamic_cast<ZolSketchCurve*>(record.object);
    })) << "it has made nothing";
    while (ZolEngine::GetActiveCommand()) ZolEngine::Escape();
    Select({});
    // The records are returned after their view is gone, so callers read what was drawn and do not
    // follow `object`.
    Delete(view);
    return records;
  }

  const ZolIView_var bolt;  // a detail

  // A session is called once upright and once for each placement, so it has to create whatever it
  // needs beyond the L and put back the options it changes.
  typedef std::vector<std::pair<std::string, std::function<void()>>> Sessions;
  typedef std::vector<std::pair<double, double>> Placements;  // angle in degrees and scale
  /** As in an upright view. */
  void ExpectSame(const Sessions& sessions, const Placements& placements)
  {
    for (const auto& [name, session] : sessions) {
      const auto expected = Play(session, 0, 1);
      for (const auto& [degrees, scale] : placements) {
        SCOPED_TRACE(name + " at " + std::to_string(degrees) + " degrees, " + std::to_string(scale));
        const auto shown = Play(session, degrees, scale);
        // Records are compared in pairs by their order, so both runs must draw the same number. If
        // not, ASSERT leaves ExpectSame at once, which skips the remaining sessions and keeps the
        // index within both lists.
        ASSERT_EQ(expected.size(), shown.size());
        for (std::size_t i = 0; i < shown.size(); ++i)
          EXPECT_TRUE(LookAlike(expected[i], shown[i]))
              << Describe(expected[i]) << "became" << Describe(shown[i]);
      }
    }
  }
};

TEST_F(SameOnSheetTest, AViewOfAnyAngleAndScaleLooksLikeAnUprightOne)
{
  // Handed over by address, so it has to live as long as the sessions that refer to it.
  int withLeader = CreateTextWithLeader;
  const Sessions sessions = {
      {"name of a view", [&] { GiveName(); }},
      {"mirrored text", [&] { MirrorText(); }},
      {"text along a line that rises", [&] { TurnLineOfText(2); }},
      {"text along a line that falls", [&] { TurnLineOfText(-2); }},
      {"text along an upright line", [&] { TurnLineOfText(88); }},
      {"text along a line that leans back", [&] { TurnLineOfText(92); }},
      {"text with leader",
       [&] {
         Run("Zol2DBaseTextCmd", {{20, 0}, {40, 20}}, &withLeader);
       }},
      {"text without a character",
       [&] {
         Run("Zol2DBaseTextCmd", {{40, 30}});
       }},
      {"another leader",
       [&] {
         Select({AddText(InView({40, 30}))});
         Run("ZolQel2DAddLeaderCmd", {{20, 0}});
       }},
      {"arrow",
       [&] {
         Run("Zol2DBaseArrowCmd", {{10, 0}, {40, 40}});
       }},
      {"table",
       [&] {
         Run("ZolQelTableCreationCmd", {{50, 100}});
         ZolViewerDriver::MoveTo(Point(60, 90));
         ZolViewerDriver::Click(Point(105, 80));
       }},
      {"table on a line",
       [&] {
         Run("ZolQelTableCreationCmd", {{20, 0}, {60, -20}});
       }},
      {"legend in pieces above each other", [&] { MakeLegend("buttonVertical", "HorHandle"); }},
      {"legend in pieces side by side", [&] { MakeLegend("buttonHorizontal", "VerHandle"); }},
      {"axis line",
       [&] {
         AddLine({0, 40}, {30, 40});
         // The picked lines lie at y = 0 and y = 40, which puts the axis at y = 20.
         Run("Zol2DBaseAxisLineCmd", {{20, 0}, {20, 40}});
       }},
      {"dragged text",
       [&] {
         AddLeader(AddText(InView({40, 30})), InView({30, 0}));
         DragNewest({42, 28}, {10, 15});
       }},
      {"dragged dimension",
       [&] {
         Measure("ZolDrwLengthDistanceDimCmd", {{10, 0}, {15, -15}});
         // Takes hold of the dimension line at y = -15, away from the value, and brings it to y =
         // -23.
         DragNewest({5, -15}, {0, -8});
       }},
      {"dragged value",
       [&] {
         Measure("ZolDrwLengthDistanceDimCmd", {{10, 0}, {15, -15}});
         // Starts 3 above the dimension line at x = 15, the middle between 0 and 30, where the
         // value stands.
         DragNewest({15, -12}, {20, -8});
       }},
      {"roughness of a disc",
       [&] {
         AddCircle({60, 60}, 20);
         Run("Zol2DBaseRoughCmd", {{80, 60}});
       }},
      {"section",
       [&] {
         ZolDrawingDriver::AddCallout(view, 0, InView({0, 10}), InView({60, 10}));
       }},
      {"detail",
       [&] {
         ZolDrawingDriver::AddCallout(view, 2, InView({30, 10}), InView({40, 10}));
       }},
      {"label",
       [&] {
         ZolBaseUnknown_var label;
         ZolIAnnBaseFactory_var(view)->Create2DSymbol(bolt, InView({40, 30}), label);
         AddLeader(label, InView({30, 0}));
       }},
      {"label that is dragged nearly beside the end of its leader",
       [&] {
         SetOption("SnapOnDirectionSetting", 1);
         ZolBaseUnknown_var label;
         ZolIAnnBaseFactory_var(view)->Create2DSymbol(bolt, InView({40, 30}), label);
         AddLeader(label, InView({30, 0}));
         // The mouse goes from (45, 26.5) to (37, 0.5). Moved alike, the label would come from
         // (40, 30) to (32, 4), close to the end of its leader at (30, 0), where snapping can act.
         DragNewest({45, 26.5}, {-8, -26});
         // Later sessions and placements expect to drag without this snapping.
         SetOption("SnapOnDirectionSetting", 0);
       }},
      {"lined up dimensions",
       [&] {
         Measure("ZolDrwLengthDistanceDimCmd", {{10, 0}, {15, -15}});
         // The same edge again, 22 further down, so that there are two dimensions to bring into
         // line.
         Measure("ZolDrwLengthDistanceDimCmd", {{10, 0}, {15, -37}});
         std::vector<ZolBaseUnknown_var> all;
         for (ZolFeatureObject* const element : GetElements())
           if (ZolDimensionObject::Find(element)) all.push_back(element);
         Select(all);
         Run("ZolQelLineUpCmd", {{60, -20}});
         PressOK();
       }},
      {"length",
       [&] {
         Measure("ZolDrwLengthDistanceDimCmd", {{10, 0}, {15, -15}});
       }},
      {"slanted length",
       [&] {
         // The way (24, 32) is 40 long, and the first click below hits its middle at (52, 16).
         AddLine({40, 0}, {64, 32});
         Measure("ZolDrwLengthDistanceDimCmd", {{52, 16}, {70, 10}});
       }},
      {"angle",
       [&] {
         AddLine({0, 0}, {40, 40});
         Measure("ZolDrwAngleDimCmd", {{25, 0}, {30, 30}, {40, 15}});
       }},
      {"diameter",
       [&] {
         AddCircle({60, 60}, 20);
         Measure("ZolDrwDiameterDimCmd", {{80, 60}, {100, 90}});
       }},
      {"radius",
       [&] {
         AddCircle({60, 60}, 20);
         Measure("ZolDrwRadiusDimCmd", {{80, 60}, {100, 90}});
       }},
      {"chamfer",
       [&] {
         AddLine({0, 60}, {80, 60});
         AddLine({80, 60}, {100, 40});
         AddLine({100, 40}, {100, 0});
         // First the middle of the slanted edge, then the edge it was cut from, then the place of
         // the value.
         Measure("ZolDrwChamferDimCmd", {{90, 50}, {40, 60}, {110, 70}});
       }},
      {"thread",
       [&] {
         AddLine({0, 40}, {30, 40});
         AddLine({0, 60}, {30, 60});
         Measure("ZolDrwDimThreadCmd", {{20, 40}, {20, 60}, {50, 50}});
       }},
  };
  // Askew, upright and upside down, enlarged and reduced, and once both turned and enlarged. Each
  // session thus runs seven times, the expected one included.
  const Placements anyway = {{30, 1}, {90, 1}, {180, 1}, {-60, 2}, {0, 2}, {0, 0.1}};
  ExpectSame(sessions, anyway);

  const struct {
    const char* command;
    // An initializer_list does not own its points. They live as long as `symbols`, because the
    // braces stand in its own initialization.
    std::initializer_list<Point> clicks;
  } symbols[] = {{"ZolHostBalloonCmd", {{10, 0}, {20, 40}}},
                 {"Zol2DBaseDatumFeatureCmd", {{10, 0}, {10, 20}}},
                 {"Zol2DBaseDatumTargetCmd", {{10, 0}, {30, 40}}},
                 {"Zol2DBaseGDTCmd", {{20, 0}, {31, 29}}},
                 {"Zol2DBaseGDTCmd", {{0, 10}, {-31, 29}}},
                 {"Zol2DBaseRoughCmd", {{20, 0}}},
                 {"Zol2DBaseRoughCmd", {{0, 10}}},
                 {"Zol2DBaseRoughCmd", {{25, 25}}},
                 {"Zol2DBaseWeldingCmd", {{20, 0}, {40, 30}}},
                 {"Zol2DBaseWeldingCmd", {{25, 25}, {40, 5}}}};
  for (const auto& [command, clicks] : symbols)
    ExpectSame({{command,
                 [&] {
                   // Gives the clicks at (25, 25) a slanted line to hit, beside the level edge at
                   // (20, 0) and the upright one at (0, 10).
                   AddLine({21, 21}, {41, 41});
                   Run(command, clicks);
                 }},
                {command + std::string(" mirrored"),
                 [&] {
                   AddLine({21, 21}, {41, 41});
                   Run(command, clicks);
                   Mirror();
                 }}},
               anyway);
}

/** Along its axes. */
TEST_F(SameOnSheetTest, AViewThatIsTurnedByARightAngleIsMeasuredLikeAnUprightOne)
{
  // Together with the upright edge of the L there are three parallel lines at x = 0, 30 and 60,
  // each picked at y = 15. The last click places the dimensions below them.
  const auto measureThree = [this](ZolDrwDimMode mode) {
    AddLine({30, 0}, {30, 30});
    AddLine({60, 0}, {60, 30});
    Measure("ZolDrwQuickDimCmd", {{0, 15}, {30, 15}, {60, 15}, {30, -15}}, mode);
  };
  // Just right angles, because a distance along an axis of the view is level or upright on the
  // sheet only then.
  ExpectSame({{"distance",
               [&] {
                 AddLine({0, 40}, {30, 40});
                 Measure("ZolDrwLengthDistanceDimCmd", {{20, 0}, {20, 40}, {50, 20}});
               }},
              {"chain", [&] { measureThree(ZolDrwDimModeChained); }},
              {"cumulated dimensions", [&] { measureThree(ZolDrwDimModeCumulated); }}},
             {{90, 1}, {180, 2}, {-90, 0.1}});
}

/** In a view that lies askew, where each way brings rounding errors. */
TEST_F(SameOnSheetTest, AHandleThatComesBackToItsPlaceChangesNothing)
{
  const std::pair<const char*, std::function<void()>> cases[] = {
      {"table",
       [&] {
         Run("ZolQelTableCreationCmd", {{50, 100}, {105, 80}});
       }},
      {"length",
       [&] {
         Measure("ZolDrwLengthDistanceDimCmd", {{10, 0}, {15, -15}});
       }},
      {"diameter",
       [&] {
         AddCircle({60, 60}, 20);
         Measure("ZolDrwDiameterDimCmd", {{80, 60}, {100, 90}});
       }},
      {"axis line",
       [&] {
         AddLine({0, 40}, {30, 40});
         Run("Zol2DBaseAxisLineCmd", {{20, 0}, {20, 40}});
       }},
      {"center line",
       [&] {
         AddCircle({60, 60}, 20);
         Run("Zol2DBaseCenterLineCmd", {{80, 60}});
       }},
      {"picture", [&] { InsertPicture(); }},
      {"tolerance",
       [&] {
         Run("Zol2DBaseGDTCmd", {{20, 0}, {31, 29}});
         PressOK();
       }},
  };
  for (const auto& [element, create] : cases) {
    // About 40 degrees and scale 3, so that converting between sheet and view rarely gives round
    // numbers.
    view = ZolDrawingDriver::AddView(sheet, 1, {10, 20}, 0.7, 3);
    AddLine({0, 0}, {30, 0});
    create();
    // The elements are fetched anew for each step, so no list from before a drag is used after it.
    for (std::size_t i = 0; i < GetElements().size(); ++i) {
      Select({GetElements()[i]});
      for (const auto& [name, place] : GetHandlePlaces()) {
        const auto at = ZolViewerDriver::ReachHandle(name.c_str());
        // One opens a window, the other chooses where a leader starts.
        if (!at || name.ends_with("Editor") || name.starts_with("LdrAnchor")) continue;
        // What is found after the release can then only come from this drag.
        ZolEngine::ClearUndo();
        ZolViewerDriver::MoveTo(*at);
        ZolViewerDriver::Press();
        // The mouse wanders off to both sides and ends exactly where it was pressed.
        for (const ZolMathVector2D& by : {ZolMathVector2D(2, 1), {7, -4}, {3, -1}, {0, 0}})
          ZolViewerDriver::MoveTo(*at + by);
        ZolViewerDriver::Release();
        EXPECT_EQ("", GetUndoTitles()) << element << " by " << name;
      }
    }
    Select({});
    Delete(view);
  }
}

/** It is as large as in its view. */
TEST_F(SameOnSheetTest, APictureIsUprightInATurnedView)
{
  // Scale stays at 1, since a picture that is as large as in its view would differ on the sheet at
  // another scale.
  ExpectSame({{"picture", [&] { InsertPicture(); }}}, {{30, 1}, {180, 1}});
}

TEST_F(SameOnSheetTest, ATextAlongALineTurnsWithItsView)
{
  const auto records = Play(
      [this] {
        TurnLineOfText(0);
        const ZolEngine::Turn turn;
        // The view is turned after the text was bound to its line, so the text has to follow a
        // change and is not just created at this angle.
        ZolSysDynamicCast<ZolViewObject>(view)->SetAngle(120 * ZolDegreeToRadian);
      },
      0, 1);
  const auto text = std::ranges::find(records, ZolUnicodeString("Hello"), &ZolDrawRecord::text);
  ASSERT_NE(records.end(), text);
  const ZolMathVector2D along = text->GetPoints()[1] - text->GetPoints()[0];
  // The line now rises at 120 degrees, where a text would stand on its head, so it reads the other
  // way: 120 - 180 = -60.
  EXPECT_NEAR(-60, std::atan2(along.GetY(), along.GetX()) * ZolRadianToDegree, 1e-3) << "it can be read";
}

TEST_F(SameOnSheetTest, TheNameOfAViewStandsBelowItsDisplayArea)
{
  const auto getName = [this](bool isCut) {
    for (const ZolDrawRecord& record : Play(
             [&] {
               AddLine({0, 0}, {0, -40});
               // The geometry reaches down to y = -40, but the area starts at y = -5. The name
               // should therefore move up by 35, as the last check expects.
               if (isCut) ZolIDftReframeAreaDefinition_var(view)->SetArea(InView({-5, -5}), 50, 30);
               GiveName();
             },
             0, 1))
      if (record.text == "Front") return record;
    // An empty record stands for a name that was not drawn; the check for contours below catches
    // it before a point is read.
    return ZolDrawRecord{};
  };
  const ZolDrawRecord whole = getName(false), cut = getName(true);
  ASSERT_FALSE(whole.contours.empty() || cut.contours.empty());
  EXPECT_TRUE(cut.clips.empty()) << "it is cut off";
  EXPECT_LT((cut.GetPoints()[0] - whole.GetPoints()[0] - ZolMathVector2D(0, 35)).Norm(), 1e-3);
}

}  // namespace
