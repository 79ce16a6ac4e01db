#pragma once
#include "ZolBaseUnknown.h"
#include "ZolMath3D.h"

class ZolPathElement;

/**
 * Converts between the coordinates of the last object of a path and those of the sheet at its top: the product of the
 * placements of the views, dittos and labels on the path. A ditto at the very end does not count, because its box and
 * origin are given in its view; a label there does, for the sake of its members.
 */
class ZolQozCoordConverter {
public:
  ZolQozCoordConverter() = default;
  explicit ZolQozCoordConverter(const ZolPathElement* path) { ModifyBasePath(path); }
  void ModifyBasePath(const ZolPathElement* path);

  // In place. Vectors are not translated.
  HRESULT LeafToTop(ZolMathPoint2D& point) const;
  HRESULT LeafToTop(ZolMathVector2D& vector) const;
  HRESULT LeafToTop(ZolMathAxis2D& axis) const;
  HRESULT TopToLeaf(ZolMathPoint2D& point) const;
  HRESULT TopToLeaf(ZolMathVector2D& vector) const;
  HRESULT TopToLeaf(ZolMathAxis2D& axis) const;
  /** Places representations that are given in leaf coordinates. */
  const Zol3x3Matrix& GetDisplayMatrix() const { return _display; }

protected:
  /** The same map in the plane of the sheet. */
  static ZolMathTransformation PutInSpace(const ZolMathTransformation2D& inPlane);

  // Derived converters put a further map beneath the leaf.
  ZolMathTransformation2D _leafToTop, _topToLeaf;
  Zol3x3Matrix _display;
  ZolMathTransformation _inSpace;

private:
  ZolVar<ZolPathElement> _path;
};
