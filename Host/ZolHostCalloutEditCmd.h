#pragma once
#include "ZolQelCalloutEditCmd.h"

/** Edits a callout of the drawing: every drag is an undo step. */
class ZolHostCalloutEditCmd : public ZolQelCalloutEditCmd {
  ZOL_CLASS(ZolHostCalloutEditCmd);

public:
  using ZolQelCalloutEditCmd::ZolQelCalloutEditCmd;

protected:
  ZolStateCommand* CreateReplaceProfileCmd() override;
  ZolStateCommand* CreateReverseNormalCmd() override;
  ZolQelCalloutManipAgent* CreateCalloutManipAgent() override;
};
