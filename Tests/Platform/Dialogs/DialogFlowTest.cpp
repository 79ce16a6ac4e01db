// A dialog from its opening to its end, as a command and its user see it.

#include <gmock/gmock.h>

#include "Listener.h"
#include "ZolDlgCheckButton.h"
#include "ZolDlgCombo.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDlgFrame.h"
#include "ZolDlgPushButton.h"
#include "ZolDlgSpinner.h"
#include "ZolEngine.h"
#include "ZolFoundation.h"
#include "ZolFrmDialog.h"
#include "ZolFrmEditor.h"
#include "ZolMsgCatalog.h"
#include "ZolStateCommand.h"
#include "ZolTest.h"

using testing::ElementsAre;
using testing::IsEmpty;

/** Asks for a name and a size. It refuses OK without a name, by not passing the press on. */
class NoteDialog : public ZolFrmDialog {
public:
  // The frame belongs to the dialog and the two fields to the frame, so nothing here deletes them.
  explicit NoteDialog(ZolDialog* parent) : ZolFrmDialog(parent, "NoteDialog", 0x1440C00)
  {
    ZolDlgFrame* const frame = new ZolDlgFrame(this, "Frame");
    name = new ZolDlgEditor(frame, "Name");
    size = new ZolDlgSpinner(frame, "Size");
    AddAnalyseNotificationCB(this, GetDiaOKNotification(), &NoteDialog::OnOK);
  }
  ZolDlgEditor* name;
  ZolDlgSpinner* size;
  ZolUnicodeString storedName;

private:
  // Runs for each press of OK. Sending the notification on is what lets the agents of NoteCommand
  // hear it; returning early leaves the command in its state with the dialog open.
  void OnOK(ZolCommand*, ZolNotification* notification, void*)
  {
    if (name->GetText().IsEmpty()) return;
    // The father may be null when there is no main window; agents that watch this dialog are
    // reached all the same.
    SendNotification(GetFather(), notification);
    storedName = name->GetText();  // after sending: who waits for OK reads it all the same
  }
};

/** Shows the dialog and ends when it is confirmed or cancelled. */
class NoteCommand : public ZolStateCommand {
public:
  NoteCommand() : ZolStateCommand("NoteCommand") {}
  // One state with two ways out, both to a null target, which ends the command. OK runs Store on
  // its way; cancelling and closing the window share an agent whose transition has no action, so
  // the result stays as it was.
  void BuildGraph() override
  {
    dialog = new NoteDialog(ZolDialog::GetMainWindow());
    dialog->SetVisibility(ZolDlgShow);
    _ok = new ZolDialogAgent("OK");
    _ok->AcceptOnNotify(dialog, dialog->GetDiaOKNotification());
    _end = new ZolDialogAgent("End");
    _end->AcceptOnNotify(dialog, dialog->GetDiaCANCELNotification());
    _end->AcceptOnNotify(dialog, dialog->GetWindCloseNotification());
    // Names the initial state; the later calls without a name get the same one.
    GetInitialState("Edit")->AddDialogAgent(_ok);
    GetInitialState()->AddDialogAgent(_end);
    AddTransition(GetInitialState(), nullptr, IsOutputSetCondition(_ok), Action(&NoteCommand::Store));
    AddTransition(GetInitialState(), nullptr, IsOutputSetCondition(_end));
  }
  // A ZolFrmDialog does not go away with its father, so the command has to ask for its end, as for
  // the agents. The pointers are still null if BuildGraph never ran.
  void RequestDelayedDestruction() override
  {
    for (ZolCommand* const owned : std::initializer_list<ZolCommand*>{dialog, _ok, _end}) {
      if (owned) owned->RequestDelayedDestruction();
    }
    ZolStateCommand::RequestDelayedDestruction();
  }

  // Static, so that a test can read it when the command no longer exists.
  static inline ZolUnicodeString result;
  NoteDialog* dialog = nullptr;

private:
  // Runs as the action of the OK transition, while the dialog is still alive, and copies what OnOK
  // has stored.
  unsigned char Store()
  {
    result = dialog->storedName;
    return 1;
  }
  ZolDialogAgent* _ok = nullptr;
  ZolDialogAgent* _end = nullptr;
};

class DialogFlowTest : public ZolTest {
protected:
  DialogFlowTest()
  {
    ZolFrmEditor::SetCurrentEditor(_editor);
    ZolDialog::SetMainWindow(&_mainWindow);
    // The result is static and would otherwise carry the answer of one test into the next.
    NoteCommand::result = {};
  }

  const ZolVar<ZolFrmEditor> _editor = ZolTake(new ZolFrmEditor);
  ZolDialog _mainWindow{nullptr, "Main"};
  Listener _listener;
};

TEST_F(DialogFlowTest, ConfirmingStoresTheValuesBeforeTheCommandReadsThem)
{
  NoteCommand* command = new NoteCommand;
  // The graph is built only now; before this, command->dialog is null.
  ZolEngine::RunPending();
  NoteDialog* const dialog = command->dialog;
  ASSERT_THAT(ZolDlgDriver::Windows(), ElementsAre(dialog));

  // True means that the press reached the dialog, not that it was accepted; the command is still
  // active afterwards.
  EXPECT_TRUE(ZolDlgDriver::PressOK(dialog));  // refused by the dialog: no name yet
  EXPECT_EQ(command, ZolEngine::GetActiveCommand());

  // A weak reference: it does not keep the dialog alive and turns null with its end.
  const ZolBaseUnknown_WR afterwards(dialog);
  EXPECT_TRUE(ZolDlgDriver::Type(dialog->name, "Flange"));
  // Presses OK from inside the handler of the spinner, so that the confirmation arrives while
  // another notification is still being handled.
  _listener.Follow(dialog->size, dialog->size->GetSpinnerModifyNotification(), "size",
                   [&] { EXPECT_TRUE(ZolDlgDriver::PressOK(dialog)); });
  {
    // The turn holds back what the press has set off. Only when this block ends does the
    // transition run, store the name and destroy the dialog.
    const ZolEngine::Turn turn;
    EXPECT_TRUE(ZolDlgDriver::Spin(dialog->size, 3.0));
    EXPECT_EQ("", NoteCommand::result);  // nothing moves before the outermost handler has returned
    EXPECT_TRUE(afterwards.Get() != nullptr);
  }
  EXPECT_EQ("Flange", NoteCommand::result);
  EXPECT_EQ(nullptr, ZolEngine::GetActiveCommand());
  EXPECT_TRUE(afterwards.Get() == nullptr);
  EXPECT_THAT(ZolDlgDriver::Windows(), IsEmpty());
}

TEST_F(DialogFlowTest, WithoutAnybodyToSendToTheAgentsStillHear)
{
  ZolDialog::SetMainWindow(nullptr);
  NoteCommand* command = new NoteCommand;
  ZolEngine::RunPending();
  // Makes sure that OnOK really sends to a null father here.
  ASSERT_EQ(nullptr, command->dialog->GetFather());
  ZolDlgDriver::Type(command->dialog->name, "Flange");
  EXPECT_TRUE(ZolDlgDriver::PressOK(command->dialog));
  EXPECT_EQ("Flange", NoteCommand::result);
}

TEST_F(DialogFlowTest, ClosingTheWindowEndsTheCommandWithoutAnswer)
{
  NoteCommand* command = new NoteCommand;
  ZolEngine::RunPending();
  // A name is typed first, so that a closing mistaken for OK would show up as "Flange" in the
  // result.
  ZolDlgDriver::Type(command->dialog->name, "Flange");
  EXPECT_TRUE(ZolDlgDriver::CloseWindow(command->dialog));
  EXPECT_EQ("", NoteCommand::result);
  EXPECT_EQ(nullptr, ZolEngine::GetActiveCommand());
}

TEST_F(DialogFlowTest, TypingRunsVerifyInputModifyAndSelectionInThisOrder)
{
  ZolDlgEditor editor(&_mainWindow, "Editor");
  // Sees the text as it would become and decides: 0 refuses it, 1 lets it through. The lambda must
  // not capture anything, so the listener comes in through the data pointer.
  editor.SetVerifyCallback(
      [](const ZolUnicodeString& text, void* data) {
        static_cast<Listener*>(data)->Note("verify " + text.ToUtf8());
        return text.SearchSubString("!") < 0 ? 1 : 0;
      },
      &_listener);
  // The input callback gets a single data pointer but needs both the editor and the listener.
  struct Input {
    ZolDlgEditor& editor;
    Listener& listener;
  } input{editor, _listener};
  editor.SetInputCallback(
      [](const ZolUnicodeString& text, void* data) {
        const Input& input = *static_cast<Input*>(data);
        int start = 0, end = 0;
        input.editor.GetSelection(start, end);
        input.listener.Note("input " + text.ToUtf8() + " " + std::to_string(end));
        input.editor.SetText(text.ToUpper());  // never calls back from inside
        return 0;
      },
      &input);
  _listener.Follow(&editor, editor.GetFocusInNotification(), "focus");
  _listener.Follow(&editor, editor.GetEditModifyNotification(), "modify");
  _listener.Follow(&editor, editor.GetSelectionNotification(), "selection");

  EXPECT_TRUE(ZolDlgDriver::Type(&editor, "ab"));
  // Verify and input both see "ab"; the capitals are set inside the input callback, so modify and
  // selection come after them.
  EXPECT_THAT(_listener.Heard(), ElementsAre("focus", "verify ab", "input ab 2", "modify", "selection"));
  EXPECT_TRUE(ZolDlgDriver::Select(&editor, 0, 1));
  EXPECT_TRUE(ZolDlgDriver::Type(&editor, "xy"));
  // The editor holds "AB" with "A" selected, so typing "xy" proposes "xyB" with the caret at 2.
  // There is no second "focus", since the editor still has it.
  EXPECT_THAT(_listener.Heard(),
              ElementsAre("selection", "verify xyB", "input xyB 2", "modify", "selection"));
  EXPECT_FALSE(ZolDlgDriver::Type(&editor, "!"));
  // Sent to the main window, the key reaches the focused editor. The caret stands at 2 in "XYB":
  // this key takes the "Y" before it, the next one the "B" behind it.
  EXPECT_TRUE(ZolDlgDriver::Key(&_mainWindow, 0xFF08));
  EXPECT_EQ("XB", editor.GetText());
  EXPECT_TRUE(ZolDlgDriver::Key(&_mainWindow, 0xFFFF));
  EXPECT_EQ("X", editor.GetText());
  _listener.Heard();

  editor.SetText("X", 1);
  EXPECT_THAT(_listener.Heard(), ElementsAre("modify"));  // an equal text is told, but it is no input
  // Without the second argument a new text runs the input callback, but neither verify nor modify
  // is heard.
  editor.SetText("z");
  EXPECT_THAT(_listener.Heard(), ElementsAre("input z 1"));
}

TEST_F(DialogFlowTest, AWidgetMayBeDestroyedInItsOwnCallback)
{
  ZolDlgPushButton* const button = new ZolDlgPushButton(&_mainWindow, "Delete");
  new ZolDlgPushButton(&_mainWindow, "Next");
  const ZolBaseUnknown_WR afterwards(button);
  // The request takes effect in two steps. At once the button leaves its father's children and can
  // no longer be pressed; the object itself lives until its callbacks have returned, so the second
  // one is still called.
  _listener.Follow(button, button->GetPushActivateNotification(), "first", [&] {
    button->RequestDelayedDestruction();
    EXPECT_EQ("Next", _mainWindow.GetChildFromChildNumber(0)->GetName());
    EXPECT_FALSE(ZolDlgDriver::Press(button));
    EXPECT_TRUE(afterwards.Get() != nullptr);
  });
  _listener.Follow(button, button->GetPushActivateNotification(), "second");

  EXPECT_TRUE(ZolDlgDriver::Press(button));
  EXPECT_THAT(_listener.Heard(), ElementsAre("first", "second"));
  EXPECT_TRUE(afterwards.Get() == nullptr);
  EXPECT_EQ(nullptr, ZolDialog::GetFocus());
  EXPECT_EQ(1, _mainWindow.GetChildCount());
}

TEST_F(DialogFlowTest, TheUserReachesNothingThatIsHiddenOrInsensitive)
{
  // Children are declared after their fathers and so are destroyed before them.
  ZolFrmDialog dialog(&_mainWindow, "Dialog");
  ZolDlgFrame frame(&dialog, "Frame");
  ZolDlgCheckButton check(&frame, "Check");
  _listener.Follow(&check, check.GetCheckModifyNotification(), "check");

  EXPECT_FALSE(ZolDlgDriver::Press(&check));  // a new dialog is hidden
  EXPECT_FALSE(ZolDlgDriver::PressOK(&dialog));
  dialog.SetVisibility(ZolDlgShow);
  // Disabling the frame is enough to keep the user from the button inside it.
  frame.SetSensitivity(ZolDlgDisable);
  EXPECT_FALSE(ZolDlgDriver::Press(&check));
  frame.SetSensitivity(ZolDlgEnable);
  EXPECT_FALSE(ZolDlgDriver::Choose(&check, 0));  // no such act
  // Refused acts must not move the focus either.
  EXPECT_EQ(nullptr, ZolDialog::GetFocus());
  EXPECT_THAT(_listener.Heard(), IsEmpty());

  // A press out of the third state gives plain sensitivity back and checks the button.
  check.SetSensitivity(ZolDlgThirdState);
  EXPECT_TRUE(ZolDlgDriver::Press(&check));
  EXPECT_EQ(ZolDlgEnable, check.GetSensitivity());
  EXPECT_EQ(ZolDlgCheck, check.GetState());

  check.SetAccelerator(0xFFBF);
  check.SetVisibility(ZolDlgHide);  // a hidden widget keeps its key
  // The key is sent to the dialog, toggles the hidden button from checked to unchecked and leaves
  // the focus where it was.
  ZolDlgDriver::Focus(&dialog);
  EXPECT_TRUE(ZolDlgDriver::Key(&dialog, 0xFFBF));
  EXPECT_EQ(ZolDlgUncheck, check.GetState());
  EXPECT_EQ(&dialog, ZolDialog::GetFocus());

  // Only OK is disabled; Cancel still has to work.
  dialog.SetButtonSensitivity(ZolDlgDialog::OKButton, ZolDlgDisable);
  EXPECT_FALSE(ZolDlgDriver::PressOK(&dialog));
  EXPECT_TRUE(ZolDlgDriver::PressCancel(&dialog));
}

TEST_F(DialogFlowTest, ADialogThatNobodyDestroysIsALeak)
{
  ZolDialog* const window = new ZolDialog(nullptr, "Window");
  ZolFrmDialog* const forgotten = new ZolFrmDialog(window, "Forgotten");
  new ZolDlgFrame(window, "Frame");
  ZolFoundation::Reset();
  // Destroys the window together with its frame, but not the dialog, which lives on although it is
  // no longer among the windows.
  window->Release();
  EXPECT_EQ(0, ZolLiveObjects::Count("ZolDlgFrame"));
  EXPECT_EQ(1, ZolLiveObjects::Count("ZolFrmDialog"));
  EXPECT_THAT(ZolDlgDriver::Windows(), IsEmpty());
  // Gives back the last reference, so that this test does not leave the object behind itself.
  forgotten->Release();
}

/** A dialog with texts of its own above those of its base. */
class TitledDialog : public ZolFrmDialog {
public:
  using ZolFrmDialog::ZolFrmDialog;
  // Levels 0 and 1 are the catalogs of this class. Higher ones go to the base less 2, so that
  // level 2 here is its level 0; a new catalog in between would change that offset.
  ZolString GetResourceFilename(int level) const override
  {
    return level <= 0   ? "TitledDialog"
           : level == 1 ? "BaseDialog"
                        : ZolFrmDialog::GetResourceFilename(level - 2);
  }
};

TEST_F(DialogFlowTest, WidgetsFindTheirTextsInTheCatalogsOfTheirDialog)
{
  ZolMsgCatalog::SetText("TitledDialog", "Name", "Name of the part");
  ZolMsgCatalog::SetText("BaseDialog", "Name", "Name");
  ZolMsgCatalog::SetText("BaseDialog", "Size", "Size");
  TitledDialog dialog(&_mainWindow, "Dialog");
  ZolDlgFrame frame(&dialog, "Frame");
  // "Name" is in both catalogs and the lower level wins; "Size" is only found one level further.
  // The frame has no catalog of its own and uses those of its dialog.
  EXPECT_EQ("Name of the part", frame.GetResourceText("Name"));
  EXPECT_EQ("Size", frame.GetResourceText("Size"));
  EXPECT_EQ("", frame.GetResourceText("Weight"));
  EXPECT_EQ("", _mainWindow.GetResourceText("Name"));

  // Set after the widgets were created and still found, so titles are looked up when asked for.
  // The dialog uses the bare key, a widget inside it puts its name in front.
  ZolMsgCatalog::SetText("BaseDialog", "Title", "Part");
  ZolMsgCatalog::SetText("TitledDialog", "Frame.Title", "Sizes");
  EXPECT_EQ("Part", dialog.GetTitle());
  EXPECT_EQ("Sizes", frame.GetTitle());
  // A title set by hand goes before the one in the catalog.
  frame.SetTitle("");
  EXPECT_EQ("", frame.GetTitle());
  // No catalog has a title for this frame, so its name serves as one.
  EXPECT_EQ("Other", ZolDlgFrame(&dialog, "Other").GetTitle());
}
