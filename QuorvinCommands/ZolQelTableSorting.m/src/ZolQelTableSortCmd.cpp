/*
 * Runs the sort commands for tables as small state graphs. The full command takes the edited table
 * or a selection, fills a panel, turns its settings into a processor and has that check the
 * tables. The verdict either accepts the confirm agent at once or opens a message box whose
 * buttons accept the confirm or the cancel agent, and confirming starts the sort. The quick
 * command shares check, box and sort, but builds its processor from a given line and direction and
 * needs no panel.
 */
#include "ZolQelTableSortCmd.h"

#include "ZolIDrwTableModel.h"
#include "ZolIReportTable.h"
#include "ZolMsgCatalog.h"
#include "ZolPathElementAgent.h"
#include "ZolQelTableEditionService.h"
#include "ZolQelTableSortDlg.h"
#include "ZolVidDialogAgent.h"
#include "ZolWindowLook.h"

ZOL_FACTORY(ZolQelTableSortCmd);

// ---- life

ZolQelTableSortCmd::ZolQelTableSortCmd(const ZolIDftTableEditor_var& editor)
    : ZolQelTableSortCmd(editor, "TableSort")
{}

ZolQelTableSortCmd::ZolQelTableSortCmd(const ZolIDftTableEditor_var& editor, const ZolString& name)
    : ZolStateCommand(name, 0, ZolSharedCommand), _editor(editor), _table(editor)
{
  Need(_table);
}

ZolStatusChangeRC ZolQelTableSortCmd::Activate(ZolCommand*, ZolNotification*)
{
  // With a table under edition nothing has to be picked: accepting this agent fulfils the same
  // condition as a selection and leads straight to the panel.
  if (_table && _editionAgent) _editionAgent->Accept();
  return ZolStatusChangeDone;
}

void ZolQelTableSortCmd::HideWork()
{
  // The box is dropped, not hidden, because ShowWork runs the check again and builds a new one if
  // it is needed.
  _box = nullptr;
  if (_dialog) _dialog->SetVisible(0);
}

void ZolQelTableSortCmd::ShowWork()
{
  if (IsIn(_panelState) || IsIn(_checkState)) _dialog->SetVisible(1);
  if (IsIn(_checkState)) CheckSortAndWarn();
}

// ---- graph

void ZolQelTableSortCmd::BuildGraph()
{
  typedef ZolQelTableSortCmd Self;
  _dialog = new ZolQelTableSortDlg(this, ZolQelTableSortDlg::OkAndCancel);
  _tableAgent = new ZolPathElementAgent("TableSelectionAgent", ZolIQelSortableTable::ClassName(),
                                        PicksOne | TakesSeveral);
  _tableAgent->SetFilter(Filter(&Self::Filter_SortableTables));
  if (!_table) AddCSOClient(_tableAgent);
  _editionAgent = new ZolDialogAgent("TableEditionAgent");
  _panelOkAgent = new ZolDialogAgent("PanelOK");
  _panelOkAgent->AcceptOnNotify(_dialog, _dialog->GetAcceptNotification());
  _panelCancelAgent = new ZolDialogAgent("PanelCancel");
  _panelCancelAgent->AcceptOnNotify(_dialog, _dialog->GetCancelNotification());
  CreateVerdictAgents();

  ZolDialogState* const tables = GetInitialState("WaitTableSelection");
  tables->AddDialogAgent(_tableAgent);
  tables->AddDialogAgent(_editionAgent);
  _panelState = AddDialogState("PanelState");
  _panelState->AddDialogAgent(_panelOkAgent);
  _panelState->AddDialogAgent(_panelCancelAgent);
  _checkState = AddDialogState("CheckSortState");
  _checkState->AddDialogAgent(_confirmAgent);
  _checkState->AddDialogAgent(_cancelAgent);

  ZolDiaCondition* const hasTables =
      OrCondition(IsOutputSetCondition(_editionAgent), IsOutputSetCondition(_tableAgent));
  // clang-format off
  //            from         to           when                                     then
  AddTransition(tables,      _panelState, hasTables,                               Action(&Self::Action_InitPanel));
  AddTransition(_panelState, nullptr,     IsOutputSetCondition(_panelCancelAgent), Action(&Self::Action_CancelPanel));
  // The action may already accept the confirm or the cancel agent, in which case the check state
  // is left again without any input from the user.
  AddTransition(_panelState, _checkState, IsOutputSetCondition(_panelOkAgent),     Action(&Self::Action_ApplyPanel));
  AddTransition(_checkState, nullptr,     IsOutputSetCondition(_confirmAgent),     Action(&Self::Action_Sort));
  AddTransition(_checkState, _panelState, IsOutputSetCondition(_cancelAgent),      Action(&Self::Action_BackToPanel));
  // clang-format on
}

// Both graphs use these agents, so this has to run before they are added to a state and before
// CheckSortAndWarn, which needs them.
void ZolQelTableSortCmd::CreateVerdictAgents()
{
  _confirmAgent = new ZolVidDialogAgent("ConfirmSortAgent");
  _cancelAgent = new ZolVidDialogAgent("CancelSortAgent");
}

// ---- the tables

static ZolIQelSortableTable_var GetTable(ZolPathElement* path)
{
  return path ? path->FindElement(ZolIQelSortableTable::ClassId()) : nullptr;
}

/** Tables of reports are filled by their report, in its order. */
unsigned char ZolQelTableSortCmd::Filter_SortableTables(ZolDialogAgent*, void*)
{
  ZolSO* const tables = _tableAgent->GetListOfValues();
  ZOL_CHECK_PTR(tables, return 0);
  for (const ZolVar<ZolPathElement>& path : tables->GetPaths()) {
    const ZolIDrwTableModel_var model = GetTable(path);
    ZOL_CHECK_PTR(model, continue);
    ZolBaseUnknown_var source;
    model->GetSourceObject(source);
    if (ZolIReportTable_var(source)) tables->RemoveElement(path);
  }
  // The selection counts only if a table is left after those of reports have been taken out.
  return tables->GetSize() > 0;
}

unsigned char ZolQelTableSortCmd::Action_InitPanel(void*)
{
  std::vector<ZolVar<ZolPathElement>> paths;
  if (ZolSO* const tables = _tableAgent->GetListOfValues()) paths = tables->GetPaths();
  // Without an editor the first selected table becomes the main one, and the loop at the end adds
  // the others, starting from index 1.
  if (!_editor) _table = paths.empty() ? nullptr : GetTable(paths.front());
  ZOL_CHECK_PTR(_table, return 0);

  ZolString tableType;
  _table->GetTableTypeId(tableType);
  const auto strategy = ZolTake(new ZolQelTableSortStrategy(tableType));
  ZolRawCollint leftOut;
  // Lines are left out beforehand only for a table under edition, and which ones depends on the
  // orientation that the strategy starts with.
  if (_editor)
    ZolQelTableEditionService::ComputeSortableLineOrColIndexes(
        _editor, static_cast<ZolIQelSortableTable::SortOrient>(strategy->GetOrientation()), leftOut);
  // Without a working panel the command ends. The destruction is delayed because the transition
  // that called this action is still running.
  if (FAILED(_dialog->Initialize(strategy, _table, leftOut))) return RequestDelayedDestruction(), 1;
  for (std::size_t i = 1; i < paths.size(); ++i) {
    const ZolIQelSortableTable_var table = GetTable(paths[i]);
    ZOL_CHECK_PTR(table, continue);
    _dialog->AddTable(table);
  }
  return 1;
}

// ---- the panel

void ZolQelTableSortCmd::Action_CancelPanel() { _dialog->SetVisible(0); }

// The step to the check state is under way when this runs, so a failed check in the panel cannot
// stop it; accepting the cancel agent leads back instead.
void ZolQelTableSortCmd::Action_ApplyPanel()
{
  _processor = ZolTake(_dialog->ApplySort());
  if (!_processor)
    _cancelAgent->Accept();  // back to the panel
  else
    CheckSortAndWarn();
}

// Only the box goes. The panel was not hidden for the check, so the user continues with the
// settings as they were.
void ZolQelTableSortCmd::Action_BackToPanel() { _box = nullptr; }

// ---- the verdict

HRESULT ZolQelTableSortCmd::CheckSortAndWarn()
{
  // This failure shows no box and accepts no agent, so a caller that relies on either has to
  // handle it, as the quick sort does.
  ZOL_CHECK_PTR(_processor && _confirmAgent, return E_UNEXPECTED);
  ZolUnicodeString message;
  const HRESULT verdict = _processor->CheckTables(message);
  // S_FALSE tells the caller that the sort is confirmed without a box; S_OK at the end means that
  // a box now waits for the user.
  if (verdict == S_OK) return _confirmAgent->Accept(), S_FALSE;

  typedef ZolVidFraMessageBox Box;
  // Only a warning can be overruled. Any other verdict that gets here is an error, whose box has
  // just a Close button and so offers no way to confirm.
  const bool isWarning = verdict == S_FALSE;
  _box = new Box(this, "ZolQelTableSortMsg");
  _box->SetStandardButtons(isWarning ? Box::OK | Box::Cancel : Box::Close);
  _box->SetEscapeButton(isWarning ? Box::Cancel : Box::Close);
  _box->SetActionIcon(isWarning ? ZolWarningIcon : ZolErrorIcon);
  _box->SetInformativeText(message);
  ZolSetLook(*_box, {.title = ZolMsgCatalog::BuildMessage("ZolQelTableSortCmd",
                                                          isWarning ? "WarnBeforeSort" : "Error"),
                     .isModal = true,
                     .endsItself = true});
  _confirmAgent->AcceptOnEvent(_box, Box::AcceptButtonClicked());
  _cancelAgent->AcceptOnEvent(_box, Box::RejectButtonClicked());
  // Closing the window counts as cancelling too; otherwise the state would wait for an answer that
  // can no longer come.
  _cancelAgent->AcceptOnNotify(_box, _box->GetCloseNotification());
  _box->SetVisibleFlag(1);
  return S_OK;
}

void ZolQelTableSortCmd::Action_Sort()
{
  ZOL_ENSURE_PTR(_processor);
  _processor->Sort();
  // The quick sort has no dialog, hence the test.
  if (_dialog) _dialog->SetVisible(0);
}

// ---- quick sort

ZolQelTableQuickSortCmd::ZolQelTableQuickSortCmd(ZolBaseUnknown* table, const ZolTableQuickSort* sort)
    : ZolQelTableSortCmd(table, "TableQuickSort")
{
  ZOL_ENSURE_PTR(sort);
  // Copied, so the caller's structure need not outlive the command.
  _sort = *sort;
}

void ZolQelTableQuickSortCmd::BuildGraph()
{
  CreateVerdictAgents();
  ZolDialogState* const initial = GetInitialState("InitialState");
  initial->AddDialogAgent(_confirmAgent);
  initial->AddDialogAgent(_cancelAgent);
  AddTransition(initial, nullptr, IsOutputSetCondition(_confirmAgent), Action(&ZolQelTableQuickSortCmd::Action_Sort));
  // Cancelling ends the command with no action, as there is no panel to go back to.
  AddTransition(initial, nullptr, IsOutputSetCondition(_cancelAgent));
  // The processor has to exist by the time Activate runs the check.
  PrepareSort();
}

HRESULT ZolQelTableQuickSortCmd::PrepareSort()
{
  ZOL_CHECK_PTR(_table, return E_UNEXPECTED);
  ZolRawCollint leftOut;
  ZolQelTableEditionService::ComputeSortableLineOrColIndexes(_editor, _sort.orient, leftOut);
  const auto strategy = ZolTake(new ZolQelTableSortStrategy(static_cast<unsigned int>(_sort.orient)));
  // The strategy gets a single criterion, the given line compared as texts, forwards or reversed.
  strategy->AddCriterion(ZolTake(new ZolQelTableSortCriterion(
      _sort.line,
      _sort.isReversed ? ZolQelTableSortCriterion::TextsReversed : ZolQelTableSortCriterion::Texts, 0,
      nullptr)));
  _processor = ZolTake(new ZolQelTableSortProcessor(strategy, _table, leftOut));
  return S_OK;
}

ZolStatusChangeRC ZolQelTableQuickSortCmd::Activate(ZolCommand*, ZolNotification*)
{
  // A failed check leaves no agent accepted and no box open, so no transition would ever end the
  // command; it has to ask for its own end.
  if (FAILED(CheckSortAndWarn())) RequestDelayedDestruction();
  return ZolStatusChangeDone;
}
