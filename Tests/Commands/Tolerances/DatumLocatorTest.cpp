/*
 * Runs the datum locator command on selected tolerances and checks how its dialog leads from one
 * datum to the next. A tolerance is made with datum letters in its texts and selected, and then
 * the command starts, since it works on the selection it finds. Choosing a line of the list should
 * select that datum alone and centre the viewer on it, and the reset button does the same for the
 * tolerance. The helpers read the selection and the viewpoint of the current editor and viewer, so
 * their results depend on which drawing is in front.
 */
#include "TolerancesTest.h"
#include "ZolAnnotationCorners.h"
#include "ZolDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgSelectorList.h"
#include "ZolDlgWindow.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftGDT.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolToleranceTexts.h"
#include "ZolViewer.h"
#include "ZolViewpoint.h"

namespace {

class DatumLocatorTest : public TolerancesTest {
protected:
  static std::vector<ZolBaseUnknown_var> GetSelected()
  {
    std::vector<ZolBaseUnknown_var> selected;
    for (const auto& path : ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths())
      selected.push_back(path->GetLeafElement());
    return selected;
  }
  /** Alone selected, and in the middle of the viewer. */
  static void ExpectShown(const ZolBaseUnknown_var& annotation)
  {
    // The whole selection is compared with a list of one, so a further selected element fails too.
    EXPECT_EQ(std::vector{annotation}, GetSelected());
    const ZolMathPoint2D center = ZolAnnotationCorners(annotation).At(0.5, 0.5);
    EXPECT_POINT(center.GetX(), center.GetY(),
                 ZolViewer::GetCurrentViewer()->GetMain2DViewpoint()->GetOrigin());
  }
  // Searches the usable windows and gives null when none has the name, which is how the tests see
  // that the dialog is closed. It hides the function of this name in the base class.
  static ZolDialog* Find(const char* name)
  {
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (ZolDialog* const found = window->IsUsable() ? ZolDlgDriver::Find(window, name) : nullptr)
        return found;
    return nullptr;
  }
};

}  // namespace

TEST_F(DatumLocatorTest, TheDatumsOfATolerancesAreShownOneAfterTheOther)
{
  ZolIDrwLeader_var leader;
  ZolBaseUnknown_var tolerance;
  ZolIDftAnnotationFactory_var(view)->CreateGDT(-2, 0, 50, 0, 50, leader, tolerance);
  // Index 0 is the value and names no datum. The references follow from 1, and "A-B" stands for
  // two datums in one field, so the list has A, B and C.
  for (const auto& [index, text] : {std::pair(0, "0.1"), {1, "A-B"}, {2, "C"}})
    ZolWriteToleranceText(tolerance, 1, index, text, {});

  Select({tolerance});
  ZolEngine::Start("ZolDrwDatumLocatorCmd");
  auto* const list = static_cast<ZolDlgSelectorList*>(Find("pDlgSelectList"));
  ASSERT_TRUE(list);
  ASSERT_EQ(3, list->GetLineCount());
  for (int i = 0; i < 3; ++i) EXPECT_EQ(ZolUnicodeString(ZolUnicodeChar(U'A' + i)), list->GetLine(i));
  // One more than the three datums in the list; a choice then narrows the selection to a single
  // element.
  EXPECT_EQ(4u, GetSelected().size());
  EXPECT_TRUE(ZolDlgDriver::Choose(list, 1));
  ExpectShown(datums[1]);
  EXPECT_TRUE(ZolDlgDriver::Press(Find("pDlgBNReset")));
  ExpectShown(tolerance);
  EXPECT_TRUE(ZolDlgDriver::Choose(list, 2));
  EXPECT_TRUE(ZolDlgDriver::Press(Find("pDlgBNClose")));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(Find("pDlgSelectList"));
  // Closing with the button keeps the last chosen datum selected and in the middle.
  ExpectShown(datums[2]);

  Select({tolerance});
  ZolEngine::Start("ZolDrwDatumLocatorCmd");
  EXPECT_TRUE(ZolDlgDriver::CloseWindow(dynamic_cast<ZolDlgWindow*>(Find("ZolDrwNextDlg"))));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  // Closing the window itself brings back the selection from before the command, so the next start
  // needs no new Select.
  EXPECT_EQ(std::vector{tolerance}, GetSelected());

  ZolEngine::Start("ZolDrwDatumLocatorCmd");
  ZolDrawingDriver::NewDrawing();
  // Asks for the current viewer at each call, which is that of the new drawing from here on.
  const auto getCentre = [] { return ZolViewer::GetCurrentViewer()->GetMain2DViewpoint()->GetOrigin(); };
  const ZolMathPoint2D other = getCentre();
  EXPECT_TRUE(ZolDlgDriver::Choose(Find("pDlgSelectList"), 1));
  EXPECT_EQ(other, getCentre()) << "the window of another drawing";
  EXPECT_TRUE(ZolDlgDriver::Press(Find("pDlgBNClose")));
}

TEST_F(DatumLocatorTest, TheUserIsToldThatThereIsNone)
{
  Select({L});
  // The answer has to be queued first, because the message comes up while the command starts.
  ZolDlgDriver::QueueAnswer(1, "warning");
  ZolEngine::Start("ZolDrwDatumLocatorCmd");
  ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ("No datum was found for the selected tolerances.", ZolDlgDriver::Messages()[0].text);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(Find("pDlgSelectList"));
}

TEST_F(DatumLocatorTest, ADatumThatIsGoneIsNotShown)
{
  ZolIDrwLeader_var leader;
  ZolBaseUnknown_var tolerance;
  ZolIDftAnnotationFactory_var(view)->CreateGDT(-2, 0, 50, 0, 50, leader, tolerance);
  ZolWriteToleranceText(tolerance, 1, 1, "A-B", {});
  Select({tolerance});
  ZolEngine::Start("ZolDrwDatumLocatorCmd");
  ZolDialog* const list = Find("pDlgSelectList");
  ASSERT_TRUE(list);
  // The datum goes after the list was filled. Its line can still be chosen, but it selects
  // nothing, and the other lines keep their places.
  Delete(datums[0]);
  EXPECT_TRUE(ZolDlgDriver::Choose(list, 0));
  EXPECT_TRUE(GetSelected().empty());
  EXPECT_TRUE(ZolDlgDriver::Choose(list, 1));
  ExpectShown(datums[1]);
  Delete(tolerance);
  EXPECT_TRUE(ZolDlgDriver::Press(Find("pDlgBNReset")));
  EXPECT_TRUE(GetSelected().empty());
  EXPECT_TRUE(ZolDlgDriver::Press(Find("pDlgBNClose")));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}
