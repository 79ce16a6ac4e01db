#pragma once
#include "ZolQelRouteLinkCmd.h"

/** Links instances in drawings. What the buttons of its panel stand for is the drawing's representation, or what was set. */
class ZolHostRouteLinkCmd : public ZolQelRouteLinkCmd {
  ZOL_CLASS(ZolHostRouteLinkCmd);

public:
  explicit ZolHostRouteLinkCmd(int mode = 0) : ZolQelRouteLinkCmd(mode) {}

  /** Counts for commands that start from now on. Null stands for the representation. */
  static void SetTarget(ZolBaseUnknown* target) { s_target = target; }

protected:
  HRESULT CreateLinkElementAgent(ZolPathElementAgent*& agent) override;
  ZolDialogState* CreateObjectSelectionState(const ZolString& name) override { return AddDialogState(name); }
  HRESULT GetRouteOptions(int& buttons, ZolUnicodeString& rep, ZolUnicodeString& prod,
                          ZolUnicodeString& system) override;
  HRESULT GetRouteTarget(int option, ZolBaseUnknown_var& target) override;

private:
  static ZolBaseUnknown_WR s_target;
};
