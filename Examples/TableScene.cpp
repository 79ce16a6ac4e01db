/*
 * Creates two tables: a parts list upon the title block, and the coordinates of the holes. Cells
 * are reached by points of the sheet, so the steps in Fill, the place of the table and its number
 * of columns have to agree.
 */
#include "Scenes.h"
#include "User.h"
#include "ZolDlgContextualMenu.h"
#include "ZolDlgDriver.h"
#include "ZolEngine.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"
#include "ZolViewerEvents.h"

/** Row by row; the table is under edition, and each cell is clicked on. */
static void Fill(const ZolMathPoint2D& firstCell,
                 std::initializer_list<std::initializer_list<const char*>> rows)
{
  double y = firstCell.GetY();
  for (const auto& row : rows) {
    double x = firstCell.GetX();
    for (const char* const text : row) {
      ZolViewerDriver::Click(ZolMathPoint2D(x, y));
      // The first character goes in as a key, the rest by Type. A text thus needs at least one
      // character, which is why a missing size is "-".
      ZolViewerDriver::Key(0, 0, std::string(1, *text).c_str());
      Type(text + 1);
      // Five columns of 20 fill the title block from 187 to 287.
      x += 20;
    }
    y -= 4.5;
  }
}

void AddPartsList()
{
  ZolEngine::Start("ZolQelTableCreationCmd");
  // On the upper edge of the title block, which becomes the reference; the pointer then moves
  // above it.
  ZolViewerDriver::Click(ZolMathPoint2D(260, 40));
  ZolViewerDriver::MoveTo(ZolMathPoint2D(250, 50));
  ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("TableBarView"), "ConstrainedOnReference");
  ZolVidFraWindow* const panel = ZolVidDriver::FindWindow("TableCreationPanel");
  ZolVidDriver::Type(ZolVidDriver::Find(panel, "RowEditor"), "4");
  ZolVidDriver::Click(ZolVidDriver::Find(panel, "OkButton"));
  ClickInFreeSpace();
  Tell("A parts list of four rows, as wide as the title block");

  const ZolMathPoint2D firstCell(197, 55.5);
  // Opens the table for edition, which Fill relies on.
  ZolViewerDriver::DoubleClick(firstCell);
  Fill(firstCell, {{"Pos", "Part", "Count", "Material", "Size"},
                   {"2", "Screw", "4", "Steel", "M5"},
                   {"3", "Nipple", "1", "Brass", "M6"},
                   {"1", "Bracket", "1", "Steel", "-"}});
  Tell("It is filled, cell by cell");
  // Left of the table, beside the second row. The drag of 9 covers two more rows of 4.5, so the
  // headings stay out of the sorting.
  const ZolMathPoint2D secondRow(182, 51);
  ZolViewerDriver::Drag(secondRow, secondRow - ZolMathVector2D(0, 9));
  ZolDialog* const menu = ZolViewerDriver::RightClick(ZolMathPoint2D(197, 51));
  ZolDlgDriver::Press(menu->GetChildFromName("From_A_to_Z_SortRow"));
  ZolViewerDriver::CloseMenu();
  Tell("Its parts are sorted by position");
  ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  // The border between the first columns is at 187 + 20; moved by -6, it leaves widths of 14 and
  // 26.
  const ZolMathPoint2D border(207, 60.5);
  ZolViewerDriver::Drag(border, border + ZolMathVector2D(-6, 0));
  ZolViewerDriver::SetModifiers(0);
  ClickInFreeSpace();
  Tell("The first column gets narrower, the second wider");
}

void AddCoordinatesOfHoles()
{
  // The points that DrawConstruction made at the centres, in the order of their numbers.
  SelectAll({{70, 140}, {130, 140}, {70, 120}, {130, 120}});
  ZolEngine::Start("ZolHostCoordDimTableCmd");
  ZolVidFraWindow* const panel = ZolVidDriver::FindWindow("ZolQelDimTableCreationFraDialog");
  const auto find = [panel](const char* name) { return ZolVidDriver::Find(panel, name); };
  constexpr int WithoutLabels = 3, OK = 2;
  // Chosen by its number in the list.
  ZolVidDriver::Pick(find("comboLabels"), WithoutLabels);
  ZolVidDriver::Type(find("titleTable"), "Holes");
  ZolVidDriver::Click(find("checkCreation"));
  ZolVidDriver::PressStandardButton(panel, OK);
  ZolViewerDriver::Click(ZolMathPoint2D(20, 75));
  ClickInFreeSpace();
  Tell("The coordinates of the holes");
}
