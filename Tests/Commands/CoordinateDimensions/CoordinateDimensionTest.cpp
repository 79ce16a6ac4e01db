/*
 * Drives the coordinate dimension command through clicks, menus, selections and undo, and compares
 * the texts and places of the dimensions it leaves in the views. Tests build geometry in view
 * coordinates, start the command and click in sheet coordinates, so the place of the view has to
 * be added to each click. Read then turns the dimensions of a view into one string that shows both
 * content and position. Loops that try several cases end the pending command with Escape or take
 * the result back with Undo, so that the next case finds no old dimension.
 */
#include <cstdio>
#include <tuple>

#include "DrawingTest.h"
#include "IDMPoint2D.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolI2DAssocSelection.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDftCoordDimension.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIPathObject.h"
#include "ZolPartElement.h"
#include "ZolPlaneCurve.h"
#include "ZolQelCoordCmdAdapter.h"
#include "ZolQelPathElementAgent.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"
#include "ZolViewerDriver.h"

/** The views lie at (100, 50) and (300, 50). */
class CoordinateDimension : public DrawingTest {
protected:
  // The coordinates are those of the view: a point at (10, 20) in the view at (100, 50) is clicked
  // at (110, 70) on the sheet.
  static ZolBaseUnknown_var AddPoint(const ZolIView_var& view, double x, double y)
  {
    const double place[] = {x, y};
    return ZolTake(ZolI2DWFFactory_var(view)->CreatePoint(place));
  }
  static void Start() { ZolEngine::Start("ZolDrwCoordDimCmd"); }
  // This adds to the selection and never empties it, so a test that needs a fresh one calls
  // EmptySO first.
  void Select(const ZolBaseUnknown_var& element) const
  {
    ZolQeuEditorToolbox::PutElemInEditorSO(ZolFrmEditor::GetCurrentEditor(), GetPath(element),
                                           ZolQeuEditorToolbox::SelectedSet, ZolQeuEditorToolbox::Add);
  }

  /** Texts and places of all coordinate dimensions of a view. */
  static std::string Read(const ZolIView_var& view)
  {
    ZolListValZolBaseUnknown_var all;
    ZolIAnnAnnotationSet_var(view)->GetAnnotations(all);
    std::string text;
    for (const ZolBaseUnknown_var& annotation : all) {
      // The view can hold other annotations, such as texts; they give a null pointer here and are
      // skipped.
      if (!ZolIDftCoordDimension_var(annotation)) continue;
      double x = 0, y = 0;
      ZolIDrwAnnotation_var(annotation)->GetPosition(x, y);
      char place[80];
      // Places are rounded to hundredths, so tiny errors of calculation do not break a comparison.
      // Adding 0 turns a negative zero into a plain one: -0.001 would otherwise be printed as -0.
      std::snprintf(place, sizeof place, "[%s at %g,%g]",
                    ZolIDrwText_var(annotation)->GetString().ToUtf8().c_str(), std::round(x * 100) / 100 + 0,
                    std::round(y * 100) / 100 + 0);
      text += place;
    }
    return text;
  }
  static int CountSelected() { return ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(); }
};

TEST_F(CoordinateDimension, OfOneElementFollowsTheMouseUntilAClick)
{
  AddPoint(view, 10, 20);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 70));
  // Until the mouse moves, the dimension stands 5 to the right of the point and 5 above it: 10 + 5
  // and 20 + 5.
  EXPECT_EQ("[10, 20 at 15,25]", Read(view));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(143, 107));
  // From here the place is that of the mouse in the view: 143 - 100 and 107 - 50.
  EXPECT_EQ("[10, 20 at 43,57]", Read(view));
  ZolViewerDriver::SetModifiers(4);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(170, 120));
  EXPECT_EQ("[10, 20 at 43,57]", Read(view)) << "Control holds it";
  ZolViewerDriver::SetModifiers(0);
  ZolViewerDriver::Click(ZolMathPoint2D(151, 99));
  EXPECT_EQ("[10, 20 at 51,49]", Read(view));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(1, CountSelected());
  // The pick and the later placing make one undo step, so a single Undo removes the dimension
  // altogether.
  EXPECT_EQ("[Coordinate Dimension]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", Read(view));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[10, 20 at 51,49]", Read(view));
}

TEST_F(CoordinateDimension, LeavesTheSelectionToTheUserWhoGoesOnInAnotherDrawing)
{
  AddPoint(view, 10, 20);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 70));
  // The old editor has to be remembered before the new drawing is made, because CountSelected asks
  // whichever editor is current.
  ZolFrmEditor* const own = ZolFrmEditor::GetCurrentEditor();
  ViewTest::Select({ZolDrawingDriver::NewDrawing()->GetCurrentSheet()});
  // This start interrupts the first command while its dimension still follows the mouse.
  // Afterwards each editor must have exactly one selected element.
  Start();
  EXPECT_EQ(1, own->GetCSO()->GetSize());
  EXPECT_EQ(1, CountSelected());
  ZolEngine::Escape();
}

TEST_F(CoordinateDimension, OfACircleAlsoWhereLeadersAndCenterLinesCrossIt)
{
  const double center[] = {20, 20};
  const ZolBaseUnknown_var circle = ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 10));
  ZolTake(ZolIDrwDressUpFactory_var(view)->CreateCenterLine(circle, nullptr));
  // The second pass clicks the same spot, where the leader of the first dimension now ends as
  // well. Placed dimensions survive Escape, so the undo titles grow from one to two.
  for (const char* const steps : {"[Coordinate Dimension]", "[Coordinate Dimension][Coordinate Dimension]"}) {
    Start();
    // In the view this is (20, 30), the top of the circle around (20, 20) with radius 10, where
    // the center line crosses it too.
    ZolViewerDriver::Click(ZolMathPoint2D(120, 80));
    ZolViewerDriver::Click(ZolMathPoint2D(150, 110));
    EXPECT_EQ(steps, GetUndoTitles());
    ZolEngine::Escape();
  }
}

TEST_F(CoordinateDimension, ShowsAtOnceToWhatItsLeaderIsDragged)
{
  AddPoint(view, 10, 20);
  AddPoint(view, 60, 20);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 70));
  ZolViewerDriver::Click(ZolMathPoint2D(130, 100));
  EXPECT_EQ("[10, 20 at 30,50]", Read(view));
  // The leader is seized at its end on the first point. The text was placed at (30, 50) before and
  // must stay there during the drag.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(110, 70));
  ZolViewerDriver::Press();
  // The drag goes in steps and stops on the second point: 160 - 100 is 60, its x in the view. The
  // coordinates shown must then be those of that point.
  for (const double x : {120, 140, 159, 160}) ZolViewerDriver::MoveTo(ZolMathPoint2D(x, 70));
  ZolViewerDriver::Release();
  EXPECT_EQ("[60, 20 at 30,50]", Read(view));
}

TEST_F(CoordinateDimension, ShowsWhereTheElementIsOrWasPicked)
{
  const ZolBaseUnknown_var points[] = {AddPoint(view, 10, 20), AddPoint(view, 30, 40), AddPoint(view, -5, 2)};
  AddPoint(other, 7, 30);
  // On this line y is x + 60, so a click at (130, 140) hits it at (30, 90), and that spot is
  // shown. When the line is selected beforehand there is no click, and its start (0, 60) is shown
  // instead.
  const ZolBaseUnknown_var slanted = AddLine(view, {0, 60}, {40, 100});
  const double center[] = {70, 10};
  const ZolBaseUnknown_var circle = ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 10));
  const struct {
    const char* what;
    std::function<void()> choose;
    std::string created;
    // True where one dimension is created and then waits to be placed; false where several points
    // get theirs at once and the command ends by itself.
    bool follows;
  } cases[] = {{"in another view", [] { Start(), ZolViewerDriver::Click(ZolMathPoint2D(307, 80)); },
                "[7, 30 at 12,35]", true},
               {"a line where it was clicked",
                [] { Start(), ZolViewerDriver::Click(ZolMathPoint2D(130, 140)); }, "[30, 90 at 35,95]", true},
               {"a selected line", [&] { Select(slanted), Start(); }, "[0, 60 at 5,65]", true},
               {"a selected circle",
                [&] {
                  // A selected circle shows the point at its radius to the right of the center: 70
                  // + 10 and 10.
                  Select(circle);
                  Start();
                },
                "[80, 10 at 85,15]", true},
               {"selected points",
                [&] {
                  for (const auto& point : points) Select(point);
                  Start();
                },
                "[10, 20 at 15,25][30, 40 at 35,45][-5, 2 at 0,7]", false},
               {"points among others",
                [&] {
                  // Points take precedence in a mixed selection: the line between them gets no
                  // dimension.
                  for (const auto& element : {points[0], slanted, points[1]}) Select(element);
                  Start();
                },
                "[10, 20 at 15,25][30, 40 at 35,45]", false}};
  for (const auto& [what, choose, created, follows] : cases) {
    SCOPED_TRACE(what);
    // Without this, elements and dimensions selected by an earlier case would be part of the next
    // one.
    ZolQeuEditorToolbox::EmptySO(ZolFrmEditor::GetCurrentEditor());
    choose();
    EXPECT_EQ(created, Read(view) + Read(other));
    // An empty state means that no command is running any more.
    EXPECT_EQ(follows ? "positionState" : "", GetState());
    if (follows) {
      // An unplaced dimension vanishes with Escape, while finished ones need an Undo.
      ZolEngine::Escape();
    } else {
      // Each dimension in the text begins with a bracket. Of the points among others, three
      // elements were selected but two dimensions result, so the count of 2 shows that the new
      // dimensions have replaced the old selection.
      EXPECT_EQ(std::ranges::count(created, '['), CountSelected());
      EXPECT_TRUE(ZolEngine::Undo());
    }
    EXPECT_EQ("", Read(view) + Read(other));
  }
}

TEST_F(CoordinateDimension, InTheViewOrInSpaceAsTheUserChooses)
{
  ZolDrawingDriver::AddGeneratedItem(view, nullptr, {10, 20});
  // Runs the command once with a choice made before the pick, and returns what it showed. Escape
  // drops the dimension before it is placed, so each call reads a single one, while the choice
  // itself lives on for the next call.
  const auto create = [&](const std::function<void()>& choose) {
    Start();
    choose();
    ZolViewerDriver::Click(ZolMathPoint2D(110, 70));
    const std::string created = Read(view);
    ZolEngine::Escape();
    return created;
  };
  const auto chooseInMenu = [](const char* item, const char* shown) {
    ZolDlgContextualMenu* const menu = ZolViewerDriver::RightClick(ZolMathPoint2D(200, 200));
    // The exclamation mark follows the item that is in force when the menu opens, so this also
    // checks the choice remembered from the run before.
    EXPECT_EQ(shown, ReadMenu(menu));
    EXPECT_TRUE(ZolDlgDriver::Press(menu->GetChildFromName(item)));
  };
  const std::string inView = "[10, 20 at 15,25]", inSpace = "[10, 20, 0 at 15,25]";
  EXPECT_EQ(inSpace, create([] {}));
  EXPECT_EQ(inView, create([] { EXPECT_TRUE(ZolEngine::PressPalette("_iType2D")); }));
  EXPECT_EQ(inView, create([] {})) << "remembered";
  EXPECT_EQ(inSpace, create([&] { chooseInMenu("3DCoordinates", "2DCoordinates! 3DCoordinates"); }));
  EXPECT_EQ(inView, create([&] { chooseInMenu("2DCoordinates", "2DCoordinates 3DCoordinates!"); }));
  // The run before chose the view, yet with 7 in the setting the coordinates are those in space,
  // and a check message is logged.
  SetOption("CoordDimType2D3D", 7);
  EXPECT_EQ(inSpace, create([] {}));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(CoordinateDimension, OfPointsInSeveralViewsAtOnce)
{
  const ZolBaseUnknown_var here = AddPoint(view, 10, 20), there = AddPoint(other, 30, 40);
  Select(here);
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(
      ZolTake(MakePath({drawing, sheet, other, there}).Clone()));
  Start();
  // Each dimension lands in the view of its own point and at the usual distance of 5. With several
  // points there is no placing step, so the command is already over.
  EXPECT_EQ("[10, 20 at 15,25]", Read(view));
  EXPECT_EQ("[30, 40 at 35,45]", Read(other));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

TEST_F(CoordinateDimension, OfWhatIsProjected)
{
  // Clicks on the projected edge and hole show the clicked spot with a third coordinate. (120,
  // 110) is (20, 60) in the view, halfway along the edge; (170, 120) is (70, 70), the top of the
  // hole around (70, 60).
  const ZolPlaneLine edge({0, 60}, {40, 60});
  const ZolPlaneEllipse hole({70, 60}, {10, 0}, 1, 0, 2 * ZolPI);
  ZolDrawingDriver::AddGeneratedItem(view, &edge, {});
  ZolDrawingDriver::AddGeneratedItem(view, &hole, {});
  for (const auto& [at, created] : {std::pair(ZolMathPoint2D(120, 110), "[20, 60, 0 at 25,65]"),
                                    {ZolMathPoint2D(170, 120), "[70, 70, 0 at 75,75]"}}) {
    Start();
    ZolViewerDriver::Click(at);
    EXPECT_EQ(created, Read(view));
    ZolEngine::Escape();
  }
}

TEST_F(CoordinateDimension, OfAMeasurablePointWhoseGeometryIsStillToBeLoaded)
{
  const auto part = ZolTake(new ZolPartElement("ZolPart", {"ZolIPrtPart", "PLMIRepresentationLoadMode"}));
  const auto point = ZolTake(new ZolPartElement("Point", {"ZolIMeasurablePoint"}, {10, 20, 0}));
  part->AddChild(point);
  ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(part);
  // The same point gives a dimension while its part is in load mode 1 and none in mode 2. The
  // selected path runs through the part, on which the mode is set.
  for (const auto& [loaded, created] : {std::pair(1, "[10, 20 at 15,25]"), {2, ""}}) {
    part->ChangeLoadMode(loaded);
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(
        ZolTake(MakePath({drawing, sheet, view, part, point}).Clone()));
    Start();
    EXPECT_EQ(created, Read(view));
    ZolEngine::Escape();
  }
}

/** Something in space that is drawn as several objects. */
class TestPathObject : public ZolFeatureObject {
  ZOL_CLASS(TestPathObject);

public:
  explicit TestPathObject(const ZolListValZolBaseUnknown_var& objects)
      : ZolFeatureObject("TestPathObject"), _objects(objects)
  {}
  HRESULT GetObjects(ZolListValZolBaseUnknown_var& objects) { return objects = _objects, S_OK; }

private:
  const ZolListValZolBaseUnknown_var _objects;
};
ZOL_REGISTER(TestPathObject, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIPathObject, TestPathObject);
ZOL_TIE(ZolI2DAssocSelection, TestPathObject);

TEST_F(CoordinateDimension, OfWhatIsBuiltOnACenterLineShowsTheCenter)
{
  const double center[] = {70, 10};
  const ZolBaseUnknown_var circle = ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 10));
  const ZolBaseUnknown_var centerLine =
      ZolTake(ZolIDrwDressUpFactory_var(view)->CreateCenterLine(circle, nullptr));
  // A center line among the objects decides, even between a text and a line: the center (70, 10)
  // of its circle is shown. Without one the line counts, and a text alone gives no dimension.
  const struct {
    ZolListValZolBaseUnknown_var objects;
    const char* created;
  } cases[] = {{{AddText(5, 5), centerLine, line}, "[70, 10, 0 at 75,15]"},
               {{line}, "[0, 0, 0 at 5,5]"},
               {{AddText(5, 5)}, ""}};
  for (const auto& [objects, created] : cases) {
    const auto element = ZolTake(new TestPathObject(objects));
    ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(element);
    ZolQeuEditorToolbox::EmptySO(ZolFrmEditor::GetCurrentEditor());
    Select(element);
    Start();
    EXPECT_EQ(created, Read(view));
    ZolEngine::Escape();
  }
}

/** As in a library without 3D; it picks points first. */
class FlatCoordDimCmd : public ZolQelCoordCmdAdapter {
protected:
  Zol2DBasePathElementAgent* CreateFirstSelectionAgent() override
  {
    // The first agent takes just points, so anything else is left to the second one, which names
    // no interface.
    return new ZolQelPathElementAgent("Points", 0, IDMPoint2D::ClassName(), PicksOne);
  }
  Zol2DBasePathElementAgent* CreateSecondSelectionAgent() override
  {
    return new ZolQelPathElementAgent("Others", 0, nullptr, PicksOne);
  }
  unsigned char Is3DAllowed() override { return 0; }
};

TEST_F(CoordinateDimension, OnlyInTheViewWhereSpaceIsNotOffered)
{
  ZolDrawingDriver::AddGeneratedItem(view, nullptr, {10, 20});
  AddPoint(view, 30, 40);
  for (const auto& [x, y, created] :
       {std::tuple(10, 20, "[10, 20 at 15,25]"), {30, 40, "[30, 40 at 35,45]"}}) {
    {
      // The command is created within a turn that ends with this block, before the palette, the
      // menu and the click are tried.
      const ZolEngine::Turn turn;
      new FlatCoordDimCmd;
    }
    EXPECT_FALSE(ZolEngine::PressPalette("_iType2D"));
    // Here 3DCoordinates carries a minus, unlike in the menu of the ordinary command, and the
    // palette button cannot be pressed either.
    EXPECT_EQ("2DCoordinates! 3DCoordinates-",
              ReadMenu(ZolViewerDriver::RightClick(ZolMathPoint2D(200, 200))));
    ZolViewerDriver::Click(ZolMathPoint2D(100 + x, 50 + y));
    // The generated item shows two coordinates here, while the ordinary command gave it a third
    // one by default.
    EXPECT_EQ(created, Read(view));
    ZolEngine::Escape();
  }
}

TEST_F(CoordinateDimension, WithoutSketchingItStaysAtTheOffsetOfTheSettings)
{
  SetOption("DimSketch", 0);
  SetOption("DimLinePosValue", 8.0);
  AddPoint(view, 10, 20);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 70));
  // With sketching off the pick alone completes the dimension; it stands 8 from the point in both
  // directions, at (18, 28).
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("[10, 20 at 18,28]", Read(view));
  EXPECT_EQ(1, CountSelected());

  // It is measured on the sheet.
  const ZolIView_var reduced = ZolDrawingDriver::AddView(sheet, 1, {300, 200}, ZolPI, 0.5);
  AddPoint(reduced, 10, 20);
  Start();
  // The view is turned by half a circle and drawn at half size, so (10, 20) lies at 300 - 5 and
  // 200 - 10 on the sheet. The 8 on the sheet are 16 in the view and point the other way: 10 - 16
  // is -6, and 20 - 16 is 4.
  ZolViewerDriver::Click(ZolMathPoint2D(295, 190));
  EXPECT_EQ("[10, 20 at -6,4]", Read(reduced));
}

TEST_F(CoordinateDimension, AnUndoLeadsBackToThePick)
{
  AddPoint(view, 10, 20);
  AddPoint(view, 30, 40);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 70));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(143, 107));
  // Undo works inside the running command: it removes the dimension but returns to the selection
  // instead of ending the command.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", Read(view));
  EXPECT_EQ("selectionState", GetState());
  EXPECT_TRUE(ZolEngine::Redo());
  // After Redo the dimension must follow the mouse again, not merely reappear.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(150, 107));
  EXPECT_EQ("[10, 20 at 50,57]", Read(view));
  EXPECT_TRUE(ZolEngine::Undo());
  // A different point can be picked after the second Undo, and the first dimension must leave no
  // trace in the final text.
  ZolViewerDriver::Click(ZolMathPoint2D(130, 90));
  ZolViewerDriver::Click(ZolMathPoint2D(151, 99));
  EXPECT_EQ("[30, 40 at 51,49]", Read(view));
}
