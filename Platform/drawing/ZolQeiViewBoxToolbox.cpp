/*
 * Turns view boxes to a side and computes boxes that enclose the 3D content of a drawing. For a
 * box, the vertices of all bodies in the scene are gathered in scene coordinates and measured
 * along three directions. The variant for a background plane only builds an axis system from the
 * plane and passes it on.
 */
#include "ZolQeiViewBoxToolbox.h"

#include <limits>

#include "ZolDrawingObject.h"
#include "ZolPartElement.h"
#include "ZolPathElement.h"
#include "ZolPlmComponent.h"
#include "ZolQelViewBox.h"

ZolVar<ZolDbiViewBoxParam> ZolQeiViewBoxToolbox::CreateDbiViewBoxParam()
{
  return ZolTake(new ZolDbiViewBoxParam);
}

HRESULT ZolQeiViewBoxToolbox::SelectPrimaryView(const ZolIQeiViewBox_var& box,
                                                ZolDrwViewEnum::ZolDrwViewSide side)
{
  auto* const object = box ? ZolSysDynamicCast<ZolQelViewBox>(box->GetImpl()) : nullptr;
  // The range test counts on Bottom being the first side and Left the last. A box that is not a
  // ZolQelViewBox is refused too.
  if (!object || side < ZolDrwViewEnum::Bottom || side > ZolDrwViewEnum::Left) return E_INVALIDARG;
  object->Turn(side);
  return S_OK;
}

ZolViewBoxDim ZolQeiViewBoxToolbox::GetDimension(ZolDrwViewType type)
{
  if (type == ZolDrwFrontView || type == ZolDrwRearView) return ZolViewBoxFrontRear;
  // Every type other than front, rear, right and left falls to top and bottom.
  return type == ZolDrwRightView || type == ZolDrwLeftView ? ZolViewBoxRightLeft : ZolViewBoxTopBottom;
}

/** Of all bodies, each where its part stands. */
static void AppendVertices(ZolBaseUnknown* object, ZolMathTransformation placement,
                           std::vector<ZolMathPoint>& vertices)
{
  // Null is allowed and ends the descent, so callers pass scene and reference data on unchecked.
  auto* const feature = object ? ZolSysDynamicCast<ZolFeatureObject>(object) : nullptr;
  if (!feature) return;
  if (const auto* const element = dynamic_cast<const ZolPartElement*>(feature); element && element->GetBody())
    for (const ZolMathPoint& vertex : element->GetBody()->vertices) vertices.push_back(placement * vertex);
  if (const auto* const component = dynamic_cast<const ZolPlmComponent*>(feature)) {
    // The placement is a parameter by value, so this change holds for the component's reference
    // and children but not for its siblings.
    placement = placement * component->GetPlacement();
    AppendVertices(component->GetReference()->GetData(), placement, vertices);
  }
  for (int i = 1; i <= feature->GetChildCount(); ++i)
    AppendVertices(feature->GetChild(i), placement, vertices);
}

HRESULT ZolQeuViewBoxTools::ComputeViewBoxFromAxisSystem(const ZolPathElement& path, const ZolMathAxis& axis,
                                                         ZolMathPoint& origin, ZolMathVector& u,
                                                         ZolMathVector& v, ZolMathVector& w)
{
  // The path serves only to find the drawing; the box covers its whole scene, not just the leaf.
  const ZolDrawingObject* const drawing = ZolDrawingObject::Find(path.GetLeafElement());
  std::vector<ZolMathPoint> vertices;
  if (drawing) AppendVertices(drawing->GetScene(), {}, vertices);
  // Without any vertex the four outputs are not written.
  if (vertices.empty()) return S_FALSE;

  constexpr double Thinnest = 1e-3;  // also flat content has a box with three directions
  ZolMathPoint corner = axis.GetOrigin();
  // The calculation below counts on directions of length 1 at right angles to each other.
  ZolMathVector edges[3] = {axis.GetFirstDirection(), axis.GetSecondDirection(), axis.GetThirdDirection()};
  for (ZolMathVector& edge : edges) {
    // The extreme starting values make the first vertex set both bounds.
    double low = std::numeric_limits<double>::max(), high = -low;
    for (const ZolMathPoint& vertex : vertices) {
      const double place = (vertex - axis.GetOrigin()) * edge;
      low = std::min(low, place);
      high = std::max(high, place);
    }
    // The edge must still have length 1 here, so it is stretched only afterwards. With vertices
    // between 2 and 7 along a direction, the corner moves by 2 and the edge becomes 5 long.
    corner += edge * low;
    edge *= std::max(high - low, Thinnest);
  }
  origin = corner;
  u = edges[0];
  v = edges[1];
  w = edges[2];
  return S_OK;
}

HRESULT ZolQeuViewBoxTools::Compute3DBackgroundViewBox(const ZolPathElement& path, const ZolMathPlane& plane,
                                                       unsigned char, ZolMathPoint& origin, ZolMathVector& u,
                                                       ZolMathVector& v, ZolMathVector& w)
{
  ZolMathPoint place;
  ZolMathVector first, second, normal;
  plane.GetOrigin(place);
  plane.GetDirections(first, second);
  plane.GetNormal(normal);
  // The normal serves as third direction, so w gives the depth of the content across the plane.
  return ComputeViewBoxFromAxisSystem(path, {place, first, second, normal}, origin, u, v, w);
}
