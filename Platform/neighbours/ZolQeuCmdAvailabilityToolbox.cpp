/*
 * Tells whether the reorder and sort commands may work on a selection. Both ask the objects in
 * turn for their container and kind and stop at the first that does not fit; reordering also wants
 * equal kinds. Sorting with a single object takes it as a parent and counts its children instead.
 */
#include "ZolQeuCmdAvailabilityToolbox.h"

#include <algorithm>

#include "ZolIDftReorderableObject.h"
#include "ZolINavigateObject.h"
#include "ZolISpecObject.h"

static bool CanBeReordered(const ZolIDftReorderableObject_var& object)
{
  return object && !object->IsNull() && object->IsReorderable() == S_OK;
}

/** In one container; some reorder each kind of object for itself. */
template <class Objects>
static bool CanBeReorderedTogether(const Objects& objects, bool asOneKind)
{
  ZolBaseUnknown_var common;
  IID commonKind;
  for (const auto& object : objects) {
    const ZolIDftReorderableObject_var reorderable = object;
    ZolBaseUnknown_var container;
    IID kind;
    if (!CanBeReordered(reorderable) || FAILED(reorderable->GetContainer(container, kind))) return false;
    // The first object has nothing to be compared with and just sets the container and kind for
    // the next.
    if (common && (!(common == container) || (asOneKind && !(kind == commonKind)))) return false;
    common = container;
    commonKind = kind;
  }
  // Still null after an empty selection, which is therefore refused.
  return common != nullptr;
}

HRESULT ZolQeuCmdAvailabilityToolbox::ZolQelReorderObjectCommandAvailable(
    const ZolListValZolISpecObject_var& objects)
{
  return CanBeReorderedTogether(objects, true) ? S_OK : S_FALSE;
}

HRESULT ZolQeuCmdAvailabilityToolbox::ZolQelSortObjectCommandAvailable(
    const ZolListValZolBaseUnknown_var& objects)
{
  if (objects.Size() != 1) return CanBeReorderedTogether(objects, false) ? S_OK : S_FALSE;
  const ZolINavigateObject_var parent = objects[1];
  if (!parent || parent->IsNull()) return S_FALSE;
  // The list belongs to this method and is freed on return.
  const std::unique_ptr<ZolListValZolBaseUnknown_var> children(parent->GetChildren());
  return children && std::ranges::count_if(*children, CanBeReordered) >= 2 ? S_OK : S_FALSE;
}
