// Classic dialogs start from what the user entered last.

#include "DrawingTest.h"
#include "Preferences.h"
#include "ZolAnnotationDriver.h"
#include "ZolDlgDriver.h"
#include "ZolDrwMemDialog.h"
#include "ZolDrwMemWidgets.h"
#include "ZolEngine.h"
#include "ZolMsgCatalog.h"

namespace {

// Has one widget of each remembered kind, in and outside a frame, so that the tests can check both
// the keys and the restored states.
class OffsetDialog : public ZolDrwMemDialog {
public:
  explicit OffsetDialog(int withReset = 1)
      : ZolDrwMemDialog(ZolDialog::GetMainWindow(), "Wnd", 0, withReset, "DraftingSession")
  {
    // In a constructor this call reaches the Build of this very class. It has to come before the
    // callback is added, because it creates combo; the null initialisers of the members have run
    // by then and do not undo it.
    Build();
    SetVisibility(ZolDlgShow);
    AddAnalyseNotificationCB(combo, combo->GetComboSelectNotification(), &OffsetDialog::OnCombo);
  }
  void Build() override
  {
    for (const char* const name : {"", "<DIAMETER>.", "<POSITION>."})
      ZolMsgCatalog::SetText("ZolDrwMemDialog", ZolString(name) + "Title", "Offsets");
    auto* const frame = new ZolDrwMemFrame(this, "Offsets");
    // The key is put together from the names of widget, frame and dialog, as in
    // "LengthOffsetsWnd_WithResetButton"; a widget directly in the dialog has no frame part.
    // "Elsewhere" does not keep the value out of "DraftingSession", where the first test reads it.
    length = new ZolDrwMemSpinner(frame, "Length", 0, "", "Elsewhere");
    first = new ZolDrwMemRadioButton(frame, "First", 0, "", "");
    second = new ZolDrwMemRadioButton(frame, "Second", 0, "", "");
    check = new ZolDrwMemCheckButton(this, "Check", 0, "", "");
    // Names its own key, so neither the widget nor the dialog appears in it.
    number = new ZolDrwMemEditor(this, "Number", ZolDlgEditor::Real | ZolDlgEditor::Integer, "MyNumber", "");
    combo = new ZolDrwMemCombo(this, "Combo", 0, "", "");
    for (const char* const line : {"a", "b", "c"}) combo->SetLine(line);
    symbol = new ZolDrwMemEngineeringSymbolsIconBox(this, "Symbol", 0, 1, "", "");
    ZolListValZolUnicodeString tags;
    for (const char* const tag : {"<DIAMETER>", "<POSITION>"}) tags.Append(tag);
    symbol->UpdateWithSymbolList(tags, 0);
    // Sits in a plain frame, not a remembering one, and is therefore passed over when the dialog
    // stores and restores.
    text = new ZolDrwMemEditor(new ZolDlgFrame(this, "Plain"), "Text", 0, "", "");
  }

  ZolDrwMemSpinner* length = nullptr;
  ZolDrwMemRadioButton *first = nullptr, *second = nullptr;
  ZolDrwMemCheckButton* check = nullptr;
  ZolDrwMemEditor *number = nullptr, *text = nullptr;
  ZolDrwMemCombo* combo = nullptr;
  ZolDrwMemEngineeringSymbolsIconBox* symbol = nullptr;
  int resets = 0, comboChanges = 0;

private:
  void ResetWidgets() override { ++resets; }
  void OnCombo(ZolCommand*, ZolNotification*, void*) { ++comboChanges; }
};

class RememberedDialogTest : public DrawingTest {
protected:
  ~RememberedDialogTest() override { End(); }
  void End()
  {
    const ZolEngine::Turn turn;
    // The pointer is cleared in the same step, so the call from the destructor does nothing after
    // an earlier End.
    if (_dialog) std::exchange(_dialog, nullptr)->RequestDelayedDestruction();
  }
  OffsetDialog* Renew(int withReset = 1)
  {
    // The former dialog goes first, so values can pass to the next one only through the
    // preferences.
    End();
    return _dialog = new OffsetDialog(withReset);
  }
  OffsetDialog* _dialog = nullptr;
};

}  // namespace

TEST_F(RememberedDialogTest, ACreationStartsFromTheLastAppliedValues)
{
  OffsetDialog* dialog = Renew();
  dialog->Display(0, 0);
  ZolDlgDriver::Spin(dialog->length, 0.25);
  ZolDlgDriver::Press(dialog->second);
  ZolDlgDriver::Press(dialog->check);
  ZolDlgDriver::Type(dialog->number, "1.5");
  ZolDlgDriver::Type(dialog->text, "note");
  ZolDlgDriver::Choose(dialog->combo, 2);
  ZolDlgDriver::Choose(dialog->symbol, 1);
  dialog->Apply();

  EXPECT_EQ(0.25, GetPreference<double>("LengthOffsetsWnd_WithResetButton"));
  // Both radio buttons are stored, each with its own state: First is the released one, Second the
  // pressed one.
  EXPECT_EQ(0x80000, GetPreference<int>("FirstOffsetsWnd_WithResetButton"));
  EXPECT_EQ(0x40000, GetPreference<int>("SecondOffsetsWnd_WithResetButton"));
  EXPECT_EQ(1, GetPreference<int>("CheckWnd_WithResetButton"));
  EXPECT_EQ(1.5, GetPreference<double>("MyNumber"));
  EXPECT_EQ("<POSITION>", GetPreference<ZolUnicodeString>("SymbolWnd_WithResetButton"));

  dialog = Renew();
  dialog->Display(0, 0);
  EXPECT_EQ(0.25, dialog->length->GetValue());
  EXPECT_EQ(ZolDlgUncheck, dialog->first->GetState());
  EXPECT_EQ(ZolDlgCheck, dialog->second->GetState());
  EXPECT_EQ(ZolDlgCheck, dialog->check->GetState());
  EXPECT_EQ(1.5, dialog->number->GetValue());
  EXPECT_EQ(2, dialog->combo->GetSelect());
  EXPECT_EQ(0, dialog->comboChanges);
  EXPECT_EQ("<POSITION>", dialog->symbol->GetSelect());
  EXPECT_EQ("", dialog->text->GetText());
  EXPECT_TRUE(ZolDlgDriver::PressApply(dialog));
  // Pressing this button calls ResetWidgets, whereas the direct call of Apply above stored the
  // values.
  EXPECT_EQ(1, dialog->resets);
  dialog->text->SetText("x");
  dialog->text->StoreValue();  // of its own it has no repository
  EXPECT_EQ("x", GetPreference<ZolUnicodeString>("Text"));

  dialog = Renew();
  // Mode 1 leaves the new dialog at its defaults. Mode 0 then restores, and with a second argument
  // of 1 the combo reports its change once.
  dialog->Display(1, 0);
  EXPECT_EQ(0, dialog->length->GetValue());
  dialog->Display(0, 1);
  EXPECT_EQ(0.25, dialog->length->GetValue());
  EXPECT_EQ(1, dialog->comboChanges);

  // With this option even a creation leaves the remembered 0.25 alone and shows 0.
  SetOption("DrwStyleCreation", 1);
  dialog = Renew();
  dialog->Display(0, 0);
  EXPECT_EQ(0, dialog->length->GetValue());
}

TEST_F(RememberedDialogTest, TheResetButtonIsThereWhenAskedForAndAllowed)
{
  ZolAnnotationDriver::SetStyleFlag(1);
  const struct {
    int withReset, isAllowed;
    const char* name;
    // The dialog has to ask for the button and the option has to allow it. If either is missing,
    // the name lacks its suffix, which also means that values are remembered under other keys.
    int resets;
  } cases[] = {{1, 1, "Wnd_WithResetButton", 1}, {1, 0, "Wnd", 0}, {0, 1, "Wnd", 0}};
  for (const auto& c : cases) {
    SCOPED_TRACE(testing::Message() << c.withReset << c.isAllowed);
    // Set before the dialog is made, since its name is already checked before the first display.
    SetOption("DrwButtonReset", c.isAllowed);
    OffsetDialog* const dialog = Renew(c.withReset);
    EXPECT_EQ(c.name, dialog->GetName());
    dialog->Display(1, 0);
    dialog->Display(1, 0);
    EXPECT_TRUE(ZolDlgDriver::PressApply(dialog));
    EXPECT_EQ(c.resets, dialog->resets);
    dialog->Display(0, 0);
    // Displays in mode 1 reset nothing, so the press accounts for the first reset. With the style
    // flag set, the display in mode 0 adds the second: 2 * 1 with the button, 2 * 0 without.
    EXPECT_EQ(2 * c.resets, dialog->resets);
  }
  EXPECT_EQ(0, ZolRepositories::CountSaves("DraftingSession"));
}

TEST_F(RememberedDialogTest, TheHelpNamesTheStyleOfTheReset)
{
  OffsetDialog* const dialog = Renew();
  dialog->Display(1, 0);
  EXPECT_EQ("Clears the values", dialog->GetHelp());
  // The text is checked after another display, which is where the new style must have reached the
  // help.
  dialog->SetCurrentStyle("ISO", "Default");
  dialog->Display(1, 0);
  EXPECT_EQ("Resets the values to those of the style ISO default", dialog->GetHelp());
}

TEST_F(RememberedDialogTest, OddMemoriesLeaveTheWidgetsInASoundState)
{
  OffsetDialog* const dialog = Renew();
  auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession");
  // 2 is no state of a check button and 9 lies beyond the three lines of the combo. The first
  // leads to an unchecked button, the second leaves the selection at 1.
  const int two = 2, beyond = 9;
  preferences->WritePreference("CheckWnd_WithResetButton", &two);
  preferences->WritePreference("ComboWnd_WithResetButton", &beyond);
  dialog->check->SetState(ZolDlgCheck);
  dialog->combo->SetSelect(1);
  dialog->Display(0, 0);
  EXPECT_EQ(ZolDlgUncheck, dialog->check->GetState());
  EXPECT_EQ(1, dialog->combo->GetSelect());

  dialog->symbol->SetSelect("<DIAMETER>");
  dialog->symbol->StoreValue();
  dialog->symbol->SetSelect("<POSITION>");
  // A disabled widget neither stores nor restores. The restore below leaves "<POSITION>" standing,
  // and the one after enabling brings back "<DIAMETER>", which shows that the store in between
  // wrote nothing.
  dialog->symbol->SetSensitivity(ZolDlgDisable);
  dialog->symbol->StoreValue();
  dialog->symbol->RestoreValue(0);
  EXPECT_EQ("<POSITION>", dialog->symbol->GetSelect());
  dialog->symbol->SetSensitivity(ZolDlgEnable);
  dialog->symbol->RestoreValue(0);
  EXPECT_EQ("<DIAMETER>", dialog->symbol->GetSelect());
  dialog->symbol->SetPreferenceName("Other");
  // This call does not replace the name given just before: the value is found under "Other".
  dialog->symbol->SetPreferenceName("");
  dialog->symbol->StoreValue();
  EXPECT_EQ("<DIAMETER>", GetPreference<ZolUnicodeString>("Other"));
}
