/*
 * These tests check the dialog that offers the views to create around a primary view. A small
 * command stands in as its father and counts the changes it is told of. The fixture opens the
 * dialog, picks a primary view, presses the check buttons and reads back the chosen types or the
 * titles. Opening it again shows what was saved and what another naming strategy makes of it.
 */
#include "TestCommand.h"
#include "ViewTest.h"
#include "ZolDialog.h"
#include "ZolDlgDriver.h"
#include "ZolQelPrincipalViewsDlg.h"
#include "ZolSheetObject.h"
#include "ZolStandardObject.h"
#include "ZolViewObject.h"

namespace {

/** Hears of every change of the choice. */
class Owner : public TestCommand {
public:
  Owner() : TestCommand("Owner") {}
  // Counts only notifications about the choice and keeps them from going further; the rest take
  // the usual way.
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override
  {
    if (!notification->IsAKindOf("ZolQelAddRemovePrincipalViewsTypeNotification"))
      return TestCommand::AnalyseNotification(from, notification);
    ++changes;
    return ZolNotifKept;
  }
  int changes = 0;
};

class PrincipalViewsDialogTest : public ViewTest {
protected:
  PrincipalViewsDialogTest() : owner(TestCommand::Start<Owner>()) { Open(); }
  // The dialog has to go first, since the command that Escape reaches is its father.
  ~PrincipalViewsDialogTest() override
  {
    dialog = nullptr;
    ZolEngine::Escape();
  }

  // Can be called again within a test: the new dialog replaces the old one, so only saved choices
  // carry over.
  void Open(unsigned char strategy = 1)
  {
    const ZolEngine::Turn turn;
    dialog = new ZolQelPrincipalViewsDlg(ZolDialog::GetMainWindow(), "PrincipalViews");
    dialog->SetFather(owner);
    dialog->Build();
    dialog->GetAddRemovePrincipalViewsTypeNotification();
    dialog->SetPreferenceRepositoryName("DraftingSession");
    dialog->SetNamingStrategy(strategy);
    dialog->SetVisibility(ZolDlgShow);
  }
  void Show(int type) { EXPECT_EQ(dialog->SetPrimaryView(view, static_cast<ZolDrwViewType>(type)), S_OK); }
  void Press(const char* button) { EXPECT_TRUE(ZolDlgDriver::Press(ZolDlgDriver::Find(dialog, button))); }
  std::string GetChosen()
  {
    ZolRawCollint types;
    // An entry put in beforehand shows that the call empties the list: otherwise 99 would turn up
    // in the text. Types have one digit here, so "24" means types 2 and 4.
    types.Append(99);
    EXPECT_EQ(dialog->GetSelectedViewTypes(types), S_OK);
    std::string chosen;
    for (const int type : types) chosen += std::to_string(type);
    return chosen;
  }
  std::string Read()
  {
    std::string titles;
    for (const char* const name : {"pPrimaryViewLabel", "pCheckButton1", "pCheckButton2", "pCheckButton3",
                                   "pCheckButton4", "pCheckButton5"})
      titles += ZolDlgDriver::Find(dialog, name)->GetTitle().ToUtf8() + "/";
    return titles;
  }

  Owner* owner;
  ZolOwned<ZolQelPrincipalViewsDlg> dialog;
};

TEST_F(PrincipalViewsDialogTest, RemembersTheChoiceForEachPrimaryView)
{
  Show(1);
  EXPECT_EQ(GetChosen(), "");
  // The third button stands for type 4 and the first for type 2. The result follows the order of
  // the buttons, not that of the presses.
  Press("pCheckButton3");
  Press("pCheckButton1");
  EXPECT_EQ(owner->changes, 2);
  // Choosing the same primary view again keeps a choice that is not saved yet.
  Show(1);
  EXPECT_EQ(GetChosen(), "24");
  EXPECT_EQ(dialog->SaveSelectedViewTypes(), S_OK);
  Show(2);
  EXPECT_EQ(GetChosen(), "");
  Press("pCheckButton5");
  EXPECT_EQ(dialog->SaveSelectedViewTypes(), S_OK);

  Open();
  Show(1);
  EXPECT_EQ(GetChosen(), "24");
  Show(2);
  EXPECT_EQ(GetChosen(), "1");
  Open(0);  // what was the right view is the left one now
  Show(2);
  EXPECT_EQ(GetChosen(), "");
  // The choice was saved for the right view with its fifth button, then the front view. Under the
  // other strategy the right view is type 3 and its fifth button is the left view, type 2.
  Show(3);
  EXPECT_EQ(GetChosen(), "2");

  EXPECT_EQ(dialog->SetPrimaryView(view, ZolDrwNoView), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  // Without write access the choice cannot be stored, and the call reports it.
  ZolRepositories::SetWritable("DraftingSession", false);
  EXPECT_EQ(dialog->SaveSelectedViewTypes(), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

TEST_F(PrincipalViewsDialogTest, NamesTheViewsAsTheirDrawingDoes)
{
  // The titles start with the primary view, then follow the five buttons. The two columns belong
  // to strategies 1 and 0, which swap the names of the left and right views.
  const struct {
    int type;
    const char *on, *off;
  } cases[] = {
      {1, "Front view/Right view/Left view/Top view/Bottom view/Rear view/",
       "Front view/Left view/Right view/Top view/Bottom view/Rear view/"},
      {2, "Right view/Top view/Bottom view/Rear view/Left view/Front view/",
       "Left view/Top view/Bottom view/Rear view/Right view/Front view/"},
      {3, "Left view/Top view/Bottom view/Rear view/Front view/Right view/",
       "Right view/Top view/Bottom view/Rear view/Front view/Left view/"},
      {4, "Top view/Rear view/Front view/Right view/Bottom view/Left view/",
       "Top view/Rear view/Front view/Left view/Bottom view/Right view/"},
      {5, "Bottom view/Rear view/Front view/Right view/Left view/Top view/",
       "Bottom view/Rear view/Front view/Left view/Right view/Top view/"},
      {6, "Rear view/Right view/Left view/Front view/Top view/Bottom view/",
       "Rear view/Left view/Right view/Front view/Top view/Bottom view/"},
  };
  for (const auto& row : cases) {
    Open(1);
    Show(row.type);
    EXPECT_EQ(Read(), row.on);
    Open(0);
    Show(row.type);
    EXPECT_EQ(Read(), row.off);
  }

  ZolStandardObject::Get()->SetParameter("ViewsSet.ViewName.Front", "Elevation");
  auto* const object = ZolViewObject::Find(view);
  ZolViewObject::State state = object->GetState();
  // In this mode the names come from the standard, where only the front view was renamed. The
  // other titles stay as they were.
  state.namingMode = 2;
  object->SetState(state);
  Show(1);
  EXPECT_EQ(Read(), "Elevation/Left view/Right view/Top view/Bottom view/Rear view/");
  // This mode is not accepted: the dialog falls back to its usual names, so the front view is no
  // longer "Elevation". Each of the six titles leaves one entry in the log.
  state.namingMode = 3;
  object->SetState(state);
  Show(4);
  EXPECT_EQ(Read(), cases[3].off);
  for (int i = 0; i < 6; ++i) EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
}

}  // namespace
