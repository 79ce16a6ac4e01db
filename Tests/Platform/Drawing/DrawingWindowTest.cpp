/*
 * Picks points in the drawing window to check that the views of the current sheet are found where
 * their placement puts them. A line is drawn in a turned and scaled view, and the sheet point
 * computed for it must lead to it. The point is then followed as the view moves, and tried again
 * while another sheet has been added.
 */
#include "ZolDrawingDriver.h"
#include "ZolDrwCoordConverter.h"
#include "ZolFrmEditor.h"
#include "ZolI2DWFFactory.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrawing.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolTest.h"
#include "ZolViewerDriver.h"

class DrawingWindow : public ZolTest {
protected:
  /** What the topmost pick at a sheet point leads to: the number of its elements, 0 for nothing. */
  static int DepthAt(const ZolMathPoint2D& point)
  {
    const auto paths = ZolViewerDriver::PickedPaths(point);
    return paths.empty() ? 0 : paths.front()->GetSize();
  }
};

TEST_F(DrawingWindow, ShowsTheCurrentSheetWhereItsViewsStand)
{
  constexpr int ToTheLine = 4;  // drawing, sheet, view, line
  const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  const ZolISheet_var sheet = drawing->GetCurrentSheet();
  const ZolIView_var view = ZolDrawingDriver::AddView(sheet, 1, {50, 20}, ZolPI / 2, 2);
  const double start[] = {10, 0}, end[] = {20, 0};
  ZolTake(ZolI2DWFFactory_var(view)->CreateLine(start, end));
  ZolMathPoint2D place(15, 0);
  // Scaled by 2, (15, 0) becomes (30, 0); a quarter turn makes it (0, 30), and the view's place
  // (50, 20) brings it to (50, 50) on the sheet.
  ZolDrwCoordConverter(view).ViewToSheet(place);
  EXPECT_EQ(ToTheLine, DepthAt(place));

  ZolIDftViewPositioning_var(view)->SetPosition({-50, 20});
  EXPECT_EQ(0, DepthAt(place));
  place = place - ZolMathVector2D(100, 0);
  EXPECT_EQ(ToTheLine, DepthAt(place));

  ZolViewerDriver::Click(place);
  ASSERT_EQ(1, ZolFrmEditor::GetCurrentEditor()->GetCSO()->GetSize());
  const ZolISheet_var second = ZolDrawingDriver::AddSheet(drawing, "Second");
  EXPECT_EQ(0, DepthAt(place));
  drawing->SetCurrentSheet(sheet);
  EXPECT_EQ(ToTheLine, DepthAt(place));
}
