#pragma once
#include "ZolBaseUnknown.h"

class Zol2DRep;
class Zol3x3Matrix;
class ZolMathTransformation2D;

class ZolDftAnnotationToolBox {
public:
  /** From the coordinates of a rep to those of the view in which its ditto stands. The ditto is the nearest object above
   * the rep that offers the interface; E_FAIL, and the matrix unchanged, without one. */
  static HRESULT GetParentMatrix(Zol2DRep* rep, Zol3x3Matrix* matrix, int, const ZolClassId& ditto);
  /** Whether the annotation can be linked to the element: that does not follow it, over any chain of links. */
  static bool IsCycleFree(const ZolBaseUnknown_var& element, const ZolBaseUnknown_var& annotation);
};

/** E_FAIL: there are no broken views. */
HRESULT GetCalloutTextTranslationInBrokenView(ZolBaseUnknown* text, ZolMathTransformation2D& translation);
