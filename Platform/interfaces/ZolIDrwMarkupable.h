#pragma once
#include "ZolBaseUnknown.h"
#include "ZolList.h"
#include "ZolMath2D.h"

ZOL_FORWARD(IDMCurve2D, ZolIDrwMarkupable);

/** Everything that an annotation can be attached to. */
class ZolIDrwMarkupable : public ZolBaseUnknown {
  ZOL_INTERFACE(ZolIDrwMarkupable);

public:
  /** Its hot points, in view coordinates. Those of an annotation follow its frame. */
  virtual HRESULT GetMarkupPoints(ZolListValZolMathPoint2D& points) { return E_NOTIMPL; }
  /** The curve along which annotations hang on it; without one they keep to the nearest hot point. */
  virtual IDMCurve2D_var GetMarkupCurve();
  /** How the element lies in the view: what hangs on a hot point turns and grows with it. */
  virtual ZolMathTransformation2D GetMarkupPlacement() { return {}; }
  /** What stands for one of its objects: that object, when annotations can be attached to it, else this element. */
  ZolIDrwMarkupable_var GetMarkupable(ZolBaseUnknown* object)
  {
    const ZolIDrwMarkupable_var own = object;
    return own ? own : ZolIDrwMarkupable_var(this);
  }
};

template <class T>
struct TieZolIDrwMarkupable : ZolTie<ZolIDrwMarkupable, T> {
  using ZolTie<ZolIDrwMarkupable, T>::ZolTie;
  HRESULT GetMarkupPoints(ZolListValZolMathPoint2D& points) override
  {
    return this->Target()->GetMarkupPoints(points);
  }
};
