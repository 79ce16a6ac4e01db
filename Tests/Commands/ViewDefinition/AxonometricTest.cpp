/*
 * Tests how an axonometric view takes over the camera of a 3D window, and when a click on nothing
 * ends a definition. The fixture selects the view, and the tests start the command, move and click
 * in the window and read the result back as rounded text. A click first sets plane and area from
 * the camera; after that a picked point can shift the origin. The last test uses the ordinary
 * views a and b, which want a support before a click may end the command.
 */
#include "ViewDefinitionTest.h"
#include "ZolDlgDialog.h"
#include "ZolDlgDriver.h"
#include "ZolDlgSelectorList.h"
#include "ZolDrawingDriver.h"
#include "ZolDrawingObject.h"
#include "ZolEngine.h"
#include "ZolFrmWindow.h"
#include "ZolIDftReframeAreaDefinition.h"
#include "ZolViewObject.h"
#include "ZolViewerDriver.h"

namespace {

/** A view that looks from somewhere at a block of 30 by 20 by 10, which a 3D window shows from the positive x axis. */
class AxonometricTest : public ViewDefinitionTest {
protected:
  AxonometricTest() : view(AddView(ZolQelAxonometricView))
  {
    const auto block = AddElement("Block", {"ZolIBasicTool"});
    block->SetBody(ZolPolyhedron::Extrude({}, {{{0, 0}, {30, 0}, {30, 20}, {0, 20}}}, {0, 0, 10}));
    // From (100, 5, 5) along the negative x axis the sight line meets the block's face x = 30 at
    // (30, 5, 5), the origin expected below.
    space = ZolDrawingDriver::Add3DWindow(layout, {100, 5, 5}, {-1, 0, 0}, {0, 0, 1});
    Select({view});
    // The steps that built the scene are forgotten, so an Undo in a test reaches only what the
    // command did.
    ZolEngine::ClearUndo();
  }

  static std::string Write(const ZolMathPoint& p)
  {
    // Rounding to whole numbers keeps small floating point errors out of the comparisons.
    return std::to_string(std::lround(p.GetX())) + "," + std::to_string(std::lround(p.GetY())) + "," +
           std::to_string(std::lround(p.GetZ()));
  }
  /** Its origin and the two directions. */
  std::string ReadPlane() const
  {
    const ZolMathPlane plane = ZolViewObject::Find(view)->GetViewPlane();
    ZolMathPoint origin;
    ZolMathVector right, up;
    plane.GetOrigin(origin);
    plane.GetDirections(right, up);
    return Write(origin) + " " + Write(ZolMathPoint() + right) + " " + Write(ZolMathPoint() + up);
  }
  /** What of the view is shown, in the view. */
  std::string ReadArea() const
  {
    ZolMathPoint2D corner;
    double width = 0, height = 0;
    // A view without an area gives an empty text, which tells it from an area of size zero.
    if (ZolIDftReframeAreaDefinition_var(view)->GetArea(corner, width, height) != S_OK) return "";
    // The width travels as the third coordinate so that Write can be used again.
    return Write({corner.GetX(), corner.GetY(), width}) + "," + std::to_string(std::lround(height));
  }
  static std::string ReadPoint()
  {
    return dynamic_cast<ZolDlgSelectorList*>(Get("pSelectorPoint"))->GetLine(0).ToUtf8();
  }
  static bool IsImageShown()
  {
    return std::ranges::any_of(ZolViewerDriver::Records(),
                               [](const ZolDrawRecord& record) { return record.overlay && record.image; });
  }

  const ZolIView_var view;
  ZolFrmWindow* space;
};

const ZolMathPoint2Df Middle(400, 300);

TEST_F(AxonometricTest, AViewLooksAsTheCameraDoes)
{
  Start(0x6);
  ASSERT_TRUE(GetDialog());
  ASSERT_EQ(GetDialog()->GetChildCount(), 1);
  EXPECT_EQ(GetDialog()->GetChildFromChildNumber(0)->GetName(), "ViewCreationViewpoint");
  ZolViewerDriver::MoveTo(Middle);
  EXPECT_TRUE(IsImageShown());
  Start(0x5);
  EXPECT_FALSE(IsImageShown()) << "a new view takes no camera";
  // Ends the second command; the first one then takes the camera again.
  ZolEngine::Escape();
  ZolViewerDriver::MoveTo(Middle);
  EXPECT_TRUE(IsImageShown());
  ZolViewerDriver::Click(Middle);
  // Looking along negative x with z up, the right-hand side is positive y.
  EXPECT_EQ(ReadPlane(), "30,5,5 0,1,0 0,0,1");
  // The area of 200 by 150 is centred on the origin, hence the corner at half of each, negative.
  EXPECT_EQ(ReadArea(), "-100,-75,200,150");
  EXPECT_FALSE(IsImageShown());
  EXPECT_EQ(ReadPoint(), "Viewpoint origin");
  Choose("pSelectorPoint", 0);
  ZolViewerDriver::Click(Middle);  // a point is wanted
  EXPECT_EQ(ReadPlane(), "30,5,5 0,1,0 0,0,1");
  Pick(AddElement("Corner", {"ZolPoint"}, {1, 15, 8}));
  EXPECT_EQ(ReadPlane(), "1,15,8 0,1,0 0,0,1");
  // The origin went 10 to the right and 3 up, so the corner goes back by as much and the same part
  // of the space stays in view.
  EXPECT_EQ(ReadArea(), "-110,-78,200,150");
  EXPECT_EQ(ReadPoint(), "Corner");

  // While the command runs, Undo takes back the last pick alone.
  ZolEngine::Undo();
  EXPECT_EQ(ReadPlane(), "30,5,5 0,1,0 0,0,1");
  EXPECT_EQ(ReadPoint(), "Viewpoint origin");
  EXPECT_TRUE(ZolDlgDriver::PressOK(GetDialog()));
  EXPECT_FALSE(IsRunning() || IsImageShown());
  // After OK a single Undo takes back the whole definition, the area included.
  ZolEngine::Undo();
  EXPECT_EQ(ReadPlane(), "0,0,0 1,0,0 0,1,0");
  EXPECT_EQ(ReadArea(), "");
}

TEST_F(AxonometricTest, AClickOnNothingEndsTheDefinitionInAnyWindow)
{
  Select({a, b});
  Start(0x6);
  ZolViewerDriver::Click(Middle);
  ASSERT_TRUE(GetDialog()) << "a support is wanted";
  Pick(p);
  EXPECT_EQ(ReadBoth(), "20 0, 20 40");
  Pick(q);
  // The second pick neither ends the command nor replaces the support: the views stay at 20.
  ASSERT_TRUE(GetDialog()) << "that was something";
  ZolViewerDriver::Click(Middle);
  EXPECT_FALSE(IsRunning());
  EXPECT_EQ(ReadBoth(), "20 0, 20 40");
}

}  // namespace
