/*
 * Multiplies the placements along a path into one transformation and applies it, or its inverse,
 * to points, vectors and axes. ModifyBasePath does all the computing; the conversions only use its
 * stored results. A placement that changes later therefore has no effect until ModifyBasePath runs
 * again. A null path leaves coordinates as they are.
 */
#include "ZolQozCoordConverter.h"

#include "ZolDittoObject.h"
#include "ZolLabelObject.h"
#include "ZolLeaderObject.h"
#include "ZolPathElement.h"
#include "ZolViewObject.h"

/** From the coordinates of an object's content to those of its father. */
static ZolMathTransformation2D GetPlacement(ZolBaseUnknown* object, bool isLeaf)
{
  ZolBaseUnknown* const impl = object->GetImpl();
  if (const auto* const view = dynamic_cast<ZolViewObject*>(impl))
    return view->GetPlacement().GetTransformation();
  if (auto* const label = dynamic_cast<ZolLabelObject*>(impl)) return label->GetPlacement();
  const auto* const ditto = dynamic_cast<ZolDittoObject*>(impl);
  // Other objects, and a ditto at the leaf, add the identity and so drop out of the product.
  return ditto && !isLeaf ? ditto->GetPlacement() : ZolMathTransformation2D();
}

void ZolQozCoordConverter::ModifyBasePath(const ZolPathElement* path)
{
  _path = path ? ZolTake(path->Clone()) : nullptr;
  _leafToTop = ZolMathTransformation2D();
  if (path) {
    path->InitToTopElement();
    const ZolBaseUnknown* const leaf = path->GetLeafElement();
    ZolMathTransformation2D around;  // the placement of the last object
    while (ZolBaseUnknown* const object = path->NextChildElement()) {
      // Leaders stand beside what carries them, not in it. Nothing carries a free arrow.
      const auto* const leader = dynamic_cast<ZolLeaderObject*>(object->GetImpl());
      // The product is set back to what it was before the carrier's placement. For a path of view
      // V, label L and a carried leader, it grows from V to V * L and returns to V at the leader.
      if (leader && leader->IsCarried()) _leafToTop = around;
      around = _leafToTop;
      // Each placement goes on the right, so the innermost one is applied to a point first.
      _leafToTop = _leafToTop * GetPlacement(object, object == leaf);
    }
  }
  // The inverse, the display matrix and the spatial form all derive from the finished product and
  // must be renewed together with it.
  _leafToTop.Inverse(_topToLeaf);
  _display = Zol3x3Matrix(_leafToTop);
  _inSpace = PutInSpace(_leafToTop);
}

ZolMathTransformation ZolQozCoordConverter::PutInSpace(const ZolMathTransformation2D& inPlane)
{
  double c[6];
  inPlane.GetCoef(c);
  // The third direction maps to itself and is not shifted, so what lies in the sheet's plane stays
  // there.
  return {{{c[0], c[1], 0}, {c[2], c[3], 0}, {0, 0, 1}}, {c[4], c[5], 0}};
}

static ZolMathAxis2D operator*(const ZolMathTransformation2D& move, const ZolMathAxis2D& axis)
{
  const ZolMathVector2D first = axis.GetFirstDirection(), second = axis.GetSecondDirection();
  // The translation reaches only the origin, because the directions are mapped as vectors.
  return {move * axis.GetOrigin(), move * first, move * second};
}

HRESULT ZolQozCoordConverter::LeafToTop(ZolMathPoint2D& point) const
{
  point = _leafToTop * point;
  return S_OK;
}

HRESULT ZolQozCoordConverter::LeafToTop(ZolMathVector2D& vector) const
{
  vector = _leafToTop * vector;
  return S_OK;
}

HRESULT ZolQozCoordConverter::LeafToTop(ZolMathAxis2D& axis) const
{
  axis = _leafToTop * axis;
  return S_OK;
}

HRESULT ZolQozCoordConverter::TopToLeaf(ZolMathPoint2D& point) const
{
  point = _topToLeaf * point;
  return S_OK;
}

HRESULT ZolQozCoordConverter::TopToLeaf(ZolMathVector2D& vector) const
{
  vector = _topToLeaf * vector;
  return S_OK;
}

HRESULT ZolQozCoordConverter::TopToLeaf(ZolMathAxis2D& axis) const
{
  axis = _topToLeaf * axis;
  return S_OK;
}
