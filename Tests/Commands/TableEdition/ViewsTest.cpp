// Cells of a table that show views.

#include <cstdio>

#include "TableEditionTest.h"
#include "ZolDrawingDriver.h"
#include "ZolIDftSubTable.h"
#include "ZolViewerEvents.h"

class TableViewsTest : public TableEditionTest {
protected:
  // The entry is in a submenu, so it takes two steps to reach, unlike the entries that Choose
  // presses.
  static void StartInsertion(const ZolMathPoint2D& cell)
  {
    ZolDialog* const menu = ZolViewerDriver::RightClick(cell);
    ZolDlgDriver::Press(menu->GetChildFromName("Insert")->GetChildFromName("InsertView"));
    ZolViewerDriver::CloseMenu();
  }
  /** Where the lines in the cells lie that are not borders. */
  std::string GetShownLines()
  {
    std::string lines;
    for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(table)) {
      // Keeps line records with exactly two points. Each one adds a space after it, so an expected
      // text ends with a space too.
      if (record.kind != ZolRecordKind::Line || record.GetPoints().size() != 2) continue;
      const ZolMathPoint2D &from = record.GetPoints()[0], &to = record.GetPoints()[1];
      char text[80];
      std::snprintf(text, sizeof text, "%.1f,%.1f-%.1f,%.1f ", from.GetX(), from.GetY(), to.GetX(),
                    to.GetY());
      lines += text;
    }
    return lines;
  }

  // Made after the base class has set up the sheet, and before the line that is drawn in it. At
  // scale 0.5 that line runs from (200, 100) to (250, 100) on the sheet.
  ZolIView_var shown = ZolDrawingDriver::AddView(sheet, 1, {200, 100}, 0, 0.5);
  ZolBaseUnknown_var line = AddLine(shown, {0, 0}, {100, 0});
};

TEST_F(TableViewsTest, ACellShowsAView)
{
  AddLine(view, {20, 100}, {60, 100});
  Edit();
  StartInsertion(Cell(2, 2));
  Press({40, 100});  // the view of the table itself is refused
  EXPECT_EQ(GetState(), "WaitSelectObjectState");
  Press({220, 100});
  EXPECT_EQ(GetState(), "SelPosView");
  EXPECT_EQ(GetUndoTitles(), "[View Insertion]");
  // The cell reaches from 40 to 60. With a margin of 1 on both sides, the line of 100 is shrunk to
  // 18.
  EXPECT_EQ(GetShownLines(), "41.0,185.0-59.0,185.0 ");  // as wide as the cell without its margins
  ZolViewerDriver::Key(0, 0, "7");
  EXPECT_EQ(GetState(), "SelPosView");

  AddLine(shown, {0, 0}, {0, 50});
  // The view is now 100 by 50. At a width of 18 it is 9 high, centred on y = 185, hence 180.5 to
  // 189.5.
  const std::string both = "41.0,180.5-59.0,180.5 41.0,180.5-41.0,189.5 ";
  EXPECT_EQ(GetShownLines(), both);
  // Undo takes back the insertion, so nothing is shown at all. Redo shows the view as it is now,
  // with both lines.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetShownLines(), "");
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(GetShownLines(), both);

  Delete(shown);
  EXPECT_EQ(GetShownLines(), "");
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetShownLines(), both);

  // Locks the view that holds the table. Deleting the shown view would change a cell of that
  // table, so it is refused.
  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Delete(shown);
  EXPECT_FALSE(shown->IsNull());
  EXPECT_EQ(GetShownLines(), both) << "the table is locked";
}

TEST_F(TableViewsTest, NoTableIsSeenInItself)
{
  ZolIDrwTable_var inner;
  ZolIAnnBaseFactory_var(shown)->CreateTable({0, 0}, 1, 1, 10, 20, inner);
  // InsertObject is given no cell, so each table needs a selected one first.
  for (const ZolIDrwTable_var& each : {table, inner}) ZolIDftTableEditor_var(each)->SelectCells(1, 1, 1, 1);
  EXPECT_EQ(ZolIDftSubTable_var(table)->InsertObject(shown), S_OK);
  // The order matters: table now shows the view that holds inner, so placing table's own view in
  // inner would close a circle.
  EXPECT_EQ(ZolIDftSubTable_var(inner)->InsertObject(view), E_FAIL);
}
