#include <cstdio>
#include <string_view>

#include "TableTest.h"
#include "ZolAnnSplitOptions.h"
#include "ZolDftTableSplitCmd.h"
#include "ZolDftTableToolBox.h"
#include "ZolDlgDriver.h"
#include "ZolDlgSpinner.h"
#include "ZolDlgToggle.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDftAnnotation.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwEltWithLeader.h"
#include "ZolIDrwTableModel.h"
#include "ZolQelTableSplitDlg.h"
#include "ZolSettingRepository.h"
#include "ZolVidCtlButton.h"
#include "ZolVidCtlSpinBox.h"
#include "ZolVidDriver.h"
#include "ZolVidFraMessageBox.h"

class TableSplit : public TableTest {
protected:
  /** Each piece with the top left corner of its box. */
  static std::string Describe(const ZolListValZolBaseUnknown_var& tables)
  {
    std::string pieces;
    for (const ZolBaseUnknown_var& table : tables) {
      ZolMathPoint2D a, b, o, c;
      ZolIDftAnnotation_var(table)->GetCorners(a, b, o, c);
      char place[40];
      std::snprintf(place, sizeof place, " at %g,%g  ", std::round(o.GetX() * 1e3) / 1e3 + 0,
                    std::round(o.GetY() * 1e3) / 1e3 + 0);
      pieces += Read(table) + place;
    }
    return pieces;
  }
  static ZolListValZolBaseUnknown_var GetSelected()
  {
    ZolListValZolBaseUnknown_var tables;
    for (const auto& path : ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths())
      tables.Append(path->GetLeafElement());
    return tables;
  }
  static ZolVidFraWindow* GetWindow() { return ZolVidDriver::FindWindow("ZolQelTableSplitDlg"); }
  static ZolVidWidget* Find(const char* name) { return ZolVidDriver::Find(GetWindow(), name); }
};

TEST_F(TableSplit, CutsWhereTheOptionsSay)
{
  typedef ZolAnnSplitOptions Options;
  const struct {
    const char* what;
    std::function<void(Options&)> choose;
    const char* pieces;
  } cases[] = {
      {"rows, side by side",
       [](Options& o) { o.ActivateMaxNumberOfRowsCriteria(2), o.SetNewTableOffset(1, 5); },
       "h/a at 0,0  b/c at 25,0  f at 50,0  "},
      {"rows with header, below",
       [](Options& o) {
         o.ActivateMaxNumberOfRowsCriteria(3), o.SetNewTableOffset(0, 5), o.SetNumberOfHeaderRowsToRepeat(1);
       },
       "h/a/b at 0,0  h/c/f at 0,-35  "},
      {"height with header and footer",
       [](Options& o) {
         o.ActivateMaxHeightCriteria(30), o.SetNewTableOffset(1, 0);
         o.SetNumberOfHeaderRowsToRepeat(1), o.SetNumberOfFooterRowsToRepeat(1);
       },
       "h/a/f at 0,0  h/b/f at 20,0  h/c/f at 40,0  "},
      {"above the selected row",
       [](Options& o) { o.ActivateCurrentSelectionCriteria(), o.SetNewTableOffset(0, 1); },
       "h/a at 0,0  b/c/f at 0,-21  "},
      {"growing upwards",
       [](Options& o) {
         o.ActivateMaxNumberOfRowsCriteria(3), o.SetNewTableOffset(0, 5);
         o.SetNumberOfHeaderRowsToRepeat(1), o.SetInvertedMode(1);
       },
       "b/c/f at 0,0  h/a/f at 0,35  "},
      {"nothing to cut", [](Options& o) { o.ActivateMaxNumberOfRowsCriteria(5); }, ""},
      {"repeated rows only",
       [](Options& o) { o.ActivateMaxNumberOfRowsCriteria(2), o.SetNumberOfHeaderRowsToRepeat(2); }, ""},
      {"lower than a row", [](Options& o) { o.ActivateMaxHeightCriteria(5); }, ""},
  };
  for (const auto& [what, choose, pieces] : cases) {
    SCOPED_TRACE(what);
    const ZolIDrwTable_var table = Create("h/a/b/c/f");
    ZolIDftTableEditor_var(table)->SelectRows(3, 3);
    Options options;
    choose(options);
    ZolListValZolBaseUnknown_var tables;
    EXPECT_EQ(ZolDftTableToolBox::Split(table, options, tables), *pieces ? S_OK : E_FAIL);
    EXPECT_EQ(Describe(tables), pieces);
    EXPECT_EQ(Read(table), *pieces ? std::string(pieces, std::string_view(pieces).find(" at")) : "h/a/b/c/f");
  }
}

TEST_F(TableSplit, AMergedCellThatIsCutShowsItsTextInEachPiece)
{
  const ZolIDrwTable_var table = Create("h|i/a|x/b|y/c|z");
  table->MergeCells(2, 1, 3, 1);
  ZolAnnSplitOptions options;
  options.ActivateMaxNumberOfRowsCriteria(2);
  ZolListValZolBaseUnknown_var tables;
  EXPECT_EQ(ZolDftTableToolBox::Split(table, options, tables), S_OK);
  ASSERT_EQ(tables.Size(), 2);
  EXPECT_EQ(Read(tables[1]), "h|i/a|x");
  EXPECT_EQ(Read(tables[2]), "a|y/a|z");
}

TEST_F(TableSplit, TheCommandRemembersTheOptionsAndSelectsThePieces)
{
  const ZolIDrwTable_var table = Create("h/a/b/c/d");
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(GetPath(table));
  ZolEngine::Start("ZolDftTableSplitCmd");
  EXPECT_TRUE(ZolVidDriver::EnterValue(Find("spinMaxRows"), 2));
  EXPECT_TRUE(ZolVidDriver::Click(Find("checkHeader")));
  EXPECT_TRUE(ZolVidDriver::EnterValue(Find("spinHeader"), 2));
  EXPECT_TRUE(ZolVidDriver::EnterValue(Find("spinHeader"), -3));
  EXPECT_EQ(dynamic_cast<ZolVidCtlSpinBox*>(Find("spinHeader"))->GetValue(), 1);
  EXPECT_EQ(dynamic_cast<ZolVidCtlSpinBox*>(Find("spinMaxRows"))->GetMinimum(), 2);
  EXPECT_TRUE(ZolVidDriver::Click(Find("buttonHorizontal")));
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetWindow(), ZolVidFraDialog::OK));
  EXPECT_EQ(Describe(GetSelected()), "h/a at 0,0  h/b at 30,0  h/c at 60,0  h/d at 90,0  ");
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(Read(table), "h/a/b/c/d");
  EXPECT_TRUE(ZolEngine::Redo());

  ZolEngine::Start("ZolDftTableSplitCmd");
  EXPECT_EQ(dynamic_cast<ZolVidCtlSpinBox*>(Find("spinMaxRows"))->GetValue(), 2);
  EXPECT_TRUE(ZolVidDriver::Click(Find("buttonMaxHeight")));
  EXPECT_TRUE(ZolVidDriver::EnterValue(Find("spinDistance"), 12));
  EXPECT_EQ(dynamic_cast<ZolVidCtlDoubleSpinBox*>(Find("spinMaxHeight"))->GetMinimum(), 20);
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetWindow(), ZolVidFraDialog::Cancel));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  double distance = 0;
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")
      ->ReadPreference("ZolQelSplitTableVID.DistributionDistance", &distance);
  EXPECT_EQ(distance, 10);
}

TEST_F(TableSplit, ThePiecesAreSelectedInTheirOwnDrawing)
{
  ZolCSO* const own = ZolFrmEditor::GetCurrentEditor()->GetCSO();
  own->AddElement(GetPath(Create("h/a/b/c/d")));
  ZolEngine::Start("ZolDftTableSplitCmd");
  EXPECT_TRUE(ZolVidDriver::EnterValue(Find("spinMaxRows"), 2));
  ZolDrawingDriver::NewDrawing();
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetWindow(), ZolVidFraDialog::OK));
  EXPECT_EQ(own->GetSize(), 3);
  EXPECT_EQ(GetSelected().Size(), 0);
}

TEST_F(TableSplit, ThePiecesKeepTheWidthsOfTheColumns)
{
  const ZolIDrwTable_var table = Create("a|b/a text wider than its column|b/c|another text that is wide");
  const auto getWidths = [](const ZolBaseUnknown_var& of) {
    ZolRawColldouble widths;
    ZolIDrwTableModel_var(of)->GetColumnWidths(widths);
    return widths;
  };
  const ZolRawColldouble before = getWidths(table);
  ZolAnnSplitOptions options;
  options.ActivateMaxNumberOfRowsCriteria(1);
  ZolListValZolBaseUnknown_var tables;
  EXPECT_EQ(ZolDftTableToolBox::Split(table, options, tables), S_OK);
  EXPECT_EQ(tables.Size(), 3);
  for (const ZolBaseUnknown_var& piece : tables) EXPECT_EQ(getWidths(piece), before);
}

TEST_F(TableSplit, OnlyTheFirstPieceKeepsTheLeader)
{
  const ZolIDrwTable_var table = Create("a/b/c");
  AddLeader(table, {-30, 10});
  ZolAnnSplitOptions options;
  options.ActivateMaxNumberOfRowsCriteria(1);
  ZolListValZolBaseUnknown_var tables;
  EXPECT_EQ(ZolDftTableToolBox::Split(table, options, tables), S_OK);
  std::vector<int> leaders;
  for (const ZolIDrwEltWithLeader_var piece : tables) leaders.push_back(piece->GetNumberOfLeaders());
  EXPECT_EQ(leaders, (std::vector{1, 0, 0}));
}

TEST_F(TableSplit, ThePanelShowsWhatIsChosen)
{
  const ZolIDrwTable_var table = Create("a/b/c/d");
  const auto getChecked = [] {
    std::string names;
    for (const char* const name :
         {"buttonMaxRows", "buttonMaxHeight", "buttonCurrentLine", "buttonHorizontal", "buttonVertical"})
      if (dynamic_cast<ZolVidCtlButton*>(Find(name))->GetCheckState()) names += std::string(name + 6) + " ";
    return names;
  };
  const auto start = [&](bool inEditor) {
    const ZolEngine::Turn turn;
    new ZolDftTableSplitCmd(GetPath(table), inEditor);
  };
  ZolIDftTableEditor_var(table)->SelectRows(3, 3);
  start(true);
  EXPECT_EQ(getChecked(), "CurrentLine Vertical ");
  EXPECT_FALSE(Find("spinMaxRows")->IsUsable());
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetWindow(), ZolVidFraDialog::OK));
  EXPECT_EQ(Read(table), "a/b");

  start(false);  // where that choice is not offered
  EXPECT_EQ(getChecked(), "MaxRows Vertical ");
  EXPECT_TRUE(ZolVidDriver::Click(Find("buttonMaxHeight")) && ZolVidDriver::Click(Find("buttonHorizontal")));
  EXPECT_EQ(getChecked(), "MaxHeight Horizontal ");
  EXPECT_TRUE(ZolVidDriver::Click(Find("buttonMaxRows")));
  EXPECT_TRUE(ZolVidDriver::EnterValue(Find("spinMaxRows"), 1));
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetWindow(), ZolVidFraDialog::OK));
  EXPECT_EQ(Read(table), "a");
}

TEST_F(TableSplit, ASplitThatChangesNothingSaysSoAndEnds)
{
  const ZolIDrwTable_var table = Create("a/b");
  ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(GetPath(table));
  ZolEngine::Start("ZolDftTableSplitCmd");
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetWindow(), ZolVidFraDialog::OK));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(Read(table), "a/b");
  auto* const box = dynamic_cast<ZolVidFraMessageBox*>(ZolVidDriver::FindWindow("ZolDftTableSplitMsg"));
  ASSERT_TRUE(box);
  EXPECT_EQ(box->GetText(), "The table stays in one piece with these options");
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(box, ZolVidFraDialog::Close));
}

TEST_F(TableSplit, TheClassicDialogOffersTheSameOptions)
{
  auto* const dialog = new ZolQelTableSplitDlg(ZolDialog::GetMainWindow(), "Split", 4);
  dialog->Build();
  dialog->SetVisibility(ZolDlgShow);
  const auto find = [&](const char* name) { return ZolDlgDriver::Find(dialog, name); };
  EXPECT_EQ(dialog->GetMaxNumberOfRow(), 10);
  EXPECT_EQ(dialog->GetDistributeDistance(), 10);
  ZolDlgDriver::Press(find("pCheckButtonOptionsDuplicateHeader"));
  ZolDlgDriver::Spin(dynamic_cast<ZolDlgSpinner*>(find("pSpinnerOptionsDuplicateHeader")), 2);
  ZolDlgDriver::Press(find("pCheckButtonOptionsDuplicateFooter"));
  EXPECT_EQ(dynamic_cast<ZolDlgSpinner*>(find("pSpinnerMaxNbRows"))->GetMin(), 4);
  ZolDlgDriver::Press(find("pCheckButtonInverted"));
  EXPECT_EQ(find("pLabelDuplicate")->GetIconName(), "I_Xqb_TableFooterHeader");
  ZolDlgDriver::Press(find("pRadioBtnMaxHeight"));
  EXPECT_EQ(find("pSpinnerMaxNbRows")->GetSensitivity(), ZolDlgDisable);
  EXPECT_EQ(dialog->SetMaxNumberOfRow(5), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE", ""));

  ZolAnnSplitOptions options, expected;
  dialog->GetSplitOption(options);
  expected.ActivateMaxHeightCriteria(20);
  expected.SetNewTableOffset(0, 10);
  expected.SetNumberOfHeaderRowsToRepeat(2);
  expected.SetNumberOfFooterRowsToRepeat(1);
  expected.SetInvertedMode(1);
  EXPECT_EQ(options, expected);
  dialog->RequestDelayedDestruction();
  ZolEngine::RunPending();
}
