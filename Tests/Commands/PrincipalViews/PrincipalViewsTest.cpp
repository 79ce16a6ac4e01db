/*
 * Tests the command that lays principal views of a 3D block on a drawing sheet: what it previews,
 * how its dialog, its manipulator and picks in the model change this, and what is left after a
 * commit, a cancel or an undo. The fixture puts the block into the scene and notes the views that
 * the sheet had before. A test starts the command, acts through the drivers of dialog, viewer and
 * engine, and compares texts from GetNewViews and GetBox. A pick stays selected when the command
 * ends, so a test that must begin from nothing uses StartAlone.
 */
#include "ViewTest.h"
#include "Zol2DViewer.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrawingObject.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolFrmWindow.h"
#include "ZolHostPrincipalViewsCmd.h"
#include "ZolI3DISOVisu.h"
#include "ZolISO.h"
#include "ZolPartAxisSystem.h"
#include "ZolPartElement.h"
#include "ZolPlmComponent.h"
#include "ZolQelViewBox.h"
#include "ZolSheetObject.h"
#include "ZolStandardObject.h"
#include "ZolViewObject.h"
#include "ZolViewer.h"
#include "ZolViewerDriver.h"

namespace {

/** A drawing of a block of 30 by 20 by 10, with its corner in the origin. */
class PrincipalViewsTest : public ViewTest {
protected:
  PrincipalViewsTest()
  {
    const auto block = ZolTake(new ZolPartElement("Box", {"ZolIBasicTool"}));
    // The block reaches from 0 to 30, 20 and 10, so a box fitted around it has its centre at 15,
    // 10, 5. The expected texts of GetBox rest on these numbers.
    block->SetBody(ZolPolyhedron::Extrude({}, {{{0, 0}, {30, 0}, {30, 20}, {0, 20}}}, {0, 0, 10}));
    _part->AddChild(block);
    ZolDrawingObject::Find(drawing)->SetScene(_part);
    // Taken once the scene is set and before a command runs, because GetNewViews cuts this text
    // off the later one. The undo stack is cleared last, so that GetUndoTitles shows nothing of
    // the setup.
    before = GetViews();
    ZolEngine::ClearUndo();
  }

  static void Start() { ZolEngine::Start("ZolHostPrincipalViewsCmd"); }
  static void StartAlone()
  {
    // What is selected when the command starts counts as a pick, so the selection has to be
    // emptied before Start.
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
    Start();
  }
  // Null when no such window is shown, which is how the tests see that the dialog is gone. A
  // window that exists but is hidden does not count.
  static ZolDlgDialog* GetDialog()
  {
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (window->GetName() == "PrincipalViews" && window->GetVisibility() == ZolDlgShow)
        return dynamic_cast<ZolDlgDialog*>(window);
    return nullptr;
  }
  // A second press on the same button takes its view off again. In these tests button n belongs to
  // the view of type n + 1: pCheckButton1 gives a 2 and pCheckButton5 a 6.
  static void Check(const char* button)
  {
    EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(GetDialog(), button)));
  }
  /** On the buttons of the view manipulator, whose centre is at 720, 490. */
  static void Press(float x, float y) { ZolViewerDriver::Click(ZolMathPoint2Df(x, 580 - y)); }
  // The element becomes a child of the part first, since the click is sent with the path that
  // leads from the part to it. It stays there when the command is left.
  void Pick(ZolPartElement* element)
  {
    _part->AddChild(element);
    const ZolPathElement path = MakePath({_part, element});
    ZolViewerDriver::ClickOn(&path, {});
  }

  static std::string Write(const ZolMathVector& v)
  {
    std::string text;
    // Rounding to whole numbers keeps small errors of the directions out of the texts, and a
    // negative zero is written as 0.
    for (int i = 0; i < 3; ++i) text += (i ? "," : "") + std::to_string(std::lround(v.Data()[i]));
    return text;
  }
  /** The type of each view with its directions to the right and upwards. */
  std::string GetViews() const
  {
    std::string views;
    const ZolFeatureObject& parent = *ZolSysDynamicCast<ZolFeatureObject>(sheet);
    for (int i = 1; i <= parent.GetChildCount(); ++i) {
      auto* const each = dynamic_cast<ZolViewObject*>(parent.GetChild(i));
      // Other children and the views that belong to the sheet itself are passed over. The view of
      // the fixture is not, so it is part of the text kept in before.
      if (!each || each->IsSheetsOwn()) continue;
      ZolMathPoint origin;
      ZolMathVector first, second;
      each->GetPlane(origin, first, second);
      views += std::to_string(each->GetViewType()) + "(" + Write(first) + " " + Write(second) + ")";
    }
    return views;
  }
  /** The first new one. */
  ZolBaseUnknown_var GetPrimaryView() const
  {
    const ZolFeatureObject& parent = *ZolSysDynamicCast<ZolFeatureObject>(sheet);
    for (int i = 1; i <= parent.GetChildCount(); ++i)
      if (auto* const each = dynamic_cast<ZolViewObject*>(parent.GetChild(i));
          each && !each->IsSheetsOwn() && each != ZolViewObject::Find(view))
        return each;
    return nullptr;
  }
  /** What is new. */
  std::string GetNewViews() const
  {
    const std::string views = GetViews();
    // New views are expected behind the old ones. If an old view has been turned or removed, the
    // text no longer begins with before, and the whole list is returned with a word in front, so
    // that a comparison fails and shows what happened.
    return views.starts_with(before) ? views.substr(before.size()) : "changed: " + views;
  }
  /** Its center and its extents between front and rear, right and left, top and bottom. */
  static std::string GetBox()
  {
    ZolISO& shown = *ZolFrmEditor::GetCurrentEditor()->GetISO();
    // The first shown object that offers the view box interface is taken. An empty text means that
    // no box is shown.
    for (int i = 0; i < shown.GetSize(); ++i)
      if (const ZolIQeiViewBox_var box = shown[i]) {
        ZolMathPoint center;
        double lengths[3];
        box->GetViewBoxAxisPos(center);
        // The lengths follow the axes of the box and not those of the model. The same block gives
        // 20,30,10 when it is seen along y, and 10,30,20 when it is seen along z.
        for (int k = 0; k < 3; ++k) box->GetViewBoxDim(static_cast<ZolViewBoxDim>(k), lengths[k]);
        return Write(center - ZolMathPoint()) + " " + Write(ZolMathVector(lengths));
      }
    return "";
  }

  const ZolVar<ZolPartElement> _part = ZolTake(new ZolPartElement("Part", {"ZolIPrtPart"}));
  std::string before;
};

// The view as long as nothing has turned it: type 1, x to the right and y upwards, thus seen from
// the positive z side.
constexpr char Front[] = "1(1,0,0 0,1,0)";

TEST_F(PrincipalViewsTest, ViewsArePreviewedLaidOnAPlaneChosenAndCommitted)
{
  Start();
  ASSERT_TRUE(GetDialog());
  EXPECT_EQ(GetNewViews(), Front);
  // Without a pick the box is a cube of 100 around the origin, whatever the size of the block.
  EXPECT_EQ(GetBox(), "0,0,0 100,100,100");

  const auto plane = ZolTake(new ZolPartElement("Plane", {"ZolIHWRPlane", "ZolPlane"}));
  // With x to the right and z upwards the cross product is 0,-1,0, which is this normal. That is
  // why the view expected next has these two directions and the box a depth of 20, the extent of
  // the block along y.
  plane->SetNormal({0, -1, 0});
  Pick(plane);
  EXPECT_EQ(GetNewViews(), "1(1,0,0 0,0,1)");
  EXPECT_EQ(GetBox(), "15,10,5 20,30,10");

  Check("pCheckButton1");
  Check("pCheckButton3");
  EXPECT_EQ(GetNewViews(), "1(1,0,0 0,0,1)2(0,1,0 0,0,1)4(1,0,0 0,1,0)");
  Check("pCheckButton1");
  const std::string chosen = "1(1,0,0 0,0,1)4(1,0,0 0,1,0)";
  EXPECT_EQ(GetNewViews(), chosen);
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(GetDialog());
  EXPECT_EQ(GetBox(), "");
  EXPECT_EQ(GetNewViews(), chosen);

  // Start, pick and check buttons have become one step, so a single undo removes both views and a
  // single redo brings both back.
  EXPECT_EQ(GetUndoTitles(), "[Principal Views]");
  ZolEngine::Undo();
  EXPECT_EQ(GetNewViews(), "");
  ZolEngine::Redo();
  EXPECT_EQ(GetNewViews(), chosen);

  Start();  // the choice is remembered, and the plane is still selected
  // The first pair is the committed one, the second the preview of the new command. Escape then
  // takes away the second pair alone.
  EXPECT_EQ(GetNewViews(), chosen + chosen);
  ZolEngine::Escape();
  EXPECT_EQ(GetNewViews(), chosen);
}

TEST_F(PrincipalViewsTest, ViewsStandOnThePaperAroundTheFirst)
{
  // Lists type and position of the new views, rounded, with a blank after each entry. The views of
  // the sheet itself and that of the fixture are left out.
  const auto getPlaces = [this] {
    std::string places;
    for (ZolViewObject* const each : ZolSysDynamicCast<ZolSheetObject>(sheet)->GetViewObjects())
      if (!each->IsSheetsOwn() && each != ZolViewObject::Find(view))
        places += std::to_string(each->GetViewType()) + ": " +
                  std::to_string(std::lround(each->GetPosition().GetX())) + "," +
                  std::to_string(std::lround(each->GetPosition().GetY())) + " ";
    return places;
  };
  ZolDrawingDriver::SetSheetFormat(sheet, 420, 300);
  Start();
  EXPECT_EQ(getPlaces(), "1: 210,150 ");
  EXPECT_EQ(ZolDlgDriver::Find(GetDialog(), "pCheckButton1")->GetTitle(), "Right view");
  Check("pCheckButton1");
  Check("pCheckButton4");
  EXPECT_EQ(getPlaces(), "1: 210,150 2: 330,150 5: 210,50 ");
  Check("pCheckButton5");  // the rear view needs a place beside the right one
  // With the former step of 120 the rear view would stand at 210 + 2 * 120 = 450, outside the
  // width of 420. The step is now 84, which gives 294 and 378, while the first view and the one
  // below it keep their places.
  EXPECT_EQ(getPlaces(), "1: 210,150 2: 294,150 5: 210,50 6: 378,150 ");
  ZolEngine::Escape();
}

TEST_F(PrincipalViewsTest, ADetailSheetTakesNone)
{
  // AddSheet leaves the new sheet as the current one, so this is the sheet that the command meets.
  const ZolISheet_var details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
  Start();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  ASSERT_EQ(ZolDlgDriver::Messages().size(), 1u);
  EXPECT_EQ(ZolDlgDriver::Messages()[0].text,
            "Go to another sheet first: 2D components are no views of the 3D model.");
  EXPECT_EQ(ZolSysDynamicCast<ZolSheetObject>(details)->GetViewObjects().size(), 2u) << "its own";
}

TEST_F(PrincipalViewsTest, WhatIsNotCommittedIsTakenBack)
{
  // Ways to leave the command without a commit. The undo is done twice because the check button
  // was a step of its own: the first one takes back that choice, the second the start of the
  // command.
  const std::pair<const char*, std::function<void()>> ends[] = {
      {"Escape", [] { ZolEngine::Escape(); }},
      {"Cancel", [] { ZolDlgDriver::PressCancel(GetDialog()); }},
      {"closed", [] { ZolDlgDriver::CloseWindow(GetDialog()); }},
      {"undo", [] { ZolEngine::Undo(), ZolEngine::Undo(); }},
      {"deleted", [this] { Delete(GetPrimaryView()); }}};
  for (const auto& [name, end] : ends) {
    SCOPED_TRACE(name);
    Start();
    Check("pCheckButton2");
    // This also shows that the round before was not remembered. If it had been, the view of type 3
    // would be there from the start and the press would have taken it off.
    EXPECT_EQ(GetNewViews(), std::string(Front) + "3(0,0,1 0,1,0)");
    end();
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_FALSE(GetDialog());
    EXPECT_EQ(GetNewViews(), "");
    // Nothing may be left to redo either, or the abandoned views could come back without their
    // command.
    EXPECT_FALSE(ZolEngine::Redo());
  }
}

TEST_F(PrincipalViewsTest, AnUndoTakesBackTheLastChoice)
{
  const auto plane = ZolTake(new ZolPartElement("Plane", {"ZolIHWRPlane", "ZolPlane"}));
  plane->SetNormal({0, -1, 0});
  const std::function<void()> choices[] = {[] { Check("pCheckButton1"); },  // the right view
                                           [] { Press(754, 490); },         // the manipulator turns the box
                                           [&] { Pick(plane); }, [] { Check("pCheckButton3"); }};
  // Joins all that a choice can change here: the views, the box and one digit for each of three
  // check buttons. It needs an open dialog, since the buttons are used without a test for null.
  const auto getState = [this] {
    std::string state = GetNewViews() + " " + GetBox() + " ";
    for (const char* const button : {"pCheckButton1", "pCheckButton2", "pCheckButton3"})
      state += std::to_string(
          dynamic_cast<ZolDlgCheckButton*>(ZolDlgDriver::Find(GetDialog(), button))->GetState());
    return state;
  };
  Start();
  std::vector<std::string> states{getState()};
  for (const auto& choose : choices) {
    choose();
    // A choice that left no trace in the state would make the comparisons after the undo
    // worthless.
    EXPECT_NE(states.back(), getState());
    states.push_back(getState());
  }
  // Walks from the last state but one down to the first. There are five states after four choices,
  // so i runs 3, 2, 1, 0, with one undo for each.
  for (std::size_t i = states.size() - 1; i-- > 0;) {
    EXPECT_TRUE(ZolEngine::Undo());
    ASSERT_TRUE(GetDialog()) << i;
    EXPECT_EQ(states[i], getState());
  }
  for (std::size_t i = 1; i < states.size(); ++i) {
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(states[i], getState());
  }
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_EQ(GetUndoTitles(), "[Principal Views]");
}

TEST_F(PrincipalViewsTest, TheManipulatorTurnsTheBox)
{
  // Without a pick a side button chooses that side of the box, so the type changes: "left" gives a
  // 3, seen from negative x. After an axis system was picked the same button turns the box and the
  // type stays 1; the view is then seen from the opposite side, here positive x.
  const struct {
    const char* button;
    float x, y;
    const char *side, *turned;  // before and after an axis system was picked
    // After the pick a press on a rotate button turns by 30 degrees, so three are needed for the
    // 90 that one press gives without it.
    int presses = 1;            // then, for a quarter turn
  } cases[] = {{"left", 686, 490, "3(0,0,1 0,1,0)", "1(0,0,-1 0,1,0)"},
               {"right", 754, 490, "2(0,0,-1 0,1,0)", "1(0,0,1 0,1,0)"},
               {"top", 720, 524, "4(1,0,0 0,0,-1)", "1(1,0,0 0,0,1)"},
               {"bottom", 720, 456, "5(1,0,0 0,0,1)", "1(1,0,0 0,0,-1)"},
               {"rotate left", 707, 490, "1(0,-1,0 1,0,0)", "1(0,-1,0 1,0,0)", 3},
               {"rotate right", 733, 490, "1(0,1,0 -1,0,0)", "1(0,1,0 -1,0,0)", 3}};
  for (const auto& row : cases) {
    SCOPED_TRACE(row.button);
    StartAlone();
    Press(row.x, row.y);
    EXPECT_EQ(GetNewViews(), row.side);
    ZolEngine::Escape();

    StartAlone();
    Pick(ZolTake(new ZolPartAxisSystem(ZolMathAxis())));
    EXPECT_EQ(GetBox(), "15,10,5 10,30,20");
    for (int i = 0; i < row.presses; ++i) Press(row.x, row.y);
    EXPECT_EQ(GetNewViews(), row.turned);
    Press(720, 490);  // the centre commits
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_EQ(GetNewViews(), row.turned);
    ZolEngine::Undo();
    EXPECT_EQ(GetNewViews(), "");
  }
}

TEST_F(PrincipalViewsTest, TheManipulatorIsThereAlsoWhenTheWindowWhereItBeganWasClosed)
{
  ZolFrmWindow* const space = ZolDrawingDriver::Add3DWindow(drawing, {0, 0, 50}, {0, 0, -1}, {0, 1, 0});
  StartAlone();
  {
    // The request is put into a turn of its own, which is over before the pick. The window in
    // which the command began is then gone while the command goes on.
    const ZolEngine::Turn turn;
    space->RequestDelayedDestruction();
  }
  Pick(ZolTake(new ZolPartAxisSystem(ZolMathAxis())));
  Press(720, 490);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(GetNewViews(), Front);
}

TEST_F(PrincipalViewsTest, AClickOnNothingCommitsInSpaceToo)
{
  ZolDrawingDriver::Add3DWindow(drawing, {0, 0, 50}, {0, 0, -1}, {0, 1, 0});
  StartAlone();
  Pick(ZolTake(new ZolPartAxisSystem(ZolMathAxis())));
  EXPECT_TRUE(GetDialog()) << "that was something";
  // No element is under this point. The pick before it hit one and therefore kept the dialog open.
  ZolViewerDriver::Click(ZolMathPoint2Df(100, 100));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(GetNewViews(), Front);
}

TEST_F(PrincipalViewsTest, SettingsSayWhatAPickDoes)
{
  // In the second row the plane is followed but the size is kept: the cube of 100 moves its centre
  // to y = 50, half its depth behind the plane, so that its front lies at y = 0. In the third row
  // the box is fitted to the block but the view keeps its direction.
  const struct {
    int changesPlane, resizes;
    const char *views, *box;
  } cases[] = {{1, 1, "1(1,0,0 0,0,1)", "15,10,5 20,30,10"},
               {1, 0, "1(1,0,0 0,0,1)", "0,50,0 100,100,100"},
               {0, 1, Front, "15,10,5 10,30,20"}};
  for (const auto& row : cases) {
    SetOption("ChangePrimaryViewPlaneSetting", row.changesPlane);
    SetOption("ResizeViewBoxOn3DSetting", row.resizes);
    StartAlone();
    const auto plane = ZolTake(new ZolPartElement("Plane", {"ZolIHWRPlane", "ZolPlane"}));
    plane->SetNormal({0, -1, 0});
    Pick(plane);
    EXPECT_EQ(GetNewViews(), row.views);
    EXPECT_EQ(GetBox(), row.box);
    ZolEngine::Escape();
  }
  // With both settings off a click on empty paper still commits.
  SetOption("ResizeViewBoxOn3DSetting", 0);
  SetOption("ChangePrimaryViewPlaneSetting", 0);
  StartAlone();
  ZolViewerDriver::Click(ZolMathPoint2D(-50, -50));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(GetNewViews(), Front);
}

TEST_F(PrincipalViewsTest, TheBoxIsSeenInSpace)
{
  auto* const viewer = new Zol3DViewer(ZolDialog::GetMainWindow(), "Space", 0, 800, 600);
  ZolISO& shown = *ZolFrmEditor::GetCurrentEditor()->GetISO();
  shown.AddViewpoint(viewer->GetMain3DViewpoint(), {ZolI3DISOVisu::ClassId()});
  const auto getExtents = [viewer] {
    // The records are read from the current viewer, so this one is made current for the reading
    // and the usual one is put back before returning.
    ZolViewer* const usual = ZolViewer::GetCurrentViewer();
    ZolViewer::SetCurrentViewer(viewer);
    // If nothing is drawn these values stay as they are and the result is 0 - 1e6 in both
    // directions. This is the -1000000 expected after Escape.
    double low[] = {1e6, 1e6}, high[] = {0, 0};
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      for (const ZolMathPoint2D& point : record.GetPoints())
        for (const int i : {0, 1}) {
          const double place = i ? point.GetY() : point.GetX();
          low[i] = std::min(low[i], place);
          high[i] = std::max(high[i], place);
        }
    ZolViewer::SetCurrentViewer(usual);
    return Write({high[0] - low[0], high[1] - low[1], 0});
  };
  Start();
  EXPECT_EQ(getExtents(), "100,100,0");
  Pick(ZolTake(new ZolPartAxisSystem(ZolMathAxis())));
  EXPECT_EQ(getExtents(), "30,20,0");
  ZolEngine::Escape();
  EXPECT_EQ(getExtents(), "-1000000,-1000000,0");
  // The viewpoint belongs to the viewer, so it is taken out of the set before the viewer is asked
  // to go.
  shown.RemoveViewpoint(viewer->GetMain3DViewpoint(), {ZolI3DISOVisu::ClassId()});
  const ZolEngine::Turn turn;
  viewer->RequestDelayedDestruction();
}

TEST_F(PrincipalViewsTest, APlaneCountsWhereItsPartStandsInTheAssembly)
{
  const auto car = ZolPlmComponent::NewProduct("Car");
  const auto shape = ZolPlmComponent::NewRepresentation("Shape", _part);
  // Turns x into y and y into -x. The normal 0,-1,0 of the plane becomes 1,0,0, and the centre
  // 15,10,5 of the block becomes -10,15,5, which the shift by 100 brings to 90,15,5.
  const ZolMath3x3Matrix quarterTurn({0, 1, 0}, {-1, 0, 0}, {0, 0, 1});
  car->AddInstance(shape, "Shape.1")->SetPlacement({quarterTurn, {100, 0, 0}});
  const ZolVar<ZolPlmComponent> root = car->Open();
  ZolDrawingObject::Find(drawing)->SetScene(root);

  const auto plane = ZolTake(new ZolPartElement("Plane", {"ZolIMeasurablePlane"}));
  plane->SetNormal({0, -1, 0});
  _part->AddChild(plane);
  Start();
  // The path has to contain the instance, as this is what carries the placement. Pick would build
  // a path from the part alone.
  const ZolPathElement path = MakePath({root, root->GetChild(1), _part, plane});
  ZolViewerDriver::ClickOn(&path, {});
  EXPECT_EQ(GetNewViews(), "1(0,1,0 0,0,1)");
  EXPECT_EQ(GetBox(), "90,15,5 20,30,10");
  ZolEngine::Escape();
}

TEST_F(PrincipalViewsTest, AStandardMayPlaceBoxesByACorner)
{
  ZolStandardObject::Get()->SetParameter("ViewBox.AxisMode", "1");
  ZolStandardObject::Get()->SetParameter("ViewBox.Length", "40");
  // In these rows the corner lies on the side of the block that is nearer to the plane. A plane at
  // 5 is 5 away from the side at 0 and 15 from that at 20, so it gives 0; a plane at 25 gives 20.
  const struct {
    double y;  // of the plane; the block lies between 0 and 20
    const char* box;
  } cases[] = {{-50, "0,0,0 20,30,10"}, {5, "0,0,0 20,30,10"}, {25, "0,20,0 20,30,10"}};
  for (const auto& row : cases) {
    SCOPED_TRACE(row.y);
    StartAlone();
    EXPECT_EQ(GetBox(), "0,0,0 40,40,40");
    Press(754, 490);  // the side on the right
    EXPECT_EQ(GetBox(), "40,0,0 40,40,40");
    Press(686, 490);
    const auto plane = ZolTake(new ZolPartElement("Plane", {"ZolPlane"}, {0, row.y, 0}));
    plane->SetNormal({0, -1, 0});
    Pick(plane);
    EXPECT_EQ(GetBox(), row.box);
    ZolEngine::Escape();
  }
}

TEST_F(PrincipalViewsTest, APickInAnEmptyDrawingLeavesTheBoxAlone)
{
  ZolDrawingObject::Find(drawing)->SetScene(nullptr);
  ZolStandardObject::Get()->SetParameter("ViewBox.AxisMode", "1");
  StartAlone();
  Pick(ZolTake(new ZolPartAxisSystem(ZolMathAxis())));
  // There is no block to fit the box to, so position and size stay as they were at the start.
  EXPECT_EQ(GetBox(), "0,0,0 100,100,100");
  Press(754, 490);  // the side on the right: the corner goes there
  EXPECT_EQ(GetBox(), "100,0,0 100,100,100");
  ZolEngine::Escape();
}

TEST_F(PrincipalViewsTest, ARefusedTurnIsForgotten)
{
  StartAlone();
  Pick(ZolTake(new ZolPartAxisSystem(ZolMathAxis())));
  // Without a scene the turn cannot be carried out, which the check log confirms. The scene is put
  // back before the next press.
  ZolDrawingObject::Find(drawing)->SetScene(nullptr);
  Press(754, 490);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  ZolDrawingObject::Find(drawing)->SetScene(_part);
  Press(754, 490);
  // If the refused turn had been kept, two quarters would have been done and the view would point
  // to -1,0,0 on its right.
  EXPECT_EQ(GetNewViews(), "1(0,0,1 0,1,0)") << "one quarter";
  ZolEngine::Escape();
}

class RefusingCmd : public ZolHostPrincipalViewsCmd {
public:
  // Everything up to the commit works as in the base class, so the views exist when the refusal
  // comes.
  HRESULT CommitViews(const ZolListValZolBaseUnknown_var&) override { return E_FAIL; }
};

TEST_F(PrincipalViewsTest, ViewsThatCannotBeCommittedAreTakenBack)
{
  {
    const ZolEngine::Turn turn;
    new RefusingCmd;
  }
  EXPECT_EQ(GetNewViews(), Front);
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  ZolEngine::Escape();
  EXPECT_EQ(GetNewViews(), "");
  EXPECT_EQ(GetUndoTitles(), "");
  // The command must also give back the current view, not just remove its own ones.
  ZolIView_var current;
  sheet->GetCurrentView(current);
  EXPECT_EQ(current, view);
}

/** Knows no view until a plane is picked. */
class WaitingCmd : public ZolHostPrincipalViewsCmd {
public:
  HRESULT ComputePrimaryView(const ZolIQeiViewBox_var& box, ZolBaseUnknown_var& primaryView) override
  {
    // The first call fails and the later ones go to the base class. It counts calls and does not
    // look at what was picked; the pick merely leads to the next call.
    return _tries++ ? ZolHostPrincipalViewsCmd::ComputePrimaryView(box, primaryView) : E_FAIL;
  }

private:
  int _tries = 0;
};

TEST_F(PrincipalViewsTest, NothingIsCommittedBeforeThereIsAView)
{
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
  {
    const ZolEngine::Turn turn;
    new WaitingCmd;
  }
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  // OK is pressed twice to show that the first refusal does not change the second. The dialog must
  // still be there each time, as the next press needs it.
  for (int i = 0; i < 2; ++i) {
    EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
    EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "NULL handler"));
    ASSERT_TRUE(GetDialog());
  }
  const auto plane = ZolTake(new ZolPartElement("Plane", {"ZolPlane"}));
  Pick(plane);
  EXPECT_EQ(GetNewViews(), Front);
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(GetNewViews(), Front);
}

}  // namespace
