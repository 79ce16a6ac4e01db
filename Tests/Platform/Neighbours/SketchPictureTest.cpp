/*
 * Draws lines and arcs into a view and reads back what the viewer recorded, picked and framed.
 * Geometry is given in the coordinates of the view, while records and picks use those of the
 * sheet, so an x in a record is 100 larger than the one drawn. The fixture joins drawing, editor
 * and viewer before a test starts. Edits made in one turn under a named undo command are undone as
 * one step.
 */
#include "IDMCurve2D.h"
#include "Zol2DViewer.h"
#include "ZolDrawingObject.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolIVisu.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolReframeOn.h"
#include "ZolSheetObject.h"
#include "ZolSketchGeometry.h"
#include "ZolTest.h"
#include "ZolUndoRequest.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

namespace {

/** A viewer that shows a drawing with one view, placed at (100, 0). */
class SketchPictureTest : public ZolTest {
protected:
  // The drawing, the editor and the viewer already exist when this body runs. Only the view is
  // still to be made, and it needs the current sheet that MakeDrawing created.
  SketchPictureTest()
  {
    _view = ZolDrawingObject::CreateView(_drawing->GetCurrentSheetObject(), ZolViewObject::Front);
    _view->SetPosition({100, 0});
    ZolFrmEditor::SetCurrentEditor(_editor);
    ZolPathElement root(_drawing);
    ZolVisManager::GetVisManager()->AttachTo(&root, _viewer->GetMain2DViewpoint(),
                                             {ZolI2DGeoVisu::ClassId()});
  }
  // The current editor is shared state outside the fixture, and this editor goes away with the
  // fixture.
  ~SketchPictureTest() override { ZolFrmEditor::SetCurrentEditor(nullptr); }

  static ZolVar<ZolDrawingObject> MakeDrawing()
  {
    const auto drawing = ZolTake(new ZolDrawingObject);
    drawing->CreateSheet("AutomaticNaming", false);
    return drawing;
  }

  ZolVar<ZolDrawingObject> _drawing = MakeDrawing();
  ZolViewObject* _view;
  ZolVar<ZolFrmEditor> _editor = ZolTake(new ZolFrmEditor(ZolPathElement(_drawing)));
  Zol2DViewer* _viewer = ZolViewerDriver::Open();
};

}  // namespace

TEST_F(SketchPictureTest, DrawnGeometryIsSeenWhereItLies)
{
  ZolBaseUnknown_var line, arc;
  {
    ZolEngine::Turn turn;
    ZolUndoCommand::Create("Draw");
    const double start[] = {0, 0}, end[] = {10, 20}, center[] = {-30, 0};
    line = ZolTake(_view->CreateLine(start, end));
    arc = ZolTake(_view->CreateCircle(center, 5, 0, ZolPI / 2));
  }
  ASSERT_EQ(1u, ZolViewerDriver::RecordsOf(line).size());
  const std::vector<ZolMathPoint2D> points = ZolViewerDriver::RecordsOf(line)[0].GetPoints();
  EXPECT_EQ(ZolMathPoint2D(100, 0), points.front());
  EXPECT_EQ(ZolMathPoint2D(110, 20), points.back());
  const std::vector<ZolMathPoint2D> onArc = ZolViewerDriver::RecordsOf(arc)[0].GetPoints();
  // The centre is at -30 + 100 = 70: the arc starts at 70 + 5 = 75 and ends a quarter turn later,
  // 5 above the centre.
  EXPECT_NEAR(75, onArc.front().GetX(), 1e-4);
  EXPECT_NEAR(5, onArc.back().GetY(), 1e-4);

  const auto picked = ZolViewerDriver::PickedPaths({105, 10});
  ASSERT_EQ(1u, picked.size());
  EXPECT_TRUE(line->IsEqual(picked[0]->GetLeafElement()));

  ZolEngine::Undo();
  EXPECT_TRUE(ZolViewerDriver::RecordsOf(line).empty());
  ZolEngine::Redo();
  EXPECT_EQ(1u, ZolViewerDriver::RecordsOf(line).size());
}

TEST_F(SketchPictureTest, EndPointsMoveWithTheirLine)
{
  const double start[] = {0, 0}, end[] = {10, 20}, along[] = {5, 0};
  const auto line = ZolTake(_view->CreateLine(start, end));
  auto* const curve = ZolSysDynamicCast<ZolSketchCurve>(line);
  // The end point is an object with a record of its own, which has to follow when the line gets
  // new data.
  const auto point = ZolTake(curve->GetEndPoint());
  EXPECT_EQ(ZolMathPoint2D(110, 20), ZolViewerDriver::RecordsOf(point).at(0).position);
  curve->SetLineData(start, along);
  curve->UpdateState();
  EXPECT_EQ(ZolMathPoint2D(105, 0), ZolViewerDriver::RecordsOf(point).at(0).position);
}

TEST_F(SketchPictureTest, WhatIsDeletedTogetherComesBackInItsOrder)
{
  const double start[] = {0, 0}, end[] = {10, 20};
  // Lists the objects in drawing order by address, so the comparison after Undo asks for the same
  // objects, not for equal ones.
  const auto drawnObjects = [] {
    std::vector<const ZolBaseUnknown*> objects;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) objects.push_back(record.object);
    return objects;
  };
  const auto line = ZolTake(_view->CreateLine(start, end));
  const auto before = drawnObjects();
  ASSERT_EQ(3u, before.size());  // its end points lie below it
  {
    ZolEngine::Turn turn;
    ZolUndoCommand::Create("Delete");
    ZolSysDynamicCast<ZolFeatureObject>(line)->Delete();
  }
  EXPECT_TRUE(drawnObjects().empty());
  ZolEngine::Undo();
  EXPECT_EQ(before, drawnObjects());
}

TEST_F(SketchPictureTest, ReframingFillsTheWindow)
{
  const double start[] = {0, 0}, end[] = {40, 30};
  const auto line = ZolTake(_view->CreateLine(start, end));
  ZolViewerDriver::Records();
  ZolSO set;
  set.AddElement(ZolTake(ZolSktEditorToolbox::BuildPath(line)));
  ZolReframeOn(&set, _viewer);
  float x, y, width, height;
  _viewer->GetGraphicSize(width, height);
  // (100, 0) is the start of the line in the sheet and the lower left corner of its box. Pixels
  // count downwards, so it should land near x = 0 and y = height.
  _viewer->GetMain2DViewpoint()->ComputePixelFromModel(ZolMathPoint2Df(100, 0), x, y, width, height);
  EXPECT_NEAR(0, x, 1);
  EXPECT_NEAR(height, y, 1);
}
