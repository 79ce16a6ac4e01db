/*
 * Takes the text command through its whole course, for texts in views and on the sheet, with and
 * without leader, in table cells and with attribute links. The command waits for a leader if one
 * is wanted, then for a place, then for the end of the edition; the click that places the text
 * opens the editor, and what is typed goes into the text at once. OK or a press in free space
 * keeps the text as one undo step, while Escape gives the edition up. The tests interrupt this
 * course at various points and compare the state, the strings of the current view, the undo titles
 * and what is drawn. Cells are edited by a command that is created directly with the path to the
 * cell.
 */
#include "TestCommand.h"
#include "TextsTest.h"
#include "Zol2DBaseTextCmd.h"
#include "ZolAnnotationCorners.h"
#include "ZolAnnotationDriver.h"
#include "ZolCommandHeader.h"
#include "ZolDftModelToolbox.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDimType.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFramedTextObject.h"
#include "ZolFrmEditor.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolGetEnv.h"
#include "ZolI2DLine.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrawing.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwMarkupable.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIModelEvents.h"
#include "ZolISO.h"
#include "ZolISpecObject.h"
#include "ZolPropertiesToolbar.h"
#include "ZolQelAnchorPointManager.h"
#include "ZolQelTableCellEditionNotification.h"
#include "ZolQelTextEditorCloseNotif.h"
#include "ZolUndoRequest.h"
#include "ZolVidCtlTextEditor.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

typedef TextsTest TextCommandTest;

namespace {

/** Owns the edition of a cell, and notes what it hears. */
class CellOwner : public TestCommand {
public:
  CellOwner() : TestCommand("CellOwner") {}
  // Keyboard events that reach the owner are noted by their code, in order; for other
  // notifications the cast gives null and they are passed over. The count goes up for each notice
  // that an editor has closed.
  ZolNotifPropagationMode AnalyseNotification(ZolCommand*, ZolNotification* notification) override
  {
    if (const auto* const key = ZolSysDynamicCast<ZolKeybdEvent>(notification))
      keys.push_back(key->GetKeyCode());
    closed += notification->IsAKindOf(ZolQelTextEditorCloseNotif::ClassName());
    return ZolNotifPropagationMode(0);
  }
  std::vector<unsigned> keys;
  int closed = 0;
};

}  // namespace

TEST_F(TextCommandTest, ATextByAClick)
{
  ZolEngine::Start("Zol2DBaseTextCmd");
  EXPECT_EQ("WaitPointState", GetState());
  PressAndRelease({23.4, 37.6});
  ASSERT_EQ("[]", GetStrings());
  const ZolIDrwText_var text = GetTexts()[0];
  // The click is drawn to the paper grid: 23.4 goes to 20 and 37.6 to 40. Tests that need exact
  // places switch this off.
  EXPECT_EQ(ZolMathPoint2D(20, 40), text->GetPosition());
  EXPECT_STREQ("DrwText", text->IsA());
  EXPECT_EQ("WaitEditState", GetState());
  ASSERT_TRUE(GetDialog());

  Type("Hello");
  EXPECT_EQ("Hello", ZolViewerDriver::RecordsOf(text).back().text) << "seen at once";
  // The place and size of the dialog are remembered when it closes. The second text below opens
  // its dialog with the same rectangle.
  static_cast<ZolDlgWindow*>(GetDialog())->SetRectangle(11, 22, 333, 144);
  PressInFreeSpace();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(GetDialog());
  EXPECT_EQ("[Hello]", GetStrings());
  int mode = -1;
  ZolIDrwTextProperties_var(text)->IsWrapped(mode);
  // A click gives no width, so the lines are not wrapped; only a drag sets one.
  EXPECT_EQ(0, mode);
  EXPECT_EQ("[Text Creation]", GetUndoTitles());

  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetStrings());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[Hello]", GetStrings());
  // The redo brings back the same object, so a reference that was kept remains usable.
  EXPECT_TRUE(GetTexts()[0] == text);

  StartTextCommand();
  PressAndRelease({0, 0});
  int x = 0, y = 0, width = 0, height = 0;
  static_cast<ZolDlgWindow*>(GetDialog())->GetRectangle(x, y, width, height);
  EXPECT_EQ((std::vector{11, 22, 333, 144}), (std::vector{x, y, width, height}));
  // The second text was not confirmed and goes, while the first stays.
  ZolEngine::Escape();
  EXPECT_EQ("[Hello]", GetStrings());
}

TEST_F(TextCommandTest, ATextOfTheSheetItself)
{
  constexpr int InSheet = 5;
  ZolBaseUnknown_var ofSheet;
  // The main view holds what belongs to the sheet itself. The command makes it the current view
  // and has to give the former one back if nothing comes of it.
  sheet->GetMainView(ofSheet);
  const auto isActive = [this](const ZolBaseUnknown_var& wanted) {
    ZolIView_var current;
    sheet->GetCurrentView(current);
    return current == wanted;
  };
  // The second command starts while the first has already switched views. It must not take the
  // main view for the one to return to, which the escape then shows.
  for (int i = 0; i < 2; ++i) {
    StartTextCommand(InSheet);
    EXPECT_TRUE(isActive(ofSheet)) << "also when the command replaces itself";
  }
  ZolEngine::Escape();
  EXPECT_TRUE(isActive(view));
  EXPECT_EQ("", GetUndoTitles());

  StartTextCommand(InSheet);
  PressAndRelease({0, 0});
  Type("Sheet");
  PressInFreeSpace();
  // GetStrings reads the fixture's view, so a text of the sheet does not appear in it.
  EXPECT_EQ("", GetStrings()) << "not in the view";
  EXPECT_EQ("[Text Creation]", GetUndoTitles());
  EXPECT_TRUE(isActive(ofSheet));
  // The change of the current view belongs to the creation and is taken back with it.
  ZolEngine::Undo();
  EXPECT_TRUE(isActive(view));
}

TEST_F(TextCommandTest, UndoWhileTyping)
{
  StartTextCommand();
  PressAndRelease({0, 0});
  Type("a");
  Type("b");
  EXPECT_EQ("[ab]", GetStrings());
  // Each typed string is a step while the editor is open: "ab" goes to "a" and then to the empty
  // text, and the field follows.
  for (const char* before : {"a", ""}) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("[" + std::string(before) + "]", GetStrings());
    EXPECT_EQ(ZolUnicodeString(before), GetField()->GetText());
  }
  // With nothing left of the typing, the next undo takes back the click: the editor closes and the
  // command waits for a place again.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(GetDialog());
  EXPECT_EQ("WaitPointState", GetState());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(GetDialog());
  EXPECT_TRUE(ZolEngine::Undo());

  PressAndRelease({100, 100});
  Type("Z");
  PressInFreeSpace();
  EXPECT_EQ("[Z]", GetStrings());
  EXPECT_EQ(ZolMathPoint2D(100, 100), GetTexts()[0]->GetPosition());
  // The steps of the typing are gone once the text is finished. What stays is a single step for
  // the whole creation.
  EXPECT_EQ("[Text Creation]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetStrings());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[Z]", GetStrings());
}

TEST_F(TextCommandTest, ANewTextTakesThePlaceOfTheFormerOne)
{
  StartTextCommand();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(10, 10));
  ZolViewerDriver::Press();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(15, 10));
  EXPECT_TRUE(ZolEngine::Undo());
  // The button was still down during the undo. Its release belongs to a click that no longer
  // counts and must not disturb the redo.
  ZolViewerDriver::Release();
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[]", GetStrings());

  PressAndRelease({10, 8});
  Type("Z");
  PressInFreeSpace();
  // Only the new text may be left: the empty one that the redo brought back has to give way to it.
  EXPECT_EQ("[Z]", GetStrings());
}

TEST_F(TextCommandTest, WhatIsChosenInTheToolbarIsForTheTextThatFollowsTheMouse)
{
  StartTextCommand(0);
  PressAndRelease({20, 0});
  // Each choice is made in a turn of its own and is a step of its own. The undo takes back the 7,
  // and the text must be placed with size 5.
  for (const double size : {5, 7}) {
    const ZolEngine::Turn turn;
    ZolPropertiesToolbar::Find()->Choose([size](ZolIDrwTextProperties& text) { text.SetFontSize(size); });
  }
  EXPECT_TRUE(ZolEngine::Undo());
  PressAndRelease({40, 30});
  Type("Alpha");
  PressInFreeSpace();
  double size = 0;
  ZolIDrwTextProperties_var(GetTexts().at(0))->GetFontSize(size);
  EXPECT_EQ(5, size);
}

TEST_F(TextCommandTest, ATextWithLeaderFollowsItsElement)
{
  const ZolBaseUnknown_var line = AddLine(view, {0, 0}, {50, 0});
  StartTextCommand(0);
  EXPECT_EQ("WaitLeaderState", GetState());
  PressAndRelease({20, 0});
  EXPECT_EQ("WaitPointState", GetState());
  ASSERT_EQ("[]", GetStrings());
  const ZolIDrwText_var text = GetTexts()[0];
  ZolViewerDriver::MoveTo(ZolMathPoint2D(40, 40));
  // The text exists from the first click on and moves with the mouse until it is placed.
  EXPECT_EQ(ZolMathPoint2D(40, 40), text->GetPosition());
  // While it follows the mouse it can't be picked, otherwise it would lie under the cursor itself
  // and hide what the user points at. After the placing it can be picked, as checked further down.
  EXPECT_TRUE(ZolViewerDriver::PickedPaths({40, 40}).empty());

  PressAndRelease({30, 50});
  Type("Note");
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("[Note]", GetStrings());
  EXPECT_EQ("[Text with Leader Creation]", GetUndoTitles());
  const ZolIDrwEltWithLeader_var withLeader = text;
  ASSERT_EQ(1, withLeader->GetNumberOfLeaders());
  // Point 1 of a leader is its end on the element, here where the line was clicked.
  EXPECT_EQ(ZolMathPoint2D(20, 0), withLeader->GetLeader(1)->GetPoint(1));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetStrings());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[Note]", GetStrings());
  EXPECT_FALSE(ZolViewerDriver::PickedPaths(text->GetPosition() + ZolMathVector2D(0.5, -0.5)).empty());

  // The line is raised by 5. After an update the leader ends at (20, 5) instead of (20, 0), so it
  // is tied to the line and not to a fixed place.
  const double origin[] = {0, 5}, direction[] = {50, 0};
  ZolI2DLine_var(line)->SetLineData(origin, direction);
  ZolISpecObject_var(text)->Update();
  EXPECT_EQ(ZolMathPoint2D(20, 5), withLeader->GetLeader(1)->GetPoint(1));
}

TEST_F(TextCommandTest, ALeaderStaysAcrossItsElementWhileTheUserTypes)
{
  SetOption("SnapToPaperGridSetting", 0);
  SetOption("DrwTextLeadSnappingOn", 1);
  // The line rises by 1 for each 2 to the right, so the click at (36, 18) is on it.
  AddLine(view, {0, 0}, {60, 30});
  for (const ZolMathPoint2D& place : {ZolMathPoint2D(55, 60), {-20, 40}, {60, 0}}) {
    SCOPED_TRACE(testing::PrintToString(place));
    StartTextCommand(0);
    PressAndRelease({36, 18});
    ZolViewerDriver::MoveTo(place);
    PressAndRelease(place);
    const ZolIDrwLeader_var leader = ZolIDrwEltWithLeader_var(GetTexts()[0])->GetLeader(1);
    const ZolMathPoint2D start = leader->GetPoint(0);
    // The leader begins more than 1 to the side of the clicked place, so it has moved along the
    // text to stand across the line. Without this, the checks below would prove little.
    EXPECT_GT(start.DistanceTo({place.GetX(), start.GetY()}), 1) << "it has slid away";
    // Each letter makes the text wider. Neither end of the leader may move with that.
    for (const char* const typed : {"N", "o", "t", "e"}) {
      Type(typed);
      EXPECT_POINT(start.GetX(), start.GetY(), leader->GetPoint(0));
      EXPECT_POINT(36, 18, leader->GetPoint(1));
    }
    // The way from there to the text is drawn.
    const auto drawn = ZolViewerDriver::RecordsOf(leader);
    // It is enough that one of the drawn lines begins at the start of the leader.
    EXPECT_TRUE(std::any_of(drawn.begin(), drawn.end(), [&](const ZolDrawRecord& record) {
      return record.kind == ZolRecordKind::Line && record.GetPoints().front().DistanceTo(start) < 1e-3;
    }));
    ZolEngine::Escape();
  }
}

TEST_F(TextCommandTest, AnUnplacedTextLeavesNothing)
{
  AddLine(view, {0, 0}, {50, 0});
  StartTextCommand(0);
  PressAndRelease({20, 0});
  ZolViewerDriver::MoveTo(ZolMathPoint2D(40, 40));
  ZolEngine::Escape();
  EXPECT_EQ("", GetStrings());
  // The text was in the view while it followed the mouse, but giving up removes it without leaving
  // a step.
  EXPECT_EQ("", GetUndoTitles());
}

TEST_F(TextCommandTest, TheBarOfATextGoesAlsoWhenItsViewIsLockedMeanwhile)
{
  AddText({0, 0}, "Anchor");
  AddLine(view, {0, 40}, {50, 40});
  for (const int context : {0, 1}) {
    StartTextCommand(context);
    // With a leader the first click goes to the line; the next one, on the word "Anchor", places
    // the text in both rounds.
    if (!context) PressAndRelease({20, 40});
    PressAndRelease({12.6, -1.75});
    Type("Note");
    EXPECT_TRUE(ZolQelAnchorPointManager::GetManager(0));
    // The lock comes in the middle of the edition. Ending it must still remove the anchor points
    // although the view can no longer be changed.
    ZolDrawingDriver::SetViewState(view, 1, 1, 0);
    PressInFreeSpace();
    EXPECT_FALSE(ZolQelAnchorPointManager::GetManager(0));
    // The next round makes a text in the same view, so it is unlocked again.
    ZolDrawingDriver::SetViewState(view, 0, 1, 0);
  }
}

TEST_F(TextCommandTest, TheBarOfATextOnAnotherSheetGoesWithTheCommand)
{
  const ZolISheet_var next = ZolDrawingDriver::AddSheet(drawing, "Next");
  const ZolIView_var there = ZolDrawingDriver::AddView(next, 1, {0, 0});
  const ZolBaseUnknown_var anchor = ZolIAnnBaseFactory_var(there)->CreateText(0, 0, "Anchor");
  // The other sheet is not the one in the window, so its text can be reached only through the
  // tree.
  drawing->SetCurrentSheet(sheet);
  StartTextCommand(0);
  // The first pick chooses the element for the leader, the second the text to hang on.
  for (int i = 0; i < 2; ++i) ZolEngine::PickInTree(MakePath({drawing, next, there, anchor}), 1);
  Type("Note");
  EXPECT_TRUE(ZolQelAnchorPointManager::GetManager(0));
  PressInFreeSpace();
  EXPECT_EQ("", GetState());
  EXPECT_FALSE(ZolQelAnchorPointManager::GetManager(0));
}

TEST_F(TextCommandTest, ATextWhoseLeaderIsDeletedGivesWayToTheNextOne)
{
  AddLine(view, {0, 0}, {50, 0});
  StartTextCommand(0);
  PressAndRelease({20, 0});
  ZolViewerDriver::MoveTo(ZolMathPoint2D(40, 40));
  // An unplaced text can't do without its leader: it goes too, and the command waits for an
  // element again.
  Delete(ZolIDrwEltWithLeader_var(GetTexts()[0])->GetLeader(1));
  EXPECT_EQ("WaitLeaderState", GetState());
  PressAndRelease({40, 40});
  PressAndRelease({60, 60});
  Type("Note");
  PressInFreeSpace();
  // A single text shows that the one without leader was not kept beside its successor.
  EXPECT_EQ("[Note]", GetStrings());
}

TEST_F(TextCommandTest, WhatWasTypedStaysWhenTheUserGoesOnWithAnotherCommand)
{
  // An empty text vanishes without a step when another command starts. A typed one is kept, as if
  // the user had confirmed it.
  for (const char* const typed : {"", "Alpha"}) {
    StartTextCommand();
    PressAndRelease({0, 0});
    if (*typed) Type(typed);
    StartTextCommand();
    EXPECT_FALSE(GetDialog());
    EXPECT_EQ(*typed ? "[Alpha]" : "", GetStrings());
    EXPECT_EQ(*typed ? "[Text Creation]" : "", GetUndoTitles());
  }
  ZolEngine::Escape();

  // The text "Alpha" of the last round is still there. Its string is selected when the editor
  // opens, so typing replaces it, and this change too is kept as a step.
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(4, -1.75));
  Type("Beta");
  StartTextCommand();
  EXPECT_EQ("[Beta]", GetStrings());
  EXPECT_EQ("[Text Modification][Text Creation]", GetUndoTitles());
  ZolEngine::Escape();
}

TEST_F(TextCommandTest, NothingRunsWithoutATextToEdit)
{
  {
    const ZolEngine::Turn turn;
    // Without a path there is nothing to edit. The command has to give up by itself and leave an
    // entry in the check log, which the test expects.
    new Zol2DBaseTextCmd(nullptr, EditText);
  }
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}

TEST_F(TextCommandTest, AnotherCommandDoesNotMeetAnUnplacedText)
{
  AddLine(view, {0, 0}, {50, 0});
  for (const bool isUndone : {false, true}) {
    StartTextCommand(0);
    PressAndRelease({20, 0});
    if (isUndone) {
      EXPECT_TRUE(ZolEngine::Undo());
      ZolCommandHeader::StartCommand("ReframeOnHSO");  // it runs on top, and the text command goes on
      EXPECT_EQ("WaitLeaderState", GetState());
      EXPECT_FALSE(GetDialog());
    }
    ZolString variant;
    ZolEngine::Start("ZolDrwAssocCreateCmd", &variant);
    // The other command waits for the user to choose an annotation. If it had met the unplaced
    // text as selected, it would have gone on with that.
    EXPECT_EQ("WaitAnnotationState", GetState()) << "nothing is selected";
    ZolEngine::Escape();
    EXPECT_EQ("", GetStrings());
  }
}

TEST_F(TextCommandTest, ATextDoesNotHangOnTheOneThatItReplaces)
{
  StartTextCommand();
  PressAndRelease({0, 0});
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("WaitPointState", GetState());
  // The click goes to the very place of the undone text. If that one could still be found, the new
  // text would hang on it and be moved away from (0, 0).
  PressAndRelease({0, 0});
  Type("Alpha");
  PressInFreeSpace();
  EXPECT_EQ("[Alpha]", GetStrings());
  EXPECT_EQ(ZolMathPoint2D(0, 0), GetTexts()[0]->GetPosition());
  EXPECT_FALSE(ZolViewerDriver::PickedPaths({2, -2}).empty());
}

TEST_F(TextCommandTest, ATextHangsBelowTheValueAndTheLineOfItsDimension)
{
  const ZolAnnotationCorners value(
      ZolDrawingDriver::AddDimension(view, ZolDrwDimDistance, {{0, 0}, {60, 0}}));
  StartTextCommand();
  // The middle of the two corners is a point on the value, so the click chooses the dimension to
  // hang on.
  PressAndRelease((value.bottomLeft + value.topRight) / 2);
  for (const char* const typed : {"overall", "\nlength"}) {
    Type(typed);
    // The top of the text stays 3 below the value, also when a second line makes the text higher:
    // it grows downwards.
    EXPECT_NEAR(value.bottomLeft.GetY() - 3, ZolAnnotationCorners(GetTexts().back()).topLeft.GetY(), 1e-4);
  }
}

TEST_F(TextCommandTest, UndoneTextsLeaveNothingForTheNextOne)
{
  const ZolIView_var other = ZolDrawingDriver::AddView(sheet, 1, {0, -100});
  AddLine(other, {0, 0}, {50, 0});
  sheet->SetCurrentView(view);
  StartTextCommand();
  PressAndRelease({0, 0});
  EXPECT_TRUE(ZolEngine::Undo());
  PressAndRelease({30, 0});
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetStrings()) << "one click, one undo";
  // The undone texts were in the first view. This click is in the other one, and the text has to
  // be made there.
  PressAndRelease({20, -100});
  Type("Alpha");
  PressInFreeSpace();
  EXPECT_EQ("", GetStrings());
  // GetStrings reads the fixture's view, so this looks into the view in which the text should be.
  view = other;
  EXPECT_EQ("[Alpha]", GetStrings());
}

TEST_F(TextCommandTest, OnlyTheFirstTextHangsOnWhatWasPickedForIt)
{
  AddLine(view, {0, 0}, {50, 0});
  AddText(0, 50);
  for (const bool withLeader : {true, false}) {
    SCOPED_TRACE(withLeader);
    StartTextCommand(!withLeader);
    // In repeat mode the same command makes the next text, so what was picked for the first could
    // be carried over.
    dynamic_cast<ZolStateCommand*>(ZolEngine::GetActiveCommand())->SetRepeatMode(1);
    if (withLeader) PressAndRelease({20, 0});
    // There is a text at this place, so the first new text hangs on it.
    PressAndRelease({0, 50});
    Type("On it");
    PressInFreeSpace();
    if (withLeader) PressAndRelease({30, 0});
    withLeader ? ZolViewerDriver::MoveTo(ZolMathPoint2D(80, 80)) : PressAndRelease({80, 80});
    // The second text is exactly where the mouse is, so it has no tie to the former pick. The one
    // with leader is only moved there, the other is clicked.
    EXPECT_EQ(ZolMathPoint2D(80, 80), GetTexts().back()->GetPosition());
    ZolEngine::Escape();
    while (ZolEngine::Undo()) continue;
  }
}

TEST_F(TextCommandTest, AKeyPressedBeforeTheEditionDoesNotDelayItsEnd)
{
  StartTextCommand();
  ZolViewerDriver::Key(0xB00000);
  PressAndRelease({0, 0});
  // A single press has to end the edition, whatever key came before it opened.
  PressInFreeSpace();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

TEST_F(TextCommandTest, TypingGoesOnInWhatATextTakesOverFromADatumTarget)
{
  const ZolVar<ZolDatumTargetObject> target = ZolTake(new ZolDatumTargetObject);
  ZolSysDynamicCast<ZolFeatureObject>(view)->AddChild(target);
  target->SetUpperText("12");
  target->SetAreaShape(1);
  ZolListValZolMathPoint2D places;
  ZolIDrwMarkupable_var(target)->GetMarkupPoints(places);
  StartTextCommand(0);
  PressAndRelease(places[5]);  // of the upper text
  PressAndRelease({40, 40});
  // The new text takes over the "12" of the picked target, with the cursor before it, so x gives
  // "x12" in both the field and the text.
  EXPECT_EQ("12", GetField()->GetText());
  Type("x");
  EXPECT_EQ("x12", GetField()->GetText());
  EXPECT_EQ("x12", GetTexts().back()->GetString());
  ZolEngine::Escape();
}

TEST_F(TextCommandTest, ATextIsUndoneWhileItsWidthIsDragged)
{
  AddLine(view, {0, 0}, {50, 0});
  // Once the drag begins on the line and once in free space.
  for (const ZolMathPoint2D& start : {ZolMathPoint2D(20, 0), ZolMathPoint2D(20, 40)}) {
    StartTextCommand();
    ZolViewerDriver::MoveTo(start);
    ZolViewerDriver::Press();
    ZolViewerDriver::MoveTo(start + ZolMathVector2D(30, 20));
    EXPECT_TRUE(ZolEngine::Undo());
    // The button is still down, so the drag seems to go on. Without a text, neither this movement
    // nor the release may have an effect.
    ZolViewerDriver::MoveTo(start + ZolMathVector2D(40, 30));
    ZolViewerDriver::Release();
    EXPECT_EQ("WaitPointState", GetState());
    EXPECT_EQ("", GetStrings());
    // Nothing that was drawn only for the time of the drag may remain.
    EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetISO()->GetSize());
    ZolEngine::Escape();
    EXPECT_EQ("", GetUndoTitles());
  }
}

TEST_F(TextCommandTest, TheAnchorPointsOfAnUndoneTextAreNotOffered)
{
  AddText({20, 80}, "Alpha");
  StartTextCommand(1);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(21, 81));
  ZolViewerDriver::Press();
  // The press alone shows the anchor points already, so the undo has to remove them before the
  // button is released.
  EXPECT_TRUE(ZolQelAnchorPointManager::GetManager(0));
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(ZolQelAnchorPointManager::GetManager(0));
  ZolViewerDriver::Release();
  ZolEngine::Escape();
}

TEST_F(TextCommandTest, AnUndoneTextIsNotSeen)
{
  AddLine(view, {0, 0}, {50, 0});
  StartTextCommand();
  PressAndRelease({20, 0});
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetStrings());
  for (const ZolDrawRecord& record : ZolViewerDriver::Records())
    EXPECT_FALSE(record.object && record.object->IsNull()) << record.object->IsA();
  ZolEngine::Escape();
}

TEST_F(TextCommandTest, AnEditionEndsWhenItsTextIsGone)
{
  StartTextCommand();
  PressAndRelease({0, 0});
  Type("Alpha");
  PressInFreeSpace();
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(4, -1.75));
  ASSERT_TRUE(GetDialog());
  EXPECT_TRUE(ZolEngine::Undo());  // nothing was typed: it takes back the creation
  EXPECT_FALSE(GetDialog());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[Alpha]", GetStrings());

  ZolViewerDriver::DoubleClick(ZolMathPoint2D(4, -1.75));
  Type("Beta");
  {
    const ZolEngine::Turn turn;
    ZolDftModelToolbox::DeleteSpec(GetTexts()[0]);
    ZolUndoCommand::Create("Delete");
  }
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  // What was typed is kept as a step before the deletion, so the undo of the deletion gives "Beta"
  // and not "Alpha".
  EXPECT_EQ("[Delete][Text Modification][Text Creation]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[Beta]", GetStrings());
}

TEST_F(TextCommandTest, ADoubleClickOnItsLeaderEditsAText)
{
  const ZolIDrwText_var text = AddText({0, 0}, "Alpha");
  ZolBaseUnknown_var leader;
  ZolIDftElementWithLeader_var(text)->AddLeader(8, {-20, -1.75}, leader, -1);
  // The leader runs from the text at x = 0 to x = -20. The double click at -10 therefore meets the
  // leader and not the text.
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(-10, -1.75));
  ASSERT_TRUE(GetDialog());
  Type("Beta");
  PressInFreeSpace();
  EXPECT_EQ("[Beta]", GetStrings());
}

TEST_F(TextCommandTest, ADragSetsTheWidthOfTheLines)
{
  SetOption("SnapToPaperGridSetting", 0);
  // The same two corners in both directions: the drag may begin at the top left or at the bottom
  // right.
  const struct {
    ZolMathPoint2D from, to;
  } cases[] = {{{10, 60}, {60, 30}}, {{60, 30}, {10, 60}}};
  for (const auto& c : cases) {
    StartTextCommand();
    ZolViewerDriver::Drag(c.from, c.to);
    Type("some words that need several lines");
    PressInFreeSpace();
    // Undo and redo in between show that the width comes back with the text.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_TRUE(ZolEngine::Redo());
    const ZolIDrwText_var text = GetTexts().back();
    EXPECT_EQ("some words that need several lines", text->GetString().ToUtf8());
    ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;
    text->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
    // The text begins at the upper left corner of the drag, (10, 60), and its width is the
    // horizontal part, 60 - 10 = 50.
    EXPECT_NEAR(0, topLeft.DistanceTo({10, 60}), 1e-9);
    EXPECT_NEAR(50, topLeft.DistanceTo(topRight), 1e-9);
  }
  EXPECT_EQ(2u, GetTexts().size());
}

TEST_F(TextCommandTest, TheLinesAreAsLongOnTheSheetAsTheDrag)
{
  SetOption("SnapToPaperGridSetting", 0);
  // Only the horizontal part of the drag counts: from (0, 60) to (50, 20) it is 50, from (0, 60)
  // to (0, 20) it is 0 and the lines are not wrapped. The turned views must give the same widths.
  const struct {
    double angle;  // of the view; its texts lie straight on the sheet
    ZolMathPoint2D to;
    int mode;
    double width;
  } cases[] = {{0, {50, 20}, 1, 50},
               {0, {0, 20}, 0, 0},  // straight down there is no width
               {ZolPI / 6, {50, 20}, 1, 50},
               {ZolPI / 6, {0, 20}, 0, 0}};
  for (const auto& c : cases) {
    view = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, c.angle, 2);
    StartTextCommand();
    ZolViewerDriver::Drag({0, 60}, c.to);
    Type("some words");
    const ZolIDrwTextProperties_var text = GetTexts().back();
    // Both begin with values that no case expects, so the calls have to fill them.
    int mode = -1;
    double width = -1;
    text->IsWrapped(mode);
    text->GetWrappingWidth(width);
    EXPECT_EQ(c.mode, mode);
    EXPECT_NEAR(c.width, width, 1e-4);
    ZolEngine::Escape();
  }
}

TEST_F(TextCommandTest, EditByDoubleClick)
{
  // Only OK with a string changes the text. If the user deletes everything and presses OK, the
  // text keeps its old string and no step is made.
  const struct {
    const char* what;
    const char* typed;
    std::function<bool()> end;
    const char* expected;
    const char* undo;
  } cases[] = {
      {"OK", "Beta", [] { return ZolDlgDriver::PressOK(GetDialog()); }, "[Beta]", "[Text Modification]"},
      {"Cancel", "Beta", [] { return ZolDlgDriver::PressCancel(GetDialog()); }, "[Alpha]", ""},
      {"close box", "Beta", [] { return ZolDlgDriver::CloseWindow(GetDialog()); }, "[Alpha]", ""},
      {"nothing left", "", [] { return ZolDlgDriver::PressOK(GetDialog()); }, "[Alpha]", ""},
  };
  const ZolIDrwText_var text = AddText({0, 0}, "Alpha");
  for (const auto& c : cases) {
    ZolEngine::ClearUndo();
    // The case with OK ends with "Beta" after its redo, so the string is set again for the next
    // one.
    text->SetString("Alpha");
    ZolViewerDriver::DoubleClick(ZolMathPoint2D(4, -1.75));
    ASSERT_TRUE(GetDialog()) << c.what;
    int start = 0, end = 0;
    GetField()->GetSelection(start, end);
    // The whole text is selected at the beginning, so what is typed replaces it and a single
    // Backspace empties the field.
    EXPECT_EQ((std::pair{0, 5}), (std::pair{start, end}));
    if (*c.typed)
      Type(c.typed);
    else
      EXPECT_TRUE(ZolDlgDriver::Focus(GetField()) && ZolDlgDriver::Key(GetField(), 0xFF08));
    EXPECT_TRUE(c.end()) << c.what;
    EXPECT_FALSE(ZolEngine::GetActiveCommand()) << c.what;
    EXPECT_EQ(c.expected, GetStrings()) << c.what;
    EXPECT_EQ(c.undo, GetUndoTitles()) << c.what;
    if (!*c.undo) continue;
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("[Alpha]", GetStrings());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(c.expected, GetStrings());
  }
}

TEST_F(TextCommandTest, QuickEditionOfACell)
{
  constexpr unsigned F2 = 0x20000, Down = 0xB00000, F2InDialog = 0xFFBF, BackspaceInDialog = 0xFF08;
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable({0, 0}, 2, 2, 10, 30, table);
  ZolBaseUnknown_var cell;
  table->GetCellObject(1, 1, cell);
  const ZolIDrwText_var text = cell;
  const auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(cell);

  auto* const owner = TestCommand::Start<CellOwner>();
  {
    const ZolEngine::Turn turn;
    // The leaf of the path is the cell to edit. The command begins with the string "7" in it and
    // has the owner as father, which then hears of keys and of the end.
    ZolPathElement path = *GetPath(table);
    path.AddChildElement(cell);
    (new Zol2DBaseTextCmd(&path, "7", EditCellFromString))->SetFather(owner);
  }
  ASSERT_EQ("WaitEditState", GetState());
  EXPECT_EQ("7", text->GetString());
  int updates = feature->GetUpdateCount();
  // Gives the updates since the last call: the old count is taken and the new one stored in the
  // same step.
  const auto countUpdates = [&] {
    return feature->GetUpdateCount() - std::exchange(updates, feature->GetUpdateCount());
  };

  Type("5");
  EXPECT_EQ("75", text->GetString());
  // At first the cell gets its string without being updated.
  EXPECT_EQ(0, countUpdates());
  EXPECT_TRUE(ZolDlgDriver::Key(GetDialog(), F2InDialog));
  // F2 switches to the other way of editing: the cell is updated at once and from then on with
  // what is typed.
  EXPECT_EQ(1, countUpdates());
  Type("0");
  EXPECT_EQ(1, countUpdates());
  // F2 in the viewer switches back. Backspace turns "750" into "75" and the 0 makes it "750"
  // again, without an update.
  ZolViewerDriver::Key(F2);
  EXPECT_TRUE(ZolDlgDriver::Key(GetDialog(), BackspaceInDialog));
  Type("0");
  EXPECT_EQ(0, countUpdates());
  ZolViewerDriver::Key(F2);
  EXPECT_EQ(1, countUpdates());
  ZolViewerDriver::Key(Down);
  // Only the arrow key is passed on. The F2 pressed in the viewer was used up by the edition and
  // is not in the list.
  EXPECT_EQ(std::vector{Down}, owner->keys);

  PressInFreeSpace();
  EXPECT_EQ("750", text->GetString());
  // The owner hears of the end exactly once and becomes the active command again.
  EXPECT_EQ(1, owner->closed);
  EXPECT_EQ(owner, ZolEngine::GetActiveCommand());
  ZolEngine::Escape();
}

TEST_F(TextCommandTest, ACellIsUpdatedAtItsEndWhenItsTableKeepsItsSize)
{
  SetOption("ZolDrwResizeTableEdition", 0);
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable({0, 0}, 2, 2, 10, 30, table);
  ZolBaseUnknown_var cell;
  table->GetCellObject(1, 1, cell);
  {
    const ZolEngine::Turn turn;
    ZolPathElement path = *GetPath(table);
    path.AddChildElement(cell);
    new Zol2DBaseTextCmd(&path, EditCell);
  }
  const auto* const feature = ZolSysDynamicCast<ZolFeatureObject>(cell);
  const int updates = feature->GetUpdateCount();
  Type("1");
  Type("2");
  // With this option off, typing changes the string only, and the update waits for the end of the
  // edition.
  EXPECT_EQ(updates, feature->GetUpdateCount());
  PressInFreeSpace();
  EXPECT_LT(updates, feature->GetUpdateCount());
  EXPECT_EQ("12", ZolIDrwText_var(cell)->GetString());
}

TEST_F(TextCommandTest, ACellIsLeftForSomethingElse)
{
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable({0, 0}, 2, 2, 10, 30, table);
  ZolBaseUnknown_var cell;
  table->GetCellObject(1, 1, cell);
  AddText({40, 40}, "Alpha");
  // The last field tells whether the act ends the edition. Pressing another cell does not; the
  // other three do.
  const struct {
    const char* what;
    std::function<void()> act;
    bool ends;
  } cases[] = {
      {"another cell is pressed",
       [] {
         // Columns are 30 wide and rows 10 high, so (40, -12) lies in the second column and the
         // second row.
         PressAndRelease({40, -12});
       },
       false},
      {"another text is pressed",
       [] {
         PressAndRelease({44, 38});
       },
       true},
      {"other cells are selected", [&] { ZolAnnotationDriver::SelectCells(table, 2, 2, 2, 2); }, true},
      {"the cell is edited by other means",
       [&] {
         const ZolEngine::Turn turn;
         ZolIModelEvents_var(cell)->Dispatch(ZolQelTableCellEditionNotification());
       },
       true},
  };
  for (const auto& c : cases) {
    const ZolIDrwText_var text = cell;
    text->SetString("1");
    {
      const ZolEngine::Turn turn;
      ZolPathElement path = *GetPath(table);
      path.AddChildElement(cell);
      new Zol2DBaseTextCmd(&path, EditCell);
    }
    // The cursor stands behind the string of a cell, so 2 makes "12" out of "1" and does not
    // replace it.
    Type("2");
    c.act();
    EXPECT_EQ(c.ends, !ZolEngine::GetActiveCommand()) << c.what;
    EXPECT_EQ("12", text->GetString()) << c.what;
    ZolEngine::Escape();
    // Where the edition still runs, Escape takes the typed 2 back. Where it has ended, the string
    // is already settled and Escape changes nothing.
    EXPECT_EQ(c.ends ? "12" : "1", text->GetString()) << c.what;
  }
}

TEST_F(TextCommandTest, TheFieldShowsWhatBecameOfALink)
{
  const ZolIDrwText_var text = AddText({0, 0}, "L 12mm long");
  // The link covers the characters 2 to 6, that is "12mm".
  LinkLength(text, 2, 6);
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(4, -1.75));
  EXPECT_EQ("Text Editor", GetDialog()->GetTitle());
  ZolDlgDriver::Select(GetField(), 3, 6);  // a part of the link, which goes as a whole
  // The first X removes the whole link, not just the selected "2mm". The field has to show this
  // and put the cursor behind the X, or the second X would land elsewhere.
  for (const char* expected : {"L X long", "L XX long"}) {
    Type("X");
    EXPECT_EQ(expected, text->GetString());
    EXPECT_EQ(expected, GetField()->GetText());
  }
  ZolEngine::Escape();
}

TEST_F(TextCommandTest, TheEditorInTheWindowTakesLinksAsAWhole)
{
  ZolOverrideEnv("Zol_VTP_LA", "");
  const ZolIDrwText_var text = AddText({0, 0}, "L 12mm");
  LinkLength(text, 2, 6);
  ASSERT_EQ("L 12mm", text->GetString());
  ZolFrmWindow* const window = ZolFrmLayout::GetCurrentLayout()->GetCurrentWindow();

  ZolViewerDriver::DoubleClick(ZolMathPoint2D(4, -1.75));
  ZolVidFraWindow* const panel = ZolVidDriver::FindWindow("TextEditPanel");
  ZolVidWidget* const field = ZolVidDriver::Find(panel, "Editor");
  ASSERT_TRUE(field);
  // The sheet browser is hidden as long as the editor is in the window, and has to come back at
  // its end.
  EXPECT_FALSE(window->IsSheetBrowserShown());
  // The key drops the selection and leaves the cursor at the end, behind the link.
  ZolVidDriver::Key(field, ZolVidKeyRight);
  ZolVidDriver::Key(field, ZolVidKeyBackspace);
  EXPECT_EQ("L 12mm", text->GetString());
  const ZolVidTextSelection& selected = dynamic_cast<ZolVidCtlTextEditor*>(field)->GetSelection();
  // The first Backspace only selects the link from 2 to 6 and deletes nothing. The second one
  // removes it as a whole.
  EXPECT_EQ(std::pair(2, 6), std::pair(selected.GetStart(), selected.GetEnd()));
  ZolVidDriver::Key(field, ZolVidKeyBackspace);
  EXPECT_EQ("L ", text->GetString());
  EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(panel, "CancelButton")));
  EXPECT_EQ("L 12mm", text->GetString());
  // Cancelling restores the link itself and not just the characters that it showed.
  EXPECT_TRUE(ZolIDrwParmLinks_var(text)->HasParmLinks());
  EXPECT_TRUE(window->IsSheetBrowserShown());
}

TEST_F(TextCommandTest, TheFieldShowsWhatToolbarAndViewerDoToTheText)
{
  const ZolIDrwText_var text = AddText({0, 0}, "Alpha");
  for (const bool isInPanel : {false, true}) {
    SCOPED_TRACE(isInPanel);
    if (isInPanel) ZolOverrideEnv("Zol_VTP_LA", "");
    ZolViewerDriver::DoubleClick(ZolMathPoint2D(4, -1.75));
    auto* const editor = dynamic_cast<ZolVidCtlTextEditor*>(
        ZolVidDriver::Find(ZolVidDriver::FindWindow("TextEditPanel"), "Editor"));
    // The panel gets the string pasted and the dialog gets it typed; the results must be the same.
    const auto input = [&](const char* typed) {
      EXPECT_TRUE(isInPanel ? ZolVidDriver::Paste(editor, typed) : ZolDlgDriver::Type(GetField(), typed));
    };
    // Checks the text, the editor and the selection together. In the panel an empty selection is
    // read from the cursor, which then counts as both start and end.
    const auto expectShown = [&](const char* string, int start, int end) {
      EXPECT_EQ(string, text->GetString().ToUtf8());
      EXPECT_EQ(text->GetString(), isInPanel ? editor->GetText() : GetField()->GetText());
      int first = 0, last = 0;
      if (!isInPanel)
        GetField()->GetSelection(first, last);
      else if (start < end)
        first = editor->GetSelection().GetStart(), last = editor->GetSelection().GetEnd();
      else
        first = last = editor->GetCursorPosition();
      EXPECT_EQ((std::pair(start, end)), (std::pair(first, last)));
    };
    ZolAnnotationDriver::SelectText(text, 1, 3);
    expectShown("Alpha", 1, 3);
    ZolAnnotationDriver::InsertSymbol(text, "<DIAMETER>");
    // The symbol takes the place of "lp" from 1 to 3, and the cursor goes behind it to 2.
    expectShown("A⌀ha", 2, 2);
    input("x");
    expectShown("A⌀xha", 3, 3);
    input("\t");  // refused by itself
    expectShown("A⌀xha", 3, 3);
    input("1\t2");
    // Within a longer string the tab becomes a space. Three characters come in at 3, so the cursor
    // ends at 6.
    expectShown("A⌀x1 2ha", 6, 6);
    // The second round begins with the same text, so the string has to be "Alpha" again.
    ZolEngine::Escape();
    EXPECT_EQ("[Alpha]", GetStrings());
  }
}

TEST_F(TextCommandTest, TheSheetBrowserComesBackWhereItWasHidden)
{
  ZolOverrideEnv("Zol_VTP_LA", "");
  // The window is kept here because the new drawing below makes another one current. The browser
  // has to return in this window, not in the current one.
  const ZolFrmWindow* const window = ZolFrmLayout::GetCurrentLayout()->GetCurrentWindow();
  StartTextCommand();
  PressAndRelease({0, 0});
  EXPECT_FALSE(window->IsSheetBrowserShown());
  const ZolIDrawing_var other = ZolDrawingDriver::NewDrawing();
  ZolEngine::Escape();
  EXPECT_TRUE(window->IsSheetBrowserShown());
}

TEST_F(TextCommandTest, AMenuBelongsToTheEditedText)
{
  const ZolIDrwText_var text = AddText({0, 0}, "Alpha");
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(4, -1.75));
  const auto getItems = [] {
    std::string items;
    // The click is far from the text, and still the menu is that of the text being edited.
    ZolDialog* const menu = ZolViewerDriver::RightClick(ZolMathPoint2D(-60, -60));
    for (int i = 0; menu && i < menu->GetChildCount(); ++i) {
      ZolDialog* const item = menu->GetChildFromChildNumber(i);
      items += std::string(item->GetName()) + " ";
    }
    return items;
  };
  EXPECT_EQ("Properties Separator AttributeLink ", getItems());
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(ZolViewerDriver::Menu(), "Properties")));
  // The command for the properties takes over from the edition. After its OK no command is left,
  // so the editor does not come back.
  EXPECT_EQ("OpenProperty", ZolEngine::GetActiveCommand()->GetName());
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}
