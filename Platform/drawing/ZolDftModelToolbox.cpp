/*
 * Each function here goes from a general reference to the object that implements it, by a cast or
 * by the Find of a class, and then changes that object or asks it for an interface. A missing
 * argument or an object of an unsuitable kind gives E_INVALIDARG, while a holder that simply has
 * nothing to offer gives E_FAIL.
 */
#include "ZolDftModelToolbox.h"

#include "ZolDrawingObject.h"
#include "ZolIDftViewMakeUp.h"
#include "ZolIView.h"
#include "ZolViewMakeUp.h"
#include "ZolViewObject.h"

HRESULT ZolDftModelToolbox::DeleteSpec(const ZolBaseUnknown_var& object)
{
  ZOL_CHECK_HANDLER(object, return E_INVALIDARG);
  auto* const feature = dynamic_cast<ZolFeatureObject*>(object->GetImpl());
  ZOL_CHECK_PTR(feature, return E_INVALIDARG);
  if (feature->IsDeleted()) return S_FALSE;
  feature->Delete();
  // The feature is asked again, so a deletion that did not take effect comes back as E_FAIL.
  return feature->IsDeleted() ? S_OK : E_FAIL;
}

HRESULT ZolDftModelToolbox::FindMakeup(const ZolBaseUnknown_var& view, const IID& iid, void** makeUp)
{
  // Tested first, since the next statement already writes through the pointer.
  ZOL_CHECK_PTR(makeUp, return E_INVALIDARG);
  *makeUp = nullptr;
  ZOL_CHECK_HANDLER(view, return E_INVALIDARG);
  ZolViewObject* const holder = ZolViewObject::Find(view);
  ZOL_CHECK_PTR(holder, return E_INVALIDARG);
  ZolViewMakeUp* const found = holder->GetMakeUp();
  return found ? found->QueryInterface(iid, makeUp) : E_FAIL;
}

HRESULT ZolDftModelToolbox::FindMakeup(const ZolBaseUnknown_var& view, ZolIDftViewMakeUp_var& makeUp)
{
  void* found = nullptr;
  const HRESULT result = FindMakeup(view, ZolIDftViewMakeUp::ClassId(), &found);
  // Assigned after a failure as well, so that makeUp does not keep what it held before.
  makeUp = ZolTake(static_cast<ZolIDftViewMakeUp*>(found));
  return result;
}

HRESULT ZolDftModelToolbox::FindDrawing(const ZolBaseUnknown_var& element, const IID& iid, void** drawing)
{
  ZOL_CHECK_PTR(drawing, return E_INVALIDARG);
  *drawing = nullptr;
  ZOL_CHECK_HANDLER(element, return E_INVALIDARG);
  ZolDrawingObject* const holder = ZolDrawingObject::Find(element);
  return holder ? holder->QueryInterface(iid, drawing) : E_FAIL;
}

HRESULT ZolFindViewMakeUp(const ZolIView_var& view, ZolIDftViewMakeUp_var& makeUp)
{
  return ZolDftModelToolbox::FindMakeup(view, makeUp);
}

HRESULT ZolDftGenerativeModelToolbox::SetDrwAlgoPosOnMakeUp(const ZolIDftViewMakeUp_var& makeUp, int on)
{
  ZOL_CHECK_HANDLER(makeUp, return E_INVALIDARG);
  ZolViewObject* const view = ZolViewObject::Find(makeUp);
  ZOL_CHECK_PTR(view, return E_INVALIDARG);
  view->SetPositionedByDrafting(on != 0);
  return S_OK;
}
