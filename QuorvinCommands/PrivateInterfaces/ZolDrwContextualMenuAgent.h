#pragma once
#include "ZolDialogAgent.h"

/** Lets its command fill the menu of a right click: the command is asked for the menu, with the event that carries it. */
class ZolDrwContextualMenuAgent : public ZolDialogAgent {
  ZOL_CLASS(ZolDrwContextualMenuAgent);

public:
  using ZolDialogAgent::ZolDialogAgent;

private:
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override;
};
