/*
 * Checks the proxy through which a rectangle in a view is manipulated, both by what it answers and
 * by what it draws. Its answers are in coordinates of the view, the drawn points in those of the
 * sheet. With a phantom, the steps between OnBeginManipulate and OnEndManipulate gather in the
 * proxy and reach the rectangle at the end. The second test makes the object fail and looks at the
 * codes and log entries that follow.
 */
#include "TestBox.h"
#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolIDrawing.h"
#include "ZolIModelEvents.h"
#include "ZolISO.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolQozCoordConverter.h"
#include "ZolTest.h"
#include "ZolViewerDriver.h"

/** A rectangle of 10 x 5 at the origin of a view, which lies at (100, 50) at scale 2, and its proxy above the drawing. */
class BoxProxyTest : public ZolTest {
protected:
  BoxProxyTest()
      : drawing(ZolDrawingDriver::NewDrawing()),
        view(ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {100, 50}, 0, 2)),
        rectangle(ZolTake(new TestRectangle({0, 0}, {10, 0}, {0, 5})))
  {
    ZolFrmEditor* const editor = ZolFrmEditor::GetCurrentEditor();
    editor->GetWorkingPath(path);
    box = ZolTake(new TestBox(rectangle, &path, 1));
    box->SetCoordConverter(path);
    ZolIModelEvents_var(editor->GetISO())->ConnectTo(box);
    editor->GetISO()->AddElement(box);
  }
  // The ISO belongs to the editor and not to the fixture, so the box has to be taken out of it.
  ~BoxProxyTest() override { ZolFrmEditor::GetCurrentEditor()->GetISO()->Empty(); }

  ZolMathPoint2D GetCorner() const
  {
    // EXPECT and not ASSERT, which cannot be used in a function that returns a value.
    ZolMathPoint2D corner;
    EXPECT_EQ(box->GetBottomLeftCorner(corner), S_OK);
    return corner;
  }

  ZolIDrawing_var drawing;
  ZolIView_var view;
  ZolPathElement path;
  ZolVar<TestRectangle> rectangle;
  ZolVar<TestBox> box;
};

TEST_F(BoxProxyTest, APhantomMovesAloneUntilTheEndOfTheManipulation)
{
  typedef std::vector<ZolMathPoint2D> Points;
  // On the sheet the far corner (10, 5) lies at (100 + 2 * 10, 50 + 2 * 5) = (120, 60).
  const Points atFirst{{100, 50}, {120, 50}, {120, 60}, {100, 60}};
  ASSERT_EQ(ZolViewerDriver::RecordsOf(box).size(), 1u);  // the frame
  EXPECT_EQ(ZolViewerDriver::RecordsOf(box)[0].GetPoints(), atFirst);
  EXPECT_EQ(ZolViewerDriver::RecordsOf(box)[0].rgba, 0x4D7399FFu);

  box->usesPhantom = 1;
  auto kind = ZolI2DBoxManipulatable::ManipRotate;
  box->OnBeginManipulate(kind);
  ZolMathTransformation2D turn(ZolPI / 2, {0, 0}, ZolMathTransformation2D::Rotation);
  EXPECT_EQ(box->Transform(turn), S_OK);
  double angle = 0;
  ZolMathVector2D direction;
  EXPECT_EQ(box->GetOrientation(&path, angle, direction), S_OK);
  // The angle is told in degrees, though the transformation takes radians.
  EXPECT_NEAR(angle, 90, 1e-9);
  EXPECT_EQ(direction, ZolMathVector2D(1, 0));
  ZolMathTransformation2D move(ZolMathVector2D(20, 0));
  EXPECT_EQ(box->Transform(move), S_OK);
  // Scaling by 0 would leave no box. The call succeeds, but the phantom keeps its corner and size.
  ZolMathTransformation2D collapse(0, {0, 0}, ZolMathTransformation2D::Scaling);
  EXPECT_EQ(box->Transform(collapse), S_OK);
  EXPECT_EQ(GetCorner(), ZolMathPoint2D(20, 0));
  EXPECT_EQ(box->transformations, 0);

  const auto records = ZolViewerDriver::RecordsOf(box);
  ASSERT_EQ(records.size(), 3u);
  EXPECT_EQ(records[0].GetPoints(), atFirst);
  EXPECT_EQ(records[1].rgba, 0x8396A232u);
  // Turned and moved, the phantom has its corner at (20, 0), its width (0, 10) and its height (-5,
  // 0). Its far corner (15, 10) is thus drawn at (130, 70).
  EXPECT_EQ(records[2].GetPoints(), (Points{{140, 50}, {140, 70}, {130, 70}, {130, 50}}));

  box->OnEndManipulate();
  // The turn and the move arrive as a single transformation.
  EXPECT_EQ(box->transformations, 1);
  EXPECT_EQ(rectangle->corner, ZolMathPoint2D(20, 0));
  EXPECT_NEAR((rectangle->width - ZolMathVector2D(0, 10)).Norm(), 0, 1e-9);
  EXPECT_EQ(GetCorner(), rectangle->corner);
  EXPECT_EQ(ZolViewerDriver::RecordsOf(box).size(), 1u);

  // The next one starts from the object also when this one is interrupted.
  box->OnBeginManipulate(kind);
  EXPECT_EQ(box->Transform(move), S_OK);
  EXPECT_NE(GetCorner(), rectangle->corner);
  // A second beginning without an end drops the phantom's move.
  box->OnBeginManipulate(kind);
  EXPECT_EQ(GetCorner(), rectangle->corner);
  box->OnEndManipulate();
}

TEST_F(BoxProxyTest, TellsOfItsPlaneAndOfFailures)
{
  ZolPathElement* plane = nullptr;
  EXPECT_EQ(box->GetPathToAnnotPlane(plane), S_OK);
  EXPECT_TRUE(ZolTake(plane)->IsEqual(&path));
  ZolPathElement elsewhere(rectangle);
  const auto floating = ZolTake(new TestBox(rectangle, &elsewhere));
  EXPECT_TRUE(ZolCheckLog::Expect("ON POINTER "));
  EXPECT_EQ(floating->GetPathToAnnotPlane(plane), S_OK);
  // The pointer still held the path released above, so null here shows that the call sets it even
  // when there is no plane.
  EXPECT_FALSE(plane);

  box->answer = E_FAIL;
  ZolMathPoint2D point;
  // The proxy answers E_UNEXPECTED whatever the object's own failure code, here E_FAIL.
  EXPECT_EQ(box->GetRotationCenter(point), E_UNEXPECTED);
  ZolMathTransformation2D move(ZolMathVector2D(1, 0));
  EXPECT_EQ(box->Transform(move), E_UNEXPECTED);
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE") && ZolCheckLog::Expect("BOOL IS FALSE"));

  // The phantom goes, and what it has done is lost.
  auto kind = ZolI2DBoxManipulatable::ManipMove;
  box->usesPhantom = 1;
  box->OnBeginManipulate(kind);
  // The object still answers E_FAIL, so handing over the result fails and is logged, yet the
  // phantom is ended.
  box->OnEndManipulate();
  EXPECT_TRUE(ZolCheckLog::Expect("BOOL IS FALSE"));
  EXPECT_FALSE(box->IsPhantomUsed());
  box->answer = S_OK;
}
