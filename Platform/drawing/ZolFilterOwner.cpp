/*
 * Opens a view's visualization filter for editing, supplies a clipping for its preview, and tells
 * whether something in the view was hidden by itself. The view is not stored: each of these calls
 * finds it from the leaf of the given path and fails without one.
 */
#include "ZolFilterOwner.h"

#include "ZolFilterEdition.h"
#include "ZolIDriRestoreShowState.h"
#include "ZolIVisProperties.h"
#include "ZolViewObject.h"

namespace {

/** A view is cut as its own clipping says. */
class ZolClippingForPreview : public ZolIDriClipping {
  ZOL_CLASS(ZolClippingForPreview);
};
ZOL_REGISTER(ZolClippingForPreview, Implementation, ZolIDriClipping, "ZolNull");

bool IsHidden(const ZolBaseUnknown& object)
{
  // An object without this extension counts as shown.
  const ZolBaseUnknown* const known = ZolFaces::FindExtension(&object, &ZolExtIVisProperties::CreateItself);
  return known && !static_cast<const ZolExtIVisProperties*>(known)->GetShowMode();
}

}  // namespace

ZOL_REGISTER(ZolFilterOwner, Implementation, ZolFeatureObject, "ZolNull");
ZOL_TIE(ZolIDriFilterFactory, ZolFilterOwner);
ZOL_TIE(ZolIDriClippingFactory, ZolFilterOwner);
ZOL_TIE(ZolIDriRestoreShowState, ZolFilterOwner);

ZolFilterOwner::ZolFilterOwner(const ZolUnicodeString& name, bool isDisplaying)
    : ZolFeatureObject("VisualizationFilter"), _isDisplaying(isDisplaying)
{
  InitAlias(name);
  SetIconName("I_Xqb_Filter");
}

HRESULT ZolFilterOwner::CreateFilter(const ZolPathElement* path, int, ZolIDriFilter_var& filter)
{
  ZOL_CHECK_PTR(path, return E_INVALIDARG);
  if (!ZolViewObject::Find(path->GetLeafElement())) return E_FAIL;
  // Each call gives a new edition with its own copy of the filter, so two open editions do not see
  // each other's changes.
  filter = ZolTake(new ZolFilterEdition(*path, _isDisplaying));
  return S_OK;
}

HRESULT ZolFilterOwner::CreateClipping(const ZolPathElement* path, int, ZolIDriClipping_var& clipping)
{
  ZOL_CHECK_PTR(path, return E_INVALIDARG);
  if (!ZolViewObject::Find(path->GetLeafElement())) return E_FAIL;
  clipping = ZolTake(new ZolClippingForPreview);
  return S_OK;
}

HRESULT ZolFilterOwner::IsRestoreNeeded(const ZolPathElement* path, int&)
{
  ZOL_CHECK_PTR(path, return E_INVALIDARG);
  const ZolViewObject* const view = ZolViewObject::Find(path->GetLeafElement());
  if (!view) return E_FAIL;
  // The answer is the return value, 1 or 0. Both pass SUCCEEDED, so callers must compare the
  // number; the flag is not written.
  if (IsHidden(*view)) return 1;
  // Only direct children are looked at, not what lies below them.
  for (int i = 1; i <= view->GetChildCount(); ++i)
    if (IsHidden(*view->GetChild(i))) return 1;
  return 0;
}
