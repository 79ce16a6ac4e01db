/*
 * Builds a drawing with two views for a test and offers helpers that add texts, leaders and lines
 * to it. Texts come from factory, which is view seen through another interface, so they land in
 * view and not in otherView. Members are initialised in the order of their declaration, so drawing
 * has to stay first and view has to come before factory.
 */
#pragma once
#include "ZolDrawingDriver.h"
#include "ZolDrwAnnotationServices.h"
#include "ZolI2DWFFactory.h"
#include "ZolIAnnBaseFactory.h"
#include "ZolIDftElementWithLeader.h"
#include "ZolIDrawing.h"
#include "ZolIDrwLeader.h"
#include "ZolIDrwText.h"
#include "ZolISheet.h"
#include "ZolISpecObject.h"
#include "ZolIView.h"
#include "ZolPathElement.h"
#include "ZolTest.h"

/** A drawing with two views in which annotations are made. A text "Hello" is 10.5 wide and 3.5 high, and hangs from its top
 * left corner. */
class AnnotationServicesTest : public ZolTest {
protected:
  ZolIDrwText_var AddText(const char* text, double x, double y) { return factory->CreateText(x, y, text); }
  /* The inner AddLeader hands the new leader back through its third argument, and the return
     converts it to ZolIDrwLeader_var. */
  ZolIDrwLeader_var AddLeader(const ZolBaseUnknown_var& annotation, const ZolMathPoint2D& end,
                              int location = 0)
  {
    ZolBaseUnknown_var leader;
    ZolIDftElementWithLeader_var(annotation)->AddLeader(location, end, leader, -1);
    return leader;
  }
  static ZolBaseUnknown_var AddLine(const ZolIView_var& view, const ZolMathPoint2D& start,
                                    const ZolMathPoint2D& end)
  {
    return ZolTake(ZolI2DWFFactory_var(view)->CreateLine(start.Data(), end.Data()));
  }
  ZolBaseUnknown_var AddLine(const ZolMathPoint2D& start, const ZolMathPoint2D& end)
  {
    return AddLine(view, start, end);
  }
  /* The path runs from the drawing down to the element. Its third step is fixed to view, so the
     element has to lie there and not in otherView. */
  ZolVar<ZolPathElement> GetPath(const ZolBaseUnknown_var& element) const
  {
    const ZolVar<ZolPathElement> path = ZolTake(new ZolPathElement(drawing));
    path->AddChildElement(drawing->GetCurrentSheet());
    path->AddChildElement(view);
    path->AddChildElement(element);
    return path;
  }
  static ZolMathPoint2D GetPosition(const ZolIDrwAnnotation_var& annotation)
  {
    return annotation->GetPosition();
  }

  const ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
  const ZolIView_var otherView = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 2, {300, 50});
  const ZolIView_var view = ZolDrawingDriver::AddView(drawing->GetCurrentSheet(), 1, {100, 50});
  const ZolIAnnBaseFactory_var factory = view;
};

/* Points match when they are less than 1e-6 apart, which allows for rounding. The expression for
   point is evaluated a second time when the check fails, to print it. */
#define EXPECT_POINT(X, Y, point) \
  EXPECT_LT(ZolMathPoint2D(X, Y).DistanceTo(point), 1e-6) << #point << " is " << testing::PrintToString(point)
