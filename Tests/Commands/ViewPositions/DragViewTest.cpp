/*
 * Checks that a selected view can be dragged with the mouse, and which conditions prevent it. Both
 * views get a level line that serves as the place to grab. A test selects through Choose, drags by
 * an offset and compares the position of the view as text. Drags build on each other, so a later
 * one has to start where the earlier ones have left the line.
 */
#include "ViewPositionTest.h"
#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolIQeiViewPositioningLink.h"
#include "ZolSketcherSettings.h"
#include "ZolSktSketcherSettingsToolbox.h"
#include "ZolViewerDriver.h"

/** The user drags views while they are selected. */
class DragView : public ViewPositionTest {
protected:
  DragView()
  {
    for (const ZolIView_var& v : {view, other}) AddLine(v, {0, 0}, {50, 0});
  }
  /** By the user, in the specification tree. */
  static void Choose(std::initializer_list<ZolBaseUnknown_var> elements)
  {
    const ZolEngine::Turn turn;
    Select(elements);
  }
  // Writes the type of the last element in each selected path, so a selected line reads "[Line]".
  static std::string GetSelected()
  {
    std::string types;
    for (const ZolVar<ZolPathElement>& path : ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths())
      types += std::string("[") + path->GetLeafElement()->GetImpl()->IsA() + "]";
    return types;
  }
};

TEST_F(DragView, ASelectedViewFollowsTheMouse)
{
  Drag({120, 50}, {30, 10});
  EXPECT_EQ("100,50", GetPlace(view)) << "not selected";

  Choose({view});
  Drag({120, 50}, {30, 10});
  EXPECT_EQ("130,60", GetPlace(view));
  // The view stands at 130,60 after the first drag, so its line is grabbed at (150, 60), again 20
  // from its start.
  Drag({150, 60}, {-10, 20});
  EXPECT_EQ("120,80", GetPlace(view));
  EXPECT_EQ("300,50", GetPlace(other));
  EXPECT_EQ("[Move][Move]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("130,60", GetPlace(view));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("100,50", GetPlace(view));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("130,60", GetPlace(view));
}

TEST_F(DragView, AfterAnUndoItGoesOnFromWhereTheViewIs)
{
  Choose({view});
  ZolViewerDriver::MoveTo(ZolMathPoint2D(120, 50));
  ZolViewerDriver::Press();
  for (const double x : {130, 150}) ZolViewerDriver::MoveTo(ZolMathPoint2D(x, 50));
  EXPECT_EQ("130,50", GetPlace(view));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("100,50", GetPlace(view));
  // The next move counts from the last mouse position, 150, and from where the undo has put the
  // view: 100 + 5 = 105. Counting from the press at 120 would give 135.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(155, 50));
  ZolViewerDriver::Release();
  EXPECT_EQ("105,50", GetPlace(view));
  EXPECT_EQ("[Move]", GetUndoTitles());
}

TEST_F(DragView, ATurnedAndScaledViewStaysUnderTheCursor)
{
  const ZolIView_var turned = ZolDrawingDriver::AddView(sheet, 1, {100, 200}, ZolPI / 6, 2);
  AddLine(turned, {0, 0}, {50, 0});
  Choose({turned});
  // The offset is one of the sheet: a view turned by 30 degrees and scaled by 2 still moves by
  // exactly (30, 10).
  Drag({100, 200}, {30, 10});
  EXPECT_EQ("130,210 @30", GetPlace(turned));
}

TEST_F(DragView, AnAlignedViewStaysOnItsAxis)
{
  const ZolIQeiViewPositioningLink_var link = other;
  link->SetReferenceView(ZolIQeiViewPositioningLink_var(view), 0, 0);
  Choose({other});
  // The upward part of the drag is dropped when the alignment mode is 1 and the link is active. If
  // either is missing, the view goes freely to 330,60.
  const struct {
    int alignment;
    bool isActive;
    const char* place;
  } cases[] = {{1, true, "330,50"}, {1, false, "330,60"}, {0, true, "330,60"}};
  for (const auto& row : cases) {
    SCOPED_TRACE(row.place);
    link->SetAlignmentMode(row.alignment);
    row.isActive ? link->Link(1) : link->Unlink();
    Drag({320, 50}, {30, 10});
    EXPECT_EQ(row.place, GetPlace(other));
    EXPECT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(DragView, AClickSelectsWhatLiesInTheView)
{
  Choose({view});
  // The click replaces the selected view by the line under the cursor, so the drag that follows
  // has no selected view to move.
  Click(120, 50);
  EXPECT_EQ("[Line]", GetSelected());
  Drag({120, 50}, {30, 10});
  EXPECT_EQ("100,50", GetPlace(view));
}

TEST_F(DragView, OnlyWhereItMay)
{
  ZolSketcherSettings& settings = *ZolSktSketcherSettingsToolbox::GetSettingsFromCont(view);
  // The rows build on each other: the third unlocks the view that the second locked, and the
  // fourth allows dragging again, so that one cause at a time is at work. Their order matters.
  const struct {
    const char* what;
    std::function<void()> prevent;
  } cases[] = {
      {"two views",
       [&] {
         Choose({view, other});
       }},
      {"a locked view",
       [&] {
         ZolDrawingDriver::SetViewState(view, 1, 1, 0);
         Choose({view});
       }},
      {"the settings",
       [&] {
         ZolDrawingDriver::SetViewState(view, 0, 1, 0);
         settings.SetDirectManipulationAllowed(0);
         Choose({view});
       }},
      {"a command",
       [&] {
         settings.SetDirectManipulationAllowed(1);
         Choose({view});
         ZolEngine::Start("ZolQelUpdateAnnotCmd");
       }},
  };
  for (const auto& [what, prevent] : cases) {
    Choose({});
    prevent();
    Drag({120, 50}, {30, 10});
    EXPECT_EQ("100,50", GetPlace(view)) << what;
  }
  // The running command was the last hindrance, so it has to end before the view can be dragged
  // again.
  ZolEngine::Escape();
  Choose({view});
  Delete(view);
  EXPECT_TRUE(ZolEngine::Undo());
  Choose({view});
  Drag({120, 50}, {30, 10});
  EXPECT_EQ("130,60", GetPlace(view)) << "deleted and restored";
}
