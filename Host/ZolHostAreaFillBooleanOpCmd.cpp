// The command that combines area fills, as the user starts it.

#include "Zol2DBasePathElementAgent.h"
#include "ZolQelAreaFillBooleanOpCmd.h"
#include "ZolQelViewEditability.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolIView.h"

// Ties the general command to drawings: the active view serves both as the factory and as the
// context of the operation, and fills are taken from editable views.
class ZolDrwAreaFillBooleanOpCmd : public ZolQelAreaFillBooleanOpCmd {
  ZOL_CLASS(ZolDrwAreaFillBooleanOpCmd);

public:
  using ZolQelAreaFillBooleanOpCmd::ZolQelAreaFillBooleanOpCmd;

protected:
  ZolBaseUnknown_var GetFactoryObject() override
  {
    return ZolQeuEditorToolbox::GetActiveWorkingView<ZolIView>(GetEditor());
  }
  ZolBaseUnknown_var GetOperationContext() override { return GetFactoryObject(); }
  void CustomizeAgent(Zol2DBasePathElementAgent* agent) override
  {
    // The flag is added to those already set, so the agent keeps its other behaviour.
    agent->SetQelEngBehavior(agent->GetQelEngBehavior() | Zol2DBasePathElementAgent::OnlyInCurrentView);
  }
  bool CheckAreaFillPath(ZolPathElement* path, unsigned char&) override
  {
    // S_FALSE is a success code too, hence the comparison with S_OK.
    return ZolQelViewEditability::IsEditable(path) == S_OK;
  }
  // The conversion gives null if the leaf is no area fill.
  ZolIDrwAreaFill_var GetAreaFillFromPath(ZolPathElement* path) override { return path->GetLeafElement(); }
};
ZOL_REGISTER(ZolDrwAreaFillBooleanOpCmd, Implementation, ZolQelAreaFillBooleanOpCmd, "ZolNull");
ZOL_FACTORY(ZolDrwAreaFillBooleanOpCmd, void*);
