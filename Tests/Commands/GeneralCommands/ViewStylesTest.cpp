/*
 * Drives the panel for view styles as a user would: rows are chosen, buttons pressed and the
 * questions that follow answered. The constructor prepares styles and files before it starts the
 * command, so the list shows them from the start. The tests compare the list as text, the names of
 * the boxes that came up and the undo history, which a confirmed change empties.
 */
#include "DrawingTest.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgMultiList.h"
#include "ZolDlgNotify.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"

/** "Thick" is the style of a view, "Thin" and "Old" are unused, and "Thick" and "New" lie in files. */
class ViewStylesTest : public DrawingTest {
protected:
  ViewStylesTest()
  {
    ZolDrawingDriver::AddViewStyle(drawing, "Thick", view);
    ZolDrawingDriver::AddViewStyle(drawing, "Thin");
    ZolDrawingDriver::AddViewStyle(drawing, "Old");
    // The file has revision 2 and the drawing's own style revision 1, so an update makes a
    // difference.
    ZolDrawingDriver::SaveViewStyleFile("Thick", 2);
    ZolDrawingDriver::SaveViewStyleFile("New", 1);
    Delete(otherLine);  // something to be undone
    ZolEngine::Start("ZolQelGenerativeViewStylesCmd");
  }

  static ZolDlgDialog* GetPanel()
  {
    // Null when no window is open or the last one is no dialog; the tests use this to see that the
    // panel has closed.
    return ZolDlgDriver::Windows().empty() ? nullptr
                                           : dynamic_cast<ZolDlgDialog*>(ZolDlgDriver::Windows().back());
  }
  static ZolDlgMultiList* GetList()
  {
    return dynamic_cast<ZolDlgMultiList*>(ZolDlgDriver::Find(GetPanel(), "Styles"));
  }
  static std::string GetStyles()
  {
    std::string styles;
    for (int line = 0; line < GetList()->GetLineCount(); ++line)
      styles += (line ? ", " : "") + GetList()->GetLine(line).ToUtf8() + ": " +
                GetList()->GetColumnItem(1, line).ToUtf8();
    return styles;
  }
  /** Presses a button and answers the boxes; gives their names. */
  static std::string Press(const char* button, std::initializer_list<int> answers)
  {
    // Queued before the press, since the boxes come up while the button is being handled.
    for (const int answer : answers) ZolDlgDriver::QueueAnswer(answer);
    ZolDlgDriver::ClearMessages();
    EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(GetPanel(), button)));
    std::string boxes;
    for (const ZolDlgDriver::Message& message : ZolDlgDriver::Messages()) {
      boxes += std::string(message.name.Text()) + " ";
      // Fails when more boxes appear than answers were given.
      EXPECT_FALSE(message.unanswered);
    }
    return boxes;
  }
  static constexpr int Yes = ZolDlgNotify::AnswerYes, No = ZolDlgNotify::AnswerNo;
};

TEST_F(ViewStylesTest, StylesAreDeletedAfterQuestions)
{
  const std::string all = "Thick: Used, Thin: Not used, Old: Not used, New: File";
  EXPECT_EQ(GetStyles(), all);
  ZolDlgDriver::Choose(GetList(), 0);
  ZolDlgDriver::Choose(GetList(), 1);
  // A No to the first question ends the matter, so the second is not asked.
  EXPECT_EQ(Press("Delete", {No}), "DeleteUsedGVS ");
  EXPECT_EQ(Press("Delete", {Yes, No}), "DeleteUsedGVS NoUndo ");
  EXPECT_EQ(GetStyles(), all);
  // This is the deletion of otherLine from the constructor: a declined question leaves the history
  // alone.
  EXPECT_EQ(GetUndoTitles(), "[Delete]");
  EXPECT_EQ(Press("Delete", {Yes, Yes}), "DeleteUsedGVS NoUndo ");
  // "Thick" had a file, so it comes back as a row of its own at the end; "Thin" had none and is
  // gone.
  EXPECT_EQ(GetStyles(), "Old: Not used, New: File, Thick: File");
  EXPECT_EQ(GetList()->GetSelectCount(), 0);
  EXPECT_EQ(GetUndoTitles(), "");
  EXPECT_FALSE(ZolEngine::Undo());

  ZolDlgDriver::Choose(GetList(), 0);
  EXPECT_EQ(Press("Delete", {Yes}), "NoUndo ");
  EXPECT_EQ(GetStyles(), "New: File, Thick: File");
  ZolDlgDriver::Choose(GetList(), 0);
  EXPECT_EQ(Press("Delete", {No}), "NoUndo ");  // no view has a style that only lies in a file
  ZolDlgDriver::PressClose(GetPanel());
  EXPECT_EQ(GetState(), "");
  EXPECT_FALSE(GetPanel());
}

TEST_F(ViewStylesTest, StylesAreUpdatedFromFilesAndCleanedUp)
{
  ZolDlgDriver::Choose(GetList(), 0);
  EXPECT_EQ(Press("Update", {No}), "NoUndo ");
  EXPECT_EQ(ZolDrawingDriver::GetViewStyleRevision(drawing, "Thick"), 1);
  EXPECT_EQ(Press("Update", {Yes}), "NoUndo ");
  EXPECT_EQ(ZolDrawingDriver::GetViewStyleRevision(drawing, "Thick"), 2);
  // Unlike a deletion, an update keeps the selected row.
  EXPECT_EQ(GetList()->GetSelectCount(), 1);
  EXPECT_EQ(GetUndoTitles(), "");
  EXPECT_EQ(Press("CleanUp", {Yes}), "NoUndo ");
  // "Thin" and "Old" go because no view uses them; the style in use and the one from a file stay.
  EXPECT_EQ(GetStyles(), "Thick: Used, New: File");
  ZolDlgDriver::CloseWindow(GetPanel());
  EXPECT_EQ(GetState(), "");
  EXPECT_FALSE(GetPanel());
}
