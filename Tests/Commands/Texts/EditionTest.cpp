/*
 * Checks how an open text editor gets on with undo, redo, deletion and the start of other
 * commands. A text comes either from AddText or from the text command, which is started, clicked,
 * typed into and ended by a press in free space; a double click at InText then opens its editor.
 * The outcome is read from the strings of the view, the undo titles, the drawn records and the
 * presence of the dialog. Tests that loop have to leave the view as they found it, because the
 * next round uses the same places.
 */
#include "TextsTest.h"
#include "Zol2DBasePathElementAgent.h"
#include "Zol2DBaseTextCmd.h"
#include "ZolAnnotationDriver.h"
#include "ZolDftModelToolbox.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolEngine.h"
#include "ZolGetEnv.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDrwTable.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolUndoRequest.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

/** What happens around a text whose editor is open. */
class EditionTest : public TextsTest {
protected:
  const ZolMathPoint2D Origin{0, 0}, InText{1.5, -1.75};
};

TEST_F(EditionTest, ASelectedTextIsEditedByADoubleClickHoweverShortItIs)
{
  for (const char* const string : {"a", "ab", "Alpha"}) {
    const ZolIDrwText_var text = AddText(Origin, string);
    // The single click selects the text first, so the double click meets a selected text, with
    // whatever is drawn around it.
    ZolViewerDriver::Click(InText);
    ZolViewerDriver::DoubleClick(InText);
    EXPECT_TRUE(GetDialog()) << string;
    ZolEngine::Escape();
    PressInFreeSpace();
    // The next string is put at the same origin, so the old one has to go or both would lie under
    // the mouse.
    ZolDftModelToolbox::DeleteSpec(text);
  }
}

TEST_F(EditionTest, ATextThatComesBackByARedoIsNotEdited)
{
  StartTextCommand();
  PressAndRelease(Origin);
  Type("Alpha");
  PressInFreeSpace();
  // The look is the list of colours of the text's draw records. An edited text is drawn in other
  // colours, and comparing the lists before and after shows whether any of that was left behind.
  const auto getLook = [this] {
    std::vector<unsigned> colors;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(GetTexts()[0]))
      colors.push_back(record.rgba);
    return colors;
  };
  const std::vector<unsigned> usual = getLook();
  ZolViewerDriver::DoubleClick(InText);
  EXPECT_NE(usual, getLook());
  // Nothing was typed since the double click, so this takes back the creation of the text, and the
  // redo brings it in again without its editor.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_FALSE(GetDialog());
  EXPECT_EQ(usual, getLook());
}

TEST_F(EditionTest, AClickCountsAlsoWhereAnUndoHasTakenAHandleAway)
{
  StartTextCommand();
  PressAndRelease(Origin);
  // The mouse now rests on a handle. The undo removes that handle without a mouse movement, and
  // the press below comes without one too, so the click must not go to what was there before.
  ZolViewerDriver::MoveTo(GetHandlePlaces().begin()->second);
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(GetDialog());
  ZolViewerDriver::Press();
  ZolViewerDriver::Release();
  EXPECT_TRUE(GetDialog());
}

TEST_F(EditionTest, TheUserGoesOnTypingWhereHeHasUndoneSomething)
{
  const ZolIDrwText_var text = AddText(Origin, "Alphabet");
  for (const bool isInPanel : {false, true}) {
    SCOPED_TRACE(isInPanel);
    if (isInPanel) ZolOverrideEnv("Zol_VTP_LA", "");
    ZolViewerDriver::DoubleClick(InText);
    ZolVidWidget* const panel = ZolVidDriver::Find(ZolVidDriver::FindWindow("TextEditPanel"), "Editor");
    // The same steps run on both editors: input goes to the widget in the panel if it was found,
    // otherwise to the field of the dialog.
    const auto type = [panel](const char* string) {
      EXPECT_TRUE(panel ? ZolVidDriver::Type(panel, string) : ZolDlgDriver::Type(GetField(), string));
    };
    // An empty selection from 5 to 5 puts the cursor behind "Alpha", so the digits come between
    // "Alpha" and "bet".
    ZolAnnotationDriver::SelectText(text, 5, 5);
    for (const char* const digit : {"1", "2", "3"}) type(digit);
    EXPECT_EQ("Alpha123bet", text->GetString());
    EXPECT_TRUE(ZolEngine::Undo());
    type("X");
    EXPECT_EQ("Alpha12Xbet", text->GetString());
    // Undo and redo have to restore the cursor along with the string: Y must land behind the X
    // that came back.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_TRUE(ZolEngine::Redo());
    type("Y");
    EXPECT_EQ("Alpha12XYbet", text->GetString());
    // The second round expects the same strings, so giving up has to bring back "Alphabet".
    ZolEngine::Escape();
  }
}

TEST_F(EditionTest, ASymbolIsSeenAtOnceAndIsAStepOfItsOwn)
{
  const ZolIDrwText_var text = AddText(Origin, "Alpha");
  ZolViewerDriver::DoubleClick(InText);
  // The range 1 to 5 covers "lpha". The symbol replaces it and leaves "A⌀", with the cursor behind
  // the symbol.
  ZolAnnotationDriver::SelectText(text, 1, 5);
  ZolAnnotationDriver::InsertSymbol(text, "<DIAMETER>");
  EXPECT_EQ("A⌀", ZolViewerDriver::RecordsOf(text).back().text);
  Type("x");
  EXPECT_EQ("[A⌀x]", GetStrings());
  // The first undo takes only the x, the second the symbol together with the letters it had
  // replaced.
  for (const char* const before : {"[A⌀]", "[Alpha]"}) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(before, GetStrings());
  }
  ZolEngine::Escape();
}

TEST_F(EditionTest, NoAttachmentPointsAreLeftOfAnUndoneText)
{
  StartTextCommand();
  PressAndRelease(Origin);
  Type("Alpha");
  PressInFreeSpace();
  // Attachment points are recognised by the class of the object behind a draw record, whatever
  // their place or colour.
  const auto isShown = [] {
    const auto records = ZolViewerDriver::Records();
    return std::any_of(records.begin(), records.end(), [](const ZolDrawRecord& record) {
      return dynamic_cast<Zol2DBasePathElementAgent*>(record.object);
    });
  };
  StartTextCommand();
  ZolViewerDriver::MoveTo(InText);
  EXPECT_TRUE(isShown());
  // The second command has made nothing yet, so the undo reaches the creation of the first text
  // while the mouse is still over it.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(isShown());
  ZolEngine::Escape();
}
TEST_F(EditionTest, TheEditorOfACellClosesWhenItsTableIsDeleted)
{
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable(Origin, 2, 2, 10, 30, table);
  ZolBaseUnknown_var cell;
  table->GetCellObject(1, 1, cell);
  {
    const ZolEngine::Turn turn;
    // The command needs the way to the cell, so the cell is added as leaf to the path of its
    // table.
    ZolPathElement path = *GetPath(table);
    path.AddChildElement(cell);
    new Zol2DBaseTextCmd(&path, EditCell);
  }
  Type("12");
  {
    const ZolEngine::Turn turn;
    // Deletion and undo step are made in the same turn, so a single undo brings the table back,
    // with the typed "12" in its cell.
    ZolDftModelToolbox::DeleteSpec(table);
    ZolUndoCommand::Create("Delete");
  }
  EXPECT_FALSE(GetDialog());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("12", ZolIDrwText_var(cell)->GetString());
}

TEST_F(EditionTest, TheAnchorPointsOfATextGoWithItsSelection)
{
  AddText({20, 80}, "Alpha");
  enum { Confirmed, ConfirmedAfterARedo, LeftForACommand };
  for (const int end : {Confirmed, ConfirmedAfterARedo, LeftForACommand}) {
    SCOPED_TRACE(end);
    StartTextCommand();
    // The point lies within the text at (20, 80), so the new text hangs on that one and the anchor
    // points appear.
    PressAndRelease({21, 79});
    EXPECT_TRUE(ZolQelAnchorPointManager::GetManager(0));
    if (end == ConfirmedAfterARedo) {
      EXPECT_TRUE(ZolEngine::Undo());
      EXPECT_TRUE(ZolEngine::Redo());
    }
    Type("x");
    if (end == LeftForACommand)
      ZolEngine::Start("ZolQel2DAddLeaderCmd");
    else
      EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
    // After OK the finished text is still selected and keeps its anchor points until the press in
    // free space. Another command takes them away at once.
    EXPECT_EQ(end != LeftForACommand, ZolQelAnchorPointManager::GetManager(0) != nullptr);
    ZolEngine::Escape();
    PressInFreeSpace();
    EXPECT_FALSE(ZolQelAnchorPointManager::GetManager(0));
  }
}
