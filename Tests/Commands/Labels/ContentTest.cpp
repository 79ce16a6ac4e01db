/*
 * Checks the command that gives existing labels another content, picked as a component on a detail
 * sheet, as another label, or in another document. The labels come from the selection, a click or
 * a double-click; the command then waits for the content, fills the labels and, where the
 * component is no longer needed, asks whether to delete it. Tests follow this by the name of the
 * command's state, by the text that Read makes of the sheet, and by whether the question is there.
 * A command that is left in the middle must be ended by Escape before the next one starts.
 */
#include "LabelsTest.h"
#include "TestWindows.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDftMultiSheetMode.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolVidDriver.h"
#include "ZolViewerDriver.h"

/** Labels get another content. */
class LabelContentTest : public LabelsTest {
protected:
  // With labels already selected the command begins at ContentSelectionState, otherwise at
  // LabelSelectionState.
  static void Start() { ZolEngine::Start("ZolQelReplaceLabelContentCmd"); }
  void Select(std::initializer_list<ZolBaseUnknown_var> chosen) const
  {
    for (const ZolBaseUnknown_var& label : chosen) {
      // The path runs from the drawing down to the label, and it is added to the selection, so
      // several labels can be chosen one after the other.
      ZolPathElement path = MakePath({drawing, labels, labelView, label});
      ZolQeuEditorToolbox::PutElemInEditorSO(ZolFrmEditor::GetCurrentEditor(), &path,
                                             ZolQeuEditorToolbox::SelectedSet, ZolQeuEditorToolbox::Add);
    }
  }
};

TEST_F(LabelContentTest, AllSelectedLabelsGetTheComponentWhichCanThenBeDeleted)
{
  // A braced list is evaluated from left to right, so the label "A" is made first and Read lists
  // it first. The third label is not selected and has to stay empty.
  Select({AddLabel({0, 0}, nullptr, "A"), AddLabel({50, 0}, nullptr)});
  AddLabel({100, 0}, nullptr);
  AddLine(labelView, {0, 60}, {10, 60});
  // Button 0 stands for the Escape key, which counts as a No.
  const struct {
    int button;
    bool keeps;
  } cases[] = {{ZolVidFraDialog::No, true}, {ZolVidFraDialog::Yes, false}, {0, true}};
  for (const auto& [button, keeps] : cases) {
    SCOPED_TRACE(button);
    Start();
    EXPECT_EQ("ContentSelectionState", GetState());
    ZolViewerDriver::MoveTo(ZolMathPoint2D(5, 60));
    EXPECT_EQ(0, ZolFrmEditor::GetCurrentEditor()->GetPSO()->GetSize()) << "a line is no content";
    EXPECT_TRUE(GoTo(parts));
    PickBolt();
    EXPECT_TRUE(labels->IsActiveSheet());
    // The labels are filled before the question is answered; the answer decides only about the
    // component.
    EXPECT_EQ("A:M8(0, 0) M8(50, 0) (100, 0)", Read());
    EXPECT_TRUE(button ? Answer(button) : ZolVidDriver::Key(GetQuestion(), ZolVidKeyEscape));
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_FALSE(GetQuestion());
    EXPECT_EQ(keeps, HasBolt());
    EXPECT_EQ("A:M8(0, 0) M8(50, 0) (100, 0)", Read()) << "copies";
    // One undo takes back both the filling and the deletion, so the next round finds the bolt and
    // empty labels again.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_TRUE(HasBolt());
    EXPECT_EQ("A:(0, 0) (50, 0) (100, 0)", Read());
  }
}

TEST_F(LabelContentTest, AComponentThatADittoShowsIsNotOfferedForDeletion)
{
  AddLabel({0, 0}, nullptr);
  // The identity: no turn, no scaling and no shift.
  constexpr double AsItIs[] = {1, 0, 0, 1, 0, 0};
  ASSERT_TRUE(ZolDrawingDriver::AddDitto(view, bolt, AsItIs));
  // Both commands that can fill a label have to notice the ditto: the one that replaces a content
  // and the one that creates a label.
  const std::function<void()> ways[] = {[&] {
                                          Start();
                                          ZolViewerDriver::Click(ZolMathPoint2D(5, -2));
                                          GoTo(parts);
                                          PickBolt();
                                        },
                                        [&] {
                                          ZolEngine::Start("ZolQelLabelCreationCmd");
                                          GoTo(parts);
                                          PickBolt();
                                          ZolViewerDriver::Click(ZolMathPoint2D(50, 50));
                                        }};
  for (const auto& fill : ways) {
    // Both ways click on the sheet of labels first or last, so it has to be current when they
    // start.
    drawing->SetCurrentSheet(labels);
    fill();
    EXPECT_FALSE(GetQuestion());
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_TRUE(HasBolt());
  }
}

TEST_F(LabelContentTest, ALabelKeepsItsAnchorWhenAComponentInItGrows)
{
  const ZolIView_var nut = ZolDrawingDriver::AddDetail(parts, "Nut");
  constexpr double AsItIs[] = {1, 0, 0, 1, 0, 0};
  ASSERT_TRUE(ZolDrawingDriver::AddDitto(bolt, nut, AsItIs));
  const ZolBaseUnknown_var label = AddLabel({0, 0}, bolt);
  // Where "M8" is drawn, not where it is stored: the label shifts its content so that the
  // content's corner meets the anchor.
  const auto findText = [] {
    ZolMathPoint2D place;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.text == "M8") place = record.position;
    return place;
  };
  const ZolMathPoint2D before = findText();
  {
    const ZolEngine::Turn turn;
    // The nut is placed as it is in the bolt, so this line reaches 50 to the left of "M8" and 70
    // above it. The content's box grows, and the text has to move within the label.
    AddLine(nut, {-50, -50}, {50, 70});
  }
  const ZolMathPoint2D after = findText();
  EXPECT_GT(after.DistanceTo(before), 1);
  const ZolEngine::Turn turn;
  // A forced redraw must not move the text again; if it did, the growth of the nut alone would
  // have left the label drawn at an outdated place.
  ZolDfsVisuEventsToolbox::DispatchModify(label);
  EXPECT_LT(after.DistanceTo(findText()), 1e-6);
}

TEST_F(LabelContentTest, ALabelAsContentLendsNoLegendAndIsNotAskedFor)
{
  AddLabel({0, 0}, bolt, "Screw");
  AddLabel({50, 0}, nullptr, "Nut");
  Start();
  EXPECT_EQ("LabelSelectionState", GetState());
  ZolViewerDriver::Click(ZolMathPoint2D(55, -2));
  // This hits the "M8" of the first label. The second takes the content but keeps its own legend,
  // and as a label was picked there is no component to ask about.
  ZolViewerDriver::Click(ZolMathPoint2D(1, -1));
  EXPECT_EQ("Screw:M8(0, 0) Nut:M8(50, 0)", Read());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

TEST_F(LabelContentTest, AComponentThatNoLabelTakesIsNotOfferedForDeletion)
{
  ZolBaseUnknown_var inside;
  // An empty label inside the bolt itself. Filling it with the bolt would make the component
  // contain itself, so the pick is refused and the command goes on waiting.
  ZolIAnnBaseFactory_var(bolt)->Create2DSymbol(nullptr, {50, 0}, inside);
  drawing->SetCurrentSheet(parts);
  Start();
  ZolViewerDriver::Click(ZolMathPoint2D(55, -2));
  PickBolt();
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE")) << "it would hold itself";
  EXPECT_FALSE(GetQuestion());
  EXPECT_EQ("ContentSelectionState", GetState());
  ZolEngine::Escape();
}

/** Another document is open, with a nut on its second sheet. */
class LabelLibraryTest : public LabelContentTest {
protected:
  LabelLibraryTest()
  {
    ZolIAnnBaseFactory_var(ZolDrawingDriver::AddDetail(nuts, "Nut"))->CreateText(0, 0, "M10");
    // With the front sheet current, PickNut has to change the sheet through the tree first.
    library->SetCurrentSheet(front);
    ShowWindow(own);
  }
  void PickNut() const
  {
    // GoTo builds its path from the fixture's own drawing, so a sheet of the library needs a path
    // of its own.
    EXPECT_TRUE(ZolEngine::PickInTree(MakePath({library, nuts}), 2));
    EXPECT_TRUE(nuts->IsActiveSheet());
    ZolViewerDriver::Click(ZolMathPoint2D(1, -1));
  }
  bool IsTheirModeOn() const
  {
    bool isOn = false;
    ZolIDftMultiSheetMode_var(library)->GetMultiSheetMode(isOn);
    return isOn;
  }

  // The order of these members matters, as they are initialized from top to bottom: the window is
  // noted before and after the new drawing opens, and the front sheet before a second one is
  // added.
  ZolFrmWindow* const own = GetCurrentWindow();
  const ZolIDrawing_var library = ZolDrawingDriver::NewDrawing();
  ZolFrmWindow* const theirs = GetCurrentWindow();
  const ZolISheet_var front = library->GetCurrentSheet();
  const ZolISheet_var nuts = ZolDrawingDriver::AddSheet(library, "Nuts", 1);
};

TEST_F(LabelLibraryTest, TheContentIsPickedInAnotherDocument)
{
  Select({AddLabel({0, 0}, nullptr)});
  Start();
  const ZolUnicodeString prompt = ZolEngine::GetPrompt();
  EXPECT_FALSE(IsTheirModeOn());
  ShowWindow(theirs);
  EXPECT_EQ(prompt, ZolEngine::GetPrompt());
  // The mode that lets a user change sheets during the command is switched on in a document only
  // when its window is shown, and off again after the pick.
  EXPECT_TRUE(IsTheirModeOn());
  PickNut();
  EXPECT_FALSE(IsTheirModeOn());
  EXPECT_EQ("M10(0, 0)", Read());
  EXPECT_TRUE(Answer(ZolVidFraDialog::No));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

TEST_F(LabelLibraryTest, ANewLabelIsPlacedInItsOwnWindowOnly)
{
  ZolEngine::Start("ZolQelLabelCreationCmd");
  ShowWindow(theirs);
  PickNut();
  // The same point in the library's window must not place the label, although the content is
  // already chosen.
  ZolViewerDriver::Click(ZolMathPoint2D(50, 50));
  EXPECT_EQ("", Read());
  ShowWindow(own);
  ZolViewerDriver::Click(ZolMathPoint2D(50, 50));
  EXPECT_EQ("M10(50, 50)", Read());
  EXPECT_TRUE(Answer(ZolVidFraDialog::No));
}

TEST_F(LabelContentTest, ADoubleClickOnAnEmptyLabelAsksForItsContent)
{
  AddLabel({0, 0}, nullptr);
  ZolViewerDriver::DoubleClick(ZolMathPoint2D(5, -2));
  EXPECT_EQ("ContentSelectionState", GetState());
  EXPECT_TRUE(GoTo(parts));
  PickBolt();
  EXPECT_EQ("M8(0, 0)", Read());
  EXPECT_TRUE(Answer(ZolVidFraDialog::No));
}

TEST_F(LabelContentTest, EscapeEndsItAnywhereAndKeepsWhatWasDone)
{
  AddLabel({0, 0}, nullptr);
  const std::function<void()> steps[] = {[] { ZolViewerDriver::Click(ZolMathPoint2D(5, -2)); },
                                         [this] { GoTo(parts); }, [this] { PickBolt(); }};
  // Runs with no step up to all three, hence the "<=". Only the last round fills the label, so the
  // earlier ones still find it empty. There Escape also dismisses the question and keeps the
  // content.
  for (std::size_t done = 0; done <= std::size(steps); ++done) {
    SCOPED_TRACE(done);
    Start();
    for (std::size_t i = 0; i < done; ++i) steps[i]();
    ZolEngine::Escape();
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    EXPECT_FALSE(GetQuestion());
    EXPECT_FALSE(IsMultiSheetModeOn());
    EXPECT_EQ(done == 3 ? "M8(0, 0)" : "(0, 0)", Read());
    drawing->SetCurrentSheet(labels);
    // A label left in the selection would let the next round skip the state in which the first
    // step clicks it.
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
  }
}
