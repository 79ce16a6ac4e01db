/*
 * Checks how a viewpoint agent turns mouse input in a 3D window into a point and a plane. Ask
 * starts a test command whose state leads back to itself, so every output of the agent runs Read,
 * which stores the answer as text. A test then moves or clicks through the viewer driver and takes
 * the answer out, which leaves it empty for the next step. The overlay image, which shows whether
 * the window offers its camera, is read from the draw records of that window.
 */
#include "TestCommand.h"
#include "TestWindows.h"
#include "ViewTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDrawingObject.h"
#include "ZolFrmLayout.h"
#include "ZolHostViewpointAgent.h"
#include "ZolImage.h"
#include "ZolPartElement.h"
#include "ZolViewerDriver.h"

namespace {

/** A block of 30 by 20 by 10 with its corner in the origin, seen from the positive x axis. */
class ViewpointTest : public ViewTest {
protected:
  ViewpointTest()
  {
    const auto block = ZolTake(new ZolPartElement("Box", {"ZolIBasicTool"}));
    block->SetBody(ZolPolyhedron::Extrude({}, {{{0, 0}, {30, 0}, {30, 20}, {0, 20}}}, {0, 0, 10}));
    part->AddChild(block);
    ZolDrawingObject::Find(drawing)->SetScene(part);
    // The camera stands 70 in front of the block's side at x = 30 and looks along -x with z up.
    // Its directions to the right and upwards are therefore (0, 1, 0) and (0, 0, 1), which the
    // answers below repeat.
    space = ZolDrawingDriver::Add3DWindow(drawing, {100, 5, 5}, {-1, 0, 0}, {0, 0, 1});
    TestCommand::log.clear();
  }
  // Ends the command while the fixture is still there, as the action of its transition holds this.
  ~ViewpointTest() override { ZolEngine::Escape(); }

  // The agent is kept so that a test can change its mode while the command runs. Mode 1 takes the
  // camera of the window when a click hits nothing; mode 0 answers to points but not to curves or
  // empty space.
  void Ask(unsigned char mode)
  {
    TestCommand::Start("Owner", [&](TestCommand& command) {
      agent = command.Add(new ZolHostViewpointAgent);
      agent->SetFather(&command);
      agent->SetAgentMode(mode);
      ZolDialogState* const state = command.GetInitialState("Asks");
      state->AddDialogAgent(agent);
      // The transition ends in the state it starts from, so the command goes on asking after an
      // answer. The comma lets the action return true although Read returns nothing.
      command.AddTransition(state, state, command.IsOutputSetCondition(agent),
                            command.Do([this] { return Read(), true; }));
    });
  }
  void Read()
  {
    ZolMathPlane plane;
    ZolMathPoint point, corner1, corner2, origin;
    ZolUnicodeString name;
    EXPECT_EQ(agent->RetrieveViewpointData(plane, point, name, corner1, corner2), S_OK);
    ZolMathVector first, second;
    plane.GetOrigin(origin);
    plane.GetDirections(first, second);
    // The plane must start in the point itself, whether that was picked or comes from the camera.
    EXPECT_EQ(origin, point);
    answer = name.ToUtf8() + ": " + Write(point.Data()) + " along " + Write(first.Data()) + " and " +
             Write(second.Data());
    corners = Write(corner1.Data()) + " to " + Write(corner2.Data());
  }
  static std::string Write(const double* xyz)
  {
    std::string text;
    for (int i = 0; i < 3; ++i) text += (i ? "," : "") + std::to_string(std::lround(xyz[i]));
    return text;
  }
  // An empty text after the next step thus proves that nothing was answered since.
  std::string TakeAnswer() { return std::exchange(answer, ""); }

  /** What the overlay of a window shows: nothing, or an image and its place. */
  static std::string GetImage(ZolFrmWindow* window)
  {
    // The driver lists the records of the current viewer, so the viewer of the given window is
    // made current for the loop and the former one is put back afterwards.
    ZolViewer* const usual = ZolViewer::GetCurrentViewer();
    ZolViewer::SetCurrentViewer(window->GetViewer());
    std::string image;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.overlay && record.image)
        image += (dynamic_cast<ZolVectorImage*>(record.image) ? "enabled " : "disabled ") +
                 std::to_string(std::lround(record.position.GetX())) + "," +
                 std::to_string(std::lround(record.position.GetY()));
    ZolViewer::SetCurrentViewer(usual);
    return image;
  }
  ZolPathElement Add(const char* type, std::initializer_list<const char*> interfaces, const ZolMathPoint& at)
  {
    const auto element = ZolTake(new ZolPartElement(type, interfaces, at));
    part->AddChild(element);
    return MakePath({part, element});
  }

  const ZolVar<ZolPartElement> part = ZolTake(new ZolPartElement("Part", {"ZolIPrtPart"}));
  ZolFrmWindow* space;
  ZolHostViewpointAgent* agent = nullptr;
  std::string answer, corners;
};

const ZolMathPoint2Df Middle(400, 300);

TEST_F(ViewpointTest, AClickTakesTheCameraOfTheWindow)
{
  Ask(1);
  ZolViewerDriver::MoveTo(Middle);
  EXPECT_EQ(GetImage(space), "enabled 0,0");
  ZolViewerDriver::Click(Middle);
  // The point keeps the camera's y and z but moves to the near side of the block: x goes from 100
  // to 30.
  EXPECT_EQ(TakeAnswer(), "Viewpoint origin: 30,5,5 along 0,1,0 and 0,0,1");
  // The corners stay in the camera's plane at x = 100. They span 200 by 150 around (100, 5, 5): y
  // from -95 to 105 and z from 80 down to -70.
  EXPECT_EQ(corners, "100,-95,80 to 100,105,-70");

  // A point is not moved to the near side of the block.
  ZolPathElement point = Add("Point", {"ZolIMfPoint", "ZolIGeometricalElement"}, {1, 2, 3});
  ZolViewerDriver::ClickOn(&point, {});
  EXPECT_EQ(TakeAnswer(), "Point.1: 1,2,3 along 0,1,0 and 0,0,1");

  // Without content nothing is moved.
  ZolDrawingObject::Find(drawing)->SetScene({});
  ZolViewerDriver::Click(Middle);
  EXPECT_EQ(TakeAnswer(), "Viewpoint origin: 100,5,5 along 0,1,0 and 0,0,1");
}

TEST_F(ViewpointTest, APointMustBePickedInTheOtherMode)
{
  Ask(0);
  ZolViewerDriver::Click(Middle);
  EXPECT_EQ(TakeAnswer(), "");
  ZolPathElement curve = Add("Curve", {"ZolCurve"}, {});
  // The curve gives nothing in this mode; in the other one such a pick is named "Point on
  // Curve.1", as the last test shows.
  ZolViewerDriver::ClickOn(&curve, {4, 5, 6});
  EXPECT_EQ(TakeAnswer(), "");
  ZolPathElement measured = Add("Point", {"ZolIMeasurablePoint"}, {1, 2, 3});
  ZolViewerDriver::ClickOn(&measured, {});
  EXPECT_EQ(TakeAnswer(), "Point.1: 1,2,3 along 0,1,0 and 0,0,1");
  agent->SetAgentMode(1);
  ZolViewerDriver::Click(Middle);
  EXPECT_EQ(TakeAnswer().substr(0, 9), "Viewpoint");

  // In the window of the sheet there are points, but no camera.
  ShowWindow(ZolFrmLayout::GetCurrentLayout()->GetWindowList()[1]);
  // Mode 1 is still set, and here neither the click nor the picked point gives an answer; back in
  // mode 0 the same point does.
  ZolViewerDriver::Click(Middle);
  ZolViewerDriver::ClickOn(&measured, {});
  EXPECT_EQ(TakeAnswer(), "");
  agent->SetAgentMode(0);
  ZolViewerDriver::ClickOn(&measured, {});
  EXPECT_EQ(TakeAnswer().substr(0, 14), "Point.1: 1,2,3");
}

TEST_F(ViewpointTest, OneWindowShowsWhetherItHasACamera)
{
  const ZolIDrawing_var otherDrawing = ZolDrawingDriver::NewDrawing();
  ZolFrmWindow* const otherWindow =
      ZolDrawingDriver::Add3DWindow(otherDrawing, {0, 0, 50}, {0, 0, -1}, {0, 1, 0});
  ShowWindow(space);
  Ask(1);
  ZolViewerDriver::MoveTo(Middle);
  EXPECT_EQ(GetImage(space) + "/" + GetImage(otherWindow), "enabled 0,0/");
  ShowWindow(otherWindow);
  ZolViewerDriver::MoveTo(Middle);
  // The image measures 48 by 48 and stands in the middle of the window: 800 / 2 - 24 = 376 and 600
  // / 2 - 24 = 276. After the resize below that is 448 / 2 - 24 = 200 and 248 / 2 - 24 = 100.
  EXPECT_EQ(GetImage(space) + "/" + GetImage(otherWindow), "/disabled 376,276");
  otherWindow->GetViewer()->SetGraphicSize(448, 248);
  EXPECT_EQ(GetImage(otherWindow), "disabled 200,100");

  // There elements can be picked all the same.
  ZolViewerDriver::Click(Middle);
  EXPECT_EQ(TakeAnswer(), "");
  ZolPathElement curve = Add("Curve", {"ZolCurve"}, {});
  ZolViewerDriver::ClickOn(&curve, {4, 5, 6});
  // This camera looks along -z with y up, so the directions are now (1, 0, 0) and (0, 1, 0).
  EXPECT_EQ(TakeAnswer(), "Point on Curve.1: 4,5,6 along 1,0,0 and 0,1,0");
  ZolPathElement point = Add("Point", {"ZolPoint"}, {7, 8, 9});
  ZolViewerDriver::ClickOn(&point, {});
  EXPECT_EQ(TakeAnswer(), "Point.1: 7,8,9 along 1,0,0 and 0,1,0");

  ShowWindow(space);
  ZolViewerDriver::MoveTo(Middle);
  EXPECT_EQ(GetImage(space) + "/" + GetImage(otherWindow), "enabled 0,0/");
  ZolEngine::Escape();
  // The end of the command takes the image away too.
  EXPECT_EQ(GetImage(space), "");
}

}  // namespace
