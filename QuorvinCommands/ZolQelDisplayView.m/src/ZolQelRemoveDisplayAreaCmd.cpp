/*
 * Removes the display area from one or several picked views, where CollectObjects turns down those
 * that refuse it and ProcessObjects does the removal.
 */
#include "ZolIDftContextualMenuInfos.h"
#include "ZolIDftReframeAreaDefinition.h"
#include "ZolQelOneShotCmdAdapt.h"

/** Shows the selected views whole again. */
class ZolQelRemoveDisplayAreaCmd : public ZolQelOneShotCmdAdapt {
  ZOL_CLASS(ZolQelRemoveDisplayAreaCmd);
  ZOL_CATALOG(ZolQelRemoveDisplayAreaCmd, ZolQelOneShotCmdAdapt);

public:
  ZolQelRemoveDisplayAreaCmd() : ZolQelOneShotCmdAdapt(ClassName(), 0, ZolExclusiveCommand) {}

  ZolPathElementAgent* CreateSelectionAgent() override
  {
    return new ZolPathElementAgent("IsolateSelectionAgent", ZolIDftReframeAreaDefinition::ClassName(),
                                   PicksOne | TakesSeveral);
  }
  HRESULT CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list) override;
  HRESULT ProcessObjects(ZolListValZolBaseUnknown_var& list) override;
};
ZOL_REGISTER(ZolQelRemoveDisplayAreaCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelRemoveDisplayAreaCmd);

// S_FALSE stands for a view that refuses the removal, and nothing is added to the list for it. A
// selection without a leaf or without the menu interface gives E_UNEXPECTED.
HRESULT ZolQelRemoveDisplayAreaCmd::CollectObjects(ZolPathElement* path, ZolListValZolBaseUnknown_var& list)
{
  ZOL_CHECK_PTR(path && path->GetLeafElement(), return E_UNEXPECTED);
  const ZolIDftContextualMenuInfos_var infos = path->GetLeafElement();
  ZOL_CHECK_HANDLER(infos, return E_UNEXPECTED);
  if (infos->IsDisplayAreaRemoveRefused()) return S_FALSE;
  list.Append(path->GetLeafElement());
  return S_OK;
}

HRESULT ZolQelRemoveDisplayAreaCmd::ProcessObjects(ZolListValZolBaseUnknown_var& list)
{
  // The list counts from 1, so the last index is its size and an empty list skips the loop.
  for (int i = list.Size(); i >= 1; --i) {
    const ZolIDftReframeAreaDefinition_var view = list[i];
    ZOL_CHECK_HANDLER(view, continue);
    // A failure is only checked, so the remaining views still lose their areas.
    ZOL_CHECK_TRUE(view->RemoveArea() == S_OK);
  }
  return S_OK;
}
