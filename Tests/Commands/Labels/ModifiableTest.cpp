/*
 * Checks which annotations inside a label can be modified in its instances, and how they are
 * marked on the screen. The fixture puts a label with two texts into edition and keeps its path,
 * from which selections, marks and outlines are built. One test sets and clears the flags by the
 * command; the other compares the drawn mark and outline with the corners of the texts, before and
 * after the label is turned.
 */
#include <gmock/gmock.h>

#include "LabelsTest.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIAnnPickableInSymbol.h"
#include "ZolISO.h"
#include "ZolQelAnnotLabelManipAgent.h"
#include "ZolQelModifiableInLabelAnnotProxy.h"
#include "ZolQelModifiableInLabelCmd.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolViewerDriver.h"

/** Two texts inside a label whose edition has begun. */
class ModifiableInLabelTest : public LabelsTest {
protected:
  ModifiableInLabelTest()
  {
    // With the bolt's own "M8" this makes two texts: number 1 is "M8" and number 2 is "DIN".
    ZolIAnnBaseFactory_var(bolt)->CreateText(0, -20, "DIN");
    label = AddLabel({10, 0}, bolt);
    ZolIAnn2DSymbol_var(label)->StartEdition();
    ZolIAnnAnnotationSet_var(label)->GetAnnotations(texts);
    labelPath = MakePath({drawing, labels, labelView, label});
  }
  // Ends what the constructor began, also when a test has failed halfway.
  ~ModifiableInLabelTest() override { ZolIAnn2DSymbol_var(label)->EndEdition(); }

  // Counted from 1. The path is copied before the text is added, so labelPath still ends at the
  // label; earlier selections stay.
  void Select(int text)
  {
    ZolPathElement path = labelPath;
    path.AddChildElement(texts[text]);
    ZolQeuEditorToolbox::PutElemInEditorSO(ZolFrmEditor::GetCurrentEditor(), &path,
                                           ZolQeuEditorToolbox::SelectedSet, ZolQeuEditorToolbox::Add);
  }
  static void Start(unsigned char modifiable)
  {
    const ZolEngine::Turn turn;
    // The pointer is not kept here: the command makes itself known to the engine, which has it as
    // the active one as long as it waits for a selection.
    new ZolQelModifiableInLabelCmd(modifiable);
  }
  std::string GetFlags()
  {
    std::string flags;
    for (const ZolBaseUnknown_var& text : texts) {
      // One digit for each text in order: "01" means that only the second can be modified.
      unsigned char flag = 0;
      ZolIAnnPickableInSymbol_var(text)->GetPickable(flag);
      flags += flag ? '1' : '0';
    }
    return flags;
  }
  /** The corners of a text on the sheet, all around. */
  std::vector<ZolMathPoint2D> GetCorners(int text) const
  {
    // A flat list of x and y in turn, so eight numbers make four corners; the count has to be
    // even.
    const std::vector<float> outline = ZolGetOutlineOnSheet(&labelPath, texts[text]);
    std::vector<ZolMathPoint2D> corners;
    for (std::size_t i = 0; i < outline.size(); i += 2) corners.emplace_back(outline[i], outline[i + 1]);
    return corners;
  }

  ZolBaseUnknown_var label;
  ZolListValZolBaseUnknown_var texts;
  ZolPathElement labelPath;
};

TEST_F(ModifiableInLabelTest, TheSelectedAnnotationsAreSetAndCleared)
{
  Select(2);
  Start(1);
  EXPECT_EQ("01", GetFlags());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  Select(1);
  Start(1);
  EXPECT_EQ("11", GetFlags());
  EXPECT_EQ("[Make Annotations Modifiable in Label][Make Annotations Modifiable in Label]", GetUndoTitles());
  // Both texts are still selected, so a single command clears both flags. The two undos then take
  // back this and the setting of the first text, which leaves "01".
  Start(0);
  EXPECT_EQ("00", GetFlags());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("01", GetFlags());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("11", GetFlags());

  Start(1);
  EXPECT_TRUE(ZolEngine::GetActiveCommand()) << "nothing is to change, so others can be selected";
  EXPECT_EQ("Select the annotations that can be modified in instances of the label", ZolEngine::GetPrompt());
  ZolEngine::Escape();
}

TEST_F(ModifiableInLabelTest, MarkAndOutlineLieOnTheAnnotationAlsoInATurnedLabel)
{
  ZolISO* const shown = ZolFrmEditor::GetCurrentEditor()->GetISO();
  const auto mark = ZolTake(new ZolQelModifiableInLabelAnnotProxy(&labelPath, texts[1]));
  shown->Show(mark);
  // Held by a plain pointer, so it has to be destroyed by request at the end, inside a turn.
  const auto agent = new ZolQelAnnotLabelManipAgent(&labelPath, texts[2]);
  const auto expectPlaces = [&] {
    const auto marks = ZolViewerDriver::RecordsOf(mark);
    const auto outlines = ZolViewerDriver::RecordsOfHandle("AnnotHandle");
    // The sizes are asserted first because the lines below read element 0.
    ASSERT_EQ(1u, marks.size());
    ASSERT_EQ(1u, outlines.size());
    EXPECT_EQ(0x4D739946u, marks[0].rgba);
    EXPECT_EQ(0x4D7399FFu, outlines[0].rgba);
    EXPECT_FALSE(marks[0].pickable);
    EXPECT_EQ(GetCorners(1), marks[0].GetPoints());
    EXPECT_EQ(GetCorners(2), outlines[0].GetPoints());
  };
  expectPlaces();
  const std::vector<ZolMathPoint2D> before = GetCorners(2);
  // The turn and the longer text both change the corners. Without that the second comparison would
  // prove nothing, which is why the corners are compared with the former ones too.
  ZolIDrwAnnotation_var(label)->SetAngle(30);
  ZolIDrwText_var(texts[2])->SetString("DIN 933");
  ZolDfsVisuEventsToolbox::DispatchModify(label);
  // The mark is notified by itself; the agent is not, so its outline has to follow from the
  // label's change.
  ZolDfsVisuEventsToolbox::DispatchModify(mark);
  EXPECT_NE(before, GetCorners(2));
  expectPlaces();
  shown->Hide(mark);
  const ZolEngine::Turn turn;
  agent->RequestDelayedDestruction();
}
