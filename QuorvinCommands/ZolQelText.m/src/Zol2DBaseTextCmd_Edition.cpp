/*
 * Runs the edition of the text: it opens the editor panel, follows what is typed and ends the
 * edition. CreateTextEditor subscribes to the panel and to the text's model, and DeletePanels
 * takes this back. Typing is shown at once, while the text's update may wait in _isUpdateDeferred
 * until UpdateDeferred settles it. The ways out record in _isUndoneAtEnd whether the changes are
 * given up, then lead to ActCleanup, which tells the father command. Undo and redo close and
 * reopen the panel without touching the text.
 */
#include "Zol2DBaseTextCmd.h"
#include "Zol2DPointIndication.h"
#include "ZolDftVisPropertiesToolbox.h"
#include "ZolDrwAnnotServicesDSA.h"
#include "ZolDrwTextModelNotifs.h"
#include "ZolDrwTextNotifications.h"
#include "ZolFrmEditor.h"
#include "ZolIDftTableEditor.h"
#include "ZolIDrwPrivateText.h"
#include "ZolIDrwPropTBManager.h"
#include "ZolIDrwSubString.h"
#include "ZolIDrwTable.h"
#include "ZolIDrwText.h"
#include "ZolIModelEvents.h"
#include "ZolPathElementAgent.h"
#include "ZolQelTableCellEditionNotification.h"
#include "ZolQelTextEditPanel.h"
#include "ZolQelTextEditorCloseNotif.h"
#include "ZolQozVisuEventsToolbox.h"
#include "ZolTextEditorNotifs.h"
#include "ZolViewerEvents.h"

static ZolNotificationDispatcher* GetModelDispatcher(const ZolBaseUnknown_var& text)
{
  const ZolIModelEvents_var events = text;
  ZOL_CHECK_HANDLER(events, return nullptr);
  ZolNotificationDispatcher* const dispatcher = events->GetDispatcher();
  ZOL_CHECK_PTR(dispatcher);
  return dispatcher;
}

/** What holds the text: its view, or the table of a cell. */
static ZolISpecObject_var GetHolder(const ZolISpecObject_var& text) { return ZolTake(text->GetFather()); }

// ---- the editor

void Zol2DBaseTextCmd::CreateTextEditor(const ZolIDrwText_var& text)
{
  ZOL_ENSURE_HANDLER(text);
  // One panel at a time: press, release, redo and activation may all ask for the editor, and a
  // request while it is open does nothing.
  if (_editPanel) return;
  _editPanel = ZolTake(new ZolQelTextEditPanel(text, _context));
  _editPanel->SetVisibleFlag(1);
  AddCallback(_editPanel, TextEditorCloseNotif::ClassName(), &Zol2DBaseTextCmd::OnTextEditorClose);
  _editPanel->AcceptOnF2Pressed(_acceleratorAgent);
  if (IsCreation() || _context == EditText) AddManipAgent(text);
  AddTextModifCallbacks();
  if (ZolNotificationDispatcher* const dispatcher = GetModelDispatcher(text))
    AddCallback(dispatcher, ZolNotificationDispatcher::GetConnexion(),
                &Zol2DBaseTextCmd::OnTableNotification);
}

void Zol2DBaseTextCmd::AddTextModifCallbacks()
{
  if (_editPanel)
    AddCallback(_editPanel, ZolDrwTextInputNotification::ClassName(), &Zol2DBaseTextCmd::OnTextEditChange);
  // The command listens to itself here. This is how the notification sent by OnRelease reaches
  // OnGoToEditState.
  AddAnalyseNotificationCB(this, GoToEditStateNotif::ClassName(), &Zol2DBaseTextCmd::OnGoToEditState);
}

void Zol2DBaseTextCmd::RemoveTextModifCallbacks()
{
  if (_editPanel) RemoveSubscriberCallbacks(_editPanel);
  RemoveAnalyseNotificationCB(this, GoToEditStateNotif::ClassName());
}

void Zol2DBaseTextCmd::RemoveTableRemoveCallback()
{
  if (ZolNotificationDispatcher* const dispatcher = GetModelDispatcher(_annotation))
    RemoveSubscriberCallbacks(dispatcher);
}

// Closes the panels and leaves the text alone. It needs _editPanel and _annotation to unsubscribe,
// so callers clear _annotation afterwards.
HRESULT Zol2DBaseTextCmd::DeletePanels()
{
  RemoveManipAgent();
  if (_editPanel) {
    RemoveTextModifCallbacks();
    _editPanel->SetVisibleFlag(0);
    _editPanel = nullptr;
  }
  CloseLinkTemplatePanel();
  if (_annotation) RemoveTableRemoveCallback();
  return S_OK;
}

// Judges the text as well, unlike DeletePanels. An open panel shows that a text was being edited,
// so the test comes before the panel goes.
void Zol2DBaseTextCmd::DeleteTextEditor()
{
  if (_editPanel) RemoveEmptyText();
  DeletePanels();
}

// ---- into the edition, and back by undo

void Zol2DBaseTextCmd::OnGoToEditState(ZolCommand*, ZolNotification*, void*) { GoToEditState(nullptr); }

unsigned char Zol2DBaseTextCmd::GoToEditState(void*)
{
  ZOL_CHECK_PTR(_editStateAgent, return 0);
  // The accepted agent fires the transition from the point state to the edit state; the state is
  // not changed here.
  _editStateAgent->Accept();
  return 1;
}

unsigned char Zol2DBaseTextCmd::DeleteTextEditorForUndo(void*)
{
  DeletePanels();
  DeleteAnchorPointBarView();
  return 1;
}

// Serves as redo and also as a plain action on the way into the edit state. The bar comes back
// only if the body still has a picked element, whose infos it shows.
unsigned char Zol2DBaseTextCmd::CreateTextEditorForRedo(void*)
{
  CreateTextEditor(_annotation);
  if (_bodySelectionAgent && _bodySelectionAgent->IsOutputSet())
    CreateAnchorPointBarView(_bodySelectionAgent->GetAssociationInfos());
  return 1;
}

void Zol2DBaseTextCmd::SetPickable(bool isPickable)
{
  // _newestText stands in when _annotation is already cleared. The pick mode of an existing text
  // under edition is left alone.
  const ZolISpecObject_var& text = _annotation ? _annotation : _newestText;
  if (!_edition && text && !text->IsNull()) ZolDftVisPropertiesToolbox::SetPickMode(text, isPickable, 1);
}

void Zol2DBaseTextCmd::HideWork()
{
  DeleteTextEditorForUndo(nullptr);
  RemoveRectangle();
  SetPickable(true);
  Zol2DBaseCmd::HideWork();
}

void Zol2DBaseTextCmd::ShowWork()
{
  Zol2DBaseCmd::ShowWork();
  // A text counts as placed once the edit state is reached. Before that, no editor is reopened.
  const bool isPlaced = _annotation && IsIn(_editState);
  // Until then it gives way to the next one, which is not to hang on it.
  if (_context == CreateTextWithLeader || !isPlaced) SetPickable(false);
  if (!isPlaced) return;
  CreateTextEditorForRedo(nullptr);
  // Called by hand, since showing the work again fires no transition that would run it.
  OnEnterEditState(nullptr);
}

// ---- what the user types

void Zol2DBaseTextCmd::OnTextEditChange(const char*, void*, ZolNotification*, void*, int)
{
  ZOL_ENSURE_HANDLER(_annotation);
  // In quick edit, or in a cell in optimized mode, the update is put off so that typing does not
  // wait for the whole table. UpdateDeferred must run before the text is kept.
  _isUpdateDeferred = _quickEdit == QuickEditOn || _isOptimizedForTable;
  if (!_isUpdateDeferred) _annotation->Update();
  // What is typed is seen at once.
  ZolQozVisuEventsToolbox::DispatchNotification(_annotation, ZolDrwTextStringModified(_annotation));
  if (SUCCEEDED(RefreshLinkTemplatePanel())) _undoAgent->Accept();
}

// True also when nothing was pending. False means that the text is gone, and callers then stop
// what they were about to do.
bool Zol2DBaseTextCmd::UpdateDeferred()
{
  if (!_isUpdateDeferred) return true;
  ZOL_CHECK_HANDLER(_annotation, return false);
  _annotation->Update();
  _isUpdateDeferred = false;
  return true;
}

unsigned char Zol2DBaseTextCmd::Action_KeyboardEvent(void*)
{
  ZOL_CHECK_PTR(_keyboardAgent, return 0);
  const ZolVar<ZolNotification> notification = _keyboardAgent->GetNotification();
  const auto* const key = ZolSysDynamicCast<ZolKeybdEvent>(notification);
  const bool isF2 = key && key->GetState() == 1 && key->GetKeyCode() == ZolKeybdEvent::F2;
  // Keys other than F2 are passed on to the father command, because the agent here has already
  // taken them.
  if (!isF2) SendNotification(GetFather(), notification);
  if (!isF2) return 1;
  ZOL_CHECK_PTR(_acceleratorAgent, return 0);
  _acceleratorAgent->Accept();
  return 1;
}

unsigned char Zol2DBaseTextCmd::Action_Accelerator(void*)
{
  ZOL_CHECK_PTR(_acceleratorAgent, return 0);
  if (_quickEdit == QuickEditNone) return 1;
  // Leaving quick edit settles the pending update first. If that fails, the mode stays as it was.
  if (_quickEdit == QuickEditOn && !UpdateDeferred()) return 0;
  _quickEdit = _quickEdit == QuickEditOn ? QuickEditOff : QuickEditOn;
  if (_editPanel) _editPanel->SetQuickEditMode(_quickEdit == QuickEditOn);
  return 1;
}

// ---- out of the edition

void Zol2DBaseTextCmd::OnTextEditorClose(const char*, void*, ZolNotification* notification, void*, int)
{
  const auto* const close = ZolSysDynamicCast<TextEditorCloseNotif>(notification);
  ZOL_ENSURE_PTR(_endAgent && close);
  // Closing by OK keeps the text, and any other way of closing gives it up. The flag is set before
  // _endAgent is accepted, since ActCleanup reads it.
  _isUndoneAtEnd = !close->IsFromOKNotif();
  _endAgent->Accept();
  EndSideCommands();
  CloseLinkTemplatePanel();
}

unsigned char Zol2DBaseTextCmd::CheckTableSelection(void*)
{
  const ZolVar<ZolPathElement> picked = _selectAgent2->GetValue();
  const ZolIDrwTable_var table = picked ? picked->GetLeafElement() : nullptr;
  // The pick lies in the table of the edited cell. Both agents are armed again, so that the click
  // does not end the edition and the next one is still noticed.
  if (table && _annotation && ZolIDrwTable_var(GetHolder(_annotation)) == table) {
    _selectAgent2->InitializeAcquisition();
    _leaderIndication->InitializeAcquisition();
    return 0;
  }
  // Marks the pick as a click beside the text. ActCleanup looks at this agent and keeps what was
  // typed.
  _leaderIndication->Accept();
  return 1;
}

void Zol2DBaseTextCmd::OnTableNotification(const char*, void*, ZolNotification* event, void*, int)
{
  // The dispatcher is subscribed to without a filter on the event, so other model events also
  // arrive here and are passed over.
  if (ZolSysDynamicCast<ZolQelTableCellEditionNotification>(event)) OnSelectionChange();
}

HRESULT Zol2DBaseTextCmd::OnSelectionChange()
{
  _isUndoneAtEnd = 0;
  ZOL_CHECK_PTR(_endAgent, return E_UNEXPECTED);
  _endAgent->Accept();
  return S_OK;
}

unsigned char Zol2DBaseTextCmd::ActCleanup(void*)
{
  ZOL_CHECK_PTR(_leaderIndication, return 0);
  if (_leaderIndication->IsOutputSet()) _isUndoneAtEnd = 0;
  // An edition that is given up needs no update. For one that is kept, a failed update stops here,
  // before the father is told of the end.
  if (!_isUndoneAtEnd && !UpdateDeferred()) return 0;
  SendNotification(GetFather(), ZolTake(new ZolQelTextEditorCloseNotif));
  return 1;
}

bool Zol2DBaseTextCmd::IsEmptyAndRemovable(const ZolBaseUnknown_var& object)
{
  const ZolIDrwPrivateText_var content = object;
  ZOL_CHECK_HANDLER(content, return false);
  int kind = 0;
  content->GetTextKind(kind);
  const ZolIDrwText_var text = object;
  ZOL_CHECK_HANDLER(text, return false);
  // Texts of kind 2, 3 or 4 are kept even when empty: an empty text of kind 1 or 5 gives true, one
  // of kind 3 false. If an interface is missing, the answer is false as well, so nothing is
  // removed on doubt.
  return (kind < 2 || kind > 4) && ZolDrwAnnotServicesDSA::StringEmpty(text->GetString());
}

void Zol2DBaseTextCmd::RemoveEmptyText()
{
  if (!_annotation || _annotation->IsNull()) return;
  if (const ZolIDrwSubString_var subString = _annotation) subString->Reset();
  _annotation->Update();
  if (!IsEmptyAndRemovable(_annotation)) return;
  // The empty text is not deleted here, unlike in GiveUpFormerText. The end is marked as undone
  // and the text is let go.
  _isUndoneAtEnd = 1;
  _annotation = nullptr;
}

ZolStatusChangeRC Zol2DBaseTextCmd::Cancel(ZolCommand* from, ZolNotification* notification)
{
  const auto* const cancel = ZolSysDynamicCast<ZolStateCancelNotification>(notification);
  // What was typed is not lost because the user goes on with something else.
  if (cancel && cancel->GetType() == ZolStateCancelNotification::EndedForAnotherCommand && _editPanel)
    _isUndoneAtEnd = 0;

  if (_annotation) {
    if (const ZolIDftTableEditor_var tableEditor = _tableEditor.Get())
      tableEditor->RemoveSelectionObserver(this);
    // Cleared after unsubscribing, so that the destructor does not remove the observer a second
    // time.
    _tableEditor = ZolBaseUnknown_WR();
    if (const ZolIDrwSubString_var subString = _annotation) subString->Reset();
  }
  // Comes before the editor is deleted, which may clear _annotation. Otherwise the text could keep
  // the pick mode it had during placing.
  SetPickable(true);
  if (const ZolIDrwPropTBManager_var toolbar = GetEditor()) {
    toolbar->SetWorkMode(ZolDrwTbCreation);
    toolbar->SetEditionFlag(1);
  }
  ForgetDrag();
  // DeleteTextEditor looks for an empty text only when a panel is open, so a leader text without
  // one is tested here.
  if (_context == CreateTextWithLeader && !_editPanel) RemoveEmptyText();  // it is not placed yet
  DeleteTextEditor();
  // The base comes last, after the steps above have had their say on _isUndoneAtEnd.
  return Zol2DBaseCmd::Cancel(from, notification);
}
