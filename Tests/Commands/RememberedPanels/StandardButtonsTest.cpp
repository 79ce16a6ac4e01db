/*
 * Checks a bar of standard buttons through its published properties, its events and its widgets.
 * The fixture observes the property announcements of one bar, while a listener collects the events
 * it raises. Availability ties these together: it decides whether a button takes a click and
 * whether the bar hands out its OK button. The last test compares two bars made before and after
 * an environment switch.
 */
#include "ZolGetEnv.h"
#include "ZolNUVBox.h"
#include "ZolNUVIntrospectableAdapter.h"
#include "ZolQelVidStandardButtons.h"
#include "ZolTest.h"
#include "ZolVidCtlButton.h"
#include "ZolVidDriver.h"
#include "ZolVidLayCollection.h"

namespace {

class StandardButtonsTest : public ZolTest {
protected:
  StandardButtonsTest()
  {
    // The bar exists by now, since member initialisers run before this body. Observers are added
    // at the adapter behind the introspection interface, hence the cast.
    const ZolINUVIntrospectable_var published = _bar;
    auto* const adapter =
        dynamic_cast<ZolNUVIntrospectableAdapter*>(static_cast<ZolINUVIntrospectable*>(published));
    adapter->AddObserver([this](ZolBaseUnknown*, const ZolString& name) { _announced.push_back(name); });
  }
  ~StandardButtonsTest() override { _bar->RequestDelayedDestruction(); }

  ZolQelVidStandardButtons* _bar = new ZolQelVidStandardButtons(nullptr, "Bar");
  std::vector<ZolString> _announced;
};

/** Notes the events of a bar. */
class Listener : public ZolBaseUnknown {
public:
  void OnEvent(ZolBaseUnknown*, ZolNUVEventArgs* args) { heard.push_back(args->GetEvent()); }
  std::vector<ZolNUVEvent*> heard;
};

}  // namespace

TEST_F(StandardButtonsTest, AvailableButtonsAreShownAndEachRaisesAnEventOfItsOwn)
{
  typedef ZolQelVidStandardButtons Bar;
  const struct {
    const char* button;
    const char* property;
    ZolNUVEvent* event;
  } cases[] = {
      {"OKButton", "OkAvailability", Bar::SendOkEvent()},
      {"ApplyButton", "ApplyAvailability", Bar::SendApplyEvent()},
      {"CancelButton", "CancelAvailability", Bar::SendCancelEvent()},
      {"CloseButton", "CloseAvailability", Bar::SendCloseEvent()},
      {"ResetButton", "ResetAvailability", Bar::SendResetEvent()},
  };
  const auto listener = ZolTake(new Listener);
  const ZolINUVIntrospectable_var published = _bar;
  for (const auto& c : cases) {
    SCOPED_TRACE(c.button);
    ZolVidWidget* const button = ZolVidDriver::Find(_bar, c.button);
    _bar->AddHandler(c.event, ZolNUVMethodHandler<Listener>(listener, &Listener::OnEvent));
    const auto isAvailable = [&] {
      // Starts at -1 so that a failed unboxing is not mistaken for an unavailable button.
      int answer = -1;
      return ZolNUVBox<int>::Unbox(published->GetProperty(c.property), answer), answer;
    };
    EXPECT_EQ(0, isAvailable());
    EXPECT_FALSE(ZolVidDriver::Click(button));
    // Set twice with the same value; the single announcement expected below shows that only a
    // change is announced.
    for (int i = 0; i < 2; ++i) published->SetProperty(c.property, ZolNUVBox<int>::Box(1));
    EXPECT_EQ(1, isAvailable());
    EXPECT_EQ((std::vector<ZolString>{c.property}), std::exchange(_announced, {}));
    EXPECT_TRUE(ZolVidDriver::Click(button));
    // The listener stays registered for the earlier buttons, so a list of exactly one event also
    // rules out that this button raises one of theirs. The exchange empties the list for the next
    // case.
    EXPECT_EQ((std::vector<ZolNUVEvent*>{c.event}), std::exchange(listener->heard, {}));
  }
}

TEST_F(StandardButtonsTest, ThePanelGetsItsOkButtonWhileThatIsAvailable)
{
  EXPECT_FALSE(_bar->GetOKButton());
  _bar->SetOkAvailability(1);
  EXPECT_EQ(ZolVidDriver::Find(_bar, "OKButton"), _bar->GetOKButton());
  _bar->SetOkAvailability(0);
  EXPECT_FALSE(_bar->GetOKButton());
}

TEST_F(StandardButtonsTest, AnOlderLookIsChosenByASwitchWhenTheBarIsMade)
{
  const auto getFirst = [](ZolVidWidget* bar) {
    return static_cast<ZolVidLayCollection*>(bar->GetContent()[0])->GetWidgetAt(0)->GetName();
  };
  // The fixture's bar was made before this and keeps Reset in first place. The bar made next reads
  // the switch and begins with OK.
  ZolOverrideEnv("Zol_OldPageLayoutPanelStyle", "");
  auto* const old = new ZolQelVidStandardButtons;
  EXPECT_EQ("OKButton", getFirst(old));
  EXPECT_EQ("ResetButton", getFirst(_bar));
  old->RequestDelayedDestruction();
}
