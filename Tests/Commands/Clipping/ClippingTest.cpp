/*
 * Builds the drawing that the clipping tests share and lets them act on it. The constructor leaves
 * two views with a cross in each; a test then starts a command by a click on a cross, or clips a
 * view directly. Results are read in two ways: GetProfile asks the view for its clipping, while
 * Shows asks the viewer what can be picked on the sheet.
 */
#include "ClippingTest.h"

#include <cmath>

#include "ZolDrawingDriver.h"
#include "ZolEngine.h"
#include "ZolQesToolbox.h"
#include "ZolViewerDriver.h"

ClippingTest::ClippingTest(int layout)
{
  // Without a layout the drawing and sheet of the base fixture stay in use. Otherwise both are
  // replaced together, as the views below go onto `sheet`.
  if (layout) {
    drawing = ZolDrawingDriver::NewDrawing(layout);
    sheet = drawing->GetCurrentSheet();
  }
  SetOption("SnapToPaperGridSetting", 0);
  other = ZolDrawingDriver::AddView(sheet, 1, {200, 0}, 0, 2);
  view = ZolDrawingDriver::AddView(sheet, 1, {0, 0}, 0, 2);
  for (const ZolIView_var& each : {view, other}) {
    AddLine(each, {-40, 0}, {40, 0});
    AddLine(each, {0, -40}, {0, 40});
  }
  ZolViewerDriver::SetZoom(4);
}

void ClippingTest::Start(const char* command, const ZolMathPoint2D& pick)
{
  ASSERT_TRUE(ZolEngine::Start(command));
  ZolViewerDriver::Click(pick);
}

void ClippingTest::Click(std::initializer_list<ZolMathPoint2D> points)
{
  for (const ZolMathPoint2D& point : points) ZolViewerDriver::Click(point);
}

void ClippingTest::ClipByCircle(const ZolIView_var& view, double radius)
{
  const ZolIWkvClipping_var clipping = view;
  clipping->SetCircularProfile({0, 0}, radius);
  clipping->SetClippingType(ZolIWkvClipping::Circular);
  ZolQesToolbox::UpdateOnBackgroundChange(clipping, 0);
}

// Rounds to whole numbers so that tests can compare plain text: the apexes (0, 0) and (10, 5) give
// "polygon 0 0, 10 5,", with a comma after the last one too. A type other than these three leaves
// the text empty and reads as "all".
std::string ClippingTest::GetProfile(const ZolIView_var& view)
{
  const ZolIWkvClipping_var clipping = view;
  std::string text;
  const auto add = [&text](double number) {
    text += " " + std::to_string(static_cast<int>(std::lround(number)));
  };
  int type = 0;
  clipping->GetClippingType(&type);
  if (type == ZolIWkvClipping::Frame) {
    text = "frame";
    double numbers[4];
    clipping->GetFrame(numbers[0], numbers[1], numbers[2], numbers[3]);
    for (const double number : numbers) add(number);
  } else if (type == ZolIWkvClipping::Circular) {
    text = "circle";
    ZolMathPoint2D center;
    double radius = 0;
    clipping->GetCircularProfile(center, radius);
    for (const double number : {center.GetX(), center.GetY(), radius}) add(number);
  } else if (type == ZolIWkvClipping::Polygonal) {
    text = "polygon";
    ZolListValZolMathPoint2D apexes;
    clipping->GetPolygonalProfile(apexes);
    for (const ZolMathPoint2D& apex : apexes) {
      add(apex.GetX());
      add(apex.GetY());
      text += ",";
    }
  }
  return text.empty() ? "all" : text;
}

bool ClippingTest::Shows(const ZolMathPoint2D& onSheet)
{
  return !ZolViewerDriver::PickedPaths(onSheet).empty();
}
