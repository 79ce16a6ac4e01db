/*
 * Drives the command that creates a legend table as a user would, through its panel, the tree and
 * clicks in the drawing, and reads the resulting tables back as text. The fixture prepares labels
 * in three views on two sheets; its helpers either act as the user or read the drawing. A typical
 * test calls Start, picks what is to be listed, confirms with PressOK, clicks a position and
 * compares ReadSelected with an expected string, which works because a new table is left selected.
 * The panel remembers its values, so later runs within a test build on earlier ones.
 */
#include "DrawingTest.h"
#include "TestWindows.h"
#include "ZolAnnotationCorners.h"
#include "ZolAnnotationDriver.h"
#include "ZolAssociativeLink.h"
#include "ZolBarView.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolEngine.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIAnnImageStreamEditor.h"
#include "ZolIAnnLegendTableItem.h"
#include "ZolIDftAnnotation.h"
#include "ZolIDftAnnotationFactory.h"
#include "ZolIDftRough.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDftTextRange.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSettingRepository.h"
#include "ZolStateCommand.h"
#include "ZolVidCtlCheckBox.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidCtlExpander.h"
#include "ZolVidCtlSpinBox.h"
#include "ZolVidDriver.h"
#include "ZolVidFraMessageBox.h"
#include "ZolVidGP.h"
#include "ZolViewerDriver.h"

/** Two labels in the active view and one beside it, one on a second sheet. */
class LegendTable : public DrawingTest {
protected:
  // The members below are initialized before this body runs, in the order of their declaration, so
  // the two sheets have to stay declared ahead of the view and the details made in them.
  LegendTable()
  {
    ZolIAnnBaseFactory_var(valve)->CreateText(0, 0, "V");
    ZolIAnnBaseFactory_var(pump)->CreateText(0, 0, "P");
    // The aliases turn up as column titles when labels are counted per view, as in Side|Front|Top.
    const struct {
      ZolBaseUnknown_var view;
      const char* name;
    } names[] = {{view, "Front"}, {other, "Side"}, {third, "Top"}};
    for (const auto& [named, name] : names) ZolIAlias_var(named)->SetAlias(name);
    // Valve occurs twice in the first view and once in third, a total of 3; Pump occurs once.
    // Tests address the labels by this order, so labels[3] is the one on the second sheet.
    AddLabel(view, valve, "Valve");
    AddLabel(view, valve, "Valve");
    AddLabel(other, pump, "Pump");
    AddLabel(third, valve, "Valve");
    // Makes the first sheet and its view current whatever the setup has left, since the
    // coordinates of the clicks are meant for them.
    drawing->SetCurrentSheet(sheet);
    sheet->SetCurrentView(view);
  }

  void AddLabel(const ZolIView_var& in, ZolBaseUnknown* content, const char* legend)
  {
    ZolBaseUnknown_var label;
    ZolIAnnBaseFactory_var(in)->Create2DSymbol(content, {0, 20}, label);
    ZolIAnnLegendTableItem_var(label)->SetLegend(legend);
    labels.push_back(label);
  }

  // ---- the user
  /** With nothing selected. */
  static void Start()
  {
    // A finished run leaves its table selected, and the command takes a selection into account
    // when it starts, so leftovers could change what is listed.
    ZolQeuEditorToolbox::EmptySO(ZolFrmEditor::GetCurrentEditor());
    ZolEngine::Start("ZolQelLegendTableCreationCmd");
  }
  static ZolVidWidget* Find(const char* name)
  {
    return ZolVidDriver::Find(ZolVidDriver::FindWindow("LegendTablePanel"), name);
  }
  static void Click(const char* name) { EXPECT_TRUE(ZolVidDriver::Click(Find(name))) << name; }
  static void Type(const char* name, const char* text)
  {
    ZolVidDriver::SetFocus(Find(name));
    // Clears up to ten characters on either side of the caret, wherever that stands. The texts
    // used here are shorter, such as Symbol with six; a longer one would need more rounds. Typing
    // an empty text thus leaves the field blank.
    for (int i = 0; i < 10; ++i)
      for (const ZolVidKey key : {ZolVidKeyBackspace, ZolVidKeyDelete}) ZolVidDriver::Key(Find(name), key);
    ZolVidDriver::Type(Find(name), text);
  }
  static void PressOK()
  {
    EXPECT_TRUE(ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("LegendTablePanel"), 2));
  }
  static std::string GetScope() { return static_cast<ZolVidGPLabel*>(Find("Scope"))->GetText().ToUtf8(); }
  /** By a click on its line. */
  void PickView() { ZolViewerDriver::Click(ZolMathPoint2D(120, 50)); }
  void PickOther() { ZolViewerDriver::Click(ZolMathPoint2D(320, 50)); }

  // ---- the drawing
  static std::string Read(const ZolIDrwTable_var& table)
  {
    int rows = 0, columns = 0;
    table->GetNumberOfRows(rows), table->GetNumberOfColumns(columns);
    std::string text;
    for (int row = 1; row <= rows; ++row)
      for (int column = 1; column <= columns; ++column) {
        ZolBaseUnknown_var cell;
        table->GetCellObject(row, column, cell);
        const ZolIDrwText_var written = cell;
        text += (written ? written->GetString().ToUtf8() : "*") + (column < columns ? "|"
                                                                   : row < rows     ? "/"
                                                                                    : "");
      }
    return text;
  }
  /** What is selected, one after the other. */
  static std::string ReadSelected()
  {
    std::string text;
    // Two spaces between tables tell the pieces of a split table from its rows.
    for (const ZolIDrwTable_var& table : GetSelected()) text += (text.empty() ? "" : "  ") + Read(table);
    return text;
  }
  static std::vector<ZolIDrwTable_var> GetSelected()
  {
    std::vector<ZolIDrwTable_var> tables;
    for (const auto& path : ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths())
      tables.push_back(path->GetLeafElement());
    return tables;
  }
  // Looks in the first view alone; a table that is put into third has to be counted there.
  int CountTables() const { return ZolDrawingDriver::CountChildren(view, "DrwTable"); }

  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second"),
                      details = ZolDrawingDriver::AddSheet(drawing, "Details", 1);
  const ZolIView_var third = ZolDrawingDriver::AddView(second, 1, {0, 0}),
                     valve = ZolDrawingDriver::AddDetail(details, "Valve"),
                     pump = ZolDrawingDriver::AddDetail(details, "Pump");
  std::vector<ZolBaseUnknown_var> labels;
};

TEST_F(LegendTable, ListsTheLabelsOfWhatIsChosen)
{
  const ZolPathElement sheets[] = {MakePath({drawing, sheet}), MakePath({drawing, second})};
  const ZolPathElement document = MakePath({drawing});
  const auto pickSheet = [&](int i) { ZolEngine::PickInTree(sheets[i], 1); };
  const std::string whole =
      "The labels of the whole drawing are listed. Select views or sheets to list theirs only.";
  const struct {
    const char* what;
    std::function<void()> pick;
    std::string scope, table;
  } cases[] = {
      {"nothing", [] {}, whole, "Symbol|Legend/*|Pump/*|Valve"},
      {"a view", [&] { PickView(); }, "The labels of the selected views are listed: 1.",
       "Symbol|Legend/*|Valve"},
      {"two views", [&] { PickView(), PickOther(); }, "The labels of the selected views are listed: 2.",
       "Symbol|Legend/*|Valve/*|Pump"},
      {"a view twice", [&] { PickOther(), PickView(), PickOther(); },
       "The labels of the selected views are listed: 1.", "Symbol|Legend/*|Valve"},
      {"a sheet in place of views", [&] { PickOther(), pickSheet(1); },
       "The labels of the selected sheets are listed: 1.", "Symbol|Legend/*|Valve"},
      {"both sheets", [&] { pickSheet(1), pickSheet(0); }, "The labels of the selected sheets are listed: 2.",
       "Symbol|Legend/*|Valve/*|Pump"},
      {"the drawing", [&] { PickView(), ZolEngine::PickInTree(document, 1); }, whole,
       "Symbol|Legend/*|Pump/*|Valve"},
  };
  // A legend is listed once however many labels bear it. Picking a chosen view again drops it:
  // Side, Front, Side leaves Front and thus just Valve. A sheet replaces the views picked before
  // it, and the drawing leads back to the whole. The order of the rows depends on the choice: the
  // two views give Valve before Pump, the whole drawing Pump before Valve.
  for (const auto& [what, pick, scope, table] : cases) {
    SCOPED_TRACE(what);
    Start();
    pick();
    EXPECT_EQ(scope, GetScope());
    PressOK();
    ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
    EXPECT_EQ(table, ReadSelected());
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    ASSERT_EQ(1, CountTables());
    // One step takes the table back, so the next case starts without tables and its count of 1
    // means the new one.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(0, CountTables());
  }
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(1, CountTables());
}

TEST_F(LegendTable, PicturesStayClearOfTheBorders)
{
  Start();
  PickView();
  PressOK();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 300));
  ASSERT_EQ(GetSelected().size(), 1u);
  const std::vector<ZolDrawRecord> drawn = ZolViewerDriver::RecordsOf(GetSelected()[0]);
  // V is the text inside the detail Valve, so its record tells where the picture is drawn. Points
  // 0 and 2 are opposite corners of its box.
  const auto picture = std::ranges::find(drawn, "V", &ZolDrawRecord::text);
  ASSERT_NE(picture, drawn.end());
  const ZolMathPoint2D low = picture->GetPoints()[0], high = picture->GetPoints()[2];
  for (const ZolDrawRecord& cell : drawn) {
    if (!cell.text.IsEmpty() || cell.GetPoints()[0].DistanceTo(low) < 0.01) continue;  // the picture's own
    for (const ZolMathPoint2D& corner : cell.GetPoints()) {
      // The larger difference is the distance outside the picture, negative if the corner is
      // within its range. For a picture from 10 to 14, a border at 9 gives max(1, -5) = 1 and
      // passes, while one at 12 gives max(-2, -2) = -2 and fails.
      EXPECT_GE(std::max(low.GetX() - corner.GetX(), corner.GetX() - high.GetX()), 1);
      EXPECT_GE(std::max(low.GetY() - corner.GetY(), corner.GetY() - high.GetY()), 1);
    }
  }
}

TEST_F(LegendTable, PicturesShowTheTextsAroundASymbol)
{
  ZolBaseUnknown_var rough;
  ZolIDftTextRange_var requirement;
  // The roughness is added to the detail itself, so its text belongs to the picture of a label
  // that shows this detail.
  ZolIDftAnnotationFactory_var(pump)->CreateRoughness(0, -20, rough);
  ZolIDftRough_var(rough)->GetTextRange(DftRoughFirstRequirement, requirement);
  const ZolIDftTextRangeEditor_var editor = requirement;
  editor->Open();
  editor->SetText("Ra 1.6");
  editor->Close();
  AddLabel(view, pump, "Milled");
  Start();
  PickView();
  PressOK();
  ZolViewerDriver::Click(ZolMathPoint2D(50, 300));
  ASSERT_EQ(GetSelected().size(), 1u);
  const std::vector<ZolDrawRecord> drawn = ZolViewerDriver::RecordsOf(GetSelected()[0]);
  const auto text = std::ranges::find(drawn, "Ra 1.6", &ZolDrawRecord::text);
  ASSERT_NE(text, drawn.end());
  // The text must have one clip rectangle, with corners 0 and 2 as its extremes. Its points have
  // to lie strictly inside, so a text that merely touches the edge fails too.
  ASSERT_EQ(text->clips.size(), 1u);
  const ZolMathPoint2D low = text->clips[0][0], high = text->clips[0][2];
  for (const ZolMathPoint2D& point : text->GetPoints())
    EXPECT_TRUE(point.GetX() > low.GetX() && point.GetX() < high.GetX() && point.GetY() > low.GetY() &&
                point.GetY() < high.GetY())
        << testing::PrintToString(point);
}

TEST_F(LegendTable, HasTheTitlesAndCountsOfThePanelWhichRemembersThem)
{
  // A dash stands for a view without such labels: Valve|-|2|1|3 is none in Side, two in Front, one
  // in Top and three in total. An empty table title drops its row, and two empty headers drop
  // theirs; with L alone the header row is back, blank in the picture column. Reverse turns the
  // rows round, so the titles come last.
  const struct {
    std::function<void()> choose;  // on what was chosen before
    std::string table;
  } cases[] = {
      {[] { Type("TableTitle", "Parts"); }, "Parts|Parts/Symbol|Legend/*|Pump/*|Valve"},
      {[] { Click("TotalCount"); }, "Parts|Parts|Parts/Symbol|Legend|Count/*|Pump|1/*|Valve|3"},
      {[] { Click("CountPerView"), Type("CountTitle", "All"); },
       "Parts|Parts|Parts|Parts|Parts|Parts/Symbol|Legend|Side|Front|Top|All/*|Pump|1|-|-|1/*|Valve|-|2|1|3"},
      {[] { Click("TotalCount"), Type("TableTitle", ""); },
       "Symbol|Legend|Side|Front|Top/*|Pump|1|-|-/*|Valve|-|2|1"},
      {[] { Click("CountPerView"), Type("ImageTitle", ""), Type("LegendTitle", ""); }, "*|Pump/*|Valve"},
      {[] { Click("Reverse"), Type("TableTitle", "T"), Type("LegendTitle", "L"); }, "*|Valve/*|Pump/|L/T|T"},
  };
  // The cases depend on their order, because the panel keeps its values after OK: the click on
  // TotalCount adds the column in the second case and removes it in the fourth.
  for (const auto& [choose, table] : cases) {
    Start();
    choose();
    PressOK();
    ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
    EXPECT_EQ(table, ReadSelected());
  }
  Start();
  // The panel is closed without a table being created, and the collapsed section is remembered
  // even so.
  ZolVidDriver::Expand(Find("TitleSection"), 0);
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("LegendTablePanel"), 16));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  Start();
  EXPECT_FALSE(static_cast<ZolVidCtlExpander*>(Find("TitleSection"))->GetExpandedFlag());
  EXPECT_TRUE(static_cast<ZolVidCtlExpander*>(Find("CountSection"))->GetExpandedFlag());
  ZolVidDriver::Expand(Find("CountSection"), 0);
  Start();  // while the panel is open
  EXPECT_FALSE(static_cast<ZolVidCtlExpander*>(Find("CountSection"))->GetExpandedFlag());
  ZolEngine::Escape();
}

TEST_F(LegendTable, IsSplitAsThePanelSays)
{
  // A third legend gives enough rows to cut: title, header, Pump, Valve and Drain.
  AddLabel(view, pump, "Drain");
  const auto findOption = [](const char* name) {
    return ZolVidDriver::Find(ZolVidDriver::FindWindow("ZolQelTableSplitForLegendTable"), name);
  };
  Start();
  // The options are out of reach until splitting is switched on.
  EXPECT_FALSE(ZolVidDriver::Click(Find("SplitOptions")));
  Type("TableTitle", "T");
  Click("Split");
  Click("SplitOptions");
  // Has title and header repeated in the second piece too. Without this click, as in the test of
  // the last rows, the header stands in the first piece alone.
  ZolVidDriver::Click(findOption("checkTitle"));
  // With title and header in a piece, it takes 3 rows to hold an item, so the entry of 1 is raised
  // to 3.
  EXPECT_TRUE(ZolVidDriver::EnterValue(findOption("spinMaxRows"), 1));
  EXPECT_EQ(3, static_cast<ZolVidCtlSpinBox*>(findOption("spinMaxRows"))->GetValue())
      << "title, header, item";
  EXPECT_TRUE(ZolVidDriver::EnterValue(findOption("spinMaxRows"), 4));
  EXPECT_TRUE(
      ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("ZolQelTableSplitForLegendTable"), 2));
  PressOK();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
  // Four rows leave room for two items below title and header, so Pump and Valve fill the first
  // piece and Drain goes into a second one. Both pieces are taken back by one undo.
  EXPECT_EQ("T|T/Symbol|Legend/*|Pump/*|Valve  T|T/Symbol|Legend/*|Drain", ReadSelected());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(0, CountTables());

  Start();  // upside down, and with options that are only for this table
  Click("Reverse");
  // Split is remembered from the first run, so another click on it would switch it off. Closing
  // the options with button 16 instead of 2 applies the 3 rows to this table, while the next panel
  // shows 4 again.
  Click("SplitOptions");
  EXPECT_TRUE(ZolVidDriver::EnterValue(findOption("spinMaxRows"), 3));
  EXPECT_TRUE(
      ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("ZolQelTableSplitForLegendTable"), 16));
  PressOK();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
  // Three rows hold one item with header and title, hence three pieces for three items.
  EXPECT_EQ("*|Pump/Symbol|Legend/T|T  *|Valve/Symbol|Legend/T|T  *|Drain/Symbol|Legend/T|T", ReadSelected());
  Start();
  Click("SplitOptions");
  EXPECT_EQ(4, static_cast<ZolVidCtlSpinBox*>(findOption("spinMaxRows"))->GetValue());
  ZolEngine::Escape();
}

TEST_F(LegendTable, RepeatsItsLastRowsInEachPieceToo)
{
  Start();
  Click("Split");
  Click("SplitOptions");
  ZolVidFraWindow* const options = ZolVidDriver::FindWindow("ZolQelTableSplitForLegendTable");
  // The last row, Valve, is the footer here. With at most 2 rows a piece holds one other row
  // besides it: first the header with Valve, then Pump with Valve.
  EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(options, "checkFooter")));
  EXPECT_TRUE(ZolVidDriver::EnterValue(ZolVidDriver::Find(options, "spinMaxRows"), 2));
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(options, 2));
  PressOK();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
  EXPECT_EQ("Symbol|Legend/*|Valve  *|Pump/*|Valve", ReadSelected());
}

TEST_F(LegendTable, StandsOnTheElementThatIsPickedForIt)
{
  ZolIDrwTable_var table;
  // Two columns of 20 put the right edge of this table at 40, so a new one beside it starts at
  // {40, -20}. It stays through the cases, which is why the count after undo is 1 and not 0.
  ZolIAnnBaseFactory_var(view)->CreateTable({0, -20}, 2, 2, 10, 20, table);
  const char* const whole = "Symbol|Legend/*|Pump/*|Valve";
  // The new table has three rows, so a limit of 2 cuts it and one of 5 does not. Pieces get no
  // link to the picked element; a table that stays whole gets one even with splitting switched on.
  const struct {
    const char* what;
    ZolMathPoint2D click, topLeft;
    int maxRows;  // 0: not split
    const char* created;
    bool follows;
  } cases[] = {{"line", {120, 50}, {0, 0}, 0, whole, true},
               {"table", {141, 25}, {40, -20}, 0, whole, true},
               {"in pieces", {141, 25}, {40, -20}, 2, "Symbol|Legend/*|Pump  *|Valve", false},
               {"too small to be cut", {141, 25}, {40, -20}, 5, whole, true}};
  for (const auto& [what, click, topLeft, maxRows, created, follows] : cases) {
    SCOPED_TRACE(what);
    Start();
    if (maxRows) {
      // The last case finds the box still checked from the one before, and another click would
      // clear it.
      if (!static_cast<ZolVidCtlCheckBox*>(Find("Split"))->GetCheckState()) Click("Split");
      Click("SplitOptions");
      ZolVidWidget* const options = ZolVidDriver::FindWindow("ZolQelTableSplitForLegendTable");
      ZolVidDriver::EnterValue(ZolVidDriver::Find(options, "spinMaxRows"), maxRows);
      ZolVidDriver::PressStandardButton(options, 2);
    }
    PressOK();
    ZolViewerDriver::Click(click);
    ASSERT_EQ(created, ReadSelected());
    const ZolIDrwTable_var first = GetSelected().front();
    EXPECT_POINT(topLeft.GetX(), topLeft.GetY(), ZolAnnotationCorners(first).topLeft);
    EXPECT_NE(nullptr, ZolDlgDriver::FindBar("TableBarView"));
    ZolIDrwAssociativePosition_var link;
    first->GetAssociativePosition(link);
    EXPECT_EQ(follows, link != nullptr);
    // A click on an empty place closes the bar, which must not add an undo step of its own.
    ZolViewerDriver::Click(ZolMathPoint2D(10, 200));
    EXPECT_TRUE(ZolBarView::GetLivingBars().empty());
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(1, CountTables()) << "one step, also when the bar has gone";
  }
}

TEST_F(LegendTable, ItsBarGoesWithARepeatedCommand)
{
  Start();
  // With repetition on, the command stays active after it has created the table, until Escape ends
  // it.
  dynamic_cast<ZolStateCommand*>(ZolEngine::GetActiveCommand())->SetRepeatMode(1);
  PressOK();
  // OK has been pressed, so this click gives the position by the view's line and no longer chooses
  // a view to list.
  PickView();
  EXPECT_EQ(1, CountTables());
  EXPECT_TRUE(ZolDlgDriver::FindBar("TableBarView"));
  ZolEngine::Escape();
  EXPECT_TRUE(ZolBarView::GetLivingBars().empty());
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
}

TEST_F(LegendTable, NoBarStaysForATableOnAnotherSheet)
{
  Start();
  PressOK();
  // The element picked for the position decides where the table goes: a label in third puts it
  // into that view, although the first sheet was the current one.
  ZolEngine::PickInTree(MakePath({drawing, second, third, labels[3]}), 1);
  EXPECT_EQ(1, ZolDrawingDriver::CountChildren(third, "DrwTable"));
  ZolViewerDriver::Click(ZolMathPoint2D(10, 200));
  EXPECT_TRUE(ZolBarView::GetLivingBars().empty() && ZolViewerDriver::Handles().empty());
}

TEST_F(LegendTable, KeepsItsLinkThroughUndoAndRedo)
{
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable({0, -20}, 2, 2, 10, 20, table);
  Start();
  PressOK();
  ZolViewerDriver::Click(ZolMathPoint2D(141, 25));
  const ZolIDrwTable_var created = GetSelected().front();
  // Gives -1 without a link, so a lost one fails the comparison instead of being dereferenced.
  const auto getBehavior = [&created] {
    ZolIDrwAssociativePosition_var link;
    created->GetAssociativePosition(link);
    return link ? ZolSysDynamicCast<ZolAssociativePosition>(link)->GetPositioningBehavior() : -1;
  };
  ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("TableBarView"), "AlignedOnExtremity");
  ZolViewerDriver::Click(ZolMathPoint2D(10, 200));
  EXPECT_TRUE(ZolBarView::GetLivingBars().empty());
  EXPECT_EQ(ZolAssKeepPlace, getBehavior());
  // Undoes until the table itself is gone, however many steps its creation and the change by the
  // bar took, and then redoes just as many: two undos are followed by two redos.
  int steps = 0;
  while (!created->IsNull() && ZolEngine::Undo()) ++steps;
  while (steps--) EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(ZolAssKeepPlace, getBehavior());
}

TEST_F(LegendTable, APictureThatIsPickedInTheTreeIsCropped)
{
  Start();
  PressOK();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
  const ZolIDrwTable_var table = GetSelected().front();
  ZolBaseUnknown_var picture;
  // Row 1 holds the headers, so the first picture is in row 2.
  table->GetCellObject(2, 1, picture);
  ZolEngine::PickInTree(MakePath({drawing, sheet, view, table, picture}), 1);
  ZolEngine::Start("ZolQelPictureCropCmd");
  // Pulling the top right handle inwards by 1 both ways crops at the right and at the top; the
  // other two sides are read but not compared.
  ASSERT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {-1, -1}));
  double left = 0, right = 0, top = 0, bottom = 0;
  ZolIAnnImageStreamEditor_var(picture)->GetCrop(left, right, top, bottom);
  EXPECT_GT(right, 0);
  EXPECT_GT(top, 0);
  ZolViewerDriver::Click(ZolMathPoint2D(10, 200));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(ZolIDftTableEditor_var(table)->IsCellSelected());
}

TEST_F(LegendTable, TextsStandInTheMiddleOfTheirCellsClearOfTheLines)
{
  Start();
  PressOK();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
  const ZolIDrwTable_var table = GetSelected().front();
  // Titles and legends have more than one character, while the V and P inside the pictures have
  // one. Outlines without such a text are the candidates for cells.
  std::vector<ZolDrawRecord> cells, texts;
  for (const ZolDrawRecord& record : ZolViewerDriver::RecordsOf(table.GetObject()->GetImpl()))
    if (record.text.GetLengthInChar() > 1)  // not those in the pictures
      texts.push_back(record);
    else if (record.fillMode == ZolFillOutline)
      cells.push_back(record);
  // Without this check the loop would also pass on an empty list.
  ASSERT_EQ(4u, texts.size()) << "two titles, two legends";
  for (const ZolDrawRecord& text : texts) {
    const ZolMathPoint2D middle = (text.GetPoints()[0] + text.GetPoints()[2]) / 2;
    // The cell of a text is the first outline that has the middle of the text strictly inside.
    const auto cell = std::ranges::find_if(cells, [&middle](const ZolDrawRecord& record) {
      const ZolMathPoint2D &low = record.GetPoints()[0], &high = record.GetPoints()[2];
      return low.GetX() < middle.GetX() && middle.GetX() < high.GetX() && low.GetY() < middle.GetY() &&
             middle.GetY() < high.GetY();
    });
    ASSERT_NE(cells.end(), cell);
    const ZolMathPoint2D &low = cell->GetPoints()[0], &high = cell->GetPoints()[2];
    // The height has to be centred to 0.001. Sideways a distance of about 2 from either line is
    // enough, so a text need not be centred there.
    EXPECT_NEAR((low.GetY() + high.GetY()) / 2, middle.GetY(), 1e-3) << text.text.ToUtf8();
    EXPECT_GT(text.GetPoints()[0].GetX() - low.GetX(), 1.99);
    EXPECT_GT(high.GetX() - text.GetPoints()[1].GetX(), 1.99);
  }
}

TEST_F(LegendTable, AStyleIsChosenForThisTableOnly)
{
  ZolAnnotationDriver::AddStyle("Table", "Wide");
  const auto getCurrent = [] {
    ZolIDftStyle* style = nullptr;
    ZolUnicodeString name;
    ZolDrwAnnotationServices::GetCurrentStyle("Table", &style);
    ZolTake(style)->GetName(name);
    return name.ToUtf8();
  };
  const std::string usual = getCurrent();
  // The escaped round has to come first: it picks Wide, which the second round finds already
  // chosen. Wide is the current style while the command runs, and the usual one is back
  // afterwards, whether the command was escaped or created its table.
  for (const bool isEscaped : {true, false}) {
    Start();
    auto* const styles = static_cast<ZolVidCtlSimpleCombo*>(Find("Styles"));
    ASSERT_EQ(2, styles->GetLineCount());
    if (isEscaped)
      EXPECT_TRUE(ZolVidDriver::Pick(styles, 1));
    else
      EXPECT_EQ(1, styles->GetSelectedIndex()) << "remembered";
    EXPECT_EQ("Wide", getCurrent());
    // The margin is changed while Wide is current, so a 7 read from the table shows that it was
    // created with that style.
    ZolAnnotationDriver::SetStyleParameter("Table", "HorizontalMargin", 7);
    if (isEscaped) {
      ZolEngine::Escape();
    } else {
      PressOK();
      ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
      float horizontal = 0, vertical = 0;
      GetSelected().front()->GetMargins(&horizontal, &vertical);
      EXPECT_EQ(7, horizontal);
    }
    EXPECT_EQ(usual, getCurrent());
  }
}

TEST_F(LegendTable, IsCreatedAlsoWhenTheWindowOfAPartIsInFront)
{
  ZolAnnotationDriver::AddStyle("Table", "Wide");
  Start();
  PickView();
  ZolFrmWindow* const own = GetCurrentWindow();
  const auto part = ZolTake(new ZolFeatureObject("MechanicalPart"));
  ShowWindow(AddWindow(ZolTake(new ZolFrmEditor(ZolPathElement(part)))));
  // Style and OK are used while the part's window is in front, so the command must keep to the
  // drawing in which it was started.
  EXPECT_TRUE(ZolVidDriver::Pick(Find("Styles"), 1));
  PressOK();
  ShowWindow(own);
  ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
  EXPECT_EQ(1, CountTables());
}

TEST_F(LegendTable, TheSettingsOverruleTheLayout)
{
  // Writes a setting together with its NoOverload companion at 0, which lets the value replace
  // that of the layout.
  const auto overload = [](const char* name, auto value) {
    SetOption(ZolString("DrwLegendTable") + name, value);
    SetOption(ZolString("DrwLegendTable") + name + "NoOverload", 0);
  };
  overload("ImageWidth", 0.03);
  overload("LegendWidth", 0.04);
  overload("CountPerViewWidth", 0.025);
  overload("TotalCountWidth", 0.05);
  overload("TitleHeight", 0.012);
  overload("HeadersHeight", 0.011);
  overload("ReportedItemsHeight", 0.02);
  overload("ImageHeight", 1);
  overload("TitleAlignment", 5u);
  overload("LegendAlignment", 8u);
  Start();
  Type("TableTitle", "T");
  Click("TotalCount");
  Click("CountPerView");
  PressOK();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
  ASSERT_EQ(1u, GetSelected().size());
  const ZolIDrwTable_var table = GetSelected().front();
  ZolRawColldouble widths, heights;
  ZolIDrwTableModel_var(table)->GetColumnWidths(widths);
  ZolIDrwTableModel_var(table)->GetRowHeights(heights);
  // Sizes read back are the settings times 1000, so 0.03 becomes 30. The columns are picture,
  // legend, three views and total; the rows are title, header and two items.
  EXPECT_EQ(ZolRawColldouble({30, 40, 25, 25, 25, 50}), widths);
  EXPECT_EQ(ZolRawColldouble({12, 11, 20, 20}), heights);
  std::string alignments;
  for (int row = 1; row <= 3; ++row)
    for (int column = 1; column <= 3; ++column) {
      unsigned code = 0;
      table->GetCellAlignment(row, column, code);
      alignments += std::to_string(code);
    }
  // Three digits belong to a row. The title's 5 is read in the first column, with 2 in the others;
  // the legend's 8 is in the second column of both the header and the item.
  EXPECT_EQ("522282282", alignments);
  ZolBaseUnknown_var picture;
  // With a title above the headers the first picture is in row 3.
  table->GetCellObject(3, 1, picture);
  unsigned char isStretched = 0;
  ZolIAnnImageStreamEditor_var(picture)->GetStretch(isStretched);
  EXPECT_TRUE(isStretched);
}

TEST_F(LegendTable, CanBeLeftAndTakenBackAnywhere)
{
  const auto isShown = [] {
    const ZolVidFraWindow* const window = ZolVidDriver::FindWindow("LegendTablePanel");
    return window && window->GetVisibleFlag();
  };
  const auto countHighlighted = [] { return ZolFrmEditor::GetCurrentEditor()->GetHSO()->GetSize(); };
  const std::function<void()> steps[] = {[&] { PickView(); }, [&] { PickOther(); }, [] { PressOK(); }};
  // Runs from 0 to 3 steps inclusive, so the command is also escaped after OK, when it waits for a
  // position.
  for (std::size_t count = 0; count <= std::size(steps); ++count) {
    Start();
    for (std::size_t i = 0; i < count; ++i) steps[i]();
    ZolEngine::Escape();
    EXPECT_FALSE(ZolEngine::GetActiveCommand()) << count;
    EXPECT_FALSE(isShown());
    EXPECT_EQ(0, countHighlighted());
    EXPECT_EQ(0, CountTables());
  }

  Start();
  for (const auto& step : steps) step();
  EXPECT_FALSE(isShown());
  EXPECT_TRUE(ZolEngine::Undo());  // back to one view, with the panel
  EXPECT_TRUE(isShown());
  EXPECT_EQ("The labels of the selected views are listed: 1.", GetScope());
  EXPECT_EQ(1, countHighlighted());
  // Front is still chosen here. Picking Side adds it and picking Front again drops Front, so Pump
  // alone is listed.
  PickOther();
  PickView();
  PressOK();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
  EXPECT_EQ("Symbol|Legend/*|Pump", ReadSelected());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(0, CountTables());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(1, CountTables());
}

TEST_F(LegendTable, WhatIsSelectedBeforeSaysWhoseLabelsAreListed)
{
  const struct {
    const char* what;
    ZolPathElement path;
    std::string table;
  } cases[] = {{"a view", MakePath({drawing, sheet, other}), "Symbol|Legend/*|Pump"},
               {"a label, as it is after its creation", MakePath({drawing, sheet, view, labels[0]}),
                "Symbol|Legend/*|Valve"}};
  for (const auto& [what, path, table] : cases) {
    SCOPED_TRACE(what);
    ZolEngine::PickInTree(path, 1);
    // Started directly, because the helper Start would empty the selection that matters here. A
    // selected label stands for the view it is in.
    ZolEngine::Start("ZolQelLegendTableCreationCmd");
    EXPECT_EQ("The labels of the selected views are listed: 1.", GetScope());
    PressOK();
    EXPECT_EQ("TablePositionState", GetState());
    ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
    EXPECT_EQ(table, ReadSelected());
  }
}

TEST_F(LegendTable, AChosenViewCanBeDeleted)
{
  Start();
  PickOther();
  // The deleted view has to drop out of the choice: after the next pick the count is 1 and not 2,
  // and Pump is not listed.
  Delete(other);
  PickView();
  EXPECT_EQ("The labels of the selected views are listed: 1.", GetScope());
  PressOK();
  ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
  EXPECT_EQ("Symbol|Legend/*|Valve", ReadSelected());
}

TEST_F(LegendTable, WithoutLabelsThereIsAWarningAndNoTable)
{
  // The order matters. The first round deletes the labels after OK, so their lack shows at the
  // click for the position; the second starts without labels and gets the warning at OK.
  for (const bool isDeletedLate : {true, false}) {
    Start();
    if (isDeletedLate) {
      PressOK();
      for (const ZolBaseUnknown_var& label : labels) Delete(label);
      ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
    } else {
      PressOK();
    }
    EXPECT_FALSE(ZolEngine::GetActiveCommand());
    auto* const box = static_cast<ZolVidFraMessageBox*>(
        ZolVidDriver::FindWindow("ZolQelLegendTableCreationCmdAdapterWarning"));
    ASSERT_TRUE(box && box->GetVisibleFlag());
    EXPECT_EQ("There are no labels to be listed.", box->GetInformativeText());
    EXPECT_TRUE(ZolVidDriver::PressStandardButton(box, 32));
    EXPECT_EQ(0, CountTables());
  }
}

TEST_F(LegendTable, WithoutSettingsTheTableStaysAsItIs)
{
  Start();
  PressOK();
  // The settings are missing just while the table is created and are restored before the checks,
  // so that later steps find them again.
  ZolRepositories::SetAvailable("DraftingOptions", false);
  ZolViewerDriver::Click(ZolMathPoint2D(110, 30));
  ZolRepositories::SetAvailable("DraftingOptions", true);
  // Creating the table without settings logs failed checks; two of either kind are expected, hence
  // the repeated texts.
  for (const char* const check : {"BOOL IS FALSE", "BOOL IS FALSE", "ON POINTER ", "ON POINTER "})
    EXPECT_TRUE(ZolCheckLog::Expect(check));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ(1, CountTables());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(0, CountTables());
}
