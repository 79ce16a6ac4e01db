/*
 * Sets up a drawing with a filter, plays the user by clicks in the viewer and in the panels, and
 * puts the filter into short texts that tests compare. The constructor builds the objects, but
 * panels and bar exist only once Start has run the command. The rows being edited and the filter
 * in the drawing are described by the same method, so both texts use the same words. Texts and
 * rows are numbered from 1, the indexes of the list's model from 0.
 */
#include "EditFilterTest.h"

#include <cstdio>

#include "Zol3DViewer.h"
#include "ZolAdapterAfrCtxBar.h"
#include "ZolCmdStarter.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolIDriFilter.h"
#include "ZolIDriFilterComponent.h"
#include "ZolIDuiFilterForEdition.h"
#include "ZolQelEditFilterListItem.h"
#include "ZolVidCtlListView.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

// The texts stand in a column: T1 at (10, 20), T2 at (10, 40), T3 at (10, 60).
static ZolMathPoint2D GetPlace(int text) { return {10, 20.0 * text}; }

EditFilterTest::EditFilterTest()
{
  drawing = ZolDrawingDriver::NewDrawing(1);
  sheet = drawing->GetCurrentSheet();
  view = ZolDrawingDriver::AddView(sheet, 1, {0, 0});
  filterOwner = ZolDrawingDriver::NewFilterOwner(view, "Section A");
  for (int i = 0; i < 3; ++i) texts[i] = AddText(GetPlace(i + 1), ZolString("T") + (i + 1));
  ZolFrmLayout* const layout = ZolFrmLayout::GetCurrentLayout();
  layoutWindow = layout->GetCurrentWindow();
  // The preview shares the editor of the layout's window, so both show the same document.
  previewWindow = new ZolFrmNavigGraphicWindow("Preview", layoutWindow->GetEditor());
  previewWindow->SetViewer(new Zol3DViewer(previewWindow, "Space", 0, 800, 600));
}

EditFilterTest::~EditFilterTest()
{
  const ZolEngine::Turn turn;
  // The pointer is weak, so a window that has gone during the test is skipped. The other is asked
  // to go later instead of being deleted here.
  if (previewWindow) previewWindow->RequestDelayedDestruction();
}

void EditFilterTest::Start(const char* command, void* argument)
{
  {
    // The inner block ends this turn before the command starts, so the view is already selected by
    // then.
    const ZolEngine::Turn turn;
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(ZolTake(MakePath({drawing, sheet, view}).Clone()));
  }
  ZolEngine::Start(command, argument);
}

// ---- in the viewer

void EditFilterTest::Press(int text, unsigned modifiers)
{
  ZolViewerDriver::SetModifiers(modifiers);
  // Clicks a little beside the text's anchor: Press(2) goes to (11, 38.5). The modifiers are reset
  // afterwards, or they would hold for the next clicks too.
  ZolViewerDriver::Click(GetPlace(text) + ZolMathVector2D(1, -1.5));
  ZolViewerDriver::SetModifiers(0);
}

// At the height of T3, but 50 to the right of it.
void EditFilterTest::PressFreeSpace() { ZolViewerDriver::Click(ZolMathPoint2D(60, 60)); }

// The rows of the bar that exist at the moment. Without a bar there are none, so PressBar returns
// false and ReadBar gives "".
static std::vector<ZolAfrCtxComponent*> GetBarRows()
{
  std::vector<ZolAfrCtxComponent*> rows;
  for (const char* const name : {"AfrContextBarRow1", "AfrContextBarRow2"})
    if (auto* const row = ZolFindContextBarRow("ZolQelEditFilter_AfrCtxBar", name)) rows.push_back(row);
  return rows;
}

bool EditFilterTest::PressBar(const char* button)
{
  for (ZolAfrCtxComponent* const row : GetBarRows())
    if (ZolCmdStarter* const starter = row->FindStarter(button)) return starter->Start();
  return false;
}

std::string EditFilterTest::ReadBar()
{
  std::string all;
  for (const ZolAfrCtxComponent* const row : GetBarRows())
    for (const ZolString& name : row->GetChildren())
      all += (all.empty() ? "" : " ") + std::string(name.Text());
  return all;
}

// ---- in the panels

ZolVidWidget* EditFilterTest::Find(const char* name)
{
  for (ZolVidFraWindow* const window : ZolVidDriver::GetVisibleWindows())
    if (ZolVidWidget* const found = ZolVidDriver::Find(window, name)) return found;
  return nullptr;
}

bool EditFilterTest::PressButton(const char* name) { return ZolVidDriver::Click(Find(name)); }

ZolVidCtlListView* EditFilterTest::GetList(const char* name)
{
  return ZolSysDynamicCast<ZolVidCtlListView>(Find(name));
}

// The list must be open; the row counts from 1.
ZolQelEditFilterListItem* EditFilterTest::GetRow(int row, const char* list)
{
  return ZolSysDynamicCast<ZolQelEditFilterListItem>(
      GetList(list)->GetSourceModel()->GetItem(ZolVidMdlIndex(row - 1)));
}

bool EditFilterTest::PressRowButton(int row, const char* button, const char* list)
{
  return ZolVidDriver::Click(
      ZolVidDriver::Find(GetList(list)->GetItemWidget(ZolVidMdlIndex(row - 1)), button));
}

std::string EditFilterTest::Describe(const ZolBaseUnknown_var& component) const
{
  // One component seen through two interfaces: the first gives its name and compares paths, the
  // second gives the attributes.
  const ZolIDuiFilterComponentForEdition_var edited = component;
  const ZolIDriFilterComponent_var read = component;
  ZolUnicodeString name;
  edited->GetName(name);
  std::string text = name.ToUtf8();
  // A component that stands for one of the three texts is called "T1" to "T3"; another keeps its
  // own name.
  for (int i = 0; i < 3; ++i)
    if (edited->CompareWithPath(GetPath(texts[i])) == S_OK) text = "T" + std::to_string(i + 1);

  // The positions are the numbers passed to GetAttribute, so the order matters and nothing may be
  // inserted between them.
  enum { Show, Pick, Cut, Color, Alpha, LowIntensity };
  // The result of the call is ignored: an attribute that is not set is expected to leave the given
  // default in place.
  const auto get = [&](int kind, int absent) {
    int value = absent;
    read->GetAttribute(kind, value);
    return value;
  };
  if (!get(Show, 1)) text += " hidden";
  if (get(LowIntensity, 0)) text += " pale";
  if (!get(Pick, 1)) text += " unpickable";
  if (!get(Cut, 1)) text += " uncut";
  char color[20];
  // -1 stands for no colour, so black, which is 0, is still written, as 0x000000. The same holds
  // for a transparency of 0 below.
  if (get(Color, -1) >= 0 && std::snprintf(color, sizeof color, " 0x%06X", get(Color, 0))) text += color;
  if (get(Alpha, -1) >= 0) text += " alpha " + std::to_string(get(Alpha, 0));
  return text;
}

std::string EditFilterTest::ReadRows(const char* list)
{
  ZolVidCtlListView* const shown = GetList(list);
  if (!shown) return "no list";
  const auto& selected = shown->GetSelectionModel()->GetSelectedIndexes();
  std::string all;
  for (int i = 0; i < shown->GetSourceModel()->GetCount(); ++i) {
    ZolQelEditFilterListItem* const row = GetRow(i + 1, list);
    const std::string text = Describe(row->GetFilterComponent());
    // The row's button must be in mode 1 exactly when the word is in the text, so each reading of
    // the list also compares the buttons with the filter.
    const auto expectButton = [&](const char* word, int mode) {
      EXPECT_EQ(mode == 1, text.find(word) != text.npos) << "the row of " << text << " shows " << mode;
    };
    expectButton(" hidden", row->GetItemVisuMode());
    expectButton(" pale", row->GetItemLowIntMode());
    expectButton(" unpickable", row->GetItemPickMode());
    expectButton(" uncut", row->GetItemCutUncutMode());
    all += (i ? ", " : "") + text;
    if (std::ranges::count(selected, ZolVidMdlIndex(i))) all += "*";
  }
  return all;
}

// Asks the filter's owner and not the panels, so it also works after the command has ended.
std::string EditFilterTest::ReadCommitted()
{
  ZolIDriFilter_var filter;
  const ZolVar<ZolPathElement> path = ZolTake(MakePath({drawing, sheet, view}).Clone());
  ZolIDriFilterFactory_var(filterOwner)->CreateFilter(path, 1, filter);
  ZolListValZolBaseUnknown_var components;
  ZolIDuiFilterForEdition_var(filter)->GetComponents(components);
  std::string all;
  for (const ZolBaseUnknown_var& component : components)
    all += (all.empty() ? "" : ", ") + Describe(component);
  return all;
}
