/*
 * Gives the manipulator tests a view at (100, 50) with one distance dimension of 40, and helpers
 * that click, drag and read. Places are written in the coordinates of the view: they are turned
 * into those of the sheet on their way to the viewer, and the handles' positions are turned back.
 * The destructor checks that no handle outlives the selection, so a test can also fail after its
 * body.
 */
#include "DimensionManipulatorTest.h"

#include <cstdio>

#include "ZolDrawingDriver.h"
#include "ZolDrwCoordConverter.h"
#include "ZolDrwDimDimensionGraphicServices.h"
#include "ZolEngine.h"
#include "ZolFrmEditor.h"
#include "ZolViewer.h"
#include "ZolViewerDriver.h"
#include "ZolVisuHandle.h"

DimensionManipulatorTest::DimensionManipulatorTest()
    : ViewTest({100, 50}), dimension(Add(ZolDrwDimDistance, {{0, 0}, {40, 0}}, {20, 20}))
{
  ZolViewerDriver::SetZoom(10);  // handles that are neighbours can be told apart
  // In sheet coordinates: this is (20, 10) in the view, between the measured points and the
  // dimension line.
  LookAt({120, 60});
}

DimensionManipulatorTest::~DimensionManipulatorTest()
{
  Click({-190, -170});  // nothing is selected any more
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
}

void DimensionManipulatorTest::LookAt(const Point& onSheet)
{
  ZolViewer::GetCurrentViewer()->GetMain2DViewpoint()->SetOrigin(onSheet);
}

ZolIDrwDimDimension_var DimensionManipulatorTest::Add(ZolDrwDimType type, const std::vector<Point>& measured,
                                                      const Point& line)
{
  const ZolIDrwDimDimension_var added = ZolDrawingDriver::AddDimension(view, type, measured);
  added->Move(line, 2, 0);
  return added;
}

std::string DimensionManipulatorTest::ToText(const Point& point)
{
  // Rounding to thousandths keeps tiny differences out of the compared texts. -0.0001 is rounded
  // to -0, and adding 0.0 makes that 0.
  const auto round = [](double value) { return std::round(value * 1000) / 1000 + 0.0; };  // no -0
  char text[64];
  std::snprintf(text, sizeof text, "(%g, %g)", round(point.GetX()), round(point.GetY()));
  return text;
}

std::string DimensionManipulatorTest::GetPlaces(const ZolIDrwDimDimension_var& dimension)
{
  Point first, second, third, value;
  int shape;
  ZolDrwDimDimensionGraphicServices::GetDimLinePoints(dimension, first, second, third, shape);
  dimension->GetValuePosition(0, value);
  return ToText(second) + " " + ToText(value);
}

ZolMathPoint2D DimensionManipulatorTest::ToSheet(Point inView) const
{
  // The converter changes the point in place, which is why it is taken by value.
  ZolDrwCoordConverter(view).ViewToSheet(inView);
  return inView;
}

void DimensionManipulatorTest::Click(const Point& at) const { ZolViewerDriver::Click(ToSheet(at)); }

void DimensionManipulatorTest::Select(const std::vector<Point>& places) const
{
  for (const Point& place : places) {
    Click(place);
    // Set only after the first click, which thus replaces the old selection while the later ones
    // add to it. It is cleared at the end, or the next click of the test would add as well.
    ZolViewerDriver::SetModifiers(ZolMouseEvent::Control);
  }
  ZolViewerDriver::SetModifiers(0);
}

void DimensionManipulatorTest::Drag(const Point& from, const ZolMathVector2D& by) const
{
  ZolViewerDriver::Drag(ToSheet(from), ToSheet(from + by));
}

std::string DimensionManipulatorTest::GetHandles() const
{
  ZolViewerDriver::Records();  // they are made when they are first seen
  std::string handles;
  for (const ZolVisuHandle* handle : ZolVisuHandle::GetAll()) {
    if (handle->IsDestructionRequested() || !handle->GetRep()) continue;
    const ZolRep* const rep = handle->GetRep()->GetChild(1);
    const ZolRep* const drawn = rep ? rep->GetChild(1) : nullptr;
    // An empty rep stands for what is not shown.
    if (!drawn || drawn->GetMetaObject() == Zol2DRep::MetaObject()) continue;
    Point place = static_cast<const Zol2DVisuHandle*>(handle)->GetPosition().GetOrigin();
    ZolDrwCoordConverter(view).SheetToView(place);
    handles += "\n" + std::string(handle->GetName().Text()) + " " + ToText(place);
  }
  return handles;
}

TEST_F(DimensionManipulatorTest, HandlesAreMadeWhenTheyAreFirstSeen)
{
  // Far to the right of the dimension, so that it is selected while out of sight and no handle is
  // made yet.
  LookAt({2000, 60});
  {
    const ZolEngine::Turn turn;
    ZolFrmEditor::GetCurrentEditor()->GetCSO()->AddElement(GetPath(dimension));
  }
  EXPECT_TRUE(ZolViewerDriver::Handles().empty());
  // Moved before any handle exists. The handles must be made at the new place, y = 30, for the
  // drag below to catch the line and take it to 30 + 12 = 42.
  dimension->Move({20, 30}, 2, 0);
  LookAt({120, 60});
  Drag({10, 30}, {0, 12});
  EXPECT_EQ("(40, 42) (20, 42)", GetPlaces(dimension));
}
