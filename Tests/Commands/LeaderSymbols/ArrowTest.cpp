/*
 * Drives the arrow command with clicks, drags, undo and escape, and checks where the two ends of
 * the arrow lie. Clicks are given on the sheet but ends are read in the coordinates of the arrow's
 * view: a click at (310, 20) in the second view gives an end at (10, 20). The first click fixes
 * one end, the other then follows the mouse until a second click. Later tests move the finished
 * arrow by the mouse or through its move interface.
 */
#include "LeaderSymbolTest.h"
#include "ZolCommand.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolIDftArrow.h"
#include "ZolIDuiGroupItemManipulatable.h"
#include "ZolIEditMove2D.h"
#include "ZolViewerDriver.h"

class ArrowCommand : public LeaderSymbolTest {
protected:
  ZolIDftArrow_var GetArrow() const { return GetAll("DftArrow").at(0); }
  static ZolMathPoint2D GetEnd(const ZolIDftArrow_var& arrow, int end)
  {
    ZolMathPoint2D point;
    arrow->GetEndPoint(end, point);
    return point;
  }
  static bool IsArrowAt(const ZolMathPoint2D& point)
  {
    const auto paths = ZolViewerDriver::PickedPaths(point);
    // A leaf that is no arrow converts to a null handle, so other elements picked at the same
    // point do not count.
    return std::any_of(paths.begin(), paths.end(),
                       [](const auto& path) { return ZolIDftArrow_var(path->GetLeafElement()); });
  }
};

TEST_F(ArrowCommand, FromOneElementToAnother)
{
  ZolEngine::Start("Zol2DBaseArrowCmd");
  Click({10, 0});
  // The free end need not lie exactly under the mouse: (22, 41) gives (20, 40).
  ZolViewerDriver::MoveTo(ZolMathPoint2D(22, 41));
  const ZolIDftArrow_var arrow = GetArrow();
  EXPECT_POINT(10, 0, GetEnd(arrow, 1));
  EXPECT_POINT(20, 40, GetEnd(arrow, 2));
  // The middle between (10, 0) and (20, 40); an arrow still being created must not get in the way
  // of picking.
  EXPECT_FALSE(IsArrowAt({15, 20}));
  Click({310, 0});
  EXPECT_EQ("State2", GetState()) << "an element of another view";
  Click({30, 100});
  EXPECT_FALSE(ZolEngine::GetActiveCommand());
  EXPECT_POINT(30, 100, GetEnd(arrow, 2));
  EXPECT_TRUE(IsArrowAt({20, 50}));
  EXPECT_EQ("[Arrow Creation]", GetUndoTitles());
  Move(l, {0, 5});
  Move(k, {0, 10});
  EXPECT_POINT(10, 5, GetEnd(arrow, 1));
  EXPECT_POINT(30, 110, GetEnd(arrow, 2));
}

TEST_F(ArrowCommand, MovedBackAndForth)
{
  ZolEngine::Start("Zol2DBaseArrowCmd");
  Click({60, 20});
  Click({80, 20});
  const ZolIDftArrow_var arrow = GetArrow();
  const auto expectAt = [&](double x1, double x2) {
    EXPECT_POINT(x1, 20, GetEnd(arrow, 1));
    EXPECT_POINT(x2, 20, GetEnd(arrow, 2));
  };
  expectAt(60, 80);
  Click({65, 20});
  Drag({70, 20}, {5, 0});
  expectAt(65, 85);
  const auto handles = ZolViewerDriver::Handles();
  int ends = 0;
  for (const ZolHandleState& handle : handles)
    for (const double x : {65, 85}) ends += handle.axis.GetOrigin().DistanceTo({x, 20}) < 1e-6;
  EXPECT_EQ(2, ends);
  EXPECT_TRUE(ZolEngine::Undo());
  expectAt(60, 80);
  // As far as the arrow is long, so its second end lands at 60, where the first one was.
  Drag({70, 20}, {-20, 0});
  expectAt(40, 60);
  EXPECT_TRUE(IsArrowAt({50, 20})) << "by its own length";

  DoubleClick({50, 20});
  ASSERT_TRUE(ZolEngine::GetActiveCommand());
  EXPECT_EQ("OpenProperty", ZolEngine::GetActiveCommand()->GetName());
  ZolEngine::Escape();
}

TEST_F(ArrowCommand, MovedByOthers)
{
  sheet->SetCurrentView(other);
  ZolEngine::Start("Zol2DBaseArrowCmd");
  Click({310, 20});
  Click({330, 20});
  const ZolIDftArrow_var arrow = GetAll("DftArrow", other).at(0);
  const ZolEngine::Turn turn;
  const ZolIEditMove2D_var mover = arrow;
  ZolPathElement path = MakePath({drawing, sheet, other, arrow});
  ZolCommand* const handles = mover->Translate(&path);
  ASSERT_TRUE(handles);
  handles->RequestDelayedDestruction();
  ZolMathTransformation2D move(ZolMathVector2D(5, 10));
  mover->BeginMove(move);
  mover->Move(move);
  EXPECT_POINT(15, 30, GetEnd(arrow, 1));
  EXPECT_POINT(35, 30, GetEnd(arrow, 2));
  ZolMathTransformation2D turned(ZolPI / 2, {310, 20}, ZolMathTransformation2D::Rotation);
  // Counted from the place at BeginMove and not from the translated one: (10, 20) is the pivot and
  // stays, and (30, 20) turns to (10, 40).
  mover->Move(turned);
  EXPECT_POINT(10, 20, GetEnd(arrow, 1));
  EXPECT_POINT(10, 40, GetEnd(arrow, 2));
  EXPECT_POINT(310, 50, turned * ZolMathPoint2D(340, 20)) << "it stays what was asked for";
}

TEST_F(ArrowCommand, UndoneFirstClickInTheOldWayToo)
{
  // The override is not taken back within the loop, so the new way has to come first.
  for (const bool isOld : {false, true}) {
    if (isOld) ZolOverrideEnv("Zol_OldArrowCreation_LA", "");
    ZolEngine::Start("Zol2DBaseArrowCmd");
    Click({10, 0});
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_TRUE(ZolEngine::Redo());
    EXPECT_EQ(1, ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize()) << "selected again";
    EXPECT_TRUE(ZolEngine::Undo());
    EXPECT_TRUE(GetAll("DftArrow").empty());
    EXPECT_EQ("State1", GetState());
    Click({310, 0});
    ZolViewerDriver::MoveTo(ZolMathPoint2D(342, 41));
    ASSERT_EQ(1u, GetAll("DftArrow", other).size());
    const ZolIDftArrow_var arrow = GetAll("DftArrow", other)[0];
    // In the old way the first click sets end 2, and end 1 follows the mouse.
    EXPECT_POINT(10, 0, GetEnd(arrow, isOld ? 2 : 1));
    EXPECT_POINT(40, 40, GetEnd(arrow, isOld ? 1 : 2));
    ZolEngine::Escape();
    EXPECT_TRUE(GetAll("DftArrow", other).empty());
  }
}
