#include "ZolCommand.h"
#include "ZolDftModelToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIDftInheritedViewLock.h"
#include "ZolIDftViewCommands.h"
#include "ZolIDftViewEditor.h"
#include "ZolIQesViewsOfComponent.h"
#include "ZolIView.h"
#include "ZolModelEvents.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolQozVisuEventsToolbox.h"
#include "ZolSO.h"
#include "ZolUnicodeString.h"

namespace {

/** What is generated in the views of the selected components can be picked from now on. */
class ZolDrwForcePickCmd : public ZolCommand {
  ZOL_CLASS(ZolDrwForcePickCmd);
  ZOL_CATALOG(ZolDrwForcePickCmd, ZolCommand);

public:
  ZolDrwForcePickCmd() : ZolCommand("ZolDrwForcePickCmd", ZolSharedCommand) {}
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;

private:
  static bool RunForcePickMode(const ZolIView_var& view);
};

ZOL_REGISTER(ZolDrwForcePickCmd, Implementation, ZolCommand, "ZolNull");

}  // namespace

ZOL_FACTORY(ZolDrwForcePickCmd);

ZolStatusChangeRC ZolDrwForcePickCmd::Activate(ZolCommand*, ZolNotification*)
{
  RequestDelayedDestruction();
  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(editor, return ZolStatusChangeFailed);
  const ZolIView_var active = ZolQeuEditorToolbox::GetActiveWorkingView<ZolIView>(editor);
  ZOL_CHECK_HANDLER(active, return ZolStatusChangeFailed);
  const ZolIQesViewsOfComponent_var selected = editor->GetCSO();
  ZOL_CHECK_HANDLER(selected, return ZolStatusChangeFailed);
  ZolListValZolBaseUnknown_var views;
  ZOL_CHECK_TRUE(SUCCEEDED(selected->GetViews(views)), return ZolStatusChangeFailed);

  constexpr int Background = 0;
  const bool isBackgroundActive = active->GetViewType() == Background;
  for (const ZolIView_var view : views) {
    ZOL_CHECK_HANDLER(view, continue);
    if ((view->GetViewType() == Background) != isBackgroundActive) continue;
    const ZolIDftInheritedViewLock_var lock = view;
    ZOL_CHECK_HANDLER(lock, continue);
    unsigned char isLocked = 0;
    lock->IsLocked(isLocked);
    if (isLocked || RunForcePickMode(view)) continue;
    void* found = nullptr;
    ZolDftModelToolbox::FindMakeup(view, ZolBaseUnknown::ClassId(), &found);
    const ZolBaseUnknown_var makeUp = ZolTake(static_cast<ZolBaseUnknown*>(found));
    if (makeUp) ZolQozVisuEventsToolbox::DispatchNotification(makeUp, ZolModifyPickAttribut(makeUp, 1));
  }
  return ZolStatusChangeDone;
}

bool ZolDrwForcePickCmd::RunForcePickMode(const ZolIView_var& view)
{
  const ZolIDftViewEditor_var editor = view;
  IID iid;
  if (!editor || FAILED(editor->GetEditorInterface(iid))) return false;
  void* found = nullptr;
  if (FAILED(view->QueryInterface(iid, &found))) return false;
  const ZolIDftViewCommands_var commands = ZolTake(static_cast<ZolIDftViewCommands*>(found));
  return commands && SUCCEEDED(commands->Run("ForcePickMode"));
}
