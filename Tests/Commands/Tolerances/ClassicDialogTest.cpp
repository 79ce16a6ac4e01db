// The classic dialog edits the same tolerances line by line.

#include "TolerancesTest.h"
#include "ZolDftGDTDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDrwMemWidgets.h"
#include "ZolEngine.h"
#include "ZolGetEnv.h"
#include "ZolViewerDriver.h"

namespace {

class ClassicDialogTest : public TolerancesTest {
protected:
  ClassicDialogTest() { ZolOverrideEnv("Zol_OGT_LA", "1"); }

  /** The shown dialog. */
  static ZolDftGDTDialog* GetDialog()
  {
    for (ZolDialog* const window : ZolDlgDriver::Windows())
      if (auto* const dialog = dynamic_cast<ZolDftGDTDialog*>(window); dialog && dialog->IsUsable())
        return dialog;
    return nullptr;
  }
  static ZolDlgEditor* GetEditor(const char* name)
  {
    return static_cast<ZolDlgEditor*>(ZolDlgDriver::Find(GetDialog(), name));
  }
  static bool Press(const char* name) { return ZolDlgDriver::Press(ZolDlgDriver::Find(GetDialog(), name)); }
  static void Choose(int code)
  {
    EXPECT_TRUE(ZolDlgDriver::Choose(ZolDlgDriver::Find(GetDialog(), "ibxToleranceType"), code));
  }
  /** In place of what is there. */
  static void Enter(const char* name, const ZolUnicodeString& text)
  {
    ZolDlgEditor* const editor = GetEditor(name);
    ZolDlgDriver::Select(editor, 0, editor->GetText().GetLengthInChar());
    EXPECT_TRUE(ZolDlgDriver::Type(editor, text)) << name;
  }
};

}  // namespace

TEST_F(ClassicDialogTest, LinesAreEnteredOneAfterTheOther)
{
  Start();
  PlaceOnL();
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
  EXPECT_FALSE(Press("btnUp"));
  EXPECT_TRUE(Press("btnDown"));
  EXPECT_EQ("<POSITION> 0.1 A B | <PARALLEL> 0.2", Read());
  EXPECT_TRUE(Press("btnDown"));
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("<POSITION> 0.1 A B | <PARALLEL> 0.2", Read()) << "an empty line does not stay";
  EXPECT_EQ("[Geometrical Tolerance Creation]", GetUndoTitles());

  Start();
  PlaceOnK();
  EXPECT_EQ("<POSITION> 0.1", Read(GetTolerances().at(1))) << "it starts from the last one";
  EXPECT_TRUE(ZolDlgDriver::CloseWindow(GetDialog()));
  EXPECT_EQ(1u, GetTolerances().size());
  EXPECT_FALSE(GetDialog());
}
