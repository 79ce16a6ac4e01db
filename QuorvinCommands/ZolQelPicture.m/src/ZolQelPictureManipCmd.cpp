/*
 * Runs the dialog in which one picture is edited through its handles. The constructor clones the
 * path and, for a picture in a table, sees to it that a cell is selected; BuildGraph then creates
 * the ZolQelPictureModifyCmd that owns the handles. A click elsewhere or a changed table selection
 * sets the output of an agent, and the single transition tells the father that editing has ended.
 */
#include "ZolQelPictureManipCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolQelPictureModifyCmd.h"

ZOL_REGISTER(ZolQelPictureManipCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_REGISTER(ZolQelPictureManipEndNotif, Implementation, ZolNotification, "ZolNull");
ZOL_TIE(ZolIDrwSelectionObserver, ZolQelPictureManipCmd);

ZolQelPictureManipCmd::ZolQelPictureManipCmd(ZolPathElement* picture, ZolQelPictureProxy::Mode mode)
    : ZolStateCommand(ClassName(), 0, ZolSharedCommand), _mode(mode)
{
  ZOL_ENSURE_PTR(picture);
  _path = ZolTake(picture->Clone());
  Need(_path);
  const ZolIDrwTable_var table = _path->FindElement(ZolIDrwTable::ClassId());
  if (!table) return;
  const ZolIDftTableEditor_var editor = table;
  ZOL_ENSURE_HANDLER(editor);
  // A selection that already exists is kept. The command starts to observe only after its own
  // selection has been made.
  if (!editor->IsCellSelected()) SelectCell(table);
  editor->AddSelectionObserver(this);
}

ZolQelPictureManipCmd::~ZolQelPictureManipCmd() = default;

/** Only of a selected cell the table says where the picture lies. */
void ZolQelPictureManipCmd::SelectCell(const ZolIDrwTable_var& table)
{
  // Set only here, so that Cancel clears a selection made by this command and leaves one made by
  // the user.
  _selectedTable = table;
  int rows = 0, columns = 0;
  table->GetNumberOfRows(rows), table->GetNumberOfColumns(columns);
  for (int row = 1; row <= rows; ++row)
    for (int column = 1; column <= columns; ++column) {
      ZolBaseUnknown_var content;
      table->GetCellObject(row, column, content);
      if (content == _path->GetLeafElement())
        return void(_selectedTable->SelectCells(row, column, row, column));
    }
}

ZolStatusChangeRC ZolQelPictureManipCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  if (_selectedTable) _selectedTable->ClearSelection();
  return ZolStateCommand::Cancel(from, notification);
}

void ZolQelPictureManipCmd::BuildGraph()
{
  ZOL_CHECK_PTR(_path, return RequestDelayedDestruction());
  _modifyCmd = new ZolQelPictureModifyCmd(_path, _path->GetLeafElement(), _mode);
  _modifyCmd->SetFather(this);
  _pointIndication = new Zol2DPointIndication;
  _pointIndication->SetActivateMode();
  _endAgent = new ZolDialogAgent;
  ZolDialogState* const state = GetInitialState("WaitPictureEditState");
  state->AddDialogAgent(_pointIndication);
  state->AddDialogAgent(_endAgent);
  // Either agent is enough to fire this transition, which has no target state.
  AddTransition(state, nullptr,
                OrCondition(IsOutputSetCondition(_endAgent), IsOutputSetCondition(_pointIndication)),
                Action(&ZolQelPictureManipCmd::Action_SendEndNotification));
}

unsigned char ZolQelPictureManipCmd::Action_SendEndNotification(void*)
{
  if (GetFather()) SendNotification(GetFather(), ZolTake(new ZolQelPictureManipEndNotif));
  return true;
}

// Its table may change before the command has started.

HRESULT ZolQelPictureManipCmd::UpdateHandles() { return _modifyCmd ? _modifyCmd->UpdateHandles() : S_OK; }

HRESULT ZolQelPictureManipCmd::OnSelectionChange()
{
  // Accepting the agent sets the output that the transition waits for. Before BuildGraph there is
  // no agent, and the change is ignored.
  if (_endAgent) _endAgent->Accept();
  return S_OK;
}
