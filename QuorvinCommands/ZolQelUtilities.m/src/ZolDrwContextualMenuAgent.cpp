/*
 * Turns a request for a contextual menu into a call of the command that uses this agent: it
 * empties the menu, then sends the notification on so that the command can fill it.
 */
#include "ZolDrwContextualMenuAgent.h"

#include "ZolDlgContextualMenu.h"
#include "ZolQesToolbox.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolDrwContextualMenuAgent, Implementation, ZolDialogAgent, "ZolNull");

ZolNotifPropagationMode ZolDrwContextualMenuAgent::AnalyseNotification(ZolCommand*,
                                                                       ZolNotification* notification)
{
  const auto* const request = dynamic_cast<const ZolContext*>(notification);
  // Other notifications go on to the father.
  if (!request) return ZolNotifToFather;
  // A menu that could not be emptied is reported, yet the command is still asked.
  if (ZolQesToolbox::EmptyContextualMenu(request->GetContextualMenu()) != S_OK)
    ZolCheckFailed("BOOL IS FALSE", "Method failed");
  ZolCommand* const command = GetCallingCommand();
  ZOL_CHECK_PTR(command, return ZolNotifToFather);
  command->SendCommandSpecificObject(ZolDlgContextualMenu::ClassName(), notification);
  return ZolNotifKept;
}
