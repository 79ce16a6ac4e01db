/*
 * Exercises the back clipping plane of drawing views: switching it on and off, and the edition
 * that follows, with its panel, its viewer and a plane that can be dragged. Drags, typed numbers
 * and picked planes change only what the panel shows; the view takes the depth on Apply or OK, and
 * Close or Escape drops what is pending. The helpers read the panel, the drawn records and the
 * view's clipping separately, so a test can tell shown and stored depth apart. At the end the
 * shapes of the plane are tested by themselves, without a view.
 */
#include <sstream>

#include "ViewTest.h"
#include "Zol2DViewer.h"
#include "Zol3DPrimitives.h"
#include "ZolDlgDriver.h"
#include "ZolDlgSpinner.h"
#include "ZolDrawingDriver.h"
#include "ZolDrawingObject.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolI3DISOVisu.h"
#include "ZolISO.h"
#include "ZolIWkvClipping.h"
#include "ZolManipulator.h"
#include "ZolOwned.h"
#include "ZolPartElement.h"
#include "ZolQelBackClippingPlaneEditionCmd.h"
#include "ZolQelBackClippingPlaneViewerPanel.h"
#include "ZolViewerDriver.h"
#include "ZolWkvPlaneManipulationAgent.h"

namespace {

/** Two views on a part, from above: what lies behind them has a negative z. */
class BackPlaneTest : public ViewTest {
protected:
  BackPlaneTest() : ViewTest({0, 0}, ZolMathPoint2D(200, 0))
  {
    const auto box = ZolTake(new ZolPartElement("Box", {"ZolIBasicTool"}));
    // The box starts at z = -40 and is 30 high, so it lies behind the view, from 10 to 40 deep.
    box->SetBody(ZolPolyhedron::Extrude({{0, 0, -40}, {1, 0, 0}, {0, 1, 0}},
                                        {{{0, 0}, {30, 0}, {30, 20}, {0, 20}}}, {0, 0, 30}));
    _part->AddChild(box);
    ZolDrawingObject::Find(drawing)->SetScene(_part);
    // The activation works on the selected views, so each test starts with one selected.
    Select({view});
    // What the setup did must not show up in the undo titles, nor be undone by a test.
    ZolEngine::ClearUndo();
  }

  static ZolFrmEditor& GetEditor() { return *ZolFrmEditor::GetCurrentEditor(); }
  static void Switch(const char* action)
  {
    ZolEngine::Start("ZolQelBackClippingPlaneActivationCmd", const_cast<char*>(action));
  }
  static void Activate() { Switch("ActivateBackClipPlane"); }

  /** The depth of a view, "off" without back plane. */
  static std::string GetDepth(const ZolIView_var& view)
  {
    const ZolIWkvClipping_var clipping = view;
    unsigned char isActive = 0;
    double depth = 0;
    clipping->GetBackClippingPlaneActivation(isActive);
    clipping->GetBackClippingPlaneDepth(&depth);
    return isActive ? Write(depth) : "off";
  }
  static std::string Write(double value)
  {
    std::ostringstream out;
    // Rounding to thousandths keeps noise of the arithmetic out of the compared strings:
    // 24.9999999 is written as 25.
    out << std::round(value * 1000) / 1000;
    return out.str();
  }

  // Looks among the open windows at each call, because a panel goes away with its edition. Null
  // means that none is open, which ExpectEnd relies on; the two functions that follow need an open
  // one.
  static ZolQelBackClippingPlaneViewerPanel* GetPanel()
  {
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (auto* const panel = dynamic_cast<ZolQelBackClippingPlaneViewerPanel*>(window)) return panel;
    return nullptr;
  }
  static ZolDlgSpinner* GetSpinner()
  {
    return dynamic_cast<ZolDlgSpinner*>(ZolDlgDriver::Find(GetPanel(), "DepthSpinner"));
  }
  static ZolViewer& GetViewer()
  {
    return *dynamic_cast<ZolViewer*>(ZolDlgDriver::Find(GetPanel(), "MyViewer3D"));
  }
  /** What the panel's viewer shows in a colour. */
  static std::vector<ZolDrawRecord> GetSeen(int color)
  {
    ZolViewer* const usual = ZolViewer::GetCurrentViewer();
    // The records are those of the current viewer, so the panel's viewer takes that role for a
    // moment. Without the way back, later clicks would go to the wrong viewer.
    ZolViewer::SetCurrentViewer(&GetViewer());
    std::vector<ZolDrawRecord> seen = ZolViewerDriver::Records();
    ZolViewer::SetCurrentViewer(usual);
    std::erase_if(seen,
                  [&](const ZolDrawRecord& record) { return record.attributes.GetColorIndex() != color; });
    return seen;
  }
  /** From the side: x and z. */
  static std::vector<ZolDrawRecord> GetSeenFromSide(int color)
  {
    Zol3DViewpoint& camera = *GetViewer().GetMain3DViewpoint();
    // The camera is changed in place, so a copy is kept to restore it. A test can go on with the
    // viewer as it was.
    const auto start = ZolTake(new Zol3DViewpoint(camera));
    camera.SetCamera(*ZolTake(new Zol3DViewpoint));
    // A quarter turn about x, applied to a fresh camera, brings the model's z onto the picture's
    // y. Whatever the panel did to its camera has no influence.
    camera *= Zol4x4Matrix({1, 0, 0}, {0, 0, 1}, {0, -1, 0}, {0, 0, 0});
    const std::vector<ZolDrawRecord> seen = GetSeen(color);
    camera.SetCamera(*start);
    return seen;
  }
  /** The depth in the panel and that of the blue plane, which are the same. */
  static std::string GetShown()
  {
    // The spinner holds a thousandth of the number it shows, so 0.025 becomes 25.
    const std::string number = Write(GetSpinner()->GetValue() * 1000);
    const auto planes = GetSeenFromSide(251);
    const std::string plane = planes.empty() ? "none" : Write(-planes[0].GetPoints()[0].GetY());
    // When the two differ, the result reads like "25 but 24", so a comparison with one number
    // fails and names both.
    return plane == number ? number : number + " but " + plane;
  }

  /** Of the back plane in the viewer. */
  static Zol3DManipulator* GetManipulator()
  {
    // The first shape of the editor that has a manipulator is taken. Without a running edition
    // there is none and the result is null.
    ZolISO& shown = *GetEditor().GetISO();
    for (int i = 0; i < shown.GetSize(); ++i)
      if (const ZolI3DISOVisu_var visu = shown[i])
        if (ZolManipulator* const manipulator = visu->GiveRep()->GetManipulator())
          return dynamic_cast<Zol3DManipulator*>(manipulator);
    return nullptr;
  }
  // Imitates a drag along z: the manipulator is moved first and then announces it, because the
  // notification carries no position. DragTo(-25) passes through -12.5, and one end notification
  // closes the drag.
  static void DragTo(double z)
  {
    const auto send = [](ZolNotification* event) {
      // The turn lasts until the notification has been sent, so each one is handled in a turn of
      // its own.
      const ZolEngine::Turn turn(ZolEngine::Moves);
      GetManipulator()->SendNotification(GetManipulator()->GetFather(), ZolTake(event));
    };
    for (const double place : {z / 2, z}) {
      ZolMathAxis position = GetManipulator()->GetPosition();
      position.SetOrigin({0, 0, place});
      GetManipulator()->SetPosition(position);
      send(new ZolManipulate);
    }
    send(new ZolEndManipulate);
  }
  void Pick(ZolPartElement* element)
  {
    // The element must be a child of the part before the click, since the path leads from the part
    // down to it.
    _part->AddChild(element);
    const ZolPathElement path = MakePath({_part, element});
    ZolViewerDriver::ClickOn(&path, {});
  }

  static int CountShapes()
  {
    ZolISO& shown = *GetEditor().GetISO();
    int count = 0;
    // Counts the entries that can be drawn. The helper expects 0 once the edition is over.
    for (int i = 0; i < shown.GetSize(); ++i) count += ZolI3DISOVisu_var(shown[i]) != nullptr;
    return count;
  }
  /** Nothing of the edition is left. */
  static void ExpectEnd()
  {
    EXPECT_EQ(GetState(), "");
    EXPECT_EQ(GetPanel(), nullptr);
    EXPECT_EQ(CountShapes(), 0);
  }

  const ZolVar<ZolPartElement> _part = ZolTake(new ZolPartElement("Part", {"ZolIPrtPart"}));
};

TEST_F(BackPlaneTest, BackPlanesOfSelectedViewsAreSwitchedOnAndTheFirstIsPlaced)
{
  const ZolIView_var locked = ZolDrawingDriver::AddView(sheet, 1, {0, -200});
  ZolDrawingDriver::SetViewState(locked, 1, 1, 0);
  // The text and the locked view are there to be skipped; the other two are switched on.
  Select({view, AddText(0, 0), locked, other});
  Activate();
  EXPECT_EQ(GetDepth(view) + GetDepth(locked) + GetDepth(other), "0off0");
  // Each view that was switched on has its own undo step, so there are two and not three.
  EXPECT_EQ(GetUndoTitles(), "[Activate Back Clipping Plane][Activate Back Clipping Plane]");
  EXPECT_EQ(GetPanel()->GetTitle(), "Back Clipping Plane");
  ZolDlgDriver::SpinShown(GetSpinner(), 12);
  ZolDlgDriver::PressOK(GetPanel());
  ExpectEnd();
  // Only the first selected view is edited; the other keeps the depth 0 it was switched on with.
  EXPECT_EQ(GetDepth(view) + " " + GetDepth(other), "12 0");

  Switch("DeactivateBackClipPlane");
  EXPECT_EQ(GetDepth(view) + GetDepth(other), "offoff");
  ExpectEnd();
  while (ZolEngine::Undo()) {
  }
  EXPECT_EQ(GetDepth(view) + GetDepth(other), "offoff");
}

TEST_F(BackPlaneTest, TheDepthFollowsDragsAndNumbersAndIsWrittenWhenApplied)
{
  Activate();
  DragTo(-25);
  EXPECT_EQ(GetShown(), "25");
  // A drag changes the panel alone until it is applied.
  EXPECT_EQ(GetDepth(view), "0");
  ZolDlgDriver::PressApply(GetPanel());
  EXPECT_EQ(GetDepth(view), "25");

  ZolDlgDriver::SpinShown(GetSpinner(), 40);
  EXPECT_EQ(GetShown(), "40");
  DragTo(30);  // before the view
  // The plane cannot come before the view, so the depth stops at its least value.
  EXPECT_EQ(GetShown(), "0.001");
  DragTo(-30);
  ZolDlgDriver::PressApply(GetPanel());
  EXPECT_EQ(GetUndoTitles(),
            "[Back Clipping Plane Depth][Back Clipping Plane Depth][Activate Back Clipping Plane]");
  // Undo and redo also work while the panel is open, and spinner and plane follow the view's
  // depth.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetDepth(view) + " " + GetShown(), "25 25");
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(GetDepth(view) + " " + GetShown(), "30 30");

  DragTo(-50);
  ZolDlgDriver::PressClose(GetPanel());
  ExpectEnd();
  EXPECT_EQ(GetDepth(view), "30");
  // The two applied depths have become one step now that the edition is over, so a single Undo
  // leads from 30 back to 0.
  EXPECT_EQ(GetUndoTitles(), "[Back Clipping Plane Depth][Activate Back Clipping Plane]");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetDepth(view), "0");
}

/** As a host may extend it. */
class ToldPlaneEdition : public ZolQelBackClippingPlaneEditionCmd {
public:
  // Static, so that the test can read it after the command has gone.
  static inline std::string told;

private:
  // The comma appends the word and then returns 1.
  unsigned char Action_EndPlaneDrag(void*) override { return told += "dragged ", 1; }
  unsigned char Action_Close(void*) override { return told += "closed ", 1; }
};

TEST_F(BackPlaneTest, ADerivedCommandHearsOfDragsAndOfTheEnd)
{
  Activate();
  // The view keeps its back plane, but the usual edition has to end before the derived one takes
  // over.
  ZolDlgDriver::PressClose(GetPanel());
  {
    const ZolEngine::Turn turn;
    // The command is created within a turn of the engine, which the closing brace ends before the
    // drags begin.
    new ToldPlaneEdition;
  }
  DragTo(-25);
  DragTo(-30);
  ZolDlgDriver::PressClose(GetPanel());
  ExpectEnd();
  // Each drag consists of two moves and one end, and only the end is told.
  EXPECT_EQ(ToldPlaneEdition::told, "dragged dragged closed ");
}

TEST_F(BackPlaneTest, ParallelPlanesBehindTheViewCanBePicked)
{
  struct {
    const char* kind;
    std::initializer_list<const char*> interfaces;
    ZolMathVector normal;
    double z;
    const char* depth;
  } const cases[] = {
      {"Plane", {"ZolIMfPlane", "ZolPlane"}, {0, 0, 1}, -15, "15"},
      {"Plane", {"ZolIMfPlane", "ZolPlane"}, {0, 0, -2}, -16, "16"},
      {"before the view", {"ZolIMfPlane", "ZolPlane"}, {0, 0, 1}, 15, "5"},
      {"slanted", {"ZolIMfPlane", "ZolPlane"}, {0, 1, 1}, -15, "5"},
      {"ZolPlaneSurface", {"ZolSurface", "ZolPlane"}, {0, 0, 1}, -17, "17"},
      {"ZolRevolutionSurface", {"ZolSurface"}, {0, 0, 1}, -18, "18"},
      {"ZolCylinder", {"ZolSurface"}, {0, 0, 1}, -19, "5"},
  };
  for (const auto& [kind, interfaces, normal, z, depth] : cases) {
    SCOPED_TRACE(kind);
    Activate();
    ZolDlgDriver::SpinShown(GetSpinner(), 5);
    // The origin lies off the view's axis at (7,8), and still z alone gives the depth.
    const auto picked = ZolTake(new ZolPartElement(kind, interfaces, {7, 8, z}));
    picked->SetNormal(normal);
    if (interfaces.begin()[0] == std::string("ZolSurface")) {
      const auto face = ZolTake(new ZolPartElement("Face", {"ZolIBRepAccess", "ZolIMfGeom"}));
      const auto plane = ZolTake(new ZolPartElement("Plane", {"ZolSurface", "ZolPlane"}, {0, 0, z}));
      // The surface of revolution is no plane by itself and is accepted through its simpler
      // surface. The cylinder gets one as well and is refused nonetheless.
      picked->SetSimplerSurface(plane);
      face->SetSurface(picked);
      Pick(face);
    } else {
      Pick(picked);
    }
    EXPECT_EQ(GetShown(), depth);
    while (ZolCheckLog::Expect("", "Failed GetPlaneAttributes ")) EXPECT_EQ(kind, std::string("ZolCylinder"));
    ZolEngine::Escape();
    ExpectEnd();
  }
}

TEST_F(BackPlaneTest, WhatTheViewIsClippedByIsShownAtBothEnds)
{
  const ZolIWkvClipping_var clipping = view;
  // Both profiles are set once, and the type chosen in the loop decides which of them counts.
  clipping->SetCircularProfile({5, 5}, 10);
  clipping->SetPolygonalProfile({{0, 0}, {20, 0}, {0, 20}});
  struct {
    int type;
    double left, right;
    // The expected extent in x follows from the profile: a circle around 5 with radius 10 reaches
    // from -5 to 15, the triangle from 0 to 20.
    std::size_t edges;
  } const cases[] = {{ZolIWkvClipping::None, -50, 50, 0},
                     {ZolIWkvClipping::Frame, -50, 50, 4},
                     {ZolIWkvClipping::Circular, -5, 15, 2},
                     {ZolIWkvClipping::Polygonal, 0, 20, 3}};
  for (const auto& [type, left, right, edges] : cases) {
    SCOPED_TRACE(type);
    clipping->SetClippingType(type);
    Activate();
    ZolDlgDriver::SpinShown(GetSpinner(), 8);
    std::size_t edgeCount = 0;
    for (const ZolDrawRecord& record : GetSeenFromSide(246)) {
      const auto& points = record.GetPoints();
      // Only lines from the front to the back are counted. With a depth of 8 they are 8 long from
      // this side, while the outlines at both ends have no height.
      if (points.size() == 2 && std::abs(points[0].GetY() - points[1].GetY()) > 7.9) ++edgeCount;
    }
    EXPECT_EQ(edgeCount, edges);
    // Starting from 0 is correct here because 0 lies within each of the expected extents.
    double least = 0, most = 0;
    const ZolDrawRecord back = GetSeenFromSide(251).at(0);
    for (const ZolMathPoint2D& point : back.GetPoints()) {
      least = std::min(least, point.GetX());
      most = std::max(most, point.GetX());
    }
    EXPECT_NEAR(least, left, 0.1);
    EXPECT_NEAR(most, right, 0.1);
    // Closing the window by itself has to end the edition just as the buttons do.
    ZolDlgDriver::CloseWindow(GetPanel());
    ExpectEnd();
  }
}

TEST_F(BackPlaneTest, TheModelIsSeenAsTheViewLiesOnTheSheet)
{
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {0, -200}, ZolPI / 2);
  const ZolIWkvClipping_var clipping = turned;
  // The legs have different lengths, so a turn the wrong way or a mirrored picture would be
  // noticed.
  clipping->SetPolygonalProfile({{0, 0}, {20, 0}, {0, 10}});
  clipping->SetClippingType(ZolIWkvClipping::Polygonal);
  Select({turned});
  Activate();
  const auto front = GetSeen(246);
  ASSERT_FALSE(front.empty());
  const auto& apexes = front[0].GetPoints();
  ASSERT_GE(apexes.size(), 3u);
  // A quarter turn takes (20,0) to (0,20) and (0,10) to (-10,0). The differences to the first
  // corner are compared, so the place of the picture does not matter.
  EXPECT_LT((apexes[1] - apexes[0] - ZolMathVector2D(0, 20)).Norm(), 1e-3);
  EXPECT_LT((apexes[2] - apexes[0] - ZolMathVector2D(-10, 0)).Norm(), 1e-3);
}

TEST_F(BackPlaneTest, AnUnchangedDepthIsNoStep)
{
  Activate();
  ZolDlgDriver::PressApply(GetPanel());
  // This is the least depth the panel can show. It counts as unchanged, so the stored depth
  // remains exactly 0.
  ZolDlgDriver::SpinShown(GetSpinner(), 0.001);
  ZolDlgDriver::PressOK(GetPanel());
  ExpectEnd();
  EXPECT_EQ(GetDepth(view), "0");
  EXPECT_EQ(GetUndoTitles(), "[Activate Back Clipping Plane]");
}

TEST_F(BackPlaneTest, AViewThatIsLockedMeanwhileKeepsItsDepth)
{
  Activate();
  ZolDlgDriver::SpinShown(GetSpinner(), 12);
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  ZolDlgDriver::PressApply(GetPanel());
  // Apply writes nothing to the locked view, and the panel keeps the number so that it can be
  // applied later.
  EXPECT_EQ(GetDepth(view) + " " + GetShown(), "0 12");
  ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  ZolDlgDriver::PressApply(GetPanel());
  EXPECT_EQ(GetDepth(view), "12");
  ZolDlgDriver::SpinShown(GetSpinner(), 15);
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  // OK cannot write either, so the panel stays open instead of losing the number.
  ZolDlgDriver::PressOK(GetPanel());
  EXPECT_EQ(GetDepth(view) + " " + GetShown(), "12 15");  // the panel waits
  ZolDlgDriver::PressClose(GetPanel());
  ExpectEnd();
}

TEST_F(BackPlaneTest, TheEditionEndsWithItsView)
{
  Activate();
  DragTo(-5);
  ZolEngine::Escape();
  ExpectEnd();
  EXPECT_EQ(GetDepth(view), "0");

  Activate();
  Activate();  // again, while it runs
  EXPECT_NE(GetPanel(), nullptr);
  Delete(view);
  ExpectEnd();

  Select({other});
  Activate();
  // Undoing the activation takes the plane away from under the running edition, which has to end
  // with it.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetDepth(other), "off");
  ExpectEnd();
  Select({});
  Activate();
  ExpectEnd();
  // Started directly and with nothing selected, the edition has no view to work on and ends at
  // once.
  ZolEngine::Start("ZolQelBackClippingPlaneEditionCmd");
  ExpectEnd();
}

/** The face of a circle: its center, and its rim once around. */
static std::vector<ZolMathPoint> GetFan(ZolWkvPlaneManipulationAgent* agent)
{
  const ZolI3DISOVisu_var visu = agent;
  // Lets go of the representation built before, so that the next line gets one of the present
  // shape.
  visu->UnreferenceRep();
  const auto* const shape = dynamic_cast<const Zol3DCustomRep*>(visu->GiveRep()->GetChild(1));
  // An empty list stands for an agent that has no shape to show.
  return shape ? dynamic_cast<const Zol3DPlanarFaceGP&>(*shape->GetGP(2)).GetFan(0)
               : std::vector<ZolMathPoint>();
}

TEST_F(BackPlaneTest, ShapesInSpaceKeepTheirFormWhenTheNewOneIsNone)
{
  const ZolEngine::Turn turn;
  const ZolOwned<ZolWkvPlaneManipulationAgent> agent = new ZolWkvPlaneManipulationAgent(0.1);
  EXPECT_TRUE(GetFan(agent).empty());
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));  // it has no shape yet

  agent->SetAxes({}, {1, 0, 0}, {0, 1, 0});
  agent->SetShape(ZolWkvPlaneManipulationAgent::Circle);
  // The larger circle gets more points. The count includes the center and the first rim point once
  // more at the end, so 7 points make 5 segments.
  for (const auto& [radius, count] : {std::pair(0.001, 7u), std::pair(1000.0, 116u)}) {
    agent->SetCircle({1, 2, 3}, radius);
    const std::vector<ZolMathPoint> fan = GetFan(agent);
    ASSERT_EQ(fan.size(), count);
    EXPECT_LT(fan[1].DistanceTo(fan.back()), 1e-3);
    EXPECT_NEAR(fan[2].DistanceTo(fan[0]), radius, 1e-3);
  }
  // Of the five calls from here on, four are refused: the radius 0, the unknown shape, the polygon
  // with a corner only 0.05 from its first one, and the one with two corners. The triangle in
  // between is accepted.
  agent->SetCircle({}, 0);
  agent->SetShape(3);
  agent->SetPolygon({{0, 0, 0}, {5, 0, 0}, {0, 5, 0}});
  agent->SetPolygon({{0, 0, 0}, {5, 0, 0}, {0.05, 0, 0}, {0, 5, 0}});
  agent->SetPolygon({{0, 0, 0}, {5, 0, 0}});
  for (int i = 0; i < 4; ++i) EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  // The circle with radius 1000 is still the shape that is shown.
  EXPECT_EQ(GetFan(agent).size(), 116u);
  ZolListValZolMathPoint apexes;
  agent->GetPolygon(apexes);
  // These are the corners of the accepted triangle; the refused polygons have not replaced them.
  EXPECT_EQ(apexes.Size(), 3);
}

}  // namespace
