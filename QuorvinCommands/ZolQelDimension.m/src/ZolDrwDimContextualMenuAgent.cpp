/*
 * Opens the contextual menu of the dimension command. A context notification is kept once the
 * calling command has been asked for its menu; anything else goes on to the father, as does a
 * context notification when there is no calling command or it is of another class.
 */
#include "ZolDrwDimContextualMenuAgent.h"

#include "ZolQuickDimCmdExtNew.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolDrwDimContextualMenuAgent, Implementation, ZolDialogAgent, "ZolNull");

ZolNotifPropagationMode ZolDrwDimContextualMenuAgent::AnalyseNotification(ZolCommand* from,
                                                                          ZolNotification* notification)
{
  if (!dynamic_cast<const ZolContext*>(notification)) return ZolNotifToFather;
  ZolCommand* const caller = GetCallingCommand();
  if (!caller) return ZolNotifToFather;
  auto* const command = dynamic_cast<ZolQuickDimCmdExtNew*>(caller);
  if (!command) {
    ZolCheckFailed("BOOL IS FALSE",
                   "ZolDrwDimContextualMenuAgent calling command should be ZolQuickDimCmdExtNew or "
                   "NewZolQuickDimCmdExtNew");
    return ZolNotifToFather;
  }
  command->CreateContextualMenu(from, notification, nullptr);
  return ZolNotifKept;
}
