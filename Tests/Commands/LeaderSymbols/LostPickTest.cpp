/*
 * Checks that a command survives the loss of its pick while the warning about it is open. Each
 * round starts a command, clicks the line that brings up the warning, deletes or locks something,
 * closes the box and then undoes everything, so that the next round finds the same drawing.
 */
#include "LeaderSymbolTest.h"
#include "ZolAnnotationDriver.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIAnnAnnotationSet.h"
#include "ZolNeighboursDriver.h"
#include "ZolQelVIDWarningDialogBox.h"
#include "ZolVidDriver.h"

/** What the user has picked is gone, or locked, before he closes the warning about it. */
class LostPickTest : public LeaderSymbolTest {
protected:
  LostPickTest()
  {
    SetOption("ShowWarningSelectionOutAssembly", 1);
    ZolNeighboursDriver::SetInAssemblyContext(false);
    ZolAnnotationDriver::SetRelatedTo3DWeld(l);
  }
  static ZolVidFraWindow* GetBox() { return ZolVidDriver::FindWindow("WarningAssembly"); }
  /** Of the view, while it lives. */
  int CountAnnotations() const
  {
    ZolListValZolBaseUnknown_var all;
    // One of the losses deletes the view itself, which then has no annotations to ask for.
    if (!view->IsNull()) ZolIAnnAnnotationSet_var(view)->GetAnnotations(all);
    return all.Size();
  }
};

TEST_F(LostPickTest, TheCommandWaitsForAnotherPick)
{
  const std::pair<const char*, std::function<void()>> losses[] = {
      {"line", [this] { Delete(l); }},
      {"view", [this] { Delete(view); }},
      {"lock", [this] { ZolDrawingDriver::SetViewState(view, 1, 1, 0); }}};
  for (const char* const command : {"Zol2DBaseTextCmd", "Zol2DBaseArrowCmd", "ZolHostBalloonCmd",
                                    "Zol2DBaseDatumFeatureCmd", "Zol2DBaseDatumTargetCmd", "Zol2DBaseGDTCmd",
                                    "Zol2DBaseRoughCmd", "Zol2DBaseWeldingCmd", "ZolDrwLengthDistanceDimCmd"})
    for (const auto& [lost, lose] : losses) {
      SCOPED_TRACE(std::string(command) + ", " + lost);
      ZolEngine::Start(command);
      const std::string start = GetState();
      Click({21, 0});
      ASSERT_TRUE(GetBox());
      lose();
      // The loss may already have closed the box, and both courses are accepted as long as it is
      // gone afterwards.
      if (GetBox()) {
        EXPECT_TRUE(ZolVidDriver::PressStandardButton(GetBox(), ZolQelVIDWarningDialogBox::Close));
      }
      EXPECT_FALSE(GetBox());
      EXPECT_EQ(0, CountAnnotations());
      // A command that is still active must be back in the state it had right after its start;
      // otherwise no state is left.
      EXPECT_EQ(ZolEngine::GetActiveCommand() ? start : "", GetState());
      EXPECT_EQ(0, ZolCheckLog::Count()) << ZolCheckLog::Text();
      ZolCheckLog::Clear();
      ZolEngine::Escape();
      // The lock is taken off before the undo loop, which brings back a deleted line or view for
      // the next round.
      ZolDrawingDriver::SetViewState(view, 0, 1, 0);
      while (ZolEngine::Undo()) continue;
    }
}
