#include "TableTest.h"
#include "ZolEngine.h"
#include "ZolIDftTableEditor.h"
#include "ZolQelTableSortCmd.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidDriver.h"
#include "ZolVidFraMessageBox.h"
#include "ZolVidGP.h"
#include "ZolViewerDriver.h"

class TableSortCommand : public TableTest {
protected:
  static ZolVidFraWindow* GetWindow() { return ZolVidDriver::FindWindow("ZolQelTableSortDialog"); }
  static ZolVidWidget* Find(const char* name) { return ZolVidDriver::Find(GetWindow(), name); }
  /** A widget in the n-th row. */
  static ZolVidWidget* Find(int row, const char* name)
  {
    return ZolVidDriver::Find(ZolVidDriver::Find(GetWindow(), "stackCriteria")->GetContent().at(row - 1),
                              name);
  }
  static void Press(int button) { EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetWindow(), button)); }
  static void Enter(const ZolUnicodeString& text)
  {
    auto* const field = dynamic_cast<ZolVidCtlLineEditor*>(Find("editorNonSortable"));
    while (!field->GetText().IsEmpty()) ZolVidDriver::Key(field, ZolVidKeyBackspace);
    EXPECT_TRUE(ZolVidDriver::Type(field, text));
  }
  /** "column:order" by row, as the combos show them. */
  static std::string ReadRows()
  {
    std::string rows;
    const auto count = static_cast<int>(Find("stackCriteria")->GetContent().size());
    for (int row = 1; row <= count; ++row) {
      const auto* const line = dynamic_cast<ZolVidCtlSimpleCombo*>(Find(row, "comboID"));
      const auto* const order = dynamic_cast<ZolVidCtlCustomCombo*>(Find(row, "comboOrder"));
      rows += line->GetLineLabel(line->GetSelectedIndex()).ToUtf8() + ":" +
              std::to_string(order->GetSelectedIndex()) + " ";
    }
    return rows;
  }
  static ZolVidFraMessageBox* GetBox()
  {
    auto* const box = dynamic_cast<ZolVidFraMessageBox*>(ZolVidDriver::FindWindow("ZolQelTableSortMsg"));
    return box && box->GetVisibleFlag() ? box : nullptr;
  }
  static void Start(ZolCommand* (*make)(ZolIDftTableEditor* editor), const ZolIDrwTable_var& edited)
  {
    ZolEngine::Turn turn;
    make(ZolIDftTableEditor_var(edited));
  }

  ZolIDrwTable_var table = Create("Part|Qty|Note/C|4|r2/A|2|r3/|9|r4/B|2|r5");
};

TEST_F(TableSortCommand, SortsByTheCriteriaOfThePanelAndRemembersThem)
{
  Select({table});
  ZolEngine::Start("ZolQelTableSortCmd");
  ASSERT_TRUE(GetWindow()->GetVisibleFlag());
  EXPECT_EQ(ReadRows(), "");
  Enter("1");
  ZolVidDriver::Click(Find("buttonAdd"));
  ZolVidDriver::Click(Find("buttonAdd"));
  EXPECT_EQ(ReadRows(), "Column A:0 Column A:0 ");
  EXPECT_TRUE(ZolVidDriver::Pick(Find(1, "comboID"), 1));
  EXPECT_TRUE(ZolVidDriver::Pick(Find(2, "comboOrder"), 1));
  Press(ZolVidFraDialog::OK);
  EXPECT_EQ(Read(table), "Part|Qty|Note/B|2|r5/A|2|r3/C|4|r2/|9|r4");
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(Read(table), "Part|Qty|Note/C|4|r2/A|2|r3/|9|r4/B|2|r5");

  ZolEngine::Start("ZolQelTableSortCmd");
  EXPECT_EQ(ReadRows(), "Column B:0 Column A:1 ");
  EXPECT_TRUE(ZolVidDriver::Drag(Find("Criterion2"), Find("Criterion1")));
  EXPECT_EQ(ReadRows(), "Column A:1 Column B:0 ");
  ZolVidDriver::Click(Find(2, "buttonRemove"));
  EXPECT_EQ(ReadRows(), "Column A:1 ");
  EXPECT_FALSE(Find(1, "buttonRemove")->GetVisibleFlag());
  Press(ZolVidFraDialog::Cancel);
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(Read(table), "Part|Qty|Note/C|4|r2/A|2|r3/|9|r4/B|2|r5");
}

TEST_F(TableSortCommand, TheLinesThatStayMustBeOfTheTable)
{
  Select({table});
  ZolEngine::Start("ZolQelTableSortCmd");
  const auto canPressOK = [] {
    return dynamic_cast<ZolVidFraDialog*>(GetWindow())->GetStandardButtonEnableFlag(ZolVidFraDialog::OK) != 0;
  };
  const struct {
    const char* text;
    bool isCorrect;
  } cases[] = {{"1-2, 5", true}, {"6", false},           {"0", false}, {"2-1", false},
               {"x", false},     {"1-999999999", false}, {"", true}};
  for (const auto& [text, isCorrect] : cases) {
    Enter(text);
    EXPECT_EQ(canPressOK(), isCorrect) << text;
  }

  EXPECT_TRUE(ZolVidDriver::Pick(Find("comboOrientation"), 1));
  Enter("1");
  EXPECT_FALSE(canPressOK());
  EXPECT_EQ(dynamic_cast<ZolVidGPLabel*>(Find("IncorrectText"))->GetText(),
            "Write rows such as 1-2,5 or columns such as A-B,E.");
  Enter("A");
  EXPECT_TRUE(canPressOK());
  EXPECT_TRUE(ZolVidDriver::Pick(Find("comboOrientation"), 0));
  EXPECT_FALSE(canPressOK());
  EXPECT_TRUE(Find("IncorrectText")->IsUsable());
  Enter("");

  // The criteria are those of columns: for rows there is nothing to go by yet.
  ZolVidDriver::Click(Find("buttonAdd"));
  EXPECT_TRUE(ZolVidDriver::Pick(Find("comboOrientation"), 1));
  Enter("a, c");
  Press(ZolVidFraDialog::OK);
  EXPECT_EQ(Read(table), "Part|Qty|Note/C|4|r2/A|2|r3/|9|r4/B|2|r5");
  EXPECT_EQ(ZolTake(new ZolQelTableSortStrategy("DrwTable"))->GetNbCriteria(), 0);
}

TEST_F(TableSortCommand, ThePanelGoesWithItsTableAndItsState)
{
  ZolEngine::Start("ZolQelTableSortCmd");
  ZolViewerDriver::Click(ZolMathPoint2D(5, -5));
  EXPECT_TRUE(GetWindow()->GetVisibleFlag());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(GetWindow()->GetVisibleFlag());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_TRUE(GetWindow()->GetVisibleFlag());
  Delete(table);
  EXPECT_FALSE(GetWindow()->GetVisibleFlag());
  EXPECT_EQ(GetState(), "WaitTableSelection");
  ZolEngine::Escape();
}

TEST_F(TableSortCommand, AsksBeforeItSplitsMergedCells)
{
  table->MergeCells(2, 3, 2, 1);
  Start([](ZolIDftTableEditor* editor) -> ZolCommand* { return new ZolQelTableSortCmd(editor); }, table);
  ZolVidDriver::Click(Find("buttonAdd"));
  Press(ZolVidFraDialog::OK);
  ASSERT_TRUE(GetBox());
  EXPECT_EQ(GetBox()->GetInformativeText(), "Table.1: Merged cells will be split.\n");
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetBox(), ZolVidFraDialog::Cancel));
  EXPECT_FALSE(GetBox());
  EXPECT_TRUE(GetWindow()->GetVisibleFlag());
  Press(ZolVidFraDialog::OK);
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetBox(), ZolVidFraDialog::OK));
  EXPECT_EQ(Read(table), "A|2|r2/B|2|r5/C|4|r2/Part|Qty|Note/|9|r4");
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
}

TEST_F(TableSortCommand, CustomListsAreWrittenInTheirOwnPanel)
{
  Select({table});
  ZolEngine::Start("ZolQelTableSortCmd");
  ZolVidDriver::Click(Find("buttonAdd"));
  EXPECT_TRUE(ZolVidDriver::Pick(Find(1, "comboOrder"), 2));
  ZolVidFraWindow* const lists = ZolVidDriver::FindWindow("ZolQesManageCustomListDialog");
  EXPECT_TRUE(ZolVidDriver::Paste(ZolVidDriver::Find(lists, "Lists"), "Kinds: B, Part, A\nnothing"));
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(lists, ZolVidFraDialog::OK));
  EXPECT_FALSE(lists->GetVisibleFlag());
  EXPECT_TRUE(ZolVidDriver::Pick(Find(1, "comboOrder"), 3));  // the new list, backwards
  Press(ZolVidFraDialog::OK);
  EXPECT_EQ(Read(table), "A|2|r3/Part|Qty|Note/B|2|r5/C|4|r2/|9|r4");
}

TEST_F(TableSortCommand, QuickSortGoesByOneLineWithinTheSelectedBlock)
{
  const ZolIDftTableEditor_var editor = table;
  editor->SelectRows(2, 5);
  Start(
      [](ZolIDftTableEditor* edited) -> ZolCommand* {
        const ZolTableQuickSort sort{ZolIQelSortableTable::Rows, 1, 0};
        return new ZolQelTableQuickSortCmd(edited, &sort);
      },
      table);
  EXPECT_EQ(Read(table), "Part|Qty|Note/A|2|r3/B|2|r5/C|4|r2/|9|r4");
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(Read(table), "Part|Qty|Note/C|4|r2/A|2|r3/|9|r4/B|2|r5");
}
