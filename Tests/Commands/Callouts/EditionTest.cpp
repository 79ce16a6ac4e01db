/*
 * Drives the edition of a callout's profile as a user would: a double click starts it, handles and
 * bar buttons change the profile, and Escape, a click beside it or the loss of what is edited ends
 * it. Mouse positions are on the sheet while the profile's points are in the view, whose origin is
 * at (100, 100), so the point (30, 0) is clicked at (130, 100). After each step the tests compare
 * points, letters, the active command and the undo titles. Handles are the sign that an edition
 * can go on, and they must come back after undo and redo.
 */
#include "CalloutsTest.h"
#include "ZolCommandHeader.h"
#include "ZolFrmEditor.h"

TEST_F(CalloutsTest, AProfileIsDraggedInBothModes)
{
  Edit();
  EXPECT_EQ("ZolQelCalloutEditCmd", GetActive());
  // The ends slide along the line, until the user asks for more.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle1", {-10, 5}));
  // In this mode the end keeps to the line: of the move (-10, 5) the 5 is dropped, and (0, 0)
  // becomes (-10, 0).
  EXPECT_EQ((Points{{-10, 0}, {60, 0}}), callout->GetPoints());
  EXPECT_FALSE(ZolViewerDriver::DragHandle("CalloutSegmentHandle1", {0, 5}));
  EXPECT_TRUE(PressBar("FreeManip"));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutSegmentHandle1", {0, 5}));
  EXPECT_EQ((Points{{-10, 5}, {60, 5}}), callout->GetPoints());
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle2", {0, -10}));
  // In the free mode an end also leaves the line, and alone: (60, 5) moved by (0, -10) gives (60,
  // -5) while the first end stays.
  EXPECT_EQ((Points{{-10, 5}, {60, -5}}), callout->GetPoints());
  EXPECT_EQ("[Move][Move][Move]", GetUndoTitles());

  // The points after each undo, from the last drag back to the first. The handles have to outlive
  // each step, because undo must not end the edition.
  for (const Points& points :
       {Points{{-10, 5}, {60, 5}}, Points{{-10, 0}, {60, 0}}, Points{{0, 0}, {60, 0}}}) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(points, callout->GetPoints());
    EXPECT_TRUE(IsEdited());
  }
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ((Points{{-10, 0}, {60, 0}}), callout->GetPoints());
  // This is (30, 50) in the view, beside the profile, and such a click ends the edition.
  ZolViewerDriver::Click(ZolMathPoint2D(130, 150));
  EXPECT_EQ("", GetActive());

  // The next edition begins in the mode that was chosen last.
  Edit();
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutSegmentHandle1", {0, 5}));
  EXPECT_TRUE(PressBar("Translate"));
  EXPECT_FALSE(ZolViewerDriver::DragHandle("CalloutSegmentHandle1", {0, 5}));
  ZolEngine::Escape();
  EXPECT_EQ("", GetActive());
}

TEST_F(CalloutsTest, AProfileIsNotEditedOnAnotherSheetWhileADialogIsOpen)
{
  const ZolISheet_var next = ZolDrawingDriver::AddSheet(drawing, "Next", 0);
  // The turn ends together with the call, so the change of sheet is complete before the next
  // check.
  const auto goTo = [this](const ZolISheet_var& shown) {
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(shown);
  };
  goTo(sheet);
  Edit();
  EXPECT_TRUE(IsEdited());
  // With the dialog on top the edition is held, not ended: its handles vanish with the sheet and
  // are back once the sheet is shown again and Escape has closed the dialog.
  ZolCommandHeader::StartCommand("OpenProperty");
  goTo(next);
  EXPECT_FALSE(IsEdited());
  goTo(sheet);
  ZolEngine::Escape();
  EXPECT_TRUE(IsEdited());
  EXPECT_TRUE(PressBar("FreeManip"));
}

TEST_F(CalloutsTest, EachHasALetterOfItsOwnBesideItsEnds)
{
  const auto read = [](const ZolCalloutObject& callout) {
    std::string letters;
    // Children are numbered from 1, and the first number without a text ends the loop, so the
    // length of the result is also the number of letters.
    for (int i = 1; auto* const text = callout.FindChild<ZolTextObject>(i); ++i) {
      ZolUnicodeString letter;
      text->GetString(letter);
      letters += letter.ToUtf8();
    }
    return letters;
  };
  EXPECT_EQ("AA", read(*callout));
  // A callout of this kind has a single letter, and it takes the next one in the alphabet after
  // the "AA" of the first callout.
  EXPECT_EQ("B", read(*Add(2, {30, 50}, {40, 50})));
  ZolDrawingDriver::SetGeneration(view, AddLine(view, {0, 90}, {60, 90}), 3);
  const auto generated = Add(0, {0, 80}, {60, 80});
  EXPECT_EQ("CC", read(*generated));
  // The profile lies at 80 in the view and so at 180 on the sheet. Both letters must be more than
  // 5 below it.
  for (const int end : {1, 2}) EXPECT_LT(GetText(*generated, end).GetY(), 175);
}

TEST_F(CalloutsTest, TheLettersOfAGeneratedViewGoWithTheProfile)
{
  ZolDrawingDriver::SetGeneration(view, AddLine(view, {0, 90}, {60, 90}), 3);
  const auto generated = Add(0, {0, 60}, {60, 60}, ZolDrawingDriver::AddView(sheet, 1, {300, 300}));
  const ZolMathPoint2D first = GetText(*generated), last = GetText(*generated, 2);
  Edit({130, 160});
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle1", {-10, 0}));
  // The letter goes with its own end by the full 10, and the letter at the other end does not
  // move.
  EXPECT_POINT(first.GetX() - 10, first.GetY(), GetText(*generated));
  EXPECT_POINT(last.GetX(), last.GetY(), GetText(*generated, 2));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_POINT(first.GetX(), first.GetY(), GetText(*generated));
  ZolEngine::Escape();
}

TEST_F(CalloutsTest, TheLettersAreDraggedOnceTheyAreFree)
{
  // This local "other" is the place of the second letter and hides the view of that name in the
  // fixture.
  const ZolMathPoint2D place = GetText(*callout), other = GetText(*callout, 2);
  Edit();
  const auto* menu = ZolViewerDriver::RightClick(ZolMathPoint2D(120, 100));
  EXPECT_EQ("CalloutTextFree", ReadMenu(menu));
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(ZolViewerDriver::Menu(), "CalloutTextFree")));
  Drag(place, {-7, 3});
  EXPECT_POINT(place.GetX() - 7, place.GetY() + 3, GetText(*callout));
  Drag(other, {5, 0});
  EXPECT_POINT(other.GetX() + 5, other.GetY(), GetText(*callout, 2));
  EXPECT_EQ("ZolQelCalloutEditCmd", GetActive());
  // Titles are listed with the latest step first. Freeing the letters is an undo step of its own.
  EXPECT_EQ("[Move][Move][Free Callout Text]", GetUndoTitles());

  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(other, GetText(*callout, 2));
  EXPECT_TRUE(ZolEngine::Redo());
  // They go with the line, as it stands to them.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle1", {-10, 0}));
  // The letter's own drag and that of the line add up: -7 and -10 give -17 across, and the 3
  // upwards stays.
  EXPECT_POINT(place.GetX() - 17, place.GetY() + 3, GetText(*callout));

  menu = ZolViewerDriver::RightClick(GetText(*callout));
  EXPECT_EQ("CalloutTextFree!", ReadMenu(menu));
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(ZolViewerDriver::Menu(), "CalloutTextFree")));
  // Setting the letters back drops their own drags of (-7, 3) and (5, 0). What is left is the -10
  // of the end that the first letter belongs to.
  EXPECT_POINT(place.GetX() - 10, place.GetY(), GetText(*callout));
  EXPECT_EQ(other, GetText(*callout, 2));
}

TEST_F(CalloutsTest, TheLineHasTheMenuOfItsCalloutInBothModes)
{
  Edit();
  for (const char* mode : {"FreeManip", "Translate"}) {
    EXPECT_TRUE(PressBar(mode));
    EXPECT_EQ("CalloutTextFree", ReadMenu(ZolViewerDriver::RightClick(ZolMathPoint2D(120, 100)))) << mode;
    ZolViewerDriver::CloseMenu();
  }
}

TEST_F(CalloutsTest, TheBarReplacesAndReversesTheProfile)
{
  Edit();
  const ZolMathPoint2D below = GetText(*callout);
  EXPECT_TRUE(PressBar("ReverseNormal"));
  EXPECT_EQ((Points{{60, 0}, {0, 0}}), callout->GetPoints());
  // After the reversal the second letter stands at the end where the first one stood, but on the
  // other side. The line is at 100 on the sheet, so a height y is mirrored to 200 - y.
  EXPECT_POINT(below.GetX(), 200 - below.GetY(), GetText(*callout, 2));
  EXPECT_TRUE(IsEdited());

  EXPECT_TRUE(PressBar("ReplaceProfile"));
  EXPECT_FALSE(IsEdited());
  for (const ZolMathPoint2D& corner : Points{{100, 110}, {120, 110}, {120, 150}})
    ZolViewerDriver::Click(corner);
  // While corners are being clicked, undo takes back the last corner, (120, 150), and not the
  // reversal before it. The next click sets (120, 130) in its place.
  EXPECT_TRUE(ZolEngine::Undo());
  ZolViewerDriver::Click(ZolMathPoint2D(120, 130));
  // The double click sets the last corner and completes the profile.
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(160, 130));
  const Points steps{{0, 10}, {20, 10}, {20, 30}, {60, 30}};
  EXPECT_EQ(steps, callout->GetPoints());
  EXPECT_TRUE(IsEdited());
  // Of a section in steps the steps are moved along it.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutSegmentHandle2", {10, 5}));
  // The second segment runs upwards from (20, 10) to (20, 30). Of the move (10, 5) the 10 along
  // the section counts and the 5 is dropped, so both its ends go to 30.
  EXPECT_EQ((Points{{0, 10}, {30, 10}, {30, 30}, {60, 30}}), callout->GetPoints());

  // Two steps go back, the drag and the whole new profile. The corners clicked on the way are no
  // steps of their own here.
  EXPECT_TRUE(ZolEngine::Undo() && ZolEngine::Undo());
  EXPECT_EQ("[Reverse Direction]", GetUndoTitles());
  EXPECT_EQ((Points{{60, 0}, {0, 0}}), callout->GetPoints());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ((Points{{0, 0}, {60, 0}}), callout->GetPoints());
  // Redo brings back the reversal and the new profile. The drag of the segment stays undone, so
  // the points are those of the steps as clicked.
  EXPECT_TRUE(ZolEngine::Redo() && ZolEngine::Redo());
  EXPECT_EQ(steps, callout->GetPoints());
  EXPECT_TRUE(IsEdited());
}

TEST_F(CalloutsTest, EscapeEndsWhateverRuns)
{
  for (const char* item : {"", "Translate", "FreeManip", "ReplaceProfile"}) {
    SCOPED_TRACE(item);
    Edit();
    // The empty name stands for pressing nothing, so the bar is expected to refuse it and to
    // accept the others.
    EXPECT_EQ(*item != 0, PressBar(item));
    // This click is beside the profile. When a new profile is being drawn it sets a corner, and
    // Escape must drop that corner again.
    ZolViewerDriver::Click(ZolMathPoint2D(120, 120));
    while (ZolEngine::GetActiveCommand()) ZolEngine::Escape();
    EXPECT_EQ((Points{{0, 0}, {60, 0}}), callout->GetPoints());
    EXPECT_FALSE(IsEdited());
  }
}

TEST_F(CalloutsTest, EscapeTakesBackTheDragThatIsUnderWay)
{
  callout->SetTextFree(1);
  const ZolMathPoint2D letter = GetText(*callout);
  // The first pass drags the letter itself, the second the handle at the first end, which takes
  // the letter along. The letter must therefore move in both.
  for (const ZolMathPoint2D& from : {letter, ZolMathPoint2D(100, 100)}) {
    Edit();
    // A complete drag comes first, to show that Escape takes back the one under way and not this
    // one as well.
    EXPECT_TRUE(ZolViewerDriver::DragHandle("CalloutPointHandle2", {10, 0}));
    ZolViewerDriver::MoveTo(from);
    ZolViewerDriver::Press();
    ZolViewerDriver::MoveTo(from + ZolMathVector2D(5, 5));
    EXPECT_TRUE(GetText(*callout) != letter);
    ZolEngine::Escape();
    // The button is still down after Escape. Neither this move nor the release may change
    // anything.
    ZolViewerDriver::MoveTo(from + ZolMathVector2D(9, 9));
    ZolViewerDriver::Release();
    EXPECT_EQ("", GetActive());
    EXPECT_EQ(letter, GetText(*callout));
    EXPECT_EQ((Points{{0, 0}, {70, 0}}), callout->GetPoints()) << "the former drag stays";
    // One undo reaches the state before the complete drag, so the drag that was broken off left no
    // step behind. It also restores the profile for the second pass.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ((Points{{0, 0}, {60, 0}}), callout->GetPoints());
  }
}

TEST_F(CalloutsTest, TheEditionEndsWithTheCalloutOrItsView)
{
  for (const ZolBaseUnknown_var& gone : {ZolBaseUnknown_var(other), ZolBaseUnknown_var(callout)}) {
    Edit();
    EXPECT_TRUE(IsEdited());
    Delete(gone);
    EXPECT_EQ("", GetActive());
    EXPECT_FALSE(IsEdited());
    // Brings the deleted object back, which the next pass and the last edition need.
    EXPECT_TRUE(ZolEngine::Undo());
  }
  Edit();
  EXPECT_TRUE(IsEdited());
}

TEST_F(CalloutsTest, TheEditionEndsWhenTheApplicationGoesToAnotherSheet)
{
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  for (const char* item : {"", "ReplaceProfile"}) {
    drawing->SetCurrentSheet(sheet);
    Edit();
    EXPECT_EQ(*item != 0, PressBar(item));
    // The turn begins after the edition is running and ends with the pass, so the change of sheet
    // is handled before the next edition starts.
    const ZolEngine::Turn turn;
    drawing->SetCurrentSheet(second);
  }
  EXPECT_EQ("", GetActive());
  EXPECT_FALSE(IsEdited());
}

TEST_F(CalloutsTest, OnlyCalloutsWithAViewAreEditedAndOnlyInViewsThatAreNotLocked)
{
  Add(1, {0, 50}, {60, 50});
  Edit({130, 150});
  EXPECT_EQ("", GetActive());
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Edit();
  EXPECT_EQ("", GetActive());
  // Two editions were refused but only one message was shown.
  EXPECT_EQ(1u, ZolDlgDriver::Messages().size());
}

TEST_F(CalloutsTest, ALetterIsNoTextToBeEdited)
{
  const ZolMathPoint2D letter = GetText(*callout);
  Edit(letter);
  EXPECT_EQ("", GetActive());
  Drag(letter, {5, 5});
  // The letters are still placed automatically, so a drag leaves them where they are.
  EXPECT_EQ(letter, GetText(*callout));
}

TEST_F(CalloutsTest, InALayoutFreeLettersAreDraggedWithoutAnyCommand)
{
  // The members of the fixture are replaced, since the helpers work on them: Add() puts the
  // callout into "view".
  drawing = ZolDrawingDriver::NewDrawing(1);
  other = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {300, 100});
  view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {100, 100});
  callout = Add(0, {0, 0}, {60, 0}, other);
  const ZolMathPoint2D letter = GetText(*callout);
  Drag(letter, {5, 5});
  EXPECT_EQ(letter, GetText(*callout));
  callout->SetTextFree(1);
  ZolViewerDriver::Click(ZolMathPoint2D(130, 150));
  Drag(letter, {5, 6});
  EXPECT_POINT(letter.GetX() + 5, letter.GetY() + 6, GetText(*callout));
  EXPECT_EQ("", GetActive());
  EXPECT_EQ("[Move]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(letter, GetText(*callout));

  // Its way of moving profiles is remembered apart from that of drawings.
  Edit();
  EXPECT_TRUE(PressBar("FreeManip"));
  // 2 is the free mode and 1 the default that is given here. The second setting still reads 1,
  // because the choice in the layout did not touch it.
  EXPECT_EQ(2, ZolReadSetting("ZolWkvSession", "CalloutManipMode", 1));
  EXPECT_EQ(1, ZolReadSetting("DraftingSession", "CalloutManipMode", 1));
}

TEST_F(CalloutsTest, WhatIsHighlightedAfterwardsIsSelected)
{
  // Gives the number of highlighted objects first and of selected ones second.
  const auto getHighlighted = [] {
    ZolFrmEditor& editor = *ZolFrmEditor::GetCurrentEditor();
    return std::pair(editor.GetHSO()->GetSize(), editor.GetCSO()->GetSize());
  };
  callout->SetTextFree(1);
  Edit();
  EXPECT_EQ(0, getHighlighted().first);  // its handles show it
  ZolViewerDriver::Click(GetText(*callout));
  ZolViewerDriver::Click(GetText(*callout, 2));
  // Two clicks on two letters still leave one object highlighted.
  EXPECT_EQ(1, getHighlighted().first);
  EXPECT_TRUE(PressBar("ReverseNormal"));
  EXPECT_EQ(0, getHighlighted().first);
  ZolEngine::Escape();
  // What was highlighted last in the edition is handed over when it ends: one object, both
  // highlighted and selected.
  EXPECT_EQ(std::pair(1, 1), getHighlighted());
}

TEST_F(CalloutsTest, AViewThatIsLockedMeanwhileKeepsItsCallout)
{
  callout->SetTextFree(1);
  const ZolMathPoint2D letter = GetText(*callout);
  Edit();
  // The view is locked when the edition already runs, so the check at its start cannot help. The
  // button is still accepted, but neither the points nor the letter may change.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  ZolViewerDriver::DragHandle("CalloutPointHandle1", {-10, 0});
  EXPECT_TRUE(PressBar("ReverseNormal"));
  Drag(letter, {5, 5});
  EXPECT_EQ((Points{{0, 0}, {60, 0}}), callout->GetPoints());
  EXPECT_EQ(letter, GetText(*callout));
}
