// Attributes shown by the cells of a table under edition.

#include <gmock/gmock.h>

#include "TableEditionTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDlgDialog.h"
#include "ZolDlgMultiList.h"
#include "ZolDrawingDriver.h"
#include "ZolIDrwParmLinks.h"
#include "ZolIVrnParm.h"
#include "ZolListView.h"
#include "ZolListViewController.h"
#include "ZolParameterObject.h"
#include "ZolPlaneCurve.h"
#include "ZolViewerEvents.h"

/** The view shows the edge of a part, from (20, 100) to (70, 100), whose length is 12 mm. */
class TableLinksTest : public TableEditionTest {
protected:
  // The edge is tied to the part, and the part has the length as its child. A click on the edge
  // can therefore offer the length as an attribute.
  TableLinksTest()
  {
    part->SetAlias("Part1");
    part->AddChild(length);
    const ZolPlaneLine edge({20, 100}, {70, 100});
    ZolDrawingDriver::AddGeneratedItem(view, &edge, {}, part);
  }
  // Gives null when no open window has the name, and also when the first one that has it is not a
  // ZolDlgDialog. Tests assert the result before they use it.
  static ZolDlgDialog* FindDialog(const char* name)
  {
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (window->GetName() == name) return dynamic_cast<ZolDlgDialog*>(window);
    return nullptr;
  }
  // Looks at what the viewer has drawn for the table, not at the strings of its cells, so it also
  // notices a cell whose display was not refreshed. The whole text must match.
  bool IsDrawn(const char* text) const
  {
    const auto drawn = ZolViewerDriver::RecordsOf(table);
    return std::ranges::any_of(drawn, [text](const auto& record) { return record.text == text; });
  }

  const ZolVar<ZolFeatureObject> part = ZolTake(new ZolFeatureObject("MechanicalPart"));
  const ZolVar<ZolParameterObject> length = ZolTake(new ZolParameterObject(ZolParameterObject::Length, 12));
};

TEST_F(TableLinksTest, AnAttributeIsShownInTheFocusCell)
{
  // Cell (4, 1) is the one that the fixture leaves empty, so row 4 reads " 9 z r4" before the link
  // is inserted.
  Edit();
  Press(Cell(4, 1));
  ZolViewerDriver::Key(ZolKeybdEvent::AttributeLink);
  ZolDlgDialog* const dialog = FindDialog("ZolQelTextAttrLinkDlg");
  ASSERT_TRUE(dialog);
  EXPECT_THAT(ReadMenu(ZolViewerDriver::RightClick(Cell(4, 1))), testing::HasSubstr("InsertAttributeLink-"));
  ZolViewerDriver::CloseMenu();
  // A second press of the key must find the dialog that is already open, not make another.
  ZolViewerDriver::Key(ZolKeybdEvent::AttributeLink);
  EXPECT_EQ(FindDialog("ZolQelTextAttrLinkDlg"), dialog);

  // This point is on the edge and below the table, which ends at y = 150.
  Press({40, 100});
  ZolListView* const list = ZolListView::Find(dialog, "List");
  list->GetController()->PickRows(list->GetRows());
  EXPECT_TRUE(ZolDlgDriver::PressOK(dialog));
  EXPECT_EQ(ReadRow(4), "12mm 9 z r4");
  EXPECT_TRUE(IsDrawn("12mm"));
  EXPECT_EQ(GetState(), "SelPosView");
  EXPECT_EQ(GetUndoTitles(), "[Attribute Link]");
}

TEST_F(TableLinksTest, LinkedCellsAreQueriedAndIsolated)
{
  ZolAnnotationDriver::InsertLink(GetText(4, 1), ZolIVrnParm_var(length));
  Edit();
  Choose(Cell(4, 1), "QryObjLink");
  ZolDlgDialog* const dialog = FindDialog("ZolDrwTextQryLinkDlg");
  ASSERT_TRUE(dialog);
  const auto* const lines = dynamic_cast<ZolDlgMultiList*>(ZolDlgDriver::Find(dialog, "AttributeList"));
  EXPECT_EQ(lines->GetLineCount(), 1);
  EXPECT_TRUE(ZolDlgDriver::CloseWindow(dialog));
  EXPECT_EQ(GetState(), "SelPosView");

  // Isolating cuts the link but keeps the last text, so the cell still reads 12mm without
  // following the length.
  Choose(Cell(4, 1), "Isolate");
  EXPECT_FALSE(ZolIDrwParmLinks_var(GetText(4, 1))->HasParmLinks());
  EXPECT_EQ(ReadRow(4), "12mm 9 z r4");
}

TEST_F(TableLinksTest, AChangedAttributeIsShownAfterAnUpdate)
{
  ZolAnnotationDriver::InsertLink(GetText(4, 1), ZolIVrnParm_var(length));
  Edit();
  // The length still agrees with the cell, so no entry with "Update" in its name may appear.
  EXPECT_THAT(ReadMenu(ZolViewerDriver::RightClick(Cell(2, 2))), testing::Not(testing::HasSubstr("Update")));
  length->SetStoredValue(15);
  // The entry is chosen on cell (2, 2), which has no link, yet it refreshes the linked cell (4,
  // 1).
  Choose(Cell(2, 2), "UpdateSelection");
  EXPECT_EQ(ReadRow(4), "15mm 9 z r4");
  EXPECT_TRUE(IsDrawn("15mm"));
}
