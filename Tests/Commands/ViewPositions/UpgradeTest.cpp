/*
 * Starts the upgrade command on views, on their sheet and on a part, and checks what it changes.
 * The fixture draws a line in each of two views and lifts the settings that forbid an upgrade. A
 * test then selects something or clicks after the start, and reads the counters of both views, the
 * undo titles and the messages. An empty state means that the command has ended, InitState that it
 * still waits for a pick.
 */
#include "ViewPositionTest.h"
#include "ZolDlgDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolNeighboursDriver.h"
#include "ZolPartElement.h"
#include "ZolViewObject.h"

/** Views of an earlier release, which the settings allow to upgrade. */
class ViewUpgrade : public ViewPositionTest {
protected:
  ViewUpgrade()
  {
    for (const ZolIView_var& v : {view, other}) AddLine(v, {0, 0}, {50, 0});
    for (const char* key : {"PreventViewUpgrade", "PreventViewGeomUpgrade"}) SetOption(key, 0);
  }
  static void Start() { ZolEngine::Start("ZolQelUpgradeCmd"); }
  /** Of both views: how often the drawing was updated, and the whole view upgraded. */
  std::string GetUpgrades() const
  {
    // "[1 1][0 0]" means that `view` was updated and upgraded once and `other` not at all.
    std::string upgrades;
    for (const ZolIView_var& v : {view, other}) {
      const auto* const object = ZolSysDynamicCast<ZolViewObject>(v);
      upgrades += "[" + std::to_string(object->CountDrawingUpdates()) + " " +
                  std::to_string(object->CountUpgrades()) + "]";
    }
    return upgrades;
  }
};

TEST_F(ViewUpgrade, ThePickedViewIsUpgraded)
{
  Start();
  // No view lies here, so the command goes on waiting and has to be escaped.
  Click(-50, -50);
  EXPECT_EQ("InitState", GetState());
  ZolEngine::Escape();
  EXPECT_EQ("[0 0][0 0]", GetUpgrades());

  Start();
  Click(120, 50);
  EXPECT_EQ("", GetState());
  EXPECT_EQ("[1 1][0 0]", GetUpgrades());
  EXPECT_EQ("[Upgrade]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("[0 0][0 0]", GetUpgrades());
  EXPECT_TRUE(ZolEngine::Redo());
  EXPECT_EQ("[1 1][0 0]", GetUpgrades());
}

TEST_F(ViewUpgrade, AViewSelectedWithItsSheetIsUpgradedOnce)
{
  // `view` is reached twice, by itself and through its sheet, but counts once; `other` comes in
  // through the sheet alone.
  Select({view, sheet});
  Start();
  EXPECT_EQ("[1 1][1 1]", GetUpgrades());
}

TEST_F(ViewUpgrade, LockedViewsAreReportedOnce)
{
  const ZolIView_var third = ZolDrawingDriver::AddView(sheet, 1, {100, 200});
  // With two locked views on the sheet, a single message shows that they are reported together.
  for (const ZolIView_var& v : {view, third}) ZolDrawingDriver::SetViewState(v, 1, 1, 0);
  Select({sheet});
  Start();
  EXPECT_EQ("", GetState());
  EXPECT_EQ("[0 0][1 1]", GetUpgrades());
  ASSERT_EQ(1u, ZolDlgDriver::Messages().size());
  EXPECT_EQ("ZolQelUpgradeLockedViewDlg", ZolDlgDriver::Messages()[0].name);
  EXPECT_EQ("Upgrade", ZolDlgDriver::Messages()[0].title);
  EXPECT_EQ("Locked views were not upgraded.", ZolDlgDriver::Messages()[0].text);

  Select({view});
  Start();
  EXPECT_EQ("", GetState());
  EXPECT_EQ("[0 0][1 1]", GetUpgrades());
  // Messages add up over both runs, while the refused run leaves no undo step.
  EXPECT_EQ(2u, ZolDlgDriver::Messages().size()) << "picked alone";
  EXPECT_EQ("[Upgrade]", GetUndoTitles());
}

TEST_F(ViewUpgrade, SettingsPreventIt)
{
  SetOption("PreventViewGeomUpgrade", 1);
  Select({view});
  Start();
  // The drawing is still updated, only the upgrade of the whole view is held back.
  EXPECT_EQ("[1 0][0 0]", GetUpgrades());
  SetOption("PreventViewUpgrade", 1);
  Start();
  EXPECT_EQ("InitState", GetState());
  EXPECT_EQ("[1 0][0 0]", GetUpgrades());
  ZolEngine::Escape();

  // In a 3D part another setting counts, and the view is upgraded as a whole.
  ZolNeighboursDriver::SetSettingsLocation(ZolQelSettings3DAnnotation);
  Start();
  EXPECT_EQ("InitState", GetState());
  ZolEngine::Escape();
  // Both settings from above are still 1, so the upgrade that follows depends on this one alone.
  int isPrevented = 0;
  ZolSettingRepository::GetRepository("ZolTPSEditor")->WriteAttr("PreventRootUpgrade", &isPrevented);
  Start();
  EXPECT_EQ("", GetState());
  EXPECT_EQ("[1 1][0 0]", GetUpgrades());
}

TEST_F(ViewUpgrade, APartIsUpgradedWithoutADrawing)
{
  const auto part = ZolTake(new ZolPartElement("Part", {"ZolIPrtPart"}));
  const ZolVar<ZolFrmEditor> former = ZolFrmEditor::GetCurrentEditor(),
                             window = ZolTake(new ZolFrmEditor(MakePath({part})));
  ZolFrmEditor::SetCurrentEditor(window);
  Start();
  EXPECT_EQ("InitState", GetState());
  EXPECT_TRUE(ZolDlgDriver::Messages().empty());
  ZolEngine::Escape();
  // Otherwise the next test would run in the window of the part.
  ZolFrmEditor::SetCurrentEditor(former);
}
