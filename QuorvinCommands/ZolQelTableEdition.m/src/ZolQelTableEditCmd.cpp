/*
 * Lets the user edit the cells of a table in place, from the edit request on the table until a
 * point is indicated or the command is cancelled. BuildGraph makes a single state: each accepted
 * key runs an action and comes back to that state, while a point indication leads to no state and
 * so ends the command. Between Activate and Desactivate or Cancel the command holds the keys of
 * the application. A key goes either to the selected cells or on to the father command. The
 * manipulation agent made in BuildGraph does the work on cells and panels, so it must exist before
 * Activate can succeed.
 */
#include "ZolQelTableEditCmd.h"

#include "Zol2DPointIndication.h"
#include "ZolDfuViewerToolbox.h"
#include "ZolFrmEditor.h"
#include "ZolIDftTableEditor.h"
#include "ZolIQelContextSpecific.h"
#include "ZolQelEditAdapter.h"
#include "ZolQelTableEditionService.h"
#include "ZolQelTableManipAgent.h"
#include "ZolQelTableOneShotCmds.h"
#include "ZolQesToolbox.h"
#include "ZolQeuEditorToolbox.h"
#include "ZolSO.h"
#include "ZolStateNotifications.h"
#include "ZolVidCtlLineEditor.h"
#include "ZolViewer.h"

ZOL_REGISTER(ZolQelTableEditCmd, Implementation, ZolStateCommand, "ZolNull");

/** A double-click on a table edits it. */
class ZolQelTableEdit : public ZolQelEditAdapter {
  ZOL_CLASS(ZolQelTableEdit);

private:
  ZolCommand* CreateEditCommand(ZolPathElement* path) override
  {
    ZOL_CHECK_PTR(path, return nullptr);
    const ZolIQelContextSpecific_var context = path->FindElement(ZolIQelContextSpecific::ClassId());
    ZOL_CHECK_HANDLER(context, return nullptr);
    // What was clicked may be one of its cells.
    return new ZolQelTableEditCmd(ZolTake(path->GetPathTo(GetImpl())), context->IsLinkTemplateAllowed(),
                                  ZolExclusiveCommand);
  }
};
ZOL_REGISTER(ZolQelTableEdit, DataExtension, ZolIEdit, "DrwTable");
ZOL_BOA(ZolIEdit, ZolQelTableEdit);

// ---- life

ZolQelTableEditCmd::ZolQelTableEditCmd(ZolPathElement* path, unsigned int hasLinkTemplates,
                                       ZolCommandMode mode)
    : ZolStateCommand(ClassName(), 0, mode), _path(path), _hasLinkTemplates(hasLinkTemplates)
{
  ZOL_ENSURE_PTR(path);
  ZolQeuEditorToolbox::PutElemInEditorSO(GetEditor(), path, ZolQeuEditorToolbox::HighlightedSet,
                                         ZolQeuEditorToolbox::Remove);
  _table = path->FindElement(ZolIDrwTable::ClassId());
  ZOL_ENSURE_HANDLER(_table);
  Need(_table);
}

void ZolQelTableEditCmd::BuildGraph()
{
  typedef ZolQelTableEditCmd Self;
  // A constructor has no result to report a missing table, so such a command ends here, before it
  // has agents or transitions. The tests of _manipAgent in the other methods cover this exit.
  if (!_table) return RequestDelayedDestruction();
  _manipAgent = new ZolQelTableManipAgent(_path, _table, ZolQelTableManipAgent::Edition);
  _manipAgent->SetFather(this);
  _pointIndication = new Zol2DPointIndication;
  _keyboardAgent = new ZolDialogAgent("pKeyboardAgent", NoUndoStep);
  // No sender is named, so a key can arrive from the viewer and from a text of the table;
  // Action_KeyboardEvent drops the repeat.
  _keyboardAgent->AcceptOnNotify(nullptr, ZolKeybdEvent::ClassName());

  ZolDialogState* const state = GetInitialState("SelPosView");
  state->AddDialogAgent(_keyboardAgent);
  state->AddDialogAgent(_pointIndication);
  AddTransition(state, state,
                AndCondition(IsOutputSetCondition(_keyboardAgent), Condition(&Self::Condition_NotInLineEditor)),
                Action(&Self::Action_KeyboardEvent));
  AddTransition(state, nullptr, IsOutputSetCondition(_pointIndication));
}

// Safe to call twice with the same value: when Cancel follows Desactivate, the second call finds
// false already stored and returns, so Take and GiveBack stay paired.
void ZolQelTableEditCmd::TakeKeysFromApplication(bool isActive)
{
  if (std::exchange(_hasKeys, isActive) == isActive) return;
  // The viewer is looked up only when the keys are taken, so that its drill selector is switched
  // back on in the same viewer, even if another one is current by then.
  if (isActive) _viewer = ZolDfuViewerToolbox::GetCurrentViewer(GetEditor());
  if (_viewer) _viewer->SetDrillSelectorOn(!isActive);
  isActive ? void(_keys.Take()) : _keys.GiveBack();
}

ZolStatusChangeRC ZolQelTableEditCmd::Activate(ZolCommand* from, ZolNotification* notification)
{
  TakeKeysFromApplication(true);
  const auto* const activation = ZolSysDynamicCast<ZolStateActivateNotification>(notification);
  ZOL_CHECK_PTR(activation && _manipAgent, return ZolStatusChangeFailed);
  // A nonzero type restores the panel without looking at _hasLinkTemplates; type 0 opens it, and
  // only where link templates are allowed.
  if (activation->GetType() != 0)
    _manipAgent->RestoreLinkTemplatePanel();
  else if (_hasLinkTemplates)
    _manipAgent->OpenLinkTemplatePanel();
  return ZolStateCommand::Activate(from, notification);
}

ZolStatusChangeRC ZolQelTableEditCmd::Desactivate(ZolCommand* from, ZolNotification* notification)
{
  TakeKeysFromApplication(false);
  return ZolStateCommand::Desactivate(from, notification);
}

ZolStatusChangeRC ZolQelTableEditCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  TakeKeysFromApplication(false);
  // Refreshing stops before the CSO and the cell selection are emptied, so that these two changes
  // do not refresh a table that is being left.
  if (_manipAgent) _manipAgent->SetRefreshSuspended(1);
  GetEditor()->GetCSO()->Empty();
  if (const ZolIDftTableEditor_var editor = _table) editor->ClearSelection();
  return ZolStateCommand::Cancel(from, notification);
}

void ZolQelTableEditCmd::HideWork()
{
  if (_manipAgent) _manipAgent->SetHidden(true);
}

void ZolQelTableEditCmd::ShowWork()
{
  if (_manipAgent) _manipAgent->SetHidden(false);
}

/** The steps of other commands change the table too. */
void ZolQelTableEditCmd::OnModelRestored()
{
  if (!_manipAgent) return;
  _manipAgent->RefreshIfNeeded(_manipAgent->IsLineDragged());  // the drag ends with its handle
  _manipAgent->RestoreLinkTemplatePanel();
}

// ---- keys

unsigned char ZolQelTableEditCmd::Condition_NotInLineEditor(void*)
{
  // Without a focused widget the cast gives null and the condition holds, so the key goes to the
  // table. While a line editor has the focus the transition does not fire and the typed text keeps
  // its keys.
  return !dynamic_cast<ZolVidCtlLineEditor*>(ZolVidWidget::GetFocus());
}

unsigned char ZolQelTableEditCmd::Action_KeyboardEvent(void*)
{
  const ZolVar<ZolNotification> event = _keyboardAgent->GetNotification();
  const auto* const key = ZolSysDynamicCast<ZolKeybdEvent>(event);
  ZOL_CHECK_PTR(key, return false);
  // A text of the table may hand on a key that the viewer sends too.
  if (std::exchange(_lastKey, event) == event) return true;
  const ZolIDftTableEditor_var editor = _table;
  ZOL_CHECK_HANDLER(editor, return false);
  // A key is for the table only in state 1 and with a cell selected; otherwise the father gets the
  // whole notification, if there is one.
  if (key->GetState() == 1 && editor->IsCellSelected())
    TakeKey(*key);
  else if (GetFather())
    SendNotification(GetFather(), event);
  return true;
}

void ZolQelTableEditCmd::TakeKey(const ZolKeybdEvent& key)
{
  typedef ZolQelTableEditionService Service;
  // These values equal Move and Extend in ChangeTableSelection, which lets the modifier be passed
  // on unchanged. Other modifiers are dropped below because that method refuses them.
  constexpr unsigned int Plain = 0, Control = 2;
  const unsigned int modifier = key.GetModifierState();
  switch (key.GetKeyCode()) {
    case ZolKeybdEvent::FirstColumn:
    case ZolKeybdEvent::FirstRow:
    case ZolKeybdEvent::LastColumn:
    case ZolKeybdEvent::LastRow:
    case ZolKeybdEvent::Up:
    case ZolKeybdEvent::Left:
    case ZolKeybdEvent::Down:
    case ZolKeybdEvent::Right:
      if (modifier != Plain && modifier != Control) break;
      Service::ChangeTableSelection(_table, modifier, key.GetKeyCode());
      break;
    case ZolKeybdEvent::Delete:
      if (modifier == Control)
        new ZolQelTableClearFormatCmd(_table);
      else
        new ZolQelTableClearContentCmd(_table);
      break;
    case ZolKeybdEvent::F2:
    case ZolKeybdEvent::Edit: _manipAgent->LaunchCellEdition(_path, nullptr, EditCell); break;
    case ZolKeybdEvent::AttributeLink:
      if (!_manipAgent->IsAttrLinkCommandRunning()) _manipAgent->StartAttrLinkCommand();
      break;
    case 0:
      // The string lives only as long as this statement, so LaunchCellEdition must not keep the
      // pointer after it returns.
      if (const ZolUnicodeString string = ZolGetTypedCharacter(key); !string.IsEmpty())
        _manipAgent->LaunchCellEdition(_path, &string, EditCellFromString);
  }
  if (ZolViewer* const viewer = ZolQesToolbox::GetViewerFromCurrentWindow()) viewer->DrawIfNeeded();
}
