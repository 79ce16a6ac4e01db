// Panels as the user meets them: typed in, clicked, confirmed and closed.

#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolMsgCatalog.h"
#include "ZolNUV.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolNUVStyleSheet.h"
#include "ZolStateCommand.h"
#include "ZolTest.h"
#include "ZolVidCtlCheckBox.h"
#include "ZolVidCtlEditor.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolVidCtlPopup.h"
#include "ZolVidDialogAgent.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialog.h"
#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"

namespace {

// Panels and command write here in the order they are called, so a test can check the sequence
// across several objects.
std::vector<std::string> s_log;

/** A panel that renames a valve. */
class ValvePanel : public ZolVidCtl {
  ZOL_CLASS(ValvePanel);

public:
  // Runs after the members have their initial values, so the bindings already read "V1" and the
  // range 0 to 2. The overrides called from here are those of ValvePanel, even if a derived object
  // is being built.
  ValvePanel() { SetCustomStyle("ValvePanel.nuvstyle", "Default", ""); }

  ZolUnicodeString GetName() const
  {
    // Counts how often the binding asks, which reveals a property that is bound twice.
    ++_reads;
    return _name;
  }
  const ZolVidTextSelection& GetSelected() const { return _selected; }
  void SetSelected(const ZolVidTextSelection& range) { _selected = range; }
  int IsOpen() const { return _open; }
  void SetOpen(int open)
  {
    // The value is stored before the announcement, because whoever hears it reads the property
    // again.
    _open = open;
    s_log.push_back("open " + std::to_string(open));
    ZolNUVAnnounce(this, "Open");
  }
  void SetParts(const ZolBaseUnknown_var& parts) { _parts = parts; }

  void OnFocusOut(ZolBaseUnknown* sender, ZolNUVEventArgs* args)
  {
    // The binding of the text goes one way, from panel to editor. What was typed therefore gets
    // into _name here, when the editor loses the focus.
    auto* const editor = dynamic_cast<ZolVidCtlLineEditor*>(args->GetOrigin());
    ASSERT_TRUE(editor && sender == editor);
    _name = editor->GetText();
    s_log.push_back("left with " + _name.ToUtf8());
  }
  // Called before the new state is written to the panel: on the first click it still sees 0, while
  // OnOpenClick sees 1.
  void OnOpenPress(ZolBaseUnknown* sender, ZolNUVEventArgs*)
  {
    s_log.push_back("press sees " +
                    std::to_string(dynamic_cast<ZolVidCtlCheckBox*>(sender)->GetCheckState()));
  }
  void OnOpenClick(ZolBaseUnknown* sender, ZolNUVEventArgs*)
  {
    s_log.push_back("click sees " +
                    std::to_string(dynamic_cast<ZolVidCtlCheckBox*>(sender)->GetCheckState()));
  }

  void TemplateDataUpdated() override
  {
    // Runs when the widgets exist but are not yet bound, so the text read here is still empty. It
    // runs again for a new style, which replaces the pointer to the old editor.
    _editor = dynamic_cast<ZolVidCtlLineEditor*>(RetrieveNuvNamedObject("NameEditor"));
    _textBeforeBinding = _editor->GetText();
  }
  ZolString GetResourceFilename(int level) const override
  {
    // Level 0 is this class, and higher levels go on to the base with one less: level 1 asks
    // ZolVidCtl for its level 0. The name is also the catalogue in which #Title is looked up.
    return level <= 0 ? "ValvePanel" : ZolVidCtl::GetResourceFilename(level - 1);
  }

  // Belongs to the applied style, not to this class, and changes with it.
  ZolVidCtlLineEditor* _editor = nullptr;
  // Starts as "?" so that an empty text read from the editor can be told from no reading.
  ZolUnicodeString _textBeforeBinding = "?";
  ZolUnicodeString _name = "V1";
  // Covers both characters of "V1", so the first typing replaces the name.
  ZolVidTextSelection _selected{0, 2};
  ZolINUVCollection_var _parts;
  mutable int _reads = 0;

private:
  int _open = 0;
};

ZOL_REGISTER(ValvePanel, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(ValvePanel, "ZolVidCtl")
{
  typedef ValvePanel P;
  builder->AddProperty("Name", "ZolUnicodeString", ZolNUVGet<&P::GetName>);
  builder->AddProperty("Selected", "ZolVidTextSelection", ZolNUVGet<&P::GetSelected>,
                       ZolNUVSet<&P::SetSelected>);
  builder->AddProperty("Open", "int", ZolNUVGet<&P::IsOpen>, ZolNUVSet<&P::SetOpen>);
  // Without a getter this can only be written: the grid hands its items over to the panel.
  builder->AddProperty("Parts", "ZolINUVCollection", nullptr, ZolNUVSet<&P::SetParts>);
  builder->AddEventHandler("NameLeft", "ZolNUVEventArgs", ZolNUVHandler<&P::OnFocusOut>);
  builder->AddEventHandler("OpenPress", "ZolNUVEventArgs", ZolNUVHandler<&P::OnOpenPress>);
  builder->AddEventHandler("OpenClick", "ZolNUVEventArgs", ZolNUVHandler<&P::OnOpenClick>);
}

// The signs give the direction of a binding: < fills the widget from the panel, > fills the panel
// from the widget, and = does both. A colon sets a fixed value, with # taking it from the message
// catalogue, and @ ties an event to a named handler.
const char* const ValveSheet = R"(
style Default
  ZolVidLayGrid Grid               Items>Parts
    ZolVidGPLabel Title            Text:#Title
    ZolVidCtlLineEditor NameEditor
      Text<Name  Selection=Selected  @FocusOut=NameLeft
    ZolVidCtlCheckBox Open         CheckState=Open  Tooltip:"Open or shut"  @Press=OpenPress  @Click=OpenClick
)";

/** A panel that shows another one. */
class StationPanel : public ZolVidCtl {
  ZOL_CLASS(StationPanel);

public:
  int IsFlowing() const { return _flowing; }
  void SetFlowing(int flowing)
  {
    _flowing = flowing;
    // Logs calls of the setter alone. A test that writes _flowing directly leaves no entry, so an
    // entry proves that the binding wrote the value back.
    s_log.push_back("flowing " + std::to_string(flowing));
  }
  int _flowing = 0;
};

ZOL_REGISTER(StationPanel, Implementation, ZolVidCtl, "ZolNull");

ZOL_NUV_BUILDER(StationPanel, "ZolVidCtl")
{
  typedef StationPanel P;
  builder->AddProperty("Flowing", "int", ZolNUVGet<&P::IsFlowing>, ZolNUVSet<&P::SetFlowing>);
}

/** Shows the panel and waits for its buttons. */
class ValveCmd : public ZolStateCommand {
  ZOL_CLASS(ValveCmd);

public:
  explicit ValveCmd(void*) : ZolStateCommand("ValveCmd", ZolExclusiveCommand) {}
  ~ValveCmd() override
  {
    // The casts give both pointers one type, which the list in the loop needs. The panel is left
    // out; it was handed to the dialog as its content.
    for (ZolCommand* const owned : {static_cast<ZolCommand*>(_dialog), static_cast<ZolCommand*>(_accept)})
      owned->RequestDelayedDestruction();
  }
  void BuildGraph() override
  {
    _panel = new ValvePanel;
    _panel->SetFather(this);
    _dialog = new ZolVidFraDialog(this, "Valve");
    _dialog->SetStandardButtons(ZolVidFraDialog::OK + ZolVidFraDialog::Cancel);
    // Makes the Enter key confirm the dialog like a click on OK.
    _dialog->SetDefaultButton(ZolVidFraDialog::OK);
    _dialog->SetApplicativeWidget(_panel);
    _dialog->SetVisibleFlag(1);
    _accept = new ZolVidDialogAgent("Accept");
    // The agent turns the dialog's event into an output that the transition can test, so it is set
    // up before the state and the transition that use it.
    _accept->AcceptOnEvent(_dialog, ZolVidFraDialog::AcceptButtonClicked());
    GetInitialState("Editing")->AddDialogAgent(_accept);
    // There is no target state, so the command ends once Rename has run.
    AddTransition(GetInitialState(), nullptr, IsOutputSetCondition(_accept), Action(&ValveCmd::Rename));
  }
  unsigned char Rename(void*)
  {
    // Takes the name from the panel, not from the editor, and so depends on the focus having left
    // the editor first.
    s_log.push_back("renamed to " + _panel->_name.ToUtf8());
    _dialog->SetVisibleFlag(0);
    return 1;
  }

private:
  ValvePanel* _panel = nullptr;
  ZolVidFraDialog* _dialog = nullptr;
  ZolVidDialogAgent* _accept = nullptr;
};

ZOL_REGISTER(ValveCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ValveCmd, void*);

}  // namespace

class PanelTest : public ZolTest {
protected:
  // The sheet and the title must be registered before a ValvePanel is made, because its
  // constructor applies the style at once. The log outlives a test and is therefore cleared.
  PanelTest()
  {
    s_log.clear();
    ZolFrmEditor::SetCurrentEditor(_editor);
    ZolNUVStyleSheet::Register("ValvePanel.nuvstyle", ValveSheet);
    ZolMsgCatalog::SetText("ValvePanel", "Title", "Name of the valve");
  }

private:
  // Members are made before the constructor's body runs, so the editor exists when it is set as
  // the current one.
  const ZolVar<ZolFrmEditor> _editor = ZolTake(new ZolFrmEditor);
};

TEST_F(PanelTest, APanelIsFilledInAndConfirmed)
{
  ASSERT_TRUE(ZolEngine::Start("ValveCmd"));
  ZolVidFraWindow* const window = ZolVidDriver::FindWindow("Valve");
  ASSERT_TRUE(window);
  EXPECT_TRUE(
      ZolVidDriver::Type(ZolVidDriver::Find(window, "NameEditor"), "B7"));  // in place of the selected name
  // Typing alone tells the panel nothing; the name arrives with the loss of focus.
  EXPECT_TRUE(s_log.empty());
  EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(window, "Open")));
  EXPECT_TRUE(ZolVidDriver::PressStandardButton(window, ZolVidFraDialog::OK));
  // Clicking the check box first takes the focus from the editor, which stores B7. Then come the
  // press with the old state 0, the write to the panel, and the click with the new state 1. OK
  // finally renames.
  EXPECT_EQ(
      (std::vector<std::string>{"left with B7", "press sees 0", "open 1", "click sees 1", "renamed to B7"}),
      s_log);
  // The command has ended and its window can no longer be found.
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_FALSE(ZolVidDriver::FindWindow("Valve"));
}

TEST_F(PanelTest, WhatWasTypedArrivesAlsoWhenTheEnterKeyConfirms)
{
  ZolEngine::Start("ValveCmd");
  ZolVidWidget* const editor = ZolVidDriver::Find(ZolVidDriver::FindWindow("Valve"), "NameEditor");
  ZolVidDriver::Type(editor, "C1");
  // Takes the 1 from "C1", so the 9 makes "C9".
  ZolVidDriver::Key(editor, ZolVidKeyBackspace);
  ZolVidDriver::Type(editor, "9");
  EXPECT_TRUE(ZolVidDriver::Key(editor, ZolVidKeyEnter));
  // Enter does not move the focus by a click, yet the text must be handed over before the command
  // renames; otherwise it would report "V1".
  EXPECT_EQ((std::vector<std::string>{"left with C9", "renamed to C9"}), s_log);
}

TEST_F(PanelTest, AStyleAppliedInTheConstructorBindsThePanel)
{
  const ZolVar<ValvePanel> panel = ZolTake(new ValvePanel);
  // Empty rather than "?" shows that the editor was found, and that the binding had not filled it
  // yet.
  EXPECT_EQ(ZolUnicodeString(""), panel->_textBeforeBinding);
  EXPECT_EQ(ZolUnicodeString("V1"), panel->_editor->GetText());
  EXPECT_EQ(ZolVidTextSelection(0, 2), panel->_editor->GetSelection());
  // Filling the editor once costs exactly one read.
  EXPECT_EQ(1, panel->_reads);
  ASSERT_TRUE(panel->_parts);
  // The grid has three items: title, editor and check box.
  EXPECT_EQ(3, panel->_parts->GetCount());
  const auto* const title = dynamic_cast<ZolVidGPLabel*>(panel->RetrieveNuvNamedObject("Title"));
  EXPECT_EQ(ZolUnicodeString("Name of the valve"), title->GetText());

  // Writing the member directly goes unnoticed until the announcement, which causes the second
  // read.
  panel->_name = "V2";
  ZolNUVAnnounce(panel, "Name");
  EXPECT_EQ(2, panel->_reads);
  EXPECT_EQ(ZolUnicodeString("V2"), panel->_editor->GetText());

  panel->_editor->SetSelection(1, 2);  // by program: not written back
  EXPECT_EQ(ZolVidTextSelection(0, 2), panel->_selected);
  // A selection changed by the user does go back to the panel, unlike the one set by program.
  ZolVidDriver::Key(panel->_editor, ZolVidKeyLeft, ZolVidShift);
  EXPECT_EQ(panel->_editor->GetSelection(), panel->_selected);

  // The new editor makes read 3 and the announcement read 4. If the old binding were still alive,
  // the count would be higher.
  EXPECT_EQ(S_OK, panel->SetCustomStyle("ValvePanel.nuvstyle", "Default",
                                        ""));  // again: the new widgets are bound once
  ZolNUVAnnounce(panel, "Name");
  EXPECT_EQ(4, panel->_reads);
  // A style the sheet does not hold fails with a log entry, and the widgets of the earlier style
  // can no longer be found by name.
  EXPECT_EQ(E_FAIL, panel->SetCustomStyle("ValvePanel.nuvstyle", "Wide", ""));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ", "ValvePanel.nuvstyle, Wide"));
  EXPECT_FALSE(panel->RetrieveNuvNamedObject("NameEditor"));
}

TEST_F(PanelTest, AControlOfTheLibraryIsBoundThroughWhatItPublishes)
{
  ZolNUVStyleSheet::Register("StationPanel.nuvstyle", "style Default\n  ValvePanel Valve  Open=Flowing\n");
  const ZolVar<StationPanel> station = ZolTake(new StationPanel);
  // Set directly and before the style, so the first binding finds 1 and passes it to the valve
  // without a "flowing" entry.
  station->_flowing = 1;
  station->SetDefaultStyle();
  auto* const valve = dynamic_cast<ValvePanel*>(station->RetrieveNuvNamedObject("Valve"));
  ASSERT_TRUE(valve);
  EXPECT_EQ(1, valve->IsOpen());
  EXPECT_FALSE(station->RetrieveNuvNamedObject("NameEditor"));  // that name belongs to the valve

  // The search by the driver goes down into the valve, whereas RetrieveNuvNamedObject stopped at
  // the station's own names.
  EXPECT_TRUE(ZolVidDriver::Click(ZolVidDriver::Find(station, "Open")));
  station->_flowing = 1;
  ZolNUVAnnounce(station, "Flowing");  // shown, and not written back
  // The first entry comes from the binding of the style. The click changes 1 to 0, and the valve's
  // announcement carries it to the station before the click handler runs. The last entry is the
  // announced 1; no "flowing 1" follows it, so the value did not travel back.
  EXPECT_EQ(
      (std::vector<std::string>{"open 1", "press sees 1", "open 0", "flowing 0", "click sees 0", "open 1"}),
      s_log);
}
