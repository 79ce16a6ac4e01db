/*
 * Checks how the cells of a new table get their sizes from the style, the text toolbar and a
 * length to be filled. The toolbox makes light models, counts the cells for a length and keeps the
 * counts within their limit, while the dimension proxy answers for the sizes of a style. In the
 * expected numbers a column is five times as wide as the font size, and a row is the font size
 * plus twice the margin: size 3.5 and margin 0.5 give 17.5 by 4.5. After a change of style the
 * proxy needs ReadStyle and then ComputeConfigurations before it is asked.
 */
#include <cstdio>
#include <limits>

#include "ViewTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolFrmEditor.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextProperties.h"
#include "ZolQelTableCreationToolbox.h"
#include "ZolQelTableDimensionProxy.h"
#include "ZolQelTableLightModel.h"

/** What the style, the toolbar and a length make of the cells of a new table. */
class TableSizesTest : public ViewTest {
protected:
  typedef ZolQelTableCreationToolbox Toolbox;

  // The members are initialised before this body runs, so proxy is already set.
  TableSizesTest()
  {
    proxy->ReadStyle();
    proxy->ComputeConfigurations();
  }
  // The proxy comes from a static function and could outlive the test, so it is released before
  // another style is used.
  ~TableSizesTest() override { ZolQelTableDimensionProxy::ReleaseProxy(); }

  // Sets the number of lines and a complete font. Name and flags are fixed, so the cell sizes of
  // the bands differ by fontSize alone. The number of lines is a double because a style may hold a
  // fraction.
  static void SetBand(const ZolString& band, double lines, double fontSize)
  {
    const ZolString prefix = "CellStyles." + band;
    ZolAnnotationDriver::SetStyleParameter("Table", prefix + ".BandSize", lines);
    ZolAnnotationDriver::SetStyleParameter("Table", prefix + ".Font.Name", "Vsk Regular.ttf");
    ZolAnnotationDriver::SetStyleParameter("Table", prefix + ".Font.Size", fontSize);
    for (const char* flag : {"Bold", "Italic", "Underline", "Overline", "Strikethrough"})
      ZolAnnotationDriver::SetStyleParameter("Table", prefix + ".Font." + flag, "No");
  }

  // The result goes into table. After a failure table is expected to be empty, even if it held a
  // model before.
  HRESULT MakeModel(int rows, int columns)
  {
    return Toolbox::CreateLightModel(editor, MakePath({drawing, sheet, view}), {0, 0}, rows, columns,
                                     ZolDrwAnchorTopLeft, 0, table);
  }
  /** "heights widths" */
  std::string GetSizes() const
  {
    ZolRawColldouble heights, widths;
    Toolbox::GetCellSizes(table, heights, widths);
    std::string text;
    char number[20];
    for (const ZolRawColldouble& sizes : {heights, widths}) {
      text += text.empty() ? "" : " ";
      for (const double size : sizes) {
        // %g leaves out trailing zeros and keeps six digits, so a third of 80 reads 26.6667.
        std::snprintf(number, sizeof number, "%g,", size);
        text += number;
      }
    }
    return text;
  }
  static void ChooseFontSize(double size)
  {
    ZolAnnotationDriver::ChooseText([size](ZolIDrwTextProperties& text) { text.SetFontSize(size); });
  }

  ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
  ZolQelTableDimensionProxy* const proxy = ZolQelTableDimensionProxy::GetProxy();
  ZolIDrwTable_var table;
};

TEST_F(TableSizesTest, NineSamplesTellTheSizesOfAllTables)
{
  // Bands may ask for more lines than there are: with two top rows and one bottom row, a table of
  // one or two rows shows which band gives way. The loops therefore start at one row and one
  // column.
  const struct {
    int top, bottom, left, right;
  } styles[] = {{2, 1, 1, 1}, {0, 2, 2, 0}, {1, 0, 0, 3}, {0, 0, 0, 0}};
  for (const auto& [top, bottom, left, right] : styles) {
    SetBand("TopRows", top, 7);
    SetBand("BottomRows", bottom, 2.5);
    SetBand("LeftColumns", left, 5);
    SetBand("RightColumns", right, 10);
    // Without these two calls the proxy would still answer for the style of the pass before.
    proxy->ReadStyle();
    proxy->ComputeConfigurations();
    for (int rows = 1; rows <= 6; ++rows)
      for (int columns = 1; columns <= 6; ++columns) {
        SCOPED_TRACE(testing::Message()
                     << top << bottom << left << right << ": " << rows << " x " << columns);
        ZolRawColldouble heights, widths, expectedHeights, expectedWidths;
        proxy->GetCellSizes(rows, columns, heights, widths);
        double height = 0, width = 0;
        // The toolbox works out single cells from the style and so gives the expected values: the
        // first column for the heights, the first row for the widths.
        for (int row = 1; row <= rows; ++row) {
          Toolbox::GetStyleCellSize(editor, rows, columns, row, 1, height, width);
          expectedHeights.Append(height);
        }
        for (int column = 1; column <= columns; ++column) {
          Toolbox::GetStyleCellSize(editor, rows, columns, 1, column, height, width);
          expectedWidths.Append(width);
        }
        EXPECT_EQ(heights, expectedHeights);
        EXPECT_EQ(widths, expectedWidths);
      }
  }
}

TEST_F(TableSizesTest, AStyleGivesBandsAndAnOldOneOneFontForAll)
{
  // Band sizes are cut to whole lines: 1.9 gives one top row and 0.5 no left column, so size 10
  // has no effect. With a margin of 1 the top row is 7 + 2 = 9 high and the others 3.5 + 2 = 5.5.
  // The largest font present sets the width, 5 * 7 = 35.
  SetBand("TopRows", 1.9, 7);
  SetBand("LeftColumns", 0.5, 10);
  ZolAnnotationDriver::SetStyleParameter("Table", "VerticalMargin", 1);
  ASSERT_EQ(MakeModel(3, 2), S_OK);
  EXPECT_EQ(GetSizes(), "9,5.5,5.5, 35,35,");

  for (const auto& [key, value] :
       std::initializer_list<std::pair<const char*, const char*>>{{"Name", "Coure.pfb"},
                                                                  {"Size", "5"},
                                                                  {"Bold", "Yes"},
                                                                  {"Italic", "No"},
                                                                  {"Underline", "No"},
                                                                  {"Overline", "No"},
                                                                  {"Strikethrough", "No"}})
    ZolAnnotationDriver::SetStyleParameter("Table", ZolString("Cells.Font.") + key, value);
  // From here the style counts as an old one. Cells.Font holds for the top row too, and the margin
  // of 1 no longer enters: 5 + 2 * 0.5 = 6, and 5 * 5 = 25.
  ZolAnnotationDriver::SetStyleVersion("Table", 99);
  ASSERT_EQ(MakeModel(3, 2), S_OK);
  EXPECT_EQ(GetSizes(), "6,6,6, 25,25,");
  unsigned char isBold = 0;
  ZolIDrwTextProperties_var(table)->GetBold(isBold);
  EXPECT_TRUE(isBold);

  // Half a table is none.
  ZolAnnotationDriver::SetStyleParameter("Table", "Cells.Font.Overline", "Yes");
  ZolAnnotationDriver::SetStyleParameter("Table", "Cells.Font.Underline", "Yes");
  // A font with both underline and overline is refused. table still holds the model of the call
  // before and has to be emptied.
  EXPECT_EQ(MakeModel(3, 2), E_UNEXPECTED);
  EXPECT_FALSE(table);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  ZolCheckLog::Clear();
}

TEST_F(TableSizesTest, ALengthTakesWholeCells)
{
  // A remainder is dropped: 100 / 17.5 = 5.7 gives 5 columns, 449 / 4.5 = 99.8 gives 99 rows. 450
  // holds exactly 100 rows. 451 is TooLong and comes with a count of 99, so the count has to be
  // read together with the fit.
  const struct {
    double length;
    int direction, fit, count;
  } cases[] = {
      {17.4, ZolTableColumnsFixed, Toolbox::TooShort, 0}, {17.5, ZolTableColumnsFixed, Toolbox::Fits, 1},
      {100, ZolTableColumnsFixed, Toolbox::Fits, 5},      {45, ZolTableRowsFixed, Toolbox::Fits, 10},
      {449, ZolTableRowsFixed, Toolbox::Fits, 99},        {450, ZolTableRowsFixed, Toolbox::Fits, 100},
      {451, ZolTableRowsFixed, Toolbox::TooLong, 99}};
  for (const auto& [length, direction, fit, count] : cases) {
    // -1 is not among the expected values, so a result that was never written shows up.
    int foundFit = -1, foundCount = -1;
    Toolbox::GetConstraintFit(length, direction, foundFit);
    Toolbox::GetNbOfCellsForLength(editor, length, direction, foundCount);
    EXPECT_EQ(std::pair(foundFit, foundCount), std::pair(fit, count)) << length;
  }
}

TEST_F(TableSizesTest, CountsStayWithinWhatATableMayHave)
{
  ASSERT_EQ(MakeModel(10, 10), S_OK);
  ZolAnnotationDriver::SetCellsMaxNumber(150);
  // With 150 cells at most, the number that changes is the one that is cut: 10 rows leave 15
  // columns, 3 columns leave 50 rows. Numbers below one become 1. 1000000000 * 3 does not fit into
  // an int, so a plain product could not be compared with the limit. The cases run on one table,
  // so their order counts.
  const struct {
    int rows, columns, newRows, newColumns;
  } cases[] = {
      {10, 20, 10, 15}, {-5, 3, 1, 3}, {1000000000, 3, 50, 3}, {std::numeric_limits<int>::min(), 1, 1, 1}};
  for (const auto& [rows, columns, newRows, newColumns] : cases) {
    EXPECT_EQ(Toolbox::SetNbOfRowsAndColumns(editor, table, rows, columns), S_OK);
    int hasRows = 0, hasColumns = 0;
    table->GetNumberOfRows(hasRows);
    table->GetNumberOfColumns(hasColumns);
    EXPECT_EQ(std::pair(hasRows, hasColumns), std::pair(newRows, newColumns)) << rows << " " << columns;
  }
}

TEST_F(TableSizesTest, AnotherFontResizesTheTableWithinItsLength)
{
  ZolAnnotationDriver::ActivateToolbar();
  ASSERT_EQ(MakeModel(2, 4), S_OK);
  // Size 5 needs columns of 25, and three of them go into 80, so the four columns become three of
  // 26.67.
  Toolbox::SetConstraint(table, ZolTableColumnsFixed, 80);
  ChooseFontSize(5);
  EXPECT_EQ(GetSizes(), "6,6, 26.6667,26.6667,26.6667,");

  // The user has typed three columns: they would not go into the length any more.
  Toolbox::AddUserConstraintMode(table, ZolTableColumnsFixed);
  // Size 7 needs 35, and 80 would hold only two columns. As the count may not change, the choice
  // is refused and the font stays at 5.
  ChooseFontSize(7);
  EXPECT_EQ(GetSizes(), "6,6, 26.6667,26.6667,26.6667,");
  double size = 0;
  ZolIDrwTextProperties_var(table)->GetFontSize(size);
  EXPECT_EQ(size, 5);

  // Without a length the same choice is taken: the three columns stay and get their natural width
  // of 35.
  Toolbox::SetConstraint(table, ZolTableFree, 0);
  ChooseFontSize(7);
  EXPECT_EQ(GetSizes(), "8,8, 35,35,35,");
}

TEST_F(TableSizesTest, BandsWithoutCellsHaveNoSayInTheFont)
{
  ASSERT_EQ(MakeModel(2, 2), S_OK);
  // Find leads from the interface to the object behind it, whose bands can be set one by one.
  auto& model = *ZolQelTableLightModel::Find(table);
  model.SetLeftCellTextFont("Coure.pfb");
  model.SetLeftCellTextUnderOverline(ZolTableOverline);
  const ZolIDrwTextProperties_var text = table;
  ZolUnicodeString font;
  // The left band has another font but no column to show it, so the table still has one font name.
  EXPECT_EQ(text->GetFontName(font), S_OK);
  EXPECT_EQ(font, "Vsk Regular.ttf");
  // 7 is neither yes nor no. If it is still there, GetUnderline has written nothing.
  unsigned char on = 7;
  EXPECT_EQ(text->GetUnderline(on), 0x40202);
  EXPECT_EQ(on, 7);

  // Taking the underline away leaves the overline.
  model.SetTopCellTextUnderOverline(ZolTableUnderline);
  text->SetUnderline(0);
  ZolQelTableUnderOverline line = ZolTableNoLine;
  model.GetTopCellTextUnderOverline(line);
  EXPECT_EQ(line, ZolTableNoLine);
  model.GetLeftCellTextUnderOverline(line);
  EXPECT_EQ(line, ZolTableOverline);
}

TEST_F(TableSizesTest, TheFontsOfTheBandsReachTheCells)
{
  SetBand("TopRows", 1, 7);
  SetBand("LeftColumns", 1, 5);
  ZolAnnotationDriver::SetStyleParameter("Table", "CellStyles.TopRows.Font.Bold", "Yes");
  ZolIDrwTable_var made;
  ZolIAnnBaseFactory_var(view)->CreateTable({0, 0}, 2, 2, 10, 20, made);
  // The row added later has to take its fonts from the bands as well; it reads like the second
  // row.
  made->AddRow(0);
  std::string fonts;
  for (int row = 1; row <= 3; ++row)
    for (int column = 1; column <= 2; ++column) {
      void* cell = nullptr;
      made->GetCellObject(row, column, ZolIDrwTextProperties::ClassId(), &cell);
      // The pointer comes out bare through void**. ZolTake puts it into a variable, as it does
      // with new objects, so that it is released in each round.
      const ZolIDrwTextProperties_var text = ZolTake(static_cast<ZolIDrwTextProperties*>(cell));
      double size = 0;
      unsigned char bold = 0;
      text->GetFontSize(size);
      text->GetBold(bold);
      char font[20];
      std::snprintf(font, sizeof font, "%g%s ", size, bold ? "b" : "");
      fonts += font;
    }
  // Row by row: the top band wins in the corner, so the first cell reads 7b and not 5. Below it
  // the left column has 5 and the rest 3.5.
  EXPECT_EQ(fonts, "7b 7b 5 3.5 5 3.5 ");
}
