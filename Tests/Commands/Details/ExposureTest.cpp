/*
 * Checks the dialog that puts details without a sheet onto a detail sheet. It opens by itself
 * after such a detail has been placed, or through its own command for selected dittos. The tests
 * set its choice with the helpers, confirm, and then ask the detail "Pin" for its sheet. Undo, a
 * remembered choice, and sheets that vanish or are locked while the dialog is open are covered as
 * well.
 */
#include "DetailsTest.h"
#include "ZolDlgDriver.h"
#include "ZolDlgRadioButton.h"
#include "ZolDlgSelectorList.h"
#include "ZolDrawingDriver.h"
#include "ZolDrwDittoExposeDlg.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIDscInstantiationContextSpecific.h"
#include "ZolILinkableObject.h"
#include "ZolSettingRepository.h"

/** With a detail "Pin" that came without its sheet. */
class ExposureTest : public DetailsTest {
protected:
  // The member "pin" is declared further down, but its initialiser runs before this body, so the
  // line can be drawn into it here.
  ExposureTest() { AddLine(pin, {0, 0}, {0, 20}); }

  // Null when no such dialog is open, which the tests use to see that the command has ended.
  static ZolDlgDialog* GetDialog()
  {
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (auto* const dialog = dynamic_cast<ZolDrwDittoExposeDlg*>(window)) return dialog;
    return nullptr;
  }
  // Gives null also when the widget has another type than the one asked for.
  template <class Widget = ZolDialog>
  static Widget* Find(const char* name)
  {
    return dynamic_cast<Widget*>(ZolDlgDriver::Find(GetDialog(), name));
  }
  /** "New", or the name of the chosen sheet. */
  static std::string GetChoice()
  {
    const bool isNew = Find<ZolDlgRadioButton>("RadNewSheet")->GetState() == ZolDlgCheck;
    // Exactly one of the two buttons must be checked, so every reading of the choice tests this
    // too.
    EXPECT_NE(isNew, Find<ZolDlgRadioButton>("RadSelSheet")->GetState() == ZolDlgCheck);
    const auto* const list = Find<ZolDlgSelectorList>("SelectionSheet");
    return isNew ? "New" : list->GetLine(list->GetSelect()).ToUtf8();
  }
  ZolISheet_var GetSheetOfPin() const
  {
    ZolISheet_var found;
    pin->GetSheet(found);
    return found;
  }
  static std::string GetName(const ZolISheet_var& sheet)
  {
    ZolUnicodeString name;
    if (sheet) sheet->GetText(name);
    return name.ToUtf8();
  }
  // Starts the placing by way of the drawing, within a turn that has ended by the time the test
  // clicks.
  static void PlacePin(const ZolBaseUnknown_var& pin, const ZolIDrawing_var& drawing)
  {
    const ZolEngine::Turn turn;
    const ZolILinkableObject_var linkable = pin;
    ZolIDscInstantiationContextSpecific_var(drawing)->CreateInstantiationCommand(linkable);
  }

  // Made without a parent sheet, which is the state that the dialog exists for.
  const ZolIView_var pin = ZolDrawingDriver::AddDetail(nullptr, "Pin");
};

// Goes through both ways to the dialog: first after placing, then by the command with nothing
// selected.
TEST_F(ExposureTest, AfterPlacingTheUserChoosesASheetForTheDetailAndStaysWhereHeIs)
{
  ZolDrawingDriver::AddSheet(drawing, "Pins", 1);
  drawing->SetCurrentSheet(sheet);
  PlacePin(pin, drawing);
  Click(30, 40);
  EXPECT_EQ("Pin(30, 40)", Read(view));
  ASSERT_TRUE(GetDialog());
  EXPECT_EQ("Pins", GetChoice()) << "the last one";
  EXPECT_EQ("Choose the detail sheet for the 2D components", ZolEngine::GetPrompt().ToUtf8());
  ZolDlgDriver::Press(Find("RadNewSheet"));
  EXPECT_EQ("New", GetChoice());
  // Choosing a row also switches from the new sheet back to the list. Row 0 is "Parts", and "Pins"
  // was added after it.
  ZolDlgDriver::Choose(Find("SelectionSheet"), 0);
  EXPECT_EQ("Parts", GetChoice());
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(GetDialog());
  EXPECT_EQ("Parts", GetName(GetSheetOfPin()));
  ZolIView_var current;
  // The pin becomes the current view of its new sheet, but the sheet the user works on stays the
  // active one.
  parts->GetCurrentView(current);
  EXPECT_TRUE(current == pin);
  EXPECT_TRUE(sheet->IsActiveSheet());

  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(GetSheetOfPin());
  // A click into the void drops the selection, so that the command has to ask for dittos.
  Click(-200, -200);
  ZolEngine::Start("ZolDrwDittoExposeCmd");
  EXPECT_EQ("Parts", GetChoice()) << "remembered";
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_TRUE(GetDialog()) << "no ditto is selected";
  EXPECT_EQ("Select the instances whose 2D components are to stand on the chosen detail sheet",
            ZolEngine::GetPrompt().ToUtf8());
  // The pin's line runs from y = 0 to 20 and the ditto stands at (30, 40), so this is the middle
  // of the line.
  Click(30, 50);
  EXPECT_EQ("Parts", GetName(GetSheetOfPin())) << "a click on a ditto is as good as OK";
  EXPECT_FALSE(GetDialog());
}

// Without a detail sheet the dialog offers a new one and refuses the other button. Cancelling must
// leave the pin without a sheet.
TEST_F(ExposureTest, ANewDetailSheetIsMadeWhenThereIsNone)
{
  Delete(parts);
  AddDitto(view, pin, {30, 40});
  Click(30, 50);
  ZolEngine::Start("ZolDrwDittoExposeCmd");
  EXPECT_EQ("Choose the detail sheet for the 2D components", ZolEngine::GetPrompt().ToUtf8());
  EXPECT_EQ("New", GetChoice());
  EXPECT_FALSE(ZolDlgDriver::Press(Find("RadSelSheet")));
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetDialog()));
  EXPECT_FALSE(GetSheetOfPin());
  ZolEngine::Start("ZolDrwDittoExposeCmd");
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  const ZolISheet_var made = GetSheetOfPin();
  ASSERT_TRUE(made);
  unsigned char isDetailSheet = 0;
  made->IsDetailSheet(isDetailSheet);
  EXPECT_TRUE(isDetailSheet);

  drawing->SetCurrentSheet(sheet);
  Click(30, 50);
  ZolEngine::Start("ZolDrwDittoExposeCmd");
  ZolDlgDriver::Press(Find("RadNewSheet"));
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(GetDialog());
  // The two are the drawing's own sheet and the one made before. A new sheet is made only if there
  // is a detail to put on it.
  ZolListValZolISpecObject_var sheets;
  drawing->GetSheets(sheets);
  EXPECT_EQ(2, sheets.Size()) << "the pin stands on a sheet already";

  // One step holds both the moving of the pin and the making of the sheet, so both are gone after
  // a single Undo.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_FALSE(GetSheetOfPin());
  EXPECT_TRUE(made->IsNull());
}

// The choice is kept in a repository that is made unavailable while the dialog is open. The pin
// must reach its sheet and the dialog must close all the same.
TEST_F(ExposureTest, AChoiceThatCannotBeRememberedEndsTheCommandAsWell)
{
  AddDitto(view, pin, {30, 40});
  Click(30, 50);
  ZolEngine::Start("ZolDrwDittoExposeCmd");
  ZolRepositories::SetAvailable("ZolDrwDittoExposeDlg", false);
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_EQ("Parts", GetName(GetSheetOfPin()));
  EXPECT_FALSE(GetDialog());
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
}

// OK on a target that cannot be used leaves the pin alone and the dialog open, so that the same
// dialog can be confirmed again after another choice.
TEST_F(ExposureTest, ASheetThatIsDeletedUnderTheDialogOrLockedIsNoTarget)
{
  const ZolISheet_var pins = ZolDrawingDriver::AddSheet(drawing, "Pins", 1);
  drawing->SetCurrentSheet(sheet);
  AddDitto(view, pin, {30, 40});
  Click(30, 50);
  ZolEngine::Start("ZolDrwDittoExposeCmd");
  Delete(parts);
  ZolDlgDriver::Choose(Find("SelectionSheet"), 0);
  ZolDlgDriver::PressOK(GetDialog());
  EXPECT_FALSE(GetSheetOfPin());
  // "Pins" is still row 1 although the sheet of row 0 has been deleted.
  ZolDlgDriver::Choose(Find("SelectionSheet"), 1);
  ZolDrawingDriver::SetSheetLocked(pins, 1);
  ZolDlgDriver::PressOK(GetDialog());
  EXPECT_FALSE(GetSheetOfPin());
  ZolDrawingDriver::SetSheetLocked(pins, 0);
  ZolDlgDriver::PressOK(GetDialog());
  EXPECT_EQ("Pins", GetName(GetSheetOfPin()));
}
