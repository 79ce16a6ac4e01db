#pragma once
#include "ZolIDrwTable.h"
#include "ZolOwned.h"
#include "ZolPathElement.h"
#include "ZolStateCommand.h"

class ZolNUVEventArgs;
class ZolQelSplitTableVID;
class ZolSplitOptionsWindow;

/** Splits a table as the user says in a panel; the pieces are selected afterwards. */
class ZolDftTableSplitCmd : public ZolStateCommand {
  ZOL_CATALOG(ZolDftTableSplitCmd, ZolStateCommand);

public:
  /** The selected table. */
  ZolDftTableSplitCmd();
  /** With the flag, the split above the selected row is offered first. */
  ZolDftTableSplitCmd(ZolPathElement* path, unsigned char fromCurrentLine);
  void BuildGraph() override;

private:
  void CreatePanel();
  ZolQelSplitTableVID* GetPanel() const;
  unsigned char UpdateMinHeightLimit(void*);
  unsigned char Action_SplitTable(void*);
  void OnAcceptButtonClicked(ZolBaseUnknown*, ZolNUVEventArgs*) { _okAgent->Accept(); }
  void OnRejectButtonClicked(ZolBaseUnknown*, ZolNUVEventArgs*) { _closeAgent->Accept(); }

  ZolVar<ZolPathElement> _path;
  ZolIDrwTable_var _table;
  const unsigned char _fromCurrentLine = 0;
  ZolOwned<ZolDialogAgent> _closeAgent, _okAgent, _changeAgent;
  ZolOwned<ZolSplitOptionsWindow> _window;
};
