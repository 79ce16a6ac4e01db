/*
 * Tests the panel and its rows without the command. A PanelOwner stands in the command's place as
 * parent of the panel and writes down each notification as text. The fixture makes a filter, then
 * the panel, then the rows, since a row needs both, and hands the rows to the panel in two lists.
 * Press and Pick forget what was heard, act on the panel and return what it told, so a test can
 * compare an action with its answer.
 */
#include "ViewTest.h"
#include "ZolDftPLMFilterServices.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIAlias.h"
#include "ZolIDriFilter.h"
#include "ZolIDriFilterComponent.h"
#include "ZolIDuiFilterForEdition.h"
#include "ZolQelEditFilterDlg.h"
#include "ZolQelEditFilterListItem.h"
#include "ZolQelEditFilterRules.h"
#include "ZolVidCtlExpander.h"
#include "ZolVidCtlListView.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolVidGP.h"
#include "ZolViewerDriver.h"

namespace {

typedef ZolQelEditFilterListItem Row;

// The names follow each other without a gap, so "CD" means two rows. This works because the tests
// give names of one letter.
std::string ReadNames(const ZolListValZolBaseUnknown_var& rows)
{
  std::string names;
  for (const ZolBaseUnknown_var& row : rows) names += ZolSysDynamicCast<Row>(row)->GetItemName().ToUtf8();
  return names;
}

/** Notes what the panel tells, as in "ChangePick CD". */
class PanelOwner : public ZolCommand {
  ZOL_CLASS(PanelOwner);

public:
  PanelOwner() : ZolCommand(nullptr, "Owner") {}
  ZolNotifPropagationMode AnalyseNotification(ZolCommand*, ZolNotification* notification) override
  {
    std::string text = ZolString(notification->IsA()).Text();
    // The prefix has 6 letters and the ending 12, together 18. A name of 28 letters thus leaves
    // the 10 of "ChangePick".
    text = text.substr(6, text.size() - 18);  // without "ZolQel" and "Notification"
    // The three checks do not exclude each other. A drag is a list notification too, here without
    // rows, which gives "DragAndDrop (filters) A on B".
    if (const auto* const list = dynamic_cast<ZolQelListEditFilterNotification*>(notification)) {
      if (list->GetRows().Size()) text += " " + ReadNames(list->GetRows());
      if (list->GetObjectFiltersFlag()) text += " (filters)";
    }
    if (const auto* const sort = dynamic_cast<ZolQelSortNotification*>(notification))
      text +=
          std::string(" ") + sort->GetCriterion().Text() + (sort->GetDirection() ? " direct" : " indirect");
    if (const auto* const drag = dynamic_cast<ZolQelDragAndDropNotification*>(notification))
      text += " " + ReadNames(drag->GetDraggedRows()) + " on " + ReadNames({drag->GetTarget()});
    // One press may tell several things. They are joined in the order in which they arrive.
    heard += (heard.empty() ? "" : "; ") + text;
    return ZolNotifKept;
  }
  std::string heard;
};
ZOL_REGISTER(PanelOwner, Implementation, ZolCommand, "ZolNull");

/** The panel with the 3D filters A and B and the texts C, D and E. */
class FilterPanelTest : public ViewTest {
protected:
  FilterPanelTest()
  {
    ZolIDriFilter_var made;
    const ZolIDriFilterFactory_var factory = ZolDrawingDriver::NewFilterOwner(view, "Filter");
    factory->CreateFilter(ZolTake(MakePath({drawing, sheet, view}).Clone()), 1, made);
    // The assignment changes to the interface that has AddPath, which MakeRow needs.
    filter = made;
    // Must come before the first MakeRow, which gives the panel to the row.
    ShowPanel();
    for (const char* const name : {"A", "B"}) {
      products.push_back(ZolDftPLMFilterServices::NewFilter(name, nullptr, "PLMWspSpecPVS"));
      filters.Append(MakeRow(ZolPathElement(products.back())));
    }
    for (const char* const name : {"C", "D", "E"}) {
      const ZolIDrwText_var text = AddText(10, 10);
      ZolIAlias_var(text)->SetAlias(name);
      elements.Append(MakeRow(*GetPath(text)));
    }
    panel->SetObjectFilters(filters);
    panel->SetFilteredElements(elements);
  }
  ~FilterPanelTest() override
  {
    // The panel is closed in a turn of its own before its parent goes.
    ClosePanel();
    const ZolEngine::Turn turn;
    owner->RequestDelayedDestruction();
  }

  // Overwrites window and panel, so an earlier pair must have been closed with ClosePanel first.
  void ShowPanel()
  {
    const ZolEngine::Turn turn;
    window = new ZolVidFraWindow(nullptr, "Window");
    panel = new ZolQelEditFilterDlg(owner, "EditFilterCmd", 1, 1, 30, "Test");
    EXPECT_EQ(S_OK, panel->ApplyStyle());
    window->SetApplicativeWidget(panel);
    window->SetVisibleFlag(1);
  }
  void ClosePanel()
  {
    const ZolEngine::Turn turn;
    window->RequestDelayedDestruction();
  }
  // The filter makes the component for the path, and the row takes its modes from it in
  // Initialize. EXPECT is used since ASSERT needs a function that returns nothing.
  ZolBaseUnknown_var MakeRow(const ZolPathElement& path, int filterMode = ZolQelConcealingFilter)
  {
    ZolBaseUnknown_var component;
    filter->AddPath(&path, component);
    const auto row = ZolTake(new Row(component, panel, "Row", 30, filterMode));
    EXPECT_EQ(S_OK, row->Initialize());
    return row;
  }

  // Searches the lists of the fixture, not those of the panel. A row that the panel has removed is
  // therefore still found. An unknown name gives null.
  Row* GetRow(const std::string& name) const
  {
    for (const auto* const list : {&filters, &elements})
      for (const ZolBaseUnknown_var& row : *list)
        if (ReadNames({row}) == name) return ZolSysDynamicCast<Row>(row);
    return nullptr;
  }
  ZolVidCtlListView* GetList(const char* name) const
  {
    return dynamic_cast<ZolVidCtlListView*>(ZolVidDriver::Find(panel, name));
  }
  /** Of the row with that name. */
  ZolVidWidget* Find(const char* rowName, const char* widget) const
  {
    // Goes by what the panel shows at the moment, reading the label of each item, and so follows
    // sorting and removal.
    for (const char* const list : {"ObjectFilters", "FilteredObjects"})
      for (int i = 0; i < GetList(list)->GetSourceModel()->GetCount(); ++i) {
        ZolVidWidget* const row = GetList(list)->GetItemWidget(ZolVidMdlIndex(i));
        const auto* const name = dynamic_cast<ZolVidGPLabel*>(ZolVidDriver::Find(row, "Name"));
        if (name && name->GetText() == ZolUnicodeString(rowName)) return ZolVidDriver::Find(row, widget);
      }
    return nullptr;
  }
  std::string Press(const char* rowName, const char* button)
  {
    owner->heard.clear();
    EXPECT_TRUE(ZolVidDriver::Click(Find(rowName, button))) << button << " of " << rowName;
    return owner->heard;
  }
  std::string Press(const char* button)
  {
    owner->heard.clear();
    EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(panel, button))) << button;
    return owner->heard;
  }
  // The modifiers are held for this one pick and cleared again, so that they do not change the
  // next click.
  std::string Pick(const char* list, int row, unsigned modifiers = 0)
  {
    owner->heard.clear();
    ZolViewerDriver::SetModifiers(modifiers);
    EXPECT_TRUE(ZolVidDriver::PickRow(GetList(list), row));
    ZolViewerDriver::SetModifiers(0);
    return owner->heard;
  }
  // Both calls add to the same list, so 3D filters come first whatever the order of the picks.
  std::string GetSelected() const
  {
    ZolListValZolBaseUnknown_var rows;
    panel->GetSelectedObjectFilters(rows);
    panel->GetSelectedFilteredElements(rows);
    return ReadNames(rows);
  }
  std::string GetSummary() const
  {
    return dynamic_cast<ZolVidGPLabel*>(ZolVidDriver::Find(panel, "SelectionSummary"))->GetText().ToUtf8();
  }

  PanelOwner* owner = new PanelOwner;
  ZolVidFraWindow* window = nullptr;
  ZolQelEditFilterDlg* panel = nullptr;
  ZolIDuiFilterForEdition_var filter;
  std::vector<ZolBaseUnknown_var> products;
  ZolListValZolBaseUnknown_var filters, elements;
};

TEST_F(FilterPanelTest, ASwitchOfASelectedRowIsThatOfAllSelectedOnes)
{
  EXPECT_EQ("SelectObjectFilter A (filters)", Pick("ObjectFilters", 0));
  // A plain pick replaces the selection in both lists, not just in its own.
  EXPECT_EQ("SelectFilteredObject C", Pick("FilteredObjects", 0)) << "in place of A";
  EXPECT_EQ("C", GetSelected());
  Pick("FilteredObjects", 1, ZolVidControl);
  EXPECT_EQ("SelectObjectFilter B (filters)", Pick("ObjectFilters", 1, ZolVidControl));
  EXPECT_EQ("BCD", GetSelected());
  // D is among the selected rows, so its button acts on B, C and D. The panel tells it once for
  // each list, 3D filters first.
  EXPECT_EQ("ChangeCutUncut B (filters); ChangeCutUncut CD", Press("D", "Cut"));
  for (const char* const name : {"A", "B", "C", "D", "E"})
    EXPECT_EQ(std::string("BCD").find(name) != std::string::npos, GetRow(name)->GetItemCutUncutMode())
        << name;
  EXPECT_EQ("ColorPicker B (filters); ColorPicker CD", Press("B", "ColorPicker"));
  // E was not selected. Its button acts on E alone and makes it the new selection.
  EXPECT_EQ("ChangePick E", Press("E", "Pick"));
  EXPECT_EQ("E", GetSelected());
  EXPECT_EQ("ReExecuteFilters A (filters)", Press("A", "Refresh"));
}

TEST_F(FilterPanelTest, RowsThatAreShownAgainTellOnceAndStaySelected)
{
  EXPECT_EQ("Sort Name direct", Press("SortByName"));
  // The same criterion again turns the direction round. Another criterion starts direct.
  EXPECT_EQ("Sort Name indirect", Press("SortByName"));
  EXPECT_EQ("Sort Type direct", Press("SortByType"));
  Pick("FilteredObjects", 0);
  Pick("FilteredObjects", 2, ZolVidShift);
  // Shift has selected C, D and E. Control on a selected row takes it out, which leaves C and E.
  Pick("FilteredObjects", 1, ZolVidControl);
  EXPECT_EQ("CE", GetSelected());
  // Swap counts from 1, so C, D, E becomes E, D, C. The selection must stay with the rows and not
  // with their places.
  elements.Swap(1, 3);
  EXPECT_EQ(S_OK, panel->SetFilteredElements(elements));
  EXPECT_EQ("EC", GetSelected());
  // The rows have been given to the panel twice, yet one press must be told once.
  EXPECT_EQ("ChangeVisu EC", Press("C", "Visibility"));
}

TEST_F(FilterPanelTest, ShiftSelectsFromTheRowThatWasPickedLastWhereverItIsNow)
{
  Pick("FilteredObjects", 0);
  elements.Swap(1, 3);
  panel->SetFilteredElements(elements);
  // C was picked last and now stands at place 2, so Shift on place 1 selects D and C.
  Pick("FilteredObjects", 1, ZolVidShift);
  EXPECT_EQ("DC", GetSelected());
  // C and D are both selected, so both go. The next Shift has no row to start from and selects
  // just the one it hits.
  Press("C", "Remove");
  Pick("FilteredObjects", 0, ZolVidShift);
  EXPECT_EQ("E", GetSelected()) << "it has gone";
}

TEST_F(FilterPanelTest, RemovesTheSelectedRowsAndThePressedOne)
{
  // Stripes follow the place of a row in the list: 'x' for the first and third, '-' for the
  // second.
  const auto getStripes = [this] {
    std::string stripes;
    for (const char* const name : {"C", "D", "E"})
      stripes += GetRow(name)->GetLineColor().GetFactor() > 0 ? 'x' : '-';
    return stripes;
  };
  EXPECT_EQ("", Press("RemoveSelectionButton"));
  EXPECT_EQ("x-x", getStripes());
  EXPECT_EQ("RemoveFilteredElement D", Press("D", "Remove"));
  // E has moved up to the second place and lost its stripe. D still reads '-' because it is found
  // in the fixture's list although it has left the panel.
  EXPECT_EQ("x--", getStripes());
  Pick("ObjectFilters", 0);
  // After the removal of D, place 1 holds E.
  Pick("FilteredObjects", 1, ZolVidControl);
  EXPECT_EQ("RemoveObjectFilter A (filters); RemoveFilteredElement E", Press("RemoveSelectionButton"));
  EXPECT_EQ("", GetSelected());
  EXPECT_EQ(1, GetList("FilteredObjects")->GetSourceModel()->GetCount());
}

TEST_F(FilterPanelTest, ObjectFiltersAreDraggedOntoOthers)
{
  ZolVidCtlListView *const list = GetList("ObjectFilters"), *const others = GetList("FilteredObjects");
  const auto drag = [this](ZolVidCtlListView* from, int fromRow, ZolVidCtlListView* to, int toRow) {
    owner->heard.clear();
    // Places are turned into points of the list. With two rows, place 7 hits none, so nothing is
    // dragged or nothing is hit.
    ZolVidDriver::Drag(from, to, from->GetItemPoint(ZolVidMdlIndex(fromRow)),
                       to->GetItemPoint(ZolVidMdlIndex(toRow)));
    return owner->heard;
  };
  EXPECT_EQ("DragAndDrop (filters) A on B", drag(list, 0, list, 1));
  EXPECT_EQ("DragAndDrop (filters) B on A", drag(list, 1, list, 0));
  EXPECT_EQ("", drag(list, 0, list, 0)) << "onto itself";
  EXPECT_EQ("", drag(list, 0, list, 7)) << "below the last one";
  EXPECT_EQ("", drag(list, 7, list, 0)) << "nothing";
  EXPECT_EQ("", drag(list, 0, others, 0));
  EXPECT_EQ("", drag(others, 0, list, 0));
}

TEST_F(FilterPanelTest, SaysHowManyRowsAreSelected)
{
  const std::string filtersText = "3D filters selected:\u00A0", elementsText = "Elements selected:\u00A0";
  EXPECT_EQ("Nothing selected", GetSummary());
  Pick("FilteredObjects", 0);
  EXPECT_EQ(elementsText + "1", GetSummary());
  Pick("FilteredObjects", 1, ZolVidControl);
  Pick("ObjectFilters", 1, ZolVidControl);
  EXPECT_EQ(filtersText + "1 / " + elementsText + "2", GetSummary());
  // A selection that is changed by code must show in the summary as well, and the part for 3D
  // filters must stay.
  panel->SetSelectedFilteredElements({});
  EXPECT_EQ(filtersText + "1", GetSummary());
  EXPECT_EQ("D", GetList("FilteredObjects")->GetTooltipText(ZolVidMdlIndex(1)).ToUtf8());
}

TEST_F(FilterPanelTest, TheNextPanelHasTheSameListsOpen)
{
  const auto getExpanded = [this] {
    std::string expanded;
    for (const char* const name : {"ObjectFiltersExpander", "ExplicitFilteredExpander"})
      expanded += std::to_string(
          dynamic_cast<ZolVidCtlExpander*>(ZolVidDriver::Find(panel, name))->GetExpandedFlag());
    return expanded;
  };
  EXPECT_EQ("11", getExpanded());
  EXPECT_TRUE(ZolVidDriver::Expand(ZolVidDriver::Find(panel, "ObjectFiltersExpander"), 0));
  // The old panel is gone before the new one is made, so the state of the expanders has to be kept
  // outside the panel.
  ClosePanel();
  ShowPanel();
  EXPECT_EQ("01", getExpanded());
}

TEST_F(FilterPanelTest, ButtonsTellWhatTheUserWants)
{
  const std::pair<const char*, const char*> cases[] = {{"OkButton", "EditFilterOK"},
                                                       {"CancelButton", "EditFilterCancel"},
                                                       {"TileWindowsBox", "TileWindows"},
                                                       {"RetrieveFilters", "AddObjectFilter"},
                                                       {"RunFilters", "RefreshObjectVisu"}};
  // The button has to be shown first. Hidden again at the end, it refuses the click.
  panel->SetRefreshButtonVisibility(1);
  for (const auto& [button, told] : cases) EXPECT_EQ(told, Press(button));
  owner->heard.clear();
  ZolVidCtlListView* const list = GetList("FilteredObjects");
  // Takes the first entry by whatever text it has, so a new wording does not break the test.
  EXPECT_TRUE(ZolVidDriver::PickInMenu(list, list->GetContextualMenu()->GetEntries().front().text));
  EXPECT_EQ("ReframeOn", owner->heard);
  panel->SetTileWindowsEnableFlag(0);
  panel->SetRefreshButtonVisibility(0);
  EXPECT_FALSE(ZolVidDriver::Click(ZolVidDriver::Find(panel, "TileWindowsBox")));
  EXPECT_FALSE(ZolVidDriver::Click(ZolVidDriver::Find(panel, "RunFilters")));
}

// ---- rows

/** The modes of its buttons: visibility, light, pick, cut, colour. */
std::string ReadModes(const Row& row)
{
  std::string modes;
  for (const int mode : {row.GetItemVisuMode(), row.GetItemLowIntMode(), row.GetItemPickMode(),
                         row.GetItemCutUncutMode(), row.GetItemRGBAMode()})
    modes += std::to_string(mode);
  return modes;
}

TEST_F(FilterPanelTest, WhatARowIsGivenIsWhatItsComponentSaysAndWhatTheRowReads)
{
  const ZolVidRGBA red{255, 0, 0, 128};
  const struct {
    ZolQelEditFilterVisualization given;
    // The colour is written as one number: red 255 becomes 255 * 65536 = 16711680, with alpha as a
    // value of its own.
    const char* attributes;  // show, pick, cut, colour, alpha, low intensity; - for an absent one
    const char* modes;
  } cases[] = {
      {{0, 0, 0, 0, 0, nullptr}, "1 1 1 - - 0", "00000"},
      {{0, 1, 1, 0, 0, nullptr}, "1 0 1 - - 1", "01100"},
      {{0, 1, 0, 1, 0, nullptr}, "1 1 0 - - 2", "01010"},
      {{0, 0, 0, 0, 1, std::make_unique<ZolQelRGBA>(red).get()}, "1 1 1 16711680 128 0", "00001"},
      {{0, 0, 0, 0, 1, std::make_unique<ZolQelRGBA>(red, true).get()}, "1 1 1 - 128 0", "00001"},
      {{0, 0, 0, 0, 1, std::make_unique<ZolQelRGBA>(red, false, true).get()}, "1 1 1 16711680 - 0", "00001"},
      {{1, 1, 1, 1, 1, std::make_unique<ZolQelRGBA>(red).get()}, "0 1 1 - - 0", "10000"},
  };
  Row* const row = GetRow("C");
  const ZolIDriFilterComponent_var component = row->GetFilterComponent();
  for (const auto& [given, attributes, modes] : cases) {
    EXPECT_EQ(S_OK, row->ApplyVisualization(given));
    std::string written;
    // The kinds must follow each other without a gap, beginning at 0, where no space is put in
    // front. Their order is that of the text in the table.
    for (int kind = ZolDriFilterShow; kind <= ZolDriFilterLowIntensity; ++kind) {
      int value = 0;
      const bool isPresent = component->GetAttribute(kind, value) == S_OK;
      written += (kind ? " " : "") + (isPresent ? std::to_string(value) : "-");
    }
    EXPECT_EQ(attributes, written);
    EXPECT_EQ(modes, ReadModes(*row)) << attributes;
    ZolQelEditFilterVisualization read;
    EXPECT_EQ(S_OK, row->ReadVisualization(read));
    // A hidden row drops its other switches: given all five it reads "10000". It is therefore not
    // compared with what it was given.
    EXPECT_TRUE(read.IsEquivalent(given) || given.invisibility) << attributes;
    // A second row on the same component must read the same modes, which proves that they are
    // stored there and not in the first row.
    const auto again = ZolTake(new Row(component, panel, "Row", 30, ZolQelConcealingFilter));
    again->Initialize();
    EXPECT_EQ(modes, ReadModes(*again)) << attributes;
  }
  // A switch takes 0 or 1. The value 2 is refused and noted in the log, and the row keeps the
  // modes of the last case.
  EXPECT_EQ(E_UNEXPECTED, row->ApplyVisualization({2, 0, 0, 0, 0, nullptr}));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ("10000", ReadModes(*row));
}

TEST_F(FilterPanelTest, SwitchesExcludeEachOther)
{
  // The digits stand in the order of ReadModes. Pressed on "01100", Visibility hides the row in
  // mode 0 but clears it to "00000" in mode 1. LowIntensity on a hidden row shows it again, and
  // Cut, when on, goes off without touching the rest.
  const struct {
    int filterMode;
    const char *before, *button, *after;
  } cases[] = {
      {0, "00000", "Visibility", "10000"}, {0, "10000", "Visibility", "00000"},
      {0, "01100", "Visibility", "10000"}, {1, "01100", "Visibility", "00000"},
      {1, "00000", "Visibility", "10000"}, {0, "10000", "LowIntensity", "01000"},
      {0, "01000", "Pick", "01100"},       {0, "01110", "Cut", "01100"},
      {0, "00000", "Color", "00000"},
  };
  for (const auto& [filterMode, before, button, after] : cases) {
    const ZolIDrwText_var text = AddText(0, 0);
    ZolIAlias_var(text)->SetAlias("F");
    const ZolBaseUnknown_var item = MakeRow(*GetPath(text), filterMode);
    Row* const row = ZolSysDynamicCast<Row>(item);
    row->ApplyVisualization({before[0] - '0', before[1] - '0', before[2] - '0', before[3] - '0', 0, nullptr});
    // The new row is the only element in the panel now, so the name F finds this one and none of
    // an earlier case.
    panel->SetFilteredElements({item});
    Press("F", button);
    EXPECT_EQ(after, ReadModes(*row)) << before << " " << button << " in a filter of mode " << filterMode;
  }
}

TEST_F(FilterPanelTest, RowsAreSortedByWhatTheyShow)
{
  const auto color = [](unsigned char r, unsigned char g) { return ZolQelRGBA({r, g, 0, 255}); };
  // Named variables, since the rows below are given their addresses.
  const ZolQelRGBA red = color(255, 0), green = color(0, 255);
  GetRow("C")->ApplyVisualization({0, 0, 1, 0, 1, &green});
  GetRow("D")->ApplyVisualization({1, 0, 0, 0, 0, nullptr});
  GetRow("E")->ApplyVisualization({0, 1, 0, 1, 1, &red});
  // Direct puts the rows with the switch on first, as in "ECD" for Cut, where E alone has it. Rows
  // that are equal keep their order in both directions, so Type gives "CDE" twice. For names,
  // direct runs from E down to C.
  const struct {
    const char *criterion, *direct, *indirect;
  } cases[] = {{"Name", "EDC", "CDE"}, {"Visu", "DCE", "CED"}, {"LowInt", "ECD", "CDE"},
               {"Pick", "CDE", "DEC"}, {"Cut", "ECD", "CDE"},  {"RGBA", "ECD", "DCE"},
               {"Type", "CDE", "CDE"}};
  for (const auto& [criterion, direct, indirect] : cases)
    for (const bool isDirect : {true, false}) {
      // A copy, so that each sort starts from C, D, E and not from the result of the one before.
      ZolListValZolBaseUnknown_var rows = elements;
      rows.Sort(ZolQelFindRowComparison(criterion, isDirect));
      EXPECT_EQ(isDirect ? direct : indirect, ReadNames(rows)) << criterion;
    }
  // An unknown criterion gives no comparison, and this must be checked before it is used to sort.
  EXPECT_FALSE(ZolQelFindRowComparison("Size", true));
}

}  // namespace
