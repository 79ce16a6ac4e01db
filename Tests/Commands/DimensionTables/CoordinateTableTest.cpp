/*
 * Takes the coordinate table command through its panel: points are selected, a reference axis
 * system is placed or chosen, columns are set up, and OK hangs the table on the mouse until a
 * click puts it down. The tests read back the table, the texts in the view, the state of the
 * command and its prompt. Choices in the panel are remembered from one start to the next, so steps
 * within a test build on each other. Undo is checked both inside the running command and on the
 * finished table, which has to vanish as a whole.
 */
#include <cstdio>

#include "DimensionTablesTest.h"
#include "IDMLine2D.h"
#include "ZolAnnotationDriver.h"
#include "ZolDfuFrameToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDrwAnnotation.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolISketch.h"
#include "ZolPartAxisSystem.h"
#include "ZolPlmComponent.h"
#include "ZolPropertiesToolbar.h"
#include "ZolSettingRepository.h"
#include "ZolSketchGeometry.h"
#include "ZolSketchObject.h"

// Offers three named points, and on request a product whose part has an axis system of its own.
// Without ShowPart the 2D reference is the one system to choose.
class CoordinateTable : public DimensionTablesTest {
protected:
  ZolBaseUnknown_var north = AddPoint({30, 40}, "North"), east = AddPoint({60, 20}, "East"),
                     west = AddPoint({10, 12.5}, "West");

  /** The view shows a product with this part, 5 mm above the middle of its plane. */
  void ShowPart(bool isOnEarth = false)
  {
    // The system starts at 10,20 with its X along the Y of the part and its Y against the X. North
    // at 30,40,5 therefore reads 20|-20|5 in it.
    axisSystem = ZolTake(new ZolPartAxisSystem(ZolMathAxis({10, 20, 0}, {0, 1, 0}, {-1, 0, 0}, {0, 0, 1})));
    axisSystem->SetAlias("Fixture");
    part->AddChild(axisSystem);
    // A drawing stands in the product beside the shape, and the axis systems of the single part
    // must be offered all the same.
    product->AddInstance(ZolPlmComponent::NewRepresentation("Sheets", nullptr, "ZolDrawing"), "Sheets.1");
    product->AddInstance(shape, "Shape.1");
    if (isOnEarth)
      product->SetGeoLocation(
          {ZolMathTransformation(ZolMathVector(1000, 2000, 3)), {"East", "North", "Height"}});
    ZolDrawingDriver::SetGeneration(view, product, 3);
    // Puts the plane of the view at height 5, which is the Z that the tables show for points of
    // this view.
    dynamic_cast<ZolSketchObject*>(view->GetImpl())->SetPlane({{0, 0, 5}, {1, 0, 0}, {0, 1, 0}});
  }
  // Must be declared before shape, whose initialiser uses it.
  ZolVar<ZolPartElement> part =
      ZolTake(new ZolPartElement("Part", {"ZolIPrtPart", "PLMIRepresentationLoadMode"}));
  ZolVar<ZolPartAxisSystem> axisSystem;
  ZolVar<ZolPlmComponent> shape = ZolPlmComponent::NewRepresentation("Shape", part, "ZolPart"),
                          product = ZolPlmComponent::NewProduct("Housing");
};

TEST_F(CoordinateTable, ListsSelectedPointsAndFollowsTheMouseToItsPlace)
{
  StartOn({north, east});
  ASSERT_TRUE(IsOpen());
  // The brackets mark the chosen line of the list.
  EXPECT_EQ(ReadCombo("comboAxisSystem"), "[2D reference]");
  // The two texts belong to the symbol of the reference axis system, which is shown as soon as the
  // panel is open.
  EXPECT_EQ(ReadTexts(), "X at 10,-10  Y at -10,10");
  PressOK();
  EXPECT_FALSE(IsOpen());
  ZolViewerDriver::MoveTo(ZolMathPoint2D(150, 90));
  // After OK the table already exists and goes along with the mouse; the click just fixes its
  // place.
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|30|40/B|East|60|20 at 150,90");
  ZolViewerDriver::Click(ZolMathPoint2D(200, 100));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|30|40/B|East|60|20 at 200,100");
  // The labels A and B join the texts of the symbol at the points they name.
  EXPECT_EQ(ReadTexts(), "X at 10,-10  Y at -10,10  A at 30,40  B at 60,20");
}

TEST_F(CoordinateTable, ListsTheCentresOfHolesWithTheirLabelsBesideThem)
{
  const double center[] = {100, 50};
  // With this radius the point at 45 degrees lies 4 to the right and 4 above the centre, at
  // 104,54. That is where the circle is clicked and where its label is to stand.
  ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 4 * std::sqrt(2)));
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(104, 54));
  Click("checkNames");
  Finish();
  EXPECT_EQ(ReadTables(), "Ref|X|Y/A|100|50 at 200,100");
  EXPECT_EQ(ReadTexts(), "X at 10,-10  Y at -10,10  A at 104,54");

  view = ZolDrawingDriver::AddView(sheet, 1, {300, 100}, ZolPI);
  StartOn({ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 4 * std::sqrt(2)))});
  Finish();
  // The view is turned by half a circle, so 96,46 in the view lies at 204,54 on the sheet, up and
  // to the right of the centre at 200,50.
  EXPECT_EQ(ReadTexts(), "X at 10,-10  Y at -10,10  A at 96,46") << "to the upper right on the sheet";
}

TEST_F(CoordinateTable, IsNotEditedByTheDoubleClickThatPlacesIt)
{
  StartOn({north, east});
  PressOK();
  // The second click of the pair falls on the table just placed and must not open it. A double
  // click of its own does so afterwards.
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(200, 100));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|30|40/B|East|60|20 at 200,100");
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(200, 100));
  EXPECT_TRUE(ZolEngine::GetActiveCommand());
  ZolEngine::Escape();
}

TEST_F(CoordinateTable, ListsPointsThatAreSelectedOnAnotherSheet)
{
  // The points are now neither in the current view of their sheet nor, after the next step, on the
  // current sheet. The command has to make their view active itself.
  sheet->SetCurrentView(ZolDrawingDriver::AddView(sheet, 1, {300, 100}));
  {
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(ZolDrawingDriver::AddSheet(drawing, "Second"));
  }
  Select({north, east});
  Start();
  EXPECT_TRUE(IsOpen());
  EXPECT_TRUE(view->IsActiveView());
  ZolEngine::Escape();
}

TEST_F(CoordinateTable, WorksInAViewThatIsMovedScaledAndTurned)
{
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {300, 100}, ZolPI / 2, 2);
  std::swap(view, const_cast<ZolIView_var&>(turned));
  AddPoint({10, 20}, "Inner");
  Start();
  EXPECT_EQ(ZolEngine::GetPrompt(), "Select the points or circles to tabulate");
  // The point 10,20 turned by 90 degrees is -20,10; doubled and moved by 300,100 it lies at
  // 260,120 on the sheet.
  ZolViewerDriver::Click(ZolMathPoint2D(260, 120));
  ZolViewerDriver::Click(ZolMathPoint2D(360, 140));  // the origin
  // Back from the sheet, 360,140 is 60,40 from the view, halved 30,20, and turned back 20,-30.
  // Seen from this origin the point 10,20 is at -10|50.
  EXPECT_NEAR(GetValue("spinX"), 20, 1e-4);
  PressOK();
  ZolViewerDriver::Press();  // where the mouse still is
  ZolViewerDriver::Release();
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|Inner|-10|50 at 20,-30");
  // The texts of the symbol stand 5 from the origin instead of 10, since the view draws at twice
  // the size.
  EXPECT_EQ(ReadTexts(), "X at 25,-35  Y at 15,-25  A at 10,20") << "the symbol is as large on the sheet";
}

TEST_F(CoordinateTable, TakesCornersThatLieOnTheirLines)
{
  AddLine(view, {80, 10}, {80, 60});
  AddLine(view, {80, 10}, {120, 10});
  Start();
  // The ends of the lines are taken as points here, although the lines themselves lie under the
  // mouse too.
  ZolViewerDriver::Click(ZolMathPoint2D(80, 60));
  ZolViewerDriver::Click(ZolMathPoint2D(80, 10));  // the origin
  Click("checkNames");
  Finish();
  // Measured from the corner at 80,10, the end at 80,60 gives 0|50.
  EXPECT_EQ(ReadTables(), "Ref|X|Y/A|0|50 at 200,100");
}

TEST_F(CoordinateTable, ShowsLengthsAndAnglesInTheUsersUnits)
{
  ZolDfuFrameToolbox::SetLengthUnit(ZolDfuFrameToolbox::Inch);
  ZolDfuFrameToolbox::SetAngleUnit(ZolDfuFrameToolbox::Grad);
  // In inches this is the point 3,2.
  AddPoint({76.2, 50.8}, "Bolt");
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(76.2, 50.8));
  Enter("spinX", 1);
  Enter("spinAngle", 1e-9);
  EXPECT_EQ(GetValue("spinAngle"), 0) << "too small to count";
  Enter("spinAngle", 100);
  // With the origin at 1 inch the point lies 2,2 away; 100 grad are a right angle, so it reads
  // 2|-2.
  Finish();
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|Bolt|2|-2 at 200,100");
}

TEST_F(CoordinateTable, RoundsAsTheToolbarSaysAndLooksLikeItsTexts)
{
  ZolPropertiesToolbar* const toolbar = ZolPropertiesToolbar::Find();
  toolbar->Activate(true);
  toolbar->ChoosePrecision(1);
  toolbar->Choose([](ZolIDrwTextProperties& text) { text.SetFontSize(7); });
  StartOn({west, east});
  // The odd origin makes rounding visible: 10 - 10.3 shows as 0 without a sign, 12.5 as 13, and 60
  // - 10.3 as 50.
  Enter("spinX", 10.3);
  Type("titleTable", "Holes");
  Finish();
  EXPECT_EQ(ReadTables(), "Holes|Holes|Holes|Holes/Ref|Point|X|Y/A|West|0|13/B|East|50|20 at 200,100");
  ZolListValZolBaseUnknown_var annotations;
  ZolIAnnAnnotationSet_var(view)->GetAnnotations(annotations);
  for (const ZolBaseUnknown_var& annotation : annotations) {
    const ZolIDrwTable_var table = annotation;
    // A table has no font size of its own to compare here, so its first cell speaks for it.
    const ZolIDrwTextProperties_var text = table ? ZolBaseUnknown_var(GetText(table, 1, 1)) : annotation;
    double size = 0;
    text->GetFontSize(size);
    const std::string shown = ZolIDrwText_var(text)->GetString().ToUtf8();
    EXPECT_EQ(size, shown == "X" || shown == "Y" ? 3.5 : 7) << shown;  // the symbol is no text of the user
  }
}

TEST_F(CoordinateTable, LeavesLockedViewsAlone)
{
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  // Neither the selection made beforehand nor a click on the point is accepted, so the command
  // still waits for its first point.
  StartOn({north});
  ZolViewerDriver::Click(ZolMathPoint2D(30, 40));
  EXPECT_EQ(GetState(), "WaitForDimElementSelection");
  EXPECT_EQ(ReadTexts(), "");
  ZolEngine::Escape();
}

TEST_F(CoordinateTable, MeasuresInTheReferenceAxisSystemWhereverItLies)
{
  const ZolBaseUnknown_var level = AddLine(view, {0, 60}, {20, 60}),
                           upright = AddLine(view, {80, 0}, {80, 20});
  // Each case places the reference in another way and gives what North, at 30,40, must read there,
  // along with the origin in the panel. The last case flips before it changes the angle: half a
  // turn gives -30|-40, and the flip, still in force, makes it 30|-40.
  const struct {
    const char* what;
    std::function<void()> place;
    const char* coordinates;
    const char* origin;  // as the panel shows it
  } cases[] = {
      {"typed", [] { Enter("spinX", 10), Enter("spinY", 30); }, "20|10", "10,30"},
      {"on a point", [] { ZolViewerDriver::Click(ZolMathPoint2D(60, 20)); }, "-30|20", "60,20 East"},
      {"in the open", [] { ZolViewerDriver::Click(ZolMathPoint2D(120, 70)); }, "-90|-30", "120,70"},
      {"where two lines cross",
       [] {
         ZolViewerDriver::Click(ZolMathPoint2D(15, 60));
         ZolViewerDriver::Click(ZolMathPoint2D(80, 15));
       },
       "-50|-20", "80,60"},
      {"turned", [] { Enter("spinAngle", 90); }, "40|-30", "0,0"},
      {"mirrored at the horizontal axis", [] { Click("buttonFlipHorizontal"); }, "30|-40", "0,0"},
      {"mirrored at the vertical axis, moved", [] { Click("buttonFlipVertical"), Enter("spinX", 10); },
       "-20|40", "10,0"},
      {"turned and mirrored",
       [] { Enter("spinAngle", 90), Click("buttonFlipVertical"), Enter("spinAngle", 180); }, "30|-40", "0,0"},
  };
  for (const auto& [what, place, coordinates, origin] : cases) {
    SCOPED_TRACE(what);
    StartOn({north});
    place();
    char shown[40];
    std::snprintf(shown, sizeof shown, "%g,%g", GetValue("spinX"), GetValue("spinY"));
    const ZolVidWidget* const name = Find("labelOrigin");
    // The name appears just where a point was taken as the origin, so a hidden label adds nothing
    // to the comparison.
    EXPECT_EQ(shown + (name->GetVisibleFlag() ? " " + ReadLabel("labelOrigin") : ""), origin);
    Finish();
    EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|" + std::string(coordinates) + " at 200,100");
    // Clears the drawing; the next case then begins at the origin of the view, without turn or
    // flip.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(ReadTables() + ReadTexts(), "");
  }
}

TEST_F(CoordinateTable, UndoAndRedoGoThroughAllStepsWithThePanel)
{
  // What is seen after each step: the command's state, the panel, the drawing.
  const auto look = [this] {
    char origin[40] = "";
    if (IsOpen())
      std::snprintf(origin, sizeof origin, " %g,%g/%g", GetValue("spinX"), GetValue("spinY"),
                    GetValue("spinAngle"));
    return GetState() + (IsOpen() ? origin : " closed") + " | " + std::to_string(CountGeometry()) + " " +
           ReadTexts() + " | " + ReadTables();
  };
  const std::function<void()> steps[] = {
      [] { ZolViewerDriver::Click(ZolMathPoint2D(30, 40)); },
      [] { Enter("spinX", 10); },
      [] { ZolViewerDriver::Click(ZolMathPoint2D(60, 20)); },
      [] { Enter("spinAngle", 90); },
      [] { Click("buttonFlipVertical"); },
      [] { Click("checkCreation"); },
      [] { PressOK(); },
  };
  Start();
  // The first look is taken before any step, so seen[i] is what stands after i steps.
  std::vector<std::string> seen{look()};
  for (const auto& step : steps) {
    step();
    seen.push_back(look());
    // A step that changed nothing visible would make the comparisons below meaningless.
    EXPECT_NE(seen.back(), seen[seen.size() - 2]);
  }
  // The second round shows that undo and redo themselves leave no traces.
  for (int round = 0; round < 2; ++round) {
    // Begins at the look before the last step and ends at the first one, which makes one undo for
    // each step.
    for (std::size_t i = seen.size() - 1; i-- > 0;) {
      EXPECT_TRUE(ZolEngine::Undo());
      EXPECT_EQ(look(), seen[i]) << i;
    }
    for (std::size_t i = 1; i < seen.size(); ++i) {
      EXPECT_TRUE(ZolEngine::Redo());
      EXPECT_EQ(look(), seen[i]) << i;
    }
  }
  ZolViewerDriver::MoveTo(ZolMathPoint2D(150, 90));  // so far the table has come when it goes and comes again
  EXPECT_TRUE(ZolEngine::Undo() && ZolEngine::Redo());
  ZolViewerDriver::Click(ZolMathPoint2D(200, 100));
  // From the origin 60,20 North lies at -30,20; the turn by 90 degrees makes this 20|30, and the
  // vertical flip -20|30.
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|-20|30 at 200,100");
  // The steps inside the command have melted into one, so a single undo removes the table and its
  // texts.
  EXPECT_EQ(GetUndoTitles(), "[Coordinate Table]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(ReadTables() + ReadTexts(), "");
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|-20|30 at 200,100");
}

TEST_F(CoordinateTable, MeasuresInTheAxisSystemsOfThePartAndOnEarth)
{
  ShowPart(true);
  // Lowers the load mode to 1; that the command raises it to 3 for its own needs is checked after
  // the loop.
  part->ChangeLoadMode(1);
  // The same point in four systems: flat in the view, in the part with height 5, from the fixture
  // at 10,20, and on earth, where 1000, 2000 and 3 are added to 30, 40 and 5.
  const struct {
    int line;
    const char* table;
  } cases[] = {{0, "Ref|Point|X|Y/A|North|30|40"},
               {1, "Ref|Point|X|Y|Z/A|North|30|40|5"},
               {2, "Ref|Point|X|Y|Z/A|North|20|-20|5"},
               {3, "Ref|Point|East|North|Height/A|North|1030|2040|8"}};
  for (const auto& [line, table] : cases) {
    SCOPED_TRACE(line);
    StartOn({north});
    EXPECT_EQ(ReadCombo("comboAxisSystem"), "2D reference, 3D absolute, Fixture, [On earth]");
    Pick("comboAxisSystem", line);
    // The spinners move the 2D reference alone, and a Z column makes sense just for the other
    // systems. The two are therefore usable in turn.
    EXPECT_EQ(Find("spinX")->IsUsable(), line == 0);
    EXPECT_EQ(Find("checkZ")->IsUsable(), line > 0);
    EXPECT_EQ(IsSymbolSeen(), line == 0);
    Finish();
    EXPECT_EQ(ReadTables(), table + std::string(" at 200,100"));
    // The symbol is drawn for the 2D reference and not for a system that the part or the earth
    // supplies; the point gets its label in each case.
    EXPECT_EQ(ReadTexts(), std::string(line ? "" : "X at 10,-10  Y at -10,10  ") + "A at 30,40");
    EXPECT_TRUE(ZolEngine::Undo());
  }
  int loaded = 0;
  part->GetLoadMode(loaded);
  EXPECT_EQ(loaded, 3);

  // A further part leaves the product alone, a view out of date not even that.
  product->AddInstance(ZolPlmComponent::NewRepresentation("Other", nullptr, "ZolPart"), "Other.1");
  StartOn({north});
  EXPECT_EQ(ReadCombo("comboAxisSystem"), "2D reference, 3D absolute, [On earth]");
  ZolEngine::Escape();
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(30, 40));
  Pick("comboAxisSystem", 1);
  // Takes back the choice of the system and then the selected point, so that the next click reads
  // the list afresh for the changed view.
  EXPECT_TRUE(ZolEngine::Undo() && ZolEngine::Undo());
  ZolDrawingDriver::SetViewState(view, 0, 3, 0);
  ZolViewerDriver::Click(ZolMathPoint2D(30, 40));
  EXPECT_EQ(ReadCombo("comboAxisSystem"), "2D reference, [On earth]");
  Finish();
  EXPECT_EQ(ReadTables(), "Ref|Point|East|North|Height/A|North|1030|2040|8 at 200,100");
}

TEST_F(CoordinateTable, AxesOnEarthWithoutNamesAreTitledAsElsewhere)
{
  ShowPart(true);
  // Just the second axis has a name, so the first and third columns keep the titles X and Z. The
  // transformation moves nothing, which leaves the coordinates of the part.
  product->SetGeoLocation({ZolMathTransformation(), {"", "Northing", ""}});
  StartOn({north});
  Finish();
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Northing|Z/A|North|30|40|5 at 200,100");
}

TEST_F(CoordinateTable, OffersTheOtherAxisSystemsWhereThatOnEarthCannotBeReached)
{
  ShowPart(true);
  Start();
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  const ZolPathElement active = editor->GetUIActiveObject();
  // While the click is handled, the editor has no active object. It gets it back right afterwards,
  // so that the rest of the test runs as usual.
  editor->SetUIActiveObject({});
  ZolViewerDriver::Click(ZolMathPoint2D(30, 40));
  editor->SetUIActiveObject(active);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  // With the system on earth missing, the choice falls to the absolute one of the part instead of
  // the 2D reference.
  EXPECT_EQ(ReadCombo("comboAxisSystem"), "2D reference, [3D absolute], Fixture");
  ZolEngine::Escape();
}

TEST_F(CoordinateTable, TakesFurtherPointsWhileAnAxisSystemOfThePartIsSelected)
{
  ShowPart();
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(30, 40));
  EXPECT_EQ(ReadCombo("comboAxisSystem"), "2D reference, [3D absolute], Fixture");
  EXPECT_EQ(ZolEngine::GetPrompt(), "Set the table up, or select further points");
  // While a system of the part is chosen, a click on a point adds it to the table. With the 2D
  // reference chosen, the same click moves the origin.
  ZolViewerDriver::Click(ZolMathPoint2D(60, 20));
  ZolViewerDriver::Click(ZolMathPoint2D(10, 12.5));
  ZolViewerDriver::Click(ZolMathPoint2D(60, 20));  // again
  EXPECT_TRUE(ZolEngine::Undo());
  Pick("comboAxisSystem", 0);
  ZolViewerDriver::Click(ZolMathPoint2D(10, 12.5));  // the origin
  EXPECT_EQ(GetValue("spinX"), 10);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetValue("spinX"), 0);
  // One undo has taken back the origin, and this one takes back the choice of the system.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(ReadCombo("comboAxisSystem"), "2D reference, [3D absolute], Fixture");
  ZolViewerDriver::Click(ZolMathPoint2D(10, 12.5));
  Finish();
  // East and West have been clicked more than once, but each point has a single row, in the order
  // in which they were first picked.
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y|Z/A|North|30|40|5/B|East|60|20|5/C|West|10|12.5|5 at 200,100");
}

TEST_F(CoordinateTable, LooksAsTheUserHasChosen)
{
  const struct {
    const char* what;
    std::function<void()> choose;
    const char* table;
  } cases[] = {
      {"columns",
       [] {
         Click("checkNames"), Type("titleX", "Across"), Pick("comboLabels", 2), Type("titleLabels", "No.");
       },
       "No.|Across|Y/1|30|40/2|60|20/3|10|12.5 at 200,100"},
      {"without labels", [] { Pick("comboLabels", 3); },
       "Point|X|Y/North|30|40/East|60|20/West|10|12.5 at 200,100"},
      {"title", [] { Type("titleTable", "Holes"); },
       "Holes|Holes|Holes|Holes/Ref|Point|X|Y/A|North|30|40/B|East|60|20/C|West|10|12.5 at 200,100"},
      {"transposed with title", [] { Click("checkTranspose"), Type("titleTable", "Holes"); },
       "Holes|Holes|Holes|Holes/Ref|A|B|C/Point|North|East|West/X|30|60|10/Y|40|20|12.5 at 200,100"},
      {"few enough for one piece", [] { Click("checkSplit"); },
       "Ref|Point|X|Y/A|North|30|40/B|East|60|20/C|West|10|12.5 at 200,100"},
  };
  for (const auto& [what, choose, table] : cases) {
    SCOPED_TRACE(what);
    ZolRepositories::SetDirectory("");  // nothing is remembered
    StartOn({north, east, west});
    choose();
    // The title fills a row across all columns. When the table is transposed, it stays on top
    // while the labels and names become rows.
    Finish();
    EXPECT_EQ(ReadTables(), table);
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(CoordinateTable, BeginsWithTheLabelThatTheUserTypes)
{
  // Small letters are raised and a doubled letter is accepted. AB is refused with a visible hint,
  // and a blank is passed over without one; both lead back to A.
  const std::pair<const char*, const char*> cases[] = {{"c", "C"}, {"BB", "BB"}, {"AB", "A"}, {" ", "A"}};
  for (const auto& [typed, first] : cases) {
    StartOn({north});
    Click("buttonLabels");
    ZolVidFraWindow* const options = ZolVidDriver::FindWindow("ZolQelReferenceOptionFraDialog");
    Type(ZolVidDriver::Find(options, "textStart"), typed);
    EXPECT_EQ(ZolVidDriver::Find(options, "labelIncorrect")->GetVisibleFlag(), typed == std::string("AB"))
        << typed;
    EXPECT_TRUE(ZolVidDriver::PressStandardButton(options, ZolVidFraDialog::Close));
    Finish();
    EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/" + std::string(first) + "|North|30|40 at 200,100");
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(CoordinateTable, IsSortedAndSplitByTheOptionsBesideThePanel)
{
  StartOn({north, east, west});
  Click("checkSort");
  Click("buttonSort");
  const auto sortBy = [](int column) {
    ZolVidFraWindow* const sort = ZolVidDriver::FindWindow("ZolQelTableSortDialog");
    // A row to choose the column in has to be added the first time. Later the remembered row is
    // there already, and a second one must not be made.
    if (!ZolVidDriver::Find(sort, "comboID")) ZolVidDriver::Click(ZolVidDriver::Find(sort, "buttonAdd"));
    EXPECT_TRUE(ZolVidDriver::Pick(ZolVidDriver::Find(sort, "comboID"), column));
    EXPECT_TRUE(ZolVidDriver::PressStandardButton(sort, ZolVidFraDialog::Close));
  };
  sortBy(1);
  Click("checkSplit");
  Click("buttonSplit");
  ZolVidFraWindow* const split = ZolVidDriver::FindWindow("ZolQelSplitTableFraDialog");
  // Three rows are the column titles and two points, so the third point goes into a second piece.
  // That one repeats the titles and stands 80 to the right, as the horizontal arrangement asks.
  EXPECT_TRUE(ZolVidDriver::EnterValue(ZolVidDriver::Find(split, "spinMaxRows"), 3));
  EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(split, "checkTitle")));
  EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(split, "buttonHorizontal")));
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(split, ZolVidFraDialog::OK));
  Finish();
  constexpr char Pieces[] =
      "Ref|Point|X|Y/A|West|10|12.5/B|North|30|40 at 200,100  Ref|Point|X|Y/C|East|60|20 at 280,100";
  EXPECT_EQ(ReadTables(), Pieces);
  // The labels are given after sorting: West, with the smallest X, becomes A although it was
  // selected last.
  EXPECT_EQ(ReadTexts(), "X at 10,-10  Y at -10,10  A at 10,12.5  B at 30,40  C at 60,20");
  EXPECT_TRUE(ZolEngine::Undo());

  // All of it is remembered.
  StartOn({east, north, west});
  Finish();
  EXPECT_EQ(ReadTables(), Pieces);
  EXPECT_TRUE(ZolEngine::Undo());

  // The third coordinate puts nothing in order where there is none.
  StartOn({east, north, west});
  // The split is still remembered as on, so this click turns it off and the table comes in one
  // piece.
  Click("checkSplit");
  Click("buttonSort");
  sortBy(3);
  Finish();
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|30|40/B|East|60|20/C|West|10|12.5 at 200,100");
}

TEST_F(CoordinateTable, TellsWherePointsOfABrokenViewReallyAre)
{
  // East is shown at 60 but belongs to the part that was moved by -20, so its true X is 80. North
  // lies before the break and keeps its 30.
  ZolDrawingDriver::BreakView(view, {70, 0}, {100, 100}, {-20, 0});
  StartOn({north, east});
  Finish();
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|30|40/B|East|80|20 at 200,100");
  EXPECT_TRUE(ZolEngine::Undo());
  StartOn({north, east});
  // An origin picked on the screen is turned into the true place as well: from 80,20 North lies at
  // -50|20 and East at 0|0.
  ZolViewerDriver::Click(ZolMathPoint2D(60, 20));
  Finish();
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|-50|20/B|East|0|0 at 200,100");
}

TEST_F(CoordinateTable, RemembersTheColumnsOfEachKindOfAxisSystem)
{
  ShowPart();
  StartOn({north});  // 3D absolute
  // These two choices are made for the absolute system. They must hold for the fixture too, but
  // not for the 2D reference.
  Click("checkZ");
  Type("titleX", "Across");
  StartOn({north});  // while the panel is open
  Finish();
  StartOn({north});
  Pick("comboAxisSystem", 0);
  Pick("comboLabels", 3);
  // The label choice made for the 2D reference survives the escape, as the last table shows.
  ZolEngine::Escape();
  Start();
  // Leaving before any columns are shown must not overwrite what is remembered with nothing.
  ZolEngine::Escape();  // before any columns are shown

  StartOn({north});
  Pick("comboAxisSystem", 2);
  Finish({200, 200});
  StartOn({north});
  Pick("comboAxisSystem", 0);
  Finish({200, 300});
  EXPECT_EQ(ReadTables(),
            "Ref|Point|Across|Y/A|North|30|40 at 200,100  Ref|Point|Across|Y/A|North|20|-20 at 200,200  "
            "Point|X|Y/North|30|40 at 200,300");

  const auto* const stored = ZolSysPreferenceRepository::GetPreferenceRepository("DraftingOptions");
  // Each kind of axis system stores its columns under keys of its own, so a title for the 3D
  // systems leaves that of the 2D reference untouched.
  int labels = 0;
  ZolUnicodeString title;
  stored->ReadPreference("ZolQelDimTableCreationPanel.2DRefAxisSystemSelectedLabelType", &labels);
  stored->ReadPreference("ZolQelDimTableCreationPanel.3DAbsAxisSystem.XColumnTitle", &title);
  EXPECT_EQ(labels, 3);
  EXPECT_EQ(title, "Across");
}

TEST_F(CoordinateTable, LabelsFollowTheirPoints)
{
  StartOn({north, east});
  Finish();
  // Moves the point alone. Its label follows when its link is updated; annotations without a link
  // are passed over.
  dynamic_cast<ZolSketchPoint*>(east->GetImpl())->SetPlace({70, 25});
  ZolListValZolBaseUnknown_var annotations;
  ZolIAnnAnnotationSet_var(view)->GetAnnotations(annotations);
  for (const ZolIDrwAnnotation_var annotation : annotations) {
    ZolIDrwAssociativePosition_var link;
    annotation->GetAssociativePosition(link);
    if (link) link->Update();
  }
  EXPECT_EQ(ReadTexts(), "X at 10,-10  Y at -10,10  A at 30,40  B at 70,25");
}

TEST_F(CoordinateTable, EscapeAndOtherCommandsLeaveNothingHalfDone)
{
  // The steps build on each other: for each end point, the ones up to it are played and then the
  // command is broken off, once by Escape and once by another command.
  const std::function<void()> steps[] = {
      [] {},
      [] { ZolViewerDriver::Click(ZolMathPoint2D(30, 40)); },
      [] { Enter("spinX", 10); },
      [] { Click("buttonLabels"); },
      [] {
        EXPECT_TRUE(ZolVidDriver::PressStandardButton(
            ZolVidDriver::FindWindow("ZolQelReferenceOptionFraDialog"), 32));
      },
      [] { PressOK(); },
      [] { ZolViewerDriver::MoveTo(ZolMathPoint2D(150, 90)); },
  };
  for (const bool isEscape : {true, false})
    for (std::size_t last = 0; last < std::size(steps); ++last) {
      SCOPED_TRACE(std::to_string(last) + (isEscape ? " Escape" : " another command"));
      Start();
      for (std::size_t i = 0; i <= last; ++i) steps[i]();
      isEscape ? ZolEngine::Escape() : void(ZolEngine::Start("Zol2DBaseTextCmd"));
      EXPECT_FALSE(IsOpen());
      if (!isEscape) ZolEngine::Escape();
      // Step 5 is the OK that makes the table. Another command leaves it standing from there on,
      // while Escape removes it even then.
      const bool stays = !isEscape && last >= 5;  // the table is there already
      EXPECT_EQ(ReadTables().empty(), !stays);
      EXPECT_EQ(ReadTexts().empty(), !stays);
      // The undo is called just where a table stays; elsewhere it would reach back beyond this
      // command.
      EXPECT_EQ(stays && ZolEngine::Undo(), stays);
      // The three points of the fixture are left, so no line of the symbol has stayed behind.
      EXPECT_EQ(CountGeometry(), 3);
    }
  StartOn({north});
  EXPECT_TRUE(ZolVidDriver::CloseWindow(GetWindow()));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(CountGeometry(), 3);
}

TEST_F(CoordinateTable, GoesOnWithoutPointsThatAreDeletedMeanwhile)
{
  StartOn({north, east});
  // The deletion comes while the panel is open. The row of North disappears and East moves up to
  // the label A.
  Delete(north);
  PressOK();
  // The table stands at 0,0 until the mouse gives it a place.
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|East|60|20 at 0,0");
  EXPECT_TRUE(ZolEngine::Undo());
  // With its last point gone the command has nothing to tabulate, so it closes the panel and waits
  // for a selection again.
  Delete(east);
  EXPECT_EQ(GetState(), "WaitForDimElementSelection");
  EXPECT_FALSE(IsOpen());
  ZolViewerDriver::Click(ZolMathPoint2D(10, 12.5));
  EXPECT_EQ(ReadCombo("comboAxisSystem"), "[2D reference]");
  EXPECT_EQ(ReadTexts(), "X at 10,-10  Y at -10,10");
  PressOK();
  Delete(west);  // the table stands without it
  ZolViewerDriver::Click(ZolMathPoint2D(200, 100));
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|West|10|12.5 at 200,100");
}

TEST_F(CoordinateTable, MeasuresAlongTheAxisThatIsLeftWhenTheOtherIsDeleted)
{
  // The number counts the lines in the view from 1. Here these are the two axes of the symbol, as
  // the view has no other lines.
  const auto getLine = [this](int number) {
    ZolListValZolBaseUnknown_var lines;
    ZolISketch_var(view)->ListGeometry(IDMLine2D::ClassId(), lines);
    return lines[number];
  };
  for (const int axis : {1, 2}) {
    StartOn({north});
    Enter("spinAngle", 90);
    Delete(getLine(axis));
    Finish();
    // Whichever axis is deleted, the other still tells the turn by 90 degrees, so both rounds give
    // 40|-30.
    EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|40|-30 at 200,100");
    while (ZolEngine::Undo()) {
    }
  }

  // Two that lie in line leave those of the view.
  StartOn({north});
  Enter("spinX", 10);
  Enter("spinY", 10);
  constexpr double Start[] = {0, 10}, Along[] = {15, 0};
  ZolSysDynamicCast<ZolSketchCurve>(getLine(1))->SetLineData(Start, Along);
  Finish();
  // The origin at 10,10 still counts, but no turn does: 30 - 10 and 40 - 10.
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|20|30 at 200,100");
}

TEST_F(CoordinateTable, ComesBackToThePanelAndTellsWhyWhenThereCanBeNoTable)
{
  StartOn({north});
  Pick("comboLabels", 3);
  // With the labels already left out, turning these three off leaves no column at all.
  for (const char* column : {"checkNames", "checkX", "checkY"}) Click(column);
  const auto expectRefusal = [this](const char* prompt) {
    PressOK();
    EXPECT_TRUE(IsOpen());
    EXPECT_EQ(ZolEngine::GetPrompt(), prompt);
    // The refusal keeps the panel and the symbol, and no part of a table is left in the view.
    EXPECT_EQ(ReadTables() + ReadTexts(), "X at 10,-10  Y at -10,10");
  };
  expectRefusal("The table would be empty: choose a column");
  Click("checkX");
  Click("checkNames");
  Type("titleTable", "Holes");
  // The title, the column titles and one point make three rows of two columns, so 6 cells against
  // the 5 allowed. Without the names there are 3.
  ZolAnnotationDriver::SetCellsMaxNumber(5);
  expectRefusal("The table would have too many cells: choose fewer columns or points");
  Click("checkNames");
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  expectRefusal("The view is locked and takes no table");
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  Finish();
  EXPECT_EQ(ReadTables(), "Holes/X/30 at 200,100");
}

TEST_F(CoordinateTable, LeavesTheSymbolOutWhenItIsNotWanted)
{
  StartOn({north});
  // The lines of the symbol count as geometry beside the three points.
  EXPECT_GT(CountGeometry(), 3);
  Click("checkCreation");
  EXPECT_FALSE(IsSymbolSeen());
  Finish();
  EXPECT_EQ(ReadTexts(), "A at 30,40");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Redo());
  // Redo must not bring the symbol back, since it was switched off before the table was made.
  EXPECT_EQ(ReadTexts(), "A at 30,40");

  EXPECT_TRUE(ZolEngine::Undo());
  // The choice outlives the undone table, so the symbol is missing from the start, and a click
  // brings it back.
  StartOn({north});  // as he has chosen before
  EXPECT_FALSE(IsSymbolSeen());
  Click("checkCreation");
  EXPECT_TRUE(IsSymbolSeen());
  ZolEngine::Escape();
}

TEST_F(CoordinateTable, WaitsForTheSecondOfTwoLinesUntilItIsGivenUp)
{
  AddLine(view, {0, 60}, {20, 60});
  const ZolBaseUnknown_var parallel = AddLine(view, {0, 70}, {20, 70}),
                           upright = AddLine(view, {80, 0}, {80, 20});
  StartOn({north});
  ZolViewerDriver::Click(ZolMathPoint2D(15, 60));
  EXPECT_EQ(GetState(), "WaitForSecondLineSelection");
  const ZolUnicodeString prompt = ZolEngine::GetPrompt();
  // A parallel line gives no crossing, so the command keeps the first line and tells why in the
  // prompt.
  ZolViewerDriver::Click(ZolMathPoint2D(15, 70));
  EXPECT_EQ(GetState(), "WaitForSecondLineSelection");
  EXPECT_EQ(ZolEngine::GetPrompt(), "This line is parallel to the first one: select a line that crosses it");
  // The refused line has left no step behind: one undo already takes back the first line.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetState(), "WaitForPanelValidation");
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(GetState(), "WaitForSecondLineSelection");
  ZolViewerDriver::Click(ZolMathPoint2D(80, 15));
  EXPECT_EQ(GetValue("spinX"), 80);

  ZolViewerDriver::Click(ZolMathPoint2D(15, 70));
  EXPECT_EQ(ZolEngine::GetPrompt(), prompt);
  // The first line is deleted while the second is awaited, so the next click has nothing to cross.
  Delete(parallel);
  ZolViewerDriver::Click(ZolMathPoint2D(80, 15));
  EXPECT_EQ(GetState(), "WaitForPanelValidation");
  Finish();
  // The origin is still the earlier crossing at 80,60, hence 30 - 80 and 40 - 60.
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|-50|-20 at 200,100");
}

TEST_F(CoordinateTable, LetsGoOfTheFirstOfTwoLinesWhenTheUserGoesOnInThePanel)
{
  ShowPart();
  AddLine(view, {0, 60}, {20, 60});
  StartOn({north});
  Pick("comboAxisSystem", 0);
  ZolViewerDriver::Click(ZolMathPoint2D(15, 60));
  const ZolUnicodeString prompt = ZolEngine::GetPrompt();
  // Another axis system ends the wait for a second line, so the click on East below adds a point
  // again.
  Pick("comboAxisSystem", 1);
  EXPECT_EQ(ZolEngine::GetPrompt(), "Set the table up, or select further points");
  ZolViewerDriver::Click(ZolMathPoint2D(60, 20));
  // The first undo takes back East and the second the choice of the system. The wait for the
  // second line returns with them.
  EXPECT_TRUE(ZolEngine::Undo() && ZolEngine::Undo());
  EXPECT_EQ(ReadCombo("comboAxisSystem"), "[2D reference], 3D absolute, Fixture");
  EXPECT_EQ(ZolEngine::GetPrompt(), prompt);

  Enter("spinX", 10);
  Enter("spinY", 5);
  EXPECT_TRUE(ZolEngine::Undo());
  // Just the second entry is undone: X keeps 10 and Y is back at 0.
  EXPECT_EQ(GetValue("spinX") + GetValue("spinY"), 10);
  EXPECT_EQ(ZolEngine::GetPrompt(), prompt);  // the line may still cross another one
  ZolAnnotationDriver::SetCellsMaxNumber(5);
  // Two rows of four columns are 8 cells, more than the 5 allowed. The refusal replaces the prompt
  // for the moment.
  PressOK();
  EXPECT_EQ(ZolEngine::GetPrompt(), "The table would have too many cells: choose fewer columns or points");
  ZolAnnotationDriver::SetCellsMaxNumber(100);
  PressOK();
  EXPECT_TRUE(ZolEngine::Undo());
  // After an OK that is undone, the command still waits for the line to be crossed, as before.
  EXPECT_EQ(ZolEngine::GetPrompt(), prompt);
  Finish();
  EXPECT_EQ(ReadTables(), "Ref|Point|X|Y/A|North|20|40 at 200,100");
}
