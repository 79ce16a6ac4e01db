#pragma once
#include <gmock/gmock.h>

#include "ZolDrawingDriver.h"
#include "ZolFrmEditor.h"
#include "ZolIDrawing.h"
#include "ZolIQelCircle2D.h"
#include "ZolIQelLine2D.h"
#include "ZolIQelPolygon2D.h"
#include "ZolIQelPolyline2D.h"
#include "ZolISO.h"
#include "ZolQelGeometryToolbox.h"
#include "ZolTest.h"

typedef ZolListValZolMathPoint2D Points;

MATCHER_P(Are, points, "") { return std::equal(arg.begin(), arg.end(), points.begin(), points.end()); }

/** A drawing, and shapes in it. */
class ShapesTest : public ZolTest {
protected:
  template <class Shape>
  static ZolVar<Shape> Create(HRESULT (*create)(Shape**, double), double tolerance = 1)
  {
    Shape* shape = nullptr;
    EXPECT_EQ(create(&shape, tolerance), S_OK);
    return ZolTake(shape);
  }

  static void Show(ZolBaseUnknown* shape) { ZolFrmEditor::GetCurrentEditor()->GetISO()->AddElement(shape); }
  ~ShapesTest() override { ZolFrmEditor::GetCurrentEditor()->GetISO()->Empty(); }

  ZolIDrawing_var drawing = ZolDrawingDriver::NewDrawing();
};
