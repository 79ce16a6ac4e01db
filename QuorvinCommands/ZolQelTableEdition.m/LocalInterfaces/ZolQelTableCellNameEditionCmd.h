#pragma once
#include "ZolIAlias.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolNUVEventArgs;
class ZolVidFraDialog;

/** Renames the selected cell of a table in a panel. */
class ZolQelTableCellNameEditionCmd : public ZolStateCommand {
  ZOL_CLASS(ZolQelTableCellNameEditionCmd);
  ZOL_CATALOG(ZolQelTableCellNameEditionCmd, ZolStateCommand);

public:
  explicit ZolQelTableCellNameEditionCmd(ZolBaseUnknown* table);
  void BuildGraph() override;

private:
  unsigned char Action_ApplyCellName(void*);
  void OnAcceptButtonClicked(ZolBaseUnknown*, ZolNUVEventArgs*) { _okAgent->Accept(); }
  void OnRejectButtonClicked(ZolBaseUnknown*, ZolNUVEventArgs*) { _closeAgent->Accept(); }

  ZolIAlias_var _cell;  // its text, which bears the name
  ZolOwned<ZolVidFraDialog> _panel;
  ZolOwned<ZolDialogAgent> _okAgent, _closeAgent;
};
