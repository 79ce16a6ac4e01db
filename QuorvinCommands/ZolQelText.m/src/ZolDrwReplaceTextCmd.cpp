#include "ZolDrwReplSubCmd.h"

/** The user finds and replaces texts. The work is done by a command in its only state. */
class ZolDrwReplaceTextCmd : public ZolStateCommand {
  ZOL_CLASS(ZolDrwReplaceTextCmd);
  ZOL_CATALOG(ZolDrwReplaceTextCmd, ZolStateCommand);

public:
  ZolDrwReplaceTextCmd() : ZolStateCommand("ZolDrwReplaceTextCmd") {}

  void BuildGraph() override
  {
    _search = new ZolDrwReplSubCmd;
    ZolDialogState* const state = GetInitialState("stStartSubCmd");
    state->AddDialogAgent(_search);
    AddTransition(state, nullptr, IsOutputSetCondition(_search));
  }

  ZolStatusChangeRC Activate(ZolCommand*, ZolNotification*) override
  {
    if (!_search) return ZolStatusChangeDone;
    _search->ShowWindow(2);
    _search->ResetScope();
    _search->SetScopeFromSelection();
    return ZolStatusChangeDone;
  }

  /** Another command works on the drawing for a while, and nothing is replaced behind its back. */
  ZolStatusChangeRC Desactivate(ZolCommand*, ZolNotification*) override
  {
    if (!_search) return ZolStatusChangeDone;
    _search->ShowWindow(0);
    _search->ResetScope();
    return ZolStatusChangeDone;
  }

  /** However it ends, nothing stays highlighted. */
  ZolStatusChangeRC Cancel(ZolCommand*, ZolNotification*) override
  {
    if (_search) _search->CloseWindow();
    return ZolStatusChangeDone;
  }

private:
  ZolOwned<ZolDrwReplSubCmd> _search;
};

ZOL_REGISTER(ZolDrwReplaceTextCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolDrwReplaceTextCmd);
