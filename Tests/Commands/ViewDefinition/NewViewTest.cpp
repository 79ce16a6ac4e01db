/*
 * Runs the command that creates a view and checks its dialog against the view on the sheet. The
 * view exists as soon as the dialog opens, so input is checked both in the editors and on the view
 * itself. Most tests start a derived command that supplies a scale and records how styles are
 * applied and kept; others go through the menu commands or the plain command. Undo, cancel and a
 * restart must remove the unfinished view again.
 */
#include "ViewDefinitionTest.h"
#include "ViewTest.h"
#include "ZolCommandHeader.h"
#include "ZolDialog.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgCombo.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolHostChangeViewSupport.h"
#include "ZolHostViewDefinitionCmd.h"
#include "ZolIAlias.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

namespace {

/** New views take the scale 1:2 from elsewhere. */
class TestNewViewCmd : public ZolHostViewDefinitionCmd {
  ZOL_CLASS(TestNewViewCmd);

public:
  explicit TestNewViewCmd(void* dialogType = nullptr) : ZolHostViewDefinitionCmd(dialogType) {}
  unsigned char IsScaleInheritanceAvailable() override { return 1; }
  // The comma stores 0.5 in the argument first and then returns 1 for success.
  unsigned char GetInheritedScale(double& scale) override { return scale = 0.5, 1; }
  HRESULT ApplyGVS(ZolBaseUnknown_var& view, ZolUnicodeString& id) override
  {
    // Recorded before the refusal is decided, so a refused attempt shows up in the calls as well.
    calls += "apply " + id.ToUtf8() + " ";
    return isRefusing ? E_FAIL : ZolHostViewDefinitionCmd::ApplyGVS(view, id);
  }
  HRESULT SetCurrentGVS(ZolUnicodeString& id) override
  {
    calls += "keep " + id.ToUtf8() + " ";
    return ZolHostViewDefinitionCmd::SetCurrentGVS(id);
  }

  // Static because the tests start the command by its class name and hold no pointer to it. Both
  // values outlive a test, so the fixture resets them.
  static inline std::string calls;
  static inline bool isRefusing = false;
};
ZOL_REGISTER(TestNewViewCmd, Implementation, ZolHostViewDefinitionCmd, "ZolNull");
ZOL_FACTORY(TestNewViewCmd, void*);

class NewViewTest : public ViewDefinitionTest {
protected:
  NewViewTest()
  {
    TestNewViewCmd::calls = "";
    TestNewViewCmd::isRefusing = false;
    ZolDrawingDriver::AddViewStyle(layout, "Thin");
    ZolDrawingDriver::AddViewStyle(layout, "Thick");
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->Empty();
    // Takes the name away from new views, so that typing it has to end in a numbered one.
    ZolIAlias_var(a)->SetAlias("Front");
  }

  // Hides the base version so that the recording command runs. Tests that need another mode call
  // the base version by its qualified name.
  static void Start() { ViewDefinitionTest::Start(0x25, "TestNewViewCmd"); }
  /** Null when there is none. */
  ZolViewObject* GetNewView() const
  {
    // The last view among the children wins, counted from 1. If that is a or b from the fixture,
    // nothing has been added, so new views are expected to come after these two.
    ZolViewObject* newest = nullptr;
    const auto& parent = *ZolSysDynamicCast<ZolFeatureObject>(sheet);
    for (int i = 1; i <= parent.GetChildCount(); ++i)
      if (auto* const view = dynamic_cast<ZolViewObject*>(parent.GetChild(i))) newest = view;
    return a == newest || b == newest ? nullptr : newest;
  }
  // Needs a new view: the pointer is not checked, so tests assert GetNewView first where it may be
  // null.
  double GetScale() const { return GetNewView()->GetPlacement().scale; }
  static std::string ReadEditor(const char* name)
  {
    return dynamic_cast<ZolDlgEditor*>(Get(name))->GetText().ToUtf8();
  }
  std::string GetName() const
  {
    ZolUnicodeString name;
    GetNewView()->GetAlias(name);
    return name.ToUtf8();
  }
};

TEST_F(NewViewTest, ANewViewIsDefinedInItsDialog)
{
  Start();
  ASSERT_TRUE(GetDialog() && GetNewView());
  EXPECT_EQ(ReadEditor("pEdtObjectName"), GetName());
  EXPECT_EQ(ReadEditor("pEdtObjectScale1"), "1:2");
  EXPECT_EQ(Get("pEdtObjectScale1")->GetSensitivity(), ZolDlgDisable);
  EXPECT_EQ(dynamic_cast<ZolDlgCheckButton*>(Get("pInheritScaleCheck"))->GetState(), ZolDlgCheck);
  EXPECT_EQ(GetScale(), 0.5);

  const std::string firstName = GetName();
  EXPECT_TRUE(firstName.starts_with("View."));
  // As long as the name is a generated one, it changes with the type. Once the user has typed a
  // name, as below, another type leaves it alone.
  Choose("pCmbObjectType", 1);
  EXPECT_NE(GetName(), firstName);
  EXPECT_EQ(ReadEditor("pEdtObjectName"), GetName());
  Type("pEdtObjectName", "Front");
  EXPECT_EQ(ReadEditor("pEdtObjectName"), "Front.1");
  for (const char* const nothing : {"", "  "}) {
    Type("pEdtObjectName", nothing);
    EXPECT_EQ(GetName(), "Front.1");
    EXPECT_EQ(ReadEditor("pEdtObjectName"), "Front.1");
  }
  Choose("pCmbObjectType", 2);
  EXPECT_EQ(GetName(), "Front.1");
  EXPECT_EQ(ReadEditor("pEdtObjectName"), "Front.1");

  Press("pInheritScaleCheck");
  EXPECT_EQ(GetScale(), 0.5);
  Type("pEdtObjectScale1", "1:5");
  EXPECT_EQ(GetScale(), 0.2);
  Type("pEdtObjectScale1", "1:10000");
  // Asserted before the first message is read, since an empty list has no element 0. The refused
  // 1:10000 gives way to the last accepted 1:5.
  ASSERT_EQ(ZolDlgDriver::Messages().size(), 1u);
  EXPECT_EQ(ZolDlgDriver::Messages()[0].name, "ScaleOrRatioOutOfRange");
  EXPECT_EQ(ReadEditor("pEdtObjectScale1"), "1:5");

  Choose("pCmbStyle", 1);
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(IsRunning());
  EXPECT_EQ(TestNewViewCmd::calls, "apply Thick keep Thick ");
  EXPECT_EQ(GetScale(), 0.2);
  // One undo after OK takes back the whole definition, including the view.
  ZolEngine::Undo();
  EXPECT_FALSE(GetNewView());

  Start();
  EXPECT_EQ(dynamic_cast<ZolDlgCombo*>(Get("pCmbStyle"))->GetSelect(), 1);
  EXPECT_TRUE(ZolDlgDriver::PressCancel(GetDialog()));
  EXPECT_FALSE(IsRunning() || GetNewView());
  EXPECT_EQ(ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize(), 0);
}

TEST_F(NewViewTest, WhatIsChangedIsUndoneBeforeTheViewGoes)
{
  Start();
  const std::string name = GetName();
  Type("pEdtObjectName", "Section");
  Choose("pCmbObjectType", 2);
  Press("pInheritScaleCheck");
  Type("pEdtObjectScale1", "2:1");
  // The four inputs come back in reverse order. The first undo turns 2:1 into 1:2, the second
  // restores the check box and leaves the row unchanged, the third resets the type and the fourth
  // the name. A fifth undo removes the view and ends the command, which a redo does not start
  // again.
  const struct {
    const char* scale;
    const char* type;
    const char* name;
  } undone[] = {
      {"1:2", "2", "Section"}, {"1:2", "2", "Section"}, {"1:2", "0", "Section"}, {"1:2", "0", name.c_str()}};
  for (const auto& row : undone) {
    ZolEngine::Undo();
    ASSERT_TRUE(GetNewView() && GetDialog());
    EXPECT_EQ(ReadEditor("pEdtObjectScale1"), row.scale);
    EXPECT_EQ(std::to_string(dynamic_cast<ZolDlgCombo*>(Get("pCmbObjectType"))->GetSelect()), row.type);
    EXPECT_EQ(ReadEditor("pEdtObjectName"), row.name);
    EXPECT_EQ(GetName(), row.name);
  }
  EXPECT_EQ(dynamic_cast<ZolDlgCheckButton*>(Get("pInheritScaleCheck"))->GetState(), ZolDlgCheck);
  ZolEngine::Undo();
  EXPECT_FALSE(GetNewView() || IsRunning());
  ZolEngine::Redo();
  EXPECT_FALSE(IsRunning());
}

TEST_F(NewViewTest, AScaleThatTheViewRefusesIsNotShown)
{
  ViewDefinitionTest::Start(0x1);  // no bounds are checked in the dialog
  Type("pEdtObjectScale1", "1000000000");
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE") && ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ(ReadEditor("pEdtObjectScale1"), "1:1");
  EXPECT_EQ(GetScale(), 1);
  ZolEngine::Escape();
}

TEST_F(NewViewTest, ALockedViewKeepsItsScale)
{
  Start();
  // Cleared before the sheet is locked, because the scale editor is disabled while the scale is
  // inherited.
  Press("pInheritScaleCheck");
  ZolDrawingDriver::SetSheetLocked(sheet, 1);
  Type("pEdtObjectScale1", "1:5");
  ASSERT_EQ(ZolDlgDriver::Messages().size(), 1u);
  EXPECT_EQ(ZolDlgDriver::Messages()[0].name, "LockPanel");
  EXPECT_EQ(ReadEditor("pEdtObjectScale1"), "1:2");
  EXPECT_EQ(GetScale(), 0.5);
  ZolDrawingDriver::SetSheetLocked(sheet, 0);
  ZolEngine::Escape();
}

TEST_F(NewViewTest, MenusOfferANewViewAndTheSelectedOnes)
{
  ZolCommandHeader::StartCommand("NewView");
  Type("pEdtObjectName", "Cover");
  Type("pEdtObjectScale1", "2:1");
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  ASSERT_TRUE(GetNewView());
  EXPECT_EQ(GetName(), "Cover");
  EXPECT_EQ(GetScale(), 2);
  EXPECT_POINT(210, 148.5, GetNewView()->GetPosition());  // in the middle of the sheet

  Select({a});
  ZolCommandHeader::StartCommand("DefineViews");
  EXPECT_FALSE(Get("pEdtObjectName"));
  Pick(p);
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_EQ(Read(a), "20 0");
}

TEST_F(NewViewTest, DetailsLieInNoModel)
{
  ZolDrawingDriver::AddSheet(layout, "Details", 1);
  ZolCommandHeader::StartCommand("NewView");
  EXPECT_FALSE(IsRunning());
  ASSERT_EQ(ZolDlgDriver::Messages().size(), 1u);
  EXPECT_TRUE(ZolDlgDriver::Messages()[0].text.ToUtf8().starts_with("Open a sheet of a layout first"));
}

TEST_F(NewViewTest, OneDialogIsShownAtATime)
{
  // Counts visible windows only, so a dialog that is hidden while another command runs does not
  // matter.
  const auto countDialogs = [] {
    return std::ranges::count_if(ZolDlgDriver::Windows(), [](ZolDialog* window) {
      return std::string(window->GetName().Text()).starts_with("ViewCreationDlg") &&
             window->GetVisibility() == ZolDlgShow;
    });
  };
  Select({a});
  ViewDefinitionTest::Start(0x6);
  Press("pAssociativityCheck");
  Start();
  // Holds on to the view so that it can still be asked whether it is deleted after the restart.
  const ZolVar<ZolViewObject> first = GetNewView();
  EXPECT_EQ(countDialogs(), 1);
  Start();  // the user begins anew
  EXPECT_EQ(countDialogs(), 1);
  EXPECT_TRUE(first->IsDeleted());
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_TRUE(GetNewView());
  EXPECT_EQ(countDialogs(), 1);
  // The interrupted command is back with associativity switched on and no plane chosen, hence
  // nothing before the space.
  EXPECT_EQ(ReadSupport(), " follows") << "where he was before";
  Pick(p);
  EXPECT_EQ(Read(a), "20 0 P");
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(IsRunning());
}

TEST_F(NewViewTest, AnotherStyleCanBeChosenWhenOneIsRefused)
{
  TestNewViewCmd::isRefusing = true;
  Start();
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  // The refused style keeps the dialog open although OK could be pressed. Thin is therefore
  // applied but not kept, and Thick goes through both steps.
  ASSERT_TRUE(GetDialog());
  TestNewViewCmd::isRefusing = false;
  Choose("pCmbStyle", 1);
  ClickInSpace();
  EXPECT_FALSE(IsRunning());
  EXPECT_EQ(TestNewViewCmd::calls, "apply Thin apply Thick keep Thick ");
}

}  // namespace
