/*
 * Implements a rectangle that can be drawn and a box through which it is manipulated. The macros
 * register both classes and tie the extensions for events and drawing to them by their type names.
 * Every change takes one path: TestBox works out a map, TransformModel counts it, and
 * TestRectangle::Transform stores the new geometry and announces it.
 */
#include "TestBox.h"

#include "Zol2DReps.h"
#include "ZolDfsVisuEventsToolbox.h"
#include "ZolExtIModelEvents.h"
#include "ZolPathElement.h"
#include "ZolQel2DBoxManipulatableProxyVisuExt.h"
#include "ZolQozCoordConverter.h"

ZOL_REGISTER(TestRectangle, Implementation, ZolFeatureObject, "ZolNull");
ZOL_REGISTER(TestBox, Implementation, ZolQel2DBoxManipulatableProxy, "ZolNull");
ZOL_BOA(ZolI2DBoxManipulatable, TestBox);

class TestBoxModelEvents : public ZolExtIModelEvents {
  ZOL_CLASS(TestBoxModelEvents);
};
ZOL_REGISTER(TestBoxModelEvents, DataExtension, ZolIModelEvents, "TestBox");
ZOL_TIE(ZolIModelEvents, TestBoxModelEvents);

class TestBoxVisu : public ZolQel2DBoxManipulatableProxyVisuExt {
  ZOL_CLASS(TestBoxVisu);

public:
  ZolRep* BuildRep() override { return Build2DRep(); }
};
ZOL_REGISTER(TestBoxVisu, DataExtension, ZolI2DGeoVisu, "TestBox");
ZOL_TIE(ZolI2DGeoVisu, TestBoxVisu);

class TestRectangleVisu : public ZolExtIVisu {
  ZOL_CLASS(TestRectangleVisu);

public:
  ZolRep* BuildRep() override
  {
    // The extension has no geometry of its own and reads the rectangle each time, so a new
    // representation shows its present state.
    const auto* const shown = dynamic_cast<TestRectangle*>(GetImpl());
    const auto corners = ZolQel2DBoxManipulatableProxyVisuExt::RetrievePolygon(
        ZolQozCoordConverter(), shown->corner, shown->width, shown->height);
    return new Zol2DPolygonRep(corners.data(), 4, ZolFillOpaque);
  }
};
ZOL_REGISTER(TestRectangleVisu, DataExtension, ZolI2DGeoVisu, "TestRectangle");
ZOL_TIE(ZolI2DGeoVisu, TestRectangleVisu);

void TestRectangle::Transform(const ZolMathTransformation2D& map)
{
  // The fields are written through Assign, since undo has to restore them. The event comes after
  // all three, so that whoever receives it finds the complete new shape.
  Assign(corner, map * corner);
  Assign(width, map * width);
  Assign(height, map * height);
  ZolDfsVisuEventsToolbox::DispatchModify(this);
}

TestBox::TestBox(TestRectangle* rectangle, ZolPathElement* path, unsigned char withFrame)
    : ZolQel2DBoxManipulatableProxy(path, rectangle, withFrame), _rectangle(rectangle)
{}

HRESULT TestBox::GetControlPoints(ZolListValZolMathPoint2D& points) const
{
  const TestRectangle& box = *_rectangle;
  // MoveControlPoint relies on this order: 1 is the corner, 2 the end of the width, 3 the end of
  // the height. A corner (0, 0) with width (40, 0) and height (0, 20) gives (0, 0), (40, 0) and
  // (0, 20).
  for (const ZolMathPoint2D& corner : {box.corner, box.corner + box.width, box.corner + box.height})
    points.Append(corner);
  return S_OK;
}

// Point 1 carries the whole box along. For point 2 or 3 the map is set from three pairs of points,
// of which only the dragged one changes: point 2 going from (40, 0) to (60, 0) makes the width
// (60, 0) and leaves corner and height alone. Dragged to (40, 10), it makes a slanted box. The
// number must be from 1 to 3.
HRESULT TestBox::MoveControlPoint(const ZolMathTransformation2D& move, int number)
{
  // The opposite corner stays.
  ZolListValZolMathPoint2D points;
  GetControlPoints(points);
  const ZolMathPoint2D to = move * points[number];
  ZolMathTransformation2D map;
  if (number == 1)
    map = ZolMathTransformation2D(to - points[1]);
  else
    map.Set(points[1], points[2], points[3], points[1], number == 2 ? to : points[2],
            number == 3 ? to : points[3]);
  return TransformModel(map);
}

ZolPathElement* TestBox::GetPathElement(const ZolPathElement* path)
{
  // Extends a clone, so the path of the caller stays as it is. Without a path the result is null.
  ZolPathElement* const own = path ? path->Clone() : nullptr;
  if (own) own->AddChildElement(_rectangle);
  return own;
}

HRESULT TestBox::GetModelBottomLeftCorner(ZolMathPoint2D& corner) const
{
  corner = _rectangle->corner;
  return S_OK;
}

HRESULT TestBox::GetModelOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const
{
  width = _rectangle->width;
  height = _rectangle->height;
  return S_OK;
}

HRESULT TestBox::TransformModel(const ZolMathTransformation2D& move)
{
  // The answer does not decide whether the box moves: even when a test sets a failure, the call is
  // counted and the rectangle transformed.
  ++transformations;
  _rectangle->Transform(move);
  return answer;
}

HRESULT TestBox::GetModelRotationCenter(ZolMathPoint2D& centre) const
{
  // Half of both sides from the corner: (20, 10) for a box of 40 by 20 at the origin. It is filled
  // in whatever the answer.
  centre = _rectangle->corner + (_rectangle->width + _rectangle->height) * 0.5;
  return answer;
}

HRESULT TestBox::GetModelOrientation(const ZolPathElement*, double& angle, ZolMathVector2D& direction) const
{
  // The angle is that of the width against the x axis, in degrees; a width along that axis gives
  // 0.
  direction = {1, 0};
  angle = direction.GetAngleTo(_rectangle->width) * ZolRadianToDegree;
  return S_OK;
}
