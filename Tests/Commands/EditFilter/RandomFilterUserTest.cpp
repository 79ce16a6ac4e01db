/*
 * Plays random users of the filter editor and checks undo and redo against them. Each seed gives
 * up to 40 acts; an act draws its details from the shared generator, works the window and answers
 * a few words for the trace that failures print. After some acts the rows of both lists are
 * compared once undone and once redone. At the end the whole run is undone, redone and confirmed.
 * A plain test with a cancelled colour dialog follows.
 */
#include <random>
#include <set>
#include <sstream>

#include "EditFilterTest.h"
#include "ZolDftPLMFilterServices.h"
#include "ZolEngine.h"
#include "ZolHostEditFilterCmd.h"
#include "ZolKnowledge.h"
#include "ZolVidCtlListView.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"
#include "ZolViewerDriver.h"

namespace {

/** Tries everything in the filter editor, and takes it back now and then. */
class RandomFilterUser : public EditFilterTest, public testing::WithParamInterface<unsigned> {
protected:
  // Gives 0 to end - 1. An end of 0 would divide by zero, so callers check for an empty list
  // first.
  int Below(int end) { return static_cast<int>(_random() % static_cast<unsigned>(end)); }
  template <class T, std::size_t N>
  T OneOf(const T (&choices)[N])
  {
    return choices[Below(N)];
  }

  /** Answers what he has done. */
  std::string Act()
  {
    // An entry is drawn evenly from 16, so an act listed twice comes up in 2 of 16 draws.
    static constexpr std::string (RandomFilterUser::*acts[])() = {
        &RandomFilterUser::PressText,   &RandomFilterUser::PressText,      &RandomFilterUser::UseBar,
        &RandomFilterUser::UseBar,      &RandomFilterUser::SwitchRow,      &RandomFilterUser::SwitchRow,
        &RandomFilterUser::SelectRow,   &RandomFilterUser::UsePanel,       &RandomFilterUser::ChooseColor,
        &RandomFilterUser::ChooseColor, &RandomFilterUser::LeaveSelection, &RandomFilterUser::Rename,
        &RandomFilterUser::DeleteText,  &RandomFilterUser::PickFilter,     &RandomFilterUser::SwitchFilter,
        &RandomFilterUser::LeaveDialog};
    return (this->*OneOf(acts))();
  }
  typedef std::multiset<std::string> Rows;
  static Rows Sort(const std::string& text)
  {
    Rows rows;
    std::istringstream all(text);
    // std::ws skips the blank after a comma. Empty pieces are dropped, so ", T1 hidden", which
    // comes of an empty first list, yields one row.
    for (std::string row; std::getline(all >> std::ws, row, ',');)
      if (!row.empty()) rows.insert(row);
    return rows;
  }
  /** Of both lists. Undo does not bring back every selection, and no order. */
  Rows ReadUnselected()
  {
    std::string rows = ReadRows(ObjectFilters) + ", " + ReadRows();
    std::erase(rows, '*');
    return Sort(rows);
  }

  RandomFilterUser()
  {
    ZolKnowledgeType::Add("PLMWspPVS");
    ZolKnowledgeType::Add("PLMWspSpecPVS");
    // _product is made before this body runs and destroyed after the destructor's body, so the
    // command is relieved of it in time.
    ZolHostEditFilterCmd::SetProduct(_product);
  }
  ~RandomFilterUser() override { ZolHostEditFilterCmd::SetProduct(nullptr); }

private:
  static constexpr unsigned Modifiers[] = {0, 0, ZolMouseEvent::Shift, ZolMouseEvent::Control};

  int GetRowCount() { return GetList(Elements)->GetSourceModel()->GetCount(); }
  std::string PressText()
  {
    const int text = 1 + Below(3);
    Press(text, OneOf(Modifiers));
    return "pressed " + std::to_string(text);
  }
  std::string UseBar()
  {
    const char* const button = OneOf({"VisibilityCtxBarOption", "ColorCtxBarOption", "PickCtxBarOption",
                                      "CutCtxBarOption", "RGBABarOption"});
    PressBar(button);
    return button;
  }
  std::string SwitchRow()
  {
    const char* const button = OneOf({"Visibility", "LowIntensity", "Pick", "Cut", "Color", "Remove"});
    // Row buttons count from 1, whereas PickRow in SelectRow counts from 0. Without rows nothing
    // is pressed, though the trace still names the button.
    if (GetRowCount()) PressRowButton(1 + Below(GetRowCount()), button);
    return button;
  }
  std::string SelectRow()
  {
    ZolViewerDriver::SetModifiers(OneOf(Modifiers));
    if (GetRowCount()) ZolVidDriver::PickRow(GetList(Elements), Below(GetRowCount()));
    // Lets go of the keys, so that they do not carry over to later acts.
    ZolViewerDriver::SetModifiers(0);
    return "selected a row";
  }
  std::string UsePanel()
  {
    const char* const button =
        OneOf({"SortByName", "SortByType", "SortByVisibility", "RemoveSelectionButton", "TileWindowsBox"});
    PressButton(button);
    return button;
  }
  std::string ChooseColor()
  {
    // The row count is tested first, since Below(0) must not be reached.
    if (!GetRowCount() || !PressRowButton(1 + Below(GetRowCount()), "ColorPicker")) return "no colour";
    ZolVidFraWindow* const dialog = ZolVidDriver::FindWindow("ZolQelEditFilterColorPicker");
    const unsigned char green = static_cast<unsigned char>(Below(256));
    // Picked before the choice between OK and Cancel, so that Cancel too has a colour to drop.
    ZolVidDriver::PickColor(ZolVidDriver::Find(dialog, "ColorPicker"), {255, green, 0, 255});
    const bool isWanted = Below(2) != 0;
    ZolVidDriver::PressStandardButton(dialog, isWanted ? ZolVidFraDialog::OK : ZolVidFraDialog::Cancel);
    return isWanted ? "chose a colour" : "chose none";
  }
  std::string Rename()
  {
    const char* const name = OneOf({"", "A", " B ", "Section A"});
    ZolVidDriver::Press(Find("LabelName"));
    ZolVidDriver::Type(ZolVidWidget::GetFocus(), name);
    static constexpr std::string (RandomFilterUser::*then[])() = {
        &RandomFilterUser::SwitchRow, &RandomFilterUser::SelectRow, &RandomFilterUser::UsePanel};
    return "typed " + std::string(name) + ", " + (this->*OneOf(then))();
  }
  std::string DeleteText()
  {
    const ZolIDrwText_var text = texts[Below(3)];
    // Below(3) is 0 in one draw of three, and only then may a text go, unless it is null already.
    if (Below(3) || text->IsNull()) return "deleted nothing";
    Delete(text);
    return "deleted a text";
  }
  std::string PickFilter()
  {
    const std::string name = "F" + std::to_string(++_filterCount);
    ZolEngine::PickInTree(ZolPathElement(ZolDftPLMFilterServices::NewFilter(name.c_str(), _product)), 1);
    return "picked a 3D filter";
  }
  std::string SwitchFilter()
  {
    const int count = GetList(ObjectFilters)->GetSourceModel()->GetCount();
    const char* const button = OneOf({"Visibility", "Cut", "Refresh", "Remove"});
    if (count) PressRowButton(1 + Below(count), button, ObjectFilters);
    return std::string("3D filter ") + button;
  }
  std::string LeaveDialog()
  {
    if (!PressBar("ColorPicker")) return "no dialog";
    ZolVidDriver::CloseWindow(ZolVidDriver::FindWindow("ZolQelEditFilterColorPicker"));
    return "closed the dialog";
  }
  std::string LeaveSelection()
  {
    PressFreeSpace();
    return "pressed beside";
  }

  // The seed fixes the whole run. A draw added to one act shifts what later ones get, so known
  // seeds then play other runs.
  std::mt19937 _random{GetParam()};
  const ZolVar<ZolPlmComponent> _product = ZolPlmComponent::NewProduct("Car");
  int _filterCount = 0;
};

TEST_P(RandomFilterUser, CanTakeBackEachStepAndFinish)
{
  Start();
  std::string done;
  // Stops at the first failure, so the trace ends with the act that led to it.
  for (int i = 0; i < 40 && !HasFailure(); ++i) {
    const Rows before = ReadUnselected();
    const std::string titles = GetUndoTitles();
    done += Act() + ", ";
    const Rows after = ReadUnselected();
    // With equal titles the act is taken to have left no step, and an undo would take back an
    // earlier one. Below(2) stands first, so a number is drawn either way.
    if (Below(2) || GetUndoTitles() == titles) continue;
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_EQ(before, ReadUnselected()) << done;
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(after, ReadUnselected()) << done;
  }
  // Undoes to the very start, where both lists must be empty, and counts the steps so that just as
  // many are redone.
  int steps = 0;
  while (ZolEngine::Undo()) ++steps;
  EXPECT_EQ(Rows(), ReadUnselected()) << done;
  while (steps--) EXPECT_TRUE(ZolEngine::Redo()) << done;
  const Rows all = ReadUnselected();
  EXPECT_TRUE(PressButton("OkButton"));
  EXPECT_FALSE(ZolEngine::GetActiveCommand()) << done;
  EXPECT_EQ(all, Sort(ReadCommitted())) << done;
}

TEST_F(EditFilterTest, AfterACancelledColourTheBarWorks)
{
  Start();
  Press(1);
  Press(2);
  EXPECT_TRUE(PressRowButton(1, "ColorPicker"));
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(ZolVidDriver::FindWindow("ZolQelEditFilterColorPicker"),
                                                ZolVidFraDialog::Cancel));
  Press(2);
  EXPECT_TRUE(PressBar("ColorCtxBarOption"));
  // T1 is still only hidden: the cancelled dialog left no colour on it.
  EXPECT_EQ("T1 hidden, T2 pale*", ReadRows());
  ZolEngine::Escape();
}

INSTANTIATE_TEST_SUITE_P(Seeds, RandomFilterUser, testing::Values(1u, 4u, 7u));

}  // namespace
