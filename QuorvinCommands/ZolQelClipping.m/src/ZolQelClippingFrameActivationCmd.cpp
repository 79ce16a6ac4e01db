#include "ZolFrmEditor.h"
#include "ZolIWkvClipping.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCreateGlobalUndo.h"
#include "ZolQelViewEditability.h"
#include "ZolQesToolbox.h"
#include "ZolQeuClippingToolbox.h"

/** Switches the clipping frames of the selected views on or off, each in a step of its own. */
class ZolQelClippingFrameActivationCmd : public ZolCommand {
public:
  explicit ZolQelClippingFrameActivationCmd(const ZolString* action)
      : ZolCommand("ZolWkvClippingFrameActivationCmd", ZolExclusiveCommand)
  {
    ZOL_ENSURE_PTR(action);
    _action = *action;
  }

  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    if (GetEditor())
      for (const ZolVar<ZolPathElement>& path : GetEditor()->GetCSO()->GetPaths()) Switch(*path);
    RequestDelayedDestruction();
    return ZolStatusChangeDone;
  }

private:
  void Switch(const ZolPathElement& path) const
  {
    const ZolIWkvClipping_var clipping = path.GetLeafElement();
    if (!clipping || ZolQelViewEditability::IsEditable(&path) != S_OK) return;
    ZolUnicodeString title;
    if (_action == "ActivateClipFrame") {
      ZolQeuClippingToolbox::SetClippingFrame({clipping}, 1);
      title = GetTitle("ActivateUndoTitle");
    } else if (_action == "DeactivateClipFrame") {
      ZolQeuClippingToolbox::SetClippingFrame({clipping}, 0);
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
ZOL_FACTORY(ZolQelClippingFrameActivationCmd, ZolString*);
