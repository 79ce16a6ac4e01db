/*
 * Checks the dialog that lists the links of a selected text and the command that cuts its
 * attribute links. Query selects the elements and starts the dialog, while GetLines and
 * GetHighlighted flatten its list and the highlighted set into strings. The test compares these as
 * it picks rows, closes the window, isolates the text and undoes that. Query empties the selection
 * first, so the list covers only the elements passed to it.
 */
#include "AttributeLinksTest.h"
#include "DrawingTest.h"
#include "ZolCommandHeader.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgMultiList.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIDrwParmLinks.h"
#include "ZolViewer.h"

class LinkQueryTest : public AttributeLinksTest {
protected:
  LinkQueryTest() { ZolIAlias_var(view)->SetAlias("Front"); }

  void Query(std::initializer_list<ZolBaseUnknown_var> elements)
  {
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
    Select(elements);
    ZolCommandHeader::StartCommand("DrwTextQryLink");
  }
  static ZolDlgDialog* GetQuery() { return FindDialog("ZolDrwTextQryLinkDlg"); }
  static ZolDlgMultiList* GetList()
  {
    return dynamic_cast<ZolDlgMultiList*>(ZolDlgDriver::Find(GetQuery(), "AttributeList"));
  }
  /** One after the other, as in "[Attribute link|12mm|Front\\Text.1|Length.1|Part1]". */
  static std::string GetLines()
  {
    std::string lines;
    // Column 0 opens a bracket, column 4 closes it and the columns after the first begin with a
    // bar, so an empty cell shows as "||". Without a list the result is empty.
    for (int line = 0; GetList() && line < GetList()->GetLineCount(); ++line)
      for (int column = 0; column < 5; ++column)
        lines +=
            (column ? "|" : "[") + GetList()->GetColumnItem(column, line).ToUtf8() + (column < 4 ? "" : "]");
    return lines;
  }
  static std::string GetHighlighted()
  {
    std::string names;
    ZolHSO* const highlighted = ZolFrmEditor::GetCurrentEditor()->GetHSO();
    for (int i = 0; i < highlighted->GetSize(); ++i) {
      ZolUnicodeString name;
      ZolIAlias_var(ZolSysDynamicCast<ZolPathElement>((*highlighted)[i])->GetLeafElement())->GetAlias(name);
      names += "[" + name.ToUtf8() + "]";
    }
    return names;
  }
  static ZolMathPoint2D GetCentre()
  {
    return ZolViewer::GetCurrentViewer()->GetMain2DViewpoint()->GetOrigin();
  }

  const ZolBaseUnknown_var line = DrawingTest::AddLine(view, {100, 0}, {150, 0});
};

TEST_F(LinkQueryTest, TheLinksOfATextAreShownAndIsolated)
{
  ZolDrawingDriver::SetGeneration(view, part, 0);
  const ZolIDrwText_var text = AddText({100, 10}, "L=");
  Link(text);
  text->CreateAssociativePosition(line, 0, 1, ZolAssStandard, ZolAssOnElement);
  // The parameter changes but the text is not updated, so the list shows 15mm while the text still
  // reads 12mm.
  length->SetStoredValue(15);

  Select({text});
  const std::string highlighted = GetHighlighted();
  Query({text});
  EXPECT_EQ("[Positional link||Front\\Text.1|Line.1|][Attribute link|15mm|Front\\Text.1|Length.1|Part1]",
            GetLines());
  const ZolMathPoint2D centre = GetCentre();
  EXPECT_TRUE(ZolDlgDriver::Choose(GetList(), 0));
  EXPECT_EQ("[Text.1][Line.1]", GetHighlighted());
  EXPECT_EQ(centre, GetCentre());
  // Until this box is pressed, choosing a row highlights both ends of the link but leaves the
  // viewpoint where it was.
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(GetQuery(), "CheckButtonReframeOn")));
  EXPECT_TRUE(ZolDlgDriver::Choose(GetList(), 1));
  EXPECT_EQ("[Text.1][ItemCurve.1]", GetHighlighted());
  EXPECT_NE(centre, GetCentre());

  EXPECT_TRUE(ZolDlgDriver::CloseWindow(GetQuery()));
  EXPECT_FALSE(GetQuery());
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(highlighted, GetHighlighted());
  EXPECT_EQ("", GetUndoTitles());

  // The text is still selected from the query, so nothing is selected anew. The string stays as it
  // was displayed, L=12mm, and neither 15 nor 20 reaches it. The positional link is kept.
  ZolCommandHeader::StartCommand("DrwTextIsolAttrLink");
  length->SetStoredValue(20);
  ZolISpecObject_var(text)->Update();
  EXPECT_EQ("[L=12mm]", GetStrings());
  Query({text});
  EXPECT_EQ("[Positional link||Front\\Text.1|Line.1|]", GetLines());
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetQuery()));
  // A single undo brings the attribute link back, since the query adds no step of its own.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_TRUE(ZolIDrwParmLinks_var(text)->HasParmLinks());
}
