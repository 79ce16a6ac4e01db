/*
 * Drives the window for finding and replacing as a user would, by its fields and buttons, and
 * compares the strings of the annotations, the red parts, the highlighted path, the messages and
 * the undo stack. The helpers look up the window by name on each call, so they work again after a
 * restart, but Start has to come before Enter or Press. Messages pile up until TakeNotices fetches
 * and clears them. A found text carries its red colour in its own content, which is why so many
 * tests check that undo, deletion, closing and other commands leave none of it. TestNote adds an
 * annotation whose lines are objects of their own, and there the match is highlighted instead of
 * coloured.
 */
#include "TestCommand.h"
#include "TextsTest.h"
#include "Zol2DViewer.h"
#include "ZolDfsDittoServices.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIAnnLockAccess.h"
#include "ZolIDrwDimDimension.h"
#include "ZolIDrwDimText.h"
#include "ZolIDrwDimValue.h"
#include "ZolIDrwPrivateText.h"
#include "ZolIDrwSimpleText.h"
#include "ZolIDrwTable.h"
#include "ZolNeighboursDriver.h"
#include "ZolTextMatch.h"
#include "ZolTextObject.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolVidGP.h"
#include "ZolViewerDriver.h"

/** A note of lines that stand in the drawing by themselves; all texts of the layer are more than that. */
class TestNote : public ZolAnnotationObject {
  ZOL_CLASS(TestNote);

public:
  // A line is a child of its note and holds one string. Replacing works on it by GetString and
  // SetString, without the note taking part.
  class Line : public ZolFeatureObject {
    ZOL_CLASS(Line);

  public:
    explicit Line(const ZolUnicodeString& text) : ZolFeatureObject("TestNoteLine"), _text(text) {}
    // The number is ignored: each call gives the whole line.
    HRESULT GetString(ZolUnicodeString& text, int) { return text = _text, S_OK; }
    HRESULT SetString(const ZolUnicodeString& text) { return Assign(_text, text), S_OK; }

  private:
    ZolUnicodeString _text;
  };

  TestNote() : ZolAnnotationObject("TestNote") {}
  // Lines are kept as children in the order in which they were added, so the number of a line is
  // that of its child, beginning with 1.
  void AddLine(const ZolUnicodeString& text) { AddChild(ZolTake(new Line(text))); }
  int GetNumberOfLines() { return GetChildCount(); }
  // S_OK is returned whatever the number is, so a caller has to stay between 1 and
  // GetNumberOfLines.
  HRESULT GetLine(int n, ZolIDrwSubText_var& line) { return line = GetChild(n), S_OK; }
  // Lines can't be inserted or removed from outside; a replacement has to do with changing the
  // string of a line that exists.
  HRESULT InsertLine(ZolIDrwSubText*, int, int) { return E_NOTIMPL; }
  HRESULT RemoveLine(int) { return E_NOTIMPL; }
  // Brackets keep the lines apart and make empty ones visible: an empty line before "a bolt" gives
  // "[][a bolt]".
  std::string GetText()
  {
    std::string text;
    for (int i = 1; i <= GetNumberOfLines(); ++i) {
      ZolUnicodeString line;
      FindChild<Line>(i)->GetString(line, 1);
      text += "[" + line.ToUtf8() + "]";
    }
    return text;
  }
};
// The registration below uses this name for the nested class.
typedef TestNote::Line TestNoteLine;
ZOL_COMPONENT("TestNote", "DrwAnnotationComponent");
ZOL_REGISTER(TestNote, Implementation, ZolAnnotationObject, "ZolNull");
ZOL_REGISTER(TestNoteLine, Implementation, ZolFeatureObject, "ZolNull");
// The note answers as a simple text and its line as a sub-text, the type in which GetLine hands
// lines out.
ZOL_TIE(ZolIDrwSimpleText, TestNote);
ZOL_TIE(ZolIDrwSubText, TestNoteLine);

class FindAndReplaceTest : public TextsTest {
protected:
  static ZolVidFraWindow* GetWindow() { return ZolVidDriver::FindWindow("FindReplaceDlg"); }
  static ZolVidWidget* GetWidget(const char* name) { return ZolVidDriver::Find(GetWindow(), name); }
  static void Press(const char* button) { EXPECT_TRUE(ZolVidDriver::Click(GetWidget(button))) << button; }
  // Replaces what the field holds, key by key, so the window gets the same events as from a user.
  // The window must be open.
  static void Enter(const char* editor, const ZolUnicodeString& text)
  {
    auto* const field = dynamic_cast<ZolVidCtlLineEditor*>(GetWidget(editor));
    while (!field->GetText().IsEmpty()) ZolVidDriver::Key(field, ZolVidKeyBackspace);
    EXPECT_TRUE(ZolVidDriver::Type(field, text)) << editor;
  }
  static ZolUnicodeString GetScope()
  {
    return dynamic_cast<ZolVidGPLabel*>(GetWidget("SearchWhereInfo"))->GetText();
  }
  static void Start() { ZolEngine::Start("ZolDrwReplaceTextCmd"); }
  static void Close() { EXPECT_TRUE(ZolVidDriver::CloseWindow(GetWindow())); }

  /** The parts of texts that are shown in red. */
  static std::string GetRed()
  {
    // Each red record is put in brackets with its own spelling, so "[Bolt]" and "[bolt]" tell
    // which of two matches is the current one.
    std::string red;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.kind == ZolRecordKind::Text && record.rgba == 0xFF0000FF)
        red += "[" + record.text.ToUtf8() + "]";
    return red;
  }
  /** What the user sees highlighted: the leaf of the only path. */
  static ZolBaseUnknown* GetHighlighted()
  {
    const ZolHSO& highlighted = *ZolFrmEditor::GetCurrentEditor()->GetHSO();
    const auto* const path = dynamic_cast<const ZolPathElement*>(highlighted[0]);
    // More than one highlighted path also gives null, so a test that compares the result with an
    // object proves that nothing else is highlighted.
    return path && highlighted.GetSize() == 1 ? path->GetLeafElement() : nullptr;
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
  // Each object stands for a case of its own: two matches that differ in case, a locked text, a
  // text with an attribute link, a table cell and the text beside a dimension value.
  const ZolIDrwText_var two = AddText({0, 0}, "Bolt M6, bolt M8"), locked = AddText({0, 20}, "bolt"),
                        linked = AddText({0, 40}, "bolt ");
  ZolIAnnLockAccess_var(locked)->SetLock(1);
  // The range 5 to 5 is empty and lies behind "bolt ". The link adds a string of its own there, so
  // the expected string is read from the text later on.
  LinkLength(linked, 5, 5);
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
  // From here on the undo stack holds only what the window does, which the failing second undo
  // further down relies on.
  ZolEngine::ClearUndo();
  const std::string linkedString = linked->GetString().ToUtf8();

  Start();
  ASSERT_TRUE(GetWindow() && GetWindow()->GetVisibleFlag());
  EXPECT_EQ("Searches in the active sheet", GetScope());
  Enter("FindWhat", "bolt");
  // Enter in the field searches as the button does. Case is ignored at first, so "bolt" finds
  // "Bolt", and the next search finds the second match of the same text.
  EXPECT_TRUE(ZolVidDriver::Key(GetWidget("FindWhat"), ZolVidKeyEnter));
  EXPECT_EQ("[Bolt]", GetRed());
  Press("FindButton");
  EXPECT_EQ("[bolt]", GetRed());
  Enter("ReplaceWith", "screw");
  // The first match was already passed by, yet it is replaced too: the button covers the whole
  // scope, not just what lies behind the current match.
  Press("ReplaceAllButton");
  EXPECT_EQ("screw M6, screw M8", two->GetString().ToUtf8());
  EXPECT_EQ("screw", ZolIDrwText_var(cell)->GetString().ToUtf8());
  EXPECT_EQ("screw ", getBefore());
  EXPECT_EQ("bolt", locked->GetString().ToUtf8());
  EXPECT_EQ(linkedString, linked->GetString().ToUtf8());
  // The refused link is told before the end of the search. The locked text stays as it is without
  // a message.
  EXPECT_EQ(
      (Lines{"A text with attribute links is not replaced.", "The active sheet was searched to its end."}),
      TakeNotices());
  // The option is switched after the replacement and must outlast the window, as the next start
  // shows.
  Press("MatchCase");
  Close();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("", GetRed());
  // One undo takes back the changes in the text, the cell and the dimension together; the second
  // finds nothing, so they were a single step.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("Bolt M6, bolt M8", two->GetString().ToUtf8());
  EXPECT_EQ("BOLT", ZolIDrwText_var(cell)->GetString().ToUtf8());
  EXPECT_EQ("bolt ", getBefore());
  EXPECT_FALSE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("screw M6, screw M8", two->GetString().ToUtf8());
  EXPECT_EQ("screw ", getBefore());
  EXPECT_TRUE(ZolEngine::Undo());

  // Match case is on again: only one of them is found now.
  Start();
  Enter("FindWhat", "Bolt");
  Press("FindButton");
  Press("FindButton");
  EXPECT_EQ((Lines{"The active sheet was searched to its end."}), TakeNotices());
  Close();

  // Layouts have options of their own.
  ZolNeighboursDriver::SetSettingsLocation(ZolQelSettingsLayout);
  Start();
  Enter("FindWhat", "Bolt");
  Press("FindButton");
  Press("FindButton");
  // The option set before does not hold here: "Bolt" and "bolt" are both found, so two searches do
  // not reach the end and no message comes.
  EXPECT_EQ(Lines(), TakeNotices());
  Close();
}

TEST_F(FindAndReplaceTest, WordsAreFoundByCaseAndSeparators)
{
  // A start of -1 with length 0 means no match. Spaces around the searched text are dropped: " ab
  // " is found in "xabyz" at 1 with length 2, and two spaces leave nothing to search, while a tab
  // is kept. As a whole word "ab" is found in "xaby x ab.y" only at 7, because the point separates
  // words and the first "ab" is inside one. "a b" is no single word and isn't found as such.
  const struct {
    const char *searched, *string;
    bool ignoresCase, onlyWholeWords;
    int start, length;
  } cases[] = {{"Ab", "xaBy", true, false, 1, 2},    {"Ab", "xaBy", false, false, -1, 0},
               {" ab ", "xabyz", true, false, 1, 2}, {"ab", "xaby x ab.y", true, true, 7, 2},
               {"a b", "a b", true, true, -1, 0},    {"\t", "a\tb", true, false, 1, 1},
               {"", "abc", true, false, -1, 0},      {"  ", "a  b", true, false, -1, 0}};
  for (const auto& c : cases) {
    SCOPED_TRACE(std::string(c.searched) + " in " + c.string);
    const auto match = ZolMatchString({c.searched, c.ignoresCase, c.onlyWholeWords}, c.string, 0);
    EXPECT_EQ(c.start, match ? match->start : -1);
    EXPECT_EQ(c.length, match ? match->length : 0);
  }
  // The search begins at 1, at the a of "ba". It has to look at the character before its start to
  // see that no word begins there, and goes on to 3.
  const auto behind = ZolMatchString({"a", true, true}, "ba a", 1);
  EXPECT_EQ(3, behind ? behind->start : -1) << "the end of a word is no word";
}

TEST_F(FindAndReplaceTest, MatchesAreReplacedOneByOneInTheSelection)
{
  const ZolIDrwText_var selected = AddText({0, 0}, "aaa"), other = AddText({0, 20}, "a");
  ZolEngine::ClearUndo();
  // The click selects the first text, and a selection that exists at the start becomes the scope.
  ZolViewerDriver::Click(ZolMathPoint2D(2, -1.5));
  Start();
  EXPECT_EQ("Searches in the selection", GetScope());
  Enter("FindWhat", "a");
  Enter("ReplaceWith", "b");
  Press("ReplaceButton");
  EXPECT_EQ("aaa", selected->GetString().ToUtf8()) << "nothing was found yet";
  // With a match at hand, the button replaces it and moves on to the next: "aaa" becomes "baa" and
  // the second letter turns red.
  Press("ReplaceButton");
  EXPECT_EQ("baa", selected->GetString().ToUtf8());
  EXPECT_EQ("[a]", GetRed());

  // Something else is looked for: the old match is not replaced.
  Enter("FindWhat", "b");
  // A new search string makes the former match void, so the button only finds again, as on its
  // first press.
  Press("ReplaceButton");
  EXPECT_EQ("baa", selected->GetString().ToUtf8());
  EXPECT_EQ("[b]", GetRed());

  Enter("FindWhat", "c");
  Press("FindButton");
  EXPECT_EQ((Lines{"The text was not found in the selection."}), TakeNotices());
  Enter("FindWhat", "a");
  // Only the two letters a that are left in "baa" are changed. The text at (0, 20) holds one as
  // well but was not selected.
  Press("ReplaceAllButton");
  EXPECT_EQ("bbb", selected->GetString().ToUtf8());
  EXPECT_EQ((Lines{"The selection was searched to its end."}), TakeNotices());
  EXPECT_EQ("a", other->GetString().ToUtf8());
  ZolEngine::Escape();
  EXPECT_EQ("", GetRed());
}

TEST_F(FindAndReplaceTest, LinesAndDimensionsAreHighlightedAndReplaced)
{
  const auto note = ZolTake(new TestNote), locked = ZolTake(new TestNote);
  for (TestNote* const each : {&*note, &*locked}) ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(each);
  // The empty first line makes sure that the match is reported for the line it is in, child 2, and
  // not just for the first one.
  note->AddLine("");
  note->AddLine("a bolt, a bolt");
  locked->AddLine("bolt");
  locked->SetLock(1);
  const ZolIDrwDimDimension_var dimension =
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 100}, {30, 100}});
  ZolIDrwDimValue_var value;
  dimension->GetValue(value);
  // Face 2 is asked for after the second value is set. The word is put into the last of its four
  // texts, the place hardest to reach for the search.
  value->SetSecondValue(1);
  DimFace_var face;
  value->GetFace(2, face);
  const ZolIDrwDimText_var around = face;
  around->SetAssociatedTexts("", "", "", "one bolt");

  Start();
  Enter("FindWhat", "bolt");
  Enter("ReplaceWith", "screw");
  Press("FindButton");
  EXPECT_EQ(note->GetChild(2), GetHighlighted());
  Press("ReplaceButton");
  EXPECT_EQ("[][a screw, a bolt]", note->GetText());
  // The same line holds another match, so the highlight stays where it is although the first match
  // is gone.
  EXPECT_EQ(note->GetChild(2), GetHighlighted());
  Press("FindButton");
  EXPECT_EQ(locked->GetChild(1), GetHighlighted());
  EXPECT_FALSE(ZolVidDriver::Click(GetWidget("ReplaceButton"))) << "it is locked";
  Press("FindButton");
  // For a dimension the whole dimension is highlighted, not the face or the text beside its value.
  EXPECT_EQ(ZolBaseUnknown_var(dimension), GetHighlighted());
  // The second match of the note was skipped by the search above and is replaced now, while the
  // locked note keeps its word.
  Press("ReplaceAllButton");
  EXPECT_EQ("[][a screw, a screw]", note->GetText());
  EXPECT_EQ("[bolt]", locked->GetText());
  ZolUnicodeString texts[4];
  around->GetAssociatedTexts(texts[0], texts[1], texts[2], texts[3]);
  EXPECT_EQ("one screw", texts[3].ToUtf8());
  Close();
  EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetHSO()->GetSize());
}

TEST_F(FindAndReplaceTest, TheWindowGoesToWhatIsFoundIfTheUserWantsIt)
{
  AddText({400, 300}, "bolt");
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable({-420, -300}, 1, 1, 10, 40, table);
  ZolBaseUnknown_var cell;
  table->GetCellObject(1, 1, cell);
  ZolIDrwText_var(cell)->SetString("bolt");
  // The viewer is asked for anew on each call, so after a new drawing this gives the centre of the
  // new window.
  const auto getCentre = [] { return ZolViewer::GetCurrentViewer()->GetMain2DViewpoint()->GetOrigin(); };
  const auto before = getCentre();
  Start();
  Enter("FindWhat", "bolt");
  Press("FindButton");
  EXPECT_EQ(before, getCentre());
  Press("Reframe");
  Press("FindButton");
  // The table begins at (-420, -300) and its only cell is 40 wide and 10 high, so the middle is at
  // -420 + 20 = -400 and -300 - 5 = -305.
  EXPECT_NEAR(-400, getCentre().GetX(), 20) << "the cell";
  EXPECT_NEAR(-305, getCentre().GetY(), 5);
  Press("FindButton");
  EXPECT_EQ((Lines{"The active sheet was searched to its end."}), TakeNotices());
  // The message about the end does not stop the search: the next press begins again with the text
  // at (400, 300).
  Press("FindButton");
  EXPECT_NEAR(404, getCentre().GetX(), 5) << "from the beginning";
  EXPECT_NEAR(298, getCentre().GetY(), 5);
  ZolDrawingDriver::NewDrawing();
  const auto other = getCentre();
  // The window still belongs to the first drawing, so its matches must not move the view of the
  // new one.
  Press("FindButton");
  EXPECT_EQ(other, getCentre()) << "not that of another drawing";
  Close();
}

TEST_F(FindAndReplaceTest, AViewThatIsShownWithoutSheetIsSearched)
{
  AddText({0, 0}, "bolt");
  // The active path holds the view alone, with no sheet above it from which the search could
  // begin.
  ZolFrmEditor::GetCurrentEditor()->SetUIActiveObject(ZolPathElement(view));
  Start();
  Enter("FindWhat", "bolt");
  Press("FindButton");
  EXPECT_EQ("[bolt]", GetRed());
  Close();
}

TEST_F(FindAndReplaceTest, AnotherCommandFindsTheTextsWithoutColour)
{
  const ZolIDrwText_var linked = AddText({0, 0}, "bolt ");
  LinkLength(linked, 5, 5);
  // The content is compared rather than the string, because it also holds the colour and the link,
  // which the string would not show.
  const auto getContent = [&] {
    ZolUnicodeString content;
    ZolIDrwPrivateText_var(linked)->GetContent(content);
    return content.ToUtf8();
  };
  const std::string content = getContent();
  ZolEngine::ClearUndo();
  ZolViewerDriver::Click(ZolMathPoint2D(2, -1.5));
  Start();
  Enter("FindWhat", "bolt");
  Press("FindButton");
  // The red of the match is written into the content itself. A command that started now would work
  // on coloured text unless it is taken out first.
  EXPECT_NE(content, getContent());

  ZolEngine::Start("ZolDrwTextIsolAttrLinkCmd");
  EXPECT_TRUE(GetWindow()->GetVisibleFlag());
  const std::string isolated = getContent();
  // The search colours the text once more. Closing must then go back to the isolated content and
  // not to the one from before the other command.
  Press("FindButton");
  Close();
  EXPECT_EQ(isolated, getContent());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(content, getContent());
}

TEST_F(FindAndReplaceTest, NothingIsReplacedWhileAnotherCommandWorks)
{
  AddText({0, 0}, "bolt");
  Start();
  Enter("FindWhat", "bolt");
  Press("FindButton");
  TestCommand::Start("Other", nullptr, ZolSharedCommand);
  // The colour goes as soon as another command is on top, and the button refuses the click. The
  // search itself goes on once that command has ended.
  EXPECT_EQ("", GetRed());
  EXPECT_FALSE(ZolVidDriver::Click(GetWidget("ReplaceAllButton")));
  ZolEngine::Escape();
  Press("FindButton");
  EXPECT_EQ("[bolt]", GetRed());
  Close();
}

TEST_F(FindAndReplaceTest, TextsOfALockedViewAreFoundAndStay)
{
  const ZolIView_var locked = ZolDrawingDriver::AddView(sheet, 1, {0, 100});
  sheet->SetCurrentView(view);
  const ZolIDrwText_var kept = ZolIAnnBaseFactory_var(locked)->CreateText(0, 0, "foo foo"),
                        replaced = ZolIAnnBaseFactory_var(view)->CreateText(0, 0, "foo");
  // The view is locked only after its text has been made.
  ZolDrawingDriver::SetViewState(locked, 1, 1, 0);
  ZolUnicodeString before, after;
  ZolIDrwPrivateText_var(kept)->GetContent(before);
  Start();
  Enter("FindWhat", "foo");
  Enter("ReplaceWith", "bar");
  // Two searches end in the locked view whichever view comes first: it holds two matches, the
  // other view only one.
  for (int i = 0; i < 2; ++i) Press("FindButton");
  EXPECT_EQ("[foo]", GetRed());
  EXPECT_FALSE(ZolVidDriver::Click(GetWidget("ReplaceButton"))) << "it lies in the locked view";
  Press("ReplaceAllButton");
  Close();
  ZolIDrwPrivateText_var(kept)->GetContent(after);
  // Comparing the contents shows that neither the replacement nor the colour of the search stayed
  // in the locked text.
  EXPECT_EQ(before, after);
  EXPECT_EQ("bar", replaced->GetString());
  TakeNotices();
}

TEST_F(FindAndReplaceTest, AnUndoBetweenTwoSearchesLeavesNoColour)
{
  const ZolIDrwText_var text = AddText({0, 0}, "bolt, bolt");
  const auto getString = [&] { return text->GetString().ToUtf8(); };
  ZolEngine::ClearUndo();
  Start();
  Enter("FindWhat", "bolt");
  Enter("ReplaceWith", "screw");
  Press("FindButton");
  // The first word is replaced and the second found, so string and colour change together, but
  // only the string may come back by undo.
  Press("ReplaceButton");
  EXPECT_EQ("screw, bolt", getString());
  EXPECT_EQ("[bolt]", GetRed());

  // The search starts again at the first text.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("bolt, bolt", getString());
  EXPECT_EQ("", GetRed());
  EXPECT_FALSE(ZolEngine::Undo()) << "a search changes nothing";
  // After the undo the search has lost its place. The first press finds the first word and the
  // second press the second, which the replacement then proves with "bolt, screw".
  Press("FindButton");
  Press("FindButton");
  EXPECT_EQ("[bolt]", GetRed());
  Press("ReplaceButton");
  EXPECT_EQ("bolt, screw", getString());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("bolt, screw", getString());
  // The red now lies on the state that was redone. Closing takes it off, and neither undo nor redo
  // may bring it back.
  Press("FindButton");
  Close();
  EXPECT_EQ("bolt, screw", getString());
  EXPECT_EQ("", GetRed());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("bolt, bolt", getString());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("bolt, screw", getString());
  EXPECT_EQ("", GetRed());
}

TEST_F(FindAndReplaceTest, AFoundTextThatWasDeletedComesBackWithoutColour)
{
  const ZolIDrwText_var text = AddText({0, 0}, "bolt");
  ZolEngine::ClearUndo();
  // What the user may do between the deletion of the found text and its undo: nothing, search on,
  // replace, or close the window. None of it may add an undo step or touch the text.
  const std::function<void()> meanwhile[] = {[] {}, [] { Press("FindButton"); },
                                             [] { Press("ReplaceButton"); }, [] { Close(); }};
  for (const auto& act : meanwhile) {
    // The window stays open from round to round; closing it is the last act, so it is started only
    // once.
    if (!GetWindow()) Start();
    Enter("FindWhat", "bolt");
    Enter("ReplaceWith", "screw");
    Press("FindButton");
    EXPECT_EQ("[bolt]", GetRed());
    Delete(text);
    act();
    EXPECT_EQ("[Delete]", GetUndoTitles()) << "there is nothing to replace";
    // This also empties the undo stack again, so the next round sees its own deletion alone.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("", GetRed());
  }
  TakeNotices();
}

TEST_F(FindAndReplaceTest, WhatIsUndoneDuringASearchStaysUndone)
{
  ZolEngine::ClearUndo();
  // The text is made by the command and not by AddText, so that its creation can be undone during
  // the search.
  StartTextCommand();
  PressAndRelease({0, 0});
  Type("bolt");
  PressInFreeSpace();
  PressInFreeSpace();  // nothing is selected
  Start();
  Enter("FindWhat", "bolt");
  Press("FindButton");
  EXPECT_EQ("[bolt]", GetRed());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetStrings());
  // The search has to forget the undone text without adding a step of its own, as that would make
  // the redo below impossible.
  Press("FindButton");
  EXPECT_EQ((Lines{"The text was not found in the active sheet."}), TakeNotices());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("", GetRed());
  Press("FindButton");
  EXPECT_EQ("[bolt]", GetRed());
  Close();
  EXPECT_EQ("[bolt]", GetStrings());
  EXPECT_EQ("", GetRed());
}

TEST_F(FindAndReplaceTest, SelectedTextsBecomeModifiable)
{
  const ZolIDrwText_var text = AddText({0, 0}, "Text");
  ZolSysDynamicCast<ZolTextObject>(text)->SetModifiable(false);
  ZolViewerDriver::Click(ZolMathPoint2D(2, -1.5));
  EXPECT_FALSE(ZolEngine::Start("ZolDrwBecomeModifiableCmd")) << "done at once";
  // The value begins as 0, so the check passes only if the call has really set it.
  unsigned char isModifiable = 0;
  EXPECT_EQ(S_OK, ZolDfsDittoServices::IsModifiable(text, isModifiable));
  EXPECT_TRUE(isModifiable);
}
