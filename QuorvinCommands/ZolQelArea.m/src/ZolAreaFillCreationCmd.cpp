/*
 * Fills areas found in the views of the active sheet: BuildGraph makes the automatic state the
 * initial one, and FindViews hands over one outline for each view that ComputeAreas accepts.
 */
#include "ZolAreaFillCmdExt.h"
#include "ZolAreasForViewsInSheet.h"
#include "ZolISheet.h"
#include "ZolQeuEditorToolbox.h"

/** Fills an area anew. */
class ZolAreaFillCreationCmd : public ZolAreaFillCmdExt {
  ZOL_CLASS(ZolAreaFillCreationCmd);
  ZOL_CATALOG(ZolAreaFillCreationCmd, ZolAreaFillCmdExt);

public:
  ZolAreaFillCreationCmd() : ZolAreaFillCmdExt(ClassName()) {}

  void BuildGraph() override
  {
    CreateAgents();
    // CreateAgents can ask for the command's destruction; no states are built then.
    if (IsDestructionRequested()) return;
    CreateStates();
    SetInitialState(_automaticState);
    CreateTransitions();
  }

  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override
  {
    // The base class goes first, and its result is returned in any case. The mode is switched only
    // if activation is done, a state notification, if there is one, has type 0, and _mode is not
    // Automatic yet.
    const ZolStatusChangeRC result = ZolAreaFillCmdExt::Activate(from, notification);
    const auto* const start = dynamic_cast<const ZolStateActivateNotification*>(notification);
    if (result != ZolStatusChangeDone || (start && start->GetType() != 0) || _mode == Automatic)
      return result;
    // As if the user had chosen what he chose last time.
    _mode = Automatic;
    _modeBar->Accept();
    return result;
  }

protected:
  void FindViews(std::vector<ZolViewArea>& areas) override
  {
    void* found = nullptr;
    ZolQeuEditorToolbox::GetActiveWorkingSheet(GetEditor(), ZolISheet::ClassId(), &found);
    const ZolISheet_var sheet = ZolTake(static_cast<ZolISheet*>(found));
    ZOL_ENSURE_HANDLER(sheet);
    ZolAreasForViewsInSheet::ComputeAreas(sheet, areas);
  }
};
ZOL_REGISTER(ZolAreaFillCreationCmd, Implementation, ZolAreaFillCmdExt, "ZolNull");
ZOL_FACTORY(ZolAreaFillCreationCmd);
