/*
 * Computes the place and look of the marks that are drawn around annotations of a label. Origin
 * and edge vectors are given as the annotation's corners have them, while the outline is converted
 * through the holder path to the coordinates at its top.
 */
#include "ZolLabelMark.h"

#include "Zol2DShapes.h"
#include "ZolAnnotationCorners.h"
#include "ZolHandleDrawing.h"
#include "ZolQozCoordConverter.h"

ZolGraphicAttributeSet ZolGetLabelMarkAttributes(unsigned char alpha, int thickness)
{
  ZolGraphicAttributeSet attributes = ZolHandleAttributes(77, 115, 153, alpha);
  attributes.SetThickness(thickness);
  attributes.SetPickable(0);
  return attributes;
}

std::vector<float> ZolGetOutlineOnSheet(const ZolPathElement* holderPath,
                                        const ZolIDrwAnnotationComponent_var& annotation)
{
  const ZolAnnotationCorners corners(annotation);
  // The corners go round the rectangle, so that each is joined to its neighbour; in another order
  // the edges would cross.
  std::vector<ZolMathPoint2D> outline{corners.bottomLeft, corners.bottomRight, corners.topRight,
                                      corners.topLeft};
  const ZolQozCoordConverter converter(holderPath);
  // Changes each corner in place, hence the reference in the loop.
  for (ZolMathPoint2D& corner : outline) converter.LeafToTop(corner);
  return ZolToFloats(outline);
}

ZolLabelMark::ZolLabelMark(ZolPathElement* holderPath, const ZolBaseUnknown_var& annotation)
    : _annotation(annotation)
{
  ZOL_ENSURE_HANDLER(_annotation);
  ZOL_ENSURE_PTR(holderPath);
  // A clone, so that the mark does not depend on what the caller does with its path later.
  _holderPath = ZolTake(holderPath->Clone());
}

HRESULT ZolLabelMark::GetOrigin(ZolMathPoint2D& origin) const
{
  ZOL_CHECK_HANDLER(_annotation, return E_UNEXPECTED);
  origin = ZolAnnotationCorners(_annotation).bottomLeft;
  return S_OK;
}

HRESULT ZolLabelMark::GetEdgeVectors(ZolMathVector2D& first, ZolMathVector2D& second) const
{
  ZOL_CHECK_HANDLER(_annotation, return E_UNEXPECTED);
  const ZolAnnotationCorners corners(_annotation);
  first = corners.GetWidth();
  second = corners.GetHeight();
  return S_OK;
}

ZolPathElement* ZolLabelMark::GetHolderPath() const
{
  // This reference is for the caller, who has to release it.
  if (_holderPath) _holderPath->AddRef();
  return _holderPath;
}

std::vector<float> ZolLabelMark::GetOutline() const
{
  return _holderPath ? ZolGetOutlineOnSheet(_holderPath, _annotation) : std::vector<float>();
}
