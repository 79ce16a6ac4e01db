/*
 * Checks how labels placed in views are gathered into legend items and written to tables. The
 * fixture makes two details as contents for labels; a test adds labels, sends the shared visitor
 * through a view, a sheet or the whole drawing with Accept, and lets Read turn what it gathered
 * into text, with a line for each item. The visitor keeps adding until Reset, so cases that must
 * not mix reset it first. Read also keeps its tables, which the picture test looks at afterwards.
 */
#include "ViewTest.h"
#include "ZolAnnLegendTable.h"
#include "ZolDftModelToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnLegendTableItem.h"
#include "ZolIAnnPresentationContainer.h"
#include "ZolIAnnPresentationContainerVisitor.h"
#include "ZolIDrwTable.h"
#include "ZolViewerDriver.h"

namespace {

/** Legend, picture, a column for each view, total. */
class AllColumns : public ZolAnnLegendTableColumnMappingStrategy {
public:
  int GetColumnIndex(int columnType) override
  {
    // Indexed by the column type, which must be 0 to 3. The total, type 3, gets 0 instead of a
    // fixed position and comes out last, behind however many views there are.
    constexpr int Columns[] = {1, 2, 3, 0};
    return Columns[columnType];
  }
  ZolUnicodeString GetNoCountValue() override { return "-"; }
  SortFunction GetSortFunction() override
  {
    return [](ZolBaseUnknown* a, ZolBaseUnknown* b) {
      // Negative when a has the higher view type, so that higher types are sorted to the front.
      return ZolIView_var(b)->GetViewType() - ZolIView_var(a)->GetViewType();
    };
  }
};

}  // namespace

class Legend : public ViewTest {
protected:
  Legend() : ViewTest({100, 50}, ZolMathPoint2D(300, 50))
  {
    ZolIAnnBaseFactory_var(valve)->CreateText(0, 0, "V");
    ZolIAnnBaseFactory_var(pump)->CreateText(0, 0, "P");
    // The detail sheet is a member and was added before this body ran, so the fixture's own sheet
    // is made current again.
    drawing->SetCurrentSheet(sheet);
  }

  static ZolBaseUnknown_var AddLabel(const ZolIView_var& view, ZolBaseUnknown* content, const char* legend)
  {
    ZolBaseUnknown_var label;
    ZolIAnnBaseFactory_var(view)->Create2DSymbol(content, {0, 100}, label);
    ZolIAnnLegendTableItem_var(label)->SetLegend(legend);
    return label;
  }

  /** The items that the visitor has gathered: their legends and counts. */
  std::string Read()
  {
    const auto filler = ZolTake(visitor->CreateFiller(ZolTake(new AllColumns)));
    // Legend, picture and total, plus one for each view: 4 columns for one view, 6 for three.
    const int columns = 3 + filler->GetNumberOfViews();
    std::string text;
    while (filler->NextItem()) {
      ZolIDrwTable_var table;
      ZolIAnnBaseFactory_var(view)->CreateTable({0, 0}, 1, columns, 5, 10, table);
      filler->WriteItem(table, 1);
      for (int column = 1; column <= columns; ++column) {
        ZolBaseUnknown_var cell;
        table->GetCellObject(1, column, cell);
        // The cell with the picture holds no text object and reads as a star.
        text += ZolIDrwText_var(cell) ? ZolIDrwText_var(cell)->GetString().ToUtf8() : std::string("*");
        text += column < columns ? "|" : "\n";
      }
      tables.push_back(table);
    }
    return text;
  }

  const ZolISheet_var details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
  const ZolIView_var valve = ZolDrawingDriver::AddDetail(details, "Valve"),
                     pump = ZolDrawingDriver::AddDetail(details, "Pump");
  const ZolIAnnPresentationContainerVisitor_var visitor =
      ZolIAnnPresentationContainerVisitor::CreateVisitorInstance();
  std::vector<ZolIDrwTable_var> tables;
};

TEST_F(Legend, LabelsWithTheSameContentAndLegendAreOneItem)
{
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second", 0);
  const ZolIView_var third = ZolDrawingDriver::AddView(second, 2, {0, 0}, 0, 1);
  drawing->SetCurrentSheet(sheet);
  const ZolBaseUnknown_var first = AddLabel(view, valve, "Valve");
  AddLabel(view, valve, "Valve");
  AddLabel(other, pump, "Pump");
  AddLabel(third, first, "Valve");           // copied from a label
  AddLabel(third, pump, "Valve");            // another picture
  AddLabel(valve, pump, "Inside a detail");  // no label of the drawing
  const struct {
    ZolBaseUnknown_var container;
    // In the drawing's second row the view columns are third, other and view: 1, none and 2 make a
    // total of 3.
    const char* items;
  } cases[] = {{view, "Valve|*|2|2\n"},
               {sheet, "Pump|*|1|-|1\nValve|*|-|2|2\n"},
               {second, "Valve|*|1|1\nValve|*|1|1\n"},
               {drawing, "Pump|*|-|1|-|1\nValve|*|1|-|2|3\nValve|*|1|-|-|1\n"},
               {valve, "Inside a detail|*|1|1\n"}};
  for (const auto& [container, items] : cases) {
    visitor->Reset();
    EXPECT_EQ(S_OK, ZolIAnnPresentationContainer_var(container)->Accept(visitor));
    EXPECT_EQ(items, Read());
  }
  // A view that lies in a chosen sheet counts once.
  visitor->Reset();
  for (const ZolBaseUnknown_var& container : {ZolBaseUnknown_var(view), ZolBaseUnknown_var(sheet)})
    ZolIAnnPresentationContainer_var(container)->Accept(visitor);
  EXPECT_EQ("Valve|*|2|-|2\nPump|*|-|1|1\n", Read());
  // Nothing is gathered anew from here on: the deleted label lowers the count from 2 to 1, while
  // the label added later stays out.
  ZolDftModelToolbox::DeleteSpec(first);
  ZolDftModelToolbox::DeleteSpec(valve);  // its other copies still show one content
  AddLabel(view, pump, "Too late");
  EXPECT_EQ("Valve|*|1|-|1\nPump|*|-|1|1\n", Read());
}

TEST_F(Legend, ThePictureShowsTheLabelAsItWas)
{
  const ZolBaseUnknown_var label = AddLabel(view, valve, "Valve");
  ZolIAnnPresentationContainer_var(view)->Accept(visitor);
  Read();
  ZolDftModelToolbox::DeleteSpec(label);
  const auto records = ZolViewerDriver::RecordsOf(tables.back());
  // Only the content of the detail reads V; the legend cell reads Valve.
  const auto text =
      std::ranges::find_if(records, [](const ZolDrawRecord& record) { return record.text == "V"; });
  ASSERT_NE(records.end(), text);
  EXPECT_NEAR(3.5, text->size, 1e-4);
  // In the second cell, which starts 10 to the right of the table's corner.
  EXPECT_GT(text->position.GetX(), 110);
  EXPECT_LT(text->position.GetX(), 120);
}
