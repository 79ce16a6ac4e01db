#include "ZolFrmEditor.h"
#include "ZolIWkvClipping.h"
#include "ZolMsgCatalog.h"
#include "ZolQelBackClippingPlaneEditionCmd.h"
#include "ZolQelCreateGlobalUndo.h"
#include "ZolQelViewEditability.h"
#include "ZolQesToolbox.h"
#include "ZolQeuClippingToolbox.h"

/** Switches the back clipping planes of the selected views on or off, each in a step of its own. The first one that is on can
 * then be placed. */
class ZolQelBackClippingPlaneActivationCmd : public ZolCommand {
public:
  explicit ZolQelBackClippingPlaneActivationCmd(const char* action)
      : ZolCommand("ZolWkvBackClippingPlaneActivationCmd", ZolExclusiveCommand)
  {
    ZOL_ENSURE_PTR(action);
    _action = action;
  }

  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    if (GetEditor())
      for (const ZolVar<ZolPathElement>& path : GetEditor()->GetCSO()->GetPaths()) Switch(*path);
    if (IsActivation()) new ZolQelBackClippingPlaneEditionCmd;
    RequestDelayedDestruction();
    return ZolStatusChangeDone;
  }

private:
  bool IsActivation() const { return _action == "ActivateBackClipPlane"; }

  void Switch(const ZolPathElement& path) const
  {
    const ZolIWkvClipping_var clipping = path.GetLeafElement();
    if (!clipping || ZolQelViewEditability::IsEditable(&path) != S_OK) return;
    ZolUnicodeString title;
    if (IsActivation()) {
      ZolQeuClippingToolbox::SetBackClippingPlane({clipping}, 1);
      title = GetTitle("ActivateUndoTitle");
    } else if (_action == "DeactivateBackClipPlane") {
      ZolQeuClippingToolbox::SetBackClippingPlane({clipping}, 0);
      title = GetTitle("DesactivateUndoTitle");
    }
    ZolQesToolbox::UpdateOnBackgroundChange(clipping, 0);
    new ZolQelCreateGlobalUndo(title, 0);
  }
  ZolUnicodeString GetTitle(const char* key) const
  {
    return ZolMsgCatalog::BuildMessage(GetName(), GetName() + "." + key + ".Title");
  }

  ZolString _action;
};
ZOL_FACTORY(ZolQelBackClippingPlaneActivationCmd, const char*);
