/*
 * Puts single widgets under a root and compares what they answer after a program has set them and
 * after a user, played by ZolDlgDriver, has worked them. Changes by the user reach _listener,
 * those made through setters do not. Heard() empties the record, so each look at it covers what
 * came since the one before. Conversions of units and scales are tried on their own, without a
 * widget. Lines count from 0, and -1 stands for no selection.
 */
#include <tuple>

#include <gmock/gmock.h>

#include "Listener.h"
#include "ZolDfuFrameToolbox.h"
#include "ZolDfuScaleAndUnitsToolbox.h"
#include "ZolDlgCombo.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDlgMultiList.h"
#include "ZolDlgPushButton.h"
#include "ZolDlgRadioButton.h"
#include "ZolDlgSpinner.h"
#include "ZolDrwEngineeringSymbolsIconBox.h"
#include "ZolTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

// The listener owns the data that its subscriptions point to, so it has to outlive the widgets it
// follows. Widgets are locals of the tests and are destroyed before both members.
class WidgetTest : public ZolTest {
protected:
  ZolDialog _root{nullptr, "Root"};
  Listener _listener;
};

TEST_F(WidgetTest, EditorsKeepNumbersExactlyAndReadAnythingElseAsZero)
{
  ZolDlgEditor editor(&_root, "Editor", ZolDlgEditor::Real);
  // Compared for equality, not nearness: 0.1 and -1/3 have no finite binary form, and the other
  // two would be lost in a fixed number of decimals.
  for (const double value : {0.1, -1.0 / 3.0, 6.02214076e23, 1e-300}) {
    editor.SetValue(value);
    EXPECT_EQ(value, editor.GetValue());
  }
  // As a double, 0.1f is 0.10000000149..., so the text "0.1" shows that a float is written with no
  // more digits than a float needs.
  editor.SetFloatValue(0.1f);
  EXPECT_EQ("0.1", editor.GetText());
  EXPECT_EQ(0.1f, editor.GetFloatValue());

  struct Case {
    const char* text;
    double value;
    int integer;
  };
  // Blanks around a number are passed over, but text after it spoils the whole: "12 mm" is 0, not
  // 12. "nan" is no number here either. As an integer 2.5 gives 2, and 1e12 stops at the largest
  // int instead of overflowing.
  for (const Case& c : std::initializer_list<Case>{
           {" +2.5 ", 2.5, 2}, {"", 0, 0}, {"12 mm", 0, 0}, {"nan", 0, 0}, {"1e12", 1e12, 2147483647}}) {
    editor.SetText(c.text);
    EXPECT_EQ(c.value, editor.GetValue()) << c.text;
    EXPECT_EQ(c.integer, editor.GetIntegerValue()) << c.text;
  }
}

TEST_F(WidgetTest, LinesOfAnEditorAreWrittenWithoutInput)
{
  ZolDlgEditor editor(&_root, "Editor");
  int inputs = 0;
  editor.SetInputCallback([](const ZolUnicodeString&, void* data) { return ++*static_cast<int*>(data); },
                          &inputs);
  editor.SetLine("third", 2);
  editor.SetLine("first", 0);
  EXPECT_EQ("first\n\nthird", editor.GetText());
  EXPECT_EQ("third", editor.GetLine(2));
  EXPECT_EQ("", editor.GetLine(3));
  EXPECT_EQ(0, inputs);
}

TEST_F(WidgetTest, SpinnersBindTheUserToTheirRangeAndShowHisUnit)
{
  ZolDlgSpinner spinner(&_root, "Length");
  _listener.Follow(&spinner, spinner.GetSpinnerModifyNotification(), "modify");
  ZolDfuFrameToolbox::SetLengthUnitToDlgControl(&spinner, 1, 1, 3, 1);
  ASSERT_EQ(S_OK, ZolDfuFrameToolbox::SetLengthMinMaxStep(&spinner, 1, 1, 0.0, 1000.0, 1.0, 0));
  // A program may go past the range: 2.0 is kept as it is, though it would be shown as 2000 and
  // the maximum is 1000. Nothing is told either.
  spinner.SetValue(2.0);
  EXPECT_EQ(2.0, spinner.GetValue());
  EXPECT_THAT(_listener.Heard(), IsEmpty());

  // The driver takes the shown number and GetValue() answers a thousandth of it. The step of 1
  // counts in the shown unit as well, so an arrow leads from 0.020 to 0.021.
  EXPECT_TRUE(ZolDlgDriver::SpinShown(&spinner, 20.0));
  EXPECT_DOUBLE_EQ(0.020, spinner.GetValue());
  EXPECT_TRUE(ZolDlgDriver::SpinUp(&spinner));
  EXPECT_DOUBLE_EQ(0.021, spinner.GetValue());
  // The user is held at the minimum: -5 becomes 0, and this is told like any other change.
  EXPECT_TRUE(ZolDlgDriver::SpinShown(&spinner, -5.0));
  EXPECT_EQ(0.0, spinner.GetValue());
  EXPECT_THAT(_listener.Heard(), ElementsAre("modify", "modify", "modify"));

  // Who listens to an arrow may make the step himself.
  _listener.Follow(&spinner, spinner.GetButtonDownNotification(), "down", [&] { spinner.SetValue(0.5); });
  // The spinner keeps the 0.5 that was set during the notification. It neither takes its own step
  // to 0.499 nor sends a "modify".
  EXPECT_TRUE(ZolDlgDriver::SpinDown(&spinner));
  EXPECT_EQ(0.5, spinner.GetValue());
  EXPECT_THAT(_listener.Heard(), ElementsAre("down"));
}

TEST_F(WidgetTest, UnitsConvertBothWays)
{
  struct Case {
    int unit;
    double shown, mks;
  };
  // For instance 2 inches are 2 * 0.0254 = 0.0508, and 100 grads are a quarter of a turn. A unit
  // that is not known, 99, leaves the number as it is.
  for (const Case& c : std::initializer_list<Case>{{ZolDfuFrameToolbox::Millimetre, 20, 0.02},
                                                   {ZolDfuFrameToolbox::Inch, 2, 0.0508},
                                                   {ZolDfuFrameToolbox::Degree, 180, 3.14159265358979},
                                                   {ZolDfuFrameToolbox::Radian, 1.5, 1.5},
                                                   {ZolDfuFrameToolbox::Grad, 100, 1.5707963267949},
                                                   {99, 7, 7}}) {
    EXPECT_NEAR(c.mks, ZolDfuFrameToolbox::ConvertUnitToMKS(c.unit, c.shown), 1e-12);
    // An error in the mks value grows about 57 times in degrees and 64 times in grads, which the
    // wider tolerance leaves room for.
    EXPECT_NEAR(c.shown, ZolDfuFrameToolbox::ConvertMKSToUnit(c.unit, c.mks), 1e-10);
  }
}

TEST_F(WidgetTest, AScaleIsTheSimplestFractionInSoManyDigits)
{
  // The first entry is spelled out as a tuple because the type of the list is deduced from it.
  // 0.333333 has to become 1/3, which agrees with it in six digits, and not 333333/1000000. Forty
  // digits are more than a double holds, and must still lead to 3/10.
  for (const auto& [scale, digits, expected] : {std::tuple(0.5, 6, std::pair(1.0, 2.0)),
                                                {0.333333, 6, {1, 3}},
                                                {2.5, 6, {5, 2}},
                                                {0.3, 40, {3, 10}}}) {
    std::pair<double, double> found;
    EXPECT_EQ(S_OK, ZolDfuScaleAndUnitsToolbox::DecimalToFractionConvertor(scale, digits, found.first,
                                                                           found.second));
    EXPECT_EQ(expected, found);
  }
}

TEST_F(WidgetTest, RadioButtonsExcludeTheirSiblingsSilently)
{
  ZolDlgRadioButton first(&_root, "First"), second(&_root, "Second");
  ZolDialog other(&_root, "Other");
  // Has another father, so it is no sibling: it stays checked whatever happens to the two above.
  ZolDlgRadioButton elsewhere(&other, "Elsewhere");
  _listener.Follow(&first, first.GetRadioModifyNotification(), "first");
  _listener.Follow(&second, second.GetRadioModifyNotification(), "second");
  elsewhere.SetState(ZolDlgCheck);
  first.SetState(ZolDlgCheck);

  EXPECT_TRUE(ZolDlgDriver::Press(&second));
  // A press on the button that is checked already changes nothing, but is told again. The first
  // button loses its check without a word.
  EXPECT_TRUE(ZolDlgDriver::Press(&second));
  EXPECT_THAT(_listener.Heard(), ElementsAre("second", "second"));
  EXPECT_EQ(ZolDlgUncheck, first.GetState());
  EXPECT_EQ(ZolDlgCheck, second.GetState());
  EXPECT_EQ(ZolDlgCheck, elsewhere.GetState());

  // A program may leave the whole group unchecked; no sibling steps in. A state of 1 does not
  // check the button.
  second.SetState(ZolDlgUncheck);
  second.SetState(1);
  EXPECT_EQ(ZolDlgUncheck, second.GetState());
  EXPECT_EQ(ZolDlgUncheck, first.GetState());
}

TEST_F(WidgetTest, CombosBearStaleAndWrongLines)
{
  ZolDlgCombo combo(&_root, "Combo", 0x40000);
  _listener.Follow(&combo, combo.GetComboSelectNotification(), "select");
  combo.SetLine("B");
  EXPECT_EQ(0, combo.GetSelect());  // there is nothing else to choose
  combo.SetLine("C");
  // Put in before the others, so the lines are A, B, C. The selection stays with its text and
  // moves from 0 to 1.
  combo.SetLine("A", 0);
  EXPECT_EQ("B", combo.GetLine(combo.GetSelect()));

  for (const int stale : {3, 1000}) combo.SetSelect(stale);
  EXPECT_EQ("B", combo.GetField());
  EXPECT_FALSE(ZolDlgDriver::Choose(&combo, 3));
  EXPECT_EQ("", combo.GetLine(-1));
  EXPECT_EQ("", combo.GetLine(3));
  combo.SetLine("Lost", 17);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ(3, combo.GetLineCount());
  EXPECT_THAT(_listener.Heard(), IsEmpty());

  EXPECT_TRUE(ZolDlgDriver::Choose(&combo, 1));  // a choice is told although the line was selected
  EXPECT_THAT(_listener.Heard(), ElementsAre("select"));
  EXPECT_FALSE(ZolDlgDriver::TypeField(&combo, "D"));
  // Unlike a position past the end, -1 is obeyed: it clears the selection and the field with it.
  combo.SetSelect(-1);
  EXPECT_EQ("", combo.GetField());
}

TEST_F(WidgetTest, TypingInACombosFieldClearsTheSelection)
{
  // This combo, unlike the one above, does not select its first line by itself, and it lets the
  // user type into its field.
  ZolDlgCombo combo(&_root, "Combo", 0x140000);
  combo.SetLine("A");
  EXPECT_EQ(-1, combo.GetSelect());
  combo.SetSelect(0);
  EXPECT_TRUE(ZolDlgDriver::TypeField(&combo, "typed"));
  EXPECT_EQ(-1, combo.GetSelect());
  combo.SetSelect(combo.GetSelect());  // what it answers, it accepts without a change
  EXPECT_EQ("typed", combo.GetField());
}

TEST_F(WidgetTest, MultiListsMakeMissingLinesAndRefuseWrongOnes)
{
  ZolDlgMultiList list(&_root, "List");
  _listener.Follow(&list, list.GetListSelectNotification(), "select");
  _listener.Follow(&list, list.GetListActivateNotification(), "activate");
  list.SetColumnItem(2, "to", 1);
  EXPECT_EQ(2, list.GetLineCount());
  EXPECT_EQ("to", list.GetColumnItem(2, 1));
  // Reading is lenient: a cell that was not filled, a column or line past the end and a negative
  // one all give an empty text.
  for (const auto& [column, line] : {std::pair(0, 0), {3, 1}, {2, 2}, {-1, 1}, {2, -1}}) {
    EXPECT_EQ("", list.GetColumnItem(column, line)) << column << " " << line;
  }
  for (const auto& [column, line] : {std::pair(-1, 0), {0, -1}}) {
    list.SetColumnItem(column, "lost", line);
    EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
    // Nothing is left once the expected check is accounted for, so the reads above have logged
    // none.
    EXPECT_EQ(0, ZolCheckLog::Count());
  }

  EXPECT_FALSE(ZolDlgDriver::Choose(&list, 2));
  EXPECT_TRUE(ZolDlgDriver::Choose(&list, 0));
  // Activating a line selects it first, so "select" is heard before "activate".
  EXPECT_TRUE(ZolDlgDriver::Activate(&list, 1));
  EXPECT_THAT(_listener.Heard(), ElementsAre("select", "select", "activate"));
  EXPECT_EQ(1, list.GetSelect());
  list.SetSelect(2);
  EXPECT_EQ(1, list.GetSelect());

  list.SetMultiple(1);
  EXPECT_TRUE(ZolDlgDriver::Choose(&list, 0));
  EXPECT_EQ(2, list.GetSelectCount());
  EXPECT_EQ(1, list.GetSelect(1));
  EXPECT_EQ(-1, list.GetSelect(2));
  // Choosing a line that is selected already takes it out of the selection.
  EXPECT_TRUE(ZolDlgDriver::Choose(&list, 1));
  EXPECT_EQ(1, list.GetSelectCount());
  list.ClearSelect();
  EXPECT_EQ(-1, list.GetSelect());
}

TEST_F(WidgetTest, IconBoxesSpeakForTheirIcons)
{
  ZolDrwEngineeringSymbolsIconBox box(&_root, "Symbols", 0, 1);
  ZolListValZolUnicodeString tags;
  tags.Append("<POSITION>");
  tags.Append("<DIAMETER>");
  // The 1 keeps a place free ahead of the tags, so <POSITION> is at 1 and <DIAMETER> at 2. With 0,
  // as in the later call, <POSITION> is at 0.
  box.UpdateWithSymbolList(tags, 1);
  _listener.Follow(&box, box.GetIBoxSelectNotification(), "select");
  EXPECT_EQ("", box.GetSelect());
  EXPECT_EQ(-1, box.GetSelectIndex());

  // The icon is pressed, but the box has the focus and sends the notification.
  EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(&box, "<DIAMETER>")));
  EXPECT_EQ("<DIAMETER>", box.GetSelect());
  EXPECT_EQ(&box, ZolDialog::GetFocus());
  EXPECT_THAT(_listener.Heard(), ElementsAre("select"));
  // A hidden icon keeps its position but cannot be chosen, and an unknown tag leaves the selection
  // where it was.
  box.HideSymbol("<POSITION>");
  EXPECT_FALSE(ZolDlgDriver::Choose(&box, 1));
  box.SetSelect("<UNKNOWN>");
  EXPECT_EQ(2, box.GetSelectIndex());

  // Filling the box anew drops the selection, since its position would now mean another icon.
  box.UpdateWithSymbolList(tags, 0);
  EXPECT_EQ(-1, box.GetSelectIndex());
  EXPECT_TRUE(ZolDlgDriver::Choose(&box, 0));
  EXPECT_EQ("<POSITION>", box.GetSelect());
}

TEST_F(WidgetTest, ACopyIsAFurtherWidgetWithTheSameValues)
{
  ZolDlgCombo combo(&_root, "Combo", 0x40000);
  combo.SetLine("A");
  combo.SetTitle("Letters");
  {
    // The copy joins the same father as a second child and leaves it again at the end of the
    // block. Its lines, selection and notifications are its own.
    ZolDlgCombo copy(combo);
    EXPECT_EQ(2, _root.GetChildCount());
    EXPECT_EQ("Letters", copy.GetTitle());
    copy.SetLine("B");
    copy.SetSelect(1);
    EXPECT_NE(combo.GetComboSelectNotification(), copy.GetComboSelectNotification());
  }
  EXPECT_EQ(1, _root.GetChildCount());
  EXPECT_EQ("A", combo.GetField());
}

TEST_F(WidgetTest, AReplacedChildGivesItsPlaceAway)
{
  ZolDlgEditor shown(&_root, "Shown");
  shown.PlaceInGrid(2, 1, 3, 1, 30);
  _root.AttachToSides(&shown);
  {
    ZolDlgEditor other(&_root, "Other");
    // Grid place and attachments both pass to the other widget; a row of -1 says that the old one
    // has no place left.
    _root.ReplaceChild(&shown, &other);
    EXPECT_EQ(2, other.GetGridPlace().row);
    EXPECT_EQ(3, other.GetGridPlace().columnSpan);
    EXPECT_EQ(-1, shown.GetGridPlace().row);
    ASSERT_EQ(4u, _root.GetAttachments().size());
    EXPECT_THAT(_root.GetAttachments()[0].children, ElementsAre(&other));
  }
  // The destroyed widget has taken itself out of the attachments, which would otherwise point to
  // an object that is gone. The old one does not come back.
  EXPECT_THAT(_root.GetAttachments()[0].children, IsEmpty());
}
