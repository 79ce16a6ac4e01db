/*
 * Checks that one click on an element fills in the mass in a label's free text and in its table
 * cell alike. AddLabelTemplate draws the label as a detail on a sheet of its own and places one
 * symbol of it in the view. The test hands that symbol to Instantiate, clicks on elements and
 * compares what Read gathers after each label.
 */
#include "TemplatesTest.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIAnn2DSymbol.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolTableCells.h"
#include "ZolViewerDriver.h"

class LabelInstancesTest : public TemplatesTest {
protected:
  /** A text and a table that show the mass, and a plain text. */
  ZolBaseUnknown_var AddLabelTemplate(const ZolMathPoint2D& at)
  {
    const ZolIView_var detail =
        ZolDrawingDriver::AddDetail(ZolDrawingDriver::AddSheet(drawing, "Details", 1), "Detail");
    const ZolIAnnBaseFactory_var factory = detail;
    ZolIDrwTable_var table;
    AddMass(factory->CreateText(0, 0, "M="));
    factory->CreateTable({0, -10}, 1, 2, 10, 17.5, table);
    AddMass(ZolGetCellText(table, 1, 2));
    factory->CreateText(0, -30, "Plain");
    // Clicks and placing need the sheet that was current before the detail sheet came in.
    drawing->SetCurrentSheet(sheet);
    ZolBaseUnknown_var label;
    ZolIAnnBaseFactory_var(view)->Create2DSymbol(detail, at, label);
    return label;
  }
  /** The texts of all labels. */
  std::string Read() const
  {
    std::string texts;
    ZolListValZolBaseUnknown_var all;
    ZolIAnnAnnotationSet_var(view)->GetAnnotations(all);
    for (const ZolBaseUnknown_var& annotation : all) {
      // What is no symbol converts to null and is passed over, so loose texts and tables in the
      // view don't count.
      if (!ZolIAnn2DSymbol_var(annotation)) continue;
      ZolListValZolBaseUnknown_var members;
      ZolIAnnAnnotationSet_var(annotation)->GetAnnotations(members);
      for (const ZolBaseUnknown_var& member : members) {
        const ZolIDrwTable_var table = member;
        const ZolIDrwText_var text = table ? ZolGetCellText(table, 1, 2) : ZolIDrwText_var(member);
        texts += text->GetString().ToUtf8() + " ";
      }
    }
    return texts;
  }
};

TEST_F(LabelInstancesTest, AllTextsOfALabelShowItsElement)
{
  Instantiate(AddLabelTemplate({0, -40}));
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState());
  ZolViewerDriver::Click(ZolMathPoint2D(95, 20));
  // The first three words are the template, which keeps its XXX, and the next three are the new
  // instance.
  EXPECT_EQ("M=XXX XXX Plain M=3kg 3kg Plain ", Read());
  EXPECT_EQ("WaitElementSelectionOrPointIndication", GetState()) << "there is nothing to route";
  // This click adds no label, as the next reading shows, yet the command still takes another
  // element after it.
  ZolViewerDriver::Click(ZolMathPoint2D(100, 80));
  EXPECT_EQ("FinalState", GetState());
  ZolViewerDriver::Click(ZolMathPoint2D(15, 20));
  EXPECT_EQ("M=XXX XXX Plain M=3kg 3kg Plain M=1kg 1kg Plain ", Read());
  ZolEngine::Escape();
  ZolEngine::Escape();
}
