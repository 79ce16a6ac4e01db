// Combos, flyouts and lists: the user picks one of several objects.

#include "ZolINUVIntrospectable.h"
#include "ZolNUVBox.h"
#include "ZolNUVStyleSheet.h"
#include "ZolQeuVIDFlyout.h"
#include "ZolTest.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidCtlListView.h"
#include "ZolVidCtlSpinBox.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolVidGP.h"
#include "ZolVidLayStack.h"

// Each test gets a visible window with an empty stack inside, puts its widgets there and then acts
// on them through ZolVidDriver as a user would.
class ChoiceTest : public ZolTest {
protected:
  // Destruction is requested rather than done on the spot, and the stack and the widgets added to
  // it get no call of their own here.
  ~ChoiceTest() override { _window->RequestDelayedDestruction(); }

  template <class Widget>
  Widget* Add()
  {
    // The caller gets a plain pointer for use during the test and does not release it.
    auto* const widget = new Widget;
    _content->Append(widget);
    return widget;
  }

private:
  // Must stay declared before _window: members are initialised in this order, and the initialiser
  // of _window already passes _content on.
  ZolVidLayStack* const _content = new ZolVidLayStack;
  ZolVidFraWindow* const _window = [this] {
    auto* const window = new ZolVidFraWindow(nullptr, "Choices");
    window->SetApplicativeWidget(_content);
    window->SetVisibleFlag(1);
    return window;
  }();
};

/** Counts the events of a widget. */
class Listener : public ZolBaseUnknown {
public:
  void Hear(ZolBaseUnknown*, ZolNUVEventArgs*) { ++count; }
  int count = 0;
};

TEST_F(ChoiceTest, ThePickedLineStaysSelectedWhileOthersComeAndGo)
{
  auto* const combo = Add<ZolVidCtlSimpleCombo>();
  const auto listener = ZolTake(new Listener);
  combo->AddHandler(ZolVidCtlSimpleCombo::Selected(),
                    ZolNUVMethodHandler(static_cast<Listener*>(listener), &Listener::Hear));
  for (const char* const label : {"Bolt", "Nut", "Washer"}) combo->AddLine(label);
  // Adding lines selects none of them; -1 stands for no selection.
  EXPECT_EQ(-1, combo->GetSelectedIndex());
  EXPECT_TRUE(ZolVidDriver::Pick(combo, 1));
  EXPECT_TRUE(ZolVidDriver::Pick(combo, 1));
  EXPECT_FALSE(ZolVidDriver::Pick(combo, 3));
  EXPECT_EQ(2, listener->count) << "the present line can be picked again";
  combo->RemoveLine(0);
  EXPECT_EQ(0, combo->GetSelectedIndex());
  combo->InsertLine(ZolTake(new ZolVidImageAndLabelData("Pin")), 0);
  EXPECT_EQ("Nut", combo->GetLineLabel(combo->GetSelectedIndex()));
  combo->RemoveLine(1);
  EXPECT_EQ(-1, combo->GetSelectedIndex());
}

TEST_F(ChoiceTest, WhoeverEditsATextGoesOnAfterAFlyout)
{
  auto* const editor = Add<ZolVidCtlLineEditor>();
  auto* const flyout = Add<ZolQeuVIDFlyout>();
  const auto item = ZolTake(new ZolQeuFlyoutDataItem("Diameter"));
  flyout->GetItems()->Append(item);
  ZolVidDriver::Type(editor, "12");
  EXPECT_TRUE(ZolVidDriver::Pick(flyout, 0));
  // Picking from the flyout must not cost the editor its focus, or the user would have to click
  // back into the text.
  EXPECT_TRUE(editor->HasFocus());
  EXPECT_EQ(item, flyout->GetSelectedItem());
}

TEST_F(ChoiceTest, RowsOfAListShowTheirObjects)
{
  // The sheet is registered before SetDataTemplate refers to it by name. Text<Label fills the text
  // from the Label of the row's object.
  ZolNUVStyleSheet::Register("Rows.nuvstyle", "template Row\n  ZolVidGPLabel Name  Text<Label");
  auto* const list = Add<ZolVidCtlListView>();
  list->SetDataTemplate("Rows.nuvstyle", "Row");
  const auto rows = ZolTake(new ZolVidMdlStandardList);
  for (const char* const label : {"Bolt", "Nut"}) rows->Append(ZolTake(new ZolVidImageAndLabelData(label)));
  list->SetSourceModel(rows);
  // The search starts at the widget of row 1, because the label "Name" comes from the template and
  // so exists once per row.
  const auto* const shown =
      ZolSysDynamicCast<ZolVidGPLabel>(ZolVidDriver::Find(list->GetItemWidget(ZolVidMdlIndex(1)), "Name"));
  ASSERT_TRUE(shown);
  EXPECT_EQ("Nut", shown->GetText());
  EXPECT_TRUE(ZolVidDriver::PickRow(list, 1));
  // Two rows end at index 1. The refused pick of row 2 must leave the earlier selection as it was.
  EXPECT_FALSE(ZolVidDriver::PickRow(list, 2));
  EXPECT_EQ(std::vector{ZolVidMdlIndex(1)}, list->GetSelectionModel()->GetSelectedIndexes());
}

TEST_F(ChoiceTest, TheArrowsOfANumberStopAtItsLimits)
{
  auto* const box = Add<ZolVidCtlSpinBox>();
  // The largest int checks that the step up does not overflow; 7 then checks a limit lowered on
  // the same box.
  for (const int last : {std::numeric_limits<int>::max(), 7}) {
    box->SetMaximum(last);
    box->SetValue(last - 1);
    // From last - 1 the first press reaches last and the second changes nothing, yet both count as
    // handled. With 7 the value goes 6, 7, 7.
    for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolVidDriver::Key(box, ZolVidKeyUp));
    EXPECT_EQ(last, box->GetValue());
  }
}
