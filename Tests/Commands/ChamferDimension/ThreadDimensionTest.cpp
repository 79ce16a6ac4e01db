#include "QuickDimensionTest.h"
#include "ZolDimensionObject.h"
#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolIDrwDressUpFactory.h"
#include "ZolIDrwThread.h"
#include "ZolViewerDriver.h"

class ThreadDimensionTest : public QuickDimensionTest {
protected:
  static void Start() { QuickDimensionTest::Start("ZolDrwDimThreadCmd"); }
  ZolUnicodeString GetText() const { return ZolDimensionObject::Find(GetNewest())->GetShownText(); }
};

TEST_F(ThreadDimensionTest, TwoLinesAreAThreadSeenFromAside)
{
  AddLine({0, 0}, {30, 0});
  AddLine({0, 10}, {30, 10});
  AddLine({50, 0}, {50, 30});
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("_refHori"));
  Click({20, 0});
  Click({50, 20});
  Click({10, 0});
  EXPECT_EQ("waitFor2sdLineState", GetState()) << "only a parallel line will do";
  Click({20, 10});
  EXPECT_EQ("", GetState());
  EXPECT_EQ("11: 10, 2: 30", GetDimensions());
  EXPECT_EQ("[Thread Dimension Creation]", GetUndoTitles());
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ("", GetDimensions());
}

TEST_F(ThreadDimensionTest, ADrawnThreadGetsItsDiameterInTheLastOrientation)
{
  AddCircle({0, 0}, 3);
  const ZolBaseUnknown_var circle =
      ZolViewerDriver::PickedPaths(ZolMathPoint2D(3, 0)).front()->GetLeafElement();
  const ZolIDrwThread_var thread =
      ZolTake(ZolIDrwDressUpFactory_var(view)->CreateThread(circle->GetImpl(), nullptr, 0, 0));
  ASSERT_TRUE(thread);
  Start();
  EXPECT_TRUE(ZolEngine::PressPalette("_refVert"));
  Click({0, 4.5});
  EXPECT_EQ("10: 6", GetDimensions());
  EXPECT_EQ("<THREADPREFIX>Ø6", GetText());
  Start();
  Click({0, 4.5});
  EXPECT_EQ("10: 6, 10: 6", GetDimensions());

  ZolDrawingDriver::SetViewState(view, 1, 1, 0);
  Start();
  Click({0, 4.5});
  EXPECT_EQ("waitForSelState", GetState()) << "the view is locked";
  ZolEngine::Escape();
}
