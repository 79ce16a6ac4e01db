/*
 * Shows a modal panel with the name of the one selected cell and writes the name back on OK. The
 * constructor looks up the cell's text; BuildGraph reads its alias into the panel and builds one
 * state with two agents. The button handlers trigger these agents: OK leads to
 * Action_ApplyCellName, while Cancel and closing the window share the other agent, which changes
 * nothing.
 */
#include "ZolQelTableCellNameEditionCmd.h"

#include "ZolIDftTableEditor.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwTextTemplate.h"
#include "ZolMsgCatalog.h"
#include "ZolQelTableCellNameEditionPanel.h"
#include "ZolQelTableEditionService.h"
#include "ZolVidFraDialog.h"
#include "ZolWindowLook.h"

ZOL_REGISTER(ZolQelTableCellNameEditionCmd, Implementation, ZolStateCommand, "ZolNull");

/** Null unless exactly one cell is selected. */
static ZolBaseUnknown_var GetSelectedCellTextTemplate(const ZolIDrwTable_var& table)
{
  const ZolIDftTableEditor_var editor = table;
  ZOL_CHECK_HANDLER(editor, return nullptr);
  ZOL_CHECK_TRUE(ZolQelTableEditionService::IsOneCellSelected(table), return nullptr);
  int row = 0, column = 0;
  void* text = nullptr;
  ZOL_CHECK_TRUE(SUCCEEDED(editor->GetFocusCell(row, column)) &&
                     SUCCEEDED(table->GetCellObject(row, column, ZolIDrwTextTemplate::ClassId(), &text)),
                 return nullptr);
  return ZolTake(static_cast<ZolIDrwTextTemplate*>(text));
}

ZolQelTableCellNameEditionCmd::ZolQelTableCellNameEditionCmd(ZolBaseUnknown* table)
    : ZolStateCommand(ClassName(), 0, ZolSharedCommand), _cell(GetSelectedCellTextTemplate(table))
{
  Need(_cell);
}

void ZolQelTableCellNameEditionCmd::BuildGraph()
{
  typedef ZolQelTableCellNameEditionCmd Self;
  // _cell is null when the selection is not a single cell or no text template could be got from
  // it.
  ZOL_CHECK_HANDLER(_cell, return RequestDelayedDestruction());
  ZolUnicodeString name;
  _cell->GetAlias(name);

  _panel = new ZolVidFraDialog(this, "CellNameEdition");
  ZolSetLook(*_panel,
             {.title = ZolMsgCatalog::BuildMessage(ZolQelTableCellNameEditionPanel::ClassName(), "Title"),
              .isResizable = true,
              .isModal = true});
  ZolAddOkAndCancel(*_panel, this, &Self::OnAcceptButtonClicked, &Self::OnRejectButtonClicked);
  _panel->SetVisibleFlag(1);
  auto* const content = new ZolQelTableCellNameEditionPanel;
  content->SetFather(this);
  content->InitStyle();
  _panel->SetApplicativeWidget(content);
  // SetCellName sets focus and selection on the editor inside the content, so it waits until style
  // and panel are in place.
  content->SetCellName(name);

  _okAgent = new ZolDialogAgent;
  _closeAgent = new ZolDialogAgent;
  _closeAgent->AcceptOnNotify(_panel, _panel->GetCloseNotification());
  ZolDialogState* const state = GetInitialState("CellNameEditionState");
  state->AddDialogAgent(_okAgent);
  state->AddDialogAgent(_closeAgent);
  AddTransition(state, nullptr, IsOutputSetCondition(_okAgent), Action(&Self::Action_ApplyCellName));
  AddTransition(state, nullptr, IsOutputSetCondition(_closeAgent));
}

unsigned char ZolQelTableCellNameEditionCmd::Action_ApplyCellName(void*)
{
  const auto* const content = dynamic_cast<ZolQelTableCellNameEditionPanel*>(_panel->GetApplicativeWidget());
  ZOL_CHECK_PTR(content, return false);
  const ZolUnicodeString name = content->GetCellName();
  // An empty name leaves the old one in place, and the action still reports success.
  if (name.IsEmpty()) return true;
  ZolUnicodeString former;
  _cell->GetAlias(former);
  // Writing only a changed name spares the cell a needless modification.
  if (former != name) _cell->SetAlias(name);
  return true;
}
