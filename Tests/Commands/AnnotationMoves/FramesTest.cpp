/*
 * Drags and presses the handles of selected annotations and compares three things: the geometry of
 * the annotation, what is drawn while the button is down, and the titles of the undo steps. A drag
 * is a press, several moves and a release, and much of what is checked lies between these, such as
 * a rectangle or phantom that stands for the text until the release. Handles belong to the
 * selection, so each test selects before it looks for one. Where a test repeats a drag, it first
 * undoes the previous one, because the expected values count from the same start.
 */
#include <tuple>

#include "AnnotationMovesTest.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDftModelToolbox.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnFactory.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISO.h"
#include "ZolQelScalingRectangleModel.h"
#include "ZolViewerDriver.h"

static double GetWidth(const ZolIDrwTextProperties_var& text)
{
  // Texts that are not wrapped are expected to give 0 here, which the tests use to see that a drag
  // has not yet changed them.
  double width = 0;
  text->GetWrappingWidth(width);
  return width;
}

TEST_F(AnnotationMovesTest, TheFrameOfATextIsResizedByItsCornersAndSides)
{
  // Drags such as (4, -2) are no multiples of the grid of 5 and would not arrive as given with
  // snapping on.
  SetOption("SnapToPaperGridSetting", 0);
  const ZolIDrwText_var text = AddText(0, 0, "Hello to the reader of this drawing");
  const ZolIDrwTextProperties_var properties = text;
  // Each case starts with a width of 20 and the anchor at (0, 0). With anchor 3 the position goes
  // with the left side, with 9 with the right side and with 29 with the bottom right corner.
  // Dragging the right side by 10 thus gives a width of 30 for both 3 and 9, but moves only the
  // latter. Dragged by -30, the right side passes the left one: with anchor 3 it goes from 20 to
  // -10, so the text then spans -10 to 0 and its position is -10.
  const struct {
    int anchor;
    const char* handle;
    ZolMathVector2D by;
    double width;
    ZolMathVector2D moved;
  } cases[] = {
      {3, "MiddleRight", {10, 0}, 30, {0, 0}},    {3, "MiddleLeft", {-5, 3}, 25, {-5, 0}},
      {9, "MiddleRight", {10, 0}, 30, {10, 0}},   {29, "BottomRight", {4, -2}, 24, {4, -2}},
      {1, "MiddleRight", {-20, 0}, 20, {0, 0}},    // onto the opposite side
      {3, "MiddleRight", {-30, 0}, 10, {-10, 0}},  // beyond it
      {9, "MiddleRight", {-30, 0}, 10, {-20, 0}},
  };
  for (const auto& [anchor, handle, by, width, moved] : cases) {
    SCOPED_TRACE(std::string(handle) + " of a text with anchor " + std::to_string(anchor));
    // The anchor is set before the position, so that (0, 0) is the place of the anchor that the
    // case is about.
    properties->SetAnchorPoint(anchor);
    text->SetPosition(0, 0);
    properties->SetWrappingWidth(1, 20);
    ZolDfsVisuEventsToolbox::DispatchModify(text);
    Select({text});
    ZolEngine::ClearUndo();
    ASSERT_TRUE(ZolViewerDriver::DragHandle(handle, by));
    EXPECT_NEAR(width, GetWidth(text), 1e-4);
    EXPECT_POINT(moved.GetX(), moved.GetY(), text->GetPosition());
    // A width of 20 is expected only for the drag onto the opposite side. Nothing would be left of
    // the text, so it stays as it was and there is no step to undo.
    EXPECT_EQ(width == 20 ? "" : "[Resize]", GetUndoTitles());
    EXPECT_EQ(width != 20, ZolEngine::Undo());
    EXPECT_NEAR(20, GetWidth(text), 1e-4);
  }
}

TEST_F(AnnotationMovesTest, ARectangleShowsHowWideATextWillBe)
{
  SetOption("SnapToPaperGridSetting", 0);
  const ZolIDrwText_var text = AddText(0, 0, "Hello reader\nof this\ndrawing");
  const ZolIDrwTextProperties_var properties = text;
  // Looks through the objects that the editor shows in addition to the drawing. The pointers are
  // only borrowed, so the search is repeated whenever a rectangle is needed.
  const auto findRectangles = [] {
    ZolSO* const shown = ZolFrmEditor::GetCurrentEditor()->GetISO();
    std::vector<ZolBaseUnknown*> rectangles;
    for (int i = 0; i < shown->GetSize(); ++i)
      if (dynamic_cast<ZolQelScalingRectangleModel*>((*shown)[i])) rectangles.push_back((*shown)[i]);
    return rectangles;
  };
  // Leaves the button pressed, so that the caller decides whether the drag ends with a release or
  // with the end of the command.
  const auto dragSide = [&](double by) {
    const ZolMathPoint2D from = GetHandle("MiddleRight");
    ZolViewerDriver::MoveTo(from);
    ZolViewerDriver::Press();
    for (int i = 1; i <= 3; ++i) ZolViewerDriver::MoveTo(from + ZolMathVector2D(by * i / 3, 0));
    ASSERT_EQ(1u, findRectangles().size());
    const auto drawn = ZolViewerDriver::RecordsOf(findRectangles().front());
    ASSERT_EQ(2u, drawn.size());  // the inside and the outline
    EXPECT_EQ(50u, drawn.front().rgba & 0xFF);
    EXPECT_POINT(from.GetX() + by, 0, drawn.back().GetPoints()[2]);
    // Only the rectangle has the new width so far; the text gets it with the release.
    EXPECT_EQ(0, GetWidth(properties));
  };

  // A text that has never been wrapped stays so when nothing would be left of it, or only room for its frame.
  for (const bool isFramed : {true, false}) {
    properties->SetFrameType(isFramed ? 3 : 0);
    ZolDfsVisuEventsToolbox::DispatchModify(text);
    Select({text});
    const double left = GetHandle("MiddleLeft").GetX(), right = GetHandle("MiddleRight").GetX();
    // The drag goes from the right side to the left one, or stops 1 short of it for a framed text.
    // With handles at 0 and 30 that would be -30 or -29.
    dragSide(left - right + (isFramed ? 1 : 0));
    ZolViewerDriver::Release();
    // Starts with a value that is neither yes nor no, so the check fails if the call writes
    // nothing.
    int wrapping = -1;
    properties->IsWrapped(wrapping);
    EXPECT_EQ(0, wrapping);
    EXPECT_EQ("", GetUndoTitles());
  }
  // The loop ended with the frame off and the text begins at x = 0, so the x of its right handle
  // is its width.
  const double width = GetHandle("MiddleRight").GetX();
  dragSide(10);
  ZolViewerDriver::Release();
  EXPECT_TRUE(findRectangles().empty());
  EXPECT_NEAR(width + 10, GetWidth(properties), 1e-4);
  EXPECT_EQ("[Resize]", GetUndoTitles());
  // Makes the text unwrapped again, which dragSide expects when it compares the width with 0.
  EXPECT_TRUE(ZolEngine::Undo());

  // The rectangle goes with a command that ends during the drag.
  ZolViewerDriver::DoubleClick(GetMiddle(text));
  dragSide(10);
  ZolEngine::Escape();
  EXPECT_TRUE(findRectangles().empty());
  // The button is released only after the command has ended, and this late release must not resize
  // the text.
  ZolViewerDriver::Release();
  EXPECT_EQ(0, GetWidth(properties));
}

TEST_F(AnnotationMovesTest, ATextTurnsWhenTheDragOfItsHandleEnds)
{
  SetOption("RotSnapAuto", 0);
  SetOption("RotSnapAngle", 15.0);
  const ZolIDrwText_var text = AddText(0, 0);
  text->SetAngle(30);
  Select({text});
  // Takes the angle by which the mouse goes round and the angle that the text should then have,
  // counted from its 30 degrees.
  const auto turn = [&](double degrees, double angle) {
    // The offset has a length of 4 and points to 120 degrees, which is upwards for a text turned
    // by 30.
    const ZolMathPoint2D from =
        GetHandle("Rotate") + ZolMathVector2D(-2, 2 * std::sqrt(3));  // where it is grabbed
    ZolViewerDriver::MoveTo(from);
    ZolViewerDriver::Press();
    for (int i = 1; i <= 4; ++i)
      ZolViewerDriver::MoveTo(ZolMathTransformation2D(degrees * i / 4 * ZolDegreeToRadian, {}, 2) * from);
    EXPECT_NEAR(30, text->GetAngle(), 1e-9);
    // Only its phantom turns.
    const auto drawn = ZolViewerDriver::Records();
    // Searches from the end, so that the phantom drawn last is found.
    const auto phantom = std::find_if(drawn.rbegin(), drawn.rend(), [](const ZolDrawRecord& record) {
      return record.object && record.object->IsA() == ZolString("ZolDrwAnnot2DBoxManipulatableProxy");
    });
    ASSERT_NE(drawn.rend(), phantom);
    // The first edge of the phantom runs along the text, so its direction is the angle that the
    // user sees.
    const ZolMathVector2D along = phantom->GetPoints()[1] - phantom->GetPoints()[0];
    EXPECT_NEAR(angle, ZolMathVector2D(1, 0).GetAngleTo(along) * ZolRadianToDegree, 1e-3);
    ZolViewerDriver::Release();
    EXPECT_NEAR(angle, text->GetAngle(), 1e-3);
  };
  turn(20, 50);
  EXPECT_POINT(0, 0, text->GetPosition());
  EXPECT_EQ("[Rotate]", GetUndoTitles());
  // Brings the text back to 30 degrees, from which the next turn counts.
  EXPECT_TRUE(ZolEngine::Undo());
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);
  // With Shift the angle snaps to multiples of 15: 30 + 17 = 47 becomes 45.
  turn(17, 45);
  ZolViewerDriver::SetModifiers(0);

  ASSERT_EQ(S_OK, text->CreateAssociativeOrientation(AddLine(view, {0, 30}, {10, 30}), ZolAssOnElement));
  ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
  Select({text});
  // A text whose orientation is tied has no handle to turn it, and GetHandle gives NaN for a
  // handle that is not there.
  EXPECT_TRUE(std::isnan(GetHandle("Rotate").GetX()));
}

TEST_F(AnnotationMovesTest, SelectedTextsTurnTogether)
{
  SetOption("RotSnapAuto", 0);
  const ZolIDrwText_var texts[] = {AddText(0, 0), AddText(40, 20)};
  texts[1]->SetAngle(30);
  Select({texts[1], texts[0]});
  ASSERT_TRUE(ZolViewerDriver::DragHandle("Rotate", {-3, 5}));
  // The drag fixes no round angle, so the turn is read from the text that began at 0 and then
  // expected on top of the 30 degrees of the other. Each text turns about its own position, which
  // is why the second stays at (40, 20).
  const double turned = texts[0]->GetAngle();
  EXPECT_GT(turned, 5);
  EXPECT_NEAR(30 + turned, texts[1]->GetAngle(), 1e-9);
  EXPECT_POINT(40, 20, texts[1]->GetPosition());
  EXPECT_EQ("[Rotate]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(0, texts[0]->GetAngle());
  EXPECT_NEAR(30, texts[1]->GetAngle(), 1e-9);
}

TEST_F(AnnotationMovesTest, AnUndoDuringADragTakesBackTheDragAlone)
{
  SetOption("SnapToPaperGridSetting", 0);
  SetOption("RotSnapAuto", 0);
  const ZolIDrwText_var texts[] = {AddText(0, 0, "Hello to the reader"),
                                   AddText(0, 40, "Hello to the reader")};
  for (const ZolIDrwText_var& text : texts) {
    ZolIDrwTextProperties_var(text)->SetWrappingWidth(1, 20);
    ZolDfsVisuEventsToolbox::DispatchModify(text);
  }
  Select({texts[0]});
  // Puts one finished step on the undo stack, which leaves the widths at 24 and 20. An undo during
  // a later drag must not reach this step.
  ASSERT_TRUE(ZolViewerDriver::DragHandle("MiddleRight", {4, 0}));
  const auto expectUnchanged = [&] {
    EXPECT_EQ("[Resize]", GetUndoTitles());
    for (const ZolIDrwText_var& text : texts) {
      EXPECT_NEAR(text == texts[0] ? 24 : 20, GetWidth(text), 1e-4);
      EXPECT_POINT(0, text == texts[0] ? 0 : 40, text->GetPosition());
      EXPECT_EQ(0, text->GetAngle());
    }
  };

  const std::pair<const char*, std::function<void()>> ways[] = {
      {"selected", [&] { Select({texts[0]}); }},
      {"selected with another",
       [&] {
         Select({texts[1], texts[0]});
       }},
      {"edited", [&] { ZolViewerDriver::DoubleClick(GetMiddle(texts[0])); }}};
  for (const auto& [way, start] : ways) {
    ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
    start();
    // Remembered to show that the undo takes back the drag without ending the command that the
    // drag belongs to.
    const ZolCommand* const command = ZolEngine::GetActiveCommand();
    for (const char* const handle : {"MiddleRight", "BottomLeft", "Rotate"}) {
      SCOPED_TRACE(std::string(handle) + " of a text that is " + way);
      for (const bool goesOn : {false, true}) {
        const std::optional<ZolMathPoint2D> from = ZolViewerDriver::ReachHandle(handle);
        ASSERT_TRUE(from);
        ZolViewerDriver::MoveTo(*from);
        ZolViewerDriver::Press();
        for (int i = 1; i <= 3; ++i) ZolViewerDriver::MoveTo(*from + ZolMathVector2D(-i, i));
        EXPECT_TRUE(ZolEngine::Undo());
        // The button is still down, so the next move takes up the drag again, and a second undo
        // takes that back too. The move after it is not undone and counts at the release.
        if (goesOn) {
          ZolViewerDriver::MoveTo(*from + ZolMathVector2D(-2, 1));
          EXPECT_TRUE(ZolEngine::Undo());
          EXPECT_EQ("[Resize]", GetUndoTitles());
          ZolViewerDriver::MoveTo(*from + ZolMathVector2D(-6, 3));
        }
        ZolViewerDriver::Release();
        if (goesOn) {
          // Titles are listed with the latest step first. Without the further moves the release
          // adds no step, and only the first [Resize] is there.
          EXPECT_EQ(std::string(handle) == "Rotate" ? "[Rotate][Resize]" : "[Resize][Resize]",
                    GetUndoTitles());
          EXPECT_TRUE(ZolEngine::Undo());
        }
        expectUnchanged();
        EXPECT_EQ(command, ZolEngine::GetActiveCommand());
      }
    }
  }
  // The last way leaves the text in editing, which has to end before the fixture checks that no
  // handles are left.
  ZolEngine::Escape();
}

TEST_F(AnnotationMovesTest, ATextWithLeadersTurnsDuringTheDrag)
{
  SetOption("RotSnapAuto", 0);
  const ZolIDrwText_var text = AddText(0, 0);
  const ZolIDrwLeader_var leader = AddLeader(text, {-20, -20}, 8);
  Select({text});
  // The text is not turned yet, so the point 4 above the handle is straight up.
  const ZolMathPoint2D from = GetHandle("Rotate") + ZolMathVector2D(0, 4);
  ZolViewerDriver::MoveTo(from);
  ZolViewerDriver::Press();
  // Each angle counts from the grabbed point and not from the previous move, so errors do not add
  // up.
  for (const double angle : {10, 20, 30, 40}) {
    const ZolMathTransformation2D turn(angle * ZolDegreeToRadian, {}, ZolMathTransformation2D::Rotation);
    ZolViewerDriver::MoveTo(turn * from);
    // The button is still down: a text with a leader turns itself, where one without leaders shows
    // a phantom.
    EXPECT_NEAR(angle, text->GetAngle(), 1e-3);
    // The leader begins at (0, -1.75) on the unturned text and has to go round with it; at 40
    // degrees that is about (1.12, -1.34).
    EXPECT_LT((turn * ZolMathPoint2D(0, -1.75)).DistanceTo(leader->GetPoint(0)), 1e-3);
  }
  ZolViewerDriver::Release();
  EXPECT_NEAR(40, text->GetAngle(), 1e-3);
  // The text changed with every move, yet the whole drag is one step.
  EXPECT_EQ("[Rotate]", GetUndoTitles());
}

TEST_F(AnnotationMovesTest, ADatumTargetIsSwitchedBetweenMovableAndFixed)
{
  // The switch stands outside the side where the leader ends, and turns over with each press.
  for (const auto& [end, place, up] : {std::tuple(0, 28, -1), {70, 41, 1}}) {
    SCOPED_TRACE(end);
    ZolBaseUnknown_var made;
    // The leader ends at x = 0 or x = 70, to the left or right of the target at (30, 20), which
    // puts the switch at x = 28 or x = 41.
    ZolIAnnFactory_var(view)->CreateDatumTarget({double(end), 0}, {30, 20}, made);
    const ZolIDftDatumTarget_var datum = made;
    ZolEngine::Drag(GetPath(made));
    // These are the states before each of three presses, so the target ends up movable.
    for (const bool isMovable : {false, true, false}) {
      unsigned char movable = 2;
      datum->IsMovable(movable);
      EXPECT_EQ(isMovable, movable);
      const auto handles = ZolViewerDriver::Handles();
      const auto handle = std::find_if(handles.begin(), handles.end(),
                                       [](const auto& handle) { return handle.name == "MovableDatum"; });
      ASSERT_NE(handles.end(), handle);
      EXPECT_POINT(place, 15.5, handle->axis.GetOrigin());
      // The direction of the switch shows the state: with the leader on the left it points down
      // while the target is fixed and up while it is movable, and on the right the other way
      // round.
      EXPECT_NEAR(isMovable ? -up : up, handle->axis.GetFirstDirection().GetY(), 1e-9);
      ZolViewerDriver::Click(handle->axis.GetOrigin());
    }
    // Each title names the state that the press has led to, the latest first.
    EXPECT_EQ("[Movable Datum Target][Fixed Datum Target][Movable Datum Target]", GetUndoTitles());
    ZolEngine::ClearUndo();
    ZolViewerDriver::Click(ZolMathPoint2D(-90, -70));
    // The next target is made at the same place, so this one is deselected and deleted before.
    ZolDftModelToolbox::DeleteSpec(made);
  }
}
