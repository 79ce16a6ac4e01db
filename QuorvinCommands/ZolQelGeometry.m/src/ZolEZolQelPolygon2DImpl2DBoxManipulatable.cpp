#include "ZolIQelPolygon2D.h"
#include "ZolMath2D.h"
#include "ZolQelPolygon2DImpl.h"
#include "ZolRectangle.h"
#include "ZolShapeBox.h"

/** A polygon is moved, scaled, stretched and rotated; its control points are its vertices, which Alt adds and removes. */
class ZolEZolQelPolygon2DImpl2DBoxManipulatable : public ZolShapeBox {
  ZOL_CLASS(ZolEZolQelPolygon2DImpl2DBoxManipulatable);

public:
  HRESULT Transform(ZolMathTransformation2D& move) override;
  HRESULT MoveControlPoint(const ZolMathTransformation2D& move, int number) override;
  HRESULT ActivateControlPoint(int modifiers, int number) override;
  HRESULT ActivateObjectRep(int modifiers, ZolMathPoint2D& at) override;
  HRESULT GetBottomLeftCorner(ZolMathPoint2D& corner) const override;
  HRESULT GetOverallDimensions(ZolMathVector2D& width, ZolMathVector2D& height) const override;
  HRESULT GetControlPoints(ZolListValZolMathPoint2D& points) const override;
  HRESULT CanScale() const override { return S_OK; }
  HRESULT CanRotate() const override { return S_OK; }
  HRESULT CanFlip() const override { return S_FALSE; }
  HRESULT CanStretch() const override { return S_OK; }

private:
  static constexpr int Alt = 4;

  struct Polygon {
    ZolIQelPolygon2D_var shape;
    ZolListValZolMathPoint2D vertices;
  };
  // False after a failed check.
  bool Read(Polygon& polygon) const;
  bool GetBox(ZolMathPoint2D& low, ZolMathPoint2D& high) const;
};
ZOL_REGISTER(ZolEZolQelPolygon2DImpl2DBoxManipulatable, DataExtension, ZolI2DBoxManipulatable,
             "ZolQelPolygon2DImpl");
ZOL_BOA(ZolI2DBoxManipulatable, ZolEZolQelPolygon2DImpl2DBoxManipulatable);

bool ZolEZolQelPolygon2DImpl2DBoxManipulatable::Read(Polygon& polygon) const
{
  polygon.shape = GetImpl();
  ZOL_CHECK_HANDLER(polygon.shape, return false);
  ZOL_CHECK_TRUE(SUCCEEDED(polygon.shape->GetPoints(polygon.vertices)), return false);
  return true;
}

// ---- the box

bool ZolEZolQelPolygon2DImpl2DBoxManipulatable::GetBox(ZolMathPoint2D& low, ZolMathPoint2D& high) const
{
  Polygon polygon;
  if (!Read(polygon)) return false;
  ZOL_CHECK_TRUE(polygon.vertices.Size() >= 3, return false);
  ZolRectangle box(polygon.vertices[1], polygon.vertices[2]);
  for (const ZolMathPoint2D& vertex : polygon.vertices) box.Add(vertex);
  low = box.low;
  high = box.high;
  return true;
}

HRESULT ZolEZolQelPolygon2DImpl2DBoxManipulatable::GetBottomLeftCorner(ZolMathPoint2D& corner) const
{
  ZolMathPoint2D low, high;
  if (!GetBox(low, high)) return E_UNEXPECTED;
  corner = low;
  return S_OK;
}

HRESULT ZolEZolQelPolygon2DImpl2DBoxManipulatable::GetOverallDimensions(ZolMathVector2D& width,
                                                                        ZolMathVector2D& height) const
{
  ZolMathPoint2D low, high;
  if (!GetBox(low, high)) return E_UNEXPECTED;
  width.Set(high.GetX() - low.GetX(), 0);
  height.Set(0, high.GetY() - low.GetY());
  return S_OK;
}

HRESULT ZolEZolQelPolygon2DImpl2DBoxManipulatable::GetControlPoints(ZolListValZolMathPoint2D& points) const
{
  Polygon polygon;
  if (!Read(polygon)) return E_UNEXPECTED;
  points = polygon.vertices;
  return S_OK;
}

// ---- changes

HRESULT ZolEZolQelPolygon2DImpl2DBoxManipulatable::Transform(ZolMathTransformation2D& move)
{
  Polygon polygon;
  if (!Read(polygon)) return E_UNEXPECTED;
  for (ZolMathPoint2D& vertex : polygon.vertices) vertex = move * vertex;
  return Finish(polygon.shape->SetPoints(polygon.vertices));
}

HRESULT ZolEZolQelPolygon2DImpl2DBoxManipulatable::MoveControlPoint(const ZolMathTransformation2D& move,
                                                                    int number)
{
  Polygon polygon;
  if (!Read(polygon)) return E_UNEXPECTED;
  ZOL_CHECK_TRUE(number >= 1 && number <= polygon.vertices.Size(), return E_UNEXPECTED);
  polygon.vertices[number] += move.GetTranslation();
  return Finish(polygon.shape->SetPoints(polygon.vertices));
}

HRESULT ZolEZolQelPolygon2DImpl2DBoxManipulatable::ActivateControlPoint(int modifiers, int number)
{
  if (!(modifiers & Alt)) return S_FALSE;
  Polygon polygon;
  if (!Read(polygon)) return E_UNEXPECTED;
  ZOL_CHECK_TRUE(polygon.vertices.Size() >= 4, return E_UNEXPECTED);
  ZOL_CHECK_TRUE(number >= 1 && number <= polygon.vertices.Size(), return E_UNEXPECTED);
  polygon.vertices.RemoveAt(number);
  return Finish(polygon.shape->SetPoints(polygon.vertices));
}

/** The edge that is seen from a point under the largest angle, by the number of its first vertex. */
static int FindEdge(const ZolListValZolMathPoint2D& vertices, const ZolMathPoint2D& from)
{
  int widest = 1;
  double largest = -1;
  for (int i = 1; i <= vertices.Size(); ++i) {
    const ZolMathPoint2D& next = vertices[i % vertices.Size() + 1];
    const double angle = std::abs((from - vertices[i]).GetAngleTo(from - next));
    if (angle <= largest) continue;
    largest = angle;
    widest = i;
  }
  return widest;
}

HRESULT ZolEZolQelPolygon2DImpl2DBoxManipulatable::ActivateObjectRep(int modifiers, ZolMathPoint2D& at)
{
  if (!(modifiers & Alt)) return S_FALSE;
  Polygon polygon;
  if (!Read(polygon)) return E_UNEXPECTED;
  ZOL_CHECK_TRUE(polygon.vertices.Size() >= 3, return E_UNEXPECTED);
  ZOL_CHECK_PTR(ZolSysDynamicCast<ZolQelPolygon2DImpl>(this), return E_UNEXPECTED);

  const int edge = FindEdge(polygon.vertices, at);
  const ZolMathLine2D line(polygon.vertices[edge], polygon.vertices[edge % polygon.vertices.Size() + 1]);
  ZolMathPoint2D foot;
  line.Project(at, foot);
  polygon.vertices.Insert(edge + 1, foot);
  return Finish(polygon.shape->SetPoints(polygon.vertices));
}
