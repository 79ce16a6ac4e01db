/*
 * Tests the list of rows and the section widget by themselves, with clicks and mouse moves on real
 * widgets. The list has ListOwner as father, which turns each row notification into a short text
 * such as "Info1", so a test can tell which button was used in which row. Look gives the rows and
 * their colouring as one word. Rows count from 0 here.
 */
#include <cctype>

#include "ZolEngine.h"
#include "ZolINUVIntrospectable.h"
#include "ZolNUVBox.h"
#include "ZolQelListVid.h"
#include "ZolQelRowVid.h"
#include "ZolQelSectionVid.h"
#include "ZolTest.h"
#include "ZolVidCtlProgressBar.h"
#include "ZolVidDriver.h"
#include "ZolVidFraWindow.h"
#include "ZolVidGP.h"

namespace {

/** Notes what it hears of a list. */
class ListOwner : public ZolCommand {
  ZOL_CLASS(ListOwner);

public:
  ListOwner() : ZolCommand(nullptr, "Owner") {}
  ZolNotifPropagationMode AnalyseNotification(ZolCommand*, ZolNotification* notification) override
  {
    const auto* const row = dynamic_cast<ZolQelListRowNotification*>(notification);
    // Whatever is not a row notification is passed on; those of rows stop here once they are
    // noted.
    if (!row) return ZolNotifToFather;
    // Skips the ten letters of "ZolQelList" and keeps the next four, then adds the row's index:
    // ZolQelListCheckRowNotification for row 2 gives "Chec2", followed by the new state.
    heard += std::string(row->IsA()).substr(10, 4) + std::to_string(row->GetIndex());
    if (const auto* const check = dynamic_cast<const ZolQelListCheckRowNotification*>(row))
      heard += check->checkState ? " on" : " off";
    return ZolNotifKept;
  }
  // Empties the text as it is read, so each expectation covers only what came after the last one.
  std::string TakeHeard() { return std::exchange(heard, ""); }
  std::string heard;
};
ZOL_REGISTER(ListOwner, Implementation, ZolCommand, "ZolNull");

class RowListTest : public ZolTest {
protected:
  RowListTest()
  {
    const ZolEngine::Turn turn;
    window = new ZolVidFraWindow(nullptr, "Window");
    // The owner is the list's father, and that is how the notifications of the rows reach it.
    list = new ZolQelListVid(owner, "List");
    window->SetApplicativeWidget(list);
    for (const char* const name : {"A", "B", "C"}) {
      auto* const row = new ZolQelRowVid(list, name, 63);
      row->SetMainText(name);
      row->SetCheckButtonVisibleFlag(1);
      row->SetRemoveButtonVisibleFlag(1);
      row->SetInfoButtonVisibleFlag(1);
      row->SetWarningButtonVisibleFlag(1);
      row->SetStopButtonVisibleFlag(1);
      EXPECT_EQ(S_OK, list->AddRow(row));
    }
    window->SetVisibleFlag(1);
  }
  ~RowListTest() override
  {
    const ZolEngine::Turn turn;
    window->RequestDelayedDestruction();
    owner->RequestDelayedDestruction();
  }

  ZolQelRowVid* GetRow(int index) const { return dynamic_cast<ZolQelRowVid*>(list->GetWidgetAt(index)); }
  static ZolVidWidget* Find(ZolQelRowVid* row, const char* name) { return ZolVidDriver::Find(row, name); }
  /** As they are drawn: "A" on an even line, "a" on an odd one. */
  std::string Look() const
  {
    std::string look;
    for (int i = 0; i < list->GetWidgetCount(); ++i) {
      const std::string text = dynamic_cast<ZolVidGPLabel*>(Find(GetRow(i), "MainText"))->GetText().ToUtf8();
      // The factor of the line's colour tells odd from even, so three rows read "AbC". The case
      // shows the colour and not the position, which reveals a row that was not coloured anew.
      const bool isOdd = GetColor(GetRow(i)).GetFactor() > 0;
      look += isOdd ? static_cast<char>(std::tolower(text[0])) : text[0];
    }
    return look;
  }
  static ZolVidColor GetColor(ZolQelRowVid* row)
  {
    return dynamic_cast<ZolVidGPSquare*>(Find(row, "Line"))->GetColor();
  }

  ListOwner* owner = new ListOwner;
  ZolVidFraWindow* window;
  ZolQelListVid* list;
};

TEST_F(RowListTest, TheFatherHearsWhatIsDoneInWhichRow)
{
  const std::pair<const char*, const char*> buttons[] = {
      {"InfoButton", "Info1"}, {"WarningButton", "Warn1"}, {"StopButton", "Stop1"}, {"MainText", ""}};
  for (const auto& [button, heard] : buttons) {
    EXPECT_TRUE(ZolVidDriver::Click(Find(GetRow(1), button)));
    EXPECT_EQ(heard, owner->TakeHeard()) << button;
  }
  // A click on the main text is noted only after this flag is set; before it, the loop above
  // expects nothing.
  GetRow(1)->SetMainTextClickableFlag(1);
  ZolVidDriver::Click(Find(GetRow(1), "MainText"));
  EXPECT_EQ("Main1", owner->TakeHeard());
  for (const char* const heard : {"Chec2 on", "Chec2 off"}) {
    ZolVidDriver::Click(Find(GetRow(2), "CheckButton"));
    EXPECT_EQ(heard, owner->TakeHeard());
  }
}

TEST_F(RowListTest, ARemovedRowIsGoneAndTheOthersAreColouredAnew)
{
  EXPECT_EQ("AbC", Look());
  // The button both tells the father and removes the row. B moves from index 1 to 0 and takes the
  // even colour, hence "Bc".
  ZolVidDriver::Click(Find(GetRow(0), "RemoveButton"));
  EXPECT_EQ("Remo0", owner->TakeHeard());
  EXPECT_EQ("Bc", Look());
  // Two rows are left, so index 2 is just past the end. The call is refused and the rows stay as
  // they are.
  EXPECT_EQ(E_UNEXPECTED, list->RemoveRow(2));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_EQ("Bc", Look());
  list->RemoveAllRows();
  EXPECT_EQ("", Look());
}

TEST_F(RowListTest, ARowShowsWhereTheMouseIsOnlyWhenItShall)
{
  ZolQelRowVid* const row = GetRow(0);
  const ZolVidColor plain = GetColor(row);
  ZolVidDriver::MouseEnter(Find(row, "MainText"));
  EXPECT_EQ(plain, GetColor(row));
  // The flag alone changes no colour, even with the mouse already over the row; the next entry
  // does.
  row->SetChangeRowBackgroundVisibility(1);
  EXPECT_EQ(plain, GetColor(row)) << "until the mouse comes again";
  ZolVidDriver::MouseEnter(Find(row, "MainText"));
  EXPECT_EQ(ZolVidColor(106, 158, 190, 100), GetColor(row));
  ZolVidDriver::MouseLeave(Find(row, "MainText"));
  EXPECT_EQ(plain, GetColor(row));
  ZolVidDriver::MouseEnter(Find(row, "MainText"));
  // Switched off while the row is highlighted. Leaving must still restore the plain colour, or the
  // row would keep the highlight when the flag returns.
  row->SetChangeRowBackgroundVisibility(0);
  ZolVidDriver::MouseLeave(Find(row, "MainText"));
  row->SetChangeRowBackgroundVisibility(1);
  EXPECT_EQ(plain, GetColor(row)) << "the mouse is no longer there";
  row->SetIconVisibility(0);
  // Setting an icon shows it again, although it was hidden just before.
  row->SetIcon("I_RemoveLineOn.png");
  EXPECT_TRUE(Find(row, "Icon")->GetVisibleFlag());
  row->GetProgressBar()->SetValue(70);
  // Showing the bar starts it anew: the 70 set before is back to 0.
  row->SetProgressBarFlag(1);
  EXPECT_TRUE(row->GetProgressBar()->GetVisibleFlag());
  EXPECT_EQ(0, row->GetProgressBar()->GetValue());
}

TEST_F(RowListTest, ASectionIsMadeByItsName)
{
  const ZolVar<ZolVidCtl> section = ZolTake(new ZolQelSectionVid);
  // The properties are reached by their names through the introspection interface, not through the
  // class of the section.
  const ZolINUVIntrospectable_var published = section;
  for (const char* const property : {"Title", "Help"}) {
    ZolUnicodeString text = "?";
    EXPECT_TRUE(ZolNUVBox<ZolUnicodeString>::Unbox(published->GetProperty(property), text));
    EXPECT_EQ("", text);
  }
  EXPECT_TRUE(ZolVidDriver::Find(section, "BackgroundExpander"));
}

}  // namespace
