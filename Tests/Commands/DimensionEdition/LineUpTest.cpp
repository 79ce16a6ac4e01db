/*
 * Exercises the line-up command from the selection to the finished layout, together with the align
 * command and the point converter it is tested beside. A usual run selects dimensions, starts the
 * command, clicks a reference and thereby opens a window for the distances. OK then applies the
 * base distance and the step, whereas a further click in the drawing finishes with the first
 * dimension on the reference itself. Results are read back as layout strings such as "0-10 at 45",
 * which give the measured range and the height of the dimension line. Undo titles and the
 * command's state show how it ended.
 */
#include "DimensionEditionTest.h"
#include "ZolDimensionObject.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgSpinner.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFFactory.h"
#include "ZolISpecObject.h"
#include "ZolQelCoordConverter.h"
#include "ZolQelLineUpEngine.h"
#include "ZolViewerDriver.h"

class LineUpTest : public DimensionEditionTest {
protected:
  /** Null while it is not shown. */
  static ZolDlgDialog* GetWindow()
  {
    // The window is recognised by the start of its name and must also be usable, so one that still
    // exists but is hidden counts as not shown.
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (std::string(window->GetName().Text()).starts_with("offsetWnd") && window->IsUsable())
        return static_cast<ZolDlgDialog*>(window);
    return nullptr;
  }
  // The window is looked up afresh on each call, because undo and redo close and reopen it while a
  // test runs.
  static ZolDialog* Find(const char* widget) { return ZolDlgDriver::Find(GetWindow(), widget); }
  static void Enter(const char* spinner, double millimetres)
  {
    // Takes the number as the spinner displays it. Read() returns the stored value instead, a
    // thousandth of that: 5 entered here is read as 0.005.
    EXPECT_TRUE(ZolDlgDriver::SpinShown(static_cast<ZolDlgSpinner*>(Find(spinner)), millimetres)) << spinner;
  }
  static double Read(const char* spinner) { return static_cast<ZolDlgSpinner*>(Find(spinner))->GetValue(); }
  /** What can be entered. */
  static std::string GetEnabled()
  {
    // The names are joined in the fixed order of this list, so expected strings must keep that
    // order whatever the window's layout is.
    std::string all;
    for (const char* const name : {"_spinnerBaseLength", "_spinnerBaseAngle", "_spinnerLength",
                                   "_spinnerAngle", "_systemsOnly", "_checkAutoFunnel"})
      if (Find(name)->IsUsable()) all += (all.empty() ? "" : " ") + std::string(name);
    return all;
  }
  /** Of the mark at the reference that a click would take. */
  static std::optional<double> GetMarkedHeight()
  {
    // The first matching record decides. Without a mark the result is empty, which compares
    // unequal to any expected height.
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.object && record.object->IsAKindOf("ZolQel3PtsAmbiguityAgent"))
        return record.position.GetY();
    return {};
  }
  static int CountSelected() { return ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(); }
  void Group(const std::vector<ZolBaseUnknown_var>& dimensions)
  {
    Select(dimensions);
    // The argument 1 asks the command to group the selection. The selection is emptied afterwards
    // so that the next command does not start with these dimensions.
    ZolEngine::Start("ZolQelManageDimInSystemCmd", reinterpret_cast<void*>(1));
    Select({});
  }
};

TEST_F(LineUpTest, SelectedDimensionsGetEvenDistancesFromAClick)
{
  const auto a = Add(0, 30, 20), b = Add(0, 10, 24), c = Add(0, 20, 31);
  const std::string before = "0-30 at 20, 0-10 at 24, 0-20 at 31";
  Select({a, b, c});
  Start("ZolQelLineUpCmd");
  EXPECT_EQ("waitForRefState", GetState());
  // The system mode is 0 while the command waits for its reference and is 1 again once the command
  // has ended.
  EXPECT_EQ(0, GetSystemMode());
  Click({50, 40});
  ASSERT_TRUE(GetWindow());
  EXPECT_EQ("_spinnerBaseLength _spinnerLength _systemsOnly", GetEnabled());
  Enter("_spinnerBaseLength", 5);
  Enter("_spinnerLength", 8);
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetWindow()));
  // The order follows the length and not the former heights: the shortest gets 40 + 5 = 45, the
  // next 45 + 8 = 53 and the longest 53 + 8 = 61.
  EXPECT_EQ("0-30 at 61, 0-10 at 45, 0-20 at 53", GetLayout());
  EXPECT_EQ(3, CountSelected());
  EXPECT_EQ(1, GetSystemMode());
  EXPECT_EQ("[Line Up]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(before, GetLayout());

  Select({a, b, c});
  Start("ZolQelLineUpCmd");
  Click({50, 40});
  // The distances of the previous run are offered again, although its result has been undone.
  EXPECT_NEAR(0.005, Read("_spinnerBaseLength"), 1e-9);
  EXPECT_NEAR(0.008, Read("_spinnerLength"), 1e-9);
  // Finishing with a click leaves out the base distance of 5 but keeps the step of 8, hence 40, 48
  // and 56. The place of this second click does not matter.
  Click({90, 90});
  EXPECT_EQ("0-30 at 56, 0-10 at 40, 0-20 at 48", GetLayout());
  EXPECT_TRUE(ZolEngine::Undo());

  // The unary plus turns the lambda into a plain function pointer; the braced list of the loop
  // needs elements of one type.
  const auto closeWindow = [](ZolDlgDialog* window) { return ZolDlgDriver::CloseWindow(window); };
  for (const auto press : {&ZolDlgDriver::PressCancel, &ZolDlgDriver::PressClose, +closeWindow}) {
    Select({a, b, c});
    Start("ZolQelLineUpCmd");
    Click({50, 40});
    EXPECT_TRUE(press(GetWindow()));
    EXPECT_EQ("", GetState());
    EXPECT_FALSE(GetWindow());
    EXPECT_EQ(before, GetLayout());
    EXPECT_EQ("", GetUndoTitles());
  }
}

TEST_F(LineUpTest, WhatStandsInLineInATurnedViewIsNotMovedAgain)
{
  const ZolMathPoint2D origin(400, 800);
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, origin, ZolPI / 6);
  std::vector<ZolBaseUnknown_var> all;
  for (const auto& [length, height] : {std::pair(30., 20.), {10., 24.}, {20., 31.}}) {
    const ZolIDrwDimDimension_var added =
        ZolDrawingDriver::AddDimension(turned, ZolDrwDimDistance, {{0, 0}, {length, 0}});
    const double place[] = {0, height};
    added->PlaceAt(place, 0);
    all.push_back(added);
  }
  ZolEngine::ClearUndo();
  // Undo is cleared before the loop only. The second pass finds the dimensions where they belong,
  // so the list of titles must still hold a single step.
  for (int i = 0; i < 2; ++i) {
    Select(all);
    Start("ZolQelLineUpCmd");
    // This is the point (60, 45) of the view, turned by 30 degrees: x = 60 cos 30° - 45 sin 30°,
    // where the last term is 22.5, and y = 60 sin 30° + 45 cos 30°, where the first term is 30.
    Click(origin + ZolMathVector2D(60 * std::cos(ZolPI / 6) - 22.5, 30 + 45 * std::cos(ZolPI / 6)));
    EXPECT_TRUE(ZolDlgDriver::PressOK(GetWindow()));
    EXPECT_EQ("[Line Up]", GetUndoTitles());
  }
}

/** In a turned view lengths come back with rounding errors, and half a tolerance lies between two of these. */
TEST_F(LineUpTest, EqualLengthsKeepTheirOrder)
{
  constexpr double Length = 7.9375, Angle = ZolPI / 6;
  const ZolMathPoint2D origin(400, 800);
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, origin, Angle);
  std::vector<ZolBaseUnknown_var> all;
  for (const double height : {20, 24, 28, 33}) {
    // The measured points lie at a different depth for each dimension, but the measured length is
    // the same, so length alone cannot order them.
    const ZolIDrwDimDimension_var added =
        ZolDrawingDriver::AddDimension(turned, ZolDrwDimDistance, {{0, -height}, {Length, -height}});
    const double place[] = {0, height};
    added->PlaceAt(place, 0);
    all.push_back(added);
  }
  Select(all);
  Start("ZolQelLineUpCmd");
  // The vector is the view's own upward axis, so the reference lies at height 60 in the view.
  Click(origin + ZolMathVector2D(-std::sin(Angle), std::cos(Angle)) * 60);
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetWindow()));
  // With the distances left untouched the first stands on the reference and the others follow in
  // steps of 10: 60, 70, 80, 90, in the order of their former heights.
  for (int i = 0; i < 4; ++i)
    EXPECT_NEAR(60 + 10 * i, ZolDimensionObject::Find(all[i])->GetFigure().middle.GetY(), 1e-6) << i;
}

TEST_F(LineUpTest, ASystemGoesToTheReferenceAsAWhole)
{
  Group({Add(0, 40, 20), Add(40, 70, 20)});
  ZolEngine::ClearUndo();
  for (const bool clicks : {false, true}) {
    // A click on one member selects one object, the system. The command then offers the base
    // distance alone, as there is no step to choose inside a system that moves as a whole.
    Click({10, 20});
    EXPECT_EQ(1, CountSelected());
    Start("ZolQelLineUpCmd");
    Click({50, 40});
    EXPECT_EQ("_spinnerBaseLength", GetEnabled());
    Enter("_spinnerBaseLength", 5);
    // Both arms of the conditional must have the same type, so the result of PressOK is cast to
    // void.
    clicks ? Click({100, 100}) : void(ZolDlgDriver::PressOK(GetWindow()));
    EXPECT_EQ(clicks ? "1[0-40 at 40, 40-70 at 40]" : "1[0-40 at 45, 40-70 at 45]", GetLayout());
    EXPECT_TRUE(ZolEngine::Undo());
    Click({-100, -100});
  }

  ZolDrawingDriver::BreakView(view, {0, 0}, {100, 100}, {0, 3});  // it is shown 3 higher than it lies
  Click({10, 20});
  Start("ZolQelLineUpCmd");
  Click({50, 40});
  Click({50, 40});
  // The click at 40 on the sheet means 37 in the view, because the view is shown 3 higher there:
  // 40 - 3 = 37.
  EXPECT_EQ("1[0-40 at 37, 40-70 at 37]", GetLayout());
}

TEST_F(LineUpTest, AnglesStandOneOverTheOtherAndRadiiTurnAboutTheirCentre)
{
  // Gives the vector from the centre to the second end of the dimension line. Its length serves as
  // the radius of an angle's arc, and its direction tells how a radius dimension is turned.
  const auto getLineEnd = [](const ZolIDrwDimDimension_var& dimension) {
    ZolDimLinePoints points;
    ZolQelLineUpEngine::GetDimLinePoints(dimension, points);
    return points.ends[1].place - points.center;
  };
  const auto wide = Add(ZolDrwDimAngle, {{0, 0}, {40, 0}, {0, 40}}, {20, 20}),
             narrow = Add(ZolDrwDimAngle, {{0, 0}, {40, 0}, {40, 20}}, {15, 2});
  Select({wide, narrow});
  Start("ZolQelLineUpCmd");
  Click({0, -50});
  EXPECT_EQ("_spinnerBaseLength _spinnerLength _systemsOnly", GetEnabled());
  Enter("_spinnerBaseLength", 5);
  Enter("_spinnerLength", 8);
  ZolDlgDriver::PressOK(GetWindow());
  // The click lies 50 from the common centre. The narrow angle of about 27 degrees comes first at
  // 50 + 5 = 55, the right angle outside it at 55 + 8 = 63.
  EXPECT_NEAR(55, getLineEnd(narrow).Norm(), 1e-6);
  EXPECT_NEAR(63, getLineEnd(wide).Norm(), 1e-6);

  const auto large = Add(ZolDrwDimRadiusCenter, {{100, 0}, {140, 0}}, {120, 20}),
             small = Add(ZolDrwDimRadiusCenter, {{100, 0}, {120, 0}}, {130, 10});
  const auto getDirection = [&](const ZolIDrwDimDimension_var& dimension) {
    return std::lround(ZolMathVector2D(1, 0).GetAngleTo(getLineEnd(dimension)) * ZolRadianToDegree);
  };
  Select({large, small});
  Start("ZolQelLineUpCmd");
  Click({100, 70});
  EXPECT_EQ("_spinnerBaseAngle _spinnerAngle _systemsOnly", GetEnabled());
  Enter("_spinnerBaseAngle", 10);
  Enter("_spinnerAngle", 15);
  ZolDlgDriver::Press(Find("_checkValStack"));
  ZolDlgDriver::PressOK(GetWindow());
  // Seen from the centre (100, 0) the click is at 90 degrees. The smaller radius gets 90 + 10 =
  // 100 and the larger one 100 + 15 = 115.
  EXPECT_EQ(100, getDirection(small));
  EXPECT_EQ(115, getDirection(large));

  for (const int turn : {0, 1}) {  // as a system that goes to the reference, also the second time
    Select({ZolTake(ZolISpecObject_var(small)->GetFather())});
    Start("ZolQelLineUpCmd");
    Click({30, 0});
    EXPECT_EQ("_spinnerBaseAngle", GetEnabled());
    ZolDlgDriver::PressOK(GetWindow());
    // The click at (30, 0) is at 180 degrees from the centre, and the base angle of 10 is still
    // set from the run before. That makes 190, which the signed angle reports as -170. The second
    // pass must not add the 10 again.
    EXPECT_EQ(-170, getDirection(small)) << turn;
  }
}

TEST_F(LineUpTest, RadiiKeepTheirOrderWhereTheirLinesLieBesideTheCircles)
{
  std::vector<ZolIDrwDimDimension_var> radii;
  for (const auto& [radius, height] : {std::pair(40.0, 20.0), {20, 10}, {30, 40}})
    radii.push_back(Add(ZolDrwDimRadiusTangent, {{0, 0}, {radius, 0}}, {0, height}));
  const auto getHeight = [&](int i) {
    ZolDimLinePoints points;
    ZolQelLineUpEngine::GetDimLinePoints(radii[i], points);
    return points.middle.GetY();
  };
  Select({radii[0], radii[1], radii[2]});
  Start("ZolQelLineUpCmd");
  Click({50, 0});
  Click({50, 0});
  // The order is that of the radii, 20, 30 and 40. By their former heights the radius of 40 would
  // have stood second.
  EXPECT_LT(getHeight(1), getHeight(2));
  EXPECT_LT(getHeight(2), getHeight(0));
}

TEST_F(LineUpTest, WhatIsLockedDoesNotHoldUpTheRest)
{
  const ZolIView_var locked = ZolDrawingDriver::AddView(sheet, 1, {300, 0});
  const auto there = ZolDrawingDriver::AddDimension(locked, ZolDrwDimDistance, {{0, 0}, {40, 0}});
  const auto here = Add(0, 40, 20);
  ZolDrawingDriver::SetViewState(locked, 1, 0, 0);
  Select({there, here});
  Start("ZolQelLineUpCmd");
  Click({50, 40});
  Click({50, 40});
  EXPECT_EQ("0-40 at 40", GetLayout());
  EXPECT_EQ(1u, ZolDlgDriver::Messages().size());
  // The locked dimension causes one message and stays selected with the other, which is moved all
  // the same.
  EXPECT_EQ(2, CountSelected());
}

TEST_F(LineUpTest, OnlyStacksAreTidiedInPlace)
{
  SetOption("DrwLineUpStackVal", 1);
  Select({Add(0, 10, 20), Add(0, 20, 23), Add(0, 30, 50), Add(200, 240, 33)});
  Start("ZolQelAlignIntoSystemCmd");
  EXPECT_EQ("", GetState());
  // The three that start at 0 form a stack: the lowest stays at 20 and the others follow in steps
  // of 10. The one at 200-240 overlaps none of them and keeps its height. No reference is asked
  // for.
  EXPECT_EQ("200-240 at 33, 2[0-10 at 20, 0-20 at 30, 0-30 at 40]", GetLayout());
  EXPECT_EQ(4, CountSelected());
  EXPECT_EQ("[Align into System]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("0-10 at 20, 0-20 at 23, 0-30 at 50, 200-240 at 33", GetLayout());
}

TEST_F(LineUpTest, ADimensionOfSeveralStacksIsInTheSystemOfOne)
{
  SetOption("DrwLineUpStackVal", 1);
  Select({Add(0, 10, 20), Add(0, 20, 23), Add(-10, 10, 50)});
  Start("ZolQelAlignIntoSystemCmd");
  // 0-10 shares its start with 0-20 and its end with -10-10, so it belongs to two stacks. Both
  // neighbours go one step above it to 30, but only one stack can become a system.
  EXPECT_EQ("-10-10 at 30, 2[0-10 at 20, 0-20 at 30]", GetLayout());
}

TEST_F(LineUpTest, TheReferenceIsTheNearestPointOfWhatIsPicked)
{
  const auto dimension = Add(0, 30, 20);
  AddLine(view, {50, 40}, {90, 60});
  const double center[] = {-50, 70};
  ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 10));
  // On the line the points taken are its start (50, 40), its middle (70, 50) and its end (90, 60),
  // whichever is nearest to the pointer.
  for (const auto& [at, height] :
       {std::pair(Point(54, 42), 40), {{72, 51}, 50}, {{86, 58}, 60}, {{-40, 70}, 70}}) {
    Select({dimension});
    Start("ZolQelLineUpCmd");
    // The mark that appears on moving must be at the same height as the reference the click then
    // takes.
    ZolViewerDriver::MoveTo(at);
    EXPECT_EQ(height, GetMarkedHeight());
    Click(at);
    Click({-100, -100});
    EXPECT_EQ("0-30 at " + std::to_string(height), GetLayout());
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(LineUpTest, TheReferenceCanLieInAnotherViewAndOffsetsAreThoseOfTheSheet)
{
  const ZolIView_var large = ZolDrawingDriver::AddView(sheet, 1, {100, 0}, 0, 2);
  const auto a = Add(0, 10, 20), b = Add(0, 20, 24);
  AddLine(large, {0, 20}, {10, 20});  // 40 above the other view's axis
  sheet->SetCurrentView(view);
  Select({a, b});
  Start("ZolQelLineUpCmd");
  Click({104, 40});
  Enter("_spinnerBaseLength", 5);
  ZolDlgDriver::PressOK(GetWindow());
  // The line at 20 in the view of scale 2 lies at 40 on the sheet, which gives 40 + 5 = 45, and 55
  // after the step of 10.
  EXPECT_EQ("0-10 at 45, 0-20 at 55", GetLayout());

  sheet->SetCurrentView(large);
  const ZolIDrwDimDimension_var there =
      ZolDrawingDriver::AddDimension(large, ZolDrwDimDistance, {{0, 0}, {15, 0}});
  there->Move({0, 10}, 2, 0);
  Select({there});
  Start("ZolQelLineUpCmd");
  Click({110, 60});
  Enter("_spinnerBaseLength", 5);
  ZolDlgDriver::PressOK(GetWindow());
  Point value;
  there->GetValuePosition(0, value);
  // The offset of 5 is measured on the sheet: 60 + 5 = 65 there is 65 / 2 = 32.5 in the view of
  // scale 2.
  EXPECT_NEAR(32.5, value.GetY(), 1e-6);
}

TEST_F(LineUpTest, StepsAreTakenBackWhileTheWindowIsOpen)
{
  const auto a = Add(0, 10, 20), b = Add(0, 20, 24);
  Start("ZolQelLineUpCmd");
  // Nothing lies here, so the command goes on waiting for a dimension. The next click is beyond
  // the end of the first dimension and takes the second.
  Click({100, 100});
  EXPECT_EQ("waitForDimState", GetState());
  Click({15, 24});
  EXPECT_EQ("waitForRefState", GetState());
  Click({50, 40});
  ASSERT_TRUE(GetWindow());
  EXPECT_TRUE(ZolEngine::Undo());
  // Undo steps back inside the running command: the window closes and the reference can be chosen
  // again. Redo brings the window back.
  EXPECT_FALSE(GetWindow());
  EXPECT_EQ("waitForRefState", GetState());
  EXPECT_TRUE(ZolEngine::Redo());
  ASSERT_TRUE(GetWindow());
  EXPECT_TRUE(ZolEngine::Undo());
  Click({50, 60});
  Click({50, 100});
  EXPECT_EQ("0-10 at 20, 0-20 at 60", GetLayout());

  Select({a, b});
  Start("ZolQelLineUpCmd");
  Click({50, 40});
  Delete(b);
  ZolDlgDriver::PressOK(GetWindow());
  // The deleted dimension drops out and the remaining one is still placed. If none remains, as in
  // the next run, the click just ends the command.
  EXPECT_EQ("0-10 at 40", GetLayout());

  Select({a});
  Start("ZolQelLineUpCmd");
  Click({50, 60});
  Delete(a);
  Click({50, 60});
  EXPECT_EQ("", GetState());
}

TEST_F(LineUpTest, PointsAreConvertedBetweenViewsOrBetweenPlanes)
{
  const ZolQelCoordConverter views(view, ZolDrawingDriver::AddView(sheet, 1, {100, 0}, 0, 2));
  // The second view starts at (100, 0) and has scale 2, so x = (110 - 100) / 2 = 5 and y = 20 / 2
  // = 10.
  EXPECT_POINT(5, 10, views.ConvertFromViewToView({110, 20}));
  EXPECT_POINT(0, 0, views.ConvertFromPlaneToPlane({110, 20}));
  // A converter made from views has no planes. Asking for them yields the origin and a failed
  // check in the log; the same holds the other way round below.
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));

  const ZolMathPlane front({1, 2, 3}, {1, 0, 0}, {0, 0, 1});
  const ZolQelCoordConverter planes(front, ZolMathPlane({0, 0, 0}, {0, 1, 0}, {0, 0, 1}));
  // The plane's axes are x and z, so (10, 20) added to its origin gives (1 + 10, 2, 3 + 20). The
  // second plane has the axes y and z and sees that point as (2, 23).
  EXPECT_EQ(ZolMathPoint(11, 2, 23), planes.ConvertFromPlaneToSpace({10, 20}));
  EXPECT_POINT(2, 23, planes.ConvertFromPlaneToPlane({10, 20}));
  // The caller owns the returned matrix and has to delete it.
  const std::unique_ptr<Zol4x4Matrix> matrix(planes.GetPlaneToSpaceMatrix());
  EXPECT_EQ(ZolMathPointf(11, 2, 23), *matrix * ZolMathPointf(10, 20, 0));
  EXPECT_POINT(0, 0, planes.ConvertFromViewToView({10, 20}));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(LineUpTest, ADimensionOfTwoStacksKeepsItsDistanceInBoth)
{
  SetOption("DrwLineUpStackVal", 1);
  Select({Add(0, 50, 23), Add(0, 20, 20), Add(-20, 50, 31)});
  Start("ZolQelAlignIntoSystemCmd");
  // 0-50 shares its start with 0-20 and its end with -20-50. The last one must therefore stand a
  // step above 0-50, at 40, and not merely a step above 0-20.
  EXPECT_EQ("-20-50 at 40, 2[0-20 at 20, 0-50 at 30]", GetLayout());
}
