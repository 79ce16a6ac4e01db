/*
 * Gives the plane of a view or detail by reading origin and two directions from its sketch and
 * building a mathematical plane from them.
 */
#include "ZolExtensionOfDetail.h"
#include "ZolIQelPlane.h"
#include "ZolISketch.h"
#include "ZolMath3D.h"

/** The plane in which a view or detail is drawn. */
class ZolEViewQelPlane : public ZolIQelPlane {
  ZOL_CLASS(ZolEViewQelPlane);

public:
  HRESULT GetMathPlane(ZolMathPlane& plane) override
  {
    const ZolISketch_var sketch = GetImpl();
    ZOL_CHECK_HANDLER(sketch, return E_UNEXPECTED);
    ZolMathPoint origin;
    ZolMathVector first, second;
    // The plane is assigned only after the sketch has delivered its data, so on an error the
    // caller's plane keeps its former value.
    ZOL_CHECK_TRUE(SUCCEEDED(sketch->GetPlane(origin, first, second)), return E_UNEXPECTED);
    plane = ZolMathPlane(origin, first, second);
    return S_OK;
  }
};

ZOL_REGISTER(ZolEViewQelPlane, CodeExtension, ZolIQelPlane, "ViewWkv", "View", "DrwDetail");
ZOL_BIND(ZolIQelPlane, ZolEViewQelPlane, (&ZolExtendDetail<ZolIQelPlane, ZolEViewQelPlane>));
