/*
 * Checks the command that creates a label: by a click, by a drag, or with the end of the leader
 * first. The content can be picked before the label is placed or, in two of these ways,
 * afterwards; then the command may ask whether to delete the component. Each pick and each
 * placement is an undo step of its own while the command runs, and one step once it is done.
 * Several tests run the command in a loop, so they undo everything and empty the selection between
 * rounds.
 */
#include "LabelsTest.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolQelLabelCreationCmd.h"
#include "ZolViewerDriver.h"

class LabelCreationTest : public LabelsTest {
protected:
  typedef ZolQelLabelCreationCmd Cmd;
  static void Start(Cmd::Placement placement)
  {
    // The value itself travels in the pointer; it points to nothing and must not be dereferenced.
    ZolEngine::Start("ZolQelLabelCreationCmd", reinterpret_cast<void*>(std::intptr_t(placement)));
  }
  static void Click(const ZolMathPoint2D& point) { ZolViewerDriver::Click(point); }
};

TEST_F(LabelCreationTest, AComponentOfAnotherSheetIsPickedAndPlaced)
{
  // A drag leaves a leader from where the button went down to the label, as two clicks do with
  // LeaderFirst; a plain click leaves none. So "M8(60, 70)>(30, 40)" is a label at (60, 70) whose
  // leader ends at (30, 40).
  const struct {
    Cmd::Placement placement;
    std::function<void()> place;
    const char* label;
  } cases[] = {
      {Cmd::Drop,
       [] {
         Click({30, 40});
       },
       "M8(30, 40)"},
      {Cmd::Drop,
       [] {
         ZolViewerDriver::Drag({30, 40}, {60, 70}, 5);
       },
       "M8(60, 70)>(30, 40)"},
      {Cmd::Click,
       [] {
         Click({30, 40});
       },
       "M8(30, 40)"},
      {Cmd::LeaderFirst,
       [] {
         Click({30, 40}), Click({60, 70});
       },
       "M8(60, 70)>(30, 40)"},
  };
  AddLine(labelView, {0, 60}, {10, 60});
  for (const auto& test : cases) {
    SCOPED_TRACE(test.label);
    Start(test.placement);
    EXPECT_TRUE(IsMultiSheetModeOn());
    ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 60));
    EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetPSO()->GetSize()) << "a line is no content";
    EXPECT_FALSE(GoTo(sheet)) << "it is no sheet of details";
    EXPECT_TRUE(GoTo(parts));
    // With Drop and LeaderFirst a click on the sheet of labels would place something at once. On
    // another sheet a click on nothing must do nothing.
    Click({50, 50});
    EXPECT_EQ("", Read()) << "he only looks for a content here";
    PickBolt();
    EXPECT_TRUE(labels->IsActiveSheet());
    test.place();
    EXPECT_EQ(test.label, Read());
    EXPECT_TRUE(Answer(ZolVidFraDialog::No));
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_FALSE(IsMultiSheetModeOn());
    // The whole command is one step now, though it took several clicks.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ("", Read());
    // Otherwise a selected element could serve as the content of the next label.
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
  }
  EXPECT_TRUE(HasBolt());
}

TEST_F(LabelCreationTest, ThePromptSaysWhatAClickDoesBeforeThereIsAContent)
{
  const struct {
    Cmd::Placement placement;
    // The label is what Read shows after one click without a content. LeaderFirst already makes a
    // label then, lying on the end of its own leader; Click makes none, so its prompt offers
    // nothing.
    std::string offer, label;
  } cases[] = {{Cmd::Drop, ", or click where the label belongs", "(30, 40)"},
               {Cmd::Click, "", ""},
               {Cmd::LeaderFirst, ", or click where the leader ends", "(30, 40)>(30, 40)"}};
  for (const auto& [placement, offer, label] : cases) {
    Start(placement);
    EXPECT_EQ("Select a 2D component or a label as the content" + offer, ZolEngine::GetPrompt().ToUtf8());
    Click({30, 40});
    EXPECT_EQ(label, Read());
    // Escape keeps a label that is made, so the undos have to remove it before the next round.
    ZolEngine::Escape();
    while (ZolEngine::Undo()) continue;
  }
}

TEST_F(LabelCreationTest, WithoutContentTheUserIsAskedForItAfterwards)
{
  for (const bool undoes : {false, true}) {
    SCOPED_TRACE(undoes);
    Start(Cmd::LeaderFirst);
    Click({30, 40});
    ZolViewerDriver::MoveTo(ZolMathPoint2D(35, 50));
    EXPECT_EQ("(35, 50)>(30, 40)", Read()) << "it follows the cursor";
    Click({60, 70});
    EXPECT_EQ("ContentSelectionState", GetState());
    EXPECT_EQ("Select a 2D component or a label as the content of the new label", ZolEngine::GetPrompt());
    if (undoes) {
      EXPECT_TRUE(ZolEngine::Undo());
      EXPECT_EQ("LabelPlacementState", GetState());
      // The undo puts the label back on the end of the leader, not to (35, 50), where the cursor
      // last had it.
      EXPECT_EQ("(30, 40)>(30, 40)", Read());
      Click({60, 70});
      // Two steps back, the placement and the leader, lead to the empty sheet and the first state;
      // two redos restore both.
      EXPECT_TRUE(ZolEngine::Undo());
      EXPECT_TRUE(ZolEngine::Undo());
      EXPECT_EQ("", Read());
      EXPECT_EQ("ContentSelectionOrPlacementState", GetState());
      EXPECT_TRUE(ZolEngine::Redo());
      EXPECT_TRUE(ZolEngine::Redo());
      EXPECT_EQ("(60, 70)>(30, 40)", Read());
    }
    EXPECT_TRUE(GoTo(parts));
    PickBolt();
    EXPECT_TRUE(labels->IsActiveSheet());
    EXPECT_EQ("M8(60, 70)>(30, 40)", Read());
    if (undoes) {
      // Undoing the pick withdraws the question too. The redo has to bring it back, as it is
      // answered below.
      EXPECT_TRUE(ZolEngine::Undo());
      EXPECT_FALSE(GetQuestion());
      EXPECT_EQ("(60, 70)>(30, 40)", Read());
      EXPECT_TRUE(ZolEngine::Redo());
      EXPECT_EQ("M8(60, 70)>(30, 40)", Read());
    }
    EXPECT_TRUE(Answer(ZolVidFraDialog::No));
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_FALSE(IsMultiSheetModeOn());
    while (ZolEngine::Undo()) {
    }
    EXPECT_EQ("", Read());
  }
}

TEST_F(LabelCreationTest, ALabelTakesContentAndLegendOfAnother)
{
  AddLabel({0, 0}, bolt, "Screw");
  // Unlike a replaced content, a new label takes over the legend as well. The pick of a label also
  // leaves no component to delete.
  Start(Cmd::Click);
  Click({1, -1});
  Click({50, 50});
  EXPECT_EQ("Screw:M8(0, 0) Screw:M8(50, 50)", Read());
  EXPECT_FALSE(ZolEngine::GetActiveCommand()) << "no component could be deleted";
}

TEST_F(LabelCreationTest, ItAlwaysStandsInTheSheetsOwnView)
{
  const ZolIView_var component = ZolDrawingDriver::AddDetail(labels, "Nut");  // current
  ZolIAnnBaseFactory_var(component)->CreateText(-50, 0, "M10");
  Start(Cmd::Click);
  // Starting the command must leave no step to undo, although the current view is not the one the
  // label will stand in.
  EXPECT_FALSE(ZolEngine::Undo()) << "nothing has happened yet";
  Click({-49, -1});
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("ContentSelectionOrPlacementState", GetState());
  Click({-49, -1});
  Click({30, 40});
  // Read looks only into the sheet's own view, so this also shows that the label did not land in
  // the component.
  EXPECT_EQ("M10(30, 40)", Read());
  EXPECT_TRUE(Answer(ZolVidFraDialog::Yes));
  EXPECT_TRUE(component->IsNull());
}

TEST_F(LabelCreationTest, TheSheetGetsBackItsCurrentView)
{
  const ZolIView_var component = ZolDrawingDriver::AddDetail(labels, "Nut");  // current
  ZolIAnnBaseFactory_var(component)->CreateText(-50, 0, "M10");
  // The steps are the pick and the end of the leader. The current view has to come back whether
  // none, one or both were undone before Escape.
  for (const int undone : {0, 1, 2}) {
    Start(Cmd::LeaderFirst);
    Click({-49, -1});
    Click({30, 40});
    for (int i = 0; i < undone; ++i) EXPECT_TRUE(ZolEngine::Undo());
    ZolEngine::Escape();
    while (ZolEngine::Undo()) continue;
    ZolIView_var current;
    labels->GetCurrentView(current);
    EXPECT_EQ(component, current) << undone;
  }
}

TEST_F(LabelCreationTest, TheSheetGetsBackItsCurrentViewAlsoFromALabelThatWasPlacedAgain)
{
  const ZolIView_var component = ZolDrawingDriver::AddDetail(labels, "Nut");  // current
  ZolIAnnBaseFactory_var(component)->CreateText(-50, 0, "M10");
  const auto place = [] {
    Click({-49, -1});
    Click({30, 40});
  };
  const auto getCurrent = [this] {
    while (ZolEngine::Undo()) continue;
    ZolIView_var current;
    labels->GetCurrentView(current);
    return current;
  };
  Start(Cmd::Click);
  place();
  // One undo for the placement and one for the pick; the command still runs, so the same clicks
  // can follow again.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  place();
  EXPECT_TRUE(Answer(ZolVidFraDialog::No));
  EXPECT_EQ("M10(30, 40)", Read());
  EXPECT_EQ(component, getCurrent());

  Start(Cmd::Click);
  place();
  EXPECT_TRUE(Answer(ZolVidFraDialog::No));
  Start(Cmd::Click);
  // The second command has no step of its own yet, so the undo reaches back across its start.
  EXPECT_TRUE(ZolEngine::Undo()) << "of the label before";
  ZolEngine::Escape();
  EXPECT_EQ(component, getCurrent());
}

/** Where the texts of the sheet are drawn. */
static std::string GetDrawnTexts()
{
  std::string texts;
  // The positions are strung together in drawing order, so a text that is moved, added or missing
  // changes the result.
  for (const ZolDrawRecord& record : ZolViewerDriver::Records())
    if (!record.text.IsEmpty()) texts += testing::PrintToString(record.position);
  return texts;
}

TEST_F(LabelCreationTest, ANewLabelIsDrawnWhereItIs)
{
  Start(Cmd::Click);
  GoTo(parts);
  PickBolt();
  Click({30, 40});
  EXPECT_TRUE(Answer(ZolVidFraDialog::No));
  const std::string drawn = GetDrawnTexts();
  EXPECT_FALSE(drawn.empty());
  ZolListValZolBaseUnknown_var all;
  ZolIAnnAnnotationSet_var(labelView)->GetAnnotations(all);
  // The list counts from 1. The redraw starts from the stored label, so a difference would mean
  // that placing it had drawn it elsewhere.
  ZolDfsVisuEventsToolbox::DispatchModify(all[1]);
  EXPECT_EQ(drawn, GetDrawnTexts());
}

TEST_F(LabelCreationTest, EscapeKeepsALabelThatIsMade)
{
  // What Escape keeps after each step. Nothing is kept until the leader has its end; from then on
  // the label stays where it was last, even if it only followed the cursor to (40, 50).
  const struct {
    std::function<void()> act;
    const char* kept;
  } steps[] = {{[] {}, ""},
               {[this] { GoTo(parts); }, ""},
               {[this] { PickBolt(); }, ""},
               {[] {
                  Click({30, 40});
                },
                "M8(30, 40)>(30, 40)"},
               {[] { ZolViewerDriver::MoveTo(ZolMathPoint2D(40, 50)); }, "M8(40, 50)>(30, 40)"},
               {[] {
                  Click({60, 70});
                },
                "M8(60, 70)>(30, 40)"}};
  for (std::size_t last = 0; last < std::size(steps); ++last) {
    SCOPED_TRACE(last);
    Start(Cmd::LeaderFirst);
    for (std::size_t i = 0; i <= last; ++i) steps[i].act();
    ZolEngine::Escape();
    EXPECT_EQ(steps[last].kept, Read());
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_FALSE(GetQuestion());
    EXPECT_FALSE(IsMultiSheetModeOn());
    while (ZolEngine::Undo()) {
    }
    EXPECT_EQ("", Read());
    drawing->SetCurrentSheet(labels);
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
  }
}

TEST_F(LabelCreationTest, ARepeatedCommandAsksAnew)
{
  const ZolIView_var nut = ZolDrawingDriver::AddDetail(parts, "Nut");
  // Its text lies 50 to the left of the bolt's, so that (-49, -1) hits the nut and (1, -1) the
  // bolt.
  ZolIAnnBaseFactory_var(nut)->CreateText(-50, 0, "M10");
  Start(Cmd::Click);
  // The command now starts over after each label instead of ending, so the second round needs no
  // new start.
  dynamic_cast<ZolStateCommand*>(ZolEngine::GetActiveCommand())->SetRepeatMode(1);
  const auto place = [&](const ZolMathPoint2D& part, const ZolMathPoint2D& at, int answer) {
    EXPECT_TRUE(IsMultiSheetModeOn());
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
    EXPECT_TRUE(GoTo(parts));
    Click(part);
    Click(at);
    EXPECT_TRUE(Answer(answer));
  };
  // Yes in this round and No in the next: each label has its own question, and the first answer
  // must not hold for the second.
  place({-49, -1}, {0, 0}, ZolVidFraDialog::Yes);
  EXPECT_TRUE(nut->IsNull());
  ZolEngine::Undo();  // the new label would be the content of the next one
  place({1, -1}, {30, 0}, ZolVidFraDialog::No);
  EXPECT_TRUE(HasBolt());
  ZolEngine::Escape();
}

TEST_F(LabelCreationTest, WhileItIsDraggedThePromptSpeaksOfDropping)
{
  Start(Cmd::Drop);
  ZolViewerDriver::MoveTo(ZolMathPoint2D(0, 0));
  ZolViewerDriver::Press();
  // Taken with the button down but the mouse still at rest; only a movement makes it a drag and
  // changes the prompt.
  const ZolUnicodeString before = ZolEngine::GetPrompt();
  ZolViewerDriver::MoveTo(ZolMathPoint2D(20, 20));
  EXPECT_EQ("Drop the label where it belongs", ZolEngine::GetPrompt());
  ZolViewerDriver::Release();
  EXPECT_TRUE(ZolEngine::Undo());
  AddLabel({50, 50}, bolt);
  // A picked label is now the content and waits to be placed, with no button held, so the prompt
  // must be the same as before the drag.
  Click({51, 49});
  EXPECT_EQ(before, ZolEngine::GetPrompt()) << "nothing is dragged yet";
  ZolEngine::Escape();
}
