// The classic dialog edits the same tolerances line by line.

#include "TolerancesTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDftGDTDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolEngine.h"
#include "ZolGetEnv.h"
#include "ZolI2DWFFactory.h"
#include "ZolViewerDriver.h"

namespace {

// Each helper looks the dialog and its controls up again by name, so no pointer is kept from one
// step to the next while the dialog opens, closes or changes.
class ClassicDialogTest : public TolerancesTest {
protected:
  // Set on construction, so it is in place before a test body calls Start().
  ClassicDialogTest() { ZolOverrideEnv("Zol_OGT_LA", "1"); }

  /** The shown dialog. */
  static ZolDftGDTDialog* GetDialog()
  {
    // Other windows fail the cast and a dialog that is not usable is passed over, so null also
    // tells a test that the dialog has closed.
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (auto* const dialog = dynamic_cast<ZolDftGDTDialog*>(window); dialog && dialog->IsUsable())
        return dialog;
    return nullptr;
  }
  static ZolDlgEditor* GetEditor(const char* name)
  {
    // The cast is unchecked: the name has to be that of an editor field.
    return static_cast<ZolDlgEditor*>(ZolDlgDriver::Find(GetDialog(), name));
  }
  static bool Press(const char* name) { return ZolDlgDriver::Press(ZolDlgDriver::Find(GetDialog(), name)); }
  // Takes the code of a characteristic, such as 10 for <POSITION> or 9 for <PARALLEL>, whereas
  // PickSymbol() takes a position in its list.
  static void Choose(int code)
  {
    EXPECT_TRUE(ZolDlgDriver::Choose(ZolDlgDriver::Find(GetDialog(), "ibxToleranceType"), code));
  }
  /** In place of what is there. */
  static void Enter(const char* name, const ZolUnicodeString& text)
  {
    ZolDlgEditor* const editor = GetEditor(name);
    // With the whole text selected, typing replaces it, and an empty text is meant to clear the
    // field.
    ZolDlgDriver::Select(editor, 0, editor->GetText().GetLengthInChar());
    EXPECT_TRUE(ZolDlgDriver::Type(editor, text)) << name;
  }
  static bool PickSymbol(int index)
  {
    return ZolDlgDriver::Choose(ZolDlgDriver::Find(GetDialog(), "ibxSymbol"), index);
  }
  /** Value and references as they are shown; "-" is a field that cannot be edited. */
  static std::string GetFields()
  {
    std::string fields;
    for (const char* const name :
         {"edtToleranceValue", "edtReferenceValue1", "edtReferenceValue2", "edtReferenceValue3"}) {
      const ZolDlgEditor* const editor = GetEditor(name);
      // The bar closes every field, so "0.1||-|-|" reads as a value, an empty reference that can
      // be edited and two that cannot.
      fields += editor->GetText().ToUtf8() + (editor->IsUsable() ? "|" : "-|");
    }
    return fields;
  }
  static int CountCharacteristics()
  {
    ZolDialog* const box = ZolDlgDriver::Find(GetDialog(), "ibxToleranceType");
    int count = 0;
    // Child 0 is left out, and entries that are present but not usable add nothing.
    for (int i = 1; i < box->GetChildCount(); ++i) count += box->GetChildFromChildNumber(i)->IsUsable();
    return count;
  }
};

}  // namespace

TEST_F(ClassicDialogTest, LinesAreEnteredOneAfterTheOther)
{
  Start();
  PlaceOnL();
  // The helpers below search within this dialog, so the test ends here if there is none.
  ASSERT_TRUE(GetDialog());
  Choose(10);
  Enter("edtToleranceValue", "0.1");
  Enter("edtReferenceValue1", "A");
  Enter("edtReferenceValue2", "B");
  EXPECT_TRUE(Press("btnDown"));
  Choose(9);
  Enter("edtToleranceValue", "0.2");
  EXPECT_EQ("<POSITION> 0.1 A B | <PARALLEL> 0.2", Read());
  EXPECT_TRUE(Press("btnUp"));
  EXPECT_EQ("0.1", GetEditor("edtToleranceValue")->GetText());
  // The first line has nothing above it, so the press is refused and the next "btnDown" leads to
  // the second line again.
  EXPECT_FALSE(Press("btnUp"));
  EXPECT_TRUE(Press("btnDown"));
  EXPECT_EQ("<POSITION> 0.1 A B | <PARALLEL> 0.2", Read());
  // This opens a third line that stays empty, which OK has to drop.
  EXPECT_TRUE(Press("btnDown"));
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("<POSITION> 0.1 A B | <PARALLEL> 0.2", Read()) << "an empty line does not stay";
  EXPECT_EQ("[Geometrical Tolerance Creation]", GetUndoTitles());

  Start();
  PlaceOnK();
  // Only the first line's characteristic and value are carried over, not its references A and B
  // nor the second line.
  EXPECT_EQ("<POSITION> 0.1", Read(GetTolerances().at(1))) << "it starts from the last one";
  EXPECT_TRUE(ZolDlgDriver::CloseWindow(GetDialog()));
  EXPECT_EQ(1u, GetTolerances().size());
  EXPECT_FALSE(GetDialog());
}

TEST_F(ClassicDialogTest, NoReferenceStandsBehindAnEmptyField)
{
  Start();
  PlaceOnL();
  Choose(10);
  // The rows build on each other and must stay in this order. Emptying the first reference also
  // drops B and C, and they do not return when A is entered again; emptying the value locks all
  // three references.
  const struct {
    const char *field, *typed, *fields, *tolerance;
  } cases[] = {{"edtToleranceValue", "0.1", "0.1||-|-|", "<POSITION> 0.1"},
               {"edtReferenceValue1", "A", "0.1|A||-|", "<POSITION> 0.1 A"},
               {"edtReferenceValue2", "B", "0.1|A|B||", "<POSITION> 0.1 A B"},
               {"edtReferenceValue3", "C", "0.1|A|B|C|", "<POSITION> 0.1 A B C"},
               {"edtReferenceValue1", "", "0.1||-|-|", "<POSITION> 0.1"},
               {"edtReferenceValue1", "A", "0.1|A||-|", "<POSITION> 0.1 A"},
               {"edtToleranceValue", "", "|-|-|-|", "<POSITION>"},
               {"edtToleranceValue", "0.2", "0.2||-|-|", "<POSITION> 0.2"}};
  for (const auto& c : cases) {
    Enter(c.field, c.typed);
    EXPECT_EQ(c.fields, GetFields());
    EXPECT_EQ(c.tolerance, Read());
  }
  Enter("edtReferenceValue1", "A");
  // Circularity takes no references, so A disappears and its field, which had the focus, is locked
  // before a symbol is picked.
  Choose(DftGDTCircularity);
  EXPECT_EQ("0.2|-|-|-|", GetFields());
  PickSymbol(0);
  EXPECT_EQ("0.2|-|-|-|", GetFields()) << "the field that had the focus takes nothing";
  EXPECT_EQ("<CIRCULAR> 0.2", Read());
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetDialog()));
}

TEST_F(ClassicDialogTest, SymbolsGoBehindTheSelectionAndTheNextCharactersBehindThem)
{
  const char* const key = "GDTEnggSymbolInDatumPreference";
  auto* const preferences = ZolSysPreferenceRepository::GetPreferenceRepository("DraftingSession");
  const ZolUnicodeString last = "<DIAMETER>";
  // A known starting value lets the test see both that picking symbols changes the preference and
  // that Cancel restores it.
  preferences->WritePreference(key, &last);
  Start();
  PlaceOnL();
  Choose(10);
  Enter("edtToleranceValue", "12");
  constexpr int Diameter = 0, Square = 1;
  // Only the "1" of "12" is selected. It is kept, the square and then the diameter go behind it,
  // and the typed "0" follows them, ahead of the "2".
  ZolDlgDriver::Select(GetEditor("edtToleranceValue"), 0, 1);
  EXPECT_TRUE(PickSymbol(Square));
  EXPECT_TRUE(PickSymbol(Diameter));
  ZolDlgDriver::Type(GetEditor("edtToleranceValue"), "0");
  EXPECT_EQ("<POSITION> 1\u25A1\u230002", Read());
  Enter("edtReferenceValue1", "A");
  EXPECT_TRUE(PickSymbol(Square));
  EXPECT_EQ("<POSITION> 1\u25A1\u230002 A\u25A1", Read());

  // The focus leaves the reference field before the preference is read.
  ZolDlgDriver::Focus(GetEditor("edtUpperText"));
  ZolUnicodeString remembered;
  preferences->ReadPreference(key, &remembered);
  EXPECT_NE(last, remembered);
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetDialog()));
  preferences->ReadPreference(key, &remembered);
  EXPECT_EQ(last, remembered);
}

TEST_F(ClassicDialogTest, TheCharacteristicsSuitWhatTheFramePointsAt)
{
  const double center[] = {200, 50};
  ZolTake(ZolI2DWFFactory_var(view)->CreateCircle(center, 10));
  Start();
  // The circle has its center at (200, 50) and radius 10, so this point lies on it; the second
  // click places the frame.
  ZolViewerDriver::Click(ZolMathPoint2D(210, 50));
  ZolViewerDriver::Click(ZolMathPoint2D(231, 79));
  EXPECT_EQ(12, CountCharacteristics());
  EXPECT_TRUE(Press("chkFilterSymbol"));
  EXPECT_EQ(14, CountCharacteristics());
  // Pressed again to return to the shorter list, so that the 14 found on a text below cannot come
  // from this switch.
  EXPECT_TRUE(Press("chkFilterSymbol"));

  // Two steps back for the two clicks, so the next click chooses anew what the frame points at.
  for (int i = 0; i < 2; ++i) EXPECT_TRUE(ZolEngine::Undo());
  ZolViewerDriver::Click(ZolMathPoint2D(104, 48));
  EXPECT_EQ(14, CountCharacteristics()) << "on a text";
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetDialog()));
}

TEST_F(ClassicDialogTest, ResetLeavesOneLineAsTheStyleSays)
{
  // The style differs from all that is entered below, so what remains after the reset can be told
  // from leftovers.
  ZolAnnotationDriver::SetStyleParameter("Tolerance", "Type", "Total runout");
  ZolAnnotationDriver::SetStyleParameter("Tolerance", "UpperText", "2x");
  Start();
  PlaceOnL();
  Choose(10);
  Enter("edtToleranceValue", "0.1");
  Enter("edtReferenceValue1", "A");
  Enter("edtUpperText", "up");
  Enter("edtLowerText", "low");
  EXPECT_TRUE(Press("btnDown"));
  Choose(9);
  // The upper and lower texts enclose all lines together, and a line with a characteristic but no
  // value still counts.
  EXPECT_EQ("up / <POSITION> 0.1 A | <PARALLEL> / low", Read());
  // Apply serves as the reset here: the second line, the value, the reference and the lower text
  // go, the upper text returns to the style's "2x", and the dialog stays open for OK.
  EXPECT_TRUE(ZolDlgDriver::PressApply(GetDialog()));
  EXPECT_EQ("2x / <TOTALRUNOUT>", Read());
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
}
