/*
 * Clones a set of features and hangs the copies below the leaf of a path, returning them in the
 * order of the clones.
 */
#include "ZolQeiCCPToolbox.h"

#include "ZolPathElement.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

HRESULT ZolQeiCCPToolbox::DirectPaste(const ZolListValZolISpecObject_var& objects, ZolPathElement* target,
                                      ZolListValZolISpecObject_var& pasted, const char*)
{
  ZOL_CHECK_PTR(target, return E_INVALIDARG);
  auto* const holder = ZolSysDynamicCast<ZolFeatureObject>(target->GetLeafElement());
  ZOL_CHECK_PTR(holder, return E_INVALIDARG);
  std::vector<ZolFeatureObject*> originals;
  for (const ZolISpecObject_var& object : objects) {
    originals.push_back(ZolSysDynamicCast<ZolFeatureObject>(object));
    // Every object is checked before the first is cloned, so an unsuitable one leaves target and
    // result list untouched.
    ZOL_CHECK_PTR(originals.back(), return E_INVALIDARG);
  }
  auto* const sheet = dynamic_cast<ZolSheetObject*>(holder);
  for (ZolFeatureObject* copied : ZolFeatureObject::Clone(originals)) {
    const auto copy = ZolTake(copied);
    auto* const view = dynamic_cast<ZolViewObject*>(copied);
    // Only on a sheet does such a view replace another; below any other holder it becomes a plain
    // child.
    if (sheet && view && view->IsSheetsOwn())
      sheet->ReplaceOwnView(view);
    else
      holder->AddChild(copy);
    pasted.Append(copy);
  }
  return S_OK;
}
