#pragma once
#include "ZolIDftTableEditor.h"
#include "ZolOwned.h"
#include "ZolQelTableSortProcessor.h"
#include "ZolStateCommand.h"

class ZolPathElementAgent;
class ZolQelTableSortDlg;
class ZolVidDialogAgent;
class ZolVidFraMessageBox;

/** Sorts the table under edition, or those that the user picks, by criteria that he sets in a panel. */
class ZolQelTableSortCmd : public ZolStateCommand {
  ZOL_CATALOG(ZolQelTableSortCmd, ZolStateCommand);

public:
  /** Without a table the user picks some. */
  explicit ZolQelTableSortCmd(const ZolIDftTableEditor_var& editor = nullptr);
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;

protected:
  void HideWork() override;
  void ShowWork() override;
  ZolQelTableSortCmd(const ZolIDftTableEditor_var& editor, const ZolString& name);
  void CreateVerdictAgents();
  /** Goes on at once when nothing stands against the sort, else asks the user, or tells him why it cannot be. */
  HRESULT CheckSortAndWarn();
  void Action_Sort();

  ZolIDftTableEditor_var _editor;
  ZolIQelSortableTable_var _table;
  ZolVar<ZolQelTableSortProcessor> _processor;
  ZolOwned<ZolVidDialogAgent> _confirmAgent, _cancelAgent;

private:
  unsigned char Filter_SortableTables(ZolDialogAgent*, void*);
  unsigned char Action_InitPanel(void*);
  void Action_CancelPanel();
  void Action_ApplyPanel();
  void Action_BackToPanel();

  ZolOwned<ZolQelTableSortDlg> _dialog;
  ZolDialogState *_panelState = nullptr, *_checkState = nullptr;
  ZolOwned<ZolPathElementAgent> _tableAgent;
  ZolOwned<ZolDialogAgent> _editionAgent, _panelOkAgent, _panelCancelAgent;
  ZolOwned<ZolVidFraMessageBox> _box;
};

/** What a quick sort does: rows by the texts of a column, or columns by those of a row. */
struct ZolTableQuickSort {
  ZolIQelSortableTable::SortOrient orient;
  int line;
  unsigned char isReversed;
};

/** Sorts the table under edition at once. */
class ZolQelTableQuickSortCmd : public ZolQelTableSortCmd {
  ZOL_CATALOG(ZolQelTableQuickSortCmd, ZolQelTableSortCmd);

public:
  ZolQelTableQuickSortCmd(ZolBaseUnknown* table, const ZolTableQuickSort* sort);
  void BuildGraph() override;
  ZolStatusChangeRC Activate(ZolCommand* from, ZolNotification* notification) override;

private:
  HRESULT PrepareSort();

  ZolTableQuickSort _sort{};
};
