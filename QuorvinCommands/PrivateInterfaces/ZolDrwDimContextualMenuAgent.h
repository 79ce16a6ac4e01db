#pragma once
#include "ZolDialogAgent.h"

/** Lets the quick dimension command fill the menu of a right click. */
class ZolDrwDimContextualMenuAgent : public ZolDialogAgent {
  ZOL_CLASS(ZolDrwDimContextualMenuAgent);

public:
  using ZolDialogAgent::ZolDialogAgent;

private:
  ZolNotifPropagationMode AnalyseNotification(ZolCommand* from, ZolNotification* notification) override;
};
