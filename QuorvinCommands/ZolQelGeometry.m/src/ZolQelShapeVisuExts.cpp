/*
 * Builds what is drawn for circles, lines, polygons and polylines. Each BuildRep asks its object
 * for the shape's interface, reads the points and then the attributes, and returns the drawn parts
 * in a new bag. Points are read afresh at each call and turned to floats only for drawing. When
 * something can't be read, the line gives an empty bag and the others null; a polyline with fewer
 * than two vertices also gives an empty bag.
 */
#include "ZolQelShapeVisuExts.h"

#include "Zol2DReps.h"
#include "ZolIQelCircle2D.h"
#include "ZolIQelGraphicObject2D.h"
#include "ZolIQelLine2D.h"
#include "ZolIQelPolygon2D.h"
#include "ZolIQelPolyline2D.h"

namespace {

bool GetAttributes(ZolBaseUnknown* shape, ZolGraphicAttributeSet& attributes)
{
  const ZolIQelGraphicObject2D_var look = shape;
  ZOL_CHECK_HANDLER(look, return false);
  // SUCCEEDED lets S_FALSE through, so a polygon that its checker refuses this way is drawn with
  // its invalid attributes, while a failure code draws nothing.
  ZOL_CHECK_TRUE(SUCCEEDED(look->GetGraphicAttributeSet(attributes)), return false);
  return true;
}

void Add(Zol2DBagRep& bag, Zol2DRep* rep, const ZolGraphicAttributeSet& attributes)
{
  rep->SetGraphicAttributeSet(attributes);
  bag.AddChild(rep);
}

void AddSegment(Zol2DBagRep& bag, const ZolMathPoint2D& from, const ZolMathPoint2D& to,
                const ZolGraphicAttributeSet& attributes)
{
  Add(bag, new Zol2DLineRep(ZolMathPoint2Df(from), ZolMathPoint2Df(to)), attributes);
}

}  // namespace

ZolRep* ZolQelCircle2DVisuExt::BuildRep()
{
  const ZolIQelCircle2D_var circle = GetImpl();
  ZOL_CHECK_HANDLER(circle, return nullptr);
  ZolMathPoint2D centre, onCircle;
  ZOL_CHECK_TRUE(SUCCEEDED(circle->GetCircle(centre, onCircle)), return nullptr);
  ZolGraphicAttributeSet attributes;
  if (!GetAttributes(circle, attributes)) return nullptr;

  auto* const bag = new Zol2DBagRep;
  // The radius is the distance between the two points: centre (0,0) and (3,4) give 5.
  Add(*bag,
      new Zol2DArcCircleRep(ZolMathPoint2Df(centre), float(centre.DistanceTo(onCircle)), 0, float(2 * ZolPI)),
      attributes);
  return bag;
}

ZolRep* ZolQelLine2DVisuExt::BuildRep()
{
  auto* const bag = new Zol2DBagRep;
  const ZolIQelLine2D_var line = GetImpl();
  ZOL_CHECK_HANDLER(line, return bag);
  ZolMathPoint2D first, second;
  ZOL_CHECK_TRUE(SUCCEEDED(line->GetPoints(first, second)), return bag);
  ZolGraphicAttributeSet attributes;
  if (GetAttributes(line, attributes)) AddSegment(*bag, first, second, attributes);
  return bag;
}

ZolRep* ZolQelPolygon2DVisuExt::BuildRep()
{
  const ZolIQelPolygon2D_var polygon = GetImpl();
  ZOL_CHECK_HANDLER(polygon, return nullptr);
  ZolListValZolMathPoint2D vertices;
  ZOL_CHECK_TRUE(SUCCEEDED(polygon->GetPoints(vertices)), return nullptr);
  ZolGraphicAttributeSet attributes;
  if (!GetAttributes(polygon, attributes)) return nullptr;
  ZOL_CHECK_TRUE(vertices.Size() >= 3, return nullptr);

  auto* const bag = new Zol2DBagRep;
  const std::vector<float> points = ZolToFloats({vertices.begin(), vertices.end()});
  // The count is of vertices, not of floats.
  Add(*bag, new Zol2DPolygonRep(points.data(), vertices.Size(), 0), attributes);
  return bag;
}

ZolRep* ZolQelPolyline2DVisuExt::BuildRep()
{
  const ZolIQelPolyline2D_var polyline = GetImpl();
  ZOL_CHECK_HANDLER(polyline, return nullptr);
  ZolListValZolMathPoint2D vertices;
  ZOL_CHECK_TRUE(SUCCEEDED(polyline->GetPoints(vertices)), return nullptr);
  ZolGraphicAttributeSet attributes;
  if (!GetAttributes(polyline, attributes)) return nullptr;

  auto* const bag = new Zol2DBagRep;
  ZOL_CHECK_TRUE(vertices.Size() >= 2, return bag);
  // The list counts from 1, so four vertices give the segments 1-2, 2-3 and 3-4, and none back to
  // the first.
  for (int i = 1; i < vertices.Size(); ++i) AddSegment(*bag, vertices[i], vertices[i + 1], attributes);
  return bag;
}
