/*
 * Works on the classic dialogs for datum features and datum targets directly, with no command
 * around them. A test creates the datum through the factory, builds a window for one panel type,
 * and hands the datum over with SetText, which is also when the window notes what SetOldText later
 * restores. What is typed goes into the datum at once, so cancelling means writing the old content
 * back. Build has to come before the fields are used, since they do not exist until then.
 */
#include "LeaderSymbolTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDlgIconBox.h"
#include "ZolDrwDatumTargetDlg.h"
#include "ZolDrwStdServices.h"
#include "ZolIAnnFactory.h"
#include "ZolIDftDatumFeature.h"
#include "ZolIDftDatumTarget.h"
#include "ZolIDftStandard.h"
#include "ZolIDrwSimpleText.h"
#include "ZolISpecObject.h"
#include "ZolOwned.h"
#include "ZolTextDialogWindow.h"

class ClassicDatumDialogs : public LeaderSymbolTest {
protected:
  typedef Zol2DTextDialogWindow Window;

  ZolBaseUnknown_var AddDatum(bool isTarget)
  {
    ZolBaseUnknown_var datum;
    const ZolIAnnFactory_var factory = view;
    isTarget ? factory->CreateDatumTarget({0, 0}, {0, 20}, datum)
             : factory->CreateDatumFeature({0, 0}, {0, 20}, datum);
    return datum;
  }
  static ZolDlgEditor* GetField(ZolDialog* dialog, const char* name)
  {
    // Null if there is no such field or if it is not an editor.
    return dynamic_cast<ZolDlgEditor*>(ZolDlgDriver::Find(dialog, name));
  }
  static void Enter(ZolDialog* dialog, const char* name, const ZolUnicodeString& text)
  {
    // Selecting the old text first makes the typed one replace it; this reaches up to 99
    // characters.
    ZolDlgDriver::Select(GetField(dialog, name), 0, 99);
    EXPECT_TRUE(ZolDlgDriver::Type(GetField(dialog, name), text)) << name;
  }
  // The caller owns the dialog, which lives as long as the returned holder.
  ZolOwned<ZolDrwDatumTargetDlg> NewTargetDialog(Window::PanelType type)
  {
    ZolIDftStandard* found = nullptr;
    ZolDrwStdServices::GetStandardFromCurrentView(&found);
    const ZolIDftStandard_var standard = ZolTake(found);
    auto* const dialog = new ZolDrwDatumTargetDlg(ZolDialog::GetMainWindow(), "DatumTarget", standard);
    static_cast<Window*>(dialog)->Build(type);
    dialog->SetVisibility(ZolDlgShow);
    return dialog;
  }
};

TEST_F(ClassicDatumDialogs, CancelGivesTheLetterBack)
{
  const ZolIDftDatumFeature_var datum = AddDatum(false);
  datum->SetLabel("B");
  const ZolOwned<ZolTextDialogWindow> window =
      new ZolTextDialogWindow(ZolDialog::GetMainWindow(), "ModifyText", 0);
  // A panel type that is not supported leaves the window without an editor and writes to the log.
  // The same window can still be built with a proper type afterwards.
  static_cast<Window*>(window.Get())->Build(Window::PanelType(6));
  EXPECT_FALSE(window->GetEditorPtr());
  EXPECT_TRUE(ZolCheckLog::Expect("", "Panel style not supported anymore"));
  static_cast<Window*>(window.Get())->Build(Window::DatumFeatureModification);
  window->SetVisibility(ZolDlgShow);
  window->SetText(ZolISpecObject_var(datum));
  EXPECT_EQ("B", window->GetEditorPtr()->GetText());
  Enter(window, "EnterField", "C");
  EXPECT_EQ("[C]", GetTexts("DftDatumFeature"));
  window->SetOldText();
  EXPECT_EQ("[B]", GetTexts("DftDatumFeature"));
}

TEST_F(ClassicDatumDialogs, CancelGivesAllLinesBack)
{
  const ZolIDrwSimpleText_var text = AddDatum(true);
  const ZolIDrwText_var content = text;
  const ZolOwned<ZolTextDialogWindow> window =
      new ZolTextDialogWindow(ZolDialog::GetMainWindow(), "ModifyText", 0);
  static_cast<Window*>(window.Get())->Build(Window::DatumFeatureCreation);
  // More lines than before, fewer, and the same: restoring has to remove the surplus lines, add
  // the missing ones, and leave equal content as it is.
  for (const char* const now : {"1\n2\n3\n4\n5\n6", "1", "a\nb\nc"}) {
    content->SetString("a\nb\nc");
    window->SetText(ZolISpecObject_var(text));
    content->SetString(now);
    window->SetOldText();
    EXPECT_EQ("a\nb\nc", content->GetString());
  }
  // Another text after one that was kept as it is.
  const ZolBaseUnknown_var other = AddDatum(true);
  ZolIDrwText_var(other)->SetString("d\ne");
  // The window gets a second text without being restored in between. It has to forget the three
  // lines of the first, or the two lines of the other would come back wrong.
  window->SetText(ZolISpecObject_var(text));
  window->SetText(ZolISpecObject_var(other));
  window->SetOldText();
  EXPECT_EQ("d\ne", ZolIDrwText_var(other)->GetString());
}

TEST_F(ClassicDatumDialogs, ATargetAndItsStyle)
{
  const ZolIDftDatumTarget_var target = AddDatum(true);
  // Label, area shape and size in one string, such as B3/2/12. A shape of -1 would mean that none
  // was delivered.
  const auto read = [&] {
    ZolUnicodeString upper, lower;
    int shape = -1;
    target->GetUpperText(upper);
    target->GetLowerText(lower);
    target->GetAreaShape(shape);
    return lower.ToUtf8() + "/" + std::to_string(shape) + "/" + upper.ToUtf8();
  };
  ZolAnnotationDriver::SetStyleParameter("DatumTarget", "SizeSpecifier", "Yes");
  const ZolOwned<ZolDrwDatumTargetDlg> dialog = NewTargetDialog(Window::DatumTargetCreation);
  dialog->SetText(ZolISpecObject_var(target));
  Enter(dialog, "EnterField", "12");
  Enter(dialog, "DownField", "B3");
  EXPECT_TRUE(ZolDlgDriver::Choose(ZolDlgDriver::Find(dialog, "IconBox"), 2));
  EXPECT_EQ("B3/2/12", read());
  EXPECT_TRUE(ZolDlgDriver::PressOK(dialog));
  EXPECT_NE(ZolDlgShow, dialog->GetVisibility());

  const ZolOwned<ZolDrwDatumTargetDlg> next = NewTargetDialog(Window::DatumTargetCreation);
  // The size comes from the last dialog closed by OK; the target is handed over only after this
  // check.
  EXPECT_EQ("12", GetField(next, "EnterField")->GetText()) << "remembered";
  next->SetText(ZolISpecObject_var(target));
  // The Apply button serves as a reset here: the label is A1 again, the shape follows the style
  // set above, and the size is empty.
  EXPECT_TRUE(ZolDlgDriver::PressApply(next));
  EXPECT_EQ("A1/1/", read()) << "Reset";
}
