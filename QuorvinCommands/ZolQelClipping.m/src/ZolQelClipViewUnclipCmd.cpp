/*
 * Turns clipping off for the views behind the selected paths and gathers the changes under one
 * undo step. Paths without a clipping element or a changeable clipping are skipped.
 */
#include <algorithm>

#include "ZolClippedView.h"
#include "ZolFrmEditor.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCreateGlobalUndo.h"
#include "ZolQesToolbox.h"

/** Shows all of the selected views again. */
class ZolQelClipViewUnclipCmd : public ZolCommand {
public:
  ZolQelClipViewUnclipCmd() : ZolCommand("ZolWkvClipViewUnclipCmd", ZolExclusiveCommand) {}

  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    ZOL_CHECK_PTR(GetEditor(), return ZolStatusChangeFailed);
    std::vector<ZolIWkvClipping_var> shown;  // of many elements of one view, once
    for (const ZolVar<ZolPathElement>& path : GetEditor()->GetCSO()->GetPaths()) {
      ZOL_CHECK_PTR(path->FindElement(ZolIWkvClipping::ClassId()), continue);
      const ZolIWkvClipping_var clipping = ZolFindChangeableClipping(path);
      // Three selected elements of one view give the same clipping three times; only the first
      // changes it.
      if (!clipping || std::ranges::count(shown, clipping)) continue;
      shown.push_back(clipping);
      ZOL_CHECK_TRUE(SUCCEEDED(clipping->SetClippingType(ZolIWkvClipping::None)), continue);
      ZolQesToolbox::UpdateOnBackgroundChange(clipping, 0);
    }
    // The undo title comes from the catalog of ZolWkvClipViewClipCmd, not from one named after
    // this command.
    new ZolQelCreateGlobalUndo(ZolMsgCatalog::BuildMessage("ZolWkvClipViewClipCmd", "UnclipView.UndoTitle"),
                               0);
    RequestDelayedDestruction();
    return ZolStatusChangeDone;
  }
};
ZOL_FACTORY(ZolQelClipViewUnclipCmd);
