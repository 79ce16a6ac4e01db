/*
 * Climbs from the leaf of a path to the nearest view, sheet or drawing, whose lock decides.
 */
#include "ZolQelViewEditability.h"

#include "ZolDrawingObject.h"
#include "ZolPathElement.h"
#include "ZolSheetObject.h"
#include "ZolViewObject.h"

HRESULT ZolQelViewEditability::IsEditable(const ZolPathElement* path)
{
  ZOL_CHECK_PTR(path, return E_UNEXPECTED);
  path->InitToLeafElement();
  while (ZolBaseUnknown* const element = path->NextFatherElement()) {
    if (const ZolViewObject* const view = ZolViewObject::Find(element))
      return view->IsLockedOnSheet() ? S_FALSE : S_OK;
    if (const auto* const sheet = dynamic_cast<ZolSheetObject*>(element->GetImpl()))
      return sheet->IsLockedItself() ? S_FALSE : S_OK;
    // A drawing reached before any view or sheet has no lock to ask, so the path is editable.
    if (ZolDrawingObject::Find(element)) return S_OK;
  }
  return E_FAIL;
}
