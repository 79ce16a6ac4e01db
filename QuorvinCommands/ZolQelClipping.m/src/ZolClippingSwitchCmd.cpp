/*
 * Switches a kind of clipping on or off for the selected views and then ends. The constructor
 * compares the action with the two names it is given, and Activate runs Apply on each changeable
 * path whose leaf can be clipped. The switch function comes from the derived command.
 */
#include "ZolClippingSwitchCmd.h"

#include "ZolChangeablePaths.h"
#include "ZolFrmEditor.h"
#include "ZolIWkvClipping.h"
#include "ZolMsgCatalog.h"
#include "ZolQelCreateGlobalUndo.h"
#include "ZolQesToolbox.h"

ZolClippingSwitchCmd::ZolClippingSwitchCmd(const ZolString& name, const char* action, const char* activation,
                                           const char* deactivation, Switch toggle)
    : ZolCommand(name, ZolExclusiveCommand),
      _isOn(action && ZolString(activation) == action),
      _isOff(action && ZolString(deactivation) == action),
      _switch(toggle)
{
  ZOL_ENSURE_PTR(action);
}

ZolStatusChangeRC ZolClippingSwitchCmd::Activate(ZolCommand*, ZolNotification*)
{
  // The filter makes sure that Apply gets a leaf that has a clipping.
  const auto canBeClipped = [](const ZolPathElement& path) {
    return ZolIWkvClipping_var(path.GetLeafElement()) != nullptr;
  };
  if (GetEditor())
    for (const ZolVar<ZolPathElement>& path : ZolGetChangeablePaths(*GetEditor()->GetCSO(), canBeClipped))
      Apply(*path);
  RequestDelayedDestruction();
  return ZolStatusChangeDone;
}

void ZolClippingSwitchCmd::Apply(const ZolPathElement& path) const
{
  const ZolIWkvClipping_var clipping = path.GetLeafElement();
  ZolUnicodeString title;
  if (_isOn || _isOff) {
    // Here one of the two flags is set, so _isOn being false means switching off.
    _switch({clipping}, _isOn);
    const char* const key = _isOn ? ".ActivateUndoTitle.Title" : ".DesactivateUndoTitle.Title";
    title = ZolMsgCatalog::BuildMessage(GetName(), GetName() + key);
  }
  // Also reached when the action matched neither name: the view is then updated without a switch,
  // and the title stays empty.
  ZolQesToolbox::UpdateOnBackgroundChange(clipping, 0);
  new ZolQelCreateGlobalUndo(title, 0);
}
