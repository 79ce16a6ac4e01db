/*
 * Reads, sets and clears the rectangle to which the display of a view is limited. Points arrive in
 * space and are converted to the view's coordinates, in which the area is kept; they are handed
 * out on the sheet.
 */
#include "ZolQelDisplayAreaToolbox.h"

#include "ZolDfsVisuEventsToolbox.h"
#include "ZolDrwCoordConverter.h"
#include "ZolIView.h"
#include "ZolRectangle.h"
#include "ZolViewObject.h"

HRESULT ZolQelDisplayAreaToolbox::GetDisplayAreaPoints(const ZolPathElement*,
                                                       const ZolBaseUnknown_var& object, int kind,
                                                       ZolMathPoint2D& p1, ZolMathPoint2D& p2)
{
  // The one kind that is accepted; others give E_INVALIDARG.
  constexpr int OnSheet = 8;
  ZolViewObject* const view = ZolViewObject::Find(object);
  ZOL_CHECK_TRUE(view && kind == OnSheet, return E_INVALIDARG);
  ZolMathPoint2D corner;
  double width = 0, height = 0;
  if (view->GetArea(corner, width, height) != S_OK) return S_FALSE;
  // The corners are least and greatest in the view; if the placement turns it, they need not be so
  // on the sheet.
  p1 = view->GetPlacement().ToSheet(corner);
  p2 = view->GetPlacement().ToSheet(corner + ZolMathVector2D(width, height));
  return S_OK;
}

HRESULT ZolQelDisplayAreaToolbox::SetReframeAreaFromTwoPoints(const ZolBaseUnknown_var& object,
                                                              const ZolMathPoint& p1, const ZolMathPoint& p2)
{
  ZolViewObject* const view = ZolViewObject::Find(object);
  ZOL_CHECK_PTR(view, return E_INVALIDARG);
  const ZolDrwCoordConverter converter{ZolIView_var(view)};
  ZolMathPoint2D from, to;
  // Both points must convert before the area is touched.
  ZOL_CHECK_TRUE(SUCCEEDED(converter.SpaceToView(p1, from)) && SUCCEEDED(converter.SpaceToView(p2, to)),
                 return E_FAIL);
  const ZolRectangle area(from, to);
  return view->SetArea(area.low, area.GetWidth(), area.GetHeight());
}

HRESULT ZolQelDisplayAreaToolbox::RestoreViewShowState(const ZolBaseUnknown_var& object)
{
  ZolViewObject* const view = ZolViewObject::Find(object);
  ZOL_CHECK_PTR(view, return E_INVALIDARG);
  view->ShowWhole();
  // The change is announced after the state is set.
  return ZolDfsVisuEventsToolbox::DispatchModify(view);
}
