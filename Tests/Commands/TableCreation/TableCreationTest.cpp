/*
 * Gives the tests of table creation their hands and eyes: it types into the panel, presses the bar
 * and turns what is shown into short strings. GetPanelCounts, GetLabel, GetPreview and GetBar
 * return an empty string when there is nothing to see, so absence can be compared like any other
 * result. Label, preview and tables are looked up from the current window or its active view, so a
 * test that changes these changes what it reads. ExpectCreated brings the parts together at the
 * end of a command.
 */
#include "TableCreationTest.h"

#include <cstdio>

#include "ZolAnnotationCorners.h"
#include "ZolBarView.h"
#include "ZolDlgDriver.h"
#include "ZolFeatureObject.h"
#include "ZolFrmEditor.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolIDrwAssociativePosition.h"
#include "ZolISO.h"
#include "ZolISpecObject.h"
#include "ZolQelBarViewGroup.h"
#include "ZolQelBarViewItem.h"
#include "ZolQelBarViewModel.h"
#include "ZolQelTableLightModel.h"
#include "ZolQozCoordConverter.h"
#include "ZolVidCtlEditor.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolVidGP.h"
#include "ZolVidLay2DSyncToViewpointConstraints.h"
#include "ZolViewer.h"
#include "ZolViewerDriver.h"

TableCreationTest::TableCreationTest()
{
  ZolViewerDriver::SetZoom(4);
  // Snapping would move a click away from the point that the test names.
  SetOption("SnapToPaperGridSetting", 0);
}

// Rows are 10 high and columns 20 wide, so a table of 2 by 2 measures 40 by 20 and hangs down from
// topLeft.
ZolIDrwTable_var TableCreationTest::AddTable(const ZolMathPoint2D& topLeft, int rows, int columns) const
{
  ZolIDrwTable_var table;
  ZolIAnnBaseFactory_var(view)->CreateTable(topLeft, rows, columns, 10, 20, table);
  return table;
}

// The tables are updated after the line has moved, so that they can follow it. This reaches the
// tables of the active view.
void TableCreationTest::MoveLine(const ZolBaseUnknown_var& line, const ZolMathVector2D& by) const
{
  const ZolEngine::Turn turn;
  ZolSysDynamicCast<ZolFeatureObject>(line)->Transform(ZolMathTransformation2D(by));
  for (const ZolIDrwTable_var& table : GetTables()) ZolISpecObject_var(table)->Update();
}

// ---- the panel

ZolVidWidget* TableCreationTest::FindInPanel(const char* name)
{
  return ZolVidDriver::Find(ZolVidDriver::FindWindow("TableCreationPanel"), name);
}

// Columns come first, as in "3x1". A panel that exists but is hidden counts as absent.
std::string TableCreationTest::GetPanelCounts()
{
  const auto* const window = ZolVidDriver::FindWindow("TableCreationPanel");
  if (!window || !window->GetVisibleFlag()) return "";
  const auto read = [](const char* editor) {
    return dynamic_cast<ZolVidCtlEditor*>(FindInPanel(editor))->GetText().ToUtf8();
  };
  return read("ColumnEditor") + "x" + read("RowEditor");
}

std::string TableCreationTest::GetFocus()
{
  const ZolVidWidget* const widget = ZolVidWidget::GetFocus();
  return widget ? widget->GetName().Text() : "";
}

// The widget is looked up once, so text and key go to the same one even if typing moves the focus.
// An empty text sends the key alone.
void TableCreationTest::Type(const ZolUnicodeString& text, ZolVidKey key)
{
  ZolVidWidget* const editor = ZolVidWidget::GetFocus();
  if (!text.IsEmpty()) ZolVidDriver::Type(editor, text);
  ZolVidDriver::Key(editor, key);
}

void TableCreationTest::PressOk() { ZolVidDriver::Click(FindInPanel("OkButton")); }

// ---- above the drawing

std::string TableCreationTest::GetLabel()
{
  // The first visible widget with a label called TextTop gives the text. Widgets of another
  // window's viewer are not searched.
  for (ZolVidWidget* const widget : ZolVidGetWidgetsSyncWithViewpoint(ZolViewer::GetCurrentViewer()))
    if (widget->GetVisibleFlag())
      if (auto* const text = dynamic_cast<ZolVidGPLabel*>(ZolVidDriver::Find(widget, "TextTop")))
        return text->GetText().ToUtf8();
  return "";
}

// Rounding to three decimals hides small errors of calculation. Adding 0 turns a negative zero
// into a plain one: -0.0002 is rounded to -0, which would otherwise be printed as "-0".
static std::string Print(const ZolMathPoint2D& point)
{
  char text[60];
  std::snprintf(text, sizeof text, "(%g, %g)", std::round(point.GetX() * 1e3) / 1e3 + 0,
                std::round(point.GetY() * 1e3) / 1e3 + 0);
  return text;
}

/** The lower left and the upper right corner on the sheet. */
static std::string PrintFrame(const ZolIDrwTable_var& table, const ZolPathElement& view)
{
  // The corners come in coordinates of the view and are converted in place. They are the table's
  // own corners, so in a turned table the lower left one need not be the lowest.
  ZolAnnotationCorners corners(table);
  const ZolQozCoordConverter converter(&view);
  converter.LeafToTop(corners.bottomLeft);
  converter.LeafToTop(corners.topRight);
  return Print(corners.bottomLeft) + " " + Print(corners.topRight);
}

// Columns before rows, the reverse of the order in CreateTable, to match the panel and the label.
static std::string PrintSize(const ZolIDrwTable_var& table)
{
  int rows = 0, columns = 0;
  table->GetNumberOfRows(rows);
  table->GetNumberOfColumns(columns);
  return std::to_string(columns) + "x" + std::to_string(rows);
}

// Follows the current editor, so after a change of window or view the functions built on it look
// elsewhere.
static ZolPathElement GetActiveView()
{
  ZolPathElement view;
  ZolFrmEditor::GetCurrentEditor()->GetWorkingPath(view);
  return view;
}

std::string TableCreationTest::GetPreview()
{
  const ZolISO& shown = *ZolFrmEditor::GetCurrentEditor()->GetISO();
  // The first light model among the shown objects is taken as the preview; other objects are
  // passed over.
  for (int i = 0; i < shown.GetSize(); ++i)
    if (ZolQelTableLightModel::Find(shown[i]))
      return PrintFrame(shown[i], GetActiveView()) + " " + PrintSize(shown[i]);
  return "";
}

std::string TableCreationTest::GetArrows()
{
  std::string names;
  for (const ZolHandleState& handle : ZolViewerDriver::Handles())
    if (handle.shown && !ZolViewerDriver::RecordsOfHandle(handle.name).empty())
      names += (names.empty() ? "" : " ") + std::string(handle.name.Text());
  return names;
}

std::string TableCreationTest::GetBar()
{
  ZolBarView* const bar = ZolDlgDriver::FindBar("TableBarView");
  if (!bar || !bar->IsVisible()) return "";
  std::string names;
  for (const ZolBaseUnknown_var& component :
       ZolSysDynamicCast<ZolQelBarViewModel>(bar->GetModel())->GetBarViewComponents()) {
    const auto* const group = ZolSysDynamicCast<ZolQelBarViewGroup>(component);
    if (!group) continue;
    const auto& items = group->GetItems();
    // Items are numbered from 1, and so is the current one, which gets a "!" behind its name.
    for (int i = 1; i <= items.Size(); ++i)
      names += (names.empty() ? "" : " ") +
               std::string(ZolSysDynamicCast<ZolQelBarViewItem>(items[i])->GetOptionName().Text()) +
               (group->GetCurrent() == i ? "!" : "");
  }
  return names;
}

void TableCreationTest::PressBar(const char* item)
{
  EXPECT_TRUE(ZolDlgDriver::PressBar(ZolDlgDriver::FindBar("TableBarView"), item)) << item;
}

// Uses the same key as GetRememberedMode, so a test can set the mode before Start and read it
// again afterwards.
void TableCreationTest::RememberMode(int mode)
{
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")
      ->WritePreference("ZolQelTableCreationCmd", &mode);
}

int TableCreationTest::GetRememberedMode()
{
  // -1 is returned if ReadPreference writes nothing.
  int mode = -1;
  ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession")
      ->ReadPreference("ZolQelTableCreationCmd", &mode);
  return mode;
}

// Looks at what the command displays and not at the tables, so it serves after a cancelled command
// as well as after a finished one.
void TableCreationTest::ExpectNothingLeft()
{
  EXPECT_FALSE(ZolVidDriver::FindWindow("TableCreationPanel"));
  EXPECT_FALSE(ZolDlgDriver::FindBar("TableBarView"));
  EXPECT_EQ(GetLabel(), "");
  EXPECT_EQ(GetPreview(), "");
  EXPECT_EQ(ZolFrmEditor::GetCurrentEditor()->GetHSO()->GetSize(), 0);
}

// ---- the tables

std::vector<ZolIDrwTable_var> TableCreationTest::GetTables() const
{
  ZolListValZolBaseUnknown_var all;
  ZolIAnnAnnotationSet_var(GetActiveView().GetLeafElement())->GetAnnotations(all);
  std::vector<ZolIDrwTable_var> tables;
  // The table variable stays empty for annotations of another kind, and that sorts them out.
  for (const ZolBaseUnknown_var& each : all)
    if (const ZolIDrwTable_var table = each) tables.push_back(table);
  return tables;
}

// Needs at least one table in the active view. The last in the list is taken as the newest.
std::string TableCreationTest::GetFrame() const { return PrintFrame(GetTables().back(), GetActiveView()); }

// Ends with a redo, so the table is still there for the caller. An ASSERT that fails leaves this
// function but not the calling test.
void TableCreationTest::ExpectCreated(const std::string& expected) const
{
  // Reads the tables afresh, so the second call describes what the redo has brought back.
  const auto describe = [this] {
    const ZolIDrwTable_var table = GetTables().back();
    ZolDrwAnchorPoint anchor = ZolDrwAnchorTopLeft;
    table->GetAnchorPoint(&anchor);
    ZolIDrwAssociativePosition_var link;
    table->GetAssociativePosition(link);
    return GetFrame() + " " + PrintSize(table) + " anchor " + std::to_string(anchor) +
           (link ? " linked" : " free");
  };
  EXPECT_EQ(ZolEngine::GetActiveCommand(), nullptr);
  ExpectNothingLeft();
  const std::vector<ZolIDrwTable_var> tables = GetTables();
  ASSERT_FALSE(tables.empty());
  EXPECT_EQ(describe(), expected);
  // The new table has to be selected, and nothing besides it.
  const auto selected = ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetPaths();
  ASSERT_EQ(selected.size(), 1u);
  EXPECT_TRUE(ZolIDrwTable_var(selected.front()->GetLeafElement()) == tables.back());

  ASSERT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(GetTables().size() + 1, tables.size());
  ASSERT_TRUE(ZolEngine::Redo());
  ASSERT_EQ(GetTables().size(), tables.size());
  // The same object has to return, not a copy: an equal description alone would not tell them
  // apart.
  EXPECT_TRUE(GetTables().back() == tables.back());
  EXPECT_EQ(describe(), expected);
}
