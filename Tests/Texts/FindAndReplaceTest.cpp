/*
 * Runs the find and replace command through its window, as a user would, and compares the texts,
 * the red marks in the viewer and the notices. The helpers find widgets by name, type into them
 * and press buttons. The tests cover a search of the whole sheet, one limited to the selection,
 * and the matching function on its own. Notices pile up in the driver until they are taken, and
 * the undo stack is cleared after the set-up so that only the command's own steps are counted.
 */
#include "TextsTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDfsDittoServices.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIAnnLockAccess.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimText.h"
#include "ZolIDrwDimValue.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolIVrnParm.h"
#include "ZolParameterObject.h"
#include "ZolTextMatch.h"
#include "ZolTextObject.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

class FindAndReplaceTest : public TextsTest {
protected:
  // Looked up anew at each call, because the window comes and goes with the command.
  static ZolVidFraWindow* GetWindow() { return ZolVidDriver::FindWindow("FindReplaceDlg"); }
  static ZolVidWidget* GetWidget(const char* name) { return ZolVidDriver::Find(GetWindow(), name); }
  static void Press(const char* button) { EXPECT_TRUE(ZolVidDriver::Click(GetWidget(button))) << button; }
  static void Enter(const char* editor, const ZolUnicodeString& text)
  {
    // The old content is removed key by key, so the dialog sees the same events as from a
    // keyboard.
    auto* const field = dynamic_cast<ZolVidCtlLineEditor*>(GetWidget(editor));
    while (!field->GetText().IsEmpty()) ZolVidDriver::Key(field, ZolVidKeyBackspace);
    EXPECT_TRUE(ZolVidDriver::Type(field, text)) << editor;
  }
  static void Start() { ZolEngine::Start("ZolDrwReplaceTextCmd"); }
  static void Close() { EXPECT_TRUE(ZolVidDriver::CloseWindow(GetWindow())); }

  /** The parts of texts that are shown in red. */
  static std::string GetRed()
  {
    std::string red;
    // A match is drawn as a record of its own, so only the found part of a text is listed, such as
    // [Bolt] out of "Bolt M6, bolt M8". The colour value is opaque red, with alpha in the lowest
    // byte.
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.kind == ZolRecordKind::Text && record.rgba == 0xFF0000FF)
        red += "[" + record.text.ToUtf8() + "]";
    return red;
  }
  /** What the user was told since the last call. */
  static std::vector<std::string> TakeNotices()
  {
    std::vector<std::string> notices;
    for (const ZolDlgDriver::Message& message : ZolDlgDriver::Messages())
      notices.push_back(message.text.ToUtf8());
    ZolDlgDriver::ClearMessages();
    return notices;
  }
};

typedef std::vector<std::string> Lines;

TEST_F(FindAndReplaceTest, ATextIsReplacedInAllAnnotationsOfTheSheet)
{
  const ZolIDrwText_var two = AddText({0, 0}, "Bolt M6, bolt M8"), locked = AddText({0, 20}, "bolt"),
                        linked = AddText({0, 40}, "bolt ");
  ZolIAnnLockAccess_var(locked)->SetLock(1);
  const auto length = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 12));
  ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(length);
  // Position 5 is the end of "bolt ", so the link is put in behind the space.
  ZolIDrwSubString_var(linked)->SetCurrentSubstring(5, 5, 1);
  ZolAnnotationDriver::InsertLink(linked, ZolIVrnParm_var(length));
  ZolIDrwSubString_var(linked)->Reset();
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable({0, 80}, 1, 1, 10, 40, table);
  ZolBaseUnknown_var cell;
  table->GetCellObject(1, 1, cell);
  ZolIDrwText_var(cell)->SetString("BOLT");
  const ZolIDrwDimDimension_var dimension =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 100}, {30, 100}});
  ZolIDrwDimValue_var value;
  dimension->GetValue(value);
  DimFace_var face;
  value->GetFace(1, face);
  const ZolIDrwDimText_var around = face;
  around->SetAssociatedTexts("bolt ", "", "", "");
  const auto getBefore = [&] {
    ZolUnicodeString texts[4];
    around->GetAssociatedTexts(texts[0], texts[1], texts[2], texts[3]);
    return texts[0].ToUtf8();
  };
  ZolEngine::ClearUndo();
  // Kept with the link in it, to show later that Replace All left this text alone.
  const std::string linkedString = linked->GetString().ToUtf8();

  Start();
  ASSERT_TRUE(GetWindow() && GetWindow()->GetVisibleFlag());
  Enter("FindWhat", "bolt");
  Press("FindButton");
  // Match case is off in this first run, so "bolt" also finds "Bolt". The next press moves on
  // within the same text before going to another one.
  EXPECT_EQ("[Bolt]", GetRed());
  Press("FindButton");
  EXPECT_EQ("[bolt]", GetRed());
  Enter("ReplaceWith", "screw");
  Press("ReplaceAllButton");
  // The new word is put in as typed, whatever the case of the old one: "Bolt" and "BOLT" both
  // become "screw".
  EXPECT_EQ("screw M6, screw M8", two->GetString().ToUtf8());
  EXPECT_EQ("screw", ZolIDrwText_var(cell)->GetString().ToUtf8());
  EXPECT_EQ("screw ", getBefore());
  EXPECT_EQ("bolt", locked->GetString().ToUtf8());
  EXPECT_EQ(linkedString, linked->GetString().ToUtf8());
  // The text with the link is reported, while the locked one is passed over without a notice.
  EXPECT_EQ(
      (Lines{"A text with attribute links is not replaced.", "The active sheet was searched to its end."}),
      TakeNotices());
  // The switch outlives the window, and the second run below relies on that.
  Press("MatchCase");
  Close();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("", GetRed());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("Bolt M6, bolt M8", two->GetString().ToUtf8());
  EXPECT_EQ("BOLT", ZolIDrwText_var(cell)->GetString().ToUtf8());
  EXPECT_EQ("bolt ", getBefore());
  // A first undo took back the text, the table cell and the dimension together, so nothing may be
  // left for a second one.
  EXPECT_FALSE(ZolEngine::Undo());

  // Match case is on again: only one of them is found now.
  Start();
  Enter("FindWhat", "Bolt");
  Press("FindButton");
  // The first press finds "Bolt" in the first text. The second passes by "bolt" and "BOLT" and
  // reaches the end.
  Press("FindButton");
  EXPECT_EQ((Lines{"The active sheet was searched to its end."}), TakeNotices());
  Close();
}

TEST_F(FindAndReplaceTest, WordsAreFoundByCaseAndSeparators)
{
  // A start of -1 stands for no match. Blanks around the searched text are dropped, so " ab " is
  // found at 1 with length 2, and blanks alone find nothing. As a whole word, "ab" is skipped
  // inside "xaby" and found at 7, where a space and a full stop enclose it. "a b" is no single
  // word, so it never matches as one.
  const struct {
    const char *searched, *string;
    bool ignoresCase, onlyWholeWords;
    int start, length;
  } cases[] = {{"Ab", "xaBy", true, false, 1, 2},    {"Ab", "xaBy", false, false, -1, 0},
               {" ab ", "xabyz", true, false, 1, 2}, {"ab", "xaby x ab.y", true, true, 7, 2},
               {"a b", "a b", true, true, -1, 0},    {"", "abc", true, false, -1, 0},
               {"  ", "a  b", true, false, -1, 0}};
  for (const auto& c : cases) {
    SCOPED_TRACE(std::string(c.searched) + " in " + c.string);
    const auto match = ZolMatchString({c.searched, c.ignoresCase, c.onlyWholeWords}, c.string, 0);
    EXPECT_EQ(c.start, match ? match->start : -1);
    EXPECT_EQ(c.length, match ? match->length : 0);
  }
}

TEST_F(FindAndReplaceTest, MatchesAreReplacedOneByOneInTheSelection)
{
  const ZolIDrwText_var selected = AddText({0, 0}, "aaa"), other = AddText({0, 20}, "a");
  ZolEngine::ClearUndo();
  // Selects the first text before the command starts, which limits the search to it.
  ZolViewerDriver::Click(ZolMathPoint2D(2, -1.5));
  Start();
  Enter("FindWhat", "a");
  Enter("ReplaceWith", "b");
  // With no current match, Replace only searches; the next press replaces that match and moves on
  // to the following one.
  Press("ReplaceButton");
  EXPECT_EQ("aaa", selected->GetString().ToUtf8()) << "nothing was found yet";
  Press("ReplaceButton");
  EXPECT_EQ("baa", selected->GetString().ToUtf8());
  EXPECT_EQ("[a]", GetRed());

  // Something else is looked for: the old match is not replaced.
  Enter("FindWhat", "b");
  // The new search text makes the old match void, so this press again only finds, here the "b" put
  // in before.
  Press("ReplaceButton");
  EXPECT_EQ("baa", selected->GetString().ToUtf8());
  EXPECT_EQ("[b]", GetRed());

  Enter("FindWhat", "c");
  Press("FindButton");
  EXPECT_EQ((Lines{"The text was not found in the selection."}), TakeNotices());
  Enter("FindWhat", "a");
  Press("ReplaceAllButton");
  // The two remaining letters are replaced, and the other text, outside the selection, keeps its
  // "a".
  EXPECT_EQ("bbb", selected->GetString().ToUtf8());
  EXPECT_EQ("a", other->GetString().ToUtf8());
  ZolEngine::Escape();
  EXPECT_EQ("", GetRed());
}

TEST_F(FindAndReplaceTest, SelectedTextsBecomeModifiable)
{
  const ZolIDrwText_var text = AddText({0, 0}, "Text");
  ZolSysDynamicCast<ZolTextObject>(text)->SetModifiable(false);
  ZolViewerDriver::Click(ZolMathPoint2D(2, -1.5));
  EXPECT_FALSE(ZolEngine::Start("ZolDrwBecomeModifiableCmd")) << "done at once";
  // Starts as false, so the check fails if the service doesn't write its answer.
  unsigned char isModifiable = 0;
  EXPECT_EQ(S_OK, ZolDfsDittoServices::IsModifiable(text, isModifiable));
  EXPECT_TRUE(isModifiable);
}
