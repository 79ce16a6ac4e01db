/*
 * Exercises a table by its texts, its selection, its size and the annotations that hang on it.
 * Each test begins with 3 rows and 3 columns that hold the letters A to I, each column 20 wide.
 * Edits go through the table, through its editor, which works on the selected block, or through
 * its model, which takes several lines or blocks at once. Describe and DescribeSelection turn the
 * state into short strings, so that a whole table can be compared in one line.
 */
#include "AnnotationTest.h"
#include "ZolAfrUndoServices.h"
#include "ZolAnnotationDriver.h"
#include "ZolEngine.h"
#include "ZolExtIVisu.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwAnnotationComponent.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolIDrwTextProperties.h"
#include "ZolISpecObject.h"
#include "ZolTableObject.h"

namespace {

class SelectionObserver : public ZolIDrwSelectionObserver {
public:
  HRESULT OnSelectionChange() override { return ++count, S_OK; }
  int count = 0;
};

}  // namespace

/** A table whose cells are written "A|B/C|D", rows from the top. */
class Table : public AnnotationTest {
protected:
  // The members below are initialised before this body runs, so Fill finds the table made.
  Table() { Fill("ABCDEFGHI"); }
  ZolIDrwTable_var Create()
  {
    ZolIDrwTable_var created;
    factory->CreateTable({0, 0}, 3, 3, 10, 20, created);
    return created;
  }
  // One character goes into each cell, row by row. The end of the string is not looked for, so it
  // must hold at least nine.
  void Fill(const char* texts)
  {
    for (int row = 1; row <= 3; ++row)
      for (int column = 1; column <= 3; ++column)
        GetText(row, column)->SetString(ZolUnicodeChar(static_cast<char32_t>(*texts++)));
  }
  // In a merged block each cell gives the text that the block shows, so Describe repeats it.
  ZolIDrwText_var GetText(int row, int column)
  {
    ZolBaseUnknown_var cell;
    EXPECT_EQ(S_OK, table->GetCellObject(row, column, cell));
    return cell;
  }
  // An empty cell adds nothing but its separator: a blank row of three reads "||".
  std::string Describe()
  {
    std::string cells;
    int rows = 0, columns = 0;
    table->GetNumberOfRows(rows);
    table->GetNumberOfColumns(columns);
    for (int row = 1; row <= rows; ++row)
      for (int column = 1; column <= columns; ++column)
        cells += GetText(row, column)->GetString().ToUtf8() + (column < columns ? "|"
                                                               : row < rows     ? "/"
                                                                                : "");
    return cells;
  }
  // The digits are first row, first column, last row and last column, so "1232" is column 2 from
  // row 1 to row 3, and "0000" means that nothing is selected. This can be read as long as each
  // number has one digit.
  std::string DescribeSelection()
  {
    int cells[4] = {};
    editor->GetSelection(cells[0], cells[1], cells[2], cells[3]);
    std::string text;
    for (const int number : cells) text += std::to_string(number);
    return text;
  }

  const ZolIDrwTable_var table = Create();
  const ZolIDftTableEditor_var editor = table;
};

TEST_F(Table, IsEditedByItsSelectedBlock)
{
  typedef ZolIDftTableEditor Editor;
  // Null cells mark an edit that must be refused. Whole lines are edited even if the block covers
  // a part of them: "1121" deletes rows 1 and 2 with all columns. Insertion puts as many lines as
  // are selected before the block. Reorder mirrors the columns with 1 and the rows with 2, and
  // exchanges rows and columns with 3.
  const struct {
    const char* selection;
    std::function<HRESULT(Editor&)> edit;
    const char *cells, *selectionAfter;
  } cases[] = {
      {"2122", &Editor::ClearContent, "A|B|C/||F/G|H|I", "2122"},
      {"1121", &Editor::DeleteRows, "G|H|I", "1111"},
      {"1213", &Editor::DeleteColumns, "A/D/G", "0000"},
      {"2233", &Editor::InsertRows, "A|B|C/||/||/D|E|F/G|H|I", "2233"},
      {"1111", &Editor::InsertColumns, "|A|B|C/|D|E|F/|G|H|I", "1111"},
      {"1122", &Editor::Merge, "A|A|C/A|A|F/G|H|I", "1122"},
      {"1113", [](Editor& e) { return e.MoveTo(3, 1); }, "D|E|F/G|H|I/A|B|C", "3133"},
      {"1131", [](Editor& e) { return e.MoveTo(1, 2); }, "B|A|C/E|D|F/H|G|I", "1232"},
      {"1111", [](Editor& e) { return e.Reorder(1); }, "C|B|A/F|E|D/I|H|G", "1111"},
      {"1111", [](Editor& e) { return e.Reorder(2); }, "G|H|I/D|E|F/A|B|C", "1111"},
      {"1111", [](Editor& e) { return e.Reorder(3); }, "A|D|G/B|E|H/C|F|I", "1111"},
      {"1133", &Editor::DeleteRows, nullptr, "1133"},  // refused: nothing would be left
      {"0000", &Editor::InsertRows, nullptr, "0000"},
  };
  for (const auto& test : cases) {
    SCOPED_TRACE(testing::Message() << test.selection << " " << (test.cells ? test.cells : "refused"));
    const std::string before = Describe();
    {
      // Selecting has a turn of its own, apart from the edit that is undone below.
      const ZolEngine::Turn turn(ZolEngine::EndsDrag);
      if (test.selection[0] == '0')
        editor->ClearSelection();
      else
        editor->SelectCells(test.selection[0] - '0', test.selection[1] - '0', test.selection[2] - '0',
                            test.selection[3] - '0');
    }
    HRESULT result;
    {
      const ZolEngine::Turn turn(ZolEngine::EndsDrag);
      result = test.edit(*editor);
    }
    EXPECT_EQ(!test.cells, FAILED(result));
    EXPECT_EQ(test.cells ? test.cells : before, Describe());
    EXPECT_EQ(test.selectionAfter, DescribeSelection());
    // A refused edit leaves no step, so there is nothing of its own to undo.
    if (!test.cells) continue;
    ASSERT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(before, Describe());
    ASSERT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(test.cells, Describe());
    // The last undo restores the letters A to I, with which the next case begins.
    ASSERT_TRUE(ZolEngine::Undo());
  }
}

TEST_F(Table, MergedBlocksKeepTheirHiddenTexts)
{
  GetText(1, 1)->SetString("");
  EXPECT_EQ(S_OK, table->MergeCells(1, 1, 2, 2));
  EXPECT_EQ("B|B|C/B|B|F/G|H|I", Describe());  // the first that is not empty
  // The wanted cells cut through the merged block, so the selection grows until it holds the block
  // whole. With such a block in it, it cannot be reordered.
  EXPECT_EQ(S_OK, editor->SelectCells(2, 2, 3, 3));
  EXPECT_EQ("1133", DescribeSelection());
  EXPECT_FALSE(editor->CanReorder());
  // The block can be named by a cell other than its first. All four texts return, the emptied one
  // included.
  EXPECT_EQ(S_OK, table->UnmergeCells(2, 2));
  EXPECT_EQ("|B|C/D|E|F/G|H|I", Describe());
}

TEST_F(Table, ManyLinesAndBlocksChangeAtOnce)
{
  const ZolIDrwTableModel_var model = table;
  // A block is given by its first row and column, then by its numbers of rows and columns: {3, 2,
  // 1, 2} joins H and I, {1, 1, 2, 1} joins A and D.
  EXPECT_EQ(S_OK, model->MergeBlocks({{3, 2, 1, 2}, {1, 1, 2, 1}}));
  EXPECT_EQ("A|B|C/A|E|F/G|H|H", Describe());
  // The list gives the old row for each new place, so 3 in front brings the last row to the top.
  // Columns work alike.
  EXPECT_EQ(S_OK, model->OrderRows({3, 1, 2}));
  EXPECT_EQ("G|H|H/A|B|C/A|E|F", Describe());
  EXPECT_EQ(S_OK, model->OrderColumns({2, 3, 1}));
  EXPECT_EQ("H|H|G/B|C|A/E|F|A", Describe());
  EXPECT_EQ(S_OK, model->UnmergeBlocks({{1, 2, 1, 1}, {3, 3, 1, 1}}));
  EXPECT_EQ("H|I|G/B|C|A/E|F|D", Describe());
  // The call fails for its first block but still merges the second, so a failure does not mean
  // that the table is unchanged.
  EXPECT_EQ(E_FAIL, model->MergeBlocks({{1, 1, 1, 1}, {2, 1, 1, 2}})) << "one cell alone is no block";
  EXPECT_EQ("H|I|G/B|B|A/E|F|D", Describe());
}

TEST_F(Table, RowsThatAreNotThereAreNotExchanged)
{
  const ZolIDrwTableModel_var model = table, otherModel = Create();
  typedef std::pair<ZolRawCollint, ZolRawCollint> Rows;
  // The first pair asks for a fourth row where there are three, the second names row 2 of the
  // other table twice. Not even the rows that would fit may be exchanged.
  for (const auto& [rows, others] : {Rows{{1, 4}, {1, 2}}, Rows{{1, 2}, {2, 2}}})
    EXPECT_EQ(E_INVALIDARG, model->ExchangeRows(rows, otherModel, others));
  EXPECT_EQ("A|B|C/D|E|F/G|H|I", Describe());
  EXPECT_EQ(2, ZolCheckLog::Count());
  ZolCheckLog::Clear();
}

TEST_F(Table, AnUndoDrawsItOnceForAllItsCells)
{
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    Fill("abcdefghi");
  }
  const unsigned int before = ZolExtIVisu::GetBuildCount();
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("A|B|C/D|E|F/G|H|I", Describe());
  // Nine texts come back with one undo; a build for each of them would go far beyond this bound.
  EXPECT_LE(ZolExtIVisu::GetBuildCount() - before, 2u);
}

TEST_F(Table, IsMeasuredAnewAfterAnUndoAlsoByWhoHasAskedJustBefore)
{
  // Asks for the corners at the notice before the undo, while the text is still wide. A table that
  // went on using that measure would answer 84 after the undo instead of 60.
  class Asking : public ZolEventSubscriber {
  public:
    explicit Asking(const ZolIDrwTable_var& table) : _table(table)
    {
      AddCallback(ZolAfrGetUIUndoRedoCallbackManager(), "ZolBeforeUndoNotif", &Asking::Ask);
    }
    void Ask(const char*, void*, ZolNotification*, void*, int) { GetWidth(); }
    double GetWidth() const
    {
      ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;
      _table->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
      return bottomRight.GetX() - bottomLeft.GetX();
    }

  private:
    const ZolIDrwTable_var _table;
  } asking(table);
  {
    const ZolEngine::Turn turn(ZolEngine::EndsDrag);
    GetText(2, 2)->SetString("twenty characters ..");
  }
  // Twenty characters of 2.1 and margins of 2 in all need 44, so the middle column grows by 24.
  EXPECT_DOUBLE_EQ(84, asking.GetWidth());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_DOUBLE_EQ(60, asking.GetWidth());
}

TEST_F(Table, NewLinesAndCopiesKeepTheLooksOfTheirNeighbours)
{
  for (int column = 1; column <= 3; ++column) ZolIDrwTextProperties_var(GetText(1, column))->SetBold(1);
  const auto copy = ZolTake(ZolSysDynamicCast<ZolFeatureObject>(table)->Clone());
  view->AddChild(copy);
  for (const ZolIDrwTable_var& changed : {table, ZolIDrwTable_var(copy)}) {
    // With 0 a new line goes to the end. The column comes first, so the fourth row already gets
    // four cells.
    changed->AddColumn(0);
    changed->AddRow(0);
    for (int row = 1; row <= 4; ++row) {
      ZolBaseUnknown_var cell;
      changed->GetCellObject(row, 4, cell);
      // 2 is neither answer, so a call that writes nothing is noticed. The new column must be bold
      // in row 1 and plain below, like the cells to its left.
      unsigned char isBold = 2;
      ZolIDrwTextProperties_var(cell)->GetBold(isBold);
      EXPECT_EQ(row == 1, isBold) << row;
    }
  }
}

TEST_F(Table, CarriesWhatHangsOnItWhenATextGrows)
{
  const ZolIDrwText_var note = AddText("Note", 60, 0);  // at the top right corner
  note->CreateAssociativePosition(table, 0, 1, ZolAssOnAnnotation, ZolAssOnElement);
  GetText(2, 2)->SetString("twenty characters ..");  // 24 mm more
  ZolISpecObject_var(GetText(2, 2))->Update();
  double x = 0, y = 0;
  note->GetPosition(x, y);
  EXPECT_LT(ZolMathPoint2D(x, y).DistanceTo({84, 0}), 1e-9);
}

TEST_F(Table, TellsItsObserversOfTheSelection)
{
  SelectionObserver observer;
  editor->AddSelectionObserver(&observer);
  editor->SelectCells(2, 2, 3, 3);
  editor->SelectCells(2, 2, 3, 3);  // no change
  EXPECT_EQ(1, observer.count);
  // The row is the last one selected, so the selection shrinks, and the observers must hear of it
  // although nobody has called the editor.
  table->RemoveRow(3);
  EXPECT_EQ(2, observer.count);
  EXPECT_EQ("2223", DescribeSelection());
  // The observer is a local of this test and dies before the table, so it is taken off first.
  editor->RemoveSelectionObserver(&observer);
  editor->ClearSelection();
  EXPECT_EQ(2, observer.count);
}

TEST_F(Table, GrowsWithItsTextsAndKeepsItsLimits)
{
  const auto getWidth = [&] {
    ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;
    table->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
    return bottomRight.GetX() - bottomLeft.GetX();
  };
  EXPECT_DOUBLE_EQ(60, getWidth());
  GetText(2, 2)->SetString("twenty characters ..");  // 42 mm and the margins
  EXPECT_DOUBLE_EQ(84, getWidth());
  // A shorter text lets the column return to its given width of 20, but no further. AdjustColumns
  // goes down to what the texts need, 2.1 and the margins.
  GetText(2, 2)->SetString("E");
  EXPECT_DOUBLE_EQ(60, getWidth());
  editor->SelectAll();
  editor->AdjustColumns();
  EXPECT_DOUBLE_EQ(3 * (2.1 + 2), getWidth());

  // A fourth row makes exactly 12 cells, which is still allowed. A fifth would make 15, a fourth
  // column 16.
  ZolAnnotationDriver::SetCellsMaxNumber(12);
  EXPECT_EQ(S_OK, table->AddRow(0));
  EXPECT_TRUE(FAILED(table->AddRow(0)));
  EXPECT_TRUE(FAILED(table->SetNumberOfColumns(4)));
  EXPECT_EQ("A|B|C/D|E|F/G|H|I/||", Describe());
}

TEST_F(Table, LeadersThatEndOnTheTextOfACellFollowTheTable)
{
  const ZolIDrwText_var cell = GetText(2, 2), note = AddText("Note", 100, 0);
  ZolBaseUnknown_var made;
  ZolIDftElementWithLeader_var(note)->AddLeader(0, cell->GetPosition(), made, -1);
  const ZolIDrwLeader_var leader = made;
  EXPECT_EQ(S_OK, leader->CreateAssociativePosition(cell, nullptr, ZolAssOnElement));
  const ZolMathPoint2D end = leader->GetPoint(1);
  ZolIDrwAnnotation_var(table)->Translate(5, 7);
  EXPECT_LT(leader->GetPoint(1).DistanceTo(end + ZolMathVector2D(5, 7)), 1e-9);
  // Column 1 grows from 20 to 40 and pushes the cell 20 to the right, which adds to the 5 of the
  // move.
  table->SetColumnWidth(40, 1);
  EXPECT_LT(leader->GetPoint(1).DistanceTo(end + ZolMathVector2D(25, 7)), 1e-9);
}

TEST_F(Table, TheTextOfACellIsPlacedByItsTableAlone)
{
  const ZolIDrwText_var cell = GetText(1, 1);
  const ZolMathPoint2D place = cell->GetPosition();
  const ZolBaseUnknown_var line = AddLine(0, 50, 50, 60);
  EXPECT_TRUE(FAILED(cell->CreateAssociativePosition(line, 0, 1, ZolAssStandard, ZolAssOnElement)));
  EXPECT_TRUE(FAILED(cell->CreateAssociativeOrientation(line, ZolAssOnElement)));
  // Had one of the refused links been kept after all, this update would move the text towards the
  // line.
  ZolISpecObject_var(cell)->Update();
  EXPECT_EQ(place, cell->GetPosition());
}

TEST_F(Table, ATextStaysUprightInCellsThatAreNarrowerThanTheirMargins)
{
  table->MergeCells(1, 1, 3, 2);
  // Both columns together are 0.8 wide, less than the 2 that the margins take. The width left for
  // the text would be negative, and its right corners would come to lie left of the left ones.
  table->SetColumnWidth(0.4, 1, 2);
  ZolMathPoint2D bottomLeft, bottomRight, topLeft, topRight;
  ZolIDrwAnnotationComponent_var(GetText(1, 1))->GetCorners(bottomLeft, bottomRight, topLeft, topRight);
  EXPECT_GT(bottomRight.GetX(), bottomLeft.GetX());
  EXPECT_GT(topLeft.GetY(), bottomLeft.GetY());
}
