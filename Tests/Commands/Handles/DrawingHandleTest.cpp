/*
 * Checks how handles look and answer the mouse in a drawing, at the zoom of 4 that the base
 * fixture sets. The first tests go through MakeHandle and read the cursor or the drawn outline
 * back from ZolViewerDriver. The later ones build ZolDrwHandle objects directly, and their fixture
 * gives these a path, adds them to the editor's ISO and ends them after the test. Handles are
 * found again by name, "H" for the generic ones and "D" for the others.
 */
#include "HandlesTest.h"
#include "Zol2DReps.h"
#include "ZolDrwHandleMultiSelect.h"
#include "ZolDrwHandleRep.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolISO.h"
#include "ZolViewer.h"
#include "ZolViewerDriver.h"

namespace {

// Expected cursors follow the axis in steps of 45 degrees, and opposite directions share one: a
// Stretch at 170 counts as 180 and gives the horizontal cursor. Scale and GripScale point 45
// degrees further than their axis, so a Scale at 45 expects the vertical cursor and one at 180 the
// same diagonal as 225. The crop types tell corners and sides apart instead, and Insert leaves the
// cursor alone.
TEST_F(HandlesTest, TheCursorShowsWhereTheHandleGoes)
{
  typedef ZolQelHandleInfos Infos;
  const struct {
    Infos::HandleType type;
    double angle;  // of the handle's axis, in degrees
    const char *over, *pressed;
  } cases[] = {{Infos::Stretch, 0, "CursorHorizontalResize", "CursorCross"},
               {Infos::Stretch, 90, "CursorVerticalResize", "CursorCross"},
               {Infos::Stretch, -45, "CursorDiagonalResize1", "CursorCross"},
               {Infos::Stretch, 170, "CursorHorizontalResize", "CursorCross"},
               {Infos::Scale, 45, "CursorVerticalResize", "CursorCross"},
               {Infos::Scale, 180, "CursorDiagonalResize2", "CursorCross"},
               {Infos::CropScale, 0, "CursorCropBL", "CursorCross"},
               {Infos::CropScale, 90, "CursorCropBR", "CursorCross"},
               {Infos::CropStretch, 180, "CursorCropRC", "CursorCross"},
               {Infos::GripStretch, -90, "CursorVerticalResize", "CursorCross"},
               {Infos::GripScale, 90, "CursorDiagonalResize1", "CursorCross"},
               {Infos::Modification, 30, "CursorControl", "CursorCross"},
               {Infos::Rotate, 30, "CursorCircularArrow", "CursorCircularArrows"},
               {Infos::Insert, 0, "", ""},
               {Infos::DoubleArrow, 90, "CursorVerticalResize", "CursorCross"}};
  for (const auto& test : cases) {
    const auto handle = MakeHandle(test.type, {0, 0});
    const double angle = test.angle * ZolDegreeToRadian;
    const ZolMathDirection2D along(std::cos(angle), std::sin(angle));
    EXPECT_EQ(handle->SetPosition(ZolMathAxis2D({0, 0}, along, along.Turned90()), 0), S_OK);
    // The outline is read after SetPosition because it turns with the axis.
    const std::vector<ZolMathPoint2D> outline = ZolViewerDriver::RecordsOfHandle("H").front().GetPoints();
    ZolMathPoint2D middle;
    // The mean of the outline's points serves as a place on the handle, whatever its shape and
    // angle.
    for (const ZolMathPoint2D& point : outline) middle = middle + point / double(outline.size());
    // The handle of the previous turn is gone by now, and its cursor must be gone too, although
    // the mouse has not moved since.
    EXPECT_EQ(GetCursor(), "");
    ZolViewerDriver::MoveTo(middle);
    EXPECT_EQ(GetCursor(), test.over) << test.type << " at " << test.angle;
    ZolViewerDriver::Press();
    EXPECT_EQ(GetCursor(), test.pressed) << test.type;
    ZolViewerDriver::Release();
  }
}

// The second argument of SetPosition is the whole length, and the reach is half of it: 10 gives 5.
// The arrow does not get shorter than its smallest size, which grows as the zoom falls: 3 at zoom
// 4, 6 at zoom 2. So at zoom 2 the 6 wins over the 5.
TEST_F(HandlesTest, ADoubleArrowIsAsLongAsItsOwnerSays)
{
  const auto arrow = MakeHandle(ZolQelHandleInfos::DoubleArrow, {0, 0});
  const auto reach = [](double zoom) {
    ZolViewerDriver::SetZoom(zoom);
    // Starts at 0, so a handle that draws nothing reaches 0.
    double right = 0;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOfHandle("H"))
      for (const ZolMathPoint2D& point : record.GetPoints()) right = std::max(right, point.GetX());
    return right;
  };
  EXPECT_NEAR(reach(4), 3, 1e-5);  // three times its size
  arrow->SetPosition(ZolMathAxis2D(), 10);
  EXPECT_NEAR(reach(4), 5, 1e-5);
  EXPECT_NEAR(reach(2), 6, 1e-5);
  EXPECT_EQ(reach(1), 0);  // too large beside its object
  // A length of 0 keeps the one given before, so the reach is still 5.
  arrow->SetPosition(ZolMathAxis2D(), 0);
  EXPECT_NEAR(reach(4), 5, 1e-5);
}

// MakeHandle passes the null path on and gets no handle back, which is why it checks the result
// before it sets a position.
TEST_F(HandlesTest, WithoutPathThereIsNoHandle)
{
  path = nullptr;
  EXPECT_FALSE(MakeHandle(ZolQelHandleInfos::Scale, {0, 0}));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "iHdlInfos._pManipTransfoPath"));
}

/** Handles that agents make without a generic one. */
class DrawingHandleTest : public HandlesTest {
protected:
  // Runs before the members of HandlesTest go, so the path and the group still exist while the
  // handles end. Destruction is merely requested in the loop, and RunPending then carries it out.
  ~DrawingHandleTest() override
  {
    for (ZolDrwHandle* handle : handles) {
      ZolFrmEditor::GetCurrentEditor()->GetISO()->RemoveElement(handle);
      handle->RequestDelayedDestruction();
    }
    ZolEngine::RunPending();
  }
  // Keeps the handle's own type for the caller and notes the handle for the destructor. A test
  // must not destroy what it has passed here.
  template <class Handle>
  Handle* Show(Handle* handle)
  {
    handle->SetPlaneTransfoPathElement(path);
    ZolFrmEditor::GetCurrentEditor()->GetISO()->AddElement(handle);
    handles.push_back(handle);
    return handle;
  }
  // A square around the origin with sides of twice the given half.
  static Zol2DRep* Square(float half)
  {
    const float corners[] = {-half, -half, half, -half, half, half, -half, half};
    return new Zol2DPolygonRep(corners, 4, ZolFillOpaque);
  }
  // Doubles the rightmost x, so it holds for drawings centred on x = 0: Square(2) reaches 2 and
  // gives 4. With nothing drawn it is 0.
  static double GetWidth()
  {
    double right = 0;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOfHandle("D"))
      for (const ZolMathPoint2D& point : record.GetPoints()) right = std::max(right, point.GetX());
    return 2 * right;
  }

  // Initialised after the base constructor has made the group. A later MakeGroup would not change
  // it.
  const ZolIQelHandleObservable_var observable = group;
  std::vector<ZolDrwHandle*> handles;
};

// A drawing set during a drag must stay hidden until the release. Square(3) therefore measures 0
// at first and 6 afterwards.
TEST_F(DrawingHandleTest, ANewDrawingOfADraggedHandleShowsAfterTheDrag)
{
  ZolDrwHandle* const handle = Show(ZolDrwHandle::CreateDrwHandle(
      nullptr, "D", observable, 2, Zol2DManipulator::InPlane, ZolQelSettingsDrafting, Square(1)));
  handle->SetNewHdlRep(Square(2));
  EXPECT_EQ(GetWidth(), 4);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));
  ZolViewerDriver::Press();
  // The move with the button down starts the drag, which hides the handle.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 0));
  handle->SetNewHandleRepresentation(Square(3), 1, 1);
  EXPECT_EQ(GetWidth(), 0);
  ZolViewerDriver::Release();
  EXPECT_EQ(GetWidth(), 6);

  // With both flags 0 the drawing is refused, so it still belongs to the test, which destroys it
  // below.
  Zol2DRep* const other = Square(4);
  handle->SetNewHandleRepresentation(other, 0, 0);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  // The handle's present drawing already has a parent and cannot be attached again. The width
  // stays 6 after both refusals.
  handle->SetNewHdlRep(handle->GiveUnderlyingRep());
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE", "Attaching a rep already attached is forbidden"));
  EXPECT_EQ(GetWidth(), 6);
  other->Destroy();

  // One that ends while it is dragged takes its hidden drawing along.
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(6, 0));
}

// The drawing already has a parent in the viewer when the handle gets it. It must be drawn once,
// not twice, and still take the click.
TEST_F(DrawingHandleTest, ADrawingOfTheSceneIsGrippedWhereItIs)
{
  auto* const bag = new Zol2DBagRep;
  Zol2DRep* const drawn = Square(2);
  bag->AddChild(drawn);
  ZolViewer::GetCurrentViewer()->GetMainViewpoint()->AddRep(bag);
  Show(ZolDrwHandle::CreateDrwHandle(nullptr, "D", observable, 2, Zol2DManipulator::InPlane,
                                     ZolQelSettingsDrafting, drawn));
  EXPECT_EQ(ZolViewerDriver::RecordsOfHandle("D").size(), 1u);
  ZolViewerDriver::Click(ZolMathPoint2D(0, 0));
  EXPECT_EQ(TakeLog(), (Lines{"- Preactivate", "- Update", "- Activate"}));
  // The bag goes before the handle, which the fixture ends after the test.
  bag->Destroy();
}

// Uses a built-in double arrow rather than a drawing of the test's own. The alpha is read from the
// low byte of the second attribute word. A priority of 16 and an unknown attribute are refused
// with different results, and the priority of 7 survives both.
TEST_F(DrawingHandleTest, AttributesReachAllThatAHandleDraws)
{
  ZolDrwHandle* const handle =
      Show(ZolDrwHandle::CreateDrwHandle(nullptr, "D", observable, 2, Zol2DManipulator::InPlane,
                                         ZolDrwHandleDoubleArrow, ZolQelSettingsDrafting));
  EXPECT_EQ(handle->SetVisuAttribut(ZolVisuAlpha, 100), S_OK);
  EXPECT_EQ(handle->SetVisuAttribut(ZolVisuPriority, 7), S_OK);
  const ZolDrawRecord record = ZolViewerDriver::RecordsOfHandle("D").front();
  EXPECT_EQ(record.attributes.GetWord(1) & 0xFF, 100u);
  EXPECT_EQ(record.attributes.GetPriority(), 7);
  EXPECT_EQ(handle->SetVisuAttribut(ZolVisuPriority, 16), E_FAIL);
  EXPECT_EQ(handle->SetVisuAttribut(_VisAttributeID(5), 0), E_INVALIDARG);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE") && ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ(ZolViewerDriver::RecordsOfHandle("D").front().attributes.GetPriority(), 7);
}

// A click with Control goes to the command instead of the group, except before the engine has been
// idle once after the handle was made. The command counts the activations in all cases.
TEST_F(DrawingHandleTest, InAMultiSelectionAClickWithControlIsTheCommands)
{
  struct Command : ZolCommand {
    Command() : ZolCommand(nullptr, "Command") {}
    // Notifications of the agent arrive here because the command is its parent. Keeping them ends
    // their way up.
    ZolNotifPropagationMode AnalyseNotification(ZolCommand*, ZolNotification* notification) override
    {
      clicks += notification->IsAKindOf("ZolActivate");
      return ZolNotifKept;
    }
    int clicks = 0;
  };
  auto* const command = new Command;
  auto* const agent = new ZolCommand(command, "Agent");
  const auto make = [&] {
    return Show(ZolDrwHandleMultiSelect::CreateDrwHandleMultiSelect(
        agent, "D", observable, 2, Zol2DManipulator::InPlane, ZolQelSettingsDrafting, Square(2)));
  };
  // Taking the log empties it, so the count covers this click alone.
  const auto click = [&] {
    ZolViewerDriver::Click(ZolMathPoint2D(0, 0));
    const Lines heard = TakeLog();
    return std::count(heard.begin(), heard.end(), "- Activate");
  };
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  ZolDrwHandleMultiSelect* const handle = make();
  EXPECT_EQ(click(), 1);  // the one that made the handle appear
  EXPECT_EQ(command->clicks, 1);
  // Without this idle turn the next click would still count as the one that made the handle
  // appear.
  ZolEngine::Idle();
  EXPECT_EQ(click(), 0);
  EXPECT_EQ(command->clicks, 2);
  ZolViewerDriver::SetModifiers(0);
  EXPECT_EQ(click(), 1);
  // The handle counts all three clicks, also the one the group did not hear.
  EXPECT_EQ(handle->GetNbActivate(), 3);
  handle->SetNewHdlRep(Square(2));
  EXPECT_EQ(ZolViewerDriver::RecordsOfHandle("D").front().rgba & 0xFF,
            204u);  // unless settings say otherwise

  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  // This time the engine is idle before the first click, so the group hears nothing from the
  // start.
  make();
  ZolEngine::Idle();
  EXPECT_EQ(click(), 0);
  agent->RequestDelayedDestruction();
  command->RequestDelayedDestruction();
}

}  // namespace
