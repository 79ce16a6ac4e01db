/*
 * Drives the balloon command and its panel: one click picks the element, a second one places the
 * balloon and opens the panel, and what is typed there shows on the balloon at once. The tests
 * then end, undo or repeat the edition and compare the texts, places, leader ends and undo titles
 * that remain. A table of ways to end runs each way on a new balloon and on an existing one. The
 * last test brings its own small report classes, from which a balloon takes its number instead of
 * counting.
 */
#include "LeaderSymbolTest.h"
#include "TestCommand.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIDrwAreaFill.h"
#include "ZolIDrwCenterLine.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIRepeatableCommand.h"
#include "ZolIReport.h"
#include "ZolIReportTable.h"
#include "ZolIVrnParm.h"
#include "ZolParameterObject.h"
#include "ZolSketchGeometry.h"
#include "ZolTableObject.h"
#include "ZolUndoRequest.h"
#include "ZolVidDriver.h"
#include "ZolViewerDriver.h"

constexpr char New[] = "BalloonCreation", Old[] = "BalloonModification";

class BalloonCommand : public LeaderSymbolTest {
protected:
  void Start() { ZolEngine::Start("ZolHostBalloonCmd"); }
  // Makes a finished balloon with the text 1. The undo stack is cleared so that later checks of
  // its titles see only what the test itself does. The first balloon of the view is returned,
  // which is the new one only if there was none before.
  ZolBaseUnknown_var AddBalloon()
  {
    Start();
    Click({10, 0});
    Click({20, 40});
    PressButton(New, "OkButton");
    ZolEngine::ClearUndo();
    return GetAll("DftBalloon").at(0);
  }
  std::string GetBalloons() const { return GetTexts("DftBalloon"); }
  static bool IsPanelOpen(const char* panel) { return Find(panel, "Editor"); }
};

TEST_F(BalloonCommand, APlaceThatIsRefusedOpensNoPanel)
{
  Start();
  Click({10, 0});
  // The element is picked before the state changes, so only the place is refused. After the state
  // is set back the same click succeeds, which shows that the command was still waiting for a
  // place.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Click({20, 40});
  EXPECT_FALSE(IsPanelOpen(New));
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  Click({20, 40});
  EXPECT_EQ("1", Read(New, "Editor"));
  PressButton(New, "OkButton");
  EXPECT_EQ("[1]", GetBalloons());
}

TEST_F(BalloonCommand, ItHangsOnTheEdgeThatACenterLineCrosses)
{
  const auto makeCircle = [](double radius) {
    return std::make_unique<ZolPlaneEllipse>(ZolMathPoint2D(100, 50), ZolMathVector2D(radius, 0), 1, 0,
                                             2 * ZolPI);
  };
  const ZolBaseUnknown_var hole = ZolDrawingDriver::AddGeneratedItem(view, makeCircle(10).get(), {});
  // Extended, this line runs through the centre of the circle at (100, 50), so the center line
  // made from both crosses the edge of the circle on the diagonal.
  const ZolPlaneLine radial({60, 10}, {80, 30});
  const ZolBaseUnknown_var reference = ZolDrawingDriver::AddGeneratedItem(view, &radial, {});
  const ZolIDrwDressUpFactory_var dressUp = view;
  ZolTake(dressUp->CreateAreaFill({{80, 30}, {120, 30}, {120, 70}, {80, 70}}, nullptr));
  const ZolISpecObject_var lines = ZolTake(dressUp->CreateCenterLine(hole, reference));
  const auto onLine = [](double distance) {
    // The factor makes (1, 1) a vector of length 1, so the distance is measured from the centre of
    // the circle.
    return ZolMathPoint2D(100, 50) + ZolMathVector2D(1, 1) * (distance * std::sqrt(0.5));
  };
  const double places[] = {10, 11};  // beyond the edge, however near, only the line crosses the hatching
  for (const double distance : places) {
    Start();
    Click(onLine(distance));
    Click({160, 80 + distance});
    PressButton(New, "OkButton");
  }
  // The radius grows from 10 to 20, so the edge moves out by 10 along the diagonal. The leaders
  // picked at 10 and 11 must end at 20 and 21: each keeps its distance from the edge. The center
  // line is updated by hand before everything else.
  ZolSysDynamicCast<ZolCurveObject>(hole)->SetCurve(makeCircle(20));
  lines->Update();
  UpdateAll();
  const auto balloons = GetAll("DftBalloon");
  ASSERT_EQ(2u, balloons.size());
  for (int i = 0; i < 2; ++i) EXPECT_LT(onLine(places[i] + 10).DistanceTo(GetLeaderEnd(balloons[i])), 1e-4);
}

TEST_F(BalloonCommand, WhatTheApplicationDoesOutlivesACancelledEdition)
{
  const ZolBaseUnknown_var balloon = AddBalloon();
  DoubleClick({21, 39});
  Type(Old, "Editor", "7");
  EXPECT_EQ("[7]", GetBalloons());
  {
    // The alias is set while the panel is open and after the 7 was typed, and it gets an undo step
    // of its own. Cancelling by simply undoing everything since the panel opened would lose it.
    const ZolEngine::Turn turn;
    ZolIAlias_var(balloon)->SetAlias("Hub");
    ZolUndoCommand::Create("Rename");
  }
  ZolEngine::Escape();
  ZolUnicodeString name;
  ZolIAlias_var(balloon)->GetAlias(name);
  EXPECT_EQ("Hub", name.ToUtf8());
  EXPECT_EQ("[1]", GetBalloons());
  EXPECT_EQ("[Rename]", GetUndoTitles());
}

TEST_F(BalloonCommand, WhatWasTypedStaysWhenADragIsUndone)
{
  const ZolBaseUnknown_var balloon = AddBalloon();
  for (const bool isHeld : {true, false}) {  // the mouse button, at the undo
    const ZolMathPoint2D place = GetMiddle(balloon);
    DoubleClick(place);
    // Each pass types another digit, since OK at the end of the first pass keeps the 2.
    Type(Old, "Editor", isHeld ? "2" : "3");
    const ZolMathPoint2D grip = *ZolViewerDriver::ReachHandle("MoveBoxFill");
    ZolViewerDriver::MoveTo(grip);
    ZolViewerDriver::Press();
    for (const double x : {5, 10}) ZolViewerDriver::MoveTo(grip + ZolMathVector2D(x, 0));
    if (!isHeld) ZolViewerDriver::Release();
    EXPECT_POINT(place.GetX() + 10, place.GetY(), GetMiddle(balloon));
    EXPECT_TRUE(ZolEngine::Undo());
    // The button comes up only after the undo, and this late release must not move the balloon
    // again.
    if (isHeld) ZolViewerDriver::Release();
    EXPECT_POINT(place.GetX(), place.GetY(), GetMiddle(balloon));
    EXPECT_EQ(isHeld ? "[2]" : "[3]", GetBalloons());
    PressButton(Old, "OkButton");
  }
}

TEST_F(BalloonCommand, OneAfterTheOther)
{
  {
    const ZolEngine::Turn turn;
    // Started for repetition, the command goes on to a next balloon when one is finished; the
    // clicks below rely on it.
    const ZolIRepeatableCommand_var command =
        ZolCreateExternalObject("QuorvinCommands", "ZolHostBalloonCmd", nullptr);
    command->RepeatCommand();
  }
  Click({10, 0});
  EXPECT_EQ("[1]", GetBalloons());
  const ZolBaseUnknown_var first = GetAll("DftBalloon")[0];
  EXPECT_POINT(10, 0, GetLeaderEnd(first));
  // Between the two clicks the balloon follows the mouse, while its leader stays on the element.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 60));
  EXPECT_POINT(50, 60, GetPlace(first));
  Click({20, 40});
  EXPECT_POINT(20, 40, GetPlace(first));
  EXPECT_EQ("1", Read(New, "Editor"));

  // A click on an element while the panel is open does two things: it finishes the first balloon
  // as it is and begins the second one.
  Click({30, 0});
  EXPECT_FALSE(IsPanelOpen(New));
  ASSERT_EQ("[1][2]", GetBalloons());
  const ZolBaseUnknown_var second = GetAll("DftBalloon")[1];
  EXPECT_POINT(30, 0, GetLeaderEnd(second));
  Click({40, 40});
  EXPECT_EQ("2", Read(New, "Editor"));
  Type(New, "Editor", "7");
  PressButton(New, "OkButton");
  // The second balloon is already accepted by OK, so Escape only ends the repetition and both
  // balloons stay.
  ZolEngine::Escape();
  EXPECT_EQ("[1][7]", GetBalloons());
  EXPECT_TRUE(CanBePicked(first) && CanBePicked(second));
  EXPECT_EQ("[Balloon Creation][Balloon Creation]", GetUndoTitles());

  Move(l, {0, 5});
  EXPECT_POINT(10, 5, GetLeaderEnd(first));
  EXPECT_POINT(30, 5, GetLeaderEnd(second));
  Start();
  Click({50, 100});
  // The next number follows the 7 that was typed, not the count of balloons, which would give 3.
  EXPECT_EQ("[1][7][8]", GetBalloons());
  ZolEngine::Escape();
  EXPECT_EQ("[1][7]", GetBalloons()) << "not placed yet";
}

/** How an edition can end, and what it leaves of a new balloon and of an existing one. */
struct BalloonEnd {
  const char* name;
  void (*end)(const char* panel);
  // Texts expected in the form of GetBalloons: made after 77 was typed into a new balloon, edited
  // after 9 was typed into an existing one that read 1. An empty made means that no balloon is
  // left.
  const char *made, *edited;
};
class BalloonEnds : public BalloonCommand, public testing::WithParamInterface<BalloonEnd> {};

TEST_P(BalloonEnds, OfANewOne)
{
  Start();
  Click({10, 0});
  Click({20, 40});
  Type(New, "Editor", "77");
  EXPECT_EQ("[77]", GetBalloons());
  GetParam().end(New);
  EXPECT_EQ(GetParam().made, GetBalloons());
  // A balloon that survives leaves one undo step, even after Cancel, because it had been placed
  // before its text was given up.
  EXPECT_EQ(*GetParam().made ? "[Balloon Creation]" : "", GetUndoTitles());
  for (const ZolBaseUnknown_var& balloon : GetAll("DftBalloon")) {
    EXPECT_POINT(20, 40, GetPlace(balloon));
    EXPECT_TRUE(CanBePicked(balloon));
  }
  // Ends the command that the row OtherCommand has started.
  ZolEngine::Escape();
}

TEST_P(BalloonEnds, OfAnExistingOne)
{
  const ZolBaseUnknown_var balloon = AddBalloon();
  DoubleClick({21, 39});
  Type(Old, "Editor", "9");
  EXPECT_EQ("[9]", GetBalloons());
  GetParam().end(Old);
  EXPECT_EQ(GetParam().edited, GetBalloons());
  // Comparing with a std::string compares the characters; two plain pointers would compare
  // addresses. An edition that changed nothing in the end must leave no undo step.
  EXPECT_EQ(GetParam().edited == std::string("[9]") ? "[Balloon Modification]" : "", GetUndoTitles());
  EXPECT_TRUE(CanBePicked(balloon));
  ZolEngine::Escape();
}

// The rows differ most for a new balloon: Cancel and Escape give up only the typed text and leave
// the placed balloon with its 1, whereas starting another command removes it altogether. A click
// into free space counts as OK. The lambdas capture nothing, which lets them convert to the plain
// function pointer of the struct.
static const BalloonEnd s_ends[] = {
    {"OK", [](const char* panel) { LeaderSymbolTest::PressButton(panel, "OkButton"); }, "[77]", "[9]"},
    {"FreeSpace",
     [](const char*) {
       LeaderSymbolTest::Click({-60, -60});
     },
     "[77]", "[9]"},
    {"Cancel", [](const char* panel) { LeaderSymbolTest::PressButton(panel, "CancelButton"); }, "[1]", "[1]"},
    {"Escape", [](const char*) { ZolEngine::Escape(); }, "[1]", "[1]"},
    {"OtherCommand", [](const char*) { ZolEngine::Start("ZolHostBalloonCmd"); }, "", "[1]"},
};
// The row names become part of the test names, so they must be unique and made of letters, digits
// or underscores.
INSTANTIATE_TEST_SUITE_P(Ways, BalloonEnds, testing::ValuesIn(s_ends),
                         [](const auto& info) { return info.param.name; });

TEST_F(BalloonCommand, ThereAndBackByUndo)
{
  Start();
  Click({10, 0});
  Click({20, 40});
  Type(New, "Editor", "5");
  // Undo goes back in steps: the first takes back the typed 5 and leaves the panel open, the
  // second takes back the place, which closes the panel and puts the balloon on the mouse again.
  // Redo places it at (20, 40) and opens the panel anew.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[1]", GetBalloons());
  EXPECT_EQ("1", Read(New, "Editor")) << "the panel stays";
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(IsPanelOpen(New));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(50, 60));
  EXPECT_POINT(50, 60, GetPlace(GetAll("DftBalloon").at(0)));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(IsPanelOpen(New));
  EXPECT_POINT(20, 40, GetPlace(GetAll("DftBalloon").at(0)));

  // Placed anew, it stays there when the text is given up.
  EXPECT_TRUE(ZolEngine::Undo());
  Click({30, 50});
  Type(New, "Editor", "6");
  PressButton(New, "CancelButton");
  EXPECT_EQ("[1]", GetBalloons());
  EXPECT_POINT(30, 50, GetPlace(GetAll("DftBalloon").at(0)));
  // Removes the balloon that was just placed; the empty list expected further down depends on it.
  ZolEngine::Undo();

  Start();
  Click({10, 0});
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetBalloons());
  // With the first click undone, the command is free to take an element of another view.
  Click({310, 0});
  Click({320, 40});
  PressButton(New, "OkButton");
  EXPECT_EQ("", GetBalloons());
  EXPECT_EQ(1u, GetAll("DftBalloon", other).size()) << "in the view of its element";
}

TEST_F(BalloonCommand, FitsItsTextIntoAFrameWithASizeOfItsOwn)
{
  const ZolIDrwTextProperties_var look = AddBalloon();
  const auto getSize = [&] {
    double size = 0;
    look->GetFontSize(size);
    return size;
  };
  // Changes the frame on the balloon itself and not in the panel; the dispatched event announces
  // the change.
  const auto setFrame = [&](int type) {
    const ZolEngine::Turn turn;
    look->SetFrameType(type);
    ZolDfsVisuEventsToolbox::DispatchModify(look);
  };
  DoubleClick({21, 39});
  EXPECT_FALSE(ZolVidDriver::Click(Find(Old, "Autofit"))) << "the frame fits itself";
  setFrame(53);  // a circle of 10 mm
  EXPECT_TRUE(ZolVidDriver::Click(Find(Old, "Autofit")));
  EXPECT_EQ(7, getSize());
  // The first text replaces the 1 and the next ones are appended, so the sizes belong to 3, 6 and
  // 9 characters. From 6 to 9 the size stays at 2.5 and shrinks no further.
  const std::pair<const char*, double> cases[] = {{"123", 3.5}, {"456", 2.5}, {"789", 2.5}};
  for (const auto& [typed, size] : cases) {
    Type(Old, "Editor", typed);
    EXPECT_EQ(size, getSize()) << typed;
  }
  // Seven of the nine characters of 123456789 go, which leaves 12, and the text grows again to 5.
  for (int i = 0; i < 7; ++i) ZolVidDriver::Key(Find(Old, "Editor"), ZolVidKeyBackspace);
  EXPECT_EQ("[12]", GetBalloons());
  EXPECT_EQ(5, getSize());
  // In this frame the text is no longer fitted: a third character leaves the size at 5, where the
  // circle gave 3.5.
  setFrame(3);
  Type(Old, "Editor", "3");
  EXPECT_EQ(5, getSize());
  PressButton(Old, "CancelButton");
  // Cancel also gives back the size from before Autofit.
  EXPECT_EQ(3.5, getSize());
}

// ---- reports

namespace {

/** Every line is a part. */
class TestPart : public ZolIReportableObject {
  ZOL_CLASS(TestPart);
};
// Registered as an extension of sketch curves, so that a line of the drawing can be handed to a
// report as a reportable object.
ZOL_REGISTER(TestPart, CodeExtension, ZolIReportableObject, "ZolSketchCurve");

/** Knows one part. */
class TestReport : public ZolFeatureObject {
  ZOL_CLASS(TestReport);

public:
  TestReport() : ZolFeatureObject("TestReport") {}
  // Name and value are appended together, so both lists stay in step. An object other than the
  // part, or a report without a part, gives S_FALSE and leaves the lists untouched.
  HRESULT GetParameters(const ZolIReportableObject_var& object, ZolListValZolUnicodeString& names,
                        ZolListValZolIVrnParm_var& parameters)
  {
    if (!part || !(part == object)) return S_FALSE;
    names.Append("Number");
    parameters.Append(number);
    return S_OK;
  }

  ZolBaseUnknown_var part;
  ZolIVrnParm_var number;
};
ZOL_REGISTER(TestReport, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIReport, TestReport);

class TestReportTable : public ZolIReportTable {
public:
  explicit TestReportTable(const ZolBaseUnknown_var& report) : _report(report) {}
  // The comma assigns the report first and then yields S_OK as the result.
  HRESULT GetReport(ZolIReport_var& report) override { return report = _report, S_OK; }

private:
  ZolBaseUnknown_var _report;
};

}  // namespace

ZOL_BOA(ZolIReportableObject, TestPart);

TEST_F(BalloonCommand, NumberFromAReport)
{
  auto* const root = ZolSysDynamicCast<ZolFeatureObject>(drawing);
  const ZolVar<TestReport> report = ZolTake(new TestReport);
  const auto number = ZolTake(new ZolParameterObject("4"));
  // An empty report comes first, so a command that simply took the first report it finds would not
  // get the 4.
  root->AddChild(ZolTake(new TestReport));
  root->AddChild(report);
  report->AddChild(number);
  report->part = l;
  report->number = number;
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Parts");
  const ZolIView_var ofTable = ZolDrawingDriver::AddView(second, 1, {0, 0});
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(ofTable)->CreateTable({0, 0}, 2, 2, 10, 20, table);
  // Through its source object the table leads to the report; picking the table is how the command
  // learns which report to use.
  ZolSysDynamicCast<ZolTableObject>(ZolBaseUnknown_var(table))
      ->SetSourceObject(ZolTake(new TestReportTable(report)));
  AddLine(ofTable, {0, 60}, {10, 60});
  // The command must start on the sheet with the elements; the table is on the other one.
  drawing->SetCurrentSheet(sheet);

  Start();
  // The running command lets the user change sheets to reach the table. Picking the table below
  // brings the first sheet back, and creation goes on there as usual.
  EXPECT_TRUE(ZolEngine::PickInTree(MakePath({drawing, second}), 2));
  EXPECT_TRUE(drawing->GetCurrentSheet() == second);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 60));
  EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetPSO()->GetSize()) << "a line is no report";
  Click({30, -30});
  EXPECT_EQ("", GetBalloons()) << "none on another sheet";
  Click({20, -10});
  EXPECT_TRUE(drawing->GetCurrentSheet() == sheet);
  Click({10, 0});
  Click({20, 40});
  EXPECT_EQ("[4]", GetBalloons());
  PressButton(New, "OkButton");
  // Only the parameter changes, not the balloon. That 5 appears after the update shows that the
  // balloon is linked to the parameter and holds no copy of its text.
  number->SetText("5");
  UpdateAll();
  EXPECT_EQ("[5]", GetBalloons());

  Start();
  ZolEngine::PickInTree(MakePath({drawing, second}), 2);
  Click({20, -10});
  // The element here is not the part of the report, so GetParameters answers S_FALSE. The user
  // gets a message, and the balloon takes an ordinary number, 1.
  Click({10, 100});
  ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ("ReportReferencing", ZolDlgDriver::Messages()[0].name);
  EXPECT_EQ("[5][1]", GetBalloons());
  ZolEngine::Escape();
}
