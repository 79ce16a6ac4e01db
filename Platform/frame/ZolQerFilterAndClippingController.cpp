/*
 * Remembers for each window the filter and clipping applied last, and how often that was done. The
 * records are keyed by window, and a reset of the foundation clears them all.
 */
#include "ZolQerFilterAndClippingController.h"

#include "ZolFoundation.h"
#include "ZolWindowRecords.h"

namespace {

struct Applied {
  ZolBaseUnknown_var filter, clipping;
  int count;
};

ZolWindowRecords<Applied> s_applied;
const int s_reset = ZolFoundation::AddReset(7, [] { s_applied.Clear(); });

}  // namespace

HRESULT ZolQerFilterAndClippingController::ApplyFilterAndClipping(
    const ZolBaseUnknown_var& filter, const ZolBaseUnknown_var& clipping, ZolFrmWindow* window,
    const ZolQerWidgetManagerInfoFilterAndCutting&)
{
  if (!filter || !window) return E_INVALIDARG;
  // The old count is read before Set replaces the record: the first call stores 1, the second 2.
  // Removing drops the whole record, so the next call stores 1 again.
  s_applied.Set(window, {filter, clipping, GetApplyCount(window) + 1});
  return S_OK;
}

HRESULT ZolQerFilterAndClippingController::RemoveFilterAndClipping(ZolFrmWindow* window, int)
{
  if (!window) return E_INVALIDARG;
  s_applied.Remove(window);
  return S_OK;
}

ZolBaseUnknown_var ZolQerFilterAndClippingController::GetFilter(ZolFrmWindow* window)
{
  const Applied* const applied = s_applied.Find(window);
  return applied ? applied->filter : nullptr;
}

ZolBaseUnknown_var ZolQerFilterAndClippingController::GetClipping(ZolFrmWindow* window)
{
  // Null both for a window without a record and for a filter applied without a clipping.
  const Applied* const applied = s_applied.Find(window);
  return applied ? applied->clipping : nullptr;
}

int ZolQerFilterAndClippingController::GetApplyCount(ZolFrmWindow* window)
{
  const Applied* const applied = s_applied.Find(window);
  return applied ? applied->count : 0;
}
