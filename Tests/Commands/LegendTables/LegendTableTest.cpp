#include "DrawingTest.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIAlias.h"
#include "ZolIAnnImageStreamEditor.h"
#include "ZolIAnnLegendTableItem.h"
#include "ZolIDftAnnotation.h"
#include "ZolIDftStyleManager.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTableModel.h"
#include "ZolVidCtlCombo.h"
#include "ZolVidDriver.h"
#include "ZolVidFraMessageBox.h"
#include "ZolVidGP.h"
#include "ZolViewerDriver.h"

/** Two labels in the active view and one beside it, one on a second sheet. */
class LegendTable : public DrawingTest {
protected:
  LegendTable()
  {
    ZolIAnnBaseFactory_var(valve)->CreateText(0, 0, "V");
    ZolIAnnBaseFactory_var(pump)->CreateText(0, 0, "P");
    const struct {
      ZolBaseUnknown_var view;
      const char* name;
    } names[] = {{view, "Front"}, {other, "Side"}, {third, "Top"}};
    for (const auto& [named, name] : names) ZolIAlias_var(named)->SetAlias(name);
    AddLabel(view, valve, "Valve");
    AddLabel(view, valve, "Valve");
    AddLabel(other, pump, "Pump");
    AddLabel(third, valve, "Valve");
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
  static void Start() { ZolEngine::Start("ZolQelLegendTableCreationCmd"); }
  static ZolVidWidget* Find(const char* name)
  {
    return ZolVidDriver::Find(ZolVidDriver::FindWindow("LegendTablePanel"), name);
  }
  static void Click(const char* name) { EXPECT_TRUE(ZolVidDriver::Click(Find(name))) << name; }
  static void Type(const char* name, const char* text)
  {
    ZolVidDriver::SetFocus(Find(name));
    for (int i = 0; i < 20; ++i) ZolVidDriver::Key(Find(name), ZolVidKeyDelete);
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
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(0, CountTables());
  }
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ(1, CountTables());
}
