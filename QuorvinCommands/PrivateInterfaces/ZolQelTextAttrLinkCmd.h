#pragma once
#include "ZolContextWarning.h"
#include "ZolOwned.h"
#include "ZolStateCommand.h"

class ZolQelAttrListModel;
class ZolQelTextAttrLinkDlg;
class ZolQelTextAttrLinkOtherDocAgent;
ZOL_FORWARD(ZolIDrwTable, ZolIDrwText, ZolQelAttrRowBase);

/**
 * Inserts links to parameters and attributes into a text, or into the current cell of a table. The user picks an object,
 * also in another document, and chooses from the list of what it has.
 */
class ZolQelTextAttrLinkCmd : public ZolStateCommand {
  ZOL_CATALOG(ZolQelTextAttrLinkCmd, ZolStateCommand);

public:
  /** A text that is edited, or a table with selected cells. */
  explicit ZolQelTextAttrLinkCmd(const ZolBaseUnknown_var& receiver);
  void BuildGraph() override;

  /** Whether the settings allow links to the element, which may lie in another document. */
  virtual unsigned char IsPathValid(ZolPathElement* path);

private:
  HRESULT CreateAgents();

  unsigned char Filter_Selection(ZolDialogAgent*, void*);
  unsigned char Condition_WarningDlgBox(void*);
  unsigned char EnterAction_ShowDlgBox(void*);
  unsigned char LeaveAction_HideDlgBox(void*);

  unsigned char OnSelection(void*);
  void OnRowSelectionChange();
  unsigned char OnApply(void*);
  unsigned char OnOK(void*);
  unsigned char OnClose(void*);

  /** As the row's own insertion; the whole string of the cell is replaced. */
  HRESULT InsertInCell(const ZolQelAttrRowBase_var& row);
  HRESULT DisplayWarningInfo();

  ZolVar<ZolQelAttrListModel> _model;
  ZolIDrwText_var _text;
  ZolIDrwTable_var _table;  // without a text
  ZolOwned<ZolQelTextAttrLinkDlg> _dialog;
  ZolContextWarning _warning{*this};
  ZolOwned<ZolQelTextAttrLinkOtherDocAgent> _targetAgent;
  ZolOwned<ZolDialogAgent> _okAgent, _applyAgent, _closeAgent, _rowSelectionAgent;
  bool _isApplied = false;  // what is selected: OK does not insert it again
};
