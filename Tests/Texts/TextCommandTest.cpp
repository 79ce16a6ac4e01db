/*
 * Plays through the text command with clicks, drags and typing, and checks its states, its dialog,
 * the resulting texts and the undo titles. A click or drag creates an empty text at once and opens
 * the editor, each typed piece goes straight into the text, and a press in free space or OK ends
 * the command. With a leader, an element is clicked first and the text then follows the cursor
 * until it is placed. In the compared strings each text stands in brackets, so "[]" is one empty
 * text and "" is none.
 */
#include "TextsTest.h"
#include "Zol2DBaseTextCmd.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolEngine.h"
#include "ZolGetEnv.h"
#include "ZolI2DLine.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextModelObservable.h"
#include "ZolISpecObject.h"
#include "ZolViewerDriver.h"

typedef TextsTest TextCommandTest;

TEST_F(TextCommandTest, ATextByAClick)
{
  StartTextCommand();
  EXPECT_EQ("WaitPointState", GetState());
  // The place is snapped to the grid, so the text lands on (20, 40).
  PressAndRelease({23.4, 37.6});
  ASSERT_EQ("[]", GetStrings());
  const ZolIDrwText_var text = GetTexts()[0];
  EXPECT_EQ(ZolMathPoint2D(20, 40), GetPosition(text));
  EXPECT_STREQ("DrwText", text->IsA());
  EXPECT_EQ("WaitEditState", GetState());
  ASSERT_TRUE(GetDialog());

  Type("Hello");
  // The dialog is moved before it closes, and the next one must open with the same rectangle.
  static_cast<ZolDlgWindow*>(GetDialog())->SetRectangle(11, 22, 333, 144);
  PressInFreeSpace();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(GetDialog());
  EXPECT_EQ("[Hello]", GetStrings());
  // Creating and typing end up as one step, so a single undo removes the text and a single redo
  // brings back the same object.
  EXPECT_EQ("[Text Creation]", GetUndoTitles());

  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetStrings());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[Hello]", GetStrings());
  EXPECT_TRUE(GetTexts()[0] == text);

  StartTextCommand();
  PressAndRelease({0, 0});
  int x = 0, y = 0, width = 0, height = 0;
  static_cast<ZolDlgWindow*>(GetDialog())->GetRectangle(x, y, width, height);
  EXPECT_EQ((std::vector{11, 22, 333, 144}), (std::vector{x, y, width, height}));
  // The second text was already created by the click, so escaping must remove it again.
  ZolEngine::Escape();
  EXPECT_EQ("[Hello]", GetStrings());
}

TEST_F(TextCommandTest, UndoWhileTyping)
{
  StartTextCommand();
  PressAndRelease({0, 0});
  Type("a");
  Type("b");
  EXPECT_EQ("[ab]", GetStrings());
  // While the dialog is open each typed piece is a step of its own: "ab" becomes "a" and then
  // empty, in the text and in the field alike. One more undo takes back the click and closes the
  // dialog.
  for (const char* before : {"a", ""}) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("[" + std::string(before) + "]", GetStrings());
    EXPECT_EQ(ZolUnicodeString(before), GetField()->GetText());
  }
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(GetDialog());
  EXPECT_EQ("WaitPointState", GetState());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(GetDialog());
  EXPECT_TRUE(ZolEngine::Undo());

  // After these undos the command must still accept a new point as if nothing had happened.
  PressAndRelease({40, 40});
  Type("Z");
  PressInFreeSpace();
  EXPECT_EQ("[Z]", GetStrings());
}

TEST_F(TextCommandTest, ATextWithLeaderFollowsItsElement)
{
  const ZolBaseUnknown_var line = DrawingTest::AddLine(view, {0, 0}, {50, 0});
  StartTextCommand(0);
  EXPECT_EQ("WaitLeaderState", GetState());
  PressAndRelease({20, 0});
  EXPECT_EQ("WaitPointState", GetState());
  ASSERT_EQ("[]", GetStrings());
  const ZolIDrwText_var text = GetTexts()[0];
  ZolViewerDriver::MoveTo(ZolMathPoint2D(40, 40));
  EXPECT_EQ(ZolMathPoint2D(40, 40), GetPosition(text));
  // The text can't be picked while it hangs on the cursor, although it lies right there; once
  // placed it can.
  EXPECT_TRUE(ZolViewerDriver::PickedPaths({40, 40}).empty());

  PressAndRelease({30, 50});
  Type("Note");
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("[Note]", GetStrings());
  EXPECT_EQ("[Text with Leader Creation]", GetUndoTitles());
  const ZolIDrwEltWithLeader_var withLeader = text;
  ASSERT_EQ(1, withLeader->GetNumberOfLeaders());
  // The leader ends where the element was clicked, not where the text was placed.
  EXPECT_EQ(ZolMathPoint2D(20, 0), withLeader->GetLeader(1)->GetPoint(1));
  EXPECT_FALSE(ZolViewerDriver::PickedPaths(GetPosition(text) + ZolMathVector2D(0.5, -0.5)).empty());

  const double origin[] = {0, 5}, direction[] = {50, 0};
  // The line is raised by 5, and after the update the end of the leader has gone along from (20,
  // 0) to (20, 5).
  ZolI2DLine_var(line)->SetLineData(origin, direction);
  ZolISpecObject_var(text)->Update();
  EXPECT_EQ(ZolMathPoint2D(20, 5), withLeader->GetLeader(1)->GetPoint(1));
}

TEST_F(TextCommandTest, AnUnplacedTextLeavesNothing)
{
  DrawingTest::AddLine(view, {0, 0}, {50, 0});
  StartTextCommand(0);
  PressAndRelease({20, 0});
  ZolViewerDriver::MoveTo(ZolMathPoint2D(40, 40));
  // The text exists since the first click, so ending here has to take it away without leaving an
  // undo step.
  ZolEngine::Escape();
  EXPECT_EQ("", GetStrings());
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(TextCommandTest, ADragSetsTheWidthOfTheLines)
{
  SetOption("SnapToPaperGridSetting", 0);
  const struct {
    ZolMathPoint2D from, to;
  } cases[] = {{{10, 60}, {60, 30}}, {{60, 30}, {10, 60}}};
  for (const auto& c : cases) {
    StartTextCommand();
    ZolViewerDriver::Drag(c.from, c.to);
    Type("some words that need several lines");
    const ZolIDrwText_var text = GetTexts().back();
    ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;
    text->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
    EXPECT_NEAR(0, topLeft.DistanceTo({10, 60}), 1e-9);
    EXPECT_NEAR(50, topLeft.DistanceTo(topRight), 1e-9);
    PressInFreeSpace();
  }
  EXPECT_EQ(2u, GetTexts().size());
}

TEST_F(TextCommandTest, EditByDoubleClick)
{
  // Only OK with some text left changes anything. The other ends, and OK on an emptied field, keep
  // "Alpha" and leave no undo title.
  const struct {
    const char* what;
    const char* typed;
    std::function<bool()> end;
    const char* expected;
    const char* undo;
  } cases[] = {
      {"OK", "Beta", [] { return ZolDlgDriver::PressOK(GetDialog()); }, "[Beta]", "[Text Edition]"},
      {"Cancel", "Beta", [] { return ZolDlgDriver::PressCancel(GetDialog()); }, "[Alpha]", ""},
      {"close box", "Beta", [] { return ZolDlgDriver::CloseWindow(GetDialog()); }, "[Alpha]", ""},
      {"nothing left", "", [] { return ZolDlgDriver::PressOK(GetDialog()); }, "[Alpha]", ""},
  };
  const ZolIDrwText_var text = AddText({0, 0}, "Alpha");
  for (const auto& c : cases) {
    ZolEngine::ClearUndo();
    text->SetString("Alpha");
    ZolViewerDriver::DoubleClick(ZolMathPoint2D(0.5, -0.5));
    ASSERT_TRUE(GetDialog()) << c.what;
    int start = 0, end = 0;
    GetField()->GetSelection(start, end);
    // All five letters are selected on opening, so typing replaces them, and a single key press is
    // enough to empty the field.
    EXPECT_EQ((std::pair{0, 5}), (std::pair{start, end}));
    if (*c.typed)
      Type(c.typed);
    else
      ZolDlgDriver::Key(GetField(), 0xFF08);
    EXPECT_TRUE(c.end()) << c.what;
    EXPECT_FALSE(ZolEngine::GetActiveCommand()) << c.what;
    EXPECT_EQ(c.expected, GetStrings()) << c.what;
    EXPECT_EQ(c.undo, GetUndoTitles()) << c.what;
  }
}
