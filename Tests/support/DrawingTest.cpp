/*
 * Provides a drawing with two views and a line in each, and lets tests add further lines, build
 * paths to objects and read the cursor that the viewer shows at a point.
 */
#include "DrawingTest.h"

#include "ZolDialog.h"
#include "ZolDrawingDriver.h"
#include "ZolI2DWFFactory.h"
#include "ZolViewerDriver.h"

DrawingTest::DrawingTest()
    : drawing(ZolDrawingDriver::NewDrawing()),
      sheet(drawing->GetCurrentSheet()),
      other(ZolDrawingDriver::AddView(sheet, 1, {300, 50})),
      view(ZolDrawingDriver::AddView(sheet, 1, {100, 50})),
      line(AddLine(view, {0, 0}, {50, 0})),
      otherLine(AddLine(other, {0, 0}, {50, 0}))
{}

ZolBaseUnknown_var DrawingTest::AddLine(const ZolIView_var& view, const ZolMathPoint2D& from,
                                        const ZolMathPoint2D& to)
{
  const ZolI2DWFFactory_var factory = view;
  return ZolTake(factory->CreateLine(from.Data(), to.Data()));
}

ZolPathElement DrawingTest::MakePath(std::initializer_list<ZolBaseUnknown_var> objects)
{
  ZolPathElement path;
  // The order counts, from the outermost object to the innermost: {drawing, sheet, view, line}
  // makes the line the leaf.
  for (const ZolBaseUnknown_var& object : objects) path.AddChildElement(object);
  return path;
}

std::string DrawingTest::GetCursor()
{
  // A cursor without a picture is reported as an empty string.
  const ZolCursorPicture* const picture = ZolDialog::GetCursorPicture(ZolViewerDriver::Cursor());
  return picture ? picture->image.Text() : "";
}

std::string DrawingTest::GetCursor(const ZolMathPoint2D& onSheet)
{
  // The mouse has to move first, because the cursor is read for the place where it is.
  ZolViewerDriver::MoveTo(onSheet);
  return GetCursor();
}
