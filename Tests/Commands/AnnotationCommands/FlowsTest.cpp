/*
 * Drives the commands that write annotations through whole sessions of mouse clicks and checks
 * what they leave behind. A session starts a command, clicks an element, clicks a place and, for
 * the text command, types into an editor. The WritingFlow tests run once for each of the two
 * commands, the AnnotationFlow tests once. Surroundings records what a running command changes in
 * the editor, and the comparison with AtRest shows that all of it was put back. Clicks are in
 * sheet coordinates, positions in those of the view, whose origin is (100, 50) for view and (300,
 * 50) for other.
 */
#include "DrawingTest.h"
#include "TestCommand.h"
#include "TestNoteCmd.h"
#include "TextsTest.h"
#include "ZolAnnotationObject.h"
#include "ZolCommandHeader.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIAnnLockAccess.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwTextProperties.h"
#include "ZolIQelContextSpecific.h"
#include "ZolISO.h"
#include "ZolMsgCatalog.h"
#include "ZolNeighboursDriver.h"
#include "ZolPropertiesToolbar.h"
#include "ZolSettingRepository.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"
#include "ZolVidGP.h"
#include "ZolViewerDriver.h"

namespace {

class AnnotationFlow : public DrawingTest {
protected:
  AnnotationFlow()
  {
    // AtRest expects this preference to be 1, so it is written before each test; the commands
    // switch it to 0 while they run.
    const int one = 1;
    GetPreferences()->WritePreference("DrwPrefDimSystemSel", &one);
  }

  static ZolSysPreferenceRepository* GetPreferences()
  {
    return ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession");
  }
  static int GetPreference(const char* key)
  {
    // A key without a value leaves -1, which can be told from both 0 and 1.
    int value = -1;
    GetPreferences()->ReadPreference(key, &value);
    return value;
  }
  static int GetOption(const char* key)
  {
    int value = -1;
    ZolSettingRepository::GetRepository("DraftingOptions")->ReadAttr(key, &value);
    return value;
  }

  static ZolTestNoteCmd* StartNote(ZolPathElement* edited = nullptr)
  {
    // The result is null when nothing was started or when the command is of another type.
    return dynamic_cast<ZolTestNoteCmd*>(ZolEngine::Start("ZolTestNoteCmd", edited));
  }
  static ZolListValZolBaseUnknown_var GetAnnotations(const ZolIView_var& in)
  {
    ZolListValZolBaseUnknown_var annotations;
    ZolIAnnAnnotationSet_var(in)->GetAnnotations(annotations);
    return annotations;
  }
  static ZolAnnotationBox GetBox(ZolBaseUnknown* annotation)
  {
    return ZolSysDynamicCast<ZolAnnotationObject>(annotation)->GetBox();
  }
  static int CountUndoSteps()
  {
    ZolListValZolUnicodeString titles;
    ZolEngine::GetUndoTitles(titles);
    return titles.Size();
  }
  static int CountRedoSteps()
  {
    ZolListValZolUnicodeString titles;
    ZolEngine::GetRedoTitles(titles);
    return titles.Size();
  }

  /** What the command changes around it while it runs. */
  struct Surroundings {
    int styleTypes, systemSelection;
    bool canChangeSystemSelection;
    int temporaryObjects, handles;
    // All fields are compared, so a new one has to be filled in GetSurroundings and in AtRest too.
    bool operator==(const Surroundings&) const = default;
    // GoogleTest finds this function by argument-dependent lookup and prints its text in a failed
    // comparison instead of raw bytes.
    friend void PrintTo(const Surroundings& s, std::ostream* out)
    {
      *out << s.styleTypes << " style types, selection " << s.systemSelection
           << (s.canChangeSystemSelection ? "" : " fixed") << ", " << s.temporaryObjects
           << " temporary objects, " << s.handles << " handles";
    }
  };
  static Surroundings GetSurroundings()
  {
    // A selected annotation shows handles as well, so it has to be deselected before a comparison
    // with AtRest.
    return {ZolPropertiesToolbar::Find()->GetStyleTypes().Size(), GetPreference("DrwPrefDimSystemSel"),
            ZolCommandHeader::GetHeaderFromList("ZolDrwDimSystemSelectModHdr")->IsAvailable() != 0,
            ZolFrmEditor::GetCurrentEditor()->GetISO()->GetSize(),
            static_cast<int>(ZolViewerDriver::Handles().size())};
  }
  static constexpr Surroundings AtRest{0, 1, true, 0, 0};
};

// The first point lies on line; the second is (30, 30) in the coordinates of view.
const ZolMathPoint2D OnLine(120, 50), InFreeSpace(130, 80);

/** A command by which the user writes: a press says what about, the next one where. */
struct Writer {
  const char* command;
  // Only the pointer is kept, so what it points to must outlive the tests, as the global
  // s_withLeader does.
  void* argument;
  std::function<void()> finish;  // after the second press
  friend void PrintTo(const Writer& writer, std::ostream* out) { *out << writer.command; }
};

class WritingFlow : public AnnotationFlow, public testing::WithParamInterface<Writer> {
protected:
  // GetParam is static in GoogleTest, which lets these helpers be static too, but they work only
  // inside a parameterised test.
  static ZolCommand* Start() { return ZolEngine::Start(GetParam().command, GetParam().argument); }
  // Leaves one finished annotation and one undo step, which other tests count on.
  static void Write()
  {
    Start();
    ZolViewerDriver::Click(OnLine);
    ZolViewerDriver::Click(InFreeSpace);
    GetParam().finish();
  }
};

void TypeNote()
{
  TextsTest::Type("Note");
  EXPECT_TRUE(ZolDlgDriver::PressOK(TextsTest::GetDialog()));
  ZolViewerDriver::Click(ZolMathPoint2D(40, 40));  // else it stays selected
}

int s_withLeader = 0;
// The command names become part of the test names, as in
// Commands/WritingFlow.TheWarningComesFirst/Zol2DBaseTextCmd. They may therefore hold only
// letters, digits and underscores, and a command can be listed only once. The note command is done
// with the second press, so its last step is empty.
INSTANTIATE_TEST_SUITE_P(Commands, WritingFlow,
                         testing::Values(Writer{"ZolTestNoteCmd", nullptr, [] {}},
                                         Writer{"Zol2DBaseTextCmd", &s_withLeader, TypeNote}),
                         [](const auto& info) { return info.param.command; });

}  // namespace

TEST_P(WritingFlow, AnElementIsAnnotated)
{
  EXPECT_EQ(AtRest, GetSurroundings());
  const ZolCommand* const command = Start();
  ASSERT_TRUE(command);
  ASSERT_EQ(1, ZolPropertiesToolbar::Find()->GetStyleTypes().Size());
  EXPECT_EQ("Text", ZolPropertiesToolbar::Find()->GetStyleTypes()[1]);
  // While it runs, the command holds the first preference at 0 and the second at 1; the comparison
  // with AtRest at the end requires the first to be 1 again.
  EXPECT_TRUE(GetPreference("DrwPrefDimSystemSel") == 0 && GetPreference("DrwPrefDimSystemSel2") == 1);
  EXPECT_FALSE(GetSurroundings().canChangeSystemSelection);

  ZolViewerDriver::Click(OnLine);
  ASSERT_EQ(1, GetAnnotations(view).Size());
  // These lists count from 1.
  const ZolIDrwAnnotation_var note = GetAnnotations(view)[1];
  if (const auto* const noteCommand = dynamic_cast<const ZolTestNoteCmd*>(command)) {
    EXPECT_TRUE(noteCommand->GetNote() == note);
    EXPECT_TRUE(noteCommand->GetTargets().Size() == 1 && noteCommand->GetTargets()[1] == line);
    EXPECT_EQ(std::vector<int>{0}, noteCommand->GetModes());
    EXPECT_LT(0, GetSurroundings().handles);
  }

  ZolViewerDriver::Click(InFreeSpace);
  GetParam().finish();
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(ZolMathPoint2D(30, 30), note->GetPosition());
  EXPECT_EQ(AtRest, GetSurroundings());
  // Two clicks, and the typing for the text command, make a single undo step. Redo has to bring
  // back the same object and not a copy, as the comparison with note shows.
  EXPECT_EQ(1, CountUndoSteps());
  EXPECT_TRUE(ZolEngine::Undo() && !GetAnnotations(view).Size());
  EXPECT_TRUE(ZolEngine::Redo() && GetAnnotations(view).Size() == 1 && GetAnnotations(view)[1] == note);
  EXPECT_EQ(ZolMathPoint2D(30, 30), note->GetPosition());
}

TEST_P(WritingFlow, WhoGivesUpLeavesNothing)
{
  // One finished annotation forms the background: there are two during an attempt and one after
  // it. The attempt must not turn up as a step to undo or to redo.
  Write();
  for (const bool byOtherCommand : {false, true}) {
    ASSERT_TRUE(Start());
    ZolViewerDriver::Click(OnLine);
    ASSERT_EQ(2, GetAnnotations(view).Size());
    // If one branch of a conditional is void, the other has to be void too, hence the cast.
    byOtherCommand ? (void)TestCommand::Start("Other") : ZolEngine::Escape();
    EXPECT_EQ(1, GetAnnotations(view).Size());
    EXPECT_TRUE(CountUndoSteps() == 1 && CountRedoSteps() == 0);
    EXPECT_EQ(AtRest, GetSurroundings());
  }
  // The command that broke off the second attempt is still active and is ended here.
  ZolEngine::Escape();
}

TEST_F(AnnotationFlow, AnInterruptionChangesNothing)
{
  ASSERT_TRUE(StartNote());
  ZolViewerDriver::Click(OnLine);
  const Surroundings before = GetSurroundings();
  // A shared command runs on top of the note command without ending it. Escape therefore leaves
  // only the shared one, and the next click still places the note.
  TestCommand::Start("Shared", nullptr, ZolSharedCommand);
  ZolEngine::Escape();
  EXPECT_EQ(before, GetSurroundings());
  ZolViewerDriver::Click(InFreeSpace);
  EXPECT_EQ(AtRest, GetSurroundings());
  EXPECT_EQ(1, GetAnnotations(view).Size());
}

TEST_F(AnnotationFlow, TheUsersModeComesBackWhenTheDocumentIsClosed)
{
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  // A second editor on the same drawing can be given up while the fixture's own editor stays
  // usable.
  ZolVar<ZolFrmEditor> closed = ZolTake(new ZolFrmEditor(ZolPathElement(drawing)));
  ZolFrmEditor::SetCurrentEditor(closed);
  ASSERT_TRUE(StartNote());
  // The value must be 0; the -1 of a missing key would count as true and fail.
  EXPECT_FALSE(GetPreference("DrwPrefDimSystemSel"));
  ZolFrmEditor::SetCurrentEditor(editor);
  // The order matters: the editor is released while the command started in it is still active.
  // Only then does Escape end the command, which has to restore the preference without that
  // editor.
  closed = nullptr;
  ZolEngine::Escape();
  // Ending the command without its editor leaves an entry in the check log, and the test requires
  // it.
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_EQ(AtRest, GetSurroundings());
}

TEST_F(AnnotationFlow, NeverRunsWhereNothingCanBeAnnotated)
{
  const int before = ZolTestNoteCmd::runs;
  // A locked annotation.
  const ZolIAnnLockAccess_var text = ZolIAnnBaseFactory_var(view)->CreateText(0, 40, "Locked");
  text->SetLock(1);
  ZolPathElement path = MakePath({drawing, sheet, view, text});
  // Both settings forbid the edit and only the notice differs. The text hangs from (100, 90) on
  // the sheet, so the double-click at (104, 88) hits it. StartNote and the double-click give one
  // message each, hence two in a round.
  for (const auto& [disabled, notice] :
       {std::pair(0, "LockEditAccessEnabled"), {1, "LockEditAccessDisabled"}}) {
    SetOption("DisableAnnotLockEditionPropAccess", disabled);
    ZolDlgDriver::ClearMessages();
    EXPECT_FALSE(StartNote(&path));
    ZolViewerDriver::DoubleClick(ZolMathPoint2D(104, 88));
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    ASSERT_EQ(2u, ZolDlgDriver::Messages().size());
    for (const ZolDlgDriver::Message& message : ZolDlgDriver::Messages())
      EXPECT_EQ(ZolMsgCatalog::BuildMessage("ZolDrwAnnotationServices", notice), message.text);
  }

  // A document without views.
  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  const auto empty = ZolTake(new ZolFrmEditor);
  ZolFrmEditor::SetCurrentEditor(empty);
  EXPECT_FALSE(StartNote());
  ZolFrmEditor::SetCurrentEditor(editor);
  EXPECT_EQ(before, ZolTestNoteCmd::runs);
  EXPECT_EQ(AtRest, GetSurroundings());
  // The second preference still has no value; a running command would have set it to 1.
  EXPECT_EQ(-1, GetPreference("DrwPrefDimSystemSel2"));
}

TEST_P(WritingFlow, NothingIsAddedToLockedViews)
{
  ZolDrawingDriver::SetViewState(other, 1, 1, 0);
  Start();
  EXPECT_EQ("", GetCursor(OnLine));
  // The line in view is still offered as a target. Over the locked view the cursor shows a padlock
  // and the offered element is dropped.
  EXPECT_EQ(1, ZolFrmEditor::GetCurrentEditor()->GetPSO()->GetSize());
  EXPECT_EQ("CursorNoPadlock.png", GetCursor({320, 50}));
  EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetPSO()->GetSize());
  ZolEngine::Escape();

  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Start();
  ZolDlgDriver::ClearMessages();
  ZolViewerDriver::Click(InFreeSpace);
  // The click is refused with one message and adds nothing, but the command stays active until
  // Escape.
  EXPECT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ(0, GetAnnotations(view).Size());
  EXPECT_TRUE(ZolEngine::GetActiveCommand());
  ZolEngine::Escape();
}

TEST_F(AnnotationFlow, AllTargetsLieInOneView)
{
  ZolTestNoteCmd* const command = StartNote();
  ZolViewerDriver::Click(OnLine);
  ASSERT_EQ(1, command->GetTargets().Size());
  // An element of the other view is refused and the list of targets stays as it was. The line is
  // then accepted a second time, so the same element can count twice.
  command->Select(MakePath({drawing, sheet, other, otherLine}));
  EXPECT_EQ(E_FAIL, command->ProcessSelection());
  EXPECT_EQ(1, command->GetTargets().Size());
  command->Select(MakePath({drawing, sheet, view, line}));
  EXPECT_EQ(S_OK, command->ProcessSelection());
  EXPECT_EQ(2, command->GetTargets().Size());
  ZolEngine::Escape();
}

TEST_P(WritingFlow, TheWarningComesFirst)
{
  // With this option on and no assembly context, a click on an element leads to the warning before
  // anything is created.
  SetOption("ShowWarningSelectionOutAssembly", 1);
  ZolNeighboursDriver::SetInAssemblyContext(false);
  const auto* const command = dynamic_cast<const ZolStateCommand*>(Start());
  // The state is kept to recognise it when undo returns to it.
  const ZolDialogState* const first = command->GetCurrentState();
  ZolViewerDriver::Click(OnLine);
  EXPECT_EQ("WarningState", command->GetCurrentState()->GetResourceID());
  EXPECT_EQ(0, GetAnnotations(view).Size());
  ZolVidFraWindow* const box = ZolVidDriver::FindWindow("WarningAssembly");
  ASSERT_TRUE(box && box->GetVisibleFlag());
  EXPECT_EQ(ZolMsgCatalog::BuildMessage("ZolQelVIDWarningDialogBox", "TextCurrentAssembly"),
            dynamic_cast<ZolVidGPLabel*>(ZolVidDriver::Find(box, "Text"))->GetText());
  // Ticking the box before the window is confirmed turns the option off, which is why no warning
  // comes later in this test.
  EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(box, "Check")));
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(box, 0x20));

  EXPECT_FALSE(ZolVidDriver::FindWindow("WarningAssembly"));
  // The clicked element is remembered across the warning, so the annotation appears without a
  // second click on it.
  ASSERT_EQ(1, GetAnnotations(view).Size());
  if (const auto* const noteCommand = dynamic_cast<const ZolTestNoteCmd*>(command)) {
    EXPECT_TRUE(noteCommand->GetTargets().Size() == 1 && noteCommand->GetTargets()[1] == line);
  }
  EXPECT_EQ(0, GetOption("ShowWarningSelectionOutAssembly"));
  // Undo within the running command takes the annotation away and returns to the first state. The
  // next click makes it anew, so the count is 1 and not 2.
  ZolEngine::Undo();
  EXPECT_EQ(first, command->GetCurrentState());
  ZolViewerDriver::Click(OnLine);
  ASSERT_EQ(1, GetAnnotations(view).Size());
  ZolViewerDriver::Click(InFreeSpace);
  GetParam().finish();

  Start();
  ZolViewerDriver::Click(OnLine);
  EXPECT_FALSE(ZolVidDriver::FindWindow("WarningAssembly"));
  EXPECT_EQ(2, GetAnnotations(view).Size());
  ZolEngine::Escape();
}

TEST_F(AnnotationFlow, ANoteIsHungOnAnotherAnnotation)
{
  // Boxes of 20 by 10, with the lower left corner at (0, 20).
  const auto addText = [](const ZolIView_var& in) {
    const ZolIDrwTextProperties_var text = ZolIAnnBaseFactory_var(in)->CreateText(0, 30, "T1");
    text->SetFontSize(10);
    text->SetWrappingWidth(1, 20);
    return ZolBaseUnknown_var(text);
  };
  const ZolBaseUnknown_var target = addText(view), elsewhere = addText(other);
  const ZolTestNoteCmd* const command = StartNote();
  // This is (50, 50) in view, away from the text and the line, so the note begins in free space.
  ZolViewerDriver::Click(ZolMathPoint2D(150, 100));
  const ZolIDrwAnnotation_var note = command->GetNote();
  ASSERT_TRUE(note);

  // The mouse is at (2, 22) in view, close to the corner (0, 20), and the note jumps onto that
  // corner.
  ZolViewerDriver::MoveTo(ZolMathPoint2D(102, 72));
  EXPECT_EQ(ZolMathPoint2D(0, 20), GetBox(note).At(0, 1));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(119, 79));  // near the upper right corner
  EXPECT_EQ(ZolMathPoint2D(20, 30), GetBox(note).At(1, 0));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(302, 72));  // in the other view, which does not take it
  EXPECT_EQ(ZolMathPoint2D(20, 30), GetBox(note).At(1, 0));

  ZolViewerDriver::Click(ZolMathPoint2D(102, 72));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(ZolMathPoint2D(0, 20), GetBox(note).At(0, 1));
  ZolIDrwAssociativePosition_var link;
  note->GetAssociativePosition(link);
  ASSERT_TRUE(link);
  ZolBaseUnknown_var element;
  link->GetElement(element);
  EXPECT_TRUE(element == target && link->GetProjectingMode() == 2);
  EXPECT_EQ(AtRest, GetSurroundings());

  // The link stays live: the target moves by (5, 5), and the note's corner goes with it from (0,
  // 20) to (5, 25).
  ZolIDrwAnnotation_var(target)->SetPosition(5, 35);
  EXPECT_EQ(ZolMathPoint2D(5, 25), GetBox(note).At(0, 1));
}

TEST_F(AnnotationFlow, NothingIsHungWhereAttachmentPointsAreOff)
{
  SetOption("DrwTextOnAttachmentPtsOnly", 0);
  ZolIAnnBaseFactory_var(view)->CreateText(0, 30, "T1");
  const ZolTestNoteCmd* const command = StartNote();
  ZolViewerDriver::Click(ZolMathPoint2D(150, 100));
  const ZolIDrwAnnotation_var note = command->GetNote();
  // The mouse is at (1, 29) in view, on the text T1. The note stays exactly there instead of
  // jumping to a corner, and no link is made.
  ZolViewerDriver::Click(ZolMathPoint2D(101, 79));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(ZolMathPoint2D(1, 29), note->GetPosition());
  ZolIDrwAssociativePosition_var link;
  note->GetAssociativePosition(link);
  EXPECT_FALSE(link);
}

TEST_F(AnnotationFlow, ATextHeldOnALineIsNotHungOnAnotherOne)
{
  SetOption("SnapOnDirectionSetting", 1);
  ZolIAnnBaseFactory_var(view)->CreateText(0, 30, "T1");
  ZolEngine::Start("Zol2DBaseTextCmd", &s_withLeader);
  ZolViewerDriver::Click(ZolMathPoint2D(150, 90));
  // T1 is the first annotation in the list, so the new text is the second.
  const ZolIDrwAnnotation_var text = GetAnnotations(view)[2];
  const ZolMathPoint2D onOther(101, 79);
  ZolViewerDriver::MoveTo(onOther);
  // T1 hangs from y = 30 and is 3.5 high, so its lower left corner is (0, 26.5), and the new text
  // is hung there.
  EXPECT_EQ(ZolMathPoint2D(0, 26.5), GetBox(text).corner);
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(180, 91));  // level with the end of its leader
  ZolViewerDriver::MoveTo(onOther);
  // The mouse now sets only x, which is 1. The height stays at 41.75, so the middle of the text,
  // 1.75 lower, is level with the leader's end at y = 40.
  EXPECT_EQ(ZolMathPoint2D(1, 41.75), text->GetPosition());
  ZolViewerDriver::SetModifiers(0);
  ZolEngine::Escape();
}

TEST_F(AnnotationFlow, ALeaderHeldLevelWithItsTextDoesNotCrossIt)
{
  SetOption("SnapOnDirectionSetting", 1);
  // The leader leaves its text on the side that faces its end at x = 50. A text at x = 80 lies to
  // the right, so the leader starts at its left edge, 80. A text at x = 10 lies to the left, so it
  // starts at the right edge, 10 + 8.4 = 18.4.
  for (const auto& [place, start] :
       {std::pair(ZolMathPoint2D(180, 91), ZolMathPoint2D(80, 40)), {{110, 91}, {18.4, 40}}}) {
    ZolEngine::Start("Zol2DBaseTextCmd", &s_withLeader);
    ZolViewerDriver::Click(ZolMathPoint2D(150, 90));
    ZolViewerDriver::SetModifiers(ZolMouseEvent::Shift);
    ZolViewerDriver::MoveTo(place);
    ZolViewerDriver::Click(place);
    ZolViewerDriver::SetModifiers(0);
    TypeNote();
    const ZolListValZolBaseUnknown_var all = GetAnnotations(view);
    // The annotation of the first round is still there in the second, so the new one is taken from
    // the end of the list.
    const ZolIDrwLeader_var leader = ZolIDrwEltWithLeader_var(all[all.Size()])->GetLeader(1);
    EXPECT_LT(start.DistanceTo(leader->GetPoint(0)), 1e-6) << testing::PrintToString(leader->GetPoint(0));
    EXPECT_EQ(ZolMathPoint2D(50, 40), leader->GetPoint(1));
  }
}

TEST_F(AnnotationFlow, DetailsAreAnnotatedLikeViews)
{
  const ZolIView_var detail =
      ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Bolt");
  const ZolBaseUnknown_var edge = AddLine(detail, {10, 10}, {50, 10});
  const ZolTestNoteCmd* const command = StartNote();
  ASSERT_TRUE(command);
  // The detail lies on a sheet of its own without the offset of view, so clicks and positions have
  // the same numbers here.
  ZolViewerDriver::Click(ZolMathPoint2D(30, 10));
  ASSERT_EQ(1, GetAnnotations(detail).Size());
  EXPECT_TRUE(command->GetTargets()[1] == edge);
  ZolViewerDriver::Click(ZolMathPoint2D(30, 30));
  EXPECT_EQ(ZolMathPoint2D(30, 30), ZolIDrwAnnotation_var(GetAnnotations(detail)[1])->GetPosition());
  EXPECT_EQ(AtRest, GetSurroundings());
}
