/*
 * Searches the children of a holder for a view, following the views that dittos and cells show and
 * descending into labels and tables.
 */
#include "ZolShownView.h"

#include "ZolCellInsertObject.h"
#include "ZolI2DDitto.h"
#include "ZolIView.h"
#include "ZolLabelObject.h"
#include "ZolTableObject.h"

/** By a ditto or a cell; null when it shows none. */
static ZolVar<ZolFeatureObject> FindShownView(ZolFeatureObject* object)
{
  if (const auto* const cell = dynamic_cast<ZolCellViewObject*>(object)) return cell->GetShownView();
  const ZolI2DDitto_var ditto = object;
  void* detail = nullptr;
  if (!ditto || FAILED(ditto->GetDetail(ZolIView::ClassId(), &detail))) return nullptr;
  // GetDetail hands out a counted reference, which ZolTake takes over, so it is released with the
  // result.
  return ZolSysDynamicCast<ZolFeatureObject>(ZolTake(static_cast<ZolIView*>(detail)));
}

bool ZolIsViewShownIn(const ZolFeatureObject& holder, const ZolFeatureObject* view)
{
  for (int i = 1; i <= holder.GetChildCount(); ++i) {
    ZolFeatureObject* const child = holder.GetChild(i);
    const ZolVar<ZolFeatureObject> shown = FindShownView(child);
    if (shown && (shown == view || ZolIsViewShownIn(*shown, view))) return true;
    // Children of other kinds are entered only through the view they show.
    const bool isHolder = dynamic_cast<ZolLabelObject*>(child) || dynamic_cast<ZolTableObject*>(child);
    if (isHolder && ZolIsViewShownIn(*child, view)) return true;
  }
  return false;
}
