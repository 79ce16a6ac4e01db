// The handles of a picture.

#include "PicturesTest.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolGetEnv.h"
#include "ZolIAnnImageStreamEditor.h"
#include "ZolIDftViewPositioning.h"
#include "ZolIDrwImageBase.h"
#include "ZolIDrwPictureFactory.h"
#include "ZolIWkvClipping.h"
#include "ZolImageDialogs.h"
#include "ZolUndoRequest.h"

/** A picture of 40 by 20 on the sheet, its lower left corner at (30, 30). */
class PictureManipulationTest : public PicturesTest {
protected:
  PictureManipulationTest()
  {
    // Three bytes for each of 200 by 100 pixels, all zero, so red is 0 until a test changes it.
    const std::vector<unsigned char> pixels(200 * 100 * 3);
    // The place is in units of the view: (40, 20) is halved and moved by (10, 20), which gives
    // (30, 30) on the sheet.
    ZolIDrwPictureFactory_var(view)->CreatePixelPicture(
        ZolTake(ZolPixelImage::CreateFromPixels(pixels.data(), 200, 100)), 40, 20, picture, 1);
    // 80 by 40 in the view is 40 by 20 on the sheet, the same 2:1 as the pixels, so nothing is
    // distorted at the start.
    ZolIDrwImageBase_var(picture)->SetSize(80, 40);
    ZolDfsVisuEventsToolbox::DispatchModify(picture);
  }
  ~PictureManipulationTest() override
  {
    // Ends what a test may have left running, such as the crop command, before the click beside
    // the picture drops the selection.
    ZolEngine::Escape();
    ZolViewerDriver::Click(ZolMathPoint2D(-200, -200));
  }

  /** The preview at the end of the drag: the outline of the image, and those of its shades. */
  static std::string DragAndLook(const char* handle, const ZolMathVector2D& by)
  {
    // The handle has to be on the screen, so the picture must be selected before this is called.
    const auto start = ZolViewerDriver::ReachHandle(handle);
    ZolViewerDriver::MoveTo(*start);
    ZolViewerDriver::Press();
    // The last part is the whole way. The button stays down, because the preview has to be read
    // before the release ends the drag.
    for (const double part : {0.3, 0.6, 1.0}) ZolViewerDriver::MoveTo(*start + by * part);
    std::string seen;
    for (const ZolDrawRecord& record : ZolViewerDriver::Records()) {
      // Handles, other kinds of records and open lines are left out. What remains is joined by " /
      // " in the order in which it is recorded.
      if (record.handle != "" || record.kind != ZolRecordKind::Polygon || record.closed == 0) continue;
      seen += seen.empty() ? "" : " / ";
      std::string outline;
      for (const ZolMathPoint2D& point : record.GetPoints())
        outline += (outline.empty() ? "" : " ") + Write({point});
      seen += outline;
    }
    // The release carries the drag out, so a second call starts from the picture that the first
    // one left.
    ZolViewerDriver::Release();
    return seen;
  }

  ZolBaseUnknown_var picture;
};

TEST_F(PictureManipulationTest, HandlesMoveAndResizeThePicture)
{
  ZolViewerDriver::Click(ZolMathPoint2D(40, 40));
  // The drags build on one another. The corner keeps the proportions, 40 by 20 becoming 60 by 30,
  // while the side handle ignores the 7 across its way and changes the width alone, from 60 to 40.
  const struct {
    const char* handle;
    ZolMathVector2D by;
    const char *seen, *title;
  } drags[] = {{"ObjectRep", {10, -5}, "[40,25 80,45]", "[Move]"},
               {"ScaleTR", {20, 10}, "[40,25 100,55]", "[Scale]"},
               {"ScaleLC", {20, 7}, "[60,25 100,55]", "[Stretch]"}};
  for (const auto& [handle, by, seen, title] : drags) {
    ASSERT_TRUE(ZolViewerDriver::DragHandle(handle, by));
    EXPECT_EQ(GetSeen(), seen);
    // The newest step comes first in the titles, so the start of the text tells what the last drag
    // was.
    EXPECT_TRUE(GetUndoTitles().starts_with(title));
  }
  // Takes back the stretch alone; the handles must return together with the picture.
  ZolEngine::Undo();
  EXPECT_EQ(GetSeen(), "[40,25 100,55]");
  EXPECT_POINT(100, 55, GetHandle("ScaleTR"));
  ASSERT_TRUE(ZolViewerDriver::DragHandle("Rotate", {100, -50}));
  double angle = 0;
  ZolIQozPicture_var(picture)->GetAngle(angle);
  // Pulling the handle to the right and down turns the picture in the negative sense. A bound is
  // enough, as the exact angle depends on where the handle sits.
  EXPECT_LT(angle, -30);
}

TEST_F(PictureManipulationTest, AllThatAreSelectedMoveTogether)
{
  const std::vector<unsigned char> pixels(200 * 100 * 3);
  ZolBaseUnknown_var second;  // in a view of another scale
  ZolIDrwPictureFactory_var(other)->CreatePixelPicture(
      ZolTake(ZolPixelImage::CreateFromPixels(pixels.data(), 200, 100)), 100, 30, second, 1);
  ZolIDrwImageBase_var(second)->SetSize(20, 10);
  ZolDfsVisuEventsToolbox::DispatchModify(second);
  const std::string before = GetSeen();
  const ZolCSO& selection = *ZolFrmEditor::GetCurrentEditor()->GetCSO();
  // The modifier is cleared again at once, or the drag that follows would be made with Control
  // too.
  const auto clickWithControl = [](const ZolMathPoint2D& at) {
    ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
    ZolViewerDriver::Click(at);
    ZolViewerDriver::SetModifiers(0);
    ZolEngine::Idle();
  };

  ZolViewerDriver::Click(ZolMathPoint2D(50, 40));
  ZolEngine::Idle();
  clickWithControl({110, 35});
  EXPECT_EQ(2, selection.GetSize());
  // The distance counts on the sheet: both pictures move by (6, 8), although one of them lies in a
  // view of half size.
  Drag({50, 40}, {6, 8});
  EXPECT_EQ("[106,38 126,48][36,38 76,58]", GetSeen());
  // One undo brings both back, so the common move is a single step.
  EXPECT_TRUE(ZolEngine::Undo());
  EXPECT_EQ(before, GetSeen());
  // A second click with Control takes the picture out of the selection, and the next drag leaves
  // it at [30,30 70,50].
  clickWithControl({50, 40});
  EXPECT_EQ(1, selection.GetSize());
  Drag({110, 35}, {6, 8});
  EXPECT_EQ("[106,38 126,48][30,30 70,50]", GetSeen());

  // Also where they are too small for handles, which come when they are seen.
  ZolViewerDriver::SetZoom(0.05);
  Select({picture, second});
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  // Without handles the picture itself is grabbed, and both still move by (60, 80).
  Drag({50, 40}, {60, 80});
  EXPECT_EQ("[166,118 186,128][90,110 130,130]", GetSeen());
  ZolViewerDriver::SetZoom(4);
  // Scaling, unlike moving, concerns one picture: the second grows from 20 by 10 to 40 by 20, the
  // first stays.
  EXPECT_TRUE(ZolViewerDriver::DragHandle("ScaleTR", {20, 10}));
  EXPECT_EQ("[166,118 206,138][90,110 130,130]", GetSeen());
}

TEST_F(PictureManipulationTest, WhatIsDraggedIsSeenBeforeItHappens)
{
  ZolViewerDriver::Click(ZolMathPoint2D(40, 40));
  // The shade is one outline with a hole: around the new size, back to (30, 30), then around the
  // old 40 by 20 the other way round. What is shaded is the part gained.
  EXPECT_EQ(DragAndLook("ScaleTR", {20, 10}),
            "30,30 90,30 90,60 30,60 / 30,30 90,30 90,60 30,60 30,30 30,30 30,50 70,50 70,30 30,30");
  // The new size lies within the old one here, so the shade has no hole and equals the outline.
  EXPECT_EQ(DragAndLook("ScaleRC", {-40, 0}), "30,30 50,30 50,60 30,60 / 30,30 50,30 50,60 30,60");
  // All of the image, and a shade over what is cut off.
  ZolEngine::Start("ZolQelPictureCropCmd");
  EXPECT_EQ(DragAndLook("ScaleLC", {5, 0}),
            "30,30 50,30 50,60 30,60 / 30,30 50,30 50,60 30,60 30,30 35,30 35,60 50,60 50,30 35,30");

  ZolOverrideEnv("Zol_OldPicPreview", "");
  // With this variable overridden a single polygon is drawn, the L-shaped strip between the old
  // part, [35,30 50,60], and the new one, [40,40 50,60].
  EXPECT_EQ(DragAndLook("ScaleBL", {5, 10}), "35,60 35,30 50,30 50,40 40,40 40,60");
}

TEST_F(PictureManipulationTest, APictureIsCropped)
{
  ZolViewerDriver::Click(ZolMathPoint2D(40, 40));
  ZolEngine::Start("ZolQelPictureCropCmd");
  EXPECT_EQ(GetState(), "WaitPictureEditState");
  EXPECT_FALSE(GetHandlePlaces().contains("Rotate"));
  EXPECT_EQ(GetCursor(GetHandle("ScaleTR")), "CursorCropTR");
  // Each row starts from the part left by the row before. A side pulled past its opposite changes
  // nothing, whereas one pulled past the image stops at its edge: 60 + 50 ends at 70.
  const struct {
    const char* handle;
    ZolMathVector2D by;
    const char* seen;
  } drags[] = {{"ScaleRC", {-10, 0}, "[30,30 60,50]"},
               {"ScaleBL", {10, 5}, "[40,35 60,50]"},
               {"ScaleLC", {30, 0}, "[40,35 60,50]"},  // beyond the opposite side
               {"ScaleRC", {50, 0}, "[40,35 70,50]"},  // beyond the image
               {"ObjectRep", {10, 0}, "[50,35 80,50]"}};
  for (const auto& [handle, by, seen] : drags) {
    ASSERT_TRUE(ZolViewerDriver::DragHandle(handle, by));
    EXPECT_EQ(GetSeen(), seen);
  }
  ZolViewerDriver::Click(ZolMathPoint2D(-200, -200));
  EXPECT_EQ(GetState(), "");

  // The same part is seen when it is resized.
  ZolViewerDriver::Click(ZolMathPoint2D(60, 40));
  // The visible width doubles from 30 to 60, which stretches the image behind it as well.
  ASSERT_TRUE(ZolViewerDriver::DragHandle("ScaleRC", {30, 0}));
  EXPECT_EQ(GetSeen(), "[50,35 110,50]");
  double left = 0, right = 0, top = 0, bottom = 0;
  ZolIAnnImageStreamEditor_var(picture)->GetCrop(left, right, top, bottom);
  // The crop is a percentage of the whole image, 10 of 40 at the left and 5 of 20 at the bottom,
  // so the stretch does not alter it.
  EXPECT_NEAR(left, 25, 1e-6);
  EXPECT_NEAR(bottom, 25, 1e-6);
}

TEST_F(PictureManipulationTest, AClippedViewCutsItsPictures)
{
  const ZolIWkvClipping_var clipping = view;
  // At half size the frame reaches from (10, 20) to (10 + 50, 20 + 25), which cuts the picture at
  // the right and at the top.
  clipping->SetFrame(0, 100, 0, 50);  // up to (60, 45) on the sheet
  clipping->SetClippingType(ZolIWkvClipping::Frame);
  ZolDfsVisuEventsToolbox::DispatchModify(view);
  EXPECT_EQ(GetSeen(), "[30,30 60,45]");
}

TEST_F(PictureManipulationTest, ItIsPickedNearEachOfItsEdges)
{
  // Each place is 0.2 outside one edge, and exactly one path may be found there.
  for (const ZolMathPoint2D& place : {ZolMathPoint2D(29.8, 40), {70.2, 40}, {50, 29.8}, {50, 50.2}})
    EXPECT_EQ(1, ZolViewerDriver::PickedPaths(place).size()) << testing::PrintToString(place);
}

TEST_F(PictureManipulationTest, TheHandlesFollowTheView)
{
  {
    // The turn ends with this block, so the move of the view is a finished step before the click.
    const ZolEngine::Turn turn;
    ZolIDftViewPositioning_var(view)->SetPosition({50, 60});
    ZolUndoCommand::Create("Move");
  }
  ZolViewerDriver::Click(ZolMathPoint2D(80, 80));
  // The view went from (10, 20) to (50, 60), and the corner with it, by 40 both ways from (70,
  // 50).
  EXPECT_POINT(110, 90, GetHandle("ScaleTR"));
  ZolEngine::Undo();
  EXPECT_EQ(GetSeen(), "[30,30 70,50]");
  EXPECT_POINT(70, 50, GetHandle("ScaleTR"));
  // A move shades the whole picture at its new place, with no hole for the old one.
  EXPECT_EQ(DragAndLook("ObjectRep", {10, 0}), "40,30 80,30 80,50 40,50 / 40,30 80,30 80,50 40,50");
  EXPECT_EQ(GetSeen(), "[40,30 80,50]");
}

TEST_F(PictureManipulationTest, ADeletedPictureTakesItsHandlesWithIt)
{
  ZolViewerDriver::Click(ZolMathPoint2D(40, 40));
  ZolEngine::Start("ZolQelPictureCropCmd");
  // Deleting the picture in the middle of cropping must end the command as well, not just remove
  // the handles.
  Delete(picture);
  EXPECT_EQ(GetState(), "");
  EXPECT_TRUE(GetHandlePlaces().empty());
}

TEST_F(PictureManipulationTest, ItsPixelsAreEditedAfterADoubleClick)
{
  const auto getRed = [this] {
    ZolBaseUnknown* image = nullptr;
    ZolIAnnImageStreamEditor_var(picture)->GetImage(image);
    const auto pixels = ZolTake(static_cast<ZolPixelImage*>(image));
    unsigned int red = 0, green = 0, blue = 0;
    pixels->GetColor(0, 0, red, green, blue);
    return red;
  };
  // Closing the window comes first, while the pixel is still 0 and there is nothing to undo: it
  // must leave both so. OK then makes one step.
  for (const bool applies : {false, true}) {
    ZolViewerDriver::DoubleClick(ZolMathPoint2D(40, 40));
    auto* const panel = dynamic_cast<ZolMMediaImageDlgEdit*>(ZolDlgDriver::Windows().back());
    ASSERT_TRUE(panel);
    // The change is made on a copy, which counts for the panel once SetImage hands it over.
    const auto edited = ZolTake(panel->GetImage()->Duplicate(ZolPixelImage::Transparent));
    edited->ModifyColor(0, 0, 0, 200, 0, 0);
    panel->SetImage(edited);
    applies ? ZolDlgDriver::PressOK(panel) : ZolDlgDriver::CloseWindow(panel);
    EXPECT_EQ(GetState(), "");
    EXPECT_TRUE(ZolDlgDriver::Windows().empty());
    EXPECT_EQ(getRed(), applies ? 200u : 0u);
    EXPECT_EQ(GetUndoTitles(), applies ? "[Picture Modification]" : "");
  }
  ZolEngine::Undo();
  EXPECT_EQ(getRed(), 0u);
}
