/*
 * Deletes the history of the views that belong to a picked component and redraws them.
 * CollectObjects gathers the views and keeps those that have a history, and ProcessObjects then
 * deletes it view by view.
 */
#include "ZolIDftCheckableObject.h"
#include "ZolIDftContextualMenuInfos.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolIRedrawEvent.h"
#include "ZolQelOneShotCmdAdapt.h"

/** Forgets which display areas the views of a component had before. */
class ZolQelDeleteDisplayViewHistoryCmd : public ZolQelOneShotCmdAdapt {
  ZOL_CLASS(ZolQelDeleteDisplayViewHistoryCmd);
  ZOL_CATALOG(ZolQelDeleteDisplayViewHistoryCmd, ZolQelOneShotCmdAdapt);

public:
  ZolQelDeleteDisplayViewHistoryCmd() : ZolQelOneShotCmdAdapt(ClassName(), 0, ZolExclusiveCommand) {}

  ZolPathElementAgent* CreateSelectionAgent() override
  {
    return new ZolPathElementAgent("DeleteDisplayViewHistoryAgent", ZolIDftContextualMenuInfos::ClassName(),
                                   PicksOne);
  }
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override;
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override;
};
ZOL_REGISTER(ZolQelDeleteDisplayViewHistoryCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelDeleteDisplayViewHistoryCmd);

// S_FALSE means that there is nothing to do, either because the component refuses the deletion or
// because no view has a history. E_UNEXPECTED is left for a selection that lacks the needed
// interfaces.
HRESULT ZolQelDeleteDisplayViewHistoryCmd::CollectObjects(ZolPathElement* path,
                                                          ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_PTR(path && path->GetLeafElement(), return E_UNEXPECTED);
  const ZolIDftContextualMenuInfos_var infos = path->GetLeafElement();
  ZOL_CHECK_HANDLER(infos, return E_UNEXPECTED);
  if (infos->IsHistoryDeletionRefused()) return S_FALSE;
  const ZolIQesViewsOfComponent_var component = infos;
  ZOL_CHECK_HANDLER(component, return E_UNEXPECTED);
  // Both calls fill the same list, so a view that is also displayed can be in it twice.
  component->GetViews(list);
  component->GetDisplayedViews(list);
  // Goes backwards because a removal moves the later entries down. When entry 2 of 3 is removed,
  // the former entry 3 takes its place and has been tested already.
  for (int i = list.Size(); i >= 1; --i) {
    const ZolIDftCheckableObject_var view = list[i];
    if (!view || !view->HasHistory()) list.RemoveAt(i);
  }
  return list.Size() ? S_OK : S_FALSE;
}

HRESULT ZolQelDeleteDisplayViewHistoryCmd::ProcessObjects(ZolListValZolBaseUnknown_var& list)
{
  for (int i = list.Size(); i >= 1; --i) {
    const ZolIDftCheckableObject_var view = list[i];
    ZOL_CHECK_HANDLER(view, continue);
    if (!view->HasHistory()) continue;  // it is listed twice
    // A view whose deletion fails is not redrawn, and the loop goes on with the others.
    ZOL_CHECK_TRUE(SUCCEEDED(view->DeleteHistory()), continue);
    const ZolIRedrawEvent_var drawn = view;
    ZOL_CHECK_HANDLER(drawn, continue);
    drawn->Redraw();
  }
  return S_OK;
}
