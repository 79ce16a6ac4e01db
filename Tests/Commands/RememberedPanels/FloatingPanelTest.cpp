// Small panels in the viewer: their window, their buttons and who hears of them.

#include "DrawingTest.h"
#include "TestCommand.h"
#include "ZolFiles.h"
#include "ZolFrmLayout.h"
#include "ZolFrmWindow.h"
#include "ZolImage.h"
#include "ZolQelPanelNotifications.h"
#include "ZolQelVIDDialog.h"
#include "ZolQelVIDIconBox.h"
#include "ZolVidCtlButton.h"
#include "ZolVidDriver.h"
#include "ZolVidFraDialogBox.h"
#include "ZolVidGP.h"
#include "ZolVidLayGrid.h"

namespace {

/** Holds an empty grid, and notes what its own buttons tell it. */
class Panel : public ZolQelVIDDialog {
public:
  // The buttons argument is a bit mask: the tests get OK and Cancel from 3, Reset from 4 and all
  // three from 7. With hasContainer false, Build() runs without a widget container.
  explicit Panel(int buttons, bool hasContainer = true)
      : ZolQelVIDDialog("Panel", buttons), _hasContainer(hasContainer)
  {}
  // GetOkNotification() is the step that matters for other listeners too: an Owner hears nothing
  // of OK until the panel has been asked for its notification.
  void Listen() { AddAnalyseNotificationCB(this, GetOkNotification(), &Panel::OnOk); }
  using ZolQelVIDDialog::Action_Ok;

  int heard = 0;

private:
  void BuildWidgetContainer() override
  {
    if (_hasContainer) _widgetContainer = new ZolVidLayGrid(this, "WidgetContainer");
  }
  void OnOk(ZolCommand*, ZolNotification*, void*) { ++heard; }

  bool _hasContainer;
};

/** Waits for a panel's notification, and counts what arrives. */
class Owner : public ZolCommand {
public:
  explicit Owner(Panel* panel) : ZolCommand(nullptr, "Owner")
  {
    // The notification travels to the father, so the Owner must be one. It registers by class
    // name, which leaves GetOkNotification() uncalled and lets a test press OK before anybody asks
    // for it.
    panel->SetFather(this);
    AddAnalyseNotificationCB(panel, ZolQelVidOkNotification::ClassName(), &Owner::OnOk);
  }
  int heard = 0;

private:
  void OnOk(ZolCommand*, ZolNotification*, void*) { ++heard; }
};

class FloatingPanelTest : public DrawingTest {
protected:
  // The panel comes back built but still hidden. The caller must pass it to End(), since the
  // fixture keeps no pointer to it.
  static Panel* Make(int buttons)
  {
    auto* const panel = new Panel(buttons);
    panel->Build();
    return panel;
  }
  static void End(ZolCommand* command)
  {
    // Destruction is only requested below, so the request is wrapped in a turn of its own. Tests
    // look right after End() for what has gone.
    const ZolEngine::Turn turn;
    command->RequestDelayedDestruction();
  }
  // The window is looked up by name on each call, so the result follows its destruction and
  // becomes null. Two live panels would share the name "Panel", hence each is ended before the
  // next is made.
  static auto* GetWindow() { return static_cast<ZolVidFraDialogBox*>(ZolVidDriver::FindWindow("Panel")); }
  static ZolVidWidget* Find(const char* name) { return ZolVidDriver::Find(GetWindow(), name); }
  static ZolFrmWindow* GetApplicationWindow() { return ZolFrmLayout::GetCurrentLayout()->GetCurrentWindow(); }
  static ZolVizViewer* GetViewer() { return GetApplicationWindow()->GetViewer()->GetVizViewer(); }
};

}  // namespace

TEST_F(FloatingPanelTest, TheButtonsStandInOneRowBesideTheWidgets)
{
  const struct {
    int buttons;
    std::map<std::string, int> columns;
  } cases[] = {
      {0, {}},
      {4, {{"ResetButton", 0}}},
      {3, {{"OkButton", 0}, {"CancelButton", 1}}},
      {7, {{"ResetButton", 0}, {"OkButton", 2}, {"CancelButton", 3}}},
  };
  for (const auto& c : cases) {
    SCOPED_TRACE(c.buttons);
    Panel* const panel = Make(c.buttons);
    auto* const grid = static_cast<ZolVidLayGrid*>(Find("ButtonGrid"));
    std::map<std::string, int> columns;
    // Without a button grid the map stays empty, which is what mask 0 expects.
    for (int i = 0; grid && i < grid->GetWidgetCount(); ++i) {
      const ZolVidWidget* const widget = grid->GetWidgetAt(i);
      const auto* const cell = static_cast<const ZolVidLayGridConstraints*>(grid->GetConstraints(widget));
      // Unnamed widgets are passed over. With mask 7 the named buttons stand in columns 0, 2 and
      // 3, so column 1 separates Reset from the other two.
      if (!widget->GetName().IsEmpty()) columns[widget->GetName().Text()] = cell->column;
    }
    EXPECT_EQ(c.columns, columns);
    EXPECT_EQ(Find("OkButton"), GetWindow()->GetDefaultButton());
    EXPECT_EQ(Find("CancelButton"), GetWindow()->GetEscapeButton());
    EXPECT_EQ("WidgetGrid", Find("WidgetContainer")->GetContainer()->GetName());
    End(panel);
  }
}

TEST_F(FloatingPanelTest, AButtonAcceptsItsAgentAndTellsTheFatherAndThePanelOnce)
{
  // The agents are locals that the panel is given by address, so they must outlive it; End(panel)
  // comes before they leave scope.
  ZolDialogAgent ok, cancel;
  Panel* const panel = Make(3);
  const auto owner = ZolTake(new Owner(panel));
  EXPECT_EQ(S_OK, panel->AcceptOnOkButton(&ok));
  EXPECT_EQ(S_OK, panel->AcceptOnCancelButton(&cancel));
  // Mask 3 has no Reset button, so even a valid agent is refused. The null agent below gets the
  // same code but a different log entry.
  EXPECT_EQ(E_UNEXPECTED, panel->AcceptOnResetButton(&ok));
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_EQ(E_UNEXPECTED, panel->AcceptOnOkButton(nullptr));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  panel->Show();

  EXPECT_TRUE(ZolVidDriver::Press(Find("OkButton")));
  // A press alone does not accept OK; the release does.
  EXPECT_FALSE(ok.IsOutputSet());
  EXPECT_TRUE(ZolVidDriver::Release(Find("OkButton")));
  EXPECT_TRUE(ok.IsOutputSet());
  EXPECT_EQ(0, owner->heard);  // nobody has asked for the notification yet

  panel->Listen();
  // Enter reaches OK as the window's default button. Both counters go from 0 to 1, so neither
  // listener is told twice.
  EXPECT_TRUE(ZolVidDriver::Key(GetWindow(), ZolVidKeyEnter));
  EXPECT_EQ(1, owner->heard);
  EXPECT_EQ(1, panel->heard);
  // Passing 0 detaches Enter from OK, so the next key leaves the count at 1.
  panel->ActivateDefaultButtonToOKButton(0);
  ZolVidDriver::Key(GetWindow(), ZolVidKeyEnter);
  EXPECT_EQ(1, owner->heard);

  EXPECT_TRUE(ZolVidDriver::Press(Find("CancelButton")));
  // Unlike OK, Cancel sets its agent at the press, without a release.
  EXPECT_TRUE(cancel.IsOutputSet());
  End(panel);
}

TEST_F(FloatingPanelTest, WhatWasHiddenAroundThePanelIsAsBeforeAfterwards)
{
  // Both starting states are needed: with 0 the flag must go to 1 and back, with 1 it must stay,
  // so merely clearing it on Hide() would fail.
  for (const int wasVisible : {0, 1}) {
    ZolVidSetDockContentVisibleFlag(2, wasVisible, GetViewer());
    Panel* const panel = Make(3);
    // The sheet browser is already hidden by Build() and returns only when the panel ends, whereas
    // the dock content follows Show() and Hide().
    EXPECT_FALSE(GetApplicationWindow()->IsSheetBrowserShown());
    EXPECT_FALSE(GetWindow()->GetVisibleFlag());
    panel->Show();
    EXPECT_TRUE(GetWindow()->GetVisibleFlag());
    EXPECT_TRUE(ZolVidGetDockContentVisibleFlag(2, GetViewer()));
    panel->Hide();
    EXPECT_FALSE(GetWindow()->GetVisibleFlag());
    EXPECT_EQ(wasVisible, ZolVidGetDockContentVisibleFlag(2, GetViewer()));
    // Shown again so that the panel ends while visible and its destruction, not Hide(), has to
    // restore the dock flag.
    panel->Show();
    End(panel);
    EXPECT_FALSE(GetWindow());
    EXPECT_TRUE(GetApplicationWindow()->IsSheetBrowserShown());
    EXPECT_EQ(wasVisible, ZolVidGetDockContentVisibleFlag(2, GetViewer()));
  }
}

TEST_F(FloatingPanelTest, APanelLeavesNothingBehindWhenAWindowHasGoneBefore)
{
  Panel* panel = Make(3);
  // The panel's own window goes first; ending the panel then logs a check but must still bring the
  // sheet browser back.
  End(GetWindow());
  End(panel);
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_TRUE(GetApplicationWindow()->IsSheetBrowserShown());

  panel = Make(3);
  End(GetApplicationWindow());
  End(panel);
  EXPECT_FALSE(GetWindow());

  panel = Make(3);  // no window is current any more
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_FALSE(GetWindow());
  panel->Show();
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  End(panel);

  panel = new Panel(7, false);
  panel->Build();
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  End(panel);
  // A panel that was never built has no window or widgets, and must still end cleanly.
  End(new Panel(7));
}

TEST_F(FloatingPanelTest, TitleIconAndHelpReachTheWindow)
{
  auto* const panel = new Panel(7);
  // The title is set before Build() and the icon after it; both must reach the window.
  panel->SetTitle("Sheet");
  panel->Build();
  panel->SetIconName("I_Xqb_Sheet");
  EXPECT_EQ("Sheet", GetWindow()->GetTitle());
  EXPECT_EQ("I_Xqb_Sheet", GetWindow()->GetIconName());
  EXPECT_EQ("Cancel", Find("CancelButton")->GetTooltip());
  panel->SetResetHelpMessage("Clears all");
  EXPECT_EQ("Clears all", Find("ResetButton")->GetTooltip());
  End(panel);
}

/** The pictures that a widget and its content show in all their states. */
static void ListPictures(const ZolVidWidget* widget, std::vector<ZolUnicodeString>& names)
{
  // The three tests are separate ifs, not alternatives, so a widget matching several types adds
  // the pictures of each. Empty names and repeats are kept for the caller to handle.
  if (const auto* const textured = dynamic_cast<const ZolVidGPTexturedWidget*>(widget))
    names.push_back(textured->GetTexture());
  if (const auto* const button = dynamic_cast<const ZolVidCtlButtonIcon*>(widget))
    names.insert(names.end(), {button->GetOffTexture(), button->GetOverTexture(), button->GetOnTexture()});
  if (const auto* const button = dynamic_cast<const ZolVidCtlRect*>(widget))
    names.insert(names.end(), {button->GetTexture(1), button->GetTexture(2)});
  for (const ZolVidWidget* const child : widget->GetContent()) ListPictures(child, names);
}

TEST_F(FloatingPanelTest, ThePicturesOfAPanelAndOfItsIconBoxAreThere)
{
  Panel* const panel = Make(7);
  auto* const box = new ZolQelVIDIconBox(panel, "Shape");
  static_cast<ZolVidLayGrid*>(Find("WidgetContainer"))->InsertWidget(box);
  box->SetLine("", "Round", 0);
  box->SetSelectedIndex(0);

  std::vector<ZolUnicodeString> names;
  ListPictures(GetWindow(), names);
  // A state without a picture yields an empty name, which could not be loaded below.
  std::erase_if(names, [](const ZolUnicodeString& name) { return name.IsEmpty(); });
  // The exact count, repeats included, keeps the loop below from passing on an empty or shortened
  // list.
  EXPECT_EQ(22u, names.size());
  for (const ZolUnicodeString& name : names)
    EXPECT_TRUE(ZolTexturePixelImage::GetImage(ZolGetImagePathName(name.ToString8()))) << name.ToUtf8();
  End(panel);
}
