#include "ShapesTest.h"
#include "TestCommand.h"
#include "ZolGraphicAttributeSet.h"
#include "ZolI2DBoxManipulatable.h"
#include "ZolIQelContextSpecific.h"
#include "ZolIQelGraphicObject2D.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolQel2DBoxManipAgent.h"
#include "ZolViewerDriver.h"

namespace {

/** The outline of a clipping, which a command lets the user edit. */
class OutlineTest : public ShapesTest {
protected:
  OutlineTest()
  {
    SetOption("SnapToPaperGridSetting", 0);
    ZolViewerDriver::SetZoom(4);
    outline->SetPoints({{0, 0}, {10, 0}, {10, 10}, {0, 10}});
    const ZolIQelGraphicObject2D_var look = outline;
    look->SetGraphicAttributeSet(GetLook(0, 255));
    look->SetInvalidGraphicAttributeSet(GetLook(255, 0));
    Show(outline);
  }
  static ZolGraphicAttributeSet GetLook(unsigned char red, unsigned char blue)
  {
    ZolGraphicAttributeSet look;
    look.SetColorIndex(255);
    look.SetRGBA(red, 0, blue, 255);
    return look;
  }
  unsigned GetColor() const { return ZolViewerDriver::RecordsOf(outline).at(0).rgba; }
  /** Where the handles on its vertices stand. */
  static std::vector<ZolMathPoint2D> GetHandles()
  {
    std::vector<ZolMathPoint2D> places;
    for (const ZolHandleState& handle : ZolViewerDriver::Handles())
      if (handle.name.Find("ControlPoint") == 0) places.push_back(handle.axis.GetOrigin());
    return places;
  }

  ZolIView_var view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {0, 0});
  ZolVar<ZolIQelPolygon2D> outline = Create(&ZolQelGeometryToolbox::CreateQelPolygon2D, 0.001);
};

TEST_F(OutlineTest, ItIsRedWhileItCrossesItself)
{
  constexpr unsigned Red = 0xFF0000FF, Blue = 0x0000FFFF;
  ZolPathElement path;
  ZolFrmEditor::GetCurrentEditor()->GetWorkingPath(path);
  auto* const command = TestCommand::Start("Clipping", [&](TestCommand& self) {
    auto* const agent =
        dynamic_cast<ZolQel2DBoxManipAgent*>(ZolIQelContextSpecific_var(view)->CreateBoxManipAgent(
            &path, ZolI2DBoxManipulatable_var(outline), 0x95301, 0));
    self.Add(agent);
    agent->SetFather(&self);
    EXPECT_EQ(agent->Build(1), S_OK);
  });
  ASSERT_TRUE(command);
  EXPECT_EQ(GetColor(), Blue);

  EXPECT_TRUE(ZolViewerDriver::DragHandle("ControlPoint2", {-5, -15}));
  EXPECT_EQ(GetColor(), Red);
  EXPECT_THAT(GetHandles(), testing::UnorderedElementsAre(ZolMathPoint2D(0, 0), ZolMathPoint2D(10, 0),
                                                          ZolMathPoint2D(5, -5), ZolMathPoint2D(0, 10)));
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ControlPoint2", {5, 15}));
  EXPECT_EQ(GetColor(), Blue);
  EXPECT_THAT(GetHandles(), testing::UnorderedElementsAre(ZolMathPoint2D(0, 0), ZolMathPoint2D(10, 0),
                                                          ZolMathPoint2D(10, 10), ZolMathPoint2D(0, 10)));

  EXPECT_EQ(GetUndoTitles(), "");  // the outline lies in no drawing
  ZolEngine::Escape();
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  EXPECT_EQ(ZolViewerDriver::Cursor(), 0u);
}

}  // namespace
