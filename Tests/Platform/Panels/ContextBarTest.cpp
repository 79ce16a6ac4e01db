/*
 * Checks that a context bar row is filled by an extension found under the bar's type name, and
 * that its starters and views follow their command headers. A refresh of the manager leads to
 * FillCtxBar, which rebuilds the row from the headers that are available. One starter gets its
 * view from a factory registered under a representation name. Headers and view write to one shared
 * log, so the test can compare the order of calls as a single string.
 */
#include "ZolAdapterAfrCtxBar.h"
#include "ZolAfrStarterView.h"
#include "ZolCmdStarter.h"
#include "ZolCommandHeader.h"
#include "ZolIAfrStarterViewFactory.h"
#include "ZolTest.h"

namespace {

// Shared by headers and views; the test empties it after each comparison.
std::string s_log;

struct Header : ZolCommandHeader {
  explicit Header(const char* id) : ZolCommandHeader(id, id) {}
  HRESULT Start() override
  {
    s_log += ZolString("start ") + GetID() + "; ";
    return S_OK;
  }
  // Gives "I_Drawn" for the header "Drawn", which is the text the view later receives in SetIcon.
  ZolString GetIconName() const override { return "I_" + GetID(); }
};

}  // namespace

/** Shows the headers "Plain" and "Drawn" that are available. */
class ContextBarTestFiller : public ZolAdapterAfrCtxBar {
  ZOL_CLASS(ContextBarTestFiller);

public:
  void FillCtxBar() override
  {
    EXPECT_FALSE(GetComponent("AfrContextBarRow3"));
    ZolAfrCtxComponent* const row = GetComponent("AfrContextBarRow1");
    // A refresh fills the same row again, so without this the starters of the previous filling
    // would remain.
    row->Clear();
    // The header is used without a null test, so both headers must exist before the first filling.
    for (const char* const id : {"Plain", "Drawn"})
      if (ZolCommandHeader::GetHeaderFromList(id)->IsAvailable())
        row->CreateChild("ZolCmdStarter", id, "", {{"Command", id}});
    // The starter is missing when its header was unavailable in the loop above.
    if (auto* const drawn = row->FindStarter("Drawn"))
      ZolAfrAccessFactory::SetRepresentationType(drawn, "ContextBarTestDrawn");
  }
};
ZOL_REGISTER(ContextBarTestFiller, CodeExtension, ZolIAfrCtxBar, "ContextBarTest_AfrCtxBar");
ZOL_BOA(ZolIAfrCtxBar, ContextBarTestFiller);

class ContextBarTestView : public ZolAfrStarterView {
  ZOL_CLASS(ContextBarTestView);

public:
  using ZolAfrStarterView::ZolAfrStarterView;
  void CreateWidget() override { s_log += "made; "; }
  void DeleteWidget() override { s_log += "gone; "; }
  void Check() override { s_log += "checked; "; }
  void SetIcon(const ZolUnicodeString& icon) override { s_log += icon.ToUtf8() + "; "; }
};
ZOL_REGISTER(ContextBarTestView, Implementation, ZolAfrStarterView, "ZolNull");

class ContextBarTestFactory : public ZolEAfrStarterViewFactory {
  ZOL_CLASS(ContextBarTestFactory);

public:
  ZolAfrStarterView* CreateStarterView(ZolBaseUnknown*) override
  {
    return new ContextBarTestView(nullptr, "");
  }
};
// This name must match the one given to SetRepresentationType, as it is how the factory is found
// for the starter.
ZOL_REGISTER(ContextBarTestFactory, DataExtension, ZolIAfrStarterViewFactory, "ContextBarTestDrawn");
ZOL_TIE(ZolIAfrStarterViewFactory, ContextBarTestFactory);

namespace {

typedef ZolTest ContextBarTest;

TEST_F(ContextBarTest, ShowsWhatItsExtensionFillsIn)
{
  static constexpr char Type[] = "ContextBarTest_AfrCtxBar";
  // Held to the end of the test, since the filler looks the headers up by identifier.
  const ZolVar<Header> plain = ZolTake(new Header("Plain")), drawn = ZolTake(new Header("Drawn"));
  const ZolIAfrCtxBarManager_var manager = ZolTake(GetAfrCtxBarManager());
  const auto getRow = [] { return ZolFindContextBarRow(Type, "AfrContextBarRow1"); };
  // Returns the log and empties it in one step, so each expectation sees just what happened since
  // the last one.
  const auto takeLog = [] { return std::exchange(s_log, ""); };

  EXPECT_EQ(S_OK, manager->RegisterCtxBar(Type, "Somewhere"));
  EXPECT_TRUE(getRow()->GetChildren().empty());
  // The bar was registered for "Somewhere", so a refresh for another name leaves the row empty.
  manager->Refresh("Elsewhere", 0, 0);
  EXPECT_TRUE(getRow()->GetChildren().empty());

  drawn->SetCmdState(3);
  // An empty name reaches the bar as well.
  manager->Refresh("", 0, 0);
  EXPECT_EQ((std::vector<ZolString>{"Plain", "Drawn"}), getRow()->GetChildren());
  // "Plain" leaves no trace here because its starter has no representation of this test; the
  // widget is made before the state and the icon arrive.
  EXPECT_EQ("made; checked; I_Drawn; ", takeLog());

  EXPECT_TRUE(getRow()->FindStarter("Plain")->Start());
  ZolAfrStarterView* const view = getRow()->FindView("Drawn");
  // The view asks its father to start the command, which is the way of a click, while "Plain" was
  // started directly.
  view->SendNotification(view->GetFather(), ZolTake(new ZolAfrStartCommandNotification));
  EXPECT_EQ("start Plain; start Drawn; ", takeLog());

  plain->BecomeUnavailable();
  // The starter is still in the row until the next refresh, but it refuses to start.
  EXPECT_FALSE(getRow()->FindStarter("Plain")->Start());
  drawn->BecomeUnavailable();
  manager->Refresh("Somewhere", 0, 0);
  EXPECT_TRUE(getRow()->GetChildren().empty());
  // Emptying the row also makes the view of "Drawn" give up its widget.
  EXPECT_EQ("gone; ", takeLog());

  EXPECT_EQ(S_OK, manager->UnregisterCtxBar(Type, "Somewhere"));
  EXPECT_FALSE(getRow());
}

}  // namespace
