/*
 * Checks where tables made from a template land on the lines they describe, how wide they become,
 * and how long the TableBarView bar and the handles live. Tests place a table by a click or from a
 * selection, press ConstrainedOnReference to stretch it to its line, and compare the result of
 * DescribeLast or the overlay of a waiting cell. Undo, a change of sheet and a click elsewhere
 * must take the bar away.
 */
#include <cstdio>

#include "TemplatesTest.h"
#include "ZolAnnotationCorners.h"
#include "ZolBarView.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolTableCells.h"
#include "ZolViewerDriver.h"

class TableInstancesTest : public TemplatesTest {
protected:
  // The template is itself a table in the view, so the count is one higher than the number of
  // tables placed.
  std::vector<ZolIDrwTable_var> GetTables() const
  {
    ZolListValZolBaseUnknown_var all;
    ZolIAnnAnnotationSet_var(view)->GetAnnotations(all);
    std::vector<ZolIDrwTable_var> tables;
    // The loop variable converts each annotation, and what is no table becomes null and is
    // dropped.
    for (const ZolIDrwTable_var table : all)
      if (table) tables.push_back(table);
    return tables;
  }
  /** Left, bottom, right and top, the anchor and the filled cells of the newest table. */
  std::string DescribeLast() const
  {
    // Takes the last annotation as the newest, and needs at least one table in the view.
    const ZolIDrwTable_var table = GetTables().back();
    const ZolAnnotationCorners frame(table);
    ZolDrwAnchorPoint anchor{};
    table->GetAnchorPoint(&anchor);
    // %g drops trailing zeros, so a place reads "30,-20-100,0" and stays well within the buffer.
    char place[80];
    std::snprintf(place, sizeof place, "%g,%g-%g,%g @%d", frame.bottomLeft.GetX(), frame.bottomLeft.GetY(),
                  frame.topRight.GetX(), frame.topRight.GetY(), anchor);
    std::string text = place;
    // Empty cells leave no trace, so "4kg 4kg" stands for two filled cells however many the table
    // has.
    for (const ZolCellBlock& cell : ZolGetCells(table))
      if (cell.text->GetString().GetLengthInChar()) text += " " + cell.text->GetString().ToUtf8();
    return text;
  }
};

TEST_F(TableInstancesTest, ATableHangsFromTheEndOfItsLine)
{
  const ZolIDrwTable_var parts = AddTableTemplate({0, -100});
  AddPart({0, 0}, "4kg", 100);
  AddPart({0, 60}, "5kg", 140);
  Instantiate(parts);
  ZolViewerDriver::Click(ZolMathPoint2D(80, 0));
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  // The click at x = 80 is nearer to the line's end at 100, and the table's right edge sits there:
  // it is 70 wide, from 30 to 100, and hangs from y = 0 down to -20.
  EXPECT_EQ("30,-20-100,0 @7 4kg 4kg", DescribeLast());
  EXPECT_TRUE(ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("TableBarView"), "ConstrainedOnReference"));
  // Stretching moves the left edge from 30 to 0, so the width grows from 70 to the 100 of the
  // line, while height and anchor stay.
  EXPECT_EQ("0,-20-100,0 @7 4kg 4kg", DescribeLast());
  // The stretch has no title of its own in the undo list.
  EXPECT_EQ("[Place Table][Instantiate Table]", GetUndoTitles());

  ZolViewerDriver::Click(ZolMathPoint2D(20, 60));
  EXPECT_EQ(3u, GetTables().size());
  // The second table is as long as its line, 140, without another press, so the setting carries
  // over. The click at x = 20 is near the start, hence the other anchor.
  EXPECT_EQ("0,40-140,60 @1 5kg 5kg", DescribeLast());
  EXPECT_EQ(1u, ZolBarView::GetLivingBars().size());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(2u, GetTables().size());
  EXPECT_EQ("0,-20-100,0 @7 4kg 4kg", DescribeLast());
  // Undo removes the second table with its bar and handles, and the first table does not get them
  // back.
  EXPECT_TRUE(ZolBarView::GetLivingBars().empty() && GetHandlePlaces().empty());
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  ZolEngine::Escape();
  EXPECT_TRUE(ZolBarView::GetLivingBars().empty());
  EXPECT_TRUE(GetHandlePlaces().empty());
}

TEST_F(TableInstancesTest, TheBarGoesWhenTheUserLooksAtAnotherSheet)
{
  const ZolISheet_var next = ZolDrawingDriver::AddSheet(drawing, "Next");
  const std::function<void()> ways[] = {[&] {
                                          ZolEngine::PickInTree(MakePath({drawing, next}), 2);
                                        },
                                        [&] {
                                          // The turn has a name so that it lasts to the end of the
                                          // lambda, beyond the change of sheet.
                                          const ZolEngine::Turn turn;
                                          drawing->SetCurrentSheet(next);  // by its tab
                                        }};
  double x = 92;  // each beside the table of the former
  for (const auto& leave : ways) {
    drawing->SetCurrentSheet(sheet);
    Instantiate(AddTableTemplate({0, -100}));
    ZolViewerDriver::Click(ZolMathPoint2D(x, 20));
    // The first pass clicks at 92, the second at 12.
    x -= 80;
    ASSERT_EQ(1u, ZolBarView::GetLivingBars().size());
    leave();
    EXPECT_TRUE(next->IsActiveSheet());
    EXPECT_TRUE(ZolBarView::GetLivingBars().empty());
    EXPECT_TRUE(GetHandlePlaces().empty());
    ZolEngine::Escape();
  }
}

TEST_F(TableInstancesTest, TablesOnAllSelectedLinesArePlacedTogether)
{
  const ZolBaseUnknown_var parts = AddTableTemplate({0, -100});
  Select({AddPart({0, 0}, "4kg", 100), AddPart({0, 60}, "5kg", 140), parts});
  int ofTables = 1;
  ZolEngine::Start("ZolHostTemplateInstantiationCmd", &ofTables);
  EXPECT_EQ("", GetState()) << "nothing is left to ask";
  // The template and one table for each of the two selected parts.
  ASSERT_EQ(3u, GetTables().size());
  EXPECT_TRUE(ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("TableBarView"), "ConstrainedOnReference"));
  // No click chose an end here, and the table starts at 0 with anchor 1.
  EXPECT_EQ("0,-20-100,0 @1 4kg 4kg", DescribeLast());
  ZolViewerDriver::Click(ZolMathPoint2D(-60, -60));
  EXPECT_TRUE(ZolBarView::GetLivingBars().empty());
}

TEST_F(TableInstancesTest, ATableThatWaitsForItsElementIsStillPlaced)
{
  AddLine(view, {0, 0}, {100, 0});
  // Points 0 and 2 are opposite corners, so they give the extent of the first marked cell. The
  // result is empty when no cell is marked.
  const auto getOverlay = [] {
    for (const ZolDrawRecord& record : ZolViewerDriver::Records())
      if (record.rgba == 0xff7f7f96)
        return testing::PrintToString(record.GetPoints()[0]) + testing::PrintToString(record.GetPoints()[2]);
    // Both returns of the lambda must have the same type, so a bare "" would not compile.
    return std::string();
  };
  // A table from this template is 70 wide, which makes four columns of 17.5. Stretched to the line
  // of 100, each column is 25 wide.
  const std::string asMade = "(0, -10)(17.5, 0)", asLongAsTheLine = "(0, -10)(25, 0)";
  const auto constrain = [] {
    return ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("TableBarView"), "ConstrainedOnReference");
  };
  Instantiate(AddTableTemplate({0, -100}));
  ZolViewerDriver::Click(ZolMathPoint2D(20, 0));
  EXPECT_EQ("FinalState", GetState()) << "nothing is known of the line";
  EXPECT_EQ(asMade, getOverlay());
  EXPECT_TRUE(constrain());
  EXPECT_EQ(asLongAsTheLine, getOverlay());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(asMade, getOverlay());
  EXPECT_TRUE(constrain()) << "the bar went back too";
  EXPECT_EQ(asLongAsTheLine, getOverlay());
  // The first undo takes back the stretch, the second the placing. The single redo then brings the
  // table back in its original width.
  EXPECT_TRUE(ZolEngine::Undo() && ZolEngine::Undo());
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  EXPECT_EQ("", getOverlay());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(asMade, getOverlay());
  ZolEngine::Escape();
  EXPECT_TRUE(ZolBarView::GetLivingBars().empty());
  EXPECT_EQ(1, ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize()) << "the table, as without the undo";
}
