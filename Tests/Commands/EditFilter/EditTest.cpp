/*
 * Follows the editing of a filter from the first pick to its end: by OK, by giving up, and by undo
 * and redo on either side of that. Three things are compared: the rows in the panel, the filter in
 * the drawing and what the viewer draws. They differ while the command runs, since only OK writes
 * to the drawing. Until then an undo takes back one action; afterwards a single one takes back the
 * whole edit.
 */
#include "EditFilterTest.h"
#include "ZolCommandHeader.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolHostEditFilterCmd.h"
#include "ZolQelEditFilterListItem.h"
#include "ZolQerFilterAndClippingController.h"
#include "ZolQerWidgetManager.h"
#include "ZolSettingRepository.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolViewerDriver.h"

namespace {

/** One that shows what it lists, and offers to select all annotations. */
class DisplayingFilterCmd : public ZolHostEditFilterCmd {
  ZOL_CLASS(DisplayingFilterCmd);

public:
  // Adds to the options of the base class instead of replacing them.
  DisplayingFilterCmd()
  {
    _filterMode = ZolQelDisplayingFilter;
    _options |= SelectsAllAnnotations;
  }
};
ZOL_REGISTER(DisplayingFilterCmd, Implementation, ZolHostEditFilterCmd, "ZolNull");
ZOL_FACTORY(DisplayingFilterCmd);

}  // namespace

class EditTest : public EditFilterTest {
protected:
  static std::string GetPrompt() { return ZolEngine::GetPrompt().ToUtf8(); }
  /** 1 when the list was left open. */
  static int ReadPreference(const char* name)
  {
    // With -1 as the start, a preference that was not read is not mistaken for a closed list.
    int value = -1;
    ZolSysPreferenceRepository::GetPreferenceRepository("VisualFilterManagement")
        ->ReadPreference(name, &value);
    return value;
  }
  /** Whether the picture shows the text. */
  bool IsDrawn(int text) { return !ZolViewerDriver::RecordsOf(texts[text - 1]).empty(); }
  void SetHidden(const ZolBaseUnknown_var& object, bool isHidden)
  {
    ZolDftVisPropertiesToolbox::SetShowMode(object, isHidden ? ZolHidden : ZolShown, 1);
  }
  static bool IsHidden(const ZolBaseUnknown_var& object)
  {
    ZolShowAttribut show = ZolShown;
    ZolDftVisPropertiesToolbox::GetShowMode(object, show);
    return show == ZolHidden;
  }
};

TEST_F(EditTest, PickedElementsAreHiddenAndOneUndoShowsThemAgain)
{
  Start();
  Press(1);
  EXPECT_EQ("1_FilteredObject", std::string(GetRow(1)->GetName()));
  EXPECT_EQ("T1 hidden*", ReadRows());
  EXPECT_EQ(3, ZolCommandHeader::GetHeaderFromList("ZolQelEditFilterVisibilityHdr")->GetCmdState());
  Press(2);
  EXPECT_EQ("T1 hidden, T2 hidden*", ReadRows());
  EXPECT_TRUE(IsDrawn(1)) << "until it is confirmed";
  // The preview already has the filter while the drawing does not, and the sheet browser is away
  // as long as the command runs. OK reverses all of this.
  EXPECT_TRUE(ZolQerFilterAndClippingController::GetFilter(previewWindow));
  EXPECT_FALSE(layoutWindow->IsSheetBrowserShown());

  PressButton("OkButton");
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("T1 hidden, T2 hidden", ReadCommitted());
  EXPECT_FALSE(IsDrawn(1) || IsDrawn(2));
  EXPECT_FALSE(ZolQerFilterAndClippingController::GetFilter(previewWindow));
  EXPECT_TRUE(layoutWindow->IsSheetBrowserShown() && previewWindow->IsSheetBrowserShown());
  EXPECT_EQ(1, ReadPreference("ObjectFiltersListTest"));
  EXPECT_EQ(1, ReadPreference("FilteredElementsListTest"));

  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", ReadCommitted());
  EXPECT_TRUE(IsDrawn(1) && IsDrawn(2));
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("T1 hidden, T2 hidden", ReadCommitted());
}

TEST_F(EditTest, EachActionIsUndoneWithinTheCommand)
{
  // The prompt is part of the state, so an undo that restores only the rows fails.
  const auto readAll = [this] { return ReadRows() + " " + GetPrompt(); };
  Start();
  // The first entry is the state before any action, so entry i is the state after action i: eight
  // entries for seven actions.
  std::vector<std::string> seen{readAll()};
  const auto act = [&](const std::function<void()>& action, const char* then) {
    action();
    EXPECT_EQ(then, ReadRows());
    seen.push_back(readAll());
  };
  act([&] { Press(1); }, "T1 hidden*");
  act([&] { Press(2); }, "T1 hidden, T2 hidden*");
  // Kept to check later that a redo brings back this very object and not a copy.
  const ZolBaseUnknown_var row = GetRow(2);
  act([&] { PressBar("ColorCtxBarOption"); }, "T1 hidden, T2 pale*");
  // With Control the selection grows, and T3 gets the look chosen last, pale.
  act([&] { Press(3, ZolMouseEvent::Control); }, "T1 hidden, T2 pale*, T3 pale*");
  // A button of a row that is not selected selects this row alone; the change does not reach T2
  // and T3.
  act([&] { PressRowButton(1, "Cut"); }, "T1 uncut*, T2 pale, T3 pale");
  act([&] { PressRowButton(1, "Remove"); }, "T2 pale, T3 pale");
  // T3 is listed already, so this only selects it.
  act([&] { Press(3); }, "T2 pale, T3 pale*");
  // The second round shows that undoing and redoing everything leaves the history usable.
  for (int round = 0; round < 2; ++round) {
    // The last entry is the present state, so the way back starts one before it, at 6, and ends at
    // 0.
    for (int i = static_cast<int>(seen.size()) - 2; i >= 0; --i) {
      EXPECT_TRUE(ZolEngine::Undo());
      EXPECT_EQ(seen[i], readAll()) << "undone to " << i;
    }
    for (std::size_t i = 1; i < seen.size(); ++i) {
      EXPECT_TRUE(ZolEngine::Redo());
      EXPECT_EQ(seen[i], readAll()) << "redone to " << i;
      // After the second action the second row is T2, as when the object was fetched. Once T1 is
      // removed, that place belongs to T3.
      if (i == 2) {
        EXPECT_EQ(row, GetRow(2)) << "the same object";
      }
    }
  }
  // Back at the start the last chosen look is forgotten as well: the next pick is hidden, not
  // pale.
  for (std::size_t i = 1; i < seen.size(); ++i) EXPECT_TRUE(ZolEngine::Undo());
  Press(2);
  EXPECT_EQ("T2 hidden*", ReadRows()) << "as the very first pick";
  ZolEngine::Escape();
}

TEST_F(EditTest, ListedElementsAreSelectedFirstAndPaintedWhenTheUserChoosesInTheBar)
{
  Start();
  Press(1);
  PressBar("ColorCtxBarOption");
  PressButton("OkButton");
  EXPECT_EQ("T1 pale", ReadCommitted());

  Start();
  Press(1);
  EXPECT_EQ("T1 pale*", ReadRows()) << "selected only";
  // In a filter that already lists something, T3 is first only selected and the rows stay as they
  // are. The choice in the bar then lists it.
  Press(3);
  EXPECT_EQ("T1 pale", ReadRows());
  PressBar("VisibilityCtxBarOption");
  EXPECT_EQ("T1 pale, T3 hidden*", ReadRows());
  // After that choice a pick lists the element at once, with the same look.
  Press(2);
  EXPECT_EQ("T1 pale, T3 hidden, T2 hidden*", ReadRows());
  PressFreeSpace();
  Press(2);
  EXPECT_EQ("T1 pale, T3 hidden, T2 hidden*", ReadRows());
  EXPECT_EQ("Select elements, and choose in the bar what the filter does to them", GetPrompt());
  // T1 is selected without being changed. The button then acts on it alone and turns pale into
  // hidden.
  Press(1);
  PressBar("VisibilityCtxBarOption");
  EXPECT_EQ("T1 hidden*, T3 hidden, T2 hidden", ReadRows())
      << "what is selected, not what was picked in add mode";
  ZolEngine::Escape();
  EXPECT_EQ("T1 pale", ReadCommitted());
}

/** However the command ends: all is as before it. */
TEST_F(EditTest, WhatTheUserGivesUpLeavesNothing)
{
  // The last two ways start a command while this one runs, so it is ended from outside.
  const std::pair<const char*, std::function<void()>> ends[] = {
      {"Cancel", [] { PressButton("CancelButton"); }},
      {"Escape", [] { ZolEngine::Escape(); }},
      {"another command", [] { ZolEngine::Start("ZolDrwQuickDimCmd"); }},
      {"the same again", [this] { Start(); }},
  };
  for (const auto& [name, end] : ends) {
    // The view is hidden first so that the end can be seen to hide it again. The titles are read
    // after this, so only what the command leaves counts.
    SetHidden(view, true);
    const std::string titles = GetUndoTitles();
    Start();
    EXPECT_FALSE(IsHidden(view)) << "while it is edited";
    Press(1);
    EXPECT_EQ("T1 hidden*", ReadRows());
    // Takes back the pick, but not the showing of the view, which belongs to the whole command.
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_FALSE(IsHidden(view)) << "after an undo, too";
    Press(1);
    end();
    // Here a new command is running, so it is checked on its own: it starts without rows, and its
    // bar appears at the first pick. It needs an Escape before the view can be hidden again.
    if (std::string(name) == "the same again") {
      EXPECT_EQ("", ReadRows());
      EXPECT_TRUE(ZolQerFilterAndClippingController::GetFilter(previewWindow)) << "that of the new command";
      PressFreeSpace();
      Press(2);
      EXPECT_EQ("VisibilityCtxBarOption ColorCtxBarOption PickCtxBarOption CutCtxBarOption ColorPicker",
                ReadBar());
      ZolEngine::Escape();
    }
    // Ends the command that took over in the third way, before the checks that nothing is left.
    ZolEngine::Escape();
    EXPECT_TRUE(IsHidden(view)) << name;
    EXPECT_EQ("", ReadCommitted()) << name;
    EXPECT_EQ(titles, GetUndoTitles()) << name;
    EXPECT_EQ(0, ZolQerWidgetManager::GetWidgetCount()) << name;
    EXPECT_TRUE(layoutWindow->IsSheetBrowserShown() && previewWindow->IsSheetBrowserShown()) << name;
    EXPECT_FALSE(ZolQerFilterAndClippingController::GetFilter(previewWindow)) << name;
    EXPECT_TRUE(ZolVidDriver::GetVisibleWindows().empty()) << name;
  }
}

TEST_F(EditTest, ADisplayingFilterHidesTheRestOnceItIsCommitted)
{
  // One digit for each text: "010" means that only T2 is seen. A text without records also counts
  // as not seen.
  const auto getSeen = [this] {
    std::string seen;
    for (const ZolIDrwText_var& text : texts) {
      const auto records = ZolViewerDriver::RecordsOf(text);
      seen += std::ranges::any_of(records, &ZolDrawRecord::visible) ? '1' : '0';
    }
    return seen;
  };
  Delete(filterOwner);
  // The command below is the usual one, so it is the filter itself that makes it list T2 as shown
  // and not as hidden.
  filterOwner = ZolDrawingDriver::NewFilterOwner(view, "Details", true);
  Start();
  EXPECT_TRUE(PressButton("OkButton"));
  // A displaying filter without elements hides nothing; otherwise the whole view would vanish.
  EXPECT_EQ("111", getSeen()) << "it lists nothing yet";
  Start();
  Press(2);
  EXPECT_EQ("T2*", ReadRows());
  EXPECT_EQ("111", getSeen());
  EXPECT_TRUE(PressButton("OkButton"));
  EXPECT_EQ("010", getSeen());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("111", getSeen());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("010", getSeen());

  Start();
  // Editing shows everything again, and Escape returns to what was committed.
  EXPECT_EQ("111", getSeen()) << "the others can be picked";
  ZolEngine::Escape();
  EXPECT_EQ("010", getSeen());
  Start();
  Press(3);
  EXPECT_TRUE(PressButton("OkButton"));
  // T2 is still listed from the earlier edit, and T3 joins it.
  EXPECT_EQ("011", getSeen());
}

TEST_F(EditTest, AFilterCanShowWhatItListsAndTakeAllAnnotationsAtOnce)
{
  Start("DisplayingFilterCmd");
  Press(2);
  EXPECT_EQ("T2*", ReadRows());
  PressBar("PickCtxBarOption");
  EXPECT_EQ("T2 unpickable*", ReadRows());
  // The others are added behind T2 and get the look chosen last, unpickable.
  PressBar("SelectAllBarOption");
  EXPECT_EQ("T2 unpickable*, T1 unpickable*, T3 unpickable*", ReadRows());
  // As the look is not the usual one, the first press returns to that and only the second hides.
  PressBar("VisibilityCtxBarOption");
  EXPECT_EQ("T2*, T1*, T3*", ReadRows()) << "first as usual";
  PressBar("VisibilityCtxBarOption");
  EXPECT_EQ("T2 hidden*, T1 hidden*, T3 hidden*", ReadRows());
  // One undo for each press since T2 became unpickable: hiding, the usual look, and the selection
  // of all.
  for (const char* const then :
       {"T2*, T1*, T3*", "T2 unpickable*, T1 unpickable*, T3 unpickable*", "T2 unpickable*"}) {
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(then, ReadRows());
  }
  ZolEngine::Escape();
}
