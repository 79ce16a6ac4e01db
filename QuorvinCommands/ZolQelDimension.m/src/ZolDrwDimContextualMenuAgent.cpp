#include "ZolDrwDimContextualMenuAgent.h"

#include "ZolQuickDimCmdExtNew.h"
#include "ZolViewerEvents.h"

ZOL_REGISTER(ZolDrwDimContextualMenuAgent, Implementation, ZolDialogAgent, "ZolNull");

ZolNotifPropagationMode ZolDrwDimContextualMenuAgent::AnalyseNotification(ZolCommand* from,
                                                                          ZolNotification* notification)
{
  if (!dynamic_cast<const ZolContext*>(notification)) return ZolNotifToFather;
  auto* const command = dynamic_cast<ZolQuickDimCmdExtNew*>(GetCallingCommand());
  ZOL_CHECK_PTR(command, return ZolNotifToFather);
  command->CreateContextualMenu(from, notification, nullptr);
  return ZolNotifKept;
}
