/*
 * Links attributes or parameters of a picked object into a drawing text or the focused cell of a
 * table. A pick passes the filter, goes through a warning state if one is needed, and fills the
 * model that the dialog lists. Apply inserts the selected row's link and stays; OK does so unless
 * it is already applied, then ends; Close only ends. The flag _isApplied joins these handlers:
 * Apply sets it, and a new pick or row selection clears it.
 */
#include "ZolQelTextAttrLinkCmd.h"

#include "ZolFrmEditor.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolIQelAttrLinkRelatedObject.h"
#include "ZolMsgCatalog.h"
#include "ZolNotice.h"
#include "ZolQelAttrListModel.h"
#include "ZolQelAttrRowBase.h"
#include "ZolQelPathElementToolbox.h"
#include "ZolQelSettingsToolbox.h"
#include "ZolQelTextAttrLinkDlg.h"
#include "ZolQelTextAttrLinkOtherDocAgent.h"
#include "ZolQelTextAttrLinkToolbox.h"
#include "ZolSettingRepository.h"

static constexpr char CommandName[] = "ZolQelTextAttrLinkCmd";

// ---- life

ZolQelTextAttrLinkCmd::ZolQelTextAttrLinkCmd(const ZolBaseUnknown_var& receiver)
    : ZolStateCommand(CommandName, 0, ZolSharedCommand), _text(receiver)
{
  Need(_text, _table);
  Remember(_isApplied);
  // A text needs no more. Any other receiver must be a table editor with a selected cell, or
  // _table stays unset and OnApply has nowhere to insert.
  if (_text) return;
  const ZolIDftTableEditor_var editor = receiver;
  ZOL_ENSURE_HANDLER(editor);
  ZOL_ENSURE_TRUE(editor->IsCellSelected());
  _table = receiver;
}

// ---- graph

void ZolQelTextAttrLinkCmd::BuildGraph()
{
  _model = ZolTake(new ZolQelAttrListModel);
  _dialog = new ZolQelTextAttrLinkDlg;
  _dialog->Build(_model);
  // Hidden until the graph is complete; the last line of this method shows it.
  _dialog->SetVisibility(ZolDlgHide);
  // Comes after Build, because the row agents are bound to the list's controller, which Build
  // creates.
  ZOL_ENSURE_TRUE(SUCCEEDED(CreateAgents()));

  ZolDialogState* const initial = GetInitialState("AttributeSelection");
  for (ZolDialogAgent* agent : std::initializer_list<ZolDialogAgent*>{_targetAgent, _okAgent, _applyAgent,
                                                                      _closeAgent, _rowSelectionAgent})
    initial->AddDialogAgent(agent);
  ZolDialogState* const warning = _warning.AddState(Action(&ZolQelTextAttrLinkCmd::EnterAction_ShowDlgBox),
                                                    Action(&ZolQelTextAttrLinkCmd::LeaveAction_HideDlgBox));

  // A pick that needs a warning also meets the plain pick condition, so the transition with this
  // narrower condition is added ahead of the plain one.
  ZolDiaCondition* const warns = AndCondition(IsOutputSetCondition(_targetAgent),
                                              Condition(&ZolQelTextAttrLinkCmd::Condition_WarningDlgBox));
  //            from     to       when                                       then
  AddTransition(initial, warning, warns,                                     nullptr);
  // For a pick with a warning the list is filled only now, on the way back, from the path read
  // again from the target agent.
  AddTransition(warning, initial, IsOutputSetCondition(_warning.GetAgent()), Action(&ZolQelTextAttrLinkCmd::OnSelection)->SetNoUndo());
  AddTransition(initial, initial, IsOutputSetCondition(_targetAgent),        Action(&ZolQelTextAttrLinkCmd::OnSelection)->SetNoUndo());
  AddTransition(initial, nullptr, IsOutputSetCondition(_okAgent),            Action(&ZolQelTextAttrLinkCmd::OnOK));
  AddTransition(initial, nullptr, IsOutputSetCondition(_closeAgent),         Action(&ZolQelTextAttrLinkCmd::OnClose));
  AddTransition(initial, initial, IsOutputSetCondition(_applyAgent),         Action(&ZolQelTextAttrLinkCmd::OnApply));
  // Clears _isApplied, so that OK after Apply still links a row selected in between.
  AddTransition(initial, initial, IsOutputSetCondition(_rowSelectionAgent),  Action(&ZolQelTextAttrLinkCmd::OnRowSelectionChange)->SetNoUndo());
  _dialog->SetVisibility(ZolDlgShow);
}

HRESULT ZolQelTextAttrLinkCmd::CreateAgents()
{
  _targetAgent = new ZolQelTextAttrLinkOtherDocAgent("AttrLinkTargetAgent", Picks | EveryMember | NoUndoStep);
  // The agent's IsPathValid casts its father to this command, and refuses every path without it.
  _targetAgent->SetFather(this);
  ZolQelTextAttrLinkToolbox::AcceptLinkableObjects(*_targetAgent);
  // Added after AcceptLinkableObjects, which begins by setting the element type rather than adding
  // to it.
  _targetAgent->AddElementType(ZolIQelAttrLinkRelatedObject::ClassName());
  _targetAgent->SetFilter(Filter(&ZolQelTextAttrLinkCmd::Filter_Selection));

  const auto create = [](const char* name) { return new ZolDialogAgent(name, NoUndoStep, ZolOwnedCommand); };
  _okAgent = create("OK");
  _applyAgent = create("Apply");
  _closeAgent = create("Close");
  _rowSelectionAgent = create("RowSelectionAgent");
  // All five calls are made before the loop looks at the results, and the first failure is
  // returned. Activating a row values the OK agent, so it inserts the link and ends the command.
  for (const HRESULT bound : {_dialog->SetOKAgent(_okAgent), _dialog->SetRowActivateAgent(_okAgent),
                              _dialog->SetApplyAgent(_applyAgent), _dialog->SetCloseAgent(_closeAgent),
                              _dialog->SetRowSelectionAgent(_rowSelectionAgent)})
    if (FAILED(bound)) return bound;
  return S_OK;
}

// ---- picks

unsigned char ZolQelTextAttrLinkCmd::IsPathValid(ZolPathElement* path)
{
  // The editor is that of this command, also when the other-document agent passes on a path picked
  // in another window.
  ZolFrmEditor* const editor = GetEditor();
  ZOL_CHECK_PTR(path && editor, return 0);
  const auto* const settings = ZolSysSettingRepository::GetRepository(
      ZolQelSettingsToolbox::GetRepositoryName(ZolQelSettingsToolbox::GetSettingLocationFromEditor(editor)));
  ZOL_CHECK_PTR(settings, return 0);
  enum : int { InCurrentAssembly = 0, NotOutsideFavoriteContext = 1, Anywhere };
  // Stays in force if reading the setting leaves the variable untouched.
  int allowed = Anywhere;
  settings->ReadAttr("SelectionOnCurrentAssembly", &allowed);
  switch (allowed) {
    case InCurrentAssembly:
      // Only a clear yes is accepted here: S_FALSE and a failure code both refuse the path.
      return ZolQelPathElementToolbox::IsElementInCurrentAssemblyContext(editor, path) == S_OK;
    case NotOutsideFavoriteContext:
      // Only a clear no refuses here: a failure code such as E_FAIL lets the path through, though
      // the case above would refuse it.
      return ZolQelPathElementToolbox::IsElementInFavoriteContext(editor, path) != S_FALSE;
    default: return 1;
  }
}

unsigned char ZolQelTextAttrLinkCmd::Filter_Selection(ZolDialogAgent*, void*)
{
  ZOL_CHECK_PTR(_targetAgent, return 0);
  return IsPathValid(_targetAgent->GetValue());
}

unsigned char ZolQelTextAttrLinkCmd::Condition_WarningDlgBox(void*)
{
  ZOL_CHECK_PTR(_targetAgent, return 0);
  return _warning.IsNeeded(_targetAgent->GetValue());
}

unsigned char ZolQelTextAttrLinkCmd::EnterAction_ShowDlgBox(void*)
{
  ZOL_CHECK_PTR(_dialog && _targetAgent, return 0);
  // The dialog gives way to the warning; LeaveAction_HideDlgBox brings it back.
  _dialog->SetVisibility(ZolDlgHide);
  return _warning.Show(_targetAgent->GetValue());
}

unsigned char ZolQelTextAttrLinkCmd::LeaveAction_HideDlgBox(void*)
{
  ZOL_CHECK_PTR(_dialog, return 0);
  _dialog->SetVisibility(ZolDlgShow);
  return _warning.Hide();
}

unsigned char ZolQelTextAttrLinkCmd::OnSelection(void*)
{
  ZOL_CHECK_PTR(_targetAgent && _model && _targetAgent->GetValue(), return 0);
  // Another object is listed now, so an earlier Apply no longer counts for OK.
  _isApplied = false;
  _model->PopulateFromPath(_targetAgent->GetValue());
  return 1;
}

// ---- links

void ZolQelTextAttrLinkCmd::OnRowSelectionChange() { _isApplied = false; }

unsigned char ZolQelTextAttrLinkCmd::OnApply(void*)
{
  _isApplied = true;
  ZolQelAttrRowBase_var row;
  _dialog->GetSelectedRow(row);
  // Null when no row is selected; GetSelectedRow clears it before looking.
  if (!row) return 0;
  if (!_text && !_table) return ZolCheckFailed("", "To be checked"), 1;
  const HRESULT inserted = _text ? row->InsertLink(_text) : InsertInCell(row);
  if (FAILED(inserted)) return 0;
  // S_FALSE is still a success: the link is in, and the user gets the associativity notice as
  // well.
  if (inserted == S_FALSE) DisplayWarningInfo();
  return 1;
}

HRESULT ZolQelTextAttrLinkCmd::InsertInCell(const ZolQelAttrRowBase_var& row)
{
  const ZolIDftTableEditor_var editor = _table;
  ZOL_CHECK_HANDLER(editor, return E_UNEXPECTED);
  int line = 0, column = 0;
  // Asked at each insertion, not kept from the constructor, so the link goes to the cell that has
  // the focus now.
  ZOL_CHECK_TRUE(SUCCEEDED(editor->GetFocusCell(line, column)), return E_UNEXPECTED);
  void* found = nullptr;
  _table->GetCellObject(line, column, ZolIDrwText::ClassId(), &found);
  // The cast fits the class id requested above. A cell without a text leaves the pointer null,
  // which the check on the substring catches.
  const auto text = ZolTake(static_cast<ZolIDrwText*>(found));
  const ZolIDrwSubString_var subString = text;
  ZOL_CHECK_HANDLER(subString, return E_UNEXPECTED);

  ZolUnicodeString string;
  ZOL_CHECK_TRUE(SUCCEEDED(subString->GetString(string)), return E_UNEXPECTED);
  // Makes the whole text the current substring, counted from 1: for "Mass" the call is (1, 4, 0).
  // The row then inserts its link through the same text object.
  const HRESULT isWhole = subString->SetCurrentSubstring(1, string.GetLengthInChar(), 0);
  ZOL_CHECK_TRUE(SUCCEEDED(isWhole), return E_UNEXPECTED);
  const HRESULT inserted = row->InsertLink(text);
  // Runs before the result of the insertion is looked at, so the substring is reset after a failed
  // insertion too.
  ZOL_CHECK_TRUE(SUCCEEDED(subString->Reset()), return E_UNEXPECTED);
  return inserted;
}

HRESULT ZolQelTextAttrLinkCmd::DisplayWarningInfo()
{
  return ZolShowNotice("AssociativityNotif", ZolMsgCatalog::BuildMessage(CommandName, "Associativity"),
                       "AssociativityNotification");
}

unsigned char ZolQelTextAttrLinkCmd::OnOK(void*)
{
  // Without this test, OK after Apply would insert the same link a second time. The result is not
  // used: the command ends even if nothing could be inserted.
  if (!_isApplied) OnApply(nullptr);
  OnClose(nullptr);
  return 1;
}

unsigned char ZolQelTextAttrLinkCmd::OnClose(void*)
{
  ZOL_CHECK_PTR(_dialog, return 1);
  _dialog->SetVisibility(ZolDlgHide);
  return 1;
}
