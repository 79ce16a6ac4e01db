/*
 * Runs a table creation command and then a table edit command as one state command. The creation
 * state gives way to the modification state once the creation command has its output. Entering
 * that second state takes the last selected path as the new table and starts the edit command on
 * it, and the output of the edit command ends the whole. _tablePath is unset until that entry, and
 * both Cancel and ShowWork go by it.
 */
#include "ZolQelTableTemplateCreationCmd.h"

#include "ZolFrmEditor.h"
#include "ZolIDrwTable.h"
#include "ZolISheet.h"
#include "ZolIView.h"
#include "ZolMsgCatalog.h"
#include "ZolQelTableCreationCmd.h"
#include "ZolQelTableEditCmd.h"
#include "ZolQeuEditorToolbox.h"

ZOL_REGISTER(ZolQelTableTemplateCreationCmd, Implementation, ZolStateCommand, "ZolNull");
ZOL_FACTORY(ZolQelTableTemplateCreationCmd, void*);

ZolQelTableTemplateCreationCmd::ZolQelTableTemplateCreationCmd(void* argument)
    : ZolStateCommand(ClassName(), 64), _argument(argument)
{
  Need(_tablePath);
  SetUndoTitle(ZolMsgCatalog::BuildMessage(ClassName(), "UndoTitle"));
}

ZolQelTableTemplateCreationCmd::~ZolQelTableTemplateCreationCmd() = default;

void ZolQelTableTemplateCreationCmd::PrepareSheet()
{
  ZolPathElement path;
  ZOL_ENSURE_TRUE(SUCCEEDED(ZolQeuEditorToolbox::GetActiveWorkingSheetPath(GetEditor(), path)));
  const ZolISheet_var sheet = path.GetLeafElement();
  // Stays 0 when the leaf is no sheet, so the return below also keeps the null handle from being
  // used further down.
  unsigned char isDetail = 0;
  if (sheet) sheet->IsDetailSheet(isDetail);
  if (!isDetail) return;  // the user may start it anywhere
  ZolBaseUnknown_var view;
  sheet->GetMainView(view);
  ZOL_ENSURE_HANDLER(ZolIView_var(view));
  sheet->SetCurrentView(view);
}

void ZolQelTableTemplateCreationCmd::BuildGraph()
{
  typedef ZolQelTableTemplateCreationCmd Self;
  PrepareSheet();  // not before the command runs: its end takes it back
  _creationCommand = new ZolQelTableCreationCmd(_argument, ZolOwnedCommand);
  _creationCommand->SetBehavior(NoUndoStep);
  ZolDialogState* const creation = GetInitialState("Creation");
  creation->AddDialogAgent(_creationCommand);
  _modification = AddDialogState("Modification");
  _modification->SetEnterAction(Action(&Self::Action_EditCreatedTable));
  // No condition waits for this agent. It keeps the state supplied with an agent while HideWork
  // has dropped the edit command.
  _stay = new ZolDialogAgent("Stay");
  _modification->AddDialogAgent(_stay);
  AddTransition(creation, _modification, IsOutputSetCondition(_creationCommand));
  AddTransition(_modification, nullptr, Condition(&Self::Condition_IsEdited));
}

unsigned char ZolQelTableTemplateCreationCmd::Action_EditCreatedTable(void*)
{
  // It was selected last: a command on top of this one may have selected something before.
  const std::vector<ZolVar<ZolPathElement>> selected = GetEditor()->GetCSO()->GetPaths();
  ZOL_CHECK_TRUE(!selected.empty(), return false);
  ZOL_CHECK_HANDLER(selected.back()->FindElement(ZolIDrwTable::ClassId()), return false);
  _tablePath = selected.back();
  EditTable();
  return true;
}

void ZolQelTableTemplateCreationCmd::EditTable()
{
  _editCommand = new ZolQelTableEditCmd(_tablePath, 1, ZolOwnedCommand);
  _modification->AddDialogAgent(_editCommand);
}

void ZolQelTableTemplateCreationCmd::HideWork()
{
  _creationCommand->HideWork();
  // ShowWork builds a new edit command from _tablePath, so nothing of the old one has to be kept.
  _editCommand = nullptr;
}

void ZolQelTableTemplateCreationCmd::ShowWork()
{
  // Before the modification state the creation command is still the one at work, and there is no
  // edit command to rebuild.
  if (GetCurrentState() != _modification)
    _creationCommand->ShowWork();
  else if (_tablePath)
    EditTable();
}

unsigned char ZolQelTableTemplateCreationCmd::Condition_IsEdited(void*)
{
  // While the work is hidden there is no edit command, so the dialog cannot end then.
  return _editCommand && _editCommand->IsOutputSet();
}

ZolStatusChangeRC ZolQelTableTemplateCreationCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  // Only a cancel that comes before a created table was taken over asks for the undo.
  if (!_tablePath) ExecuteUndoAtEnd();
  return ZolStateCommand::Cancel(from, notification);
}
