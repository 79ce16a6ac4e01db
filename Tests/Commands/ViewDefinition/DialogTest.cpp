/*
 * Drives the view creation dialog by itself, with no command behind it. Open builds a dialog for a
 * type made of bits, Accept ties a named agent to one of its events, and the tests then act as the
 * user through ZolDlgDriver or as the command through the setters. GetFired tells which agents
 * were set and arms them again, so it must be called between two actions that are to be told
 * apart. Refused calls are recognised by their result together with an entry in the check log.
 */
#include "ViewTest.h"
#include "ZolDialogAgent.h"
#include "ZolDlgCombo.h"
#include "ZolDlgDriver.h"
#include "ZolDlgEditor.h"
#include "ZolDlgSelectorList.h"
#include "ZolDlgSpinner.h"
#include "ZolEngine.h"
#include "ZolOwned.h"
#include "ZolQelViewCreationDlg.h"

namespace {

typedef ZolQelViewCreationDlg Dialog;

class ViewCreationDialogTest : public ViewTest {
protected:
  ~ViewCreationDialogTest() override
  {
    // Members are destroyed only after this body, when the turn is over, so both are released here
    // by hand while it lasts.
    const ZolEngine::Turn turn;
    dialog = nullptr;
    agents.clear();
  }

  void Open(int type)
  {
    const ZolEngine::Turn turn;
    // A test may open several dialogs in a row; agents of the former one must not turn up in
    // GetFired.
    agents.clear();
    dialog = new Dialog(ZolDialog::GetMainWindow(), "Dialog");
    // The type decides which frames exist, so it has to be known before Build.
    dialog->SetDialogType(type);
    dialog->Build();
    dialog->SetVisibility(ZolDlgShow);
  }
  // The name given here is the word by which GetFired reports the agent.
  void Accept(const char* name, HRESULT (Dialog::*accept)(ZolDialogAgent*))
  {
    EXPECT_EQ((dialog->*accept)(agents.emplace_back(new ZolDialogAgent(name))), S_OK);
  }
  /** Those that the user has fired since the last call. */
  std::string GetFired()
  {
    // The words come in the order of the Accept calls, not in the order of firing. Support was
    // accepted before Associativity, so a click that sets both reads "Support Associativity ".
    std::string fired;
    for (const auto& agent : agents)
      if (agent->IsOutputSet()) {
        fired += std::string(agent->GetName().Text()) + " ";
        // Without this the agent would stay set and be reported again by the next call.
        agent->InitializeAcquisition();
      }
    return fired;
  }

  template <class Widget = ZolDialog>
  Widget* Get(const char* name)
  {
    // Null when there is no such widget or when it is of another class.
    return dynamic_cast<Widget*>(ZolDlgDriver::Find(dialog, name));
  }
  void Type(const char* editor, const char* text)
  {
    // The whole text is selected first, so what is typed replaces it instead of being added.
    EXPECT_TRUE(ZolDlgDriver::Select(Get<ZolDlgEditor>(editor), 0, 1000));
    EXPECT_TRUE(ZolDlgDriver::Type(Get<ZolDlgEditor>(editor), text));
  }
  void Choose(const char* list, int line) { EXPECT_TRUE(ZolDlgDriver::Choose(Get(list), line)); }
  void Press(const char* check) { EXPECT_TRUE(ZolDlgDriver::Press(Get(check))); }
  bool CanPressOK() { return dialog->GetButtonSensitivity(Dialog::OKButton) == ZolDlgEnable; }
  std::string ReadLine(const char* selector)
  {
    EXPECT_EQ(Get<ZolDlgSelectorList>(selector)->GetLineCount(), 1);
    return Get<ZolDlgSelectorList>(selector)->GetLine(0).ToUtf8();
  }
  /** What is not there says so. */
  void ExpectFailure(HRESULT result, HRESULT expected = E_UNEXPECTED)
  {
    EXPECT_EQ(result, expected);
    // Either entry will do; the second is looked for only if the first is not there.
    EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER ") || ZolCheckLog::Expect("BOOL IS FALSE"));
  }

  ZolOwned<Dialog> dialog;
  std::vector<ZolOwned<ZolDialogAgent>> agents;
};

TEST_F(ViewCreationDialogTest, HoldsWhatItsTypeAsksFor)
{
  // Bit 0x1 brings the name frame and 0x2 the title View Definition. 0x20 adds the styles, and
  // alone it leaves nothing else. 0x10 puts the viewpoint in the place of support and orientation:
  // 0x15 has the name frame of 0x5, but not its other two.
  const struct {
    int type;
    const char* children;
    const char* title;
  } cases[] = {
      {0x5, "QelViewNameFrm1 ViewCreationSupport ViewCreationOrientation ", "View Creation"},
      {0x6, "ViewCreationSupport ViewCreationOrientation ", "View Definition"},
      {0x25, "QelViewNameFrm1 ViewCreationSupport ViewCreationOrientation GVS ", "View Creation"},
      {0x22, "ViewCreationSupport ViewCreationOrientation GVS ", "View Definition"},
      {0x20, "GVS ", "View Creation"},
      {0x15, "QelViewNameFrm1 ViewCreationViewpoint ", "View Creation"},
      {0x16, "ViewCreationViewpoint ", "View Definition"},
  };
  for (const auto& row : cases) {
    SCOPED_TRACE(row.type);
    Open(row.type);
    std::string children;
    // The names are joined in child order, so a frame in the wrong place fails too.
    for (int i = 0; i < dialog->GetChildCount(); ++i)
      children += std::string(dialog->GetChildFromChildNumber(i)->GetName().Text()) + " ";
    EXPECT_EQ(children, row.children);
    EXPECT_EQ(dialog->GetTitle(), row.title);
  }
}

TEST_F(ViewCreationDialogTest, TellsTheAgentsWhatTheUserChanges)
{
  // This is 0x25 with 0x40 added. The test needs names, scales, styles and the inherit check, and
  // the last is refused with a plain 0x5.
  Open(0x65);
  Accept("Name", &Dialog::AcceptOnViewNameEdition);
  Accept("ViewType", &Dialog::AcceptOnViewTypeChange);
  Accept("Scale", &Dialog::AcceptOnViewScaleEdition);
  Accept("Inherit", &Dialog::AcceptOnViewScaleInherit);
  Accept("SupportType", &Dialog::AcceptOnSupportTypeChange);
  Accept("Support", &Dialog::AcceptOnSupportNameSelect);
  Accept("Associativity", &Dialog::AcceptOnAssociativityModeChange);
  Accept("Invert", &Dialog::AcceptOnInvertNormalChange);
  Accept("Orientation", &Dialog::AcceptOnOrientationTypeChange);
  Accept("Reference", &Dialog::AcceptOnOrientationNameSelect);
  Accept("Angle", &Dialog::AcceptOnOrientationAngleEdition);
  Accept("Style", &Dialog::AcceptOnGVSChange);
  Accept("OK", &Dialog::AcceptOnPushOKButton);
  Accept("Cancel", &Dialog::AcceptOnPushCancelButton);

  // What the command shows fires nobody.
  dialog->SetViewName("Front");
  dialog->SetViewType(ZolQelSectionView);
  dialog->SetViewScale(2);
  dialog->SetViewScaleInherit(false);
  dialog->SetSupportName("Plane.1", false);
  dialog->SetOrientationType(ZolQelParallelToLine);
  dialog->SetOrientationName("Line.1");
  // Focus on the support fires nobody, whereas focus on the viewpoint line does, as the next test
  // shows.
  dialog->SetFocusOnSupportName(true);
  dialog->SetOrientationAngle(30);
  EXPECT_EQ(GetFired(), "");

  // Returns an action and does not choose yet, so that the table can hold it until its row is
  // reached.
  const auto orientTo = [this](int line) {
    return [this, line] { Choose("OrientationFrm/pCmbType", line); };
  };
  const struct {
    std::function<void()> act;
    const char* fired;
  } cases[] = {
      {[this] { Type("pEdtObjectName", "Top"); }, "Name "},
      {[this] { Choose("pCmbObjectType", 2); }, "ViewType "},
      {[this] { Type("pEdtObjectScale1", "1:5"); }, "Scale "},
      {[this] { Press("pInheritScaleCheck"); }, "Inherit "},
      {[this] { Choose("SupportFrm/pCmbType", 1); }, "SupportType "},
      {[this] { Choose("SupportFrm/pSelectorReference", 0); }, "Support "},
      {[this] { Press("pAssociativityCheck"); }, "Support Associativity "},
      {[this] { Press("pChkInvertNormal"); }, "Invert "},
      {orientTo(2), "Orientation "},
      {orientTo(5), "Orientation Reference "},
      {[this] { Choose("OrientationFrm/pSelectorReference", 0); }, "Reference "},
      {[this] { EXPECT_TRUE(ZolDlgDriver::SpinShown(Get<ZolDlgSpinner>("pSpnAngle"), 45)); }, "Angle "},
      {orientTo(0), "Orientation "},
      {[this] { EXPECT_TRUE(ZolDlgDriver::PressOK(dialog)); }, "OK "},
      {[this] { EXPECT_TRUE(ZolDlgDriver::PressCancel(dialog)); }, "Cancel "},
      {[this] { EXPECT_TRUE(ZolDlgDriver::CloseWindow(dialog)); }, "Cancel "},
  };
  for (const auto& row : cases) {
    SCOPED_TRACE(row.fired);
    row.act();
    // The comparison is exact, so an additional agent fails as much as a missing one.
    EXPECT_EQ(GetFired(), row.fired);
  }
  ZolUnicodeString name;
  dialog->GetViewName(name);
  // What the user typed has replaced the "Front" that was set before.
  EXPECT_EQ(name, "Top");
  double angle = 0;
  dialog->GetOrientationAngle(angle);
  EXPECT_NEAR(angle, 45, 1e-9);
}

TEST_F(ViewCreationDialogTest, ViewpointsAreAskedForWhenTheirLineIsSelected)
{
  Open(0x16);
  Accept("Viewpoint", &Dialog::AcceptOnViewpointRefSelect);
  Accept("Point", &Dialog::AcceptOnViewpointPointSelect);
  dialog->SetViewpointRefName("Screen");
  dialog->SetViewpointPointName("Origin");
  EXPECT_EQ(ReadLine("pSelectorReference") + "/" + ReadLine("pSelectorPoint"), "Screen/Origin");
  EXPECT_EQ(GetFired(), "");
  // Giving the line the focus selects it, and that fires like a click by the user.
  dialog->SetFocusOnViewpointRefName(true);
  EXPECT_EQ(GetFired(), "Viewpoint ");
  Choose("pSelectorPoint", 0);
  EXPECT_EQ(GetFired(), "Point ");
  // Taking the focus away fires nobody and leaves no line selected, hence the -1 below.
  dialog->SetFocusOnViewpointRefName(false);
  EXPECT_EQ(GetFired(), "");
  EXPECT_EQ(Get<ZolDlgSelectorList>("pSelectorReference")->GetSelect(), -1);
}

TEST_F(ViewCreationDialogTest, OnlyValidScalesAreTaken)
{
  // With 0x1 alone any finite scale above zero is taken. 0x5 wants it strictly between 0.001 and
  // 100. 0x9 uses the reciprocal bounds, 1/100 to 1/0.001, so 999 passes and 1:100 does not. 0xD
  // applies both: 999 fails the first pair, and 1:101, about 0.0099, fails the second. Accepted
  // input is shown as a ratio, so 0.3 becomes 3:10.
  const struct {
    int type;
    const char* typed;
    const char* shown;
    double scale;
    // Rows that leave this out are those that are accepted.
    bool isRefused = false;
  } cases[] = {
      {0x1, "1:2", "1:2", 0.5},         {0x1, " 3 / 1 ", "3:1", 3},
      {0x1, "0.3", "3:10", 0.3},        {0x1, "1e5", "100000:1", 1e5},
      {0x1, "1:0", "1:5", 0.2, true},   {0x1, "-2", "1:5", 0.2, true},
      {0x1, "1:2:3", "1:5", 0.2, true}, {0x1, "inf", "1:5", 0.2, true},
      {0x1, "", "1:5", 0.2, true},      {0x5, "100", "1:5", 0.2, true},  // the greatest itself is too great
      {0x5, "99", "99:1", 99},          {0x5, "1:1000", "1:5", 0.2, true},
      {0x9, "1:100", "1:5", 0.2, true},  // bounds the other way round
      {0x9, "999", "999:1", 999},       {0xD, "999", "1:5", 0.2, true},
      {0xD, "1:101", "1:5", 0.2, true},
  };
  for (const auto& row : cases) {
    SCOPED_TRACE(std::string(row.typed) + " in " + std::to_string(row.type));
    Open(row.type);
    Accept("Scale", &Dialog::AcceptOnViewScaleEdition);
    // Each row has a new dialog, so bounds and the former scale are set again. The 0.2 is what a
    // refused row must fall back to, shown as 1:5.
    dialog->SetMinMaxScale(0.001, 100);
    dialog->SetViewScale(0.2);
    // Messages are kept outside the dialog and would otherwise pile up from row to row.
    ZolDlgDriver::ClearMessages();
    Type("pEdtObjectScale1", row.typed);
    EXPECT_EQ(Get<ZolDlgEditor>("pEdtObjectScale1")->GetText(), row.shown);
    double scale = 0;
    EXPECT_EQ(dialog->GetViewScale(scale), S_OK);
    EXPECT_DOUBLE_EQ(scale, row.scale);
    // The agent fires even when the input was refused; its receiver then reads the former scale.
    EXPECT_EQ(GetFired(), "Scale ");
    // The flag counts as 0 or 1, so this asks for exactly one message on a refusal and none
    // otherwise.
    ASSERT_EQ(ZolDlgDriver::Messages().size(), row.isRefused);
    if (!row.isRefused) continue;
    EXPECT_EQ(ZolDlgDriver::Messages()[0].name, "ScaleOrRatioOutOfRange");
    EXPECT_EQ(ZolDlgDriver::Messages()[0].text, "A scale lies between 1.0e-03 and 1.0e+02.");
  }
  // A zero from the program is a failed check with a log entry, not a message to the user.
  ExpectFailure(dialog->SetViewScale(0));
}

TEST_F(ViewCreationDialogTest, AnAssociativeViewNeedsASupport)
{
  Open(0x6);
  // Puts icon, OK button and short help into one text, so a single comparison covers all three.
  const auto read = [this] {
    const ZolDialog* const warning = Get("SupportFrm/pLblWarning");
    return std::string(warning->GetIconName().Text()) + (CanPressOK() ? " OK " : " ") +
           warning->GetShortHelp().ToUtf8();
  };
  dialog->SetAssociativityMode(ZolQelAssociative);
  EXPECT_EQ(read(), "I_DftWarning Select the element that the view shall follow.");
  EXPECT_FALSE(ZolDlgDriver::PressOK(dialog));
  // S_OK stands for yes, the name is empty; S_FALSE for no.
  EXPECT_EQ(dialog->IsSupportNameEmpty(), S_OK);
  dialog->SetSupportName("Plane.1", false);
  EXPECT_EQ(read(), "I_DftEmpty OK ");
  EXPECT_EQ(dialog->IsSupportNameEmpty(), S_FALSE);
  // The second argument says that the reference is no longer planar. That gives a warning but does
  // not block OK, unlike a missing support.
  dialog->SetSupportName("Face.1", true);
  EXPECT_EQ(read(), "I_DftWarning OK The reference is no longer planar: the view stays where it was.");
  dialog->SetSupportName("", false);
  EXPECT_FALSE(CanPressOK());
  // A view that follows nothing needs no support, so the warning goes and OK is free again.
  Press("pAssociativityCheck");
  EXPECT_EQ(read(), "I_DftEmpty OK ");
  EXPECT_EQ(Get<ZolDlgSelectorList>("SupportFrm/pSelectorReference")->GetSelect(), 0);
  Press("pAssociativityCheck");
  EXPECT_FALSE(CanPressOK());
}

TEST_F(ViewCreationDialogTest, SomeOrientationsNeedAReference)
{
  Open(0x6);
  // A dash marks a reference line that cannot be used, and OK a button that can be pressed.
  const auto read = [this] {
    return ReadLine("OrientationFrm/pSelectorReference") +
           (Get("OrientationFrm/pSelectorReference")->IsUsable() ? "" : " -") + (CanPressOK() ? " OK" : "");
  };
  EXPECT_EQ(read(), " - OK");
  // This orientation takes no reference: the line is locked, and its lack of a name does not hold
  // up OK.
  Choose("OrientationFrm/pCmbType", 1);
  EXPECT_EQ(read(), "No selection - OK");
  EXPECT_EQ(dialog->IsOrientationNameEmptyOrDisabled(), S_OK);
  // This one does need a reference, so OK waits until a name is set.
  Choose("OrientationFrm/pCmbType", 4);
  EXPECT_EQ(read(), "No selection");
  dialog->SetOrientationName("Line.1");
  EXPECT_EQ(read(), "Line.1 OK");
  EXPECT_EQ(dialog->IsOrientationNameEmptyOrDisabled(), S_FALSE);
  // The name stays visible after the change of type but no longer counts, so OK is blocked again.
  dialog->SetOrientationType(ZolQelNormalToSurface);
  EXPECT_EQ(read(), "Line.1");  // that of the former type
  dialog->SetOrientationType(ZolQelImplicitOrientation);
  EXPECT_EQ(read(), "No selection - OK");
  // The types run from 0 to 5, so 6 is the first value that must be refused.
  ExpectFailure(dialog->SetOrientationType(static_cast<ZolQelOrientationType>(6)));
  dialog->SetOrientationFrmSensitivity(ZolDlgDisable);
  EXPECT_FALSE(ZolDlgDriver::Choose(Get("OrientationFrm/pCmbType"), 1));
}

TEST_F(ViewCreationDialogTest, ValuesThatDifferAreShownUntilAllViewsAgree)
{
  Open(0x6);
  // Reads three digits: support type, inversion, associativity.
  const auto read = [this] {
    ZolQelSupportType type{};
    ZolQelInvertMode inversion{};
    ZolQelAssociativityMode associativity{};
    dialog->GetSupportType(type);
    dialog->GetSupportInvertNormal(inversion);
    dialog->GetAssociativityMode(associativity);
    return std::to_string(type) + std::to_string(inversion) + std::to_string(associativity);
  };
  // The three enumerations number their states alike, so one value can be cast to each; 2 stands
  // for views that differ.
  const auto show = [this](int value) {
    EXPECT_EQ(dialog->SetSupportType(static_cast<ZolQelSupportType>(value)), S_OK);
    EXPECT_EQ(dialog->SetSupportInvertNormal(static_cast<ZolQelInvertMode>(value)), S_OK);
    EXPECT_EQ(dialog->SetAssociativityMode(static_cast<ZolQelAssociativityMode>(value)), S_OK);
  };
  // The order enters the differing state from 0 and from 1, and leaves it towards both.
  for (const int value : {0, 2, 1, 2, 0, 1}) {
    show(value);
    EXPECT_EQ(read(), std::string(3, static_cast<char>('0' + value)));
  }

  // A click ends the difference as well; what is locked stays locked.
  show(2);
  Press("pChkInvertNormal");
  Press("pAssociativityCheck");
  Choose("SupportFrm/pCmbType", 1);
  // Out of the differing state the invert check goes to 0 and the associativity check to 1, which
  // with the chosen support type 1 gives 101.
  EXPECT_EQ(read(), "101");
  dialog->SetSupportInvertNormalSensitivity(ZolDlgDisable);
  // Showing a value must not unlock the check as a side effect.
  dialog->SetSupportInvertNormal(ZolQelNotInverted);
  unsigned code = 0;
  dialog->GetSupportInvertNormalSensitivity(code);
  EXPECT_EQ(code, ZolDlgDisable);

  // Values outside 0 to 2 are answered with E_FAIL here, not with E_UNEXPECTED as for the
  // orientation type.
  ExpectFailure(dialog->SetSupportType(static_cast<ZolQelSupportType>(3)), E_FAIL);
  ExpectFailure(dialog->SetSupportInvertNormal(static_cast<ZolQelInvertMode>(-1)), E_FAIL);
  ExpectFailure(dialog->SetAssociativityMode(static_cast<ZolQelAssociativityMode>(3)), E_FAIL);
}

TEST_F(ViewCreationDialogTest, AStyleIsChosenByItsName)
{
  Open(0x21);
  ZolUnicodeString id;
  // As long as there is no list, there is no style to return.
  ExpectFailure(dialog->GetGVS(id));
  // Two styles share the name Fine. Only the identifiers tell them apart, so they and not the
  // names must come back.
  EXPECT_EQ(dialog->SetListOfGVS({"a", "b", "c"}, {"Coarse", "Fine", "Fine"}), S_OK);
  EXPECT_EQ(dialog->SetGVS("c"), S_OK);
  // An unknown identifier is no error: S_FALSE, and the former choice of "c" stays.
  EXPECT_EQ(dialog->SetGVS("d"), S_FALSE);
  EXPECT_EQ(dialog->GetGVS(id), S_OK);
  EXPECT_EQ(id, "c");
  Choose("pCmbStyle", 1);
  dialog->GetGVS(id);
  EXPECT_EQ(id, "b");
  // Lists of unequal length are refused. The three lines stay, but the choice is lost, so GetGVS
  // fails below.
  ExpectFailure(dialog->SetListOfGVS({"a", "b", "c"}, {"Coarse", "Fine"}));
  EXPECT_EQ(Get<ZolDlgCombo>("pCmbStyle")->GetLineCount(), 3);
  ExpectFailure(dialog->GetGVS(id));
}

TEST_F(ViewCreationDialogTest, WhatTheTypeLeavesOutIsRefused)
{
  Open(0x16);
  ZolQelInvertMode mode{};
  // A typed null pointer. It is refused even by the viewpoint line, which this type does have.
  ZolDialogAgent* const none = nullptr;
  ExpectFailure(dialog->SetViewName("Top"));
  ExpectFailure(dialog->GetSupportInvertNormal(mode));
  ExpectFailure(dialog->SetOrientationFrmSensitivity(ZolDlgEnable));
  ExpectFailure(dialog->SetFocusOnSupportName(true));
  ExpectFailure(dialog->SetGVS("a"));
  ExpectFailure(dialog->AcceptOnViewpointRefSelect(none));
  ExpectFailure(dialog->AcceptOnPushOKButton(none));
  Open(0x5);
  // This getter returns no HRESULT, so the missing check shows only as false and a log entry.
  EXPECT_FALSE(dialog->GetViewScaleInherit());
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  ExpectFailure(dialog->SetViewScaleInherit(true));
  Open(0x29);  // styles and ratios do not go together
  // The conflict is logged while the dialog is built, and the styles are then left out, so SetGVS
  // has nothing to set.
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  ExpectFailure(dialog->SetGVS("a"));
}

}  // namespace
