#pragma once
#include "ZolIDrwAnnotationComponent.h"
#include "ZolMath2D.h"
#include "ZolPathElement.h"

/** Frames a label while it is edited, for as long as the proxy is in the editor's interactive set. */
class ZolQelLabelInEditionProxy : public ZolBaseUnknown {
  ZOL_CLASS(ZolQelLabelInEditionProxy);

public:
  /** The path leads to what holds the label; a copy of it is kept. */
  ZolQelLabelInEditionProxy(ZolPathElement* parentPath, const ZolBaseUnknown_var& label);

  // The label's box now, in the coordinates of what holds it.
  HRESULT GetOrigin(ZolMathPoint2D& origin) const;
  HRESULT GetEdgeVectors(ZolMathVector2D& first, ZolMathVector2D& second) const;
  /** With a reference, or null. */
  ZolPathElement* GetParentPath() const;

private:
  ZolIDrwAnnotationComponent_var _label;
  ZolVar<ZolPathElement> _parentPath;
};
